/*
 * Checks that letters set in fonts of signs become the signs themselves, in plain text and in
 * sanitised HTML alike.
 */
import { htmlToPlainText } from './plain-text';
import { sanitiseHtml } from './sanitise';

// `&#61549;` is U+F06D; less 0xF000 it is "m", which Symbol shows as "µ". "Give" has four letters
// in a row, so that text stays.
it.each([
  ['50 <font face="Symbol">m</font>g, K <font face=symbol>³</font> 5.5, <font face="Symbol">£</font>1', '50 µg, K ≥ 5.5, ≤1'],
  [`50 <span style='font-family:"Symbol";mso-char-type:symbol'><span style='mso-char-type:symbol'>m</span></span>g`, '50 µg'],
  ['50 <span style="font: 9pt Symbol">&#61549;</span>g', '50 µg'],
  ['<span style="font-family:Symbol">·<span style="font:7pt Arial">m </span></span>5 mg', '•m 5 mg'],
  ['Urea <span style="font-family:Wingdings">á</span>, pH <span style="font-family:Wingdings">â</span>', 'Urea ↑, pH ↓'],
  ['<p style="font-family:Symbol">Give 5 mg</p>', 'Give 5 mg'],
  ['<p style="font-family:\'Segoe UI Symbol\'">5 mg</p>', '5 mg'],
])('signs that were letters of a font of signs: %s', (html, text) => {
  expect(htmlToPlainText(html)).toBe(text);
  const clean = sanitiseHtml(html);
  expect(htmlToPlainText(clean)).toBe(text);
  // A second pass must not translate signs again.
  expect(sanitiseHtml(clean)).toBe(clean);
});
