import { escapeHtml } from '../../../toolkit/html/escape-html';
import { readHtml } from '../../../toolkit/html/read-html';
import { comparableText, pathwayPlainText } from './pathway-text';

/** What a name stands for. Only authors write HTML; whatever a clinician typed stays text. */
export interface PathwayValue {
  readonly text: string;
  readonly isHtml?: boolean;
  /** Stands for a ticked box, whatever that is worth. */
  readonly isTicked?: boolean;
  /** Was typed or chosen by itself. */
  readonly isSaid?: boolean;
  /** What had been typed and chosen by the time this was computed. */
  readonly computedFrom?: FormulaContext;
  /** Comes from a sum that has no result, such as a division by zero. */
  readonly lacksResult?: boolean;
}

/** What formulas and texts of a pathway read. A name without a text has no value. */
export type FormulaContext = ReadonlyMap<string, PathwayValue>;

/** What formulas read of a value. What was typed is never taken for HTML. */
export const readValue = ({ text, isHtml }: PathwayValue): string => comparableText(isHtml ? pathwayPlainText(text) : text);

export function textValue(context: FormulaContext, name: string): string {
  const value = context.get(name);
  return value ? readValue(value) : '';
}

const blanks = '(?:\\s|&nbsp;)*';
const quoted = `"([^"]*)"|'([^']*)'|&quot;((?:(?!&quot;)[^"])*)&quot;|&(?:apos|#0*39);((?:(?!&(?:apos|#0*39);)[^'])*)&(?:apos|#0*39);`;
const reference = new RegExp(`\\$\\(${blanks}(\\w+)${blanks}(?:\\|${blanks}(?:${quoted})${blanks})?\\)`, 'gi');

const tagNames = 'a|b|big|br|div|em|font|h[1-6]|hr|i|img|li|ol|p|small|span|strong|sub|sup|table|tbody|td|th|thead|tr|u|ul';
/** A tag with attributes that have values: "a <b and c> d" and "below <LLN>" are texts. */
const tag = new RegExp(`</?(?:${tagNames})(?:\\s+[\\w:-]+\\s*=\\s*(?:"[^"]*"|'[^']*'))*\\s*/?>`, 'i');
export const allTags = new RegExp(tag, 'gi');
const tagsAndSigns = new RegExp(`${tag.source}|[<&]`, 'gi');

/** "&micro;", "&sup2;", "&#8804;": all but those that formulas are made of. */
const otherEntities = /&(?!(?:nbsp|gt|lt|amp|quot|#39);)(?:#\d+|#x[\da-f]+|[a-z][a-z\d]*);/gi;

/** Authors' formulas come as they stand in HTML: "&gt;" for ">". */
export function decodeFormulaEntities(text: string): string {
  return text
    .replace(otherEntities, (entity) => readHtml(entity).body.textContent)
    .replace(/&nbsp;|\u00a0/gi, ' ')
    .replace(/&gt;/gi, '>')
    .replace(/&lt;/gi, '<')
    .replace(/&amp;/gi, '&')
    .replaceAll('&#39;', "'")
    .replace(/&quot;/gi, '"');
}

/** An author's text as a value: entities are decoded unless they belong to its HTML. */
export function authoredValue(written: string): PathwayValue {
  return tag.test(written) ? { text: written, isHtml: true } : decodedValue(decodeFormulaEntities(written));
}

/** The same for a text whose entities are decoded already. */
export function decodedValue(text: string): PathwayValue {
  if (!tag.test(text)) return { text };
  return { text: text.replace(tagsAndSigns, (found) => (found.length > 1 ? found : escapeHtml(found))), isHtml: true };
}

/** A value as it stands in HTML. "$" is written so that nothing typed can pass for a reference. */
export function htmlOf({ text, isHtml }: PathwayValue): string {
  return isHtml ? text.trim() : escapeHtml(text.trim()).replaceAll('$', '&#36;');
}

/** In place of "Infinity" and "NaN", which are no dose. */
const noNumber = '—';
const isNoNumber = ({ text, lacksResult }: PathwayValue) => !!lacksResult && /^(?:NaN|-?Infinity)$/.test(text);

function replaceReferences(
  text: string,
  context: FormulaContext,
  write: (value: PathwayValue) => string,
  otherwise: (written: string) => string,
): string {
  return text.replace(reference, (written: string, name: string, ...rest: unknown[]) => {
    const value = context.get(name);
    if (value?.text.trim() && !isNoNumber(value)) return write(value);
    const standIn = rest.slice(0, 4).find((part) => part !== undefined) as string | undefined;
    return standIn ?? (value?.text.trim() ? noNumber : otherwise(written));
  });
}

/** What a text takes up. Its own defaults stand in for sums without a result. */
const valuesIn = (text: string, context: FormulaContext): PathwayValue[] =>
  Array.from(text.matchAll(reference)).flatMap(([, name, ...standIns]) => {
    const value = context.get(name);
    return value && !(isNoNumber(value) && standIns.some((standIn) => standIn !== undefined)) ? [value] : [];
  });

/**
 * A dose stands beside the weight that it was computed from, also where another form keeps a different one under that name,
 * such as a weight in classes.
 */
function withOrigins(text: string, context: FormulaContext): FormulaContext {
  const results = valuesIn(text, context).filter((value) => !isNoNumber(value));
  const origins = results.flatMap(({ computedFrom }) => (computedFrom ? [...computedFrom] : []));
  return origins.length ? new Map([...context, ...origins]) : context;
}

/** Puts values into HTML. A reference without a value or a default stays to be seen. */
export function substitutePathwayVars(html: string, context: FormulaContext): string {
  return replaceReferences(html, withOrigins(html, context), htmlOf, (written) => written);
}

/** The same for a text that says nothing, or something wrong, when one of its values is missing. */
export function substituteAllOrNothing(html: string, context: FormulaContext): string {
  const filled = substitutePathwayVars(html, context);
  const isWhole = !hasUnresolvedPathwayVar(filled) && !valuesIn(html, context).some(({ lacksResult }) => lacksResult);
  return isWhole ? filled : '';
}

/** The value that an author's text has with all its references filled in; those without a value leave nothing. */
export function interpolateFormulaText(written: string, context: FormulaContext): PathwayValue {
  const template = authoredValue(written);
  const brought = valuesIn(template.text, context);
  const lacksResult = brought.some((value) => value.lacksResult);
  if (!template.isHtml && !brought.some(({ isHtml }) => isHtml)) {
    const text = replaceReferences(
      template.text,
      context,
      (value) => value.text.trim(),
      () => '',
    );
    return { text, lacksResult };
  }
  const html = template.isHtml ? template.text : escapeHtml(template.text);
  return { text: replaceReferences(html, context, htmlOf, () => ''), isHtml: true, lacksResult };
}

export function hasUnresolvedPathwayVar(text: string): boolean {
  return /\$\((?:\s|&nbsp;)*\w+(?:\s|&nbsp;)*(?:\|[^)]*)?\)/i.test(text);
}
