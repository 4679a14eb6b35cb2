/*
 * Follows the journal list through its filters, its search, a failing server and a lost
 * connection, up to the hub or page that an entry opens. The browser tests use the ordinary
 * fixtures, and the last one runs in the desktop shell, where a journal can be downloaded and the
 * service stopped for good. The filters are reached by their place on the page, so pick depends on
 * publisher coming before specialty.
 */
import type { Page } from '@playwright/test';
import { signInOnDesktop, test as onDesktop } from './support/desktop-shell.ts';
import { button, front, press } from './support/front-page.ts';
import { expect, goWrong, loseConnection, openInApp, signIn, test, workAgain } from './support/journey.ts';

const publisherFilter = 0;
const specialtyFilter = 1;

/**
 * Takes the first entry that contains the name, then waits until the popover is gone, since it
 * would lie over whatever is clicked next.
 */
async function pick(page: Page, filter: number, name: string): Promise<void> {
  await front(page).locator('ion-select').nth(filter).click();
  await page.locator('ion-select-popover ion-item', { hasText: name }).first().click();
  await expect(page.locator('ion-popover')).toHaveCount(0);
}

test('journals are found by publisher, specialty and words, and open their hub', async ({ page }) => {
  await page.goto('/journals');
  await expect(button(page, /^Annals of Cardiology/)).toBeVisible();
  await pick(page, specialtyFilter, 'Cardiology');
  await pick(page, publisherFilter, 'Northlight');
  // Another publisher begins with all its specialties.
  await expect(front(page).locator('ion-select').nth(specialtyFilter)).toContainText('All specialties');
  await expect(button(page, /^Annals of/)).toHaveCount(0);
  await front(page).getByRole('searchbox').fill('cardiology');
  await expect(button(page, /Northlight · /)).toHaveCount(1);
  // Read before the entry is pressed, because the hub replaces the list in front.
  const title = await button(page, /Northlight · /)
    .locator('b')
    .innerText();
  await press(page, /Northlight · /);
  await expect(page).toHaveURL(/\/bookhub\?bookId=\w+&bookTitle=.+&bookType=\w+/);
  await expect(front(page).getByRole('heading', { name: title })).toBeVisible();
  await press(page, 'Back');
  await expect(front(page).getByRole('searchbox')).toHaveValue('cardiology');
});

test('journals that could not be loaded come when the server is back', async ({ page, context }) => {
  await goWrong(page, /\/app\/journal\//, 'status=503');
  await page.goto('/journals');
  await expect(page.getByRole('alert')).toContainText('Could not load journals');
  // The fault is lifted before the connection is cut, so that from here on nothing but the
  // connection keeps the journals away.
  await workAgain(page, /\/app\/journal\//);
  await loseConnection(page);
  await expect(page.getByText('هیچ ژورنال دانلودشده‌ای')).toBeVisible();
  await context.setOffline(false);
  // Nothing is pressed: being online again is enough for the list to load.
  await expect(button(page, /^Annals of Cardiology/)).toBeVisible();
});

test('a drug book among them leads to its own page, and back to the list', async ({ page, phone }) => {
  await signIn(page, phone);
  const result = [{ id: 'm1', title: 'Micromedex', type: 'journal', folderName: 'micromedex' }];
  await page.route('**/app/journal/library?*', (route) => route.fulfill({ json: { result } }));
  // Starts at home and goes on to the journals inside the app, so the list is reached without a
  // fresh load of the page.
  await page.goto('/home');
  await expect(button(page, /^Books — /)).toBeVisible();
  await openInApp(page, '/journals');
  await press(page, /^Micromedex/);
  // The entry has the type journal like the others, yet it does not lead to /bookhub; its
  // folderName goes along in the address.
  await expect(page).toHaveURL('/pharmasuite/micromedex?bookId=m1&bookTitle=Micromedex&folderName=micromedex');
  await press(page, /^(Back|بازگشت)$/);
  await expect(page).toHaveURL('/journals');
});

onDesktop('a chosen publisher stays in sight when only downloaded journals are left', async ({ service, openShell }) => {
  onDesktop.slow();
  const shell = await openShell();
  const { page } = shell;
  await signInOnDesktop(page);
  // The shell's routes stand behind a #, so the path is put there and not directly after the
  // origin.
  await page.goto(`${new URL(page.url()).origin}/#/journals`);
  await press(page, /^Annals of Cardiology/);
  await press(page, 'Offline');
  await press(page, 'Download');
  // The contents being there shows that the download can be used; only then does the test go back
  // and later stop the service.
  await expect(front(page).locator('app-hub-contents').getByRole('button').first()).toBeVisible();
  await press(page, 'Back');
  // The downloaded journal belongs to another publisher, so this choice leaves nothing to show
  // once the service is gone.
  await pick(page, publisherFilter, 'Northlight');

  await service.stop();
  await front(page).getByRole('searchbox').fill('cardiology');
  await press(page, 'تلاش مجدد');
  await expect(page.getByText('هیچ ژورنال دانلودشده‌ای')).toBeVisible();
  // The choice must still be readable although no journal of this publisher is left in the list.
  await expect(front(page).locator('ion-select').nth(publisherFilter)).toContainText('Northlight');
  await pick(page, publisherFilter, 'Alder & Finch');
  await expect(button(page, /^Annals of Cardiology Alder & Finch · Cardiology آماده آفلاین/)).toBeVisible();
  await shell.close();
});
