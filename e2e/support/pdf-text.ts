/*
 * Reads the text of a PDF with patterns instead of a full parser. The file is cut into numbered
 * objects and their packed streams are inflated; the ToUnicode maps then become tables from glyph
 * to letters, and the drawing operators are followed in order to look up each glyph in the font
 * chosen last.
 */
import { inflateSync } from 'node:zlib';

const numbersIn = (text: string) => text.match(/[0-9a-f]+/gi)?.map((hex) => parseInt(hex, 16)) ?? [];

/** Which letters the glyphs of a font stand for. */
function lettersOf(map: string): Map<number, string> {
  const letters = new Map<number, string>();
  const write = (glyph: number, hex: string) => {
    // Four hex digits make one UTF-16 unit, so a glyph can stand for several letters: "00660069"
    // gives "fi".
    letters.set(glyph, String.fromCharCode(...(hex.match(/.{4}/g) ?? []).map((code) => parseInt(code, 16))));
  };
  for (const [, block] of map.matchAll(/beginbfchar(.*?)endbfchar/gs))
    for (const [, glyph, hex] of block.matchAll(/<(\w+)>\s*<(\w+)>/g)) write(parseInt(glyph, 16), hex);
  for (const [, block] of map.matchAll(/beginbfrange(.*?)endbfrange/gs))
    for (const [, from, to, first] of block.matchAll(/<(\w+)>\s*<(\w+)>\s*<(\w+)>/g)) {
      const [start, end, code] = numbersIn(`${from} ${to} ${first}`);
      // A range counts on from its first letter: <0003> <0005> <0041> maps 3, 4 and 5 to A, B and
      // C.
      for (let glyph = start; glyph <= end; glyph++) write(glyph, (code + glyph - start).toString(16).padStart(4, '0'));
    }
  return letters;
}

/** The text of a PDF as the browser prints it, without its blanks: a PDF places words and letters one by one. */
export function pdfText(pdf: Buffer): string {
  // Latin-1 keeps one character per byte, so the packed streams can be turned back into the same
  // bytes.
  const file = pdf.toString('latin1');
  const objects = new Map(
    Array.from(file.matchAll(/(\d+) 0 obj(.*?)endobj/gs), ([, id, body]) => {
      // "endstream" matches the separator too; the limit drops what follows it.
      const [head, packed = ''] = body.split(/stream\r?\n/, 2);
      const text = head.includes('FlateDecode') ? inflateSync(Buffer.from(packed, 'latin1')).toString('latin1') : '';
      return [id, { head, text }] as const;
    }),
  );
  const fonts = new Map<string, Map<number, string>>();
  for (const [id, { head }] of objects) {
    const map = /\/ToUnicode (\d+) 0 R/.exec(head)?.[1];
    if (map) fonts.set(id, lettersOf(objects.get(map)!.text));
  }
  // Names are gathered over the whole file, so one name must mean the same font everywhere: the
  // last one found wins.
  const names = new Map(Array.from(file.matchAll(/\/(F\d+) (\d+) 0 R/g), ([, name, id]) => [name, fonts.get(id)]));
  let text = '';
  for (const { text: content } of objects.values()) {
    let font: Map<number, string> | undefined;
    for (const [, name, shown] of content.matchAll(/\/(F\d+) [\d.]+ Tf|(<[0-9a-f]+>|\[[^\]]*\]) ?TJ?j?/gi)) {
      if (name) font = names.get(name);
      else
        for (const [, hex] of shown.matchAll(/<(\w+)>/g))
          for (const glyph of hex.match(/.{4}/g) ?? []) text += font?.get(parseInt(glyph, 16)) ?? '';
    }
  }
  return text.replace(/\s/g, '');
}
