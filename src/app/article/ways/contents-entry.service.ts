/*
 * Works out where an article tapped in a table of contents opens and hands the answer back as a
 * Destination; nothing is navigated here. The kind of book fixes the reader page first. A guest
 * gets the sign-in page with that reader as return address, a pathway book goes straight to its
 * own page, and for other books the book service decides between sign-in, outline and reader.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { BookService } from '../../library/books/book.service';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { addressOf } from '../../toolkit/links/reader-routes';
import { signInFirst, type Destination } from './open-page';
import { readerPathOf } from './reader-path';

/** An article as a table of contents names it. */
export interface ContentsEntry {
  book: MedicalBook;
  contentId: string;
  title: string;
  offlineMode: OfflineMode;
  tocPath?: string;
}

/** Where the articles of a table of contents open. */
@Injectable({ providedIn: 'root' })
export class ContentsEntryService {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);

  /** Null when nobody could tell how the article opens. */
  async findWay({ book, contentId, title, offlineMode, tocPath }: ContentsEntry): Promise<Destination | null> {
    const { id: bookId, title: bookTitle, type: bookType } = book;
    const reader = readerPathOf(book);
    const article = { bookId, contentId, title, bookTitle, bookType };
    const { isAuthenticated } = this.auth;
    if (!isAuthenticated) return signInFirst(addressOf(reader, article));

    const query = { ...article, fromToc: true, offline: offlineMode === 'offline', tocPath };
    const state = { book, offlineMode };
    // Returned before the service is asked, so a pathway article never ends in null.
    if (reader === '/pathway-viewer') return { path: reader, query, state };
    const options = { book, offlineMode, fromToc: true, tocPath, bookTitle };
    // A failed request, or a stream that ends without a value, becomes null here, so the caller
    // sees no rejection from it.
    const answer = await firstValueFrom(
      this.books.resolveContentEntryRoute(bookId, contentId, title, isAuthenticated, options),
    ).catch(() => null);
    if (!answer) return null;
    if (answer.type === 'login') return signInFirst(answer.returnUrl);
    return { path: answer.type === 'outline' ? '/content-outline' : reader, query, state };
  }
}
