import { tickedBoxes, touchedBoxes } from './boxes';
import { evaluatePathwayCondition } from './conditions';
import type { FormulaContext, PathwayValue } from './formula-context';
import { extensionOf, idsOf, isOrderSet, resolveStartNodeId, type Pathway, type PathwayNode } from './manifest';
import { questionKindOf, readOrderSet, type FlowNode, type OrderSet } from './order-set';
import { nonBlankLabelHtml, pathwayPlainText, textOf } from './pathway-text';
import { isAnswered, walkOrderSetFlow, type Answer, type FlowWalk, type SetAnswers } from './walk-order-set';

/*
 * A walk through a pathway is a value: each act of the clinician makes a new one. Formulas read only what belongs to
 * the way now taken, so nothing of a branch that was left can stay in force.
 */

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

interface Form {
  readonly linkId: string;
  readonly id: string;
  readonly set: OrderSet;
}

/** The order sets that a step may show. */
function formsOf(pathway: Pathway, nodeId: string): Form[] {
  const linkIds = idsOf(pathway.nodes.get(nodeId)?.extensionIds).filter((id) => !pathway.nodes.get(id)?.isSummaryLink);
  return linkIds.flatMap((linkId) => {
    const target = extensionOf(pathway, linkId);
    return target && isOrderSet(target.extension) ? [{ linkId, id: target.id, set: readOrderSet(target.extension) }] : [];
  });
}

/** What was answered in an order set, and ticked in the forms before it. */
function answersTo({ id, set }: Form, given: Answers, known: FormulaContext): SetAnswers {
  const answers = new Map<number, Answer>();
  for (const node of set.nodes) {
    const answer = given.get(answerKey(id, node));
    if (questionKindOf(node) === 'many') answers.set(node.place, tickedBoxes(node, touchedIn(answer), known));
    else if (answer !== undefined) answers.set(node.place, answer);
  }
  return answers;
}

const touchedIn = (answer: Answer | undefined): readonly number[] => (typeof answer === 'object' ? answer : []);

/** Names whose values differ between two walks through the same forms. */
function changedNames(one: readonly WalkedSet[], other: readonly WalkedSet[]): string[] {
  const valueIn = (sets: readonly WalkedSet[], id: string, name: string) => {
    const value = sets.find((set) => set.id === id)?.values.get(name);
    return value && `${value.isHtml} ${value.text}`;
  };
  return [...one, ...other].flatMap(({ id, values }) =>
    [...values.keys()].filter((name) => valueIn(one, id, name) !== valueIn(other, id, name)),
  );
}

/**
 * Walks the order sets of a step until they agree with one another: a question may wait for what a later form computes.
 * Nothing counts itself again: a form reads names that it sets only from the forms before it, and so do all forms with
 * names that never come to rest, because they depend on themselves.
 */
function walkOrderSets(pathway: Pathway, history: readonly PassedStop[], nodeId: string, given: Answers): readonly WalkedSet[] {
  const forms = formsOf(pathway, nodeId);
  if (!forms.length) return [];
  // Emptied, so that no earlier walk through the same sets counts.
  const emptied = forms.map(({ id, set }) => ({ id, set, visible: [], answered: nothing, values: nothing }));
  const before = formulaContext({ ...pathway, optionConstants: nothing }, { history, nodeId, sets: emptied });
  const restless = new Set<string>();
  const rounds = 2 + forms.reduce((sum, { set }) => sum + set.names.size, 0);
  let sets: readonly WalkedSet[] = [];
  for (let round = 1; ; round++) {
    const walked: WalkedSet[] = [];
    for (const [place, form] of forms.entries()) {
      const { linkId, id, set } = form;
      if (walked.some((other) => other.id === id)) continue;
      const known = merged([before, ...walked.map(({ values }) => values)]);
      const later = sets.filter((other) => other.id !== id && forms.findLastIndex((one) => one.id === other.id) > place);
      const fromLater = [...merged(later.map(({ values }) => values))].filter(([name]) => !set.names.has(name));
      const own = sets.find((other) => other.id === id)?.answered ?? nothing;
      const settled = [...fromLater, ...own].filter(([name]) => !restless.has(name));
      const context = merged([pathway.optionConstants, known, new Map(settled)]);
      if (!extensionFormulaAllows(pathway.nodes.get(linkId), context)) continue;
      walked.push({ id, set, ...walkOrderSetFlow(set, context, answersTo(form, given, known)) });
    }
    const changed = changedNames(sets, walked);
    if (!changed.length) return walked;
    if (round % rounds === 0) for (const name of changed) restless.add(name);
    sets = walked;
  }
}

