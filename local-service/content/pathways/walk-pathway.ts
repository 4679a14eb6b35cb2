import { createContext, runInContext } from 'node:vm';

/** Follows the data of a pathway as its viewer does, with somebody who answers every question. For tests. */

type Values = Record<string, string>;

interface FlowNode {
  id: string;
  type: string;
  variable?: string;
  text?: string;
  expression?: string;
  options?: FlowOption[];
}

interface FlowOption {
  title: string;
  variable?: string;
  selectedValue: string;
  notSelectedValue?: string;
  includeInSummary?: boolean;
  decisionSummary?: string;
}

interface TreeNode {
  id: string;
  to?: string;
  shortLabel?: string;
  childrenIds?: string[];
  extensionIds?: string[];
  isSummaryLink?: boolean;
  formula?: string;
  isAutoRouteEnabled?: boolean;
  autoRouteFormula?: string;
  extension?: { type: string; content?: string; nodes?: FlowNode[]; connections?: { source: string; target: string }[] };
}

export interface Tree {
  nodes: Record<string, TreeNode>;
}

export interface Person {
  /** A number as text, one of the options' values, or the names of the ticked boxes. Undefined leaves the question open. */
  answer(question: FlowNode): string | readonly string[] | undefined;
  /** One of the ways that are offered as buttons. */
  choose(labels: readonly string[]): number;
}

export interface Walk {
  /** Ids of the steps in the order in which they were shown. */
  steps: string[];
  values: Values;
  /** What the plan says at the end, and every medicine that was offered. */
  advice: string;
  /** A question stayed open, or no way led on from a form. */
  isStuck: boolean;
}

const reference = /\$\((\w+)\)/g;
export const fillIn = (text: string, values: Values) => text.replace(reference, (whole, name: string) => values[name] ?? whole);

