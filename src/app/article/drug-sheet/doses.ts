const amount = String.raw`(?:[1-9]\d{0,2}(?:(?:,|\s(?=0))\d{3})+(?:\.\d+)?(?!\d)|\d+[.,]\d+|(?<![\p{L}\d])[.,]\d+|\d+)`;
const unit = String.raw`\s*mg`;
/** "500/125 mg", "500 mg + 125 mg": one tablet holds both. */
const joined = String.raw`${amount}(?:${unit})?\s*[/+]\s*`;
/** "valsartan 160 mg, amlodipine 5 mg": a longer word behind the sign is the next medicine; "mL" and "dose" are not. */
const named = String.raw`${amount}${unit}\s*[/+,;]\s*\p{L}{5,}[^/+,;]*?\s`;

const strengths = new RegExp(`(?:${joined}|${named})*${amount}${unit}`, 'giu');
const amounts = new RegExp(String.raw`${amount}(?=${unit}|\s*[/+])`, 'giu');

const written = new Intl.NumberFormat('en-US', { maximumFractionDigits: 10 });

/** A comma before three digits parts thousands, unless nothing but zero stands before it; so does the blank of "1 000". */
function valueOf(text: string): number {
  const hasThousands = /^[1-9]\d{0,2}([,\s]\d{3})+(\.\d+)?$/.test(text);
  return Number(hasThousands ? text.replace(/[,\s]/g, '') : text.replace(',', '.'));
}

/** The strengths in milligrams that a text names, each as its amounts: two for "500/125 mg". */
export function strengthsIn(text: string): string[][] {
  const found = text.match(strengths) ?? [];
  return found.map((strength) => (strength.match(amounts) ?? []).map((one) => written.format(valueOf(one))));
}

/** By the first amount. */
export const byDose = (one: string, other: string): number => firstOf(one) - firstOf(other);
const firstOf = (dose: string) => parseFloat(dose.replaceAll(',', ''));
