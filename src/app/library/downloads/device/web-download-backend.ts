import { PackageError } from '../package-error';
import type { DownloadBackend } from './download-backend';

const refused = { ok: false, reason: 'unsupported' };

/** A browser keeps no packages. */
export class WebDownloadBackend implements DownloadBackend {
  isAvailable = () => false;
  bindListeners = async () => {};
  getDownloadStatus = async () => null;
  startDownload = async () => Promise.reject(new PackageError('unsupported'));
  pauseDownload = async () => refused;
  resumeDownload = async () => refused;
  stopDownload = async () => {};
  unzip = async () => Promise.reject(new PackageError('unsupported'));
  isBookOffline = async () => false;
  deleteOfflineBook = async () => {};
  clearIncompleteDownloads = async () => ({ ok: true, removed: 0 });
}
