/*
 * Drives the chapter reader in a browser: opening chapters, following links, marking, copying,
 * noting, searching and printing. The page is signed in with the `phone` fixture before each test,
 * and tests that need a second device or a second account sign in another page themselves.
 * Chapters are opened through `openChapter`, and their text is looked at through `article(page)`.
 * Faults are laid on a route with `goWrong` and lifted with `workAgain`, so a retry has to come
 * after the lifting. Many tests share one chapter, whose wording they quote.
 */
import type { Page } from '@playwright/test';
import { pauseOfPage } from './support/front-page.ts';
import {
  expect,
  goWrong,
  holdAnswers,
  loseConnection,
  openInApp,
  ownDigits,
  sentTo,
  signIn,
  test,
  toastSays,
  workAgain,
} from './support/journey.ts';
import { article, openChapter, selectWords } from './support/reader.ts';

const ward = 'Handbook of the Medical Ward';
/**
 * Several tests lean on what this chapter holds: the words 'mostly silent', the link 'see Causes',
 * one figure and one table. Changing its text can break them together.
 */
const kidneyInjury = '3003';
/**
 * Playwright otherwise matches part of a name and ignores case, so 'Notes' would also find 'Save
 * notes' and the click would fail on two matches.
 */
const tool = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * The target of a link may carry either class. The locator is looked up anew at each check, and a
 * check on a single element fails when two are lit at once.
 */
const flashing = (page: Page) => article(page).locator('.content-target-highlight, .reference-highlight');

// The session has to be there before a chapter is opened. The guest test takes it away again by
// clearing localStorage.
test.beforeEach(async ({ page, phone }) => signIn(page, phone));

test.describe('a chapter of each publisher reads as prepared, and its links lead to their places', () => {
  // Each `look` starts on a chapter whose heading and first image have already been seen, so it
  // holds just the steps that are peculiar to that publisher.
  const kinds: [publisher: string, book: string, chapter: string, heading: string, look: (page: Page) => Promise<void>][] = [
    [
      'McGraw Hill',
      'Essentials of Internal Medicine',
      '3002',
      'Chapter 12: Anticoagulation',
      async (page) => {
        await page.getByRole('tab', { name: 'Tables' }).click();
        await expect(article(page).getByText('The decision to anticoagulate')).toBeHidden();
        // The sentence checked above is hidden while the tables are shown, so the full chapter is
        // brought back before a link in the text is followed.
        await page.getByRole('tab', { name: 'Full Chapter' }).click();
        await article(page).getByRole('link', { name: 'Table 12-2' }).first().click();
        await expect(flashing(page)).toBeVisible();
        await article(page).getByRole('button', { name: 'View Table' }).first().click();
        await expect(page.locator('ion-modal').getByRole('table')).toBeVisible();
        await page.goBack();
        // A count of zero asks that the modal has left the document; one that was merely hidden
        // would still be counted.
        await expect(page.locator('ion-modal')).toHaveCount(0);
      },
    ],
    [
      'Oxford',
      ward,
      kidneyInjury,
      'Acute Kidney Injury',
      async (page) => {
        await article(page).getByRole('link', { name: 'see Causes' }).click();
        await expect(flashing(page)).toContainText('Causes');
        await article(page).getByRole('link', { name: 'Fig. 21.1' }).click();
        // The target of the click before may still be lit, so the figure is asked for by its own
        // id and not through `flashing`.
        await expect(article(page).locator('#jumplink-figureGroup-21-1')).toHaveClass(/content-target-highlight/);
      },
    ],
    [
      'Springer',
      'Cardiology in Questions',
      '3001',
      'Reading a Low Haemoglobin',
      async (page) => {
        const companion = page.getByRole('navigation', { name: 'Article outline' });
        await companion.getByText('View in article').first().click();
        await expect(flashing(page)).toContainText('Fig. 1');
        await companion.getByRole('link', { name: 'Size First' }).click();
        // The figure from the step before may still be lit. Without `last()` two matches would
        // fail the check, and the newer target stands further down the document.
        await expect(flashing(page).last()).toContainText('Size First');
      },
    ],
    [
      'Ovid',
      'Twelve Patients a Night',
      '3006',
      'The First Hour of Sepsis',
      async (page) => {
        await article(page).getByRole('link', { name: 'Fig. 1' }).click();
        await expect(flashing(page)).toBeVisible();
      },
    ],
    [
      'ClinicalKey',
      'Procedures, One at a Time',
      '3004',
      'Aspiration of the Knee',
      async (page) => {
        await article(page).getByText('watch the bulge test').click();
        // A player or an alert in the modal will do, so the test does not depend on the video
        // being playable. Both at once would fail, since the check takes one element.
        await expect(page.locator('ion-modal video, ion-modal [role=alert]')).toBeVisible();
      },
    ],
  ];
  // The tests are registered while the file loads, one for each row, and the publisher is the
  // title under which a failure is reported.
  for (const [publisher, book, chapter, heading, look] of kinds) {
    test(publisher, async ({ page }) => {
      await openChapter(page, book, chapter);
      await expect(page.getByRole('heading', { level: 1, name: heading })).toBeVisible();
      // An image passes once its source is a data URL, so one that still waits for its bytes does
      // not count as shown.
      await expect(article(page).locator('img[src^="data:"]').first()).toBeVisible();
      await look(page);
    });
  }
});

