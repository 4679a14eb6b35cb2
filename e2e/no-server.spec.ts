/*
 * Signs in while the server answers, then refuses the calls to it and opens one page after
 * another. Each must show that it is offline or give a warning, and no sign of an error.
 */
import type { Locator } from '@playwright/test';
import { front } from './support/front-page.ts';
import { expect, signIn, test } from './support/journey.ts';

/**
 * Matches by the first part of the path, so the app's own files still load.
 */
const calls = /^\/(api|app|cursor|pwa)\//;

test('no page raises an alarm, or says anything untrue, when only the server is out of reach', async ({ page, phone }) => {
  const found = await page.request.get('/app/book/search', { params: { query: 'Handbook of the Medical Ward' } });
  const [{ id: bookId, type: bookType }] = ((await found.json()) as { result: { id: string; type: string }[] }).result;
  const book = new URLSearchParams({ bookId, bookType, bookTitle: 'Handbook' }).toString();
  await signIn(page, phone);
  await page.route(
    ({ pathname }) => calls.test(pathname),
    (route) => route.abort('connectionrefused'),
  );
  // `first` because a page may show both kinds, which would make the locator ambiguous.
  const told = (of: Locator) => of.locator('.picture.offline, .t-notice.t-warn').first();
  for (const address of [
    '/books',
    '/journals',
    '/calculators',
    '/whats-new',
    '/reference',
    '/zelvane',
    '/pharmasuite',
    '/pharmasuite/quenzari',
    '/pharmasuite/micromedex/calculators',
    '/pharmasuite/sanford/browse',
    ...['/bookhub', '/book-toc', '/book-content'].map((path) => `${path}?${book}&contentId=3003`),
  ]) {
    await page.goto(address);
    await expect(told(front(page)), address).toBeVisible();
    await expect(front(page).locator('.picture.bad, .t-notice.t-danger'), address).toHaveCount(0);
  }
});
