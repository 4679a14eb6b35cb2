import { readdirSync } from 'node:fs';
import type { Downloads } from '../downloads/downloads.ts';
import type { BooksFolder } from '../storage/books-folder.ts';
import type { PackageShelf } from '../storage/package-shelf.ts';
import type { GuideFrames } from '../window/guide-frames.ts';
import type { Printer } from '../window/printer.ts';
import type { Operations } from '../window/window-socket.ts';

/** What the shell has, for the operations that need it. */
export interface ShellParts {
  books: BooksFolder;
  downloads: Downloads;
  frames: GuideFrames;
  printer: Printer;
  shelf: PackageShelf;
}

/** Each other file of this folder holds one area of what the app may ask for: `export default ((parts) => ({ … })) satisfies Area`. */
export type Area = (parts: ShellParts) => Operations;

const isArea = (file: string) => file.endsWith('.ts') && !file.endsWith('.test.ts') && file !== 'operations.ts';

export async function loadOperations(parts: ShellParts): Promise<Operations> {
  const areas = await Promise.all(
    readdirSync(new URL('.', import.meta.url))
      .filter(isArea)
      .map(async (file) => ((await import(new URL(file, import.meta.url).href)) as { default: Area }).default(parts)),
  );
  return Object.assign({}, ...areas);
}
