/*
 * Drives the interaction checker from choosing drugs to reading the results and the printed
 * report. Random regimens are compared with what knownFindings computes for the same names, while
 * the other tests bend the answers on their way: refused, cut, held back or changed in one field.
 * Their common concern is that the page must not claim more than was checked, nor show results
 * that belong to an earlier regimen or another person. Most tests build the regimen with add and
 * start the check with analyze; the random ones do the whole round inside the page through
 * checkOnPage.
 */
import type { Page } from '@playwright/test';
import { checkedNames, draw, knownFindings, seeded } from '../local-service/testing/known-findings.ts';
import { button, front, press } from './support/front-page.ts';
import { expect, goWrong, holdAnswers, sentTo, signIn, test, workAgain } from './support/journey.ts';

const checker = '/pharmasuite/interactions';
const checks = '**/pwa/drug-interactions/check';

const field = (page: Page) => front(page).getByRole('searchbox');
/**
 * A string has to match the whole text of an element, a pattern may match a part of it.
 */
const shown = (page: Page, text: string | RegExp) =>
  expect(front(page).getByText(text, { exact: typeof text === 'string' })).toBeVisible();

/**
 * Enter starts the search and the click takes the hit whose name is exactly this one. The field
 * being empty again shows that the drug was taken, so the next name is not typed into the old
 * search.
 */
async function add(page: Page, ...names: string[]): Promise<void> {
  for (const name of names) {
    await field(page).fill(name);
    await field(page).press('Enter');
    await front(page).getByRole('group', { name: 'Search Drugs' }).getByText(name, { exact: true }).click();
    await expect(field(page)).toHaveValue('');
  }
}

const analyze = (page: Page) => press(page, 'Analyze');

/**
 * Exists in the page, not in this process: the init script of the random test puts the array on
 * window, and checkOnPage takes reports from it.
 */
declare const reports: string[];

/** Chooses these of the regimen's drugs, has them checked, saves the report and goes back: as fast as the app can. */
const checkOnPage = (page: Page, names: readonly string[]) =>
  page.evaluate(async (chosen) => {
    // The outlet can hold several pages at once; the last one that is not hidden counts as the one
    // in front. It is looked up anew on each call, because the front page changes during a round.
    const frontPage = () => [...document.querySelectorAll('ion-router-outlet > .ion-page:not(.ion-page-hidden)')].at(-1)!;
    // Looks every 5 ms until find gives something truthy, and has no limit of its own: what does
    // not come is ended by the test's timeout.
    const until = async <T>(find: () => T | null | undefined | false): Promise<T> => {
      for (let found = find(); ; found = find()) {
        if (found) return found;
        await new Promise((next) => setTimeout(next, 5));
      }
    };
    const named = (label: string) => frontPage().querySelector<HTMLButtonElement>(`button[aria-label="${label}"]`);
    const textOf = (element: Element | null | undefined) => element?.textContent?.trim() ?? '';
    // Sorting makes the pair independent of the order on the page: Warfarin and Aspirin become
    // "Aspirin + Warfarin" either way round.
    const pairOf = (head: Element) => Array.from(head.querySelectorAll('b'), textOf).sort().join(' + ');

    const boxes = await until(() => {
      const found = frontPage().querySelectorAll<HTMLInputElement>('input[aria-label^="Include "]');
      return found.length > 0 && [...found];
    });
    // Clicks just the boxes whose state differs from what is wanted, since the previous round has
    // left its own choice behind.
    for (const box of boxes) if (box.checked !== chosen.includes(box.ariaLabel!.replace('Include ', ''))) box.click();
    const analyze = await until(() => [...frontPage().querySelectorAll('button')].find((one) => textOf(one) === 'Analyze'));
    // The button may still be disabled after the boxes have changed, and a click on it would then
    // do nothing.
    await until(() => !analyze.disabled);
    analyze.click();
    const results = await until(() => frontPage().querySelector('app-interaction-results main'));
    const onPage = Array.from(
      results.querySelectorAll('.head'),
      (head) => `${textOf(head.querySelector('.badge'))} ${pairOf(head)}`,
    );
    const empty = textOf(results.querySelector('.empty'));
    const save = named('Save as PDF')!;
    const onPaper: string[] = [];
    // With the button disabled no report is made and onPaper stays empty, which the caller accepts
    // only if no finding was expected.
    if (!save.disabled) {
      save.click();
      const report = new DOMParser().parseFromString(
        (await until(() => reports.pop())).replace(/<style>.*?<\/style>/s, ''),
        'text/html',
      );
      for (const card of report.querySelectorAll('article:has(.badge)')) {
        // Cards have several sections; the summary is found by its heading and not by its place.
        const summary = [...card.querySelectorAll('section')].find((one) => textOf(one.querySelector('h3')) === 'Summary');
        const text = textOf(summary?.querySelector('p'));
        onPaper.push(`${textOf(card.querySelector('.badge'))} ${pairOf(card.querySelector('.head')!)}: ${text}`);
      }
    }
    named('Back')!.click();
    // The next round needs the regimen's page again, so this one ends once its search field is
    // back in front.
    await until(() => frontPage().querySelector('app-search-field'));
    return { onPage, onPaper, empty };
  }, names);

