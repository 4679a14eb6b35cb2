import type { HubPanel } from '../../navigation/hub-panels/hub-lists';
import { panelTexts } from '../../navigation/texts';

export interface ReferencePanel {
  id: HubPanel;
  /** In the address. */
  slug: string;
  title: string;
  icon: string;
}

const { titles } = panelTexts;

/** What the reader keeps of the reference, in the order of the buttons that lead there. */
export const referencePanels: readonly ReferencePanel[] = [
  { id: 'bookmarks', slug: 'bookmarks', title: titles.bookmarks, icon: 'bookmark-outline' },
  { id: 'history', slug: 'history', title: titles.history, icon: 'time-outline' },
  { id: 'mostViews', slug: 'most-views', title: titles.mostViews, icon: 'trending-up-outline' },
  { id: 'highlights', slug: 'highlights', title: titles.highlights, icon: 'color-fill-outline' },
];
