/*
 * Follows the style sheet of a drawing through its whole way. The preparation keeps it as text in
 * an attribute, and completeDrawings later writes its rules into the shapes as inline styles,
 * which are read back here as computed styles. Other cases cover drawings wider than the page and
 * stored translations, which lose and regain the sheets as text.
 */
import { completeDrawings, takeDrawingSheets, withoutDrawingSheets } from './drawing-styles';
import { prepareContentHtml } from './prepare';

/**
 * Stands in the document because computed styles and sizes need it. The tests share it, and each
 * drawing replaces the one before.
 */
const place = document.body.appendChild(document.createElement('div'));

function draw(html: string): SVGElement[] {
  place.innerHTML = prepareContentHtml(html);
  completeDrawings(place);
  return [...place.querySelectorAll<SVGElement>('.shown')];
}

const shown =
  '<svg viewBox="0 0 200 50"><style>SHEET</style><g id="box" class="node"><text class="shown st0 st1" y="20">5 mg</text></g></svg>';

// In the case of the weightier selector, "#box .st0" comes first and still wins: an id outweighs
// the two classes of ".node .st0" and the bare "text".
it.each([
  ['classes', '.st0{fill:#fff}', { fill: 'rgb(255, 255, 255)' }],
  ['a sheet in a comment', '<!-- .st0{fill:#fff} -->', { fill: 'rgb(255, 255, 255)' }],
  ['the weightier selector', '#box .st0{fill:red}.node .st0{fill:blue}text{fill:lime}', { fill: 'rgb(255, 0, 0)' }],
  ['what is important', '.st0{fill:red!important}#box text{fill:blue}', { fill: 'rgb(255, 0, 0)' }],
  ['names for colours', ':root{--ink:red}.st1{fill:var(--ink)}', { fill: 'rgb(255, 0, 0)' }],
  ['light paper', '.st0{fill:red}@media (prefers-color-scheme:dark){.st0{fill:#fff}}', { fill: 'rgb(255, 0, 0)' }],
  ['what would come to light by a movement', '@keyframes f{to{opacity:1}}.st0{opacity:0;animation:f 1s}', { opacity: '1' }],
  ['its own parts', '.st0{fill:url(#shade)}', { fill: 'url("#shade")' }],
  [
    'nothing from elsewhere',
    '@import "//x.test/a.css";.st0{fill:url(//x.test/a.svg#b);--a:u\\72l(//x.test);filter:url(//x.test#c);background:url(//x.test/d)}',
    { fill: 'rgb(0, 0, 0)', filter: 'none', backgroundImage: 'none' },
  ],
])('a drawing shows %s of its own sheet', (_, sheet, expected) => {
  const [text] = draw(shown.replace('SHEET', sheet));
  expect(getComputedStyle(text)).toMatchObject(expected);
  // Looks at the whole markup too, since an address could remain in an attribute without showing
  // in the computed style.
  expect(place.innerHTML).not.toContain('x.test');
});

it('keeps the sheets of two drawings apart, and those of the page out', () => {
  const other = shown.replace('SHEET', '.st0{fill:blue}');
  // The first sheet stands outside any drawing, so it is dropped and its stroke must not reach the
  // shapes.
  const texts = draw(`<style>.st0{stroke:red}</style>${shown.replace('SHEET', '.st0{fill:red}')}${other}`);
  expect(texts.map((text) => getComputedStyle(text).fill)).toEqual(['rgb(255, 0, 0)', 'rgb(0, 0, 255)']);
  expect(getComputedStyle(texts[0]).stroke).toBe('none');
});

it.each(['width="760" height="60"', 'width="20cm" height="60"', 'style="width:760px;height:60px"', 'width="100%" height="60"'])(
  'a drawing with %s is shown whole on a phone',
  (size) => {
    place.style.width = '300px';
    // With 760 by 60, the drawing gets the viewBox "0 0 760 60". Shrunk to 300 pixels, it shows x
    // = 600 at about 237. A width in percent gives no number, so there the drawn content is
    // measured instead.
    const [text] = draw(`<svg ${size}><text class="shown" x="600" y="30">never above</text></svg>`);
    text.ownerSVGElement!.style.maxWidth = '100%';
    expect(text.getBoundingClientRect().right).toBeLessThanOrEqual(text.ownerSVGElement!.getBoundingClientRect().right + 1);
  },
);

it('finds translations made before by the same text as ever, and draws in them as in the original', () => {
  // The ">" of the selector ends up inside the attribute, so the search for the end of the svg tag
  // has to skip quoted values.
  const drawing = shown.replace('SHEET', 'g > .st0{fill:red}');
  const english = prepareContentHtml(`<p>x</p>${drawing}`);
  expect(prepareContentHtml(english)).toBe(english);
  const before = withoutDrawingSheets(english);
  expect(before).toBe(prepareContentHtml(`<p>x</p>${drawing.replace(/<style.*style>/, '')}`));
  expect(takeDrawingSheets(before, english)).toBe(english);
  // Without a drawing the counts differ, and the translation comes back untouched.
  expect(takeDrawingSheets('<p>x</p>', english)).toBe('<p>x</p>');
});
