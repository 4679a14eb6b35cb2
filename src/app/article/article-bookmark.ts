import { inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../core/session/auth.service';
import { latestRequest } from '../core/state/latest-request';
import { BookService } from '../library/books/book.service';
import type { ShownArticle } from './shown-article';

/** Whether the shown article is bookmarked. Each reading page has its own (`providers: [ArticleBookmark]`). */
@Injectable()
export class ArticleBookmark {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly toggles = latestRequest();
  readonly isBookmarked = signal(false);
  readonly bookmarkSaving = signal(false);

  /** Another article is shown, or none yet: answers for the one before no longer count. */
  show(isBookmarked: boolean): void {
    this.toggles.cancel();
    this.isBookmarked.set(isBookmarked);
    this.bookmarkSaving.set(false);
  }

  /** The same for an article that came without its bookmark. */
  async load({ bookId, contentId }: Pick<ShownArticle, 'bookId' | 'contentId'>): Promise<void> {
    this.show(false);
    const isCurrent = this.toggles.begin();
    const bookmarks = await firstValueFrom(this.books.loadBookmarksForBook(bookId)).catch(() => []);
    if (isCurrent()) this.isBookmarked.set(bookmarks.some((bookmark) => String(bookmark.contentId).trim() === contentId.trim()));
  }

  async toggleBookmark({ bookId, bookTitle, contentId, title: contentTitle }: ShownArticle): Promise<void> {
    if (!this.auth.isAuthenticated || this.bookmarkSaving()) return;
    const isCurrent = this.toggles.begin();
    const wasBookmarked = this.isBookmarked();
    this.bookmarkSaving.set(true);
    const { error } = await firstValueFrom(
      wasBookmarked
        ? this.books.removeBookmark(bookId, contentId)
        : this.books.saveBookmark({ bookId, bookTitle, contentId, contentTitle }),
    );
    if (!isCurrent()) return;
    this.bookmarkSaving.set(false);
    if (!error) this.isBookmarked.set(!wasBookmarked);
  }
}
