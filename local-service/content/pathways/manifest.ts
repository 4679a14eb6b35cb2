/*
 * Turns a pathway into the JSON tree that its article carries in a script element. Each step
 * becomes a content node with links to further steps and up to three extensions: text, plan and
 * form. A form is a small flow chart of its own. Chart and tree meet in one variable, named by
 * isWhole: the chart sets it at its very end, and the links and the plan wait for it.
 */
import { sampleNotice } from '../writing/sample-notice.ts';
import type { Field, Pathway, Step, Way } from './pathway.ts';

type Node = Record<string, unknown>;

/**
 * Tells the kinds of field apart by a key that only one kind has; what is left at the end is a
 * choice. A new kind needs its own line above that. The field's "when" is not handled here, since
 * orderSet puts it into a node in front.
 */
const flowNode = (field: Field, id: string): Node => {
  if ('info' in field) return { id, type: 'info', text: field.info };
  if ('number' in field)
    return {
      id,
      type: 'input',
      variable: field.number,
      description: field.ask,
      minRangeValue: field.from,
      maxRangeValue: field.to,
    };
  if ('tick' in field) {
    // A box without points counts 1 when ticked and 0 when not, so conditions can ask for == 0 as
    // well as == 1.
    const options = field.boxes.map(([variable, title, points = 1]) => ({
      id: variable,
      variable,
      title,
      selectedValue: String(points),
      notSelectedValue: '0',
    }));
    return { id, type: 'multi', description: field.tick, options };
  }
  if ('set' in field) return { id, type: 'function', expression: field.set };
  if ('write' in field) return { id, type: 'textinput', variable: field.write, description: field.ask };
  if ('remember' in field) return { id, type: 'text', variable: field.remember, value: field.as };
  // One outgoing port for each reason, in the order of the list; orderSet numbers its branches the
  // same way.
  if ('fork' in field) return { id, type: 'decision', options: field.fork.map(({ when }) => ({ value: when })) };
  const options = field.options.map(({ value, label, plan, isMedicine = false }) => ({
    id: `${id}-${value}`,
    title: label ?? value,
    selectedValue: value,
    includeInSummary: isMedicine,
    decisionSummary: plan,
  }));
  return { id, type: field.asList ? 'select' : 'radio', variable: field.choose, description: field.ask, options };
};

const isMedicineChoice = (field: Field) => 'options' in field && field.options.some(({ isMedicine }) => isMedicine);

const disclaimer: Field = {
  info: '<details data-default-collapse="true"><summary>Medication disclaimer</summary><p>Sample content. Check each dose in the product information before you prescribe.</p></details>',
};

/** Set at the end of a form, so that nothing leads on from one that is not whole. */
const isWhole = (stepId: string) => `$(${stepId}_is_whole)`;

/** Questions one after another. What stands under a condition lies behind a fork, and so does all that follows a number. */
function orderSet(stepId: string, fields: readonly Field[], closing = ''): Node {
  const nodes: Node[] = [{ id: 'start', type: 'start' }];
  const connections: Node[] = [];
  // The loose ends: node and port pairs that still wait for the next node. On an "if", port 0 is
  // taken when the condition fails and port 1 when it holds.
  let open: [string, number][] = [['start', 0]];
  // Ties all loose ends to the new node, then leaves only the given ports open. Called without
  // ports, it makes a dead end.
  const add = (node: Node, ...ports: number[]) => {
    const id = String(node.id);
    nodes.push(node);
    for (const [from, port] of open) connections.push({ source: `${from}:out:${port}`, target: `${id}:in` });
    open = ports.map((port) => [id, port]);
  };
  // The mark for a whole form must stay last, because it is then reached only past the range check
  // of every number that was asked. The disclaimer is added once, however many questions offer
  // medicines.
  [...fields, ...(fields.some(isMedicineChoice) ? [disclaimer] : []), { set: `${isWhole(stepId)} = 1` }].forEach(
    (field, place) => {
      const id = `q${place + 1}`;
      let passing: typeof open = [];
      if (field.when) {
        add({ id: `${id}-if`, type: 'if', expression: field.when }, 1);
        // The way around the question. It is held back while the field is added and joins the
        // loose ends afterwards, so the next question follows in both cases.
        passing = [[`${id}-if`, 0]];
      }
      // Whatever is chosen, the next question is the same: an option without a way of its own takes the first.
      add(flowNode(field, id), 0);
      // The port just opened gives way to the ends of the branches, which all meet at the next
      // field. No connection exists for the case that no reason holds.
      if ('fork' in field) {
        const branches = field.fork.map(({ info }, branch) => ({ id: `${id}-${branch}`, type: 'info', text: info }));
        nodes.push(...branches);
        connections.push(...branches.map((node, branch) => ({ source: `${id}:out:${branch}`, target: `${node.id}:in` })));
        open = branches.map((node) => [node.id, 0]);
      }
      // With a range of 1.5 to 12 an entry of 0.3 leaves the check by port 0 and stops at the
      // refusal, so the form never becomes whole; 4.8 leaves by port 1 and goes on.
      if ('number' in field) {
        const { number, ask, from, to } = field;
        add({ id: `${id}-range`, type: 'if', expression: `$(${number}) >= ${from} and $(${number}) <= ${to}` }, 0);
        add({
          id: `${id}-refusal`,
          type: 'info',
          text: `<p><b>Check this number.</b> ${ask} must lie between ${from} and ${to}.</p>`,
        });
        open = [[`${id}-range`, 1]];
      }
      open.push(...passing);
    },
  );
  add({ id: 'end', type: 'endpoint', summary: closing });
  return { type: 'orderset', nodes, connections };
}

