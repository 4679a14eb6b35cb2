import { existsSync, lstatSync, readdirSync, renameSync, rmSync, symlinkSync } from 'node:fs';
import { mkdir, rename, rm } from 'node:fs/promises';
import { dirname, join, resolve } from 'node:path';
import { corruptDownloadMessage } from '../../src/app/core/messages.ts';
import { holdsDatabases, isPlainName, isWholePackage } from '../packages/package-folder.ts';
import { ToldFailure } from '../texts.ts';
import type { BooksFolder } from './books-folder.ts';
import { inWords } from './free-space.ts';
import { unpackArchive } from './unpack-archive.ts';

/** Beside the packages: what is being unpacked, what it replaces until it stands, and what is being deleted. */
const unpacking = join('.talvora', 'unpacking');
const replaced = join('.talvora', 'replaced');
const removed = join('.talvora', 'removed');

const isThere = (path: string) => !!lstatSync(path, { throwIfNoEntry: false });
const namesIn = (folder: string) => (existsSync(folder) ? readdirSync(folder) : []);

async function moveAway(place: string, to: string): Promise<void> {
  await rm(to, { recursive: true, force: true });
  await mkdir(dirname(to), { recursive: true });
  if (isThere(place)) await rename(place, to);
}

/**
 * The installed packages. A package comes and goes by a single renaming, so whenever the shell is killed each folder
 * is either whole or not there.
 */
export class PackageShelf {
  private readonly turns = new Map<string, Promise<unknown>>();
  private running = 0;

  constructor(private readonly books: BooksFolder) {
    this.tidy();
  }

  /** Where a package lies or would lie. */
  placeOf(folderName: string): string {
    if (!isPlainName(folderName)) throw new Error(`Not a folder name: ${folderName}`);
    return join(this.books.path, folderName);
  }

  has(folderName: string): boolean {
    return isPlainName(folderName) && isWholePackage(this.placeOf(folderName));
  }

  /** Puts the package of an archive in place of what stood there, once every file of it has been written. */
  install(archive: string, folderName: string, onPercent: (percent: number) => void, signal?: AbortSignal): Promise<void> {
    const place = this.placeOf(folderName);
    return this.inTurn(place, async () => {
      const root = this.books.open();
      const draft = join(root, unpacking, folderName);
      await rm(draft, { recursive: true, force: true });
      await mkdir(draft, { recursive: true });
      try {
        await unpackArchive(archive, draft, onPercent, signal);
        if (!isWholePackage(draft)) throw new Error('The databases of the package are not whole');
        const old = join(root, replaced, folderName);
        await moveAway(join(root, folderName), old);
        await rename(draft, join(root, folderName));
        await rm(old, { recursive: true, force: true });
      } catch (error) {
        signal?.throwIfAborted();
        const told = inWords(error);
        throw told instanceof ToldFailure ? told : new ToldFailure(corruptDownloadMessage, { cause: error });
      } finally {
        await rm(draft, { recursive: true, force: true });
      }
    });
  }

  remove(folderName: string): Promise<void> {
    const place = this.placeOf(folderName);
    return this.inTurn(place, async () => {
      const rest = join(this.books.path, removed, folderName);
      await moveAway(place, rest);
      await rm(rest, { recursive: true, force: true });
    });
  }

  /** Shows a package that lies elsewhere as one of these; false when there is none. */
  link(source: string, folderName: string): boolean {
    const place = this.placeOf(folderName);
    if (!holdsDatabases(source)) return false;
    if (resolve(source) === place || this.has(folderName)) return true;
    this.books.open();
    rmSync(place, { recursive: true, force: true });
    symlinkSync(resolve(source), place, 'junction');
    return true;
  }

  /** Puts back what a killed shell had taken away, and clears what it had begun; never what is being done now. */
  tidy(): void {
    if (this.running) return;
    const root = this.books.path;
    for (const name of namesIn(join(root, replaced))) {
      if (!isThere(join(root, name))) renameSync(join(root, replaced, name), join(root, name));
    }
    for (const folder of [unpacking, replaced, removed]) rmSync(join(root, folder), { recursive: true, force: true });
  }

  /** Two works on one folder never overlap. */
  private inTurn(place: string, work: () => Promise<void>): Promise<void> {
    this.running++;
    const turn = (this.turns.get(place) ?? Promise.resolve())
      .catch(() => {})
      .then(work)
      .finally(() => this.running--);
    this.turns.set(place, turn);
    return turn;
  }
}