const operand = (text: string, values: Values): string => {
  const name = /^\$\((\w+)\)$/.exec(text.trim())?.[1];
  return name ? (values[name] ?? '') : text.trim().replace(/^(['"])(.*)\1$/, '$2');
};

/** Cuts at a connective that stands outside of all parentheses. */
function cut(text: string, connective: string): string[] {
  const pieces = [''];
  let depth = 0;
  for (const word of text.split(/( and | or |[()])/)) {
    if (word === '(') depth++;
    if (word === ')') depth--;
    if (word === connective && depth === 0) pieces.push('');
    else pieces[pieces.length - 1] += word;
  }
  return pieces;
}

function isWrapped(text: string): boolean {
  let depth = 0;
  return (
    /^\(.*\)$/.test(text) &&
    [...text].every((sign, place) => (depth += sign === '(' ? 1 : sign === ')' ? -1 : 0) > 0 || place === text.length - 1)
  );
}

export function holds(condition: string, values: Values): boolean {
  const text = condition.trim();
  if (!text) return true;
  if (isWrapped(text)) return holds(text.slice(1, -1), values);
  for (const [connective, all] of [
    [' or ', false],
    [' and ', true],
  ] as const) {
    const pieces = cut(text, connective);
    if (pieces.length > 1)
      return all ? pieces.every((piece) => holds(piece, values)) : pieces.some((piece) => holds(piece, values));
  }
  const [, left, sign, right] = /^(.+?)\s*(==|!=|>=|<=|>|<)\s*(.+)$/.exec(text) ?? [];
  if (!sign) throw new Error(`No comparison: ${text}`);
  const [one, other] = [operand(left, values), operand(right, values)];
  if (sign === '==') return one !== '' && one === other;
  if (sign === '!=') return one !== other;
  if (!one || !other) return false;
  const difference = Number(one) - Number(other);
  return { '>': difference > 0, '<': difference < 0, '>=': difference >= 0, '<=': difference <= 0 }[sign] ?? false;
}

const arithmetic = createContext();

function assign(statement: string, values: Values): string {
  const [, name, expression] = /^\$\((\w+)\) = (.+)$/.exec(statement) ?? [];
  if (!name) throw new Error(`No assignment: ${statement}`);
  const quoted = /^'(.*)'$/.exec(expression)?.[1];
  if (quoted !== undefined) values[name] = fillIn(quoted, values);
  else {
    const sum = expression.replace(reference, (_whole, used: string) => `(${values[used] ?? 'NaN'})`);
    if (!/^[\d\s.+\-*/%()NaN]+$/.test(sum)) throw new Error(`Not to be computed: ${sum}`);
    values[name] = String(Math.round((runInContext(sum, arithmetic) as number) * 1000) / 1000);
  }
  return name;
}

/** What an order set shows with the answers given so far, and what it computes from them. */
export function walkOrderSet({ nodes = [], connections = [] }: NonNullable<TreeNode['extension']>, answers: Values) {
  const values = { ...answers };
  const computed: Values = {};
  const shown: FlowNode[] = [];
  const ports = new Map(connections.map(({ source, target }) => [source, target.replace(/:in$/, '')]));
  let next: string | undefined = 'start';
  while (next) {
    const node = nodes.find(({ id }) => id === next)!;
    let port = 0;
    if (['info', 'input', 'radio', 'multi'].includes(node.type)) shown.push(node);
    if (['input', 'radio'].includes(node.type) && !values[node.variable!]) break;
    if (node.type === 'multi')
      for (const { variable, notSelectedValue = '0' } of node.options!) values[variable!] ??= notSelectedValue;
    if (node.type === 'if') port = Number(holds(node.expression!, values));
    if (node.type === 'function') {
      const name = assign(node.expression!, values);
      computed[name] = values[name];
    }
    next = ports.get(`${node.id}:out:${port}`);
  }
  return { shown, computed, values };
}

export function walkPathway({ nodes }: Tree, first: string, person: Person): Walk {
  const steps: string[] = [];
  const advice: { text: string; formula?: string }[] = [];
  const answers: Values = {};
  const computedBy = new Map<string, Values>();
  const known = () => Object.assign({}, ...computedBy.values(), answers) as Values;
  const end = (isStuck: boolean): Walk => ({
    steps,
    values: known(),
    advice: advice
      .filter(({ formula = '' }) => holds(formula, known()))
      .map(({ text }) => fillIn(text, known()))
      .join('\n'),
    isStuck,
  });

  /** Whether every question was answered. */
  const fill = (step: string, extension: NonNullable<TreeNode['extension']>): boolean => {
    computedBy.delete(step);
    const asked = new Set<string>();
    for (;;) {
      const { shown, computed } = walkOrderSet(extension, known());
      const question = shown.find(({ id, type }) => type !== 'info' && !asked.has(id));
      if (!question) {
        computedBy.set(step, computed);
        return true;
      }
      asked.add(question.id);
      const { variable, options = [] } = question;
      const offered = options.filter(({ includeInSummary }) => includeInSummary);
      advice.push(...offered.map(({ title }) => ({ text: title })));
      const given = person.answer(question);
      if (given === undefined) return false;
      if (typeof given === 'string') answers[variable!] = given;
      else
        for (const box of options)
          answers[box.variable!] = given.includes(box.variable!) ? box.selectedValue : (box.notSelectedValue ?? '0');
    }
  };

  let current = first;
  // Nobody goes in a circle for ever.
  while (steps.length < 30) {
    steps.push(current);
    const { extensionIds = [], childrenIds = [] } = nodes[current];
    let isWhole = true;
    for (const link of extensionIds.map((id) => nodes[id])) {
      const { extension } = nodes[link.to!];
      if (link.isSummaryLink) advice.push({ text: extension!.content!, formula: link.formula });
      else if (extension?.type === 'orderset') isWhole = fill(current, extension);
    }
    const links = childrenIds.map((id) => nodes[id]);
    if (!links.length) return end(!isWhole);
    const buttons = links.filter(({ isAutoRouteEnabled }) => !isAutoRouteEnabled);
    const way = buttons.length
      ? buttons[person.choose(buttons.map(({ shortLabel = '' }) => shortLabel))]
      : isWhole && links.find(({ autoRouteFormula = '' }) => holds(autoRouteFormula, known()));
    if (!way) return end(true);
    current = way.to!;
  }
  return end(true);
}
