import { afterPaint } from '../../core/ui/after-paint';
import { inPieces, type Pieces } from '../../core/ui/in-pieces';
import { textNodesUnder } from '../html/text-nodes';
import { unitPattern } from './units';

const tornApart = new RegExp(`(?<=[0-9]) (?=${unitPattern})|(?<=[<>≤≥±~≈]) (?=[0-9])`, 'gi');
/** No screen holds more pieces of text. */
const textsOfScreen = 200;

/**
 * Lets no line of an article end between a number and its unit or sign: the blank between them becomes one that does not
 * break. The text stays whole, since marks and translations are found by it.
 */
export function keepMeasuresOnLine(article: Element): void {
  const texts = document.createTreeWalker(article, NodeFilter.SHOW_TEXT);
  for (let count = 0; count < textsOfScreen && texts.nextNode(); count++) joinMeasures(texts.currentNode as Text);
  void afterPaint().then(() => inPieces(joinAll(article), () => article.isConnected));
}

function* joinAll(article: Element): Pieces<void> {
  for (const text of textNodesUnder(article, 'script, style')) {
    joinMeasures(text);
    yield;
  }
}

/** Sign by sign, so that a selection in the text keeps its ends. */
function joinMeasures(text: Text): void {
  for (const { index } of text.data.matchAll(tornApart)) text.replaceData(index, 1, '\u00a0');
}
