import { plainTextOf, withoutUnseen } from './plain-text';
import { wordsOfPicture } from './plain-text-writer';

/**
 * What says something by its height or line, and what is not seen. A plain copy of it runs into the number before: "10⁹"
 * would be pasted as 109.
 */
const offLine =
  'sup, sub, math, a.abstract_t, del, s, strike, u, ' +
  ['vertical-align', 'text-decoration', 'inline-block', 'clip', 'opacity', 'font-size: 0']
    .map((style) => `[style*="${style}"]`)
    .join();
const fields = 'input, textarea, [contenteditable]';
const partsOfTable = /^(?:TABLE|THEAD|TBODY|TFOOT|TR)$/;

/**
 * Whatever is copied with the keyboard or the browser's own menu says what the page says, also where it is pasted as
 * plain text. Nothing changes for texts that the browser copies well.
 */
export function copyAsRead(event: ClipboardEvent): void {
  // That of a frame has elements of its own kinds.
  const page = event.currentTarget as Document;
  const selection = page.getSelection();
  const isTyped = (event.target as Element).closest?.(fields);
  if (event.defaultPrevented || isTyped || !event.clipboardData || selection?.rangeCount !== 1) return;
  const range = selection.getRangeAt(0);
  const copy = document.createElement('div');
  copy.append(withTable(range));
  withoutUnseen(copy);
  const isSign = ({ alt, className }: HTMLImageElement) => !!wordsOfPicture(alt, className);
  if (!copy.querySelector(offLine) && ![...copy.querySelectorAll('img')].some(isSign)) return;
  const text = plainTextOf(range);
  if (!text) return;
  event.clipboardData.setData('text/plain', text);
  // Persian lines would be led from the left elsewhere.
  copy.dir = getComputedStyle(selection.anchorNode!.parentElement!).direction;
  event.clipboardData.setData('text/html', copy.outerHTML);
  event.preventDefault();
}

/** Some cells of a table stay a table. */
function withTable(range: Range): Node {
  let copy: Node = range.cloneContents();
  let around: Node | null = range.commonAncestorContainer;
  for (; around && partsOfTable.test(around.nodeName); around = around.parentNode) {
    const part = around.cloneNode();
    part.appendChild(copy);
    copy = part;
  }
  return copy;
}
