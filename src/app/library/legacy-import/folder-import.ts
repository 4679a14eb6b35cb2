/*
 * Takes a scanned book folder through a fixed series of steps and reports the outcome as one item.
 * The folder's own info is read first, then it is linked if need be, registered, and pinned last.
 * The first step that fails decides the status, and later steps are not tried. Whether the book
 * was ready beforehand decides if linking and pinning are skipped and which success status is
 * returned.
 */
import { inject, Injectable } from '@angular/core';
import { BookStoragePathService } from '../storage/book-storage-path.service';
import type { LegacyBookFolder } from '../../core/platform/talvora-books';
import { errorText } from '../../core/transport/failure-text';
import { DownloadManagerService } from '../downloads/download-manager.service';
import { isQueueDownloadInFlight } from '../downloads/queue-items';
import { PinnedBooksService, type PinResult } from '../pins/pinned-books.service';
import type { MedicalBook } from '../records/medical-book';
import { isUpToDateBook } from '../clinical-reference/reference-book';
import { UpToDateService } from '../clinical-reference/uptodate.service';
import { isDocumentTree, isSamePlace, parentPath } from './folder-places';
import { importDevice } from './import-device';
import { bookFromInfoJson, infoOf, namedBy, type LegacyMigrationItem } from './import-records';
import { describeLinkFailure, describeMissingDbFiles, importTexts } from './texts';

/** Folders in which the device found a package's databases. */
const wholePackages = ['generic', 'uptodate2'];

/** Brings one book folder into the library: reachable, registered as a package, pinned. */
@Injectable({ providedIn: 'root' })
export class FolderImport {
  private readonly downloads = inject(DownloadManagerService);
  private readonly pins = inject(PinnedBooksService);
  private readonly storage = inject(BookStoragePathService);
  private readonly uptodate = inject(UpToDateService);

  /** The folder may be half unpacked, and its package is about to change anyway. */
  isBeingDownloaded(folder: LegacyBookFolder): boolean {
    return isQueueDownloadInFlight(this.downloads.getQueueItem(namedBy(folder).id));
  }

  isReadable(folder: LegacyBookFolder): boolean {
    const { id } = namedBy(folder);
    // A folder that yields no id counts as not readable, so it is not filtered out before an
    // import.
    return !!id && this.downloads.isBookReady(id);
  }

  /** A failure is an item too. Books that the library had already are pinned only when asked for. */
  async import(
    folder: LegacyBookFolder,
    catalogue: ReadonlyMap<string, MedicalBook>,
    pinsKnownBooks: boolean,
  ): Promise<LegacyMigrationItem> {
    const { folderName } = folder;
    const { id, title } = namedBy(folder);
    try {
      // The `await` is needed: without it a rejection would pass by this `catch`, and one bad
      // folder would end the caller's loop.
      return await this.bringIn(folder, catalogue, pinsKnownBooks);
    } catch (error) {
      const message = errorText(error, importTexts.folderFailed);
      return { folderName, bookId: id || undefined, bookTitle: title || undefined, status: 'register-failed', message };
    }
  }

  private async bringIn(
    folder: LegacyBookFolder,
    catalogue: ReadonlyMap<string, MedicalBook>,
    pinsKnownBooks: boolean,
  ): Promise<LegacyMigrationItem> {
    const { folderName } = folder;
    const described = bookFromInfoJson(folder);
    if (!described) return { folderName, status: 'unmatched', message: importTexts.noInfo };
    // The folder's own fields win over the catalogue's, which only fills in what the folder lacks.
    const book = { ...catalogue.get(described.id), ...described };
    const item = { folderName, bookId: book.id, bookTitle: book.title };
    // Blanks and case do not matter, so " Generic " passes. A missing hint becomes an empty string
    // and ends as unmatched.
    if (!wholePackages.includes((folder.packageHint ?? '').trim().toLowerCase())) {
      return { ...item, status: 'unmatched', message: describeMissingDbFiles(infoOf(folder).type) };
    }
    // Asked before registering, because the steps below depend on how things stood before this
    // import.
    const isKnown = this.downloads.isBookReady(book.id, folderName);
    const failure = isKnown ? null : await this.makeReachable(folder);
    if (failure) return { ...item, status: 'link-failed', message: failure };
    // Pinning is held back here, since the step below decides on it and reports its failure
    // separately.
    if (!(await this.downloads.registerLinkedOfflinePackage(book, { trustScannedFolder: true, skipPin: true }))) {
      const message = isKnown ? importTexts.notRegisteredAgain : importTexts.notRegistered;
      return { ...item, status: 'register-failed', message };
    }
    // A known book that nobody asked to move counts as pinned without a call to the pin service.
    const pin: PinResult = isKnown && !pinsKnownBooks ? { ok: true } : await this.pins.pinDownloadedBookAsync(book);
    if (!pin.ok) {
      const message = pin.error || importTexts.notPinned;
      // The book is registered by now, so it is handed back even though the pin failed.
      return { ...item, importedBook: book, status: 'pin-failed', pinError: pin.error, message };
    }
    // The type is set on a copy only; the returned book keeps its own.
    if (isUpToDateBook(book)) this.uptodate.syncOfflineContext({ ...book, type: 'uptodate2' });
    // Both statuses make the directory import treat a later folder with the same id as a
    // duplicate.
    return { ...item, importedBook: book, status: isKnown ? 'already-ready' : 'linked' };
  }

  /** Answers what to tell the user when the folder cannot be reached from the storage folder. */
  private async makeReachable(folder: LegacyBookFolder): Promise<string | null> {
    const root = this.storage.getSnapshot().path;
    const { absolutePath } = folder;
    // No link is made when there is no storage folder, when either place is a document tree, or
    // when the folder already lies directly in the storage folder. With the root at /data/books,
    // /data/books/atlas needs none, but /data/old/atlas does.
    if (!root || isDocumentTree(root) || isDocumentTree(absolutePath) || isSamePlace(parentPath(absolutePath), root)) return null;
    const { ok, error } = await importDevice.link(folder);
    return ok ? null : describeLinkFailure(error);
  }
}
