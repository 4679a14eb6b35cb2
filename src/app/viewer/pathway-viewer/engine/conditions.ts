import { allTags, decodedValue, decodeFormulaEntities, readValue, textValue, type FormulaContext } from './formula-context';

type Connective = 'or' | 'and';

const connectives = /\s(?:or|and)\s/i;
const loneReference = /^\$\(\s*(\w+)\s*\)$/;
const decimal = /^[+-]?(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?$/i;
/** Stands between an operand's two quotes. An apostrophe within a word is no quote. */
const quotedOperand = /(^|[(=<>]|\s(?:or|and)\s)(\s*)(["'])([^]*?)\3(?=\s*(?:$|[)=!<>]|\s(?:or|and)\s))/gi;
const deepest = 100;

/** The number that a text is, else NaN. */
export const numberOf = (text: string): number => (decimal.test(text) ? Number(text) : NaN);

/** The text with the same length, in which nothing quoted and no tag can be taken for a sign of the formula. */
function withoutQuoted(text: string): string {
  const written = text.replace(allTags, (tag) => '_'.repeat(tag.length));
  return written.replace(quotedOperand, (_all, before: string, blanks: string, _quote, inner: string) => {
    return before + blanks + '_'.repeat(inner.length + 2);
  });
}

/** For each place, how many parentheses are open behind it. */
function depths(signs: string): number[] {
  let depth = 0;
  return Array.from({ length: signs.length }, (_, place) => {
    if (signs[place] === '(') depth++;
    else if (signs[place] === ')' && depth > 0) depth--;
    return depth;
  });
}

export function splitTopLevelConnective(text: string, connective: Connective): string[] {
  const signs = withoutQuoted(text);
  const depthAt = depths(signs);
  const cuts = Array.from(signs.matchAll(new RegExp(`\\s${connective}(?=\\s)`, 'gi'))).filter(({ index }) => !depthAt[index]);
  const pieces = [...cuts, null].map((cut, place) => {
    const before = cuts[place - 1];
    return text.slice(before ? before.index + before[0].length : 0, cut?.index).trim();
  });
  const filled = pieces.filter(Boolean);
  return filled.length ? filled : [text.trim()].filter(Boolean);
}

function withoutEnclosingParentheses(text: string): string {
  for (let inner = text; ; inner = inner.slice(1, -1).trim()) {
    if (!inner.startsWith('(') || !inner.endsWith(')')) return inner;
    const signs = withoutQuoted(inner);
    if (depths(signs).indexOf(0) !== signs.length - 1) return inner;
  }
}

export function resolveConditionOperand(operand: string, context: FormulaContext): string {
  const text = operand.trim();
  const name = loneReference.exec(text)?.[1];
  if (name) return textValue(context, name);
  return readValue(decodedValue(/^(["'])(?:[^]*\1)?$/.test(text) ? text.slice(1, -1) : text));
}

/** Whether an author's condition holds. An empty one does; one that cannot be read does not. */
export function evaluatePathwayCondition(condition: string, context: FormulaContext): boolean {
  return holds(decodeFormulaEntities(condition).trim(), context, 0);
}

function holds(text: string, context: FormulaContext, depth: number): boolean {
  if (!text) return true;
  if (depth > deepest) return false;
  return splitTopLevelConnective(text, 'or').some((choice) =>
    splitTopLevelConnective(choice, 'and').every((part) => {
      const inner = withoutEnclosingParentheses(part);
      if (!inner) return true;
      if (!connectives.test(withoutQuoted(inner))) return comparisonHolds(inner, context);
      // What has lost no parentheses would come back as it is, for ever.
      return inner.length < part.length && holds(inner, context, depth + 1);
    }),
  );
}

const comparisons: Readonly<Record<string, (difference: number) => boolean>> = {
  '>': (difference) => difference > 0,
  '<': (difference) => difference < 0,
  '>=': (difference) => difference >= 0,
  '<=': (difference) => difference <= 0,
};

function comparisonHolds(text: string, context: FormulaContext): boolean {
  const sign = /==|!=|>=|<=|>|</.exec(withoutQuoted(text).slice(1));
  if (!sign) return false;
  const start = sign.index + 1;
  const written = [text.slice(0, start), text.slice(start + sign[0].length)];
  if (!written[1].trim()) return false;
  const [left, right] = written.map((side) => resolveConditionOperand(side, context));
  if (sign[0] === '==') return left !== '' && left === right;
  if (sign[0] === '!=') return left !== right;
  const [one, other] = [numberOf(left), numberOf(right)];
  return Number.isFinite(one) && Number.isFinite(other) && comparisons[sign[0]](one - other);
}
