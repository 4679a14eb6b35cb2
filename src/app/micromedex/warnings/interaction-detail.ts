import { textOf } from '../../core/transport/replies';
import { interactionTypeLabels, detailTexts } from '../texts';
import { pairOf, warningPairPatternAnyCase } from './warning-pair';

const longestLabel = 120;

/** Who is meant, where only the warning itself says it. */
export function extractTitleFromWarning(warning: unknown): string {
  const text = textOf(warning);
  return pairOf(text, warningPairPatternAnyCase)?.join(' -- ') ?? text.slice(0, longestLabel);
}

/** A monograph comes as a document of its own; only what stands in it is wanted. */
export const normalizeDetailHtml = (html: unknown) =>
  textOf(html)
    .replace(/<\/?(?:html|body|cite)>/gi, '')
    .trim();

const holdsReferences = (html: string) => /references?\s*:/i.test(html);

/** The monograph and its references, which some bring twice. */
export function detailBlocks(detailHtml?: string, referenceHtml?: string): { body: string; references: string } {
  const body = normalizeDetailHtml(detailHtml);
  return { body, references: holdsReferences(body) ? '' : normalizeDetailHtml(referenceHtml) };
}

export function typeLabel(...types: unknown[]): string {
  const type = (types.map(textOf).find(Boolean) ?? '').toUpperCase();
  return interactionTypeLabels[type] ?? (type || detailTexts.interaction);
}
