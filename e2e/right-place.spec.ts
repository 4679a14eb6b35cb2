/*
 * Checks that a reader lands on the exact spot: the section a link names, the text a mark was made
 * on, the chapter and language that were left. Chapters are opened by book title and content id,
 * some are translated through the page, and marks are made by selecting text and pressing a
 * colour. Reloads and steps through the history then show whether the place was kept. Most
 * expectations compare what was there before with what is there after, so each test lets the first
 * state settle before it moves on.
 */
import type { ElementHandle, Locator, Page } from '@playwright/test';
import { expect, holdAnswers, signIn, test } from './support/journey.ts';
import { article, openChapter } from './support/reader.ts';
import { english, openPersianTopic, tool, translateChapter, translation } from './support/translation.ts';

const ward = 'Handbook of the Medical Ward';
const kidneyInjury = '3003';
const pregnancyBook = 'Medicines in Pregnancy and Breastfeeding';
const pressureInPregnancy = '3005';

// The arrow function returns the promise of signIn, so each test waits for it and starts with a
// session.
test.beforeEach(async ({ page, phone }) => signIn(page, phone));

/** Marks the first text of an element, as a finger would. */
async function markGreen(page: Page, element: ElementHandle<Element> | null): Promise<void> {
  // Waiting starts before the click, as a quick answer could otherwise be missed. The promise is
  // awaited at the end, so a reload afterwards finds the mark stored.
  const saved = page.waitForResponse('**/pwa/book/saveContentInfo');
  await element!.evaluate((found) => {
    // Takes the first text node alone and selects all of it. In an element with nested tags the
    // rest would stay unmarked, so callers pass elements with one piece of text.
    const text = document.createTreeWalker(found, NodeFilter.SHOW_TEXT).nextNode() as Text;
    found.scrollIntoView({ block: 'center' });
    document.getSelection()!.setBaseAndExtent(text, 0, text, text.length);
  });
  await tool(page, 'سبز').click();
  await saved;
}

test('a link leads to the section with its very title, also by the id that only the outline knows', async ({ page }) => {
  const title = 'Causes behind the kidney';
  // The first place names the section by its title, the second by an id. Both must highlight the
  // same heading.
  const places: Record<string, string>[] = [{ section: title }, { fragment: 'med-9780000000042-chapter-21-div2-2' }];
  for (const place of places) {
    await openChapter(page, ward, kidneyInjury, place);
    await expect(article(page).locator('.content-target-highlight')).toHaveText(title);
  }
});

test('a mark comes back to the one of several equal texts that it was made on, in either language', async ({ page }) => {
  // Picks bold text in the second child of each section, where the same words recur. nth(2) counts
  // from zero and so means the third.
  const summaries = (body: Locator) => body.locator('.content-section > p:nth-child(2) > b');
  const expectThirdOnly = async (body: Locator) => {
    await expect(summaries(body).nth(2).locator('mark')).toHaveAttribute('data-colour', 'green');
    // The count shows that the mark was not also painted on the other equal texts.
    await expect(body.locator('mark.content-highlight')).toHaveCount(1);
  };
  await openChapter(page, pregnancyBook, pressureInPregnancy);
  await markGreen(page, (await summaries(article(page)).nth(2).elementHandle()) as ElementHandle<Element>);
  await page.reload();
  await expectThirdOnly(article(page));

  await translateChapter(page);
  await expect(translation(page)).toHaveAttribute('dir', 'rtl');
  await markGreen(page, (await summaries(translation(page)).nth(2).elementHandle()) as ElementHandle<Element>);
  await page.reload();
  await expectThirdOnly(translation(page));
});

test('a Persian topic has its mark where it was made', async ({ page }) => {
  await openPersianTopic(page, '2001');
  /** The last element whose text stands elsewhere too. */
  const equal = await translation(page).evaluateHandle((body) => {
    // Keeps elements whose single child is text of more than three characters, so that markGreen
    // covers the element completely.
    const texts = [...body.querySelectorAll('td, th, b, a, p, li')].filter(
      ({ childNodes, textContent }) =>
        childNodes.length === 1 && childNodes[0].nodeType === Node.TEXT_NODE && textContent.length > 3,
    );
    // find gives the first element with the same text, so an element that is not its own first
    // match has a twin before it. Of the texts A, B, A, C the third is chosen. Without a repeat
    // the result is undefined, and markGreen fails on the null.
    return texts.findLast((one) => texts.find((other) => other.textContent === one.textContent) !== one)!;
  });
  const placeOf = () =>
    translation(page).evaluate((body) => {
      const range = document.createRange();
      range.setStart(body, 0);
      // Measures how much text stands before the mark. Without a mark the range would reach to the
      // last child, so the count of marks is checked before the second measurement.
      range.setEndBefore(body.querySelector('mark.content-highlight') ?? body.lastChild!);
      return range.toString().trim().length;
    });
  await markGreen(page, equal.asElement());
  const before = await placeOf();
  await page.reload();
  await expect(translation(page).locator('mark.content-highlight')).toHaveCount(1);
  expect(await placeOf()).toBe(before);
});

