import { textNodesUnder, wrapTextPiece } from '../html/text-nodes';
import { countColumns, releaseWidths } from '../tables/table-markup';

/** From so many columns on, long words in all of them do not fit beside each other. */
const manyColumns = 6;
/** Addresses with a number in them are not kept whole. */
const withDigit = /\S{0,12}\p{Nd}\S{0,12}/gu;

/**
 * Lets the columns of a table share the page's width instead of the publisher's. Where they are many, long words may break;
 * numbers never do, and no column lies outside the paper.
 */
export function fitColumns(table: HTMLTableElement, areMany = countColumns(table) >= manyColumns): void {
  releaseWidths(table);
  if (!areMany) return;
  table.classList.add('pdf-many-columns');
  for (const node of textNodesUnder(table, '.pdf-number, svg, math')) {
    for (const { 0: text, index } of [...node.data.matchAll(withDigit)].reverse()) {
      const number = table.ownerDocument.createElement('span');
      number.className = 'pdf-number';
      wrapTextPiece({ node, startOffset: index, endOffset: index + text.length }, number);
    }
  }
}
