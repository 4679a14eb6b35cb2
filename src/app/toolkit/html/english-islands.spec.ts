import { findMeasures, markEnglishIslands } from './english-islands';

it.each<[string, string[]]>([
  ['اگر GFR کمتر از <30 mL/min باشد', ['<30 mL/min']],
  ['ادرار زیر 0.5 mL/kg در هر ساعت', ['0.5 mL/kg']],
  ['بالا رفتن 26 µmol/L (0.3 mg/dL) یا بیشتر', ['26 µmol/L (0.3 mg/dL)']],
  ['روزانه (≥5 mg خوراکی)، سپس 2–4 روز.', ['≥5 mg', '2–4']],
  ['سطح پتاسیم >۶٫۵ میلی‌مول', ['>۶٫۵']],
  ['دوز 5 mg، هر 6 ساعت، تا 50% بیماران', ['5 mg', '50%']],
  ['۵–۱۰ روز، 48 ساعت و وارفارین (Warfarin)', []],
])('finds the measures of "%s"', (text, measures) => {
  expect(findMeasures(text).map(([start, end]) => text.slice(start, end))).toEqual(measures);
});

it('gives them their own direction and changes no letter', () => {
  document.body.innerHTML = '<div dir="rtl"><p>دوز <b>5 mg</b> تا 10 mg روزانه</p><p>Warfarin 5 mg</p></div>';
  const text = document.body.textContent;
  markEnglishIslands(document.body);
  markEnglishIslands(document.body);
  expect(document.body.innerHTML).toBe(
    '<div dir="rtl"><p>دوز <b><bdi dir="ltr">5 mg</bdi></b> تا <bdi dir="ltr">10 mg</bdi> روزانه</p><p dir="ltr">Warfarin 5 mg</p></div>',
  );
  expect(document.body.textContent).toBe(text);
});
