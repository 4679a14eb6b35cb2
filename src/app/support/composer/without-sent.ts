import { unitPattern } from '../../toolkit/doses/units';

const amountSign = /[\p{N}\p{Sm}%٪°/–-]/u;
const startsWithUnit = new RegExp(`^${unitPattern}`, 'i');

/** Whether a blank stands inside an amount, as in "5 mg", "10 000", "< 30" or "paracetamol 500". */
function partsAmount(before: string, after: string): boolean {
  const next = after.trimStart();
  const isBehindAmount = amountSign.test(before.slice(-1));
  const isUnit = startsWithUnit.test(next);
  const isNewLine = after.slice(0, after.length - next.length).includes('\n');
  return isNewLine ? isBehindAmount && isUnit : isBehindAmount || isUnit || amountSign.test(next.slice(0, 1));
}

/**
 * What is left in a field when the words at its beginning have gone out. Who wrote on in the same word or amount has
 * changed what they mean: then the field stays as it is.
 */
export function withoutSent(written: string, sent: string): string {
  const begun = written.trimStart();
  if (!sent || !begun.startsWith(sent)) return written;
  const rest = begun.slice(sent.length);
  if (!rest.trim()) return '';
  return /^\s/.test(rest) && !partsAmount(sent, rest) ? rest.trimStart() : written;
}
