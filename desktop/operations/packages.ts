/*
 * Passes requests about downloads to the downloads and requests about packages on disk to the
 * shelf, and reads icons and JSON files out of a package. A download is known by its id, a package
 * by its folder name; unpacking and deleting need both. The file reads answer ok: false instead of
 * throwing when a name or file will not do.
 */
import { readFileSync } from 'node:fs';
import { extname, join } from 'node:path';
import type { Downloads } from '../downloads/downloads.ts';
import { isPlainName, readInfo } from '../packages/package-folder.ts';
import { readJson } from '../storage/json-file.ts';
import type { PackageShelf } from '../storage/package-shelf.ts';
import type { Area } from './operations.ts';

const iconTypes: Readonly<Record<string, string>> = {
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.webp': 'image/webp',
  '.gif': 'image/gif',
};

/**
 * The downloadId also serves as the id of the book when its package is removed.
 */
type Target = { downloadId: string; folderName: string };

/** Getting packages, having them and letting them go. */
export function packageOperations(downloads: Downloads, shelf: PackageShelf) {
  return {
    downloadChunk: ({ downloadId, url }: { downloadId: string; url: string }) => downloads.start(downloadId, url),
    pauseDownload: (downloadId: string) => downloads.pause(downloadId),
    resumeDownload: (downloadId: string) => downloads.resume(downloadId),
    stopDownload: (downloadId: string) => downloads.stop(downloadId),
    clearIncompleteDownloads: async () => ({ ok: true, removed: await downloads.clear() }),
    unzipFile: ({ downloadId, folderName }: Target) => downloads.unpack(downloadId, folderName),
    isBookOffline: (folderName: string) => shelf.has(folderName),

    async deleteOfflineBook({ downloadId, folderName }: Target): Promise<void> {
      // Stopping is awaited first, so the removal does not begin while the download is still being
      // stopped.
      await downloads.stop(downloadId);
      await shelf.remove({ bookId: downloadId, folderName });
    },

    resolveLocalBookIcon(folderName: string, iconFile: string): { ok: boolean; dataUrl?: string } {
      const folder = shelf.placeOf(folderName);
      // An empty iconFile falls back to the one that the package's info names.
      const name = iconFile || readInfo(folder)?.iconFile;
      // The extension is compared in small letters, so Icon.PNG gives image/png. A name that is
      // not plain, or an ending outside iconTypes, is refused before the file is read.
      const type = isPlainName(name) && iconTypes[extname(name).toLowerCase()];
      if (!type) return { ok: false };
      try {
        return { ok: true, dataUrl: `data:${type};base64,${readFileSync(join(folder, name), 'base64')}` };
      } catch {
        return { ok: false };
      }
    },

    readLocalBookFile(folderName: string, fileName: string): { ok: boolean; data?: unknown } {
      const data = isPlainName(fileName) ? readJson(join(shelf.placeOf(folderName), fileName)) : null;
      return data ? { ok: true, data } : { ok: false };
    },
  };
}

export default (({ downloads, shelf }) => packageOperations(downloads, shelf)) satisfies Area;
