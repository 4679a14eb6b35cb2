/*
 * Checks that text raised or lowered by style or class reads as a power, an index or an isotope,
 * while doses and subtitles with the same styling stay plain. Each case is read both raw and
 * sanitised.
 */
import { htmlToPlainText } from './plain-text';
import { sanitiseHtml } from './sanitise';

// A shift of .4em lies between the limits 0.14 and 0.8 and gives 10^6. "5 mg" stays plain because
// a unit follows its digit, and "131" is raised because a capital letter follows it.
it.each([
  ['10<font style="position:relative;top:-4.0pt">6</font>/L', '10^6/L'],
  ['10<b style="display:inline-block;transform:translateY(-.4em);font-size:.7em">6</b>', '10^6'],
  ['10<span style="vertical-align:super"><sup>6</sup></span>', '10^6'],
  ['5 mg/m<span class="superscript">2</span>, H<i style="position: relative; bottom: -3px">2</i>O', '5 mg/m², H2O'],
  ['5 mg<a href="#n" style="vertical-align: super">1</a>', '5 mg [1]'],
  ['<b class="sub">Adults 5 mg</b>, <span style="position: relative">10</span>', 'Adults 5 mg, 10'],
  ['Give <b style="position: relative; top: 1px">10</b> mg, 10<i style="position:relative;top:-1px">mg</i>', 'Give 10 mg, 10mg'],
  ['Give <b class="sub">10</b> mg, <b class="sup">5 mg</b>, <b class="sup">131</b>I', 'Give 10 mg, 5 mg, ¹³¹I'],
  ['10<small style="vertical-align: text-top">9</small>/L, 10<b style="vertical-align: 4pt">6</b>/L', '10^9/L, 10^6/L'],
  ['<b>1</b><small style="vertical-align: top">.5</small> mg', '1.5 mg'],
  ['<table><td style="vertical-align: sub">5 mg</table>', '5 mg'],
  [
    '<span class="katex"><span class="katex-mathml"><math><mn>5</mn></math></span><span aria-hidden="true">5</span></span> mg',
    '5 mg',
  ],
])('what stands high, low or twice by the publisher’s styles: %s', (html, text) => {
  expect(htmlToPlainText(html)).toBe(text);
  const clean = sanitiseHtml(html);
  expect(htmlToPlainText(clean)).toBe(text);
  // Cleaning again must not wrap raised text a second time.
  expect(sanitiseHtml(clean)).toBe(clean);
});
