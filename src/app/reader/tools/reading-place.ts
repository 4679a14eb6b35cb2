import type { ContentScroller } from '../../toolkit/reading/content-scroller';
import { scrollToElement } from '../../toolkit/reading/scroll-to-element';

/** Pieces of text that no highlight, badge or late picture adds to or takes from. */
const blocks = 'p, li, tr, h1, h2, h3, h4, h5, figcaption, dt, dd';

/** Where somebody was in an article: a piece of its text and how far below the top of the page it stood. */
export interface ReadingPlace {
  block: number;
  below: number;
}

/** The first piece of text in sight; null at the beginning, where every article starts. */
export function readingPlaceIn(body: HTMLElement, area: HTMLElement): ReadingPlace | null {
  if (area.scrollTop < 1) return null;
  const { top } = area.getBoundingClientRect();
  const all = [...body.querySelectorAll(blocks)];
  const isBelowTop = (element: Element) => element.getClientRects().length > 0 && element.getBoundingClientRect().bottom > top;
  const block = all.findIndex(isBelowTop);
  return block < 0 ? null : { block, below: all[block].getBoundingClientRect().top - top };
}

export async function returnToPlace(body: HTMLElement, scroller: ContentScroller, { block, below }: ReadingPlace): Promise<void> {
  const element = body.querySelectorAll(blocks)[block];
  if (element) await scrollToElement(element, scroller, () => below, 0);
}
