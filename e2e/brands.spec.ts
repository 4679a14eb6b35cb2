/*
 * Follows a reader from the clinical tools to the Iranian brands of a drug, online in the browser
 * and offline in the desktop shell. Helpers look inside `front(page)`, and `productsShown` opens
 * the companies so that their products can be compared with the chosen dose. The middle test lays
 * faults on the search and on a single drug, then swaps the answers to imitate another edition.
 * The desktop test needs the download first, since it later stops the service.
 */
import type { Page } from '@playwright/test';
import { signInOnDesktop, tellOfNetwork, test as onDesktop } from './support/desktop-shell.ts';
import { button, front, press } from './support/front-page.ts';
import { expect, goWrong, holdAnswers, signIn, test, workAgain } from './support/journey.ts';

const field = (page: Page) => front(page).getByRole('searchbox');
const companies = (page: Page) => front(page).locator('#qdi-iran-results article');

/** The products of all companies that are shown. */
async function productsShown(page: Page): Promise<string[]> {
  // The locator matches whatever is closed at the moment, so an opened company drops out and
  // `first()` is the next one.
  const closed = companies(page).getByRole('button', { expanded: false });
  for (let left = await closed.count(); left > 0; left--) {
    await closed.first().click();
    // Waits until the click has taken effect: three closed companies become two, then one, then
    // none. Without it the next click could hit the same company and close it again.
    await expect(closed).toHaveCount(left - 1);
  }
  return companies(page).locator('li > b').allInnerTexts();
}

