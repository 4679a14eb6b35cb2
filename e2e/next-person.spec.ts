/*
 * Checks what is left of a person's pages once the session ends, whether by the server, by signing
 * out or in another window. The tests first leave a trace that can be recognised, such as an age
 * of 78 or a marked passage. Then the same phone number or another one signs in, and the trace is
 * looked for. Where both are tried, the same person comes first and the other follows on the pages
 * left by them.
 */
import type { Page } from '@playwright/test';
import { sessionKey } from '../src/app/core/settings/storage-keys.ts';
import { front, press } from './support/front-page.ts';
import { codeFor, expect, ownDigits, signIn, test } from './support/journey.ts';
import { article, openChapter, selectWords } from './support/reader.ts';

const age = (page: Page) => front(page).getByRole('spinbutton', { name: 'Age in years' });
const marks = (page: Page) => page.locator('mark');

async function readAndMark(page: Page): Promise<void> {
  await openChapter(page, 'Handbook of the Medical Ward', '3003');
  await selectWords(page, 'mostly silent');
  await page.getByRole('button', { name: 'سبز', exact: true }).click();
  await expect(marks(page)).toHaveCount(1);
}

/** What a patient's doctor would type. */
async function answerPathway(page: Page): Promise<void> {
  const found = await page.request.get('/app/book/search', { params: { query: 'UpToDate Pathways' } });
  const [{ id: bookId, type: bookType }] = ((await found.json()) as { result: { id: string; type: string }[] }).result;
  await page.goto(`/pathway-viewer?${new URLSearchParams({ bookId, bookType, contentId: '7001', title: 'Pathway' })}`);
  await press(page, 'Start Pathway');
  await expect(front(page).getByLabel('None of these').first()).toBeVisible();
  // `all` takes the boxes that are there at that moment and does not wait, so the first one has to
  // be visible beforehand.
  for (const none of await front(page).getByLabel('None of these').all()) await none.check();
  await press(page, 'Next');
  await press(page, 'No');
  await age(page).fill('78');
}

async function signInByCode(page: Page, phone: string): Promise<void> {
  await front(page).getByLabel('شماره موبایل').fill(phone);
  await front(page).getByRole('button', { name: 'دریافت کد تأیید' }).click();
  // The code is typed to whatever has the focus, so typing before the field has it would lose
  // digits.
  await expect(front(page).getByLabel('کد تأیید ۵ رقمی')).toBeFocused();
  await page.keyboard.type(await codeFor(page, phone));
}

/** The server ends the session, and the next call hears of it. */
async function endSession(page: Page): Promise<void> {
  // The token is read from the stored session, which stays in the browser, so the page still takes
  // itself for signed in until a call is refused.
  const token = await page.evaluate((key) => JSON.parse(localStorage.getItem(key)!).user.token as string, sessionKey);
  await page.request.post('/cursor/logout', { data: { token } });
}

test('a session that ended keeps its pages for the same person, and for nobody else', async ({ page, phone }) => {
  await signIn(page, phone);
  await answerPathway(page);
  for (const who of [phone, `0912${ownDigits()}`]) {
    const isSame = who === phone;
    await endSession(page);
    // Opening support sends the call that meets the ended session, and the dialog then leads to
    // the login.
    await front(page).getByRole('button', { name: 'منوی کاربر' }).click();
    await page.getByRole('menuitem', { name: 'پشتیبانی' }).click();
    await page.getByRole('alertdialog').getByRole('button', { name: 'ورود' }).click();
    await expect(page).toHaveURL(/login/);
    await expect(page.getByRole('spinbutton')).toHaveCount(0);
    await signInByCode(page, who);
    await expect(page).toHaveURL('/support');
    await page.goBack();
    // For the next one, nothing lies below but what the browser remembers.
    if (!isSame) await page.goBack();
    await expect(page).toHaveURL(/pathway-viewer/);
    // 78 was typed in `answerPathway`; the same person finds it, and another finds the pathway not
    // yet started.
    if (isSame) await expect(age(page)).toHaveValue('78');
    else await expect(front(page).getByRole('button', { name: 'Start Pathway' })).toBeVisible();
  }
  await expect(page.getByRole('spinbutton')).toHaveCount(0);
});

