import { injectables, type Injectable } from './injectables.ts';

/** What injections must not meet in the line and is listed nowhere else, with its Persian name. Most of it matters there only. */
export const lineOnly = {
  'Blood products': 'فرآورده‌های خونی',
  'Glucose 5% infusion': 'سرم قندی ۵٪',
  Heparin: 'هپارین',
  Lidocaine: 'لیدوکائین',
  Midazolam: 'میدازولام',
  'Phosphate infusion': 'محلول فسفات',
  'Rapid-acting insulin': 'انسولین سریع‌الاثر',
  'Ringer’s solution': 'سرم رینگر',
  'Sodium bicarbonate': 'بی‌کربنات سدیم',
  'Sodium chloride 0.9% infusion': 'سرم نمکی ۰٫۹٪',
} as const;

/** They are given under the skin or into a muscle, and share no line with anything. */
const withoutLine = ['Enoxaparin', 'Haloperidol', 'Insulin glargine', 'Methotrexate', 'Sumatriptan'];
const inLine = [
  ...injectables.map(({ drug }) => drug.name).filter((name) => !withoutLine.includes(name)),
  ...[
    'Gentamicin',
    'Meropenem',
    'Metoclopramide',
    'Phenytoin',
    'Heparin',
    'Midazolam',
    'Phosphate infusion',
    'Sodium bicarbonate',
  ],
];

/** The words in which the pages of injections name others, and whom they mean. */
const meanings: readonly (readonly [words: RegExp, names: readonly string[]])[] = [
  [/^Nothing(?! is added).*$/, []],
  [/^(Everything else|Other medicines|Nothing is added to the bag)\b.*$/, inLine],
  // Any of them may be given so.
  [/everything that is given as a push/i, inLine],
  [/everything with calcium/i, ['Calcium gluconate']],
  [/glucose and all acid solutions: it falls out/i, ['Glucose 5% infusion']],
  [/all other insulins/i, ['Rapid-acting insulin']],
  [/also Ringer’s solution/i, ['Ringer’s solution']],
  [/aminoglycosides/i, ['Gentamicin']],
  [/blood products/i, ['Blood products']],
  [/magnesium sulfate/i, ['Magnesium sulfate']],
  [/piperacillin-tazobactam/i, ['Piperacillin-tazobactam']],
  [/penicillins/i, ['Amoxicillin-clavulanate', 'Piperacillin-tazobactam']],
  [/bicarbonate/i, ['Sodium bicarbonate']],
  [/phosphate/i, ['Phosphate infusion']],
  [/glucose/i, ['Glucose 5% infusion']],
  [/saline/i, ['Sodium chloride 0.9% infusion']],
  [/calcium/i, ['Calcium gluconate']],
  ...['Aciclovir', 'Ceftriaxone', 'Furosemide', 'Heparin', 'Midazolam', 'Phenytoin', 'Vancomycin'].map(
    (name) => [new RegExp(name, 'i'), [name]] as const,
  ),
];

/** Whom an injection must not meet in the line. Words that nobody explained fail, so that none is passed over. */
export function keptApartFrom({ drug, apart }: Pick<Injectable, 'drug' | 'apart'>): string[] {
  let rest = apart;
  const found = meanings.flatMap(([words, names]) => {
    const before = rest;
    rest = rest.replace(words, '');
    return rest === before ? [] : names;
  });
  if (/\p{L}/u.test(rest.replace(/\band\b/, ''))) throw new Error(`${drug.name} is kept apart from something unknown: ${rest}`);
  return [...new Set(found)].filter((name) => name !== drug.name);
}

/** Two that must not run through one line, and the pages that say so. */
export interface ApartPair {
  names: readonly [string, string];
  saidBy: readonly Injectable[];
}

export function apartPairs(): ApartPair[] {
  const pairs = new Map<string, { names: [string, string]; saidBy: Injectable[] }>();
  for (const injectable of injectables)
    for (const other of keptApartFrom(injectable)) {
      const names = [injectable.drug.name, other].sort() as [string, string];
      const known = pairs.get(names.join()) ?? { names, saidBy: [] };
      known.saidBy.push(injectable);
      pairs.set(names.join(), known);
    }
  return [...pairs.values()];
}
