import { inject, Injectable } from '@angular/core';
import { firstValueFrom, timeout } from 'rxjs';
import { isRefusal } from '../../core/transport/server-reply';
import { BookService } from '../books/book.service';
import { DownloadManagerService } from '../downloads/download-manager.service';
import { editionOf } from '../editions/newer-version';
import { normalizeBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import type { QuenzariActiveVersion } from './quenzari-records';
import { QuenzariService } from './quenzari.service';

export const quenzariTitle = 'Quenzari';

/** Nobody waits longer for the name of an edition: the reference opens without it, too. */
const longestWaitMs = 6000;

function bookOf({ active, ...served }: QuenzariActiveVersion, record: MedicalBook | null): MedicalBook {
  const folderName = served.folderName?.trim() || active?.folderName?.trim() || record?.folderName;
  const version = editionOf({ version: served.version ?? active?.version, folderName }) ?? record?.version;
  return {
    ...record,
    id: normalizeBookId(served.bookId),
    title: served.title?.trim() || record?.title || quenzariTitle,
    type: 'quenzari',
    folderName,
    version,
  };
}

/**
 * Which editions of the drug reference there are. Each has a book of its own in the catalogue, so the one on the device
 * and the one on the server may have different ids.
 */
@Injectable({ providedIn: 'root' })
export class QuenzariEditions {
  private readonly books = inject(BookService);
  private readonly downloads = inject(DownloadManagerService);
  private readonly quenzari = inject(QuenzariService);

  /** The edition that the server has active; null when it did not say. */
  async served(): Promise<MedicalBook | null> {
    const reply = await firstValueFrom(this.quenzari.active().pipe(timeout(longestWaitMs))).catch(() => null);
    if (!reply || isRefusal(reply) || !normalizeBookId(reply.bookId)) return null;
    const record = await firstValueFrom(
      this.books.loadBookById(normalizeBookId(reply.bookId)).pipe(timeout(longestWaitMs)),
    ).catch(() => null);
    return bookOf(reply, record);
  }

  /** The newest edition that can be read on this device. Templates that call this draw again when a package arrives or goes. */
  installed(): MedicalBook | null {
    this.downloads.revision();
    const found = this.downloads.findReadyOfflinePackageByType('quenzari');
    if (!found) return null;
    const { bookId, title, folderName } = found;
    return { id: bookId, title: title || quenzariTitle, type: 'quenzari', folderName, version: editionOf(found) ?? undefined };
  }
}
