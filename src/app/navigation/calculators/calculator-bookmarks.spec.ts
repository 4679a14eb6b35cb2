import { TestBed } from '@angular/core/testing';
import { of, Subject } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { BookService } from '../../library/books/book.service';
import type { ArticleBookmark } from '../../library/books/bookmarks';
import { CalculatorBookmarks } from './calculator-bookmarks';

const bookmark = (contentId: string): ArticleBookmark => ({ bookId: 'u', bookTitle: 'U', contentId, contentTitle: contentId });

it('shows all bookmarks although one was set before they had come', async () => {
  const lists: Subject<ArticleBookmark[]>[] = [];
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
  lists[0].next([bookmark('1')]);
  expect([...bookmarks.bookmarkedContentIds()]).toEqual(['2']);
  lists[1].next([bookmark('2'), bookmark('1')]);
  await new Promise((settled) => setTimeout(settled));
  expect([...bookmarks.bookmarkedContentIds()]).toEqual(['2', '1']);
});
