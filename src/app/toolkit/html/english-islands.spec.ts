/*
 * Checks, with text laid out by a browser, that names and measures in Persian lines look as they
 * were written and that blocks are led from their proper side. The tests compare either where
 * single letters land on the screen or the exact markup that results. For the first kind a helper
 * measures each letter, so the line has to hang in the document and stay on one row. Two tests run
 * their function twice, since a second pass must leave the markup as it is.
 */
import { leadPersianFromRight, markEnglishIslands, showMixedText, withIsolatedIslands } from './english-islands';

/** What the eye gets of a piece of the shown text: all that stands between its outermost letters, from left to right. */
function seen(line: Element, start: number, end: number): { text: string; left: number; right: number } {
  const texts = document.createTreeWalker(line, NodeFilter.SHOW_TEXT);
  const glyphs: { letter: string; left: number; right: number; isMeant: boolean }[] = [];
  // The offset counts the letters of the nodes already passed, so start and end are places in the
  // line's whole textContent, whatever markup parts it.
  for (
    let node = texts.nextNode() as Text | null, offset = 0;
    node;
    offset += node.length, node = texts.nextNode() as Text | null
  ) {
    for (let place = 0; place < node.length; place++) {
      const range = document.createRange();
      range.setStart(node, place);
      range.setEnd(node, place + 1);
      const { left, right, width } = range.getBoundingClientRect();
      const at = offset + place;
      // Signs without width cannot be seen and are left out. The letter comes from the data, so
      // this shows the order of signs, not whether one is mirrored.
      if (width) glyphs.push({ letter: node.data[place], left, right, isMeant: at >= start && at < end });
    }
  }
  const meant = glyphs.filter(({ isMeant }) => isMeant);
  const left = Math.min(...meant.map((glyph) => glyph.left));
  const right = Math.max(...meant.map((glyph) => glyph.right));
  // Letters that were not asked for count too if they lie between the outer edges: a stray one
  // makes the text differ from its piece. The 0.1 pixels allow for rounding.
  const between = glyphs.filter((glyph) => glyph.left >= left - 0.1 && glyph.right <= right + 0.1);
  between.sort((one, other) => one.left - other.left);
  return { text: between.map(({ letter }) => letter).join(''), left, right };
}

// Without wrapping, left and right edges can be compared along the whole line. The size matters to
// the test of the gap below, which counts in pixels.
beforeEach(() => (document.body.style.cssText = 'font: 16px sans-serif; white-space: nowrap'));

/** Pieces in the order of reading, which leads from the right to the left. */
it.each<[string, string[]]>([
  ['اگر eGFR < 30 باشد', ['اگر', 'eGFR < 30', 'باشد']],
  ['اگر K ≥ 5.5 یا <b>Na+</b> = 140 بود', ['اگر', 'K ≥ 5.5', 'یا', 'Na+ = 140', 'بود']],
  ['اگر <a>eGFR</a> &lt; <b>30 mL</b>/min باشد', ['اگر', 'eGFR < 30 mL/min', 'باشد']],
  ['دوز 1.5 mg/m<sup>2</sup> روزانه', ['دوز', '1.5 mg/m2', 'روزانه']],
  ['پلاکت 50 × 10<sup>9</sup>/L یا کمتر', ['پلاکت', '50 × 109/L', 'یا']],
  ['مقدار <b>5</b>–10 mg خوراکی', ['مقدار', '5–10 mg', 'خوراکی']],
  ['<b>مقدار 5</b>–<i>10 mg خوراکی</i>', ['مقدار', '5–10 mg', 'خوراکی']],
  ['مقدار <mark>2.5</mark>–<mark>5</mark> mg، سپس 10 mg', ['مقدار', '2.5–5 mg', 'سپس', '10 mg']],
  ['تغییر -2.5 است، پروتئین 2+ و Na+ و Ca<sup>2+</sup> بود', ['-2.5', 'پروتئین', '2+', 'و', 'Na+', 'Ca2+', 'بود']],
  ['تعداد 10^3 یا 10<sup>−3</sup> بود', ['تعداد', '10^3', 'یا', '10−3', 'بود']],
  ['نصف 1/2 یا 2½ قرص، 1:1000 رقیق', ['نصف', '1/2', 'یا', '2½', 'قرص', '1:1000', 'رقیق']],
  ['مقدار 5 mg 3 times a day برای 5 روز', ['مقدار', '5 mg 3 times a day', 'برای', '5', 'روز']],
  ['دما (≥38.5 °C) و اشباع <90% باشد', ['دما', '≥38.5 °C', 'و', '<90%', 'باشد']],
  ['روزانه <a>amoxicillin</a> ۵۰۰ میلی‌گرم', ['روزانه', 'amoxicillin', '۵۰۰', 'میلی‌گرم']],
  ['فشار 120/80 mmHg ± 5 بود', ['فشار', '120/80 mmHg ± 5', 'بود']],
])('shows "%s" as it was written', (html, pieces) => {
  const line = document.createElement('p');
  line.dir = 'rtl';
  document.body.replaceChildren(line);
  // Elements in the markup and unseen signs in bare text must give the same picture. The second
  // way drops all tags, so a raised 9 behind 10 is expected as plain "109" in both.
  for (const show of [
    () => {
      line.innerHTML = html;
      markEnglishIslands(document.body);
    },
    () => {
      line.innerHTML = html;
      line.textContent = withIsolatedIslands(line.textContent);
    },
  ]) {
    show();
    let end = 0;
    const shown = pieces.map((piece) => {
      // The search goes on behind the piece before it: the lone 5 after "5 mg 3 times a day" would
      // otherwise be found in that dose. Places are taken from the line as it stands now, because
      // the unseen signs shift them.
      const start = line.textContent.indexOf(piece, end);
      end = start + piece.length;
      return { piece, ...seen(line, start, end) };
    });
    // Purely Persian pieces are left out, as their letters, sorted from left to right, come out
    // backwards.
    for (const { piece, text } of shown) if (/[a-z0-9]/i.test(piece)) expect(text).toBe(piece);
    // Reading starts at the right, so the piece with the outermost right edge has to be the first
    // one written.
    const inOrder = [...shown].sort((one, other) => other.right - one.right);
    expect(inOrder.map(({ piece }) => piece)).toEqual(pieces);
  }
});

