/*
 * Turns the raw pathway of an article into a `Pathway` with lookups, and finds the opening step
 * and the extensions in it. `readPathway` comes first: it drops entries that are no objects, and
 * the lookups work on its result. Fields inside a node remain unchecked, which is why they pass
 * through `textOf` or a type test wherever they are used.
 */
import type { PathwayValue } from './formula-context';
import { withNumberFields } from './number-fields';
import { collectOptionConstants, isOrderSetExtensionType } from './order-set';
import { textOf } from './pathway-text';

/** A clinical pathway as its article carries it. It comes from outside: any field may be missing or of another kind. */
export interface PathwayManifest {
  /**
   * `rootNodeId`, `contentId` and `to` are looked up by these keys, not by a node's own `id`.
   */
  nodes: Readonly<Record<string, PathwayNode>>;
  rootNodeId?: string;
  resources?: readonly PathwayResource[] | Readonly<Record<string, PathwayResource>>;
  lastModifiedDate?: string;
}

/** A step, a link between steps, or what a step shows: its role tells which fields matter. */
export interface PathwayNode {
  type?: string;
  id?: string;
  contentId?: string;
  title?: string;
  shortTitle?: string;
  shortLabel?: string;
  questionForChildren?: string;
  childrenIds?: readonly string[];
  extensionIds?: readonly string[];
  to?: string;
  variable?: string;
  isAutoRouteEnabled?: boolean;
  autoRouteFormula?: string;
  isSummaryLink?: boolean;
  formula?: string;
  enableFormula?: boolean;
  extension?: PathwayExtension;
}

export interface PathwayExtension {
  type?: string;
  content?: string;
  nodes?: unknown;
  connections?: unknown;
}

export interface PathwayResource {
  id?: string;
  resourceId?: string;
  resourceType?: string;
  contentId?: string;
  title?: string;
  text?: string;
  content?: string;
}

/** A manifest that can be walked. */
export interface Pathway {
  readonly nodes: ReadonlyMap<string, PathwayNode>;
  readonly rootNodeId: string;
  readonly resources: readonly PathwayResource[];
  /**
   * A resource with two different keys appears here twice, but once in `resources`.
   */
  readonly resourcesByKey: ReadonlyMap<string, PathwayResource>;
  readonly optionConstants: ReadonlyMap<string, PathwayValue>;
  readonly lastUpdatedLabel: string;
}

const isObject = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;
/**
 * `Object.values` takes arrays and records alike, so both shapes of `resources` end up as one
 * list; anything else gives an empty one.
 */
const objectsOf = <T>(list: unknown): T[] => (isObject(list) ? (Object.values(list).filter(isObject) as T[]) : []);

/** Null when the article has no tree. */
export function readPathway(manifest: unknown): Pathway | null {
  if (!isObject(manifest) || !isObject(manifest['nodes'])) return null;
  const entries = Object.entries(manifest['nodes']).filter(([, node]) => isObject(node)) as [string, PathwayNode][];
  // Changed forms come back as new extension objects. `readOrderSet` caches by object, so later
  // steps must read these nodes: the manifest's own would still yield the old field types.
  const nodes = withNumberFields(entries);
  const resources = objectsOf<PathwayResource>(manifest['resources']);
  return {
    nodes,
    rootNodeId: textOf(manifest['rootNodeId']),
    resources,
    resourcesByKey: indexPathwayResources(resources),
    optionConstants: collectOptionConstants(nodes.values()),
    lastUpdatedLabel: formatLastUpdatedLabel(textOf(manifest['lastModifiedDate'])),
  };
}

function indexPathwayResources(resources: readonly PathwayResource[]): Map<string, PathwayResource> {
  // Either id can find a resource. Empty keys are left out, and where two resources share a key,
  // the later one wins.
  const keyed = resources.flatMap((resource) =>
    [resource.id, resource.resourceId].map((key) => [textOf(key), resource] as const).filter(([key]) => key),
  );
  return new Map(keyed);
}

/** The step that opens the pathway, or the empty text. */
export function resolveStartNodeId({ nodes, rootNodeId }: Pathway): string {
  const firstContentOf = (root?: PathwayNode) => {
    // A root node only points to the first step, and its target counts only if that node exists.
    const contentId = root?.type === 'rootNode' ? textOf(root.contentId) : '';
    return nodes.has(contentId) ? contentId : '';
  };
  const first = (type: string) => [...nodes.values()].find((node) => node.type === type);
  // A known root id is never given up: if it names a step itself, or a root node whose target is
  // missing, the id is returned as it stands.
  if (nodes.has(rootNodeId)) return firstContentOf(nodes.get(rootNodeId)) || rootNodeId;
  return firstContentOf(first('rootNode')) || textOf(first('contentNode')?.id);
}

/** Ids of a node's links or extensions. */
export const idsOf = (list: unknown): string[] => (Array.isArray(list) ? list.map(textOf) : []);

/** What an extension link leads to. A step may also name the extension itself. */
export function extensionOf({ nodes }: Pathway, linkId: string): { id: string; extension: PathwayExtension } | null {
  const link = nodes.get(linkId);
  const to = textOf(link?.to);
  // `to` has precedence, even when it leads nowhere; the result is then null.
  const id = to || (link?.type === 'extensionNode' ? linkId : '');
  const extension = nodes.get(id)?.extension;
  return isObject(extension) ? { id, extension } : null;
}

export const isOrderSet = ({ type }: PathwayExtension): boolean => isOrderSetExtensionType(textOf(type));

const months = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');

export function formatLastUpdatedLabel(date: string): string {
  // The written digits are used so that no time zone moves the day: "2024-03-01T23:30:00-05:00"
  // stays 1/Mar/2024, though it is already 2 March in UTC.
  const written = /^(\d{4})-(\d{2})-(\d{2})/.exec(date);
  const read = new Date(date);
  const [year, month, day] = written
    ? written.slice(1).map(Number)
    : [read.getUTCFullYear(), read.getUTCMonth() + 1, read.getUTCDate()];
  // An unreadable date yields NaN, which is falsy, and month 0 or 13 finds no name; both give the
  // empty label.
  return year && day && months[month - 1] ? `Last updated ${day}/${months[month - 1]}/${year}` : '';
}
