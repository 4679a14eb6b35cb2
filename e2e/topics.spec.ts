/*
 * Drives the topic reader end to end in a browser: outlines, topics, the links between them, and
 * what opens over them. Every test starts signed in and then enters by clicking through a table of
 * contents or by a URL from address(). Topics and outlines are looked up inside whatever front()
 * returns, so the checks concern the page in front. Several tests then walk back by the app's
 * button or the browser's history and compare the heading, scroll position or URL they land on.
 * The others cover language, editions, the calculator frame, failures and guests.
 */
import type { Locator, Page } from '@playwright/test';
import { uptodateBookId } from '../src/app/core/settings/fixed-ids.ts';
import { button, front, press } from './support/front-page.ts';
import { expect, goWrong, signIn, test, toastSays, workAgain } from './support/journey.ts';

const pneumonia = 'Community-acquired pneumonia in adults: treatment';

/**
 * `more` is appended as it stands, so it has to begin with & and be encoded already. The title is
 * the same word for each topic, which means that a heading found later comes from loaded content
 * and not from this URL.
 */
const address = (page: 'content-viewer' | 'content-outline', contentId: string, more = '') =>
  `/${page}?contentId=${contentId}&title=Topic${more}`;

/**
 * Ionic keeps earlier pages in the DOM, so an unscoped locator could match a topic that lies
 * beneath. Locators are looked up anew at each use, which lets one constant serve across
 * navigation.
 */
const topic = (page: Page): Locator => front(page).locator('article.content-viewer-body');
const outline = (page: Page): Locator => front(page).locator('.content-outline-body');
/**
 * hasText matches a part of the text regardless of case, and click() refuses more than one match,
 * so the name has to fit a single outline link.
 */
const entry = (page: Page, name: string) => outline(page).locator('a', { hasText: name }).click();

test.beforeEach(async ({ page, phone }) => {
  await signIn(page, phone);
});

test('a topic opens by its outline, and Back leads through links and topics to where it began', async ({ page }) => {
  await page.goto('/home');
  await page.goto(`/book-toc?bookId=${uptodateBookId}&bookTitle=UpToDate&bookType=uptodate2`);
  await press(page, 'Respiratory Medicine');
  await press(page, pneumonia);
  await entry(page, 'SUMMARY AND RECOMMENDATIONS');
  // The inner quotes belong to the text sought and set the cross-reference apart from a bare
  // mention of that section. last() picks the one furthest down, where the outline entry has just
  // led.
  const whereToTreat = topic(page).getByText("'Where to treat'").last();
  await expect(whereToTreat).toBeInViewport();

  await whereToTreat.click();
  await expect(topic(page).locator('#H2')).toBeInViewport();
  // Following the cross-reference moved within the same topic. Back must first undo that jump and
  // return to the sentence it started from, before it leaves the topic.
  await press(page, 'Back');
  await expect(whereToTreat).toBeInViewport();

  // The anchors matter: a plain string would match a part of the text, and so also a link such as
  // amoxicillin-clavulanate.
  const amoxicillin = topic(page)
    .locator('a.drug', { hasText: /^amoxicillin$/ })
    .first();
  // The app's button and the browser's history must do the same. They are kept as functions so
  // that nothing goes back until the drug topic is open, and each round ends in the topic where
  // the next one begins.
  for (const goBack of [() => press(page, 'Back'), () => page.goBack()]) {
    // Fixes the place that has to be restored: the link is in view when the topic is left, and
    // must be in view again after going back.
    await amoxicillin.scrollIntoViewIfNeeded();
    await amoxicillin.click();
    await expect(front(page).getByRole('heading', { name: 'Amoxicillin: drug information' })).toBeVisible();
    await goBack();
    await expect(front(page).getByRole('heading', { name: pneumonia })).toBeVisible();
    await expect(amoxicillin).toBeInViewport();
  }
  // One step now leaves the topic for its outline. The jump and both visits to the drug have been
  // used up by their own steps back and must leave nothing more to go through.
  await press(page, 'Back');
  await expect(outline(page)).toContainText('HOW LONG');
  await entry(page, 'HOW LONG');
  await expect(topic(page).locator('#H7')).toBeInViewport();
  await page.goBack();
  await expect(outline(page)).toBeVisible();
  await press(page, 'Back');
  // This is the button pressed at the start, so the way back has ended in the table of contents.
  await expect(button(page, pneumonia)).toBeVisible();
});

