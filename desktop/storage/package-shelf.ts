import { existsSync, lstatSync, readdirSync, renameSync, rmSync, symlinkSync } from 'node:fs';
import { mkdir, rm } from 'node:fs/promises';
import { join, relative, resolve } from 'node:path';
import { isQuenzariFolder } from '../../src/app/library/downloads/folder-names.ts';
import { corruptDownloadMessage, packageErrorTexts } from '../../src/app/library/downloads/texts.ts';
import { isSanfordFolderName } from '../../src/app/library/records/book-kinds.ts';
import { holdsDatabases, isOfNewerFormat, isPlainName, isWholePackage, readInfo } from '../packages/package-folder.ts';
import { articlesFile, contentsFile, drugsFile, sanfordFile } from '../packages/schema.ts';
import { shellTexts, ToldFailure } from '../texts.ts';
import type { BooksFolder } from './books-folder.ts';
import { inWords } from './free-space.ts';
import { unpackArchive } from './unpack-archive.ts';

/** Among the work of the shell: what is being unpacked, what it replaces until it stands, and what is being deleted. */
const unpacking = 'unpacking';
const replaced = 'replaced';
const removed = 'removed';

/** A book and the folder that its package has, or is to have. */
export interface Package {
  bookId: string;
  folderName: string;
}

/** The archive holds another book than the one that was asked for. */
export class OtherBook extends ToldFailure {}

const isThere = (path: string) => !!lstatSync(path, { throwIfNoEntry: false });
const namesIn = (folder: string) => (existsSync(folder) ? readdirSync(folder) : []);

/** A link, or a folder that holds a package of ours, damaged or not. Anything else belongs to the reader. */
function isOurs(place: string): boolean {
  if (lstatSync(place).isSymbolicLink()) return true;
  const names = namesIn(place);
  return !names.length || [contentsFile, articlesFile, drugsFile].some((file) => names.includes(file));
}

/** Each edition of the drug reference is a book of its own, and all take turns in one folder; so do those of the guide. */
function isShared(folderName: string, place: string): boolean {
  const database = isQuenzariFolder(folderName) ? drugsFile : isSanfordFolderName(folderName) && sanfordFile;
  return !!database && existsSync(join(place, database));
}

/** Whether the package there says that it is another book. One that says nothing goes by its folder's name. */
function isOfAnother(place: string, { bookId, folderName }: Package): boolean {
  const id = String(readInfo(place)?.id ?? '').trim();
  return !!id && id !== bookId && !isShared(folderName, place);
}

function refuseForeign(place: string, wanted?: Package): void {
  if (isThere(place) && !isOurs(place)) throw new ToldFailure(shellTexts.folderInTheWay(place));
  if (wanted && isOfAnother(place, wanted)) throw new ToldFailure(shellTexts.nameOfAnother(place));
}

