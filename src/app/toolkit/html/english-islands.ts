import { textNodesUnder, wrapTextPiece } from './text-nodes';

const rightToLeftLetter = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;
/** Single items of a Persian list keep their bullet and their side. */
const blocks = 'ul, ol, dl, p:not(li p, :has(.glyph)), td, th, blockquote, figcaption';
const words = 'a, b, strong, i, em';

/**
 * Gives what is English in a Persian text its own direction: whole blocks, and names and measures within Persian
 * lines. Inside right-to-left text "< 30 mL/min" would turn round, sign and all, and read as its opposite.
 */
export function markEnglishIslands(root: ParentNode): void {
  const leadFromLeft = (selector: string, english: RegExp) => {
    for (const element of root.querySelectorAll<HTMLElement>(selector)) {
      const text = element.textContent ?? '';
      if (!element.dir && english.test(text) && !rightToLeftLetter.test(text)) element.dir = 'ltr';
    }
  };
  leadFromLeft(blocks, /[a-z0-9]/i);
  leadFromLeft(words, /[a-z]/i);
  for (const element of root.children) isolateInLines(element);
}

/** The same for a Persian text without markup: unseen signs keep its names and measures in order. */
export function withIsolatedIslands(text: string): string {
  let shown = '';
  let done = 0;
  for (const [start, end] of findIslands(text)) {
    shown += `${text.slice(done, start)}\u2066${text.slice(start, end)}\u2069`;
    done = end;
  }
  return shown + text.slice(done);
}

/** Letters of a number with its unit. They stay on one line. */
const longestMeasure = 16;

function isolateInLines(root: Element): void {
  for (const node of textNodesUnder(root, 'script, style, svg, math, bdi, [dir="ltr"]')) {
    // From the last to the first: each takes the text behind it off the node.
    for (const [startOffset, endOffset] of findIslands(node.data).reverse()) {
      const island = document.createElement('bdi');
      island.dir = 'ltr';
      if (endOffset - startOffset <= longestMeasure) island.className = 'measure';
      wrapTextPiece({ node, startOffset, endOffset }, island);
    }
  }
}

/** Persian letters, and the signs that belong to Persian words and sentences; Persian digits are none of them. */
const persianOrBreak = /([\u0600-\u065f\u066a\u066d-\u06ef\u06fa-\u08ff\ufb1d-\ufdff\ufe70-\ufefc\u200c«»\n]+)/;
const leadingSigns = /^[\s.,;:!?)\]/*•▪●◦]+/;
const trailingSigns = /[\s.,;:!?([/*–-]+$/;
/** A bare number stands the same in both directions; only with a sign or a unit can it turn round. */
const canTurnRound = /[0-9۰-۹].*[a-zµμ<>≤≥=±×]|[a-zµμ<>≤≥=±×].*[0-9۰-۹]|[0-9]\s*[%°–/-]/i;
/** "amoxicillin 500" before a Persian unit: the number belongs to what follows, else the name would come between them. */
const nameAndNumber = /^(.*[a-z].*?)(\s+[0-9۰-۹][0-9۰-۹.,٫/–-]*)$/is;
/** "Fig. 21.1", "type 2": these numbers belong to the word before them. */
const numbered = /\b(fig(ure)?s?\.?|tables?|videos?|box|chapter|algorithm|type|grade|stage|class|phase)$/i;

/** Where names with doses, ranges and comparisons stand in a Persian text, as pairs of offsets. */
export function findIslands(text: string): [start: number, end: number][] {
  const found: [number, number][] = [];
  const add = (start: number, part: string, isFollowed: boolean) => {
    const first = start + (leadingSigns.exec(part)?.[0].length ?? 0);
    const island = part.replace(leadingSigns, '').replace(trailingSigns, '');
    const [, name, number] = (isFollowed && nameAndNumber.exec(island)) || [];
    if (name && !numbered.test(name)) {
      found.push([first, first + name.replace(trailingSigns, '').length]);
      add(first + name.length, number, true);
    } else if (canTurnRound.test(island)) found.push([first, first + island.length]);
  };
  let offset = 0;
  const runs = text.split(persianOrBreak);
  runs.forEach((run, place) => {
    for (const part of withoutOpenBrackets(run)) add(offset + part.start, part.text, place < runs.length - 1);
    offset += run.length;
  });
  return found;
}

/** A bracket whose partner stands among Persian words belongs to them. */
function withoutOpenBrackets(run: string): { start: number; text: string }[] {
  const open: number[] = [];
  const alone: number[] = [];
  for (const { 0: bracket, index } of run.matchAll(/[()]/g)) {
    if (bracket === '(') open.push(index);
    else if (open.pop() === undefined) alone.push(index);
  }
  const cuts = [-1, ...[...alone, ...open].sort((one, other) => one - other), run.length];
  return cuts.slice(1).map((end, place) => ({ start: cuts[place] + 1, text: run.slice(cuts[place] + 1, end) }));
}