/**
 * The way here as the present answers leave it: two steps may share an order set, and a weight that is corrected in the
 * second one was as wrong in the first, and in all that was computed from it since.
 */
function correctedHistory(
  pathway: Pathway,
  history: readonly PassedStop[],
  nodeId: string,
  answers: Answers,
): readonly PassedStop[] {
  const ids = new Set(formsOf(pathway, nodeId).map(({ id }) => id));
  const first = ids.size ? history.findIndex((stop) => formsOf(pathway, stop.nodeId).some(({ id }) => ids.has(id))) : -1;
  if (first < 0) return history;
  const corrected = history.slice(0, first);
  for (const stop of history.slice(first)) {
    corrected.push({ ...stop, sets: walkOrderSets(pathway, corrected, stop.nodeId, answers) });
  }
  return corrected;
}

function standAt(
  pathway: Pathway,
  passed: readonly PassedStop[],
  nodeId: string,
  given: Answers,
  orderSetCompleted = false,
): Walk {
  const history = correctedHistory(pathway, passed, nodeId, given);
  const sets = walkOrderSets(pathway, history, nodeId, given);
  const shown = new Set([...history, { sets }].flatMap((stop) => keysOf(stop.sets)));
  // An answer whose question has gone does not wait for its return.
  const gone = formsOf(pathway, nodeId).flatMap(({ id, set }) => set.nodes.map((node) => answerKey(id, node)));
  const answers = new Map([...given].filter(([key]) => shown.has(key) || !gone.includes(key)));
  return { history, nodeId, sets, answers, orderSetCompleted };
}

const keysOf = (sets: readonly WalkedSet[]): string[] =>
  sets.flatMap(({ id, visible }) => visible.map(({ node }) => answerKey(id, node)));

/** Questions of the step's order sets that the clinician sees. */
export const questionsOf = ({ sets }: Stop) =>
  sets.flatMap(({ id, visible }) =>
    visible.filter(({ node }) => isShownQuestion(node)).map(({ node, answer }) => ({ setId: id, node, answer })),
  );

/** Without anything to choose there is nothing to answer. */
const isShownQuestion = (node: FlowNode) => {
  const kind = questionKindOf(node);
  return kind === 'typed' ? !!(node.variable || node.id) : !!kind && node.options.some(({ label }) => label);
};

/** Whether an order set shows anything, be it only a text. */
export const hasOrderSetUi = (stop: Stop): boolean =>
  questionsOf(stop).length > 0 || stop.sets.some(({ visible }) => visible.some(({ html }) => html.trim()));

export const hasUnansweredOrderSetFields = (walk: Stop): boolean => questionsOf(walk).some(({ answer }) => !isAnswered(answer));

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

/** Ticks or unticks a box. */
export function tapBox(pathway: Pathway, walk: Walk, key: string, place: number): Walk {
  const question = questionsOf(walk).find(({ setId, node }) => answerKey(setId, node) === key);
  if (!question) return walk;
  const { node, answer } = question;
  const ticked = touchedIn(answer);
  const touched = touchedBoxes(node, touchedIn(walk.answers.get(key)), ticked, place);
  const answers = ticked.includes(place) ? walk.answers : withoutUnticked(pathway, walk, node.options[place].variable);
  return answerQuestion(pathway, { ...walk, answers }, key, touched);
}

/** What is ticked now counts also in later forms in which it was once unticked. */
function withoutUnticked({ nodes }: Pathway, { history, answers }: Walk, name: string): Answers {
  const passed = new Set(history.flatMap(({ sets }) => keysOf(sets)));
  const left = new Map(answers);
  for (const [key, answer] of answers) {
    if (!name || typeof answer === 'string' || passed.has(key)) continue;
    const end = key.lastIndexOf(':');
    const { options } = readOrderSet(nodes.get(key.slice(0, end))!.extension!).nodes[Number(key.slice(end + 1))];
    left.set(
      key,
      answer.filter((place) => options[~place]?.variable !== name),
    );
  }
  return left;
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
