import { interactionTypeLabels, detailTexts } from '../texts';
import { pairOf, warningPairPatternAnyCase } from './warning-pair';

const longestLabel = 120;

/** Who is meant, where only the warning itself says it. */
export function extractTitleFromWarning(warningText: string): string {
  return pairOf(warningText, warningPairPatternAnyCase)?.join(' -- ') ?? warningText.slice(0, longestLabel);
}

/** A monograph comes as a document of its own; only what stands in it is wanted. */
export const normalizeDetailHtml = (html: string | undefined) => (html ?? '').replace(/<\/?(?:html|body|cite)>/gi, '').trim();

const holdsReferences = (html: string) => /references?\s*:/i.test(html);

/** The monograph and its references, which some bring twice. */
export function detailBlocks(detailHtml?: string, referenceHtml?: string): { body: string; references: string } {
  const body = normalizeDetailHtml(detailHtml);
  return { body, references: holdsReferences(body) ? '' : normalizeDetailHtml(referenceHtml) };
}

export function typeLabel(...types: (string | undefined)[]): string {
  const type =
    types
      .find((one) => one?.trim())
      ?.trim()
      .toUpperCase() ?? '';
  return interactionTypeLabels[type] ?? (type || detailTexts.interaction);
}
