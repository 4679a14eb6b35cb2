import { distancesIn, isYear, leadOf, witnessesOf, type Mark, type Witness } from './marks';
import type { Statement } from './quantities';
import type { Token } from './tokens';
import { wordSet } from './word-set';

/** How many marks behind one may have changed places with it, and how many tokens around them tell. */
const farthestMark = 6;
const farthestWitness = 16;
/** Less than this says nothing: Persian turns the words of a clause round. */
const leastEvidence = 8;

/**
 * Whether two amounts have changed places: "5 mg in the morning and 10 mg at night" with 10 mg in the
 * morning. What stands beside them in both texts tells whether a whole clause moved, as it may, or only they did.
 */
export function haveChangedPlaces(english: Statement, persian: Statement, witnesses = witnessesOf(english, persian)): boolean {
  const movable = witnesses.flatMap(({ quantity, there }, place) => (quantity && there.quantity ? [place] : []));
  if (movable.length < 2) return false;
  const [far, farThere] = [distancesIn(english.tokens), distancesIn(persian.tokens)];

  /** What speaks for an exchange, less what speaks against it. */
  const evidence = (firstPlace: number, secondPlace: number) => {
    const [first, second] = [witnesses[firstPlace], witnesses[secondPlace]];
    let sum = 0;
    const hear = (witness: Witness) => {
      const lead = leadOf(far, witness.place, first.place, second.place);
      sum -= lead * leadOf(farThere, witness.there.place, first.there.place, second.there.place);
    };
    for (let at = firstPlace - 1; witnesses[at]?.place >= first.place - farthestWitness; at--) hear(witnesses[at]);
    for (let at = firstPlace + 1; witnesses[at]?.place <= second.place + farthestWitness; at++) {
      if (at !== secondPlace) hear(witnesses[at]);
    }
    return sum;
  };

  const areExchanged = (firstPlace: number, secondPlace: number) => {
    const [first, second] = [witnesses[firstPlace], witnesses[secondPlace]];
    const isReversed = second.there.place < first.there.place;
    if (!first.quantity || !second.quantity) return false;
    // "150/95 on two readings": nobody takes one for the other.
    if (!first.quantity.isOrdinal !== !second.quantity.isOrdinal || !first.quantity.isDigits !== !second.quantity.isDigits)
      return false;
    if (isYear(first.quantity) !== isYear(second.quantity)) return false;
    const units = [first.quantity.unit, second.quantity.unit];
    const unitsThere = [first.there.quantity!.unit, second.there.quantity!.unit];
    if (units[0] !== units[1] && (unitsThere[0] !== unitsThere[1] || (units[0] && units[1]))) {
      return units[0] === unitsThere[1] && units[1] === unitsThere[0];
    }
    if (!isReversed) return false;
    if (keepsItsWord(english.tokens, persian.tokens, first, second)) return false;
    if (isFromTo(english.tokens, first, second) && isFromTo(persian.tokens, second.there, first.there)) return true;
    return evidence(firstPlace, secondPlace) >= leastEvidence;
  };

  return movable.some((first, place) =>
    movable.slice(place + 1, place + 1 + farthestMark).some((second) => areExchanged(first, second)),
  );
}

const wordsBefore: readonly [english: ReadonlySet<string | undefined>, persian: ReadonlySet<string | undefined>][] = [
  [wordSet('of in from every each per'), wordSet('از در هر')],
  [wordSet('to'), wordSet('به تا')],
  [wordSet('after'), wordSet('از')],
  [wordSet('than of'), wordSet('بجای')],
];
/** These may stand some words before it. */
const leadingWords = [
  [wordSet('after following'), wordSet('پس بعد')],
  [wordSet('before'), wordSet('پیش قبل')],
  [wordSet('if when once'), wordSet('اگر وقتی هنگامی زمانی صورت')],
] as const;
const farthestLead = 4;

/** "Dilute 20 mL in 250 mL" may begin with «در ۲۵۰», "5 mg after day 3" with «پس از روز ۳». */
function keepsItsWord(english: readonly Token[], persian: readonly Token[], first: Witness, { place, there }: Witness): boolean {
  const [word, wordThere] = [english[place - 1]?.text, persian[there.place - 1]?.text];
  if (word !== english[first.place - 1]?.text && wordsBefore.some(([one, other]) => one.has(word) && other.has(wordThere)))
    return true;
  const leads = (tokens: readonly Token[], at: number, words: ReadonlySet<string | undefined>) =>
    tokens.slice(Math.max(0, at - farthestLead), at).some(({ text }) => words.has(text));
  return leadingWords.some(
    ([one, other]) =>
      leads(english, place, one) &&
      !leads(english, first.place, one) &&
      leads(persian, there.place, other) &&
      !leads(persian, first.there.place, other),
  );
}
/** "From 11 to 19", «از ۱۱ به ۱۹»; a range may stand either way. */
const isFromTo = (tokens: readonly Token[], one: Mark, other: Mark) =>
  /^(?:to|به)$/.test(tokens[other.place - 1]?.text) && /^(?:from|از)$/.test(tokens[one.place - 1]?.text);
