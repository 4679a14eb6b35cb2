/*
 * Answers three questions: which books and which categories the home page shows, and what is known
 * of one book. The two lists go through LibraryCalls and KeptAnswers, with an empty list as the
 * last resort. A single book is asked for directly, because a refusal has to be read to tell a
 * missing book from a failing server; DownloadedBooks fills in where the server has no answer.
 */
import type { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, of, type Observable } from 'rxjs';
import { foldText } from '../../core/text/fold-text';
import { resolveApiErrorMessage } from '../../core/transport/api-error-message';
import { bookUpdatingMessage, bookUpdatingMessageFor, isBookUpdatingReply } from '../../core/transport/book-updating';
import { ApiClient } from '../../core/transport/api-client';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { RefusedCall } from '../../core/transport/refused-call';
import type { ServerReply } from '../../core/transport/server-reply';
import { DownloadManagerService } from '../downloads/download-manager.service';
import { normalizeBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import { DownloadedBooks } from './downloaded-books';
import { KeptAnswers } from './kept-answers';
import { LibraryCalls } from './library-calls';
import type { LibraryReply } from './library-page';

interface BookReply extends ServerReply {
  book?: MedicalBook;
}

/**
 * All in lower case and without the i flag, so it relies on text that was folded first.
 */
const missingBook = /not found|does ?n['’]t exist|no such|(یافت|پیدا) نشد|وجود ندارد/;

/** Any other reason for a refusal, such as a database that is down, tells nothing about the book. */
function saysMissing(reply: BookReply | null): boolean {
  // A reply without a reason counts as missing, which is how the empty reply made from a 404 ends
  // as null. "Database is locked" has a reason that does not match, so it does not.
  const reason = foldText(resolveApiErrorMessage(reply, ''));
  return !!reply && (!reason || missingBook.test(reason));
}

/** The home page's catalogue and what is known of a single book. */
@Injectable({ providedIn: 'root' })
export class Catalogue {
  private readonly api = inject(ApiClient);
  private readonly calls = inject(LibraryCalls);
  private readonly connectivity = inject(ConnectivityService);
  private readonly downloaded = inject(DownloadedBooks);
  private readonly downloads = inject(DownloadManagerService);
  private readonly kept = inject(KeptAnswers);

  loadLibrary(query = '', page = 0): Observable<MedicalBook[]> {
    const books = defer(() =>
      this.calls.get<LibraryReply>('/app/book/search', this.calls.searchParams(query, page), 'result'),
    ).pipe(map(({ result }) => result));
    // DownloadedBooks reads the cache under this same key, so the two must change together.
    return this.kept.ask('dashboard:books', books, () => []);
  }

  loadCategories(): Observable<string[]> {
    // An entry without a name becomes an empty array, which flatMap drops.
    const names = this.calls
      .get<{ category: { category?: string }[] }>('/app/book/loadAllCategory', {}, 'category')
      .pipe(map(({ category }) => category.flatMap((entry) => entry.category || [])));
    return this.kept.ask('dashboard:categories', names, () => []);
  }

  /** Null for a book that does not exist. Fails when it is just being rebuilt, or when nobody can tell. */
  loadBook(bookId: string): Observable<MedicalBook | null> {
    return defer(() => {
      const id = normalizeBookId(bookId);
      if (!id) return of(null);
      if (!this.connectivity.isApiAvailable) return of(this.downloaded.find(id));
      return this.api.get<BookReply>('/app/book/meta', { bookId: id }).pipe(
        catchError((failure: Error) => {
          // A 404 is an answer in itself, and a downloaded copy makes the failure bearable.
          const isTold = (failure as Partial<HttpErrorResponse>).status === 404 || !!this.downloaded.find(id);
          // A book being rebuilt fails even when a copy is on the device.
          if (isBookUpdatingReply({ error: failure.message }) || !isTold) throw failure;
          // The empty reply sends the next step to the downloaded copy, or to null after a 404.
          return of<BookReply>({});
        }),
        map((reply) => {
          const book = reply?.book?.id ? reply.book : null;
          // Checked before success, since such a reply may still bring a readable book.
          if (isBookUpdatingReply(reply)) {
            if (book) return book;
            throw new Error(bookUpdatingMessageFor(reply) ?? bookUpdatingMessage);
          }
          const known = (reply?.success && book) || this.downloaded.find(id);
          if (!known && !saysMissing(reply)) throw new RefusedCall(reply);
          return known;
        }),
      );
    }).pipe(map((book) => book && this.downloads.enrichBookWithOfflineMetadata(book)));
  }
}
