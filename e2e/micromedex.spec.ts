/*
 * Drives the drug reference pages in a browser and holds what they show against the tables of the
 * local database. For the infusion chart, the expected cells are computed from the documents by a
 * separate plain filter, so they follow the data. The usual path is to sign in, pick names through
 * the search fields, press a button and read the page. Routes that change or cut off a reply must
 * stand before the press that sends the request.
 */
import type { Page } from '@playwright/test';
import { micromedexTables } from '../local-service/micromedex/database.ts';
import { micromedexBookId } from '../src/app/library/drug-references/drug-books.ts';
import { signInOnDesktop, test as desktopTest } from './support/desktop-shell.ts';
import { button, front, press } from './support/front-page.ts';
import { expect, signIn, test } from './support/journey.ts';
import { NetworkCable } from './support/network-cable.ts';

const address = (path: string) => `/pharmasuite/micromedex${path}?bookId=${micromedexBookId}`;
const picked = ['Vancomycin', 'Furosemide', 'Morphine', 'Heparin', 'Ceftriaxone'];

/**
 * Adds the names one after another, as each fill replaces the text of the last. The exact match
 * keeps a suggestion that merely contains the name from being clicked or from making the locator
 * ambiguous.
 */
async function pick(page: Page, field: string, names: readonly string[]): Promise<void> {
  for (const name of names) {
    await front(page).getByPlaceholder(field).fill(name);
    await front(page).getByRole('group').getByRole('button', { name, exact: true }).click();
  }
}

/** The documents on two drugs in one line, found by a plain look. */
const between = (one: string, other: string) =>
  micromedexTables().documents.filter(
    ({ agents, methods }) => agents.includes(one) && agents.includes(other) && methods.includes('ysite'),
  );
/**
 * Writes the count as a cell of the chart shows it: 0 documents give 'No Data', 1 gives '1 Result'
 * and 3 give '3 Results'.
 */
function known(one: string, other: string): string {
  const { length } = between(one, other);
  return length ? `${length} ${length === 1 ? 'Result' : 'Results'}` : 'No Data';
}
/**
 * True for a pair without documents too, since `every` holds on an empty list, so callers must
 * rule out 'No Data' first.
 */
const isClear = (one: string, other: string) => between(one, other).every(({ code }) => code === 'C');

/**
 * Reads the data cells once, as rows of text. `evaluateAll` does not wait and would return an
 * empty list while the page is loading, hence the wait for a first row. Row headings are not `td`,
 * so five drugs give five texts a row; a cell without the inner span gives an empty string.
 */
async function chart(page: Page): Promise<string[][]> {
  await expect(front(page).locator('tbody tr')).not.toHaveCount(0);
  return front(page)
    .locator('tbody tr')
    .evaluateAll((rows) =>
      rows.map((row) =>
        [...row.querySelectorAll('td')].map((cell) => (cell.querySelector('.box > span:last-child')?.textContent ?? '').trim()),
      ),
    );
}

test('the chart of five infusions says what the database says, and what it hides', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto(address('/iv'));
  await pick(page, 'Find a Drug', picked);
  await press(page, 'View Compatibility');
  const hidden = 'Hidden by filter';
  // One pair of vancomycin depends on its strength, so that none of its results is shown as safe.
  const atFirst = (one: string, other: string) => {
    if (known(one, other) === 'No Data') return 'No Data';
    // A pair of vancomycin is hidden even where its codes are all 'C'; another pair is hidden as
    // soon as one document has a different code.
    return [one, other].includes('Vancomycin') || !isClear(one, other) ? hidden : known(one, other);
  };
  // Builds the full square in the order of `picked`, with an empty diagonal, so a pair is expected
  // twice: Heparin with Morphine and Morphine with Heparin.
  const table = (say: (one: string, other: string) => string) =>
    picked.map((one) => picked.map((other) => (one === other ? '' : say(one, other))));
  await expect.poll(() => chart(page)).toEqual(table(atFirst));
  await expect(front(page).locator('app-hidden-by-filter')).toContainText('2 incompatible pairs');
  await expect(front(page).locator('app-hidden-by-filter')).toContainText('2 uncertain pairs');

  await press(page, /^Filter results/);
  await front(page).getByLabel('Incompatible').check();
  await front(page).getByLabel('Uncertain').check();
  await expect.poll(() => chart(page)).toEqual(table(known));
  // A last row without the names over it would show red and green for nobody knows what.
  await front(page).locator('.by').last().scrollIntoViewIfNeeded();
  await front(page).locator('tbody tr').last().scrollIntoViewIfNeeded();
  await expect(front(page).locator('thead th').last()).toBeInViewport({ ratio: 0.9 });

  await press(page, 'Back');
  await press(page, 'Remove drug Vancomycin');
  await pick(page, 'Find a Solution', ['Glucose 5% infusion']);
  // The real reply is fetched and just its solution part emptied, so the chart of the four
  // remaining drugs still has data. The page must then name the solution instead of leaving a gap.
  await page.route('**/pwa/micromedex/iv/report', async (route) => {
    const response = await route.fetch();
    const reply = await response.json();
    reply.report.drugSolution = { common: { rows: [] }, other: { rows: [] } };
    await route.fulfill({ response, json: reply });
  });
  await press(page, 'View Compatibility');
  await expect(front(page).locator('tbody tr')).toHaveCount(4);
  await expect(front(page).getByText('No data for Glucose 5% infusion')).toBeVisible();
});

