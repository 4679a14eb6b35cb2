import { readPathway, type Pathway, type PathwayNode } from '../manifest';

type Parts = Record<string, unknown>;

/** A step's way on: a text is the label of a button, an object anything else. */
export type TestWay = readonly [to: string, link?: string | Partial<PathwayNode>];

interface TestStep extends Partial<PathwayNode> {
  ways?: readonly TestWay[];
  /** Content, or the nodes of an order set, joined one after another unless `connections` says otherwise. */
  shows?: readonly (string | { flow: readonly Parts[]; connections?: readonly (readonly [string, string])[]; link?: Parts })[];
  summary?: readonly (string | Parts)[];
}

const connection = ([from, to]: readonly [string, string]) => {
  const [id, port = '0'] = from.split('.');
  return { source: `${id}:out:${port}`, target: `${to}:in` };
};

/** Pathways for tests, with as little writing as their manifests allow. The first step opens them. */
export function pathwayOf(steps: Record<string, TestStep>, more: Parts = {}): Pathway {
  const nodes: Record<string, PathwayNode> = {};
  for (const [id, { ways = [], shows = [], summary = [], ...step }] of Object.entries(steps)) {
    const childrenIds = ways.map(([to, link], place) => {
      const key = `${id}>${place}`;
      nodes[key] = { to, ...(typeof link === 'string' ? { shortLabel: link } : link) };
      return key;
    });
    const extend = (extension: Parts, link: Parts, name: string) => {
      nodes[`${id}+${name}`] = { to: `${id}_${name}`, ...link };
      nodes[`${id}_${name}`] = { type: 'extensionNode', extension };
      return `${id}+${name}`;
    };
    const shown = shows.map((part, place) => {
      if (typeof part === 'string') return extend({ type: 'content', content: part }, {}, `content${place}`);
      const { flow, connections, link = {} } = part;
      const ids = ['start', ...flow.map((node) => String(node['id']))];
      const joined = connections ?? ids.slice(1).map((to, from) => [ids[from], to] as const);
      const flowNodes = [{ id: 'start', type: 'start' }, ...flow];
      return extend({ type: 'OrderSet', nodes: flowNodes, connections: joined.map(connection) }, link, `set${place}`);
    });
    const summaries = summary.map((part, place) => {
      const { content, ...link } = typeof part === 'string' ? { content: part } : part;
      return extend({ type: 'content', content }, { isSummaryLink: true, ...link }, `summary${place}`);
    });
    nodes[id] = { type: 'contentNode', id, ...step, childrenIds, extensionIds: [...shown, ...summaries] };
  }
  return readPathway({ nodes, rootNodeId: Object.keys(steps)[0], ...more })!;
}

/** Leads on by itself while the condition holds. */
export const when = (autoRouteFormula = ''): Partial<PathwayNode> => ({ isAutoRouteEnabled: true, autoRouteFormula });
