/*
 * Checks that the dose filter gives the same products in two places, the brand list of the drug
 * page and the drug sheet. One helper clicks through every dose of either component and collects
 * the product names found under it. Both results are held against one table, so the two cannot
 * drift apart.
 */
import { TestBed, type ComponentFixture } from '@angular/core/testing';
import { of } from 'rxjs';
import { QuenzariDrugSheetComponent } from '../../article/drug-sheet/drug-sheet.component';
import type { QuenzariManufacturer, QuenzariProduct } from '../../library/drug-references/quenzari-records';
import { QuenzariService } from '../../library/drug-references/quenzari.service';
import { IranBrandsComponent } from './iran-brands.component';

const company = (manufacturer: string, ...names: string[]) =>
  ({ manufacturer, products: names.map((name) => ({ name }) as QuenzariProduct) }) as QuenzariManufacturer;
/**
 * Each product starts with a letter of its own, followed by one way of writing a dose.
 */
const brands = [
  company('Saba', 'A 5 mg', 'B 25MG', 'C 1,000 mg'),
  company('Kavir', 'D 5.0mg', 'E 125 mg', 'F 500/125 mg', 'G 1000mg'),
  company('Rayan', 'H .5 mg', 'I 2,5 mg', 'J 100 mg/5 mL', 'K 5 g', 'L 5 %'),
];
/**
 * Spellings of one dose fall together: "1,000 mg" and "1000mg" give C and G. The comma in "2,5 mg"
 * is a decimal one. K in grams and L in percent must not turn up under 5 mg, nor E under 25 mg.
 */
const expected = {
  '0.5 mg': 'H',
  '2.5 mg': 'I',
  '5 mg': 'A D',
  '25 mg': 'B',
  '100 mg': 'J',
  '125 mg': 'E',
  '500/125 mg': 'F',
  '1,000 mg': 'C G',
};

/** What stands under each dose, with all companies opened. */
async function productsByDose(page: ComponentFixture<unknown>, companies: string): Promise<Record<string, string>> {
  const element = page.nativeElement as HTMLElement;
  // Queried anew on each call, since a click may redraw the buttons. The first button is left out,
  // as the table has no entry for it.
  const doses = () => [...element.querySelectorAll<HTMLElement>('app-dose-choice button')].slice(1);
  const found: Record<string, string> = {};
  await page.whenStable();
  for (const place of doses().keys()) {
    doses()[place].click();
    await page.whenStable();
    // On the page a chosen dose closes every company, so they are opened again in each round
    // before products are read.
    element.querySelectorAll<HTMLElement>(`${companies} > button`).forEach((button) => button.click());
    await page.whenStable();
    const names = [...element.querySelectorAll(`${companies} li > b`)].map((name) => name.textContent.trim().split(' ')[0]);
    found[doses()[place].textContent.trim()] = names.join(' ');
  }
  return found;
}

it('shows under each dose its own products alone, on the page as in the sheet', async () => {
  // The sheet fetches its drug by itself, so the stub service answers with the same brands that
  // the page gets as input.
  TestBed.configureTestingModule({
    providers: [{ provide: QuenzariService, useValue: { drug: () => of({ drug: {}, iranBrands: brands }) } }],
  });
  const page = TestBed.createComponent(IranBrandsComponent);
  page.componentRef.setInput('brands', brands);
  expect(await productsByDose(page, 'article')).toEqual(expected);
  const sheet = TestBed.createComponent(QuenzariDrugSheetComponent);
  sheet.componentRef.setInput('drugId', 1);
  expect(await productsByDose(sheet, '.qds-company')).toEqual(expected);
});
