/*
 * Searches one book for words, on the device or through the server, and gives both kinds of answer
 * as SearchResult lists. ReadSources names the book and the mode: offline asks only the reader of
 * downloaded books, every other mode posts to the full-text search. Nothing is decided or sent
 * before the subscription.
 */
import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, of, throwError, type Observable } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import { failureText } from '../../core/transport/failure-text';
import { answered } from '../../core/transport/refused-call';
import type { ServerReply } from '../../core/transport/server-reply';
import { OfflineBookReaderService } from '../offline/offline-book-reader.service';
import { fullTextResults, type FullTextHit } from '../offline/package-search';
import type { BookRequestOptions } from '../records/book-request';
import type { SearchResult } from '../records/search-results';
import { ReadSources } from './read-source';
import { inBookSearchTexts } from './texts';

/** Finds words in the text of one book. */
@Injectable({ providedIn: 'root' })
export class InBookSearch {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly reader = inject(OfflineBookReaderService);
  private readonly sources = inject(ReadSources);

  /** Fails with the text to show, if there is one: words that nobody looked for are not missing in the book. */
  search(bookId: string, title: string, text: string, options?: BookRequestOptions): Observable<SearchResult[]> {
    return defer(() => {
      const query = text.trim();
      if (!query || !bookId) return of([]);
      const { book, mode } = this.sources.of(bookId, options);
      if (mode === 'offline') {
        // Asked first, so a generic book goes to its own full-text search even where
        // shouldUseOfflineData would hold too.
        if (book && this.reader.isGenericBook(book)) return this.reader.searchGenericBookFts(book, query);
        if (book && this.reader.shouldUseOfflineData(book, mode)) return this.reader.searchLocalBook(book, { searchText: query });
        // Offline mode does not turn to the server. It fails, since an empty list would read as a
        // book without hits.
        return throwError(() => new Error(inBookSearchTexts.onlyDownloaded));
      }
      const kinds = { searchTopics: true, searchGraphics: false, searchVideos: false };
      const body = this.auth.buildApiPayload({ bookId, lastSuggestText: query, ...kinds });
      // A refusal becomes a failure in answered, so it skips the mapping and leaves as an Error
      // with its text.
      return this.api.postPlain<ServerReply & { ftsResult: FullTextHit[] }>('/pwa/book/ftsSearch', body).pipe(
        answered('ftsResult'),
        map(({ ftsResult }) => fullTextResults(ftsResult, { id: bookId, title }, query)),
        catchError((failure: unknown) => throwError(() => new Error(failureText(failure, '')))),
      );
    });
  }
}