test('a figure opens over the page, zooms, and Back returns to the text', async ({ page }) => {
  await openChapter(page, ward, kidneyInjury);
  await article(page).locator('img[data-book-figure]').first().click();
  await tool(page, 'Zoom in').click();
  // The button that resets the zoom also shows the scale, and one press of 'Zoom in' has to bring
  // it to 150%.
  await expect(tool(page, 'Reset zoom')).toHaveText('150%');
  await tool(page, 'Bookmark figure').click();
  await expect(tool(page, 'Bookmark figure')).toHaveAttribute('aria-pressed', 'true');
  await page.goBack();
  await expect(page.locator('app-image-viewer')).toHaveCount(0);
  await article(page).locator('img[data-book-figure]').first().click();
  // The viewer is opened a second time to close it in another way: by a click 20 pixels in from
  // its top left corner instead of Back.
  await page.locator('app-image-viewer').click({ position: { x: 20, y: 20 } });
  await expect(page.locator('app-image-viewer')).toHaveCount(0);
  await expect(article(page)).toBeVisible();
});

test('highlights are there after a reload and on another device', async ({ page, browser, phone }) => {
  const words = 'mostly silent';
  const mark = article(page).locator('mark', { hasText: words });
  const saved = sentTo(page, '/pwa/book/saveContentInfo');
  // A reload could cut off a save that is still on its way. The browser adds a timing entry when a
  // request is over, so the reload waits until there are as many entries as saves sent: with two
  // sent and one answered, it waits for the second.
  const reload = async () => {
    await expect
      .poll(async () => page.evaluate(() => performance.getEntriesByName(`${location.origin}/pwa/book/saveContentInfo`).length))
      .toBe(saved.length);
    // The timing entries go with the old document, so the list has to start from zero too. With
    // one save before the reload and one after it, the next wait would otherwise ask for two
    // entries where one can come.
    saved.length = 0;
    await page.reload();
  };
  await openChapter(page, ward, kidneyInjury);
  await selectWords(page, words);
  // The colour buttons have Persian names: سبز is green, صورتی is pink and زرد, used further down,
  // is yellow.
  await tool(page, 'سبز').click();
  await expect(mark).toHaveAttribute('data-colour', 'green');
  await reload();
  await mark.click();
  // Underline and colour are chosen in two steps but end in one value, 'pink-underline', on the
  // same mark.
  await tool(page, 'Highlight underline').click();
  await tool(page, 'صورتی').click();
  await expect(mark).toHaveAttribute('data-colour', 'pink-underline');
  // The attribute would be right even if no style answered to it, so the colour that is really
  // drawn is checked as well.
  await expect(mark).toHaveCSS('text-decoration-color', 'rgb(219, 39, 119)');
  await reload();

  // A new context shares no storage with the first, so the highlight has to come from the server.
  // The `reload()` above has already waited for the save to be answered.
  const other = await (await browser.newContext()).newPage();
  await signIn(other, phone);
  await other.goto(page.url());
  await expect(article(other).locator('mark', { hasText: words })).toHaveAttribute('data-colour', 'pink-underline');
  await other.context().close();

  const menu = page.getByRole('toolbar', { name: 'Text selection tools' });
  await mark.click();
  await expect(menu).toBeVisible();
  // A click elsewhere closes the toolbar but must leave the highlight in place, because the next
  // step clicks on it again.
  await page.mouse.click(20, 400);
  await expect(menu).toHaveCount(0);
  await mark.click();
  await tool(page, 'Remove highlight').click();
  await expect(mark).toHaveCount(0);
  await reload();
  await expect(article(page)).toContainText(words);
  // The count of zero would pass at once if highlights were drawn a moment after the text. The
  // pause gives one that wrongly survived the time to appear.
  await page.waitForTimeout(500);
  await expect(mark).toHaveCount(0);
});

