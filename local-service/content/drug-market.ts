import { drugs, type NumberedDrug } from './medicine/drugs.ts';

/** Invented makers of the medicines that the library knows. */
const makers = ['Saba Darou', 'Arvand Pharma', 'Mehrgan Labs', 'Kavir Medical', 'Rayan Teb', 'Nilgoon Pharmed'];
const brandEndings = ['ex', 'in', 'al', 'ora', 'is', 'an'];

const brandOf = ({ name }: NumberedDrug, maker: number) => `${name.split(/[ -]/)[0].slice(0, 5)}${brandEndings[maker]}`;

/** Who sells a drug in which forms and strengths. */
export function marketOf(drug: NumberedDrug) {
  const count = 2 + (drug.number % (makers.length - 1));
  return makers.slice(0, count).map((manufacturer, place) => ({
    manufacturer,
    licenseCount: 1 + ((drug.number + place) % 4),
    products: drug.sold.flatMap(([form, route, strengths]) =>
      strengths
        .split(/, (?=\d)/)
        // Not every maker sells every strength.
        .filter((_, index) => place < 2 || (index + place) % 2 === 0)
        .map((strength) => ({
          name: `${brandOf(drug, place)} ${strength}`,
          title_fa: `${drug.fa} ${strength}`,
          dosage_form: form,
          route,
          ingredients: `${drug.name} ${strength}`,
          licenseCount: 1,
        })),
    ),
  }));
}

export const productCountOf = (drug: NumberedDrug) => marketOf(drug).reduce((sum, { products }) => sum + products.length, 0);

export function findDrugs(query: string) {
  const wanted = query.trim().toLowerCase();
  if (!wanted) return [];
  return drugs.flatMap((drug) => {
    const generic = drug.name.toLowerCase().includes(wanted) || drug.fa.includes(query.trim());
    const brands = makers.map((_, maker) => brandOf(drug, maker)).filter((brand) => brand.toLowerCase().startsWith(wanted));
    return [
      ...(generic ? [{ drugId: drug.number, type: 'generic', title: drug.name, titleFa: drug.fa, subtitle: drug.group }] : []),
      ...brands.slice(0, 2).map((brand) => ({ drugId: drug.number, type: 'brand', title: brand, titleFa: drug.fa, subtitle: drug.name })),
    ];
  });
}
