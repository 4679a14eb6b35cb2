import type { LegacyBookFolder, Outcome } from '../../core/platform/talvora-books';
import { isSafeFolderName } from '../downloads/folder-names';
import { isDocumentTree } from './folder-places';
import { importCall } from './stored-books';

/** What the device does for an import. It finds nothing where folders cannot be looked through. */
export const importDevice = {
  async scan(rootPath: string): Promise<LegacyBookFolder[]> {
    const found = await importCall('scanLegacyBooksDirectory')?.({ rootPath });
    return (found?.ok && found.folders) || [];
  },

  async defaultPaths(): Promise<string[]> {
    return (await importCall('getDefaultLegacyScanPaths')?.())?.paths ?? [];
  },

  /** Makes a book folder reachable from the storage folder, under its own name. */
  async link({ absolutePath, folderName }: LegacyBookFolder): Promise<Outcome> {
    if (!isSafeFolderName(folderName)) return { ok: false, error: 'invalid-source' };
    const link = importCall('linkLegacyBookFolder');
    return link ? link({ sourcePath: absolutePath, folderName }) : { ok: false, error: 'unsupported-platform' };
  },

  /** Makes the path the storage folder; answers whether the device took it. */
  async switchStorage(path: string): Promise<boolean> {
    const answer = isDocumentTree(path)
      ? await importCall('setBooksStorageTreeUri')?.({ uri: path })
      : await importCall('setBooksStoragePath')?.({ path });
    return answer?.ok === true;
  },

  /** Null when the reader chose no folder. */
  async pickFolder(): Promise<string | null> {
    const picked = await importCall('pickLegacyBooksDirectory')?.();
    return (!picked?.cancelled && picked?.path?.trim()) || null;
  },
};
