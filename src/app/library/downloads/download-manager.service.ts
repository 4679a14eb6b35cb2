import { Injectable } from '@angular/core';
import { Watched } from '../../core/state/watched';
import type { MedicalBook } from '../records/medical-book';
import type { DownloadQueueItem, OfflinePackageRecord, OfflinePackageState } from '../records/package-records';
import { DownloadQueue } from './download-queue';
import { InstalledPackages } from './installed-packages';
import { PackageLookup } from './package-lookup';

/** Everything the app knows about offline packages. Each family of questions is a class of its own in this folder. */
@Injectable({ providedIn: 'root' })
export class DownloadManagerService {
  private readonly revisions = new Watched(0);
  private readonly packages = new InstalledPackages(() => this.countChange());
  private readonly queue = new DownloadQueue((before, after) => {
    if (before?.status !== after?.status) this.countChange();
  });
  private readonly lookup = new PackageLookup(this.packages, this.queue);

  /** Rises when a package came or went, or a download changed its state; progress alone does not count. */
  readonly revision$ = this.revisions.stream;
  readonly revision = this.revisions.signal;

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

  private countChange(): void {
    this.revisions.set(this.revisions.value + 1);
  }
}
