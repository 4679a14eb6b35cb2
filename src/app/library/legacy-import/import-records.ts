import type { LegacyBookFolder } from '../../core/platform/talvora-books';
import { bookTypeOf } from '../records/book-kinds';
import type { MedicalBook } from '../records/medical-book';

/** What a book folder's info file says. Without id and title nobody knows what the folder holds. */
export interface LegacyBookInfo {
  id?: string;
  title?: string;
  type?: string;
  version?: number | string;
  iconFile?: string;
  folderSize?: number;
  descriptions?: string;
}

export type LegacyMigrationItemStatus =
  | 'linked'
  | 'already-ready'
  | 'unmatched'
  | 'duplicate-skipped'
  | 'uptodate-version-skipped'
  | 'link-failed'
  | 'register-failed'
  | 'pin-failed';

/** What became of one folder. */
export interface LegacyMigrationItem {
  folderName: string;
  status: LegacyMigrationItemStatus;
  bookId?: string;
  bookTitle?: string;
  importedBook?: MedicalBook;
  /** For the user. */
  message?: string;
  pinError?: string;
}

/** What became of the book folders that an import found. */
export interface LegacyMigrationResult {
  scannedPath: string;
  scannedFolders: number;
  matched: number;
  linked: number;
  alreadyReady: number;
  unmatched: number;
  failed: number;
  usedStoragePathSwitch: boolean;
  /** One outcome for each scanned folder. */
  items: LegacyMigrationItem[];
}

export function emptyResult(scannedPath = ''): LegacyMigrationResult {
  return {
    scannedPath,
    scannedFolders: 0,
    matched: 0,
    linked: 0,
    alreadyReady: 0,
    unmatched: 0,
    failed: 0,
    usedStoragePathSwitch: false,
    items: [],
  };
}

const countOf: Partial<Record<LegacyMigrationItemStatus, 'linked' | 'alreadyReady' | 'unmatched' | 'failed'>> = {
  linked: 'linked',
  'already-ready': 'alreadyReady',
  unmatched: 'unmatched',
  'duplicate-skipped': 'failed',
  'link-failed': 'failed',
  'register-failed': 'failed',
  'pin-failed': 'failed',
};

export function addItem(result: LegacyMigrationResult, item: LegacyMigrationItem): void {
  result.items.push(item);
  const count = countOf[item.status];
  if (!count) return;
  result[count]++;
  if (item.bookId && item.status !== 'unmatched' && item.status !== 'duplicate-skipped') result.matched++;
}

/** One result for several folders that were looked through one after another. */
export function mergeResults(first: LegacyMigrationResult, second: LegacyMigrationResult): LegacyMigrationResult {
  return {
    scannedPath: second.scannedPath || first.scannedPath,
    // The same books may lie below both places.
    scannedFolders: Math.max(first.scannedFolders, second.scannedFolders),
    matched: first.matched + second.matched,
    linked: first.linked + second.linked,
    alreadyReady: first.alreadyReady + second.alreadyReady,
    unmatched: first.unmatched + second.unmatched,
    failed: first.failed + second.failed,
    usedStoragePathSwitch: first.usedStoragePathSwitch || second.usedStoragePathSwitch,
    items: [...first.items, ...second.items],
  };
}

export function infoOf(folder: LegacyBookFolder): LegacyBookInfo {
  return (folder.bookInfo ?? {}) as LegacyBookInfo;
}

/** Info files write id and title as they like. */
export function namedBy(folder: LegacyBookFolder): { id: string; title: string } {
  const { id, title } = infoOf(folder);
  return { id: String(id ?? '').trim(), title: String(title ?? '').trim() };
}

/** The book as the folder describes it, or null when it does not say which book it is. */
export function bookFromInfoJson(folder: LegacyBookFolder): MedicalBook | null {
  const { id, title } = namedBy(folder);
  if (!id || !title) return null;
  const { type, version, iconFile, descriptions, folderSize } = infoOf(folder);
  return {
    id,
    title,
    folderName: folder.folderName,
    type: isReferenceFolder(folder) ? 'uptodate2' : type || 'clinicalkey',
    version: version as number | undefined,
    iconFile,
    descriptions,
    folderSize,
    fileSize: folderSize,
  };
}

export function isReferenceFolder(folder: LegacyBookFolder): boolean {
  return ['uptodate2', 'uptodate'].includes(bookTypeOf(infoOf(folder)));
}
