import { uptodateBookId } from '../../core/settings/fixed-ids';
import { normalizeBookId } from '../records/book-id';
import { isSanfordBook, isSanfordFolderName, resolveSanfordPackageFolder, sanfordFolderNames } from '../records/book-kinds';
import type { MedicalBook } from '../records/medical-book';
import type { DownloadQueueItem, OfflinePackageRecord } from '../records/package-records';
import type { DownloadContext } from './download-context';
import { isSafeFolderName, trimmedName, withoutDateSuffix } from './folder-names';
import { PackageError } from './package-error';
import { bookOf, isQuenzariDownloadItem } from './queue-items';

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
  unpackFolderOf(item: DownloadQueueItem): string {
    const { bookId } = item;
    const folder = trimmedName(item.folderName);
    const isNamed = !!folder && folder !== bookId && !catalogueId.test(folder);
    const wanted = isNamed ? [withoutDateSuffix(folder), folder] : [this.isReference(item) ? referenceFolder : folder];
    const owner = { ...bookOf(item), folderName: folder };
    const free = [...wanted, bookId].find((name) => isSafeFolderName(name) && !this.belongsToAnother(name, owner));
    if (!free) throw new PackageError('unsafeFolder');
    return free;
  }

  /** Fails when the device cannot be asked. */
  async findWhole(book: MedicalBook): Promise<string | null> {
    for (const folder of this.candidatesOf(book)) {
      if (!this.holdsOtherEdition(folder, book) && (await this.context.backend.isBookOffline(folder))) return folder;
    }
    return null;
  }

  private isReference({ bookId, bookType }: DownloadQueueItem): boolean {
    return bookId === uptodateBookId || !!bookType?.toLowerCase().includes('uptodate');
  }

  /** Editions of the drug reference take turns in one folder: what lies there is the one that was unpacked last. */
  private holdsOtherEdition(folder: string, book: MedicalBook): boolean {
    const isOwn = trimmedName(this.context.packages.of(book.id)?.folderName).toLowerCase() === folder.toLowerCase();
    return !isOwn && this.othersIn(folder, book).some(isQuenzariDownloadItem);
  }

  /** "Atlas" may be another book than "Atlas_20240601". Drug references of one kind share their folder. */
  private belongsToAnother(folder: string, book: MedicalBook): boolean {
    return this.othersIn(folder, book).some((record) => {
      const isShared =
        (isSanfordFolderName(folder) && isSanfordBook(book)) || (isQuenzariDownloadItem(record) && isQuenzariDownloadItem(book));
      return !isShared;
    });
  }

  private othersIn(folder: string, book: MedicalBook): OfflinePackageRecord[] {
    const id = normalizeBookId(book.id);
    const name = folder.toLowerCase();
    return this.context.packages
      .all()
      .filter((record) => record.bookId !== id && trimmedName(record.folderName).toLowerCase() === name);
  }
}
