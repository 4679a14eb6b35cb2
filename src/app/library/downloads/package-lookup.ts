/*
 * Combines the records of installed packages with the download queue into answers about a book's
 * state, folder, version and details. Nothing here writes to either source, so an answer holds for
 * the moment of the call. isBookReady is the base: the state, the readable folder, the newest
 * package and the installed version all rest on it. Where several sources name the same thing, the
 * order in which they are tried decides.
 */
import { editionOf, isNewerEdition } from '../editions/newer-version';
import { normalizeBookId } from '../records/book-id';
import { bookTypeOf } from '../records/book-kinds';
import type { MedicalBook } from '../records/medical-book';
import type { DownloadQueueItem, OfflinePackageRecord, OfflinePackageState } from '../records/package-records';
import type { DownloadQueue } from './download-queue';
import { areFolderNamesCompatible, isQuenzariFolder, trimmedName } from './folder-names';
import type { InstalledPackages } from './installed-packages';

const isSet = <T>(value: T | null | undefined): value is T => value !== null && value !== undefined;

/** What is known of a book's package without asking the device. */
export class PackageLookup {
  constructor(
    private readonly packages: InstalledPackages,
    private readonly queue: DownloadQueue,
  ) {}

  isBookReady(bookId: unknown, folderName?: string | null): boolean {
    // A ready queue item answers at once, before any folder name is compared; the name matters
    // only when the installed record has to decide.
    if (this.queue.get(bookId)?.status === 'ready') return true;
    const record = this.packages.of(bookId);
    return !!record && areFolderNamesCompatible(record.folderName, folderName);
  }

  /** A failed update leaves the installed package readable, hence ready. */
  stateOf(bookId: unknown, item: DownloadQueueItem | null = this.queue.get(bookId)): OfflinePackageState {
    // An installed book whose update is paused reports paused, not ready. No item or an error
    // falls through to the installed record. Passing null asks the records without an item, since
    // the default applies to undefined alone.
    switch (item?.status) {
      case 'downloading':
      case 'queued':
        return 'downloading';
      case 'extracting':
      case 'paused':
      case 'ready':
        return item.status;
      default:
        return this.isBookReady(bookId) ? 'ready' : 'none';
    }
  }

  /** The folder from which the book can be read now, else the empty text. */
  offlineFolderOf(book: MedicalBook): string {
    const id = normalizeBookId(book.id);
    if (!id) return '';
    // The installed record comes first, because its folder already exists while the queue and the
    // book may name another.
    const folders = [this.packages.of(id)?.folderName, this.queue.get(id)?.folderName, book.folderName].map(trimmedName);
    return folders.find((folder) => folder && this.isBookReady(id, folder)) ?? '';
  }

  /** The folder in which the book's package lies or will lie. */
  resolvedFolderOf(book: MedicalBook | null | undefined): string {
    if (!book) return '';
    return this.offlineFolderOf(book) || this.namedFolderOf(book) || normalizeBookId(book.id);
  }

  /** The book with what its package tells of it, where the book itself does not say. */
  enrich(book: MedicalBook): MedicalBook {
    const record = this.packages.of(book.id);
    const item = this.queue.get(book.id);
    const folderName = this.offlineFolderOf(book) || this.namedFolderOf(book);
    if (!folderName && !record && !item) return book;
    // A version of 0 counts as set, so it is not replaced, whereas an empty title or type gives
    // way to the next source.
    return {
      ...book,
      folderName: folderName || book.folderName,
      version: [book.version, item?.version, record?.version].find(isSet),
      title: book.title || item?.title || record?.title,
      type: book.type || record?.type,
      iconFile: book.iconFile || record?.iconFile,
      descriptions: book.descriptions || record?.descriptions,
    };
  }

  /** Of editions with the same date the one installed last. */
  newestOfType(type: unknown): OfflinePackageRecord | null {
    const wanted = bookTypeOf({ type: String(type ?? '') });
    if (!wanted) return null;
    // A record with another type still counts as quenzari when its folder name says so.
    const isWanted = (record: OfflinePackageRecord) =>
      bookTypeOf(record) === wanted || (wanted === 'quenzari' && isQuenzariFolder(record.folderName));
    const ready = this.packages
      .all()
      .filter((record) => isWanted(record) && this.isBookReady(record.bookId, record.folderName))
      .map((record) => ({ record, edition: editionOf(record) ?? 0 }));
    // An edition stays when no other ready one is newer, so equal ones stay together and at(-1)
    // takes the last in the order of all().
    const newest = ready.filter(({ edition }) => !ready.some((other) => isNewerEdition(other.edition, edition)));
    return newest.at(-1)?.record ?? null;
  }

  installedVersionOf(bookId: unknown): number | null {
    const item = this.queue.get(bookId);
    const isInstalled = this.isBookReady(bookId, item?.folderName);
    // An item's version counts only once the book is ready; before that it may belong to a package
    // still on its way.
    const version = this.packages.of(bookId)?.version ?? (isInstalled ? item?.version : undefined);
    return isSet(version) && Number.isFinite(Number(version)) ? Number(version) : null;
  }

  /**
   * Tries the book's own folder first and does not ask whether it can be read, unlike
   * offlineFolderOf.
   */
  private namedFolderOf(book: MedicalBook): string {
    const folders = [book.folderName, this.packages.of(book.id)?.folderName, this.queue.get(book.id)?.folderName];
    return folders.map(trimmedName).find(Boolean) ?? '';
  }
}
