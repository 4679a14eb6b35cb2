import { talvoraDownload } from '../../../core/platform/desktop-bridge';
import type { DownloadQueueItem } from '../../records/package-records';
import { PackageError } from '../package-error';
import type { Answer, DownloadBackend, DownloadListeners } from './download-backend';

/** The desktop shell's downloader. It reports by events only, "completed" again at each start until unpacked. */
export class DesktopDownloadBackend implements DownloadBackend {
  private unsubscribe: (() => void)[] = [];

  isAvailable = () => true;

  async bindListeners({ onProgress, onError, onNetworkStatus }: DownloadListeners): Promise<void> {
    this.unsubscribe.forEach((end) => end());
    const bridge = talvoraDownload();
    const subscriptions: unknown[] = [
      bridge?.onProgress?.(onProgress),
      bridge?.onError?.(onError),
      bridge?.onNetworkStatus?.((event: { online?: boolean }) => onNetworkStatus(event?.online === true)),
    ];
    this.unsubscribe = subscriptions.filter((end): end is () => void => typeof end === 'function');
  }

  getDownloadStatus = async () => null;

  async startDownload({ bookId, url }: DownloadQueueItem): Promise<void> {
    await this.ask('downloadChunk', { downloadId: bookId, url });
  }

  pauseDownload(bookId: string): Promise<Answer> {
    return this.ask('pauseDownload', bookId);
  }

  resumeDownload({ bookId }: DownloadQueueItem): Promise<Answer> {
    return this.ask('resumeDownload', bookId);
  }

  async stopDownload(bookId: string): Promise<void> {
    await this.ask('stopDownload', bookId);
  }

  async unzip({ bookId, folderName }: DownloadQueueItem): Promise<void> {
    await this.ask('unzipFile', { downloadId: bookId, folderName });
  }

  async isBookOffline(folderName: string): Promise<boolean> {
    return !!(await talvoraDownload()?.isBookOffline?.(folderName));
  }

  async deleteOfflineBook(target: { downloadId: string; folderName: string }): Promise<void> {
    await this.ask('deleteOfflineBook', target);
  }

  clearIncompleteDownloads(): Promise<{ ok: boolean; removed?: number }> {
    return this.ask('clearIncompleteDownloads');
  }

  private async ask<T>(operation: string, ...values: unknown[]): Promise<T> {
    const call = talvoraDownload()?.[operation];
    if (!call) throw new PackageError('noBridge');
    return call(...values);
  }
}
