import { inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { finiteVersion, type ContentAiContext } from '../content_ai/content-ai-records';
import { uptodateBookId } from '../core/settings/fixed-ids';
import { BookService } from '../library/books/book.service';
import { knownServerVersion } from '../library/clinical-reference/reference-update';
import { DownloadManagerService } from '../library/downloads/download-manager.service';
import { isNewerEdition } from '../library/editions/newer-version';
import { OfflineBookReaderService } from '../library/offline/offline-book-reader.service';
import { OfflineContextService } from '../library/reading-mode/offline-context.service';
import { OpenedBookService } from '../library/reading-mode/opened-book.service';
import type { BookRequestOptions } from '../library/records/book-request';
import type { MedicalBook } from '../library/records/medical-book';
import type { OfflineMode } from '../library/records/reader-navigation';
import { editionMonth, formatVersionLabel } from '../toolkit/editions/version-label';
import type { ReaderQuery } from '../toolkit/links/reader-routes';
import { noteOfPackage, type EditionNote } from './edition-note';
import { editionNoteTexts as texts } from './texts';

/** Most books are of this kind, and its rules do the least to an article. */
const defaultBookType = 'clinicalkey';

/** The book that a reading page is in: what the page before told of it, its kind, and the mode it is read in. */
@Injectable()
export class ReaderBook {
  private readonly books = inject(BookService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly offlineContext = inject(OfflineContextService);
  private readonly opened = inject(OpenedBookService);
  private readonly packages = inject(OfflineBookReaderService);
  private readonly book = signal<MedicalBook | null>(null);
  private query: Pick<ReaderQuery, 'bookId' | 'bookTitle'> = { bookId: '', bookTitle: '' };
  private archiveFolderName = '';
  readonly bookType = signal(defaultBookType);
  readonly offlineMode = signal<OfflineMode>('online');

  open(query: ReaderQuery): void {
    this.archiveFolderName = '';
    this.take(query);
    this.offlineMode.set(this.opened.resolveOfflineMode(query.bookId, query.offline));
    const book = this.book();
    if (book) this.offlineContext.setActiveBook(book, this.offlineMode());
  }

  /** For topics and outlines. An older edition is read from the server and leaves the current one's mode alone. */
  openTopic(query: ReaderQuery, archiveFolderName: string): void {
    this.archiveFolderName = archiveFolderName;
    this.take(query);
    this.offlineMode.set(archiveFolderName ? 'online' : this.opened.resolveTopicOfflineMode(query.bookId, query.offline));
    if (!archiveFolderName) this.offlineContext.setActiveBook(this.resolveActiveBook(), this.offlineMode());
  }

  /** The book for requests and for the pages that follow. */
  resolveActiveBook(): MedicalBook {
    const { bookId: id, bookTitle: title } = this.query;
    const book = this.book() ?? { id, title, type: this.bookType() };
    const folderName = this.downloads.getResolvedFolderName(book);
    return folderName && folderName !== book.folderName ? { ...book, folderName } : book;
  }

  options(): BookRequestOptions & { book: MedicalBook; offlineMode: OfflineMode } {
    const { archiveFolderName } = this;
    return { book: this.resolveActiveBook(), offlineMode: this.offlineMode(), ...(archiveFolderName && { archiveFolderName }) };
  }

  /** YYYYMM of what is read where that is not the server's newest: an older edition, or a package. */
  readEdition(): number | null {
    const { bookId } = this.query;
    if (!this.archiveFolderName) {
      return this.isReadFromPackage() ? editionMonth(this.downloads.getInstalledPackageVersion(bookId)) : null;
    }
    // Under the reference's own id stands the record of the current edition.
    const version = bookId === uptodateBookId ? null : this.book()?.version;
    return editionMonth(this.archiveFolderName) ?? editionMonth(version);
  }

  /** Of a topic that was brought up to date in its package, `topicVersion` is the newer one. */
  editionNote(topicVersion?: number): EditionNote | null {
    const edition = this.readEdition();
    if (this.archiveFolderName) {
      return { text: texts.older(edition ? formatVersionLabel(edition) : this.archiveFolderName), isOlder: true };
    }
    if (!this.isReadFromPackage()) return null;
    const ofTopic = editionMonth(topicVersion);
    const read = isNewerEdition(ofTopic, edition) ? ofTopic : edition;
    const newest = this.query.bookId === uptodateBookId ? knownServerVersion() : this.book()?.version;
    return noteOfPackage(read, newest);
  }

  /**
   * For translations and summaries: they are of the edition that is read, and those that readers share are not taken for
   * an older text, nor made of one.
   */
  editionForAi(): Pick<ContentAiContext, 'bookVersion' | 'isOldEdition'> {
    const { bookId } = this.query;
    const installed = this.isReadFromPackage() ? this.downloads.getInstalledPackageVersion(bookId) : null;
    const isOldEdition = !!this.archiveFolderName || (bookId === uptodateBookId && !!this.editionNote()?.isOlder);
    return { bookVersion: finiteVersion(installed ?? this.resolveActiveBook().version), ...(isOldEdition && { isOldEdition }) };
  }

  isReadFromPackage(): boolean {
    const { book, offlineMode } = this.options();
    return this.packages.shouldUseOfflineData(book, offlineMode);
  }

  /** A saved highlight that the page before wants to be shown. */
  readFocusHighlightText(): string {
    const texts = this.opened.navigationStates().map((state) => String(state.focusHighlightText ?? '').trim());
    return texts.find(Boolean) ?? '';
  }

  private take(query: ReaderQuery): void {
    const { bookId, bookType } = query;
    this.query = query;
    const book = this.opened.readBookFromNavigationState(bookId) ?? this.offlineContext.resolveBook(bookId);
    this.book.set(book);
    this.bookType.set(book?.type || bookType || (bookId === uptodateBookId ? 'uptodate2' : defaultBookType));
    if (!book?.type && !bookType && bookId) void this.ensureBookTypeFromMeta(bookId);
  }

  private async ensureBookTypeFromMeta(bookId: string): Promise<void> {
    const book = await firstValueFrom(this.books.loadBookById(bookId)).catch(() => null);
    if (!book?.type || this.query.bookId !== bookId || this.book()) return;
    this.book.set(book);
    this.bookType.set(book.type);
  }
}
