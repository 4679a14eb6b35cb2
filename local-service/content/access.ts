import { Refusal } from '../transport/refusal.ts';
import type { Book } from './book.ts';

const updatingText = 'مرجع مورد نظر در حال به‌روزرسانی است';
const closedText = 'این کتاب در اشتراک شما نیست.';

/** What is told about a book that is being rebuilt; its old files are gone by then. */
export const updatingReply = {
  success: false,
  ready: false,
  code: 'BOOK_UPDATING',
  error: updatingText,
  persionError: updatingText,
};

/** The book, if it exists and can be read now; otherwise the call is refused in words for the reader. */
export function readable(book: Book | null): Book {
  if (!book) throw new Refusal({ success: false, error: 'Book not found' });
  if (book.state === 'updating') throw new Refusal(updatingReply);
  if (book.state === 'closed') throw new Refusal({ success: false, error: closedText, customError: closedText });
  return book;
}
