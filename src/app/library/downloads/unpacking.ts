import { exactEdition } from '../editions/newer-version';
import type { DownloadQueueItem } from '../records/package-records';
import { readPackageInfo } from './device/package-info';
import { ensureStorageForOfflinePackage } from './device/storage-check';
import type { DownloadContext } from './download-context';
import { asFailed } from './failures';
import { PackageError } from './package-error';
import type { PackageFolders } from './package-folders';
import { buildOfflinePackageRecord, bookOf, withoutError } from './queue-items';

const secondLookMs = 400;

const pause = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** Turns whole archives into installed packages, one run at a time for each book. */
export class Unpacking {
  private readonly running = new Map<string, Promise<void>>();

  constructor(
    private readonly context: DownloadContext,
    private readonly folders: PackageFolders,
    /** Hears of each package that became readable, and where the book lay before. */
    private readonly installed: (item: DownloadQueueItem, formerFolder?: string) => void,
  ) {}

  isRunning(bookId: string): boolean {
    return this.running.has(bookId);
  }

  /** Settles with the run that is under way, if any. */
  async finished(bookId: string): Promise<void> {
    await this.running.get(bookId);
  }

  /** Unpacks and registers the package, or joins the run that does. Never fails: the item tells how it ended. */
  run(item: DownloadQueueItem): Promise<void> {
    const { bookId } = item;
    const underWay = this.running.get(bookId);
    if (underWay) return underWay;
    const run = this.unpack(item).finally(() => this.running.delete(bookId));
    this.running.set(bookId, run);
    return run;
  }

  /** The package in this folder is whole: the book can be read from it. */
  markReady(item: DownloadQueueItem, folderName: string): void {
    const total = item.totalBytes || item.fileSize;
    this.context.queue.set({
      ...withoutError(item),
      folderName,
      progress: 100,
      bytesDownloaded: total,
      totalBytes: total,
      status: 'ready',
      autoPausedByNetwork: false,
      userPaused: false,
      replacingOfflinePackage: undefined,
    });
  }

  /** Whether the package that was installed before can still be read. An unanswered question costs no record. */
  async isStillUsable(bookId: string, folderName: string): Promise<boolean> {
    const record = this.context.packages.of(bookId);
    const folders = [...new Set([record?.folderName, folderName])].filter((folder) => !!folder);
    try {
      for (const folder of folders) if (await this.context.backend.isBookOffline(folder!)) return true;
      return false;
    } catch {
      return !!record;
    }
  }

  private async unpack(given: DownloadQueueItem): Promise<void> {
    const { queue, packages } = this.context;
    const item = queue.get(given.bookId) ?? given;
    if (item.status === 'ready') return;
    const formerFolder = packages.of(item.bookId)?.folderName;
    let { folderName, version } = item;
    try {
      const total = item.totalBytes || item.fileSize || 0;
      let extracting: DownloadQueueItem = {
        ...withoutError(item),
        progress: 0,
        bytesDownloaded: total || item.bytesDownloaded,
        totalBytes: total,
        status: 'extracting',
        autoPausedByNetwork: false,
        userPaused: false,
      };
      queue.set(extracting);
      folderName = await this.folders.unpackFolderOf(item);
      // Stopped by the user meanwhile.
      if (!queue.get(item.bookId)) return;
      extracting = { ...extracting, folderName };
      queue.set(extracting);
      await this.unzip(extracting);
      if (!(await this.isWhole(folderName))) throw new PackageError('corrupt');
      version = exactEdition((await readPackageInfo(folderName)).version, version);
      const { id, title, type } = bookOf(item);
      packages.save(buildOfflinePackageRecord({ id, title, version, type, folderName }));
      this.markReady({ ...(queue.get(item.bookId) ?? extracting), version }, folderName);
    } catch (error) {
      return this.failed(item.bookId, folderName, error);
    }
    this.installed({ ...item, folderName, version }, formerFolder);
  }

  private async unzip(item: DownloadQueueItem): Promise<void> {
    const { totalBytes, fileSize, folderSize: folderBytes, folderName } = item;
    // A shortage shows itself while unpacking; the estimate alone must not lose a finished download.
    await ensureStorageForOfflinePackage({ zipBytes: totalBytes || fileSize, folderBytes, phase: 'extract' }).catch(() => {});
    try {
      await this.context.backend.unzip(item);
    } catch (error) {
      // An earlier run may have unpacked the archive and removed it before the app could note so.
      const isGone = /not found/i.test(String((error as Error | null)?.message ?? error));
      if (!isGone || !(await this.isWhole(folderName))) throw error;
    }
  }

  private async isWhole(folderName: string): Promise<boolean> {
    const look = () => this.context.backend.isBookOffline(folderName).catch(() => false);
    if (await look()) return true;
    await pause(secondLookMs);
    return look();
  }

  private async failed(bookId: string, folderName: string, error: unknown): Promise<void> {
    const { queue, packages } = this.context;
    if (!(await this.isStillUsable(bookId, folderName))) packages.remove(bookId);
    const item = queue.get(bookId);
    // Stopped or removed by the user meanwhile: nobody waits for it.
    if (!item || item.status === 'ready') return;
    // Always an error, also without a network, which unpacking does not need.
    const { message = String(error) } = (error ?? {}) as Partial<Error>;
    queue.set(asFailed(item, error instanceof PackageError ? error : new PackageError('unpacking', message || undefined)));
  }
}
