import { talvoraDownload, type TalvoraDownload } from '../../../core/platform/desktop-bridge';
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
      bridge?.onNetworkStatus?.((event) => onNetworkStatus(event?.online === true)),
    ];
    this.unsubscribe = subscriptions.filter((end): end is () => void => typeof end === 'function');
  }

  getDownloadStatus = async () => null;

  async startDownload({ bookId, url }: DownloadQueueItem): Promise<void> {
    await this.call('downloadChunk')({ downloadId: bookId, url });
  }

  async pauseDownload(bookId: string): Promise<Answer> {
    return this.call('pauseDownload')(bookId);
  }

  async resumeDownload({ bookId }: DownloadQueueItem): Promise<Answer> {
    return this.call('resumeDownload')(bookId);
  }

  async stopDownload(bookId: string): Promise<void> {
    await this.call('stopDownload')(bookId);
  }

  async unzip({ bookId, folderName }: DownloadQueueItem): Promise<void> {
    await this.call('unzipFile')({ downloadId: bookId, folderName });
  }

  async isBookOffline(folderName: string): Promise<boolean> {
    return !!(await talvoraDownload()?.isBookOffline?.(folderName));
  }

  async deleteOfflineBook(target: { downloadId: string; folderName: string }): Promise<void> {
    await this.call('deleteOfflineBook')(target);
  }

  async clearIncompleteDownloads(): Promise<{ ok: boolean; removed?: number }> {
    return this.call('clearIncompleteDownloads')();
  }

  private call<Name extends keyof TalvoraDownload>(name: Name): NonNullable<TalvoraDownload[Name]> {
    const call = talvoraDownload()?.[name];
    if (!call) throw new PackageError('noBridge');
    return call;
  }
}
