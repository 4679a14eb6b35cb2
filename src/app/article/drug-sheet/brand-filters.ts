import { foldName } from '../../core/text/fold-name';
import { foldText } from '../../core/text/fold-text';
import type { QuenzariDrugDetail, QuenzariManufacturer, QuenzariProduct } from '../../library/drug-references/quenzari-records';
import { byDose, strengthsIn } from './doses';

/** The chip that shows products of every dose. */
export const anyDose = 'all';

/**
 * The doses of a product, each written in one way: "2,5MG" and "2.5 mg" are the same. What is only a part of a
 * combination is no dose of its own: "500/125 mg" never stands under "125 mg".
 */
export function dosesOf({ name, title_fa, dosage_form, ingredients }: QuenzariProduct): string[] {
  const found = [name, title_fa, dosage_form, ingredients].flatMap((text) => strengthsIn(text ?? ''));
  const whole = found.filter(
    (strength, place) =>
      !found.some(
        (other, otherPlace) =>
          (other.length > strength.length || (other.length === strength.length && otherPlace < place)) &&
          strength.every((amount) => other.includes(amount)),
      ),
  );
  return whole.map((strength) => `${strength.join('/')} mg`);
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
