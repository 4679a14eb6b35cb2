import { foldSpaces } from '../../core/text/fold-text';
import { plainTextOf } from './plain-text';
import { readHtml } from './read-html';

/**
 * The text of an element on one line, as a title, a label or a name says it: "10⁹/L" is 10^9/L, marks that lead to notes
 * stand in brackets, and lines apart.
 */
export function textOf(element: Element | null | undefined): string {
  return element ? foldSpaces(plainTextOf(element)) : '';
}

/** The same for a title that comes as HTML. One that cannot be read leaves the others in its list. */
export function titleOfHtml(title: unknown): string {
  try {
    const html = String(title ?? '');
    return /[<&]/.test(html) ? textOf(readHtml(html).body) : foldSpaces(html);
  } catch {
    return 'Title not readable';
  }
}
