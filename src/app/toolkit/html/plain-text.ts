import type { Pieces } from '../../core/ui/in-pieces';
import { writeBoxTables } from './box-tables';
import { completeDrawings } from './drawing-styles';
import { readDrawnPart } from './drawn-lines';
import { isLayoutElement } from './layout-elements';
import { hiddenByStyle, isInitial, isUnseen, nameAsShown, nameByStyle, stackedLines } from './own-style';
import { PlainTextWriter, underlinedSigns, unreadElements, wordsOfPicture } from './plain-text-writer';
import { scriptByAlignment } from './raised-by-style';
import { readHtml, readLongHtml } from './read-html';
import { partsOfFraction, stackedScripts } from './fractions';

/**
 * The text of some HTML as a person reads it: for the clipboard, the AI, search hits and comparisons. Blocks and lines
 * are lines, cells are parted by "|", powers read 10^9, and marks that lead to sources stand in brackets.
 */
export function htmlToPlainText(html: string): string {
  if (!html.trim()) return '';
  const { body } = readHtml(html);
  completeDrawings(body);
  writeBoxTables(body);
  return plainTextOf(body);
}

/** The same for a chapter that may be long. */
export function* longPlainText(html: string): Pieces<string> {
  if (!html.trim()) return '';
  const writer = new PlainTextWriter();
  const { body } = yield* readLongHtml(html);
  completeDrawings(body);
  writeBoxTables(body);
  yield* writeParts(body, writer);
  return yield* writer.finishInPieces();
}

/** These may hold a whole chapter. */
const holders = new Set('ARTICLE BODY DIV MAIN OL SECTION TABLE TBODY UL'.split(' '));

function* writeParts(element: Element, writer: PlainTextWriter): Pieces<void> {
  const name = nameOf(element);
  if (!name) return;
  writer.open(name, element.className);
  for (let child = element.firstChild; child; child = child.nextSibling) {
    if (holders.has(child.nodeName) && !partsOfFraction(child as Element)) yield* writeParts(child as Element, writer);
    else writeNode(child, writer);
    yield;
  }
  writer.close(name);
}

/** What a selection runs across without showing it: closed sections, and dialogs that nobody opened. */
const unseen =
  `[hidden], dialog:not([open]), ${hiddenByStyle}, .mhmedical-filter-hidden, .is-collapsed > .mhmedical-accordion__panel, ` +
  'details:not([open]) > :not(summary)';

/** Tables and sections that a publisher hides until somebody opens them are part of an article's text. */
const opensLater =
  '.contentSectionTab, .contentSectionTab :is(.contentBody, .contentSection), .contentSectionTab > :has(p, li, td), ' +
  ':is(.tableDialog, #tableDialog):not(.mhmedical-table-dialog)';

/** The same for what stands on a page: an element, or what is seen of a range. Who hears it can do without the marks of sources. */
export function plainTextOf(shown: Node | Range, { sourceMarks = true } = {}): string {
  const writer = new PlainTextWriter();
  if ('commonAncestorContainer' in shown) writeNode(shown.commonAncestorContainer, writer, shown);
  else writeNode(shown, writer);
  return writer.finish(sourceMarks);
}

/** The same for a copy of what was selected. */
export function withoutUnseen(copy: Element): void {
  for (const part of copy.querySelectorAll(unseen)) part.remove();
}

