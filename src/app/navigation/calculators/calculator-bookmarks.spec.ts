/*
 * Checks CalculatorBookmarks against fake book and session services: whose bookmarks remain when
 * loading fails, and what happens when a bookmark is set while the list is still on its way.
 */
import { TestBed } from '@angular/core/testing';
import { of, Subject, throwError } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { BookService } from '../../library/books/book.service';
import type { ArticleBookmark } from '../../library/books/bookmarks';
import { CalculatorBookmarks } from './calculator-bookmarks';

const bookmark = (contentId: string): ArticleBookmark => ({ bookId: 'u', bookTitle: 'U', contentId, contentTitle: contentId });

it('never shows those of the person before, not even when the new ones fail', async () => {
  const auth = { isAuthenticated: true, username: 'sara' };
  const loadBookmarksForBook = vi.fn().mockReturnValueOnce(of([bookmark('1')]));
  TestBed.configureTestingModule({
    providers: [
      CalculatorBookmarks,
      { provide: BookService, useValue: { loadBookmarksForBook } },
      { provide: AuthService, useValue: auth },
    ],
  });
  const bookmarks = TestBed.inject(CalculatorBookmarks);
  await bookmarks.load('u');
  loadBookmarksForBook.mockReturnValue(throwError(() => new Error('cut')));
  // The same user is still signed in, so a failed load leaves the one bookmark standing.
  await bookmarks.load('u');
  expect(bookmarks.bookmarkedContentIds().size).toBe(1);
  // With another name load empties the list before it asks, so the failure that follows finds
  // nothing left to show.
  auth.username = 'omid';
  await bookmarks.load('u');
  expect(bookmarks.bookmarkedContentIds().size).toBe(0);
});

it('shows all bookmarks although one was set before they had come', async () => {
  const lists: Subject<ArticleBookmark[]>[] = [];
  // Each load gets a Subject of its own, so the test decides when the first and the second answer
  // come.
  const books = { loadBookmarksForBook: () => (lists.push(new Subject()), lists.at(-1)), saveBookmark: () => of({}) };
  TestBed.configureTestingModule({
    providers: [
      CalculatorBookmarks,
      { provide: BookService, useValue: books },
      { provide: AuthService, useValue: { isAuthenticated: true, whileSameUser: () => () => true } },
    ],
  });
  const bookmarks = TestBed.inject(CalculatorBookmarks);
  void bookmarks.load('u');
  await bookmarks.toggle(bookmark('2'));
  // The toggle has cancelled this request, so its answer, which lacks bookmark 2, is dropped.
  lists[0].next([bookmark('1')]);
  expect([...bookmarks.bookmarkedContentIds()]).toEqual(['2']);
  // No list had been loaded when the toggle ended, so it asked for this second one.
  lists[1].next([bookmark('2'), bookmark('1')]);
  // load goes on in promise callbacks after the answer; they run before this timer does.
  await new Promise((settled) => setTimeout(settled));
  expect([...bookmarks.bookmarkedContentIds()]).toEqual(['2', '1']);
});
