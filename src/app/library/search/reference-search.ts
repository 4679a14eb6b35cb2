/*
 * Answers suggestions and article searches for the clinical reference, from the device's package
 * or from the server. Both methods trim their input, give an empty list when text or book id is
 * missing, and then choose the source. An older edition skips the device; otherwise the book and
 * its reading mode decide. Server replies are mapped to the app's own records, with ids turned
 * into text.
 */
import { inject, Injectable } from '@angular/core';
import { defer, map, of, type Observable } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import { answered } from '../../core/transport/refused-call';
import { ReadSources } from '../books/read-source';
import { OfflineBookReaderService } from '../offline/offline-book-reader.service';
import type { MedicalBook } from '../records/medical-book';
import type { SearchResult, SearchSuggestion } from '../records/search-results';
import { uptodateGroupFor } from './reference-groups';

export interface UpToDateSearchQuery {
  searchText: string;
  /** "all", "adult", "pediatric", "patient" or "graphic". */
  searchGroup?: string;
  /** The server's own code of the group; wins over `searchGroup` there. */
  uptodateGroup?: string;
  /** The suggestion from which the text came. */
  lastSuggestId?: string | null;
  justTocSearch?: boolean;
  /** Searches an older edition, which only the server has. */
  archiveFolderName?: string;
}

/**
 * The id's type is left open, so it must pass through String before it goes into a SearchResult.
 */
interface ArticleHits {
  searchResult: { contentId: unknown; title: string }[];
}

interface Suggestions {
  suggestions: { id: unknown; word: string }[];
}

/** Searches of the clinical reference, in its package where it is read offline. */
@Injectable({ providedIn: 'root' })
export class ReferenceSearch {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly reader = inject(OfflineBookReaderService);
  private readonly sources = inject(ReadSources);

  suggest(bookId: string, text: string, archiveFolderName = ''): Observable<SearchSuggestion[]> {
    // Putting the work in defer means that the source is chosen at subscription, so a mode changed
    // since the call still counts.
    return defer(() => {
      const query = text.trim();
      const archive = archiveFolderName.trim();
      if (!query || !bookId) return of([]);
      // With an archive folder named, the device is not even asked, whatever mode the book is read
      // in.
      const book = archive ? null : this.bookOnDevice(bookId);
      if (book) return this.reader.loadLocalSuggestions(book, query);
      return this.ask<Suggestions>('/pwa/book/loadSuggestions', { bookId, query }, archive, 'suggestions').pipe(
        map(({ suggestions }) => suggestions.map(({ id, word }) => ({ id: String(id), word }))),
      );
    });
  }

  articles(bookId: string, search: UpToDateSearchQuery): Observable<SearchResult[]> {
    return defer(() => {
      const searchText = search.searchText.trim();
      const archive = (search.archiveFolderName ?? '').trim();
      if (!searchText || !bookId) return of([]);
      const book = archive ? null : this.bookOnDevice(bookId);
      // The reader gets the search as the caller gave it; the trimmed text and the group code
      // below serve the server's request.
      if (book) return this.reader.searchLocalBook(book, search);
      // The group "graphic" becomes "G", which adds the searchType field and marks the hits as
      // graphics; "adult" becomes "A" and its hits are articles. With neither member set the code
      // is "X".
      const uptodateGroup = search.uptodateGroup || uptodateGroupFor(search.searchGroup);
      const isGraphic = uptodateGroup === 'G';
      const fields = {
        bookId,
        searchText,
        ...(search.lastSuggestId && { lastSuggestId: search.lastSuggestId }),
        justTocSearch: search.justTocSearch ?? false,
        uptodateGroup,
        ...(isGraphic && { searchType: 'graphic' }),
      };
      return this.ask<ArticleHits>('/pwa/book/uptodateSearch', fields, archive, 'searchResult').pipe(
        map(({ searchResult }) =>
          searchResult.map(({ contentId, title }) => ({
            id: String(contentId),
            title,
            source: 'uptodate' as const,
            bookId,
            bookTitle: 'UpToDate',
            resultKind: isGraphic ? ('graphic' as const) : ('article' as const),
          })),
        ),
      );
    });
  }

  /**
   * The type of `list` admits only member names of the reply, so a misspelt one does not compile.
   */
  private ask<Reply>(path: string, fields: object, archive: string, list: keyof Reply & string): Observable<Reply> {
    // An empty archive name spreads nothing, so the field is left out of the request instead of
    // being sent empty.
    const body = this.auth.buildApiPayload({ ...fields, ...(archive && { archiveFolderName: archive }) });
    return this.api.postPlain<Reply>(path, body).pipe(answered(list));
  }

  /** The reference, when it is read from its package. */
  private bookOnDevice(bookId: string): MedicalBook | null {
    // Null tells the callers to ask the server. Book and mode come from the same lookup, so the
    // reader judges them as a pair.
    const { book, mode } = this.sources.of(bookId);
    return this.reader.shouldUseUptodate2OfflineData(book, mode) ? book : null;
  }
}
