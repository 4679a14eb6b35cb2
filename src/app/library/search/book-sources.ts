import { bookTypeOf } from '../records/book-kinds';
import type { MedicalBook } from '../records/medical-book';
import type { SearchResult } from '../records/search-results';

/** The first whose word stands in the type wins. */
const sourcesByType: [RegExp, SearchResult['source']][] = [
  [/uptodate/, 'uptodate'],
  [/lexi|drug/, 'drugs'],
  [/calc/, 'calculators'],
  [/abstract|journal/, 'journals'],
];

/** The part of the app that a book belongs to. */
export function inferSource(book: MedicalBook): SearchResult['source'] {
  const type = bookTypeOf(book);
  return sourcesByType.find(([word]) => word.test(type))?.[1] ?? 'books';
}

/** The home page's sections. */
export interface CategorizedBooks {
  uptodate: MedicalBook[];
  books: MedicalBook[];
  /** Always empty: the drug suite has a page of its own. */
  pharmasuite: MedicalBook[];
  calculators: MedicalBook[];
  journals: MedicalBook[];
}

export function categorizeBooks(books: MedicalBook[]): CategorizedBooks {
  const of = (source: SearchResult['source']) => books.filter((book) => inferSource(book) === source);
  return {
    uptodate: of('uptodate'),
    books: of('books'),
    pharmasuite: [],
    calculators: of('calculators'),
    journals: of('journals'),
  };
}
