/*
 * Picks the page for a drug book by testing it against each kind in turn.
 */
import { isSanfordBook } from '../records/book-kinds';
import type { MedicalBook } from '../records/medical-book';
import { isInteractionsBook, isMicromedexBook } from './drug-books';
import { interactionsRoutePath, micromedexRoutePath, sanfordRoutePath } from './drug-routes';

/**
 * The first match wins, so the order decides if a book fits two kinds.
 */
const drugPages: [isOne: (book: MedicalBook) => boolean, path: string][] = [
  [isSanfordBook, sanfordRoutePath],
  [isMicromedexBook, micromedexRoutePath],
  [isInteractionsBook, interactionsRoutePath],
];

/** Drug books have pages of their own in place of a hub. */
export function drugPageOf(book: MedicalBook): string | null {
  // Null means that the book has no drug page.
  return drugPages.find(([isOne]) => isOne(book))?.[1] ?? null;
}