test('names stay over and beside the chart of many infusions', async ({ page, phone }) => {
  await page.setViewportSize({ width: 375, height: 667 });
  await signIn(page, phone);
  await page.goto(address('/iv'));
  await pick(page, 'Find a Drug', picked);
  await page.route('**/pwa/micromedex/iv/report', async (route) => {
    const response = await route.fetch();
    const reply = await response.json();
    // Seven names on top of the five picked make twelve rows. They are added to the drugs alone,
    // without results of their own.
    const more = Array.from({ length: 7 }, (_, place) => ({ agent: `more-${place}`, displayTitle: `Infusion ${place}` }));
    reply.report.drugs.push(...more);
    await route.fulfill({ response, json: reply });
  });
  await press(page, 'View Compatibility');
  const rows = front(page).locator('tbody tr');
  await expect(rows).toHaveCount(12);
  for (const size of [
    { width: 375, height: 667 },
    { width: 667, height: 375 },
    { width: 932, height: 430 },
    { width: 1440, height: 900 },
  ]) {
    await page.setViewportSize(size);
    await front(page).locator('.by').last().scrollIntoViewIfNeeded();
    // Indexes start at 0: this is the eleventh data cell of the twelfth row, a corner from which
    // the names above and beside must both still be in view.
    await rows.last().locator('td').nth(10).scrollIntoViewIfNeeded();
    await expect(front(page).locator('thead th').nth(11)).toBeInViewport({ ratio: 0.9 });
    await expect(rows.last().getByRole('rowheader')).toBeInViewport({ ratio: 0.9 });
    await expect(rows.nth(10).getByRole('rowheader')).toBeInViewport({ ratio: 0.9 });
    // Nothing but a margin follows.
    const below = await front(page)
      .locator('ion-content')
      .evaluate(async (content) => {
        const scroller = await (content as HTMLElement & { getScrollElement(): Promise<HTMLElement> }).getScrollElement();
        scroller.scrollTop = scroller.scrollHeight;
        const bottoms = [...content.querySelectorAll('.by, .chart')].map((part) => part.getBoundingClientRect().bottom);
        // The space under the lowest part once scrolled to the end: a scroller ending at 667 and a
        // chart ending at 640 leave 27, which is under the limit of 100.
        return scroller.getBoundingClientRect().bottom - Math.max(...bottoms);
      });
    expect(below).toBeLessThan(100);
  }
});

test('a result says when some of its documents are missing', async ({ page, phone }) => {
  await signIn(page, phone);
  const [{ documentId }] = micromedexTables().documents;
  // Three entries are sent, but the blank one is not counted: the known id and `gone` make two, of
  // which one is found.
  await page.goto(`${address('/iv/results/detail')}&documentIds=${documentId},%20,gone`);
  await expect(front(page).getByRole('status')).toContainText('1 of 2 documents');
});

test('nothing is loaded for a book of another kind, nor for a guest before the sign-in', async ({ page, phone }) => {
  const asked: string[] = [];
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  await page.goto(address(''));
  await expect(page).toHaveURL(/\/login\?returnUrl=%2Fpharmasuite%2Fmicromedex/);
  await signIn(page, phone);
  const { result } = await (await page.request.get('/app/book/library?query=Procedures')).json();
  await page.goto(`/pharmasuite/micromedex?bookId=${result[0].id}`);
  await expect(front(page).getByText('This book is not a Micromedex resource.')).toBeVisible();
  expect(asked).not.toContain('/pwa/micromedex/home');
});

