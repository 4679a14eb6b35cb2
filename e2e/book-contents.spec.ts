import type { Page } from '@playwright/test';
import { expect, goWrong, signIn, test, workAgain } from './support/journey.ts';

const title = 'Principles of Cardiology';

async function contentsAddress(page: Page): Promise<string> {
  const { result } = (await (await page.request.get('/app/book/library', { params: { query: title } })).json()) as { result: { id: string }[] };
  return `/book-toc?bookId=${result[0].id}&bookTitle=${encodeURIComponent(title)}&bookType=clinicalkey`;
}

const row = (page: Page, name: string) => page.locator('.ion-page:not(.ion-page-hidden)').getByRole('button', { name, exact: true });

test('the way down and up a book’s contents survives a reload and ends where it began', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/home');
  await page.goto(await contentsAddress(page));
  await row(page, 'Illnesses').click();
  await row(page, 'Rhythm').click();
  await expect(row(page, 'Atrial fibrillation')).toBeVisible();
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Rhythm' })).toBeVisible();
  await row(page, 'Atrial fibrillation').click();
  await expect(page).toHaveURL(/\/(book-content|content-outline)\?.*tocPath=/);
  await page.goBack();
  await row(page, 'Back').click();
  await row(page, 'Back').click();
  await expect(page.getByRole('heading', { name: title })).toBeVisible();
  await row(page, 'Back').click();
  await expect(page).not.toHaveURL(/book-toc/);
});

test('a level that does not load says so and comes when asked again', async ({ page, phone }) => {
  await signIn(page, phone);
  await goWrong(page, '**/pwa/book/loadToc', 'refuse=Contents are closed');
  await page.goto(await contentsAddress(page));
  await expect(page.getByText('Contents are closed')).toBeVisible();
  await workAgain(page, '**/pwa/book/loadToc');
  await page.getByRole('button', { name: 'تلاش دوباره' }).click();
  await expect(row(page, 'Illnesses')).toBeVisible();
});

test('words are found in a book and shown in its article', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto(await contentsAddress(page));
  await page.getByRole('searchbox').fill('potassium');
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/book-search.*q=potassium/);
  await expect(page.getByText(/نتیجه یافت شد/)).toBeVisible();
  await page.getByRole('button', { name: 'باز کردن: Hypertension' }).click();
  await expect(page.locator('.content-search-mark').first()).toBeVisible();
});

test('a guest looks through the contents, and signs in to search or read', async ({ page }) => {
  await page.goto(await contentsAddress(page));
  await page.getByRole('button', { name: 'Search' }).click();
  await expect(page).toHaveURL(/\/login\?returnUrl=%2Fbook-toc/);
});
