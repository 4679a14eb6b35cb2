/*
 * Plays the support chat from both sides: a user in the test's own page and, where staff are
 * needed, a second browser context with its own storage. Small helpers sign in, write and open
 * menus, and the tests check what the other side or a second window then shows. Lost, refused and
 * late answers are made by routes on the message calls, which have to be in place before the click
 * that sends. Drafts, bubbles and the microphone are checked after each such disturbance.
 */
import type { Browser, Locator, Page } from '@playwright/test';
import { sessionKey } from '../src/app/core/settings/storage-keys.ts';
import { expect, holdAnswers, ownDigits, sentTo, signIn, test, toastSays, workAgain } from './support/journey.ts';
import { microphoneState, plugInMicrophone } from './support/microphone.ts';

/**
 * The pattern must match the whole address, so reads with a query such as `?threadId=` pass by it.
 * workAgain has to be given this same pattern to take the routes off again.
 */
const messages = '**/api/support/messages';
/**
 * The name is matched as a part, so this also finds the field 'ویرایش پیام…' while a message is
 * being edited.
 */
const box = (page: Page) => page.getByRole('textbox', { name: 'پیام…' });
/**
 * Without `exact`, 'ارسال' would also find 'توقف و ارسال ویس'.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const bubbles = (page: Page) => page.locator('app-support-bubble');
const bubble = (page: Page, text: string) => bubbles(page).filter({ hasText: text });

async function open(page: Page, who: string): Promise<void> {
  await signIn(page, who);
  await page.goto('/support');
}

/**
 * The text must be new to the thread: with two bubbles that contain it, the last check fails for
 * ambiguity.
 */
async function write(page: Page, text: string): Promise<void> {
  await box(page).fill(text);
  await button(page, 'ارسال').click();
  await expect(bubble(page, text)).toBeVisible();
}

async function choose(page: Page, message: Locator, entry: string): Promise<void> {
  await message.getByRole('button', { name: 'گزینه‌های پیام' }).click();
  await page.getByRole('menuitem', { name: entry, exact: true }).click();
}

/**
 * Reads go on to other handlers by `fallback`; a POST gets the header that tells the local service
 * which fault to play.
 */
const goWrongOnSending = (page: Page, fault: string) =>
  page.route(messages, (route, request) =>
    request.method() === 'POST'
      ? route.continue({ headers: { ...request.headers(), 'x-talvora-fault': fault } })
      : route.fallback(),
  );

/**
 * A context of its own keeps the staff's session apart from the user's, which lies in
 * localStorage. The fixtures of journey.ts prepare only the test's `page`, so toastSays finds no
 * list of toasts here. The caller closes the context.
 */
async function staffPage(browser: Browser): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 1100, height: 800 } });
  const page = await context.newPage();
  await plugInMicrophone(page);
  await open(page, `0915${ownDigits()}`);
  return page;
}

/** People are found by their number: names repeat. */
async function openThread(page: Page, phone: string): Promise<void> {
  await page.getByRole('searchbox').fill(phone);
  await page.locator('app-support-inbox li').filter({ hasText: phone }).locator('.row').click();
  await expect(box(page)).toBeVisible();
}

