/** Texts in a font whose letters are signs: "m" in Symbol shows "µ". */
export const symbolMarkup = /\b(?:face|font(?:-family)?)\s*[=:][^>]{0,80}\b(?:symbol|wingdings)\b/i;

const signsFrom = (first: string, signs: string) =>
  [...signs].map((sign, place): [string, string] => [String.fromCharCode(first.charCodeAt(0) + place), sign]);

const symbol = new Map([
  ...signsFrom('A', 'ΑΒΧΔΕΦΓΗΙϑΚΛΜΝΟΠΘΡΣΤΥςΩΞΨΖ'),
  ...signsFrom('a', 'αβχδεφγηιϕκλµνοπθρστυϖωξψζ'),
  ...signsFrom('\u00a2', '′≤⁄∞ƒ♣♦♥♠↔←↑→↓°±″≥×µ∂•÷≠≡≈…'),
  ...signsFrom('\u00c6', '∅∩∪⊃⊇⊄⊂⊆∈∉∠∇®©™∏√⋅¬∧∨⇔⇐⇑⇒⇓'),
  ...Object.entries({ '@': '≅', '\\': '∴', '~': '∼', å: '∑', ò: '∫' }),
]);
const wingdings = new Map([
  ...Object.entries({ ß: '←', à: '→', á: '↑', â: '↓', ç: '←', è: '→', é: '↑', ê: '↓', ð: '⇨', ó: '⇔', Ø: '➢' }),
  ...Object.entries({ l: '●', n: '■', o: '□', q: '❑', v: '❖', '§': '▪', '¨': '□', û: '✗', ü: '✓', ý: '☒', þ: '☑' }),
]);

const fonts: Readonly<Record<string, ReadonlyMap<string, string>>> = { symbol, wingdings };

/** Of somebody who never saw them in this font. */
const words = /[a-z]{4}/i;

/**
 * Writes the signs themselves: few devices have these fonts, and phones would show "50 mg" for 50 µg, and "K ³ 5.5" for
 * K ≥ 5.5. Each letter stays one letter.
 */
export function writeSymbols(page: Document): void {
  const found: [Text, ReadonlyMap<string, string>][] = [];
  const named = [...page.querySelectorAll<HTMLElement>('[face], [style*="font" i]')].filter(fontOf);
  for (const element of named) {
    const signs = fonts[fontOf(element)];
    if (!signs) continue;
    const texts = page.createTreeWalker(element, NodeFilter.SHOW_TEXT);
    while (texts.nextNode()) {
      const text = texts.currentNode as Text;
      let around = text.parentElement!;
      while (!fontOf(around)) around = around.parentElement!;
      if (around === element && !words.test(text.data)) found.push([text, signs]);
    }
  }
  for (const [text, signs] of found) text.data = text.data.replace(/[^\s\d]/g, (letter) => signs.get(plain(letter)) ?? letter);
  for (const element of named) {
    if (!fonts[fontOf(element)]) continue;
    element.removeAttribute('face');
    element.style.fontFamily = '';
  }
}

/** The font that an element names first. */
function fontOf(element: HTMLElement): string {
  const family = element.style.fontFamily || element.getAttribute('face') || '';
  return family.split(',')[0].replace(/["']/g, '').trim().toLowerCase();
}

/** Word keeps the letters of such fonts in a range of its own. */
const plain = (letter: string) => (/[\uf020-\uf0ff]/.test(letter) ? String.fromCharCode(letter.charCodeAt(0) - 0xf000) : letter);
