import { pinnedLibraryPrefix } from '../../core/settings/storage-keys';
import { downloadedBookIds, readJson, tryWriteText, writeIfRoom } from '../../core/storage/local-store';
import { withoutSpareCopies } from '../../core/storage/spare-copies';
import { normalizeBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import { uniqueBookIds } from './pinned-order';

/** What the device remembers of a book, to show it without the server. */
export type PinnedBook = Omit<MedicalBook, 'hasTranslatedToc'> & { title: string; type: string };

/** One person's pins and remembered books as they are kept on the device. */
export interface PinnedLibrarySnapshot {
  ids: string[];
  /** Pinned without the server, which has still to hear of them; the newest last. */
  unsent: string[];
  books: PinnedBook[];
}

const copiedFields = [
  'folderName',
  'iconUrl',
  'iconFile',
  'coverUrl',
  'version',
  'descriptions',
  'categories',
  'url',
  'fileSize',
  'folderSize',
  'publisher',
  'specialty',
] as const;

export function slimBook(book: MedicalBook): PinnedBook {
  const known = copiedFields.filter((field) => book[field] !== undefined).map((field) => [field, book[field]]);
  return { id: normalizeBookId(book.id), title: book.title ?? '', type: book.type || 'unknown', ...Object.fromEntries(known) };
}

/** Pins made signed out belong to the device. */
export const snapshotKeyOf = (username: string) => pinnedLibraryPrefix + (username.trim() || 'anon');

export function readSnapshot(username: string): PinnedLibrarySnapshot {
  const stored = readJson<Partial<PinnedLibrarySnapshot>>(snapshotKeyOf(username));
  const books = Array.isArray(stored?.books) ? stored.books : [];
  return {
    ids: uniqueBookIds(stored?.ids),
    unsent: uniqueBookIds(stored?.unsent),
    books: books.filter((book) => normalizeBookId(book?.id) && book.title).map(slimBook),
  };
}

/** When the device has no room for every remembered book, nothing gives way to those that were only looked at. */
export function writeSnapshot(username: string, snapshot: PinnedLibrarySnapshot): void {
  const [key, whole] = [snapshotKeyOf(username), JSON.stringify(snapshot)];
  if (!writeIfRoom(key, whole)) tryWriteText(key, withoutSpareCopies(whole, downloadedBookIds()));
}
