import { foldSpaces } from '../../../core/text/fold-text';
import { htmlToPlainText } from '../../../toolkit/html/plain-text';
import { PlainTextWriter } from '../../../toolkit/html/plain-text-writer';

/** A text of the manifest, whatever stands in its place. */
export function textOf(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean' ? String(value).trim() : '';
}

/** What a person reads, on one line. */
export function pathwayPlainText(html: string): string {
  return foldSpaces(/[<&]/.test(html) ? htmlToPlainText(html) : html);
}

/** A text as it is compared, whichever of several signs its author took: 10⁹ and 10<sup>9</sup> are 10^9, and never 109. */
export function comparableText(text: string): string {
  if (!/[^ -~]/.test(text)) return foldSpaces(text);
  const writer = new PlainTextWriter();
  writer.text(text);
  return foldSpaces(writer.finish()).replaceAll('µ', 'μ');
}

/** A label, unless nobody could read it. */
export const nonBlankLabelHtml = (html: string): string => (pathwayPlainText(html) ? html.trim() : '');

export const defaultChoiceLabel = (isFirstStep: boolean): string => (isFirstStep ? 'Start Pathway' : 'Continue');