test('a user and the staff write, speak, show, answer, correct and delete, and each sees it', async ({
  page,
  phone,
  browser,
}) => {
  await plugInMicrophone(page);
  await open(page, phone);
  await write(page, 'شکل‌های فصل ۱۲ باز نمی‌شوند');
  await expect(bubbles(page).getByRole('img', { name: 'ارسال شده' })).toBeVisible();

  const staff = await staffPage(browser);
  await openThread(staff, phone);
  await choose(staff, bubble(staff, 'فصل ۱۲'), 'پاسخ');
  await write(staff, 'روی چند درصد می‌ایستد؟');
  // The answer quotes the message it belongs to. From here on 'فصل ۱۲' therefore stands in two
  // bubbles, which is why the deletion below takes the first.
  await expect(bubble(page, 'روی چند درصد')).toContainText('شکل‌های فصل ۱۲');
  await expect(page.getByText('پیام جدید از پشتیبان')).toHaveCount(1);

  const png = await page.screenshot();
  // The wait for the file chooser begins together with the click; begun after it, the event could
  // already be over.
  const [picker] = await Promise.all([page.waitForEvent('filechooser'), button(page, 'پیوست تصویر').click()]);
  await picker.setFiles({ name: 'screen.png', mimeType: 'image/png', buffer: png });
  const photo = bubbles(staff).getByRole('button', { name: 'بزرگ‌نمایش تصویر' });
  await expect(photo).toBeVisible();
  await photo.click();
  // It fits the window at first, and grows to its own size.
  const viewer = staff.locator('app-image-viewer');
  // Two digits before the sign mean less than full size: '48%' matches, while '100%' does not, as
  // there is no word boundary inside the number.
  await expect(viewer.getByText(/\b\d\d%/)).toBeVisible();
  await viewer.locator('img').dblclick();
  await expect(viewer.getByText('100%')).toBeVisible();
  await staff.keyboard.press('Escape');
  await expect(staff.locator('app-image-viewer')).toBeHidden();

  await button(staff, 'ضبط ویس').click();
  // A recording stopped at 0:00 might hold nothing to play, so the timer has to move first.
  await expect(staff.getByRole('timer')).not.toHaveText('0:00');
  await button(staff, 'توقف و ارسال ویس').click();
  await expect(bubbles(page).locator('audio')).toBeVisible();
  const isPlayable = (audio: HTMLAudioElement) => audio.readyState > 0;
  // Above 0 the browser has read at least the length and format of the recording, so it is more
  // than an empty player.
  await expect.poll(() => bubbles(page).locator('audio').evaluate(isPlayable)).toBe(true);
  await expect.poll(() => microphoneState(staff)).toBe('ended');

  // This draft is left lying while another message is edited, and must be back in the box
  // afterwards.
  await box(staff).fill('نیمه‌کاره');
  await choose(staff, bubble(staff, 'روی چند درصد'), 'ویرایش');
  await staff.getByRole('textbox', { name: 'ویرایش پیام…' }).fill('روی چند مگابایت می‌ایستد؟');
  await button(staff, 'تأیید ویرایش').click();
  await expect(bubble(staff, 'چند مگابایت')).toContainText('ویرایش‌شده');
  await expect(box(staff)).toHaveValue('نیمه‌کاره');
  await choose(page, bubble(page, 'فصل ۱۲').first(), 'حذف');
  await page.locator('ion-alert').getByRole('button', { name: 'حذف' }).click();
  await expect(bubble(page, 'این پیام حذف شد')).toBeVisible();

  // Deleting the quoted message must leave the answer to it in place, with its edited text.
  await expect(bubble(page, 'چند مگابایت')).toContainText('ویرایش‌شده');
  await expect(bubbles(page).getByRole('img', { name: 'دیده شده' }).last()).toBeVisible();
  await expect(bubble(staff, 'این پیام حذف شد')).toBeVisible();
  await staff.context().close();
});

test('staff never see or send one person’s words in the thread of another', async ({ page, browser }) => {
  const [one, other] = [`0912${ownDigits()}`, `0912${ownDigits()}`];
  for (const [who, text] of [
    [one, 'راز نفر اول'],
    [other, 'پرسش نفر دوم'],
  ]) {
    await open(page, who);
    await write(page, text);
  }
  const staff = await staffPage(browser);
  await openThread(staff, one);
  await expect(bubble(staff, 'راز نفر اول')).toBeVisible();
  // A draft left unsent on purpose: it must not show in the other thread, and must be back when
  // this one is opened again.
  await box(staff).fill('فقط برای نفر اول');
  await button(staff, 'ضبط ویس').or(button(staff, 'ارسال')).waitFor();
  await button(staff, 'بازگشت به لیست گفتگوها').click();

  // The order matters here. The answer for the first thread is held until `asked` says that the
  // service gave it; then holding ends, so that the second thread loads as usual. letGo brings the
  // old answer while the second thread is open and gives the app half a second to misplace it, so
  // the count of 0 below is a real check.
  const late = await holdAnswers(staff, /support\/messages\?threadId/);
  await openThread(staff, one);
  await late.asked;
  await late.holdNoMore();
  await button(staff, 'بازگشت به لیست گفتگوها').click();
  await openThread(staff, other);
  await expect(box(staff)).toHaveValue('');
  await late.letGo();
  await expect(bubble(staff, 'پرسش نفر دوم')).toBeVisible();
  await expect(bubble(staff, 'راز نفر اول')).toHaveCount(0);

  await button(staff, 'ضبط ویس').click();
  await expect(staff.getByRole('timer')).toBeVisible();
  // The browser's own way back ends the thread, not the page.
  await staff.goBack();
  await expect(staff.getByRole('searchbox')).toBeVisible();
  await expect.poll(() => microphoneState(staff)).toBe('ended');
  await openThread(staff, one);
  await expect(box(staff)).toHaveValue('فقط برای نفر اول');
  await expect(bubble(staff, 'راز نفر اول')).toBeVisible();
  await expect(bubble(staff, 'پرسش نفر دوم')).toHaveCount(0);
  await staff.context().close();
});

