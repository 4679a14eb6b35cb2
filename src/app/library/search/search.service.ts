import { inject, Injectable } from '@angular/core';
import { catchError, defer, forkJoin, map, of, type Observable } from 'rxjs';
import { PersonCalls } from '../../core/session/person-calls';
import { CacheService } from '../../core/storage/cache.service';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { foldText } from '../../core/text/fold-text';
import type { MedicalBook } from '../records/medical-book';
import type { SearchResult, SearchSuggestion } from '../records/search-results';
import { categorizeBooks, inferSource } from './book-sources';
import { ReferenceSearch, type UpToDateSearchQuery } from './reference-search';

const mostResults = 20;

/**
 * Searches across the app's parts. Those of the clinical reference alone fail when nobody could search: to say that
 * nothing was found would then be false.
 */
@Injectable({ providedIn: 'root' })
export class SearchService {
  private readonly cache = inject(CacheService);
  private readonly calls = inject(PersonCalls);
  private readonly connectivity = inject(ConnectivityService);
  private readonly reference = inject(ReferenceSearch);

  readonly categorizeBooks = categorizeBooks;

  /** Titles of the given books, then contents of the clinical reference and drugs, where the books have them. */
  globalSearch(text: string, books: MedicalBook[]): Observable<SearchResult[]> {
    return defer(() => {
      const query = text.trim();
      if (!query) return of([]);
      const key = `search:${query.toLowerCase()}`;
      if (!this.connectivity.isOnline) return of(this.cache.get<SearchResult[]>(key) ?? []);
      const titles = books.filter(({ title }) => foldText(title ?? '').includes(foldText(query))).map(titleMatch);
      return this.searchInside(query, books).pipe(
        map((answers) => {
          const results = withoutRepeats([...titles, ...answers.flatMap((found) => found ?? [])]).slice(0, mostResults);
          // What one part failed to find would be missing from the kept answer for a day.
          if (!answers.includes(null)) this.cache.trySet(key, results);
          return results;
        }),
      );
    });
  }

  loadUpToDateSuggestions(
    bookId: string,
    query: string,
    options: { archiveFolderName?: string } = {},
  ): Observable<SearchSuggestion[]> {
    return this.reference.suggest(bookId, query, options.archiveFolderName);
  }

  searchUpToDateArticles(bookId: string, query: UpToDateSearchQuery): Observable<SearchResult[]> {
    return this.reference.articles(bookId, query);
  }

  /** One answer for each part that was asked, null for one that failed. */
  private searchInside(query: string, books: MedicalBook[]): Observable<(SearchResult[] | null)[]> {
    const reference = books.find((book) => inferSource(book) === 'uptodate');
    const drugs = books.find((book) => inferSource(book) === 'drugs');
    const questions = [
      ...(reference ? [this.reference.articles(reference.id, { searchText: query, justTocSearch: true })] : []),
      ...(drugs ? [this.searchLexi(drugs.id, query)] : []),
    ];
    return questions.length ? forkJoin(questions.map((question) => question.pipe(catchError(() => of(null))))) : of([]);
  }

  private searchLexi(bookId: string, query: string): Observable<SearchResult[]> {
    return this.calls
      .ask<{ list: { id: string; name: string }[] }>('packed', '/app/book/searchLexiItems', { bookId, query }, 'list')
      .pipe(
        map(({ list }) => list.map(({ id, name }) => ({ id, title: name, source: 'drugs', bookId, bookTitle: 'Pharmacopeia' }))),
      );
  }
}

function titleMatch(book: MedicalBook): SearchResult {
  const title = book.title ?? '';
  return { id: book.id, title, source: inferSource(book), bookId: book.id, bookTitle: title, subtitle: book.type };
}

/** A hit found twice keeps its first place, and its newer fields. */
function withoutRepeats(results: SearchResult[]): SearchResult[] {
  return [...new Map(results.map((result) => [`${result.source}:${result.id}`, result])).values()];
}
