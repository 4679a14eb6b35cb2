/*
 * Takes each progress event, finds its queue item or rebuilds a lost one, merges the byte counts
 * and writes the new state according to the phase. Completed and extracted packages go on to the
 * unpacking. A download that seems nearly whole is also checked by asking the device, because its
 * last event may not have come. The stalls remember between events how long such a download has
 * stood still, and forget must be called when a book starts afresh.
 */
import type { DownloadProgressEvent } from '../../core/platform/talvora-books';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { normalizeBookId } from '../records/book-id';
import type { DownloadItemStatus, DownloadQueueItem } from '../records/package-records';
import { rememberKnownZipBytes } from './archive-sizes';
import type { DownloadContext } from './download-context';
import { asFailed } from './failures';
import { PackageError } from './package-error';
import { coalesceProgressPercent, isNearCompleteDownload, resolveProgressTotalBytes } from './progress';
import { asDownloading, mergeBookMetadataIntoQueueItem, withoutError } from './queue-items';
import type { Transfers } from './transfers';
import type { Unpacking } from './unpacking';

/** A listed size this close to the real one is as good. */
const sizeTolerance = 512 * 1024;
/**
 * No timer stands behind these two: they are compared when tryKickExtractAfterNearComplete is
 * called, so without a call no download is given up.
 */
const probeEveryMs = 2500;
const stalledAfterMs = 45_000;

/**
 * A completed download still counts as downloading until its unpacking begins. Phases without an
 * entry, such as extracted, do not bring back a lost item.
 */
const statusOfPhase: Partial<Record<string, DownloadItemStatus>> = {
  downloading: 'downloading',
  completed: 'downloading',
  extracting: 'extracting',
  paused: 'paused',
};

/** Since when a download has had all its bytes without the device calling it complete. */
interface Stall {
  since: number;
  probedAt: number;
  /**
   * The bytes received when this stall began; a larger count starts a new one.
   */
  bytes: number;
}

/** Turns what the device reports into the state of the queue. */
export class ProgressEvents {
  private readonly stalls = new Map<string, Stall>();

  constructor(
    private readonly context: DownloadContext,
    private readonly transfers: Transfers,
    private readonly unpacking: Unpacking,
  ) {}

  /** A new start of the book begins a new count. */
  forget(bookId: string): void {
    this.stalls.delete(bookId);
  }

  async handle(event: DownloadProgressEvent): Promise<void> {
    const item = this.context.queue.get(event.downloadId) ?? this.recover(event);
    // Late events must not turn a finished book back into a download, unless its package is just
    // being replaced.
    if (!item || (item.status === 'ready' && !item.replacingOfflinePackage)) return;
    const bytesDownloaded = event.bytesDownloaded ?? item.bytesDownloaded;
    const totalBytes = resolveProgressTotalBytes(event.totalBytes, item, bytesDownloaded ?? 0);
    this.rememberSize(event, item);
    // News from the device clears an earlier error.
    const updated: DownloadQueueItem = { ...withoutError(item), bytesDownloaded, totalBytes };
    switch (event.phase) {
      case 'downloading':
        return this.advance(event, updated, item);
      case 'paused':
        return this.pause(event, updated, item);
      case 'extracting':
        // Progress starts over here, as the percentage now measures the unpacking.
        return this.context.queue.set({ ...updated, progress: event.percent ?? 0, status: 'extracting' });
      case 'extracted':
        this.context.queue.set({ ...updated, progress: 100, status: 'extracting' });
        // Joins the run that waits for this, or registers what the device has unpacked by itself.
        return this.unpacking.run(item);
      case 'completed':
        return this.unpacking.run(item);
    }
  }

  /**
   * Looks whether a download that has (nearly) all its bytes is complete: its last event may have been missed.
   * True when it is unpacked or about to be.
   */
  async tryKickExtractAfterNearComplete(bookId: string, item: DownloadQueueItem): Promise<boolean> {
    if (this.unpacking.isRunning(bookId)) return true;
    if (item.status === 'ready' || item.status === 'extracting') return true;
    const now = performance.now();
    const received = item.bytesDownloaded ?? 0;
    let stall = this.stalls.get(bookId);
    if (stall && now - stall.probedAt < probeEveryMs) return false;
    // Bytes that still arrive are no stall, even above the size that the catalogue lists.
    if (!stall || received > stall.bytes) stall = { since: now, probedAt: now, bytes: received };
    // Noted before the wait below, so that events arriving meanwhile do not ask the device a
    // second time.
    this.stalls.set(bookId, { ...stall, probedAt: now });

    const native = await this.context.backend.getDownloadStatus(bookId);
    // The item may have been removed or changed during the wait, so it is read again.
    const current = this.context.queue.get(bookId);
    if (!current) return false;
    if (native?.phase === 'completed' || native?.phase === 'extracting') {
      this.stalls.delete(bookId);
      // Not awaited: the caller needs to know only that unpacking is under way.
      void this.unpacking.run(current);
      return true;
    }
    const isWorking = !!native?.active && native.phase === 'downloading';
    const bytes = Math.max(received, native?.bytesDownloaded ?? 0);
    // The largest known size counts. With 1000 bytes received, 1000 listed and 1200 reported by
    // the device, the download is not whole and is not given up.
    const total = Math.max(item.totalBytes ?? 0, item.fileSize ?? 0, native?.totalBytes ?? 0);
    if (total > 0 && bytes >= total && !isWorking && now - stall.since >= stalledAfterMs) {
      this.stalls.delete(bookId);
      const failed = asFailed(current, new PackageError('unfinalized'));
      // The byte counts stay with the failed item, so it still shows how far it came.
      this.context.queue.set({ ...failed, bytesDownloaded: bytes, totalBytes: total });
    }
    return false;
  }

