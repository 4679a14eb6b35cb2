/*
 * Checks where the app's own Back button and the browser's lead, alone and mixed, starting from
 * the home page of a signed-in reader. Each test builds up a history by pressing through pages,
 * then walks it back and compares the address or a button that only the right page shows.
 */
import { button, press } from './support/front-page.ts';
import { expect, signIn, test } from './support/journey.ts';

test.beforeEach(async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/home');
});

test('the app’s way back leads on towards home where the browser’s led to before a reload', async ({ page }) => {
  await press(page, /^Books — /);
  await press(page, 'Principles of Cardiology');
  await expect(page).toHaveURL(/\/bookhub/);
  // The reload throws away what the app held in memory of the way here, so the Back button below
  // has to manage without it.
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

test('an open folder is found again, however often somebody goes back and forward', async ({ page }) => {
  await page.goto('/reference');
  await press(page, 'Nephrology');
  await press(page, 'Salts');
  await press(page, /^Hyperkalaemia/);
  await expect(page).toHaveURL(/\/content-outline/);
  // Two rounds, because a folder might be restored the first time and be lost when the same
  // history entries are used again.
  for (let time = 0; time < 2; time++) {
    await page.goBack();
    await expect(button(page, /^Hyponatraemia/)).toBeVisible();
    await page.goForward();
    await expect(page).toHaveURL(/\/content-outline/);
  }
  await press(page, 'Back');
  await expect(button(page, /^Hyponatraemia/)).toBeVisible();
});
