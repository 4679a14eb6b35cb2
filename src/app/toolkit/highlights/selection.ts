import { foldSpaces } from '../../core/text/fold-text';

/** A copy of the current selection when it holds text of the article. */
export function getSelectionRangeWithin(root: Element): Range | null {
  const selection = document.getSelection();
  if (!selection?.rangeCount) return null;
  const range = selection.getRangeAt(0);
  if (range.collapsed || !root.contains(range.commonAncestorContainer)) return null;
  return foldSpaces(range.toString()) ? range.cloneRange() : null;
}

/** The highlight mark in which the selection began; a mere tap inside a highlight counts. */
export function getHighlightAtSelection(root: Element): HTMLElement | null {
  const anchor = document.getSelection()?.anchorNode;
  if (!anchor || !root.contains(anchor)) return null;
  const element = anchor instanceof Element ? anchor : anchor.parentElement;
  return element?.closest<HTMLElement>('mark.content-highlight') ?? null;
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
