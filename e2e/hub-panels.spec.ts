/*
 * Walks the panels that lie over a book's hub (history, most views, highlights, bookmarks, cover)
 * and checks what they list, where their entries lead and what the browser's Back does to them.
 * Tests that need stored data sign in, open the hub, and then post highlights or bookmarks
 * straight to the server with the session the page holds, so that a panel opened afterwards finds
 * them. The last test goes without a sign-in and expects to land on the login page.
 */
import type { Page } from '@playwright/test';
import { button, press } from './support/front-page.ts';
import { expect, signIn, test } from './support/journey.ts';

const title = 'Principles of Cardiology';

/**
 * Looks the book up by its title and takes the first hit, so a search without hits fails at
 * result[0].id. Waiting for the Illnesses button means that callers can press things on the hub at
 * once.
 */
async function openHub(page: Page): Promise<string> {
  const { result } = await (await page.request.get('/app/book/library', { params: { query: title } })).json();
  await page.goto(`/bookhub?bookId=${result[0].id}`);
  await expect(button(page, 'Illnesses')).toBeVisible();
  return result[0].id;
}

const sheet = (page: Page) => page.locator('app-hub-panel');

/** Saves something in the reader's name as the app itself would. */
async function save(page: Page, path: string, fields: object): Promise<void> {
  // The page must already be on the app's address and signed in: with no session stored, the
  // fallback {} has no user and the next line throws.
  const session = await page.evaluate(() => JSON.parse(localStorage.getItem('talvora:session') ?? '{}'));
  const { username, token, id: userId, sessionId, phone } = session.user;
  const reply = await page.request.post(path, {
    data: { username, token, userId, sessionId, phone, deviceId: session.deviceId, ...fields },
  });
  // A refusal is told in the error field of the body, so that is what is checked here.
  expect((await reply.json()).error).toBeUndefined();
}

test('what was read is in the history and opens from there', async ({ page, phone }) => {
  await signIn(page, phone);
  await openHub(page);
  await press(page, 'History');
  await expect(sheet(page)).toContainText('No viewed articles yet.');
  await sheet(page).getByRole('button', { name: 'Close' }).click();
  await expect(sheet(page)).toBeHidden();

  await press(page, 'Illnesses');
  await press(page, 'Rhythm');
  await press(page, 'Atrial fibrillation');
  await expect(page).toHaveURL(/\/(book-content|content-outline)/);
  // The page reached may label its Back button in English or in Persian; the pattern takes both.
  await press(page, /^(Back|بازگشت)$/);
  await press(page, 'Most views');
  await expect(sheet(page)).toContainText('Atrial fibrillation');
  await sheet(page)
    .getByRole('button', { name: /Atrial fibrillation/ })
    .click();
  await expect(page).toHaveURL(/\/book-content\?.*title=Atrial%20fibrillation/);
  await expect(sheet(page)).toBeHidden();
});

test('the browser’s Back closes what lies over the hub, and leaves the hub only then', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/books');
  await press(page, title);
  await press(page, 'Most views');
  await expect(sheet(page)).toContainText('No view data yet.');
  await page.goBack();
  await expect(sheet(page)).toBeHidden();
  await press(page, `View cover: ${title}`);
  await expect(page.getByRole('dialog', { name: `Cover: ${title}` })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page).toHaveURL(/\/bookhub/);
  await page.goBack();
  await expect(page).toHaveURL('/books');
});

test('a highlight is shown in its article, and deleted from the list', async ({ page, phone }) => {
  await signIn(page, phone);
  const bookId = await openHub(page);
  // 500 characters with a space at the end; the last check of this test expects the 499 that
  // trim() leaves.
  const long = 'long '.repeat(100);
  for (const highlightedText of ['first passage', long]) {
    const contentInfo = { bookId, contentId: '2001', contentTitle: 'Atrial fibrillation', highlightedText, colour: 'green' };
    await save(page, '/pwa/book/saveContentInfo', { contentInfo });
  }
  await press(page, 'Highlights');
  const openArticle = () =>
    sheet(page)
      .getByRole('button', { name: /Atrial fibrillation.*2 highlights/ })
      .click();
  const askToDelete = () => sheet(page).getByRole('button', { name: 'Delete highlight' }).first().click();
  await openArticle();
  await askToDelete();
  await expect(page.locator('ion-alert:focus, ion-alert :focus')).toBeVisible();
  await page.goBack();
  // One Back takes away both the question and the panel beneath it, which is why the panel is
  // opened again below.
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await expect(sheet(page)).toBeHidden();

  await press(page, 'Highlights');
  await openArticle();
  await askToDelete();
  await page.getByRole('button', { name: 'حذف', exact: true }).click();
  await expect(sheet(page)).not.toContainText('first passage');
  // This needs no first(), because one highlight is left; with two such buttons the click would be
  // refused as ambiguous.
  await sheet(page).getByRole('button', { name: 'View highlight in text' }).click();
  await expect(page).toHaveURL(/\/book-content/);
  // The passage travels in the history state, so the address stays free of it however long the
  // passage is.
  expect(page.url()).not.toContain('highlightText');
  expect(await page.evaluate(() => history.state.focusHighlightText)).toBe(long.trim());
});

test('a bookmarked figure opens in its article, by way of the articles that have some', async ({ page, phone }) => {
  await signIn(page, phone);
  const bookId = await openHub(page);
  const article = { bookId, bookTitle: title, contentId: '2001', contentTitle: 'Atrial fibrillation' };
  await save(page, '/pwa/book/saveFavorite', { favorite: article });
  await save(page, '/pwa/book/saveGraphicFavorite', {
    graphicFavorite: { ...article, graphicId: 'g1', graphicTitle: 'Rate control' },
  });
  // Two quick taps open one sheet.
  await button(page, 'Bookmarks').dblclick();
  await sheet(page).getByRole('button', { name: 'Articles' }).click();
  await expect(sheet(page).getByRole('button', { name: 'Atrial fibrillation' })).toBeVisible();
  await sheet(page).getByRole('button', { name: 'Close' }).click();
  await expect(sheet(page)).toBeHidden();

  await press(page, 'Bookmarks');
  await sheet(page)
    .getByRole('button', { name: /Atrial fibrillation.*1 graphic bookmark$/ })
    .click();
  await sheet(page).getByRole('button', { name: 'Rate control' }).click();
  await expect(page).toHaveURL(/\/book-content\?.*openGraphicId=g1&openFigureId=g1/);
  await expect(sheet(page)).toBeHidden();
});

test('a guest signs in first and comes back to the hub', async ({ page }) => {
  const bookId = await openHub(page);
  await press(page, 'Bookmarks');
  await expect(page).toHaveURL(new RegExp(`/login\\?returnUrl=%2Fbookhub%3FbookId%3D${bookId}`));
});
