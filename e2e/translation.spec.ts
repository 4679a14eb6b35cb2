/*
 * Follows a text from English into Persian and back, in chapters, topics, outlines, selected
 * passages, summaries and study packs. Tests set the translator's behaviour first, by holding its
 * answers, making them faulty or forgetting what was kept, and then press the reader's own
 * buttons. english() and translation() find the text to compare, and medicalFactsOf() reduces both
 * languages to facts that can be compared. Arrays from sentTo() grow while a test runs, so an
 * empty one shows that something came from what was kept.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, goWrong, holdAnswers, openInApp, sentTo, signIn, test, toastSays, workAgain } from './support/journey.ts';
import { openChapter, selectWords } from './support/reader.ts';
import {
  english,
  forgetTranslations,
  medicalFactsOf,
  openPersianOutline,
  openPersianTopic,
  selectPersian,
  textOf,
  tool,
  translateChapter,
  translation,
} from './support/translation.ts';

const ward = 'Handbook of the Medical Ward';
const kidneyInjury = '3003';
const pneumonia = '1001';
const translator = '**/pwa/book/translateContent';
const summaries = '**/pwa/book/summarizeContent';
/**
 * The entry exists for a click once the menu is open, so the two steps have to follow in this
 * order.
 */
const choose = async (page: Page, entry: string) => {
  await tool(page, 'More tools').click();
  await tool(page, entry).click();
};

test.beforeEach(async ({ page, phone }) => signIn(page, phone));

test('a chapter is translated while one watches, and English is where it was left', async ({ page }) => {
  // Recording starts before the chapter is opened, so that a save sent early would be counted too.
  const shared = sentTo(page, '/pwa/book/saveCachedContentTranslation');
  await forgetTranslations(page);
  await openChapter(page, ward, kidneyInjury);
  // Answers are held back before the translation begins; otherwise it might be done before the
  // progress bar could be seen.
  const late = await holdAnswers(page, translator);
  await translateChapter(page);
  await expect(page.getByRole('progressbar')).toBeVisible();
  await late.letGo();
  await expect(translation(page)).toContainText('کلیه');
  await expect(translation(page)).toHaveAttribute('dir', 'rtl');
  // The save may go out after the text has appeared, so the count is polled. It has to be one
  // request for the whole chapter, not one per part.
  await expect.poll(() => shared.length).toBe(1);
  // Read now, while the Persian text is shown, because the English text is about to take its
  // place.
  const facts = medicalFactsOf(await textOf(translation(page)));

  await tool(page, 'Show English article').click();
  await expect(english(page)).toContainText('mostly silent');
  expect(facts).toEqual(medicalFactsOf(await textOf(english(page))));
  await translateChapter(page);
  await expect(translation(page)).toContainText('کلیه');
  // Back from the translation leads to the English text of the same chapter, not out of the
  // chapter.
  await tool(page, 'بازگشت').click();
  await expect(english(page)).toContainText('mostly silent');
});

test('a topic that others translated opens at once, in either language, at its place, and again after a reload', async ({
  page,
}) => {
  const asked = sentTo(page, '/pwa/book/translateContent');
  await openPersianTopic(page, pneumonia);
  await expect(translation(page)).toContainText('محل درمان');
  // Read once the Persian text is on the page, so a request needed to produce it would already be
  // in the array.
  expect(asked).toHaveLength(0);
  await tool(page, 'Show English article').click();
  // In a topic, unlike a chapter, the English text is found by the same locator as the Persian
  // one; the dir attribute tells which of them is shown.
  await expect(translation(page)).toContainText('Oxygen saturation');
  await expect(translation(page)).toHaveAttribute('dir', 'ltr');
  await tool(page, 'ترجمه فارسی (آماده)').click();
  await page.reload();
  await expect(translation(page)).toContainText('محل درمان');
  await tool(page, 'Article outline').click();
  // It is translated too; until that is done, Back would only cancel it.
  await expect(page.locator('.content-outline-body')).toHaveAttribute('lang', 'fa');
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  await page.goBack();
  await expect(translation(page)).toContainText('محل درمان');
  // From the topic that it links to, Back leads here again, although a reload has forgotten it.
  await translation(page).getByRole('link', { name: 'عکس قفسهٔ سینه' }).click();
  // Ionic keeps the first topic in the DOM with its own translate button, so the hidden page has
  // to be ruled out for the click to find a single one.
  await page.locator('app-content-viewer:not(.ion-page-hidden) app-uptodate-fa-translate-button button').click();
  await expect(translation(page)).toContainText('سایه');
  await page.reload();
  await expect(translation(page)).toContainText('سایه');
  await tool(page, 'بازگشت').click();
  await expect(translation(page)).toContainText('محل درمان');
});