test('after a reload in a second topic Back leads to the outline of the first, or to the reference', async ({ page }) => {
  await page.goto(address('content-outline', '1001'));
  await entry(page, 'TREATMENT AT HOME');
  await topic(page)
    .locator('a.drug', { hasText: /^amoxicillin$/ })
    .first()
    .click();
  await expect(front(page).getByRole('heading', { name: 'Amoxicillin: drug information' })).toBeVisible();
  // A reload discards what the app held in memory, so Back has to work from what outlasts the
  // page, such as the URL, the history or storage.
  await page.reload();
  await expect(front(page).getByRole('heading', { name: 'Amoxicillin: drug information' })).toBeVisible();
  await press(page, 'Back');
  // Either destination is accepted, as the test's title says; what counts is that Back does not
  // stay in the drug topic or leave the app.
  await expect(page).toHaveURL(/\/(content-outline|reference)/);
});

test('an outline that was read in Persian opens in Persian, and turns English without a request', async ({ page }) => {
  await page.goto(address('content-outline', '1001'));
  await press(page, /ترجمه|فا/);
  await expect(outline(page)).toHaveAttribute('lang', 'fa');
  // Visiting another outline in between shows that the language is remembered for each outline:
  // 1002 stays English although 1001 was just read in Persian.
  await page.goto(address('content-outline', '1002'));
  await expect(outline(page)).toHaveAttribute('lang', 'en');
  await page.goto(address('content-outline', '1001'));
  await expect(outline(page)).toHaveAttribute('lang', 'fa');
  // Filled from here on, so the requests that brought the outlines up are not counted.
  const asked: string[] = [];
  // What the app asks for by itself, such as news, may still be on its way.
  page.on('request', (request) => /loadContent|translat/i.test(request.url()) && asked.push(request.url()));
  await press(page, 'Show English outline');
  await expect(outline(page)).toContainText('HOW LONG');
  // This comparison does not retry. It stands after the wait for the English text, by which time a
  // request needed for that text would have been recorded.
  expect(asked).toEqual([]);
});

test('a calculator computes, says what is wrong in the app’s dialog, and cannot read what the app stores', async ({ page }) => {
  await page.goto(address('content-viewer', '8004'));
  // The fields live inside the iframe, while the complaint about a wrong value is sought on the
  // page itself, because the app shows it outside the frame.
  const calculator = page.frameLocator('iframe[title="Medical calculator"]');
  // Fills the fields one after another. Each name goes unquoted into the attribute selector, so it
  // has to be a plain identifier.
  const fill = async (answers: Record<string, string>) => {
    for (const [name, value] of Object.entries(answers)) await calculator.locator(`[name=${name}]`).fill(value);
  };
  await fill({ age: '80', creatinine: '1' });
  // The browser would take it for 600.
  await calculator.locator('[name=weight]').focus();
  // Persian digits with a slash as the decimal sign, meaning 60.0. They are typed key by key, as
  // from a keyboard, where fill() would set the value in one go.
  await page.keyboard.type('۶۰/۰');
  await calculator.locator('[name=woman]').selectOption('1');
  // The figure agrees with the Cockcroft-Gault formula: (140 − 80) × 60 / (72 × 1) = 50, times
  // 0.85 for a woman = 42.5, rounded to 43. A weight read as 600 would give 425.
  await expect(calculator.locator('#result')).toHaveText('43 mL/min');

  await fill({ age: '12' });
  // Leaves the age field, as a reader going on to the next one would, before the complaint is
  // expected: 12 lies below the minimum of 18.
  await calculator.locator('[name=weight]').focus();
  const dialog = page.getByRole('alertdialog', { name: 'Invalid value' });
  await expect(dialog).toContainText('The minimum value for "Age" is 18.');
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();

  // evaluate() with access to the frame's own globals needs a Frame, which a frame locator is not.
  // The assertion holds because the calculator has already been used, so its frame is attached.
  const frame = page.frames().find((one) => one !== page.mainFrame())!;
  const seen = await frame.evaluate(() => {
    // Turns a refused access into the name of its error. Without this the first refusal would end
    // the whole evaluation and hide the other answers. It is defined in here because the callback
    // runs inside the frame.
    const read = (look: () => unknown) => {
      try {
        return look();
      } catch (error) {
        return (error as Error).name;
      }
    };
    return [read(() => parent.localStorage.length), read(() => localStorage.length), read(() => document.cookie), origin];
  });
  // The origin 'null' marks an opaque origin, from which the parent's storage is refused. A
  // browser would refuse such a frame its own storage and cookies too, so 0 and the empty string
  // mean that the frame finds empty replacements there.
  expect(seen).toEqual(['SecurityError', 0, '', 'null']);
});

