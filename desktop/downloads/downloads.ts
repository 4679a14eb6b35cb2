import { createHash } from 'node:crypto';
import { existsSync, readdirSync, renameSync, rmSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { packageErrorTexts } from '../../src/app/library/downloads/texts.ts';
import type { DownloadErrorEvent, DownloadPhase, DownloadProgressEvent } from '../../src/app/core/platform/talvora-books.ts';
import type { BooksFolder } from '../storage/books-folder.ts';
import { inWords } from '../storage/free-space.ts';
import { readJson, writeJson } from '../storage/json-file.ts';
import { OtherBook, type PackageShelf } from '../storage/package-shelf.ts';
import { shellTexts, ToldFailure } from '../texts.ts';
import { dropUncertainEnd, fetchFile, PassingFailure, sizeOf, type Transfer } from './transfer.ts';

export interface DownloadListener {
  progress(event: DownloadProgressEvent): void;
  error(event: DownloadErrorEvent): void;
}

/** One archive, on its way or waiting to be unpacked. */
interface Download extends Transfer {
  id: string;
  archive: string;
  /** Does not go on by itself: the reader paused it, or it failed for a reason that stays. */
  isHeld: boolean;
}

interface Work {
  abort: AbortController;
  done: Promise<void>;
}

/** Within the books folder, so that the chosen disk holds everything. */
const archives = 'downloads';
const eventsApart = 250;

/** What cannot be changed now, as on a disk that is write-protected, must not keep the shell from its other work. */
function tryTo(work: () => void): void {
  try {
    work();
  } catch (error) {
    console.error('[shell] downloads:', (error as Error).message);
  }
}

/** Its disk may be unplugged. */
const isAtHand = ({ path }: Download) => existsSync(dirname(path));
const missingDisk = ({ path }: Download) => new ToldFailure(shellTexts.noBooksFolder(join(dirname(path), '../../..')));
const isWhole = ({ archive }: Download) => existsSync(archive);

/** Fetches archives, keeps them over any end of the shell, and has them unpacked. */
export class Downloads {
  private readonly file: string;
  private readonly known: Map<string, Download>;
  private readonly transfers = new Map<string, Work>();
  private readonly unpackings = new Map<string, Work>();

  constructor(
    home: string,
    private readonly books: BooksFolder,
    private readonly shelf: PackageShelf,
    private readonly tell: DownloadListener,
  ) {
    this.file = join(home, 'downloads.json');
    this.known = new Map((readJson<Download[]>(this.file) ?? []).map((download) => [download.id, download]));
    for (const { path } of this.known.values()) tryTo(() => dropUncertainEnd(path));
    this.clearStrays();
  }

  async start(id: string, url: string): Promise<void> {
    if (!id || !/^https?:\/\//i.test(url)) throw new Error('invalid-payload');
    const known = this.known.get(id);
    // What lies on an unplugged disk waits for it, unless the reader has chosen another place since.
    if (known && !isAtHand(known)) this.books.open();
    if (known && (known.url !== url || !isAtHand(known))) await this.stop(id);
    const download = this.known.get(id) ?? this.begin(id, url);
    this.goOn(download);
  }

  resume(id: string): { ok: boolean; reason?: string } {
    const download = this.known.get(id);
    if (!download) return { ok: false, reason: shellTexts.nothingToResume };
    this.goOn(download);
    return { ok: true };
  }

  async pause(id: string): Promise<{ ok: boolean; reason?: string }> {
    const download = this.known.get(id);
    if (!download) return { ok: false, reason: 'not-found' };
    const transfer = this.transfers.get(id);
    if (transfer) {
      // One that had stopped by itself was waiting for the network, not for the reader.
      this.change(download, { isHeld: true });
      transfer.abort.abort();
      await transfer.done;
    }
    if (isWhole(download)) return { ok: false, reason: 'completed' };
    // The reader may have changed their mind meanwhile.
    if (!this.transfers.has(id)) this.report(download, 'paused');
    return { ok: true };
  }

  async stop(id: string): Promise<void> {
    const download = this.known.get(id);
    const works = [this.transfers.get(id), this.unpackings.get(id)];
    works.forEach((work) => work?.abort.abort());
    await Promise.allSettled(works.map((work) => work?.done));
    // Another one may have begun under this id.
    if (this.known.get(id) === download) this.forget(id);
  }

  async clear(): Promise<number> {
    const waiting = [...this.known.keys()].filter((id) => !this.unpackings.has(id));
    await Promise.all(waiting.map((id) => this.stop(id)));
    return waiting.length;
  }

  /** Takes up what an earlier end of the shell interrupted, and names again what still waits to be unpacked. */
  continueAll(): void {
    for (const download of this.known.values()) if (!download.isHeld || isWhole(download)) this.goOn(download);
  }

  /** The archive is kept until its package stands. */
  unpack(id: string, folderName: string): Promise<void> {
    const running = this.unpackings.get(id);
    if (running) return running.done;
    const download = this.known.get(id);
    if (download && !isAtHand(download)) throw missingDisk(download);
    if (!download || !isWhole(download)) throw new Error('Archive not found');
    const abort = new AbortController();
    const percent = this.paced((percent: number) => this.report(download, 'extracting', percent));
    const done = this.shelf
      .install(download.archive, { bookId: id, folderName }, percent, abort.signal)
      .catch((error: unknown) => {
        // The server may have the right one by the next time.
        if (error instanceof OtherBook) this.forget(id);
        throw error;
      })
      .then(() => this.forget(id))
      .finally(() => this.unpackings.delete(id));
    this.unpackings.set(id, { abort, done });
    return done;
  }

  private begin(id: string, url: string): Download {
    const name = createHash('sha1').update(id).digest('hex').slice(0, 16);
    const archive = join(this.books.workplace(this.books.open(), archives), `${name}.zip`);
    const download = { id, url, archive, path: `${archive}.part`, total: 0, isHeld: false };
    this.known.set(id, download);
    return download;
  }

  private goOn(download: Download): void {
    const { id } = download;
    if (isWhole(download)) return this.report(download, 'completed');
    const before = this.transfers.get(id);
    if (before && !before.abort.signal.aborted) return;
    this.change(download, { isHeld: false });
    const abort = new AbortController();
    const work: Work = { abort, done: this.transfer(download, abort.signal, before?.done) };
    this.transfers.set(id, work);
    void work.done.finally(() => this.transfers.get(id) === work && this.transfers.delete(id));
  }

  /** Begins when the one before, which was paused, writes no more. */
  private async transfer(download: Download, signal: AbortSignal, before?: Promise<void>): Promise<void> {
    const moves = this.paced(() => this.report(download, 'downloading'));
    await before;
    try {
      signal.throwIfAborted();
      if (!isWhole(download)) {
        if (!isAtHand(download)) throw missingDisk(download);
        await fetchFile(download, { signal, moves, begins: () => this.change(download) });
        renameSync(download.path, download.archive);
      }
      this.report(download, 'completed');
    } catch (error) {
      if (signal.aborted) return;
      if (!(error instanceof PassingFailure)) this.change(download, { isHeld: true });
      const told = isAtHand(download) ? inWords(error, packageErrorTexts.unpacking) : missingDisk(download);
      this.tell.error({ downloadId: download.id, message: (told as Error).message });
    }
  }

  private report(download: Download, phase: DownloadPhase, percentUnpacked?: number): void {
    const { id: downloadId, path, total: totalBytes } = download;
    const bytesDownloaded = isWhole(download) ? totalBytes : sizeOf(path);
    const percent = percentUnpacked ?? (totalBytes ? Math.floor((100 * bytesDownloaded) / totalBytes) : 0);
    this.tell.progress({ downloadId, phase, bytesDownloaded, totalBytes, percent });
  }

  private paced<Values extends unknown[]>(act: (...values: Values) => void): (...values: Values) => void {
    let last = -Infinity;
    return (...values) => {
      // The clock of the day may be put back.
      const now = performance.now();
      if (now - last < eventsApart) return;
      last = now;
      act(...values);
    };
  }

  private change(download: Download, changes: Partial<Download> = {}): void {
    Object.assign(download, changes);
    this.save();
  }

  /** The note goes first: files without one are cleared at the next start. */
  private forget(id: string): void {
    const download = this.known.get(id);
    if (!download) return;
    this.known.delete(id);
    const isNoted = this.save();
    for (const file of [download.path, download.archive]) tryTo(() => rmSync(file, { force: true }));
    // Now there is room.
    if (!isNoted) this.save();
  }

  /** On a full disk the note stays as it was: what is known here goes on all the same. Answers whether it was written. */
  private save(): boolean {
    try {
      writeJson(this.file, [...this.known.values()]);
      return true;
    } catch (error) {
      console.error('[shell] downloads could not be noted:', (error as Error).message);
      return false;
    }
  }

  private clearStrays(): void {
    // By their names alone: a folder may have several.
    const files = [...this.known.values()].flatMap(({ path, archive }) => [basename(path), basename(archive)]);
    for (const folder of this.books.all.map((root) => join(root, this.books.work, archives))) {
      if (!existsSync(folder)) continue;
      tryTo(() => {
        const strays = readdirSync(folder).filter((name) => !files.includes(name));
        for (const stray of strays) rmSync(join(folder, stray), { force: true });
      });
    }
  }
}
