import { isIncluded, type RegimenDrug } from './regimen.store';

/** The database knows drugs by ids above 0. */
export const canBeChecked = ({ id }: RegimenDrug) => Number(id) > 0;

/** What a check of this regimen asks for, each drug once. */
export const checkedIds = (regimen: readonly RegimenDrug[]): number[] => [
  ...new Set(regimen.filter((drug) => isIncluded(drug) && canBeChecked(drug)).map(({ id }) => Number(id))),
];

export const pairsAmong = (count: number) => (count * (count - 1)) / 2;

/** Names that stand for one and the same drug, such as a trade name beside its generic one. No check would report them. */
export function sameDrugs(regimen: readonly RegimenDrug[]): string[][] {
  const included = regimen.filter(isIncluded);
  return checkedIds(regimen)
    .map((wanted) => included.filter(({ id }) => Number(id) === wanted).map(({ name }) => name))
    .filter((names) => names.length > 1);
}

const list = new Intl.ListFormat('en');

export const sameDrugText = (names: readonly string[]) => `${list.format(names)} are the same drug.`;