/**
 * Two halves with two shares each make four tests. Each goes through 100 rounds and checks the 50
 * that fall to its share, together 200 regimens.
 */
const shares = 2;
// Seeds that draw findings of every kind.
for (const [half, seed] of [
  [1, 14],
  [2, 15],
])
  for (let share = 0; share < shares; share++)
    test(`every finding of 200 regimens stands on the page and in the report, and none more: half ${half}, share ${share + 1}`, async ({
      page,
    }) => {
      test.slow();
      // Has to be in place before the page loads, so that the app finds talvoraDownload from its
      // start.
      await page.addInitScript(() => {
        // The report is taken where the desktop shell would print it.
        const made: string[] = [];
        const generatePdfFromHtml = async ({ html }: { html: string }) => (made.push(html), { success: true, file: 'JVBERi0=' });
        Object.assign(window, { reports: made, talvoraDownload: { generatePdfFromHtml } });
        // Hundreds of movements from page to page would take minutes.
        const { animate } = Element.prototype;
        // If options is a plain number, spreading it adds nothing, and the duration is 0 in that
        // case too.
        Element.prototype.animate = function (frames, options) {
          return animate.call(this, frames, { ...(options as KeyframeAnimationOptions), duration: 0 });
        };
      });
      const random = seeded(seed);
      const pool = draw(checkedNames, 20, random);
      await page.goto(checker);
      await add(page, ...pool);
      let findings = 0;
      for (let round = 0; round < 100; round++) {
        // Draws 2 to 8 names: random() * 7 rounds down to 0 to 6. The draw comes before the share
        // is looked at, so both shares go through the same sequence and divide it without overlap.
        const names = draw(pool, 2 + Math.floor(random() * 7), random);
        if (round % shares !== share) continue;
        const expected = knownFindings(names);
        const { onPage, onPaper, empty } = await checkOnPage(page, names);
        // The page shows no summaries, so they are cut off the expected findings: "D Aspirin +
        // Warfarin: some text" becomes "D Aspirin + Warfarin". The names are given as the message,
        // to tell which regimen failed.
        expect(onPage.sort(), names.join()).toEqual(expected.map((finding) => finding.replace(/: .*/, '')).sort());
        expect(onPaper.sort(), names.join()).toEqual(expected);
        // The text for an empty result and a list of findings must not stand there together.
        expect(empty && onPage.length).toBeFalsy();
        findings += expected.length;
      }
      // More than 50 findings in 50 regimens, so that the test cannot pass by comparing empty
      // lists.
      expect(findings).toBeGreaterThan(100 / shares);
    });

