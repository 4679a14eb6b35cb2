import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, type Page } from '@playwright/test';
import { activeDownloadsKey, offlinePackagesKey, sessionKey, spotlightTourDonePrefix } from '../src/app/core/settings/storage-keys.ts';
import type { MedicalBook } from '../src/app/library/records/medical-book.ts';
import { DesktopShell, ownService } from './support/desktop-shell.ts';

declare const talvoraDownload: Record<string, (...values: any[]) => any>;

let home: string;
test.beforeEach(() => (home = mkdtempSync(join(tmpdir(), 'talvora-desktop-'))));
test.afterEach(() => rmSync(home, { recursive: true, force: true, maxRetries: 5 }));

/** Signs in, with a download that had been waiting for the network, which the app takes up at its start. */
async function signInWithDownload(page: Page, query: string): Promise<MedicalBook> {
  await expect(page.getByText('Login / Register')).toBeVisible();
  const found = await page.evaluate(
    async ([query, session, tour, downloads]) => {
      localStorage.setItem(session, await (await fetch('/local/session/09125550001')).text());
      localStorage.setItem(tour, '1');
      const { result } = await (await fetch(`/app/book/library?query=${query}`)).json();
      const { id: bookId, type: bookType, title, url, folderName, version } = result[0];
      const item = { bookId, bookType, title, url, folderName, version, progress: 0, status: 'paused', autoPausedByNetwork: true };
      localStorage.setItem(downloads, JSON.stringify({ items: [item] }));
      return result[0];
    },
    [query, sessionKey, `${spotlightTourDonePrefix}home-v1`, activeDownloadsKey],
  );
  await page.reload();
  return found;
}

test('a downloaded book is read in the desktop shell when the server is gone', async () => {
  const service = await ownService();
  const shell = await DesktopShell.open(home, service.address);
  const { page } = shell;
  const book = await signInWithDownload(page, 'Procedures');
  const installed = () => page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? '[]')[0], offlinePackagesKey);
  await expect.poll(installed).toMatchObject({ bookId: book.id });
  const { folderName } = await installed();

  await service.stop();
  const found = await page.evaluate((folder) => talvoraDownload.searchGenericBook(folder, { searchText: 'knee aspiration' }), folderName);
  const [{ contentId }] = found.ftsResult;
  const address = new URLSearchParams({ bookId: book.id, bookType: book.type ?? '', contentId, offline: '1' });
  await page.goto(`${new URL(page.url()).origin}/#/book-content?${address}`);
  await expect(page.getByText('A hot, swollen knee is septic arthritis')).toBeVisible();
  const figure = page.locator('img#knee-approach');
  await figure.scrollIntoViewIfNeeded();
  await expect.poll(() => figure.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);

  expect(await shell.close()).toBe(0);
});
