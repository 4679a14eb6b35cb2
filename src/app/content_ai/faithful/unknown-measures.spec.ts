import { atOnce } from '../../core/ui/in-pieces';
import { unknownMeasures } from './unknown-measures';

const article = `Apixaban in atrial fibrillation
Give 5 mg twice daily; 2.5 mg from the age of 80, or below a weight of 60 kg.
Gentamicin 5 to 7 mg/kg once a day, at most 500 mg. Amoxicillin 1 g every 8 hours for 7 days.
Avoid it when eGFR is below 15 and when potassium is above 5.5 mmol/L. Half of them bleed within 3 months.
Drug | Dose, mg | Interval
Warfarin | 3 | daily
Systolic pressure 120/80 mmHg, saline 0.9%, saturation >92%, 1.5 L of water.`;
const unknownIn = (text: string) => atOnce(unknownMeasures(text, article));

it.each<[text: string, unknown: string[]]>([
  ['Give 50 mg twice daily.', ['50 mg']],
  ['روزی دو بار ۵۰ میلی‌گرم بدهید.', ['۵۰ میلی‌گرم']],
  ['پنجاه میلی‌گرم آپیکسابان', ['پنجاه میلی‌گرم']],
  ['Apixaban 5 g', ['5 g']],
  ['Give 5 to 15 mg', ['15 mg']],
  ['آپیکسابان ۲۵ میلی‌گرم، جنتامایسین ۵ میلی‌گرم بر کیلوگرم', ['۲۵ میلی‌گرم']],
  ['Amoxicillin every 6 hours, for 10 days', ['6 hours', '10 days']],
  ['آموکسی‌سیلین چهار بار در روز', ['چهار بار']],
  ['پتاسیم بالای ۶٫۵ میلی‌مول در لیتر', ['۶٫۵ میلی‌مول']],
  ['Avoid it when eGFR is below 30', ['below 30']],
  ['اگر eGFR < 30 باشد ندهید', ['< 30']],
  ['Treat when the pH is under 7.3 or the CO2 over 45', ['under 7.3', 'over 45']],
  // A dose by weight is none for everybody, and the other way round.
  ['Gentamicin 7 mg', ['7 mg']],
  ['Apixaban 2.5 mg/kg', ['2.5 mg/kg']],
  ['Saline 9%', ['9%']],
])('names what the article does not hold: %s', (text, unknown) => {
  expect(unknownIn(text)).toEqual(unknown);
});

it.each([
  'خلاصه:\n۱. روزی دو بار ۵ میلی‌گرم\n۲. از ۸۰ سالگی ۲/۵ میلی‌گرم\n۳. حداکثر ۰٫۵ گرم جنتامایسین',
  'Three rules and 12 facts. 1) 2500 mcg, 2) 5000 µg, 3) 1000 mg three times a day for a week',
  'Gentamicin 5–7 mg/kg/day (maximum 0.5 g); 5 mg to 7 mg per kilogram',
  'جنتامایسین به ازای هر کیلوگرم ۵ تا ۷ میلی‌گرم، یک بار در روز',
  'Warfarin 3 mg daily, 1500 mL of water, 80 mmHg, SpO2 above 92 percent',
  'وزن کمتر از ۶۰، آپیکسابان ۲٫۵ میلی‌گرم',
  'Infuse it over 7 days in people over 80, up to 15 of them, or under 60 kg',
  '50% bleed within 12 weeks; B12, CHA2DS2-VASc and COVID-19 are not in it; see figure 14, 2019',
  'پتاسیم بیش از ۵٫۵ میلی‌اکی‌والان در لیتر یا eGFR کمتر از ۱۵، هر هشت ساعت',
])('finds nothing wrong with %s', (text) => {
  expect(unknownIn(text)).toEqual([]);
});
