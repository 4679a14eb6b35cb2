import { calculate } from './arithmetic';
import { readAssignment } from './assignments';
import { decodeFormulaEntities } from './formula-context';
import type { PathwayExtension, PathwayNode } from './manifest';
import { flowNodesOf, isOrderSetExtensionType, readOrderSet, type FlowNode } from './order-set';
import { textOf } from './pathway-text';

/*
 * "6.2 mmol/L" is not above 5.5, and no weight to compute a dose from: what formulas read as a number is asked for as one,
 * also where the author left room for any words.
 */

const compared = /([<>]=?\s*)?\$\(\s*(\w+)\s*\)(?=(\s*[<>])?)/g;
/** Nothing but another name's value, in quotes or markup. */
const copied = /^(?:["'\s]|<[^>]*>)*\$\(\s*(\w+)\s*\)(?:["'\s]|<[^>]*>)*$/;

const formNodesOf = (extension?: PathwayExtension): readonly FlowNode[] =>
  extension && isOrderSetExtensionType(textOf(extension.type)) ? readOrderSet(extension).nodes : [];

const referencesIn = (formula: string) => Array.from(decodeFormulaEntities(formula).matchAll(compared));

/** What a node of an order set gives a name: a sum, a text, or another name's value. */
function givenBy({ type, variable, expression, value, description, text }: FlowNode): { name: string; source: string } | null {
  if (type === 'function') return readAssignment(expression);
  return type === 'text' ? { name: variable, source: value || description || text } : null;
}

/** Names that formulas compare as numbers or calculate with, be it under another name. */
function numbersIn(nodes: Iterable<PathwayNode>): Set<string> {
  const conditions: string[] = [];
  const numbers = new Set<string>();
  const copies: (readonly [from: string, to: string])[] = [];
  for (const { autoRouteFormula, formula, extension } of nodes) {
    conditions.push(textOf(autoRouteFormula), textOf(formula));
    for (const node of formNodesOf(extension)) {
      conditions.push(...(node.type === 'if' ? [node.expression] : node.options.map(({ condition }) => condition)));
      const given = givenBy(node);
      const from = given && copied.exec(given.source)?.[1];
      if (from) copies.push([from, given.name]);
      else if (node.type === 'function' && given && calculate(decodeFormulaEntities(given.source), new Map()))
        for (const [, , name] of referencesIn(given.source)) numbers.add(name);
    }
  }
  for (const condition of conditions)
    for (const [, before, name, after] of referencesIn(condition)) if (before || after) numbers.add(name);
  for (let known = -1; known < numbers.size;) {
    known = numbers.size;
    for (const [from, to] of copies) if (numbers.has(to)) numbers.add(from);
  }
  return numbers;
}

/** The pathway with number fields for all that its formulas read as numbers. */
export function withNumberFields(entries: readonly (readonly [string, PathwayNode])[]): Map<string, PathwayNode> {
  const numbers = numbersIn(entries.map(([, node]) => node));
  const isNumber = ({ type, variable, id }: FlowNode) => type === 'textinput' && numbers.has(variable || id);
  return new Map(
    entries.map(([key, node]) => {
      const { extension } = node;
      const places = new Set(formNodesOf(extension).flatMap((asked) => (isNumber(asked) ? asked.place : [])));
      if (!places.size) return [key, node];
      const nodes = flowNodesOf(extension!).map((flow, place) => (places.has(place) ? { ...flow, type: 'input' } : flow));
      return [key, { ...node, extension: { ...extension, nodes } }];
    }),
  );
}
