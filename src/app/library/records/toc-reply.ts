import { childFlag, type TocLevel, type TocNode } from '../../core/records/toc';
import { titleOfHtml } from '../../toolkit/html/element-text';

const normalizeNode = (node: TocNode): TocNode => ({
  ...node,
  id: Number(node.id),
  title: titleOfHtml(node.title),
  ...(node.parentId != null && { parentId: Number(node.parentId) }),
  hasChild: childFlag(node.hasChild),
});

/** Brings a level's loose ids, flags and titles into one form. A refusal is returned as it came. */
export function normalizeTocReply<T extends TocLevel>(level: T): T {
  if (level.error || level.customError) return level;
  return {
    ...level,
    list: (level.list ?? []).map(normalizeNode),
    ...(level.parentName && { parentName: titleOfHtml(level.parentName) }),
  };
}
