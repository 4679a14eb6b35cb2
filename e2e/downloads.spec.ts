import { activeDownloadsKey, offlinePackagesKey } from '../src/app/core/settings/storage-keys.ts';
import { inDesktopShell } from './support/fake-shell.ts';
import { expect, signIn, test } from './support/journey.ts';

const atlas = { bookId: 'atlas', title: 'Atlas of Dermatology', url: '/atlas.zip', folderName: 'Atlas_202406' };

test('a download that the last closing of the app cut off goes on, waits for the network, and ends as a package', async ({
  page,
  phone,
}) => {
  await signIn(page, phone);
  await page.evaluate(
    ([key, queue]) => localStorage.setItem(key, queue),
    [activeDownloadsKey, JSON.stringify({ items: [{ ...atlas, status: 'downloading', progress: 20 }] })],
  );
  const shell = await inDesktopShell(page);
  const loading = { downloadId: 'atlas', phase: 'downloading', totalBytes: 2048 } as const;
  await page.goto('/#/home');
  await page.getByRole('button', { name: 'منوی کاربر' }).click();
  await page.getByRole('menuitem', { name: 'مدیریت دانلود' }).click();
  const row = page.locator('app-download-manager-panel li');
  await shell.says({ ...loading, bytesDownloaded: 1024 });
  await expect(row).toContainText(/در حال دانلود\s*1.0 KB \/ 2.0 KB/);

  await row.getByRole('button', { name: 'توقف موقت' }).click();
  await expect(row).toContainText(/متوقف\s*1.0 KB/);
  await row.getByRole('button', { name: 'ادامه دانلود' }).click();
  await expect(row).toContainText('در حال دانلود');
  // The whole list is compared, so a command sent twice fails as surely as a missing one.
  await expect.poll(shell.noted).toEqual(['pause atlas', 'resume atlas']);

  await shell.network(false);
  await expect(row).toContainText('متوقف (قطع اینترنت)');
  await expect(page.getByText('دانلود به‌صورت خودکار متوقف شد.')).toBeVisible();
  await page.getByRole('button', { name: 'متوجه شدم' }).click();
  await shell.network(true);
  await expect(row).toContainText('در حال دانلود');
  // The list keeps growing: the second pause and resume came from the loss and return of the
  // network, with no button pressed for them.
  await expect.poll(shell.noted).toEqual(['pause atlas', 'resume atlas', 'pause atlas', 'resume atlas']);

  await shell.says({ ...loading, phase: 'completed', bytesDownloaded: 2048 });
  await expect(row).toContainText('آماده آفلاین');
  const records = await page.evaluate((key) => localStorage.getItem(key), offlinePackagesKey);
  // The record holds "Atlas" although the queue entry said "Atlas_202406". Exactly one record must
  // exist, and if none was stored, parsing the empty text throws and fails the test.
  expect(JSON.parse(records ?? '')).toMatchObject([{ bookId: 'atlas', folderName: 'Atlas' }]);
  await row.getByRole('button', { name: 'حذف بسته آفلاین' }).click();
  await expect(page.getByText('دانلود فعالی وجود ندارد.')).toBeVisible();
});
