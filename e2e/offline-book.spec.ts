/*
 * Takes one book through the desktop shell in two halves: sign-in and download while the service
 * runs, then everything else after `service.stop()`. From there on, opening an entry of the
 * contents, searching, showing a figure, making a PDF and going back have to work from what was
 * saved. The steps share one page, so each begins on the screen that the one before left.
 */
import { signInOnDesktop, test } from './support/desktop-shell.ts';
import { button, front, press } from './support/front-page.ts';
import { expect } from './support/journey.ts';

declare const talvoraDownload: Record<string, (...values: any[]) => any>;

test('a book downloaded from its hub opens there by itself, and can be read, searched and printed without the server', async ({
  service,
  openShell,
}) => {
  test.slow();
  const shell = await openShell();
  const { page } = shell;
  await signInOnDesktop(page);
  await press(page, /^Books — /);
  await front(page).getByRole('searchbox').fill('procedures');
  // A tap on the list before would come to nothing.
  await expect(front(page).getByRole('button', { name: 'Cardiology in Questions', exact: true })).toHaveCount(0);
  await press(page, 'Procedures, One at a Time');
  await press(page, 'Offline');
  await press(page, 'Download');
  const contents = front(page).locator('app-hub-contents');
  await expect(contents.getByRole('button').first()).toBeVisible();

  await service.stop();
  await contents.getByRole('button').first().click();
  await expect(contents.getByRole('button').nth(1)).toBeVisible();
  await front(page).getByRole('searchbox').fill('knee');
  await page.keyboard.press('Enter');
  await press(page, /^باز کردن: /);
  await expect(front(page).getByRole('article').first()).toContainText(/knee/i);
  const figure = page.locator('img#knee-approach');
  await figure.scrollIntoViewIfNeeded();
  // `naturalWidth` is 0 for an image that is still loading or broken, so a value above 0 shows
  // that the picture itself arrived and not only its tag.
  await expect.poll(() => figure.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
  const { file } = await page.evaluate(() =>
    talvoraDownload.generatePdfFromHtml({ html: '<h1>زانو</h1><p>Knee</p>', title: 'Knee' }),
  );
  // The file comes back as base64, and its first five bytes are the signature of a PDF.
  expect(Buffer.from(file, 'base64').subarray(0, 5).toString()).toBe('%PDF-');

  await press(page, /^(Back|بازگشت)$/);
  await press(page, 'Back');
  await press(page, 'Back');
  await expect(button(page, 'Procedures, One at a Time')).toBeVisible();
  expect(await shell.close()).toBe(0);
});
