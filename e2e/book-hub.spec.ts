import type { Page } from '@playwright/test';
import { inDesktopShell } from './support/fake-shell.ts';
import { expect, goWrong, signIn, test, workAgain } from './support/journey.ts';

const title = 'Principles of Cardiology';

async function findBook(page: Page): Promise<{ id: string; address: string }> {
  const { result } = await (await page.request.get('/app/book/library', { params: { query: title } })).json();
  const { id, type } = result[0];
  return { id, address: `/bookhub?bookId=${id}&bookTitle=${encodeURIComponent(title)}&bookType=${type}` };
}

/** The page in front; those that were left wait behind it. */
const shown = (page: Page) => page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)').last();
const button = (page: Page, name: string | RegExp) => shown(page).getByRole('button', { name, exact: typeof name === 'string' });

test('from home to a chapter on the third level, and back step by step', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/home');
  await button(page, /^Books — /).click();
  await shown(page).getByRole('searchbox').fill('pri');
  await button(page, title).click();
  await button(page, 'Illnesses').click();
  await button(page, 'Rhythm').click();
  await button(page, 'Atrial fibrillation').click();
  await expect(page).toHaveURL(/\/(book-content|content-outline)\?.*fromToc=1&tocPath=/);
  await button(page, /^(Back|بازگشت)$/).first().click();
  // The hub is as it was left.
  await expect(button(page, 'Atrial fibrillation')).toBeVisible();
  await button(page, 'Back').click();
  await expect(page).toHaveURL('/books');
  await expect(shown(page).getByRole('searchbox')).toHaveValue('pri');
  await button(page, 'Back').click();
  await expect(page).toHaveURL('/home');
});

test('between a hub and its search nobody goes in circles', async ({ page, phone }) => {
  await signIn(page, phone);
  const { address } = await findBook(page);
  await page.goto('/books');
  await button(page, title).click();
  await page.getByPlaceholder(`Search in ${title}…`).fill('potassium');
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/book-search\?.*q=potassium/);
  await button(page, 'Back').click();
  await expect(page).toHaveURL(/\/bookhub/);
  await button(page, 'Back').click();
  await expect(page).toHaveURL('/books');
  await page.goto(address);
  await expect(button(page, 'Illnesses')).toBeVisible();
  await button(page, 'Back').click();
  await expect(page).toHaveURL('/books');
});

test('the contents can be walked in Persian', async ({ page }) => {
  await page.goto((await findBook(page)).address);
  await button(page, 'فارسی').click();
  const contents = page.locator('app-hub-contents');
  await expect(contents).toHaveAttribute('dir', 'rtl');
  const first = await contents.getByRole('button').first().innerText();
  expect(first).toMatch(/[آ-ی]/);
  await contents.getByRole('button').first().click();
  await expect(contents.getByRole('button').first()).toContainText(first);
});

test('a hub opened while the server was away opens its contents when it is back', async ({ page, phone }) => {
  await signIn(page, phone);
  const { address } = await findBook(page);
  await page.goto(address);
  await button(page, 'Back').click();
  await expect(button(page, title)).toBeVisible();
  await page.context().setOffline(true);
  await expect(shown(page).getByText('Offline', { exact: true })).toBeVisible({ timeout: 10_000 });
  await page.evaluate((to) => history.pushState(null, '', to), address);
  await page.evaluate(() => dispatchEvent(new PopStateEvent('popstate')));
  await expect(shown(page).getByText('اتصال اینترنت برقرار نیست')).toBeVisible();
  await page.context().setOffline(false);
  await expect(button(page, 'Illnesses')).toBeVisible({ timeout: 10_000 });
});

test('a level that does not load can be asked for again', async ({ page }) => {
  await goWrong(page, '**/pwa/book/loadToc', 'status=503');
  await page.goto((await findBook(page)).address);
  await expect(page.getByRole('alert')).toBeVisible();
  await workAgain(page, '**/pwa/book/loadToc');
  await button(page, 'تلاش مجدد').click();
  await expect(button(page, 'Illnesses')).toBeVisible();
});

test('a book without a package says how to get one, and opens by itself when it is there', async ({ page, phone }) => {
  await signIn(page, phone);
  const { id, address } = await findBook(page);
  const shell = await inDesktopShell(page);
  await page.goto(`/#${address}`);
  await expect(button(page, 'Illnesses')).toBeVisible();
  await button(page, 'Offline').click();
  await expect(page.getByText('Go Online or download this book first.')).toBeVisible();
  await expect(page.locator('app-hub-contents')).toBeHidden();
  await button(page, 'Download').click();
  await expect(page.getByText('Download in progress…')).toBeVisible();
  await shell.says({ downloadId: id, phase: 'completed', totalBytes: 2048, bytesDownloaded: 2048 });
  await expect(page.locator('app-hub-contents')).toBeVisible();
  await expect(shown(page).getByPlaceholder(`Search in ${title}…`)).toBeEnabled();
});