/** What cannot be deleted now, as while a virus scanner reads it, is cleared at the next start. */
const leave = (place: string) => rm(place, { recursive: true, force: true }).catch(() => undefined);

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
    const found = places.filter((place) => isThere(place) && isOurs(place));
    // One that was copied in part hides no whole one.
    return (found.length > 1 && found.find(isWholePackage)) || (found[0] ?? places[0]);
  }

  has(folderName: string): boolean {
    return isPlainName(folderName) && isWholePackage(this.placeOf(folderName));
  }

  /** Puts the package of an archive in place of what stood there, once every file of it has been written. */
  install(archive: string, wanted: Package, onPercent: (percent: number) => void, signal?: AbortSignal): Promise<void> {
    const { folderName } = wanted;
    return this.inTurn(nameOf(folderName), async () => {
      const root = this.books.open();
      const draft = join(root, this.books.work, unpacking, folderName);
      try {
        refuseForeign(join(root, folderName), wanted);
        await this.clear(root, unpacking, folderName);
        await mkdir(draft);
        await unpackArchive(archive, draft, onPercent, signal);
        if (isOfNewerFormat(draft)) throw new ToldFailure(shellTexts.newerFormat);
        if (!isWholePackage(draft)) throw new Error('The databases of the package are not whole');
        if (isOfAnother(draft, wanted)) throw new OtherBook(shellTexts.otherBook);
        await this.replace(root, wanted, draft);
      } catch (error) {
        signal?.throwIfAborted();
        const told = existsSync(root)
          ? inWords(error, packageErrorTexts.unpacking)
          : new ToldFailure(shellTexts.noBooksFolder(root), { cause: error });
        throw told instanceof ToldFailure ? told : new ToldFailure(corruptDownloadMessage, { cause: error });
      } finally {
        await leave(draft);
      }
    });
  }

  /** What another book has put there meanwhile stays. */
  remove(unwanted: Package): Promise<void> {
    return this.inTurn(nameOf(unwanted.folderName), () => this.removeFrom(this.books.all, unwanted));
  }

  /** Shows a package that lies elsewhere as one of these; false when there is none. */
  link(source: string, folderName: string): boolean {
    if (!holdsDatabases(source)) return false;
    const place = join(this.books.path, nameOf(folderName));
    if (resolve(source) === place) return true;
    if (this.has(folderName)) {
      const known = this.placeOf(folderName);
      if (readInfo(known)?.id !== readInfo(source)?.id) throw new ToldFailure(shellTexts.nameOfAnother(known));
      return true;
    }
    const root = this.books.open();
    refuseForeign(place);
    const old = join(this.books.workplace(root, replaced), folderName);
    rmSync(old, { recursive: true, force: true });
    if (isThere(place)) renameSync(place, old);
    // Gone with it, it is the same folder under another name.
    if (existsSync(source)) symlinkSync(resolve(source), place, 'junction');
    else renameSync(old, place);
    rmSync(old, { recursive: true, force: true });
    return true;
  }

  /** Puts back what a killed shell had taken away, and clears what it had begun; never what is being done now. */
  tidy(): void {
    if (this.running) return;
    for (const root of this.books.all) {
      try {
        tidy(root, this.books.work);
      } catch (error) {
        // The books of a disk that cannot be written are read all the same.
        console.error('[shell] not tidied:', (error as Error).message);
      }
    }
  }

  /** Between the two renamings nobody reads: no article is missing while its book is replaced. */
  private async replace(root: string, wanted: Package, draft: string): Promise<void> {
    const { folderName } = wanted;
    const place = join(root, folderName);
    // Unpacking takes its time, and others may share the disk.
    refuseForeign(place, wanted);
    // Where the draft shows itself too, the same folder has another name: the new edition would be deleted as the old one.
    const isOther = (other: string) => other !== root && !isThere(join(other, relative(root, draft)));
    const others = this.books.all.filter((other) => isOther(other) && !this.books.isShared(other));
    const old = await this.clear(root, replaced, folderName);
    if (isThere(place)) renameSync(place, old);
    try {
      renameSync(draft, place);
    } catch (error) {
      if (isThere(old)) renameSync(old, place);
      throw error;
    }
    await leave(old);
    // An older edition in another folder is no longer read here; a disk that cannot be written keeps it.
    await this.removeFrom(others, wanted).catch(() => undefined);
  }

  private async removeFrom(roots: readonly string[], unwanted: Package): Promise<void> {
    const { folderName } = unwanted;
    for (const root of roots) {
      const place = join(root, folderName);
      if (!isThere(place) || !isOurs(place) || isOfAnother(place, unwanted)) continue;
      // A full disk has no room to put it aside, and a book is deleted to make some.
      const rest = await this.clear(root, removed, folderName).catch(() => null);
      if (!rest) await rm(place, { recursive: true });
      else {
        renameSync(place, rest);
        await leave(rest);
      }
    }
  }

  /** A free place among the work of this shell. */
  private async clear(root: string, kind: string, folderName: string): Promise<string> {
    const place = join(this.books.workplace(root, kind), folderName);
    await rm(place, { recursive: true, force: true });
    return place;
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
