import type { RouteForm } from '../../src/app/library/drug-references/route-form.ts';
import type { QuenzariManufacturer, QuenzariSearchHit } from '../../src/app/library/drug-references/quenzari-records.ts';
import { drugs, type NumberedDrug } from './medicine/drugs.ts';

/** Invented makers of the medicines that the library knows. Each writes strengths on its boxes in its own way. */
const makers: readonly { manufacturer: string; ending: string; write?: (strength: string) => string }[] = [
  { manufacturer: 'Saba Darou', ending: 'ex', write: (strength) => strength.replace(/\b(\d)(\d{3})\b/, '$1,$2') },
  { manufacturer: 'Arvand Pharma', ending: 'in', write: (strength) => strength.replace(/ (?=m?[cg])/g, '') },
  { manufacturer: 'Mehrgan Labs', ending: 'al', write: (strength) => strength.replace('.', ',') },
  { manufacturer: 'Kavir Medical', ending: 'ora' },
  { manufacturer: 'Rayan Teb', ending: 'is', write: (strength) => strength.toUpperCase() },
  { manufacturer: 'Nilgoon Pharmed', ending: 'an' },
];

/** How many makers have paid to be shown first; one where nothing stands here. */
const sponsors: Readonly<Record<string, number>> = { Prednisolone: 5, Metformin: 0 };

/** "Topical hydrocortisone" is sold as hydrocortisone. */
export const soldNameOf = ({ name, route }: NumberedDrug) =>
  route ? name.replace(/^\S+ (.)/, (_, first: string) => first.toUpperCase()) : name;

/** What brands of one way of giving begin with. */
const beginnings: Partial<Record<RouteForm, string>> = { topical: 'Derma', nasal: 'Naso', ophthalmic: 'Opto', otic: 'Oto' };

/** Names that people learned elsewhere. */
const otherNames: Readonly<Record<string, readonly string[]>> = {
  Acetylcysteine: ['N-acetylcysteine'],
  Aciclovir: ['Acyclovir'],
  Adrenaline: ['Epinephrine'],
  'Amoxicillin-clavulanate': ['Co-amoxiclav'],
  Aspirin: ['Acetylsalicylic acid', 'ASA'],
  Furosemide: ['Frusemide'],
  'Glyceryl trinitrate': ['Nitroglycerin', 'GTN'],
  'Levodopa-carbidopa': ['Co-careldopa'],
  Methimazole: ['Thiamazole'],
  Noradrenaline: ['Norepinephrine'],
  Paracetamol: ['Acetaminophen'],
  Rifampicin: ['Rifampin'],
  Salbutamol: ['Albuterol'],
  Valproate: ['Valproic acid'],
};

/** No two medicines share a brand: a mix-up of amoxicillin and co-amoxiclav has to be impossible by name. */
function brandOf(drug: NumberedDrug, ending: string): string {
  const parts = soldNameOf(drug).split('-');
  const stem = parts.length > 1 ? parts.map((part) => part.slice(0, 3)).join('') : parts[0].split(' ')[0].slice(0, 5);
  const beginning = drug.route && beginnings[drug.route];
  const brand = `${beginning ? beginning + stem.slice(0, 4).toLowerCase() : stem}${ending}`;
  // "Insulin" is no brand of one insulin.
  return drug.name.startsWith(brand) ? `${stem}v${ending}` : brand;
}

/** What each maker of a drug has in store, with the strengths as the monograph writes them. */
export function stockOf(drug: NumberedDrug) {
  const count = 2 + (drug.number % (makers.length - 1));
  return makers.slice(0, count).map((maker, place) => ({
    maker,
    licenseCount: 1 + ((drug.number + place) % 4),
    items: drug.sold.flatMap(([form, route, strengths]) =>
      strengths
        .split(/, (?=\d)/)
        // Not every maker sells every strength.
        .filter((_, index) => place < 2 || (index + place) % 2 === 0)
        .map((strength) => ({ form, route, strength })),
    ),
  }));
}

/** Who sells a drug in which forms and strengths. */
export function marketOf(drug: NumberedDrug): QuenzariManufacturer[] {
  return stockOf(drug).map(({ maker: { manufacturer, ending, write = String }, licenseCount, items }) => ({
    manufacturer,
    licenseCount,
    products: items.map(({ form, route, strength }) => ({
      name: `${brandOf(drug, ending)} ${write(strength)}`,
      title_fa: `${drug.fa} ${write(strength)}`,
      dosage_form: form,
      route,
      ingredients: `${soldNameOf(drug)} ${write(strength)}`,
      licenseCount: 1,
    })),
  }));
}

/** The brands under which a drug is sold. */
export const brandsOf = (drug: NumberedDrug) => stockOf(drug).map(({ maker }) => brandOf(drug, maker.ending));

export const productCountOf = (drug: NumberedDrug) => marketOf(drug).reduce((sum, { products }) => sum + products.length, 0);

export const sponsorsOf = (drug: NumberedDrug) =>
  marketOf(drug)
    .slice(0, sponsors[drug.name] ?? 1)
    .map(({ manufacturer }) => manufacturer);

/** What a drug is found by: its own names, then the brands that are sold. */
export const namesOf = (drug: NumberedDrug): QuenzariSearchHit[] => [
  { drugId: drug.number, type: 'generic', title: drug.name, titleFa: drug.fa, subtitle: drug.group },
  ...(otherNames[drug.name] ?? []).map((title) => ({
    drugId: drug.number,
    type: 'generic' as const,
    title,
    // By this one the drug is found already.
    titleFa: '',
    subtitle: drug.name,
  })),
  ...brandsOf(drug).map((title) => ({
    drugId: drug.number,
    type: 'brand' as const,
    title,
    titleFa: drug.fa,
    subtitle: drug.name,
  })),
];

/** What else a reader of an article may be looking for. */
const relatives: Readonly<Record<string, readonly string[]>> = {
  'Amoxicillin-clavulanate': ['Piperacillin-tazobactam'],
  Noradrenaline: ['Adrenaline'],
};
/** Their articles are about an illness or a group, not about the one drug. */
const onlyRelated = new Set(['Ferrous sulfate']);

/** The drugs behind an article, a heading or a link of some reference. Its id is the drug's number, in the book on pregnancy behind the book's own. */
export function drugsBehind(id: string): { drug: NumberedDrug; kind: 'generic' | 'part' | 'related' }[] {
  const drug = drugs.find(({ number }) => String(number) === id.replace(/^3077(?=\d{4}$)/, ''));
  if (!drug) return [];
  const named = (names: readonly string[]) =>
    drugs.filter(({ name }) => name !== drug.name && names.includes(name.toLowerCase()));
  return [
    { drug, kind: onlyRelated.has(drug.name) ? 'related' : 'generic' },
    ...named(drug.name.toLowerCase().split('-')).map((part) => ({ drug: part, kind: 'part' as const })),
    ...named((relatives[drug.name] ?? []).map((name) => name.toLowerCase())).map((relative) => ({
      drug: relative,
      kind: 'related' as const,
    })),
  ];
}
