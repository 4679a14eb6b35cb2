const months = 'jan feb mar apr may jun jul aug sep oct nov dec'.split(' ');
const fullMonths = 'january february march april may june july august september october november december'.split(' ');

function monthNumber(word: string): number {
  const name = word.toLowerCase();
  return 1 + (name === 'sept' ? 8 : Math.max(months.indexOf(name), fullMonths.indexOf(name)));
}

/** 202511 for "November 2025", "Nov 2025" and "2025-11-03"; 0 for what is no date. */
export function monthSortKey(date: string): number {
  const text = date.trim();
  const [, word, year] = /^([A-Za-z]+)\s+(\d{4})$/.exec(text) ?? [];
  const month = word ? monthNumber(word) : 0;
  if (month && Number(year)) return 100 * Number(year) + month;
  // Browsers read a year out of almost anything, "Spring 2025" among it.
  const parsed = new Date(/^\d{4}-\d{2}/.test(text) ? text : NaN);
  return Number.isNaN(parsed.getTime()) ? 0 : 100 * parsed.getUTCFullYear() + parsed.getUTCMonth() + 1;
}

/** The newest month first; within a month as they came, and those without a date last. */
export function sortByMonthDesc<Dated extends { date: string }>(updates: readonly Dated[]): Dated[] {
  return [...updates].sort((one, other) => monthSortKey(other.date) - monthSortKey(one.date));
}
