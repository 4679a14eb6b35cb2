import { unitPattern } from './units';

const blank = '[ \\u00a0\\u2009\\u202f]';
const number = `(?:[0-9]{1,3}(?:${blank}[0-9]{3}){1,3}(?![0-9])|[0-9۰-۹]+(?:[.,٫٬/][0-9۰-۹]+)*)`;
const unit = `(?:${blank}|-)?${unitPattern}`;
const measure = new RegExp(
  `(?<![\\p{L}0-9۰-۹.,/])(?:[<>≤≥±~≈] ?${number}(?:${unit})?|${number}(?:(?: ?[–−-] ?| (?:to|تا) )${number})?${unit})(?:/(?:${number} ?)?${unitPattern}){0,3}`,
  'giu',
);
const canBreak = /[^0-9۰-۹.,٫٬\p{L}%°]/u;

/**
 * Where a number stands with its unit, as pairs of offsets: "5 mg", "< 30 mL/min", "۵ میلی‌گرم". At the end of a line the
 * eye would read the number of the next one. What cannot be torn apart is left out.
 */
export function findMeasures(text: string): [start: number, end: number][] {
  return [...text.matchAll(measure)]
    .filter(([found]) => canBreak.test(found))
    .map(({ 0: found, index }) => [index, index + found.length]);
}
