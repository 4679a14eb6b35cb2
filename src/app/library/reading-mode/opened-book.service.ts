import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { DownloadManagerService } from '../downloads/download-manager.service';
import { getBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import type { OfflineMode, ReaderNavigationState } from '../records/reader-navigation';
import { OfflineContextService } from './offline-context.service';
import { readHistoryOfflineMode, resolvePageOfflineMode, resolvePageOfflineModeFromHistory } from './page-mode';

/** What a page is told about the book that it opens with. */
@Injectable({ providedIn: 'root' })
export class OpenedBookService {
  private readonly router = inject(Router);
  private readonly connectivity = inject(ConnectivityService);
  private readonly context = inject(OfflineContextService);
  private readonly downloads = inject(DownloadManagerService);

  /** What the navigation in progress hands over, then what stays with the history entry. */
  navigationStates(): ReaderNavigationState[] {
    return [this.router.currentNavigation()?.extras.state ?? {}, history.state ?? {}];
  }

  /** The record that came with the navigation, if it is of this book. */
  readBookFromNavigationState(bookId: string): MedicalBook | null {
    const books = this.navigationStates().map((state) => state.book);
    return books.find((book) => book && String(book.id) === bookId) ?? null;
  }

  /** The mode in which the page reads; `queryOfflineFlag` is what its address asks for. */
  resolveOfflineMode(bookId: string, queryOfflineFlag: boolean): OfflineMode {
    return resolvePageOfflineMode(bookId, {
      ...this.modesOf(bookId),
      queryOfflineFlag,
      navigationMode: this.navigationStates()[0].offlineMode ?? readHistoryOfflineMode(),
      storedMode: this.context.getModeForBook(bookId),
    });
  }

  /** The same for a drug reference. Without the server only its package can be read, whatever was chosen before. */
  resolveToolMode(book: MedicalBook, queryOfflineFlag = false): OfflineMode {
    const canOnlyBeOffline = !this.connectivity.isApiAvailable && this.downloads.isBookReady(book.id, book.folderName);
    return canOnlyBeOffline ? 'offline' : this.resolveOfflineMode(getBookId(book), queryOfflineFlag);
  }

  /** The same for topics of the clinical reference and for outlines. */
  resolveTopicOfflineMode(bookId: string, queryOfflineFlag: boolean): OfflineMode {
    const storedBookMode = this.context.getModeForBook(bookId);
    return resolvePageOfflineModeFromHistory(bookId, { ...this.modesOf(bookId), queryOfflineFlag, storedBookMode });
  }

  private modesOf(bookId: string) {
    return {
      hasPersistedMode: this.context.hasPersistedModeForBook(bookId),
      activeBookId: this.context.getActiveBook()?.id,
      activeMode: this.context.getActiveMode(),
    };
  }
}
