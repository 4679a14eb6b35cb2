import { DestroyRef, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { isNativeOrDesktopBuild } from '../../core/platform/runtime';
import { latestRequest } from '../../core/state/latest-request';
import { BookService } from '../books/book.service';
import { getBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import type { OfflineMode } from '../records/reader-navigation';
import { BookReading } from './book-reading';
import { OpenedBookService } from './opened-book.service';

/** The book with which a drug reference was entered, and whether it is read from the server or from its package. */
export abstract class EnteredBook {
  private readonly books = inject(BookService);
  private readonly requests = latestRequest();
  protected readonly opened = inject(OpenedBookService);
  protected readonly reading = inject(BookReading);

  readonly mode = this.reading.mode;
  readonly book = signal<MedicalBook | null>(null);
  readonly loading = signal(true);
  /** Why there is no book to read. */
  readonly error = signal('');
  readonly showNetworkToggle = isNativeOrDesktopBuild();

  constructor() {
    inject(DestroyRef).onDestroy(() => this.requests.cancel());
  }

  /** The answer tells whether what was begun still counts. */
  protected begin(): () => boolean {
    this.loading.set(true);
    this.error.set('');
    return this.requests.begin();
  }

  /** What the page before handed over; any book where none is named. */
  protected handedBook(bookId: string): MedicalBook | undefined {
    const handed = this.opened.navigationStates().map(({ book }) => book);
    return handed.find((book) => book && (!bookId || getBookId(book) === bookId)) ?? undefined;
  }

  protected refuse(reason: string): void {
    this.book.set(null);
    this.reading.close();
    this.error.set(reason);
    this.loading.set(false);
  }

  protected show(book: MedicalBook, mode: OfflineMode): void {
    this.book.set(book);
    this.reading.open(book, mode);
    this.loading.set(false);
  }

  /** What the navigation handed over may be older than the package that can be had now. */
  protected async refreshBookDownloadMetadata(isCurrent: () => boolean, complete = (book: MedicalBook) => book): Promise<void> {
    const book = this.book();
    const found = book && (await firstValueFrom(this.books.loadBookById(getBookId(book))).catch(() => null));
    if (!found || !isCurrent()) return;
    const { fileSize, folderSize, version, iconUrl, coverUrl } = found;
    const told = Object.entries({ url: found.url?.trim() || undefined, fileSize, folderSize, version, iconUrl, coverUrl });
    const news = Object.fromEntries(told.filter(([, value]) => value !== undefined && value !== null));
    const fresh = complete({ ...book, ...news });
    this.book.set(fresh);
    this.reading.update(fresh);
  }
}