test('a message whose answer got lost is not sent twice, and what was not sent stays', async ({ page, phone }) => {
  await open(page, phone);
  await write(page, 'اول');
  const menu = page.getByRole('menu');
  for (const close of [
    () => page.mouse.click(5, 300),
    () => page.keyboard.press('Escape'),
    // The browser's way back closes the menu and not the page.
    () => page.goBack(),
  ]) {
    // Each round opens the menu anew, so the one before must have closed it completely.
    await bubble(page, 'اول').getByRole('button', { name: 'گزینه‌های پیام' }).click();
    await expect(menu).toBeVisible();
    await close();
    await expect(menu).toHaveCount(0);
  }
  await goWrongOnSending(page, 'cut');
  await box(page).fill('دوم');
  await button(page, 'ارسال').click();
  // Though the answer was cut off, the message has to count as sent: one bubble, an empty box and
  // no toast.
  await expect(bubble(page, 'دوم')).toHaveCount(1);
  await expect(box(page)).toHaveValue('');
  await expect(page.locator('ion-toast')).toHaveCount(0);

  await workAgain(page, messages);
  await goWrongOnSending(page, 'status=503');
  await box(page).fill('سوم');
  await button(page, 'ارسال').click();
  await toastSays(page, 'Service unavailable');
  await workAgain(page, messages);
  // The draft must outlive the page, not just the failed call. The fault is lifted before this, so
  // the next click can succeed.
  await page.reload();
  await expect(box(page)).toHaveValue('سوم');
  await button(page, 'ارسال').click();
  await expect(bubble(page, 'سوم')).toHaveCount(1);
  // One bubble each for 'اول', 'دوم' and 'سوم'; a message sent twice would make four.
  await expect(bubbles(page)).toHaveCount(3);

  // A second window sends nothing that the service is still at work on.
  let letThrough = () => {};
  const isDue = new Promise<void>((resolve) => (letThrough = resolve));
  // This route belongs to the first window alone. A POST from the second would go straight through
  // and show up in `posted`.
  await page.route(messages, (route, request) =>
    request.method() === 'POST' ? isDue.then(() => route.continue()) : route.fallback(),
  );
  await box(page).fill('5');
  await button(page, 'ارسال').click();
  const other = await page.context().newPage();
  const posted = sentTo(other, '/api/support/messages');
  await other.goto('/support');
  // Both windows share one localStorage, so the unsettled draft appears here too.
  await expect(box(other)).toHaveValue('5');
  await Promise.all([other.waitForResponse(/support\/messages/), button(other, 'ارسال').click()]);
  // The new text begins with the one still under way. When the answer for '5' comes, the app must
  // neither empty the box nor cut the '5' off '50 mg'.
  await box(page).fill('50 mg');
  letThrough();
  await expect(bubbles(other)).toHaveCount(4);
  await expect(bubbles(page)).toHaveCount(4);
  await expect(box(page)).toHaveValue('50 mg');
  // `posted` fills as requests happen, so it is looked at last, after both windows show the fourth
  // message.
  expect(posted).toEqual([]);
});

