import type { PluginListenerHandle } from '@capacitor/core';
import { TalvoraBooks, type PackageDownload } from '../../../core/platform/talvora-books';
import type { DownloadQueueItem } from '../../records/package-records';
import type { Answer, DownloadBackend, DownloadListeners, NativeDownloadStatus } from './download-backend';
import { unzipOnPhone } from './phone-unzip';

const asPackageDownload = (item: DownloadQueueItem): PackageDownload => ({
  downloadId: item.bookId,
  url: item.url,
  expectedBytes: item.fileSize ?? item.totalBytes ?? 0,
  folderBytes: item.folderSize ?? 0,
  title: item.title,
});

/** The phones' own downloader, which goes on while the app sleeps. */
export class NativeDownloadBackend implements DownloadBackend {
  private handles: PluginListenerHandle[] = [];

  isAvailable = () => true;

  async bindListeners({ onProgress, onError }: DownloadListeners): Promise<void> {
    for (const handle of this.handles.splice(0)) await handle.remove();
    this.handles.push(await TalvoraBooks.addListener('downloadProgress', onProgress));
    this.handles.push(await TalvoraBooks.addListener('downloadError', onError));
  }

  async getDownloadStatus(bookId: string): Promise<NativeDownloadStatus | null> {
    try {
      const status = await TalvoraBooks.getDownloadStatus({ downloadId: bookId });
      return { ...status, active: !!status.active };
    } catch {
      return null;
    }
  }

  async startDownload(item: DownloadQueueItem): Promise<void> {
    await TalvoraBooks.downloadChunk(asPackageDownload(item));
  }

  pauseDownload(bookId: string): Promise<Answer> {
    return TalvoraBooks.pauseDownload({ downloadId: bookId });
  }

  resumeDownload(item: DownloadQueueItem): Promise<Answer> {
    return TalvoraBooks.resumeDownload(asPackageDownload(item));
  }

  async stopDownload(bookId: string): Promise<void> {
    await TalvoraBooks.stopDownload({ downloadId: bookId });
  }

  unzip(item: DownloadQueueItem): Promise<void> {
    return unzipOnPhone(item, (bookId) => this.getDownloadStatus(bookId));
  }

  async isBookOffline(folderName: string): Promise<boolean> {
    return !!(await TalvoraBooks.isBookOffline({ folderName })).ready;
  }

  async deleteOfflineBook(target: { downloadId: string; folderName: string }): Promise<void> {
    await TalvoraBooks.deleteOfflineBook(target);
  }

  clearIncompleteDownloads(): Promise<{ ok: boolean; removed?: number }> {
    return TalvoraBooks.clearIncompleteDownloads();
  }
}
