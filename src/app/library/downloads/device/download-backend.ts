import type { DownloadErrorEvent, DownloadPhase, DownloadProgressEvent } from '../../../core/platform/talvora-books';
import type { DownloadQueueItem } from '../../records/package-records';

/** What the device knows of a download; phones only. */
export interface NativeDownloadStatus {
  /** Work for it is going on now. */
  active: boolean;
  bytesDownloaded?: number;
  totalBytes?: number;
  percent?: number;
  /** "completed": the archive is whole and not unpacked yet. */
  phase?: DownloadPhase;
}

export interface DownloadListeners {
  onProgress(event: DownloadProgressEvent): void;
  onError(event: DownloadErrorEvent): void;
  onNetworkStatus(online: boolean): void;
}

export type Answer = { ok: boolean; reason?: string };

/** The part of the device that downloads, unpacks and deletes packages. It keeps no queue of its own here. */
export interface DownloadBackend {
  /** Whether packages can be kept here at all. */
  isAvailable(): boolean;
  /** Replaces the listeners bound before. */
  bindListeners(listeners: DownloadListeners): Promise<void>;
  /** Null where the device cannot tell. */
  getDownloadStatus(bookId: string): Promise<NativeDownloadStatus | null>;
  /** Settles when the start was accepted. */
  startDownload(item: DownloadQueueItem): Promise<void>;
  pauseDownload(bookId: string): Promise<Answer>;
  resumeDownload(item: DownloadQueueItem): Promise<Answer>;
  stopDownload(bookId: string): Promise<void>;
  /** Settles when the package is unpacked. */
  unzip(item: DownloadQueueItem): Promise<void>;
  /** Whether a whole package lies in the folder. */
  isBookOffline(folderName: string): Promise<boolean>;
  deleteOfflineBook(target: { downloadId: string; folderName: string }): Promise<void>;
  /** Deletes the files of every download that is not unpacked; `removed` counts them. */
  clearIncompleteDownloads(): Promise<{ ok: boolean; removed?: number }>;
}