const faults: [fault: string, told: RegExp][] = [
  ['refuse=Database closed', /Database closed/],
  ['status=503', /Service unavailable/],
  ['broken', /اتصال به سرویس تحلیل تداخل برقرار نشد/],
  ['cut', /اتصال به سرویس تحلیل تداخل برقرار نشد/],
];

test('an analysis that fails on the way shows no result, neither an old one nor a part of the new one', async ({ page }) => {
  await page.goto(checker);
  await add(page, 'Paracetamol', 'Lactulose');
  await analyze(page);
  await shown(page, 'No known interactions or duplicate therapies found.');
  await press(page, 'Back');
  // The regimen now has a known interaction, while the last result said there was none. An old
  // result left standing would be wrong here.
  await add(page, 'Warfarin', 'Aspirin');
  for (const [fault, told] of faults) {
    await goWrong(page, checks, fault);
    await analyze(page);
    await expect(front(page).getByRole('alert')).toHaveText(told);
    await expect(page).toHaveURL(new RegExp(`${checker}\\?`));
    await workAgain(page, checks);
  }
  await page.context().setOffline(true);
  await analyze(page);
  await expect(front(page).getByRole('alert')).toHaveText(/اتصال به سرویس تحلیل تداخل برقرار نشد/);
  await page.context().setOffline(false);
  await front(page).getByRole('button', { name: 'Remove Lactulose' }).click();
  // Changing the regimen takes the message away, even before a new analysis.
  await expect(front(page).getByRole('alert')).toHaveCount(0);
  await analyze(page);
  await expect(front(page).getByRole('button', { name: 'D Warfarin Aspirin' })).toBeVisible();
});

test('a late answer opens nothing for who has left, and names what was sent for who has changed the regimen', async ({
  page,
}) => {
  // Gives Back a page of the app to return to.
  await page.goto('/home');
  await page.goto(checker);
  await add(page, 'Warfarin', 'Aspirin');
  let late = await holdAnswers(page, checks);
  await analyze(page);
  // The request must be under way before the page is left, otherwise there would be no late answer
  // to hold.
  await late.asked;
  await press(page, 'Back');
  await expect(page).toHaveURL(/home/);
  await late.letGo();
  await expect(page).toHaveURL(/home/);

  await page.goto(checker);
  await add(page, 'Warfarin', 'Aspirin');
  late = await holdAnswers(page, checks);
  await analyze(page);
  await add(page, 'Lithium');
  await late.letGo();
  await shown(page, /^The regimen has changed since this analysis/);
  // The names run together because the text of neighbouring elements is joined. Lithium is
  // missing, as it was added after the request had gone out.
  await expect(front(page).locator('.drugs')).toHaveText('WarfarinAspirin');
});

test('whatever is hidden, missing or not checked says so where an all-clear would stand', async ({ page }) => {
  // Lets the service answer and changes single fields of its reply. A field set to undefined drops
  // out of the JSON altogether, which is how a missing list is made below.
  const answer = (change: object) =>
    page.route(checks, async (route) => {
      const reply = await (await route.fetch()).json();
      await route.fulfill({ json: { ...reply, ...change } });
    });
  const result = (text: string) => expect(front(page).locator('.empty')).toHaveText(text);
  await page.goto(checker);
  await add(page, 'Paracetamol', 'Lactulose');
  const asked = sentTo(page, '/pwa/drug-interactions/check');
  await front(page).getByRole('checkbox', { name: 'Duplicate Therapy Screening' }).uncheck();
  await analyze(page);
  await result('No known interactions found. Duplicate therapies were not screened.');
  expect(asked).toMatchObject([{ includeDuplicateTherapy: false }]);
  await press(page, 'Back');
  await front(page).getByRole('checkbox', { name: 'Duplicate Therapy Screening' }).check();

  await answer({ interactions: undefined });
  await analyze(page);
  await expect(front(page).getByRole('alert')).toHaveText('تحلیل تداخل انجام نشد.');
  await page.unroute(checks);
  // Two drugs make one pair, so a count of 0 means that the empty list proves nothing.
  await answer({ checkedPairs: 0 });
  await analyze(page);
  await result('No interaction was reported, but not everything was checked.');
  await shown(page, 'It is not known whether any pair was checked.');
  await expect(button(page, 'Save as PDF')).toBeDisabled();
  await page.unroute(checks);
  await press(page, 'Back');

  // Five names are in the regimen now, but Warfarin and Warfaex count as one drug. Four drugs make
  // 4 * 3 / 2 = 6 pairs.
  await add(page, 'Fluoxetine', 'Warfarin', 'Warfaex');
  await shown(page, 'Warfarin and Warfaex are the same drug.');
  await analyze(page);
  await shown(page, 'Only 4 of 6 pairs were checked.');
  await shown(page, 'The same drug');
  await front(page).getByRole('button', { name: 'X (0)' }).click();
  await result('No interactions with this rating.Hidden by the filter: 2 C.');
  // The filter takes the two C findings out of the count, but the duplicate therapy and the pairs
  // stay in it.
  await expect(front(page).locator('.count')).toHaveText('0 interaction · 1 duplicate therapy · 4 pairs');
});