test('what did not get whole says so and is kept nowhere', async ({ page }) => {
  await forgetTranslations(page);
  const shared = sentTo(page, '/pwa/book/saveCachedContentTranslation');
  // Lets every request through but adds a fault header to the one whose text holds the phrase.
  // That part fails with 503 while the others are translated, which gives a chapter that is partly
  // done. Spreading false adds no header to the rest.
  await page.route(translator, async (route) => {
    const isAskedForCauses = (route.request().postDataJSON() as { text: string }).text.includes('mostly silent');
    await route.continue({
      headers: { ...route.request().headers(), ...(isAskedForCauses && { 'x-talvora-fault': 'status=503' }) },
    });
  });
  await openChapter(page, ward, kidneyInjury);
  await translateChapter(page);
  await expect(translation(page)).toContainText('کلیه');
  // The part that failed stays in English at its place, so the reader loses no text.
  await expect(translation(page)).toContainText('mostly silent');
  await expect(page.getByRole('alert')).toContainText('بخشی از متن ترجمه نشد');
  // A partial translation offers neither a PDF nor the switch that belongs to a finished one, and
  // it is not sent to be shared with others.
  await expect(tool(page, 'ذخیره PDF ترجمه')).toBeDisabled();
  await expect(tool(page, 'Show English article')).toHaveCount(0);
  expect(shared).toHaveLength(0);
  // The route outlasts the reload, so the same part fails again. The warning must come back with
  // it, and not a partial text presented as finished.
  await page.reload();
  await expect(page.getByRole('alert')).toContainText('بخشی از متن ترجمه نشد');

  // The fault has to go before the retry, which then can complete the chapter. Only this complete
  // text is shared, and once.
  await page.unroute(translator);
  await tool(page, 'تلاش مجدد').first().click();
  await expect(tool(page, 'Show English article')).toBeVisible();
  await expect(page.getByRole('alert')).toHaveCount(0);
  await expect.poll(() => shared.length).toBe(1);
});

test('one translation is cancelled and another begun at once', async ({ page }) => {
  await forgetTranslations(page);
  await openChapter(page, ward, kidneyInjury);
  const late = await holdAnswers(page, translator);
  await translateChapter(page);
  // Makes sure that a request is under way, so that the cancelling below meets an unfinished
  // translation.
  await late.asked;
  await tool(page, 'لغو').click();
  await toastSays(page, 'Translation cancelled.');
  // From here on new requests are answered while the earlier ones stay held: the second
  // translation appears before letGo() is called.
  await late.holdNoMore();
  // Changes the chapter alone, from 3003 to 2006, and keeps the rest of the address, so the book
  // stays the same.
  await openInApp(page, page.url().replace(/contentId=\d+/, 'contentId=2006'));
  // toContainText minds case, so the first letter is left out to fit both "Aortic" and "aortic".
  await expect(english(page)).toContainText('ortic stenosis');
  await translateChapter(page);
  await expect(translation(page)).toBeVisible();
  await late.letGo();
  // The answers for the first chapter arrive while the second is open. They must neither be put
  // into it nor raise a warning there.
  await expect(translation(page)).not.toContainText('کلیه آسیب');
  await expect(page.getByRole('alert')).toHaveCount(0);
});

test('a refusal of the translator gives the server’s own reason', async ({ page }) => {
  await forgetTranslations(page);
  await goWrong(page, translator, 'ai=refuse');
  await openChapter(page, ward, kidneyInjury);
  await translateChapter(page);
  await expect(page.getByText('ترجمه برای حساب شما فعال نیست.')).toBeVisible();
  // The refusal is no dead end: once it is closed, the English chapter is there to read.
  await tool(page, 'بستن').click();
  await expect(english(page)).toBeVisible();
});

