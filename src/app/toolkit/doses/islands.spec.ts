/*
 * Checks which stretches of left-to-right text are picked out of Persian sentences, where a sign,
 * number and unit have to stay together to be read in the right order. Each row gives a sentence
 * and the stretches expected from it, in the order in which they occur.
 */
import { findIslands } from './islands';

// Rows often differ in a single point. A plus sign between two medicines separates their doses,
// while an arrow between two doses joins them; a dash before "20 °C" is a minus, but one between
// words and "20 mg" is not. Persian digits count next to a comparison sign, yet a plain range of
// them does not. The last row expects nothing at all.
it.each<[string, string[]]>([
  ['اگر eGFR < 30 باشد', ['eGFR < 30']],
  ['اگر eGFR < ۳۰ میلی‌لیتر در دقیقه باشد', ['eGFR < ۳۰']],
  ['پتاسیم: K ≥ 5.5، یا 3 < پتاسیم', ['K ≥ 5.5']],
  ['اگر GFR کمتر از <30 mL/min باشد', ['<30 mL/min']],
  ['ادرار زیر 0.5 mL/kg در هر ساعت', ['0.5 mL/kg']],
  ['بالا رفتن 26 µmol/L (0.3 mg/dL) یا بیشتر', ['26 µmol/L (0.3 mg/dL)']],
  ['روزانه (≥5 mg خوراکی)، سپس 2–4 روز.', ['≥5 mg', '2–4']],
  ['سطح پتاسیم >۶٫۵ میلی‌مول', ['>۶٫۵']],
  ['دوز 5 mg، هر 6 ساعت، تا 50% بیماران', ['5 mg', '50%']],
  ['روزانه amoxicillin 500 میلی‌گرم، INR 2–3 باشد', ['amoxicillin', 'INR 2–3']],
  ['روزانه amoxicillin 250–500 میلی گرم یا 250 to 500 میلی‌گرم', ['amoxicillin', '250–500', '250 to 500']],
  ['کلیرانس 10 تا 30 mL/min: 250 تا 500 mg', ['30 mL/min', '500 mg']],
  ['Fig. 21.1 سه جا، دیابت type 2 در بزرگسالان', ['Fig. 21.1', 'type 2']],
  ['• 3.0 × baseline یا بیشتر', ['3.0 × baseline']],
  ['Graphic 200101 Version 2.0', ['Graphic 200101 Version 2.0']],
  ['تغییر -2.5 و 2+ و Na+ و HCO3- و 10^3 و 2½ و ±۲', ['-2.5', '2+', 'Na+', 'HCO3-', '10^3', '2½', '±۲']],
  ['کووید-19، beta-بلوکر، قرص‌های 10 000 واحدی', ['10 000']],
  ['تا 3× حد بالا، 3 times a day برای ۵ روز', ['3×', '3 times a day']],
  ['بدهید.[1,2] Warfarin 5 mg [3] روزانه [5 mg برای کودکان]', ['Warfarin 5 mg [3]', '5 mg']],
  ['ریفامپین 600 mg + ایزونیازید 300 mg+پیرازینامید 1 g', ['600 mg', '300 mg', '1 g']],
  ['ریفامپین 600 mg & ایزونیازید 300 mg | پیرازینامید 1 g → بعد', ['600 mg', '300 mg', '1 g']],
  ['ایزونیازید 300 mg + Ethambutol 800 mg, 10 mg ویتامین', ['300 mg', 'Ethambutol 800 mg', '10 mg']],
  ['آسپرین (Aspirin) 80 mg / Clopidogrel 75 mg روزانه', ['(Aspirin) 80 mg', 'Clopidogrel 75 mg']],
  ['شروع 5 mg → 10 mg، فشار 120 / 80 mmHg، Warfarin 5 – 10 mg روزانه', ['5 mg → 10 mg', '120 / 80 mmHg', 'Warfarin 5 – 10 mg']],
  [
    'درمان Amoxicillin 500 mg, then rest, or 2 × 250 mg (1 g, max) است',
    ['Amoxicillin 500 mg, then rest, or 2 × 250 mg (1 g, max)'],
  ],
  ['سطح K⁺ و Ca²⁺ و HCO₃⁻ و HCO3-، در – 20 °C یا − 5 است', ['K⁺', 'Ca²⁺', 'HCO₃⁻', 'HCO3-', '– 20 °C', '− 5']],
  ['دارو – 20 mg روزانه – سپس قطع', ['20 mg']],
  ['۵–۱۰ روز، 48 ساعت و وارفارین (Warfarin)', []],
])('finds what belongs together in "%s"', (text, islands) => {
  // The function returns positions, not texts, with the end just after the last character, so
  // cutting the sentence there also shows stray spaces or brackets at either edge.
  expect(findIslands(text).map(([start, end]) => text.slice(start, end))).toEqual(islands);
});
