import type { Page } from '@playwright/test';
import { expect, goWrong, sentTo, signIn, test, workAgain } from './support/journey.ts';

const wallet = '/cursor/referralWallet';

const openMenu = (page: Page) => page.getByRole('button', { name: 'منوی کاربر' }).click();
const row = (page: Page, name: string) => page.getByRole('menuitem', { name });

test('the chosen theme stays after a reload', async ({ page }) => {
  await page.goto('/home');
  const theme = page.locator('html');
  const before = await theme.getAttribute('data-theme');
  await page.getByRole('button', { name: /حالت (شب|روز)/ }).click();
  await expect(theme).not.toHaveAttribute('data-theme', before ?? '');
  const chosen = (await theme.getAttribute('data-theme')) ?? '';
  await page.reload();
  await expect(theme).toHaveAttribute('data-theme', chosen);
});

test('a wallet that cannot be read is not shown as empty, and is asked again', async ({ page, phone }) => {
  await signIn(page, phone);
  await goWrong(page, `**${wallet}`, 'status=503');
  await page.goto('/home');
  await openMenu(page);
  await expect(row(page, 'کیف پول')).toContainText('موجودی کیف پول: …');
  await row(page, 'کیف پول').click();
  await expect(page.getByRole('alert')).toBeVisible();
  await workAgain(page, `**${wallet}`);
  await page.getByRole('button', { name: 'کیف پول من' }).click();
  await expect(page.getByRole('heading', { name: 'تراکنش‌ها' })).toBeVisible();
  await page.getByRole('button', { name: 'بستن' }).click();
  await openMenu(page);
  await expect(row(page, 'کیف پول')).toContainText('۷۰٬۰۰۰ تومان');
});

test('who signs out leaves nothing for the next one', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/home');
  const told = sentTo(page, '/cursor/logout');
  await openMenu(page);
  await row(page, 'خروج').click();
  await expect(page.getByRole('link', { name: 'Login / Register' })).toBeVisible();
  expect(told).toHaveLength(1);
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain(phone);
  await page.reload();
  await expect(page.getByRole('link', { name: 'Login / Register' })).toBeVisible();
});