test('a topic whose translation is cancelled leaves the Persian outline open', async ({ page }) => {
  await forgetTranslations(page);
  const link = await openPersianOutline(page, '2002');
  const late = await holdAnswers(page, translator);
  // Opening a topic from the Persian outline starts its translation, which is held here so that it
  // can be cancelled.
  await link.click();
  await tool(page, 'لغو').click();
  await toastSays(page, 'Translation cancelled.');
  // The answer arrives after the cancelling and must not open the topic after all.
  await late.letGo();
  await expect(link).toBeVisible();
  // Cancelling must not use up the link: the same click again opens the topic.
  await link.click();
  await expect(page.locator('.content-viewer-body')).toBeVisible();
});

test('answers that carry scripts, handlers, stray markers and explanations change only text', async ({ page }) => {
  await forgetTranslations(page);
  for (const fault of ['ai=markup', 'ai=markers', 'ai=chatty']) {
    await goWrong(page, translator, fault);
    await openChapter(page, ward, kidneyInjury);
    // Lists the element names in document order and leaves the text out: a paragraph with a bold
    // word gives p, b. bdi is skipped because the translation may wrap text in it to keep its
    // direction. The function runs in the browser, so it may use nothing from outside itself.
    const shape = (body: Element) =>
      [...body.querySelectorAll('*')].filter(({ localName }) => localName !== 'bdi').map(({ localName }) => localName);
    const original = await english(page).evaluate(shape);
    await translateChapter(page);
    await expect(translation(page)).toContainText('کلیه');
    // Equal lists mean that no element was added, lost or moved, whatever markup the answer
    // carried.
    expect(await translation(page).evaluate(shape)).toEqual(original);
    await expect(translation(page)).not.toContainText(/<<|>>|TX\|/);
    // The list of elements does not tell whether something was run, so the title is looked at as
    // well.
    expect(await page.title()).not.toBe('run');
    await workAgain(page, translator);
  }
});

test('highlights and notes made in Persian are there again', async ({ page }) => {
  await openPersianTopic(page, pneumonia);
  const words = 'عفونت حاد ریه';
  // Written before the highlight exists; the locator is looked up when used, and serves after the
  // reload too.
  const mark = translation(page).locator('mark', { hasText: words });
  // Begun before the click that saves, so that a quick answer is not missed, and awaited before
  // going on, since the later reload could cut off a save still under way.
  const saved = page.waitForResponse('**/pwa/book/saveContentInfo');
  await selectPersian(page, words);
  await tool(page, 'سبز').click();
  await saved;
  await choose(page, 'Notes');
  const notes = page.getByRole('textbox', { name: 'Write your personal notes' });
  await notes.fill('دوز را با کلیه بسنج');
  await tool(page, 'Save notes').click();
  await expect(notes).toHaveCount(0);

  await page.reload();
  await expect(mark).toHaveAttribute('data-colour', 'green');
  // Switching rebuilds the text in the other language and back, and the highlight has to be put
  // into it again.
  await tool(page, 'Show English article').click();
  await tool(page, 'ترجمه فارسی (آماده)').click();
  await expect(mark).toHaveAttribute('data-colour', 'green');
  await choose(page, 'Notes');
  await expect(notes).toHaveValue('دوز را با کلیه بسنج');
});

test('a chapter stays at its place when the language is switched', async ({ page }) => {
  // Distance of a heading from the top of the window, in pixels. While the languages change places
  // the heading may vanish under the call; the NaN given then is not below any limit, so the poll
  // goes on instead of failing.
  const top = (text: Locator, place: number) =>
    text
      .locator('h2')
      .nth(place)
      .evaluate((heading) => heading.getBoundingClientRect().top)
      .catch(() => NaN);
  const begin = (text: Locator, place: number) =>
    text
      .locator('h2')
      .nth(place)
      .evaluate((heading) => heading.scrollIntoView({ block: 'start' }));
  await openChapter(page, ward, kidneyInjury);
  await expect(english(page)).toContainText('mostly silent');
  await begin(english(page), 2);
  // Taken after the heading was scrolled up, as the mark for both switches below.
  const before = await top(english(page), 2);
  await translateChapter(page);
  // The languages differ in length, so the scroll offset cannot simply be the same; the heading
  // itself is compared, with less than 60 pixels allowed. With a mark of 80, a heading at 110
  // passes and one at 150 does not.
  await expect.poll(async () => Math.abs((await top(translation(page), 2)) - before)).toBeLessThan(60);
  // The page follows its aim for some frames yet, while parts of the chapter get their height.
  await page.evaluate(async () => {
    // The promise hands its resolve function to requestAnimationFrame, so each round lasts until
    // the next frame. Scrolling sooner would compete with the page's own adjustment.
    for (let frame = 0; frame < 6; frame++) await new Promise(requestAnimationFrame);
  });
  await begin(translation(page), 1);
  await tool(page, 'Show English article').click();
  // Another heading than the one measured, but both were scrolled to the same edge, so the earlier
  // mark holds for it too.
  await expect.poll(async () => Math.abs((await top(english(page), 1)) - before)).toBeLessThan(60);
});

