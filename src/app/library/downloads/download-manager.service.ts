import { inject, Injectable, Injector } from '@angular/core';
import { distinctUntilChanged, map, type Observable } from 'rxjs';
import { isPlainWebBuild } from '../../core/platform/runtime';
import { Watched } from '../../core/state/watched';
import { PinnedBooksService } from '../pins/pinned-books.service';
import { normalizeBookId } from '../records/book-id';
import type { MedicalBook } from '../records/medical-book';
import type { DownloadQueueItem, OfflinePackageRecord, OfflinePackageState } from '../records/package-records';
import { displayZipBytes } from './archive-sizes';
import { formatBytes, formatBytesWithMbDetail } from './byte-text';
import { DownloadNetwork } from './download-network';
import { DownloadQueue, type QueueItems } from './download-queue';
import type { StartOptions } from './download-start';
import type { PackageMover } from './package-mover';
import { asFailed } from './failures';
import { InstalledPackages } from './installed-packages';
import { isNetworkLoss } from './package-error';
import type { LinkOptions } from './package-links';
import { PackageLookup } from './package-lookup';
import { mergeBookMetadataIntoQueueItem } from './queue-items';

/**
 * Everything the app knows about offline packages. What pages ask while they draw is answered here at once; what
 * moves packages is loaded when it is needed, and from the start where downloads may be under way.
 */
@Injectable({ providedIn: 'root' })
export class DownloadManagerService {
  private readonly injector = inject(Injector);
  private readonly revisions = new Watched(0);
  private readonly packages = new InstalledPackages(() => this.countChange());
  private readonly queue = new DownloadQueue((before, after) => {
    if (before?.status !== after?.status) this.countChange();
  });
  private readonly lookup = new PackageLookup(this.packages, this.queue);
  private readonly network = new DownloadNetwork();
  private mover?: Promise<PackageMover>;

  /** Rises when a package came or went, or a download changed its state; progress alone does not count. */
  readonly revision$ = this.revisions.stream;
  readonly revision = this.revisions.signal;
  readonly queue$: Observable<QueueItems> = this.queue.stream;
  /** Without replay. */
  readonly networkAlert$ = this.network.alert$;
  readonly formatBytes = formatBytes;
  readonly formatBytesWithMbDetail = formatBytesWithMbDetail;

  constructor() {
    if (!isPlainWebBuild()) this.work().catch((error) => console.warn('[DownloadManager] native listener setup failed', error));
  }

  // ---- what pages ask ----

  /** Whether the book can be read from its package; with a folder, whether from that one. */
  isBookReady(bookId: unknown, folderName?: string | null): boolean {
    return this.lookup.isBookReady(bookId, folderName);
  }

  getOfflineState(bookId: unknown): OfflinePackageState {
    return this.lookup.stateOf(bookId);
  }

  getQueueItem(bookId: unknown): DownloadQueueItem | null {
    return this.queue.get(bookId);
  }

  watchBook(bookId: unknown): Observable<DownloadQueueItem | null> {
    return this.queue$.pipe(map(() => this.queue.get(bookId)));
  }

  watchProgress(bookId: unknown): Observable<number> {
    return this.watchBook(bookId).pipe(map((item) => item?.progress ?? 0));
  }

  watchOfflineState(bookId: unknown): Observable<OfflinePackageState> {
    return this.watchBook(bookId).pipe(
      map(() => this.getOfflineState(bookId)),
      distinctUntilChanged(),
    );
  }

  /** The folder from which the book can be read now, else the empty text. */
  getOfflineFolderName(book: MedicalBook): string {
    return this.lookup.offlineFolderOf(book);
  }

  /** The folder in which the book's package lies or will lie. */
  getResolvedFolderName(book: MedicalBook | null | undefined): string {
    return this.lookup.resolvedFolderOf(book);
  }

  /** The book with what its package tells of it, where the book itself does not say. */
  enrichBookWithOfflineMetadata(book: MedicalBook): MedicalBook {
    return this.lookup.enrich(book);
  }

  /** Of every installed package, the oldest first. */
  getOfflinePackageRecords(): OfflinePackageRecord[] {
    return this.packages.all();
  }

