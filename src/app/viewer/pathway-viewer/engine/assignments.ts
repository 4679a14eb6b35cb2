import { calculate } from './arithmetic';
import { resolveConditionOperand } from './conditions';
import {
  authoredValue,
  decodeFormulaEntities,
  interpolateFormulaText,
  type FormulaContext,
  type PathwayValue,
} from './formula-context';

const assignment = /^\s*\$\(\s*(\w+)\s*\)\s*=\s*([^]+)$/;

/**
 * Carries out `$(bmi) = $(weight) / …` in the working context and answers the name that got a value, if one did.
 */
export function applyPathwayAssignment(statement: string, working: Map<string, PathwayValue>): string | undefined {
  const written = statement
    .replace(/&nbsp;|\u00a0/gi, ' ')
    .replace(/&quot;/gi, '"')
    .replaceAll('&#39;', "'");
  const [, name, expression = ''] = assignment.exec(written) ?? [];
  const value = name && expression.trim() ? valueOf(expression.trim(), working) : undefined;
  if (!value) return undefined;
  working.set(name, value);
  return name;
}

function valueOf(expression: string, context: FormulaContext): PathwayValue | undefined {
  if (/^(["'])[^]*\1$/.test(expression)) return interpolateFormulaText(expression.slice(1, -1), context);
  const sum = decodeFormulaEntities(expression);
  const result = calculate(sum, context);
  if (result !== null) return result === undefined ? undefined : { text: result };
  const copied = /^\$\(\s*(\w+)\s*\)$/.exec(sum)?.[1];
  if (copied) return context.get(copied);
  return resolveConditionOperand(sum, context) ? authoredValue(expression) : undefined;
}
