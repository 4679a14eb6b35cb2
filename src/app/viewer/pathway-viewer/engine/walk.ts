import { evaluatePathwayCondition } from './conditions';
import type { FormulaContext, PathwayValue } from './formula-context';
import { extensionOf, idsOf, isOrderSet, resolveStartNodeId, type Pathway, type PathwayNode } from './manifest';
import { questionKindOf, readOrderSet, type FlowNode, type OrderSet } from './order-set';
import { nonBlankLabelHtml, pathwayPlainText, textOf } from './pathway-text';
import { answerValues, isAnswered, walkOrderSetFlow, type Answer, type VisibleNode } from './walk-order-set';

/*
 * A walk through a pathway is a value: each act of the clinician makes a new one. Formulas read only what belongs to
 * the way now taken, so nothing of a branch that was left can stay in force.
 */

/** All answers ever given, by order set and question. Those of a way that was left wait there for its return. */
export type Answers = ReadonlyMap<string, Answer>;

/** An order set as the last walk through it left it. */
export interface WalkedSet {
  readonly id: string;
  readonly set: OrderSet;
  readonly visible: readonly VisibleNode[];
  readonly values: FormulaContext;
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
}

export interface Walk extends Stop {
  /** Oldest first. */
  readonly history: readonly PassedStop[];
  readonly answers: Answers;
  /** Answers as they were before somebody began to type: questions may go and come back with every digit. */
  readonly answersBeforeTyping?: Answers;
  /** The last order set is filled in, and nothing leads on. */
  readonly orderSetCompleted: boolean;
}

const nothing: FormulaContext = new Map();

export const answerKey = (setId: string, { place }: Pick<FlowNode, 'place'>): string => `${setId}:${place}`;

/** What was passed and still counts: of a step that was reached again only the last visit does. */
export function wayOf({ history, nodeId, sets }: Pick<Walk, 'history' | 'nodeId' | 'sets'>): (Stop & Partial<PassedStop>)[] {
  const last = new Map([...history, { nodeId, sets }].map((stop) => [stop.nodeId, stop]));
  return [...history, last.get(nodeId)!].filter((stop) => last.get(stop.nodeId) === stop);
}