test('what is selected from inside a highlight on is copied and coloured whole, cells and signs as on the page', async ({
  page,
  context,
}) => {
  // `copied` reads the clipboard from within the page, which needs this permission.
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  const copied = () => page.evaluate(() => navigator.clipboard.readText());
  const marks = article(page).locator('mark');
  await openChapter(page, ward, kidneyInjury);
  await selectWords(page, '≥354 µmol/L');
  await tool(page, 'سبز').click();
  await expect(marks).toHaveText(['≥354 µmol/L']);

  // The selection starts inside the highlight, just after its '≥', and ends in the next cell of
  // the table. As it reaches beyond the highlight, the toolbar must not offer to remove one.
  await selectWords(page, '354', 'mL/kg/h');
  await expect(tool(page, 'Remove highlight')).toHaveCount(0);
  await tool(page, 'Copy').click();
  // The copy begins at '354' without the '≥' that was not selected, sets ' | ' between the two
  // cells, and keeps '<' as a plain sign.
  await expect.poll(copied).toBe('354 µmol/L (4.0 mg/dL), or dialysis begun | <0.3 mL/kg/h');
  await selectWords(page, '354', 'mL/kg/h');
  await tool(page, 'صورتی').click();
  // The first mark keeps its words and the new colour takes up where it ends. One selection thus
  // gives two further marks, the rest of the first cell and the part in the second. White space is
  // evened out in this comparison, so the leading blank is not itself tested.
  await expect(marks).toHaveText(['≥354 µmol/L', ' (4.0 mg/dL), or dialysis begun', '<0.3 mL/kg/h']);

  await marks.first().click();
  await tool(page, 'Copy').click();
  await expect.poll(copied).toBe('≥354 µmol/L');
});

test('a highlight that could not be saved says so and goes, and offline none is made', async ({ page }) => {
  await openChapter(page, ward, kidneyInjury);
  await goWrong(page, '**/pwa/book/saveContentInfo', 'status=503');
  await selectWords(page, 'mostly silent');
  await tool(page, 'زرد').click();
  // There are no marks before the highlight is made either. Waiting for the message first proves
  // that the save was tried before the marks are counted.
  await toastSays(page, 'Could not save highlight.');
  await expect(article(page).locator('mark')).toHaveCount(0);
  await loseConnection(page);
  await selectWords(page, 'mostly silent');
  await tool(page, 'زرد').click();
  // The 503 is still laid on the route, but the message now speaks of the missing connection. The
  // toolbar stays open, so the selection can still be used.
  await toastSays(page, 'باید به اینترنت وصل باشید');
  await expect(page.getByRole('toolbar', { name: 'Text selection tools' })).toBeVisible();
  await expect(article(page).locator('mark')).toHaveCount(0);
});

test('notes cannot be lost', async ({ page }) => {
  const openNotes = async () => {
    await tool(page, 'More tools').click();
    await tool(page, 'Notes').click();
  };
  const field = page.getByRole('textbox', { name: 'Write your personal notes' });
  const save = tool(page, 'Save notes');
  await openChapter(page, ward, kidneyInjury);
  await openNotes();
  await field.fill('پتاسیم را فردا ببین');
  await goWrong(page, '**/pwa/book/saveContentInfo', 'refuse=Busy');
  await save.click();
  await expect(page.getByRole('alert')).toBeVisible();
  // This wording is typed after the refused save and is not sent by the button before the reload.
  // It has to come back all the same, so unsaved text must outlive the page.
  await field.fill('پتاسیم را فردا ببین، کراتینین هم');
  await page.reload();
  await openNotes();
  await expect(field).toHaveValue('پتاسیم را فردا ببین، کراتینین هم');
  await workAgain(page, '**/pwa/book/saveContentInfo');
  await save.click();
  // The editor closes once a save has succeeded; after the refused one it stayed open with an
  // alert.
  await expect(field).toHaveCount(0);

  await page.reload();
  await expect(article(page)).toBeVisible();
  await goWrong(page, '**/pwa/book/loadContentInfo', 'status=503');
  await openNotes();
  await expect(page.getByText('Could not load notes.')).toBeVisible();
  // The stored notes are unknown while loading fails. If saving were possible now, an empty field
  // could take their place.
  await expect(save).toBeDisabled();
  await workAgain(page, '**/pwa/book/loadContentInfo');
  await tool(page, 'تلاش مجدد').click();
  await expect(field).toHaveValue('پتاسیم را فردا ببین، کراتینین هم');
});

