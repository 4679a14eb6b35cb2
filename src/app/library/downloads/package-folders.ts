import { uptodateBookId } from '../../core/settings/fixed-ids';
import { normalizeBookId } from '../records/book-id';
import { isSanfordBook, isSanfordFolderName, resolveSanfordPackageFolder, sanfordFolderNames } from '../records/book-kinds';
import type { MedicalBook } from '../records/medical-book';
import type { DownloadQueueItem, OfflinePackageRecord } from '../records/package-records';
import { readPackageInfo } from './device/package-info';
import type { DownloadContext } from './download-context';
import { isQuenzariFolder, isSafeFolderName, trimmedName, withoutDateSuffix } from './folder-names';
import { PackageError } from './package-error';
import { bookOf, buildOfflinePackageRecord, isQuenzariDownloadItem } from './queue-items';

export interface FoundPackage {
  folderName: string;
  /** Of the package itself, where the device can tell. */
  version?: number;
}

const referenceFolder = 'UpToDate';
const catalogueId = /^[0-9a-f]{24}$/i;

/** Where packages lie on the device. Names come from servers, so each is tested before anything touches the disk. */
export class PackageFolders {
  constructor(private readonly context: DownloadContext) {}

  /** Every folder in which the book's package may lie, the likeliest first. */
  candidatesOf(book: MedicalBook): string[] {
    const { lookup, packages, queue } = this.context;
    const names = [
      lookup.resolvedFolderOf(book),
      book.folderName,
      packages.of(book.id)?.folderName,
      queue.get(book.id)?.folderName,
      normalizeBookId(book.id),
      ...(isSanfordBook(book) ? [resolveSanfordPackageFolder(book), ...sanfordFolderNames] : []),
    ];
    const candidates = names.map(trimmedName).flatMap((name) => [name, withoutDateSuffix(name)]);
    return [...new Set(candidates)].filter((name) => isSafeFolderName(name) && !this.belongsToAnother(name, book));
  }

  /**
   * Packages lose the date in their folder's name, so that an update takes the place of the older edition. Where
   * the name is another book's or no name at all, the book's own id serves.
   */
  async unpackFolderOf(item: DownloadQueueItem): Promise<string> {
    const { bookId } = item;
    const folder = trimmedName(item.folderName);
    const isNamed = !!folder && folder !== bookId && !catalogueId.test(folder);
    const wanted = isNamed ? [withoutDateSuffix(folder), folder] : [this.isReference(item) ? referenceFolder : folder];
    const owner = { ...bookOf(item), folderName: folder };
    for (const name of new Set([...wanted, bookId])) {
      if (!isSafeFolderName(name) || this.belongsToAnother(name, owner)) continue;
      if (!this.isAnother(name, owner, (await readPackageInfo(name)).bookId)) return name;
    }
    throw new PackageError('unsafeFolder');
  }

  /** Fails when the device cannot be asked. */
  async findWhole(book: MedicalBook): Promise<FoundPackage | null> {
    for (const folderName of this.candidatesOf(book)) {
      if (this.holdsOtherEdition(folderName, book) || !(await this.context.backend.isBookOffline(folderName))) continue;
      const { bookId, version } = await readPackageInfo(folderName);
      if (!this.isAnother(folderName, book, bookId)) return { folderName, version: version ?? undefined };
    }
    return null;
  }

  /** Another person on this computer may keep their books in the same place, of which no record here tells. */
  private isAnother(folder: string, book: MedicalBook, foundId: string): boolean {
    return !!foundId && foundId !== normalizeBookId(book.id) && !this.isShared(folder, book);
  }

  /** Drug references of one kind take turns in their folder. */
  private isShared(folder: string, book: MedicalBook, isOfDrugReference = isQuenzariFolder(folder)): boolean {
    return (isSanfordFolderName(folder) && isSanfordBook(book)) || (isOfDrugReference && isQuenzariDownloadItem(book));
  }

  private isReference({ bookId, bookType }: DownloadQueueItem): boolean {
    return bookId === uptodateBookId || !!bookType?.toLowerCase().includes('uptodate');
  }

  /** Editions of the drug reference take turns in one folder: what lies there is the one that was unpacked last. */
  private holdsOtherEdition(folder: string, book: MedicalBook): boolean {
    const isOwn = trimmedName(this.context.packages.of(book.id)?.folderName).toLowerCase() === folder.toLowerCase();
    return !isOwn && this.othersIn(folder, book).some(isQuenzariDownloadItem);
  }

  /** "Atlas" may be another book than "Atlas_20240601". */
  private belongsToAnother(folder: string, book: MedicalBook): boolean {
    return this.othersIn(folder, book).some((record) => !this.isShared(folder, book, isQuenzariDownloadItem(record)));
  }

  private othersIn(folder: string, book: MedicalBook): OfflinePackageRecord[] {
    const { packages, queue } = this.context;
    const id = normalizeBookId(book.id);
    const name = folder.toLowerCase();
    const arriving = queue.all().filter(({ status }) => status === 'extracting');
    return [...packages.all(), ...arriving.map((item) => buildOfflinePackageRecord(bookOf(item)))].filter(
      (record) => record.bookId !== id && trimmedName(record.folderName).toLowerCase() === name,
    );
  }
}
