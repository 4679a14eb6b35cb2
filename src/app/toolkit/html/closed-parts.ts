import { isLayoutElement } from './layout-elements';

/**
 * Opens what only an article's own scripts could open, since none of them runs. What browsers never show stays hidden, and
 * so does a number within a line: a key by which a table is sorted would make another dose of the one behind it.
 */
export function openClosedParts(article: ParentNode): void {
  for (const element of article.querySelectorAll<HTMLElement>('*')) {
    if (getComputedStyle(element).display !== 'none') continue;
    if (!isLayoutElement(element) && /^[\s\d.,:–-]+$/.test(element.textContent)) continue;
    element.removeAttribute('hidden');
    element.style.setProperty('display', 'revert', 'important');
  }
}
