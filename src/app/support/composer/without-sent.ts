import { fractionWords, numberWords, ordinals } from '../../content_ai/faithful/number-words';
import { unitPattern } from '../../toolkit/doses/units';

/** Among the words that can mean something else, those that count what is taken. */
const countingWords = ['a', 'an', 'one', 'یک', 'شش', 'نه', 'سی'];
const words = [...numberWords].filter(([word, { isLoose }]) => !isLoose && !ordinals.has(word)).map(([word]) => word);
const one = `(?:(?<![\\p{L}\\p{N}])(?:${[...countingWords, ...words].join('|')})(?![\\p{L}\\u200c])|\\p{N}+(?:[.,٫٬]\\p{N}+)*(?!\\p{N}))`;
const gap = '[\\s\\u200c]*';
const blank = '[\\s\\u200c]+';
const next = `(?:${blank}(?:(?:to|or|and|تا|یا|و)${blank})?|${gap}[–−/×-]${gap})${one}`;
/** "1½", "10 000", "2 to 3", «یک و نیم», «سه چهارم». */
const number = `${one}(?:${next}|${blank}(?:${[...fractionWords.keys()].join('|')})(?!\\p{L}))*`;
const limit = `[<>≤≥±~≈]${gap}`;
/** What loses its meaning when it is parted: a number with its unit, a limit, a range. */
const amount = new RegExp(`(?:${limit})?${number}${gap}-?${unitPattern}|${limit}\\p{N}+|\\p{N}+${gap}[–−/-]${gap}\\p{N}+`, 'giu');

/** No amount is longer. */
const near = 60;

/** Whether the words that were sent end within an amount, or right before one that may be theirs: "paracetamol 500 mg". */
function partsAmount(sent: string, rest: string): boolean {
  const before = sent.slice(-near);
  const [opening] = /^[\s([«"]*/.exec(rest)!;
  const start = before.length + opening.length;
  // What begins in a line of its own belongs to nothing before it.
  const latest = opening.includes('\n') ? before.length - 1 : start;
  const amounts = (before + rest.slice(0, opening.length + near)).matchAll(amount);
  return [...amounts].some(({ 0: found, index }) => index <= latest && index + found.length > start);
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