test('a look-up of a translation ends when its chapter is left', async ({ page }) => {
  await openChapter(page, ward, kidneyInjury);
  await expect(english(page)).toContainText('mostly silent');
  const late = await holdAnswers(page, '**/pwa/book/getPretranslatedContent');
  await translateChapter(page);
  // The look-up must be under way before the chapter is left, or there would be no late answer to
  // ignore.
  await late.asked;
  await article(page).getByRole('link', { name: 'Chapter 2' }).click();
  await expect(english(page)).not.toContainText('mostly silent');
  // Released only when the next chapter is shown. The answer then arrives in the wrong place, and
  // must neither change the address nor open a dialog.
  await late.letGo();
  await expect(page).toHaveURL(/\/book-content/);
  await expect(page.locator('ion-modal')).toHaveCount(0);
});

test('each Persian chapter is there again on the way back', async ({ page }) => {
  /** The beginning, once the page that was left is gone. */
  const beginning = async () => {
    // A page that is being left may still hold its translation for a moment, and reading the text
    // needs exactly one match.
    await expect(translation(page)).toHaveCount(1);
    return (await translation(page).innerText()).slice(0, 200);
  };
  await openChapter(page, ward, kidneyInjury);
  await translateChapter(page);
  await expect(translation(page)).toContainText('کلیه');
  const first = await beginning();
  const next = translation(page).locator('a.related-object').first();
  await next.click();
  await expect(page).toHaveURL(/\/book-content/);
  await expect(english(page)).not.toContainText('mostly silent');
  await translateChapter(page);
  await expect(translation(page)).toBeVisible();
  const second = await beginning();
  expect(second).not.toBe(first);
  await page.goBack();
  // Each chapter has an untranslated entry in the history before its Persian one. One step back
  // from the second translation therefore shows none, and the next step reaches the first
  // translation.
  await expect(translation(page)).toHaveCount(0);
  await page.goBack();
  expect(await beginning()).toBe(first);
  await page.goForward();
  await expect(translation(page)).toHaveCount(0);
  await page.goForward();
  expect(await beginning()).toBe(second);
});

test('a table keeps the code of its colours, in Persian too, and the cache is asked as ever', async ({ page }) => {
  // Leaves out the first cell of each row and reads the tint of the others, which gives one pair
  // for each row.
  const tints = (body: Locator) =>
    body
      .locator('#lww-tab-2 tbody tr')
      .evaluateAll((rows) => rows.map((row) => [...row.querySelectorAll('td')].slice(1).map((cell) => cell.dataset['cellTint'])));
  const expected = [
    ['green', 'green'],
    ['green', 'green'],
    ['green', 'yellow'],
    ['red', 'yellow'],
  ];
  const asked: string[] = [];
  page.on('request', (request) => {
    // Collects the body of each request whose address ends this way, with an empty string where
    // there is none.
    if (/CachedContentTranslation$/.test(request.url())) asked.push(request.postData() ?? '');
  });
  await openChapter(page, pregnancyBook, pressureInPregnancy);
  await expect(article(page).locator('#lww-tab-2')).toBeVisible();
  expect(await tints(article(page))).toEqual(expected);
  // Made anew, then taken from the cache.
  for (let time = 0; time < 2; time++) {
    await translateChapter(page);
    await expect(translation(page)).toHaveAttribute('dir', 'rtl');
    expect(await tints(translation(page))).toEqual(expected);
    await openChapter(page, pregnancyBook, pressureInPregnancy);
  }
  expect(asked.length).toBeGreaterThan(1);
  // The tints may be shown in the page but must not enter what the cache is asked with. The count
  // above makes sure there were requests to look into.
  expect(asked.join()).not.toContain('cell-tint');
});
