/*
 * Drives a shell over downloads, pauses, restarts and unpacking, and checks the events it sends
 * and the files it leaves. One ArchiveServer serves all tests, and its fields decide how it
 * answers; they are reset before each test, which also gets a home folder and a shell of its own.
 * A test sets those fields, asks for a download, waits for an event, then unpacks or compares
 * server.starts, the offsets from which the file was sent.
 */
import assert from 'node:assert/strict';
import { randomBytes } from 'node:crypto';
import { existsSync, mkdirSync, mkdtempSync, readdirSync, rmSync, statSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, afterEach, before, beforeEach, describe, it } from 'node:test';
import { zipSync } from 'fflate';
import { Library } from '../../local-service/content/library.ts';
import { writePackage } from '../../local-service/packages/write-package.ts';
import { ArchiveServer } from '../testing/archive-server.ts';
import { ShellProcess } from '../testing/shell-process.ts';

let server: ArchiveServer;
let address: string;
let downloadId: string;
let home: string;
let shell: ShellProcess;

before(async () => {
  // The id and the package come from the same book, because unpacking passes the download id on as
  // the book's id.
  const [book] = new Library().books;
  downloadId = book.id;
  const files = await writePackage(book);
  const pack = (more: Record<string, Uint8Array>) => Buffer.from(zipSync({ ...files, ...more }, { level: 1 }));
  // Random bytes hardly shrink, so book.zip stays above the 2,000,000 bytes that later thresholds
  // count on, while zeros make an archive that is far larger unpacked than sent. The broken one
  // loses its end, where a zip keeps its directory, yet arrives whole by its own length and so
  // fails only in unpacking.
  server = new ArchiveServer({
    '/book.zip': pack({ 'pictures.bin': randomBytes(2_000_000) }),
    '/large.zip': pack({ 'empty.bin': new Uint8Array(150_000_000) }),
    '/foreign.zip': pack({ '../../escaped.txt': new Uint8Array(1) }),
    '/broken.zip': pack({}).subarray(0, 30_000),
  });
  address = await server.listen();
});
after(() => server.close());

beforeEach(async () => {
  Object.assign(server, {
    bytesPerSecond: Infinity,
    breaksAfter: Infinity,
    claims: 0,
    answersInstead: null,
    compresses: false,
    slice: Infinity,
    edition: 1,
    tags: 'strong',
  });
  // Tests index from the first request of their own: starts[1] must be their second.
  server.starts.length = 0;
  home = mkdtempSync(join(tmpdir(), 'talvora-shell-'));
  shell = await ShellProcess.open(home);
});
afterEach(async () => {
  await shell.kill();
  rmSync(home, { recursive: true, force: true });
});

/** Where the shell keeps what it is working on. */
function work(kind: string): string {
  // Throws until the shell has made this folder, so it is for use after a download has begun.
  const all = join(home, 'books/.talvora');
  return join(all, readdirSync(all)[0], kind);
}

/**
 * All files share one id: another address makes Downloads.start drop the earlier download, the
 * same address goes on with it.
 */
const download = (file: string) => shell.ask('downloadChunk', { downloadId, url: `${address}/${file}` });
const unpack = () => shell.ask('unzipFile', { downloadId, folderName: 'Book' });
/**
 * An event without bytesDownloaded counts as 0, so it passes only when no minimum is asked.
 */
const isPhase =
  (phase: string, bytes = 0) =>
  (event: { phase?: string; bytesDownloaded?: number }) =>
    event.phase === phase && (event.bytesDownloaded ?? 0) >= bytes;

/**
 * The home folder stays, so the new shell knows only what the killed one had written there.
 */
async function killAndReopen(): Promise<void> {
  await shell.kill();
  shell = await ShellProcess.open(home);
}

