import { Capacitor } from '@capacitor/core';
import { talvoraDownload } from '../../core/platform/desktop-bridge';
import { isDesktopShell } from '../../core/platform/runtime';
import { TalvoraBooks, type LegacyBookFolder, type Outcome } from '../../core/platform/talvora-books';
import { isSafeFolderName } from '../downloads/folder-names';
import { isDocumentTree } from './folder-places';

const onAndroid = () => !isDesktopShell() && Capacitor.getPlatform() === 'android';
const onDesktop = (operation: string) => (isDesktopShell() ? talvoraDownload()?.[operation] : undefined);

/** What the device does for an import. It finds nothing where folders cannot be looked through. */
export const importDevice = {
  async scan(rootPath: string): Promise<LegacyBookFolder[]> {
    const scan = onDesktop('scanLegacyBooksDirectory');
    const found = scan ? await scan(rootPath) : onAndroid() ? await TalvoraBooks.scanLegacyBooksDirectory({ rootPath }) : null;
    return (found?.ok && found.folders) || [];
  },

  async defaultPaths(): Promise<string[]> {
    const ask = onDesktop('getDefaultLegacyScanPaths');
    const found = ask ? await ask() : onAndroid() ? await TalvoraBooks.getDefaultLegacyScanPaths() : null;
    return found?.paths ?? [];
  },

  /** Makes a book folder reachable from the storage folder, under its own name. */
  async link({ absolutePath, folderName }: LegacyBookFolder): Promise<Outcome> {
    if (!isSafeFolderName(folderName)) return { ok: false, error: 'invalid-source' };
    const options = { sourcePath: absolutePath, folderName };
    const link = onDesktop('linkLegacyBookFolder');
    if (link) return link(options);
    return onAndroid() ? TalvoraBooks.linkLegacyBookFolder(options) : { ok: false, error: 'unsupported-platform' };
  },

  /** Makes the path the storage folder; answers whether the device took it. */
  async switchStorage(path: string): Promise<boolean> {
    if (isDocumentTree(path)) return onAndroid() && (await TalvoraBooks.setBooksStorageTreeUri({ uri: path })).ok === true;
    const set = onDesktop('setBooksStoragePath');
    const answer = set ? await set({ path }) : onAndroid() ? await TalvoraBooks.setBooksStoragePath({ path }) : null;
    return answer?.ok === true;
  },

  /** Null when the reader chose no folder. */
  async pickFolder(): Promise<string | null> {
    const pick = onDesktop('pickLegacyBooksDirectory');
    const picked = pick ? await pick() : onAndroid() ? await TalvoraBooks.pickLegacyBooksDirectory() : null;
    return (!picked?.cancelled && picked?.path?.trim()) || null;
  },
};
