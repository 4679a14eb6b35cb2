/*
 * Turns text into SVG path outlines and measures it with the same fonts. The fonts are opened
 * once, when the module loads, so a missing file already fails the import. `widthOf` and `letters`
 * both choose their font through `faceFor`, and `wrap` relies on `widthOf`, so a measured width
 * fits what is drawn.
 */
import { fileURLToPath } from 'node:url';
import { openSync, type Font } from 'fontkit';

const fontFile = (family: string, file: string) =>
  openSync(fileURLToPath(import.meta.resolve(`@fontsource/${family}/files/${file}.woff`))) as Font;

/** Pictures cannot load fonts, so covers carry their letters as outlines. */
export const typefaces = {
  title: fontFile('literata', 'literata-latin-600-normal'),
  persian: fontFile('vazirmatn', 'vazirmatn-arabic-700-normal'),
  small: fontFile('ibm-plex-sans', 'ibm-plex-sans-latin-600-normal'),
};

export type Typeface = keyof typeof typefaces;

/**
 * One Persian character is enough to switch the whole text, Latin words included, to the Persian
 * face.
 */
const isPersian = (text: string) => /[\u0600-\u06ff]/.test(text);
const faceFor = (text: string, face: Typeface): Font => typefaces[isPersian(text) ? 'persian' : face];

export function widthOf(text: string, size: number, face: Typeface): number {
  const font = faceFor(text, face);
  return (font.layout(text).advanceWidth * size) / font.unitsPerEm;
}

/** One line of text as an outline. Persian ends at `x`, everything else begins there. */
export function letters(text: string, x: number, y: number, size: number, face: Typeface): string {
  const font = faceFor(text, face);
  const scale = size / font.unitsPerEm;
  const run = font.layout(text);
  let pen = 0;
  const outlines = run.glyphs.map((glyph, place) => {
    const { xAdvance, xOffset, yOffset } = run.positions[place];
    // Pen and offsets are in font units, so the move comes before the scaling. The negative factor
    // flips the y axis, which grows upwards in fonts and downwards in SVG.
    const outline = glyph.path
      .translate(pen + xOffset, yOffset)
      .scale(scale, -scale)
      .toSVG();
    pen += xAdvance;
    return outline;
  });
  const start = isPersian(text) ? x - pen * scale : x;
  const shortened = outlines.join('').replace(/-?\d+\.\d+/g, (number) => String(Number(Number(number).toFixed(1))));
  return `<path transform="translate(${start.toFixed(1)} ${y.toFixed(1)})" d="${shortened}"/>`;
}

/** Breaks a title into lines that are no wider than `width`. */
export function wrap(text: string, width: number, size: number, face: Typeface): string[] {
  const lines: string[] = [];
  for (const word of text.split(' ')) {
    const longer = lines.length ? `${lines.at(-1)} ${word}` : word;
    // A single word wider than `width` still gets a line of its own; nothing is split inside a
    // word.
    if (lines.length && widthOf(longer, size, face) <= width) lines[lines.length - 1] = longer;
    else lines.push(word);
  }
  return lines;
}
