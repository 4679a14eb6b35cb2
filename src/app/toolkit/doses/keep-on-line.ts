import { afterPaint } from '../../core/ui/after-paint';
import { inPieces, type Pieces } from '../../core/ui/in-pieces';
import { textNodesUnder, wrapTextPiece } from '../html/text-nodes';
import { findMeasures } from './measures';

/** Those of "10 to 14 days" may go: no half of it is taken for the whole. */
const tornApart = /(?<! (?:to|تا))[ \u2009](?!(?:to|تا) )/g;
const unbroken: Record<string, string> = { ' ': '\u00a0', '\u2009': '\u202f' };
/** Lines end behind these, whatever follows. */
const dash = /[–-](?=\s?[0-9۰-۹])/g;
/** No screen holds more pieces of text. */
const textsOfScreen = 200;
const leftOut = 'script, style, svg, math, .measure';

/**
 * Lets no line of an article end between a number and its unit or sign: the blank between them becomes one that does not
 * break. The text stays whole, since marks and translations are found by it. What is further down waits for `isReady`.
 */
export function keepMeasuresOnLine(article: Element, isReady: () => Promise<void> = async () => {}): void {
  const texts = document.createTreeWalker(article, NodeFilter.SHOW_TEXT);
  const first: Text[] = [];
  while (first.length < textsOfScreen && texts.nextNode()) first.push(texts.currentNode as Text);
  for (const text of first) if (!text.parentElement!.closest(leftOut)) joinMeasures(text);
  void afterPaint()
    .then(isReady)
    .then(() => inPieces(joinAll(article), () => article.isConnected));
}

function* joinAll(article: Element): Pieces<void> {
  for (const text of textNodesUnder(article, leftOut)) {
    joinMeasures(text);
    yield;
  }
}

/** The same for a text without markup. */
export function withMeasuresOnLine(text: string): string {
  let shown = '';
  let done = 0;
  for (const [start, end] of findMeasures(text)) {
    const measure = text.slice(start, end).replace(tornApart, (blank) => unbroken[blank]);
    shown += text.slice(done, start) + measure.replace(dash, '$&\u2060');
    done = end;
  }
  return shown + text.slice(done);
}

/** Sign by sign, so that a selection in the text keeps its ends. */
function joinMeasures(text: Text): void {
  for (const [startOffset, endOffset] of findMeasures(text.data).reverse()) {
    const measure = text.data.slice(startOffset, endOffset);
    for (const { 0: blank, index } of measure.matchAll(tornApart)) text.replaceData(startOffset + index, 1, unbroken[blank]);
    if (measure.search(dash) < 0) continue;
    const whole = document.createElement('span');
    whole.className = 'measure';
    wrapTextPiece({ node: text, startOffset, endOffset }, whole);
  }
}