test('results name what was checked, and say when it is no longer what is picked', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto(address('/interactions'));
  await pick(page, 'Find a Drug', ['Amoxicillin', 'Warfarin']);
  await pick(page, 'Find an allergy', ['Penicillins']);
  await press(page, 'View Interactions');
  const results = front(page).locator('.results');
  await expect(results.locator('.asked')).toContainText('Penicillins');
  await press(page, /Drug-ALLERGY \(1\)/);
  await expect(results).toContainText('Contraindicated');
  // A new pick must mark the shown results as outdated without changing the names they were made
  // for.
  await pick(page, 'Find a Drug', ['Aspirin']);
  await expect(results).toContainText('Selection changed. Check again.');
  await expect(results.locator('.asked')).not.toContainText('Aspirin');

  await page.route('**/pwa/micromedex/interactions/check', (route) => route.abort());
  await press(page, 'View Interactions');
  await expect(front(page).getByRole('alert')).toContainText('برقرار نشد');
  // After a failed check the earlier results must be gone, or they would stand beside a selection
  // they do not cover.
  await expect(results).toHaveCount(0);
  await page.unroute('**/pwa/micromedex/interactions/check');
  await press(page, 'View Interactions');
  await press(page, /Drug-Drug \(2\)/);
  await press(page, 'View Detail');
  const monograph = front(page).getByText('What to do');
  await expect(monograph).toBeVisible();

  // The browser's Forward takes the checker away, and its Back brings a new one.
  await page.goBack();
  await expect(results).toBeVisible();
  await page.goForward();
  await expect(monograph).toBeVisible();
  await page.goBack();
  // The picks and the results must come back together, with no notice that they differ.
  await expect(results.locator('.asked')).toContainText('Aspirin');
  await expect(button(page, 'Remove Aspirin')).toBeVisible();
  await expect(results).not.toContainText('Selection changed');
});

test('an article opens from the search, with its Iranian brands', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto(address(''));
  await press(page, /^Drug Reference/);
  await front(page).getByRole('searchbox').fill('warf');
  await press(page, /^Warfarin/);
  await expect(front(page).frameLocator('iframe').getByRole('heading', { name: 'Warfarin' })).toBeVisible();
  await press(page, /برندهای ایرانی/);
  await expect(page.locator('app-quenzari-drug-sheet')).toContainText('Warfa');
});

desktopTest('the desktop shell says the same without the network', async ({ service, openShell }) => {
  desktopTest.slow();
  const cable = new NetworkCable(service.address);
  try {
    const { page } = await openShell(await cable.lay());
    await signInOnDesktop(page);
    // Moves within the running app by its hash, with no reload. `void` keeps the assigned string
    // from being returned.
    const open = (path: string) => page.evaluate((url) => void (location.hash = url), `#${address(path)}`);
    await open('');
    await press(page, 'Offline');
    await press(page, 'Download');
    await expect(front(page).getByText('Offline package ready')).toBeVisible();
    cable.pull();
    await press(page, /^Drug Interactions/);
    await pick(page, 'Find a Drug', ['Aspirin', 'Warfarin']);
    await press(page, 'View Interactions');
    await expect(button(page, /Drug-Drug \(1\)/)).toBeVisible();
    await expect(front(page).getByText('Offline edition: June 2026')).toBeVisible();
    await press(page, 'Back');
    await press(page, /^IV Compatibility/);
    await pick(page, 'Find a Drug', ['Heparin', 'Morphine']);
    await press(page, 'View Compatibility');
    // No filter is touched here, so a hidden pair would fail; both cells expect the count from the
    // database.
    await expect
      .poll(() => chart(page))
      .toEqual([
        ['', known('Heparin', 'Morphine')],
        [known('Heparin', 'Morphine'), ''],
      ]);
    const [{ articleId }] = micromedexTables().articles;
    // Asks for a place inside the article. The heading must be in the viewport, not merely on the
    // page, which shows that the anchor was followed.
    await page.evaluate(
      (url) => void (location.hash = url),
      `#${address('/content')}&module=drugref&articleId=${articleId}&anchorId=7`,
    );
    const article = front(page).frameLocator('iframe');
    await expect(article.getByRole('heading', { name: 'Check' })).toBeInViewport();
  } finally {
    cable.remove();
  }
});
