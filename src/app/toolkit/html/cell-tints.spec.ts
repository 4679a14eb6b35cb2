/*
 * Checks how background colours of table cells turn into a small set of named tints, and how long
 * these last. Single colours go straight to nearestTint. One sample table then runs through both
 * preparations, loses its tints again for the text by which translations are found, and hands them
 * to a translated copy with the same cells.
 */
import { nearestTint, takeCellTints, withoutCellTints } from './cell-tints';
import { prepareContentHtml, sanitizeGraphicHtml } from './prepare';
import { readHtml } from './read-html';

const tintsOf = (html: string) =>
  [...readHtml(html).querySelectorAll('td, th')].map((cell) => cell.getAttribute('data-cell-tint'));

// Colours are parted at blanks, so one with commas must be written without any.
it.each([
  ['red', '#f00 #ffc7ce rgb(248,105,107) FF0000 hsl(350,80%,80%) rgba(255,0,0,.2)'],
  ['orange', 'orange #f4b084 #ffc000'],
  ['yellow', 'yellow #ffeb9c #ffff99'],
  ['green', 'green #c6efce #92d050 #63be7b'],
  ['blue', 'navy #bdd7ee #00b0f0'],
  ['purple', '#7030a0 #e4dfec'],
  ['grey', '#d9d9d9 black'],
  [null, 'white #fff #fafafa transparent inherit none rgba(255,0,0,0) red;x'],
])('%s is nearest to %s', (tint, colours) => {
  // The colour stands in the compared pair so that a failure names it.
  for (const colour of colours.split(' ')) expect([colour, nearestTint(colour)]).toEqual([colour, tint]);
});

describe('a table that says something by its colours', () => {
  const table =
    '<table><tbody><tr><th>Drug</th><th>Use</th></tr>' +
    '<tr bgcolor="#ffff99"><td style="background: #fff">A</td><td>caution</td></tr>' +
    '<tr style="background:#c6efce"><td>B</td><td style="width: 50%; background-color: #f00; color: #fff">never</td></tr></tbody></table>';
  // In document order, header cells first. The white cell gets yellow from its row, then its own
  // colour turns that into "none"; "never" goes from the row's green to its own red.
  const tints = [null, null, 'none', 'yellow', 'green', 'red'];

  it.each([
    ['article', prepareContentHtml],
    ['panel', sanitizeGraphicHtml],
  ])('keeps tints in an %s, however often it is prepared', (_name, prepare: (html: string) => string) => {
    const once = prepare(table);
    expect(tintsOf(once)).toEqual(tints);
    // The row keeps its bgcolor, so a second run meets it again. Without "none" on the white cell,
    // that run would paint it yellow.
    expect(prepare(once)).toBe(once);
  });

  it('is the same text as ever without them', () => {
    expect(withoutCellTints(prepareContentHtml(table))).toBe(
      '<table><tbody><tr><th>Drug</th><th>Use</th></tr><tr bgcolor="#ffff99"><td>A</td><td>caution</td></tr>' +
        '<tr><td>B</td><td style="width: 50%;">never</td></tr></tbody></table>',
    );
  });

  it('gives them to its translation, but not to a table with other cells', () => {
    const english = prepareContentHtml(table);
    const persian = withoutCellTints(english).replace('never', 'هرگز');
    expect(tintsOf(takeCellTints(persian, english))).toEqual(tints);
    // Rows of 2, 2 and 2 cells become 2, 1 and 2, so the shapes differ and the table takes no
    // tints.
    const shorter = persian.replace('<td>caution</td>', '');
    expect(takeCellTints(shorter, english)).toBe(shorter);
  });
});
