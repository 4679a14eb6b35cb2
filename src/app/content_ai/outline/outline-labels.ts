/*
 * Finds the Persian of an English heading without asking the translator, either for the whole
 * heading by dictionary entry or number pattern, or word by word, and gives null where nothing is
 * known.
 */
import { foldSpaces } from '../../core/text/fold-text';
import { toPersianDigits } from '../../core/text/persian-time';
import { outlineLabelDictionary, outlineWordDictionary } from './outline-dictionary';

const numbered: [name: RegExp, persian: string][] = [
  [/^table ?(\d+[a-z]?)$/, 'جدول'],
  [/^graphic ?(\d+[a-z]?)$/, 'گرافیک'],
  [/^fig(?:ure)?\.? ?(\d+[a-z]?)$/, 'شکل'],
];

/** The Persian of a known heading or of a numbered figure or table, or null. */
export function lookupOutlineLabel(text: string): string | null {
  // Dictionary keys have to be lower case with a plain hyphen after a space, since "Fungi–" is
  // looked up as "fungi -".
  const key = foldSpaces(text.toLowerCase().replace(/[–—]/g, '-')).replace(/ ?-$/, ' -').trim();
  const known = ownEntry(outlineLabelDictionary, key);
  if (known) return known;
  const undashed = key.endsWith(' -') && ownEntry(outlineLabelDictionary, key.slice(0, -2));
  if (undashed) return `${undashed} -`;
  for (const [name, persian] of numbered) {
    const number = name.exec(key)?.[1];
    if (number) return `${persian} ${toPersianDigits(number)}`;
  }
  return null;
}

/** A heading put together from known words, in their English order; null when none of them is known. */
export function outlineLabelByWords(text: string): string | null {
  const label = foldSpaces(text);
  const ending = / ?([-–—:]) ?$/.exec(label);
  const suffix = !ending ? '' : ending[1] === ':' ? ' :' : ' -';
  const words = (ending ? label.slice(0, ending.index) : label).split(' ').map((word) => {
    const letters = word.toLowerCase().replace(/[^a-z]/g, '');
    return letters ? (ownEntry(outlineWordDictionary, letters) ?? word) : word;
  });
  // Words without an entry stay English, so a single known word is enough for a mixed heading to
  // be returned.
  const persian = words.filter(Boolean).join(' ');
  return /[\u0600-\u06ff]/.test(persian) ? persian + suffix : null;
}

/**
 * Looks at own keys only, because a word such as "constructor" would otherwise find what every
 * object inherits.
 */
function ownEntry(dictionary: Readonly<Record<string, string>>, key: string): string | undefined {
  return Object.hasOwn(dictionary, key) ? dictionary[key] : undefined;
}
