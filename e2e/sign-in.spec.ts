/*
 * Walks through the ways into an account: a code sent to a phone, a user name with a password, the
 * choice between accounts and the completion of a profile. The helpers fill the form up to a known
 * point, and codeFor fetches the code that belongs to a number. Success is read from the address
 * and, where the account matters, from the user name in the stored session. Several tests set a
 * fault and lift it again to show that typed values and the intended destination survive.
 */
import type { Page } from '@playwright/test';
import { sessionKey } from '../src/app/core/settings/storage-keys.ts';
import { toPersianDigits } from '../src/app/core/text/persian-time.ts';
import { front, press } from './support/front-page.ts';
import { codeFor, expect, goWrong, ownDigits, sentTo, signIn, test, workAgain } from './support/journey.ts';

const confirmPin = '/cursor/confirmPin';
const password = 'talvora';

const codeField = (page: Page) => page.getByLabel('کد تأیید ۵ رقمی');
const button = (page: Page, name: string) => page.getByRole('button', { name });

async function askForCode(page: Page, phone: string): Promise<void> {
  await page.getByLabel('شماره موبایل').fill(phone);
  await button(page, 'دریافت کد تأیید').click();
  // Callers type through the keyboard without naming a field, so the helper returns only once the
  // code field has the focus.
  await expect(codeField(page)).toBeFocused();
}

async function signInByCode(page: Page, phone: string): Promise<void> {
  await askForCode(page, phone);
  // No button follows: the last digit is enough to send the code.
  await page.keyboard.type(await codeFor(page, phone));
}

async function giveUsername(page: Page, name: string): Promise<void> {
  // The form starts with the phone number, so the field for a name has to be chosen first. The
  // exact match keeps longer texts with the same words out.
  await page.getByText('نام کاربری', { exact: true }).click();
  await page.getByRole('textbox', { name: 'نام کاربری' }).fill(name);
}

/**
 * Gives undefined when no session is stored, so a comparison with a name then fails plainly.
 */
const sessionUser = (page: Page) =>
  page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? '{}').user?.username as string | undefined, sessionKey);

test('a pasted code signs in at once, and back does not return to the sign-in', async ({ page, context, phone }) => {
  const confirmed = sentTo(page, confirmPin);
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await page.goto('/books');
  await page.getByRole('link', { name: 'Login / Register' }).click();
  // Typed without its first digit. The request checked below must carry the whole number all the
  // same.
  await askForCode(page, phone.slice(1));
  const code = await codeFor(page, phone);
  // Wraps the digits as a message might: for 12345 the clipboard holds a Persian word, "12", a
  // dash and "345". The field has to keep the digits and drop the rest.
  await page.evaluate((text) => navigator.clipboard.writeText(text), `کد: ${code.slice(0, 2)} - ${code.slice(2)}`);
  await page.keyboard.press('ControlOrMeta+V');
  await expect(page).toHaveURL('/home');
  // Equality with an array of one means that pasting sent exactly one confirmation.
  expect(confirmed).toEqual([expect.objectContaining({ phone, pin: code })]);
  await page.goBack();
  // The page before the sign-in comes next in the history, so a signed-in reader does not meet the
  // form again.
  await expect(page).toHaveURL('/books');
});

test('a wrong code is cleared and can be typed again', async ({ page, phone }) => {
  await page.goto('/login');
  await askForCode(page, phone);
  const code = await codeFor(page, phone);
  // Makes sure the code is really wrong, even if the right one happens to be 11111.
  await page.keyboard.type(code === '11111' ? '22222' : '11111');
  await expect(page.getByText('کد تأیید اشتباه است.')).toBeVisible();
  await expect(codeField(page)).toHaveValue('');
  await expect(codeField(page)).toBeFocused();
  await page.keyboard.type(code);
  await expect(page).toHaveURL('/home');
});

test('a code can still be typed after a reload, in Persian digits too', async ({ page, phone }) => {
  await page.goto('/login');
  await askForCode(page, phone);
  await page.reload();
  await askForCode(page, phone);
  // The number is asked for a second time too soon, so no new code is sent. The field opens
  // nevertheless, and the code from before the reload is still accepted.
  await expect(page.getByText('لطفاً ۲ دقیقه صبر کنید و دوباره تلاش کنید.')).toBeVisible();
  // insertText puts in the whole text without single key presses, so the Persian digits must be
  // converted from the field's content.
  await page.keyboard.insertText(toPersianDigits(await codeFor(page, phone)));
  await expect(page).toHaveURL('/home');
});

