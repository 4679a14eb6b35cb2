/*
 * Drives the UpToDate reference through a browser: searching, walking the contents, reading the
 * saved lists, opening an older edition, and being sent to sign in as a guest. A typical test
 * signs in with its own phone, opens an address, acts through the names of buttons and judges by
 * the address, the visible text and the requests that sentTo records. Faults and the state of the
 * network are switched by helpers, so their order matters: a fault is set before the page asks,
 * and lifted before the retry is pressed. Saved items are posted straight to the service first,
 * because the lists would otherwise be empty.
 */
import type { Page } from '@playwright/test';
import { uptodateBookId } from '../src/app/core/settings/fixed-ids.ts';
import { tellOfNetwork } from './support/desktop-shell.ts';
import { inDesktopShell } from './support/fake-shell.ts';
import { button, front, press } from './support/front-page.ts';
import { beginWithoutNetwork, expect, goWrong, sentTo, signIn, test, workAgain } from './support/journey.ts';
import { translation } from './support/translation.ts';

const field = (page: Page) => front(page).getByRole('searchbox', { name: 'Search UpToDate' });
/**
 * Searches are scoped to this element, so a button of the same name in the contents below does not
 * count as a result.
 */
const found = (page: Page) => front(page).locator('app-found-list');
/**
 * A topic may open on its outline or in its text, and either counts. The question mark demands
 * that the address carries parameters.
 */
const topic = /\/content-(outline|viewer)\?/;

/** Saves something in the reader's name as the app itself would. */
async function save(page: Page, path: string, fields: object): Promise<void> {
  // Needs a signed-in page of the app already loaded. Without a stored session the fallback is an
  // empty object, session.user is undefined and the next line throws.
  const session = await page.evaluate(() => JSON.parse(localStorage.getItem('talvora:session') ?? '{}'));
  const { username, token, id: userId, sessionId, phone } = session.user;
  // The given fields are spread last, so one with the same name as an identity field would win.
  const data = { username, token, userId, sessionId, phone, deviceId: session.deviceId, ...fields };
  // A refusal is looked for in the body of the answer, so a failed save stops the test here and
  // not later as a puzzling gap in a list.
  expect((await (await page.request.post(path, { data })).json()).error).toBeUndefined();
}

test('three letters, a suggestion, the topic; with the keyboard alone, too', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/reference');
  // Recording starts before the first letter, since the array holds what is sent from now on. It
  // is read only after the topic has opened.
  const searches = sentTo(page, '/pwa/book/uptodateSearch');
  await field(page).click();
  await page.keyboard.type('hyp');
  await found(page)
    .getByRole('button', { name: /hyperkalaemia/i })
    .first()
    .click();
  await expect(field(page)).toHaveValue(/hyperkalaemia/i);
  await found(page)
    .getByRole('button', { name: /^Hyperkalaemia: diagnosis/ })
    .click();
  await expect(page).toHaveURL(topic);
  expect(page.url()).toContain('title=Hyperkalaemia');
  // Matching against an array also compares its length: exactly one search may have gone out. The
  // three typed letters must therefore not cause one on this path, only the chosen suggestion.
  expect(searches).toMatchObject([{ searchText: expect.stringMatching(/hyperkalaemia/i), uptodateGroup: 'X' }]);

  await page.goto('/reference');
  // The field is disabled until the reference has loaded, and focus() does not wait for that by
  // itself. Without this line the letters could be typed into nothing.
  await expect(field(page)).toBeEnabled();
  await field(page).focus();
  await page.keyboard.type('asthma');
  await expect(
    found(page)
      .getByRole('button', { name: /asthma/i })
      .first(),
  ).toBeVisible();
  await page.keyboard.press('Enter');
  const first = found(page)
    .getByRole('button', { name: /^Asthma/ })
    .first();
  await expect(first).toBeVisible();
  // Past the clear button and the groups into the list, which stays open for it.
  for (let step = 0; step < 12 && !(await first.evaluate((one) => one === document.activeElement)); step++) {
    // Focus is tested before each press, so no Tab goes too far. After twelve the loop gives up,
    // and the expectation on the address then fails instead of the test running on without end.
    await page.keyboard.press('Tab');
  }
  // Gives a list that closes shortly after the field loses focus the time to do so. Enter would
  // then miss the topic and the address would stay as it is.
  await page.waitForTimeout(200);
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(topic);
});

