/*
 * Reads a clinical guide in the browser and in the desktop shell: moving through sections and
 * links, searching, using the dose tool, and doing so after the server has stopped. The guide's
 * pages live in an iframe, so the helpers below split the work: title and field look at the app
 * around the frame, article looks inside it. Faults are switched on for one address pattern and
 * must be lifted with the same pattern before the next step can succeed.
 */
import type { Page } from '@playwright/test';
import { signInOnDesktop, test as onDesktop } from './support/desktop-shell.ts';
import { button, front, press, settled } from './support/front-page.ts';
import { expect, goWrong, signIn, test, workAgain } from './support/journey.ts';

const title = (page: Page, name: string) => expect(front(page).locator('h1')).toHaveText(name);
const article = (page: Page) => front(page).frameLocator('iframe');
const field = (page: Page) => front(page).getByRole('searchbox');

test('from the guide’s home through its sections and a link in a page, and the same way back after a reload', async ({
  page,
  phone,
}) => {
  await signIn(page, phone);
  await page.goto('/pharmasuite');
  await press(page, /^Sanford Guide/);
  await press(page, 'Syndromes');
  await press(page, 'Brain and blood');
  await press(page, /^Bacterial meningitis/);
  await expect(article(page).getByRole('row', { name: /First choice/ })).toContainText('2 g intravenously every 12 hours');
  // Its scripts have an origin of their own, apart from the session.
  expect(
    await article(page)
      .locator('body')
      .evaluate(() => origin),
  ).toBe('null');
  await settled(page);
  await article(page).getByRole('link', { name: 'Ceftriaxone' }).first().click();
  await title(page, 'Ceftriaxone');
  await page.reload();
  await expect(article(page).getByRole('heading', { name: 'Ceftriaxone' })).toBeVisible();
  // The way back, nearest first: from Ceftriaxone to the page that linked to it, up through two
  // sections to the guide's home, titled "Antimicrobial Therapy", and last to the page where the
  // test began. The reload above happened at the deepest point, so the trail has to outlive it.
  for (const before of ['Bacterial meningitis', 'Brain and blood', 'Syndromes', 'Antimicrobial Therapy', 'Clinical Tools']) {
    await press(page, 'Back');
    await title(page, before);
  }
});

test('a search that failed never reads as "no result", and the tabs lead to the tools', async ({ page, phone }) => {
  const search = /sanford-guide\/search/;
  const nothing = page.getByText('No results.');
  await signIn(page, phone);
  await page.goto('/pharmasuite/sanford');
  await expect(button(page, 'Syndromes')).toBeEnabled();
  // Two ways to fail: the server answers with an error, or the connection is refused.
  for (const fault of ['status=503', 'refuse']) {
    await goWrong(page, search, fault);
    // Emptying the field clears the alert of the round before. Without that, the second round
    // could pass on the old alert, and filling in the same word would change nothing.
    await field(page).fill('');
    await expect(front(page).getByRole('alert')).toHaveCount(0);
    await field(page).fill('meningitis');
    await expect(front(page).getByRole('alert'), fault).toBeVisible();
    await expect(nothing).toHaveCount(0);
    await workAgain(page, search);
  }
  await field(page).fill('meningitis NOT streptococcus');
  // Waiting for a wanted result first gives the next check its meaning: an absence would also hold
  // while the list was still empty.
  await expect(button(page, /^Ceftriaxone/)).toBeVisible();
  await expect(button(page, /^Streptococcus/)).toHaveCount(0);
  await field(page).fill('xyzxyz');
  await expect(nothing).toBeVisible();
  // Pages are fetched from another address than search results, so this fault leaves the search
  // alone.
  const shown = /sanford-guide\/page/;
  await goWrong(page, shown, 'status=503');
  await press(page, 'Calculator');
  await expect(front(page).getByText('Could not load content.')).toBeVisible();
  await workAgain(page, shown);
  await press(page, 'تلاش مجدد');
  await settled(page);
  await article(page).getByRole('link', { name: 'Dose by weight' }).click();
  await title(page, 'Dose by weight');
});

onDesktop(
  'guide, search and tools work in the shell without a server, out of reach of the app',
  async ({ service, openShell }) => {
    onDesktop.slow();
    const { page } = await openShell();
    await signInOnDesktop(page);
    await page.goto(`${new URL(page.url()).origin}/#/pharmasuite`);
    await press(page, /^Sanford Guide/);
    await press(page, 'Offline');
    await press(page, 'Download');
    await expect(button(page, 'Syndromes')).toBeEnabled();
    // The enabled button above shows that the offline edition is in use. From here on, whatever
    // appears has to come from that copy.
    await service.stop();
    await field(page).fill('brucellosis');
    await press(page, /^Brucellosis/);
    await expect(article(page).getByText('600 to 900 mg once daily for 6 weeks')).toBeVisible();
    await expect(front(page).getByText('Offline edition: June 2026')).toBeVisible();
    // The app's own frame is left out, and so is any frame without a web address, such as a blank
    // one.
    const frame = page.frames().find((one) => one !== page.mainFrame() && one.url().startsWith('http'));
    expect(new URL(frame!.url()).hostname).toMatch(/^guide-\w+\.localhost$/);
    await article(page).getByRole('link', { name: 'Rifampicin' }).first().click();
    await title(page, 'Rifampicin');
    // The first Back leads from Rifampicin to Brucellosis, the second to the guide's home, where
    // the search is then emptied to bring back the tools.
    await press(page, 'Back');
    await press(page, 'Back');
    await field(page).fill('');
    await press(page, 'Dose by weight');
    await article(page).getByLabel('Adult?').selectOption('Yes');
    await article(page).getByLabel('Medicine').selectOption({ label: 'Vancomycin: Infection with MRSA' });
    await article(page).getByLabel('Weight').fill('70');
    // For 70 kg the range comes to 15 to 20 mg per kg: 1,050 and 1,400 mg.
    await expect(article(page).locator('output')).toHaveText('1,050 to 1,400 mg intravenously every 8 to 12 hours');
    await article(page).getByLabel('Medicine').selectOption({ label: 'Aciclovir: Herpes encephalitis' });
    await article(page).getByLabel('Weight').fill('150');
    await article(page).getByLabel('Sex').selectOption('Man');
    await article(page).getByLabel('Height').fill('170');
    // The dose follows the ideal weight and not the 150 kg entered: 10 mg per kg of 66 kg gives
    // 660 mg, where the real weight would have given 1,500 mg.
    await expect(article(page).locator('output')).toHaveText(
      '660 mg intravenously every 8 hours for 14 to 21 days, by the ideal weight of 66 kg',
    );
    await article(page).getByLabel('Adult?').selectOption('No, a child of 3 months or more');
    // A list of patterns demands exactly that many options, so the medicines offered to adults
    // must be gone.
    await expect(article(page).getByLabel('Medicine').locator('option')).toHaveText([/^Amoxicillin/, /^Amoxicillin/]);
  },
);
