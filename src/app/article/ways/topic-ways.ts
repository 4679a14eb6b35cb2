import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { BookService } from '../../library/books/book.service';
import type { BookRequestOptions } from '../../library/records/book-request';
import type { ReaderNavigationState } from '../../library/records/reader-navigation';
import type { QueryFields } from '../../toolkit/links/reader-routes';
import { signInFirst, type Destination } from './open-page';

export interface TopicEntry {
  bookId: string;
  contentId: string;
  title: string;
  /** How the book is read, and where a sign-in leads back to. */
  options?: BookRequestOptions;
  /** What else the address says. */
  query?: QueryFields;
  state?: ReaderNavigationState;
  /** The page for articles without an outline. */
  reader?: string;
}

/** Where an article of the clinical reference opens: by its outline, at once, or after signing in. */
@Injectable({ providedIn: 'root' })
export class TopicWays {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);

  async findWay(entry: TopicEntry): Promise<Destination> {
    const { bookId, contentId, title, options, query, state, reader = '/content-viewer' } = entry;
    const answer = await firstValueFrom(
      this.books.resolveContentEntryRoute(bookId, contentId, title, this.auth.isAuthenticated, options),
    );
    if (answer.type === 'login') return signInFirst(answer.returnUrl);
    const path = answer.type === 'outline' ? '/content-outline' : reader;
    return { path, query: { bookId, contentId, title, ...query }, state };
  }
}