test('a highlight made in a Persian chapter opens the Persian chapter from the hub', async ({ page }) => {
  await openChapter(page, ward, kidneyInjury);
  await translateChapter(page);
  await expect(translation(page)).toContainText('کلیه');
  // Takes the opening words from what the translator really wrote, so that the test does not
  // depend on a certain wording.
  const words = (await textOf(translation(page).locator('p').first()))
    .split(/[\s،.]+/)
    .slice(0, 2)
    .join(' ');
  const saved = page.waitForResponse('**/pwa/book/saveContentInfo');
  await selectPersian(page, words);
  await tool(page, 'سبز').click();
  await saved;
  // The chapter was opened by the book's title, while the hub needs its id; the reader's address
  // carries it.
  const bookId = new URL(page.url()).searchParams.get('bookId') ?? '';
  await page.goto(`/bookhub?${new URLSearchParams({ bookId, bookTitle: ward })}`);
  await tool(page, 'Highlights').click();
  await page.locator('ion-modal .row').first().click();
  await page.locator('app-highlight-card .view').first().click();
  await expect(translation(page).locator('mark', { hasText: words })).toBeVisible();
  await page.goBack();
  // The Persian text has its own step in the history over the English one, so going back uncovers
  // the English chapter and not yet the hub.
  await expect(english(page)).toContainText('mostly silent');
});

test('figures, authors and brands open over a topic, and Back returns to its text', async ({ page }) => {
  // Figures and contributors both open in an ion-modal, so one has to be gone before the next is
  // opened; otherwise the old one could be matched.
  const dialog = page.locator('ion-modal');
  await openPersianTopic(page, '2001');
  await translation(page).getByRole('link', { name: 'جدول' }).first().click();
  await expect(dialog.getByRole('table')).toContainText('آزمایش');
  await page.goBack();
  await expect(dialog).toHaveCount(0);
  await choose(page, 'Contributors');
  await expect(dialog).toContainText('Sample University Hospital');
  await dialog.getByRole('button', { name: 'Close' }).click();
  await expect(dialog).toHaveCount(0);
  await translation(page).locator('.quenzari-ir').first().click();
  await expect(page.locator('app-quenzari-drug-sheet')).toContainText('محصول');
  await page.goBack();
  await expect(page.locator('app-quenzari-drug-sheet')).toHaveCount(0);
  await expect(translation(page)).toBeVisible();

  await tool(page, 'Bookmark').click();
  await expect(tool(page, 'Bookmark')).toHaveAttribute('aria-pressed', 'true');
  // The pressed state could be mere display until now; after the reload it has to come from what
  // was stored.
  await page.reload();
  await expect(tool(page, 'Bookmark')).toHaveAttribute('aria-pressed', 'true');
});

