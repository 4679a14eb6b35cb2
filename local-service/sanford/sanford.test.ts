/*
 * Checks the finished guide as a reader meets it: by search, by links and tiles, by the visible
 * text of pages, and by the doses that the weight tool reads. The tables are built once and shared
 * by the tests, none of which changes them. A few medicines from outside the guide are read too,
 * since the dose reader is also given the full list.
 */
import assert from 'node:assert/strict';
import { it } from 'node:test';
import { answers } from '../../desktop/packages/sanford/answers.ts';
import { visibleText } from '../../desktop/packages/searchable-text.ts';
import type { SanfordSearchHit } from '../../src/app/drugs/sanford/sanford-records.ts';
import { drugs } from '../content/medicine/drugs.ts';
import { sanfordTables } from './guide.ts';
import { dosesByWeight } from './tools.ts';

/**
 * Built while the module loads, so a pair in the sample data that does not match fails before a
 * single test runs.
 */
const tables = sanfordTables();
const found = (query: string, filter = 'all') =>
  (answers.search(tables, { query, filter }).result as SanfordSearchHit[]).map(({ title }) => title);

it('finds pages by AND, OR and NOT', () => {
  const meningitis = found('mening');
  assert.ok(meningitis.includes('Bacterial meningitis') && meningitis.includes('Ceftriaxone'));
  // Empty because each page that speaks of meningitis names ceftriaxone too. A new page with the
  // first word alone would break this.
  assert.deepEqual(found('meningitis NOT ceftriaxone'), []);
  assert.deepEqual(found('meningitis and brucellosis'), []);
  const either = found('brucella OR giardia', 'pathogens');
  // Sorted first, so the order of the hits does not matter.
  assert.deepEqual(either.sort(), ['Brucella', 'Giardia']);
  assert.deepEqual(found('"chest film"'), ['Pneumonia at home']);
  for (const empty of ['', 'AND', 'NOT', '"']) assert.deepEqual(found(empty), []);
});

it('has a page behind each tile and each link', () => {
  const known = new Set(tables.entries.map(({ uuid }) => uuid));
  // Fewer ids than entries would mean that two pages share a path.
  assert.equal(known.size, tables.entries.length);
  // The medicines bring their own numbers, which must not meet those counted from 500.
  assert.equal(new Set(tables.entries.map(({ contentId }) => contentId)).size, tables.entries.length);
  const linked = tables.entries.flatMap(({ html }) =>
    Array.from(html.matchAll(/data-sanford-uuid="(\w+)"/g), ([, uuid]) => uuid),
  );
  // Guards the loop below, which would pass without checking any link if the pattern stopped
  // matching.
  assert.ok(linked.length > 200);
  for (const uuid of [...linked, ...[...tables.primary, ...tables.secondary].map(({ ploneId }) => ploneId)])
    assert.ok(known.has(uuid));
  // Folders have no HTML and are let through.
  for (const { html } of tables.entries) assert.ok(!html || html.includes('Sample content'));
});

it('prints the limits of each medicine beside its dose, and an echinocandin before fluconazole', () => {
  const page = (title: string) => visibleText(tables.entries.find((entry) => entry.title === title && entry.html)!.html);
  // The s flag lets the dot cross line breaks, so the pattern also tests the order: what forbids
  // the medicine, then the kidney limit.
  assert.match(page('Cystitis in women'), /G6PD deficiency.*Not below 45/s);
  assert.match(page('Prostatitis'), /Tendon damage.*Below 30/s);
  const ofChildren = page('Acute otitis media in children');
  assert.match(ofChildren, /80 to 90 mg\/kg.*specialist for children/s);
  // Either text would mean that advice for adults had reached the children's page.
  assert.doesNotMatch(ofChildren, /every 12 hours|adults/i);
  assert.match(page('Candida in the blood'), /First choice.*echinocandin.*Once the species.*Fluconazole/s);
});

it('reads doses by weight with their upper limit', () => {
  const doses = dosesByWeight(drugs);
  const guideDoses = dosesByWeight(drugs.filter(({ atc }) => /^J0/.test(atc)));
  const of = (name: string, use: string) => {
    // The use is matched by its beginning. A dose that is not found stops the test here, as
    // undefined cannot be taken apart.
    const { from, to, most, how } = doses.find((dose) => dose.drug === name && dose.use.startsWith(use))!;
    return [from, to, most, how];
  };
  assert.deepEqual(of('Vancomycin', 'Infection'), [15, 20, 2000, 'intravenously every 8 to 12 hours']);
  // With 10 for each kilogram and a limit of 600, the limit is reached at 60 kg.
  assert.deepEqual(of('Rifampicin', 'Tuberculosis'), [10, 10, 600, 'by mouth once daily']);
  assert.deepEqual(of('Amoxicillin', 'Streptococcal sore throat, children'), [50, 50, 1000, 'once daily for 10 days']);
  assert.deepEqual(of('Amoxicillin', 'Acute otitis'), [80, 90, 3000, 'a day in two parts']);
  assert.deepEqual(of('Ondansetron', 'A child'), [0.15, 0.15, 8, 'by mouth once']);
  assert.deepEqual(of('Levetiracetam', 'Status'), [60, 60, 4500, 'intravenously over 10 minutes']);
  // Nobody wrote the other doses for children.
  const ofChildren = guideDoses.filter(({ ofChildren }) => ofChildren).map(({ drug }) => drug);
  assert.deepEqual(ofChildren, ['Amoxicillin', 'Amoxicillin']);
  assert.deepEqual(
    guideDoses.filter(({ byIdealWeight }) => byIdealWeight).map(({ drug }) => drug),
    ['Aciclovir'],
  );
  // No upper limit is read for this one, so undefined is the expected value and not a gap in the
  // test.
  assert.deepEqual(of('Paracetamol', 'Children'), [10, 15, undefined, 'by mouth every 4 to 6 hours']);
});

it('tells a page or section that it does not have', () => {
  // An unknown id has to come back as an answer without success, not as an exception.
  assert.equal(answers.content(tables, { uuid: 'x' }).success, false);
  assert.equal(answers.navigation(tables, { parentUuid: 'x' }).success, false);
});
