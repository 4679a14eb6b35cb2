/*
 * Plays through what readers reach from the top of the page: the theme switch, the user menu with
 * wallet, profile and sign-out, and the invitation sheet. Most tests sign in first and then bring
 * about a fault, such as a failing wallet, a lost connection or slow scripts, just before the
 * steps that have to cope with it. Buttons and rows are found by their visible names, so a changed
 * label breaks these tests.
 */
import type { Page } from '@playwright/test';
import { expect, goWrong, loseConnection, sentTo, signIn, test, workAgain } from './support/journey.ts';

const wallet = '/cursor/referralWallet';

const openMenu = (page: Page) => page.getByRole('button', { name: 'منوی کاربر' }).click();
const row = (page: Page, name: string) => page.getByRole('menuitem', { name });

test('the chosen theme stays after a reload', async ({ page }) => {
  await page.goto('/home');
  const theme = page.locator('html');
  const before = await theme.getAttribute('data-theme');
  await page.getByRole('button', { name: /حالت (شب|روز)/ }).click();
  // Waits until the switch has happened; read at once, the attribute could still hold the old
  // theme and the check after the reload would prove nothing.
  await expect(theme).not.toHaveAttribute('data-theme', before ?? '');
  const chosen = (await theme.getAttribute('data-theme')) ?? '';
  await page.reload();
  await expect(theme).toHaveAttribute('data-theme', chosen);
});

test('a wallet that cannot be read is not shown as empty, and is asked again', async ({ page, phone }) => {
  await signIn(page, phone);
  // Set before the page opens, so that even its first request for the wallet fails.
  await goWrong(page, `**${wallet}`, 'status=503');
  await page.goto('/home');
  await openMenu(page);
  // Dots stand where the amount would be; a zero would tell the reader that the wallet is empty.
  await expect(row(page, 'کیف پول')).toContainText('موجودی کیف پول: …');
  await row(page, 'کیف پول').click();
  await expect(page.getByRole('alert')).toBeVisible();
  // The page is not reloaded from here on, so the amount at the end has to come from asking again.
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
  // Set up before the click, and checked for exactly one entry: a missing request fails the test
  // as much as a repeated one.
  const told = sentTo(page, '/cursor/logout');
  await openMenu(page);
  await row(page, 'خروج').click();
  await expect(page.getByRole('link', { name: 'Login / Register' })).toBeVisible();
  expect(told).toHaveLength(1);
  // The spread copies all keys and values of the local storage, so the phone number is found
  // wherever it was kept.
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain(phone);
  // Shows that the sign-out does not merely hold in the memory of the running page.
  await page.reload();
  await expect(page.getByRole('link', { name: 'Login / Register' })).toBeVisible();
});

test('without a connection the wallet says so, and the first page opened since then still works', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/home');
  // Only now, with the home page loaded: the wallet and the profile are both opened for the first
  // time after this.
  await loseConnection(page);
  await openMenu(page);
  await row(page, 'کیف پول').click();
  await expect(page.getByRole('alert')).toContainText('اتصال اینترنت برقرار نیست');
  await page.getByRole('button', { name: 'بستن' }).click();
  await openMenu(page);
  await row(page, 'پروفایل').click();
  await expect(page.getByRole('heading', { name: 'پروفایل' })).toBeVisible();
  // An earlier page can stay in the document beneath the profile, with a button of the same name.
  // Playwright refuses to click when several match, so the last one is taken.
  await page.getByRole('button', { name: 'منوی کاربر' }).last().click();
  await row(page, 'خروج').click();
  await expect(page).toHaveURL('/login');
});

test("the browser's Back takes along what lies over the page", async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/profile');
  // Goes on by the link, so that the profile lies one step back within the running app. A single
  // Back must then both leave the home page and take the sheet with it.
  await page.getByRole('link', { name: 'Talvora Medical Home' }).click();
  await page.getByRole('button', { name: 'دعوت و کسب درآمد' }).click();
  const sheet = page.getByRole('heading', { name: 'از دعوت دوستان درآمد بگیرید' });
  await expect(sheet).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL('/profile');
  await expect(sheet).toBeHidden();
});

test('a menu that is slow to come opens once, however often it is tapped', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/home');
  const button = page.getByRole('button', { name: 'منوی کاربر' });
  // The page has to be ready before scripts are held up, or the delay would hit the page itself
  // and not the menu.
  await expect(button).toBeVisible();
  await page.route('**/*.js', async (route) => {
    await new Promise((done) => setTimeout(done, 1000));
    await route.continue();
  });
  // Sends the events straight to the button, without Playwright's checks whether it can be
  // clicked, so the three taps follow each other closely while scripts are still held back.
  for (let taps = 0; taps < 3; taps++) await button.dispatchEvent('click');
  await row(page, 'پروفایل').click();
  await expect(page).toHaveURL('/profile');
  await expect(page.getByRole('heading', { name: 'پروفایل' })).toBeVisible();
  // A menu opened by a later tap would still be left here after the first one closed.
  await expect(page.locator('ion-popover')).toHaveCount(0);
});
