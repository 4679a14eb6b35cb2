export type DownloadItemStatus = 'queued' | 'downloading' | 'paused' | 'extracting' | 'ready' | 'error';

/** What pages show of a book's package. */
export type OfflinePackageState = 'none' | 'downloading' | 'paused' | 'extracting' | 'ready';

/** Failures that the app has judged itself, as against those that the device reports in its own words. */
export type PackageErrorKind =
  | 'noAddress'
  | 'unsupported'
  | 'noBridge'
  | 'noSpace'
  | 'unsafeFolder'
  | 'unpacking'
  | 'leftover'
  | 'leftoverBeforeUpdate'
  | 'corrupt'
  | 'unfinalized'
  | 'vanished';

/** One download, kept on the device until its package is ready. */
export interface DownloadQueueItem {
  /** Also the download's id on the device. */
  bookId: string;
  title: string;
  url: string;
  folderName: string;
  bookType?: string;
  version?: number;
  fileSize?: number;
  folderSize?: number;
  /** Percent. */
  progress: number;
  bytesDownloaded?: number;
  totalBytes?: number;
  status: DownloadItemStatus;
  /** What to tell the user, with the status "error". */
  errorMessage?: string;
  errorKind?: PackageErrorKind;
  /** Paused for lack of a network, hence to go on by itself. */
  autoPausedByNetwork: boolean;
  userPaused?: boolean;
  /** Whose library it joins when it is ready, in whichever session that is. Empty for a guest's. */
  pinnedFor?: string;
  /** An installed package stays readable until this one is whole. */
  replacingOfflinePackage?: boolean;
}

/** One package installed on the device. */
export interface OfflinePackageRecord {
  bookId: string;
  version?: number;
  folderName: string;
  /** ISO time. */
  downloadedAt: string;
  title: string;
  type: string;
  iconFile?: string;
  descriptions?: string;
  folderSize?: number;
}
