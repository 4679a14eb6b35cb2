import { existsSync, lstatSync, readdirSync, renameSync, rmSync, symlinkSync } from 'node:fs';
import { mkdir, rename, rm } from 'node:fs/promises';
import { dirname, join, resolve } from 'node:path';
import { corruptDownloadMessage } from '../../src/app/library/downloads/texts.ts';
import { holdsDatabases, isOfNewerFormat, isPlainName, isWholePackage } from '../packages/package-folder.ts';
import { articlesFile, contentsFile, drugsFile } from '../packages/schema.ts';
import { shellTexts, ToldFailure } from '../texts.ts';
import type { BooksFolder } from './books-folder.ts';
import { inWords } from './free-space.ts';
import { unpackArchive } from './unpack-archive.ts';

/** Among the work of the shell: what is being unpacked, what it replaces until it stands, and what is being deleted. */
const unpacking = 'unpacking';
const replaced = 'replaced';
const removed = 'removed';

const isThere = (path: string) => !!lstatSync(path, { throwIfNoEntry: false });
const namesIn = (folder: string) => (existsSync(folder) ? readdirSync(folder) : []);

/** A link, or a folder that holds a package of ours, damaged or not. Anything else belongs to the reader. */
function isOurs(place: string): boolean {
  if (lstatSync(place).isSymbolicLink()) return true;
  const names = namesIn(place);
  return !names.length || [contentsFile, articlesFile, drugsFile].some((file) => names.includes(file));
}

function refuseForeign(place: string): void {
  if (isThere(place) && !isOurs(place)) throw new ToldFailure(shellTexts.folderInTheWay(place));
}

async function moveAway(place: string, to: string): Promise<void> {
  await rm(to, { recursive: true, force: true });
  await mkdir(dirname(to), { recursive: true });
  if (isThere(place)) await rename(place, to);
}

function tidy(root: string, work: string): void {
  for (const name of namesIn(join(root, work, replaced))) {
    if (!isThere(join(root, name))) renameSync(join(root, work, replaced, name), join(root, name));
  }
  for (const folder of [unpacking, replaced, removed]) rmSync(join(root, work, folder), { recursive: true, force: true });
}

function nameOf(folderName: string): string {
  if (!isPlainName(folderName)) throw new Error(`Not a folder name: ${folderName}`);
  return folderName;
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

  /** Where a package lies, perhaps in a folder that the reader has since exchanged for another, or would lie. */
  placeOf(folderName: string): string {
    const places = this.books.all.map((root) => join(root, nameOf(folderName)));
    return places.find((place) => isThere(place) && isOurs(place)) ?? places[0];
  }

  has(folderName: string): boolean {
    return isPlainName(folderName) && isWholePackage(this.placeOf(folderName));
  }

  /** Puts the package of an archive in place of what stood there, once every file of it has been written. */
  install(archive: string, folderName: string, onPercent: (percent: number) => void, signal?: AbortSignal): Promise<void> {
    return this.inTurn(nameOf(folderName), async () => {
      const root = this.books.open();
      const place = join(root, folderName);
      refuseForeign(place);
      const draft = join(root, this.books.work, unpacking, folderName);
      await rm(draft, { recursive: true, force: true });
      await mkdir(draft, { recursive: true });
      try {
        await unpackArchive(archive, draft, onPercent, signal);
        if (isOfNewerFormat(draft)) throw new ToldFailure(shellTexts.newerFormat);
        if (!isWholePackage(draft)) throw new Error('The databases of the package are not whole');
        const old = join(root, this.books.work, replaced, folderName);
        await moveAway(place, old);
        await rename(draft, place).catch(async (error) => {
          if (isThere(old)) await rename(old, place);
          throw error;
        });
        await rm(old, { recursive: true, force: true });
        // An older edition in another folder is no longer read; a disk that cannot be written keeps it.
        await this.removeFrom(
          this.books.all.filter((other) => other !== root),
          folderName,
        ).catch(() => undefined);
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
    return this.inTurn(nameOf(folderName), () => this.removeFrom(this.books.all, folderName));
  }

  /** Shows a package that lies elsewhere as one of these; false when there is none. */
  link(source: string, folderName: string): boolean {
    if (!holdsDatabases(source)) return false;
    const place = join(this.books.path, nameOf(folderName));
    if (resolve(source) === place || this.has(folderName)) return true;
    this.books.open();
    refuseForeign(place);
    rmSync(place, { recursive: true, force: true });
    symlinkSync(resolve(source), place, 'junction');
    return true;
  }

  /** Puts back what a killed shell had taken away, and clears what it had begun; never what is being done now. */
  tidy(): void {
    if (!this.running) this.books.all.forEach((root) => tidy(root, this.books.work));
  }

  private async removeFrom(roots: readonly string[], folderName: string): Promise<void> {
    for (const root of roots) {
      const rest = join(root, this.books.work, removed, folderName);
      const place = join(root, folderName);
      if (!isThere(place) || !isOurs(place)) continue;
      await moveAway(place, rest);
      await rm(rest, { recursive: true, force: true });
    }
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
