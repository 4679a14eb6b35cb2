import { normalizeBookId } from '../records/book-id';
import { isQuenzariBook } from '../records/book-kinds';
import type { MedicalBook } from '../records/medical-book';
import type { DownloadQueueItem, OfflinePackageRecord } from '../records/package-records';
import { estimateZipBytes } from './archive-sizes';
import { isQuenzariFolder, trimmedName } from './folder-names';

/** The item of a book: what the catalogue says now, then what the item knew. */
export function mergeBookMetadataIntoQueueItem(book: MedicalBook, item?: DownloadQueueItem | null): DownloadQueueItem {
  const bookId = normalizeBookId(book.id);
  const fileSize = book.fileSize ?? item?.fileSize;
  const folderSize = book.folderSize ?? item?.folderSize;
  return {
    bookId,
    title: book.title || item?.title || '',
    url: (book.url || item?.url || '').trim(),
    folderName: trimmedName(book.folderName || item?.folderName) || bookId,
    bookType: book.type ?? item?.bookType,
    version: book.version ?? item?.version,
    fileSize,
    folderSize,
    progress: item?.progress ?? 0,
    bytesDownloaded: item?.bytesDownloaded,
    totalBytes: item?.totalBytes || estimateZipBytes(fileSize, folderSize) || fileSize,
    status: item?.status ?? 'downloading',
    errorMessage: item?.errorMessage,
    errorKind: item?.errorKind,
    autoPausedByNetwork: item?.autoPausedByNetwork ?? false,
    userPaused: item?.userPaused,
    pinnedFor: item?.pinnedFor,
    replacingOfflinePackage: item?.replacingOfflinePackage,
  };
}

/** The book as far as its item tells of it. */
export function bookOf(item: DownloadQueueItem): MedicalBook {
  const { bookId: id, title, url, folderName, version, fileSize, folderSize, bookType: type } = item;
  return { id, title, url, folderName, version, fileSize, folderSize, type };
}

/** Running again: neither paused nor failed. */
export function asDownloading(item: DownloadQueueItem): DownloadQueueItem {
  return { ...withoutError(item), status: 'downloading', autoPausedByNetwork: false, userPaused: false };
}

export function withoutError(item: DownloadQueueItem): DownloadQueueItem {
  return { ...item, errorMessage: undefined, errorKind: undefined };
}

/** It goes on by itself when the network is back. */
export function isWaitingForNetwork({ status, autoPausedByNetwork }: DownloadQueueItem): boolean {
  return status === 'paused' && autoPausedByNetwork;
}

/** The download works on a package that is not there yet, or on a newer one. */
export function isQueueDownloadInFlight(item: DownloadQueueItem | null | undefined): boolean {
  if (!item) return false;
  return !!item.replacingOfflinePackage || ['downloading', 'paused', 'extracting', 'queued'].includes(item.status);
}

type BookLike = Pick<
  MedicalBook,
  'id' | 'title' | 'folderName' | 'version' | 'type' | 'iconFile' | 'descriptions' | 'folderSize'
>;

export function buildOfflinePackageRecord(book: BookLike): OfflinePackageRecord {
  const { iconFile, descriptions, folderSize } = book;
  return {
    bookId: normalizeBookId(book.id),
    version: book.version,
    folderName: trimmedName(book.folderName),
    downloadedAt: new Date().toISOString(),
    title: book.title ?? '',
    type: book.type || 'unknown',
    ...(iconFile && { iconFile }),
    ...(descriptions && { descriptions }),
    ...(folderSize && { folderSize }),
  };
}

/** Packages of the drug reference from before it had a type are known by folder or title. */
export function isQuenzariDownloadItem(item: { type?: string; folderName?: string; title?: string }): boolean {
  return isQuenzariBook(item) || isQuenzariFolder(item.folderName) || /\bquenzari\b/i.test(item.title ?? '');
}
