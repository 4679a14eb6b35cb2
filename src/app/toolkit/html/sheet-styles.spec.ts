/*
 * Checks that what an article's own style sheet tells of its words survives once the sheet is
 * gone. Each case goes through the plain text and the prepared HTML, which must agree on powers,
 * gaps and withdrawn words.
 */
import { htmlToPlainText } from './plain-text';
import { prepareContentHtml } from './prepare';

// Each case holds a name, the input, its plain text and its prepared HTML. With the weightier
// rules, `p .x` counts 101 and `.x` 100, so `display: none` is written last and the 0 goes. In the
// last case the element's own `baseline` beats `super` from the sheet.
it.each([
  [
    'powers',
    '<style>.c1 { vertical-align: baseline } .c2 { vertical-align: super }</style><p><b class="c1">10</b><b class="c1 c2">9</b>/L</p>',
    '10^9/L',
    '<p><b class="c1">10</b><b class="c1 c2"><sup>9</sup></b>/L</p>',
  ],
  [
    'former doses',
    '<style>.old { text-decoration: line-through } .gone { display: none }</style><p><i class="old">50</i> 5 mg<i class="gone">2009</i></p>',
    '5 mg',
    '<p><i class="old" style="text-decoration-line: line-through;">50</i> 5 mg<i class="gone" style="display: none;">2009</i></p>',
  ],
  [
    'numbers of steps',
    '<style>.label { display: inline-block; width: 2em }</style><p><b class="label">1.</b>5 mg</p>',
    '1. 5 mg',
    '<p><b class="label">1.</b><span class="layout-gap"> </span>5 mg</p>',
  ],
  [
    'what its weightier rules say',
    '<style>p .x { display: none } .x { display: inline } .y { display: none } @media print { .x { display: inline } }</style><p>5<b class="x">0</b> mg</p><p class="y">10</p>',
    '5 mg\n10',
    '<p>5<b class="x" style="display: none;">0</b> mg</p><p class="y">10</p>',
  ],
  [
    'rows and lines, by any selector',
    '<style>:is(.row, .x:not(p, :is(i, b))) { display: flex; gap: 9px } [title="a,b"] { display: block }</style><div class="row"><b>2</b><b>5 mg</b></div><p>1<i title="a,b">0</i></p>',
    '2 5 mg\n1\n0',
    '<div class="row"><b>2</b><b><span class="layout-gap"> </span>5 mg</b></div><p>1<i title="a,b" style="display: block;">0</i></p>',
  ],
  [
    'nothing else, and nothing that the words say themselves',
    '<style>p { display: none } b { margin-left: 1px; vertical-align: super } @media print { b { display: none } }</style><p>1<b style="vertical-align:baseline">0</b></p>',
    '10',
    '<p>1<b style="vertical-align:baseline">0</b></p>',
  ],
])('what a sheet of the article tells of its words stays without it: %s', (_, html, text, prepared) => {
  expect(htmlToPlainText(html)).toBe(text);
  expect(prepareContentHtml(html)).toBe(prepared);
  // Prepared HTML has no sheet left, so a second run must find the same meaning in the markup and
  // add no further `sup` or gap.
  expect(prepareContentHtml(prepared)).toBe(prepared);
});
