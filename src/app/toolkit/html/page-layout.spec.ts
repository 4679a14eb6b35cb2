/*
 * Runs small pieces of HTML through releasePageLayout and compares the whole markup that comes
 * out, so an unwanted change to a word, tag or attribute fails as well as a wrong style. A style
 * that is rewritten comes back as the browser's style object spells it, with a semicolon at the
 * end, while one left alone keeps its spelling. An emptied style stays behind as style="".
 */
import { releasePageLayout } from './page-layout';

const released = (html: string) => {
  const page = document.createElement('div');
  page.innerHTML = html;
  releasePageLayout(page);
  return page.innerHTML;
};

// An indent to the left survives only if the space beside it, in the same unit, makes room: 20px
// of padding covers -20px, but a margin of 50% counts as nothing against -2em, so both go.
it.each([
  ['height: 20px; width: 900px; overflow: hidden; font-weight: 700', 'font-weight: 700;'],
  ['position: absolute; top: 0; left: 10px; margin: -5px auto', 'margin-right: auto; margin-left: auto;'],
  ['text-transform: uppercase; font-variant: small-caps; letter-spacing: -2px', ''],
  ['clip-path: inset(0px 20px 0px 0px); line-height: 0', ''],
  ['clip: rect(1.5em, 1000em, 2.6em, -999em); position: absolute', ''],
  ['margin-left: 300px', 'margin-left: min(300px, 3em, 10vw);'],
  ['margin-left: 50%; text-indent: -2em', ''],
  ['padding-left: 20px; text-indent: -20px', 'padding-left: min(20px, 3em, 10vw); text-indent: max(-20px, -3em, -10vw);'],
  ['font-family: Times; font-size: 10pt', 'font-size: calc(10pt * var(--article-font-scale, 1));'],
  ['display: flex; line-height: 8px; white-space: pre', 'white-space: pre-wrap;'],
])('frees a box of text from "%s"', (style, left) => {
  expect(released(`<div style="${style}">5 mg</div>`)).toBe(`<div style="${left}">5 mg</div>`);
});

// If these styles were released, the sort key would show and the dose would read "001015 mg/kg".
it.each([
  'display: none',
  'visibility: hidden; width: 9px',
  'position: absolute; left: -9999px',
  'text-indent: -999em',
  'height: 1px; width: 1px; overflow: hidden',
  'max-height: 0px; overflow: hidden',
  'max-width: 0px; overflow: hidden',
  'clip: rect(0px, 0px, 0px, 0px); position: absolute',
  'clip-path: inset(50%)',
  'font-size: 0px',
])('leaves hidden what "%s" hides, as sort keys are', (style) => {
  const html = `<td><span style="${style}">0010</span>15 mg/kg</td>`;
  // The parser drops a cell that stands outside a table, so the expected markup goes without its
  // tags too.
  expect(released(html)).toBe(html.replace(/<\/?td>/g, ''));
});

it.each([
  ['a picture', '<img style="width: 20px; height: 9px;">'],
  ['a drawing', '<svg style="height: 9px;"><text style="letter-spacing: -1px;">5 mg</text></svg>'],
  ['a measure on one line', '<span style="white-space: nowrap;">5 mg</span>'],
])('leaves %s as it is', (_name, html) => expect(released(html)).toBe(html));

// These links have no style of their own, so length alone decides: "Table 3" has 7 letters and
// blanks, the other 41, and the limit is 20.
it('lets links wrap that are longer than a line', () => {
  const long = 'figure 1, the chart of doses by clearance';
  expect(released(`<a class="graphic">Table 3</a> <a class="graphic">${long}</a>`)).toBe(
    `<a class="graphic">Table 3</a> <a class="graphic" style="white-space: normal;">${long}</a>`,
  );
});

// A floated "G" joins its word again, but a floated "5" gets a line of its own, or it would read
// "510 mg".
it.each([
  [
    '<nobr>a line of which the end holds 5 mg</nobr>',
    '<nobr style="white-space: normal;">a line of which the end holds 5 mg</nobr>',
  ],
  ['<font size="1">5 mg</font><font size="+2">Doses</font>', '<font>5 mg</font><font style="font-size: 1.2em;">Doses</font>'],
  ['<span style="float: left">G</span>ive', '<span style="">G</span>ive'],
  ['<span style="float: left">5</span>10 mg', '<span style="display: block;">5</span>10 mg'],
])('lets old pages flow like others: %s', (html, shown) => expect(released(html)).toBe(shown));

// A font size of 0 goes only where the paragraph's own text is blank; with " mg" in it, that text
// would appear.
it.each([
  ['<sup style="vertical-align: baseline; position: relative; top: -0.5em;">9</sup>', '<sup style="">9</sup>'],
  [
    '<span style="display: inline-block;"><b style="display: block;">1</b><b style="display: block;">2</b></span>',
    '<span style="display: inline-block; vertical-align: middle; line-height: 1.3; text-align: center;">' +
      '<b style="display: block;">1</b><b style="display: block;">2</b></span>',
  ],
  ['<div style="display: inline-block; width: 45%">Adults<br>1 g</div>', '<div style="display: block;">Adults<br>1 g</div>'],
  [
    '<p style="font-size: 0"><b style="font-size: 1em;">5</b> mg</p>',
    '<p style="font-size: 0"><b style="font-size: 1em;">5</b> mg</p>',
  ],
  ['<p style="font-size: 0"> <b style="font-size: 1em;">5</b></p>', '<p style=""> <b style="font-size: 1em;">5</b></p>'],
])('what stands high, above each other or side by side stays so: %s', (html, shown) => expect(released(html)).toBe(shown));

// Without a third value, the markup must come back unchanged.
it.each([
  ['a number whole that lies in boxes', '<p>1<b style="margin: 0 1px">,</b>250 mg</p>', '<p>1<b style="">,</b>250 mg</p>'],
  ['what shows within hidden words', '<i style="visibility: hidden">9 <b style="visibility: visible;">5</b></i>', undefined],
])('keeps %s', (_, html, shown = html) => expect(released(html)).toBe(shown));

// Other boxes lose their width; this one has no text and holds a picture.
it('keeps the width of a picture’s box within the page', () => {
  expect(released('<div style="width: 900px; height: 2px"><img></div>')).toBe(
    '<div style="width: min(900px, 100%);"><img></div>',
  );
});
