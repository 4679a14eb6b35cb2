import { existsSync, readdirSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { LegacyBookFolder } from '../../src/app/core/platform/talvora-books.ts';
import { holdsDatabases, isPlainName, isWholePackage, readInfo } from '../packages/package-folder.ts';
import type { BooksFolder } from '../storage/books-folder.ts';
import type { PackageShelf } from '../storage/package-shelf.ts';
import type { Area } from './operations.ts';

/** One folder that cannot be looked into must not hide the others. */
function isBook(folder: string): boolean {
  try {
    return isWholePackage(folder);
  } catch {
    return false;
  }
}

function packagesIn(root: string): LegacyBookFolder[] {
  return readdirSync(root)
    .filter((name) => isPlainName(name) && isBook(join(root, name)))
    .map((folderName) => {
      const absolutePath = join(root, folderName);
      const bookInfo = readInfo(absolutePath);
      const isReference = /^uptodate2?$/i.test(bookInfo?.type ?? '');
      return { folderName, absolutePath, packageHint: isReference ? 'uptodate2' : 'generic', bookInfo };
    });
}

/** Where packages are kept, and those that lie elsewhere. */
export function storageOperations(books: BooksFolder, shelf: PackageShelf) {
  function choose(path: string): boolean {
    // Who opened the folder of a book meant the one around it: books that lay within a book would be deleted with it.
    const isChosen = books.choose(holdsDatabases(path) ? dirname(path) : path);
    if (isChosen) shelf.tidy();
    return isChosen;
  }

  return {
    getBooksStoragePath: () => books.state,
    setBooksStoragePath: ({ path }: { path: string }) => ({ ok: choose(path) }),

    resetBooksStoragePath() {
      choose(books.defaultPath);
      return books.state;
    },

    /** Takes the folder that the reader chose in the window, null when they thought better of it. */
    pickBooksStoragePath(path: string | null) {
      const isChosen = !!path && choose(path);
      return { cancelled: !isChosen, path: books.path, isCustom: isChosen && books.state.isCustom };
    },

    /** Packages that stayed behind when another folder was chosen. */
    getDefaultLegacyScanPaths: () => ({
      paths: books.state.isCustom && existsSync(books.defaultPath) ? [books.defaultPath] : [],
    }),

    scanLegacyBooksDirectory(path: string): { ok: boolean; folders: LegacyBookFolder[] } {
      return existsSync(path) ? { ok: true, folders: packagesIn(path) } : { ok: false, folders: [] };
    },

    linkLegacyBookFolder({ sourcePath, folderName }: { sourcePath: string; folderName: string }): {
      ok: boolean;
      error?: string;
    } {
      if (!sourcePath || !folderName) return { ok: false, error: 'missing-params' };
      return shelf.link(sourcePath, folderName) ? { ok: true } : { ok: false, error: 'invalid-source' };
    },
  };
}

export default (({ books, shelf }) => storageOperations(books, shelf)) satisfies Area;