test('the clinical tools are found by words and open their own pages, after the sign-in where one is needed', async ({
  page,
  phone,
}) => {
  await page.goto('/home');
  await press(page, /^Clinical Tools/);
  await expect(button(page, /^Micromedex/)).toBeVisible();
  // The reference of Iranian brands has a place of its own above the list.
  await expect(button(page, /^Quenzari/)).toHaveCount(1);
  await field(page).fill('antimicrobial');
  await expect(button(page, /^Micromedex/)).toHaveCount(0);
  await press(page, /^Sanford Guide/);
  // The whole address, with book and title, is kept in encoded form, so that the sign-in can lead
  // back to the same tool.
  await expect(page).toHaveURL(/\/login\?returnUrl=%2Fpharmasuite%2Fsanford%3FbookId%3D\w+%26bookTitle%3D/);

  await signIn(page, phone);
  await page.goto('/home');
  await press(page, /^Clinical Tools/);
  // The fault is laid after the tools have opened, so it is the search that meets it.
  await goWrong(page, /\/app\/pharmasuite\//, 'status=503');
  await field(page).fill('lexicomp');
  await expect(front(page).getByRole('alert')).toContainText('اتصال اینترنت برقرار نیست');
  await workAgain(page, /\/app\/pharmasuite\//);
  await press(page, 'تلاش مجدد');
  await press(page, /^Lexicomp/);
  await expect(page).toHaveURL(/\/pharmasuite\/interactions\?bookId=/);
  await press(page, 'Back');
  await press(page, 'Back');
  await expect(page).toHaveURL('/home');
});

test('from the clinical tools to the makers of exactly one dose of a drug', async ({ page }) => {
  await page.goto('/pharmasuite');
  await press(page, /^Quenzari/);
  await expect(page).toHaveURL(/\/pharmasuite\/quenzari\?bookId=\w+&bookTitle=Quenzari&folderName=Quenzari_\d{8}/);
  await field(page).fill('آتورواستاتین');
  await press(page, /^Atorvastatin/);
  await expect(front(page).getByRole('heading', { name: 'Atorvastatin' })).toBeVisible();
  await press(page, '10 mg');
  await expect(button(page, '10 mg')).toHaveAttribute('aria-pressed', 'true');
  const products = await productsShown(page);
  // The loop below would pass on an empty list, so there must be products to check.
  expect(products.length).toBeGreaterThan(1);
  // The blank before the number keeps '110 mg' out, and the end of the name has to follow the
  // unit.
  for (const product of products) expect(product).toMatch(/ 10 ?mg$/i);
  // An inline element has one rectangle for each line it covers. Two would mean that a number and
  // its unit were parted by a line break.
  const lines = await companies(page)
    .locator('.measure')
    .evaluateAll((found) => found.map((one) => one.getClientRects().length));
  expect(new Set(lines), 'no number stands apart from its unit').toEqual(new Set([1]));
  await field(page).fill(products[0].split(' ')[0]);
  await expect(companies(page)).toHaveCount(1);

  await front(page)
    .getByRole('tab', { name: /Lexicomp/ })
    .click();
  await front(page).getByText('Atorvastatin: interactions and brands').click();
  await front(page)
    .getByText(/^Drug Interactions \(\d+\)$/)
    .click();
  await expect(front(page).getByText(/^12 of \d+ shown$/)).toBeVisible();
  await press(page, 'بازگشت');
  // The way back from the interactions has to return to the drug with the typed words still in the
  // field.
  await expect(field(page)).toHaveValue('آتورواستاتین');
  await press(page, 'Back');
  await expect(page).toHaveURL('/pharmasuite');
  await press(page, 'Back');
  await expect(page).toHaveURL('/home');
});

test('a search that failed or came late never tells what a drug is not', async ({ page }) => {
  const search = /\/app\/quenzari\/search/;
  const nothing = page.getByText('نتیجه‌ای یافت نشد.');
  await page.goto('/pharmasuite/quenzari');
  for (const fault of ['status=503', 'refuse', 'cut', 'broken']) {
    await goWrong(page, search, fault);
    // Emptying the field clears the alert of the round before, so the alert seen next belongs to
    // the fault now laid.
    await field(page).fill('');
    await expect(front(page).getByRole('alert')).toHaveCount(0);
    await field(page).fill('warfarin');
    await expect(front(page).getByRole('alert'), fault).toBeVisible();
    await expect(nothing).toHaveCount(0);
    await workAgain(page, search);
  }
  // The alert of the last round is still there, and its button must repeat the search now that the
  // fault is lifted.
  await press(page, 'تلاش مجدد');
  await expect(button(page, /^Warfarin/)).toBeVisible();

  const late = await holdAnswers(page, /search\?q=metf/);
  await field(page).fill('metf');
  // The held search has to be under way before other words are typed, or its answer would not come
  // late.
  await late.asked;
  await field(page).fill('xyzxyz');
  await expect(nothing).toBeVisible();
  // The answer for 'metf' now arrives after that for 'xyzxyz', and must not put its drugs under
  // words that do not match them.
  await late.letGo();
  await expect(nothing).toBeVisible();
  await expect(button(page, /^Metformin/)).toHaveCount(0);

  await goWrong(page, /\/drug\/9016/, 'status=503');
  await field(page).fill('warfarin');
  await press(page, /^Warfarin/);
  await expect(front(page).getByRole('alert')).toBeVisible();
  await workAgain(page, /\/drug\/9016/);
  await press(page, 'تلاش مجدد');
  await expect(front(page).getByRole('heading', { name: 'Warfarin' })).toBeVisible();

  // The next edition numbers its drugs anew.
  const [warfarin, other] = await Promise.all(
    [9016, 9001].map(async (id) => (await page.request.get(`/app/quenzari/drug/${id}`)).json()),
  );
  // The old number now belongs to another drug and Warfarin has become 7. After the reload the
  // page must find Warfarin by its name and not show whatever 9016 holds. The `\b` keeps 7 from
  // also matching 70.
  await page.route(/app\/quenzari\/drug\/9016/, (route) => route.fulfill({ json: other }));
  await page.route(/app\/quenzari\/drug\/7\b/, (route) => route.fulfill({ json: warfarin }));
  await page.route(search, (route) => route.fulfill({ json: { results: [{ drugId: 7, type: 'generic', title: 'Warfarin' }] } }));
  await page.reload();
  await expect(front(page).getByRole('heading', { name: 'Warfarin' })).toBeVisible();
  await page.unroute(search);
  // Now the name is not found either, so the page has to say that the drug is not in this edition
  // instead of showing the other one.
  await page.route(search, (route) => route.fulfill({ json: { results: [] } }));
  await page.reload();
  await expect(front(page).getByText('در این نسخهٔ Quenzari نیست')).toBeVisible();
});

onDesktop(
  'the brands are read without network from the edition on the device, also when the server has a newer one',
  async ({ service, openShell }) => {
    // Gives the test three times the usual time, as it starts a shell and downloads an edition.
    onDesktop.slow();
    const shell = await openShell();
    const { page } = shell;
    await signInOnDesktop(page);
    await page.goto(`${new URL(page.url()).origin}/#/pharmasuite`);
    await press(page, /^Quenzari/);
    await press(page, 'Offline');
    await press(page, 'Download');
    await expect(field(page)).toBeVisible();

    // The server now names an edition of 20270101, while the one on the device is of 20260601.
    const newer = { bookId: 'next', title: 'Quenzari', folderName: 'Quenzari_20270101', version: 20270101 };
    await page.route('**/app/quenzari/active*', (route) => route.fulfill({ json: newer }));
    // Leaving and entering again makes the page meet the newer edition. It may tell of it, but has
    // to go on reading the one on the device.
    await press(page, 'Back');
    await press(page, /^Quenzari/);
    await expect(page.getByText('نسخه 20270101 در دسترس است (نسخه روی گوشی: 20260601)')).toBeVisible();
    await page.getByRole('button', { name: 'بستن' }).click();
    await expect(front(page).getByText('Version 20260601')).toBeVisible();
    await field(page).fill('warfarin');
    await expect(button(page, /^Warfarin/)).toBeVisible();

    // The service is really stopped before the app is told that the network is gone, so no answer
    // can come from it from here on.
    await service.stop();
    await tellOfNetwork(page, false);
    await press(page, 'Back');
    await press(page, /^Quenzari/);
    await expect(front(page).getByText('Offline package ready')).toBeVisible();
    await field(page).fill('metformin');
    await press(page, /^Metformin/);
    await expect(front(page).getByText('Offline edition: June 2026')).toBeVisible();
    await press(page, '1,000 mg');
    // The dose is written '1,000 mg' on its button, but the names may leave out the comma or the
    // blank, so both forms pass.
    for (const product of await productsShown(page)) expect(product).toMatch(/ 1,?000 ?mg$/i);
    await shell.close();
  },
);
