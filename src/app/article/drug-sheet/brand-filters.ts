import { foldName } from '../../core/text/fold-name';
import { foldText } from '../../core/text/fold-text';
import type { QuenzariDrugDetail, QuenzariManufacturer, QuenzariProduct } from '../../library/drug-references/quenzari-records';
import { byDose, strengthsIn, type Strength } from './doses';

/** The chip that shows products of every dose. */
export const anyDose = 'all';

/** Whether one text names all amounts that the other one names. */
const says = (one: readonly Strength[], other: readonly Strength[]) =>
  other.every(({ amounts }) => one.some((strength) => amounts.every((amount) => strength.amounts.includes(amount))));

/**
 * The doses of a product, each written in one way: "2,5MG" and "2.5 mg" are the same. What may be only a part of a
 * combination is no dose: "500/125 mg" never stands under "125 mg". Where the product's texts differ, none is sure.
 */
export function dosesOf({ name, title_fa, dosage_form, ingredients }: QuenzariProduct): string[] {
  const texts = [name, title_fa, dosage_form, ingredients].map((text) => strengthsIn(text ?? ''));
  const sure = texts.find((text) => text.every(({ isWhole }) => isWhole) && texts.every((other) => says(text, other)));
  return [...new Set(sure?.map(({ amounts }) => `${amounts.join('/')} mg`))];
}

/** The doses of all products, the smallest first. */
export function extractDoseOptions(brands: readonly QuenzariManufacturer[]): string[] {
  const doses = brands.flatMap(({ products }) => products.flatMap(dosesOf));
  return [...new Set(doses)].sort(byDose);
}

/** The manufacturers with those of their products that have the dose and, unless the query names the company, its words. */
export function filterBrands(brands: readonly QuenzariManufacturer[], query: string, dose: string): QuenzariManufacturer[] {
  const words = foldName(query);
  const hasWords = (text?: string | null) => foldName(text ?? '').includes(words);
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