test('the address opens a place in the contents, and back walks up to the root and home', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/home');
  // Two of the four parts, x and -3, cannot be the place of an entry, yet the page must open on a
  // level with Coronary disease. Three presses of Back then lead through the contents to /home,
  // which was opened just before.
  await page.goto('/reference?tocPath=1,x,-3,8');
  await expect(button(page, 'Coronary disease')).toBeVisible();
  await press(page, 'Back');
  await expect(button(page, 'Cardiology')).toBeVisible();
  await press(page, 'Back');
  await expect(button(page, 'Respiratory Medicine')).toBeVisible();
  await press(page, 'Back');
  await expect(page).toHaveURL('/home');
});

test('a search that failed says so, and a reference that could not be read opens by itself later', async ({ page, phone }) => {
  await signIn(page, phone);
  // Set before the page is opened, so that its very first load fails.
  await goWrong(page, '**/cursor/uptodate/load', 'status=503');
  await page.goto('/reference');
  await expect(front(page).getByRole('alert')).toBeVisible();
  // With no reference loaded there is nothing to search, so the field must not take text.
  await expect(field(page)).toBeDisabled();
  await workAgain(page, '**/cursor/uptodate/load');
  await press(page, 'تلاش مجدد');
  await expect(button(page, 'Cardiology')).toBeVisible();

  await goWrong(page, '**/pwa/book/uptodateSearch', 'refuse');
  await field(page).fill('sepsis');
  await page.keyboard.press('Enter');
  await expect(found(page).getByRole('alert')).toBeVisible();
  // A failure must not look like an empty result, which would tell the reader that no such topic
  // exists.
  await expect(found(page)).not.toContainText('No results found.');
  await workAgain(page, '**/pwa/book/uptodateSearch');
  await found(page).getByRole('button', { name: 'تلاش مجدد' }).click();
  await expect(
    found(page)
      .getByRole('button', { name: /^Sepsis/ })
      .first(),
  ).toBeVisible();
});

test('history, bookmarks and highlights of the reference lead to the exact place', async ({ page, phone }) => {
  await signIn(page, phone);
  const article = { bookId: uptodateBookId, bookTitle: 'UpToDate', contentId: '2001', contentTitle: 'Heart failure' };
  await save(page, '/pwa/book/saveFavorite', { favorite: article });
  const graphicFavorite = { ...article, graphicId: '200151', graphicTitle: 'The way through' };
  // Built from the same article, so the graphic belongs to topic 2001 and is found under the title
  // Heart failure.
  await save(page, '/pwa/book/saveGraphicFavorite', { graphicFavorite });
  const highlight = { ...article, highlightedText: 'The heart cannot fill or empty', colour: 'green' };
  const persian = { contentId: '1001', contentTitle: 'Pneumonia', highlightedText: 'توصیه‌های واکسیناسیون بزرگسالان' };
  // Saves two highlights. In the second, the fields of persian replace the topic, its title and
  // the text, while the book and the colour stay: one mark lies in 2001, the other in 1001.
  for (const contentInfo of [highlight, { ...highlight, ...persian }]) {
    await save(page, '/pwa/book/saveContentInfo', { contentInfo });
  }

  await page.goto('/reference');
  await press(page, 'Bookmarks');
  // The row must start with the title and end with the count. Two bookmarks were saved for this
  // topic, but one of them is the article itself, so the graphics count as one.
  await press(page, /^Heart failure.*1 graphic bookmark$/);
  await press(page, 'The way through');
  await expect(page).toHaveURL(/openGraphicId=200151&openFigureId=200151/);
  await page.locator('ion-modal').getByRole('button', { name: 'Close' }).click();
  await press(page, 'Back');
  await expect(button(page, 'The way through')).toBeVisible();

  await page.goto(`/reference/list/bookmarks?bookId=${uptodateBookId}`);
  await press(page, 'Articles');
  await press(page, 'Heart failure');
  await expect(page).toHaveURL(topic);

  await page.goto(`/reference/list/highlights?bookId=${uptodateBookId}`);
  await press(page, /^Heart failure.*1 highlight$/);
  await press(page, 'View highlight in text');
  await expect(page).toHaveURL(/\/content-viewer\?.*highlightText=The%20heart/);
  // The address is checked for the beginning of the text alone; the whole of it must travel in the
  // state of the history entry, from which the reader can find the passage.
  expect(await page.evaluate(() => history.state.focusHighlightText)).toBe('The heart cannot fill or empty');
  // The outline takes the place of the page in which the topic was read.
  const body = front(page).locator('.content-viewer-body');
  const line = body.getByText('TREATMENT', { exact: true });
  // The jump to the mark has to be over before the test scrolls by itself. A late jump would move
  // the page away from TREATMENT again.
  await expect(body.locator('mark')).toBeInViewport();
  await line.scrollIntoViewIfNeeded();
  await press(page, 'Article outline');
  await front(page).getByRole('link', { name: 'INTRODUCTION' }).click();
  await expect(page).toHaveURL(/fromOutline=1/);
  await press(page, 'Back');
  await press(page, 'Back');
  // After two steps back the text must stand where it was left, at TREATMENT, and not at the mark
  // that first opened it. The third Back leaves it for the list of highlights.
  await expect(line).toBeInViewport();
  await press(page, 'Back');
  await expect(button(page, 'View highlight in text')).toBeVisible();

  await page.goto(`/reference/list/highlights?bookId=${uptodateBookId}`);
  await press(page, /^Pneumonia.*1 highlight$/);
  await press(page, 'View highlight in text');
  // The saved words are Persian, so the mark is looked for in the translation and has to be
  // scrolled into view there.
  await expect(translation(page).locator('mark', { hasText: persian.highlightedText })).toBeInViewport();

  await page.goto(`/reference/list/most-views?bookId=${uptodateBookId}`);
  // The ending allows both "1 view" and "2 views", as the number depends on the visits made. The
  // topic expected next, 2001, was opened repeatedly above, 1001 once.
  await press(page, /\d views?$/);
  await expect(page).toHaveURL(/contentId=2001/);
  // A list of this name is not among those used above, and the address falls back to the reference
  // itself.
  await page.goto('/reference/list/favourites');
  await expect(page).toHaveURL('/reference');
});

