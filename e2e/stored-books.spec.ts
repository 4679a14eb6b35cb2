/*
 * Plays the choice of another storage folder in a pretended desktop shell, whose scan finds one
 * folder with full book details and one with few. The folders go from `found` into the page, where
 * the replaced calls hand them out once '/old' is chosen. The alerts are then answered in turn,
 * and at the end both the posted pins and the stored records must hold 'heart' alone.
 */
import { offlinePackagesKey } from '../src/app/core/settings/storage-keys.ts';
import { inDesktopShell } from './support/fake-shell.ts';
import { expect, sentTo, signIn, test } from './support/journey.ts';

const found = [
  {
    folderName: 'Heart_Atlas',
    packageHint: 'generic',
    bookInfo: { id: 'heart', title: 'Atlas of the Heart', type: 'springer', version: 202405 },
  },
  { folderName: 'Half_copied', bookInfo: { id: 'half', title: 'Half a Book' } },
].map((folder) => ({ ...folder, absolutePath: `/old/${folder.folderName}` }));

test('books that lie in the chosen storage folder come into the library, and what is wrong with others is told', async ({
  page,
  phone,
}) => {
  await signIn(page, phone);
  await inDesktopShell(page);
  // Object.assign adds to the `talvoraDownload` that the script of inDesktopShell puts on the
  // window, so that object must exist by then. `root` is '/books' again after each load.
  await page.addInitScript((folders) => {
    let root = '/books';
    Object.assign((window as unknown as { talvoraDownload: object }).talvoraDownload, {
      getBooksStoragePath: async () => ({ path: root, isCustom: root !== '/books', defaultPath: '/books' }),
      pickBooksStoragePath: async () => ({ path: (root = '/old'), isCustom: true, cancelled: false }),
      scanLegacyBooksDirectory: async (path: string) => ({ ok: true, folders: path === '/old' ? folders : [] }),
    });
  }, found);
  const pinned = sentTo(page, '/pwa/library/pin');
  await page.goto('/#/home');
  await page.getByRole('button', { name: 'منوی کاربر' }).click();
  await page.getByRole('menuitem', { name: 'محل ذخیره‌سازی' }).click();
  await page.getByRole('button', { name: 'انتخاب پوشه' }).click();

  for (const [text, button] of [
    ['1 کتاب اضافه می‌شود و 1 مورد خطا دارد.', 'ادامه'],
    ['«Atlas of the Heart»', 'بعدی'],
    ['فایل‌های پایگاه داده ناقص است.', 'باشه'],
    ['1 کتاب با موفقیت وارد و سنجاق شد.', 'متوجه شدم'],
  ]) {
    const alert = page.locator('ion-alert').filter({ hasText: text });
    await expect(alert).toBeVisible();
    await alert.getByRole('button', { name: button }).click();
    await expect(alert).toBeHidden();
  }
  await expect(page.getByText('مسیر ذخیره‌سازی تنظیم شد.')).toBeVisible();
  // toMatchObject wants arrays of equal length, so a second pin for 'half' would fail here.
  await expect.poll(() => pinned).toMatchObject([{ bookId: 'heart' }]);
  const records = await page.evaluate((key) => localStorage.getItem(key), offlinePackagesKey);
  expect(JSON.parse(records ?? '')).toMatchObject([{ bookId: 'heart', folderName: 'Heart_Atlas' }]);
});
