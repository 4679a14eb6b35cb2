/*
 * Checks the medicine texts against each other, so that a dose cannot read one way on one page and
 * differently on the next. The first group gathers the texts of drugs, injections and interactions
 * and tests how amounts are written, then whether injected doses, injection pages and products
 * sold for injection agree. A separate test turns illnesses, ward cases and pathways into one long
 * text, picks out each dose that follows a medicine's name and holds it against the range in that
 * medicine's uses. The last group looks for brand and product names claimed twice. The tests share
 * only lists built on loading and change none of them.
 */
import assert from 'node:assert/strict';
import { describe, it } from 'node:test';
import { marketOf, namesOf } from '../drug-market.ts';
import { injectedUses, soldForInjection } from '../writing/doses.ts';
import { injection } from '../writing/injection.ts';
import { highPotassium } from '../pathways/high-potassium.ts';
import { pneumoniaAtHomeOrNot } from '../pathways/pneumonia.ts';
import { strokeInAtrialFibrillation } from '../pathways/atrial-fibrillation.ts';
import { wardConditions } from '../ward-cases.ts';
import { conditions } from './conditions.ts';
import { drugs } from './drugs.ts';
import { injectables } from './injectables.ts';
import { interactions } from './interactions.ts';

/**
 * Decides by wording alone whether a dose is injected. A new phrase for a route must be added
 * here, or a dose marked as injected fails for lack of a known route. Without the g flag the
 * pattern keeps no position between calls, so it can be shared by several tests.
 */
const intoTheBody = /intravenous|into the muscle|into the outer thigh|under the skin|by vein/i;

/** Every text in which a dose may stand. */
const textsOf = (drug: (typeof drugs)[number]) => [
  ...drug.uses.map(([, dose]) => dose),
  drug.kidney,
  drug.kidneyInjected ?? '',
  drug.liver ?? '',
  ...drug.never,
  ...drug.harms,
  drug.pregnancy,
  drug.breastfeeding,
  drug.check,
];
/**
 * Pairs of a name and a text, so that a failure says where to look. An interaction goes under its
 * first acting medicine, even when the faulty words concern another.
 */
const allTexts = [
  ...drugs.flatMap((drug) => textsOf(drug).map((text) => [drug.name, text])),
  ...injectables.flatMap(({ drug, make, give, apart, watch }) => [make, give, apart, watch].map((text) => [drug.name, text])),
  ...interactions.flatMap(({ acting, effect, action }) => [effect, action].map((text) => [acting[0], text])),
];

describe('doses', () => {
  it('name an amount and a unit that everybody reads the same way', () => {
    // The word boundary stops "5 grains" from passing as 5 g. The percent sign stands outside that
    // group because no boundary follows it before a space. Doses set by INR or by level need no
    // number.
    const amount =
      /\d ?(mg|g|micrograms|mL|mmol|units|tablets?|puffs?|sprays?|drops?|inhalations?)\b|\d%|One tablet|by INR|by level/;
    for (const { name, uses } of drugs) for (const [use, dose] of uses) assert.match(dose, amount, `${name}, ${use}`);
  });

  it('are written so that no zero or point is misread', () => {
    for (const [name, text] of allTexts) {
      assert.doesNotMatch(text, /µg|\bmcg\b|\bug\b|\bIU\b|\bcc\b/, name);
      // ".5 mg" fails and "0.5 mg" passes, since a digit must stand before the point. A lost point
      // would turn .5 into 5.
      assert.doesNotMatch(text, /(?<!\d)\.\d/, `${name}: a zero before the point`);
      assert.doesNotMatch(text, /\d\.0 ?(mg|g|micrograms|mL|units)\b/, `${name}: no zero after the point`);
      assert.doesNotMatch(text, /\d(mg|g|micrograms|mL|mmol|units)\b/, `${name}: a space before the unit`);
      // "1000 mg" fails. "1,000 mg" passes, because the comma leaves no run of four digits.
      assert.doesNotMatch(text, /\b\d{4,} ?(mg|units)\b/, `${name}: a comma in thousands`);
    }
  });

  it('by injection stand on the page of the injection, and none that is swallowed', () => {
    for (const one of injectables) {
      // The section must exist and open with a table that has rows. Without the check on length an
      // empty table would pass, as the loop below would have nothing to test.
      const doses = injection(one).sections.find(({ title }) => title === 'Doses')!.blocks[0];
      assert.ok(typeof doses === 'object' && 'rows' in doses && doses.rows.length, one.drug.name);
      for (const [, dose] of doses.rows) {
        assert.match(dose, intoTheBody, one.drug.name);
        // Methotrexate alone may speak of the mouth in these rows; it must still name an injected
        // route, by the line above.
        if (one.drug.name !== 'Methotrexate') assert.doesNotMatch(dose, /by mouth/, one.drug.name);
      }
    }
  });

  it('are marked as injected wherever they are, and each such medicine has its page', () => {
    const pages = new Set(injectables.map(({ drug }) => drug.name));
    for (const drug of drugs) {
      // Works in both directions: a mark without a route in the words fails, and so does a route
      // without the mark.
      for (const [use, dose, injected] of drug.uses) assert.equal(!!injected, intoTheBody.test(dose), `${drug.name}, ${use}`);
      // With the next line this ties three facts together: a medicine has an injected use, a page
      // for injection and a product sold for injection, or none of the three.
      assert.equal(pages.has(drug.name), injectedUses(drug).length > 0, drug.name);
      assert.equal(soldForInjection(drug).length > 0, pages.has(drug.name), `${drug.name}: sold for injection`);
    }
  });
});

