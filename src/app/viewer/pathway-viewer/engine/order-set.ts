import { readAssignment } from './assignments';
import { authoredValue, type PathwayValue } from './formula-context';
import type { PathwayExtension, PathwayNode } from './manifest';
import { pathwayPlainText, textOf } from './pathway-text';

/** A form of a step: questions, computations and forks, joined by numbered ports. */
export interface OrderSet {
  readonly nodes: readonly FlowNode[];
  readonly start?: FlowNode;
  /** What its questions and sums set. */
  readonly names: ReadonlySet<string>;
  /** From a node's id to the ids that its ports lead to. */
  readonly ports: ReadonlyMap<string, ReadonlyMap<number, string>>;
}

export interface FlowNode {
  /** Tells nodes apart that share an id or have none. */
  readonly place: number;
  readonly id: string;
  readonly type: string;
  readonly variable: string;
  readonly title: string;
  readonly text: string;
  readonly description: string;
  readonly value: string;
  readonly summary: string;
  readonly expression: string;
  readonly minRangeValue: string;
  readonly maxRangeValue: string;
  readonly options: readonly FlowOption[];
}

export interface FlowOption {
  readonly id: string;
  readonly variable: string;
  /** HTML; empty when the option cannot be shown. */
  readonly label: string;
  readonly selectedValue: PathwayValue;
  /** "None of these": it stands alone. */
  readonly isNone: boolean;
  /** What a tick box stands for while it is not ticked. */
  readonly notSelectedValue: PathwayValue;
  readonly includeInSummary: boolean;
  readonly decisionSummary: string;
  /** Opens this option's branch of a fork. */
  readonly condition: string;
}

/** How a question is answered; other nodes ask nothing. */
export type QuestionKind = 'one' | 'many' | 'typed';

const questions: Readonly<Record<string, QuestionKind>> = {
  radio: 'one',
  select: 'one',
  multi: 'many',
  input: 'typed',
  textinput: 'typed',
};

export const questionKindOf = ({ type }: Pick<FlowNode, 'type'>): QuestionKind | undefined => questions[type];

export const isOrderSetExtensionType = (type: string): boolean => /^(orderset|calculator)$/i.test(type);

const listOf = (value: unknown): Record<string, unknown>[] =>
  Array.isArray(value) ? value.filter((item) => typeof item === 'object' && item !== null) : [];

/** "none" as a word of its own, as in `none_of_these` or `riskNone`: eplerenone is a drug. */
function meansNone(variable: string, label: string): boolean {
  const words = variable.replace(/([a-z\d])([A-Z])/g, '$1_$2').split('_');
  const seen = label.replace(/<[^>]*>|&nbsp;/gi, ' ').trim();
  return words.some((word) => /^none$/i.test(word)) || /^none(?: of (?:these|those|them|the above))?\W*$/i.test(seen);
}

function readOption(option: Record<string, unknown>): FlowOption {
  const text = (name: string) => textOf(option[name]);
  const label = text('title') || text('selectedValue');
  return {
    id: text('id'),
    variable: text('variable'),
    label,
    selectedValue: text('selectedValue') ? authoredValue(text('selectedValue')) : { text: pathwayPlainText(label) },
    notSelectedValue: authoredValue(text('notSelectedValue') || '0'),
    isNone: meansNone(text('variable'), label),
    includeInSummary: option['includeInSummary'] !== false,
    decisionSummary: text('decisionSummary'),
    condition: text('value'),
  };
}

export const flowNodesOf = ({ nodes }: PathwayExtension) => listOf(nodes);

function readNode(node: Record<string, unknown>, place: number): FlowNode {
  const text = (name: string) => textOf(node[name]);
  return {
    place,
    id: text('id'),
    type: text('type').toLowerCase(),
    variable: text('variable'),
    title: text('title'),
    text: text('text'),
    description: text('description'),
    value: text('value'),
    summary: text('summary'),
    expression: text('expression'),
    minRangeValue: text('minRangeValue'),
    maxRangeValue: text('maxRangeValue'),
    options: listOf(node['options']).map(readOption),
  };
}

function readPorts(connections: unknown): Map<string, Map<number, string>> {
  const ports = new Map<string, Map<number, string>>();
  for (const { source, target } of listOf(connections)) {
    const [, from, port] = /^([^:]+):out:(\d+)$/i.exec(textOf(source)) ?? [];
    const [, to] = /^([^:]+):in$/i.exec(textOf(target)) ?? [];
    if (from && to) ports.set(from, (ports.get(from) ?? new Map<number, string>()).set(Number(port), to));
  }
  return ports;
}

function namesOf(node: FlowNode): (string | undefined)[] {
  if (node.type === 'function') return [readAssignment(node.expression)?.name];
  if (node.type === 'text') return [node.variable];
  const kind = questionKindOf(node);
  return kind === 'many' ? node.options.map(({ variable, id }) => variable || id) : kind ? [node.variable || node.id] : [];
}

const alreadyRead = new WeakMap<PathwayExtension, OrderSet>();

/** Every answer walks the set again, so it is read only once. */
export function readOrderSet(extension: PathwayExtension): OrderSet {
  const known = alreadyRead.get(extension);
  if (known) return known;
  const nodes = flowNodesOf(extension).map(readNode);
  const set: OrderSet = {
    nodes,
    start: nodes.find(({ type }) => type === 'start'),
    names: new Set(nodes.flatMap(namesOf).filter((name) => name !== undefined)),
    ports: readPorts(extension.connections),
  };
  alreadyRead.set(extension, set);
  return set;
}

/**
 * What the options' own names stand for before anything is answered: the option's value, or, for a tick box, that it
 * is not ticked.
 */
export function collectOptionConstants(nodes: Iterable<PathwayNode>): Map<string, PathwayValue> {
  const constants = new Map<string, PathwayValue>();
  const boxes = new Map<string, PathwayValue>();
  for (const { extension } of nodes) {
    if (!extension || !isOrderSetExtensionType(textOf(extension.type))) continue;
    for (const node of readOrderSet(extension).nodes) {
      const kind = questionKindOf(node);
      for (const { variable, selectedValue, notSelectedValue } of node.options) {
        if (!variable) continue;
        if (kind === 'many') boxes.set(variable, notSelectedValue);
        else if (kind === 'one' && selectedValue.text) constants.set(variable, selectedValue);
      }
    }
  }
  return new Map([...constants, ...boxes]);
}
