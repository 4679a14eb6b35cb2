import { childFlag, type TocLevel, type TocNode } from '../../core/records/toc';
import { htmlToPlainText } from '../../toolkit/html/plain-text';

/** Titles are shown as text, hence read as one: "10<sup>9</sup>/L" is 10^9/L. One that cannot be read leaves the others. */
const plainText = (value: unknown): string => {
  try {
    const text = String(value ?? '').trim();
    return /[<&]/.test(text) ? htmlToPlainText(text) : text;
  } catch {
    return 'Title not readable';
  }
};

const normalizeNode = (node: TocNode): TocNode => ({
  ...node,
  id: Number(node.id),
  title: plainText(node.title),
  ...(node.parentId != null && { parentId: Number(node.parentId) }),
  hasChild: childFlag(node.hasChild),
});

/** Brings a level's loose ids, flags and titles into one form. A refusal is returned as it came. */
export function normalizeTocReply<T extends TocLevel>(level: T): T {
  if (level.error || level.customError) return level;
  return {
    ...level,
    list: (level.list ?? []).map(normalizeNode),
    ...(level.parentName && { parentName: plainText(level.parentName) }),
  };
}
