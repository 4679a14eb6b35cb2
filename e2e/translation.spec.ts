import type { Page } from '@playwright/test';
import { expect, sentTo, signIn, test } from './support/journey.ts';
import { openChapter } from './support/reader.ts';

const ward = 'Handbook of the Medical Ward';
const kidneyInjury = '3003';
const persian = (page: Page) => page.locator('app-content-translate:not(.ion-page-hidden) .content-translate-body');
const english = (page: Page) => page.locator('app-book-content:not(.ion-page-hidden) article.book-content-body');
const tool = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const inBar = (page: Page, name: string) => page.locator('app-book-content ion-header').getByRole('button', { name, exact: true });

test.beforeEach(async ({ page, phone }) => signIn(page, phone));

test('a chapter is translated while one watches, and English is where it was left', async ({ page }) => {
  const shared = sentTo(page, '/pwa/book/saveCachedContentTranslation');
  await openChapter(page, ward, kidneyInjury);
  await inBar(page, 'ترجمه فارسی').click();
  await expect(page.getByRole('progressbar')).toBeVisible();
  await expect(persian(page)).toContainText('کلیه', { timeout: 30_000 });
  await expect(persian(page)).toHaveAttribute('dir', 'rtl');
  expect(shared).toHaveLength(1);

  await tool(page, 'Show English article').click();
  await expect(english(page)).toContainText('mostly silent');
  // The next reader gets it without waiting.
  await inBar(page, 'ترجمه فارسی (آماده)').click();
  await expect(persian(page)).toContainText('کلیه');
  await tool(page, 'بازگشت').click();
  await expect(english(page)).toContainText('mostly silent');
});