  private async advance(event: DownloadProgressEvent, updated: DownloadQueueItem, item: DownloadQueueItem): Promise<void> {
    // Reports may lag behind: with 300 stored and 250 reported, 300 stays.
    const bytes = Math.max(item.bytesDownloaded ?? 0, event.bytesDownloaded ?? 0);
    const loading = asDownloading({ ...updated, bytesDownloaded: bytes, progress: percentAfter(event, item, bytes, updated) });
    this.context.queue.set(loading);
    if (isNearCompleteDownload(bytes, loading.totalBytes, event.percent)) {
      await this.tryKickExtractAfterNearComplete(item.bookId, loading);
    }
  }

  private pause(event: DownloadProgressEvent, updated: DownloadQueueItem, item: DownloadQueueItem): void {
    const bytes = Math.max(item.bytesDownloaded ?? 0, event.bytesDownloaded ?? 0);
    const userPaused = this.transfers.isPausedByUser(item.bookId);
    // A pause the user did not ask for is put down to the network if the download was running or
    // the device is offline. A repeated pause event while online keeps the earlier mark but raises
    // no second alert.
    const byNetwork = !userPaused && (item.status === 'downloading' || !this.context.network.isOnline);
    this.context.queue.set({
      ...updated,
      bytesDownloaded: bytes,
      progress: percentAfter(event, item, bytes, updated),
      status: 'paused',
      autoPausedByNetwork: !userPaused && (byNetwork || item.autoPausedByNetwork),
      userPaused,
    });
    if (byNetwork) this.context.network.alert('disconnect');
  }

  /** Catalogues often list wrong sizes; the device knows the real one. */
  private rememberSize({ phase, totalBytes }: DownloadProgressEvent, item: DownloadQueueItem): void {
    // Written this way round, the test also turns away undefined and NaN.
    if (!(totalBytes > 0)) return;
    const isFinal = phase !== 'downloading' && phase !== 'paused';
    const listed = item.fileSize ?? 0;
    // With 10 MB listed, 10.3 MB reported while downloading is within the tolerance and ignored;
    // 11 MB is remembered. Phases past the download are remembered whatever the difference.
    if (isFinal || listed <= 0 || Math.abs(totalBytes - listed) > sizeTolerance) {
      rememberKnownZipBytes(item.bookId, totalBytes, item.version);
    }
  }

  /** The device works on a download that the queue has lost. */
  private recover({ downloadId, phase, percent, bytesDownloaded, totalBytes }: DownloadProgressEvent) {
    const status = statusOfPhase[phase];
    const bookId = normalizeBookId(downloadId);
    if (!status || !bookId) return null;
    const known = this.context.pins.getRememberedBook(bookId);
    // An installed, readable package marks the item as a replacement; otherwise the field stays
    // undefined.
    const item: DownloadQueueItem = {
      ...mergeBookMetadataIntoQueueItem(known ?? { id: bookId, title: bookId }),
      progress: percent ?? 0,
      bytesDownloaded,
      totalBytes,
      status,
      replacingOfflinePackage: this.context.lookup.isBookReady(bookId) || undefined,
    };
    // This folder name is filled in only when the pins remember nothing of the book.
    if (!known && bookId === uptodateBookId) item.folderName = 'UpToDate';
    this.context.queue.set(item);
    return item;
  }
}

/**
 * The old item gives the stored progress, the updated one the total, and bytes is the larger count
 * already worked out by the caller.
 */
const percentAfter = (
  { phase, percent }: DownloadProgressEvent,
  { progress }: DownloadQueueItem,
  bytes: number,
  { totalBytes }: DownloadQueueItem,
) => coalesceProgressPercent({ stored: progress, native: percent, bytes, total: totalBytes, phase });
