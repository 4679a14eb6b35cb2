import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, of, switchMap, tap, throwError, type Observable } from 'rxjs';
import { noInternetMessage } from '../../core/messages';
import { AuthService } from '../../core/session/auth.service';
import { CacheService } from '../../core/storage/cache.service';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { getBookId } from '../records/book-id';
import { isDrugSuiteBook } from '../records/book-kinds';
import { KeptAnswers } from './kept-answers';
import { LibraryCalls } from './library-calls';
import { filterBooksLibraryList, sortLibraryBooksBySearchQuery } from './library-order';
import { cutPage, libraryPageSize, pageFromReply, type LibraryReply, type LibraryResultPage } from './library-page';

export interface JournalFilter {
  publisher?: string;
  specialty?: string;
}

/** The pages of books, journals and drug books, from the server or from what is on the device. */
@Injectable({ providedIn: 'root' })
export class LibraryLists {
  private readonly auth = inject(AuthService);
  private readonly cache = inject(CacheService);
  private readonly calls = inject(LibraryCalls);
  private readonly connectivity = inject(ConnectivityService);
  private readonly kept = inject(KeptAnswers);

  loadBooks(text = '', page = 0): Observable<LibraryResultPage> {
    return defer(() => {
      const query = text.trim();
      if (!this.connectivity.isApiAvailable) return of(cutPage([], page));
      const { hasExpertise, username } = this.auth;
      const key = `library:books:${hasExpertise ? 'expertise' : 'catalog'}:${query.toLowerCase()}:${page}`;
      return hasExpertise && username ? this.expertiseFirst(query, page, key) : this.catalogue(query, page, key);
    });
  }

  loadJournals(text = '', page = 0, filter: JournalFilter = {}): Observable<LibraryResultPage> {
    return defer(() => {
      const query = text.trim();
      const publisher = filter.publisher?.trim() ?? '';
      const specialty = filter.specialty?.trim() ?? '';
      if (!this.connectivity.isOnline) return of(cutPage([], page));
      const key = `library:journals:${publisher}:${specialty}:${query.toLowerCase()}:${page}`;
      const params = { query, page, ...(publisher && { publisher }), ...(specialty && { specialty }) };
      const found = this.calls
        .get<LibraryReply>('/app/journal/library', params, 'result')
        .pipe(map((reply) => pageFromReply(reply, page, reply.result)));
      return this.kept.ask(key, found, () => cutPage([], page));
    });
  }

  loadDrugSuite(text = '', page = 0): Observable<LibraryResultPage> {
    return defer(() => {
      const query = text.trim();
      if (!this.connectivity.isApiAvailable) return this.drugSuiteOnDevice(page);
      const key = `library:pharmasuite:${query.toLowerCase()}:${page}`;
      return this.calls.getPage('/app/pharmasuite/library', { query, page }).pipe(
        map((reply) => {
          const books = reply.result.map((book) => ({ ...book, id: getBookId(book) || book.id }));
          return pageFromReply(reply, page, books.filter(isDrugSuiteBook));
        }),
        tap((found) => this.cache.trySet(key, found)),
        catchError(() => {
          const stored = this.cache.get<LibraryResultPage>(key);
          return stored ? of(stored) : this.drugSuiteOnDevice(page);
        }),
      );
    });
  }

  /** With a link up, the missing server is worth a message; without one, the user knows. */
  private drugSuiteOnDevice(page: number): Observable<LibraryResultPage> {
    return this.connectivity.isLinkUp ? throwError(() => new Error(noInternetMessage)) : of(cutPage([], page));
  }

  private catalogue(query: string, page: number, key: string): Observable<LibraryResultPage> {
    const found = this.calls
      .getPage('/app/book/library', { query, page })
      .pipe(map((reply) => pageFromReply(reply, page, this.shown(reply, query))));
    return this.kept.ask(key, found, () => cutPage([], page));
  }

  /** The books of the user's field make the first page; the whole catalogue follows from the second on. */
  private expertiseFirst(query: string, page: number, key: string): Observable<LibraryResultPage> {
    if (page > 0) {
      const rest = page - 1;
      const restKey = `library:books:expertise-rest:${query.toLowerCase()}:${rest}`;
      return this.catalogue(query, rest, restKey).pipe(map((found) => ({ ...found, page })));
    }
    const params = { ...this.calls.searchParams(query, 0), requireExpertise: 1 };
    return this.calls.getPage('/app/book/search', params).pipe(
      map((reply): LibraryResultPage | null => {
        const books = this.shown(reply, query);
        if (!query && !books.length) return null;
        return { books, page: 0, pageSize: libraryPageSize, total: books.length + 1, hasMore: true };
      }),
      tap((found) => found && this.cache.trySet(key, found)),
      catchError(() => of(null)),
      switchMap((found) => (found ? of(found) : this.catalogue(query, 0, key))),
    );
  }

  private shown({ result }: LibraryReply, query: string) {
    return sortLibraryBooksBySearchQuery(filterBooksLibraryList(result), query);
  }
}
