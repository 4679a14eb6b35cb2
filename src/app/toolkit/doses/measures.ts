import { unitPattern } from './units';

const digit = '[0-9۰-۹]';
const blank = '[ \\u00a0\\u2009\\u202f]';
/** Not from among the numbers of a row. */
const thousands = `(?<!${digit}{3}${blank})${digit}{1,3}(?:${blank}${digit}{3}){1,3}(?!${blank}?${digit})`;
const number = `(?:${thousands}|${digit}+(?:[.,٫٬/]${digit}+)*)`;
const unit = `(?:${blank}|-)?${unitPattern}`;
/** Also the dash of "at – 20 °C": at the end of a line it would be lost. */
const sign = `(?:[<>≤≥±~≈]|(?<![^\\s(\\u2066])[–−-])${blank}?`;
const measure = new RegExp(
  `(?=[<>≤≥±~≈–−0-9۰-۹-])(?<![\\p{L}0-9۰-۹.,/])(?:${sign}${number}(?:${unit})?|${number}(?:(?:${blank}?[–−×-]${blank}?| (?:to|تا) )${number})?${unit}|` +
    `${number}${blank}?[–×]${blank}?${number}|${thousands})(?:/(?:${number}${blank}?)?${unitPattern}){0,3}`,
  'giu',
);
const canBreak = /[^0-9۰-۹.,٫٬\p{L}%°]/u;

/**
 * Where a number stands with its unit or sign, as pairs of offsets: "5 mg", "< 30 mL/min", "۵ میلی‌گرم", "1 250". At the
 * end of a line the eye would read the number of the next one. What cannot be torn apart is left out.
 */
export function findMeasures(text: string): [start: number, end: number][] {
  return [...text.matchAll(measure)]
    .filter(([found]) => canBreak.test(found))
    .map(({ 0: found, index }) => [index, index + found.length]);
}
