/*
 * Checks that the desktop shell, with the service stopped, finds the same interactions in a
 * regimen as `knownFindings` gives for the same names. The package has to be downloaded first, as
 * the search field is disabled until then. The expected findings are then used twice: their heads
 * against the cards on the page, their remaining words against the text of the saved PDF.
 */
import { readFileSync } from 'node:fs';
import { knownFindings } from '../local-service/testing/known-findings.ts';
import { signInOnDesktop, test } from './support/desktop-shell.ts';
import { button, front, press } from './support/front-page.ts';
import { expect } from './support/journey.ts';
import { pdfText } from './support/pdf-text.ts';

const regimen = ['Warfarin', 'Amiodarone', 'Ceftriaxone', 'Calcium gluconate', 'Sildenafil', 'Glyceryl trinitrate'];

test('the desktop shell checks a regimen without the network, and prints what it found', async ({ service, openShell }) => {
  test.slow();
  const { page } = await openShell();
  await signInOnDesktop(page, {}, '09125550018');
  await expect(button(page, /^Books — /)).toBeVisible();
  const [{ id, title }] = await page.evaluate(
    async () =>
      (await (await fetch('/app/pharmasuite/library?query=interactions')).json()).result as { id: string; title: string }[],
  );
  const query = new URLSearchParams({ bookId: id, bookTitle: title });
  await page.evaluate((address) => location.assign(address), `#/pharmasuite/interactions?${query}`);
  await press(page, 'Offline');
  await expect(front(page).getByText('To use offline mode, download the interaction database first.')).toBeVisible();
  await expect(front(page).getByRole('searchbox')).toBeDisabled();
  await press(page, 'Download');
  await expect(front(page).getByText('Offline package ready')).toBeVisible();

  await service.stop();
  await press(page, 'Back');
  await press(page, /^Clinical Tools/);
  await expect(front(page)).toContainText('اتصال اینترنت برقرار نیست.');
  await press(page, /Drug Interactions/);
  for (const name of regimen) {
    await front(page).getByRole('searchbox').fill(name);
    await page.keyboard.press('Enter');
    await front(page).getByRole('group', { name: 'Search Drugs' }).getByText(name, { exact: true }).click();
  }
  await press(page, 'Analyze');
  const expected = knownFindings(regimen);
  const cards = front(page).locator('article.card .head');
  // `evaluateAll` does not wait and reads whatever cards exist at that moment, so the full number
  // must be there first.
  await expect(cards).toHaveCount(expected.length);
  const found = await cards.evaluateAll((heads) =>
    heads.map((head) => {
      // The two names are sorted, so the order within a card does not matter: a card for Warfarin
      // and Amiodarone gives its badge followed by "Amiodarone + Warfarin".
      const pair = Array.from(head.querySelectorAll('b'), ({ textContent }) => textContent);
      return `${head.querySelector('.badge')!.textContent} ${pair.sort().join(' + ')}`;
    }),
  );
  // Only what stands before the first colon of a finding is compared here, and both lists are
  // sorted because the order of the cards is not tested.
  expect(found.sort()).toEqual(expected.map((finding) => finding.replace(/: .*/, '')).sort());

  const edition = 'Offline edition: June 2026';
  await expect(front(page).getByText(edition)).toBeVisible();
  // Listening starts before the press; a download that began earlier would be missed.
  const saved = page.waitForEvent('download');
  await press(page, 'Save as PDF');
  const text = pdfText(readFileSync(await (await saved).path()));
  // Words are sought without their white space, so "Offline edition: June 2026" is looked for as
  // "Offlineedition:June2026".
  const written = (words: string) => words.replace(/\s/g, '');
  expect(text).toContain(written(`Regimen: ${regimen.join(', ')}`));
  expect(text).toContain(written(`${expected.length} interaction(s)`));
  expect(text).toContain(written(edition));
  for (const finding of expected) expect(text).toContain(written(finding.replace(/^.*?: /, '')));
});
