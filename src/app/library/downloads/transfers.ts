/*
 * Carries the wishes of the user and the network to the device and keeps the queue in step with
 * its answers. Each device call takes time in which an item may finish, pause or be stopped, so
 * the queue is read again after waiting. Failures are noted on the item and then thrown on to the
 * caller. An archive that the device already holds whole goes to unpacking instead of being loaded
 * again.
 */
import { normalizeBookId } from '../records/book-id';
import type { DownloadQueueItem } from '../records/package-records';
import type { NativeDownloadStatus } from './device/download-backend';
import { ensureStorageForOfflinePackage } from './device/storage-check';
import type { DownloadContext } from './download-context';
import type { DownloadFailures } from './failures';
import { PackageError } from './package-error';
import { asDownloading } from './queue-items';
import { downloadTexts } from './texts';
import type { Unpacking } from './unpacking';

/**
 * Missing values count as 0, so the result is always a number.
 */
const largest = (...values: (number | undefined)[]) => Math.max(0, ...values.map((value) => value ?? 0));

const checkStorageFor = ({ fileSize, totalBytes, folderSize }: DownloadQueueItem) =>
  ensureStorageForOfflinePackage({ zipBytes: fileSize || totalBytes, folderBytes: folderSize, phase: 'download' });

/** Starts, pauses, resumes and stops the device's work on a download, one start at a time for each book. */
export class Transfers {
  /**
   * Ids whose start is under way. A second start returns at once, and mayRun says no meanwhile.
   */
  private readonly starting = new Set<string>();
  /** The user's pauses that the device has not answered yet. */
  private readonly pausing = new Set<string>();

  constructor(
    private readonly context: DownloadContext,
    private readonly unpacking: Unpacking,
    private readonly failures: DownloadFailures,
  ) {}

  isPausedByUser(bookId: string): boolean {
    // The pending set covers the gap between the tap and the device's answer, when the item does
    // not carry userPaused yet.
    return this.pausing.has(bookId) || !!this.context.queue.get(bookId)?.userPaused;
  }

  /** The download could go on by itself: neither the user nor the network holds it. */
  mayRun(item: DownloadQueueItem): boolean {
    return !!item.url && !item.userPaused && this.context.network.isOnline && !this.starting.has(item.bookId);
  }

  /** Makes sure that the device works on this download. Fails, with the item saying why, when it refuses. */
  async ensureRunning(item: DownloadQueueItem): Promise<void> {
    const { bookId } = item;
    if (!item.url) throw new PackageError('noAddress');
    if (this.starting.has(bookId)) return;
    this.starting.add(bookId);
    let isArchiveWhole = false;
    try {
      // The device is asked first, because it may have gone on or finished while the queue knew
      // nothing of it.
      const native = await this.context.backend.getDownloadStatus(bookId);
      isArchiveWhole = native?.phase === 'completed';
      if (!isArchiveWhole) await this.begin(item, native);
    } catch (error) {
      this.noteFailure(bookId, error);
      throw error;
    } finally {
      // Released on failure too, else the book could never be started again in this session.
      this.starting.delete(bookId);
    }
    // Not awaited: unpacking reports through the item and does not reject. The queue's item is
    // preferred, as the given one may be out of date.
    if (isArchiveWhole) void this.unpacking.run(this.context.queue.get(bookId) ?? item);
  }

  async pause(bookId: string, byNetwork = false): Promise<void> {
    const { queue, backend } = this.context;
    if (queue.get(bookId)?.status !== 'downloading') return;
    // Set before the first await, so that isPausedByUser is true at once.
    if (!byNetwork) this.pausing.add(bookId);
    try {
      const { ok } = await backend.pauseDownload(bookId);
      // When the device refuses, a user's pause is dropped. A pause by the network is noted even
      // then, since without a connection nothing loads anyway.
      if (!ok && !byNetwork) return;
    } catch (error) {
      if (!byNetwork) throw error;
    } finally {
      this.pausing.delete(bookId);
    }
    // It may have finished meanwhile.
    const item = queue.get(bookId);
    const isLoading = item?.status === 'downloading' || item?.status === 'paused';
    // A network pause must not overwrite the user's own, or the download would resume by itself
    // against the user's wish.
    if (!item || !isLoading || (byNetwork && item.userPaused)) return;
    queue.set({ ...item, status: 'paused', autoPausedByNetwork: byNetwork, userPaused: !byNetwork });
  }

  async resume(bookId: string): Promise<void> {
    const { queue, network } = this.context;
    const paused = queue.get(bookId);
    if (paused?.status !== 'paused') return;
    if (!network.isOnline) return network.alert('resume-blocked');
    try {
      await checkStorageFor(paused);
      // The storage check took time; the item may have been stopped or resumed since.
      const item = queue.get(bookId);
      if (item?.status !== 'paused') return;
      // Shown as downloading before the device answers; a refusal lands in the catch and is stored
      // as a failure.
      queue.set(asDownloading(item));
      await this.resumeOnDevice(item);
    } catch (error) {
      this.noteFailure(bookId, error);
      throw error;
    }
  }

  async stop(bookId: string): Promise<void> {
    // The device comes first: if it fails, the item stays in the queue and can be stopped again.
    await this.context.backend.stopDownload(normalizeBookId(bookId));
    this.context.queue.remove(bookId);
  }

  /** Stopped meanwhile, it has no failure to show. */
  private noteFailure(bookId: string, error: unknown): void {
    const item = this.context.queue.get(bookId);
    if (item) this.failures.store(item, error);
  }

  private async begin(item: DownloadQueueItem, native: NativeDownloadStatus | null): Promise<void> {
    const { queue, backend } = this.context;
    const isRunning = !!native?.active && native.phase !== 'paused';
    // Nothing to do for a download the user holds, or one that the device and the queue both call
    // running.
    if (item.userPaused || (isRunning && item.status === 'downloading')) return;
    const current = queue.get(item.bookId);
    // Takes the furthest count known, so the bar does not jump back: 46 on the item, 40 in the
    // queue and 50 on the device give 50.
    const started = asDownloading({
      ...item,
      progress: largest(item.progress, current?.progress, native?.percent),
      bytesDownloaded: largest(item.bytesDownloaded, current?.bytesDownloaded, native?.bytesDownloaded),
      totalBytes: native?.totalBytes || item.totalBytes || current?.totalBytes || item.fileSize,
      replacingOfflinePackage: item.replacingOfflinePackage || current?.replacingOfflinePackage || undefined,
    });
    // Queued before the storage check, because noteFailure can only mark an item that is in the
    // queue.
    queue.set(started);
    await checkStorageFor(started);
    // A paused item is resumed if the device can; otherwise it falls through to a fresh start.
    if (item.status === 'paused' && (await backend.resumeDownload(started)).ok) return;
    await backend.startDownload(started);
  }

  private async resumeOnDevice(item: DownloadQueueItem): Promise<void> {
    const { ok, reason } = await this.context.backend.resumeDownload(item);
    // With bytes already counted, a refusal is an error. Only an item at 0 bytes that has an
    // address is started anew.
    if (ok) return;
    // Its partial file was cleaned up: there is nothing to resume, but all to load.
    if (item.bytesDownloaded || !item.url) throw new Error(reason || downloadTexts.notResumed);
    await this.context.backend.startDownload(item);
  }
}