test('notes stay with their writer when somebody else signs in in another window', async ({ page, phone }) => {
  const field = page.getByRole('textbox', { name: 'Write your personal notes' });
  const openNotes = async () => {
    await tool(page, 'More tools').click();
    await tool(page, 'Notes').click();
  };
  await openChapter(page, ward, kidneyInjury);
  await selectWords(page, 'mostly silent');
  await tool(page, 'سبز').click();
  await expect(article(page).locator('mark')).toHaveCount(1);
  await openNotes();
  await field.fill('پتاسیم را فردا ببین');

  // A page in the same context shares localStorage with the first, so signing in here changes the
  // account beneath the open chapter.
  const other = await page.context().newPage();
  await signIn(other, `0912${ownDigits()}`);
  // The first window is not reloaded and has to notice the change by itself: the notes close and
  // the highlight goes, while the chapter stays.
  await expect(field).toHaveCount(0);
  await expect(article(page)).toContainText('mostly silent');
  await expect(article(page).locator('mark')).toHaveCount(0);
  await openNotes();
  // The first writer's text was never saved with the button, and the second account must not find
  // it in the field.
  await expect(field).toHaveValue('');
  await tool(page, 'Close').click();

  // When the first account returns, its highlight and its unsaved text have to be there again, so
  // neither may be thrown away at the change.
  await signIn(other, phone);
  await expect(article(page).locator('mark')).toHaveCount(1);
  await openNotes();
  await expect(field).toHaveValue('پتاسیم را فردا ببین');
});

test('a chapter goes to paper with its figures, tables and links', async ({ page }) => {
  // The script runs in each frame before the frame's own scripts, so printing from a frame is
  // caught too and its HTML is left on the top window. It takes effect at the next navigation,
  // hence its place before `openChapter`. The 'afterprint' event tells the app that printing is
  // over, as the real dialog would.
  await page.addInitScript(() => {
    window.print = () => {
      (window.top as unknown as { printed: string }).printed = document.documentElement.outerHTML;
      dispatchEvent(new Event('afterprint'));
    };
  });
  await openChapter(page, ward, kidneyInjury);
  await expect(article(page)).toBeVisible();
  await tool(page, 'More tools').click();
  await tool(page, 'Save as PDF').click();
  const printed = await page.waitForFunction(() => (window as unknown as { printed?: string }).printed);
  // The saved HTML is parsed into a separate document, so what is counted is the paper and not the
  // chapter on the screen. An image without a source would leave an empty space in print.
  const paper = await printed.evaluate((html) => {
    const document = new DOMParser().parseFromString(html!, 'text/html');
    const count = (selector: string) => document.querySelectorAll(selector).length;
    return {
      figures: count('img[src^="data:"]'),
      empty: count('img:not([src])'),
      tables: count('table'),
      links: count('a[href^="#"]'),
    };
  });
  expect(paper).toMatchObject({ figures: 1, empty: 0, tables: 1 });
  expect(paper.links).toBeGreaterThan(1);
});

test('a journal’s own PDF opens in a window of its own, or says that there is none', async ({ page }) => {
  await openChapter(page, 'Annals of Cardiology', '2001');
  const link = article(page).getByRole('link', { name: 'As it was printed' });
  // The wait for the window begins before the click, since the event could otherwise pass before
  // anybody listens.
  const opened = page.waitForEvent('popup');
  await link.click();
  const pdf = await opened;
  // The window may open before it has its address, so the address is polled until it is that of a
  // blob.
  await expect.poll(() => pdf.url()).toMatch(/^blob:/);
  await pdf.close();
  await goWrong(page, '**/pwa/book/loadSinglePdf', 'status=503');
  const empty = page.waitForEvent('popup');
  await link.click();
  await expect(page.getByRole('alert')).toContainText('Could not load PDF.');
  const popup = await empty;
  // On failure a window still opens, and the app has to close it again; the message stands on the
  // chapter's page.
  await expect.poll(() => popup.isClosed()).toBe(true);
});

