import { textNodesUnder, wrapTextPiece } from './text-nodes';

const rightToLeftLetter = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;
const latinOrDigit = /[a-z0-9]/i;
const blocks = 'ul, ol, dl, p, td, th, blockquote, figcaption';

/**
 * Gives what is English in a Persian text its own direction: whole blocks, and measures within Persian lines. Inside
 * right-to-left text "< 30 mL/min" would turn round, sign and all, and read as its opposite.
 */
export function markEnglishIslands(root: ParentNode): void {
  for (const block of root.querySelectorAll<HTMLElement>(blocks)) {
    const text = block.textContent ?? '';
    if (!block.dir && latinOrDigit.test(text) && !rightToLeftLetter.test(text)) block.dir = 'ltr';
  }
  for (const element of root.children) isolateMeasures(element);
}

function isolateMeasures(root: Element): void {
  for (const node of textNodesUnder(root, 'script, style, svg, math, bdi, [dir="ltr"]')) {
    // From the last to the first: each takes the text behind it off the node.
    for (const [startOffset, endOffset] of findMeasures(node.data).reverse()) {
      const island = document.createElement('bdi');
      island.dir = 'ltr';
      wrapTextPiece({ node, startOffset, endOffset }, island);
    }
  }
}

/** Persian letters, and the signs that belong to Persian words and sentences; Persian digits are none of them. */
const persianOrBreak = /[\u0600-\u065f\u066a\u066d-\u06ef\u06fa-\u08ff\ufb1d-\ufdff\ufe70-\ufefc\u200c«»\n]+/;
const edges = /^[\s.,;:!?)\]/*]+|[\s.,;:!?([/*–-]+$/g;
/** A bare number stands the same in both directions; only with a sign or a unit can it turn round. */
const canTurnRound = /[0-9۰-۹].*[a-zµμ<>≤≥=±×]|[a-zµμ<>≤≥=±×].*[0-9۰-۹]|[0-9]\s*[%°–/-]/i;

/** Where doses, ranges and comparisons stand in a Persian text, as pairs of offsets. */
export function findMeasures(text: string): [start: number, end: number][] {
  const found: [number, number][] = [];
  let offset = 0;
  for (const run of text.split(new RegExp(`(${persianOrBreak.source})`))) {
    for (const part of withoutOpenBrackets(run)) {
      const start = part.text.length - part.text.replace(/^[\s.,;:!?)\]/*]+/, '').length;
      const measure = part.text.replace(edges, '');
      if (canTurnRound.test(measure)) found.push([offset + part.start + start, offset + part.start + start + measure.length]);
    }
    offset += run.length;
  }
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
