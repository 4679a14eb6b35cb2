import type { Pieces } from '../../core/ui/in-pieces';
import { PlainTextWriter, unreadElements } from './plain-text-writer';
import { readHtml, readLongHtml } from './read-html';

/**
 * The text of some HTML as a person reads it: for the clipboard, the AI, search hits and comparisons. Blocks and lines
 * are lines, cells are parted by "|", powers read 10^9, and marks that lead to sources stand in brackets.
 */
export function htmlToPlainText(html: string): string {
  return html.trim() && plainTextOf(readHtml(html).body);
}

/** The same for a chapter that may be long. */
export function* longPlainText(html: string): Pieces<string> {
  if (!html.trim()) return '';
  const writer = new PlainTextWriter();
  const { body } = yield* readLongHtml(html);
  yield* writeParts(body, writer);
  return yield* writer.finishInPieces();
}

/** These may hold a whole chapter. */
const holders = new Set('ARTICLE BODY DIV MAIN OL SECTION TABLE TBODY UL'.split(' '));

function* writeParts(element: Element, writer: PlainTextWriter): Pieces<void> {
  writer.open(element.nodeName, element.className);
  for (let child = element.firstChild; child; child = child.nextSibling) {
    if (holders.has(child.nodeName)) yield* writeParts(child as Element, writer);
    else writeNode(child, writer);
    yield;
  }
  writer.close(element.nodeName);
}

/** What a selection runs across without showing it: closed sections, and dialogs that nobody opened. */
const unseen = '[hidden], .mhmedical-filter-hidden, .is-collapsed > .mhmedical-accordion__panel';

const pictureOfSign = '.inline-callout-icon, .inline-graphic';

/** The same for what stands on a page: an element, or what is seen of a range. Who hears it can do without the marks of sources. */
export function plainTextOf(shown: Node | Range, { sourceMarks = true } = {}): string {
  const writer = new PlainTextWriter();
  if (shown instanceof Range) writeNode(shown.commonAncestorContainer, writer, shown);
  else writeNode(shown, writer);
  return writer.finish(sourceMarks);
}

/** The same for a copy of what was selected. */
export function withoutUnseen(copy: Element): void {
  for (const part of copy.querySelectorAll(unseen)) part.remove();
}

function writeNode(node: Node, writer: PlainTextWriter, range?: Range): void {
  if (node.nodeType === Node.TEXT_NODE) {
    const { data } = node as Text;
    const start = node === range?.startContainer ? range.startOffset : 0;
    const end = node === range?.endContainer ? range.endOffset : data.length;
    writer.text(data.slice(start, end));
    return;
  }
  const name = node.nodeName.toUpperCase();
  if (unreadElements.has(name) || (range && node instanceof Element && node.matches(unseen))) return;
  // Some publishers print arrows and signs as pictures.
  if (range && node instanceof HTMLImageElement && node.matches(pictureOfSign)) return writer.text(node.alt);
  writer.open(name, (node as Element).className);
  for (let child = node.firstChild; child; child = child.nextSibling) {
    if (!range || range.intersectsNode(child)) writeNode(child, writer, range);
  }
  writer.close(name);
}