test('words are found in what is open, and counts stay true while they are marked', async ({ page }) => {
  await page.goto(checker);
  await add(page, 'Warfarin', 'Amiodarone', 'Aspirin');
  await front(page).getByRole('button', { name: 'View all interactions for Warfarin' }).click();
  await expect(front(page).getByRole('heading', { level: 1 })).toContainText('Analysis Results');
  const heads = front(page).locator('.card .head');
  const letters = await heads.locator('.badge').allTextContents();
  // Sorting the letters by their place in "XDCB?A" must change nothing, so the cards already stand
  // from X down to A.
  expect(letters).toEqual([...letters].sort((one, other) => 'XDCB?A'.indexOf(one) - 'XDCB?A'.indexOf(other)));
  await expect(heads.first().locator('b').last()).toHaveText('Warfarin');
  await button(page, 'Find in results').click();
  const matches = front(page).locator('app-find-bar .count');
  await front(page).getByRole('searchbox').fill('interacti');
  await expect(matches).toHaveText('1 / 1');
  await heads.first().click();
  // Opening a card brings more text to search, so the total grows while the first match stays the
  // current one.
  await expect(matches).toHaveText(/^1 \/ [2-9]/);
  const total = await heads.count();
  await front(page).getByRole('button', { name: /^X \(/ }).click();
  await expect(front(page).locator('main .count')).toHaveText(`${letters.filter((letter) => letter === 'X').length} interaction`);
  await front(page).getByRole('button', { name: /^All/ }).click();
  await expect(front(page).locator('main .count')).toHaveText(`${total} interaction`);
  // After the detour through the X filter the find bar counts as it did before a card was opened.
  await expect(matches).toHaveText('1 / 1');
});

test('the patient’s drugs are not there for the next person, and a book of the suite asks for a sign-in', async ({
  page,
  phone,
}) => {
  const { result } = (await (await page.request.get('/app/pharmasuite/library?query=interactions')).json()) as {
    result: { id: string; title: string }[];
  };
  const [{ id, title }] = result;
  const ofBook = `${checker}?${new URLSearchParams({ bookId: id, bookTitle: title })}`;
  await page.goto(ofBook);
  await expect(page).toHaveURL(/login\?returnUrl=/);
  await signIn(page, phone);
  await page.goto(ofBook);
  await add(page, 'Warfarin', 'Aspirin');
  await analyze(page);
  await shown(page, 'Analyzed Regimen');
  // The results outlast a reload while the session is there. That makes the next reload telling,
  // where the missing session is the difference.
  await page.reload();
  await shown(page, 'Analyzed Regimen');
  await page.evaluate(() => localStorage.removeItem('talvora:session'));
  await page.reload();
  await expect(front(page).getByText('Analyzed Regimen')).toHaveCount(0);
  await expect(field(page)).toBeVisible();
  await expect(front(page).getByText(/^Patient Regimen/)).toHaveCount(0);
});
