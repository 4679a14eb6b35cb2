/*
 * Lists the drug references and tools page by page, searches them as one types and opens the one
 * that is pressed. Typing and submitting both end in `list.search`, and `followConnection` gets
 * callbacks to the same list for loading and going on. Books that arrive pass through `inList`
 * before they are merged. The Quenzari reference has its own way in, which may first ask the
 * server for the edition; a request token keeps a late answer from opening a page after the reader
 * has left.
 */
import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { addIcons } from 'ionicons';
import { alertCircleOutline, cloudOfflineOutline, ellipseOutline, medkitOutline } from 'ionicons/icons';
import { SearchHeadComponent } from '../../account/top-nav/search-head.component';
import { openPage } from '../../article/ways/open-page';
import { rebuildBackStackForHub } from '../../core/back/back-stack';
import { AuthService } from '../../core/session/auth.service';
import { isQuenzariEnabled } from '../../core/settings/quenzari-flag';
import { latestRequest } from '../../core/state/latest-request';
import { commonTexts, noInternetMessage } from '../../core/texts';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { EndOfListComponent } from '../../core/ui/lists/end-of-list.component';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { BookService } from '../../library/books/book.service';
import { resolveMicromedexBookId } from '../../library/drug-references/drug-books';
import { quenzariRoutePath } from '../../library/drug-references/drug-routes';
import { QuenzariEditions } from '../../library/drug-references/quenzari-editions.service';
import { LocalIconsService } from '../../library/icons/local-icons.service';
import { categoryName, isQuenzariBook } from '../../library/records/book-kinds';
import type { MedicalBook } from '../../library/records/medical-book';
import { BookCoverComponent } from '../../library/shelves/book-cover.component';
import { followConnection } from '../../library/shelves/follow-connection';
import { mergeUniqueLibraryBooks, PagedBooks } from '../../library/shelves/paged-books';
import { resetToHome } from '../../toolkit/back/reader-back-navigation';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { hubTexts } from './texts';
import { toolPageOf } from './tool-page';

/**
 * Counts from the last letter: three letters typed 100 ms apart lead to one search, 300 ms after
 * the third.
 */
const typingPauseMs = 300;

/** All drug references and tools. The reference of Iranian brands stands first, whichever edition of it there is. */
@Component({
  selector: 'app-pharma-suite-hub',
  imports: [
    MixedTextDirective,
    BookCoverComponent,
    EndOfListComponent,
    ListSkeletonComponent,
    PageStateComponent,
    SearchHeadComponent,
    SharedModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './pharma-suite-hub.page.html',
  styleUrl: './pharma-suite-hub.page.css',
})
export class PharmaSuiteHubPage {
  private readonly auth = inject(AuthService);
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  protected readonly editions = inject(QuenzariEditions);
  private readonly icons = inject(LocalIconsService);
  private readonly router = inject(Router);
  /**
   * Tells whether an opening that waited for the server is still wanted.
   */
  private readonly openings = latestRequest();

  protected readonly texts = { ...hubTexts, retry: commonTexts.retry, offline: noInternetMessage };
  protected readonly categoryName = categoryName;
  /**
   * Read once when the page is made, and `inList` relies on the same value.
   */
  protected readonly showQuenzari = isQuenzariEnabled();
  protected readonly showOfflineBadge = computed(() => !this.connectivity.onlineSignal());
  protected readonly searchQuery = signal('');
  protected readonly isOpeningQuenzari = signal(false);
  protected readonly list = new PagedBooks({
    load: (query, page) => this.books.loadPharmaSuiteLibrary(query, page),
    // Only the further books are put through `inList`, and before the merge, so that it sees their
    // resolved ids.
    merge: (books, further) => mergeUniqueLibraryBooks(books, this.inList(further)),
    extraPages: 8,
    arrived: (books) => this.icons.prefetch(books),
    loadFailed: hubTexts.loadFailed,
  });

  protected readonly retry: () => void;
  private searchTimer?: ReturnType<typeof setTimeout>;

  constructor() {
    addIcons({ alertCircleOutline, cloudOfflineOutline, ellipseOutline, medkitOutline });
    // The callbacks read the query and the list when they are called, so a later load looks for
    // what the field says then. The list must exist before this runs.
    this.retry = followConnection({
      begin: (ready) => void this.list.search(this.searchQuery(), ready),
      isEmpty: () => !this.list.books().length,
      goOnOnline: () => this.list.goOnOnline(),
    });
    // A search still waiting for its pause would otherwise start after the page is gone.
    inject(DestroyRef).onDestroy(() => clearTimeout(this.searchTimer));
  }

  /**
   * Ionic may keep a page and show it again without a new constructor call, so the way back is
   * rebuilt on every entrance.
   */
  ionViewWillEnter(): void {
    rebuildBackStackForHub(this.router.url, '/pharmasuite', '/home');
  }

  /**
   * The page can live on after it was left. Cancelling makes a pending `openQuenzari` return
   * early, before it resets its flag, so the flag is reset here; otherwise the next press would be
   * ignored.
   */
  ionViewWillLeave(): void {
    this.openings.cancel();
    this.isOpeningQuenzari.set(false);
  }

  protected onBack(): void {
    resetToHome(this.router);
  }

  protected onSearchInput(text: string): void {
    this.searchQuery.set(text);
    clearTimeout(this.searchTimer);
    this.searchTimer = setTimeout(() => this.onSearchSubmit(), typingPauseMs);
  }

  /**
   * Drops the waiting timer first, so that sending off within the pause does not search twice. The
   * timer itself comes through here too.
   */
  protected onSearchSubmit(): void {
    clearTimeout(this.searchTimer);
    void this.list.search(this.searchQuery());
  }

  protected openBook(book: MedicalBook): void {
    // Without the server only what is on the device is listed.
    const offlineMode = this.connectivity.isApiAvailable ? undefined : 'offline';
    const page = toolPageOf(book, { isSignedIn: this.auth.isAuthenticated, offlineMode });
    // A book for which `toolPageOf` gives no page opens nothing.
    if (page) void openPage(this.router, page);
  }

  /** Opens whatever the server says; what is on the device is found by the page itself. */
  protected async openQuenzari(): Promise<void> {
    // A second press while the first still waits is ignored.
    if (this.isOpeningQuenzari()) return;
    const isCurrent = this.openings.begin();
    this.isOpeningQuenzari.set(true);
    // Without the server there is no book, and the page opens with its book fields undefined.
    const book = this.connectivity.isApiAvailable ? await this.editions.served() : null;
    // Returns without touching the flag, which may by now belong to a newer opening.
    if (!isCurrent()) return;
    this.isOpeningQuenzari.set(false);
    // Asks for the link and not the server as `openBook` does: with the link up but the server out
    // of reach, the page opens without a book and without the offline mark.
    const offlineMode = this.connectivity.isLinkUp ? undefined : 'offline';
    const { id: bookId, title: bookTitle, folderName, version } = book ?? {};
    void openPage(this.router, {
      path: quenzariRoutePath,
      query: { bookId, bookTitle, folderName, version, offlineMode },
      state: { offlineMode, ...(book && { book }) },
    });
  }

  /** The catalogue may leave out the id of Micromedex. */
  private inList(books: MedicalBook[]): MedicalBook[] {
    // With the Quenzari entry switched on, its books are left out of the list; with it off, they
    // stay like the others.
    const others = books.filter((book) => !this.showQuenzari || !isQuenzariBook(book));
    // Makes copies, so the records handed in keep their own ids.
    return others.map((book) => ({ ...book, id: resolveMicromedexBookId(book) }));
  }
}
