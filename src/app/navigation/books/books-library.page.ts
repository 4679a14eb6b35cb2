/*
 * Shows a searchable, paged list of books in two parts: the pinned ones, which can be dragged into
 * another order, and the rest, cut into shelves. Typing, connection changes and pin changes lead
 * to calls on one PagedBooks, whose books feed displayBooks; both parts are computed from that.
 * Pins are kept by PinnedBooksService, so a tap on the star or a drag writes there and the screen
 * follows through its revision. Arriving books have their icons fetched ahead and are handed to
 * the pin service after a pause.
 */
import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import type { ReorderEndCustomEvent } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonReorderGroup } from '@ionic/angular/ion-reorder-group';
import { addIcons } from 'ionicons';
import { alertCircleOutline, cloudOfflineOutline, searchOutline, star } from 'ionicons/icons';
import { combineLatest, skip } from 'rxjs';
import { openPage } from '../../article/ways/open-page';
import { PageMainDirective } from '../../core/ui/page-main.directive';
import { noInternetMessage } from '../../core/texts';
import { SearchHeadComponent } from '../../account/top-nav/search-head.component';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { DialogsService } from '../../core/ui/dialogs.service';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { BookService } from '../../library/books/book.service';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { LocalIconsService } from '../../library/icons/local-icons.service';
import { PinnedBooksService } from '../../library/pins/pinned-books.service';
import { normalizeBookId } from '../../library/records/book-id';
import type { MedicalBook } from '../../library/records/medical-book';
import { goBackOrHome } from '../../toolkit/back/reader-back-navigation';
import { drawnInSteps } from '../../core/ui/lists/drawn-in-steps';
import { EndOfListComponent } from '../../core/ui/lists/end-of-list.component';
import { EntryFocusDirective } from '../../core/ui/lists/entry-focus.directive';
import { followConnection } from '../../library/shelves/follow-connection';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { mergeUniqueLibraryBooks, PagedBooks } from '../../library/shelves/paged-books';
import { ShelfDirective } from '../../library/shelves/shelf.directive';
import { booksTexts, listTexts } from '../texts';
import { hasDownloadedOfflineContent } from './downloaded-content';
import { LibraryBookComponent } from './library-book.component';
import { movePinned } from './move-pinned';
import { PinsFromElsewhere } from './pins-from-elsewhere';
import { booksOnShelf, inShelves } from './shelves';

/**
 * Counted from the last key: three letters typed 100 ms apart start one search, 300 ms after the
 * third.
 */
const typingPauseMs = 300;
/**
 * Pin changes that follow each other faster than this share one refresh.
 */
const refreshPauseMs = 150;
/**
 * Starts anew with each arrival of books, so the write waits until loading has been quiet for five
 * seconds.
 */
const rememberPauseMs = 5000;

