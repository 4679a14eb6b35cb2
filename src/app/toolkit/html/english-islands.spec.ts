import { findIslands, markEnglishIslands, withIsolatedIslands } from './english-islands';

it.each<[string, string[]]>([
  ['اگر GFR کمتر از <30 mL/min باشد', ['<30 mL/min']],
  ['ادرار زیر 0.5 mL/kg در هر ساعت', ['0.5 mL/kg']],
  ['بالا رفتن 26 µmol/L (0.3 mg/dL) یا بیشتر', ['26 µmol/L (0.3 mg/dL)']],
  ['روزانه (≥5 mg خوراکی)، سپس 2–4 روز.', ['≥5 mg', '2–4']],
  ['سطح پتاسیم >۶٫۵ میلی‌مول', ['>۶٫۵']],
  ['دوز 5 mg، هر 6 ساعت، تا 50% بیماران', ['5 mg', '50%']],
  ['روزانه amoxicillin 500 میلی‌گرم، INR 2–3 باشد', ['amoxicillin', 'INR', '2–3']],
  ['کلیرانس 10 تا 30 mL/min: 250 تا 500 mg', ['30 mL/min', '500 mg']],
  ['Fig. 21.1 سه جا، دیابت type 2 در بزرگسالان', ['Fig. 21.1', 'type 2']],
  ['• 3.0 × baseline یا بیشتر', ['3.0 × baseline']],
  ['Graphic 200101 Version 2.0', ['Graphic 200101 Version 2.0']],
  ['۵–۱۰ روز، 48 ساعت و وارفارین (Warfarin)', []],
])('finds the measures of "%s"', (text, measures) => {
  expect(findIslands(text).map(([start, end]) => text.slice(start, end))).toEqual(measures);
});

it('gives them their own direction and changes no letter', () => {
  document.body.innerHTML =
    '<div dir="rtl"><p>دوز <b>5 mg</b> تا 10 mg روزانه، <a>Warfarin</a> ۵ میلی‌گرم [<a>1</a>]</p><p>Warfarin 5 mg</p><p><i class="glyph">•</i> Rash</p></div>';
  const text = document.body.textContent;
  markEnglishIslands(document.body);
  markEnglishIslands(document.body);
  expect(document.body.innerHTML).toBe(
    '<div dir="rtl"><p>دوز <b dir="ltr">5 mg</b> تا <bdi dir="ltr" class="measure">10 mg</bdi> روزانه، <a dir="ltr">Warfarin</a> ۵ میلی‌گرم [<a>1</a>]</p>' +
      '<p dir="ltr">Warfarin 5 mg</p><p><i class="glyph">•</i> Rash</p></div>',
  );
  expect(document.body.textContent).toBe(text);
});

it('keeps a dose beside its unit', () => {
  document.body.innerHTML = '<p dir="rtl">روزانه <a>amoxicillin</a> ۵۰۰ میلی‌گرم</p>';
  markEnglishIslands(document.body);
  const [name, dose] = [document.querySelector('a')!.firstChild!, document.querySelector('p')!.lastChild!].map((node) => {
    const range = document.createRange();
    range.setStart(node, node.textContent!.search(/\S/));
    range.setEnd(node, node.textContent!.search(/\S/) + 3);
    return range.getBoundingClientRect();
  });
  expect(dose.right).toBeLessThanOrEqual(name.left);
});

it('keeps them in order in texts without markup', () => {
  expect(withIsolatedIslands('زیر <30 mL/min، تا 5 روز')).toBe('زیر \u2066<30 mL/min\u2069، تا 5 روز');
});
