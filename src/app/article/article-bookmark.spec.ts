/*
 * Checks that the bookmark changes only after the server's answer, and only while the same article
 * is shown. Saving and removing share one Subject, so each test can look at the state before the
 * answer and then send it.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { AuthService } from '../core/session/auth.service';
import { BookService } from '../library/books/book.service';
import { ArticleBookmark } from './article-bookmark';

const article = { bookId: 'ref', bookTitle: 'UpToDate', contentId: '7', title: 'Sepsis' };

describe('the bookmark of an article', () => {
  let answer: Subject<{ error?: string }>;
  let bookmark: ArticleBookmark;

  beforeEach(() => {
    answer = new Subject();
    TestBed.configureTestingModule({
      providers: [
        ArticleBookmark,
        { provide: AuthService, useValue: { isAuthenticated: true } },
        { provide: BookService, useValue: { saveBookmark: () => answer, removeBookmark: () => answer } },
      ],
    });
    bookmark = TestBed.inject(ArticleBookmark);
  });

  it.each([
    ['turns when it was saved', {}, true],
    ['stays when it was refused', { error: 'Busy' }, false],
  ])('%s', async (_, reply, isBookmarked) => {
    const toggled = bookmark.toggleBookmark(article);
    // Holds before any answer, because the flag is set before the first await; it also turns away
    // a second tap.
    expect(bookmark.bookmarkSaving()).toBe(true);
    // One value is enough: firstValueFrom does not wait for the Subject to complete.
    answer.next(reply);
    await toggled;
    expect([bookmark.isBookmarked(), bookmark.bookmarkSaving()]).toEqual([isBookmarked, false]);
  });

  it('does not pass to the next article when it was saved late', async () => {
    const toggled = bookmark.toggleBookmark(article);
    // Showing another article cancels the running toggle, so the answer that follows must change
    // nothing.
    bookmark.show(false);
    answer.next({});
    await toggled;
    expect(bookmark.isBookmarked()).toBe(false);
  });
});
