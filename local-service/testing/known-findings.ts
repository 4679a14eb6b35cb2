import { drugs } from '../content/medicine/drugs.ts';
import { interactions, pairsOf } from '../content/medicine/interactions.ts';
import { others } from '../content/medicine/interactions/substances.ts';
import { apartPairs, lineOnly } from '../content/medicine/keep-apart.ts';
import { knownHarmless } from '../interactions/therapies.ts';

/** For tests: every name that the checker knows, as generic names. */
export const checkedNames: readonly string[] = [...drugs.map(({ name }) => name), ...others, ...Object.keys(lineOnly)];

const letters = { contraindicated: 'X', major: 'D', moderate: 'C', minor: 'B' };
const named = (rating: string, names: readonly string[], text: string) => `${rating} ${[...names].sort().join(' + ')}: ${text}`;

/** For tests: what the library's own pages say of these medicines together, found by a plain loop and not by the checker. */
export function knownFindings(regimen: readonly string[]): string[] {
  const found: string[] = [];
  for (const one of regimen)
    for (const other of regimen) {
      if (one >= other) continue;
      for (const interaction of interactions)
        for (const pair of pairsOf(one))
          if (pair.interaction === interaction && pair.others[0] === other)
            found.push(named(interaction.avoid ? 'X' : letters[pair.severity], [one, other], pair.effect));
      for (const [first, second, why] of knownHarmless)
        if ([one, other].includes(first) && [one, other].includes(second)) found.push(named('A', [one, other], why));
      for (const { names } of apartPairs())
        if (names.includes(one) && names.includes(other))
          found.push(named('?', [one, other], 'They must not meet in one line, bag or syringe.'));
    }
  return found.sort();
}

/** For tests: the same numbers between 0 and 1 for the same seed. */
export function seeded(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** For tests: some of the items, each once. */
export function draw<Item>(items: readonly Item[], count: number, random: () => number): Item[] {
  const rest = [...items];
  return Array.from({ length: count }, () => rest.splice(Math.floor(random() * rest.length), 1)[0]);
}