test('a PDF of the translation reads from the right, with its figures', async ({ page }) => {
  // Runs before the page's own scripts, and in frames too. It keeps the HTML that would have been
  // printed instead of opening a print dialog. The result goes to the top window, where the test
  // can read it even if a frame does the printing, and afterprint is sent because a real print
  // would send it.
  await page.addInitScript(() => {
    window.print = () => {
      (top as unknown as { printed: string }).printed = document.documentElement.outerHTML;
      dispatchEvent(new Event('afterprint'));
    };
  });
  // Gives an empty string until something was printed, so that the poll can go on comparing text.
  const printed = () => page.evaluate(() => (window as unknown as { printed?: string }).printed ?? '');
  await openChapter(page, ward, kidneyInjury);
  await translateChapter(page);
  await translation(page).locator('img[data-book-figure]').first().click();
  await expect(page.locator('app-image-viewer')).toBeVisible();
  await page.goBack();
  await expect(page.locator('app-image-viewer')).toHaveCount(0);
  await tool(page, 'ذخیره PDF ترجمه').click();
  await expect.poll(printed).toContain('کلیه');
  const html = await printed();
  expect(html).toMatch(/dir="rtl"/);
  // The figure must be embedded as data, so that the printed document does not depend on loading
  // it.
  expect(html).toMatch(/<img[^>]+src="data:image/);
});

test('a passage is translated, in words that tell when it is not', async ({ page }) => {
  await openChapter(page, ward, kidneyInjury);
  const translatePassage = async (words = 'mostly silent') => {
    await selectWords(page, words);
    await page.getByRole('toolbar').getByRole('button', { name: 'ترجمه فارسی' }).click();
  };
  // An answer without a usable translation has to end in a message, not in an empty dialog.
  await goWrong(page, translator, 'ai=silent');
  await translatePassage();
  await toastSays(page, 'ترجمه انجام نشد.');
  await workAgain(page, translator);
  const late = await holdAnswers(page, translator);
  await translatePassage();
  await expect(page.locator('ion-alert')).toContainText('Translating…');
  await late.letGo();
  const shown = page.locator('ion-modal');
  // Without exact, the heading would also match longer labels that contain this word.
  await expect(shown.getByText('فارسی', { exact: true })).toBeVisible();
  await expect(shown.getByRole('alert')).toHaveCount(0);
  await shown.getByRole('button', { name: 'بستن' }).click();
  await expect(shown).toHaveCount(0);
  // A passage with numbers is needed here, because the next fault falsifies doses.
  const doses = 'Urine below 0.5 mL/kg per hour for 6 hours';
  await goWrong(page, translator, 'ai=doses');
  await translatePassage(doses);
  // The doubtful translation is still shown, but with a warning to go by the English text, which
  // therefore has to stand beside it.
  await expect(shown.getByRole('alert')).toContainText('متن انگلیسی را ملاک بگیرید');
  await expect(shown.getByText(doses)).toBeVisible();
  await shown.getByRole('button', { name: 'بستن' }).click();
  await expect(shown).toHaveCount(0);
  // Whoever tries again gets another answer, not the wrong one from memory.
  await workAgain(page, translator);
  await translatePassage(doses);
  await expect(shown.getByText('فارسی', { exact: true })).toBeVisible();
  await expect(shown.getByRole('alert')).toHaveCount(0);
});

test('whoever no longer waits has the page back, and the late answer opens nothing', async ({ page }) => {
  const cover = page.locator('ion-alert, ion-modal');
  // Three ways of leaving, each tried on both kinds of work, give six rounds. They are functions
  // so that nothing is pressed until its turn.
  const ways = [() => page.goBack(), () => page.keyboard.press('Escape'), () => tool(page, 'انصراف').click()];
  const works = [
    async () => {
      await selectWords(page, 'mostly silent');
      await page.getByRole('toolbar').getByRole('button', { name: 'ترجمه فارسی' }).click();
    },
    () => tool(page, 'Learning pack').click(),
  ];
  await openChapter(page, ward, kidneyInjury);
  await expect(english(page)).toContainText('mostly silent');
  const address = page.url();
  // Set once for all rounds, so the answers pile up unanswered until the end of the test.
  const late = await holdAnswers(page, /\/pwa\/book\/(translateContent|studyPack|summarizeContent)/);
  /** The cover has an entry of its own in the browser's history as soon as no menu before it has one. */
  const isInTheWay = () => expect.poll(() => page.evaluate(() => !!history.state?.cover)).toBe(true);
  for (const begin of works) {
    for (const leave of ways) {
      await begin();
      await expect(cover).toBeVisible();
      // Going back before the cover has its entry in the history would leave the chapter instead
      // of closing the cover.
      await isInTheWay();
      await leave();
      await expect(cover).toHaveCount(0);
      // Whichever way was taken, the reader must still be at the same chapter and not a step
      // further back.
      await expect(page).toHaveURL(address);
    }
  }
  await choose(page, 'Summarize in Persian');
  await expect(page.getByRole('progressbar')).toBeVisible();
  await isInTheWay();
  await page.goBack();
  await toastSays(page, 'خلاصه‌سازی لغو شد.');
  // Now all that was asked for in the rounds and for the summary may arrive at once, and none of
  // it may open over the chapter.
  await late.letGo();
  await expect(cover).toHaveCount(0);
  await expect(page).toHaveURL(address);
  await expect(english(page)).toContainText('mostly silent');
});

test('a chapter is summed up in either language, can be cancelled, and says when it failed', async ({ page }) => {
  // A summary appears in an ion-alert, while a failure is told in an ion-modal, so the two are
  // sought apart.
  const summary = page.locator('ion-alert');
  await openChapter(page, ward, kidneyInjury);
  await goWrong(page, summaries, 'ai=silent');
  await choose(page, 'Summarize in English');
  await expect(page.locator('ion-modal')).toContainText('خلاصه‌سازی انجام نشد.');
  await page.locator('ion-modal').getByRole('button').first().click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await workAgain(page, summaries);
  // Waits until the summary is gone, so that the next check cannot be met by the one before it.
  const close = async () => {
    await summary.getByRole('button', { name: 'بستن' }).click();
    await expect(summary).toHaveCount(0);
  };
  const first = await holdAnswers(page, summaries);
  await choose(page, 'Summarize in Persian');
  await expect(page.getByRole('progressbar')).toBeVisible();
  await first.letGo();
  await expect(summary).toContainText('خلاصه فارسی');
  await expect(summary.getByRole('alert')).toHaveCount(0);
  await close();
  // Once more it is there at once.
  const asked = sentTo(page, '/pwa/book/summarizeContent');
  await choose(page, 'Summarize in Persian');
  await expect(summary).toContainText('خلاصه فارسی');
  expect(asked).toHaveLength(0);
  await close();
  await goWrong(page, summaries, 'ai=doses');
  // English has failed so far, so this asks the server again. The answer with false doses is
  // shown, but with a warning to go by the article.
  await choose(page, 'Summarize in English');
  await expect(summary).toContainText('English Summary');
  await expect(summary.getByRole('alert')).toContainText('متن مقاله را ملاک بگیرید');
  await close();
  await workAgain(page, summaries);
  // The summary that carried a warning must not have been kept, or there would be no request here
  // to hold and cancel.
  const late = await holdAnswers(page, summaries);
  await choose(page, 'Summarize in English');
  await tool(page, 'لغو').click();
  await toastSays(page, 'Summarization cancelled.');
  // What was on its way is paid for: it is there when asked for again, also after a reload.
  const paid = sentTo(page, '/pwa/book/summarizeContent');
  // The cancelled request is allowed to finish. Recording began after it was sent, so the empty
  // array at the end shows that its late answer served both later openings.
  await late.letGo();
  await choose(page, 'Summarize in English');
  await expect(summary).toContainText('English Summary');
  await page.reload();
  await choose(page, 'Summarize in English');
  await expect(summary).toContainText('English Summary');
  expect(paid).toHaveLength(0);
});

test('a study pack leads to the sections of its chapter, or says that there is none', async ({ page }) => {
  const packs = '**/pwa/book/studyPack';
  // Fetches the real pack and falsifies a single number in it, 2 to 20, keeping status and
  // headers. The pack then contradicts its chapter in one place.
  await page.route(packs, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replaceAll('above 2 mmol', 'above 20 mmol') });
  });
  await openChapter(page, 'Twelve Patients a Night', '3006');
  await tool(page, 'Learning pack').click();
  // The warning has to name the very number that does not fit, as its last words; the pack itself
  // stays open and usable.
  await expect(page.locator('app-study-pack-sheet').getByRole('alert')).toContainText(/: 20 mmol\/L$/);
  await workAgain(page, packs);
  // An entry of the pack leads into the chapter, where the section it belongs to is marked.
  await page.locator('app-study-pack-sheet').getByRole('button', { name: 'تشخیص' }).first().click();
  await expect(english(page).locator('.content-target-highlight')).toBeVisible();
  // The next opening meets this fault, so the pack with the false number was not kept for later
  // use.
  await goWrong(page, packs, 'status=503');
  await tool(page, 'Learning pack').click();
  await toastSays(page, 'بارگذاری بستهٔ یادگیری انجام نشد');
  await workAgain(page, packs);
  await openChapter(page, ward, '2006');
  await tool(page, 'Learning pack').click();
  // A chapter without a pack gets its own message, different from the one for a failed load, since
  // trying again would not help at once.
  await toastSays(page, 'هنوز آماده نشده است');
});
