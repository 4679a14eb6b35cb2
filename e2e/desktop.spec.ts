import { existsSync, mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, type Page } from '@playwright/test';
import { zipSync } from 'fflate';
import { ArchiveServer } from '../desktop/testing/archive-server.ts';
import { Library } from '../local-service/content/library.ts';
import { writePackage } from '../local-service/packages/write-package.ts';
import { activeDownloadsKey, offlinePackagesKey, sessionKey, spotlightTourDonePrefix } from '../src/app/core/settings/storage-keys.ts';
import type { MedicalBook } from '../src/app/library/records/medical-book.ts';
import { DesktopShell, ownService } from './support/desktop-shell.ts';

declare const talvoraDownload: Record<string, (...values: any[]) => any>;

let home: string;
test.beforeEach(() => (home = mkdtempSync(join(tmpdir(), 'talvora-desktop-'))));
test.afterEach(() => rmSync(home, { recursive: true, force: true, maxRetries: 5 }));

/**
 * Signs in, with a download that had been waiting for the network, which the app takes up at its start. The archive may
 * come from elsewhere than the catalogue says.
 */
async function signInWithDownload(page: Page, query: string, archive = ''): Promise<MedicalBook> {
  await expect(page.getByText('Login / Register')).toBeVisible();
  const found = await page.evaluate(
    async ([query, archive, session, tour, downloads]) => {
      localStorage.setItem(session, await (await fetch('/local/session/09125550001')).text());
      localStorage.setItem(tour, '1');
      const { result } = await (await fetch(`/app/book/library?query=${query}`)).json();
      const { id: bookId, type: bookType, title, url, folderName, version } = result[0];
      const item = { bookId, bookType, title, url: archive || url, folderName, version, progress: 0, status: 'paused', autoPausedByNetwork: true };
      localStorage.setItem(downloads, JSON.stringify({ items: [item] }));
      return result[0];
    },
    [query, archive, sessionKey, `${spotlightTourDonePrefix}home-v1`, activeDownloadsKey],
  );
  await page.reload();
  return found;
}

const installedIn = (page: Page) => page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? '[]')[0], offlinePackagesKey);

test('a downloaded book is read in the desktop shell when the server is gone', async () => {
  const service = await ownService();
  const shell = await DesktopShell.open(home, service.address);
  const { page } = shell;
  const book = await signInWithDownload(page, 'Procedures');
  await expect.poll(() => installedIn(page)).toMatchObject({ bookId: book.id });
  const { folderName } = await installedIn(page);

  await service.stop();
  const found = await page.evaluate((folder) => talvoraDownload.searchGenericBook(folder, { searchText: 'knee aspiration' }), folderName);
  const [{ contentId }] = found.ftsResult;
  const address = new URLSearchParams({ bookId: book.id, bookType: book.type ?? '', contentId, offline: '1' });
  await page.goto(`${new URL(page.url()).origin}/#/book-content?${address}`);
  await expect(page.getByText('A hot, swollen knee is septic arthritis')).toBeVisible();
  const figure = page.locator('img#knee-approach');
  await figure.scrollIntoViewIfNeeded();
  await expect.poll(() => figure.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);

  const { file } = await page.evaluate(() => talvoraDownload.generatePdfFromHtml({ html: '<h1>زانو</h1><p>Knee</p>', title: 'Knee' }));
  expect(Buffer.from(file, 'base64').subarray(0, 5).toString()).toBe('%PDF-');
  expect(await shell.close()).toBe(0);
});

test('a book is there in the end however often the shell is killed on the way', async () => {
  test.slow();
  const files = await writePackage(new Library().publisherBooks[0]);
  const archive = Buffer.from(zipSync({ ...files, 'films.bin': new Uint8Array(200_000_000) }, { level: 1 }));
  const downloads = new ArchiveServer({ '/book.zip': archive });
  downloads.bytesPerSecond = archive.length / 4;
  const service = await ownService();
  let shell = await DesktopShell.open(home, service.address);
  const book = await signInWithDownload(shell.page, 'Bedside', `${await downloads.listen()}/book.zip`);

  const work = join(home, 'books/.talvora');
  const namesIn = (folder: string) => (existsSync(join(work, folder)) ? readdirSync(join(work, folder)) : []);
  await expect.poll(() => namesIn('downloads').length).toBe(1);
  await shell.page.waitForTimeout(1000);
  await shell.kill();
  downloads.bytesPerSecond = Infinity;

  shell = await DesktopShell.open(home, service.address);
  await expect.poll(() => namesIn('unpacking').length, { intervals: [5] }).toBe(1);
  await shell.kill();
  expect(downloads.starts[1]).toBeGreaterThan(0);

  shell = await DesktopShell.open(home, service.address);
  await expect.poll(() => installedIn(shell.page), { timeout: 15_000 }).toMatchObject({ bookId: book.id });
  expect(downloads.starts).toHaveLength(2);
  await shell.close();
  downloads.close();
  await service.stop();
});
