/*
 * Takes a new phone number from sign-in through the profile form back to the address first asked
 * for, query included, and then to the home page, where the greeting waits. Support calls are
 * recorded from before the sign-in, so an early one fails the test.
 */
import { expect, ownDigits, signIn, test } from './support/journey.ts';

test('somebody new completes the profile, lands where they were going and is welcomed', async ({ page }) => {
  const supportCalls: string[] = [];
  page.on('request', (request) => request.url().includes('/api/support/') && supportCalls.push(request.url()));
  // The number is made here instead of coming from the `phone` fixture.
  await signIn(page, `0999${ownDigits()}`);
  await page.goto('/calculators?query=bmi');
  await expect(page).toHaveURL(/complete-profile/);
  await page.getByRole('textbox', { name: 'نام', exact: true }).fill('سارا');
  await page.getByRole('textbox', { name: 'نام خانوادگی' }).fill('نوری');
  await page.getByRole('combobox', { name: 'تخصص' }).fill('اورژانس');
  await page.getByText('طب اورژانس').click();
  await page.getByRole('button', { name: 'ذخیره و ادامه' }).click();
  await expect(page).toHaveURL('/calculators?query=bmi');

  // Support greets on the home page, not over the page that somebody came for.
  expect(supportCalls).toEqual([]);
  await page.goto('/home');
  await expect(page.getByText('پیام خوش‌آمد از پشتیبانی')).toBeVisible();
  await expect(page.getByRole('button', { name: /ارتباط با پشتیبانی/ })).toContainText('1');
});
