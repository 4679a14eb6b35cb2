/*
 * Holds the reading mode, package state, download progress and server readiness of one fixed book,
 * and decides from them whether content may be shown, searched or updated. The four values are
 * changed here and read as signals or streams. Downloads feed the state and progress, and
 * `loadMetadata` settles readiness after each request. After `setMode('online')` a page has to
 * load the book again before content counts as readable. Searches, history and highlights are
 * passed on to their own services, the searches only while content can be shown.
 */
import { inject, Injectable } from '@angular/core';
import {
  catchError,
  defer,
  distinctUntilChanged,
  filter,
  map,
  of,
  switchMap,
  takeUntil,
  tap,
  throwError,
  type Observable,
} from 'rxjs';
import { noInternetMessage } from '../../core/texts';
import { isPlainWebBuild } from '../../core/platform/runtime';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { legacyReferenceModeKey, referenceModeKey } from '../../core/settings/storage-keys';
import { Watched } from '../../core/state/watched';
import { removeText, tryWriteText } from '../../core/storage/local-store';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { BookService } from '../books/book.service';
import { countMostViewed, type MostViewedItem } from '../books/history-views';
import { DownloadManagerService } from '../downloads/download-manager.service';
import { OfflineBookReaderService } from '../offline/offline-book-reader.service';
import { OfflineContextService } from '../reading-mode/offline-context.service';
import { writeHistoryOfflineMode } from '../reading-mode/page-mode';
import { normalizeOfflineMode, readStoredReferenceMode } from '../reading-mode/reference-mode';
import { getBookId } from '../records/book-id';
import type { ContentInfo } from '../records/content-records';
import type { MedicalBook } from '../records/medical-book';
import type { OfflinePackageState } from '../records/package-records';
import type { OfflineMode } from '../records/reader-navigation';
import type { SearchResult, SearchSuggestion } from '../records/search-results';
import type { UpToDateSearchQuery } from '../search/reference-search';
import { SearchService } from '../search/search.service';
import { BookHighlights } from './book-highlights';
import { buildGuestUpToDateBook, isUpToDateBook } from './reference-book';
import { ReferenceMetadata } from './reference-metadata';
import { compareWithServer, noUpdate, rememberServerVersion, type UpdateCheckResult } from './reference-update';

type Book = MedicalBook | null | undefined;

/**
 * The clinical reference: the mode in which it is read, its package, and whether the server's copy can be read.
 * What it tells of its state is read from signals, so templates and computed values follow it.
 */
