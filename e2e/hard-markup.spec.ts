import type { Locator } from '@playwright/test';
import { themeKey } from '../src/app/core/settings/storage-keys.ts';
import { expect, signIn, test } from './support/journey.ts';
import { readByEye } from './support/read-by-eye.ts';
import { article, openChapter } from './support/reader.ts';

async function readAsWritten(text: Locator): Promise<void> {
  const readings = await text.evaluate(readByEye);
  expect(readings.length).toBeGreaterThan(15);
  expect(readings.map(({ read }) => read)).toEqual(readings.map(({ wanted }) => wanted));
}

test('what the author wrote is what the eye reads, on a phone, at night and on paper', async ({ page, phone }) => {
  await page.addInitScript(() => {
    window.print = () => {
      (window.top as unknown as { printed: string }).printed = document.documentElement.outerHTML;
      dispatchEvent(new Event('afterprint'));
    };
  });
  await signIn(page, phone);
  await openChapter(page, 'Hard Markup', '3009');
  await expect(article(page)).toContainText('Start with 5 mg');
  await readAsWritten(article(page));

  await page.evaluate((key) => localStorage.setItem(key, 'dark'), themeKey);
  await page.reload();
  await expect(article(page)).toContainText('Start with 5 mg');
  await expect(page.locator('html')).toHaveAttribute('data-theme', 'dark');
  await readAsWritten(article(page));

  await page.getByRole('button', { name: 'More tools' }).click();
  await page.getByRole('button', { name: 'Save as PDF' }).click();
  const printed = await page.waitForFunction(() => (window as unknown as { printed?: string }).printed);
  const paper = await page.context().newPage();
  // As wide as a sheet between its margins.
  await paper.setViewportSize({ width: 688, height: 971 });
  await paper.emulateMedia({ media: 'print' });
  await paper.setContent((await printed.jsonValue())!);
  await readAsWritten(paper.locator('.pdf-body'));
});
