import { withoutHalfSpaces } from '../../core/texts';
import { openAncestorAccordions } from '../chapter-layout/accordions';
import { textNodesUnder, unwrapMarks } from '../html/text-nodes';
import type { ContentScroller } from '../reading/content-scroller';
import { prefersStillness, scrollToElement } from '../reading/scroll-to-element';

const markClass = 'content-search-mark';
const activeClass = 'content-search-mark--active';

/** Matches that nobody sees would only stop the way to the next one, and a mark would make a drawing's label vanish. */
const notSearched = 'script, style, svg, [hidden], .content-highlight-toolbar';

/** Marks every occurrence of the query in an article and answers the marks in document order. */
export function markSearchMatches(root: HTMLElement, query: string): HTMLElement[] {
  clearSearchMarks(root);
  const wanted = searchPattern(query);
  if (!wanted) return [];
  const marks: HTMLElement[] = [];
  for (const node of textNodesUnder(root, notSearched)) {
    const text = node.data;
    const parts = document.createDocumentFragment();
    let done = 0;
    for (const { 0: found, index } of text.matchAll(wanted)) {
      const mark = document.createElement('mark');
      mark.className = markClass;
      mark.dataset['searchIndex'] = String(marks.length);
      mark.textContent = found;
      if (index > done) parts.append(text.slice(done, index));
      parts.append(mark);
      marks.push(mark);
      done = index + found.length;
    }
    if (!done) continue;
    if (done < text.length) parts.append(text.slice(done));
    node.replaceWith(parts);
  }
  return marks;
}

/**
 * Signs that keyboards and publishers write differently: "Crohn's" is printed with another apostrophe than the one that
 * is typed, "2-4 mg" with another dash, and Arabic keyboards have letters of their own for Persian ones.
 */
const sameSigns = [
  "'’‘ʼ", '"“”', '-‐‑‒–—−', 'یيى', 'کك',
  '0۰٠', '1۱١', '2۲٢', '3۳٣', '4۴٤', '5۵٥', '6۶٦', '7۷٧', '8۸٨', '9۹٩',
];

/** What the reader sees as the same words: in any letter case, across line breaks of the source, with or without half-spaces. */
function searchPattern(query: string): RegExp | null {
  const letters = Array.from(withoutHalfSpaces(query).trim().replace(/\s+/g, ' '));
  if (letters.length < 2) return null;
  return new RegExp(letters.map(patternOf).join('\\u200c*'), 'giu');
}

function patternOf(letter: string): string {
  if (letter === ' ') return '\\s+';
  const same = sameSigns.find((signs) => signs.includes(letter));
  return same ? `[${same.replace('-', '\\-')}]` : letter.replace(/[\\^$.*+?()[\]{}|/]/, '\\$&');
}

export function clearSearchMarks(root: HTMLElement): void {
  unwrapMarks(root.querySelectorAll(`mark.${markClass}`));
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
  mark.classList.add(activeClass);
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
