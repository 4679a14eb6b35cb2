import { computed, inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { latestRequest } from '../../core/state/latest-request';
import { BookService } from '../../library/books/book.service';
import type { ArticleBookmark } from '../../library/books/bookmarks';
import { contentIdOf } from './calculator-search';

/** The reader's bookmarks of the clinical reference, among which those of calculators are. */
@Injectable()
export class CalculatorBookmarks {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly requests = latestRequest();
  private readonly allFavoriteBookmarks = signal<ArticleBookmark[]>([]);
  private readonly saving = signal('');
  private isLoaded = false;
  private owner = '';

  /** The calculator whose bookmark is just being changed. */
  readonly bookmarkSavingContentId = this.saving.asReadonly();
  readonly bookmarkedContentIds = computed(() => new Set(this.allFavoriteBookmarks().map(contentIdOf)), {
    equal: (one, other) => one.size === other.size && [...one].every((id) => other.has(id)),
  });

  async load(bookId: string): Promise<void> {
    const isCurrent = this.requests.begin();
    if (this.auth.username !== this.owner) {
      this.owner = this.auth.username;
      this.isLoaded = false;
      this.allFavoriteBookmarks.set([]);
    }
    if (!this.auth.isAuthenticated) return;
    const bookmarks = await firstValueFrom(this.books.loadBookmarksForBook(bookId)).catch(() => null);
    if (!bookmarks || !isCurrent()) return;
    this.isLoaded = true;
    this.allFavoriteBookmarks.set(bookmarks);
  }

  /** A change that was refused changes nothing here. */
  async toggle(bookmark: ArticleBookmark): Promise<void> {
    const { bookId, contentId } = bookmark;
    const id = contentIdOf(bookmark);
    if (!id || id === this.saving()) return;
    this.saving.set(id);
    const isBookmarked = this.bookmarkedContentIds().has(id);
    const isSameUser = this.auth.whileSameUser();
    const change = isBookmarked ? this.books.removeBookmark(bookId, contentId) : this.books.saveBookmark(bookmark);
    const failure = await firstValueFrom(change).then(
      ({ error }) => error,
      () => true,
    );
    this.saving.set('');
    if (failure || !isSameUser()) return;
    // A list that was asked for before does not know of the change.
    this.requests.cancel();
    this.allFavoriteBookmarks.update((all) => {
      const others = all.filter((one) => contentIdOf(one) !== id);
      return isBookmarked ? others : [bookmark, ...others];
    });
    // Nor may this one pass for all of them.
    if (!this.isLoaded) void this.load(bookId);
  }
}
