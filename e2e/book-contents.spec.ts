/*
 * Walks through a book's table of contents as a reader does: down and up its levels, through
 * failures, into the search and past the login. The book is looked up by title in the library, and
 * its contents are mostly opened by address. Several tests turn on history: levels are steps for
 * the app's Back, but not for the browser's.
 */
import type { Page } from '@playwright/test';
import { button, front, press } from './support/front-page.ts';
import { codeFor, expect, goWrong, openInApp, signIn, test, workAgain } from './support/journey.ts';

const title = 'Principles of Cardiology';

/**
 * The id comes from the server's library, so the tests hold none. It works without signing in, as
 * the guest's test needs.
 */
async function contentsAddress(page: Page): Promise<string> {
  const { result } = (await (await page.request.get('/app/book/library', { params: { query: title } })).json()) as {
    result: { id: string }[];
  };
  return `/book-toc?bookId=${result[0].id}&bookTitle=${encodeURIComponent(title)}&bookType=clinicalkey`;
}

/**
 * Ionic keeps pages that were left in the document, where a row of the same name would match as
 * well; only the visible page counts.
 */
const row = (page: Page, name: string) =>
  page.locator('.ion-page:not(.ion-page-hidden)').getByRole('button', { name, exact: true });

test('the way down and up a book’s contents survives a reload and ends where it began', async ({ page, phone }) => {
  await signIn(page, phone);
  // Puts a page before the contents, so that the last Back has somewhere to go.
  await page.goto('/home');
  await page.goto(await contentsAddress(page));
  await row(page, 'Illnesses').click();
  await row(page, 'Rhythm').click();
  await expect(row(page, 'Atrial fibrillation')).toBeVisible();
  // Two levels down, so the open level has to come from something that outlasts the page.
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Rhythm' })).toBeVisible();
  await row(page, 'Atrial fibrillation').click();
  await expect(page).toHaveURL(/\/content-outline\?.*tocPath=/);
  // The browser's Back leaves the article for its level. The app's Back then climbs from Rhythm to
  // Illnesses and on to the book's title, and a third one leaves the contents.
  await page.goBack();
  await press(page, 'Back');
  await press(page, 'Back');
  await expect(page.getByRole('heading', { name: title })).toBeVisible();
  await press(page, 'Back');
  await expect(page).not.toHaveURL(/book-toc/);
});

test('the browser’s Back passes over folders and pages that were left by the app’s', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/home');
  await press(page, /^Books — /);
  await press(page, title);
  await press(page, 'Illnesses');
  await press(page, 'Rhythm');
  await press(page, 'Atrial fibrillation');
  // A chapter may open as an outline or as text, and either will do here.
  await expect(page).toHaveURL(/\/(book-content|content-outline)/);
  await press(page, /^(Back|بازگشت)$/);
  await expect(page).toHaveURL(/\/bookhub/);
  const address = await contentsAddress(page);
  await openInApp(page, address);
  // Two levels down and two up again, which ends at the top of the same book.
  for (const name of ['Illnesses', 'Rhythm', 'Back', 'Back']) await press(page, name);
  await expect(page.getByRole('heading', { name: title })).toBeVisible();
  // One step of the browser each: had the levels or the article left entries behind, the first
  // would not reach the hub.
  for (const before of [/\/bookhub/, '/books', '/home']) {
    await page.goBack();
    await expect(page).toHaveURL(before);
  }
});

test('a level that does not load says so and comes when asked again', async ({ page, phone }) => {
  await signIn(page, phone);
  // Set before the page opens, since the contents load with it.
  await goWrong(page, '**/pwa/book/loadToc', 'refuse=Contents are closed');
  await page.goto(await contentsAddress(page));
  await expect(page.getByText('Contents are closed')).toBeVisible();
  await workAgain(page, '**/pwa/book/loadToc');
  await page.getByRole('button', { name: 'تلاش مجدد' }).click();
  await expect(row(page, 'Illnesses')).toBeVisible();
});

test('words are found in a book and shown in its article', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto(await contentsAddress(page));
  await page.getByRole('searchbox').fill('potassium');
  await page.keyboard.press('Enter');
  // The word has to be in the address, which is what lets a search be reopened.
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

test('who signs in for a search comes back to what it finds', async ({ page, phone }) => {
  await page.goto('/home');
  // Only the path changes; book, title and type stay in the query.
  const address = (await contentsAddress(page)).replace('/book-toc', '/book-search');
  await page.goto(`${address}&q=potassium`);
  await press(page, 'ورود به حساب');
  await front(page).getByRole('textbox', { name: 'شماره موبایل' }).fill(phone);
  await press(page, 'دریافت کد تأیید');
  // The keyboard types into whatever has the focus, so the code must wait for its field.
  await expect(front(page).getByLabel('کد تأیید ۵ رقمی')).toBeFocused();
  await page.keyboard.type(await codeFor(page, phone));
  await expect(button(page, 'باز کردن: Hypertension')).toBeVisible();
});
