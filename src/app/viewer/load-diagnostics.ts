import { inject, Injectable } from '@angular/core';
import { noInternetMessage } from '../core/texts';
import { isSessionConflictMessage } from '../core/transport/api-error-message';
import { DialogsService } from '../core/ui/dialogs.service';
import { OfflineBookReaderService } from '../library/offline/offline-book-reader.service';
import { showOfflineContentDebugAlert } from '../library/offline/offline-diagnostics';
import { ReaderBook } from '../article/reader-book';

/** A lost connection and a second device say all there is to say. */
export const explainsItself = (error: string) => error === noInternetMessage || isSessionConflictMessage(error);

/** Tells, for whoever helps the reader, why something could not be loaded. */
@Injectable()
export class LoadDiagnostics {
  private readonly book = inject(ReaderBook);
  private readonly dialogs = inject(DialogsService);
  private readonly reader = inject(OfflineBookReaderService);

  tell(header: string, stage: string, contentId: string, error: string): void {
    if (explainsItself(error)) return;
    const facts = { stage, contentId, offlineMode: this.book.offlineMode() };
    const record = { ...this.reader.lastOfflineContentDebug, ...facts };
    void showOfflineContentDebugAlert(this.dialogs, header, record, { force: true });
  }
}
