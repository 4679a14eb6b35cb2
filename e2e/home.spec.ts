/*
 * Covers the home page: the tour for newcomers, the way from each card to its section, the sign-in
 * asked of guests, and a layout that fits without scrolling. The tour tests switch off the mark
 * that the tour was seen and do not sign in. The layout test is created once per screen size and
 * compares the boxes of cards, texts and footer.
 */
import { expect, signIn, test } from './support/journey.ts';

/**
 * The dash after the name and the anchor before it keep a short name such as "AI" from matching
 * inside another card's label.
 */
const card = (name: string) => new RegExp(`^${name} — `);

test.describe('on a device that never saw the app', () => {
  test.use({ sawTour: false });

  test('a tour shows the way once, and again when asked', async ({ page }) => {
    await page.goto('/home');
    const tour = page.getByRole('dialog');
    await expect(tour.getByRole('heading')).toHaveText('UpToDate');
    await page.keyboard.press('ArrowRight');
    // The right arrow has not moved the tour, which still stands at its first step.
    await expect(tour).toContainText('1 / 4');
    await page.getByRole('button', { name: 'بعدی' }).click();
    // The left arrow leads forward: the button went to step 2, and two presses reach step 4, where
    // there is nothing left to skip.
    await page.keyboard.press('ArrowLeft');
    await page.keyboard.press('ArrowLeft');
    await expect(page.getByRole('button', { name: 'رد شدن' })).toBeHidden();
    await page.getByRole('button', { name: 'متوجه شدم' }).click();
    await expect(tour).toBeHidden();

    await page.reload();
    // A check for something hidden passes at once, so the tour first gets time to appear if it is
    // going to.
    await page.waitForTimeout(1500);
    await expect(tour).toBeHidden();
    await page.getByRole('button', { name: 'راهنما' }).click();
    await expect(tour).toBeVisible();
    await page.keyboard.press('Escape');
    await expect(tour).toBeHidden();
  });

  test('a page that is left takes its tour along', async ({ page }) => {
    await page.goto('/home');
    // The tour may stand over the card by now.
    await page.getByRole('button', { name: card('Books') }).dispatchEvent('click');
    await expect(page).toHaveURL('/books');
    await page.waitForTimeout(1200);
    await expect(page.getByRole('dialog')).toBeHidden();
  });
});

test('each card leads to its part of the library', async ({ page, phone }) => {
  await signIn(page, phone);
  for (const [name, address] of [
    ['UpToDate', '/reference'],
    ['Books', '/books'],
    ['Clinical Tools', '/pharmasuite'],
    ['Calculators', '/calculators'],
    ["What's New", '/whats-new'],
    ['AI', '/ai'],
  ]) {
    await page.goto('/home');
    await page.getByRole('button', { name: card(name) }).click();
    await expect(page).toHaveURL(address);
  }
  await page.goto('/home');
  // The seventh card leads nowhere, which is why the list above has six addresses and the layout
  // test counts seven cards.
  await expect(page.getByRole('button', { name: card('Journals') })).toBeDisabled();
});

test('a guest is asked to sign in for the AI and comes back to it', async ({ page }) => {
  await page.goto('/home');
  await page.getByRole('button', { name: card('AI') }).click();
  await expect(page).toHaveURL('/login?returnUrl=%2Fai');
  await page.goto('/home');
  await page.getByRole('button', { name: 'ارتباط با پشتیبانی' }).click();
  await expect(page).toHaveURL('/login?returnUrl=%2Fsupport');
});

for (const [width, height] of [
  [844, 390],
  [360, 420],
  [320, 568],
  [360, 640],
  [1440, 900],
]) {
  test(`all cards show without scrolling at ${width} × ${height}`, async ({ page }) => {
    await page.setViewportSize({ width, height });
    await page.goto('/home');
    const cards = page.getByRole('button', { name: / — / });
    await expect(cards).toHaveCount(7);
    // Text changes its size when its web font arrives, so measuring waits for the fonts.
    await page.evaluate(() => document.fonts.ready);
    const footer = await page.getByRole('button', { name: 'راهنما' }).boundingBox();
    for (const shown of await cards.all()) {
      const box = await shown.boundingBox();
      expect(box!.y).toBeGreaterThan(50);
      expect(box!.y + box!.height).toBeLessThan(footer!.y);
      // Only the innermost pieces of text are measured. In a card that starts at 100 and is 80 px
      // high, each must lie between 100 and 180; text spilling out of its card would go unnoticed
      // if only the cards were compared.
      for (const text of await shown.locator('strong, span:not(:has(*))').all()) {
        const line = await text.boundingBox();
        expect(line!.y).toBeGreaterThanOrEqual(box!.y);
        expect(line!.y + line!.height).toBeLessThanOrEqual(box!.y + box!.height);
      }
    }
  });
}
