/*
 * Writes two kinds of file byte by byte, without a document or sound library: a PDF from plain
 * text and a short WAV tone. For the PDF, the text is wrapped into lines, cut into pages and
 * turned into numbered objects, whose byte positions are collected for the table at the end.
 */
import { deflateSync } from 'node:zlib';

const linesPerPage = 56;
const lettersPerLine = 92;

/** The standard fonts of PDF readers know Latin letters only; typographic signs get their plain forms. */
const plainSigns: Record<string, string> = {
  '–': '-',
  '—': '-',
  '’': "'",
  '‘': "'",
  '“': '"',
  '”': '"',
  '≥': '>=',
  '≤': '<=',
  '•': '-',
  '…': '...',
  '−': '-',
  μ: 'µ',
};

function wrap(text: string): string[] {
  const lines: string[] = [];
  for (const paragraph of text.split('\n')) {
    let line = '';
    for (const word of paragraph.split(/\s+/)) {
      // The space counts as well: 60 letters and a word of 31 make 92 and still fit, a word of 32
      // starts a new line. A single word longer than the limit is not broken.
      if (line && line.length + word.length >= lettersPerLine) {
        lines.push(line);
        line = '';
      }
      line += (line && ' ') + word;
    }
    lines.push(line);
  }
  return lines;
}

/** A plain PDF document of a text: for this machine, where nobody prints for real. */
export function writePdf(title: string, text: string): Buffer {
  // Raised signs outside Latin-1 are rewritten first, so 10⁻³ becomes 10^-3 while m² stays.
  // Backslashes and brackets are escaped last, since they would otherwise end or alter the PDF
  // string.
  const escape = (line: string) =>
    [...line.replace(/[⁰¹²³⁴-⁹⁺⁻]*[⁰⁴-⁹⁺⁻][⁰¹²³⁴-⁹⁺⁻]*/g, (raised) => `^${raised.normalize('NFKC')}`)]
      .map((sign) => plainSigns[sign] ?? (sign.charCodeAt(0) < 256 ? sign : '?'))
      .join('')
      .replace(/[\\()]/g, '\\$&');
  const lines = wrap(text);
  const pages = Array.from({ length: Math.max(1, Math.ceil(lines.length / linesPerPage)) }, (_, page) =>
    lines.slice(page * linesPerPage, (page + 1) * linesPerPage),
  );
  // Objects are numbered by their place here: catalog 1, page list 2, font 3, then two for each
  // page, so the first page is 4 and its content 5.
  const objects: (string | Buffer)[] = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Kids [${pages.map((_, page) => `${4 + page * 2} 0 R`).join(' ')}] /Count ${pages.length} >>`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica /Encoding /WinAnsiEncoding >>',
  ];
  pages.forEach((page, number) => {
    // On the first page the title moves the text down from 790 to 764; 56 lines of 13 points then
    // end at 49, still on the sheet.
    const heading = number ? '' : `/F1 15 Tf (${escape(title)}) Tj 0 -26 Td `;
    const body = deflateSync(
      Buffer.from(
        `BT 50 790 Td ${heading}/F1 10 Tf 13 TL ${page.map((line) => `(${escape(line)}) Tj T*`).join(' ')} ET`,
        'latin1',
      ),
    );
    objects.push(
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Resources << /Font << /F1 3 0 R >> >> /Contents ${5 + number * 2} 0 R >>`,
      Buffer.concat([
        Buffer.from(`<< /Length ${body.length} /Filter /FlateDecode >>\nstream\n`),
        body,
        Buffer.from('\nendstream'),
      ]),
    );
  });
  const parts: Buffer[] = [Buffer.from('%PDF-1.4\n')];
  const places: number[] = [];
  let length = parts[0].length;
  objects.forEach((object, index) => {
    const part = Buffer.concat([Buffer.from(`${index + 1} 0 obj\n`), Buffer.from(object as string), Buffer.from('\nendobj\n')]);
    // Noted before the length grows, so it is the offset at which the object starts. It counts
    // bytes, not letters.
    places.push(length);
    parts.push(part);
    length += part.length;
  });
  // Each entry must be exactly 20 bytes long, hence the padding and the space before the line
  // break.
  const table = places.map((place) => `${String(place).padStart(10, '0')} 00000 n \n`).join('');
  parts.push(
    Buffer.from(
      `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${table}trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${length}\n%%EOF\n`,
    ),
  );
  return Buffer.concat(parts);
}

/** Two seconds of a quiet tone: this machine has no voice. */
export function writeTone(): Buffer {
  const rate = 8000;
  const samples = rate * 2;
  // A header of 44 bytes, then 16000 samples of two bytes each: 32044 in all.
  const file = Buffer.alloc(44 + samples * 2);
  file.write('RIFF', 0);
  file.writeUInt32LE(36 + samples * 2, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(rate, 24);
  file.writeUInt32LE(rate * 2, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36);
  file.writeUInt32LE(samples * 2, 40);
  for (let place = 0; place < samples; place++) {
    // Rises and falls over 800 samples, a tenth of a second, so that the tone does not click at
    // its ends.
    const fade = Math.min(1, place / 800, (samples - place) / 800);
    file.writeInt16LE(Math.round(Math.sin((place / rate) * 440 * 2 * Math.PI) * 6000 * fade), 44 + place * 2);
  }
  return file;
}
