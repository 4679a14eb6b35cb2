/*
 * Builds the parts that download, unpack, link and check packages around one shared context, and
 * forwards each request to the part in charge. Device events enter through listen and go on to
 * progress, failures or network; after that the queue is checked against the device. Hydrating and
 * registering wait for this first check, and a start is handed the same promise, while pausing,
 * resuming, stopping and removing go straight through. Results come back by way of the shared
 * queue and pins.
 */
import { normalizeBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import { chooseDownloadBackend } from './device/choose-backend';
import type { DownloadQueueItem } from '../records/package-records';
import type { DownloadContext } from './download-context';
import { DownloadStart, type StartOptions } from './download-start';
import { DownloadFailures } from './failures';
import { NetworkWatch } from './network-watch';
import { PackageFolders } from './package-folders';
import { PackageLinks, type LinkOptions } from './package-links';
import { ProgressEvents } from './progress-events';
import { bookOf, isQuenzariDownloadItem, isQueueDownloadInFlight } from './queue-items';
import { Reconcile } from './reconcile';
import { Transfers } from './transfers';
import { Unpacking } from './unpacking';

/** All that moves packages. It is loaded when the first of them moves; until then the app only reads about them. */
export class PackageMover {
  private readonly context: DownloadContext;
  private readonly folders: PackageFolders;
  private readonly unpacking: Unpacking;
  private readonly transfers: Transfers;
  private readonly links: PackageLinks;
  private readonly progress: ProgressEvents;
  private readonly reconcile: Reconcile;
  private readonly starts: DownloadStart;
  /** Events are heard and the queue has been checked against the device. Settles in any case. */
  private readonly backendListenersReady: Promise<void>;

  constructor(known: Omit<DownloadContext, 'backend'>) {
    // The backend is chosen once for the life of the mover, and the parts built below receive this
    // same context.
    this.context = { ...known, backend: chooseDownloadBackend() };
    this.folders = new PackageFolders(this.context);
    // The links are built further down and need the unpacking themselves, so this callback looks
    // them up when it is called. It must not run before the constructor has set them.
    this.unpacking = new Unpacking(this.context, this.folders, (item, formerFolder) => {
      this.pin(item);
      void this.links.removeFormerFolder(item, formerFolder);
      if (isQuenzariDownloadItem({ ...item, type: item.bookType })) void this.links.removeStaleQuenzariPackages(bookOf(item));
    });
    const failures = new DownloadFailures(this.context);
    this.transfers = new Transfers(this.context, this.unpacking, failures);
    this.links = new PackageLinks(this.context, this.folders, this.unpacking);
    this.progress = new ProgressEvents(this.context, this.transfers, this.unpacking);
    this.reconcile = new Reconcile(this.context, this.folders, this.links, this.unpacking, this.transfers, this.progress);
    this.starts = new DownloadStart(this.context, this.unpacking, this.transfers, this.progress, this.reconcile);
    const network = new NetworkWatch(this.context, this.transfers, this.reconcile);
    // A constructor cannot wait, so the promise is kept for the methods that must not run ahead of
    // the first check.
    this.backendListenersReady = this.listen(failures, network);
    network.bind();
  }

  startDownload(book: MedicalBook, options: StartOptions): Promise<void> {
    return this.starts.start(book, options, this.backendListenersReady);
  }

  pauseDownload(bookId: string, byNetwork: boolean): Promise<void> {
    return this.transfers.pause(normalizeBookId(bookId), byNetwork);
  }

  resumeDownload(bookId: string): Promise<void> {
    return this.transfers.resume(normalizeBookId(bookId));
  }

  stopDownload(bookId: string): Promise<void> {
    return this.transfers.stop(normalizeBookId(bookId));
  }

  async hydrateBookState(book: MedicalBook): Promise<void> {
    // Without this wait a single book could be compared while the check of the whole queue is
    // still changing it.
    await this.backendListenersReady;
    await this.reconcile.book(book);
  }

  async registerLinkedOfflinePackage(book: MedicalBook, options?: LinkOptions): Promise<boolean> {
    await this.backendListenersReady;
    return this.links.register(book, options);
  }

  removeOfflinePackage(book: MedicalBook): Promise<void> {
    return this.links.remove(book);
  }

  cleanupStaleQuenzariPackages(kept: MedicalBook): Promise<void> {
    return this.links.removeStaleQuenzariPackages(kept);
  }

  /** The device deletes the partial files of every book, so the other downloads begin again. */
  async clearIncompleteDownloads(): Promise<{ ok: true; removed: number }> {
    const { queue, backend } = this.context;
    // A failure of the device becomes null: items with an error are still dropped below, the
    // others stay as they are, and the count returned is 0.
    const cleared = await backend.clearIncompleteDownloads().catch(() => null);
    for (const item of queue.all()) {
      const { bookId, status } = item;
      // Finished packages and those being unpacked right now are left alone.
      if (status === 'ready' || this.unpacking.isRunning(bookId)) continue;
      // An item with an error goes whether or not the device has cleared anything. One marked as
      // extracting with no run behind it is dropped too, but only after a successful clearing.
      if (status === 'error' || item.errorMessage) queue.remove(bookId);
      else if (cleared && status === 'extracting') queue.remove(bookId);
      else if (cleared) this.beginAgain(bookId);
    }
    return { ok: true, removed: Number(cleared?.removed) || 0 };
  }

  private pin(item: DownloadQueueItem): void {
    const { pins } = this.context;
    // If the owner of the pins has changed since the download was asked for, the book is not
    // pinned for the new one.
    if (item.pinnedFor !== pins.owner) return;
    // The pins know more of the book than its download does, such as its cover.
    const remembered = pins.getRememberedBook(item.bookId);
    const { folderName, version } = item;
    // The order of the spreads matters: remembered details win over those of the download, but
    // folder and version come last, as they describe the package just unpacked.
    pins.pinDownloadedBook({ ...bookOf(item), ...remembered, folderName, version });
  }

  private beginAgain(bookId: string): void {
    const item = this.context.queue.get(bookId);
    if (!isQueueDownloadInFlight(item) || !item) return;
    // Progress events keep the larger of the stored and the reported bytes. With 300 left here, a
    // fresh download reporting 20 would go on showing 300.
    const emptied = { ...item, progress: 0, bytesDownloaded: 0 };
    this.context.queue.set(emptied);
    // A download that may not run now stays in the queue with its counts at zero.
    if (this.transfers.mayRun(emptied)) this.transfers.ensureRunning(emptied).catch(() => undefined);
  }

  private async listen(failures: DownloadFailures, network: NetworkWatch): Promise<void> {
    try {
      // Listeners come before the check, so that news arriving during it is heard. If binding
      // fails the check is skipped, and those waiting go on after the warning.
      await this.context.backend.bindListeners({
        onProgress: (event) => void this.progress.handle(event),
        onError: ({ downloadId, message }) => failures.reported(downloadId, message),
        onNetworkStatus: (online) => network.changed(online),
      });
      await this.reconcile.all();
    } catch (error) {
      console.warn('[DownloadManager] native listener setup failed', error);
    }
  }
}
