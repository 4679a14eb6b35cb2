import { words } from './words';

/** The sides of a row, of which each excludes the others. */
export interface Kind {
  sort: keyof typeof words;
  ids: number[];
}

export interface Concept {
  id: number;
  isSure: boolean;
  kind: Kind;
}

const byWord = new Map<string, Concept[]>();
export const kinds: Kind[] = [];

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
  found = [
    ...plain.flatMap((one) => byWord.get(one) ?? []),
    ...beginningsOf(word),
    ...stemsOf(word).flatMap((one) => [...(byWord.get(one) ?? []), ...beginningsOf(one)]),
  ];
  // «چپتان», «راستش».
  if (!found.length) {
    const stem = word.replace(/(?<=[آ-ی]{2})(?:م|ت|ش|مان|تان|شان)$/, '');
    if (stem !== word) found = [...conceptsOf(stem)];
  }
  found = [...new Map(found.toReversed().map((one) => [one.id, one])).values()].reverse();
  if (known.size > 20_000) known.clear();
  known.set(word, found);
  return found;
}

const beginningsOf = (word: string, fewest = 2) =>
  Array.from({ length: Math.max(0, word.length - fewest + 1) }, (_, less) => word.length - less).flatMap(
    (length) => byWord.get(`${word.slice(0, length)}*`) ?? [],
  );

/** Shorter words are seldom inflected: «سرم» is no "my head". */
const fewestInflected = 3;

/** What a word can be a form of: "safer", "glands", "ripped", «پزشکتان», «نترسید». */
function stemsOf(word: string): string[] {
  if (word.length <= fewestInflected) return [];
  if (/^[a-z]/.test(word)) {
    const stem = word.replace(/(?:s|es|er|est|ly|ed|ing)$/, '');
    return stem === word || stem.length < fewestInflected
      ? []
      : [stem, `${stem}e`, stem.replace(/i$/, 'y'), stem.replace(/(.)\1$/, '$1')];
  }
  const owned = word.replace(/(?<=[آ-ی]{3})(?:ها|های)?(?:ی?(?:[متش]|مان|تان|شان))$/, '');
  const verb = word.replace(/^(?:ب|ن)(?=[آ-ی]{2,}(?:ید|ند|د|ه|یم)$)/, '');
  return [owned, verb].filter((stem) => stem !== word);
}

/** Whether a word itself is known, and not only its first letters. */
export const isKnownWord = (word: string, letters = word.length) => byWord.has(word) || beginningsOf(word, letters).length > 0;
