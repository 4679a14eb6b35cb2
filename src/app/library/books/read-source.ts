import { inject, Injectable } from '@angular/core';
import { OfflineBookReaderService } from '../offline/offline-book-reader.service';
import { OfflineContextService } from '../reading-mode/offline-context.service';
import type { BookRequestOptions } from '../records/book-request';
import type { MedicalBook } from '../records/medical-book';
import type { OfflineMode } from '../records/reader-navigation';
import { DownloadedBooks } from './downloaded-books';

/** Where a read of a book goes. */
export interface ReadSource {
  book: MedicalBook | null;
  mode: OfflineMode;
  /** Set for an older edition, which only the server has. */
  archiveFolderName: string;
  /** The package answers, and its answer is final. */
  fromPackage: boolean;
  /** The package may stand in when the server fails. */
  mayFallBack: boolean;
}

/** Decides for each read of a book between the server and the package on the device. */
@Injectable({ providedIn: 'root' })
export class ReadSources {
  private readonly context = inject(OfflineContextService);
  private readonly downloaded = inject(DownloadedBooks);
  private readonly reader = inject(OfflineBookReaderService);

  of(bookId: string, options: BookRequestOptions = {}): ReadSource {
    const archiveFolderName = options.archiveFolderName?.trim() ?? '';
    const known = this.context.resolveBook(bookId, options.book);
    const mode = archiveFolderName ? 'online' : (options.offlineMode ?? this.modeOf(bookId));
    const book = known ?? (mode === 'offline' ? this.downloaded.find(bookId) : null);
    const fromPackage = !archiveFolderName && this.reader.shouldUseOfflineData(book, mode);
    return { book, mode, archiveFolderName, fromPackage, mayFallBack: mode === 'offline' };
  }

  /** The active mode says nothing of any other book than the active one. */
  private modeOf(bookId: string): OfflineMode {
    return this.context.resolveBook(bookId) ? this.context.getActiveMode() : this.context.getModeForBook(bookId);
  }
}
