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
  found = plain.flatMap((one) => byWord.get(one) ?? []);
  for (let length = word.length; length > 1; length--) found = found.concat(byWord.get(`${word.slice(0, length)}*`) ?? []);
  found = [...new Map(found.toReversed().map((one) => [one.id, one])).values()].reverse();
  if (known.size > 5000) known.clear();
  known.set(word, found);
  return found;
}

/** Whether a word itself is known, and not only its beginning. */
export const isKnownWord = (word: string) => byWord.has(word) || byWord.has(`${word}*`);
