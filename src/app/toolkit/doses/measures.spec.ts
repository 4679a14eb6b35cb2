/*
 * Checks which stretches of a text `findMeasures` reports, by cutting the text at the offsets it
 * returns.
 */
import { findMeasures } from './measures';

// The last two rows expect nothing: five groups of three digits are a row of numbers, a date is no
// range, "5mg" and "50%" hold no place to break, and the "g" of "groups" is no unit.
it.each<[string, string[]]>([
  ['Apixaban 5 mg twice daily, 2.5 mg below 30 mL/min', ['5 mg', '2.5 mg', '30 mL/min']],
  ['if eGFR < 30 or weight ≤60 kg', ['< 30', '≤60 kg']],
  ['1,000–2,000 mg/day; 250 mg/5 mL; 500/125 mg; 10 000 IU', ['1,000–2,000 mg/day', '250 mg/5 mL', '500/125 mg', '10 000 IU']],
  ['clearance 90 mL/min/1.73 m², 15 mg/kg every 8 hours', ['90 mL/min/1.73 m²', '15 mg/kg', '8 hours']],
  ['4 to 10 puffs, then 40 to 50 mg daily for 5 to 7 days', ['4 to 10 puffs', '40 to 50 mg', '5 to 7 days']],
  ['روزی ۵ تا ۱۰ میلی‌گرم، ۲ بار، هر ۸ ساعت', ['۵ تا ۱۰ میلی‌گرم', '۲ بار', '۸ ساعت']],
  ['1 250 patients, 2 × 500 mg, at – 20 °C or –5, INR 2–3', ['1 250', '2 × 500 mg', '– 20 °C', '–5', '2–3']],
  ['rows 100 200 300 400 500, on 2024-05-12 – early – or later', []],
  ['Apixaban 5mg, type 2 diabetes, CHA2DS2-VASc 2, COVID-19 mild, 50%, 2 groups', []],
])('keeps numbers and units of "%s" together', (text, measures) => {
  expect(findMeasures(text).map(([start, end]) => text.slice(start, end))).toEqual(measures);
});
