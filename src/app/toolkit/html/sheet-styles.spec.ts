import { htmlToPlainText } from './plain-text';
import { prepareContentHtml } from './prepare';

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
    'nothing else, and nothing that the words say themselves',
    '<style>p { display: none } b { margin-left: 1px; vertical-align: super } @media print { b { display: none } }</style><p>1<b style="vertical-align:baseline">0</b></p>',
    '10',
    '<p>1<b style="vertical-align:baseline">0</b></p>',
  ],
])('what a sheet of the article tells of its words stays without it: %s', (_, html, text, prepared) => {
  expect(htmlToPlainText(html)).toBe(text);
  expect(prepareContentHtml(html)).toBe(prepared);
  expect(prepareContentHtml(prepared)).toBe(prepared);
});
