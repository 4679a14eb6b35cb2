import { isBlock } from './own-style';

/** Part of a text node, by character offsets. */
export interface TextPiece {
  node: Text;
  startOffset: number;
  endOffset: number;
}

/** The text nodes below an element in document order, without those inside elements that `leftOut` selects. */
export function textNodesUnder(root: Element, leftOut: string): Text[] {
  const found: Text[] = [];
  const collect = (parent: Element) => {
    for (let child = parent.firstChild; child; child = child.nextSibling) {
      if (child.nodeType === Node.TEXT_NODE) {
        if ((child as Text).length) found.push(child as Text);
      } else if (child.nodeType === Node.ELEMENT_NODE && !(child as Element).matches(leftOut)) {
        collect(child as Element);
      }
    }
  };
  if (!root.closest(leftOut)) collect(root);
  return found;
}

/**
 * The text nodes below an element by lines: what only inline markup parts reads as one, as "SpO2" does with its low
 * digit, or a word of which one half is a link.
 */
export function textLinesUnder(root: Element, leftOut: string): Text[][] {
  const lines: Text[][] = [[]];
  const collect = (parent: Element) => {
    for (let child = parent.firstChild; child; child = child.nextSibling) {
      if (child.nodeType === Node.TEXT_NODE) {
        if ((child as Text).length) lines[lines.length - 1].push(child as Text);
      } else if (child.nodeType === Node.ELEMENT_NODE && !(child as Element).matches(leftOut)) {
        const standsApart = child.nodeName === 'BR' || isBlock(child as Element);
        if (standsApart) lines.push([]);
        collect(child as Element);
        if (standsApart) lines.push([]);
      }
    }
  };
  if (!root.closest(leftOut)) collect(root);
  return lines.filter((line) => line.length);
}

/**
 * Puts a piece of text into a mark that takes its place. The text before it stays in the piece's node: whoever
 * marks several pieces of one node begins with the last.
 */
export function wrapTextPiece({ node, startOffset, endOffset }: TextPiece, mark: HTMLElement): void {
  if (endOffset < node.length) node.splitText(endOffset);
  const middle = startOffset > 0 ? node.splitText(startOffset) : node;
  middle.replaceWith(mark);
  mark.append(middle);
}

/** Takes marks away and leaves what they hold; text that they had cut apart becomes one node again. */
export function unwrapMarks(marks: Iterable<Element>): void {
  const parents = new Set<Node>();
  for (const mark of marks) {
    if (mark.parentNode) parents.add(mark.parentNode);
    mark.replaceWith(...mark.childNodes);
  }
  for (const parent of parents) parent.normalize();
}
