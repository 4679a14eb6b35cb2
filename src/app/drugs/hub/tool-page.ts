/*
 * Turns a book into a destination: a path, a query and a navigation state. The id is settled
 * first, since the page lookup, the query and the state all build on it. Books without a drug page
 * go to the general book page.
 */
import { addressOf } from '../../toolkit/links/reader-routes';
import { signInFirst, type Destination } from '../../article/ways/open-page';
import { isMicromedexBook, resolveMicromedexBookId } from '../../library/drug-references/drug-books';
import { drugPageOf } from '../../library/drug-references/drug-pages';
import { getBookId } from '../../library/records/book-id';
import { isDrugSuiteBook } from '../../library/records/book-kinds';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflineMode } from '../../library/records/reader-navigation';

/** Where a book of the drug suite opens; null for one that nothing can name. */
export function toolPageOf(
  given: MedicalBook,
  { isSignedIn, offlineMode }: { isSignedIn: boolean; offlineMode?: OfflineMode },
): Destination | null {
  const bookId = isMicromedexBook(given) ? resolveMicromedexBookId(given) : getBookId(given);
  if (!bookId) return null;
  const book = { ...given, id: bookId };
  const { title: bookTitle, type: bookType, folderName } = book;
  const path = drugPageOf(book);
  // A drug page gets the folder name, the general page the book's type instead.
  const query = path ? { bookId, bookTitle, folderName } : { bookId, bookTitle, bookType };
  const page = path ?? '/bookhub';
  // Only the address goes through the sign-in, so what must survive it has to stand in the query;
  // the state is left behind.
  if (!isSignedIn && isDrugSuiteBook(book)) return signInFirst(addressOf(page, query));
  return { path: page, query, state: path ? { book, offlineMode } : { book } };
}