it('keeps a dose well apart from the number behind it, which stands before it', () => {
  document.body.innerHTML = '<style>.before-number { margin-left: 0.8em }</style><p dir="rtl"></p><p dir="rtl"></p>';
  const [article, message] = document.querySelectorAll('p');
  article.textContent = 'آزیترومایسین 500 mg 3 روز';
  message.textContent = withIsolatedIslands(article.textContent);
  markEnglishIslands(article);
  for (const line of [article, message]) {
    const days = line.textContent.indexOf('3');
    const dose = line.textContent.indexOf('500');
    // The line runs to the left, so the dose stands right of the 3, and its own left edge is that
    // of "500". The margin of 0.8em is 12.8 pixels at 16px, just over the limit; the bare text
    // gets a wide blank instead.
    expect(seen(line, dose, dose + 3).left - seen(line, days, days + 1).right).toBeGreaterThan(12);
  }
});

it('joins no number with the next line, whatever makes it one', () => {
  document.body.innerHTML = '<p dir="rtl"><span style="display: block">بزرگسالان: حداکثر 5</span>10 units در کودکان</p>';
  markEnglishIslands(document.body);
  // Were the block's end overlooked, the 5 and the 10 would join to "510 units". The 5 alone needs
  // no island.
  expect(Array.from(document.querySelectorAll('bdi'), ({ textContent }) => textContent)).toEqual(['10 units']);

  const half = '<span style="display: inline-block"><i style="display: block">1</i><i style="display: block">2</i></span>';
  document.body.innerHTML = `<p dir="rtl">روزانه 2${half} mg</p>`;
  markEnglishIslands(document.body);
  // Here the stacked 1 and 2 are a fraction and belong to the 2 before them, so the blocks inside
  // must not end the line.
  expect(document.querySelector('bdi')!.textContent).toBe('212 mg');
});

it('changes no letter, and nothing that is marked already', () => {
  document.body.innerHTML =
    '<div dir="rtl"><p>دوز <b id="b">روزانه 5</b>–10 mg، <a>Warfarin</a> ۵ میلی‌گرم [<a>1</a>]</p><p>Warfarin 5 mg</p><p><i class="glyph">•</i> Rash</p></div>';
  const text = document.body.textContent;
  markEnglishIslands(document.body);
  markEnglishIslands(document.body);
  // The island begins inside the bold text, which is therefore cut in two, and only the first half
  // keeps the id. The link is not cut, as its island lies within one text node. The English
  // paragraph gets a direction and no islands; the one with a bullet sign keeps its side.
  expect(document.body.innerHTML).toBe(
    '<div dir="rtl"><p>دوز <b id="b">روزانه </b><bdi dir="ltr" class="measure"><b>5</b>–10 mg</bdi>، ' +
      '<a><bdi dir="ltr" class="measure">Warfarin</bdi></a> ۵ میلی‌گرم [<a>1</a>]</p>' +
      '<p dir="ltr">Warfarin 5 mg</p><p><i class="glyph">•</i> Rash</p></div>',
  );
  expect(document.body.textContent).toBe(text);
});

