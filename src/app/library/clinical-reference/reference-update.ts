/*
 * Decides whether the installed package is older than the server's. The server's version is kept
 * in local storage, so a comparison is possible without a connection; a book's version replaces it
 * here only when newer or when none is stored.
 */
import { uptodateServerVersionKey } from '../../core/settings/storage-keys';
import { readText, tryWriteText } from '../../core/storage/local-store';
import { readPackageInfo } from '../downloads/device/package-info';
import type { DownloadManagerService } from '../downloads/download-manager.service';
import { isNewerEdition } from '../editions/newer-version';
import { toPackageVersion } from '../editions/package-version';
import type { MedicalBook } from '../records/medical-book';

/**
 * A null version means unknown, not zero.
 */
export interface UpdateCheckResult {
  updateAvailable: boolean;
  serverVersion: number | null;
  installedVersion: number | null;
}

export const noUpdate: UpdateCheckResult = { updateAvailable: false, serverVersion: null, installedVersion: null };

/** Compares the installed package with what the server offers. */
export async function compareWithServer(book: MedicalBook, downloads: DownloadManagerService): Promise<UpdateCheckResult> {
  // Without the server, a book brings the version of its package.
  const isNews = isNewerEdition(toPackageVersion(book.version), knownServerVersion()) || knownServerVersion() === null;
  // With 12 stored, a book carrying 10 leaves 12 in place, while one carrying 13 is stored and
  // used.
  const serverVersion = isNews ? rememberServerVersion(book) : knownServerVersion();
  const folderName = downloads.getResolvedFolderName(book);
  // The version inside the package counts first; the download manager's record serves when the
  // package names none.
  const installedVersion = (await readPackageInfo(folderName)).version ?? downloads.getInstalledPackageVersion(book.id);
  return { updateAvailable: isNewerEdition(serverVersion, installedVersion), serverVersion, installedVersion };
}

export const knownServerVersion = (): number | null => toPackageVersion(readText(uptodateServerVersionKey));

/** For books that come without their version, as they do offline. */
export function rememberServerVersion(book: MedicalBook): number | null {
  // Writes without comparing, so a lower version replaces a higher one. A book without a version
  // leaves the stored one alone and returns null.
  const version = toPackageVersion(book.version);
  if (version !== null) tryWriteText(uptodateServerVersionKey, String(version));
  return version;
}
