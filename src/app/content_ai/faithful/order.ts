import type { Quantity, Statement } from './quantities';
import type { Token } from './tokens';
import { durations } from './unit-at';
import { wordSet } from './word-set';

/** Where an amount stands: amounts of one clause may change places in Persian, those of two sentences never. */
export interface Standing {
  sentence: number;
  clause: number;
  /** Whether its clause is one that Persian puts first: "10 mg, if 5 mg is not enough". */
  mayComeFirst: boolean;
}

const joints = wordSet(', and or then but');
const ends = wordSet('. ; ! ?');
const mayLead = wordSet(
  'after before than instead rather not never if when once unless until till while whereas because since from of except without ' +
    'that which who where during although though provided compared versus unlike',
);

/** Where the token at each place stands. */
export function standingsOf(tokens: readonly Token[]): Standing[] {
  let [sentence, clause, mayComeFirst] = [0, 0, false];
  return tokens.map(({ text, kind }, place) => {
    // The dots of "i.v." end no sentence.
    const isEnd = ends.has(text) && (text !== '.' || tokens[place - 1]?.kind !== 'word' || tokens[place - 1].text.length > 2);
    if (isEnd) sentence++;
    if (isEnd || joints.has(text)) {
      clause++;
      mayComeFirst = false;
    } else if (kind === 'word' && mayLead.has(text)) mayComeFirst = true;
    return { sentence, clause, mayComeFirst };
  });
}

/** Where the amounts that a text names only once stand in its list, by value. "An hour" is none beside "1 mg". */
function namedOnce(quantities: readonly Quantity[]): Map<number, number> {
  const found = new Map<number, number>();
  const often = new Set<number>();
  quantities.forEach(({ value, isLoose }, place) => {
    if (isLoose) return;
    const key = Number(value.toPrecision(5));
    if (found.has(key)) often.add(key);
    found.set(key, place);
  });
  for (const key of often) found.delete(key);
  return found;
}

/**
 * Whether two amounts of one unit have changed places: "5 mg in the morning and 10 mg at night" with 10 mg in the
 * morning. Only those count whose order a faithful Persian text keeps.
 */
export function haveChangedPlaces(english: Statement, persian: Statement): boolean {
  const there = namedOnce(persian.quantities);
  const both = [...namedOnce(english.quantities)]
    .filter(([key]) => there.has(key))
    .map(([key, place]) => ({ one: english.quantities[place], there: there.get(key)! }));
  return both.some((first, place) =>
    both.slice(place + 1).some((second) => second.there < first.there && keepTheirOrder(first.one, second.one)),
  );
}

function keepTheirOrder(one: Quantity, other: Quantity): boolean {
  const [first, second] = [one.stands, other.stands];
  if (one.unit !== other.unit) return false;
  if (first.sentence !== second.sentence) return true;
  if (first.clause === second.clause || second.mayComeFirst || !one.unit || durations.has(one.unit)) return false;
  // A dose and its limit are told apart by their signs.
  return !one.sharesUnit && !other.sharesUnit && one.signs === other.signs;
}
