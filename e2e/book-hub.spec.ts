/*
 * Follows readers through a book's hub, where contents, search and offline package meet. Most
 * tests check where Back leads: from an article or a search to the hub, from the hub to the list
 * of books, and from there home, however the reader got there. The others cover Persian contents,
 * a lost connection, refusals by the server and the desktop shell, which a fake one stands for. In
 * these the hub has to recover, by itself or when asked again.
 */
import type { Page } from '@playwright/test';
import { inDesktopShell } from './support/fake-shell.ts';
import { button, front, press, settled } from './support/front-page.ts';
import { expect, goWrong, loseConnection, openInApp, signIn, test, workAgain } from './support/journey.ts';

const title = 'Principles of Cardiology';

/**
 * Takes id and type from the first book found, so the address fits what the library says.
 */
async function findBook(page: Page): Promise<{ id: string; address: string }> {
  const { result } = await (await page.request.get('/app/book/library', { params: { query: title } })).json();
  const { id, type } = result[0];
  return { id, address: `/bookhub?bookId=${id}&bookTitle=${encodeURIComponent(title)}&bookType=${type}` };
}

test('from home to a chapter on the third level, and back step by step', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/home');
  await press(page, /^Books — /);
  await front(page).getByRole('searchbox').fill('pri');
  // "pri" begins the wanted title and is nowhere in this one. Its going shows that the list has
  // been filtered before a book is pressed.
  await expect(button(page, 'Cardiology in Questions')).toHaveCount(0);
  await press(page, title);
  await press(page, 'Illnesses');
  await press(page, 'Rhythm');
  await press(page, 'Atrial fibrillation');
  await expect(page).toHaveURL(/\/content-outline\?.*fromToc=1&tocPath=/);
  await settled(page);
  await front(page).getByRole('navigation').getByRole('link').first().click();
  await expect(page).toHaveURL(/\/book-content\?.*fromToc=1&tocPath=/);
  // Back goes from the text to the outline and from there to the hub, not through the levels of
  // the contents.
  await press(page, 'Back');
  await expect(page).toHaveURL(/\/content-outline/);
  await press(page, 'Back');
  // The hub is as it was left.
  await expect(button(page, 'Atrial fibrillation')).toBeVisible();
  // Two levels are open, yet one Back leaves the hub: here they are no steps of their own.
  await press(page, 'Back');
  await expect(page).toHaveURL('/books');
  // The list comes back with the search that was typed, not as new.
  await expect(front(page).getByRole('searchbox')).toHaveValue('pri');
  await press(page, 'Back');
  await expect(page).toHaveURL('/home');
});

test('between a hub and its search nobody goes in circles', async ({ page, phone }) => {
  await signIn(page, phone);
  const { address } = await findBook(page);
  await page.goto('/books');
  await press(page, title);
  await page.getByPlaceholder(`Search in ${title}…`).fill('potassium');
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/book-search\?.*q=potassium/);
  await press(page, 'Back');
  await expect(page).toHaveURL(/\/bookhub/);
  // The search was the last page before the hub, but Back must not return to it, or the two would
  // lead to each other for ever.
  await press(page, 'Back');
  await expect(page).toHaveURL('/books');
  // Opened by address this time, with no press in the app that led here; Back must still find the
  // list.
  await page.goto(address);
  await expect(button(page, 'Illnesses')).toBeVisible();
  await press(page, 'Back');
  await expect(page).toHaveURL('/books');
});

test('the app’s and the browser’s Back mixed lead home, whatever was opened on the way', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/home');
  await press(page, /^Books — /);
  await press(page, title);
  const word = 'potassium';
  await page.getByPlaceholder(`Search in ${title}…`).fill(word);
  await page.keyboard.press('Enter');
  await press(page, /^باز کردن: /);
  await expect(page).toHaveURL(/\/book-content/);
  // The browser's Back first, then the app's: what the app remembers of the way must follow a step
  // that it did not make itself.
  await page.goBack();
  await expect(page).toHaveURL(/\/book-search/);
  await press(page, 'Back');
  await expect(page).toHaveURL(/\/bookhub/);
  await press(page, 'Illnesses');
  await press(page, 'Rhythm');
  await press(page, 'Atrial fibrillation');
  await expect(page).toHaveURL(/\/(book-content|content-outline)/);
  // The button is named in English or Persian, depending on the page that opened.
  await press(page, /^(Back|بازگشت)$/);
  await expect(page).toHaveURL(/\/bookhub/);
  await press(page, 'Back');
  await expect(page).toHaveURL('/books');
  await press(page, 'Back');
  await expect(page).toHaveURL('/home');
});

