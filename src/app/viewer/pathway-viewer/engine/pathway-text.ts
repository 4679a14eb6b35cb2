import { foldSpaces } from '../../../core/text/fold-text';
import { htmlToPlainText } from '../../../toolkit/html/plain-text';

/** A text of the manifest, whatever stands in its place. */
export function textOf(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean' ? String(value).trim() : '';
}

/** What a person reads, on one line. */
export function pathwayPlainText(html: string): string {
  return foldSpaces(/[<&]/.test(html) ? htmlToPlainText(html) : html);
}

/** A label, unless nobody could read it. */
export const nonBlankLabelHtml = (html: string): string => (pathwayPlainText(html) ? html.trim() : '');

export const defaultChoiceLabel = (isFirstStep: boolean): string => (isFirstStep ? 'Start Pathway' : 'Continue');
