import { touchedBoxes } from './boxes';
import { evaluatePathwayCondition } from './conditions';
import { idsOf, resolveStartNodeId, type Pathway } from './manifest';
import { questionKindOf, type FlowNode } from './order-set';
import { textOf } from './pathway-text';
import { answerAs, questionAt, withAnswer } from './shared-answers';
import { correctedHistory, formsOf, keysOf, touchedIn, walkOrderSets } from './walk-forms';
import { isAnswered, type Answer } from './walk-order-set';
import { answerKey, formulaContext, type Answers, type PassedStop, type Stop, type WalkedSet, type Way } from './way';

/*
 * A walk through a pathway is a value: each act of the clinician makes a new one. Formulas read only what belongs to
 * the way now taken, so nothing of a branch that was left can stay in force.
 */

export interface Walk extends Way {
  readonly answers: Answers;
  /** Answers as they were before somebody began to type: questions may go and come back with every digit. */
  readonly answersBeforeTyping?: Answers;
  /** The last order set is filled in, and nothing leads on. */
  readonly orderSetCompleted: boolean;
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
  const counts = (key: string, answer: Answer) =>
    [...history, { nodeId, sets }].flatMap(questionsOf).some(({ node }) => answerAs(questionAt(pathway, key), answer, node));
  // An answer whose question has gone does not wait for its return.
  const gone = formsOf(pathway, nodeId).flatMap(({ id, set }) => set.nodes.map((node) => answerKey(id, node)));
  const answers = new Map([...given].filter(([key, answer]) => shown.has(key) || !gone.includes(key) || counts(key, answer)));
  return { history, nodeId, sets, answers, orderSetCompleted };
}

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

const openQuestions = (stop: Stop): FlowNode[] =>
  questionsOf(stop).flatMap(({ node, answer }) => (isAnswered(answer) ? [] : node));

export const hasUnansweredOrderSetFields = (walk: Stop): boolean => openQuestions(walk).length > 0;

interface Link {
  id: string;
  to: string;
  isAutoRouteEnabled: boolean;
  isOpen: boolean;
}

/** Links that lead to a step, and whether the condition of those that lead on by themselves holds. */
export function linksFrom(pathway: Pathway, walk: Way): Link[] {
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
  const passed = { nodeId, sets, linkId, isByHand, wasWhole: !hasUnansweredOrderSetFields(walk) };
  return standAt(pathway, [...history, passed], stepAt(pathway, to), answers);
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
  const settled = finishAnswer(pathway, walk);
  const link = settled.nodeId === walk.nodeId && choosableLinks(pathway, settled).find(({ id }) => id === linkId);
  return link ? held(pathway, follow(pathway, settled, link, true), false) : settled;
}

/** The last step at which the clinician chose or answered. */
const lastStand = ({ history }: Walk): number => history.findLastIndex(({ isByHand }) => isByHand);

export const canGoBackStep = (walk: Walk): boolean => lastStand(walk) >= 0;

export function goBackStep(pathway: Pathway, walk: Walk): Walk {
  const place = lastStand(walk);
  return place < 0 ? walk : standAt(pathway, walk.history.slice(0, place), walk.history[place].nodeId, walk.answers);
}

/** Answers to questions that go while somebody types come back with them, until `finishAnswer`. */
export function typeAnswer(pathway: Pathway, walk: Walk, key: string, text: string): Walk {
  const answersBeforeTyping = walk.answersBeforeTyping ?? walk.answers;
  const typed = standAt(pathway, walk.history, walk.nodeId, withAnswer(pathway, answersBeforeTyping, key, text));
  const sets = keysOf(typed.sets).includes(key) ? typed.sets : withField(walk, typed, key, text);
  return { ...typed, sets, answersBeforeTyping };
}