test('a graphic shows over its topic, its picture over that, and each Back closes one of them', async ({ page }) => {
  await page.goto(address('content-viewer', '1001'));
  await topic(page).getByText('algorithm 1').click();
  const gallery = page.locator('app-topic-gallery');
  // Opens the picture by keyboard, so the image has to be focusable and answer to Enter.
  await gallery.locator('.content-graphic-html img').press('Enter');
  const viewer = page.locator('app-image-viewer');
  await viewer.getByRole('button', { name: 'Zoom in' }).click();
  await expect(viewer.getByRole('button', { name: 'Reset zoom' })).toHaveText('150%');
  // Picture and graphic each take a step of the history: this one may close the picture alone, and
  // the gallery beneath has to remain.
  await page.goBack();
  await expect(viewer).toBeHidden();
  await expect(gallery).toBeVisible();
  // Bookmarking between the two steps back must not disturb the history; the next one still has to
  // close the gallery.
  await gallery.getByRole('button', { name: 'Bookmark graphic' }).click();
  await expect(gallery.getByRole('button', { name: 'Bookmark graphic' })).toHaveAttribute('aria-pressed', 'true');
  await page.goBack();
  await expect(gallery).toBeHidden();

  // Without exact, the text would also match a mention such as "table 10".
  await topic(page).getByText('table 1', { exact: true }).click();
  await gallery.getByRole('button', { name: 'Copy table' }).click();
  await toastSays(page, 'Table copied — paste into Word');
  await gallery.getByRole('button', { name: 'Close' }).click();

  await topic(page).getByText('Time to the first antibiotic dose').click();
  const abstract = page.locator('app-abstract-dialog');
  await expect(abstract.getByRole('heading', { name: 'Abstract 3' })).toBeVisible();
  await expect(abstract).toContainText('Time to the first antibiotic dose and outcome');
  await page.goBack();
  await expect(abstract).toBeHidden();
  await expect(topic(page)).toBeVisible();
});

test('a graphic that was bookmarked opens over its outline, or alone and leads back', async ({ page }) => {
  const gallery = page.locator('app-topic-gallery');
  // as const keeps the page names as literals, which address() demands, and keeps each name paired
  // with its own locator function or null.
  for (const [under, where] of [
    ['content-outline', outline],
    ['content-viewer', null],
  ] as const) {
    await page.goto(address(under, '1001', '&openGraphicId=5571'));
    await expect(gallery).toContainText('New confusion');
    await gallery.getByRole('button', { name: 'Close' }).click();
    // With an outline beneath, closing uncovers it. A graphic opened by a topic's address stands
    // alone, so closing it leads on to the reference page.
    if (where) await expect(where(page)).toContainText('HOW LONG');
    else await expect(page).toHaveURL('/reference');
  }
});

