/*
 * Gives pages of books and drug books, choosing at the subscription between the server, stored
 * pages and the downloaded books. loadBooks goes to the catalogue, or for a signed-in user with an
 * expertise to a first page of that field, after which the catalogue follows one page later. When
 * a call fails, a stored page is tried before the device's own books. Pages built from the device
 * after a failed call carry the failure, so that a short list does not pass for the whole
 * catalogue.
 */
import { inject, Injectable, Injector } from '@angular/core';
import { catchError, defer, map, of, switchMap, tap, throwError, type Observable } from 'rxjs';
import { noInternetMessage } from '../../core/texts';
import { AuthService } from '../../core/session/auth.service';
import { CacheService } from '../../core/storage/cache.service';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { PinnedBooksService } from '../pins/pinned-books.service';
import { getBookId } from '../records/book-id';
import { isDrugSuiteBook } from '../records/book-kinds';
import type { MedicalBook } from '../records/medical-book';
import { DownloadedBooks } from './downloaded-books';
import { KeptAnswers } from './kept-answers';
import { LibraryCalls } from './library-calls';
import { filterBooksLibraryList, filterLibraryBooksByQuery, sortByTitle, sortLibraryBooksBySearchQuery } from './library-order';
import { cutPage, libraryPagesPrefix, libraryPageSize, pageFromReply, type LibraryResultPage } from './library-page';

/** The pages of books and drug books, from the server or from what is on the device. */
@Injectable({ providedIn: 'root' })
export class LibraryLists {
  private readonly auth = inject(AuthService);
  private readonly cache = inject(CacheService);
  private readonly calls = inject(LibraryCalls);
  private readonly connectivity = inject(ConnectivityService);
  private readonly downloaded = inject(DownloadedBooks);
  private readonly kept = inject(KeptAnswers);
  private readonly injector = inject(Injector);

  loadBooks(text = '', page = 0): Observable<LibraryResultPage> {
    return defer(() => {
      const query = text.trim();
      if (!this.connectivity.isApiAvailable) return of(this.downloadedBooks(query, page));
      const { hasExpertise, username } = this.auth;
      // The kind is part of the key, because page 0 holds other books for a user with an expertise
      // than for the rest.
      const key = `${libraryPagesPrefix}${hasExpertise ? 'expertise' : 'catalog'}:${query.toLowerCase()}:${page}`;
      return hasExpertise && username ? this.expertiseFirst(query, page, key) : this.catalogue(query, page, key);
    });
  }

  loadDrugSuite(text = '', page = 0): Observable<LibraryResultPage> {
    return defer(() => {
      const query = text.trim();
      if (!this.connectivity.isApiAvailable) return this.downloadedDrugSuite(query, page);
      const key = `library:pharmasuite:${query.toLowerCase()}:${page}`;
      return this.calls.getPage('/app/pharmasuite/library', { query, page }).pipe(
        map((reply) => {
          const books = reply.result.map((book) => ({ ...book, id: getBookId(book) }));
          // The filter shortens the books of the page, not a total that the server names: with a
          // total of 45 and 20 to a page, page 1 still has a next one.
          return pageFromReply(reply, page, books.filter(isDrugSuiteBook));
        }),
        tap((found) => this.cache.trySet(key, found)),
        catchError(() => {
          // A stored page comes back as it was kept, without a mark that the server failed.
          const stored = this.cache.get<LibraryResultPage>(key);
          return stored ? of(stored) : this.downloadedDrugSuite(query, page);
        }),
      );
    });
  }

  private catalogue(query: string, page: number, key: string): Observable<LibraryResultPage> {
    const found = this.calls
      .getPage('/app/book/library', { query, page })
      .pipe(map((reply) => pageFromReply(reply, page, this.shown(reply.result, query))));
    // Runs only where no copy is kept under the key.
    return this.kept.ask(key, found, (failure) => ({
      ...this.downloadedBooks(query, page),
      isUnanswered: true,
      failure,
    }));
  }

  /** The books of the user's field make the first page; the whole catalogue follows from the second on. */
  private expertiseFirst(query: string, page: number, key: string): Observable<LibraryResultPage> {
    if (page > 0) {
      const rest = page - 1;
      // The shifted pages need a key of their own: page 1 is page 0 of the catalogue, and under
      // the `expertise` key it would overwrite the user's first page.
      const restKey = `${libraryPagesPrefix}expertise-rest:${query.toLowerCase()}:${rest}`;
      // The catalogue answers with its own number, so the page that the caller asked for is put
      // back: asked for 3, it fetched 2.
      return this.catalogue(query, rest, restKey).pipe(map((found) => ({ ...found, page })));
    }
    const params = { ...this.calls.searchParams(query, 0), requireExpertise: 1 };
    return this.calls.getPage('/app/book/search', params).pipe(
      map(({ result }) => this.shown(result, query)),
      catchError(() => of(null)),
      switchMap((books) => {
        // null means that the call failed. An empty list without a query also gives way to the
        // catalogue, but an empty list for a query stays as the first page.
        if (!books || (!query && !books.length)) return this.catalogue(query, 0, key);
        // The size of the catalogue is not known here. One more than the books shown keeps the
        // total in line with hasMore: 12 books give 13.
        const found = { books, page: 0, pageSize: libraryPageSize, total: books.length + 1, hasMore: true };
        this.cache.trySet(key, found);
        return of(found);
      }),
    );
  }

  private shown(books: MedicalBook[], query: string): MedicalBook[] {
    return sortLibraryBooksBySearchQuery(filterBooksLibraryList(books), query);
  }

  private downloadedBooks(query: string, page: number): LibraryResultPage {
    const books = filterLibraryBooksByQuery(filterBooksLibraryList(this.downloaded.all()), query);
    // A function, so that the pin service is fetched only when there is no query; with one, the
    // match in the title sets the order.
    const pinnedFirst = () => this.injector.get(PinnedBooksService).sortLibraryBooks(sortByTitle(books));
    const inOrder = query ? sortLibraryBooksBySearchQuery(books, query) : pinnedFirst();
    return cutPage(inOrder, page);
  }

  /** Where nothing is on the device and a link is up, the missing server is worth a message; without a link, the user knows. */
  private downloadedDrugSuite(query: string, page: number): Observable<LibraryResultPage> {
    const failure = new Error(noInternetMessage);
    const books = filterLibraryBooksByQuery(this.downloaded.all().filter(isDrugSuiteBook), query);
    if (!books.length && this.connectivity.isLinkUp) return throwError(() => failure);
    // True after a failed call while the API still counts as available, false when loadDrugSuite
    // came here without asking.
    return of({ ...cutPage(sortByTitle(books), page), isUnanswered: this.connectivity.isApiAvailable, failure });
  }
}