/** An emptied weight may close the form in which it is being corrected: the field stays as long as somebody types in it. */
function withField(before: Stop, { sets }: Stop, key: string, answer: string): readonly WalkedSet[] {
  const holder = before.sets.find((set) => keysOf([set]).includes(key));
  const field = holder?.visible.find(({ node }) => answerKey(holder.id, node) === key);
  if (!holder || !field) return sets;
  const nothing = new Map<string, never>();
  const left = sets.find(({ id }) => id === holder.id) ?? { ...holder, visible: [], answered: nothing, values: nothing };
  const kept = { ...left, visible: [...left.visible, { ...field, answer }] };
  const place = before.sets.indexOf(holder);
  const isEarlier = ({ id }: WalkedSet) => before.sets.findIndex((set) => set.id === id) < place;
  const others = sets.filter(({ id }) => id !== holder.id);
  return [...others.filter(isEarlier), kept, ...others.filter((set) => !isEarlier(set))];
}

/**
 * The step from which the present answers lead elsewhere, or where they leave a question open that this step does not ask
 * as well; else -1. What led back to a step that then asked anew was right in its time.
 */
function partingOf(pathway: Pathway, walk: Walk): number {
  const reached = new Set<string>();
  const openHere = openQuestions(walk);
  const isAskedHere = (node: FlowNode) =>
    openHere.some((other) => other === node || (node.variable && other.variable === node.variable));
  return walk.history.findIndex((stop, place) => {
    reached.add(stop.nodeId);
    if ([...walk.history.slice(place + 1), walk].some(({ nodeId }) => reached.has(nodeId))) return false;
    if (stop.wasWhole && !openQuestions(stop).every(isAskedHere)) return true;
    const links = linksFrom(pathway, { ...stop, history: walk.history.slice(0, place) });
    const open = links.filter(({ isOpen }) => isOpen);
    const ways = links.every(({ isAutoRouteEnabled }) => isAutoRouteEnabled) ? open.slice(0, 1) : open;
    return !ways.some(({ id }) => id === stop.linkId);
  });
}

/** The walk without a way to which the present answers do not lead. */
function held(pathway: Pathway, walk: Walk, isByHand: boolean): Walk {
  const parting = partingOf(pathway, walk);
  if (parting < 0) return hasOrderSetUi(walk) ? walk : maybeAutoRoute(pathway, walk, isByHand);
  const { history, answers } = walk;
  return routedUnlessItAsks(pathway, standAt(pathway, history.slice(0, parting), history[parting].nodeId, answers));
}

/** What was typed holds: answers to questions that went with it are gone. */
export function finishAnswer(pathway: Pathway, { history, nodeId, answers, orderSetCompleted }: Walk): Walk {
  return held(pathway, standAt(pathway, history, nodeId, answers, orderSetCompleted), true);
}

export function answerQuestion(pathway: Pathway, walk: Walk, key: string, answer: Answer): Walk {
  return finishAnswer(pathway, { ...walk, answers: withAnswer(pathway, walk.answers, key, answer), orderSetCompleted: false });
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
function withoutUnticked(pathway: Pathway, { history, answers }: Walk, name: string): Answers {
  const passed = new Set(history.flatMap(({ sets }) => keysOf(sets)));
  const left = new Map(answers);
  for (const [key, answer] of answers) {
    if (!name || typeof answer === 'string' || passed.has(key)) continue;
    const { options } = questionAt(pathway, key);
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

/** Empties the order sets of this step, and of no other: what an earlier step asks for in a form of its own stays. */
export function orderSetReset(pathway: Pathway, walk: Walk): Walk {
  const before = walk.history.flatMap(questionsOf);
  const answers = questionsOf(walk).reduce((left, { setId, node, answer }) => {
    const isKept = answer && before.some((other) => other.node !== node && answerAs(node, answer, other.node));
    return isKept ? left : withAnswer(pathway, left, answerKey(setId, node), '');
  }, walk.answers);
  return finishAnswer(pathway, { ...walk, answers, orderSetCompleted: false });
}
