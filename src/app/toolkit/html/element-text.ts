import { foldSpaces } from '../../core/text/fold-text';

/** The text of an element on one line. */
export function textOf(element: Element | null | undefined): string {
  return foldSpaces(element?.textContent ?? '');
}
