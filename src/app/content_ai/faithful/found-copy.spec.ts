/*
 * Joins Persian renderings of an English source's blocks, most of them altered in some way, and
 * compares the verdict of judgeCopy. Here "whole" goes with a copy that says the same,
 * "unfinished" with a block left in English or a dose the source lacks, "wrong" with a lost table
 * or doses that moved.
 */
import { judgeCopy, type CopyVerdict } from './found-copy';

const english =
  '<p>Give 5 mg of apixaban twice daily.</p><p>Do not give it with ketoconazole.</p>' +
  '<table><tbody><tr><td>Start</td><td>5 mg twice daily</td></tr><tr><td>Then</td><td>2.5 mg</td></tr></tbody></table>';
const first = '<p>روزی دو بار ۵ میلی‌گرم آپیکسابان بدهید.</p>';
const warning = '<p>آن را با کتوکونازول ندهید.</p>';
const table =
  '<table><tbody><tr><td>آغاز</td><td>۵ میلی‌گرم دو بار در روز</td></tr><tr><td>سپس</td><td>۲٫۵ میلی‌گرم</td></tr></tbody></table>';

// The doses that changed places run 2.5, 5, 5 instead of 5, 5, 2.5: each number occurs as often as
// before, so only position gives the error away.
it.each<[string, string, CopyVerdict]>([
  ['a faithful copy', first + warning + table, 'whole'],
  ['another dose', first.replace('۵', '۱۰') + warning + table, 'unfinished'],
  ['doses that changed their places', first.replace('۵', '۲٫۵') + warning + table.replace('۲٫۵', '۵'), 'wrong'],
  ['a missing table', first + warning, 'wrong'],
  ['a warning in English', english.replace(/<p>Give.*?<\/p>/, first).replace(/<table.*/, table), 'unfinished'],
  ['a table in English', first + warning + english.slice(english.indexOf('<table')), 'unfinished'],
  ['the paragraphs in one', `<p>${(first + warning).replace(/<[^>]+>/g, ' ')}</p>${table}`, 'whole'],
])('judges %s', async (_name, copy, verdict) => {
  expect((await judgeCopy(english, copy)).verdict).toBe(verdict);
});

it('shows a line in English that says something else, and keeps its links', async () => {
  const source = '<p>Give <a>5 mg</a> of apixaban twice daily.</p><p>Do not give it with ketoconazole.</p>';
  const copy = (dose: string) => `<p>روزی دو بار <a>${dose}</a> آپیکسابان بدهید.</p>${warning}`;
  expect(await judgeCopy(source, copy('۵ میلی‌گرم'))).toEqual({ verdict: 'whole', html: copy('۵ میلی‌گرم') });
  // Only the paragraph with 50 for 5 returns to its source, link included; the warning stays
  // Persian.
  const html = `<p>Give <a>5 mg</a> of apixaban twice daily.</p>${warning}`;
  expect(await judgeCopy(source, copy('۵۰ میلی‌گرم'))).toEqual({ verdict: 'unfinished', html });
});
