/*
 * Searches the text of one book and leads from a hit to its reader. The address is the way in:
 * readQuery takes the book, the mode and the words from it and starts runSearch, while a submit
 * writes the words to the address and starts the search itself. The key of book and words that
 * both set keeps the written address from searching a second time. Each search gets its own check,
 * so only the latest one may touch the results, the error and the loading state.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router, type ParamMap } from '@angular/router';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  chevronForwardOutline,
  documentTextOutline,
  libraryOutline,
  logInOutline,
  searchOutline,
} from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { dropBackStackTop, navigateBackWithFallback, previousBackStackEntry } from '../../core/back/back-stack';
import { AuthService } from '../../core/session/auth.service';
import { latestRequest } from '../../core/state/latest-request';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { errorText } from '../../core/transport/failure-text';
import { DialogsService } from '../../core/ui/dialogs.service';
import { BookService } from '../../library/books/book.service';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { OfflineBookReaderService } from '../../library/offline/offline-book-reader.service';
import { OfflineContextService } from '../../library/reading-mode/offline-context.service';
import { OpenedBookService } from '../../library/reading-mode/opened-book.service';
import { isPathwaysBook } from '../../library/records/book-kinds';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflineMode } from '../../library/records/reader-navigation';
import type { SearchResult } from '../../library/records/search-results';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { addressOf } from '../../toolkit/links/reader-routes';
import { showOfflineSearchDebugAlert } from './search-debug';
import { bookSearchTexts as texts } from './texts';
import { SharedModule } from '../../core/ui/shared.module';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SearchFieldComponent } from '../../core/ui/lists/search-field.component';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';

/** Finds words in the text of one book; a hit opens the article with the words marked. */
@Component({
  selector: 'app-book-search',
  imports: [MixedTextDirective, PageStateComponent, SearchFieldComponent, SharedModule, TopNavComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './book-search.page.html',
  styleUrls: ['../../core/ui/lists/rows.css', './book-search.page.css'],
})
export class BookSearchPage {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly context = inject(OfflineContextService);
  private readonly dialogs = inject(DialogsService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly opened = inject(OpenedBookService);
  private readonly packages = inject(OfflineBookReaderService);
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  /**
   * Each search begun here outdates the one before, so a slow answer cannot overwrite a newer one.
   */
  private readonly searchRequest = latestRequest();
  /**
   * Book id and words of the last search tied to the address, such as b1:heart. Null lets the same
   * address search again.
   */
  private loadedRouteKey: string | null = null;

  protected readonly texts = texts;
  protected readonly placeholders = [64, 48, 72, 55];
  readonly book = signal<MedicalBook | null>(null);
  readonly mode = signal<OfflineMode>('online');
  readonly bookId = signal('');
  readonly bookTitle = signal('');
  readonly searchQuery = signal('');
  readonly submittedQuery = signal('');
  readonly searchResults = signal<SearchResult[]>([]);
  readonly searchLoading = signal(false);
  readonly searchError = signal('');
  /**
   * The wish for a sign-in has no flag of its own: it is the error text itself, and ends when that
   * is cleared or replaced.
   */
  readonly needsSignIn = computed(() => this.searchError() === texts.signIn);
  readonly displayTitle = computed(() => this.bookTitle() || this.book()?.title || 'Book');
  readonly canSubmitBookSearch = computed(() => !!this.bookId() && !!this.searchQuery().trim() && !this.searchLoading());
  /**
   * No hits give an empty label, one hit the fixed text, and 3 hits the text with the number in
   * it.
   */
  readonly resultsCountLabel = computed(() => {
    const count = this.searchResults().length;
    return count > 1 ? texts.many(count) : count ? texts.one : '';
  });

  constructor() {
    addIcons({
      alertCircleOutline,
      arrowBackOutline,
      chevronForwardOutline,
      documentTextOutline,
      libraryOutline,
      logInOutline,
      searchOutline,
    });
    // The router hands over the current parameters at once on subscribing, so a search can start
    // while the page is still being constructed.
    this.route.queryParamMap.pipe(takeUntilDestroyed()).subscribe((query) => this.readQuery(query));
    const returns = inject(ConnectivityService).returns$.pipe(takeUntilDestroyed());
    // Repeats a search that ended in an error once the connection is back; results already shown
    // are left alone.
    returns.subscribe(() => this.submittedQuery() && this.searchError() && void this.runSearch(this.submittedQuery()));
  }

  /** The page is in front again: another one may have read another book meanwhile, or this one in another mode. */
  ionViewWillEnter(): void {
    const book = this.book();
    // Reads the snapshot, because coming back to an unchanged address does not make readQuery run.
    if (book) this.takeUp(book, this.route.snapshot.queryParamMap);
  }

  onSearchSubmit(): void {
    // A submit during a running search is dropped, not queued.
    if (!this.bookId() || this.searchLoading()) return;
    const q = this.searchQuery().trim();
    this.submittedQuery.set(q);
    if (q) {
      // Set before navigating: readQuery meets this same key in the new address and stops, as the
      // search is started below.
      this.loadedRouteKey = `${this.bookId()}:${q}`;
      // With merged parameters a null removes the entry, so an online search does not keep an old
      // offline=1.
      const queryParams = { q, offline: this.isOffline ? '1' : null };
      const state = { book: this.book() ?? undefined, offlineMode: this.mode() };
      void this.router.navigate([], {
        relativeTo: this.route,
        queryParams,
        queryParamsHandling: 'merge',
        replaceUrl: true,
        state,
      });
    }
    // Empty words go through as well: runSearch then removes the old hits and asks for input.
    void this.runSearch(q);
  }

  onClearClick(): void {
    // The hits and the submitted words stay, so the list still matches the words it was found by.
    this.searchQuery.set('');
    this.searchError.set('');
  }

  onSearchResultClick({ id, title }: SearchResult): void {
    const bookId = this.bookId();
    if (!bookId) return;
    // The words that found the hit, not those in the field, which may have changed since.
    const searchText = this.submittedQuery() || undefined;
    const bookTitle = this.displayTitle();
    // Logged before the check for a sign-in, so the tap of a guest is logged too.
    this.books.logUserActivity({ bookId, bookName: bookTitle, clickedTitle: title, clickedItemId: id, searchedText: searchText });
    const book = this.book();
    const query = {
      bookId,
      contentId: id,
      title,
      bookTitle,
      bookType: book?.type || 'unknown',
      offline: this.isOffline,
      searchText,
    };
    const reader = isPathwaysBook(book) ? '/pathway-viewer' : '/book-content';
    // The return address is that of the chosen article, not of this search.
    if (!this.auth.isAuthenticated) return this.signIn(addressOf(reader, query));
    const state = { ...(book && { book }), offlineMode: this.mode() };
    void openPage(this.router, { path: reader, query, state });
  }

  /** The hub takes the place of this page and of the hub that may lie below it, so that nobody goes in circles. */
  onBack(): void {
    const bookId = this.bookId();
    if (!bookId) return navigateBackWithFallback(this.router, '/books');
    // An entry such as /bookhub?bookId=b1 splits into path and parameters; without an entry the
    // path is empty and matches nothing.
    const [path, below] = (previousBackStackEntry() ?? '').split('?');
    // Only a hub of the same book is dropped. That of another book is a real step back and stays.
    if (path === '/bookhub' && new URLSearchParams(below).get('bookId') === bookId) dropBackStackTop();
    const book = this.book();
    const query = { bookId, bookTitle: this.bookTitle() || book?.title };
    void openPage(this.router, { path: '/bookhub', query, replaces: true, ...(book && { state: { book } }) });
  }

  signIn(returnUrl = this.router.url): void {
    void openPage(this.router, signInFirst(returnUrl));
  }

  private get isOffline(): boolean {
    return this.mode() === 'offline';
  }

  private readQuery(query: ParamMap): void {
    const text = (name: string) => query.get(name)?.trim() ?? '';
    const [id, title, q] = [text('bookId'), text('bookTitle'), text('q')];
    // Has to come before the id is set, since it compares with the book shown until now.
    if (id !== this.bookId()) this.forgetSearch();
    this.bookId.set(id);
    if (!id) return this.searchError.set(texts.noBook);
    this.bookTitle.set(title);
    // A record handed over with the navigation comes first. Without one, the id, title and type in
    // the address make a minimal book.
    const given = this.opened.readBookFromNavigationState(id);
    const book = this.downloads.enrichBookWithOfflineMetadata(
      given ?? { id, title: title || 'Book', type: text('bookType') || 'unknown' },
    );
    this.book.set(book);
    // Stands before the check of the key, because the mode is not part of it: an address that
    // differs only in offline still changes the mode.
    this.takeUp(book, query);
    const key = `${id}:${q}`;
    if (!q || key === this.loadedRouteKey) return;
    this.loadedRouteKey = key;
    this.searchQuery.set(q);
    this.submittedQuery.set(q);
    void this.runSearch(q);
  }

  private takeUp(book: MedicalBook, query: ParamMap): void {
    // The address only asks for offline; the service decides which mode holds.
    const mode = this.opened.resolveOfflineMode(book.id, query.get('offline')?.trim() === '1');
    this.mode.set(mode);
    this.context.setActiveBook(book, mode);
    if (mode === 'offline') this.context.setModeForBook(book.id, mode);
  }

  /** What was found in one book says nothing of the next. */
  private forgetSearch(): void {
    // Outdates a search still running, whose hits would otherwise land under the next book.
    this.searchRequest.cancel();
    this.loadedRouteKey = null;
    this.searchQuery.set('');
    this.submittedQuery.set('');
    this.searchResults.set([]);
    this.searchError.set('');
    this.searchLoading.set(false);
  }

  private async runSearch(query: string): Promise<void> {
    const isCurrent = this.searchRequest.begin();
    this.searchResults.set([]);
    // Empty words are judged before the sign-in, so a guest who typed nothing is asked for words
    // first.
    this.searchError.set(!query ? texts.empty : this.auth.isAuthenticated ? '' : texts.signIn);
    // Follows the error just set, so the early return below leaves no loading state behind.
    this.searchLoading.set(!this.searchError());
    // A sign-in leads back here, and the search is still to be done.
    if (this.needsSignIn()) this.loadedRouteKey = null;
    if (this.searchError()) return;
    const options = { book: this.book(), offlineMode: this.mode() };
    try {
      // Takes the first answer only. A stream that ends without one rejects and is handled as a
      // failure.
      const results = await firstValueFrom(this.books.searchBookFts(this.bookId(), this.displayTitle(), query, options));
      if (!isCurrent()) return;
      this.searchResults.set(results);
      // No hits are no error on the page, but in a package they may have a technical cause, so the
      // details are offered.
      if (this.isOffline && !results.length) this.showOfflineSearchDiagnostics(texts.none);
    } catch (failure) {
      if (!isCurrent()) return;
      this.searchError.set(resolveOfflineSearchError(failure));
      if (this.isOffline) this.showOfflineSearchDiagnostics(texts.offlineFailed, this.searchError());
    } finally {
      // Runs after the early returns too, and an outdated search must not end the loading state of
      // its successor.
      if (isCurrent()) this.searchLoading.set(false);
    }
  }

  private showOfflineSearchDiagnostics(header: string, error?: string): void {
    // An error given here replaces the one in the last record, and also forces the dialog open.
    const record = { ...this.packages.lastOfflineSearchDebug, ...(error && { error }) };
    void showOfflineSearchDebugAlert(this.dialogs, header, record, !!error);
  }
}

/**
 * A message such as "Row too big to fit into CursorWindow", known from SQLite on Android, becomes
 * the hint about page size. Other messages pass unchanged, and an empty one becomes the general
 * failure text.
 */
export function resolveOfflineSearchError(failure: unknown): string {
  // A failure thrown as a bare string serves as its own fallback text.
  const message = errorText(failure, typeof failure === 'string' ? failure : '');
  return /cursorwindow|row too big/i.test(message) ? texts.rowTooBig : message || texts.failed;
}
