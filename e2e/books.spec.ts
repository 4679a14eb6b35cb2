/*
 * Checks the list of books: its growth while scrolling, its search, its pinned books and its
 * behaviour without a server. The long list is made by `manyBooks`, which answers the library's
 * requests itself and so must be set before the page is opened. The search test counts requests
 * under a clock that it can stop. The pin test signs in, because the pins have to come back from
 * the server.
 */
import type { Page } from '@playwright/test';
import { expect, goWrong, loseConnection, signIn, test, workAgain } from './support/journey.ts';

const pageSize = 20;

/** A catalogue of any length, made of the service's own books under new names. */
async function manyBooks(page: Page, total: number): Promise<void> {
  await page.route('**/app/book/library?*', async (route) => {
    const url = new URL(route.request().url());
    const asked = Number(url.searchParams.get('page'));
    // The first page is fetched whatever page was asked for, so there are real books to copy
    // however far the list is scrolled.
    url.searchParams.set('page', '0');
    const reply = await route.fetch({ url: url.href });
    const body = await reply.json();
    const first = asked * pageSize;
    // Page 2 starts at 40 and gives 'Volume 0041' to 'Volume 0060'. The real books are repeated
    // when there are fewer than 20, and the new ids keep the copies apart. Beyond the total the
    // length is negative, which gives an empty list.
    const result = Array.from({ length: Math.min(pageSize, total - first) }, (_, place) => {
      const number = String(first + place + 1).padStart(4, '0');
      return { ...body.result[place % body.result.length], id: `many-${number}`, title: `Volume ${number}` };
    });
    // With 5000 books, page 249 starts at 4980 and is the last: 4980 + 20 is not less than 5000.
    await route.fulfill({ json: { result, page: asked, pageSize, total, hasMore: first + pageSize < total } });
  });
}

const title = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

test('a long list grows as it is scrolled, and keeps its place on the way back from a book', async ({ page }) => {
  await manyBooks(page, 5000);
  await page.goto('/books');
  await expect(title(page, 'Volume 0001')).toBeVisible();
  // Volumes 20 and 40 end the first and second pages. Each has to be scrolled to in turn, since
  // volume 55 does not exist on the page until the third has come.
  await title(page, 'Volume 0020').scrollIntoViewIfNeeded();
  await title(page, 'Volume 0040').scrollIntoViewIfNeeded();
  await title(page, 'Volume 0055').click();
  await expect(page).toHaveURL(/\/bookhub\?bookId=many-0055&bookTitle=Volume%200055&bookType=\w+/);
  await page
    .getByRole('button', { name: /^(Back|بازگشت)$/ })
    .last()
    .click();
  await expect(page).toHaveURL('/books');
  await expect(title(page, 'Volume 0055')).toBeInViewport();
  // Covers are let go of where nobody sees them, and stand where somebody does.
  const cover = (name: string) => page.locator('app-library-book', { has: page.getByText(name) }).locator('img');
  await expect(cover('Volume 0055')).toBeInViewport();
  await expect(cover('Volume 0001')).toHaveCount(0);
});

const searchField = (page: Page) => page.getByRole('searchbox');

test('typing asks once, for what was typed last', async ({ page }) => {
  const asked: (string | null)[] = [];
  page.on('request', (request) => {
    const url = new URL(request.url());
    // The whole path is compared, so requests to the other services of the books are not counted.
    if (url.pathname === '/app/book/library') asked.push(url.searchParams.get('query'));
  });
  await page.clock.install();
  /** On a busy machine more time passes between two keys than a search waits for the next. */
  const atOnce = async (type: () => Promise<void>) => {
    // The clock can be stopped only at a time ahead of it, hence the extra second. While it stands
    // no timer runs out, so all the keys fall within one wait.
    await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000);
    await type();
    await page.clock.resume();
  };
  await page.goto('/books');
  await expect(page.getByRole('button', { name: /Cardiology/ }).first()).toBeVisible();
  // Opening the page has itself asked for the list, and that request is not part of the count.
  asked.length = 0;
  await atOnce(() => searchField(page).pressSequentially('ward'));
  await expect(title(page, 'Handbook of the Medical Ward')).toBeVisible();
  await expect(title(page, 'Cardiology in Questions')).toBeHidden();
  expect(asked).toEqual(['ward']);
  await atOnce(async () => {
    await searchField(page).fill('zzz');
    // Enter is pressed while the wait for 'zzz' still runs. The request must go out once, not for
    // the key and again for the timer.
    await searchField(page).press('Enter');
  });
  await expect(title(page, 'Handbook of the Medical Ward')).toBeHidden();
  expect(asked).toEqual(['ward', 'zzz']);
});