  /** The newest installed package of this type. */
  findReadyOfflinePackageByType(type: unknown): OfflinePackageRecord | null {
    return this.lookup.newestOfType(type);
  }

  getInstalledPackageVersion(bookId: unknown): number | null {
    return this.lookup.installedVersionOf(bookId);
  }

  isNetworkOnline(): boolean {
    return this.network.isOnline;
  }

  /** The size to show for the book's archive, 0 when nobody knows. */
  resolveDisplayZipBytes(book: MedicalBook): number {
    return displayZipBytes(book, this.queue.get(book.id));
  }

  // ---- what moves packages; each call that fails says why in its error ----

  /** Settles when the device has accepted the download, or nothing had to be done. */
  async startDownload(book: MedicalBook, options: StartOptions = {}): Promise<void> {
    await (await this.work()).startDownload(book, options);
  }

  async pauseDownload(bookId: string, byNetwork = false): Promise<void> {
    await (await this.work()).pauseDownload(bookId, byNetwork);
  }

  async resumeDownload(bookId: string): Promise<void> {
    await (await this.work()).resumeDownload(bookId);
  }

  async stopDownload(bookId: string): Promise<void> {
    await (await this.work()).stopDownload(bookId);
  }

  /** Deletes what is left of unfinished downloads and drops the failed ones; `removed` counts the files. */
  async clearIncompleteDownloads(): Promise<{ ok: true; removed: number }> {
    return (await this.work()).clearIncompleteDownloads();
  }

  /** Takes a package that lies on the device into the records; a book that is being downloaded is left alone. */
  async registerLinkedOfflinePackage(book: MedicalBook, options?: LinkOptions): Promise<boolean> {
    return (await this.work()).registerLinkedOfflinePackage(book, options);
  }

  async removeOfflinePackage(book: MedicalBook): Promise<void> {
    await (await this.work()).removeOfflinePackage(book);
  }

  /** Removes every other edition of the Quenzari drug reference. */
  async cleanupStaleQuenzariPackages(kept: { bookId: string } & Omit<MedicalBook, 'id'>): Promise<void> {
    await (await this.work()).cleanupStaleQuenzariPackages({ ...kept, id: kept.bookId });
  }

  /** The book's state after a look at what the device really holds. */
  async hydrateBookState(book: MedicalBook | null | undefined): Promise<OfflinePackageState> {
    if (!book || !normalizeBookId(book.id)) return 'none';
    if (!isPlainWebBuild()) await (await this.work()).hydrateBookState(book);
    return this.getOfflineState(book.id);
  }

  syncBookStateAsync(book: MedicalBook | null | undefined): Promise<OfflinePackageState> {
    return this.hydrateBookState(book);
  }

  /** The book's state as far as it is known here; an installed book enters the queue as ready. */
  syncBookState(book: MedicalBook | null | undefined): OfflinePackageState {
    if (!book || !normalizeBookId(book.id)) return 'none';
    if (!this.queue.get(book.id) && this.isBookReady(book.id, book.folderName)) {
      this.queue.set({ ...mergeBookMetadataIntoQueueItem(book), progress: 100, status: 'ready' });
    }
    return this.getOfflineState(book.id);
  }

  /** Keeps an error on show that a look at the device has wiped. A lost network is no error. */
  retainDownloadError(bookId: string, error: string | Error): void {
    const text = (typeof error === 'string' ? error : error.message).trim();
    const item = this.queue.get(bookId) ?? mergeBookMetadataIntoQueueItem({ id: bookId });
    if (text && item.bookId && !isNetworkLoss(error)) this.queue.set(asFailed(item, error));
  }

  private work(): Promise<PackageMover> {
    this.mover ??= this.loadMover();
    // Without a connection it cannot be loaded; the next call tries again.
    this.mover.catch(() => (this.mover = undefined));
    return this.mover;
  }

  private async loadMover(): Promise<PackageMover> {
    const { packages, queue, lookup, network } = this;
    const pins = this.injector.get(PinnedBooksService);
    const { PackageMover } = await import('./package-mover');
    return new PackageMover({ packages, queue, lookup, network, pins });
  }

  private countChange(): void {
    this.revisions.set(this.revisions.value + 1);
  }
}
