/*
 * Opens a chapter with difficult markup and compares what is visibly rendered with what was
 * written, in the light theme, in the dark one and as printed. Text goes through readAsWritten,
 * pictures through isDrawnOnPaper, which judges the pixels of a screenshot. Printing is caught by
 * a replacement for window.print, and its HTML is laid out again in a second page. Replacement and
 * network route are set up before signing in, so they hold from the first page on.
 */
import type { Locator } from '@playwright/test';
import { themeKey } from '../src/app/core/settings/storage-keys.ts';
import { expect, holdAnswers, signIn, test } from './support/journey.ts';
import { readByEye } from './support/read-by-eye.ts';
import { article, openChapter } from './support/reader.ts';

async function readAsWritten(text: Locator): Promise<void> {
  const readings = await text.evaluate(readByEye);
  // Two empty lists would be equal, so a text in which little or nothing was found has to fail
  // here.
  expect(readings.length).toBeGreaterThan(15);
  expect(readings.map(({ read }) => read)).toEqual(readings.map(({ wanted }) => wanted));
}

/** Dark lines on light paper, whatever is around them. */
async function isDrawnOnPaper(picture: Locator): Promise<boolean> {
  // A screenshot shows the picture together with its background and any filter of the theme, which
  // the image file alone would not.
  const seen = (await picture.screenshot()).toString('base64');
  return picture.page().evaluate(async (png) => {
    const image = new Image();
    image.src = `data:image/png;base64,${png}`;
    await image.decode();
    const canvas = Object.assign(document.createElement('canvas'), { width: image.width, height: image.height });
    const brush = canvas.getContext('2d')!;
    brush.drawImage(image, 0, 0);
    // Pixels come as four bytes in the order red, green, blue, alpha. Green alone, at place 1 of
    // each four, serves as the measure of brightness.
    const greens = brush.getImageData(0, 0, image.width, image.height).data.filter((_, place) => place % 4 === 1);
    const share = (isSo: (green: number) => boolean) => greens.filter(isSo).length / greens.length;
    // Of 10,000 pixels, more than 5,000 must be light and more than 50 dark. Black lines on a dark
    // ground fail the first condition, a blank sheet the second.
    return share((green) => green > 200) > 0.5 && share((green) => green < 80) > 0.005;
  }, seen);
}

test('what the author wrote is what the eye reads, on a phone, at night and on paper', async ({ page, phone }) => {
  await page.addInitScript(() => {
    window.print = () => {
      // The result is kept on the top window because the call may come from a frame, whose own
      // variables the test would not see. The afterprint event then tells the page that printing
      // is over.
      (window.top as unknown as { printed: string }).printed = document.documentElement.outerHTML;
      dispatchEvent(new Event('afterprint'));
    };
  });
  const askedPublisher: string[] = [];
  await page.context().route('https://publisher.example/**', (route) => {
    askedPublisher.push(route.request().url());
    return route.fulfill({ body: '' });
  });
  await signIn(page, phone);
  await openChapter(page, 'Hard Markup', '3009');
  await expect(article(page)).toContainText('Start with 5 mg');
  await readAsWritten(article(page));

  await page.evaluate((key) => localStorage.setItem(key, 'dark'), themeKey);
  // The answers are held before the reload, so that the state without pictures lasts until letGo.
  const pictures = await holdAnswers(page, '**/loadBookImages');
  await page.reload();
  await expect(article(page)).toContainText('Start with 5 mg');
  await expect(page.locator('html')).toHaveAttribute('data-theme', 'dark');
  await readAsWritten(article(page));

  // Until the sign has come, its words stand in its place.
  const sentence = article(page).locator('p', { has: page.locator('#at-most') });
  await expect(sentence.locator('[data-words="≤"]')).toBeVisible();
  // The height limit shows that the words run along in the sentence and do not push it apart.
  expect((await sentence.boundingBox())!.height).toBeLessThan(70);
  await pictures.letGo();
  const curve = article(page).locator('#black-on-nothing');
  const drawings = [article(page).locator('#at-most'), curve, article(page).locator('svg').first()];
  for (const drawing of drawings) await expect.poll(() => isDrawnOnPaper(drawing)).toBe(true);
  await expect(article(page).locator('#red-cells')).toHaveJSProperty('naturalWidth', 620);
  // Checked before the first click on a picture, since that click is meant to open a page outside
  // the app.
  expect(askedPublisher).toEqual([]);
  // The wait for the new window starts together with the click, because a window that opened
  // earlier would be missed. This corner of the picture opens a window, while the spot clicked
  // next opens the viewer.
  const [outside] = await Promise.all([page.waitForEvent('popup'), curve.click({ position: { x: 20, y: 20 } })]);
  await outside.close();
  await curve.click({ position: { x: 200, y: 120 } });
  const enlarged = page.locator('app-image-viewer img');
  await expect.poll(() => isDrawnOnPaper(enlarged)).toBe(true);
  await page.locator('app-image-viewer').getByRole('button', { name: 'Close' }).click();
  await expect(enlarged).toBeHidden();

  await page.getByRole('button', { name: 'More tools' }).click();
  await page.getByRole('button', { name: 'Save as PDF' }).click();
  const printed = await page.waitForFunction(() => (window as unknown as { printed?: string }).printed);
  const paper = await page.context().newPage();
  // As wide as a sheet between its margins.
  await paper.setViewportSize({ width: 688, height: 971 });
  await paper.emulateMedia({ media: 'print' });
  await paper.setContent((await printed.jsonValue())!);
  await readAsWritten(paper.locator('.pdf-body'));
});
