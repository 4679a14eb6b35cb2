import { afterPaint } from '../core/ui/after-paint';

/** As wide as articles get, in px. */
const column = 720;
/** The place that a letter of normal size takes in lines without a break, in px². */
const letterArea = 240;
/** Style sheets know them by it. */
const mark = 'data-after-beginning';

/** The largest parts of an article that begin after so many letters. */
function partsAfter(letters: number, article: Element): Element[] {
  const later: Element[] = [];
  let before = 0;
  const walk = (parent: Element) => {
    for (const part of parent.children) {
      const length = part.textContent.length;
      if (before >= letters) later.push(part);
      else if (before + length > letters && part.childElementCount) walk(part);
      else before += length;
    }
  };
  walk(article);
  return later;
}

/**
 * Leaves all that follows the first screen of an article out of its layout, which takes a slow processor as long as all
 * that came before. The answer brings what stands before a node, or all of it, and tells whether that node is held back.
 */
export function holdBackTheRest(article: HTMLElement, fontScale = 1): (before?: Node) => boolean {
  const screenful = (Math.min(window.innerWidth, column) * window.innerHeight) / (letterArea * fontScale ** 2);
  const later = partsAfter(screenful, article);
  for (const part of later) part.toggleAttribute(mark, true);
  const isDue = (part: Element, before?: Node) =>
    !before || part.compareDocumentPosition(before) === Node.DOCUMENT_POSITION_FOLLOWING;
  return (before) => {
    while (later.length && isDue(later[0], before)) later.shift()!.removeAttribute(mark);
    return !!before && !!later[0]?.contains(before);
  };
}

/** Lets the beginning of an article that was just put into the page be painted first. Not for articles that open further down. */
export function paintBeginningFirst(article: HTMLElement, fontScale = 1): void {
  const bring = holdBackTheRest(article, fontScale);
  void afterPaint().then(() => bring());
}
