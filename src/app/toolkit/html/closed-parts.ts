import { isLayoutElement } from './layout-elements';
import { isUnseen } from './own-style';

/**
 * Opens what only an article's own scripts could open, since none of them runs. What browsers never show stays hidden, and
 * so does what was hidden within a line or a row: former doses and the keys by which tables are sorted would pass for doses.
 */
export function openClosedParts(article: ParentNode): void {
  for (const element of article.querySelectorAll<HTMLElement>('*')) {
    if (getComputedStyle(element).display !== 'none') continue;
    if (!isLayoutElement(element) || (element.matches('td, th') && isUnseen(element))) continue;
    element.removeAttribute('hidden');
    element.style.setProperty('display', 'revert', 'important');
  }
}
