import { press } from './support/front-page.ts';
import { expect, signIn, test } from './support/journey.ts';

test.beforeEach(async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/home');
});

test('the app’s way back leads on towards home where the browser’s led to before a reload', async ({ page }) => {
  await press(page, /^Books — /);
  await press(page, 'Principles of Cardiology');
  await expect(page).toHaveURL(/\/bookhub/);
  await page.reload();
  await page.goBack();
  await expect(page).toHaveURL('/books');
  await press(page, 'Back');
  await expect(page).toHaveURL('/home');
});

test('the browser’s Back leads from the news to the page before', async ({ page }) => {
  await press(page, /^What's New — /);
  await expect(page).toHaveURL('/whats-new');
  await page.goBack();
  await expect(page).toHaveURL('/home');
});
