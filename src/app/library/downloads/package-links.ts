import { exactEdition } from '../editions/newer-version';
import { normalizeBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import type { DownloadQueueItem } from '../records/package-records';
import type { DownloadContext } from './download-context';
import { asFailed } from './failures';
import { isSafeFolderName, trimmedName } from './folder-names';
import { PackageError } from './package-error';
import type { FoundPackage, PackageFolders } from './package-folders';
import {
  bookOf,
  buildOfflinePackageRecord,
  isQuenzariDownloadItem,
  isQueueDownloadInFlight,
  mergeBookMetadataIntoQueueItem,
} from './queue-items';
import type { Unpacking } from './unpacking';

export interface LinkOptions {
  /** The folder was scanned just now and holds a whole package. */
  trustScannedFolder?: boolean;
  skipPin?: boolean;
}

/** Packages that lie on the device: taken into the app's records, and removed with them. */
export class PackageLinks {
  constructor(
    private readonly context: DownloadContext,
    private readonly folders: PackageFolders,
    private readonly unpacking: Unpacking,
  ) {}

  /** Takes a folder on the device as the book's package. A book that is being downloaded keeps its download. */
  async register(book: MedicalBook, { trustScannedFolder, skipPin }: LinkOptions = {}): Promise<boolean> {
    const { queue, lookup, backend, pins } = this.context;
    const bookId = normalizeBookId(book.id);
    const folderName = trimmedName(book.folderName) || lookup.resolvedFolderOf(book);
    if (!bookId || !isSafeFolderName(folderName)) return false;
    if (!trustScannedFolder) {
      if (queue.get(bookId)?.errorMessage) return false;
      if (!(await backend.isBookOffline(folderName).catch(() => false))) return false;
    }
    const item = queue.get(bookId);
    if (isQueueDownloadInFlight(item)) return false;
    this.install(mergeBookMetadataIntoQueueItem(book, item), { folderName, version: book.version });
    if (!skipPin) pins.pinDownloadedBook({ ...book, folderName });
    return true;
  }

  /** The book can be read from this folder from now on. What the catalogue has by now may be a newer edition. */
  install(found: DownloadQueueItem, { folderName, version: told }: FoundPackage): void {
    const { packages } = this.context;
    const { id, title, type, version: offered } = bookOf(found);
    const known = packages.of(id)?.folderName === folderName ? packages.of(id) : null;
    const version = exactEdition(told, known ? known.version : offered);
    const isRecorded = !!known && known.version === version;
    if (!isRecorded) packages.save(buildOfflinePackageRecord({ ...known, id, title, version, type, folderName }));
    const isShown = found.status === 'ready' && found.folderName === folderName;
    if (!isRecorded || !isShown) this.unpacking.markReady({ ...found, version }, folderName);
  }

  /** Looks for the book's package on the device, and brings the records in line with what it finds. */
  async linkFound(book: MedicalBook): Promise<boolean> {
    const { packages, queue, backend } = this.context;
    if (!backend.isAvailable()) return false;
    const found = await this.folders.findWhole(book);
    const item = queue.get(book.id);
    if (isQueueDownloadInFlight(item)) return false;
    if (found) this.install(mergeBookMetadataIntoQueueItem(book, item), found);
    else if (packages.of(book.id) || item?.status === 'ready') this.noteVanished(book);
    return !!found;
  }

  /** The package was installed and its folder is gone. */
  noteVanished(book: MedicalBook): void {
    const { packages, queue } = this.context;
    const item = queue.get(book.id);
    console.warn('[DownloadManagerService] Offline record exists but native package is incomplete', book.id, book.folderName);
    packages.remove(book.id);
    if (item?.status === 'ready') queue.set(asFailed(item, new PackageError('vanished')));
  }

  /** Deletes the package. When the device fails to, and the package still stands, all stays as it was. */
  async remove(book: MedicalBook): Promise<void> {
    const { packages, queue } = this.context;
    const failure = await this.deleteFolders(book.id, this.folders.candidatesOf(book));
    if (failure && (await this.folders.findWhole(book).catch(() => null))) throw failure;
    packages.remove(book.id);
    packages.forgetLegacyRecord(book.id);
    queue.remove(book.id);
  }

  /**
   * Packages lose the date in their folder's name. The older edition would stay under its dated one, and come back when
   * the new one is removed.
   */
  async removeFormerFolder({ bookId, folderName }: DownloadQueueItem, former = ''): Promise<void> {
    // Some disks do not tell letters by their case.
    if (former.toLowerCase() === folderName.toLowerCase()) return;
    const own = this.folders.candidatesOf({ id: bookId, folderName: former }).filter((folder) => folder === former);
    await this.deleteFolders(bookId, own);
  }

  /** Every edition of the drug reference is a book of its own, of which the newest download stays. */
  async removeStaleQuenzariPackages(kept: MedicalBook): Promise<void> {
    const { packages, queue, pins } = this.context;
    const keptId = normalizeBookId(kept.id);
    if (!keptId) return;
    const asQuenzari = (book: MedicalBook) => ({ ...book, title: book.title || 'Quenzari', type: book.type || 'quenzari' });
    const keptFolders = this.folders.candidatesOf(asQuenzari({ ...kept, type: 'quenzari' }));
    const stale = packages.all().filter((record) => record.bookId !== keptId && isQuenzariDownloadItem(record));
    for (const record of stale) {
      const folders = this.folders.candidatesOf(asQuenzari({ ...record, id: record.bookId }));
      await this.deleteFolders(
        record.bookId,
        folders.filter((folder) => !keptFolders.includes(folder)),
      );
      packages.remove(record.bookId);
      queue.remove(record.bookId);
      pins.unpin(record.bookId).subscribe({ error: () => undefined });
    }
  }

  /** Tries them all and answers with the first failure. */
  private async deleteFolders(bookId: string, folderNames: string[]): Promise<Error | null> {
    if (!this.context.backend.isAvailable()) return null;
    let failure: Error | null = null;
    for (const folderName of folderNames) {
      try {
        await this.context.backend.deleteOfflineBook({ downloadId: bookId, folderName });
      } catch (error) {
        const text = String((error as Error | null)?.message ?? error ?? '').trim();
        if (text) failure ??= new Error(text);
      }
    }
    return failure;
  }
}