test('a calculator leaves nothing behind, and comes back to its person without a result', async ({ page, phone }) => {
  const calculator = page.frameLocator('ion-router-outlet iframe');
  const start = front(page).getByRole('button', { name: 'Start again' });
  await signIn(page, phone);
  await page.goto('/content-viewer?contentId=8004');
  for (const [name, value] of Object.entries({ age: '80', creatinine: '1', weight: '60' }))
    await calculator.locator(`[name=${name}]`).fill(value);
  // For these inputs the Cockcroft-Gault formula gives (140 - 80) × 60 / (72 × 1) = 50.
  await expect(calculator.locator('#result')).toHaveText('50 mL/min');
  for (const who of [phone, `0912${ownDigits()}`]) {
    // As when signing out in another window.
    await page.evaluate((key) => {
      localStorage.removeItem(key);
      // Browsers send `storage` to the other windows but not to the one that made the change, so
      // it is dispatched by hand.
      dispatchEvent(new StorageEvent('storage', { key }));
    }, sessionKey);
    await expect(page).toHaveURL(/login\?returnUrl/);
    // A page can be saved with all that is hidden in it.
    const browser = await page.context().newCDPSession(page);
    const { data } = await browser.send('Page.captureSnapshot');
    // This shows that the snapshot holds the login page; without it, the missing result could come
    // from an empty snapshot.
    expect(data).toContain('login-phone');
    expect(data.includes('mL/min')).toBe(false);
    await signInByCode(page, who);
    await expect(page).toHaveURL(/content-viewer/);
    if (who === phone) await start.click();
    await expect(calculator.locator('[name=age]')).toHaveValue('');
    // Leaves a value for the next round, so that the other person's empty field proves something.
    await calculator.locator('[name=age]').fill('80');
  }
});

test('who signs out leaves no page to a guest or to the next one', async ({ page, phone }) => {
  await signIn(page, phone);
  await readAndMark(page);
  await front(page).getByRole('button', { name: 'منوی کاربر' }).click();
  await page.getByRole('menuitem', { name: 'پروفایل' }).click();
  await expect(page).toHaveURL('/profile');
  await front(page).getByRole('button', { name: 'منوی کاربر' }).click();
  await page.getByRole('menuitem', { name: 'خروج' }).click();
  await expect(page).toHaveURL('/login');
  await expect(marks(page)).toHaveCount(0);
  await page.goBack();
  await expect(page).toHaveURL(/login\?returnUrl/);
  await signInByCode(page, `0912${ownDigits()}`);
  // The text shows that the chapter has loaded, so the absence of marks is not that of an empty
  // page.
  await expect(article(page)).toContainText('mostly silent');
  await expect(marks(page)).toHaveCount(0);
});

test('signing out in one window empties the others, until the same person signs in again', async ({ page, phone }) => {
  await signIn(page, phone);
  await answerPathway(page);
  // A second page of the same context shares its storage, so here the browser itself sends the
  // event.
  const other = await page.context().newPage();
  await other.goto('/home');
  await other.getByRole('button', { name: 'منوی کاربر' }).click();
  await other.getByRole('menuitem', { name: 'خروج' }).click();
  await expect(page).toHaveURL(/login\?returnUrl/);
  // A CSS locator also finds hidden fields, which `getByRole` leaves out.
  await expect(page.locator('input[type=number]')).toHaveCount(0);
  await signIn(other, phone);
  await expect(page).toHaveURL(/pathway-viewer/);
  await expect(age(page)).toHaveValue('78');
});

test('a page that is on its way as its person leaves does not come after them', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/home');
  await expect(front(page).getByRole('button', { name: 'منوی کاربر' })).toBeVisible();
  await page.evaluate((key) => {
    const open = (address: string) => {
      history.pushState(null, '', address);
      dispatchEvent(new PopStateEvent('popstate', { state: null }));
    };
    // Each page is caught as it is added to the outlet: the library leads on to the journals, and
    // the journals hub to the end of the session, while that page is still arriving. Disconnecting
    // first keeps this from running twice.
    new MutationObserver((_, watch) => {
      const { localName } = document.querySelector('ion-router-outlet')!.lastElementChild!;
      if (localName === 'app-books-library') return open('/journals');
      if (localName !== 'app-journals-hub') return;
      watch.disconnect();
      // As when signing out in another window.
      localStorage.removeItem(key);
      dispatchEvent(new StorageEvent('storage', { key }));
    }).observe(document.querySelector('ion-router-outlet')!, { childList: true });
    open('/books');
  }, sessionKey);
  await expect(front(page).getByRole('link', { name: 'Login / Register' })).toBeVisible();
  await expect(page.locator('ion-router-outlet > .ion-page')).toHaveCount(1);
});
