import { computed, inject, Injectable, signal } from '@angular/core';
import { Router, type ParamMap } from '@angular/router';
import { noteOfAnswers, type EditionNote } from '../article/edition-note';
import { openPage, signInFirst } from '../article/ways/open-page';
import { isNativeOrDesktopBuild } from '../core/platform/runtime';
import { AuthService } from '../core/session/auth.service';
import { latestRequest } from '../core/state/latest-request';
import { BookFinder } from '../library/books/book-finder';
import { DownloadManagerService } from '../library/downloads/download-manager.service';
import { isSafeFolderName } from '../library/downloads/folder-names';
import {
  defaultInteractionsBook,
  isInteractionsBook,
  isMicromedexBook,
  resolveInteractionsBookContext,
} from '../library/drug-references/drug-books';
import { buildInteractionsRoute, micromedexRoutePath, sanfordRoutePath } from '../library/drug-references/drug-routes';
import { isPackageArriving } from '../library/reading-mode/book-locks';
import { BookReading } from '../library/reading-mode/book-reading';
import { OfflineContextService } from '../library/reading-mode/offline-context.service';
import { OpenedBookService } from '../library/reading-mode/opened-book.service';
import { getBookId } from '../library/records/book-id';
import { isPharmaSuiteBook, isSanfordBook } from '../library/records/book-kinds';
import type { MedicalBook } from '../library/records/medical-book';
import type { OfflineMode } from '../library/records/reader-navigation';
import type { InteractionContext } from './drug-interactions.service';
import { RegimenStore } from './regimen.store';
import { builderTexts as texts } from './texts';

const trimmed = (text: string | null | undefined) => text?.trim() ?? '';

/** Where the server did not answer, a record made from the address stands in, from which nothing can be downloaded. */
const isWhole = (book: MedicalBook | null) => !!book?.url;

