import { rowsOfGrid, takesPlace } from './grid-rows';
import { hiddenByStyle, isUnseen } from './own-style';

const namedTable = '[role="table"], [role="grid"], [style*="display:table" i], [style*="display: table" i]';
/** An empty one takes its place, which one that floats does not. */
const besideOthers = ':is([style*="inline-block" i][style*="width" i], [style*="table-cell" i]):not([style*="float" i])';
/** What sets its parts, or itself, beside others. */
const makesColumns = /display\s*:\s*(?:flex|grid|table|inline-block)/i;
const tableRow = '[role="row"], [style*="table-row;" i], [style$="table-row" i]';
const tableCell = '[role="cell"], [role="gridcell"], [role="columnheader"], [role="rowheader"], [style*="table-cell" i]';
const head = '[role="columnheader"], [role="rowheader"]';
/** Entries of lists and parts of real tables stay what they are. */
const noTables = 'svg, math, button, a, h1, h2, h3, h4, h5, h6, ul, ol, dl, .typewritten, .katex';
const pictures = 'img, svg, math, video, audio, canvas';
const noRow = 'table, thead, tbody, tfoot, tr, td, th';
/** Longer texts are parts of a page, which follow each other here. */
const longestCell = 300;

interface Cell {
  content: readonly Node[];
  skipped: number;
  span: number;
}
interface BoxTable {
  boxes: readonly HTMLElement[];
  rows: readonly { row?: Element; cells: readonly Cell[] }[];
}

/**
 * Makes tables of the rows and columns that publishers made of other elements. Below each other, nobody could tell whose
 * dose "5 mg" is where the cell before it is empty. What could stand elsewhere in a browser stays as it is.
 */
export function writeBoxTables(root: ParentNode): void {
  const rows = new Set<Element>();
  for (const part of root.querySelectorAll<HTMLElement>('[style], [role="table"], [role="grid"]')) {
    if (!part.hasAttribute('role') && !makesColumns.test(part.getAttribute('style')!)) continue;
    const box = part.matches(besideOthers) ? part.parentElement! : part;
    if (rows.has(box) || box === root || !root.contains(box) || box.matches(noRow) || box.closest(noTables)) continue;
    const found = readTable(box) ?? readGrid(box) ?? readRows(box, rows);
    if (found && isWhole(found)) writeTable(found);
  }
}

/** What stands in each cell of a row. Nothing that is hidden gets lost. */
function cellsOf(row: Element): Cell[] {
  const cells: Node[][] = [[]];
  let isBegun = false;
  for (const node of row.childNodes) {
    if (takesPlace(node) && isBegun) cells.push([]);
    isBegun ||= takesPlace(node);
    cells.at(-1)!.push(node);
  }
  return cells.map((content) => ({ content, skipped: 0, span: 1 }));
}

function readTable(box: HTMLElement): BoxTable | null {
  if (!box.matches(namedTable)) return null;
  const rows = [...box.querySelectorAll(tableRow)].filter((row) => !row.parentElement!.closest(tableRow) && takesPlace(row));
  const items = rows.map((row) => [...row.childNodes].filter(takesPlace));
  const hasCells = items.flat().every((item) => item instanceof Element && item.matches(tableCell));
  if (!hasCells || !items.some(({ length }) => length > 1)) return null;
  // One between the rows has no cell to stand in.
  const isLost = (picture: Element) =>
    !picture.closest(`[hidden], ${hiddenByStyle}`) && !rows.some((row) => row.contains(picture));
  if ([...box.querySelectorAll(pictures)].some(isLost)) return null;
  return { boxes: [box], rows: rows.map((row) => ({ row, cells: cellsOf(row) })) };
}

function readGrid(box: HTMLElement): BoxTable | null {
  const cells = new Map(cellsOf(box).map((cell) => [cell.content.find(takesPlace)!, cell.content]));
  const rows = rowsOfGrid(box.style, [...cells.keys()]);
  return asTable(
    [box],
    rows?.map((row) => ({ cells: row.map(({ item, ...place }) => ({ content: cells.get(item)!, ...place })) })),
  );
}

/** Rows below each other, each a box of its own. */
function readRows(first: HTMLElement, rows: Set<Element>): BoxTable | null {
  const found: { row: HTMLElement; cells: Cell[] }[] = [];
  for (let row: Node | null = first; row; row = row.nextSibling) {
    if (!takesPlace(row)) continue;
    const cells = row instanceof HTMLElement && isRow(row) ? cellsOf(row) : [];
    if (cells.length < 2 || cells.length !== (found[0]?.cells ?? cells).length) break;
    found.push({ row: row as HTMLElement, cells });
    rows.add(row as HTMLElement);
  }
  return asTable(
    found.map(({ row }) => row),
    found,
  );
}

function isRow({ style, children, childNodes }: HTMLElement): boolean {
  if (style.display !== 'flex') {
    const items = [...childNodes].filter(takesPlace);
    return !/grid|flex/.test(style.display) && items.every((item) => item instanceof Element && item.matches(besideOthers));
  }
  const isInOrder = ![...children].some((item) => Number((item as HTMLElement).style.order));
  return isInOrder && !/column|reverse/.test(style.flexDirection) && !/^wrap/.test(style.flexWrap);
}

/** Two rows at least, and more than the numbers or bullets before the entries of a list. */
function asTable(of: readonly HTMLElement[], rows: BoxTable['rows'] = []): BoxTable | null {
  const isList = rows.every(({ cells }) => cells.length === 2 && /^\P{L}{0,4}$/u.test(seenText(cells[0].content).trim()));
  return rows.length > 1 && rows.some(({ cells }) => cells.length > 1) && !isList ? { boxes: of, rows } : null;
}

/** Whether all words that are seen in the boxes stand in cells, of which none is a page of its own. */
function isWhole({ boxes: all, rows }: BoxTable): boolean {
  const texts = rows.flatMap(({ cells }) => cells.map(({ content }) => seenText(content).trim()));
  const isNamed = rows.length > 1 && !!rows[0].row?.matches(tableRow);
  const lettersOf = (text: string) => text.replace(/\s+/g, '');
  return (
    (isNamed || texts.every(({ length }) => length <= longestCell)) && lettersOf(texts.join('')) === lettersOf(seenText(all))
  );
}

function seenText(nodes: Iterable<Node>): string {
  let text = '';
  for (const node of nodes) {
    if (node.nodeType === Node.TEXT_NODE) text += node.nodeValue;
    else if (node instanceof Element && !isUnseen(node)) text += seenText(node.childNodes);
  }
  return text;
}

function writeTable({ boxes: all, rows }: BoxTable): void {
  const [box] = all;
  const table = box.ownerDocument.createElement('table');
  box.before(table);
  for (const { row, cells } of rows) {
    const line = table.insertRow();
    if (row) takePlace(line, row);
    for (const { content, skipped, span } of cells) {
      if (skipped) line.insertCell().colSpan = skipped;
      const isHead = content.some((node) => node instanceof Element && node.matches(head));
      const cell = line.appendChild(box.ownerDocument.createElement(isHead ? 'th' : 'td'));
      if (span > 1) cell.colSpan = span;
      // Ends of lines were written between the rows.
      cell.append(...content.filter(({ nodeName }) => nodeName !== 'BR'));
    }
  }
  if (rows[0].row !== box) takePlace(table, box);
  for (const done of all) done.remove();
}

/** Links may lead to it, and all of it may be crossed out. */
function takePlace(part: HTMLElement, from: Element): void {
  for (const { name, value } of from.attributes) if (name !== 'role') part.setAttribute(name, value);
}