describe('a download', () => {
  it('goes on from where a killed shell left it, and becomes a book', async () => {
    // At this pace two million bytes take about two seconds, which leaves time to act once 300,000
    // have arrived.
    server.bytesPerSecond = 1_000_000;
    await download('book.zip');
    const { bytesDownloaded = 0 } = await shell.sees(isPhase('downloading', 300_000));
    await killAndReopen();
    server.bytesPerSecond = Infinity;
    await shell.ask('continueDownloads');
    await shell.sees(isPhase('completed', 2_000_000));
    assert.equal(server.starts.length, 2);
    // The reported count is the size of the part file, so the next request may not start below it.
    assert.ok(server.starts[1] >= bytesDownloaded);
    await unpack();
    assert.equal(await shell.ask('isBookOffline', 'Book'), true);
    assert.deepEqual(readdirSync(work('downloads')), []);
  });

  it('that the reader paused waits for the reader', async () => {
    server.bytesPerSecond = 1_000_000;
    await download('book.zip');
    await shell.sees(isPhase('downloading', 300_000));
    assert.deepEqual(await shell.ask('pauseDownload', downloadId), { ok: true });
    await killAndReopen();
    server.bytesPerSecond = Infinity;
    await shell.ask('continueDownloads');
    // The pause was noted as isHeld in downloads.json, and continueAll passes over such a
    // download.
    assert.equal(server.starts.length, 1);
    assert.deepEqual(await shell.ask('resumeDownload', downloadId), { ok: true });
    await shell.sees(isPhase('completed'));
    assert.ok(server.starts[1] >= 300_000);
  });

  it('goes on when it is resumed before its pause has ended', async () => {
    server.bytesPerSecond = 1_000_000;
    await download('book.zip');
    await shell.sees(isPhase('downloading', 300_000));
    server.bytesPerSecond = Infinity;
    // The pause aborts the first transfer, and the resume starts a second that waits until the
    // first has ended. Two requests, but never two writers on one file.
    await Promise.all([shell.ask('pauseDownload', downloadId), shell.ask('resumeDownload', downloadId)]);
    await shell.sees(isPhase('completed'));
    assert.equal(server.starts.length, 2);
  });

  it('survives a connection that breaks again and again', async () => {
    // Each gain sets the count of failures back to 0, so more breaks than the four allowed
    // attempts do no harm. No start may repeat, or an answer would have brought nothing.
    server.breaksAfter = 400_000;
    await download('book.zip');
    await shell.sees(isPhase('completed'));
    await unpack();
    assert.ok(server.starts.length > 3 && new Set(server.starts).size === server.starts.length);
  });

  // Without a strong tag no If-Range is sent, so the server may answer with the rest of another
  // edition. The shell then has to notice by length, tag and date, and ask again from 0.
  for (const tags of ['weak', 'none'] as const) {
    it(`goes on with a file that the server names by a tag that is "${tags}", and never with another edition's`, async () => {
      Object.assign(server, { tags, breaksAfter: 400_000 });
      await download('book.zip');
      await shell.sees(isPhase('downloading', 900_000));
      assert.ok(server.starts.length > 1 && new Set(server.starts).size === server.starts.length);
      await shell.ask('pauseDownload', downloadId);
      Object.assign(server, { edition: 2, breaksAfter: Infinity });
      await shell.ask('resumeDownload', downloadId);
      await shell.sees(isPhase('completed'));
      assert.equal(server.starts.at(-1), 0);
      await unpack();
    });
  }

  it('begins anew when a newer edition stands on the server, also after there was no room for that', async () => {
    server.bytesPerSecond = 1_000_000;
    await download('book.zip');
    await shell.sees(isPhase('downloading', 300_000));
    await shell.ask('pauseDownload', downloadId);
    // The room is checked only after the old part is emptied and the new tag noted, so the later
    // try must start at 0 and not append to old bytes.
    Object.assign(server, { edition: 2, claims: 2 ** 50 });
    await shell.ask('resumeDownload', downloadId);
    // A message marks an error event; progress events have none.
    await shell.sees(({ message }) => !!message);
    Object.assign(server, { claims: 0, bytesPerSecond: Infinity });
    await download('book.zip');
    await shell.sees(isPhase('completed'));
    await unpack();
    assert.equal(server.starts.at(-1), 0);
  });

  // A slice that ends before the total is accepted and the next one asked for. For a compressed
  // answer the total stays 0 until the body has ended, then the size on disk is taken.
  for (const [what, odd] of [
    ['sends the rest in slices', { breaksAfter: 400_000, slice: 300_000 }],
    ['compresses it unasked', { compresses: 'honestly' }],
  ] as const) {
    it(`becomes a book also when the server ${what}`, async () => {
      Object.assign(server, odd);
      await download('book.zip');
      await shell.sees(isPhase('completed'));
      await unpack();
    });
  }

  for (const [what, wrong] of [
    ['compresses it and tells another length', { compresses: 'wrongly' }],
    ['tells more bytes than it has', { claims: 3_000_000, breaksAfter: 1_500_000 }],
  ] as const) {
    it(`fails for good when the server ${what}, until it does no longer`, async () => {
      Object.assign(server, wrong);
      await download('book.zip');
      assert.match((await shell.sees(({ message }) => !!message)).message ?? '', /اندازهٔ فایلی که سرور فرستاد/);
      // A wrong size is a lasting failure: the download is held instead of being tried on and on.
      assert.ok(server.starts.length < 5, `${server.starts.length} requests`);
      Object.assign(server, { compresses: false, claims: 0, breaksAfter: Infinity });
      await download('book.zip');
      await shell.sees(isPhase('completed'));
      await unpack();
    });
  }

  it('says why it cannot be had', async () => {
    await download('missing.zip');
    assert.match((await shell.sees(({ message }) => !!message)).message ?? '', /روی سرور پیدا نشد/);
    await shell.ask('stopDownload', downloadId);
    await assert.rejects(unpack(), /not found/);
    // Otherwise the message of the missing file could pass for the one awaited next.
    shell.events.length = 0;
    server.claims = 2 ** 50;
    await download('book.zip');
    // The need is the archive plus twice that for unpacking: 3 × 2^50 bytes, or 3072 TB.
    assert.match((await shell.sees(({ message }) => !!message)).message ?? '', /فضای ذخیره‌سازی کافی نیست.*3072.0 TB/);
  });
});

