import { createHash } from 'node:crypto';
import { chmodSync, existsSync, lstatSync, mkdirSync, readdirSync, statSync } from 'node:fs';
import { basename, isAbsolute, join, resolve } from 'node:path';
import { shellTexts, ToldFailure } from '../texts.ts';
import { readJson, writeJson } from './json-file.ts';

const isFolder = (path: string) => existsSync(path) && statSync(path).isDirectory();

/** Within a books folder, for the work of every shell that uses it. */
const workshop = '.talvora';

interface Settings {
  booksFolder?: string;
  formerFolders?: string[];
}

/** The folder in which packages are kept: the shell's own, or one that the reader chose. */
export class BooksFolder {
  readonly defaultPath: string;
  /**
   * Within a books folder: what this shell is working on. Two people on one computer may share the folder, and neither
   * clears what the other has begun.
   */
  readonly work: string;
  private readonly settings: string;
  private chosen: string | null;
  private former: string[];

  constructor(home: string) {
    this.defaultPath = join(home, 'books');
    this.work = join(workshop, createHash('sha1').update(home).digest('hex').slice(0, 12));
    this.settings = join(home, 'settings.json');
    const { booksFolder = null, formerFolders = [] } = readJson<Settings>(this.settings) ?? {};
    this.chosen = booksFolder;
    this.former = formerFolders;
  }

  get path(): string {
    return this.chosen ?? this.defaultPath;
  }

  /** With the folders of earlier choices, from which books are still read. */
  get all(): string[] {
    return [...new Set([this.path, ...this.former, this.defaultPath])];
  }

  get state() {
    return { path: this.path, isCustom: this.chosen !== null, defaultPath: this.defaultPath };
  }

  choose(path: string): boolean {
    const isOwn = resolve(path) === this.defaultPath;
    if (!isOwn && (!isAbsolute(path) || !isFolder(path))) return false;
    const chosen = isOwn ? null : resolve(path);
    const former = this.all.filter((folder) => folder !== (chosen ?? this.defaultPath));
    // A choice that cannot be noted would be forgotten with the shell, and its books with it.
    writeJson(this.settings, { booksFolder: chosen ?? undefined, formerFolders: former } satisfies Settings);
    this.chosen = chosen;
    this.former = former;
    return true;
  }

  /** The folder itself, ready to be written to. A chosen one is never made anew: its disk may be unplugged. */
  open(): string {
    // Not where it is a link to a disk that is unplugged.
    if (!this.chosen && !lstatSync(this.path, { throwIfNoEntry: false })) mkdirSync(this.path, { recursive: true });
    if (!isFolder(this.path)) throw new ToldFailure(shellTexts.noBooksFolder(this.path));
    return this.path;
  }

  /** Whether the shell of another person keeps books there too. */
  isShared(root: string): boolean {
    const shared = join(root, workshop);
    return existsSync(shared) && readdirSync(shared).some((name) => name !== basename(this.work));
  }

  /** A folder for one kind of this shell's work, in the books folder `root`. */
  workplace(root: string, kind: string): string {
    const shared = join(root, workshop);
    if (!existsSync(shared)) {
      mkdirSync(shared, { recursive: true });
      try {
        // Another person's shell makes its own place beside this one, and cannot remove it.
        chmodSync(shared, 0o1777);
      } catch {
        // A disk without such rights is open to everybody.
      }
    }
    const place = join(root, this.work, kind);
    mkdirSync(place, { recursive: true });
    return place;
  }
}
