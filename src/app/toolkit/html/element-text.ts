import { foldSpaces } from '../../core/text/fold-text';
import { plainTextOf } from './plain-text';
import { readHtml } from './read-html';

/**
 * The text of an element on one line, as a title, a label or a name says it: "10⁹/L" is 10^9/L, lines stand apart, and
 * marks that lead to sources are left out.
 */
export function textOf(element: Element | null | undefined): string {
  return element ? foldSpaces(plainTextOf(element, { sourceMarks: false })) : '';
}

/** The same for a title that comes as HTML. */
export function titleOfHtml(title: string): string {
  return /[<&]/.test(title) ? textOf(readHtml(title).body) : foldSpaces(title);
}
