import { expect, type Locator, type Page } from '@playwright/test';
import { uptodateBookId } from '../../src/app/core/settings/fixed-ids.ts';
import { contentTranslateKey } from '../../src/app/core/settings/storage-keys.ts';
import { drugs } from '../../local-service/content/medicine/drugs.ts';

/** The text of the translation page, and of the book reader behind it. */
export const translation = (page: Page): Locator =>
  page.locator('app-content-translate:not(.ion-page-hidden) .content-translate-body');
export const english = (page: Page): Locator => page.locator('app-book-content:not(.ion-page-hidden) article.book-content-body');
export const tool = (page: Page, name: string): Locator => page.getByRole('button', { name, exact: true });

/** The reader's own translate button; the selection menu has one of the same name. */
export async function translateChapter(page: Page): Promise<void> {
  await page.locator('app-book-content:not(.ion-page-hidden) app-uptodate-fa-translate-button button').click();
}

/** As if nobody had translated anything yet: journeys share one service, which keeps what readers translated. */
export async function forgetTranslations(page: Page): Promise<void> {
  await page.route('**/pwa/book/getCachedContentTranslation', (route) => route.fulfill({ json: { cached: false } }));
}

/** Opens a Persian outline that the session still holds; its one link leads to the topic. */
export async function openPersianOutline(page: Page, contentId: string): Promise<Locator> {
  const link = `<p><a data-content-id="${contentId}" href="#">درمان</a></p>`;
  const state = {
    title: 'Outline',
    bookId: uptodateBookId,
    contentId: `${contentId}__outline_fa`,
    bookTitle: 'UpToDate',
    bookType: 'uptodate2',
    bodyShell: 'content-outline',
    fontScale: 1,
    fontScaleStorageKey: 'content-viewer-font-scale',
    outlineContentId: contentId,
    outlineTitle: 'Topic',
    returnUrl: '/reference',
    contentHtml: link,
    persianHtml: link,
    englishHtml: '',
    viewLanguage: 'fa',
    totalBlocks: 0,
    currentBlock: 0,
    status: 'complete',
    statusLabel: '',
    errorMessage: '',
  };
  await page.evaluate(
    ([key, record]) => sessionStorage.setItem(key, record),
    [contentTranslateKey, JSON.stringify({ job: null, state })],
  );
  await page.goto('/content-translate');
  return translation(page).getByRole('link', { name: 'درمان' });
}

export async function openPersianTopic(page: Page, contentId: string): Promise<void> {
  await (await openPersianOutline(page, contentId)).click();
  await expect(page.locator('.content-viewer-body')).toBeVisible();
}

const persianUnits: [persian: RegExp, unit: string][] = [
  [/میلی\u200cگرم/g, 'mg'],
  [/میلی\u200cمتر جیوه/g, 'mmHg'],
  [/میلی\u200cمول/g, 'mmol'],
  [/میکروگرم/g, 'µg'],
  [/میلی\u200cلیتر/g, 'mL'],
  [/گرم/g, 'g'],
];

/** With Latin digits and units, whatever script they were in. */
const plainMeasures = (text: string) =>
  persianUnits.reduce(
    (plain, [persian, unit]) => plain.replace(persian, unit),
    text.replace(/[۰-۹]/g, (digit) => String(digit.charCodeAt(0) - 0x06f0)).replace(/٫/g, '.'),
  );

/** All text of an element, also of sections that are closed. */
export const textOf = (element: Locator): Promise<string> =>
  element.evaluate((body) => {
    const texts = document.createTreeWalker(body, NodeFilter.SHOW_TEXT);
    const found: string[] = [];
    while (texts.nextNode()) found.push((texts.currentNode as Text).data);
    return found.join(' ').replaceAll('\u00a0', ' ');
  });

/** What must be the same in every language: numbers, units, and which drugs are named, in either script. */
export function medicalFactsOf(text: string) {
  const plain = plainMeasures(text);
  const all = (pattern: RegExp) => (plain.match(pattern) ?? []).sort();
  const lower = plain.toLowerCase();
  return {
    numbers: all(/\d+(?:\.\d+)?/g),
    doses: all(/\d+(?:\.\d+)?\s?(?:mg|mcg|µg|g|mL|L|mmol|µmol|mmHg|kg|IU|%)(?![a-z\u0620-\u06d3])/gi),
    drugs: drugs.filter(({ name, fa }) => lower.includes(name.toLowerCase()) || text.includes(fa)).map(({ name }) => name),
  };
}

/** Selects words within one piece of the translation, as a finger would. */
export async function selectPersian(page: Page, words: string): Promise<void> {
  await expect(translation(page)).toContainText(words);
  await translation(page).evaluate((body, wanted) => {
    const texts = document.createTreeWalker(body, NodeFilter.SHOW_TEXT);
    for (let node = texts.nextNode() as Text | null; node; node = texts.nextNode() as Text | null) {
      const start = node.data.indexOf(wanted);
      if (start < 0) continue;
      node.parentElement!.scrollIntoView({ block: 'center' });
      document.getSelection()!.setBaseAndExtent(node, start, node, start + wanted.length);
      return;
    }
  }, words);
  await expect(page.getByRole('toolbar', { name: 'ابزار انتخاب متن' })).toBeVisible();
}
