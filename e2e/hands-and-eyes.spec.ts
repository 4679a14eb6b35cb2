/*
 * Checks what hands and eyes meet on a phone: the size of touch targets, the setting of large
 * text, room below the last line, and where the keyboard focus goes on the way in and back. Sizes
 * and positions are measured inside the page on what is really laid out, and polled where the
 * layout may still be moving. The focus tests compare the same control before and after a
 * navigation.
 */
import type { Page } from '@playwright/test';
import { button, front, press } from './support/front-page.ts';
import { expect, signIn, test } from './support/journey.ts';
import { article, openChapter, selectWords } from './support/reader.ts';

/** The buttons that a finger misses: less than 44 px around their middle belong to them. A pixel may go to rounding. */
const smallTargets = (page: Page) =>
  page.evaluate(() => {
    // Walks from the middle in one direction, a pixel at a time and at most 22, while the topmost
    // element is still the button or something inside it. A neighbour lying on top ends the walk
    // early, and a touch area wider than the visible box lengthens it.
    const reach = (button: Element, x: number, y: number, stepX: number, stepY: number) => {
      let length = 0;
      const isHit = () => button.contains(document.elementFromPoint(x + stepX * (length + 1), y + stepY * (length + 1)));
      while (length < 22 && isHit()) length++;
      return length;
    };
    return [...document.querySelectorAll('button')].flatMap((button) => {
      const { left, top, width, height } = button.getBoundingClientRect();
      const [x, y] = [left + width / 2, top + height / 2];
      // What is covered, scrolled away or at the very edge cannot be measured.
      const isInSight = x > 22 && y > 22 && x < innerWidth - 22 && y < innerHeight - 22;
      if (!isInSight || !button.contains(document.elementFromPoint(x, y))) return [];
      const size = [
        reach(button, x, y, -1, 0) + reach(button, x, y, 1, 0),
        reach(button, x, y, 0, -1) + reach(button, x, y, 0, 1),
      ];
      // The middle pixel itself is not counted, so a lone button 44 px wide gives 22 + 21 = 43 and
      // passes, while one of 30 px gives about 29 and is reported. The label and both sizes go
      // into the list, so that a failure names the button.
      return Math.min(...size) < 42 ? [`${button.ariaLabel ?? button.textContent.trim()}: ${size.join(' × ')}`] : [];
    });
  });

test('every button takes a finger, the tools over selected text too', async ({ page, phone }) => {
  await signIn(page, phone);
  for (const [address, shown] of [
    ['/home', 'UpToDate'],
    ['/books', 'Medical Books'],
    ['/pharmasuite', 'Quenzari'],
  ]) {
    await page.goto(address);
    await expect(front(page).getByText(shown).first()).toBeVisible();
    await expect.poll(() => smallTargets(page), address).toEqual([]);
  }
  await openChapter(page, 'Handbook of the Medical Ward', '3003');
  // Selecting words brings up the tools over the text, which are then measured with the rest.
  await selectWords(page, 'mostly silent');
  await expect.poll(() => smallTargets(page)).toEqual([]);
});

test('large text on a phone is set without gaps', async ({ page, phone }) => {
  await signIn(page, phone);
  await openChapter(page, 'Handbook of the Medical Ward', '3003');
  const words = article(page).locator('p').first();
  await expect(words).toHaveCSS('text-align', 'justify');
  for (let step = 0; step < 4; step++) await front(page).getByText('A+', { exact: true }).click();
  await expect(words).toHaveCSS('text-align', 'start');
});

test('round buttons leave the last line of a chapter free', async ({ page, phone }) => {
  await signIn(page, phone);
  await openChapter(page, 'Handbook of the Medical Ward', '3003');
  await expect(front(page).locator('.reader-fab')).toHaveCount(2);
  // A part whose rendering is skipped off screen may have only an estimated height. Laying out all
  // parts makes the end of the text a real position.
  await page.addStyleTag({ content: '.article-part { content-visibility: visible !important }' });
  const room = () =>
    article(page).evaluate((text) => {
      text.closest('.reader-column')!.scrollIntoView({ block: 'end' });
      const tops = [...document.querySelectorAll('.reader-fab')].map((button) => button.getBoundingClientRect().top);
      // The highest round button counts. With its top at 600 and the text ending at 580 there are
      // 20 px to spare; a negative number means the button covers the last line.
      return Math.min(...tops) - text.getBoundingClientRect().bottom;
    });
  await expect.poll(room).toBeGreaterThan(0);
});

test('Back finds the keyboard at the book that was opened, and shows whoever taps no ring', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/books');
  const book = button(page, 'Principles of Cardiology');
  const name = front(page).getByRole('heading', { name: 'Principles of Cardiology' });
  // The app knows places as soon as its first page has come to rest.
  await expect(async () => {
    // An earlier attempt may already have opened the book, so each new one first returns to the
    // list.
    if (!page.url().endsWith('/books')) await page.goBack();
    await book.focus();
    await page.keyboard.press('Enter');
    // The short timeout lets a failed attempt end soon enough for another to follow.
    await expect(name).toBeFocused({ timeout: 3000 });
  }).toPass();
  await page.goBack();
  await expect(book).toBeFocused();
  await press(page, 'Principles of Cardiology');
  await expect(name).toBeFocused();
  await press(page, 'Back');
  await expect(book).toBeFocused();
  // The book has the focus but must not match :focus-visible, since it was opened by a press and
  // not with a key.
  await expect(book.and(page.locator(':focus-visible'))).toHaveCount(0);
});

test('the keyboard walks down the contents and up again', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/table-of-content');
  const row = front(page).locator('button.row');
  await row.first().focus();
  const first = await row.first().textContent();
  await page.keyboard.press('Enter');
  // The row is looked up afresh each time. Without this wait, the focus check below could pass on
  // the old row, which had the focus already.
  await expect(row.first()).not.toHaveText(first ?? '');
  await expect(row.first()).toBeFocused();
  await button(page, 'Back').focus();
  await page.keyboard.press('Enter');
  await expect(row.first()).toHaveText(first ?? '');
  await expect(row.first()).toBeFocused();
});
