import { tickedBoxes } from './boxes';
import type { FormulaContext } from './formula-context';
import { extensionOf, idsOf, isOrderSet, type Pathway } from './manifest';
import { questionKindOf, readOrderSet, type OrderSet } from './order-set';
import { answerTo } from './shared-answers';
import { walkOrderSetFlow, type Answer, type SetAnswers } from './walk-order-set';
import { answerKey, extensionFormulaAllows, formulaContext, merged, type Answers, type PassedStop, type WalkedSet } from './way';

const nothing: FormulaContext = new Map();

interface Form {
  readonly linkId: string;
  readonly id: string;
  readonly set: OrderSet;
}

/** The order sets that a step may show. */
export function formsOf(pathway: Pathway, nodeId: string): Form[] {
  const linkIds = idsOf(pathway.nodes.get(nodeId)?.extensionIds).filter((id) => !pathway.nodes.get(id)?.isSummaryLink);
  return linkIds.flatMap((linkId) => {
    const target = extensionOf(pathway, linkId);
    return target && isOrderSet(target.extension) ? [{ linkId, id: target.id, set: readOrderSet(target.extension) }] : [];
  });
}

/** What was answered in an order set or in others that ask for the same, and ticked in the forms before it. */
function answersTo(pathway: Pathway, { id, set }: Form, given: Answers, known: FormulaContext): SetAnswers {
  const answers = new Map<number, Answer>();
  for (const node of set.nodes) {
    const answer = answerTo(pathway, given, answerKey(id, node), node);
    if (questionKindOf(node) === 'many') answers.set(node.place, tickedBoxes(node, touchedIn(answer), known));
    else if (answer !== undefined) answers.set(node.place, answer);
  }
  return answers;
}

export const touchedIn = (answer: Answer | undefined): readonly number[] => (typeof answer === 'object' ? answer : []);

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
export function walkOrderSets(
  pathway: Pathway,
  history: readonly PassedStop[],
  nodeId: string,
  given: Answers,
): readonly WalkedSet[] {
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
      walked.push({ id, set, ...walkOrderSetFlow(set, context, answersTo(pathway, form, given, known)) });
    }
    const changed = changedNames(sets, walked);
    if (!changed.length) return walked;
    if (round % rounds === 0) for (const name of changed) restless.add(name);
    sets = walked;
  }
}

/**
 * The way here as the present answers leave it: a weight that is corrected in a later step was as wrong in the first, and
 * in all that was computed from it since.
 */
export function correctedHistory(
  pathway: Pathway,
  history: readonly PassedStop[],
  nodeId: string,
  answers: Answers,
): readonly PassedStop[] {
  const namesAt = (id: string) => formsOf(pathway, id).flatMap((form) => [form.id, ...form.set.names]);
  const asked = new Set(namesAt(nodeId));
  const first = asked.size ? history.findIndex((stop) => namesAt(stop.nodeId).some((name) => asked.has(name))) : -1;
  if (first < 0) return history;
  const corrected = history.slice(0, first);
  for (const stop of history.slice(first)) {
    corrected.push({ ...stop, sets: walkOrderSets(pathway, corrected, stop.nodeId, answers) });
  }
  return corrected;
}

export const keysOf = (sets: readonly WalkedSet[]): string[] =>
  sets.flatMap(({ id, visible }) => visible.map(({ node }) => answerKey(id, node)));
