import { foldText } from '../../core/text/fold-text';
import type { QuenzariDrugDetail, QuenzariManufacturer, QuenzariProduct } from '../../library/drug-references/quenzari-records';

/** The chip that shows products of every dose. */
export const anyDose = 'all';

const doseText = ({ name, title_fa, dosage_form, ingredients }: QuenzariProduct) =>
  [name, title_fa, dosage_form, ingredients].filter(Boolean).join(' ');

/** A number before "mg". ".5 mg" is half of one, "TAB.5 mg" is five. */
const milligrams = /((?:\d+|(?<![\p{L}\d]))[.,]\d+|\d+)\s*mg/giu;

/** The doses that a product names, each written in one way: "2,5MG" and "2.5 mg" are the same. */
export function dosesOf(product: QuenzariProduct): string[] {
  const found = doseText(product).matchAll(milligrams);
  return [...found].map(([, amount]) => `${amountOf(amount)} mg`);
}

/** A comma before three digits parts thousands, unless nothing but zero stands before it. */
function amountOf(written: string): string {
  if (/^[1-9]\d{0,2},\d{3}$/.test(written)) return written.replace(',', '');
  return written.replace(',', '.').replace(/^\./, '0.');
}

/** The doses of all products, the smallest first. */
export function extractDoseOptions(brands: readonly QuenzariManufacturer[]): string[] {
  const doses = brands.flatMap(({ products }) => products.flatMap(dosesOf));
  return [...new Set(doses)].sort((one, other) => parseFloat(one) - parseFloat(other));
}

/** The manufacturers with those of their products that have the dose and, unless the query names the company, its words. */
export function filterBrands(brands: readonly QuenzariManufacturer[], query: string, dose: string): QuenzariManufacturer[] {
  const words = foldText(query);
  const hasWords = (text?: string | null) => foldText(text ?? '').includes(words);
  return brands.flatMap((brand) => {
    const isCompany = hasWords(brand.manufacturer);
    const products = brand.products.filter(
      (product) =>
        (dose === anyDose || dosesOf(product).includes(dose)) &&
        (isCompany || hasWords(product.name) || hasWords(product.title_fa)),
    );
    return products.length ? [{ ...brand, products }] : [];
  });
}

const mostFeatured = 3;

/** The manufacturers that the server wants to stand first, and all others. */
export function splitFeatured(
  brands: readonly QuenzariManufacturer[],
  pinned: QuenzariDrugDetail['pinnedManufacturers'],
): { featured: QuenzariManufacturer[]; others: QuenzariManufacturer[] } {
  const names = (pinned ?? [])
    .map((name) => foldText(String(name)))
    .filter(Boolean)
    .slice(0, mostFeatured);
  const found = names.map((name) => brands.find(({ manufacturer }) => foldText(manufacturer) === name));
  const featured = [...new Set(found.filter((brand) => !!brand))];
  return { featured, others: brands.filter((brand) => !featured.includes(brand)) };
}
