/*
 * Shows the folders of this machine one level at a time and makes new ones. Opening and making
 * both end in view, which reads the disk afresh, so nothing is kept between calls. Rights are
 * found by trying them with allows, never by reading file modes.
 */
import { accessSync, constants, existsSync, mkdirSync, readdirSync } from 'node:fs';
import { homedir, userInfo } from 'node:os';
import { basename, dirname, join } from 'node:path';
import { isPlainName } from '../packages/package-folder.ts';

export interface FolderView {
  path: string;
  /** Missing at the top. */
  parent?: string;
  folders: string[];
  canWrite: boolean;
}

/** Where this system shows other disks. */
const diskFolders: Partial<Record<NodeJS.Platform, () => readonly string[]>> = {
  darwin: () => ['/Volumes'],
  linux: () => [`/media/${userInfo().username}`, `/run/media/${userInfo().username}`, '/mnt'],
};

const namesIn = (folder: string) =>
  existsSync(folder)
    ? readdirSync(folder, { withFileTypes: true })
        .filter((entry) => entry.isDirectory() && !entry.name.startsWith('.'))
        .map(({ name }) => name)
        .sort((one, other) => one.localeCompare(other))
    : [];

function disks(): string[] {
  // The backslash matters: "D:" alone means the current folder of that drive, not its top.
  if (process.platform === 'win32') return [...'CDEFGHIJKLMNOPQRSTUVWXYZ'].map((letter) => `${letter}:\\`).filter(existsSync);
  // Reading a folder without the right to would throw and take the whole list of places with it.
  const found = (folder: string) => (allows(folder, constants.R_OK) ? namesIn(folder).map((name) => join(folder, name)) : []);
  return (diskFolders[process.platform]?.() ?? []).flatMap(found);
}

function allows(folder: string, deed: number): boolean {
  try {
    accessSync(folder, deed);
    return true;
  } catch {
    return false;
  }
}

/** Where there is no such folder, as before the first download or with its disk unplugged, the reader's own one. */
function view(wanted: string): FolderView {
  const path = existsSync(wanted) ? wanted : homedir();
  const parent = dirname(path);
  // The top is its own dirname: "/mnt/books" gets the parent "/mnt", but "/" gets none.
  return { path, folders: namesIn(path), canWrite: allows(path, constants.W_OK), ...(parent !== path && { parent }) };
}

/** Looking for a folder on this machine. */
export const folderOperations = {
  // The basename of "C:\" is empty, so a drive is named by its path.
  listPlaces: () => [homedir(), ...disks()].map((path) => ({ path, name: basename(path) || path })),
  openFolder: (path: string, name = '') => view(join(path, name)),

  makeFolder(path: string, name: string): FolderView {
    if (!isPlainName(name)) throw new Error('invalid-name');
    // With recursive, a folder that exists already is no error and is simply opened.
    mkdirSync(join(path, name), { recursive: true });
    return view(join(path, name));
  },
};