test('an older edition comes with the connection, is asked by its folder and named in every title', async ({ page, phone }) => {
  await signIn(page, phone);
  await beginWithoutNetwork(page);
  await page.goto('/reference/archive');
  await expect(front(page)).toContainText('اینترنت را روشن کنید');
  await tellOfNetwork(page, true);
  await press(page, /UpToDate · December 2025/);
  await expect(front(page)).toContainText('Archive December 2025');
  // What the page was told of the network does not outlast a reload: the field is disabled again
  // until tellOfNetwork is repeated. The same holds for the reload further down.
  await page.reload();
  await expect(field(page)).toBeDisabled();
  await tellOfNetwork(page, true);
  // Each path gets its own array, and both start before the first level is opened, so that the
  // requests for contents and for searches are caught.
  const [levels, searches] = ['/pwa/book/loadToc', '/pwa/book/uptodateSearch'].map((path) => sentTo(page, path));
  await press(page, 'Cardiology');
  await expect(button(page, 'Rhythm')).toBeVisible();
  await field(page).fill('asthma');
  await page.keyboard.press('Enter');
  await found(page)
    .getByRole('button', { name: /^Asthma: diagnosis/ })
    .click();
  await expect(page).toHaveURL(/archiveFolderName=uptodate_202512/);
  expect(new URL(page.url()).searchParams.get('bookTitle')).toMatch(/\(December 2025\)$/);
  // Guards the loop below, which would pass without checking anything if nothing had been
  // recorded. One level and one search already make two.
  expect([...levels, ...searches].length).toBeGreaterThan(1);
  for (const asked of [...levels, ...searches]) expect(asked).toMatchObject({ archiveFolderName: 'uptodate_202512' });
  await press(page, 'Back');
  await expect(found(page).getByRole('button', { name: /^Asthma: diagnosis/ })).toBeVisible();
  // Ends the search so that the contents, with Rhythm among them, can be pressed again.
  await press(page, 'Clear');
  await press(page, 'Rhythm');
  await press(page, /^Atrial fibrillation/);
  await expect(page).toHaveURL(topic);
  // After a reload only the address says where the topic was found.
  await page.reload();
  await press(page, 'Back');
  await expect(front(page)).toContainText('Archive December 2025');
  await tellOfNetwork(page, true);
  await expect(button(page, /^Atrial fibrillation/)).toBeVisible();
});

test('the table of contents keeps its place in the address, and hands it on', async ({ page, phone }) => {
  await signIn(page, phone);
  await page.goto('/table-of-content');
  await press(page, 'Cardiology');
  await expect(page).toHaveURL(/tocPath=1$/);
  await press(page, 'Rhythm');
  await expect(button(page, /^Atrial fibrillation/)).toBeVisible();
  await field(page).fill('asthma');
  await page.keyboard.press('Enter');
  await found(page)
    .getByRole('button', { name: /^Asthma: diagnosis/ })
    .click();
  // The topic was found by searching, yet it carries the level that was open, Cardiology and then
  // Rhythm, as a path of two parts. The way back depends on it.
  await expect(page).toHaveURL(/fromToc=1&tocPath=1,\d+/);
  await page.goBack();
  await expect(button(page, /^Atrial fibrillation/)).toBeVisible();
  await press(page, 'Back');
  await expect(button(page, 'Rhythm')).toBeVisible();
  await press(page, 'Back');
  await expect(button(page, 'Respiratory Medicine')).toBeVisible();
});

