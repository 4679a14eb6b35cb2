/*
 * Watches the app start, from the first frame of the host page to the moment its own pages appear.
 * Scripts or answers are held back, delayed or broken before loading begins, so that each stage
 * can be seen by itself, and are then released. Recorded requests show what was asked for, in
 * which order and how often.
 */
import { themeKey } from '../src/app/core/settings/storage-keys.ts';
import { expect, goWrong, holdAnswers, sentTo, signIn, test, workAgain } from './support/journey.ts';
import { article, openChapter } from './support/reader.ts';

/**
 * Matches the script files by the beginning of their names, whatever follows the dash, so a new
 * build does not break the faults set on them.
 */
const appScripts = /\/(ground|main|part)-[\w-]+\.js$/;
const loading = 'در حال آماده‌سازی کتابخانه…';
const unreachable = 'اتصال به سرور برقرار نشد. اینترنت خود را بررسی کنید.';

test('the first start leads to the home page', async ({ page }) => {
  const calls: string[] = [];
  page.on('request', (request) => calls.push(new URL(request.url()).pathname));
  await page.goto('/');
  await expect(page).toHaveURL('/home');
  await expect(page).toHaveTitle('Talvora Medical Library');
  await expect(page.getByText(loading)).toBeHidden();
  expect(calls).not.toContain('/api/v1/version/check');
  // The page's own scripts are asked for before the app could name them.
  await expect.poll(() => calls).toContain('/api/__connectivity_probe__');
  // findIndex gives -1 when no such script was requested, which would pass as earlier. The next
  // line rules that out.
  expect(calls.findIndex((path) => path.startsWith('/part-'))).toBeLessThan(calls.indexOf('/api/__connectivity_probe__'));
  expect(calls.some((path) => path.startsWith('/part-'))).toBe(true);
});

test('a dark theme is there in the first frame', async ({ page }) => {
  await page.goto('/home');
  // Storage belongs to an origin, so a page of the app has to be open before the theme can be
  // written.
  await page.evaluate((key) => localStorage.setItem(key, 'dark'), themeKey);
  const late = await holdAnswers(page, /\/main-[\w-]+\.js$/);
  // Waits for the first bytes only. The load event cannot come while the main script is held back.
  // What is seen until letGo is thus the work of the host page alone.
  await page.reload({ waitUntil: 'commit' });
  const frame = page.locator('.boot');
  await expect(frame).toHaveCSS('background-color', 'rgb(14, 20, 18)');
  await late.letGo();
  await expect(frame).toBeHidden();
  await expect(page.locator('html')).toHaveAttribute('data-theme', 'dark');
});

test('the host page shows that it is loading while the service is slow', async ({ page }) => {
  const late = await holdAnswers(page, '**/pwa/app/config');
  await page.goto('/home', { waitUntil: 'commit' });
  await late.asked;
  await expect(page.getByText(loading)).toBeVisible();
  await late.letGo();
  await expect(page.getByText(loading)).toBeHidden();
});

test('the host page offers another try when the service takes long', async ({ page }) => {
  await goWrong(page, appScripts, 'slow=60000');
  await page.goto('/home', { waitUntil: 'commit' });
  await expect(page.getByText(loading)).toBeVisible();
  const retry = page.getByRole('button', { name: 'تلاش مجدد' });
  // The offer must not be there from the start; it comes with the end of an animation, which the
  // next step brings about at once.
  await expect(retry).toBeHidden();
  // Twelve seconds later.
  await page.evaluate(() =>
    document.getAnimations().forEach((one) => (one as CSSAnimation).animationName === 'late' && one.finish()),
  );
  // Lifted before the button is pressed, or the second try would wait for the same slow scripts.
  await workAgain(page, appScripts);
  await retry.click();
  await expect(page.locator('ion-router-outlet')).toBeVisible();
});

// Covers both ways of failing: a connection that breaks, and an answer that arrives but is an
// error.
for (const fault of ['cut', 'status=503']) {
  test(`the host page says what is wrong when the app does not arrive (${fault}), and tries again`, async ({ page }) => {
    await goWrong(page, appScripts, fault);
    await page.goto('/home');
    await expect(page.getByText(unreachable)).toBeVisible();
    await workAgain(page, appScripts);
    await page.getByRole('button', { name: 'تلاش مجدد' }).click();
    await expect(page.getByText(unreachable)).toBeHidden();
    await expect(page.locator('ion-router-outlet')).toBeVisible();
  });
}

test('who comes back to an article has it asked for before the app is there, and only once', async ({ page, phone }) => {
  await signIn(page, phone);
  await openChapter(page, 'Handbook of the Medical Ward', '3003');
  await expect(article(page)).toContainText('mostly silent');
  const app = await holdAnswers(page, /\/main-[\w-]+\.js$/);
  const calls = sentTo(page, `/pwa/book/loadContent/${phone}`);
  await page.reload({ waitUntil: 'commit' });
  // The main script is still held here, so this request must come from what runs before it.
  await expect.poll(() => calls).toHaveLength(1);
  await app.letGo();
  await expect(article(page)).toContainText('mostly silent');
  // Still one after the app has started: it has to use the answer already asked for and not fetch
  // the article again.
  expect(calls).toHaveLength(1);
});

test('a service in trouble keeps nobody from the app or from their session', async ({ page, phone }) => {
  await signIn(page, phone);
  await goWrong(page, /\/(pwa|cursor|api)\//, 'status=503');
  const resumed = sentTo(page, '/cursor/resumeSession');
  await page.goto('/profile');
  await expect(page.getByRole('definition').filter({ hasText: phone }).first()).toBeVisible();
  // The attempt to resume the session was made once and failed. The profile above is nevertheless
  // shown, so the failure neither signed the user out nor led to repeated attempts.
  expect(resumed).toHaveLength(1);
});
