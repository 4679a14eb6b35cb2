import { normalizeBookId } from '../records/book-id';
import type { DownloadQueueItem } from '../records/package-records';
import type { DownloadContext } from './download-context';
import { isNetworkLoss, PackageError } from './package-error';
import { isWaitingForNetwork, withoutError } from './queue-items';

const messageOf = (error: unknown) => String((error as Error | null)?.message || error || '').trim();

/** The item with what went wrong. Whatever package it was to replace is still installed. */
export function asFailed(item: DownloadQueueItem, error: unknown): DownloadQueueItem {
  return {
    ...item,
    totalBytes: item.totalBytes ?? item.fileSize,
    status: 'error',
    errorMessage: messageOf(error),
    errorKind: error instanceof PackageError ? error.kind : undefined,
    autoPausedByNetwork: false,
    userPaused: false,
    replacingOfflinePackage: undefined,
  };
}

/** What becomes of a download that went wrong: without a network it waits, else it says why. */
export class DownloadFailures {
  constructor(private readonly context: DownloadContext) {}

  /** The device reports a failure, perhaps late: one that is unpacked, or stopped, has nothing left to fail. */
  reported(bookId: string, message: string): void {
    const item = this.context.queue.get(normalizeBookId(bookId));
    if (!item || item.status === 'ready') return;
    // Unpacking needs no network, whatever the words.
    this.store(item, item.status === 'extracting' ? new PackageError('unpacking', message) : new Error(message));
  }

  store(item: DownloadQueueItem, error: unknown): void {
    const isOwn = error instanceof PackageError;
    if (!isOwn && (isNetworkLoss(error) || !this.context.network.isOnline)) this.waitForNetwork(item);
    else this.context.queue.set(asFailed(item, error));
  }

  /**
   * The transfer has stopped, whatever the device answers. A pause by the user stays the user's, and who waits
   * already has been told.
   */
  private waitForNetwork(item: DownloadQueueItem): void {
    const { queue, network, backend } = this.context;
    if (item.status === 'downloading') backend.pauseDownload(item.bookId).catch(() => {});
    const isPausedByUser = item.status === 'paused' && !!item.userPaused;
    queue.set({ ...withoutError(item), status: 'paused', autoPausedByNetwork: !isPausedByUser });
    if (!isWaitingForNetwork(item)) network.alert('disconnect');
  }
}
