import { TestBed } from '@angular/core/testing';
import { of, Subject } from 'rxjs';
import type { QuenzariDrugDetail, QuenzariManufacturer, QuenzariProduct } from '../../library/drug-references/quenzari-records';
import { QuenzariService } from '../../library/drug-references/quenzari.service';
import { textNodesUnder } from '../../toolkit/html/text-nodes';
import { anyDose, dosesOf, extractDoseOptions, filterBrands, splitFeatured } from './brand-filters';
import { QuenzariDrugSheetComponent } from './drug-sheet.component';

/**
 * The casts let a test give just the fields that the functions read; a field left out counts as a
 * text without doses.
 */
const product = (name: string, title_fa = '') => ({ name, title_fa }) as QuenzariProduct;
const company = (manufacturer: string, ...products: QuenzariProduct[]) => ({ manufacturer, products }) as QuenzariManufacturer;
const brands = [
  company('کیان‌فارمد', product('Apixa 2,5MG'), product('Apixa 25 mg')),
  company('Arinteb', product('Elix 5mg', 'الیکس'), product('Elix 10mg'), product('Elix syrup')),
  company('Pars', product('Apix 5 mg / 100 mL')),
];
/**
 * One string for each company, its products joined by commas, so an expected list shows the
 * grouping as well.
 */
const names = (list: QuenzariManufacturer[]) => list.map((brand) => brand.products.map(({ name }) => name).join(', '));

it('offers each dose once, the smallest first', () => {
  // "5 mg" occurs with two companies but is listed once. Sorted as plain text, "10 mg" would come
  // before "2.5 mg"; the order goes by number.
  expect(extractDoseOptions(brands)).toEqual(['2.5 mg', '5 mg', '10 mg', '25 mg']);
});

// A comma in the expected text parts separate doses, a slash the parts of one; an empty text means
// that no dose is sure. "50-12.5 mg" falls, so it must be two parts, while "5-10 mg" may be a
// range and gives nothing. "5 mg/2.5 mL, 10 mg/5 mL" names two different portions and so gives two
// doses. Amounts in grams or micrograms make the whole text unsure, and `\d` does not match
// Persian digits.
it.each([
  ['Ceftriaxone 1,000 mg', '1,000 mg'],
  ['METFORMIN 1000MG', '1,000 mg'],
  ['Metformin 1 000 mg', '1,000 mg'],
  ['Metformin 1,000.5 mg', '1,000.5 mg'],
  ['Digoxin 0,125mg', '0.125 mg'],
  ['Clonazepam .5 mg', '0.5 mg'],
  ['APIXABAN TAB.5MG', '5 mg'],
  ['Apixaban 5.0  mg', '5 mg'],
  ['Ibuprofen 100 mg/5 ml', '100 mg'],
  ['Salbutamol 5 mg/2.5 mL, 10 mg/5 mL', '5 mg, 10 mg'],
  ['Co-amoxiclav 500/125 mg', '500/125 mg'],
  ['Co-amoxiclav 500mg/125mg', '500/125 mg'],
  ['Co-amoxiclav 400/57 mg/5 mL', '400/57 mg'],
  ['Levodopa + carbidopa 100 + 25 mg', '100/25 mg'],
  ['Valsartan 160 mg / Amlodipine 5MG', '160/5 mg'],
  ['Calcium 500 mg / vitamin D3 200 IU', '500 mg'],
  ['Losartan 50 mg/HCT 12.5 mg', '50/12.5 mg'],
  ['Losartan 50 mg & HCT 12.5 mg', '50/12.5 mg'],
  ['Losartan-HCT 50-12.5 mg', '50/12.5 mg'],
  ['Losartan 50 mg and hydrochlorothiazide 12.5 mg', '50/12.5 mg'],
  ['لوزارتان 50 mg و هیدروکلروتیازید 12.5 mg', '50/12.5 mg'],
  ['Exforge HCT 10/160/12.5 mg', '10/160/12.5 mg'],
  ['Co-trimoxazole 200 mg + 40 mg/5 mL', '200/40 mg'],
  ['Piperacillin-tazobactam 4 g/500 mg', ''],
  ['Drospirenone 3 mg / ethinylestradiol 30 mcg', ''],
  ['Amlodipine 10 mg and 20 mg', ''],
  ['Amlodipine 5, 10 & 20 mg', ''],
  ['Amlodipine 5-10 mg', ''],
  ['Amlodipine 5 mg, amlodipine 10 mg', ''],
  ['amoxicillin (as trihydrate) 500 mg, clavulanic acid (as potassium) 125 mg', '500/125 mg'],
  ['Amikacin 500 mg/2 mL (250 mg/mL)', ''],
  ['Vitamin B12 5 mg', '5 mg'],
  ['Levothyroxine 50 mcg, insulin 100 units, hydrocortisone 1%, cefazolin 1 g', ''],
  ['آموکسی‌سیلین ۵۰۰ mg', ''],
])('reads in %s never another dose', (name, doses) => {
  expect(dosesOf(product(name)).join(', ')).toBe(doses);
});

