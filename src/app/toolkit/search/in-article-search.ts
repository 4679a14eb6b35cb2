import { unseenSigns, withoutUnseenSigns } from '../../core/text/fold-text';
import { atOnce, type Pieces } from '../../core/ui/in-pieces';
import { openAncestorAccordions } from '../chapter-layout/accordions';
import { hiddenByStyle } from '../html/own-style';
import { textLinesUnder, unwrapMarks } from '../html/text-nodes';
import type { ContentScroller } from '../reading/content-scroller';
import { prefersStillness, scrollToElement } from '../reading/scroll-to-element';

const markClass = 'content-search-mark';
const activeClass = 'content-search-mark--active';

/** Matches that nobody sees would only stop the way to the next one, and a mark would make a drawing's label vanish. */
const notSearched = `script, style, svg, [hidden], ${hiddenByStyle}, .content-highlight-toolbar`;

/**
 * Marks every occurrence of the query in an article and answers one mark for each, in document order. One that runs
 * through bold words, links or highlights has further marks with the same number.
 */
export function markSearchMatches(root: HTMLElement, query: string): HTMLElement[] {
  return atOnce(markMatchesInPieces(root, query));
}

export function* markMatchesInPieces(root: HTMLElement, query: string): Pieces<HTMLElement[]> {
  yield* clearMarksInPieces(root);
  const wanted = searchPattern(query);
  if (!wanted) return [];
  const marks: HTMLElement[] = [];
  const lines = textLinesUnder(root, notSearched).map((nodes) => ({ nodes, text: textOfLine(nodes) }));
  for (const { nodes, text } of lines) {
    yield;
    // A highlight came in between and cut the text apart.
    if (textOfLine(nodes) !== text) return yield* markMatchesInPieces(root, query);
    markLine(nodes, text, wanted, marks);
  }
  return marks;
}

const textOfLine = (nodes: Text[]) => (nodes.length === 1 ? nodes[0].data : nodes.map(({ data }) => data).join(''));

function markLine(line: Text[], text: string, wanted: RegExp, marks: HTMLElement[]): void {
  const matches = [...text.matchAll(wanted)];
  const before = marks.length;
  let match = 0;
  let start = 0;
  for (const node of matches.length ? line : []) {
    const { data, length } = node;
    const end = start + length;
    const parts = document.createDocumentFragment();
    let done = 0;
    while (match < matches.length && matches[match].index < end) {
      const { 0: found, index } = matches[match];
      const mark = document.createElement('mark');
      mark.className = markClass;
      mark.dataset['searchIndex'] = String(before + match);
      const from = Math.max(index - start, 0);
      const to = Math.min(index + found.length - start, length);
      mark.textContent = data.slice(from, to);
      if (from > done) parts.append(data.slice(done, from));
      parts.append(mark);
      if (index >= start) marks.push(mark);
      done = to;
      // The rest of it stands in the next node.
      if (index + found.length > end) break;
      match++;
    }
    start = end;
    if (!done) continue;
    if (done < length) parts.append(data.slice(done));
    node.replaceWith(parts);
  }
}

/**
 * Signs that keyboards and publishers write differently: "Crohn's" is printed with another apostrophe than the one that
 * is typed, "2-4 mg" with another dash, and Arabic keyboards have letters of their own for Persian ones.
 */
const sameSigns = ["'’‘ʼ", '"“”', '-‐‑‒–—−', 'یيى', 'کك', '0۰٠', '1۱١', '2۲٢', '3۳٣', '4۴٤', '5۵٥', '6۶٦', '7۷٧', '8۸٨', '9۹٩'];

/** What the reader sees as the same words: in any letter case, across line breaks of the source, with or without unseen signs. */
function searchPattern(query: string): RegExp | null {
  const letters = Array.from(withoutUnseenSigns(query).trim().replace(/\s+/g, ' '));
  if (letters.length < 2) return null;
  return new RegExp(letters.map(patternOf).join(`[${unseenSigns}]*`), 'giu');
}

function patternOf(letter: string): string {
  if (letter === ' ') return '\\s+';
  const same = sameSigns.find((signs) => signs.includes(letter));
  return same ? `[${same.replace('-', '\\-')}]` : letter.replace(/[\\^$.*+?()[\]{}|/]/, '\\$&');
}

export function clearSearchMarks(root: HTMLElement): void {
  atOnce(clearMarksInPieces(root));
}

const marksAtATime = 50;

export function* clearMarksInPieces(root: HTMLElement): Pieces<void> {
  const marks = [...root.querySelectorAll(`mark.${markClass}`)];
  for (let done = 0; done < marks.length; done += marksAtATime) {
    unwrapMarks(marks.slice(done, done + marksAtATime));
    yield;
  }
}

export interface ActivationOptions {
  scroller?: ContentScroller | null;
  /** Where other marks lose their active state; the mark's article when left out. */
  root?: HTMLElement | null;
}

/** Makes a mark the active one and brings it to a third of the visible height; any element of the article will do. */
export async function activateSearchMarkWithOptions(
  mark: HTMLElement,
  { scroller, root }: ActivationOptions = {},
): Promise<void> {
  const searched = root ?? mark.closest('.content-viewer-body, .book-content-body, .lexi-search-area');
  for (const active of searched?.querySelectorAll(`.${activeClass}`) ?? []) active.classList.remove(activeClass);
  const index = mark.dataset['searchIndex'];
  const pieces = index ? searched?.querySelectorAll(`.${markClass}[data-search-index="${index}"]`) : undefined;
  for (const piece of [mark, ...(pieces ?? [])]) piece.classList.add(activeClass);
  await scrollToMark(mark, scroller);
}

/** Brings a mark to a third of the visible height, out of a closed section too. */
export async function scrollToMark(mark: HTMLElement, scroller?: ContentScroller | null): Promise<void> {
  openAncestorAccordions(mark);
  if (scroller) await scrollToElement(mark, scroller, (area) => 0.35 * area.clientHeight, 250);
  else mark.scrollIntoView({ behavior: prefersStillness() ? 'instant' : 'smooth', block: 'center' });
}

export function activateSearchMark(
  mark: HTMLElement,
  scroller?: ContentScroller | null,
  root?: HTMLElement | null,
): Promise<void> {
  return activateSearchMarkWithOptions(mark, { scroller, root });
}
