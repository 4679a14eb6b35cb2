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
 * Lets the beginning of an article that was just put into the page be painted before the rest of it is laid out,
 * which takes a slow processor as long as all that came before. Not for articles that open further down.
 */
export function paintBeginningFirst(article: HTMLElement, fontScale = 1): void {
  const screenful = (Math.min(window.innerWidth, column) * window.innerHeight) / (letterArea * fontScale ** 2);
  const later = partsAfter(screenful, article);
  for (const part of later) part.toggleAttribute(mark, true);
  void afterPaint().then(() => later.forEach((part) => part.removeAttribute(mark)));
}
