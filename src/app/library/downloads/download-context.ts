import type { PinnedBooksService } from '../pins/pinned-books.service';
import type { DownloadBackend } from './device/download-backend';
import type { DownloadNetwork } from './download-network';
import type { DownloadQueue } from './download-queue';
import type { InstalledPackages } from './installed-packages';
import type { PackageLookup } from './package-lookup';

/** What the classes of this folder work on together. */
export interface DownloadContext {
  queue: DownloadQueue;
  packages: InstalledPackages;
  lookup: PackageLookup;
  network: DownloadNetwork;
  backend: DownloadBackend;
  pins: Pick<PinnedBooksService, 'owner' | 'isPinned' | 'pinDownloadedBook' | 'unpin' | 'getRememberedBook'>;
}