/** The book whose database the checker asks: which it is, how it is read, and whether it can be asked now. */
@Injectable()
export class CheckerBook {
  private readonly auth = inject(AuthService);
  private readonly context = inject(OfflineContextService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly finder = inject(BookFinder);
  private readonly opened = inject(OpenedBookService);
  private readonly reading = inject(BookReading);
  private readonly router = inject(Router);
  private readonly store = inject(RegimenStore);
  private readonly requests = latestRequest();

  readonly mode = this.reading.mode;
  /** None where the checker was opened without naming one; the usual database then answers, guests too. */
  readonly book = signal<MedicalBook | null>(null);
  readonly loadingBook = signal(false);
  readonly backUrl = signal('/home');
  /** What names the book in the address of this page and of the results. */
  readonly address = signal({ bookId: '', bookTitle: '', folderName: '' });

  private readonly needsSignIn = computed(() => {
    this.auth.sessionSignal();
    return isPharmaSuiteBook(this.book()) && !this.auth.isAuthenticated;
  });
  readonly showOfflineControls = computed(() => isNativeOrDesktopBuild() && isInteractionsBook(this.book()));
  private readonly isUnlocked = computed(() => this.mode() === 'online' || this.reading.isPackageReadable());
  readonly canBeAsked = computed(() => !this.loadingBook() && !this.needsSignIn() && this.isUnlocked());
  readonly gateMessage = computed(() => {
    if (!this.showOfflineControls() || this.isUnlocked()) return '';
    return isPackageArriving(this.reading.offlineState()) ? texts.arriving : texts.downloadFirst;
  });

  /** A record made from the address offers no download; the package may be there all the same. */
  readonly showPackage = computed(() => isWhole(this.book()) || this.reading.offlineState() !== 'none');

  /** Drugs have numbers of their own in each book. */
  readonly databaseId = computed(() => resolveInteractionsBookContext(this.address()).bookId);

  /** The database of every question. */
  interactionContext(): Required<InteractionContext> {
    const { bookId, folderName } = this.address();
    const mode = this.mode();
    const onDevice = mode === 'offline' ? this.downloads.getResolvedFolderName(this.book()) : '';
    return { ...resolveInteractionsBookContext({ bookId, folderName: onDevice || folderName }), mode };
  }

  edition(): EditionNote | null {
    return noteOfAnswers(this.downloads, this.interactionContext());
  }

  followAddress(query: ParamMap): void {
    const [bookId, bookTitle, folder] = ['bookId', 'bookTitle', 'folderName'].map((name) => trimmed(query.get(name)));
    // One from outside must not lead out of the storage folder.
    this.address.set({ bookId, bookTitle, folderName: isSafeFolderName(folder) ? folder : '' });
    this.backUrl.set(bookId || bookTitle ? '/pharmasuite' : '/home');
    void this.loadBook(bookId);
  }

  /** The page is in front again: others may have read the book in another mode. */
  resume(): void {
    const mode = this.reading.resume();
    if (mode) this.reading.setMode(mode);
  }

  onModeChange(mode: OfflineMode): void {
    if (mode === this.mode()) return;
    this.reading.setMode(mode);
  }

  /** Sends whoever has to sign in for this book to do so; true when they are on their way. */
  sendToSignIn(): boolean {
    if (this.needsSignIn()) void openPage(this.router, signInFirst(buildInteractionsRoute(this.address())));
    return this.needsSignIn();
  }

  private async loadBook(id: string): Promise<void> {
    const isCurrent = this.requests.begin();
    this.loadingBook.set(false);
    if (!id) return this.useUsualDatabase();
    if (getBookId(this.book()) === id && isWhole(this.book())) return;
    const known = this.knownBook(id);
    if (known) return this.take(known);
    this.loadingBook.set(true);
    // While the server is silent the checker works with what the address tells.
    const found = await this.finder.find(id, isCurrent, () => {
      if (this.loadingBook()) this.take(this.bookFromAddress(id));
      this.loadingBook.set(false);
    });
    if (!isCurrent()) return;
    const isFirst = this.loadingBook();
    this.loadingBook.set(false);
    if (found) this.take(found, isFirst ? undefined : this.mode());
    else if (isFirst) this.take(this.bookFromAddress(id));
  }

  private knownBook(id: string): MedicalBook | null {
    const known = [this.opened.readBookFromNavigationState(id), this.store.getBook(), this.context.getActiveBook()];
    return known.find((book) => getBookId(book) === id && isWhole(book)) ?? null;
  }

  private bookFromAddress(id: string): MedicalBook {
    const { bookTitle, folderName } = this.address();
    const usual = defaultInteractionsBook;
    return { id, title: bookTitle || usual.title, folderName: folderName || usual.folderName, type: 'Pharma Suite' };
  }

  private useUsualDatabase(): void {
    this.book.set(null);
    const { bookTitle, folderName } = this.address();
    const { bookId, title, folderName: usualFolder } = defaultInteractionsBook;
    this.address.set({
      bookId: folderName ? '' : bookId,
      bookTitle: bookTitle || title,
      folderName: folderName || usualFolder,
    });
  }

  private take(given: MedicalBook, mode?: OfflineMode): void {
    const { bookTitle, folderName } = this.address();
    const address = {
      bookId: getBookId(given),
      bookTitle: given.title || bookTitle,
      folderName: trimmed(given.folderName) || folderName,
    };
    if (isPharmaSuiteBook(given) && !this.auth.isAuthenticated) {
      // In its place, else the way back from the sign-in would lead to it again.
      void openPage(this.router, { ...signInFirst(buildInteractionsRoute(address)), replaces: true });
      return;
    }
    const otherPage = isSanfordBook(given) ? sanfordRoutePath : isMicromedexBook(given) ? micromedexRoutePath : '';
    if (otherPage) {
      void openPage(this.router, { path: otherPage, query: address, state: { book: given }, replaces: true });
      return;
    }
    const book = this.downloads.enrichBookWithOfflineMetadata(given);
    this.book.set(book);
    this.store.setBook(book);
    this.address.set(address);
    this.backUrl.set('/pharmasuite');
    this.reading.open(book, mode ?? this.opened.resolveToolMode(book));
  }
}