it('turns blocks round that became Persian under the direction of their English original', () => {
  document.body.innerHTML =
    '<div dir="rtl"><div dir="ltr"><p dir="ltr">اگر eGFR &lt; 30 باشد.</p></div><p dir="ltr">Warfarin 5 mg (وارفارین)</p></div>';
  markEnglishIslands(document.body);
  const [persian, english] = document.querySelectorAll('p');
  // The computed direction is asked because the Persian blocks only lose their own and inherit
  // that of the outer one. Letters decide: 7 Persian to 4 Latin in the first line, 8 to 10 in the
  // second, which stays as it was.
  expect([persian, english].map((line) => getComputedStyle(line).direction)).toEqual(['rtl', 'ltr']);
  expect(persian.querySelector('bdi')?.textContent).toBe('eGFR < 30');
});

it.each<[string, string, string]>([
  ['Apixaban 5–10 mg: overview', 'ltr', 'Apixaban <span class="measure">5–10 mg</span>: overview'],
  [
    'Apixaban ۵ میلی‌گرم یا 5–10 mg',
    'rtl',
    '<bdi dir="ltr" class="measure">Apixaban</bdi> <span class="measure">۵ میلی‌گرم</span> یا <bdi dir="ltr" class="measure">5–10 mg</bdi>',
  ],
  ['INR <b> در بیماران', 'rtl', 'INR &lt;b&gt; در بیماران'],
])('leads the title "%s" from its own side', (title, direction, html) => {
  const heading = document.createElement('h1');
  // The title is set as text, so "<b>" stays visible as letters. Measures already inside an island
  // get no second wrapper.
  showMixedText(heading, title);
  expect(heading.dir).toBe(direction);
  expect(heading.innerHTML).toBe(html);
});

it.each([
  ['<p>دوز کودک 2.5 mg/kg/day است</p>', '2.5 mg/kg/day', 'rtl'],
  ['<div>Amoxicillin در کودک 2.5 mg/kg/day در چند نوبت داده می‌شود</div>', '2.5 mg/kg/day', 'rtl'],
  ['<ul><li>کودک و نوجوان در هر روز</li><li>2.5 mg/kg/day</li></ul>', '2.5 mg/kg/day', 'rtl'],
  ['<table><tr><td>کودک و نوجوان در هر روز</td><td>2.5 mg/kg/day</td></tr></table>', '2.5 mg/kg/day', 'ltr'],
  ['<p>The label says دیگوکسین 0.25 mg, once a day</p>', '0.25 mg', 'ltr'],
  ['<p dir="ltr">Label: دیگوکسین 0.25 mg</p>', '0.25 mg', 'ltr'],
])('keeps the dose of "%s" in an English article whole, and its line on its side', (html, dose, side) => {
  const article = document.createElement('article');
  article.dir = 'ltr';
  article.innerHTML = html;
  document.body.replaceChildren(article);
  // The line that begins with Amoxicillin is turned by its majority, 24 Persian letters to 18
  // Latin ones. List and table are both turned as a whole, but an English cell is then led from
  // the left again, while a list item keeps the side of its list.
  leadPersianFromRight(article);
  const once = article.innerHTML;
  const holder = [...article.querySelectorAll('p, div, li, td')].find(({ textContent }) => textContent?.includes(dose))!;
  const start = holder.textContent!.indexOf(dose);
  expect([seen(holder, start, start + dose.length).text, getComputedStyle(holder).direction]).toEqual([dose, side]);
  leadPersianFromRight(article);
  expect(article.innerHTML).toBe(once);
});

it('leaves English articles as they are', () => {
  const article = document.createElement('article');
  article.innerHTML = '<p>Give 2.5 mg/kg/day</p>';
  // Without a single right-to-left letter the function returns at once, so not even the measure is
  // wrapped.
  leadPersianFromRight(article);
  expect(article.innerHTML).toBe('<p>Give 2.5 mg/kg/day</p>');
});
