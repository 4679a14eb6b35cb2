import { palettes, type PaletteName } from '../covers/palettes.ts';
import { patterns, type PatternName } from '../covers/patterns.ts';

const authors = ['Hartwell', 'Okafor', 'Moreau', 'Varga', 'Brandt', 'Nwosu', 'Lindqvist', 'Rahimi', 'Castellanos', 'Ito', 'Farhadi', 'Novak', 'Adeyemi', 'Sørensen', 'Mehta', 'Karimi'];
const paletteNames = Object.keys(palettes) as PaletteName[];
const patternNames = Object.keys(patterns) as PatternName[];

/** Neighbours on the shelf look different: the steps share no factor with the lengths of the lists. */
export const looks = (place: number) => ({
  by: authors[(place * 5) % authors.length],
  look: [paletteNames[(place * 7) % paletteNames.length], patternNames[(place * 3 + Math.floor(place / 10)) % patternNames.length]] as const,
});
