/** One entry of a table of contents. Servers and packages send more members, which are carried over. */
export interface TocNode {
  id: number;
  title: string;
  parentId?: number | null;
  /** 1 for a folder, 0 for a leaf; anything else leaves it to `contentId`. */
  hasChild?: unknown;
  /** The article that the node opens; missing, empty and "0" mean none. */
  contentId?: string | number | null;
}

/** One level of a table of contents, as the app loads it. */
export interface TocLevel {
  list: TocNode[];
  parentName?: string;
  success?: boolean;
  /** A long level comes in pages; the next one begins at `nextOffset`. */
  hasMore?: boolean;
  nextOffset?: number;
  totalCount?: number;
  truncated?: boolean;
  error?: unknown;
  customError?: unknown;
}

/** A position in the tree: the ids from the root, always 0, down to `parentId`. */
export interface TocPath {
  stack: number[];
  parentId: number;
}

/** 1 and 0 however servers and packages write them; anything else stays as it came. */
export function childFlag(value: unknown): unknown {
  const text = String(value).trim();
  if (value === true || text === '1') return 1;
  return value === false || text === '0' ? 0 : value;
}

function contentIdOf(node: Pick<TocNode, 'contentId'>): string | null {
  const id = String(node.contentId ?? '').trim();
  return id && id !== '0' ? id : null;
}

export function isTocFolder(node: Pick<TocNode, 'hasChild' | 'contentId'>): boolean {
  const flag = childFlag(node.hasChild);
  return flag === 1 || (flag !== 0 && !contentIdOf(node));
}

/** The article that a node opens, or null for a folder. A leaf without an article of its own opens its id. */
export function tocNodeContentId(node: Pick<TocNode, 'id' | 'hasChild' | 'contentId'>): string | null {
  return isTocFolder(node) ? null : (contentIdOf(node) ?? String(node.id));
}

/** Reads the `tocPath` query value, by which pages tell each other where in the tree the reader is. */
export function parseTocPath(text?: string | null): TocPath {
  const ids = (text ?? '').split(',').map(Number);
  const stack = [0, ...ids.filter((id) => Number.isFinite(id) && id > 0)];
  return { stack, parentId: stack[stack.length - 1] };
}

/** The `tocPath` query value, or nothing at the root, where the query leaves it out. */
export function joinTocPath(stack: number[]): string | undefined {
  return stack.slice(1).join(',') || undefined;
}
