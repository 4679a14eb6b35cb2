/*
 * Sends the printed HTML of the library's articles through the translator page in batches and
 * requires the medical facts of each Persian text to equal those of its English one.
 */
import { expect, test } from '@playwright/test';
import { Library } from '../local-service/content/library.ts';
import { medicalFactsOf } from './support/translation.ts';
import { openTranslatorPage } from './support/translator-page.ts';

test.describe('every article of the library keeps its numbers, doses and drugs on the way through the translator, and shows them as written', () => {
  const shares = 4;
  const atOnce = 50;
  for (let share = 0; share < shares; share++) {
    test(`share ${share + 1} of ${shares}`, async ({ page }) => {
      test.slow();
      const translate = await openTranslatorPage(page);
      // The set drops articles that print the same HTML and keeps their order, so taking every
      // fourth place splits them without overlap: share 1 gets places 0, 4, 8.
      const printed = new Set(new Library().books.flatMap(({ contents }) => contents.articles.map(({ print }) => print().html)));
      const articles = [...printed].filter((_, place) => place % shares === share);
      expect(articles.length).toBeGreaterThan(100);
      let measures = 0;
      for (let first = 0; first < articles.length; first += atOnce) {
        for (const { english, persian, isWhole, checked, misread } of await translate(articles.slice(first, first + atOnce))) {
          const beginning = english.slice(0, 200);
          expect(isWhole, beginning).toBe(true);
          expect(medicalFactsOf(persian), beginning).toEqual(medicalFactsOf(english));
          expect(misread, beginning).toEqual([]);
          measures += checked;
        }
      }
      // Keeps the test from passing on nothing: on average more than one measure per article must
      // have been checked.
      expect(measures).toBeGreaterThan(articles.length);
    });
  }
});