/** The publishers' books: the reader's own choice first, then the catalogue as far as it was scrolled. */
@Component({
  selector: 'app-books-library',
  imports: [
    EndOfListComponent,
    EntryFocusDirective,
    IonContent,
    IonIcon,
    IonReorderGroup,
    LibraryBookComponent,
    ListSkeletonComponent,
    PageMainDirective,
    PageStateComponent,
    SearchHeadComponent,
    ShelfDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './books-library.page.html',
  styleUrl: './books-library.page.css',
})
export class BooksLibraryPage {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly books = inject(BookService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly dialogs = inject(DialogsService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly icons = inject(LocalIconsService);
  private readonly pinnedLibrary = inject(PinnedBooksService);

  /**
   * Later entries win: a key of booksTexts replaces the same key of listTexts, and offline is set
   * last.
   */
  protected readonly texts = { ...listTexts, ...booksTexts, offline: noInternetMessage };
  protected readonly searchQuery = signal('');
  /**
   * The callbacks use fields that are initialised further down, such as pinnedDisplayBooks, so
   * they must not run while this object is being constructed.
   */
  protected readonly list = new PagedBooks({
    load: (query, page) => this.books.loadLibraryBooks(query, page),
    // Only the further page is filtered here. displayBooks filters the whole list once more, after
    // the pins have been worked into it.
    merge: (books, further) => mergeUniqueLibraryBooks(books, this.books.filterBooksLibraryList(further)),
    extraPages: 8,
    arrived: (books) => {
      this.icons.prefetch([...this.pinnedDisplayBooks(), ...books]);
      this.rememberLater(books);
    },
    loadFailed: booksTexts.loadFailed,
  });

  /** Without the server the list holds the downloaded books. */
  protected readonly useLocalCatalog = computed(() => !this.connectivity.onlineSignal());
  protected readonly displayBooks = computed(() => {
    // Rises also when a remembered copy of a pinned book arrives.
    this.pinnedLibrary.revisionSignal();
    const books = this.list.books();
    // What counts is the query the list has applied, not the text in the field, so the pins keep
    // their places while somebody is still typing. Found books stay in the order in which the list
    // holds them.
    const shown = this.list.appliedQuery() ? books : this.pinnedLibrary.sortLibraryBooks(books, { includePinnedNotInList: true });
    return this.books.filterBooksLibraryList(shown);
  });
  /**
   * A set, because isPinned looks into it for every displayed book, once for each of the two
   * parts.
   */
  private readonly pinnedIds = computed(() => new Set(this.pinnedLibrary.pinnedIds));
  /**
   * Filtering keeps the order of displayBooks. The places that a drag reports are counted in this
   * list.
   */
  protected readonly pinnedDisplayBooks = computed(() => this.displayBooks().filter((book) => this.isPinned(book)));
  protected readonly drawnPins = drawnInSteps(this.pinnedDisplayBooks);
  protected readonly unpinnedDisplayBooks = computed(() => this.displayBooks().filter((book) => !this.isPinned(book)));
  private readonly drawnBooks = drawnInSteps(this.unpinnedDisplayBooks, { further: booksOnShelf });
  /**
   * With 14 books drawn this gives shelves of 6, 6 and 2.
   */
  protected readonly shelves = computed(() => inShelves(this.drawnBooks()));
  /**
   * During a search this part may hold only some of the pins, and a drag would then hand just
   * those to reorderPinned as the new order.
   */
  protected readonly canReorderPinned = computed(() => !this.list.appliedQuery() && this.pinnedDisplayBooks().length > 1);

  protected readonly retry: () => void;
  /**
   * Books that have come but are not yet handed to the pin service. rememberArrived empties it.
   */
  private arrivedBooks: MedicalBook[] = [];
  private rememberTimer?: ReturnType<typeof setTimeout>;
  private searchTimer?: ReturnType<typeof setTimeout>;
  private refreshTimer?: ReturnType<typeof setTimeout>;

  /**
   * The inject calls and takeUntilDestroyed without an argument need the injection context of a
   * constructor; in a later method they would throw.
   */
  constructor() {
    addIcons({ alertCircleOutline, cloudOfflineOutline, searchOutline, star });
    this.retry = followConnection({
      // Takes the text now in the field, even if its typing pause has not run out yet.
      begin: (ready) => void this.list.search(this.searchQuery(), ready),
      isEmpty: () => !this.list.books().length,
      goOnOnline: () => this.list.goOnOnline(),
    });
    // The order of the downloaded books, and so what stands on each page, follows the pins.
    this.pinnedLibrary.revision$.pipe(skip(1), takeUntilDestroyed()).subscribe(() => {
      // The first revision is skipped above, so only later ones get here. Online the recomputed
      // displayBooks is enough; only the list of downloaded books has to be asked for anew.
      if (this.useLocalCatalog() && !this.list.appliedQuery()) this.softReloadLibrary();
    });
    const fromElsewhere = inject(PinsFromElsewhere);
    this.pinnedLibrary.ensureLoaded().pipe(takeUntilDestroyed()).subscribe();
    // Emits once both have a value, then on a change of either, so pins that could not be fetched
    // offline are asked for again when the connection returns. Calls may overlap, since fetch
    // passes over ids already on their way.
    const occasions = combineLatest([this.pinnedLibrary.ids$, this.connectivity.isOnline$]);
    occasions.pipe(takeUntilDestroyed()).subscribe(([ids]) => void fromElsewhere.fetch(ids));
    inject(DestroyRef).onDestroy(() => {
      // Books still waiting for their pause are handed over now and would otherwise be lost. The
      // other two timers are only dropped, as they would load a list nobody sees.
      this.rememberArrived();
      clearTimeout(this.searchTimer);
      clearTimeout(this.refreshTimer);
    });
  }

  protected onBack(): void {
    goBackOrHome(this.location, this.router);
  }

  protected onSearchInput(text: string): void {
    this.searchQuery.set(text);
    clearTimeout(this.searchTimer);
    this.searchTimer = setTimeout(() => this.onSearchSubmit(), typingPauseMs);
  }

  protected onSearchSubmit(): void {
    // A submit within the typing pause would otherwise be followed by a second search for the same
    // text.
    clearTimeout(this.searchTimer);
    void this.list.search(this.searchQuery());
  }

  protected openBook(book: MedicalBook): void {
    // A book whose id normalizes to nothing has no address to open, so the tap does nothing.
    if (!normalizeBookId(book.id)) return;
    const { id: bookId, title: bookTitle, type: bookType } = book;
    // The address carries the id as the record has it, not the normalized one. The whole record
    // goes along as navigation state.
    void openPage(this.router, { path: '/bookhub', query: { bookId, bookTitle, bookType }, state: { book } });
  }

  /** Among the downloaded books stand pinned ones that are not on the device. */
  protected isReady({ id, folderName }: MedicalBook): boolean {
    // The value is not used: the read ties the template to the download revision, so that
    // readiness is asked for again when it changes.
    this.downloads.revision();
    return this.useLocalCatalog() && this.downloads.isBookReady(id, folderName);
  }

  protected async onTogglePin(book: MedicalBook): Promise<void> {
    const id = normalizeBookId(book.id);
    if (!id) return;
    // A pin by itself is only an id, so the record is kept for drawing the book when the list does
    // not hold it. This happens even if the reader then declines to unpin.
    this.pinnedLibrary.rememberBook(book);
    // Read before the toggle, so isPinned tells the old state. Pinning asks nothing, and neither
    // does unpinning a book whose download is queued with 0 bytes; one that failed after some
    // bytes does ask.
    const isLeaving = this.isPinned(book) && hasDownloadedOfflineContent(book, this.downloads);
    if (isLeaving && !(await this.confirmUnpinWithDownloadedContent(book))) return;
    // An unpinning that the server refuses lights the star again.
    this.pinnedLibrary.togglePin(id).subscribe({ error: () => {} });
  }

  protected onPinnedReorder({ detail }: ReorderEndCustomEvent): void {
    const order = movePinned(this.pinnedDisplayBooks(), detail.from, detail.to);
    // The list is drawn anew from the pins, so the kit puts the row back where it was.
    detail.complete(false);
    // By now complete has been called, also for a drag that moved nothing. Ionic keeps the reorder
    // gesture unfinished until that call.
    if (!order) return;
    order.forEach((book) => this.pinnedLibrary.rememberBook(book));
    // Ids that normalize to nothing are left out of the order.
    this.pinnedLibrary.reorderPinned(order.map(({ id }) => normalizeBookId(id)).filter(Boolean)).subscribe();
  }

  private isPinned({ id }: MedicalBook): boolean {
    // Pins are toggled and reordered by normalized id, so the lookup has to normalize as well.
    return this.pinnedIds().has(normalizeBookId(id));
  }

  private confirmUnpinWithDownloadedContent({ title }: MedicalBook): Promise<boolean> {
    // A book without a title gives an empty string to the question instead of undefined.
    const message = booksTexts.unpinDownloaded(title?.trim() ?? '');
    return this.dialogs.ask({ header: booksTexts.unpinQuestion, message, action: booksTexts.unpinAction });
  }

  /** All remembered books are written at once, which would be felt while the reader scrolls. */
  private rememberLater(books: MedicalBook[]): void {
    // Pages add up here: two that come within five seconds are handed over in one call.
    this.arrivedBooks.push(...books);
    clearTimeout(this.rememberTimer);
    this.rememberTimer = setTimeout(() => this.rememberArrived(), rememberPauseMs);
  }

  private rememberArrived(): void {
    clearTimeout(this.rememberTimer);
    // splice(0) hands the books over and empties the buffer in one step, so the call on destroy
    // does not repeat what the timer has already done.
    this.pinnedLibrary.rememberBooks(this.arrivedBooks.splice(0));
  }

  private softReloadLibrary(): void {
    clearTimeout(this.refreshTimer);
    this.refreshTimer = setTimeout(() => void this.list.refresh(), refreshPauseMs);
  }
}
