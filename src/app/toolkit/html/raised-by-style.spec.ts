import { htmlToPlainText } from './plain-text';
import { sanitiseHtml } from './sanitise';

it.each([
  ['10<font style="position:relative;top:-4.0pt">6</font>/L', '10^6/L'],
  ['10<span style="vertical-align:super"><sup>6</sup></span>', '10^6'],
  ['5 mg/m<span class="superscript">2</span>, H<i style="position: relative; bottom: -3px">2</i>O', '5 mg/m², H2O'],
  ['5 mg<a href="#n" style="vertical-align: super">1</a>', '5 mg [1]'],
  ['<b class="sub">Adults 5 mg</b>, <span style="position: relative">10</span>', 'Adults 5 mg, 10'],
  ['<table><td style="vertical-align: sub">5 mg</table>', '5 mg'],
  [
    '<span class="katex"><span class="katex-mathml"><math><mn>5</mn></math></span><span aria-hidden="true">5</span></span> mg',
    '5 mg',
  ],
])('what stands high, low or twice by the publisher’s styles: %s', (html, text) => {
  expect(htmlToPlainText(html)).toBe(text);
  const clean = sanitiseHtml(html);
  expect(htmlToPlainText(clean)).toBe(text);
  expect(sanitiseHtml(clean)).toBe(clean);
});
