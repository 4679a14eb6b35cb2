/*
 * Loads the parts of the home page's data side by side into one snapshot, publishes it and stores
 * it in the cache. Each load remembers the user it began for and keeps its result only if that
 * user is still there. When a part other than the sync fails, the last stored snapshot is used, or
 * an empty one. A change of user clears the published snapshot.
 */
import { inject, Injectable } from '@angular/core';
import { catchError, defer, finalize, forkJoin, map, of, tap, type Observable } from 'rxjs';
import { cacheNames } from '../../core/settings/storage-keys';
import { AuthService } from '../../core/session/auth.service';
import { Watched } from '../../core/state/watched';
import { CacheService } from '../../core/storage/cache.service';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { BookService } from '../../library/books/book.service';
import type { ArticleBookmark } from '../../library/books/bookmarks';
import type { HistoryEntry } from '../../library/books/history-entry';
import type { MedicalBook } from '../../library/records/medical-book';

export interface DashboardSnapshot {
  books: MedicalBook[];
  recentHistory: HistoryEntry[];
  bookmarks: ArticleBookmark[];
  specialtyPreview: string[];
  /** ISO time; missing when the snapshot was made without the server. */
  lastSyncedAt?: string;
}

/**
 * Of seven categories the first six are taken, in the order they came; a shorter list is taken
 * whole.
 */
const previewedSpecialties = 6;

const emptySnapshot: DashboardSnapshot = { books: [], recentHistory: [], bookmarks: [], specialtyPreview: [] };

/**
 * Brings the user's library data up to date behind the home page, so that lists, history and bookmarks are on the
 * device when the connection goes.
 */
@Injectable({ providedIn: 'root' })
export class DashboardService {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly cache = inject(CacheService);
  private readonly connectivity = inject(ConnectivityService);
  /**
   * Starts from the stored snapshot, so subscribers can get earlier data before the first load has
   * ended.
   */
  private readonly snapshot = new Watched(this.cache.get<DashboardSnapshot>(cacheNames.snapshot));
  private readonly loading = new Watched(false);
  private isSameUser = this.auth.whileSameUser();

  readonly snapshot$ = this.snapshot.stream;
  readonly loading$ = this.loading.stream;

  constructor() {
    this.auth.session$.subscribe(() => {
      // The old check must be asked before it is replaced below: a new one is bound to the new
      // user, and the former user's snapshot would stay.
      if (!this.isSameUser()) this.snapshot.set(null);
      this.isSameUser = this.auth.whileSameUser();
    });
  }

  /** Yields one snapshot, in the worst case an empty one, and never fails. */
  loadDashboard(): Observable<DashboardSnapshot> {
    // Deferred, so that the user is noted and the loading flag raised at each subscription, not
    // when the observable is made.
    return defer(() => {
      const isSameUser = this.auth.whileSameUser();
      this.loading.set(true);
      // Emits once all five streams have completed. Only the sync has its own catch, so its
      // failure does not cost the other parts, while a failure of one of those leads to the last
      // snapshot.
      return forkJoin({
        books: this.books.loadLibrary(),
        recentHistory: this.books.loadRecentHistory(),
        bookmarks: this.books.loadAllBookmarks(),
        categories: this.books.loadCategories(),
        synced: this.books.sync().pipe(catchError(() => of({}))),
      }).pipe(
        map(({ books, recentHistory, bookmarks, categories }): DashboardSnapshot => ({
          books,
          recentHistory,
          bookmarks,
          specialtyPreview: categories.slice(0, previewedSpecialties),
          ...(this.connectivity.isOnline && { lastSyncedAt: new Date().toISOString() }),
        })),
        tap((snapshot) => isSameUser() && this.keep(snapshot)),
        catchError(() => of(this.lastSnapshot())),
        finalize(() => this.loading.set(false)),
      );
    });
  }

  /**
   * Skipped when the user has changed during the load; the caller still receives the snapshot
   * then, but neither cache nor stream does.
   */
  private keep(snapshot: DashboardSnapshot): void {
    this.cache.trySet(cacheNames.snapshot, snapshot);
    this.snapshot.set(snapshot);
  }

  private lastSnapshot(): DashboardSnapshot {
    const stored = this.cache.get<DashboardSnapshot>(cacheNames.snapshot);
    if (stored) this.snapshot.set(stored);
    return stored ?? emptySnapshot;
  }
}
