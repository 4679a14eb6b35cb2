import { letters, widthOf, wrap } from './lettering.ts';
import { palettes, type PaletteName } from './palettes.ts';
import { patterns, type PatternName } from './patterns.ts';

export interface Cover {
  /** The title as the cover has it, usually shorter than the book's own. */
  title: string;
  /** Below the title, in small letters. */
  subtitle?: string;
  /** Names of the authors, or what a journal prints below its title. */
  foot: string;
  palette: PaletteName;
  pattern: PatternName;
  isJournal?: boolean;
}

const left = 42;
const right = 279;
const subtitleSize = 18;
/** Where drawings begin. */
const lowest = 212;

/** A cover of 300 by 400 with its lettering as outlines, so that it looks the same on every device. */
export function drawCover({ title, subtitle = '', foot, palette, pattern, isJournal }: Cover): string {
  const [ground, ink, accent] = palettes[palette];
  const top = isJournal ? 58 : 36;
  const below = subtitle ? wrap(subtitle, right - left, subtitleSize, 'small').slice(0, 2) : [];
  const { size, lines } = fitted(title, lowest - top - below.length * 23);
  const start = /[\u0600-\u06ff]/.test(title) ? right : left;
  const titleLines = lines.map((line, place) => letters(line, start, top + size * (0.86 + place * 1.12), size, 'title'));
  const titleEnds = top + lines.length * size * 1.12;
  const subtitleLines = below.map((line, place) => letters(line, start, titleEnds + 17 + place * 23, subtitleSize, 'small'));
  const masthead = isJournal ? `<rect x="${left}" y="36" width="${right - left}" height="4" fill="${ink}"/>` : '';
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 400" width="300" height="400">
<defs><linearGradient id="spine"><stop offset="0" stop-opacity=".2"/><stop offset=".04" stop-color="#fff" stop-opacity=".16"/><stop offset=".07" stop-opacity=".1"/><stop offset=".11" stop-opacity="0"/></linearGradient></defs>
<rect width="300" height="400" fill="${ground}"/>${patterns[pattern](accent)}
<g fill="${ink}">${masthead}${titleLines.join('')}<g fill-opacity=".85">${subtitleLines.join('')}${letters(foot, /[\u0600-\u06ff]/.test(foot) ? right : left, 373, 22, 'small')}</g></g>
<rect width="300" height="400" fill="url(#spine)"/></svg>`;
}

/** The largest lettering whose lines stay above the drawing. */
function fitted(title: string, height: number): { size: number; lines: string[] } {
  for (let size = 46; ; size -= 2) {
    const lines = wrap(title, right - left, size, 'title');
    const fits = lines.length * size * 1.12 <= height && lines.every((line) => widthOf(line, size, 'title') <= right - left);
    if (fits || size <= 20) return { size, lines };
  }
}
