const wholeNumber = new Intl.NumberFormat('fa-IR', { maximumFractionDigits: 0 });
const shortDate = new Intl.DateTimeFormat('fa-IR');

/** An amount of money or a count: whole, rounded down, in Persian digits; what is no number counts as 0. */
export function formatToman(value: unknown): string {
  const amount = Math.floor(Number(value));
  return wholeNumber.format(Number.isFinite(amount) ? amount : 0);
}

/** The day on the Persian calendar, in the device's time zone. */
export function formatDate(value: string | null | undefined): string {
  const date = new Date(value || NaN);
  return Number.isNaN(date.getTime()) ? '—' : shortDate.format(date);
}
