import { escapeHtml } from '../../../toolkit/html/escape-html';

/** What a name stands for. Only authors write HTML; whatever a clinician typed stays text. */
export interface PathwayValue {
  readonly text: string;
  readonly isHtml?: boolean;
}

/** What formulas and texts of a pathway read. A name without a text has no value. */
export type FormulaContext = ReadonlyMap<string, PathwayValue>;

export const textValue = (context: FormulaContext, name: string): string => context.get(name)?.text.trim() ?? '';

const blanks = '(?:\\s|&nbsp;)*';
const quoted = `"([^"]*)"|'([^']*)'|&quot;((?:(?!&quot;)[^"])*)&quot;|&(?:apos|#0*39);((?:(?!&(?:apos|#0*39);)[^'])*)&(?:apos|#0*39);`;
const reference = new RegExp(`\\$\\(${blanks}(\\w+)${blanks}(?:\\|${blanks}(?:${quoted})${blanks})?\\)`, 'gi');

/** A tag with attributes that have values: "a <b and c> d" is a text. */
const tag = /<\/?[a-z][a-z0-9]*(?:\s+[\w:-]+\s*=\s*(?:"[^"]*"|'[^']*'))*\s*\/?>/i;

/** Authors' formulas come as they stand in HTML: "&gt;" for ">". */
export function decodeFormulaEntities(text: string): string {
  return text
    .replace(/&nbsp;|\u00a0/gi, ' ')
    .replace(/&gt;/gi, '>')
    .replace(/&lt;/gi, '<')
    .replace(/&amp;/gi, '&')
    .replaceAll('&#39;', "'")
    .replace(/&quot;/gi, '"');
}

/** An author's text as a value: entities are decoded unless they belong to its HTML. */
export function authoredValue(written: string): PathwayValue {
  if (tag.test(written)) return { text: written, isHtml: true };
  const text = decodeFormulaEntities(written);
  return tag.test(text) ? { text, isHtml: true } : { text };
}

/** A value as it stands in HTML. "$" is written so that nothing typed can pass for a reference. */
export function htmlOf({ text, isHtml }: PathwayValue): string {
  return isHtml ? text.trim() : escapeHtml(text.trim()).replaceAll('$', '&#36;');
}

function replaceReferences(
  text: string,
  context: FormulaContext,
  write: (value: PathwayValue) => string,
  otherwise: (written: string) => string,
): string {
  return text.replace(reference, (written: string, name: string, ...rest: unknown[]) => {
    const value = context.get(name);
    if (value?.text.trim()) return write(value);
    const standIn = rest.slice(0, 4).find((part) => part !== undefined) as string | undefined;
    return standIn ?? otherwise(written);
  });
}

/** Puts values into HTML. A reference without a value or a default stays to be seen. */
export function substitutePathwayVars(html: string, context: FormulaContext): string {
  return replaceReferences(html, context, htmlOf, (written) => written);
}

/** The value that an author's text has with all its references filled in; those without a value leave nothing. */
export function interpolateFormulaText(written: string, context: FormulaContext): PathwayValue {
  const template = authoredValue(written);
  const bringsHtml = Array.from(template.text.matchAll(reference)).some(([, name]) => context.get(name)?.isHtml);
  if (!template.isHtml && !bringsHtml) {
    return {
      text: replaceReferences(
        template.text,
        context,
        ({ text }) => text.trim(),
        () => '',
      ),
    };
  }
  const html = template.isHtml ? template.text : escapeHtml(template.text);
  return { text: replaceReferences(html, context, htmlOf, () => ''), isHtml: true };
}

export function hasUnresolvedPathwayVar(text: string): boolean {
  return /\$\((?:\s|&nbsp;)*\w+(?:\s|&nbsp;)*(?:\|[^)]*)?\)/i.test(text);
}
