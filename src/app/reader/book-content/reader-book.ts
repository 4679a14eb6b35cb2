import { inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { BookService } from '../../library/books/book.service';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { OfflineContextService } from '../../library/reading-mode/offline-context.service';
import { readHistoryOfflineMode, resolvePageOfflineMode } from '../../library/reading-mode/page-mode';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflineMode, ReaderNavigationState } from '../../library/records/reader-navigation';
import type { ReaderQuery } from './reader-query';

/** Most books are of this kind, and its rules do the least to an article. */
const defaultBookType = 'clinicalkey';

/** The book that a reading page is in: what the page before told of it, its kind, and the mode it is read in. */
@Injectable()
export class ReaderBook {
  private readonly router = inject(Router);
  private readonly books = inject(BookService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly offlineContext = inject(OfflineContextService);
  private readonly book = signal<MedicalBook | null>(null);
  private query: Pick<ReaderQuery, 'bookId' | 'bookTitle'> = { bookId: '', bookTitle: '' };
  readonly bookType = signal(defaultBookType);
  readonly offlineMode = signal<OfflineMode>('online');

  open(query: ReaderQuery): void {
    const { bookId, bookType } = query;
    this.query = query;
    const book = this.readBookFromNavigationState(bookId);
    this.book.set(book);
    this.offlineMode.set(this.resolveOfflineModeForBook(bookId, query.offline));
    this.bookType.set(book?.type || bookType || defaultBookType);
    if (book) this.offlineContext.setActiveBook(book, this.offlineMode());
    if (!book?.type && !bookType && bookId) void this.ensureBookTypeFromMeta(bookId);
  }

  /** The book for requests and for the pages that follow. */
  resolveActiveBook(): MedicalBook {
    const { bookId: id, bookTitle: title } = this.query;
    const book = this.book() ?? { id, title, type: this.bookType() };
    const folderName = this.downloads.getResolvedFolderName(book);
    return folderName && folderName !== book.folderName ? { ...book, folderName } : book;
  }

  options(): { book: MedicalBook; offlineMode: OfflineMode } {
    return { book: this.resolveActiveBook(), offlineMode: this.offlineMode() };
  }

  /** A saved highlight that the page before wants to be shown. */
  readFocusHighlightText(): string {
    const texts = this.navigationStates().map((state) => String(state.focusHighlightText ?? '').trim());
    return texts.find(Boolean) ?? '';
  }

  private readBookFromNavigationState(bookId: string): MedicalBook | null {
    const books = this.navigationStates().map((state) => state.book);
    return books.find((book) => book && String(book.id) === bookId) ?? null;
  }

  private resolveOfflineModeForBook(bookId: string, queryOfflineFlag: boolean): OfflineMode {
    return resolvePageOfflineMode(bookId, {
      queryOfflineFlag,
      navigationMode: this.navigationStates()[0].offlineMode ?? readHistoryOfflineMode(),
      storedMode: this.offlineContext.getModeForBook(bookId),
      hasPersistedMode: this.offlineContext.hasPersistedModeForBook(bookId),
      activeBookId: this.offlineContext.getActiveBook()?.id,
      activeMode: this.offlineContext.getActiveMode(),
    });
  }

  /** What the navigation in progress hands over, then what stays with the history entry. */
  private navigationStates(): ReaderNavigationState[] {
    return [this.router.currentNavigation()?.extras.state ?? {}, history.state ?? {}];
  }

  private async ensureBookTypeFromMeta(bookId: string): Promise<void> {
    const book = await firstValueFrom(this.books.loadBookById(bookId)).catch(() => null);
    if (!book?.type || this.query.bookId !== bookId || this.book()) return;
    this.book.set(book);
    this.bookType.set(book.type);
  }
}
