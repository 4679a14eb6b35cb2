import { isLayoutElement } from '../../toolkit/html/layout-elements';

/**
 * Puts the pieces of each line into the order of its translation: "treat with <a>aspirin</a>" may end in the verb.
 * Whole elements move, nothing is made or lost; lines, cells and list entries stay where they are.
 */
export function followWordOrder(texts: readonly Text[], order: readonly number[]): void {
  if (order.every((number, place) => !place || number > order[place - 1])) return;
  const lines = new Map<Element, Text[]>();
  for (const number of order) {
    const text = texts[number];
    const line = lineOf(text);
    lines.set(line, [...(lines.get(line) ?? []), text]);
  }
  for (const [line, wanted] of lines) orderLine(line, wanted);
}

function lineOf(text: Text): Element {
  let line = text.parentElement!;
  while (!isLayoutElement(line) && line.parentElement) line = line.parentElement;
  return line;
}

function orderLine(line: Element, texts: readonly Text[]): void {
  const pieces = [...new Set(texts.map((text) => pieceOf(line, text)))];
  const inPlace = [...line.childNodes].filter((node) => pieces.includes(node));
  const isOneLine = !between(inPlace).some((node) => isLayoutElement(node) || node.nodeName === 'BR');
  if (!isOneLine || inPlace.every((node, place) => node === pieces[place])) return;
  // Each piece takes the place of another, so that pictures and marks between them stay.
  const places = inPlace.map((node) => node.parentNode!.insertBefore(document.createComment(''), node));
  places.forEach((place, index) => place.replaceWith(pieces[index]));
  // Blanks belonged to the old neighbours.
  for (const text of texts) if (text.parentNode === line) text.data = ` ${text.data.trim()} `;
  for (const piece of pieces) if (piece instanceof Element && piece.nextSibling instanceof Element) piece.after(' ');
}

function pieceOf(line: Element, text: Text): ChildNode {
  let piece: ChildNode = text;
  while (piece.parentNode !== line) piece = piece.parentNode as unknown as ChildNode;
  return piece;
}

function between(nodes: readonly ChildNode[]): ChildNode[] {
  const found: ChildNode[] = [];
  for (let node: ChildNode | null = nodes[0]; node && node !== nodes.at(-1); node = node.nextSibling) found.push(node);
  return found;
}
