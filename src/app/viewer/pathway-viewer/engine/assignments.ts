import { calculate } from './arithmetic';
import { numberOf, resolveConditionOperand } from './conditions';
import {
  authoredValue,
  decodeFormulaEntities,
  hasUnresolvedPathwayVar,
  interpolateFormulaText,
  textValue,
  type FormulaContext,
  type PathwayValue,
} from './formula-context';

const assignment = /^\s*\$\(\s*(\w+)\s*\)\s*=\s*([^]+)$/;

/** Quotes and blanks tell what a statement is; other entities belong to its texts. */
const withSigns = (statement: string) =>
  statement
    .replace(/&nbsp;|\u00a0/gi, ' ')
    .replace(/&quot;/gi, '"')
    .replaceAll('&#39;', "'");

/** The name that a statement gives a value, and where that comes from. */
export function readAssignment(statement: string): { name: string; source: string } | null {
  const [, name, source = ''] = assignment.exec(withSigns(statement)) ?? [];
  return name ? { name, source: source.trim() } : null;
}

/**
 * Carries out `$(bmi) = $(weight) / …` in the working context and answers the name that got a value, if one did.
 */
export function applyPathwayAssignment(statement: string, working: Map<string, PathwayValue>): string | undefined {
  const { name, source } = readAssignment(statement) ?? {};
  const value = name && source ? valueOf(source, working) : undefined;
  if (!name || !value) return undefined;
  working.set(name, value);
  return name;
}

function valueOf(expression: string, context: FormulaContext): PathwayValue | undefined {
  if (/^(["'])[^]*\1$/.test(expression)) return interpolateFormulaText(expression.slice(1, -1), context);
  const sum = decodeFormulaEntities(expression);
  const copied = /^\$\(\s*(\w+)\s*\)$/.exec(sum)?.[1];
  const text = copied && textValue(context, copied);
  if (copied && text && !Number.isFinite(numberOf(text))) return context.get(copied);
  const result = calculate(sum, context);
  if (result === undefined) return undefined;
  if (result !== null) return { text: result, lacksResult: !Number.isFinite(Number(result)) };
  // "$(weight) * 2 mg" is neither a sum nor a text that anybody could read.
  const written = { ...authoredValue(expression), lacksResult: hasUnresolvedPathwayVar(expression) };
  return resolveConditionOperand(sum, context) ? written : undefined;
}
