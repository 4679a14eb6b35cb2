/*
 * Checks the pure helpers of the drug page and one rendered list of reference documents. The
 * helpers are fed partial records cast to their full types, so each case names only the fields
 * that decide it. Covered are the merging of repeated products, the wording about interactions,
 * the choice of the first tab, and what a failed document still shows.
 */
import { TestBed } from '@angular/core/testing';
import type {
  QuenzariDrugDetail,
  QuenzariManufacturer,
  QuenzariOutlineDoc,
  QuenzariProduct,
} from '../../library/drug-references/quenzari-records';
import { interactionsTold, collapseDuplicateIranProducts, pickDefaultTab } from './drug-detail';
import { ReferenceDocsComponent } from './reference-docs.component';

const product = (name: string, fields: Partial<QuenzariProduct> = {}) => ({ name, ...fields }) as QuenzariProduct;

// The second name differs from the first only in case and outer spaces, so it falls away; the
// third has a route and stays. A missing licence count becomes the number of products before
// merging, 3, while a given 0 stays 0.
it('shows each product of a company once, and claims no licences that do not exist', () => {
  const products = [product('Apix 5 mg'), product(' APIX 5 mg '), product('Apix 5 mg', { route: 'Oral' })];
  const brand = (licenseCount?: number) => ({ manufacturer: 'Pars', licenseCount, products }) as QuenzariManufacturer;
  const merged = collapseDuplicateIranProducts([brand(), brand(0)]);
  expect(merged.map(({ licenseCount, products: kept }) => [licenseCount, kept])).toEqual([
    [3, [products[0], products[2]]],
    [0, [products[0], products[2]]],
  ]);
});

const samples = [{ objectName: 'Warfarin' }, { objectName: 'Digoxin' }];
// The larger of the told number and the samples brought counts: 0 told with 2 samples gives 2, and
// 37 told with 2 samples gives "2 of 37 shown". Without a number the title bears none.
it.each<[string, Partial<QuenzariOutlineDoc>, string, string]>([
  ['none only where their number is 0', { interactionCount: 0, interactionSamples: [] }, 'Drug Interactions (0)', 'No inter'],
  ['how many are missing', { interactionCount: 37 }, 'Drug Interactions (37)', '0 of 37 shown'],
  ['how many are shown', { interactionCount: 37, interactionSamples: samples }, 'Drug Interactions (37)', '2 of 37 shown'],
  ['nothing more where all are shown', { interactionCount: 2, interactionSamples: samples }, 'Drug Interactions (2)', ''],
  ['a wrong 0 never', { interactionCount: 0, interactionSamples: samples }, 'Drug Interactions (2)', ''],
  ['an unknown number as unknown', {}, 'Drug Interactions', 'How many interactions there are is not known'],
])('tells of interactions %s', (_, doc, title, told) => {
  const found = interactionsTold({ ok: true, ...doc });
  expect(found.title).toBe(title);
  // Only the start of the text is compared. For an empty expectation the end becomes undefined and
  // the whole text is taken; slice(0, 0) would let any text pass.
  expect(found.told.slice(0, told.length || undefined)).toBe(told);
});

const full = [{ ok: true, sections: [{ title: '', html: '' }] }];
// Brands win over references. An ok document without sections does not count for utd or mmx, nor
// do sections of a document that is not ok, but for lexi ok alone is enough. With nothing at all
// the choice falls back to iran.
it.each<[string, Partial<QuenzariDrugDetail>]>([
  ['iran', { iranBrands: [{ manufacturer: 'P', licenseCount: 1, products: [] }], outlines: { utd: full } }],
  ['utd', { outlines: { utd: full, mmx: full } }],
  ['mmx', { outlines: { utd: [{ ok: true, sections: [] }], mmx: full, lexi: [{ ok: true }] } }],
  ['lexi', { outlines: { mmx: [{ ...full[0], ok: false }], lexi: [{ ok: true }] } }],
  ['iran', { outlines: {} }],
])('opens on the first source with something to say: %s', (tab, detail) => {
  expect(pickDefaultTab({ iranBrands: [], ...detail } as QuenzariDrugDetail)).toBe(tab);
});

it('shows the sections that came of a document that failed, below its error', () => {
  const docs = TestBed.createComponent(ReferenceDocsComponent);
  const doc = { ok: false, title: 'Warfarin', error: 'Half is missing', sections: [{ title: 'Dosing', html: '<p>5 mg</p>' }] };
  for (const [name, value] of Object.entries({ reference: 'utd', name: 'UpToDate', docs: [doc, { ok: false }] }))
    docs.componentRef.setInput(name, value);
  docs.detectChanges();
  const shown = [...(docs.nativeElement as HTMLElement).querySelectorAll('.doc')].map((one) =>
    [...one.querySelectorAll('.t-error, .told, app-fold summary')].map(({ textContent }) => textContent.trim()),
  );
  // The first document keeps its own error and its section; the second has neither and gets the
  // general failure text.
  expect(shown).toEqual([['Half is missing', 'Dosing'], ['Failed to load content']]);
});