it('tells a failure also when the disk takes no more notes, and goes on', async () => {
  // A folder of this name keeps the note from being written; the download then goes on from memory
  // alone.
  mkdirSync(join(home, 'downloads.json.new'));
  await download('missing.zip');
  await shell.sees(({ message }) => !!message);
  await shell.ask('stopDownload', downloadId);
  await download('book.zip');
  await shell.sees(isPhase('completed'));
  await unpack();
  assert.equal(await shell.ask('isBookOffline', 'Book'), true);
});

describe('an answer that is not the archive', () => {
  it('leaves what was fetched before, as when a network asks to sign in', async () => {
    server.bytesPerSecond = 1_000_000;
    await download('book.zip');
    await shell.sees(isPhase('downloading', 300_000));
    await shell.ask('pauseDownload', downloadId);
    const part = join(work('downloads'), readdirSync(work('downloads'))[0]);
    const { size } = statSync(part);
    server.answersInstead = { type: 'text/html', body: '<h1>Welcome to the airport</h1>' };
    shell.events.length = 0;
    await shell.ask('resumeDownload', downloadId);
    // The page is refused before the part file is opened for writing. It counts as a passing
    // failure, so the message comes after four attempts with pauses of 500, 1000 and 2000 ms.
    assert.match((await shell.sees(({ message }) => !!message)).message ?? '', /ECONNRESET/);
    assert.equal(statSync(part).size, size);
    server.answersInstead = null;
    server.bytesPerSecond = Infinity;
    await shell.ask('resumeDownload', downloadId);
    await shell.sees(isPhase('completed'));
    await unpack();
  });

  it('is asked for once when it is empty', async () => {
    server.answersInstead = { type: 'application/zip', body: '' };
    await download('book.zip');
    assert.match((await shell.sees(({ message }) => !!message)).message ?? '', /چیز دیگری فرستاد/);
    // Empty and not HTML, it counts as a lasting failure, which is not tried again.
    assert.equal(server.starts.length, 1);
  });
});

