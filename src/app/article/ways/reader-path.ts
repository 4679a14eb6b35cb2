/*
 * Picks the reader page of a book: pathway books are tested first, then reference books together
 * with the one whose id, compared as a string, equals uptodateBookId, and the rest get
 * '/book-content'.
 */
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { isPathwaysBook, isReferenceBook } from '../../library/records/book-kinds';
import type { MedicalBook } from '../../library/records/medical-book';

/** The page that shows the articles of a book. */
export function readerPathOf(book: Pick<MedicalBook, 'id' | 'type'>): string {
  if (isPathwaysBook(book)) return '/pathway-viewer';
  return isReferenceBook(book) || String(book.id) === uptodateBookId ? '/content-viewer' : '/book-content';
}