it('takes no part of a combination for a dose of its own, wherever the parts are named', () => {
  const tablet = { ...product('Co-Amoxiclav 500/125 mg'), ingredients: 'clavulanic acid 125 mg, amoxicillin 500 mg' };
  // Both texts name 500 and 125, in whatever order; the name is looked at first, so its order is
  // used.
  expect(dosesOf(tablet)).toEqual(['500/125 mg']);
  expect(dosesOf({ ...tablet, name: 'Co-Amoxiclav' })).toEqual(['125/500 mg']);
  // The name lacks the 125 that the ingredients give, so it cannot stand for all texts; the
  // ingredients cover its 500 and win.
  expect(dosesOf({ ...tablet, name: 'Co-Amoxiclav 500 mg' })).toEqual(['125/500 mg']);
  // The name does not cover the 4 g, and the ingredients are not wholly in milligrams, so neither
  // text is sure.
  expect(dosesOf({ ...tablet, name: 'Tazobactam 500 mg', ingredients: 'piperacillin 4 g, tazobactam 500 mg' })).toEqual([]);
});

// Companies left without products drop out, which is why "nothing" expects an empty list. A query
// that names a company keeps its products whatever they are called, even the syrup that has no
// dose.
it.each([
  ['a dose: exactly that one, however it is written', '', '5 mg', ['Elix 5mg', 'Apix 5 mg / 100 mL']],
  ['a dose with a comma', '', '2.5 mg', ['Apixa 2,5MG']],
  ['a company: all that it makes', 'arin', anyDose, ['Elix 5mg, Elix 10mg, Elix syrup']],
  ['a company, with or without half-spaces', 'کیانفارمد', anyDose, ['Apixa 2,5MG, Apixa 25 mg']],
  ['a company, with a blank and the letters of another keyboard', 'كيان فارمد', anyDose, ['Apixa 2,5MG, Apixa 25 mg']],
  ['a brand: those products only', ' apix', anyDose, ['Apixa 2,5MG, Apixa 25 mg', 'Apix 5 mg / 100 mL']],
  ['a Persian name', 'الیکس', '5 mg', ['Elix 5mg']],
  ['nothing', 'zzz', anyDose, []],
])('filters by %s', (_, query, dose, expected) => {
  expect(names(filterBrands(brands, query, dose))).toEqual(expected);
});

it('lets the first three pinned companies stand apart, each once, and fills no gap', () => {
  // The three places go to ' PARS ', 'gone' and 'pars': one company twice and one that is not in
  // the list. 'Arinteb' is fourth and stays with the others, though just one place was filled.
  const { featured, others } = splitFeatured(brands, [' PARS ', 'gone', 'pars', 'Arinteb']);
  expect([featured, others].map((list) => list.map(({ manufacturer }) => manufacturer))).toEqual([
    ['Pars'],
    ['کیان‌فارمد', 'Arinteb'],
  ]);
});

it('keeps each dose before its unit among Persian words', async () => {
  const detail = { drug: {}, iranBrands: [company('Pars', { ...product('Apix', 'آپیکسابان 2.5 mg'), dosage_form: 'Tablet' })] };
  TestBed.configureTestingModule({ providers: [{ provide: QuenzariService, useValue: { drug: () => of(detail) } }] });
  const sheet = TestBed.createComponent(QuenzariDrugSheetComponent);
  sheet.componentRef.setInput('drugId', 1);
  await sheet.whenStable();
  // Without a query a company starts closed, so it has to be opened before its product line can be
  // found.
  sheet.nativeElement.querySelector('.qds-company button').click();
  await sheet.whenStable();
  const texts = textNodesUnder(sheet.nativeElement.querySelector('li small'), 'svg');
  const leftOf = (words: string) => {
    const text = texts.find(({ data }) => data.includes(words))!;
    // Spans just these words, since one text node may hold others whose edge would be measured
    // instead.
    const range = document.createRange();
    range.setStart(text, text.data.indexOf(words));
    range.setEnd(text, text.data.indexOf(words) + words.length);
    return range.getBoundingClientRect().left;
  };
  const fromLeft = ['Tablet', '2.5', 'mg', 'آپیکسابان'];
  // In the data the Persian name comes first and "Tablet" last; on a line that runs from right to
  // left they change sides, while "2.5" must still stand left of "mg". Sorting a copy by the
  // measured left edges has to leave the expected order as it is.
  expect([...fromLeft].sort((one, other) => leftOf(one) - leftOf(other))).toEqual(fromLeft);
});

it('never shows the answer for an earlier drug', async () => {
  const answers = new Map<number, Subject<QuenzariDrugDetail>>();
  // `Map.set` returns the map, so the subject just stored is handed out, and the test decides when
  // it answers.
  const drug = (id: number) => answers.set(id, new Subject()).get(id);
  TestBed.configureTestingModule({ providers: [{ provide: QuenzariService, useValue: { drug } }] });
  const sheet = TestBed.createComponent(QuenzariDrugSheetComponent);
  const detail = (displayName: string) => ({ drug: { displayName }, iranBrands: brands }) as QuenzariDrugDetail;
  for (const id of [1, 2]) {
    sheet.componentRef.setInput('drugId', id);
    // Lets the effect run for each id. Without the wait it would run once, with 2, and there would
    // be no request for 1.
    await sheet.whenStable();
  }
  // The newer drug answers first and the older one last; in the other order the second answer
  // would win even if the first request had not been cancelled.
  answers.get(2)!.next(detail('Second'));
  answers.get(1)!.next(detail('First'));
  await sheet.whenStable();
  expect(sheet.nativeElement.querySelector('h2').textContent).toBe('Second');
  expect(sheet.nativeElement.querySelectorAll('.qds-company')).toHaveLength(3);
});
