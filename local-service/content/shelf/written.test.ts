/*
 * Compares chapters written by hand with the facts and drug data used elsewhere, so that a number
 * changed in one place fails here until the other follows.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { it } from 'node:test';
import { visibleText } from '../../../desktop/packages/searchable-text.ts';
import { drugsByName } from '../medicine/drugs.ts';
import { creatinineOfInjury, dangerousPotassium } from '../medicine/shared-facts.ts';

const chapter = (name: string) => readFileSync(new URL(`../chapters/${name}.html`, import.meta.url), 'utf8');
/**
 * Dropping the route lets 5 mg by mouth twice daily equal 5 mg twice daily.
 */
const dosesIn = (text: string) =>
  Array.from(text.replaceAll(' by mouth', '').matchAll(/[\d.]+ mg (?:once|twice|three times) daily/g), ([dose]) => dose);

it('chapters written by hand print the limits that the rest of the library prints', () => {
  const kidney = visibleText(chapter('acute-kidney-injury'));
  for (const limit of [creatinineOfInjury, dangerousPotassium]) assert.ok(kidney.includes(limit), limit);
  assert.doesNotMatch(kidney, /\b2[67] µmol/);
});

it('the chapter on atrial fibrillation gives the doses of the medicines’ own pages', () => {
  const rows = chapter('atrial-fibrillation').match(/<tr><td><a class="drugLink".+<\/tr>/g) ?? [];
  // Without this count, changed markup could leave no rows and the loop would pass without
  // comparing anything.
  assert.equal(rows.length, 4);
  for (const row of rows.map(visibleText)) {
    // The first word of a row has to be the drug's name; an unknown one throws here.
    const { uses, kidney } = drugsByName.get(row.split(' ')[0].toLowerCase())!;
    const known = dosesIn([...uses.flat(), kidney].join('; '));
    assert.deepEqual(
      dosesIn(row).filter((dose) => !known.includes(dose)),
      [],
      row,
    );
  }
});
