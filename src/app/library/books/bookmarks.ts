import { inject, Injectable } from '@angular/core';
import { catchError, defer, from, map, mergeMap, of, reduce, switchMap, tap, type Observable } from 'rxjs';
import { cacheNames } from '../../core/settings/storage-keys';
import { AuthService } from '../../core/session/auth.service';
import { PersonCalls } from '../../core/session/person-calls';
import { CacheService } from '../../core/storage/cache.service';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { refusalReason } from '../../core/transport/refused-call';
import type { SaveResult } from './annotations';
import { ListsByBook } from './lists-by-book';
import { notSignedIn, readerMarkTexts } from './texts';

export interface ArticleBookmark {
  contentId: string;
  contentTitle: string;
  bookId: string;
  bookTitle: string;
}

/** A bookmarked figure, table or video of an article. */
export interface GraphicBookmark extends ArticleBookmark {
  graphicId: string;
  graphicTitle: string;
  /** "figure" for a picture, "graphic" for a panel with a figure or table, "video" for a film. */
  graphicKind?: string;
}

/** The names by which the server knows one kind of bookmark. */
interface BookmarkKind {
  cacheKey: string;
  id: 'contentId' | 'graphicId';
  load: string;
  list: string;
  save: string;
  saved: string;
  remove: string;
  notSaved: string;
  notRemoved: string;
}

const articleKind: BookmarkKind = {
  cacheKey: cacheNames.bookmarks,
  id: 'contentId',
  load: '/app/book/loadBookmark',
  list: 'bookmarks',
  save: '/pwa/book/saveFavorite',
  saved: 'favorite',
  remove: '/pwa/book/removeFavorite',
  notSaved: readerMarkTexts.bookmarkNotSaved,
  notRemoved: readerMarkTexts.bookmarkNotRemoved,
};

const graphicKind: BookmarkKind = {
  cacheKey: cacheNames.graphicBookmarks,
  id: 'graphicId',
  load: '/app/book/loadGraphicBookmark',
  list: 'graphicBookmarks',
  save: '/pwa/book/saveGraphicFavorite',
  saved: 'graphicFavorite',
  remove: '/pwa/book/removeGraphicFavorite',
  notSaved: readerMarkTexts.graphicBookmarkNotSaved,
  notRemoved: readerMarkTexts.graphicBookmarkNotRemoved,
};

/** One kind of bookmark: kept on the server, with a copy on the device for reading offline. */
class Shelf<T extends ArticleBookmark> {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(PersonCalls);
  private readonly connectivity = inject(ConnectivityService);
  readonly copies: ListsByBook<T>;
  /** How many changes the server has taken. */
  private changes = 0;

  constructor(private readonly kind: BookmarkKind) {
    this.copies = new ListsByBook(inject(CacheService), kind.cacheKey);
  }

  /** Fails when neither the server nor the device can tell. */
  load(bookId: string): Observable<T[]> {
    return defer(() => {
      if (!this.auth.isAuthenticated) return of([]);
      if (!this.connectivity.isOnline) return this.copies.kept(bookId);
      const { changes } = this;
      return this.calls.ask<Record<string, T[]>>('packed', this.kind.load, { bookId }, this.kind.list).pipe(
        switchMap((reply) => {
          // The server may have made this list before a change of the meantime, which it would undo here.
          if (changes !== this.changes) return this.load(bookId);
          const bookmarks = reply[this.kind.list];
          this.copies.replace(bookId, bookmarks);
          return of(bookmarks);
        }),
        catchError((failure: unknown) => this.copies.kept(bookId, failure)),
      );
    });
  }

  save(bookmark: T): Observable<SaveResult> {
    return this.change(this.kind.save, { [this.kind.saved]: bookmark }, this.kind.notSaved, () =>
      this.copies.prepend(bookmark.bookId, bookmark, this.hasId(this.idOf(bookmark))),
    );
  }

  remove(bookId: string, id: string): Observable<SaveResult> {
    const fields = { bookId: String(bookId), [this.kind.id]: String(id) };
    return this.change(this.kind.remove, fields, this.kind.notRemoved, () => this.copies.drop(bookId, this.hasId(String(id))));
  }

  private idOf(bookmark: T): string {
    return String((bookmark as Partial<GraphicBookmark>)[this.kind.id]);
  }

  private hasId(id: string): (bookmark: T) => boolean {
    return (bookmark) => this.idOf(bookmark) === id;
  }

  private change(path: string, fields: object, failed: string, applyToCopies: () => void): Observable<SaveResult> {
    return defer(() => {
      if (!this.auth.isAuthenticated) return of({ error: notSignedIn });
      return this.calls.ask('encoded', path, fields).pipe(
        tap(() => {
          this.changes++;
          applyToCopies();
        }),
        map((reply) => reply as SaveResult),
        catchError((failure: unknown) => of({ error: refusalReason(failure, failed) })),
      );
    });
  }
}

@Injectable({ providedIn: 'root' })
export class Bookmarks {
  private readonly auth = inject(AuthService);
  readonly articles = new Shelf<ArticleBookmark>(articleKind);
  readonly graphics = new Shelf<GraphicBookmark>(graphicKind);

  /** Bookmarked articles of all the user's books, in the order in which the books' lists arrive. */
  loadAll(limit = 8): Observable<ArticleBookmark[]> {
    return defer(() => {
      const { bookIds } = this.auth;
      if (!bookIds.length) return of(this.articles.copies.all());
      return from(bookIds).pipe(
        mergeMap((bookId) => this.articles.load(bookId).pipe(catchError(() => of([])))),
        reduce<ArticleBookmark[], ArticleBookmark[]>((all, list) => [...all, ...list], []),
      );
    }).pipe(map((all) => all.slice(0, limit)));
  }
}
