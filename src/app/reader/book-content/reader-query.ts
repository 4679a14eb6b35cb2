import type { ParamMap } from '@angular/router';
import { readerTexts } from '../texts';

/** What the reader's address says. */
export interface ReaderQuery {
  bookId: string;
  bookTitle: string;
  /** Empty when the address does not say. */
  bookType: string;
  contentId: string;
  title: string;
  fromToc: boolean;
  tocPath?: string;
  fromOutline: boolean;
  /** The article whose outline the outline button opens. */
  outlineContentId: string;
  outlineTitle: string;
  offline: boolean;
  /** Saved highlight to lead to. */
  highlightText: string;
  searchText: string;
  openFigureId: string;
  anchor: ReaderAnchor;
}

/** A place in the article, by the names that its publisher gave it or by the words of its heading. */
export interface ReaderAnchor {
  section: string;
  fragment: string;
  outlineLabel: string;
}

/** What an address asks for once, on the way to the article: Back finds it as it was left. */
const nothingWanted = {
  highlightText: '',
  searchText: '',
  openFigureId: '',
  anchor: { section: '', fragment: '', outlineLabel: '' },
} satisfies Partial<ReaderQuery>;

export const withNothingWanted = (query: ReaderQuery): ReaderQuery => ({ ...query, ...nothingWanted });

export const hasAnchor = ({ section, fragment, outlineLabel }: ReaderAnchor) => !!(section || fragment || outlineLabel);

export function readReaderQuery(query: ParamMap): ReaderQuery {
  const text = (name: string) => query.get(name) ?? '';
  const trimmed = (name: string) => text(name).trim();
  const contentId = text('contentId');
  return {
    bookId: text('bookId'),
    bookTitle: text('bookTitle') || readerTexts.book,
    bookType: trimmed('bookType'),
    contentId,
    title: text('title') || readerTexts.content,
    fromToc: text('fromToc') === '1',
    tocPath: text('tocPath') || undefined,
    fromOutline: text('fromOutline') === '1',
    outlineContentId: text('outlineContentId') || contentId,
    outlineTitle: text('outlineTitle') || text('title') || readerTexts.content,
    offline: text('offline') === '1',
    highlightText: trimmed('highlightText'),
    searchText: trimmed('searchText'),
    openFigureId: trimmed('openFigureId') || trimmed('openGraphicId'),
    anchor: { section: trimmed('section'), fragment: trimmed('fragment'), outlineLabel: trimmed('outlineLabel') },
  };
}