function merged(contexts: Iterable<FormulaContext>): Map<string, PathwayValue> {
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
export function formulaContext(pathway: Pathway, walk: Pick<Walk, 'history' | 'nodeId' | 'sets'>, stop?: Stop): FormulaContext {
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

/**
 * Walks the order sets of a step until they agree with one another and with their answers: an answer whose question has
 * gone does not count, which may take further questions away.
 */
function walkOrderSets(pathway: Pathway, history: readonly PassedStop[], nodeId: string, given: Answers) {
  const linkIds = idsOf(pathway.nodes.get(nodeId)?.extensionIds).filter((id) => !pathway.nodes.get(id)?.isSummaryLink);
  const found = linkIds.flatMap((linkId) => {
    const target = extensionOf(pathway, linkId);
    return target && isOrderSet(target.extension) ? [{ linkId, id: target.id, set: readOrderSet(target.extension) }] : [];
  });
  if (!found.length) return { sets: [], answers: given };
  // Emptied, so that no earlier walk through the same sets counts.
  const emptied = found.map(({ id, set }) => ({ id, set, visible: [], values: nothing }));
  const before = formulaContext(pathway, { history, nodeId, sets: emptied });
  const answers = new Map(given);
  const answersTo = (id: string, set: OrderSet) =>
    new Map(
      set.nodes.flatMap((node) => {
        const answer = answers.get(answerKey(id, node));
        return answer === undefined ? [] : [[node.place, answer] as const];
      }),
    );
  let sets: WalkedSet[] = [];
  for (let round = 1; ; round++) {
    const previous = sets;
    sets = [];
    for (const { linkId, id, set } of found) {
      const others = [...previous.filter((other) => !sets.some((newer) => newer.id === other.id)), ...sets];
      const own = answersTo(id, set);
      const typed = new Map(set.nodes.flatMap((node) => (own.has(node.place) ? answerValues(node, own.get(node.place)) : [])));
      const context = merged([before, ...others.filter((other) => other.id !== id).map(({ values }) => values), typed]);
      const isTwice = sets.some((walked) => walked.id === id);
      if (isTwice || !extensionFormulaAllows(pathway.nodes.get(linkId), context)) continue;
      const { visible, computed } = walkOrderSetFlow(set, context, own);
      const answered = new Map(visible.flatMap(({ node }) => answerValues(node, own.get(node.place))));
      sets.push({ id, set, visible, values: merged([computed, answered]) });
    }
    const hidden = found.flatMap(({ id, set }) => {
      const shown = new Set(sets.find((walked) => walked.id === id)?.visible.map(({ node }) => node));
      return set.nodes.filter((node) => !shown.has(node)).map((node) => answerKey(id, node));
    });
    const dropped = hidden.filter((key) => answers.delete(key));
    if (!dropped.length && round >= found.length) return { sets, answers };
  }
}

function standAt(
  pathway: Pathway,
  history: readonly PassedStop[],
  nodeId: string,
  given: Answers,
  orderSetCompleted = false,
): Walk {
  return { history, nodeId, ...walkOrderSets(pathway, history, nodeId, given), orderSetCompleted };
}

/** Questions of the step's order sets that the clinician sees. */
export const questionsOf = ({ sets }: Stop) =>
  sets.flatMap(({ id, visible }) => visible.filter(({ node }) => isShownQuestion(node)).map(({ node }) => ({ setId: id, node })));

/** Without anything to choose there is nothing to answer. */
const isShownQuestion = (node: FlowNode) => {
  const kind = questionKindOf(node);
  return kind === 'typed' ? !!(node.variable || node.id) : !!kind && node.options.some(({ label }) => label);
};

/** Whether an order set shows anything, be it only a text. */
export const hasOrderSetUi = (stop: Stop): boolean =>
  questionsOf(stop).length > 0 || stop.sets.some(({ visible }) => visible.some(({ html }) => html.trim()));

export const hasUnansweredOrderSetFields = (walk: Walk): boolean =>
  questionsOf(walk).some(({ setId, node }) => !isAnswered(walk.answers.get(answerKey(setId, node))));

interface Link {
  id: string;
  to: string;
  isAutoRouteEnabled: boolean;
  isOpen: boolean;
}

/** Links that lead to a step, and whether the condition of those that lead on by themselves holds. */
export function linksFrom(pathway: Pathway, walk: Walk): Link[] {
  const { nodes } = pathway;
  const context = formulaContext(pathway, walk);
  return idsOf(nodes.get(walk.nodeId)?.childrenIds).flatMap((id) => {
    const link = nodes.get(id);
    const to = textOf(link?.to);
    if (!link || !nodes.has(to)) return [];
    const isAutoRouteEnabled = !!link.isAutoRouteEnabled;
    const isOpen = !isAutoRouteEnabled || evaluatePathwayCondition(textOf(link.autoRouteFormula), context);
    return [{ id, to, isAutoRouteEnabled, isOpen }];
  });
}

/** Links that the clinician may choose. Where all lead on by themselves, nobody does. */
export function choosableLinks(pathway: Pathway, walk: Walk): Link[] {
  const links = linksFrom(pathway, walk);
  return links.every(({ isAutoRouteEnabled }) => isAutoRouteEnabled) ? [] : links.filter(({ isOpen }) => isOpen);
}

export const hasPendingAutoRoute = ({ nodes }: Pathway, { nodeId }: Stop): boolean =>
  idsOf(nodes.get(nodeId)?.childrenIds).some((id) => nodes.get(id)?.isAutoRouteEnabled);

/** A link to a content link means the step behind it. */
function stepAt({ nodes }: Pathway, nodeId: string): string {
  const node = nodes.get(nodeId);
  const to = textOf(node?.to);
  return node?.type === 'contentLink' && nodes.has(to) ? to : nodeId;
}

function follow(pathway: Pathway, walk: Walk, { id: linkId, to }: Pick<Link, 'id' | 'to'>, isByHand: boolean): Walk {
  const { history, nodeId, sets, answers } = walk;
  return standAt(pathway, [...history, { nodeId, sets, linkId, isByHand }], stepAt(pathway, to), answers);
}

/** Goes on while a step leads on by itself, up to one that asks something or was passed before. */
function maybeAutoRoute(pathway: Pathway, start: Walk, isByHand = false): Walk {
  const passed = new Set<string>();
  for (let walk = start; ; passed.add(walk.history.at(-1)!.nodeId)) {
    const links = linksFrom(pathway, walk);
    const next = links.find(({ isOpen }) => isOpen);
    if (!next || passed.has(walk.nodeId) || links.some(({ isAutoRouteEnabled }) => !isAutoRouteEnabled)) return walk;
    if (walk !== start && questionsOf(walk).length) return walk;
    walk = follow(pathway, walk, next, isByHand && walk === start);
  }
}

const routedUnlessItAsks = (pathway: Pathway, walk: Walk): Walk => (hasOrderSetUi(walk) ? walk : maybeAutoRoute(pathway, walk));

/** The walk at its first step; null when the pathway has none, and the id of a step that does not exist. */
export function beginWalk(pathway: Pathway): Walk | string | null {
  const start = resolveStartNodeId(pathway);
  if (!start || !pathway.nodes.has(start)) return start || null;
  return routedUnlessItAsks(pathway, standAt(pathway, [], stepAt(pathway, start), new Map()));
}

export function choose(pathway: Pathway, walk: Walk, linkId: string): Walk {
  const link = choosableLinks(pathway, walk).find(({ id }) => id === linkId);
  return link ? routedUnlessItAsks(pathway, follow(pathway, walk, link, true)) : walk;
}

/** The last step at which the clinician chose or answered. */
const lastStand = ({ history }: Walk): number => history.findLastIndex(({ isByHand }) => isByHand);

export const canGoBackStep = (walk: Walk): boolean => lastStand(walk) >= 0;

export function goBackStep(pathway: Pathway, walk: Walk): Walk {
  const place = lastStand(walk);
  return place < 0 ? walk : standAt(pathway, walk.history.slice(0, place), walk.history[place].nodeId, walk.answers);
}

function withAnswer(answers: Answers, key: string, answer: Answer): Answers {
  const changed = new Map(answers);
  if (isAnswered(answer)) changed.set(key, answer);
  else changed.delete(key);
  return changed;
}

/** Answers to questions that go while somebody types come back with them, until `finishAnswer`. */
export function typeAnswer(pathway: Pathway, walk: Walk, key: string, text: string): Walk {
  const answers = withAnswer(walk.answersBeforeTyping ?? walk.answers, key, text);
  return { ...standAt(pathway, walk.history, walk.nodeId, answers), answersBeforeTyping: answers };
}

/** What was typed holds: answers to questions that went with it are gone. */
export function finishAnswer(pathway: Pathway, { history, nodeId, answers, orderSetCompleted }: Walk): Walk {
  const settled = standAt(pathway, history, nodeId, answers, orderSetCompleted);
  return hasOrderSetUi(settled) ? settled : maybeAutoRoute(pathway, settled, true);
}

export function answerQuestion(pathway: Pathway, walk: Walk, key: string, answer: Answer): Walk {
  return finishAnswer(pathway, { ...walk, answers: withAnswer(walk.answers, key, answer), orderSetCompleted: false });
}

/** The boxes that are ticked after one of them was tapped. "None of these" stands alone. */
export function toggledBoxes({ options }: FlowNode, answer: Answer | undefined, place: number): number[] {
  const ticked = typeof answer === 'object' ? answer : [];
  if (ticked.includes(place)) return ticked.filter((other) => other !== place);
  const isNone = isNoneOption(options[place]);
  return [...(isNone ? [] : ticked.filter((other) => !isNoneOption(options[other]))), place].sort((a, b) => a - b);
}

/** "none" as a word of its own, as in `none_of_these` or `riskNone`: eplerenone is a drug. */
function isNoneOption({ variable, label }: FlowNode['options'][number]): boolean {
  const words = variable.replace(/([a-z\d])([A-Z])/g, '$1_$2').split('_');
  return words.some((word) => /^none$/i.test(word)) || /^none$/i.test(pathwayPlainText(label));
}

/** The button that leads on from an order set. */
export function orderSetNext(pathway: Pathway, walk: Walk): Walk {
  const settled = finishAnswer(pathway, walk);
  if (settled.nodeId !== walk.nodeId || !hasOrderSetUi(settled) || hasUnansweredOrderSetFields(settled)) return settled;
  const routed = maybeAutoRoute(pathway, settled, true);
  if (routed !== settled) return routed;
  const links = choosableLinks(pathway, settled);
  if (links.length === 1) return choose(pathway, settled, links[0].id);
  return links.length || hasPendingAutoRoute(pathway, settled) ? settled : { ...settled, orderSetCompleted: true };
}

/** Empties the order sets of this step, and of no other. */
export function orderSetReset(pathway: Pathway, walk: Walk): Walk {
  const own = new Set(walk.sets.flatMap(({ id, set }) => set.nodes.map((node) => answerKey(id, node))));
  const answers = new Map([...walk.answers].filter(([key]) => !own.has(key)));
  return finishAnswer(pathway, { ...walk, answers, orderSetCompleted: false });
}
