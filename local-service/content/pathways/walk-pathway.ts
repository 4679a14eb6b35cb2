import { substitutePathwayVars, type FormulaContext } from '../../../src/app/viewer/pathway-viewer/engine/formula-context.ts';
import { readPathway } from '../../../src/app/viewer/pathway-viewer/engine/manifest.ts';
import { questionKindOf, type FlowNode } from '../../../src/app/viewer/pathway-viewer/engine/order-set.ts';
import { summariesOf } from '../../../src/app/viewer/pathway-viewer/engine/plan.ts';
import {
  answerQuestion,
  beginWalk,
  choosableLinks,
  choose,
  hasOrderSetUi,
  hasUnansweredOrderSetFields,
  orderSetNext,
  questionsOf,
  type Walk,
} from '../../../src/app/viewer/pathway-viewer/engine/walk.ts';
import type { Answer } from '../../../src/app/viewer/pathway-viewer/engine/walk-order-set.ts';
import { answerKey, formulaContext, wayOf } from '../../../src/app/viewer/pathway-viewer/engine/way.ts';
import { manifestOf } from './manifest.ts';
import type { Pathway } from './pathway.ts';

/** Walks a pathway as the app does, with somebody who answers every question. For tests. */

export interface Person {
  /** A number as text, one of the options' values, or the names of the ticked boxes. Undefined leaves the question open. */
  answer(question: FlowNode): string | readonly string[] | undefined;
  /** One of the ways that are offered as buttons. */
  choose(labels: readonly string[]): number;
}

export interface PersonWalk {
  /** Ids of the steps in the order in which they were reached. */
  steps: string[];
  values: FormulaContext;
  /** What the plan says at the end, and every medicine that was offered. */
  advice: string;
  /** A question stayed open, or no way led on from a form. */
  isStuck: boolean;
}

export const readTree = (pathway: Pathway) => readPathway(manifestOf(pathway))!;
export type Tree = ReturnType<typeof readTree>;

export function answerOf(node: FlowNode, given: string | readonly string[]): Answer {
  if (questionKindOf(node) === 'typed') return String(given);
  const isChosen = ({ variable, selectedValue }: FlowNode['options'][number]) =>
    typeof given === 'string' ? selectedValue.text === given : given.includes(variable);
  return node.options.flatMap((option, place) => (isChosen(option) ? [place] : []));
}

export function walkPathway(tree: Tree, person: Person): PersonWalk {
  const offered: string[] = [];
  let walk = beginWalk(tree) as Walk;
  const end = (isStuck: boolean): PersonWalk => {
    const plan = wayOf(walk).flatMap((stop) => {
      const context = formulaContext(tree, walk, stop);
      return summariesOf(tree, stop.nodeId, context).map((text) => substitutePathwayVars(text, context));
    });
    const steps = [...walk.history, walk].map(({ nodeId }) => nodeId);
    return { steps, values: formulaContext(tree, walk), advice: [...plan, ...offered].join('\n'), isStuck };
  };

  // Nobody goes in a circle for ever.
  while (walk.history.length < 30) {
    const asked = new Set<string>();
    for (let open; (open = questionsOf(walk).find(({ node }) => !asked.has(node.id))); asked.add(open.node.id)) {
      const { setId, node } = open;
      const medicines = node.options.filter(({ includeInSummary }) => questionKindOf(node) === 'one' && includeInSummary);
      offered.push(...medicines.map(({ label }) => substitutePathwayVars(label, formulaContext(tree, walk))));
      const given = person.answer(node);
      if (given === undefined) return end(true);
      walk = answerQuestion(tree, walk, answerKey(setId, node), answerOf(node, given));
    }
    const before = walk;
    if (hasOrderSetUi(walk)) walk = orderSetNext(tree, walk);
    if (walk.orderSetCompleted) return end(false);
    if (walk.history.length > before.history.length) continue;
    const links = choosableLinks(tree, walk);
    if (!links.length) return end(hasOrderSetUi(walk) || hasUnansweredOrderSetFields(walk));
    const labels = links.map(({ id }) => tree.nodes.get(id)?.shortLabel ?? '');
    walk = choose(tree, walk, links[person.choose(labels)].id);
  }
  return end(true);
}
