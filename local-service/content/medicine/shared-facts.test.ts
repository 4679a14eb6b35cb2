/*
 * Turns every article of the library into plain text once and runs two checks over it. The first
 * finds the places where a shared fact is printed and compares each with the constant; the second
 * looks for doses in µg or mcg. Patterns describe the wording around a value and not the value
 * itself, so a differing number is still found.
 */
import assert from 'node:assert/strict';
import { it } from 'node:test';
import { Library } from '../library.ts';
import { creatinineOfInjury, potassiumBeforeInsulin, relieversPerYear, strokePressure } from './shared-facts.ts';

/** Chapters, topics, leaflets and cases are written by many hands: whoever prints one of these facts prints the same. */
const facts: readonly (readonly [fact: string, printed: RegExp, value: string])[] = [
  ['the rise of creatinine in kidney injury', /[\d.]+ µmol\/L \(0\.3 mg\/dL\)/g, creatinineOfInjury],
  [
    'the potassium below which insulin waits',
    /(?<=[Pp]otassium below )[\d.]+ mmol\/L(?= is corrected before)/g,
    potassiumBeforeInsulin,
  ],
  ['the potassium below which insulin waits', /(?<=before insulin when it is below )[\d.]+ mmol\/L/g, potassiumBeforeInsulin],
  [
    'the pressure that is left alone after a stroke',
    /(?<=pressure (?:is left )?alone up to )\d+\/\d+ mmHg/g,
    strokePressure.untreated,
  ],
  ['the relievers of a year that mean danger', /\d+(?= canisters a year)/g, String(relieversPerYear)],
];

it('prints the facts that pages share alike in the whole library', () => {
  // Tags go before the search, so markup inside a phrase cannot hide it from the patterns.
  const articles = new Library().books.flatMap(({ title, contents }) =>
    contents.allArticles.map((article) => ({
      where: `${title}: ${article.title}`,
      text: article
        .print()
        .html.replace(/<[^>]+>/g, '')
        .replaceAll('&micro;', 'µ'),
    })),
  );
  for (const [fact, printed, value] of facts) {
    // The lookbehinds and lookaheads keep the surrounding words out of the match, so it can equal
    // the value exactly. matchAll throws on a pattern without the g flag.
    const found = articles.flatMap(({ where, text }) => Array.from(text.matchAll(printed), ([shown]) => ({ where, shown })));
    // Without this, a pattern that no longer fits the wording would pass with nothing to compare.
    assert.ok(found.length > 1, `${fact} is printed nowhere`);
    // Comparing with an empty list makes a failure name each differing page.
    assert.deepEqual(
      found.filter(({ shown }) => shown !== value),
      [],
      fact,
    );
  }
  // “5 µg” and “5 mcg/kg” are caught, while a concentration such as “5 µg/L” is left out by the
  // lookahead.
  const doses = articles.flatMap(({ where, text }) =>
    Array.from(text.matchAll(/\d (?:µg|mcg)(?:\/kg)?(?![/\w])/g), ([shown]) => `${where}: ${shown}`),
  );
  // One book shows units as publishers write them.
  assert.deepEqual(
    doses.filter((dose) => !dose.startsWith('Hard Markup')),
    [],
    'µg in a dose is misread as mg: write micrograms',
  );
});
