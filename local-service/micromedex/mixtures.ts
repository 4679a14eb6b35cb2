/*
 * Holds the invented study results that infusionDocuments turns into documents for the ysite
 * method, one for each row. A pair may have several rows, even with different codes, and each
 * becomes a separate document. A pair that the injection pages already judge, in either order,
 * makes that build throw. In inNutrition the bag has to stand second, because only the second name
 * is tested for being a fluid.
 */
import type { IvCode } from '../../src/app/micromedex/micromedex-records.ts';

/**
 * The order of the four parts matters, since a Finding begins with them and is taken apart by
 * position. The empty code is excluded because it stands for a pair without data, and a row always
 * has a result.
 */
export type Mixture = readonly [one: string, other: string, code: Exclude<IvCode, ''>, told: string];

/**
 * Goes with code C in each row that uses it. Rows with a limit on strength, time or light carry
 * their own sentence, so that the limit reaches the reader.
 */
const clear = 'It stayed clear for 4 hours.';
const cloudy = 'It turned cloudy at once.';
/**
 * Told in the four rows that give furosemide an N. Midazolam has a further row with furosemide and
 * code I, so that pair yields two documents, both of which the chart counts as incompatible.
 */
const acid = 'Furosemide falls out in acid solutions, and this one is acid.';

/** What invented studies saw in one line. What the pages of injections keep apart stands there and never here. */
export const mixtures: readonly Mixture[] = [
  ...['Ondansetron', 'Midazolam', 'Metoclopramide', 'Metoprolol', 'Labetalol', 'Magnesium sulfate', 'Vancomycin'].map(
    (other): Mixture => ['Morphine', other, 'C', clear],
  ),
  ['Morphine', 'Ondansetron', 'C', 'It stayed clear for 24 hours in the dark.'],
  ['Heparin', 'Morphine', 'C', 'It stayed clear for 4 hours with morphine 1 mg/mL.'],
  ['Heparin', 'Morphine', 'C', 'It stayed clear for 4 hours with morphine up to 5 mg/mL. Nobody tried more.'],
  ['Heparin', 'Metoprolol', 'C', clear],
  ['Heparin', 'Meropenem', 'C', clear],
  ['Heparin', 'Furosemide', 'C', clear],
  ['Heparin', 'Midazolam', 'C', clear],
  ['Heparin', 'Midazolam', 'I', 'Fine needles appeared after an hour, with midazolam 5 mg/mL.'],
  ['Heparin', 'Gentamicin', 'N', 'Both lose their effect, though it stays clear.'],
  ['Amiodarone', 'Midazolam', 'C', clear],
  ['Amiodarone', 'Morphine', 'C', clear],
  ['Amiodarone', 'Vancomycin', 'C', clear],
  ['Amiodarone', 'Piperacillin-tazobactam', 'I', cloudy],
  ['Midazolam', 'Ondansetron', 'C', clear],
  ['Midazolam', 'Vancomycin', 'C', clear],
  ['Midazolam', 'Piperacillin-tazobactam', 'U', 'Two readers of the same tube disagreed.'],
  ['Meropenem', 'Vancomycin', 'C', clear],
  ['Gentamicin', 'Ondansetron', 'C', clear],
  ['Ceftriaxone', 'Levetiracetam', 'U', 'It was watched for 15 minutes only.'],
  ...['Midazolam', 'Amiodarone', 'Metoclopramide', 'Gentamicin'].map((other): Mixture => ['Furosemide', other, 'N', acid]),
  ...['Heparin', 'Midazolam', 'Ondansetron', 'Vancomycin', 'Gentamicin', 'Metoclopramide', 'Furosemide', 'Amiodarone'].map(
    (other): Mixture => ['Phenytoin', other, 'I', 'Crystals fell out at once.'],
  ),
  ['Sodium bicarbonate', 'Midazolam', 'I', cloudy],
  ['Furosemide', 'Midazolam', 'I', cloudy],
  ['Furosemide', 'Morphine', 'U', 'It depended on the maker of the ampoule.'],
  ['Furosemide', 'Vancomycin', 'C', 'It stayed clear for an hour at 2 mg/mL each.'],
  ['Furosemide', 'Vancomycin', 'I', 'White flakes fell out at 10 mg/mL each.'],
];

/** What invented studies saw in nutrition by vein, for medicines that its salts and its sugar leave alone. */
export const inNutrition: readonly Mixture[] = [
  ['Morphine', 'TPN 2-in-1', 'C', clear],
  ['Ondansetron', 'TPN 2-in-1', 'C', clear],
  ['Vancomycin', 'TPN 2-in-1', 'C', clear],
  ['Vancomycin', 'TPN 3-in-1', 'U', 'The fat hides whether anything falls out.'],
  ['Heparin', 'TPN 2-in-1', 'C', clear],
  ['Heparin', 'TPN 3-in-1', 'I', 'The fat came together in drops that can close a vessel.'],
  ['Midazolam', 'TPN 2-in-1', 'N', 'Needles appeared within the hour.'],
];