test('a drug’s Iranian brands are one tap away, by dose', async ({ page }) => {
  await openChapter(page, 'Essentials of Internal Medicine', '3002');
  await article(page)
    .getByRole('link', { name: /برندهای ایرانی/ })
    .first()
    .click();
  const sheet = page.getByRole('dialog', { name: 'برندهای ایرانی' });
  const companies = sheet.locator('.qds-company');
  await expect(companies.first()).toBeVisible();
  const doses = sheet.getByRole('group', { name: 'انتخاب دوز' }).getByRole('button');
  await doses.nth(1).click();
  await expect(doses.nth(1)).toHaveAttribute('aria-pressed', 'true');
  // A label may be broken over lines: '5' and 'mg' on two lines become '5 mg', which can then be
  // looked for in the product names.
  const dose = (await doses.nth(1).innerText()).replace(/\s+/g, ' ').trim();
  await companies.first().getByRole('button').click();
  const products = companies.first().locator('li b');
  // `allInnerTexts` does not wait, and a loop over an empty list would pass without checking
  // anything.
  await expect(products.first()).toBeVisible();
  for (const product of await products.allInnerTexts()) expect(product).toContain(dose);
  await page.goBack();
  await expect(sheet).toHaveCount(0);
  await expect(article(page)).toBeVisible();

  await loseConnection(page);
  await article(page)
    .getByRole('link', { name: /برندهای ایرانی/ })
    .first()
    .click();
  await expect(page.getByText('نیاز به اینترنت دارد')).toBeVisible();
});

test('a chapter that does not come says why, and comes when asked again', async ({ page }) => {
  const path = '**/pwa/book/loadContent/*';
  await openChapter(page, ward, 'no-such-chapter');
  await expect(page.getByRole('alert')).toContainText('Content not found');
  // Without a chapter there is nothing to print, but its notes can still be written and saved.
  await tool(page, 'More tools').click();
  await expect(tool(page, 'Save as PDF')).toBeDisabled();
  await tool(page, 'Notes').click();
  await expect(tool(page, 'Save notes')).toBeEnabled();
  // Each round lays the fault before opening and lifts it before asking again. In the later rounds
  // the fault has to show although the same chapter was read a moment ago.
  for (const fault of ['status=503', 'cut', 'broken']) {
    await goWrong(page, path, fault);
    await openChapter(page, ward, kidneyInjury);
    await expect(page.locator('app-page-state')).toBeVisible();
    await workAgain(page, path);
    await tool(page, 'تلاش مجدد').click();
    await expect(article(page)).toContainText('mostly silent');
  }
});

test('a late chapter never takes the place of a newer one', async ({ page }) => {
  await openChapter(page, ward, kidneyInjury);
  await expect(article(page)).toBeVisible();
  // The chapter is named in the body of the request and not matched in the path, so the body
  // decides: the answer for '2001' is held and that for '2006' goes through.
  const late = await holdAnswers(
    page,
    '**/pwa/book/loadContent/*',
    (request) => (request.postDataJSON() as { contentId: string }).contentId === '2001',
  );
  const go = (contentId: string) => openInApp(page, page.url().replace(/contentId=\d+/, `contentId=${contentId}`));
  await go('2001');
  // The older request must really be under way before the newer chapter is opened, or there would
  // be no late answer to test.
  await late.asked;
  await go('2006');
  // The check minds upper and lower case, so the first letter is left out to match both 'Aortic'
  // and 'aortic'.
  await expect(article(page)).toContainText('ortic stenosis');
  await late.letGo();
  await expect(article(page)).toContainText('ortic stenosis');
});

test('words are found from the address, and one after another', async ({ page }) => {
  await openChapter(page, ward, kidneyInjury, { searchText: 'potassium' });
  const count = page.getByRole('search').getByRole('status');
  // The total has to begin with 2 to 9. With a single match '1 / 1' would pass the next check
  // without any move.
  await expect(count).toHaveText(/^1 \/ [2-9]/);
  await tool(page, 'Previous match').click();
  // Going back from the first match leads round to the last, so both numbers must be the same, as
  // in '4 / 4'.
  await expect(count).toHaveText(/^(\d+) \/ \1$/);
  await expect(article(page).locator('.content-search-mark--active')).toBeInViewport();
  await tool(page, 'Search in article').click();
  await expect(article(page).locator('mark')).toHaveCount(0);
});