test('the contents can be walked in Persian, and scroll between the search and the reader’s own lists', async ({ page }) => {
  // So low a window leaves little room for the contents between the search and the lists.
  await page.setViewportSize({ width: 390, height: 500 });
  await page.goto((await findBook(page)).address);
  await expect(button(page, 'Illnesses')).toBeVisible();
  // A ratio of 1 asks for the whole button, not just an edge of it.
  await expect(button(page, 'History')).toBeInViewport({ ratio: 1 });
  await press(page, 'فارسی');
  const contents = page.locator('app-hub-contents');
  await expect(contents.locator('app-contents-card')).toHaveAttribute('dir', 'rtl');
  // Any letter of the Persian script will do, so the test does not depend on the translated
  // titles.
  await expect(contents.getByRole('button').first()).toContainText(/[آ-ی]/);
  const first = await contents.getByRole('button').first().innerText();
  await contents.getByRole('button').first().click();
  // One level down, the first button carries the name of the folder that was opened.
  await expect(contents.getByRole('button').first()).toContainText(first);
});

test('a hub opened while the server was away opens its contents when it is back', async ({ page, phone }) => {
  await signIn(page, phone);
  const { address } = await findBook(page);
  await page.goto(address);
  // Leaves the hub for the list, so that it is opened anew once the connection is gone.
  await press(page, 'Back');
  await expect(button(page, title)).toBeVisible();
  await loseConnection(page);
  await expect(front(page).getByText('Offline', { exact: true })).toBeVisible();
  await openInApp(page, address);
  await expect(front(page).getByText('اتصال اینترنت برقرار نیست')).toBeVisible();
  // Nothing is pressed after this; the contents have to load on their own.
  await page.context().setOffline(false);
  await expect(button(page, 'Illnesses')).toBeVisible();
});

// The hub asks for the book's record and for its contents separately, and either request can fail
// alone.
for (const [what, address] of [
  ['whose record', '**/app/book/meta?*'],
  ['whose contents', '**/pwa/book/loadToc'],
]) {
  test(`a hub ${what} the server refuses says so and can ask again`, async ({ page }) => {
    // Comes before the page is opened, as both requests belong to its start.
    await goWrong(page, address, 'status=503');
    await page.goto((await findBook(page)).address);
    await expect(page.getByRole('alert')).toBeVisible();
    await workAgain(page, address);
    await press(page, 'تلاش مجدد');
    await expect(button(page, 'Illnesses')).toBeVisible();
  });
}

test('a book without a package says how to get one, and opens by itself when it is there', async ({ page, phone }) => {
  await signIn(page, phone);
  const { id, address } = await findBook(page);
  // Has to be in place before the page loads, as the app looks for a shell when it starts.
  const shell = await inDesktopShell(page);
  // Here the app's address stands behind the hash.
  await page.goto(`/#${address}`);
  await expect(button(page, 'Illnesses')).toBeVisible();
  await press(page, 'Offline');
  await expect(page.getByText('Go Online or download this book first.')).toBeVisible();
  await expect(page.locator('app-hub-contents')).toBeHidden();
  await press(page, 'Download');
  await expect(page.getByText('Download in progress…')).toBeVisible();
  // The call reaches the fake shell some time after the press, so its notes are read until it
  // shows up.
  await expect.poll(shell.noted).toContain(`load ${id}`);
  // All 2048 bytes are there and the phase says so. From this message alone the hub must show its
  // contents and open the search, without another press.
  await shell.says({ downloadId: id, phase: 'completed', totalBytes: 2048, bytesDownloaded: 2048 });
  await expect(page.locator('app-hub-contents')).toBeVisible();
  await expect(front(page).getByPlaceholder(`Search in ${title}…`)).toBeEnabled();
});
