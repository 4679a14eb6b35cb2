import { foldSpaces } from '../../core/text/fold-text';
import { isSameHighlight } from './highlight-engine';
import { neverMarked } from './highlightable-text';

/** A copy of the current selection when it holds text of the article. */
export function getSelectionRangeWithin(root: Element): Range | null {
  const selection = document.getSelection();
  if (!selection?.rangeCount) return null;
  const range = selection.getRangeAt(0);
  if (range.collapsed || !root.contains(range.commonAncestorContainer)) return null;
  return foldSpaces(range.toString()) ? range.cloneRange() : null;
}

/**
 * A mark of the highlight that the selection stands for: a mere tap inside it, or words that all belong to it. Who
 * selects on beyond it means the whole selection.
 */
export function getHighlightAtSelection(root: Element): HTMLElement | null {
  const selection = document.getSelection();
  if (!selection?.anchorNode || !root.contains(selection.anchorNode)) return null;
  if (selection.isCollapsed) return markAround(selection.anchorNode);
  let found: HTMLElement | null = null;
  for (const mark of marksIn(selection.getRangeAt(0))) {
    if (!mark || (found && !isSameHighlight(mark, found))) return null;
    found ??= mark;
  }
  return found;
}

const markAround = (node: Node) =>
  (node instanceof Element ? node : node.parentElement)?.closest<HTMLElement>('mark.content-highlight') ?? null;

/** The mark around each text in a range, null for text without one; one by one, since the first often tells enough. */
export function* marksIn(range: Range): Generator<HTMLElement | null> {
  const { commonAncestorContainer: root, startContainer, startOffset, endContainer, endOffset } = range;
  const texts = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
  texts.currentNode = startContainer;
  let node = startContainer instanceof Text ? startContainer : texts.nextNode();
  for (; node && range.comparePoint(node, 0) <= 0; node = texts.nextNode()) {
    if (!range.intersectsNode(node) || node.parentElement?.closest(neverMarked)) continue;
    const { data } = node as Text;
    const end = node === endContainer ? endOffset : data.length;
    if (data.slice(node === startContainer ? startOffset : 0, end).trim()) yield markAround(node);
  }
}

export interface ToolbarSize {
  width: number;
  height: number;
}

const edgeGap = 8;
const selectionGap = 10;

/** Where the selection toolbar goes: its centre from the left, and the line above which it floats. */
export function positionSelectionToolbar(
  selected: Pick<DOMRect, 'top' | 'left' | 'width' | 'height'>,
  measured: Partial<ToolbarSize> = {},
): { top: number; left: number } {
  const width = Math.max(1, measured.width || 340);
  const height = Math.max(1, measured.height || 48);
  const { innerWidth = 360, innerHeight = 640 } = typeof window === 'undefined' ? {} : window;

  const narrowest = width / 2 + edgeGap;
  const widest = innerWidth - narrowest;
  const centre = selected.left + selected.width / 2;
  const highest = height + selectionGap + edgeGap;
  return {
    left: narrowest < widest ? clamp(centre, narrowest, widest) : innerWidth / 2,
    top: clamp(selected.top, highest, Math.max(highest, innerHeight - edgeGap)),
  };
}

function clamp(value: number, least: number, most: number): number {
  return Math.min(Math.max(value, least), most);
}
