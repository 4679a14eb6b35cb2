/*
 * Keeps the ids of bookmarked graphics per book in a signal and answers from it which buttons are
 * set or being saved. ensureLoaded fills a book's set from BookService and toggle changes one id
 * after a call without an error; both write through setBook, which puts a new Map into the signal.
 * A change of user empties the sets, and an answer that arrives for an earlier user is not
 * written. Until a book's set is there, its graphics count as not bookmarked.
 */
import { inject, Injectable, signal, type WritableSignal } from '@angular/core';
import { catchError, defer, finalize, map, of, tap, type Observable } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { BookService } from './book.service';
import type { GraphicBookmark } from './bookmarks';
import { notSignedIn, readerMarkTexts } from './texts';

/** `bookmarked` is the state after the call, also after a failed one. */
export interface GraphicBookmarkToggleResult {
  bookmarked: boolean;
  error?: string;
}

type Ids = ReadonlySet<string>;

/**
 * Ids are compared as trimmed text, so 12 and ' 12 ' are one graphic; null and undefined become
 * '', which counts as no id.
 */
const idOf = (graphicId: unknown) => String(graphicId ?? '').trim();

function put(ids: Ids | undefined, id: string, isIn: boolean): Ids {
  // A copy, because a signal compares by reference: changing the old set in place would notify
  // nobody. A book without a set starts from an empty one.
  const changed = new Set(ids);
  if (isIn) changed.add(id);
  else changed.delete(id);
  return changed;
}

/** Which figures, tables and videos are bookmarked, for the buttons of all readers. Templates may ask directly. */
@Injectable({ providedIn: 'root' })
export class GraphicBookmarksService {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly idsByBook = signal<ReadonlyMap<string, Ids>>(new Map());
  private readonly savingIds: WritableSignal<Ids> = signal(new Set<string>());

  constructor() {
    let isSameUser = this.auth.whileSameUser();
    this.auth.session$.subscribe(() => {
      if (isSameUser()) return;
      // The old check stays tied to the former user, so without a new one later session events
      // would empty the sets again.
      isSameUser = this.auth.whileSameUser();
      this.idsByBook.set(new Map());
    });
  }

  ensureLoaded(bookId: string): Observable<GraphicBookmark[]> {
    return defer(() => {
      const isSameUser = this.auth.whileSameUser();
      return this.books.loadGraphicBookmarksForBook(bookId).pipe(
        tap((bookmarks) => {
          if (isSameUser()) this.setBook(bookId, new Set(bookmarks.map(({ graphicId }) => idOf(graphicId))));
        }),
        catchError(() => of([])),
      );
    });
  }

  isBookmarked(bookId: string, graphicId: unknown): boolean {
    const id = idOf(graphicId);
    return !!id && !!this.idsByBook().get(bookId)?.has(id);
  }

  bookmarkIcon(bookId: string, graphicId: unknown): 'bookmark' | 'bookmark-outline' {
    return this.isBookmarked(bookId, graphicId) ? 'bookmark' : 'bookmark-outline';
  }

  isSaving(graphicId: unknown): boolean {
    return this.savingIds().has(idOf(graphicId));
  }

  /** A second press while the first is on its way changes nothing. */
  toggle(bookmark: GraphicBookmark): Observable<GraphicBookmarkToggleResult> {
    const { bookId } = bookmark;
    const id = idOf(bookmark.graphicId);
    if (!this.auth.isAuthenticated || !id) return of({ bookmarked: false, error: notSignedIn });
    const wasBookmarked = this.isBookmarked(bookId, id);
    if (this.isSaving(id)) return of({ bookmarked: wasBookmarked });
    // Happens at the call, not at the subscription. The id is released by finalize, so the caller
    // must subscribe to the result.
    this.savingIds.update((ids) => put(ids, id, true));
    const isSameUser = this.auth.whileSameUser();
    const change = wasBookmarked ? this.books.removeGraphicBookmark(bookId, id) : this.books.saveGraphicBookmark(bookmark);
    return change.pipe(
      map(({ error }) => {
        if (error) return { bookmarked: wasBookmarked, error };
        // Reads the set again when the answer comes, so that toggles of other graphics that ended
        // in the meantime are kept.
        if (isSameUser()) this.setBook(bookId, put(this.idsByBook().get(bookId), id, !wasBookmarked));
        return { bookmarked: !wasBookmarked };
      }),
      catchError(() => of({ bookmarked: wasBookmarked, error: readerMarkTexts.bookmarkNotUpdated })),
      finalize(() => this.savingIds.update((ids) => put(ids, id, false))),
    );
  }

  private setBook(bookId: string, ids: Ids): void {
    this.idsByBook.update((books) => new Map(books).set(bookId, ids));
  }
}
