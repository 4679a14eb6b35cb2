/*
 * Checks that `unitPattern` finds units behind numbers and that `unitOf` gives each match its id,
 * in both languages and in many spellings.
 */
import { unitOf, unitPattern, type UnitId } from './units';

/**
 * The pattern has no groups of its own, so the one group here is the unit.
 */
const amount = new RegExp(`[\\d۰-۹]\\s*(${unitPattern})`, 'gi');

// The last row holds words that only begin like a unit: "سالم" starts with "سال", but a further
// letter follows.
it.each<[string, UnitId[]]>([
  ['5mg, 0.25 g, 3 G or 2 kgs', ['mg', 'g', 'g', 'kg']],
  ['10 µg (U+00B5), 10 μg (U+03BC), 10 mcg, 10 micrograms', ['mcg', 'mcg', 'mcg', 'mcg']],
  ['5 mg/dL, 1.73 m², 1.73 m2, 5 m^2, 3 mm³, 3 m', ['mg', 'm2', 'm2', 'm2', 'mm3', 'm']],
  ['5000 IU, 500 units, 50%, 120 mmHg, 38 °C', ['unit', 'unit', 'percent', 'mmHg', 'celsius']],
  ['2 tablets 3 times a day for 5 days, 2 drops every 8 hours', ['tablet', 'time', 'day', 'drop', 'hour']],
  ['۵ میلی‌گرم، ۵ میلی گرم، ۵ میلیگرم، قرص ۵ میلی‌گرمی', ['mg', 'mg', 'mg', 'mg']],
  ['۵ گرم، ۵ کیلوگرم، ۵ ميكروگرم', ['g', 'kg', 'mcg']],
  ['۵ میلی‌مول، ۵ میلی اکی‌والان، ۵۰٪، ۵۰ درصد، ۵۰۰۰ واحد بین‌المللی', ['mmol', 'mEq', 'percent', 'percent', 'unit']],
  ['هر ۸ ساعت، ۸ ساعته، ۳ بار، ۲ قرص، ۵ روزه، ۶ ماهگی، ۳ هفته‌ای', ['hour', 'hour', 'time', 'tablet', 'day', 'month', 'week']],
  ['5 groups, 3 mildly, 2 days’, ۵ روش، ۵ سالم', ['day']],
])('reads the units of "%s"', (text, ids) => {
  expect([...text.matchAll(amount)].map(([, unit]) => unitOf(unit))).toEqual(ids);
});

it('knows no unit in other words', () => {
  // The whole text must be one name: "mg/dL" holds two, and "گرما" is "گرم" with a letter that is
  // no ending.
  expect(['', 'milk', 'گرما', '5', 'mg/dL'].map(unitOf)).toEqual([null, null, null, null, null]);
});
