/*
 * Checks how two editions of a text are compared and shown, and how the date of an edition is read
 * and named. The comparison is tested through its segments, written as short signed strings, and
 * through the HTML made from them.
 */
import { diffVersionTexts, renderInlineDiffHtml, type VersionDiffSegment } from './version-diff';
import { editionMonth, formatVersionLabel } from './version-label';

const signs = { equal: '=', delete: '-', insert: '+' };
const short = (segments: VersionDiffSegment[]) => segments.map(({ type, text }) => signs[type] + text);
/**
 * Leaving out the insertions gives the older text, leaving out the deletions the newer one.
 */
const rebuilt = (segments: VersionDiffSegment[], left: string) =>
  segments.map(({ type, text }) => (type === left ? '' : text)).join('');

describe('comparing two editions', () => {
  // Blanks are parts of their own, so two replaced words in a row stay two changes with an equal
  // blank between them. Persian is compared by letters, so "درمانگر" shows only its last two as
  // new.
  it.each<[string, string | undefined, string | undefined, string[]]>([
    ['a replaced word', 'Give low dose daily', 'Give high dose daily', ['=Give ', '-low', '+high', '= dose daily']],
    ['two replaced words in a row', 'a b; c', 'x y; c', ['-a', '+x', '= ', '-b', '+y', '=; c']],
    ['a Persian word, letter by letter', 'درمان', 'درمانگر', ['=درمان', '+گر']],
    ['white space of every kind', 'one \n two\u00a0\r\n\n three', 'one two three ', ['=one two three']],
    ['half-spaces', 'می‌شود', 'میشود', ['=میشود']],
    ['a new text', undefined, 'one', ['+one']],
    ['nothing', ' \n', undefined, []],
  ])('shows %s', (_, older, newer, expected) => {
    expect(short(diffVersionTexts(older, newer))).toEqual(expected);
  });

  it('answers soon for long texts with thousands of changes, and still names each changed word', () => {
    const older = Array.from({ length: 6000 }, (_, index) => `Give drug${index} at ${index} mg each day.`);
    // Every fourth sentence changes, 1500 in all. Each costs a deletion and an insertion, and
    // these 3000 steps exceed the limit of 2000, so the comparison goes by the unchanged sentences
    // between them.
    const newer = older.map((sentence, index) => (index % 4 ? sentence : sentence.replace('each day', 'each night')));
    const begin = performance.now();
    const segments = diffVersionTexts(older.join(' '), newer.join(' '));
    expect(performance.now() - begin).toBeLessThan(5000);
    // Compared outside `toBe`, so that a failure does not print the whole text.
    expect(rebuilt(segments, 'insert') === older.join(' ')).toBe(true);
    expect(rebuilt(segments, 'delete') === newer.join(' ')).toBe(true);
    // On this way words are compared together with their stops, hence "day." and not "day".
    expect(
      short(segments)
        .slice(1, 3)
        .map((text) => text.slice(0, 20)),
    ).toEqual(['-day.', '+night.']);
  });

  it('writes text, not tags', () => {
    // The 5 is equal in both texts, so "<" is deleted alone and stands escaped in a span of its
    // own.
    const html = renderInlineDiffHtml(diffVersionTexts('if <5 mg', 'if "5" mg'));
    expect(html).toMatch(/^<div class="content-diff__inline"><span class="content-diff__equal">if <\/span>/);
    expect(html).toContain('<span class="content-diff__delete">&lt;</span>');
    // An empty list counts as no difference too, since `every` is true for it.
    for (const same of [[], diffVersionTexts('a', 'a')]) {
      expect(renderInlineDiffHtml(same)).toMatch(/^<p class="content-diff__empty">تفاوتی .*<\/p>$/);
    }
  });
});

// A fraction is dropped. A number whose month is not 1 to 12 is shown as it stands, and what is no
// number gets the Persian word for "unknown".
it.each([
  [202405, 'May 2024'],
  ['202412', 'December 2024'],
  [202405.7, 'May 2024'],
  [202413, '202413'],
  [202400, '202400'],
  [20245, '20245'],
  ['', '0'],
  ['new', 'نامشخص'],
  [undefined, 'نامشخص'],
])('edition %s is called %s', (version, expected) => {
  expect(formatVersionLabel(version)).toBe(expected);
});

// A day behind the month is dropped. A year alone, a month 13 and nine digits in a row give null.
it.each([
  ['uptodate_202506', 202506],
  ['UTD-20250612', 202506],
  [20240601, 202406],
  [202412, 202412],
  ['UTD_2024', null],
  ['book_202513', null],
  ['120250612', null],
  [null, null],
])('%s is of the month %s', (dated, month) => expect(editionMonth(dated)).toBe(month));
