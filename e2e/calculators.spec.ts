/*
 * Takes the calculators catalogue through search, bookmarks, opening an entry and returning, then
 * through typing speed on a long list, then through failed loads. The first and last tests expect
 * a catalogue of 20 entries, while the second puts 300 made-up ones in its place. Stubs and faults
 * are set before the step that sends the request, because one set later would miss it.
 */
import { button, front, press } from './support/front-page.ts';
import { expect, goWrong, signIn, test, workAgain } from './support/journey.ts';

test('calculators are found by words in any order, bookmarked, and one opened from here returns here', async ({
  page,
  phone,
}) => {
  await signIn(page, phone);
  await page.goto('/calculators');
  await expect(front(page)).toContainText('20 calculators');
  const search = front(page).getByRole('searchbox');
  await press(page, /^Nephrology/);
  const row = front(page).locator('section .row').first();
  const name = (await row.locator('.open').innerText()).trim();
  await row.getByRole('button', { name: 'Bookmark', exact: true }).click();
  await expect(button(page, /^Bookmarks/)).toBeVisible();
  await search.fill('bookmark');
  await expect(front(page)).toContainText('1 bookmarked calculator matching "bookmark"');
  // The start of the specialty comes before the first word of the name, in lower case: a row named
  // "Alpha Beta" is sought as "nephro alpha". A match therefore has to look at both fields and
  // ignore order and case.
  await search.fill(`nephro ${name.split(' ')[0].toLowerCase()}`);
  await press(page, name);
  await expect(page).toHaveURL(/\/content-(outline|viewer)\?.*returnTo=calculators/);
  expect(await page.evaluate(() => history.state.returnTo)).toBe('calculators');
  await press(page, /^(Back|بازگشت)$/);
  await expect(page).toHaveURL('/calculators');
});

test('three hundred calculators are filtered at each key without a stutter', async ({ page, phone }) => {
  await signIn(page, phone);
  const groups = Array.from({ length: 15 }, (_, place) => ({
    specialty: `Specialty ${place}`,
    items: Array.from({ length: 20 }, (_, number) => {
      // Each title holds both "renal" and "rhythm", so the later search keeps all 300 rows and no
      // key makes the list shorter and cheaper to draw.
      const title = `Score ${place}-${number} for rhythm and renal function`;
      return { contentId: `9${place}00${number}`, title, fullTitle: title, specialty: `Specialty ${place}` };
    }),
  }));
  await page.route('**/app/book/listCalculators**', (route) => route.fulfill({ json: { groups, total: 300 } }));
  await page.goto('/calculators');
  await expect(front(page)).toContainText('300 calculators');
  await front(page).getByRole('searchbox').focus();
  // In the time of the page's own thread: a busy machine changes nothing of it.
  const browser = await page.context().newCDPSession(page);
  await browser.send('Performance.enable', { timeDomain: 'threadTicks' });
  const worked = async () => {
    const { metrics } = await browser.send('Performance.getMetrics');
    // The metric is in seconds, hence the factor of 1000. If it is absent the result is NaN, which
    // fails the comparison below instead of passing as zero.
    return 1000 * (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? NaN);
  };
  const before = await worked();
  await page.keyboard.type('renal rhythm', { delay: 120 });
  await expect(front(page)).toContainText('300 calculators matching "renal rhythm"');
  // Twelve characters are typed, so the thread may work for less than 2400 ms in all. The pauses
  // of 120 ms between keys are idle time and do not count.
  expect(((await worked()) - before) / 'renal rhythm'.length).toBeLessThan(200);
});

test('a catalogue that could not be loaded is not an empty one, and stays when a calculator cannot be opened', async ({
  page,
  phone,
}) => {
  await signIn(page, phone);
  await goWrong(page, '**/app/book/listCalculators**', 'status=503');
  await page.goto('/calculators');
  await expect(front(page)).toContainText('Could not load calculators.');
  await workAgain(page, '**/app/book/listCalculators**');
  await press(page, 'تلاش مجدد');
  await expect(front(page)).toContainText('20 calculators');
  await goWrong(page, '**/cursor/uptodate/load*', 'status=503');
  await page.reload();
  // The query has no hyphen, yet it has to find "CURB-65".
  await front(page).getByRole('searchbox').fill('curb65');
  await press(page, 'CURB-65');
  await expect(page.locator('ion-toast')).toContainText('Could not load UpToDate book.');
  await expect(button(page, 'CURB-65')).toBeVisible();
});