test('a second click starts no recording, and who waits for a lost answer is told so and types on', async ({ page, phone }) => {
  await plugInMicrophone(page);
  await open(page, phone);
  await box(page).fill('وقت بخیر');
  await button(page, 'ارسال').dblclick({ delay: 40 });
  await expect(bubbles(page)).toHaveCount(1);
  // A count of 0 would be true at once, so a recording first gets the time to appear.
  await page.waitForTimeout(600);
  await expect(page.getByRole('timer')).toHaveCount(0);
  await expect(button(page, 'ضبط ویس')).toBeEnabled();

  // The line is lost on the way, and nobody knows whether the service has the message.
  await page.route(messages, (route, request) => (request.method() === 'POST' ? route.abort() : route.fallback()));
  await box(page).fill('فصل ۱۲ باز نمی‌شود');
  await button(page, 'ارسال').click();
  await toastSays(page, 'خطا در ارتباط با سرور');
  await button(page, 'ارسال').click();
  await expect(page.getByText('در حال بررسی اینکه پیام قبلی رسیده است یا نه…')).toBeVisible();
  await box(page).press('End');
  // Typed key by key, since `fill` would replace the text and hide whether the waiting box still
  // takes input.
  await box(page).pressSequentially(' یک سؤال دیگر');
  await expect(box(page)).toHaveValue('فصل ۱۲ باز نمی‌شود یک سؤال دیگر');
});

test('nothing of one person is left for the next, who signs in on the same device', async ({ page, phone }) => {
  await open(page, phone);
  await write(page, 'نتیجهٔ آزمایش من');
  await box(page).fill('هنوز می‌نویسم');
  // Collects refused calls from before the change of session on, so a call that the service turns
  // down for lack of a valid session fails the test at its end.
  const refused: string[] = [];
  page.on('response', (response) => response.status() >= 400 && refused.push(response.url()));
  // Fetched beside the page, because signIn would leave the chat and lose the state that this test
  // is about.
  const next = await (await page.request.get(`/local/session/0912${ownDigits()}`)).text();
  const changeSession = (session: string | null) =>
    // As when signing out or in within another window.
    page.evaluate(
      ([key, value]) => {
        if (value) localStorage.setItem(key!, value);
        else localStorage.removeItem(key!);
        // Browsers tell only the other windows of a change in storage, so this window has to be
        // told by hand.
        window.dispatchEvent(new StorageEvent('storage', { key }));
      },
      [sessionKey, session],
    );
  await changeSession(null);
  await expect(page.getByText('برای گفتگو با پشتیبانی ابتدا وارد حساب شوید.')).toBeVisible();
  await expect(bubbles(page)).toHaveCount(0);
  await page.waitForTimeout(5000);
  await changeSession(next);
  await expect(box(page)).toHaveValue('');
  await write(page, 'سلام، تازه آمده‌ام');
  await expect(bubbles(page)).toHaveCount(1);
  expect(refused).toEqual([]);
});

test('a thread of two thousand messages opens at its end and can be read to its beginning', async ({ page }) => {
  test.slow();
  // A fixed number instead of the journey's own, since the long thread belongs to this account.
  await open(page, '09127002000');
  await expect(bubble(page, '(2000)')).toBeInViewport();
  expect(await bubbles(page).count()).toBeLessThan(100);
  const list = page.locator('app-support-messages');
  await expect
    .poll(
      async () => {
        // Each round goes to the top again, where older messages are added, until the first one is
        // there. The brackets keep '(1)' from matching '(10)' or '(2000)'.
        await list.evaluate((element) => (element.scrollTop = 0));
        return bubble(page, '(1)').count();
      },
      { timeout: 240_000, intervals: [50] },
    )
    .toBe(1);
  await expect(bubble(page, '(1)')).toBeVisible();
  // Still a small part of two thousand: bubbles far from the reader must not pile up on the way.
  expect(await bubbles(page).count()).toBeLessThan(200);
  // What is written stands at the end, and so does the reader then.
  const text = `از اول خواندم ${ownDigits()}`;
  await write(page, text);
  await expect(bubble(page, text)).toBeInViewport();
  await expect(bubble(page, '(2000)')).toBeVisible();
});