test('a number with two accounts opens the chosen one with the same code', async ({ page }) => {
  const phone = `0914${ownDigits()}`;
  const confirmed = sentTo(page, confirmPin);
  await page.goto('/login');
  await signInByCode(page, phone);
  await expect(page.getByText('کد تأیید صحیح است')).toBeVisible();
  await button(page, `${phone}-2`).click();
  await expect(page).toHaveURL('/home');
  // The code is confirmed twice: once to learn that there are two accounts, once for the chosen
  // one. It must not be used up by the first.
  expect(confirmed).toHaveLength(2);
  expect(await sessionUser(page)).toBe(`${phone}-2`);
});

test('a user name leads to its password, and a forgotten one is replaced', async ({ page }) => {
  const name = `reader${ownDigits()}`;
  await page.goto('/login');
  await giveUsername(page, name);
  await button(page, 'فراموشی رمز عبور').click();
  await expect(page.getByText('رمز عبور جدید به موبایل و ایمیل شما ارسال شد.')).toBeVisible();
  const [message] = await (await page.request.get('/local/messages', { params: { to: name } })).json();

  await button(page, 'ادامه').click();
  const field = page.getByLabel('رمز عبور');
  await expect(field).toBeFocused();
  await page.keyboard.type(password);
  await page.keyboard.press('Enter');
  await expect(page.getByText('رمز عبور اشتباه است.')).toBeVisible();
  // The new password is the last word of the message. fill replaces the wrong one typed before.
  await field.fill(message.text.split(' ').at(-1));
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL('/home');
  expect(await sessionUser(page)).toBe(name);
});

test('a phone number may lead to a password, and a user name to a code', async ({ page }) => {
  await page.goto('/login');
  await giveUsername(page, `nopassword${ownDigits()}`);
  await button(page, 'ادامه').click();
  // A name without a password cannot go on by itself, so the form asks for a phone number instead.
  await expect(page.getByText('شماره موبایل معتبر وارد کنید (۱۰ تا ۱۵ رقم).')).toBeVisible();

  await page.getByLabel('شماره موبایل').fill(`0917${ownDigits()}`);
  await button(page, 'دریافت کد تأیید').click();
  // The button asks for a code, yet this number is met with the field for a password.
  await page.getByLabel('رمز عبور').fill(password);
  await button(page, 'ورود').click();
  await expect(page).toHaveURL('/home');
});

test('an incomplete profile leads to its page and back to where the user was going', async ({ page }) => {
  // The destination is set here once. It must survive the change of account, the form for the
  // profile and a failed save, and is expected at the very end.
  await page.goto('/whats-new?day=1');
  await signInByCode(page, `0913${ownDigits()}`);
  // The wrong account: somebody else's number.
  await button(page, 'خروج و ورود با حساب دیگر').click();
  await signInByCode(page, `0913${ownDigits()}`);
  await expect(page.getByLabel('نام خانوادگی')).toBeVisible();
  await page.getByLabel('نام', { exact: true }).fill('سارا');
  await page.getByLabel('نام خانوادگی').fill('احمدی');
  await page.getByRole('combobox', { name: 'تخصص' }).fill('داخلی');
  await page.getByRole('option', { name: 'داخلی' }).first().click();

  const save = '**/cursor/completeProfile';
  await goWrong(page, save, 'status=503');
  await button(page, 'ذخیره و ادامه').click();
  await expect(page.getByRole('alert')).toBeVisible();
  await workAgain(page, save);
  // The failed save must leave the form filled, so that pressing the button again is enough.
  await expect(page.getByLabel('نام خانوادگی')).toHaveValue('احمدی');
  await button(page, 'ذخیره و ادامه').click();
  await expect(page).toHaveURL('/whats-new?day=1');
});

