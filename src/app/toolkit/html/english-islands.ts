import { atOnce, type Pieces } from '../../core/ui/in-pieces';
import { findIslands, runsIntoNumber } from '../doses/islands';
import { withMeasuresOnLine } from '../doses/keep-on-line';
import { findMeasures } from '../doses/measures';
import { isLayoutElement } from './layout-elements';
import { gaps } from './layout-gaps';
import { isBlock, stackedLines } from './own-style';
import { textNodesUnder, wrapTextPiece } from './text-nodes';

export const rightToLeftLetter = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;
const latinOrDigit = /[a-z0-9]/i;
const startsPersian = new RegExp(`^[^a-z]*?${rightToLeftLetter.source}`, 'i');
const noText = new Set(['SCRIPT', 'STYLE', 'svg', 'math']);
const blocks = new Set(['UL', 'OL', 'DL', 'P', 'TD', 'TH', 'BLOCKQUOTE', 'FIGCAPTION']);

/**
 * Gives what is English in a Persian text its own direction: whole blocks, and names and measures within Persian
 * lines. Inside right-to-left text "< 30 mL/min" would turn round, sign and all, and read as its opposite.
 */
export function markEnglishIslands(root: ParentNode): void {
  atOnce(markIslandsInPieces(root));
}

/** The same for a chapter that may be long, of which a part can wait. */
export function* markIslandsInPieces(root: ParentNode, canWait: (text: Text) => boolean = () => false): Pieces<void> {
  const lines: Text[][] = [[]];
  collectLines(root, lines);
  for (const line of lines) {
    if (!line.length) continue;
    if (canWait(line[0])) yield;
    isolateIn(line);
  }
}

/**
 * What is Persian in an article that is led from the left, as English ones are, and does not say so itself: lists, tables
 * and lines of Persian words are led from their own side, and no line parts a number from its unit.
 */
export function leadPersianFromRight(root: HTMLElement): void {
  if (!rightToLeftLetter.test(root.textContent ?? '')) return;
  const blocks = new Set<HTMLElement>();
  const lead = (block: HTMLElement) => {
    blocks.add(block);
    if (!block.closest('[dir="rtl"]')) block.dir = 'rtl';
  };
  for (const block of root.querySelectorAll<HTMLElement>('ul, ol, dl, table')) {
    if (!block.dir && isMostlyPersian(block)) lead(block);
  }
  for (const text of textNodesUnder(root, 'script, style, svg, math, bdi')) {
    if (!rightToLeftLetter.test(text.data)) continue;
    let line = text.parentElement!;
    while (line !== root && !isLayoutElement(line)) line = line.parentElement!;
    blocks.add(line);
  }
  for (const block of blocks) {
    if (block !== root && !block.dir && (startsPersian.test(block.textContent ?? '') || isMostlyPersian(block))) lead(block);
    markEnglishIslands(block);
  }
}

/** The same for a Persian text without markup: unseen signs keep its names and measures in order. */
export function withIsolatedIslands(text: string): string {
  let shown = '';
  let done = 0;
  for (const island of findIslands(text)) {
    const [start, end] = island;
    const gap = runsIntoNumber(text, island) ? '\u2003' : '';
    shown += `${text.slice(done, start)}\u2066${text.slice(start, end)}\u2069${gap}`;
    done = end;
  }
  return shown + text.slice(done);
}

/** The same for a text in either language, of which no line ends between a number and its unit. */
export function withMeasuresWhole(text: string): string {
  return withMeasuresOnLine(rightToLeftLetter.test(text) ? withIsolatedIslands(text) : text);
}

/**
 * A short text that may hold both languages, led from the side of its own: Persian may well begin with the name of a
 * drug.
 */
export function showMixedText(element: HTMLElement, text: string): void {
  element.textContent = text;
  const isPersian = rightToLeftLetter.test(text);
  element.dir = isPersian ? 'rtl' : 'ltr';
  // Words part at a line's end only by the rules of a known language; the next text may have another.
  element.lang = isPersian ? 'fa' : 'en';
  if (isPersian) markEnglishIslands(element);
  keepMeasuresWhole(element);
}

/** No line ends between a number and its unit. */
export function keepMeasuresWhole(element: Element): void {
  atOnce(measuresWholeInPieces(element));
}

/** On paper narrow columns need each of their blanks. */
export function* measuresWholeInPieces(element: Element): Pieces<void> {
  for (const node of textNodesUnder(element, '.measure, .pdf-many-columns, svg, math')) {
    yield;
    for (const [startOffset, endOffset] of findMeasures(node.data).reverse()) {
      const measure = document.createElement('span');
      measure.className = 'measure';
      wrapTextPiece({ node, startOffset, endOffset }, measure);
    }
  }
}

/** The same as HTML, for documents that leave the app. */
export function mixedTextHtml(tag: string, className: string, text: string): string {
  const element = document.createElement(tag);
  element.className = className;
  showMixedText(element, text);
  return element.outerHTML;
}

interface Script {
  isPersian: boolean;
  isEnglish: boolean;
}

const scriptOf = (text: string): Script => ({ isPersian: rightToLeftLetter.test(text), isEnglish: latinOrDigit.test(text) });