@Injectable({ providedIn: 'root' })
export class UpToDateService {
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly context = inject(OfflineContextService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly highlights = inject(BookHighlights);
  private readonly metadata = inject(ReferenceMetadata);
  private readonly reader = inject(OfflineBookReaderService);
  private readonly searches = inject(SearchService);

  /**
   * Without a stored choice the reference starts online.
   */
  private readonly modes = new Watched<OfflineMode>(readStoredReferenceMode() ?? 'online');
  private readonly packageStates = new Watched<OfflinePackageState>('none');
  private readonly progress = new Watched(0);
  /**
   * False until a first request succeeds, so online content stays closed at start.
   */
  private readonly serverReady = new Watched(false);

  readonly bookId = uptodateBookId;
  readonly mode$ = this.modes.stream.pipe(distinctUntilChanged());
  readonly offlineState$ = this.packageStates.stream.pipe(distinctUntilChanged());
  readonly downloadProgress$ = this.progress.stream;
  readonly serverPackageReady$ = this.serverReady.stream.pipe(distinctUntilChanged());
  readonly formatBytes = this.downloads.formatBytes;

  /**
   * These subscriptions last as long as the app and follow the fixed id only; `startDownload`
   * therefore copies the values for the book it is given.
   */
  constructor() {
    this.downloads.watchOfflineState(uptodateBookId).subscribe((state) => this.packageStates.set(state));
    this.downloads.watchProgress(uptodateBookId).subscribe((percent) => this.progress.set(percent));
  }

  get mode(): OfflineMode {
    return this.modes.signal();
  }

  get offlineState(): OfflinePackageState {
    return this.packageStates.signal();
  }

  /** The server's copy was there when it was last asked for. */
  get serverPackageReady(): boolean {
    return this.serverReady.signal();
  }

  /**
   * The two modes have separate conditions: an installed package does not open content online, and
   * a ready server does not open it offline.
   */
  get canShowContent(): boolean {
    if (this.mode === 'online') return this.connectivity.onlineSignal() && this.serverPackageReady;
    // While an update is on its way, or has failed, the installed package is read.
    this.downloads.revision();
    // `revision()` is read above for its dependency only, its value being dropped. With a state of
    // "downloading" and an older package still installed, the second half keeps the content open.
    return this.offlineState === 'ready' || this.downloads.isBookReady(uptodateBookId);
  }

  get canSearch(): boolean {
    return this.canShowContent;
  }

  /**
   * Only "none" asks for a download; a paused or running one is covered by `isDownloading`.
   */
  get needsDownload(): boolean {
    return this.mode === 'offline' && this.offlineState === 'none';
  }

  get isDownloading(): boolean {
    return ['downloading', 'paused', 'extracting'].includes(this.offlineState);
  }

  /** Going online asks for the record anew: the server's copy may be in rebuilding by now. */
  setMode(requested: OfflineMode): void {
    // From here on the normalized value is used for storage, context, history and signal, so they
    // cannot disagree.
    const mode = normalizeOfflineMode(requested);
    tryWriteText(referenceModeKey, mode);
    // Leaves a single stored mode, so an old entry cannot contradict the new one.
    removeText(legacyReferenceModeKey);
    this.context.setModeForBook(uptodateBookId, mode);
    writeHistoryOfflineMode(mode);
    // Must come before the mode is set: otherwise watchers would briefly see "online" together
    // with a readiness from an earlier request.
    if (mode === 'online') this.serverReady.set(false);
    this.modes.set(mode);
  }

  /** Fails with the text to show; never while the reference is read offline. */
  loadUpToDateBook(): Observable<MedicalBook> {
    return defer(() => {
      const { isApiAvailable } = this.connectivity;
      if (this.modes.value === 'offline') {
        // The device's record is complete enough to read with, so the server merely adds to it and
        // its failure is not passed on.
        const book = this.bookOnDevice();
        return isApiAvailable ? this.completedByServer(book) : of(book);
      }
      // The plain web build tries the request even when the API is marked unavailable; other
      // builds fail at once with the text about the connection.
      if (!isApiAvailable && !isPlainWebBuild()) return throwError(() => new Error(noInternetMessage));
      return this.loadMetadata().pipe(
        map((book) => this.downloads.enrichBookWithOfflineMetadata(book)),
        // The user may have gone offline while the server was asked.
        catchError((failure: unknown) => (this.modes.value === 'offline' ? of(this.bookOnDevice()) : throwError(() => failure))),
      );
    });
  }

  /**
   * Null clears the active book. The mode is also stored under the book's own id, which may differ
   * from the fixed one that `setMode` writes.
   */
  syncOfflineContext(book: Book): void {
    this.context.setActiveBook(book ?? null, this.modes.value);
    const id = getBookId(book);
    if (id) this.context.setModeForBook(id, this.modes.value);
  }

  /**
   * Both values are set after the wait, one right after the other. A queue item at 40 gives 40;
   * without an item, "ready" gives 100 and any other state 0.
   */
  async syncOfflineStateForBook(book: Book): Promise<void> {
    const state = book ? await this.downloads.syncBookStateAsync(book) : 'none';
    const item = book && this.downloads.getQueueItem(book.id);
    this.packageStates.set(state);
    this.progress.set(item?.progress ?? (state === 'ready' ? 100 : 0));
  }

  /**
   * Needs an installed package of this reference; otherwise the answer is `noUpdate` and nothing
   * is compared.
   */
  async checkForUpdate(book: Book): Promise<UpdateCheckResult> {
    const isReady = this.offlineState === 'ready' || (!!book && this.downloads.isBookReady(book.id, book.folderName));
    return book && isReady && isUpToDateBook(book) ? compareWithServer(book, this.downloads) : noUpdate;
  }

  shouldReadTocLocally(book: Book): boolean {
    return this.reader.shouldUseUptodate2OfflineData(book, this.mode);
  }

  /**
   * A blank query, a missing book or closed content gives an empty list without a call to the
   * search service.
   */
  loadSuggestions(query: string, book: Book): Observable<SearchSuggestion[]> {
    if (!this.canSearch || !query.trim() || !book) return of([]);
    return this.searches.loadUpToDateSuggestions(book.id, query);
  }

  searchArticles(book: Book, query: UpToDateSearchQuery): Observable<SearchResult[]> {
    return this.canSearch && book ? this.searches.searchUpToDateArticles(book.id, query) : of([]);
  }

  search(query: string, book: Book): Observable<SearchResult[]> {
    // The general search is confined to this book by a list of one.
    return this.canSearch && query.trim() && book ? this.searches.globalSearch(query, [book]) : of([]);
  }

  /** The articles that the user opened most. */
  loadMostViews(bookId: string): Observable<MostViewedItem[]> {
    return this.books.loadHistoryForBook(bookId).pipe(map((entries) => countMostViewed(entries, bookId)));
  }

  loadHighlights(bookId: string): Observable<ContentInfo[]> {
    return this.highlights.load(bookId);
  }

  /** Tells how far the download is until the package can be read. It goes on when nobody listens. */
  startDownload(book: MedicalBook): Observable<number> {
    // The download begins at subscription, and the progress is watched only after the start has
    // gone through.
    return defer(() => this.downloads.startDownload(book)).pipe(
      switchMap(() => {
        // Each state goes on to `packageStates`, but only "ready" gets through the filter and ends
        // the progress. `takeUntil` listens to the states before the percentages, so a package
        // reported ready at once completes the stream without any.
        const isReady$ = this.downloads.watchOfflineState(book.id).pipe(
          tap((state) => this.packageStates.set(state)),
          filter((state) => state === 'ready'),
        );
        return this.downloads.watchProgress(book.id).pipe(
          tap((percent) => this.progress.set(percent)),
          takeUntil(isReady$),
        );
      }),
    );
  }

  /**
   * Starts from the built-in record, so it needs neither a connection nor an earlier answer of the
   * server.
   */
  private bookOnDevice(): MedicalBook {
    return this.downloads.enrichBookWithOfflineMetadata(buildGuestUpToDateBook());
  }

  /** The package keeps its folder; whatever else the server knows is newer. */
  private completedByServer(book: MedicalBook): Observable<MedicalBook> {
    return this.loadMetadata().pipe(
      map((record) => {
        // Placed after both spreads so that it wins: a device folder "A" stays "A" though the
        // record says "B". The record's folder is used only when the device has none.
        const folderName = book.folderName || record.folderName;
        return this.downloads.enrichBookWithOfflineMetadata({ ...book, ...record, folderName });
      }),
      catchError(() => of(book)),
    );
  }

  /**
   * Readiness can become true only here. Offline reading passes through here too when the API is
   * available, so the value is kept up to date in both modes.
   */
  private loadMetadata(): Observable<MedicalBook> {
    return this.metadata.load().pipe(
      tap({
        next: (book) => {
          // Stored before readiness is announced, so whoever reacts to it already finds the new
          // version.
          rememberServerVersion(book);
          this.serverReady.set(true);
        },
        // `tap` only notes the failure; the error still reaches the caller, which chooses between
        // a fallback and a message.
        error: () => this.serverReady.set(false),
      }),
    );
  }
}
