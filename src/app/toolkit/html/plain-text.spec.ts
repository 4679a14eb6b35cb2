/*
 * Holds three ways to plain text to the same result: a string read at once, a long string read in
 * pieces, and a range over nodes. The second table then takes the text of a part only, selected in
 * the page by two words written as "from..to".
 */
import { atOnce } from '../../core/ui/in-pieces';
import { htmlToPlainText, longPlainText, plainTextOf } from './plain-text';
import { placedTextCases, plainTextCases } from './plain-text.cases';

it.each([...plainTextCases, ...placedTextCases])('plain text of %s', (_, html, text) => {
  expect(htmlToPlainText(html)).toBe(text);
  expect(atOnce(longPlainText(html))).toBe(text);
  // This element is never attached to the page, so `nameOf` goes by the markup and not by computed
  // styles.
  const shown = document.createElement('div');
  shown.innerHTML = html;
  const whole = document.createRange();
  whole.selectNodeContents(shown);
  expect(plainTextOf(whole)).toBe(text);
});

it.each<[string, string, string, string]>([
  ['from cell to cell', '<table><tr><td>Apixaban 5</td><td>10</td><td>x</td></tr></table>', '5..10', '5 | 10'],
  ['within a cell', '<table><tr><td>one two</td><td>x</td></tr></table>', 'one..two', 'one two'],
  ['from line to line', '<p>on day 1</p><p>2 tablets</p>', 'day..2', 'day 1\n2'],
  ['across a sign that is a picture', '<p>eGFR <img class="inline-graphic" alt="≥"> 30</p>', 'eGFR..30', 'eGFR ≥ 30'],
  ['across a closed dialog', '<p>on day 1</p><p hidden>5</p><p>2 tablets</p>', 'day..2', 'day 1\n2'],
  ['into a power', '<p>50 × 10<sup>9</sup>/L</p>', '50..9', '50 × 10^9'],
])('plain text of a selection %s', (_, html, ends, text) => {
  document.body.innerHTML = html;
  const [from, to] = ends.split('..');
  const range = document.createRange();
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  for (let node = texts.nextNode() as Text | null; node; node = texts.nextNode() as Text | null) {
    // `setStart` behind the old end pulls the end along, so the range stays collapsed until `to`
    // is found. For "day..2" it runs from offset 3 of "on day 1" to offset 1 of "2 tablets".
    if (range.collapsed && node.data.includes(from)) range.setStart(node, node.data.indexOf(from));
    if (node.data.includes(to)) range.setEnd(node, node.data.indexOf(to) + to.length);
  }
  expect(plainTextOf(range)).toBe(text);
});