test('a long level is filtered, and whoever came from the calculators returns there', async ({ page, phone }) => {
  await signIn(page, phone);
  // Makes the titles Score 0 to Score 59 with the ids 900 to 959. Only the last contains "score
  // 59", so the filter leaves 1 of 60, and the small letter shows that case does not matter.
  const list = Array.from({ length: 60 }, (_, place) => ({ id: 900 + place, title: `Score ${place}`, contentId: '2001' }));
  // Must stand before the page is opened, or the first level would come from the service.
  await page.route('**/pwa/book/loadToc', (route) => route.fulfill({ json: { parentName: 'Scores', list } }));
  await page.goto('/table-of-content?tocPath=1&returnTo=calculators');
  await expect(front(page)).toContainText('60 of 60 entries');
  await front(page).getByPlaceholder('Filter entries...').fill('score 59');
  await expect(front(page)).toContainText('1 of 60 entries');
  await press(page, 'Score 59');
  await expect(page).toHaveURL(/\/content-(outline|viewer)\?.*returnTo=calculators/);
  await page.goBack();
  // The address named a level below the root, but returnTo takes precedence: Back goes to the
  // calculators and not up one level.
  await press(page, 'Back');
  await expect(page).toHaveURL('/calculators');
});

test('on a small phone the choice between online and offline stands inside its card', async ({ page, phone }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn(page, phone);
  // Comes before the page is opened, so that the app finds the shell when it starts. The address
  // below then has its route behind a hash.
  await inDesktopShell(page);
  await page.goto('/#/reference');
  const choice = front(page).getByRole('group', { name: 'Reading mode' });
  await expect(choice).toBeVisible();
  // The second box is that of the parent element. A box is null for an element that is not
  // visible, which is why the visibility is awaited first.
  const [inner, outer] = [await choice.boundingBox(), await choice.locator('..').boundingBox()];
  expect(inner!.x + inner!.width).toBeLessThanOrEqual(outer!.x + outer!.width);
});

test('a guest reads the contents, and signs in for what is behind them', async ({ page }) => {
  await page.goto('/reference');
  await press(page, 'Cardiology');
  await press(page, 'Rhythm');
  await press(page, /^Atrial fibrillation/);
  // No phone is used in this test, so nobody is signed in. The contents open all the same, and the
  // topic is where the guest is sent to sign in, with its encoded address to return to.
  await expect(page).toHaveURL(/\/login\?returnUrl=%2Fcontent-/);
  await page.goto('/reference');
  await expect(button(page, 'Cardiology')).toBeVisible();
  await press(page, 'History');
  await expect(page).toHaveURL(new RegExp(`/login\\?returnUrl=%2Freference%3FbookId%3D${uptodateBookId}`));
});

test('another book keeps its record and its name on the way down and up its contents', async ({ page, phone }) => {
  await signIn(page, phone);
  const found = await page.request.get('/app/book/library', { params: { query: 'Principles of Cardiology' } });
  const [book] = (await found.json()).result;
  await page.goto(`/table-of-content?bookId=${book.id}`);
  await expect(button(page, 'Illnesses')).toBeVisible();
  // Puts the record where the page looks for it after a reload, since the state of a history entry
  // survives one. The existing state is spread first so that the keys already kept there are not
  // lost.
  await page.evaluate((record) => history.replaceState({ ...history.state, book: record, offlineMode: 'online' }, ''), book);
  await page.reload();
  // Starts after the reload, so visits reported while the page was being prepared do not count.
  const visits = sentTo(page, '/pwa/book/saveHistory');
  await press(page, 'Illnesses');
  await press(page, 'Rhythm');
  await press(page, 'Back');
  await press(page, 'Rhythm');
  await press(page, /^Atrial fibrillation/);
  // Of another publisher, hence in the reader for books.
  await expect(page).toHaveURL(/\/(book-content|content-outline)\?.*bookTitle=Principles/);
  // Four is the number of steps down: Illnesses, Rhythm, Rhythm again and the topic. The reports
  // may lag behind the presses, hence the polling.
  await expect.poll(() => visits.length).toBe(4);
  for (const visit of visits) expect(visit).toMatchObject({ history: { bookName: book.title } });
});
