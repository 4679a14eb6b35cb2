/*
 * Checks how an outline's headings become Persian: which ones are known without asking, which
 * texts are handed out for translation, and which answers are let back in. The cases go from
 * single labels, through a whole list in HTML, to the reading of a numbered reply.
 */
import { lookupOutlineLabel, outlineLabelByWords } from './outline-labels';
import { parseNumberedLines } from './outline-prompts';
import { acceptedLabel, extractOutlineTexts } from './outline-texts';

// The last row guards against inherited names: "constructor" exists on every plain object, yet it
// must give null like any unknown word.
it.each([
  ['Fig. 12b', 'شکل ۱۲b'],
  ['TABLE 3', 'جدول ۳'],
  ['Fungi –', 'قارچ‌ها -'],
  ['Warfarin', null],
  ['constructor', null],
])('knows the heading %s as %s', (label, expected) => {
  expect(lookupOutlineLabel(label)).toBe(expected);
});

it.each([
  ['Mechanisms of response:', 'مکانیسم‌ها پاسخ :'],
  ['Warfarin -', null],
])('puts %s together as %s', (label, expected) => {
  expect(outlineLabelByWords(label)).toBe(expected);
});

it('translates headings, and leaves those in English that nobody can translate', () => {
  const outline = extractOutlineTexts('<ul><li><a> Summary </a></li><li>Warfarin</li><li>How long to treat</li><li>12</li></ul>');
  expect(outline.texts).toEqual(['Summary', 'Warfarin', 'How long to treat']);
  // Answers are matched to the texts by position. The empty first one still ends as خلاصه, while
  // 12 was never handed out and stays as it is.
  const html = outline.finish(['', 'Warfarin', 'طول درمان'], true);
  expect(html).toBe('<ul><li><a> خلاصه </a></li><li>Warfarin</li><li>طول درمان</li><li>12</li></ul>');
  expect(outline.remainingEnglishCount()).toBe(1);
});

// A changed amount, 2.5 become 25, empties the answer; a wrong figure number is put right from the
// label instead.
it.each([
  ['Apixaban 2.5 mg', '۲۵ میلی‌گرم آپیکسابان', ''],
  ['Apixaban 2.5 mg', 'آپیکسابان ۲٫۵ میلی‌گرم', 'آپیکسابان ۲٫۵ میلی‌گرم'],
  ['Figure 2', 'شکل ۳', 'شکل ۲'],
])('takes for "%s" from "%s": "%s"', (label, answer, expected) => {
  expect(acceptedLabel(label, answer)).toBe(expected);
});

// Three answers are expected each time. Four unnumbered lines could be shifted by one, so all are
// dropped, and "1.5 mg/kg" must not be read as item 1.
it.each([
  ['by numbers in any order', '2. B\r\n**1) A**\n0. none', ['A', 'B', '']],
  ['by Persian numbers, beside an explanation', 'ترجمه‌ها:\n۲. ب\n۳- پ', ['', 'ب', 'پ']],
  ['line by line without numbers', 'الف\n\nب', ['الف', 'ب', '']],
  ['line by line when amounts begin them', '1.5 mg/kg\n۲-۴ میلی‌گرم\n1:1000', ['1.5 mg/kg', '۲-۴ میلی‌گرم', '1:1000']],
  ['not at all when it may be out of step', 'این هم ترجمه\nالف\nب\nپ', ['', '', '']],
])('reads an answer %s', (_name, reply, expected) => {
  expect(parseNumberedLines(reply, 3)).toEqual(expected);
});
