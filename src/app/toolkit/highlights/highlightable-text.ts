import { foldSpaces } from '../../core/text/fold-text';
import { fieldTextClass } from '../html/form-fields';
import { isLayoutElement } from '../html/layout-elements';
import { hiddenByStyle, nameByStyle } from '../html/own-style';
import { textNodesUnder, type TextPiece } from '../html/text-nodes';

const highlightBlockTags = new Set('P H1 H2 H3 H4 H5 H6 LI TD TH DIV BLOCKQUOTE SECTION ARTICLE'.split(' '));

/** Text without marks whatever is selected: inside a drawing, for one, a mark would make the label vanish. */
export const neverText = 'script, style, noscript, button, input, select, textarea, svg';
/** Tables also stand in dialogs that nobody opened, where a mark would be lost; nobody means the key by which they are sorted. */
export const neverMarked = `[hidden], ${hiddenByStyle}, ${neverText}`;
/** Highlights once held what styles hide, and not what fields show. */
export const neverMarkedOnce = `[hidden], .${fieldTextClass}, ${neverText}`;
export const readOtherwiseOnce = `.${fieldTextClass}, ${hiddenByStyle}`;
/** Marks never nest. */
const notHighlightable = `.content-highlight, ${neverMarked}`;

export function highlightableTextNodes(root: Element): Text[] {
  return textNodesUnder(root, notHighlightable);
}

/**
 * The highlightable text inside a range, from its first letter to its last: the saved text has no blanks at its ends
 * either. A half-space belongs to the letter before it.
 */
export function rangeTextPieces(range: Range, root?: Element): TextPiece[] {
  const common = range.commonAncestorContainer;
  const around = common instanceof Element ? common : common.parentElement;
  const searched = root && !root.contains(common) ? root : around;
  if (!searched) return [];
  const pieces = textNodesIn(range, searched)
    .filter((node) => !node.parentElement?.closest(notHighlightable))
    .map((node) => ({
      node,
      startOffset: node === range.startContainer ? range.startOffset : 0,
      endOffset: node === range.endContainer ? range.endOffset : node.length,
    }))
    .filter((piece) => piece.startOffset < piece.endOffset);
  const first = pieces.findIndex(hasLetters);
  const last = pieces.findLastIndex(hasLetters);
  if (first < 0) return [];
  pieces[first].startOffset = pieces[first].endOffset - pieceText(pieces[first]).replace(/^[\s\u200c]+/, '').length;
  pieces[last].endOffset = pieces[last].startOffset + pieceText(pieces[last]).trimEnd().length;
  return pieces.slice(first, last + 1);
}

/** From the first node of the range to the last: a few selected words must not cost a way through the whole chapter. */
function textNodesIn(range: Range, root: Element): Text[] {
  if (!range.intersectsNode(root)) return [];
  const { startContainer, startOffset, endContainer, endOffset } = range;
  const first = root.contains(startContainer) ? nodeAt(startContainer, startOffset) : root.firstChild;
  const isTextEnd = endContainer.nodeType === Node.TEXT_NODE;
  const behindEnd = isTextEnd ? nodeAfter(endContainer) : nodeAt(endContainer, endOffset);
  const end = root.contains(endContainer) ? behindEnd : nodeAfter(root);
  const found: Text[] = [];
  for (let node = first; node && node !== end; node = node.firstChild ?? nodeAfter(node)) {
    if (node.nodeType === Node.TEXT_NODE) found.push(node as Text);
  }
  return found;
}

/** The first node at or behind a place. */
const nodeAt = (container: Node, offset: number): Node | null =>
  container.nodeType === Node.TEXT_NODE ? container : (container.childNodes[offset] ?? nodeAfter(container));

/** The next node that is not inside this one. */
function nodeAfter(node: Node): Node | null {
  let last: Node | null = node;
  while (last && !last.nextSibling) last = last.parentNode;
  return last?.nextSibling ?? null;
}

export const pieceText = ({ node, startOffset, endOffset }: TextPiece) => node.data.slice(startOffset, endOffset);
const hasLetters = (piece: TextPiece) => /[^\s\u200c]/.test(pieceText(piece));

/** The text of pieces in document order as it is saved: on one line, with a blank wherever a line or block ends. */
export function piecesText(pieces: readonly TextPiece[], root: Element): string {
  let text = '';
  let block: Element | null = null;
  let last: Text | null = null;
  for (const piece of pieces) {
    const own = blockOf(piece.node, root);
    if (last && (own !== block || endsLineBetween(last, piece.node))) text += ' ';
    text += pieceText(piece);
    block = own;
    last = piece.node;
  }
  return foldSpaces(text);
}

function endsLineBetween(first: Text, second: Text): boolean {
  for (let node = nodeAfter(first); node && node !== second; node = node.firstChild ?? nodeAfter(node)) {
    if (node.nodeName === 'BR') return true;
  }
  return false;
}

/** The nearest block around a text; loose text belongs to its parent. */
function blockOf(node: Text, root: Element): Element | null {
  for (let element = node.parentElement; element && element !== root; element = element.parentElement) {
    if (highlightBlockTags.has(nameByStyle(element))) return element;
  }
  return node.parentElement;
}

/**
 * Blanks between blocks, cells or the parts of a formula show nothing, but a mark around them would count as one
 * more cell or block and push the others out of place.
 */
export function canBeMarked(piece: TextPiece): boolean {
  if (hasLetters(piece)) return true;
  const { node, startOffset, endOffset } = piece;
  const before = startOffset === 0 && node.previousSibling;
  const after = endOffset === node.length && node.nextSibling;
  const touchesBlock = [before, after].some((sibling) => sibling && isLayoutElement(sibling));
  return !touchesBlock && node.parentElement instanceof HTMLElement;
}