/** Ways that nobody chooses: all with a condition, and the only one that leads on from a form. */
function conditionOf({ when, label }: Way, { id, form }: Step): string | undefined {
  // Without a form there is nothing to wait for, and a way without a condition is left to the
  // reader.
  if (!form) return when;
  if (when === undefined && label !== undefined) return undefined;
  // The brackets keep an "or" together. The first way of 'before' becomes ($(addison) == 1 or
  // $(expecting) == 1) and $(before_is_whole) == 1; otherwise one ticked box could lead out of an
  // unfinished form.
  return when ? `(${when}) and ${isWhole(id)} == 1` : `${isWhole(id)} == 1`;
}

function nodesOf(step: Step): Node[] {
  const { id, title, text = '', plan, ask, keeps, form, closing, ways = [] } = step;
  const links = ways.map((way, place) => {
    const condition = conditionOf(way, step);
    return {
      id: `${id}-way-${place + 1}`,
      to: way.to,
      shortLabel: way.label ?? '',
      ...(condition !== undefined && { isAutoRouteEnabled: true, autoRouteFormula: condition }),
    };
  });
  // The plan keeps silent about a form that was refused.
  const planLink = { isSummaryLink: true, ...(form && { formula: `${isWhole(id)} == 1` }) };
  const extensions: [string, Node, Node?][] = [
    ['text', { type: 'content', content: `<h2>${title}</h2>${text}` }],
    ...(plan ? [['plan', { type: 'content', content: plan }, planLink] as [string, Node, Node]] : []),
    ...(form ? [['form', orderSet(id, form, closing)] as [string, Node]] : []),
  ];
  // Ids grow from the step's id, as in high-way-1, high-to-plan and high-plan. manifestOf files
  // nodes by id and a later one replaces an earlier one, so step ids must differ, and none may be
  // "root".
  return [
    {
      id,
      type: 'contentNode',
      title,
      questionForChildren: ask ?? '',
      variable: keeps ?? '',
      childrenIds: links.map((link) => link.id),
      extensionIds: extensions.map(([name]) => `${id}-to-${name}`),
    },
    ...links,
    ...extensions.flatMap(([name, extension, more]) => [
      { id: `${id}-to-${name}`, to: `${id}-${name}`, ...more },
      { id: `${id}-${name}`, type: 'extensionNode', extension },
    ]),
  ];
}

/**
 * Keys that are whole numbers come out in ascending order, however they were written: 2402 stands
 * before 9064.
 */
const entriesOf = (record: Readonly<Record<string, string>> = {}) => Object.entries(record);

function resourcesOf({ notes = {}, abbreviations, seeAlso = {} }: Pathway): Node[] {
  const link = (id: string) => `<li><a class="tf-content-reference" tf-resource-id="${id}" href="#"></a></li>`;
  // No entries give no section at all. The links carry an id but no words; the title stands on the
  // resource of that id.
  const section = (title: string, entries: readonly [string, string][]) =>
    entries.length
      ? [{ id: title, resourceType: 'section', title, content: `<ul>${entries.map(([id]) => link(id)).join('')}</ul>` }]
      : [];
  const topics = [...entriesOf(seeAlso.topics), ...entriesOf(seeAlso.leaflets)].map(([id, title]) => ({
    id,
    resourceType: 'topic',
    contentId: id,
    title,
    content: `<p>${title} is a topic of the clinical reference.</p>`,
  }));
  const pathways = entriesOf(seeAlso.pathways).map(([id, title]) => ({
    id,
    resourceType: 'utd-pathway',
    contentId: id,
    title,
    text: title,
  }));
  return [
    ...Object.entries(notes).map(([id, { title, text }]) => ({ id, resourceType: 'popup', title, content: text })),
    ...(abbreviations
      ? [
          {
            id: 'abbreviations',
            resourceType: 'abbreviations',
            title: 'utd-abbreviation',
            content: `<p>${entriesOf(abbreviations)
              .map(([short, long]) => `${short}: ${long}`)
              .join('; ')}.</p>`,
          },
        ]
      : []),
    ...topics,
    ...pathways,
    ...section('professional-topics', [...entriesOf(seeAlso.topics), ...entriesOf(seeAlso.pathways)]),
    ...section('patient-education', entriesOf(seeAlso.leaflets)),
  ];
}

/** The decision tree in the form in which articles carry it. */
export function manifestOf(pathway: Pathway) {
  // Doses that a pathway looks up inside steps() are read at this moment, and a missing one throws
  // here. A pathway needs at least one step.
  const [first, ...others] = pathway.steps();
  // Nothing of the article but the tree is shown, so the tree says what it is.
  const steps = [{ ...first, text: `${first.text ?? ''}${sampleNotice()}` }, ...others];
  const nodes = [{ id: 'root', type: 'rootNode', contentId: first.id }, ...steps.flatMap(nodesOf)];
  return {
    rootNodeId: 'root',
    lastModifiedDate: pathway.changed,
    nodes: Object.fromEntries(nodes.map((node) => [node.id, node])),
    resources: resourcesOf(pathway),
  };
}

/** The article of a pathway. "<" is written so that no text can end the script element. */
export const printPathway = (pathway: Pathway) => ({
  html: `<div class="pathway"><script type="application/json" id="pathway-manifest">${JSON.stringify(manifestOf(pathway)).replaceAll('<', '\\u003c')}</script></div>`,
  outline: '',
  images: [],
});
