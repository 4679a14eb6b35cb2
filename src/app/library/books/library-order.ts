/*
 * Decides which books belong in the general library, and filters and orders lists by title and
 * query. Texts are folded on both sides before they are compared. No function changes the array
 * that it gets, but with a blank query the filter and the search order return that same array, so
 * callers must not change the result in place.
 */
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { foldText } from '../../core/text/fold-text';
import { normalizeBookId } from '../records/book-id';
import { bookTypeOf, isDrugSuiteBook, isReferenceBook } from '../records/book-kinds';
import type { MedicalBook } from '../records/medical-book';

/** The reference, its abstracts and the drug books have pages of their own. */
export function isExcludedFromBooksLibrary(book: MedicalBook): boolean {
  return (
    isReferenceBook(book) ||
    isDrugSuiteBook(book) ||
    ['abstract', 'lexicomp'].includes(bookTypeOf(book)) ||
    normalizeBookId(book.id) === uptodateBookId
  );
}

export function filterBooksLibraryList(books: MedicalBook[]): MedicalBook[] {
  return books.filter((book) => !isExcludedFromBooksLibrary(book));
}

const folded = (text: unknown) => foldText(String(text ?? ''));

export function filterLibraryBooksByQuery(books: MedicalBook[], query: string): MedicalBook[] {
  const wanted = folded(query);
  if (!wanted) return books;
  // The query must lie within one of the three texts; it does not match across the end of a title
  // into the description.
  return books.filter(({ title, descriptions, categories }) =>
    [title, descriptions, categories?.join(' ')].some((text) => folded(text).includes(wanted)),
  );
}

/**
 * With base sensitivity, case and accents do not count: 'Ecole' and 'école' are equal.
 */
const titles = new Intl.Collator(undefined, { sensitivity: 'base' });

export const compareTitles = (one: string | undefined, other: string | undefined): number =>
  titles.compare(one ?? '', other ?? '');

export function sortByTitle(books: MedicalBook[]): MedicalBook[] {
  return [...books].sort((one, other) => compareTitles(one.title, other.title));
}

/** Titles that begin with the query come first, then those that contain it. */
export function sortLibraryBooksBySearchQuery(books: MedicalBook[], query: string): MedicalBook[] {
  const wanted = folded(query);
  if (!wanted || books.length < 2) return books;
  const rankOf = ({ title }: MedicalBook) => {
    // For 'Heart', 'Heart Failure' gets 0, 'The Heart' 1, and 'Cardiology', found by its
    // description alone, 2.
    const place = folded(title).indexOf(wanted);
    return place === 0 ? 0 : place > 0 ? 1 : 2;
  };
  return books
    .map((book) => ({ book, rank: rankOf(book) }))
    .sort((one, other) => one.rank - other.rank || compareTitles(one.book.title, other.book.title))
    .map(({ book }) => book);
}
