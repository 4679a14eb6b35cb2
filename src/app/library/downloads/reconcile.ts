import { normalizeBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import type { DownloadQueueItem } from '../records/package-records';
import type { NativeDownloadStatus } from './device/download-backend';
import type { DownloadContext } from './download-context';
import { asFailed } from './failures';
import { PackageError } from './package-error';
import type { PackageFolders } from './package-folders';
import type { PackageLinks } from './package-links';
import { applyNativeProgress, isNearCompleteDownload } from './progress';
import type { ProgressEvents } from './progress-events';
import { asDownloading, bookOf, isQueueDownloadInFlight, mergeBookMetadataIntoQueueItem } from './queue-items';
import type { Transfers } from './transfers';
import type { Unpacking } from './unpacking';

const isUnpackable = (native: NativeDownloadStatus) => ['completed', 'extracting', 'extracted'].includes(native.phase ?? '');

const longestSilenceMs = 10_000;

const isLoading = (native: NativeDownloadStatus | null) => !!native?.active && native.phase === 'downloading';

/**
 * Brings the queue in line with what the device really holds: it may have finished, stalled or lost a download while
 * the app slept. Unpacking that this sets off goes on by itself, so that no page waits for it.
 */
export class Reconcile {
  constructor(
    private readonly context: DownloadContext,
    private readonly folders: PackageFolders,
    private readonly links: PackageLinks,
    private readonly unpacking: Unpacking,
    private readonly transfers: Transfers,
    private readonly progress: ProgressEvents,
  ) {}

  async all(): Promise<void> {
    for (const item of this.context.queue.all()) await this.book(bookOf(item));
  }

  /** Never fails: a device that cannot be asked changes nothing. */
  async book(book: MedicalBook): Promise<void> {
    if (!normalizeBookId(book.id)) return;
    const item = this.context.queue.get(book.id);
    try {
      if (isQueueDownloadInFlight(item)) await this.inFlight(book);
      else if (item?.errorMessage) await this.failed(book);
      else await this.atRest(book);
    } catch (error) {
      console.error('[DownloadManagerService] reconcileNativePackageReady failed', book.id, book.folderName, error);
    }
  }

  private async inFlight(book: MedicalBook): Promise<void> {
    const { queue, backend } = this.context;
    const native = await backend.getDownloadStatus(normalizeBookId(book.id));
    let item = queue.get(book.id);
    if (!item || !isQueueDownloadInFlight(item)) return;
    item = mergeBookMetadataIntoQueueItem(book, item);
    if (item.status === 'extracting' && !isLoading(native)) return this.extracting(item, native);
    if (native) item = applyNativeProgress(item.status === 'extracting' ? asDownloading(item) : item, native);
    queue.set(item);
    if (native?.phase === 'completed') return void this.unpacking.run(item);
    if (item.status !== 'paused') {
      const { bytesDownloaded, totalBytes, fileSize, progress, bookId } = item;
      const isNear = isNearCompleteDownload(bytesDownloaded, totalBytes || fileSize, progress);
      if (isNear && (await this.progress.tryKickExtractAfterNearComplete(bookId, item))) return;
      // The device may have installed it, and ended before it could say so. An update's folder may hold the old edition.
      const found = native || item.replacingOfflinePackage ? null : await this.folders.findWhole(bookOf(item));
      if (found) return this.links.install(item, found);
      // The desktop shell goes on with interrupted downloads by itself, and says so.
      if (!native) return this.beginAgainUnlessHeard(item);
    }
    await this.goOn(item, native);
  }

  /** A shell that says nothing of a download has lost it. */
  private beginAgainUnlessHeard(item: DownloadQueueItem): void {
    setTimeout(() => {
      if (this.context.queue.get(item.bookId) === item) void this.goOn(item, null);
    }, longestSilenceMs);
  }

  /** Unpacking was cut off, or its end was missed. */
  private async extracting(item: DownloadQueueItem, native: NativeDownloadStatus | null): Promise<void> {
    if (this.unpacking.isRunning(item.bookId)) return;
    if (!native || isUnpackable(native)) return void this.unpacking.run(item);
    // The folder of an update may still hold the old edition.
    const found = item.replacingOfflinePackage ? null : await this.folders.findWhole(bookOf(item));
    if (found) this.links.install(item, found);
    else this.context.queue.set(asFailed(item, new PackageError('unpacking')));
  }

  /** The package may be whole all the same: after a failed update the old one is. */
  private async failed(book: MedicalBook): Promise<void> {
    const found = await this.folders.findWhole(book);
    const item = this.context.queue.get(book.id);
    if (item?.status !== 'error') return;
    const merged = mergeBookMetadataIntoQueueItem(book, item);
    if (found) return this.links.install(merged, found);
    if (this.context.packages.of(book.id)) this.context.packages.remove(book.id);
    this.context.queue.set(merged);
  }

  private async atRest(book: MedicalBook): Promise<void> {
    const { queue, backend, lookup } = this.context;
    const native = await backend.getDownloadStatus(normalizeBookId(book.id));
    const isInstalled = await this.links.linkFound(book);
    const isWaiting = native?.phase === 'completed' || (native?.phase === 'paused' && !!native.bytesDownloaded);
    if (!native || !(native.active || (isInstalled && isWaiting))) return;
    // The device downloads what the queue does not know of, for an installed book a newer package.
    const { url = '', folderName = '' } = queue.get(book.id) ?? {};
    const found = mergeBookMetadataIntoQueueItem({ ...book, url: book.url || url, folderName: book.folderName || folderName });
    const item = applyNativeProgress({ ...found, replacingOfflinePackage: lookup.isBookReady(book.id) || undefined }, native);
    queue.set(item);
    if (isUnpackable(native)) void this.unpacking.run(item);
    else await this.goOn(item, native);
  }

  private async goOn(item: DownloadQueueItem, native: NativeDownloadStatus | null): Promise<void> {
    if (isLoading(native) || !this.transfers.mayRun(item)) return;
    // A refusal stands in the item.
    await this.transfers.ensureRunning(item).catch(() => undefined);
  }
}
