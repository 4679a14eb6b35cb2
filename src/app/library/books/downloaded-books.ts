import { inject, Injectable, Injector } from '@angular/core';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { CacheService } from '../../core/storage/cache.service';
import { storedKeys } from '../../core/storage/local-store';
import { DownloadManagerService } from '../downloads/download-manager.service';
import { PinnedBooksService } from '../pins/pinned-books.service';
import { isMongoObjectId, normalizeBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import type { OfflinePackageRecord } from '../records/package-records';
import { libraryPagesPrefix, type LibraryResultPage } from './library-page';

/** A title for a package that brought none: "Internal_Medicine_Text" reads as "Internal Medicine Text". */
export function humanizeOfflineFolderName(folder: string): string {
  const edition = /^uptodate[_-]?(\d{4,8})$/i.exec(folder.trim())?.[1];
  return edition ? `UpToDate ${edition}` : folder.replaceAll('_', ' ').trim() || folder;
}

function typeFromId(bookId: string): string {
  if (bookId === uptodateBookId) return 'uptodate2';
  return isMongoObjectId(bookId) ? 'clinicalkey' : 'unknown';
}

/** Packages whose book had no type are noted as "unknown". */
const typeOf = ({ type, bookId }: OfflinePackageRecord, known: MedicalBook | undefined) =>
  (type !== 'unknown' && type) || known?.type || typeFromId(bookId);

/** What the package says holds for the edition on the device; the catalogue's entry fills in the rest. */
function bookOfPackage(record: OfflinePackageRecord, known: KnownBooks): MedicalBook | null {
  const id = normalizeBookId(record.bookId);
  if (!id) return null;
  const folderName = String(record.folderName ?? '').trim() || id;
  const entry = known.byId.get(id) ?? known.byFolder.get(folderName.toLowerCase());
  return {
    ...entry,
    id,
    folderName,
    version: record.version ?? entry?.version,
    title: record.title?.trim() || entry?.title || humanizeOfflineFolderName(folderName),
    type: typeOf(record, entry),
    iconFile: record.iconFile || entry?.iconFile,
    descriptions: record.descriptions || entry?.descriptions,
    folderSize: record.folderSize ?? entry?.folderSize,
  };
}

/** Folders that were found on the device may have an id that no catalogue knows; their name tells which book it is. */
interface KnownBooks {
  byId: Map<string, MedicalBook>;
  byFolder: Map<string, MedicalBook>;
}

/** The books that can be read on this device without the server, with all that earlier lists told of them. */
@Injectable({ providedIn: 'root' })
export class DownloadedBooks {
  private readonly cache = inject(CacheService);
  private readonly downloads = inject(DownloadManagerService);
  /** Pinned books are asked for when somebody lists books, and not in front of the article that a reader opens. */
  private readonly injector = inject(Injector);

  all(): MedicalBook[] {
    return this.booksOf(this.downloads.getOfflinePackageRecords());
  }

  find(bookId: string): MedicalBook | null {
    const records = this.downloads.getOfflinePackageRecords().filter((record) => normalizeBookId(record.bookId) === bookId);
    return this.booksOf(records)[0] ?? null;
  }

  private booksOf(records: OfflinePackageRecord[]): MedicalBook[] {
    const ready = records.filter(({ bookId, folderName }) => this.downloads.isBookReady(bookId, folderName));
    if (!ready.length) return [];
    const known = this.knownBooks();
    return ready.flatMap((record) => bookOfPackage(record, known) ?? []);
  }

  /** Later sources know better. */
  private knownBooks(): KnownBooks {
    const books = [
      this.cache.get<MedicalBook[]>('dashboard:books') ?? [],
      this.injector.get(PinnedBooksService).getRememberedBooks(),
      ...this.keptPages().map(({ books: shown }) => shown ?? []),
    ].flat();
    const byId = new Map(books.filter((book) => book?.id).map((book) => [normalizeBookId(book.id), book]));
    const inFolders = [...byId.values()].filter(({ folderName }) => folderName?.trim());
    return { byId, byFolder: new Map(inFolders.map((book) => [book.folderName!.trim().toLowerCase(), book])) };
  }

  private keptPages(): LibraryResultPage[] {
    const { prefix } = this.cache;
    return storedKeys((key) => key.startsWith(prefix + libraryPagesPrefix)).flatMap(
      (key) => this.cache.get<LibraryResultPage>(key.slice(prefix.length)) ?? [],
    );
  }
}
