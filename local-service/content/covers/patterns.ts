/*
 * Puts the motifs and a further set of cover drawings into one table, where each entry is a
 * function from the accent colour to an SVG fragment without an outer svg element. The motifs are
 * spread in first, so an entry added here under a motif's name would replace it. `PatternName`
 * covers both sets.
 */
import { motifs } from './motifs.ts';

/** Drawings on a cover of 300 by 400, in the accent colour. */
export const patterns = {
  ...motifs,
  disc: (accent) => `<circle cx="222" cy="288" r="81" fill="${accent}"/>`,
  rings: (accent) => {
    // Centred on the bottom right corner, so the cover shows a quarter of each ring.
    const rings = [14, 36, 58, 80, 102, 124].map((radius) => `<circle cx="300" cy="400" r="${radius}"/>`);
    return `<g fill="none" stroke="${accent}" stroke-width="8">${rings.join('')}</g>`;
  },
  bars: (accent) => {
    const bars = [0, 24, 48].map((drop) => `<rect x="42" y="${272 + drop}" width="192" height="9"/>`);
    return `<g fill="${accent}">${bars.join('')}</g>`;
  },
  half: (accent) => `<rect y="240" width="300" height="160" fill="${accent}"/>`,
  slant: (accent) => `<path d="M0 400V350L300 216V400Z" fill="${accent}"/>`,
  dots: (accent) => {
    const dots = [0, 1, 2, 3].flatMap((row) =>
      [0, 1, 2, 3, 4, 5, 6, 7].map((column) => `<circle cx="${50 + column * 30}" cy="${236 + row * 30}" r="7.5"/>`),
    );
    return `<g fill="${accent}">${dots.join('')}</g>`;
  },
  pulse: (accent) =>
    `<path d="M0 270H92l14-24 14 24h16l10-62 18 116 14-70 10 16H300" fill="none" stroke="${accent}" stroke-width="7" stroke-linejoin="round"/>`,
  waves: (accent) => {
    // Four half-waves of 75 make up the full width of 300.
    const waves = [250, 282, 314].map((y) => `<path d="M0 ${y}q37-28 75 0t75 0 75 0 75 0"/>`);
    return `<g fill="none" stroke="${accent}" stroke-width="9">${waves.join('')}</g>`;
  },
  cross: (accent) => `<path d="M186 214h44v54h54v44h-54v54h-44v-54h-54v-44h54z" fill="${accent}"/>`,
  leaf: (accent) =>
    `<path d="M100 330C100 240 168 206 270 200 270 300 218 342 132 322M100 344 220 240" fill="${accent}" fill-opacity=".85" stroke="${accent}" stroke-width="6"/>`,
} satisfies Record<string, (accent: string) => string>;

export type PatternName = keyof typeof patterns;
