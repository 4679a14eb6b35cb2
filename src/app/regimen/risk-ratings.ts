import type { DrugInteraction } from './interaction-records';

/** The worst first. */
export const riskRatings = ['X', 'D', 'C', 'B', 'A'] as const;
export type RiskRating = (typeof riskRatings)[number];
export type RiskFilter = 'all' | RiskRating;

export const riskRatingLabels: Readonly<Partial<Record<string, string>>> = {
  X: 'Avoid Combination',
  D: 'Consider Therapy Modification',
  C: 'Monitor Therapy',
  B: 'No Action Needed',
  A: 'No Known Interaction',
};

type Rated = Pick<DrugInteraction, 'riskRating' | 'riskRatingLabel'>;

/** The letter, or the empty text for what nobody has rated. */
export const ratingOf = ({ riskRating }: Rated): string =>
  String(riskRating ?? '')
    .trim()
    .toUpperCase();

/** What the badge says. It also names the colours. */
export const badgeOf = (record: Rated): string => ratingOf(record) || '?';

/** Findings without a rating are listed with the last letter, though nothing says that they are harmless. */
const listedAs = (record: Rated) => ratingOf(record) || 'A';

export const hasRating = (filter: RiskFilter) => (record: Rated) => filter === 'all' || listedAs(record) === filter;

export function interactionCounts(records: readonly Rated[]): Record<RiskFilter, number> {
  const count = (filter: RiskFilter) => records.filter(hasRating(filter)).length;
  return { all: count('all'), X: count('X'), D: count('D'), C: count('C'), B: count('B'), A: count('A') };
}

export function rankOf(record: Rated): number {
  const rank = riskRatings.indexOf(listedAs(record) as RiskRating);
  return rank < 0 ? 99 : rank;
}

const isMonitoring = (letter: string, label: string) => letter === 'C' && /monitor/i.test(label);

/** The rating in words. On paper only the record's own words count. */
export function riskRatingDisplay(record: Rated, withStandardLabels = true): string {
  const letter = ratingOf(record);
  const own = String(record.riskRatingLabel ?? '').trim();
  if (!letter) return own || 'Not rated';
  const label = own || (withStandardLabels ? (riskRatingLabels[letter] ?? 'Unknown') : '');
  if (isMonitoring(letter, label)) return 'C: Monitor';
  return label ? `${letter}: ${label}` : letter;
}

/** How many findings of each rating there are, as in "1 X, 2 C, 1 not rated". */
export function countsInWords(records: readonly Rated[]): string {
  const letters = [...records].sort((one, other) => rankOf(one) - rankOf(other)).map(ratingOf);
  return [...new Set(letters)]
    .map((letter) => `${letters.filter((one) => one === letter).length} ${letter || 'not rated'}`)
    .join(', ');
}
