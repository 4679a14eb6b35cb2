/*
 * Downloads the package of one reference in the desktop shell and then uses it with the service
 * stopped. While the service runs, the test fetches the book record, opens the hub with it,
 * downloads and visits one topic. After the stop, the same topic has to survive a reload and still
 * give its outline, a graphic, an abstract and, in a frame, a calculator.
 */
import { uptodateBookId } from '../src/app/core/settings/fixed-ids.ts';
import { signInOnDesktop, test } from './support/desktop-shell.ts';
import { front, press } from './support/front-page.ts';
import { expect, toastSays } from './support/journey.ts';

test('outlines, topics, graphics and calculators open from the package with the server stopped', async ({
  service,
  openShell,
}) => {
  test.slow();
  const { page } = await openShell();
  await signInOnDesktop(page);
  const hub = `#/bookhub?bookId=${uptodateBookId}&bookTitle=UpToDate&bookType=uptodate2`;
  // A timeout of 0 lets this request take as long as it needs.
  const answer = await page.request.post(`${service.address}/cursor/uptodate/loadGuest`, { data: {}, timeout: 0 });
  const { book } = (await answer.json()) as { book: object };
  // `pushState` changes the address and the state but loads nothing. The reload that follows
  // starts the app at the hub, and the browser keeps the state, so the book record is there to be
  // read.
  await page.evaluate(([address, record]) => history.pushState({ book: record }, '', address), [hub, book] as const);
  await page.reload();
  await press(page, 'Offline');
  await press(page, 'Download');
  await expect(front(page).getByText('Offline package ready', { exact: true })).toBeVisible();
  await press(page, 'Respiratory Medicine');
  await press(page, 'Community-acquired pneumonia in adults: treatment');
  const outline = front(page).locator('.content-outline-body');
  const topic = front(page).locator('.content-viewer-body');
  await outline.getByText('HOW LONG').click();
  await expect(topic.locator('#H7')).toBeInViewport();
  await expect(front(page).getByText(/^ ?Offline edition: \w+ 20\d\d/)).toBeVisible();
  await press(page, 'Update this topic');
  await toastSays(page, 'این موضوع از قبل به‌روز است.');

  await service.stop();
  await press(page, 'Back');
  await expect(outline).toBeVisible();
  // A reload drops what the page held in memory, so the outline and topic that follow cannot come
  // from there.
  await page.reload();
  await outline.getByText('WHERE TO TREAT', { exact: true }).click();
  await expect(topic.locator('#H2')).toBeInViewport();
  await topic.getByText('algorithm 1').click();
  const gallery = page.locator('app-topic-gallery');
  // A picture with a `data:` address carries its own bytes and needs no request.
  await expect(gallery.locator('.content-graphic-html img[src^="data:"]')).toBeVisible();
  await gallery.getByRole('button', { name: 'Close' }).click();
  await topic.getByText('Time to the first antibiotic dose').click();
  const abstract = page.locator('app-abstract-dialog');
  await expect(abstract).toContainText('Time to the first antibiotic dose and outcome');
  await abstract.getByRole('button', { name: 'Close' }).click();

  await page.evaluate(() => (location.hash = '#/content-viewer?contentId=8004&title=Clearance'));
  const calculator = page.frameLocator('iframe[title="Medical calculator"]');
  for (const [name, value] of Object.entries({ age: '80', weight: '60', creatinine: '1' })) {
    await calculator.locator(`[name=${name}]`).fill(value);
  }
  // The numbers agree with the Cockcroft-Gault formula: (140 − 80) × 60 / (72 × 1) = 50.
  await expect(calculator.locator('#result')).toHaveText('50 mL/min');
});