function writeNode(node: Node, writer: PlainTextWriter, range?: Range): void {
  if (node.nodeType === Node.TEXT_NODE) {
    const { data, parentNode } = node as Text;
    if (range && parentNode?.nodeName === 'DETAILS' && !(parentNode as HTMLDetailsElement).open) return;
    const start = node === range?.startContainer ? range.startOffset : 0;
    const end = node === range?.endContainer ? range.endOffset : data.length;
    writer.text(data.slice(start, end));
    return;
  }
  const element = node.nodeType === Node.ELEMENT_NODE && (node as Element);
  let name = element ? nameOf(element, !!range) : node.nodeName;
  if (!name) {
    // Its words keep their neighbours apart on the page; a crossed out digit only leaves its number.
    if (element && isStruck(element) && /\s/.test(element.textContent)) writer.text(' ');
    return;
  }
  const drawn = element && name === 'TSPAN' && readDrawnPart(element);
  if (drawn === ' ') writer.text(drawn);
  else if (drawn === 'BR') writer.open(drawn);
  else name = drawn || name;
  if (element && name === 'IMG') return writer.text(wordsOfPicture(element.getAttribute('alt') ?? '', element.className));
  const sign = element && isUnderlined(element) && underlinedSigns[element.textContent.trim()];
  if (sign) return writer.text(sign);
  const fraction = element && partsOfFraction(element);
  if (fraction) return writeFraction(fraction, writer, range);
  const scripts = element && stackedScripts(element);
  if (scripts) return scripts.forEach((part) => writeAs(part.nodeName, part, writer, range));
  writer.open(
    name,
    element ? element.className : '',
    element && 'colSpan' in element ? (element as HTMLTableCellElement) : undefined,
  );
  writeChildren(node, writer, range);
  writer.close(name);
}

function writeChildren(node: Node, writer: PlainTextWriter, range?: Range): void {
  for (let child = node.firstChild; child; child = child.nextSibling) {
    if (!range || range.intersectsNode(child)) writeNode(child, writer, range);
  }
}

function writeAs(name: string, part: Element, writer: PlainTextWriter, range?: Range): void {
  writer.open(name);
  writeChildren(part, writer, range);
  writer.close(name);
}

const isUnderlined = (element: Element) =>
  element.nodeName === 'U' || /text-decoration[^;]*underline/i.test(element.getAttribute('style') ?? '');

/** As one of a formula. */
function writeFraction(parts: readonly Element[], writer: PlainTextWriter, range?: Range): void {
  const around = ['MATH', 'MFRAC'];
  for (const name of around) writer.open(name);
  for (const part of parts) writeAs('MROW', part, writer, range);
  for (const name of around.reverse()) writer.close(name);
}

/** The tag as which an element is read, or nothing when nobody reads it. `isOnPage`: as the page shows it just now. */
function nameOf(element: Element, isOnPage = false): string | null {
  const name = element.nodeName.toUpperCase();
  if (unreadElements.has(name) || (isOnPage && element.matches(unseen))) return null;
  const style = element.getAttribute('style') ?? '';
  const isHidden = isUnseen(element);
  if (isOnPage && element.isConnected && element.namespaceURI === document.documentElement.namespaceURI) {
    const { display, float, position, textDecorationLine, verticalAlign, visibility } = getComputedStyle(element);
    if (isHidden || display === 'none' || visibility === 'hidden' || textDecorationLine.includes('line-through')) return null;
    if (!isLayoutElement(element) && !isInitial(element))
      return nameAsShown(name, `display:${display};float:${float};position:${position};vertical-align:${verticalAlign}`);
  }
  if (isHidden && !element.matches(opensLater) && !element.querySelector(opensLater)) return null;
  if (isStruck(element)) return null;
  if (partOfTable(style))
    return partOfTable(style) === 'row' ? 'TR' : partOfTable(element.parentElement?.getAttribute('style')) ? 'TD' : 'DIV';
  return (style.includes('vertical-align') && !stackedLines(element) && scriptByAlignment(element)) || nameByStyle(element);
}

/** Some tables are made of boxes. */
const partOfTable = (style: string | null | undefined) =>
  /display\s*:\s*table-(row|cell)\b/i.exec(style ?? '')?.[1].toLowerCase();

/** What was crossed out no longer holds: a dose, for one. */
function isStruck(element: Element): boolean {
  const line = /text-decoration(?:-line)?\s*:([^;]*)/i.exec(element.getAttribute('style') ?? '')?.[1];
  return line ? /line-through/i.test(line) : /^(?:DEL|S|STRIKE)$/i.test(element.nodeName);
}
