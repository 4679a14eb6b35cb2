import { existsSync, mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, type Page } from '@playwright/test';
import { zipSync } from 'fflate';
import { ArchiveServer } from '../desktop/testing/archive-server.ts';
import { Library } from '../local-service/content/library.ts';
import { writePackage } from '../local-service/packages/write-package.ts';
import { activeDownloadsKey, offlinePackagesKey, sessionKey, spotlightTourDonePrefix } from '../src/app/core/settings/storage-keys.ts';
import { DesktopShell, ownService } from './support/desktop-shell.ts';
import { button, front, press } from './support/front-page.ts';

declare const talvoraDownload: Record<string, (...values: any[]) => any>;

let home: string;
test.beforeEach(() => (home = mkdtempSync(join(tmpdir(), 'talvora-desktop-'))));
test.afterEach(() => rmSync(home, { recursive: true, force: true, maxRetries: 5 }));

/** Signs in on a device that has seen the tour, with more that the app should find stored there at its start. */
async function signIn(page: Page, stored: Record<string, string> = {}): Promise<void> {
  // The first start on a device forgets whoever was signed in before.
  await expect(page.getByText('Login / Register')).toBeVisible();
  const session = await page.evaluate(async () => (await fetch('/local/session/09125550001')).text());
  const entries = { [sessionKey]: session, [`${spotlightTourDonePrefix}home-v1`]: '1', ...stored };
  await page.evaluate((all) => Object.entries(all).forEach(([key, text]) => localStorage.setItem(key, text)), entries);
  await page.reload();
}

const installedIn = (page: Page) => page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? '[]')[0], offlinePackagesKey);

test('a downloaded book is read, searched and printed when the server is gone', async () => {
  const service = await ownService();
  const shell = await DesktopShell.open(home, service.address);
  const { page } = shell;
  await signIn(page);
  await press(page, /^Books — /);
  await front(page).getByRole('searchbox').fill('procedures');
  await press(page, 'Procedures, One at a Time');
  await press(page, 'Offline');
  await press(page, 'Download');
  await expect(front(page).getByText('Offline package ready')).toBeVisible();

  await service.stop();
  await expect(button(page, 'To begin with')).toBeVisible();
  await front(page).getByPlaceholder(/^Search in/).fill('synovial fluid');
  await page.keyboard.press('Enter');
  await press(page, /Aspiration of the Knee/);
  await expect(page).toHaveURL(/contentId=/);
  await page.goto(`${page.url().replace('content-outline', 'book-content')}&offline=1`);
  await expect(page.locator('article').getByText('A hot, swollen knee is septic arthritis')).toBeVisible();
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
  const waiting = { bookId: 'b', title: 'B', url: `${await downloads.listen()}/book.zip`, folderName: 'B', progress: 0, status: 'paused', autoPausedByNetwork: true };
  await signIn(shell.page, { [activeDownloadsKey]: JSON.stringify({ items: [waiting] }) });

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
  await expect.poll(() => installedIn(shell.page), { timeout: 15_000 }).toMatchObject({ bookId: 'b' });
  expect(downloads.starts).toHaveLength(2);
  await shell.close();
  downloads.close();
  await service.stop();
});
