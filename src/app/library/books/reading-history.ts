import { inject, Injectable } from '@angular/core';
import { catchError, defer, firstValueFrom, from, map, mergeMap, of, reduce, switchMap, tap, type Observable } from 'rxjs';
import { environment } from '../../../environments/environment';
import { cacheNames } from '../../core/settings/storage-keys';
import { AuthService } from '../../core/session/auth.service';
import { PersonCalls } from '../../core/session/person-calls';
import { CacheService } from '../../core/storage/cache.service';
import { ApiClient } from '../../core/transport/api-client';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { answered } from '../../core/transport/refused-call';
import { newestFirst, type HistoryEntry } from './history-entry';
import { ListsByBook } from './lists-by-book';
import { PendingVisits } from './pending-visits';

/** What a page reports when the user opens something of a book. */
export interface UserActivity {
  bookId: string;
  bookName: string;
  clickedTitle: string;
  /** The article's content id, or "toc-" and the node's id for a node without an article. */
  clickedItemId: string | number;
  searchedText?: string;
}

/**
 * What the user opened. Visits made without the server wait in a queue of their own for each person and are sent
 * in one call as soon as the server is back.
 */
@Injectable({ providedIn: 'root' })
export class ReadingHistory {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly calls = inject(PersonCalls);
  private readonly connectivity = inject(ConnectivityService);
  private readonly copies = new ListsByBook<HistoryEntry>(inject(CacheService), cacheNames.history, true);
  /** One flush after another, so that none sends what the one before has sent. */
  private flushes: Promise<void> = Promise.resolve();

  constructor() {
    this.connectivity.isOnline$.subscribe((isOnline) => isOnline && void this.flush());
    this.auth.session$.subscribe((session) => session?.user.username && void this.flush());
  }

  /** Fails when neither the server nor the device can tell. */
  loadForBook(bookId: string): Observable<HistoryEntry[]> {
    return defer(() => {
      if (!this.auth.isAuthenticated) return of([]);
      return this.ask(bookId).pipe(catchError((failure: unknown) => this.copies.kept(bookId, failure)));
    });
  }

  /** The newest visits to all the user's books. */
  loadRecent(limit = 8): Observable<HistoryEntry[]> {
    return defer(() => {
      const { bookIds } = this.auth;
      if (!bookIds.length) return of(this.copies.all());
      const ofBook = (bookId: string) =>
        this.ask(bookId).pipe(
          tap((entries) => this.copies.replace(bookId, entries)),
          catchError(() => of(this.copies.of(bookId))),
        );
      return from(bookIds).pipe(
        mergeMap(ofBook),
        reduce<HistoryEntry[], HistoryEntry[]>((all, entries) => [...all, ...entries], []),
      );
    }).pipe(map((all) => newestFirst(all).slice(0, limit)));
  }

  log({ bookId, bookName, clickedTitle, clickedItemId, searchedText }: UserActivity): void {
    if (!this.auth.isAuthenticated) return;
    const entry: HistoryEntry = {
      dateAndTime: new Date().toISOString(),
      bookId,
      bookName,
      clickedTitle,
      clickedItemId: String(clickedItemId),
      ...(searchedText && { searchedText }),
    };
    this.copies.prepend(bookId, entry);
    const pending = new PendingVisits(this.auth.username);
    if (!this.connectivity.isOnline) return pending.add(entry);
    const body = this.auth.buildAuthenticatedPayload({ history: entry });
    // An empty reply is none of a refusal.
    const saved = this.api.postPlain<object | null>('/pwa/book/saveHistory', body).pipe(
      map((reply) => reply ?? {}),
      answered(),
    );
    saved.subscribe({
      error: () => {
        pending.add(entry);
        void this.flush();
      },
    });
  }

  /** Sends what waits; settles when that has ended, well or not. */
  flush(): Promise<void> {
    return (this.flushes = this.flushes.then(() => this.sendPending()));
  }

  /** The daily exchange with the server, after which everything waiting has been sent. */
  sync(): Observable<object> {
    return defer(() => {
      if (!this.auth.isAuthenticated || !this.connectivity.isOnline) return of({});
      this.connectivity.markSyncing();
      const fields = { version: environment.appVersion, lastModifiedInfo: {} };
      return from(this.flush()).pipe(
        switchMap(() => this.calls.ask<object>('encoded', '/app/sync', fields)),
        tap(() => this.connectivity.markSynced()),
        catchError(() => {
          this.connectivity.markSyncError();
          return of({});
        }),
      );
    });
  }

  private ask(bookId: string): Observable<HistoryEntry[]> {
    if (!this.connectivity.isOnline) return this.copies.kept(bookId);
    return this.calls
      .ask<{ histories: HistoryEntry[] }>('packed', '/app/book/loadHistory', { bookId }, 'histories')
      .pipe(map(({ histories }) => histories));
  }

  private async sendPending(): Promise<void> {
    if (!this.auth.isAuthenticated || !this.connectivity.isOnline) return;
    const pending = new PendingVisits(this.auth.username);
    const entries = pending.read();
    if (!entries.length) return;
    const body = this.auth.buildAuthenticatedPayload({ newHistoryInsertedList: entries });
    try {
      await firstValueFrom(this.api.postEncoded('/app/syncHistory', body).pipe(answered()));
      pending.remove(entries);
    } catch {
      // They wait for the next occasion.
    }
  }
}
