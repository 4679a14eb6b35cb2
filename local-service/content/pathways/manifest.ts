import type { Field, Pathway, Step } from './pathway.ts';

type Node = Record<string, unknown>;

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
  const options = field.options.map(({ value, label, plan, isMedicine = false }) => ({
    id: `${id}-${value}`,
    title: label ?? value,
    selectedValue: value,
    includeInSummary: isMedicine,
    decisionSummary: plan,
  }));
  return { id, type: 'radio', variable: field.choose, description: field.ask, options };
};

/** Questions one after another; a computation under a condition stands behind a fork. */
function orderSet(fields: readonly Field[]): Node {
  const nodes: Node[] = [{ id: 'start', type: 'start' }];
  const connections: Node[] = [];
  const connect = (from: string, port: number, to: string) =>
    connections.push({ source: `${from}:out:${port}`, target: `${to}:in` });
  let open: [string, number][] = [['start', 0]];
  const join = (id: string) => open.forEach(([from, port]) => connect(from, port, id));
  fields.forEach((field, place) => {
    const id = `q${place + 1}`;
    const condition = 'set' in field ? field.when : undefined;
    nodes.push(...(condition ? [{ id: `${id}-if`, type: 'if', expression: condition }] : []), flowNode(field, id));
    if (condition) {
      join(`${id}-if`);
      connect(`${id}-if`, 1, id);
      open = [
        [`${id}-if`, 0],
        [id, 0],
      ];
    } else {
      join(id);
      // Whatever is chosen, the next question is the same: an option without a way of its own takes the first.
      open = [[id, 0]];
    }
  });
  nodes.push({ id: 'end', type: 'endpoint' });
  join('end');
  return { type: 'orderset', nodes, connections };
}

function nodesOf({ id, title, text, plan, ask, keeps, form, ways = [] }: Step): Node[] {
  const links = ways.map(({ to, label, when }, place) => ({
    id: `${id}-way-${place + 1}`,
    to,
    shortLabel: label ?? '',
    ...(when !== undefined && { isAutoRouteEnabled: true, autoRouteFormula: when }),
  }));
  const extensions: [string, Node, Node?][] = [
    ...(text ? [['text', { type: 'content', content: text }] as [string, Node]] : []),
    ...(plan ? [['plan', { type: 'content', content: plan }, { isSummaryLink: true }] as [string, Node, Node]] : []),
    ...(form ? [['form', orderSet(form)] as [string, Node]] : []),
  ];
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

const entriesOf = (record: Readonly<Record<string, string>> = {}) => Object.entries(record);

function resourcesOf({ notes = {}, abbreviations, seeAlso = {} }: Pathway): Node[] {
  const link = (id: string) => `<li><a class="tf-content-reference" tf-resource-id="${id}" href="#"></a></li>`;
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
export const manifestOf = (pathway: Pathway) => ({
  rootNodeId: 'root',
  lastModifiedDate: pathway.changed,
  nodes: Object.fromEntries(
    [{ id: 'root', type: 'rootNode', contentId: pathway.steps[0].id }, ...pathway.steps.flatMap(nodesOf)].map((node) => [
      node.id,
      node,
    ]),
  ),
  resources: resourcesOf(pathway),
});

/** The article of a pathway. "<" is written so that no text can end the script element. */
export const printPathway = (pathway: Pathway) => ({
  html: `<div class="pathway"><script type="application/json" id="pathway-manifest">${JSON.stringify(manifestOf(pathway)).replaceAll('<', '\\u003c')}</script></div>`,
  outline: '',
  images: [],
});
