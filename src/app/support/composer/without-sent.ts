import { numberWords } from '../../content_ai/faithful/number-words';
import { unitPattern } from '../../toolkit/doses/units';

const numberOrSign = /[\p{N}\p{Sm}%٪°/–-]/u;
const startsWithUnit = new RegExp(`^${unitPattern}`, 'i');

const isOfAmount = (word: string) => numberOrSign.test(word) || numberWords.has(word.replace(/\P{L}/gu, '').toLowerCase());

/** Whether a blank stands inside an amount, as in "5 mg", «نیم قرص», "10 000", "< 30" or "paracetamol 500". */
function partsAmount(before: string, after: string): boolean {
  const [blank] = /^\s*/.exec(after)!;
  const next = after.slice(blank.length);
  const isUnit = startsWithUnit.test(next);
  const isBehindAmount = isOfAmount(before.split(/\s/).at(-1)!);
  if (blank.includes('\n')) return isBehindAmount && isUnit;
  return isBehindAmount || isUnit || isOfAmount(next.split(/\s/)[0]);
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
