import { talvoraDownload } from '../../../core/platform/desktop-bridge';
import { isDesktopShell } from '../../../core/platform/runtime';
import { readInfoVersion } from '../../editions/newer-version';
import { normalizeBookId } from '../../records/book-id';

/** What a package tells of itself. */
export interface PackageInfo {
  /** Empty where it does not say. */
  bookId: string;
  version: number | null;
}

/** Only the desktop shell can look into a package; elsewhere, and without one, nothing is known. */
export async function readPackageInfo(folderName: string): Promise<PackageInfo> {
  const readFile = isDesktopShell() && talvoraDownload()?.['readLocalBookFile'];
  const file = readFile ? await readFile(folderName, 'info.json').catch(() => null) : null;
  const data = file?.ok ? file.data : null;
  return { bookId: normalizeBookId((data as { id?: unknown } | null)?.id), version: readInfoVersion(data) };
}
