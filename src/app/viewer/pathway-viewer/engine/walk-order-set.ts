import { readNumber } from '../../typed-number';
import { applyPathwayAssignment } from './assignments';
import { tickedValue } from './boxes';
import { evaluatePathwayCondition } from './conditions';
import { htmlOf, interpolateFormulaText, type FormulaContext, type PathwayValue } from './formula-context';
import { questionKindOf, type FlowNode, type OrderSet } from './order-set';

/** What was typed, or the places of the chosen options: two options may be worth the same. */
export type Answer = string | readonly number[];

/** Answers to the questions of one order set, by the questions' places. */
export type SetAnswers = ReadonlyMap<number, Answer>;

/** A question or text that the clinician sees. */
export interface VisibleNode {
  readonly node: FlowNode;
  /** What a text says; questions have none. */
  readonly html: string;
  readonly answer?: Answer;
}

const isVisible = (node: FlowNode) => node.type === 'info' || !!questionKindOf(node);

export interface FlowWalk {
  readonly visible: readonly VisibleNode[];
  /** Answers to the questions that are seen. */
  readonly answered: FormulaContext;
  /** They, and what is computed. */
  readonly values: FormulaContext;
}

export function isAnswered(answer: Answer | undefined): boolean {
  return typeof answer === 'string' ? answer.trim() !== '' : !!answer?.length;
}

/** A number may be typed in any way where any words may stand, too. Half a tablet and a date have slashes, and are none. */
export function typedValue(answer: string): PathwayValue {
  const text = answer.trim();
  return { text: (!text.includes('/') && readNumber(text)) || text };
}

/** What formulas read of one question. Boxes that are not ticked have values, too. */
function answerValues(node: FlowNode, answer: Answer | undefined): [string, PathwayValue][] {
  const name = node.variable || node.id;
  const chosen = typeof answer === 'object' ? answer : [];
  switch (questionKindOf(node)) {
    case 'many':
      return node.options
        .map((option, place): [string, PathwayValue] => [
          option.variable || option.id,
          chosen.includes(place) ? tickedValue(option) : option.notSelectedValue,
        ])
        .filter(([key]) => key);
    case 'one':
      return name && node.options[chosen[0]] ? [[name, { ...node.options[chosen[0]].selectedValue, isSaid: true }]] : [];
    case 'typed':
      return name && typeof answer === 'string' && answer.trim() ? [[name, { ...typedValue(answer), isSaid: true }]] : [];
    default:
      return [];
  }
}

const withoutParagraph = (value: PathwayValue): PathwayValue => {
  const text = value.text.trim();
  return { ...value, text: /^<p\b[^>]*>((?:(?!<p\b)[^])*)<\/p\s*>$/i.exec(text)?.[1].trim() ?? text };
};

/** The value of a text node, free of the paragraph that the author's editor puts around it. */
function textNodeValue({ value, description, text }: FlowNode, context: FormulaContext): PathwayValue | null {
  const source = value || description || text;
  return source ? withoutParagraph(interpolateFormulaText(source, context)) : null;
}

/**
 * Follows an order set as far as its questions are answered: what it shows by then, and what it computes.
 * `context` holds everything that is known before.
 */
export function walkOrderSetFlow(set: OrderSet, context: FormulaContext, answers: SetAnswers): FlowWalk {
  const { nodes, start, ports } = set;
  const computed = new Map<string, PathwayValue>();
  const answered = new Map<string, PathwayValue>();
  const working = new Map(context);
  const visible: VisibleNode[] = [];
  const show = (node: FlowNode) => {
    const answer = answers.get(node.place);
    visible.push({ node, html: node.type === 'info' ? node.text : '', answer });
    for (const [name, value] of answerValues(node, answer)) {
      answered.set(name, value);
      if (node.type === 'multi' || !computed.has(name)) working.set(name, value);
    }
  };
  const end = (): FlowWalk => ({ visible, answered, values: new Map([...computed, ...answered]) });
  if (!start?.id || !ports.size) {
    for (const node of nodes.filter(isVisible)) show(node);
    return end();
  }
  const visited = new Set<string>();
  const queue = [start.id];
  const compute = (name: string, value: PathwayValue) => {
    const computedFrom = new Map([...working].filter(([, { isSaid }]) => isSaid));
    const result = { ...value, isSaid: false, computedFrom };
    working.set(name, result);
    computed.set(name, result);
  };

  /** Ports to follow from a node that was reached. */
  const pass = (node: FlowNode): number[] => {
    const answer = answers.get(node.place);
    if (isVisible(node)) show(node);
    switch (node.type) {
      case 'endpoint':
        if (node.summary) visible.push({ node, html: htmlOf(interpolateFormulaText(node.summary, working)) });
        return [];
      case 'input':
      case 'textinput':
        return node.variable && isAnswered(answer) ? [0] : [];
      case 'radio':
      case 'select': {
        if (!node.variable || !isAnswered(answer)) return [];
        const [place] = answer as readonly number[];
        return [ports.get(node.id)?.has(place) ? place : 0];
      }
      case 'function': {
        const name = applyPathwayAssignment(node.expression, working);
        if (name) compute(name, working.get(name)!);
        return [0];
      }
      case 'text': {
        const value = node.variable ? textNodeValue(node, working) : null;
        if (value) compute(node.variable, value);
        return [0];
      }
      case 'if':
        return [evaluatePathwayCondition(node.expression, working) ? 1 : 0];
      case 'decision':
        return node.options.flatMap(({ condition }, place) =>
          condition && evaluatePathwayCondition(condition, working) ? [place] : [],
        );
      default:
        return [0];
    }
  };

  for (const id of queue) {
    const node = visited.has(id) ? undefined : nodes.find((other) => other.id === id);
    visited.add(id);
    if (!node) continue;
    for (const port of pass(node)) {
      const next = ports.get(id)?.get(port);
      if (next !== undefined && !visited.has(next)) queue.push(next);
    }
  }
  return end();
}