test('an older edition is read as it was, and its links lead to the current one', async ({ page }) => {
  // Each edition is a book of its own.
  const found = await page.request.get('/app/book/listUptodateVersions');
  const { result } = (await found.json()) as { result: { id: string; type: string; folderName: string }[] };
  // Takes the last version listed and relies on its being the June 2025 edition, which the notice
  // checked below confirms. The three values together address that edition.
  const { id, type, folderName } = result.at(-1)!;
  const edition = `&bookId=${id}&bookType=${type}&archiveFolderName=${folderName}`;
  await page.goto(address('content-outline', '2001', edition));
  await expect(front(page).getByText('Older edition: June 2025')).toBeVisible();
  await entry(page, 'INTRODUCTION');
  await expect(topic(page)).toContainText('up to June 2025');
  await expect(front(page).getByText('Older edition: June 2025')).toBeVisible();
  // Waiting starts before the click and is awaited after it; begun later, it could miss a request
  // that the click sends at once.
  const panel = page.waitForRequest((request) => /loadContent\/|loadImages/.test(request.url()));
  await topic(page).locator('a.graphic, [data-graphic-ids]').first().click();
  // The graphic must be asked for from the same edition as the topic, and not from the current
  // one.
  expect((await panel).postData()).toContain(folderName);
  const gallery = page.locator('app-topic-gallery');
  await expect(gallery.getByText('Older edition: June 2025')).toBeVisible();
  await gallery.getByRole('button', { name: 'Close' }).click();
  await press(page, 'Article outline');
  // Going from topic to outline has to carry the edition along in the URL, or the next entry would
  // open the current text.
  await expect(page).toHaveURL(/content-outline.*archiveFolderName/);
  await entry(page, 'INTRODUCTION');
  await expect(topic(page)).toContainText('up to June 2025');
  const link = topic(page).locator('a.drug').first();
  await link.click();
  await expect(page).not.toHaveURL(/archiveFolderName/);
  await expect(front(page).getByRole('heading', { name: /drug information/ })).toBeVisible();
  // Looked for in the front page alone, since the older topic may still be in the DOM beneath,
  // with its notice.
  await expect(front(page).getByText('Older edition')).toHaveCount(0);
});

test('who came from the calculators goes back through the topics to them', async ({ page }) => {
  await page.goto('/calculators');
  // goto() loads the app afresh, so it remembers nothing of the calculators. The way back is given
  // by returnTo and the browser's history.
  await page.goto(address('content-viewer', '1001', '&returnTo=calculators'));
  await topic(page)
    .locator('a.drug', { hasText: /^amoxicillin$/ })
    .first()
    .click();
  await expect(front(page).getByRole('heading', { name: 'Amoxicillin: drug information' })).toBeVisible();
  // The first Back undoes the drug link and stops at the topic; returnTo must survive that detour
  // and take effect at the second.
  await press(page, 'Back');
  await expect(front(page).getByRole('heading', { name: pneumonia })).toBeVisible();
  await press(page, 'Back');
  await expect(page).toHaveURL('/calculators');
});

test('a topic that does not come says why, and comes when asked again', async ({ page }) => {
  await page.goto(address('content-viewer', ''));
  await expect(front(page).getByText('Content id is missing.')).toBeVisible();

  await goWrong(page, '**/pwa/book/loadContent/**', 'refuse=The topic is being revised');
  await page.goto(address('content-viewer', '1001'));
  // The dialog is dismissed first, to show that the reason also stays on the page once it is gone.
  await page.getByRole('button', { name: 'باشه' }).click();
  await expect(front(page).getByText('The topic is being revised')).toBeVisible();
  // Lifts the refusal before the next fault is set on the same route, so that the retry fails in
  // another way, with no reason from the server.
  await workAgain(page, '**/pwa/book/loadContent/**');
  await goWrong(page, '**/pwa/book/loadContent/**', 'cut');
  await press(page, 'تلاش مجدد');
  await expect(button(page, 'تلاش مجدد')).toBeVisible();
  // The second failure has a different cause, so the first reason must not linger beside the retry
  // button.
  await expect(front(page).getByText('The topic is being revised')).toBeHidden();
  await workAgain(page, '**/pwa/book/loadContent/**');
  await press(page, 'تلاش مجدد');
  await expect(topic(page)).toContainText('Community-acquired pneumonia');
});

test('a guest is asked to sign in for a topic, and reads the outline of a publisher’s chapter', async ({ page }) => {
  // Takes away the sign-in made before the test. The navigation that follows loads the app anew,
  // so it starts without what was stored.
  await page.evaluate(() => localStorage.clear());
  await page.goto(address('content-outline', '1001'));
  await expect(page).toHaveURL(/\/login\?returnUrl=%2Fcontent-outline/);
  const found = await page.request.get('/app/book/search', { params: { query: 'Principles of Cardiology' } });
  const { result } = (await found.json()) as { result: { id: string }[] };
  // The outline itself opens for a guest; following one of its entries is what leads to the login,
  // with the chapter as the place to return to.
  await page.goto(address('content-outline', '2002', `&bookId=${result[0].id}&bookType=clinicalkey`));
  await outline(page).locator('a').first().click();
  await expect(page).toHaveURL(/\/login\?returnUrl=%2Fbook-content/);
});