test('pinned books stand in front, in the order to which they were dragged', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/books');
  const star = (name: string, label: string) =>
    page.locator('app-library-book', { has: title(page, name) }).getByRole('button', { name: label });
  // Pinned with the keyboard, because the button changes its label and the book its place: the
  // focus must not get lost on the way.
  await star('Cardiology in Questions', 'Pin to top').press('Enter');
  await expect(star('Cardiology in Questions', 'Unpin from top')).toBeFocused();
  await star('Twelve Patients a Night', 'Pin to top').click();
  const pinned = page.locator('app-library-book:has(ion-reorder) .title');
  // The book pinned last stands first, so the drag below has an order to turn round.
  await expect(pinned).toHaveText(['Twelve Patients a Night', 'Cardiology in Questions']);

  const [first, second] = await page.locator('ion-reorder').all();
  // Both places are measured before the mouse is pressed, as the rows may shift during the drag.
  const from = (await first.boundingBox())!;
  const to = (await second.boundingBox())!;
  await page.mouse.move(from.x + 20, from.y + 20);
  await page.mouse.down();
  await page.mouse.move(from.x + 20, from.y + 40, { steps: 4 });
  await page.mouse.move(to.x + 20, to.y + 40, { steps: 8 });
  await page.mouse.up();
  await expect(pinned).toHaveText(['Cardiology in Questions', 'Twelve Patients a Night']);
  // Letting go of the handle must not count as a click that opens the book.
  await expect(page).toHaveURL('/books');

  // Another device knows the pins from the server only, whether the list has reached them or not.
  await page.evaluate(() =>
    Object.keys(localStorage)
      .filter((key) => /pinned|cache/i.test(key))
      .forEach((key) => localStorage.removeItem(key)),
  );
  // Neither list names the two pinned books any more, so their titles and order cannot be taken
  // from there.
  await page.route('**/app/book/search?*', (route) => route.fulfill({ json: { result: [], hasMore: false } }));
  await page.route('**/app/book/library?*', (route) =>
    route.fulfill({ json: { result: [{ id: 'x', title: 'Other', type: 'ovid' }], hasMore: false } }),
  );
  await page.reload();
  await expect(pinned).toHaveText(['Cardiology in Questions', 'Twelve Patients a Night']);
  await star('Cardiology in Questions', 'Unpin from top').click();
  // With one pinned book left there is nothing to put in order, so the hint about the handle has
  // to go.
  await expect(page.getByText('با دستگیره جابه‌جا کنید')).toBeHidden();
});

test('without the server the page says what it can show, and fills itself when the connection returns', async ({
  page,
  context,
}) => {
  await goWrong(page, /\/app\/book\//, 'status=503');
  await page.goto('/books');
  await expect(page.getByRole('alert')).toContainText('Could not load books');
  await workAgain(page, /\/app\/book\//);
  await page.getByRole('button', { name: 'تلاش مجدد' }).click();
  await expect(title(page, 'Cardiology in Questions')).toBeVisible();

  await loseConnection(page);
  await expect(page.getByText('هیچ کتاب دانلودشده‌ای')).toBeVisible();
  // Nothing is pressed this time: the list must return by itself, unlike after the 503, where the
  // button was needed.
  await context.setOffline(false);
  await expect(title(page, 'Cardiology in Questions')).toBeVisible();
});
