/*
 * Picks author, palette and pattern of a cover from a running number, so the same place gives the
 * same cover as long as the lists keep their order.
 */
import { palettes, type PaletteName } from '../covers/palettes.ts';
import type { motifs } from '../covers/motifs.ts';
import type { PatternName } from '../covers/patterns.ts';

/**
 * Sixteen names and a step of 5: places 0 to 4 take the indexes 0, 5, 10, 15 and 4, and a name
 * returns after sixteen places.
 */
const authors = [
  'Hartwell',
  'Okafor',
  'Moreau',
  'Varga',
  'Brandt',
  'Nwosu',
  'Lindqvist',
  'Rahimi',
  'Castellanos',
  'Ito',
  'Farhadi',
  'Novak',
  'Adeyemi',
  'Sørensen',
  'Mehta',
  'Karimi',
];
/**
 * The step here is 7, so the number of palettes must not become a multiple of 7, or neighbours
 * would share colours.
 */
const paletteNames = Object.keys(palettes) as PaletteName[];

/** What stands for each field on covers. */
const motifOf: Readonly<Record<string, keyof typeof motifs>> = {
  cardiology: 'heart',
  respiratory: 'lungs',
  infection: 'germ',
  endocrinology: 'molecule',
  nephrology: 'kidney',
  neurology: 'nerve',
  gastroenterology: 'coil',
  paediatrics: 'blocks',
  psychiatry: 'minds',
  obstetrics: 'womb',
  haematology: 'cells',
  rheumatology: 'joint',
  dermatology: 'layers',
  emergency: 'alarm',
  surgery: 'stitches',
  'ear-nose-throat': 'spiral',
  ophthalmology: 'eye',
  orthopaedics: 'bone',
  urology: 'drop',
};

/** Neighbours on the shelf look different: the steps share no factor with the lengths of the lists. */
export const looks = (place: number, fieldId: string, pattern?: PatternName) => ({
  by: authors[(place * 5) % authors.length],
  look: [paletteNames[(place * 7) % paletteNames.length], pattern ?? motifOf[fieldId]] as const,
});
