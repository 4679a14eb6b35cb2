/*
 * Kills the desktop shell twice while it fetches one book, first during the download and then
 * during unpacking, and expects the third start to finish the job. The speed of the local archive
 * server decides where the first kill lands: slow until then, unlimited afterwards. Progress is
 * read from the working folders on disk, and the final result from localStorage.
 */
import { existsSync, readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { zipSync } from 'fflate';
import { ArchiveServer } from '../desktop/testing/archive-server.ts';
import { Library } from '../local-service/content/library.ts';
import { writePackage } from '../local-service/packages/write-package.ts';
import { activeDownloadsKey, offlinePackagesKey } from '../src/app/core/settings/storage-keys.ts';
import { signInOnDesktop, test } from './support/desktop-shell.ts';
import { expect } from './support/journey.ts';

test('a book is there in the end however often the shell is killed on the way', async ({ home, openShell }) => {
  test.slow();
  const [book] = new Library().publisherBooks;
  const files = await writePackage(book);
  // The zeros pack into very little but have to be written out in full, which stretches the
  // unpacking enough for the 5 ms poll below to catch it.
  const archive = Buffer.from(zipSync({ ...files, 'films.bin': new Uint8Array(200_000_000) }, { level: 1 }));
  const downloads = new ArchiveServer({ '/book.zip': archive });
  // At a twentieth of the archive per second the download takes about 20 seconds, so it is far
  // from done when 50,000 bytes are seen.
  downloads.bytesPerSecond = archive.length / 20;
  const url = `${await downloads.listen()}/book.zip`;
  const waiting = { bookId: book.id, title: 'B', url, folderName: 'B', progress: 0, status: 'paused', autoPausedByNetwork: true };
  const work = join(home, 'books/.talvora');
  const read = (folder: string) => (existsSync(folder) ? readdirSync(folder) : []);
  const filesIn = (folder: string) =>
    read(work).flatMap((shell) => read(join(work, shell, folder)).map((name) => join(work, shell, folder, name)));

  let shell = await openShell();
  await signInOnDesktop(shell.page, { [activeDownloadsKey]: JSON.stringify({ items: [waiting] }) });
  // A file may vanish between listing and measuring, and then counts as 0. The leading 0 keeps an
  // empty list from giving -Infinity.
  const loaded = () => Math.max(0, ...filesIn('downloads').map((file) => statSync(file, { throwIfNoEntry: false })?.size ?? 0));
  await expect.poll(loaded).toBeGreaterThan(50_000);
  await shell.kill();
  downloads.bytesPerSecond = Infinity;

  shell = await openShell();
  await expect.poll(() => filesIn('unpacking').length, { intervals: [5] }).toBe(1);
  await shell.kill();
  expect(downloads.starts[1]).toBeGreaterThan(0);

  shell = await openShell();
  const installed = () => shell.page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? '[]')[0], offlinePackagesKey);
  await expect.poll(installed, { timeout: 300_000 }).toMatchObject({ bookId: book.id, version: book.version });
  // Still two: the third shell installs the book without asking the server again.
  expect(downloads.starts).toHaveLength(2);
  downloads.close();
});
