/*
 * Checks a table of server replies against both functions at once, because they have to agree:
 * null in the last column means that the reply is about something else, a text means that the book
 * is being rebuilt.
 */
import { bookUpdatingMessage, bookUpdatingMessageFor, isBookUpdatingReply } from './book-updating';

describe('a book that is being rebuilt', () => {
  // Texts come back trimmed, a blank `persionError` gives way to `customError`, and an object is
  // never searched for phrases.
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
