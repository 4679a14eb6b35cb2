/*
 * Decides what one press of the download button leads to, judging by the queue item and by what
 * the device reports. It can finish an archive that is already whole, go on with a transfer under
 * way, refuse because files are left over, or load from the start. The ways are tried in a fixed
 * order, and loading comes last, only when none before it returned or threw. The queue is the
 * shared state: other parts write their outcome there and it is read again after each wait. A
 * refusal is both stored in the queue and thrown.
 */
import { isCorruptPackageError } from './package-error';
import { normalizeBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import type { DownloadQueueItem, PackageErrorKind } from '../records/package-records';
import type { NativeDownloadStatus } from './device/download-backend';
import type { DownloadContext } from './download-context';
import { asFailed } from './failures';
import { errorOf, PackageError } from './package-error';
import type { ProgressEvents } from './progress-events';
import { asDownloading, mergeBookMetadataIntoQueueItem } from './queue-items';
import type { Reconcile } from './reconcile';
import type { Transfers } from './transfers';
import type { Unpacking } from './unpacking';

export interface StartOptions {
  /** Loads the package anew although one is installed. */
  forceUpdate?: boolean;
}

/**
 * Unpacking counts as whole too, since it begins only when the archive has arrived.
 */
const isWhole = (native: NativeDownloadStatus | null) => native?.phase === 'completed' || native?.phase === 'extracting';
/**
 * Without a status the count falls back to 0, which means no files; a download stopped after 1
 * byte has some.
 */
const hasFiles = (native: NativeDownloadStatus | null) => isWhole(native) || (native?.bytesDownloaded ?? 0) > 0;

/** What the download button does, whatever the device holds of the book already. */
export class DownloadStart {
  constructor(
    private readonly context: DownloadContext,
    private readonly unpacking: Unpacking,
    private readonly transfers: Transfers,
    private readonly progress: ProgressEvents,
    private readonly reconcile: Reconcile,
  ) {}

  /** Settles when the device has accepted the download or nothing had to be done; fails with the text to show. */
  async start(book: MedicalBook, { forceUpdate }: StartOptions, ready: Promise<void>): Promise<void> {
    const { queue, backend, pins } = this.context;
    if (!book.url?.trim()) throw new PackageError('noAddress');
    if (!backend.isAvailable()) throw new PackageError('unsupported');
    if (!pins.isPinned(book.id)) pins.pinDownloadedBook(book);
    await ready;
    const bookId = normalizeBookId(book.id);
    const before = queue.get(bookId);
    // Judged before the steps below write to the queue, because load still needs to know of the
    // earlier error when the item may already have changed.
    const isCorrupt = isCorruptPackageError(before?.errorMessage);
    const hadError = isCorrupt || before?.status === 'error' || !!before?.errorMessage;
    // One book is not unpacked twice at once. If the running unpacking ends well, the call is
    // done, even with forceUpdate.
    if (this.unpacking.isRunning(bookId)) {
      await this.unpacking.finished(bookId);
      if (queue.get(bookId)?.status === 'ready') return;
    }
    this.progress.forget(bookId);

    // The order matters. A damaged archive is not unpacked again, as it would fail the same way,
    // so it goes straight to refuseLeftovers, which throws. goOn is reached only by a book without
    // an earlier error.
    if (forceUpdate) await this.clearTheWay(book);
    else if (!isCorrupt && (await this.finishWholeArchive(book))) return;
    else if (hadError) await this.refuseLeftovers(book, isCorrupt);
    else if (await this.goOn(book)) return;

    await this.load(book, !!forceUpdate, hadError);
  }

  /** An archive that was loaded while the app was closed only needs unpacking. */
  private async finishWholeArchive(book: MedicalBook): Promise<boolean> {
    const { queue, backend } = this.context;
    const bookId = normalizeBookId(book.id);
    if (!isWhole(await backend.getDownloadStatus(bookId))) return false;
    await this.unpacking.run(mergeBookMetadataIntoQueueItem(book, queue.get(bookId)));
    // The outcome of the unpacking is read from the queue, so the item has to be fetched anew
    // here.
    const item = queue.get(bookId);
    if (item?.status === 'ready') return true;
    const failure = errorOf(item);
    if (failure) throw failure;
    // Neither ready nor failed, yet the archive still lies there: going on would meet the same
    // archive again. Once it is gone, false lets start try the next way.
    if ((await backend.getDownloadStatus(bookId))?.phase === 'completed') this.refuse(book, 'unpacking');
    return false;
  }

  /** The installed edition stays readable; what is left of an earlier download would be taken for the new one. */
  private async clearTheWay(book: MedicalBook): Promise<void> {
    const { backend } = this.context;
    const bookId = normalizeBookId(book.id);
    // A failed stop is ignored, because the status asked for next decides: any bytes still there
    // refuse the update.
    await backend.stopDownload(bookId).catch(() => undefined);
    if (hasFiles(await backend.getDownloadStatus(bookId))) this.refuse(book, 'leftoverBeforeUpdate');
  }

  private async refuseLeftovers(book: MedicalBook, isCorrupt: boolean): Promise<void> {
    const native = await this.context.backend.getDownloadStatus(normalizeBookId(book.id));
    // A damaged package is refused whatever the device answers, other errors only when files
    // remain.
    if (isCorrupt || hasFiles(native)) this.refuse(book, 'leftover');
  }

  /** True when the book was being downloaded, or is installed. */
  private async goOn(book: MedicalBook): Promise<boolean> {
    const { queue } = this.context;
    // Reconciling may change the item, so its status is read only afterwards.
    await this.reconcile.book(book);
    const item = queue.get(book.id);
    if (!item) return false;
    if (item.status === 'ready' || item.status === 'extracting') return true;
    const merged = mergeBookMetadataIntoQueueItem(book, item);
    if (item.status === 'downloading' || item.status === 'queued') await this.transfers.ensureRunning(merged);
    else if (item.status === 'paused') {
      // Stored first, since resume is given nothing but the id and the merged metadata would
      // otherwise be missing from the queue.
      queue.set(merged);
      await this.transfers.resume(merged.bookId);
    } else return false;
    return true;
  }

  private async load(book: MedicalBook, forceUpdate: boolean, hadError: boolean): Promise<void> {
    const { queue, lookup, pins } = this.context;
    // A fresh load counts from 0. Otherwise an item that goOn left in error at progress 40 keeps
    // showing 40.
    const isFresh = forceUpdate || hadError;
    const current = queue.get(book.id);
    // asFailed clears the mark of a replacement, so when an update is tried again after an error,
    // the lookup has to tell whether an edition is installed.
    const isUpdate = forceUpdate || current?.replacingOfflinePackage || (isFresh && lookup.isBookReady(book.id, book.folderName));
    const item: DownloadQueueItem = {
      ...asDownloading(mergeBookMetadataIntoQueueItem(book)),
      progress: isFresh ? 0 : (current?.progress ?? 0),
      bytesDownloaded: isFresh ? 0 : (current?.bytesDownloaded ?? 0),
      pinnedFor: pins.owner,
      replacingOfflinePackage: isUpdate || undefined,
    };
    queue.set(item);
    await this.transfers.ensureRunning(item);
  }

  private refuse(book: MedicalBook, kind: PackageErrorKind): never {
    const error = new PackageError(kind);
    const item = mergeBookMetadataIntoQueueItem(book, this.context.queue.get(book.id));
    this.context.queue.set(asFailed(item, error));
    throw error;
  }
}