/** "1 to 2 g" are 1000 and 2000 mg. */
const amountsIn = (text: string) =>
  [
    ...text.matchAll(
      /(\d+(?:\.\d+)?)(?: to (\d+(?:\.\d+)?))? (mg\/kg|mg|g|micrograms\/kg|micrograms|units\/kg|units|mL)(?![/\w])/g,
    ),
  ].flatMap(([, from, to, unit]) =>
    [from, to ?? from].map((amount) => (unit === 'g' ? { amount: +amount * 1000, unit: 'mg' } : { amount: +amount, unit })),
  );

it('no illness, case or pathway gives a medicine in a dose outside those of its own page', () => {
  // Flattening everything into one string finds doses at whatever depth they stand, without
  // knowing how cases or pathways are built.
  const written = JSON.stringify([conditions, wardConditions, highPotassium, pneumoniaAtHomeOrNot, strokeInAtrialFibrillation]);
  let compared = 0;
  for (const { name, uses } of drugs) {
    // Only the uses count as known. A dose named just under kidney or liver does not widen the
    // range.
    const known = amountsIn(uses.map(([, dose]) => dose).join('; '));
    // The lookbehind keeps "methylprednisolone 40 mg" from being read as prednisolone. The number
    // must follow the name after one space, so "Amoxicillin-clavulanate 1 g" is not taken for
    // amoxicillin either.
    for (const [told, dose] of written.matchAll(new RegExp(`(?<![\\w-])${name} (\\d[\\d.]*(?: to [\\d.]+)? [\\w/]+)`, 'gi')))
      for (const { amount, unit } of amountsIn(dose)) {
        const ofUnit = known.filter((one) => one.unit === unit).map((one) => one.amount);
        // With 500 and 1000 mg on its own page, 750 mg passes and 250 mg fails. If the page never
        // uses the unit, the list is empty, the minimum becomes Infinity and the test fails.
        assert.ok(amount >= Math.min(...ofUnit) && amount <= Math.max(...ofUnit), `${told}; its own page: ${ofUnit.join()}`);
        compared++;
      }
  }
  // Guards against a pattern that finds nothing and so passes. Each dose counts twice, a single
  // one as a range from itself to itself, so more than 50 means at least 26 doses.
  assert.ok(compared > 50, 'doses were found');
});

describe('the drug market', () => {
  it('gives every medicine brands of its own', () => {
    const brands = drugs.flatMap((drug) => namesOf(drug).flatMap(({ type, title }) => (type === 'brand' ? [title] : [])));
    // A set drops repeats, so a brand listed twice makes it smaller than the list, whether under
    // one medicine or two.
    assert.equal(new Set(brands).size, brands.length);
    const products = drugs.flatMap((drug) =>
      marketOf(drug).flatMap((maker) => maker.products.map(({ name }) => [drug.name, name])),
    );
    const ownerOf = new Map<string, string>();
    // The first medicine to show a product name becomes its owner and is kept. A later medicine
    // with the same name gets the first owner back, which differs from itself, and fails; the same
    // medicine may repeat the name.
    for (const [drug, product] of products) assert.equal(ownerOf.set(product, ownerOf.get(product) ?? drug).get(product), drug);
  });
});
