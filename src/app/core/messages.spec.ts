/*
 * Checks how replies and errors from elsewhere are recognised by their wording, and that unknown
 * search groups fall back to "X".
 */
import { bookUpdatingMessage, bookUpdatingMessageFor, isBookUpdatingReply, isCorruptPackageError, uptodateGroupFor } from './messages';

describe('a book that is being rebuilt', () => {
  // A null in `shown` means the reply is about something else. A blank `persionError` trims to
  // nothing, so `customError` wins; an `error` that is an object is skipped although its inner
  // message holds a known phrase.
  const replies: [name: string, reply: unknown, shown: string | null][] = [
    ['only not ready', { ready: false }, bookUpdatingMessage],
    ['an English text is not passed on', { message: "The database ISN'T READY YET" }, bookUpdatingMessage],
    ['a Persian text without half-spaces', { error: ' کتاب در حال بهروزرسانی است ' }, 'کتاب در حال بهروزرسانی است'],
    ['the Persian text first', { code: 'BOOK_UPDATING', persionError: ' ', customError: 'صبر کنید', error: 'x' }, 'صبر کنید'],
    ['another refusal', { success: false, error: 'Book not found', ready: true }, null],
    ['members that are no texts', { error: { message: 'missing database file' }, message: 5 }, null],
    ['no reply', null, null],
  ];
  it.each(replies)('%s', (_, reply, shown) => {
    expect(bookUpdatingMessageFor(reply)).toBe(shown);
    expect(isBookUpdatingReply(reply)).toBe(shown !== null);
  });
});

// An empty message stays empty, as `??` passes over null and undefined only, and so matches no
// phrase.
it.each([
  [new Error('Incorrect header check'), true],
  ['java.util.zip.DataFormatException: invalid distance too far back', true],
  ['فایل دانلودشده ناقص یا خراب است', true],
  [new Error(''), false],
  [undefined, false],
  ['No space left on device', false],
])('tells a damaged package from other failures: %s', (error, damaged) => {
  expect(isCorruptPackageError(error)).toBe(damaged);
});

// 'all' has "X" as its own code; the last three match no group and get it as the default.
it('searches everything where the group is unknown', () => {
  expect(['graphic', 'all', 'elsewhere', '', null].map(uptodateGroupFor)).toEqual(['G', 'X', 'X', 'X', 'X']);
});
