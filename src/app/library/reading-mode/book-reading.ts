import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { Subject, type Subscription } from 'rxjs';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { UpToDateService } from '../clinical-reference/uptodate.service';
import { DownloadManagerService } from '../downloads/download-manager.service';
import { getBookId } from '../records/book-id';
import { bookTypeOf } from '../records/book-kinds';
import type { MedicalBook } from '../records/medical-book';
import type { OfflinePackageState } from '../records/package-records';
import type { OfflineMode } from '../records/reader-navigation';
import { OfflineContextService } from './offline-context.service';
import { writeHistoryOfflineMode } from './page-mode';

/**
 * How the book of a page is read, from the server or from its package, and how far the package is. It alone changes the
 * mode: for this page, for the pages that follow, for the next visit. Each page that lets people choose has its own
 * (`providers: [BookReading]`).
 */
@Injectable()
export class BookReading {
  private readonly context = inject(OfflineContextService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly reference = inject(UpToDateService);
  private packageWatch?: Subscription;
  private readonly book = signal<MedicalBook | null>(null);
  private readonly currentMode = signal<OfflineMode>('online');
  private readonly packageState = signal<OfflinePackageState>('none');
  /** The reader's choice, as far as this page has seen it. */
  private storedMode: OfflineMode = 'online';

  readonly mode = this.currentMode.asReadonly();
  readonly offlineState = this.packageState.asReadonly();
  /** Also while a newer package is on its way, which may take days. */
  readonly isPackageReadable = computed(() => {
    this.downloads.revision();
    return this.downloads.isBookReady(this.book()?.id);
  });
  /** Emits when the package has got further. */
  readonly packageChanges = new Subject<void>();

  constructor() {
    inject(DestroyRef).onDestroy(() => this.packageWatch?.unsubscribe());
  }

  /** The book is read as it was last, or in the mode that its page has found out. */
  open(book: MedicalBook, mode = this.context.getModeForBook(book.id)): void {
    this.book.set(book);
    this.currentMode.set(mode);
    this.storedMode = this.context.getModeForBook(book.id);
    this.context.setActiveBook(book, this.mode());
    this.watchPackage(book);
  }

  /** There is no book; the mode was that of the one before. */
  close(): void {
    this.book.set(null);
    this.packageWatch?.unsubscribe();
    this.currentMode.set('online');
  }

  /** The server told more of the same book. */
  update(book: MedicalBook): void {
    this.book.set(book);
  }

  /** The page is in front again. Answers the mode that other pages chose for the book meanwhile, if it is another one. */
  resume(): OfflineMode | null {
    const book = this.book();
    if (!book) return null;
    const stored = this.context.getModeForBook(book.id);
    // This page may have opened in another one than was chosen, as without a connection.
    const mode = stored === this.storedMode ? this.mode() : stored;
    this.storedMode = stored;
    this.context.setActiveBook(book, mode);
    return mode === this.mode() ? null : mode;
  }

  /** Whether the reader asked for this mode: without a connection a page may have opened in it by itself. */
  isChosen(): boolean {
    return this.storedMode === this.mode();
  }

  /** Of any book, as it was last read. */
  modeOf(bookId: string): OfflineMode {
    return this.context.getModeForBook(bookId);
  }

  setMode(mode: OfflineMode): void {
    const book = this.book();
    this.currentMode.set(mode);
    if (book) {
      this.context.setModeForBook(book.id, mode);
      this.storedMode = mode;
      this.context.setActiveBook(book, mode);
      if (getBookId(book) === uptodateBookId || bookTypeOf(book).includes('uptodate')) this.reference.setMode(mode);
    }
    writeHistoryOfflineMode(mode);
  }

  private watchPackage(book: MedicalBook): void {
    this.packageWatch?.unsubscribe();
    const follow = (state: OfflinePackageState) => {
      if (getBookId(this.book()) !== getBookId(book)) return;
      this.packageState.set(state);
      this.packageChanges.next();
    };
    this.packageWatch = this.downloads.watchOfflineState(book.id).subscribe(follow);
    const settled = () => follow(this.downloads.getOfflineState(book.id));
    this.downloads.hydrateBookState(book).then(settled, settled);
  }
}