it('says that the books folder is gone when it is', async () => {
  const disk = join(home, 'disk');
  mkdirSync(disk);
  await shell.ask('setBooksStoragePath', { path: disk });
  server.bytesPerSecond = 1_000_000;
  await download('book.zip');
  await shell.sees(isPhase('downloading', 300_000));
  rmSync(disk, { recursive: true });
  server.breaksAfter = 0;
  const { message } = await shell.sees(({ message }) => !!message);
  assert.match(message ?? '', /در دسترس نیست: .*disk/);
  // The missing folder is checked before the missing archive, so the reader learns the real cause.
  await assert.rejects(unpack(), /در دسترس نیست: .*disk/);
});

it('goes on after a restart when the books folder has been chosen by another name meanwhile', async () => {
  const other = join(home, 'Books');
  server.bytesPerSecond = 1_000_000;
  await download('book.zip');
  await shell.sees(isPhase('downloading', 300_000));
  // The note keeps the old path, and strays are told by bare file name, so the part seen through
  // the link is not cleared.
  symlinkSync(join(home, 'books'), other);
  await shell.ask('setBooksStoragePath', { path: other });
  await killAndReopen();
  server.bytesPerSecond = Infinity;
  await shell.ask('continueDownloads');
  await shell.sees(isPhase('completed'));
  assert.ok(server.starts[1] >= 300_000);
});

describe('unpacking', () => {
  it('that was killed leaves the old edition, and is offered again', async () => {
    await download('book.zip');
    await shell.sees(isPhase('completed'));
    await unpack();
    await download('large.zip');
    await shell.sees(isPhase('completed', 2_000_000));
    // The kill may reject this call, and unhandled that would fail the run.
    const end = unpack().catch(() => undefined);
    await shell.sees(isPhase('extracting'));
    await killAndReopen();
    void end;
    assert.equal(await shell.ask('isBookOffline', 'Book'), true);
    assert.ok(existsSync(join(home, 'books/Book/pictures.bin')), 'the old edition');
    // The archive stays until its package stands, so it is reported as completed once more.
    await shell.ask('continueDownloads');
    await shell.sees(isPhase('completed'));
    await unpack();
    assert.ok(existsSync(join(home, 'books/Book/empty.bin')), 'the new edition');
  });

  it('is not disturbed when the reader chooses the same folder again', async () => {
    await download('large.zip');
    await shell.sees(isPhase('completed'));
    const end = unpack();
    await shell.sees(isPhase('extracting'));
    assert.deepEqual(await shell.ask('setBooksStoragePath', { path: join(home, 'books') }), { ok: true });
    await end;
    assert.equal(await shell.ask('isBookOffline', 'Book'), true);
  });

  for (const [file, what] of [
    ['foreign.zip', 'has a file for another folder'],
    ['broken.zip', 'ends too early'],
  ]) {
    it(`of an archive that ${what} leaves nothing and says what to do`, async () => {
      await download(file);
      await shell.sees(isPhase('completed'));
      await assert.rejects(unpack(), /ناقص یا خراب/);
      assert.equal(await shell.ask('isBookOffline', 'Book'), false);
      const found = readdirSync(home, { recursive: true }).map(String);
      // Case matters here: the books folder itself does not match, a Book folder left behind
      // would.
      assert.deepEqual(
        found.filter((name) => /escaped|Book/.test(name)),
        [],
      );
      // The failed archive is still known and no longer being unpacked, so it is the one removed.
      assert.deepEqual(await shell.ask('clearIncompleteDownloads'), { ok: true, removed: 1 });
    });
  }
});