// Each pair holds the address opened and the one expected after signing in. A page of the app is
// kept with all its parameters. Addresses of another host go to /home, including the one that
// begins with two slashes, which a browser reads as a host, and so does an unknown page.
for (const [asked, landed] of [
  ['/book-content?bookId=b1&contentId=c2&title=X', '/book-content?bookId=b1&contentId=c2&title=X'],
  ['/login?returnUrl=https://other.example', '/home'],
  ['/login?returnUrl=//other.example/books', '/home'],
  ['/login?returnUrl=/no/such/page', '/home'],
]) {
  test(`a guest who opens ${asked} lands on ${landed}`, async ({ page, phone }) => {
    await page.goto(asked);
    await signInByCode(page, phone);
    await expect(page).toHaveURL(landed);
  });
}

test('the sign-in says when the service does not answer, and keeps what was typed', async ({ page, phone }) => {
  await page.goto('/login');
  await goWrong(page, '**/cursor/*', 'cut');
  await page.getByLabel('شماره موبایل').fill(phone);
  await button(page, 'دریافت کد تأیید').click();
  await expect(page.getByText('اتصال به سرور برقرار نشد.')).toBeVisible();
  await workAgain(page, '**/cursor/*');
  // Pressed without filling in the number again, which shows that it was kept.
  await button(page, 'دریافت کد تأیید').click();
  await expect(codeField(page)).toBeFocused();
});

test('who is no longer known to the service signs in again and comes back to the book', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/home');
  await page.evaluate((key) => {
    const session = JSON.parse(localStorage.getItem(key) ?? '');
    // Replaces nothing but the token. The app still takes the user for signed in until the service
    // refuses, which is the state to be tested.
    localStorage.setItem(key, JSON.stringify({ ...session, user: { ...session.user, token: 'forgotten' } }));
  }, sessionKey);
  await page.goto('/books');
  const notice = page.getByRole('alertdialog');
  await expect(notice).toContainText('نشست شما پایان یافته است.');
  await notice.getByRole('button', { name: 'انصراف' }).click();
  // Declining the notice leaves the reader where they are. The book then says the same in its own
  // page, and from there the sign-in leads back to it.
  await press(page, 'Procedures, One at a Time');
  await expect(front(page).getByText('نشست شما پایان یافته است.')).toBeVisible();
  await press(page, 'ورود');
  await signInByCode(page, phone);
  await expect(page).toHaveURL(/\/bookhub/);
  await press(page, 'About this book');
});

test('the profile is for who is signed in', async ({ page, phone }) => {
  await page.goto('/home');
  await page.goto('/profile');
  await expect(page).toHaveURL('/login');
  await page.goBack();
  // The guarded page must not stay in the history, or Back would open it and lead to the sign-in
  // once more.
  await expect(page).toHaveURL('/home');

  await signIn(page, phone);
  await page.goto('/profile');
  await expect(page.locator('dl').getByText(phone).first()).toBeVisible();
  await page.locator('[id^=top-nav-user-menu]').click();
  await page.getByText('خروج').click();
  await expect(page).toHaveURL('/login');
});

test('whoever types another name on a slow line does not end up in the account before', async ({ page }) => {
  const [first, second] = [`reader${ownDigits()}`, `reader${ownDigits()}`];
  await page.goto('/login');
  await giveUsername(page, first);
  await button(page, 'ادامه').click();
  await page.getByLabel('رمز عبور').fill(password);
  // Delays the answer for the first name by eleven seconds, long enough for the notice about a
  // slow server to appear.
  await goWrong(page, '**/cursor/login', 'slow=11000');
  await button(page, 'ورود').click();
  await expect(page.getByText('سرور دیر پاسخ می‌دهد')).toBeVisible({ timeout: 15_000 });
  await workAgain(page, '**/cursor/login');
  await button(page, 'تغییر نام کاربری').click();
  await page.getByRole('textbox', { name: 'نام کاربری' }).fill(second);
  // Leaves time for the delayed answer while the second name stands in the field. If it were still
  // accepted, the address would change and the first account would be open.
  await page.waitForTimeout(4000);
  await expect(page).toHaveURL('/login');
  await button(page, 'ادامه').click();
  await page.getByLabel('رمز عبور').fill(password);
  await button(page, 'ورود').click();
  await expect(page).toHaveURL('/home');
  expect(await sessionUser(page)).toBe(second);
});
