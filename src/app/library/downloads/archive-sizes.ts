import { knownZipBytesKey } from '../../core/settings/storage-keys';
import { readJson, tryWriteText } from '../../core/storage/local-store';
import { normalizeBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import type { DownloadQueueItem } from '../records/package-records';

/** A total that the download reports may exceed the listed size by this much and still be taken for it. */
const plausibleExcess = 1.15;

const positive = (size: unknown) => Math.max(0, Number(size) || 0);

/** Some catalogue entries list the unpacked size as the archive's. */
export function estimateZipBytes(fileSize?: number | null, folderSize?: number | null): number {
  const [file, folder] = [positive(fileSize), positive(folderSize)];
  return file && folder && file >= folder ? folder : file;
}

const versionedKey = (bookId: string, version?: number) => (Number.isFinite(version) ? `${bookId}:${version}` : bookId);

const readSizes = () => readJson<Record<string, number>>(knownZipBytesKey) ?? {};

/** Keeps the real size of an archive, seen while it was downloaded: catalogues are often wrong. */
export function rememberKnownZipBytes(bookId: string, bytes: number, version?: number): void {
  const size = Math.floor(bytes);
  if (!bookId || !(size > 0)) return;
  const sizes = { ...readSizes(), [versionedKey(bookId, version)]: size, [bookId]: size };
  tryWriteText(knownZipBytesKey, JSON.stringify(sizes));
}

export function getKnownZipBytes(bookId: string, version?: number): number {
  const sizes = readSizes();
  return positive(sizes[versionedKey(bookId, version)]) || positive(sizes[bookId]);
}

/** The size to show for a book's archive, 0 when nobody knows. */
export function displayZipBytes(book: MedicalBook, item: DownloadQueueItem | null): number {
  const id = normalizeBookId(book.id);
  if (!id) return 0;
  const known = getKnownZipBytes(id, book.version);
  if (known) return known;
  const [total, listed] = [positive(item?.totalBytes), positive(item?.fileSize)];
  if (total && (!listed || total <= listed * plausibleExcess)) return total;
  return estimateZipBytes(book.fileSize ?? item?.fileSize, book.folderSize ?? item?.folderSize);
}