/**
 * The texts that stand in one line, whatever inline markup parts them. English blocks lead from the left, and need no
 * more; what has its direction already stands apart.
 */
function collectLines(parent: ParentNode, lines: Text[][]): Script {
  const found: Script = { isPersian: false, isEnglish: false };
  const add = ({ isPersian, isEnglish }: Script) => {
    found.isPersian ||= isPersian;
    found.isEnglish ||= isEnglish;
  };
  // A fraction belongs to the number before it.
  const isStack = parent instanceof Element && !!stackedLines(parent);
  for (let child = parent.firstChild; child; child = child.nextSibling) {
    if (child.nodeType === Node.TEXT_NODE) {
      const text = child as Text;
      if (!text.length) continue;
      lines[lines.length - 1].push(text);
      add(scriptOf(text.data));
    } else if (child.nodeType === Node.ELEMENT_NODE) {
      const element = child as HTMLElement;
      if (element.dir === 'ltr' && isLayoutElement(element) && isMostlyPersian(element)) element.removeAttribute('dir');
      // What the layout kept apart follows in the order of the line: the day, then its dose.
      if (noText.has(element.nodeName) || element.matches(gaps)) {
        lines.push([]);
      } else if (element.dir === 'ltr' || element.nodeName === 'BDI') {
        add(scriptOf(element.textContent ?? ''));
        lines.push([]);
      } else if (!isStack && (element.nodeName === 'BR' || isBlock(element))) {
        const first = lines.push([]) - 1;
        const script = collectLines(element, lines);
        add(script);
        if (script.isEnglish && !script.isPersian && standsAlone(element)) {
          element.dir = 'ltr';
          lines.length = first;
        }
        lines.push([]);
      } else add(collectLines(element, lines));
    }
  }
  return found;
}

/** A block that was translated may still have the direction of its English original. */
function isMostlyPersian({ textContent }: Element): boolean {
  const text = textContent ?? '';
  const count = (letter: RegExp) => text.match(letter)?.length ?? 0;
  return rightToLeftLetter.test(text) && count(new RegExp(rightToLeftLetter, 'g')) > count(/[a-z]/gi);
}

/** Single items of a Persian list keep their bullet and their side. */
function standsAlone(element: HTMLElement): boolean {
  if (!blocks.has(element.nodeName) || element.dir) return false;
  return element.nodeName !== 'P' || (!element.closest('li') && !element.querySelector('.glyph'));
}

/** Letters of a number with its unit. They stay on one line. */
const longestMeasure = 16;

function isolateIn(line: readonly Text[]): void {
  const text = line.map(({ data }) => data).join('');
  let place = line.length - 1;
  let offset = line.reduce((sum, { length }) => sum + length, 0) - line[place].length;
  // From the last to the first: what stands before an island stays in its node.
  for (const [start, end] of findIslands(text).reverse()) {
    const stepBackTo = (wanted: number) => {
      while (offset > wanted) offset -= line[--place].length;
      return [line[place], wanted - offset] as const;
    };
    const [lastNode, lastOffset] = stepBackTo(end - 1);
    const [firstNode, firstOffset] = stepBackTo(start);
    const island = document.createElement('bdi');
    island.dir = 'ltr';
    island.classList.toggle('measure', end - start <= longestMeasure);
    island.classList.toggle('before-number', runsIntoNumber(text, [start, end]));
    if (firstNode === lastNode) {
      wrapTextPiece({ node: firstNode, startOffset: firstOffset, endOffset: lastOffset + 1 }, island);
      continue;
    }
    const range = firstNode.ownerDocument.createRange();
    range.setStart(firstNode, firstOffset);
    range.setEnd(lastNode, lastOffset + 1);
    wrapRange(range, island);
  }
}

/** Markup that lies only partly in the range is cut in two, of which one keeps the id. */
function wrapRange(range: Range, island: HTMLElement): void {
  const { startContainer, startOffset, endContainer, endOffset, commonAncestorContainer: shared } = range;
  const start = startOffset ? startContainer : outermost(startContainer, shared, 'previousSibling');
  const end = endOffset < (endContainer as Text).length ? endContainer : outermost(endContainer, shared, 'nextSibling');
  if (!startOffset) range.setStartBefore(start);
  if (end !== endContainer) range.setEndAfter(end);
  const halves = [...elementsBelow(shared, range.startContainer), ...elementsBelow(shared, range.endContainer)];
  const ids = halves.map(({ id }) => id);
  for (const half of halves) half.removeAttribute('id');
  island.append(range.extractContents());
  range.insertNode(island);
  halves.forEach((half, place) => ids[place] && (half.id = ids[place]));
}

/** The largest element that begins, or ends, with a node. */
function outermost(node: Node, shared: Node, beside: 'previousSibling' | 'nextSibling'): Node {
  let found = node;
  while (!found[beside] && found.parentNode && found.parentNode !== shared) found = found.parentNode;
  return found;
}

function elementsBelow(shared: Node, node: Node): Element[] {
  const found: Element[] = [];
  for (let one: Node | null = node; one && one !== shared; one = one.parentNode) if (one instanceof Element) found.push(one);
  return found;
}
