/*
 * Checks that a blank is written where only styles kept two texts apart, and not between parts of
 * one word or number. Pages go through prepareContentHtml, and the result is compared as plain
 * text, as HTML and with the gaps taken out again. The first table holds layouts that need a
 * blank, the second those that must come back unchanged; the last test covers highlights stored
 * without the blank.
 */
import { restoreHighlights } from '../highlights/highlight-engine';
import { withoutGaps } from './layout-gaps';
import { htmlToPlainText } from './plain-text';
import { prepareContentHtml } from './prepare';

const box = (style: string) => `style="display: inline-block; ${style}"`;

// In "two small spaces", 2px behind "1" and 2px before "5 mg" are 0.125 em each: together 0.25,
// above the least room of 0.16, though neither would do alone.
describe('where only the layout of the page kept texts apart', () => {
  it.each([
    ['a numbered step', `<p><span ${box('width: 2em')}>1.</span>5 mg/kg</p>`, '1. 5 mg/kg'],
    ['a Persian one', `<p dir="rtl"><span ${box('width: 2em')}>۱.</span>۵ میلی‌گرم</p>`, '۱. ۵ میلی‌گرم'],
    ['items of a row', '<div style="display: flex"><span>2</span><span>5 mg/kg</span></div>', '2 5 mg/kg'],
    [
      'a grid, row by row',
      '<div style="display: grid; grid-template-columns: auto minmax(0, 40px)"><i>Age</i> <b>2</b> <i>Stroke</i> <b>1</b></div>',
      'Age | 2\nStroke | 1',
    ],
    ['a margin', '<p>Day 1<b><i style="margin-left: 5%">2 tablets</i></b></p>', 'Day 1 2 tablets'],
    ['two small spaces', '<p><b style="padding: 0 2px">1</b><b style="padding: 0 2px">5 mg</b></p>', '1 5 mg'],
    ['an empty box', `<p>Day 1<span ${box('width: 36pt')}></span>2 tablets</p>`, 'Day 1 2 tablets'],
    ['a picture of nothing', '<p>Step 1<img width="20" height="1">5 mg</p>', 'Step 1 5 mg'],
    ['a hidden word', '<p>Day 1<b style="visibility: hidden">, 8</b>5 tablets</p>', 'Day 1 5 tablets'],
    ['a movement', '<p>Step 1<b style="transform: translateX(12px)">5 mg</b></p>', 'Step 1 5 mg'],
    ['boxes in a line from the right', `<p dir="rtl"><b style="display: inline-block">۱</b>۵ میلی‌گرم</p>`, '۱ ۵ میلی‌گرم'],
    ['a frame', '<p>Grade <b style="border: 1px solid">2</b>5 mg</p>', 'Grade 2 5 mg'],
    [
      'columns whose blanks have no size',
      `<div style="font-size: 0"><div ${box('width: 50%; font-size: 14px')}>Max 1</div>\n<div ${box('width: 50%; font-size: 14px')}>0.5 mg</div></div>`,
      'Max 1 0.5 mg',
    ],
  ])('a blank does: %s', (_, html, text) => {
    const prepared = prepareContentHtml(html);
    expect([htmlToPlainText(html), htmlToPlainText(prepared)]).toEqual([text, text]);
    // A second pass has to recognise the gaps of the first and add none.
    expect(prepareContentHtml(prepared)).toBe(prepared);
    // Translations were stored under this.
    expect(withoutGaps(prepared)).toBe(html);
  });

  // The result must equal the input to the letter. A margin of 0.15 em before "000" is below the
  // 0.2 asked before three digits. "0." in a row of items begins 0.5 and numbers no entry. The 4px
  // before a power would be room enough, but text in sup or sub gets no blank.
  it.each([
    ['a box as wide as its number', `<p>1<span ${box('width: 0.56em')}>0</span>0 mg</p>`],
    ['the fine space of a printer', '<p>10<span style="margin-left: 0.15em">000</span> IU</p>'],
    ['a frame that was taken away', '<p>1<b style="border: 0 solid">0</b> mg</p>'],
    ['letters that are all spaced', '<p><b style="letter-spacing: 4px">12</b><b style="letter-spacing: 4px">50</b> IU</p>'],
    ['a number in items', '<div style="display: flex"><b>0.</b><b>5 mg</b></div>'],
    ['a power', '<p>10<sup style="margin-left: 4px">9</sup>/L</p>'],
    ['a large first letter', `<p><span ${box('font-size: 3em; padding-right: 6px')}>G</span>ive 5 mg</p>`],
    ['a unit', `<p><span ${box('font-weight: 600')}>5</span><span ${box('font-weight: 600')}>mg</span></p>`],
    ['signs', '<p>(<b style="padding: 0 5px">5</b>), then 10</p>'],
    ['lines', '<p style="margin-left: 20px">1</p><p style="margin-left: 20px">5 mg</p>'],
  ])('nothing comes between what belongs together: %s', (_, html) => expect(prepareContentHtml(html)).toBe(html));
});

it('short highlights that were made before there was a blank are still found', () => {
  const article = document.createElement('div');
  article.innerHTML = prepareContentHtml(`<p><span ${box('width: 2em')}>2</span>5 mg</p>`);
  // The stored text runs from 2 straight to 5, while the article now has a blank there. Three
  // marks are expected, since the gap is a text node of its own between the two.
  restoreHighlights(article, [{ highlightedText: '25', colour: 'yellow' }]);
  expect([...article.querySelectorAll('mark')].map(({ textContent }) => textContent)).toEqual(['2', ' ', '5']);
});
