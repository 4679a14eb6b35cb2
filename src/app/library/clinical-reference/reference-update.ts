import { talvoraDownload } from '../../core/platform/desktop-bridge';
import { isDesktopShell } from '../../core/platform/runtime';
import { uptodateServerVersionKey } from '../../core/settings/storage-keys';
import { readText, tryWriteText } from '../../core/storage/local-store';
import type { DownloadManagerService } from '../downloads/download-manager.service';
import { isNewerEdition, readInfoVersion } from '../editions/newer-version';
import { toPackageVersion } from '../editions/package-version';
import type { MedicalBook } from '../records/medical-book';

export interface UpdateCheckResult {
  updateAvailable: boolean;
  serverVersion: number | null;
  installedVersion: number | null;
}

export const noUpdate: UpdateCheckResult = { updateAvailable: false, serverVersion: null, installedVersion: null };

/** Compares the installed package with what the server offers. */
export async function compareWithServer(book: MedicalBook, downloads: DownloadManagerService): Promise<UpdateCheckResult> {
  const serverVersion = rememberServerVersion(book) ?? toPackageVersion(readText(uptodateServerVersionKey));
  const folderName = downloads.getResolvedFolderName(book);
  const installedVersion = (await readPackageVersion(folderName)) ?? downloads.getInstalledPackageVersion(book.id);
  return { updateAvailable: isNewerEdition(serverVersion, installedVersion), serverVersion, installedVersion };
}

/** For books that come without their version, as they do offline. */
export function rememberServerVersion(book: MedicalBook): number | null {
  const version = toPackageVersion(book.version);
  if (version !== null) tryWriteText(uptodateServerVersionKey, String(version));
  return version;
}

/** The desktop shell can look into the package itself, which knows best. */
async function readPackageVersion(folderName: string): Promise<number | null> {
  const readFile = isDesktopShell() && talvoraDownload()?.['readLocalBookFile'];
  if (!readFile) return null;
  try {
    const file = await readFile(folderName, 'info.json');
    return file?.ok ? readInfoVersion(file.data) : null;
  } catch {
    return null;
  }
}
