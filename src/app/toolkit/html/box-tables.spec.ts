/*
 * Builds rows and columns out of styled or named elements and checks which of them become a table.
 * The first group has to turn into exactly one table without losing a letter, and to read as lines
 * with cells apart. The second holds near misses, which have to stay as they were, down to the
 * markup. Small helpers put both together from the same two rows, so that a case differs from a
 * real table in little more than its one obstacle.
 */
import { writeBoxTables } from './box-tables';
import { htmlToPlainText } from './plain-text';

/**
 * The empty cell is the point: if it were dropped, the dose for children would move under the
 * adults.
 */
const rows = [
  ['Drug', 'Adults', 'Children'],
  ['Cefepime', '', '50 mg/kg'],
];
const box = (style: string, content: string) => `<div style="${style}">${content}</div>`;
/**
 * Without cells of its own it takes all six in one run, as a grid has them, with no element around
 * a row.
 */
const allBoxes = (style: string, cells = rows.flat()) => cells.map((cell) => box(style, cell)).join('');
const inRows = (row: string, cell: string) => rows.map((cells) => box(row, allBoxes(cell, cells))).join('\n');
const grid = (columns: string, content: string) => box(`display: grid; grid-template-columns: ${columns}`, content);
/**
 * Kept as a list, so that a case can put something between the rows.
 */
const inRoles = rows.map((cells) => `<div role="row">${cells.map((cell) => `<i role="cell">${cell}</i>`).join('')}</div>`);
const table = 'Drug | Adults | Children\nCefepime | | 50 mg/kg';

// A cell with the hidden attribute takes no column, while one that is only invisible keeps its
// column and reads as empty: "IV | | 2 g". A cell set to column 2 leaves column 1 blank, hence "|
// 1 g".
it.each([
  ['that calls itself one', box('display: table', inRows('display: table-row', 'display: table-cell')), table],
  ['by the roles of its parts', `<div role="table">${inRoles.join('')}</div>`, table],
  ['of flexible rows', inRows('display: flex', 'flex: 1'), table],
  ['of boxes in lines', inRows('', 'display: inline-block; width: 33%'), table],
  ['of a grid', grid('repeat(3, 1fr)', allBoxes('')), table],
  [
    'with a heading over its columns, and an empty place',
    grid('1fr 1fr', '<h4 style="grid-column: 1 / -1">Adults</h4><i>IV</i><i>2 g</i><i style="grid-column: 2">1 g</i>'),
    'Adults\nIV | 2 g\n| 1 g',
  ],
  [
    'in which one cell is left out and another only unseen',
    grid('1fr 1fr 1fr', '<i>IV</i><i hidden>9 g</i><i style="visibility: hidden">8 g</i><i>2 g</i><i>PO</i><i>1 g</i><i>3 g</i>'),
    'IV | | 2 g\nPO | 1 g | 3 g',
  ],
])('a table %s keeps each dose in its row and column', (_, html, text) => {
  const page = document.createElement('div');
  page.innerHTML = html;
  const words = page.textContent.replace(/\s/g, '');
  writeBoxTables(page);
  expect(page.querySelectorAll('table')).toHaveLength(1);
  // Hidden words count here too: they may not be seen, but they must not get lost.
  expect(page.textContent.replace(/\s/g, '')).toBe(words);
  expect(htmlToPlainText(html)).toBe(text);
});

const four = '<i>A</i><i>2 g</i><i>B</i><i>1 g</i>';
// Each case fails on one condition. "1." and "2." have no letters, so their rows pass for a list;
// "Adults. " fifty times is 399 letters when trimmed, over the limit of 300; "or" ends the run of
// rows after the first, and one row makes no table. The bare " 1" beside a box is no element, so
// its line is no row.
it.each([
  ['the numbers of steps', grid('2em 1fr', allBoxes('', ['1.', 'Give 5 mg', '2.', 'Give 10 mg']))],
  ['parts of a page', inRows('display: flex', 'flex: 1').replace('Adults', 'Adults. '.repeat(50))],
  ['rows with words between them', inRows('display: flex', 'flex: 1').replace('\n', 'or')],
  ['rows with a picture between them', `<div role="table">${inRoles.join('<img src="a.png">')}</div>`],
  ['boxes that may wrap', inRows('display: flex; flex-wrap: wrap', 'flex: 1')],
  ['boxes in another order', inRows('display: flex', 'flex: 1').replace('flex: 1', 'order: 2')],
  ['a grid that fills its columns first', grid('1fr 1fr; grid-auto-flow: column', four)],
  ['a grid with rows of its own', grid('1fr 1fr', four.replace('<i>', '<i style="grid-row: 2">'))],
  ['floating boxes, of which an empty one takes no place', inRows('', 'display: inline-block; float: left; width: 33%')],
  ['lines in grids', inRows('display: grid', 'display: inline-block; width: 33%')],
  ['a grid of whole rows', grid('1fr 1fr', `<p style="display: contents">${four}</p>`.repeat(4))],
  ['words in a line', box('', `${box('display: inline-block; width: 3em', 'Day')} 1`).repeat(2)],
  ['a grid as wide as the page', grid('repeat(auto-fit, 9em)', four)],
])('makes no table of %s', (_, html) => {
  const page = document.createElement('div');
  page.innerHTML = html;
  writeBoxTables(page);
  // Compared as text, so a case has to be written just as the browser writes markup out again.
  expect(page.innerHTML).toBe(html);
});