test('a guest signs in and is back at the chapter', async ({ page }) => {
  await page.evaluate(() => localStorage.clear());
  await openChapter(page, ward, kidneyInjury);
  // The address wanted is carried along in encoded form: '%2Fbook-content' is '/book-content'.
  await expect(page).toHaveURL(/\/login\?returnUrl=%2Fbook-content/);
});

test('the line that is being read stays where it is when the text grows or the phone is turned', async ({ page }) => {
  await openChapter(page, ward, kidneyInjury);
  const line = article(page).getByText('Two causes at once');
  await line.evaluate((element) => element.scrollIntoView({ block: 'start' }));
  // The app takes note of the place once scrolling has paused.
  await pauseOfPage(page, 300);
  const before = (await line.boundingBox())!.y;
  // The layout may need a moment to settle, so the place is polled. A line that stood at 100 may
  // end at 103, but not at 104.
  const isHeld = () => expect.poll(async () => Math.abs((await line.boundingBox())!.y - before)).toBeLessThan(4);
  await tool(page, 'Increase font size').click();
  await isHeld();
  await page.setViewportSize({ width: 844, height: 390 });
  await isHeld();
  await page.reload();
  // The larger size has to outlive the reload.
  await expect(article(page)).toHaveCSS('font-size', /^19\.5/);
});

test('a link leads through the chapter, and every kind of Back to the line where it stood', async ({ page }) => {
  await openChapter(page, ward, kidneyInjury);
  const link = article(page).getByRole('link', { name: 'see Causes' });
  const before = (await link.boundingBox())!.y;
  // The second round starts where the first one ended, so a Back that missed the line would also
  // spoil the next measurement.
  for (const back of [() => tool(page, 'Back').click(), () => page.goBack()]) {
    await link.click();
    await expect(link).not.toBeInViewport();
    // The jump adds its own step to the history. Going back before that step is there would lead
    // out of the chapter instead of to the link.
    await expect.poll(() => page.evaluate(() => !!history.state?.talvoraReaderOverlay)).toBe(true);
    await back();
    await expect.poll(async () => Math.abs((await link.boundingBox())!.y - before)).toBeLessThan(4);
  }
  // Both jumps have been undone by now, so the same button leaves the chapter for the book.
  await tool(page, 'Back').click();
  await expect(page).toHaveURL(/\/bookhub/);
});

test.describe('a link leads to another article, and Back to the line where it stood', () => {
  const links: [publisher: string, book: string, chapter: string, link: string, leadsTo: string][] = [
    ['McGraw Hill', 'Essentials of Internal Medicine', '3002', 'Chapter 5', '2002'],
    ['Oxford', ward, kidneyInjury, 'Chapter 2', '2001'],
    ['Ovid', 'Twelve Patients a Night', '3006', 'elsewhere', '2001'],
    ['ClinicalKey', 'Procedures, One at a Time', '3004', 'Nights on Call', '3008'],
  ];
  for (const [publisher, book, chapter, words, leadsTo] of links) {
    test(publisher, async ({ page }) => {
      // The text in the address opens the find bar, which is closed at once. The check after Back
      // makes sure that returning to this address does not open it again.
      await openChapter(page, book, chapter, { searchText: 'asked for once' });
      await expect(page.locator('app-find-bar')).toBeVisible();
      await tool(page, 'Search in article').click();
      const section = article(page).getByRole('button', { name: 'Before the First Dose' });
      // In this chapter the link lies in a section that has to be opened first. Back must
      // therefore bring the section back open, or the link could not be in view.
      if (publisher === 'McGraw Hill') await section.click();
      const link = article(page).getByRole('link', { name: words, exact: true });
      await link.scrollIntoViewIfNeeded();
      // The chapters of some books are found by reading their contents first.
      await expect(link).toHaveAttribute('data-content-id', leadsTo);
      const before = (await link.boundingBox())!.y;
      await link.click();
      // An assertion that has to wait describes the page for its report, which takes seconds for a very long chapter.
      await page.waitForURL(new RegExp(`contentId=${leadsTo}`));
      await article(page).waitFor();
      await tool(page, 'Back').click();
      await expect(link).toBeInViewport();
      await expect(page.locator('app-find-bar')).toHaveCount(0);
      await expect.poll(async () => Math.abs((await link.boundingBox())!.y - before)).toBeLessThan(4);
    });
  }
});
