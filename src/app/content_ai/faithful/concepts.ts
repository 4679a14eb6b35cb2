/*
 * Turns the word lists into an index when the module loads, then looks up which concepts a word
 * can stand for. Each side of a row gets its own id, and both sides share one Kind, so a caller
 * can tell opposites from unrelated words. Lookup tries the word itself, listed beginnings and
 * stripped forms, and caches the result.
 */
import { words } from './words';

/** The sides of a row, of which each excludes the others. */
export interface Kind {
  sort: keyof typeof words;
  ids: number[];
}

export interface Concept {
  id: number;
  /**
   * False for a word listed with "~"; denials.ts ignores such meanings when it compares texts.
   */
  isSure: boolean;
  kind: Kind;
}

const byWord = new Map<string, Concept[]>();
export const kinds: Kind[] = [];

/**
 * Ids start at 1 because denials.ts drops falsy meanings, and an id of 0 would be lost there.
 */
let lastId = 0;
for (const [sort, rows] of Object.entries(words) as [Kind['sort'], string][]) {
  for (const row of rows.trim().split(/\n| \| /)) {
    const kind: Kind = { sort, ids: [] };
    kinds.push(kind);
    for (const side of row.split(' <> ')) {
      const id = ++lastId;
      kind.ids.push(id);
      for (const word of side.replace(' = ', ' ').split(' ')) {
        const name = word.replace('~', '');
        // A word may stand in several rows, so concepts are appended. A trailing "*" stays in the
        // key, where only beginningsOf and isListed look for it.
        byWord.set(name, [...(byWord.get(name) ?? []), { id, isSure: !word.startsWith('~'), kind }]);
      }
    }
  }
}

const known = new Map<string, readonly Concept[]>();

/** What a word can stand for. */
export function conceptsOf(word: string): readonly Concept[] {
  let found = known.get(word);
  if (found) return found;
  const plain = [
    ...new Set([word, word.replace(/(?<=[آ-ی]{2})(?:ها|های)$/, ''), word.replace(/(?<=[آ-ی]{3})(?:هایی|ای|ی)$/, '')]),
  ];
  const withStar = (one: string) => [...(byWord.get(one) ?? []), ...beginningsOf(one)];
  found = [
    ...plain.flatMap((one) => byWord.get(one) ?? []),
    ...beginningsOf(word),
    ...(isListed(word) ? [] : englishStemsOf(word).flatMap(withStar)),
  ];
  // Persian stems are a last resort, so a word that already has a meaning is never cut further.
  if (!found.length) found = persianStemsOf(word).flatMap(withStar);
  // Leaves one concept per id, and the earliest find wins: an exact match keeps its isSure over a
  // later stem's.
  found = [...new Map(found.toReversed().map((one) => [one.id, one])).values()].reverse();
  // Bounds the memory; dropped words are simply looked up again.
  if (known.size > 20_000) known.clear();
  known.set(word, found);
  return found;
}

/** "Liver" is no form of "live". */
const isListed = (word: string) => byWord.has(word) || byWord.has(`${word}*`);

/**
 * Tries the longest beginning first: "liver" looks for "liver*", "live*", "liv*" and "li*".
 */
const beginningsOf = (word: string, fewest = 2) =>
  Array.from({ length: Math.max(0, word.length - fewest + 1) }, (_, less) => word.length - less).flatMap(
    (length) => byWord.get(`${word.slice(0, length)}*`) ?? [],
  );

/** "Safer", "glands", "ripped". */
function englishStemsOf(word: string): string[] {
  const stem = word.replace(/(?<=[a-z]{3})(?:s|es|er|est|ly|ed|ing)$/, '');
  // Undoes spelling changes: "safer" gives "saf" and then "safe", "ripped" gives "ripp" and then
  // "rip".
  return stem === word ? [] : [stem, `${stem}e`, stem.replace(/i$/, 'y'), stem.replace(/(.)\1$/, '$1')];
}

/** «پزشکتان», «دست‌هایش», «نترسید»: only what is no word itself, as «راست» is. */
const persianStemsOf = (word: string) =>
  [
    word.replace(/(?<=[آ-ی]{2})(?:ها|های)?(?:ی?(?:[متش]|مان|تان|شان))$/, ''),
    word.replace(/^(?:ب|ن)(?=[آ-ی]{2,}(?:ید|ند|د|ه|یم)$)/, ''),
  ].filter((stem) => stem !== word);

/** Whether a word itself is known, and not only its first letters. */
export const isKnownWord = (word: string, letters = word.length) => byWord.has(word) || beginningsOf(word, letters).length > 0;
