import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, statSync } from 'node:fs';
import { isAbsolute, join, resolve } from 'node:path';
import { shellTexts, ToldFailure } from '../texts.ts';
import { readJson, writeJson } from './json-file.ts';

const isFolder = (path: string) => existsSync(path) && statSync(path).isDirectory();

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
    this.work = join('.talvora', createHash('sha1').update(home).digest('hex').slice(0, 12));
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
    const known = this.all;
    this.chosen = isOwn ? null : resolve(path);
    this.former = known.filter((folder) => folder !== this.path);
    writeJson(this.settings, { booksFolder: this.chosen ?? undefined, formerFolders: this.former } satisfies Settings);
    return true;
  }

  /** The folder itself, ready to be written to. A chosen one is never made anew: its disk may be unplugged. */
  open(): string {
    if (!this.chosen) mkdirSync(this.path, { recursive: true });
    if (!isFolder(this.path)) throw new ToldFailure(shellTexts.noBooksFolder(this.path));
    return this.path;
  }
}
