import { evaluatePathwayCondition } from './conditions';
import type { FormulaContext, PathwayValue } from './formula-context';
import type { Pathway, PathwayNode } from './manifest';
import type { FlowNode, OrderSet } from './order-set';
import { nonBlankLabelHtml, pathwayPlainText, textOf } from './pathway-text';
import type { Answer, FlowWalk } from './walk-order-set';

/** All answers ever given, by order set and question. Those of a way that was left wait there for its return. */
export type Answers = ReadonlyMap<string, Answer>;

/** An order set as the last walk through it left it. */
export interface WalkedSet extends FlowWalk {
  readonly id: string;
  readonly set: OrderSet;
}

export interface Stop {
  readonly nodeId: string;
  readonly sets: readonly WalkedSet[];
}

export interface PassedStop extends Stop {
  /** The link that was taken, which also tells ways apart that lead to the same step. */
  readonly linkId: string;
  /** The clinician stood here, and did not only come through. */
  readonly isByHand: boolean;
  /** All its questions were answered. */
  readonly wasWhole: boolean;
}

export const answerKey = (setId: string, { place }: Pick<FlowNode, 'place'>): string => `${setId}:${place}`;

/** Where somebody stands, and how they came there. */
export interface Way extends Stop {
  /** Oldest first. */
  readonly history: readonly PassedStop[];
}

/** What was passed and still counts: of a step that was reached again only the last visit does. */
export function wayOf({ history, nodeId, sets }: Way): (Stop & Partial<PassedStop>)[] {
  const last = new Map([...history, { nodeId, sets }].map((stop) => [stop.nodeId, stop]));
  return [...history, last.get(nodeId)!].filter((stop) => last.get(stop.nodeId) === stop);
}

export function merged(contexts: Iterable<FormulaContext>): Map<string, PathwayValue> {
  const all = new Map<string, PathwayValue>();
  for (const context of contexts) for (const [name, value] of context) all.set(name, value);
  return all;
}

/** Labels of the ways taken, for steps that keep them under a name. */
function decisionLabels({ nodes }: Pathway, way: readonly (Stop & Partial<PassedStop>)[]): FormulaContext {
  const labels = new Map<string, PathwayValue>();
  for (const { nodeId, linkId } of way) {
    const variable = textOf(nodes.get(nodeId)?.variable);
    if (variable && linkId) labels.set(variable, { text: pathwayPlainText(labelOf(nodes.get(linkId))) || 'Continue' });
  }
  return labels;
}

export const labelOf = (link: PathwayNode | undefined): string =>
  nonBlankLabelHtml(textOf(link?.shortLabel)) || nonBlankLabelHtml(textOf(link?.title));

/** What formulas read now. With `stop` the values of that step's own order sets win. */
export function formulaContext(pathway: Pathway, walk: Way, stop?: Stop): FormulaContext {
  const way = wayOf(walk);
  // Two steps may share an order set; what its last walk did not compute any more is gone.
  const sets = new Map<string, FormulaContext>();
  for (const { id, values } of [...way, ...(stop ? [stop] : [])].flatMap((passed) => passed.sets)) {
    sets.delete(id);
    sets.set(id, values);
  }
  return merged([pathway.optionConstants, decisionLabels(pathway, way), ...sets.values()]);
}

export function extensionFormulaAllows(link: PathwayNode | undefined, context: FormulaContext): boolean {
  return link?.enableFormula === false || evaluatePathwayCondition(textOf(link?.formula), context);
}
