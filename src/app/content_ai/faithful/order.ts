import { distancesIn, leadOf, widthOfSeparator, witnessesOf, type Mark, type Witness } from './marks';
import { isYear, type Quantity, type Statement } from './quantities';
import type { Token } from './tokens';
import { wordSet } from './word-set';

/** How many marks behind one may have changed places with it, and how many tokens around them tell. */
const farthestMark = 6;
const farthestWitness = 16;
/** Less than this says nothing: Persian turns the words of a clause round. */
const leastEvidence = 8;

/**
 * Whether two amounts, or two opposites, have changed places: "5 mg in the morning and 10 mg at night" with 10 mg in the
 * morning. What stands beside them in both texts tells whether a whole clause moved, as it may, or only they did.
 */
export function haveChangedPlaces(
  english: Statement,
  persian: Statement,
  witnesses: readonly Witness[] = witnessesOf(english, persian),
): boolean {
  const movable = witnesses.flatMap(({ quantity, there, kind, isThing }, place) =>
    (quantity ? !!there.quantity : !isThing && kind !== 'act') ? [place] : [],
  );
  if (movable.length < 2) return false;
  const [far, farThere] = [distancesIn(english.tokens), distancesIn(persian.tokens)];

  /** What speaks for an exchange, less what speaks against it. */
  const evidence = (firstPlace: number, secondPlace: number) => {
    const [first, second] = [witnesses[firstPlace], witnesses[secondPlace]];
    let sum = 0;
    const hear = (witness: Witness) => {
      // The "5" of "5 to 10" goes where the 10 does.
      if (witness.quantity?.sharesUnit) return;
      const lead = leadOf(far, witness.place, first.place, second.place);
      sum -= lead * leadOf(farThere, witness.there.place, first.there.place, second.there.place);
    };
    for (let at = firstPlace - 1; witnesses[at]?.place >= first.place - farthestWitness; at--) hear(witnesses[at]);
    for (let at = firstPlace + 1; witnesses[at]?.place <= second.place + farthestWitness; at++) {
      if (at !== secondPlace) hear(witnesses[at]);
    }
    return sum;
  };

  /** In clauses of their own: "output is reduced and resistance increased". */
  const areApart = (first: Witness, second: Witness) =>
    far[second.place] - far[first.place] > widthOfSeparator &&
    farThere[first.there.place] - farThere[second.there.place] > widthOfSeparator;
  const areExchanged = (firstPlace: number, secondPlace: number) => {
    const [first, second] = [witnesses[firstPlace], witnesses[secondPlace]];
    const isReversed = second.there.place < first.there.place;
    if (!first.quantity || !second.quantity) {
      const isSame = first.kind === second.kind && !first.quantity && !second.quantity;
      return isSame && isReversed && areApart(first, second) && evidence(firstPlace, secondPlace) >= 0;
    }
    // «سلول‌های CD4 کمتر از ۲۰۰».
    if ([first, second].filter(({ quantity, there }) => quantity!.isCode && there.quantity!.isCode).length === 1) return false;
    // "150/95 on two readings": nobody takes one for the other.
    if (!first.quantity.isDigits !== !second.quantity.isDigits) return false;
    // «در روز چهارم ۳٫۲».
    const ordinals = [first, second, first.there, second.there].filter(({ quantity }) => quantity!.isOrdinal).length;
    if (ordinals % 4) return false;
    // «بین نوبت اول و دوم».
    if (ordinals && Math.abs(first.there.place - second.there.place) === 2) return false;
    if (isYear(first.quantity) !== isYear(second.quantity)) return false;
    if (isReversed && isFromTo(english.tokens, first, second) && isFromTo(persian.tokens, second.there, first.there)) return true;
    // One of them begins a range: what left one was found before.
    if (!first.quantity.sharesUnit !== !second.quantity.sharesUnit) return false;
    const units = [first.quantity, second.quantity].map(unitOf);
    const unitsThere = [first.there.quantity!, second.there.quantity!].map(unitOf);
    if (units[0] !== units[1] && (unitsThere[0] !== unitsThere[1] || (units[0] && units[1]))) {
      return units[0] === unitsThere[1] && units[1] === unitsThere[0];
    }
    const kept = keepWords(english.tokens, persian.tokens, first, second);
    if (kept < 0) return true;
    if (!isReversed || kept > 0) return false;
    return evidence(firstPlace, secondPlace) >= leastEvidence;
  };

  return movable.some((first, place) =>
    movable.slice(place + 1, place + 1 + farthestMark).some((second) => areExchanged(first, second)),
  );
}

const unitOf = ({ unit, sharesUnit }: Quantity) => (sharesUnit ? undefined : unit);

/** Words that stand right before their number, or some words before it. */
const leadingWords: readonly [
  english: ReadonlySet<string | undefined>,
  persian: ReadonlySet<string | undefined>,
  reach: number,
][] = [
  [wordSet('of from every each per'), wordSet('از هر'), 1],
  [wordSet('to'), wordSet('به تا'), 1],
  [wordSet('than of'), wordSet('بجای'), 1],
  [wordSet('after following'), wordSet('پس بعد'), 4],
  [wordSet('before'), wordSet('پیش قبل'), 4],
  [wordSet('≼ max maximum'), wordSet('≼ حداکثر سقف'), 4],
  [wordSet('if when once'), wordSet('اگر وقتی هنگامی زمانی صورت'), 4],
];

/**
 * Whether each of two numbers keeps the word before it: "dilute 20 mL in 250 mL" may begin with «در ۲۵۰». -1 where the word
 * stands before the other one: «پس از ۱۰ میلی‌گرم، ۵ میلی‌گرم» for "10 mg after 5 mg".
 */
function keepWords(english: readonly Token[], persian: readonly Token[], first: Witness, second: Witness): number {
  const found = leadingWords.map(([words, wordsThere, reach]) => {
    const leads = (tokens: readonly Token[], { place }: Mark, wanted: ReadonlySet<string | undefined>) =>
      tokens
        .slice(Math.max(0, place - reach - (tokens[place - 1]?.text === 'the' ? 1 : 0)), place)
        .some(({ text }) => wanted.has(text))
        ? 1
        : 0;
    const said = leads(english, first, words) - leads(english, second, words);
    return said * (leads(persian, first.there, wordsThere) - leads(persian, second.there, wordsThere));
  });
  // Nearly anything may stand «در», and "one in five" is «از هر پنج نفر یک نفر».
  const keepsIn = english[second.place - 1]?.text === 'in' && /^(?:در|هر)$/.test(persian[second.there.place - 1]?.text);
  return found.includes(1) || keepsIn ? 1 : Math.min(...found);
}

/** "From 11 to 19", «از ۱۱ به ۱۹»; a range may stand either way. */
const isFromTo = (tokens: readonly Token[], one: Mark, other: Mark) =>
  /^(?:to|به)$/.test(tokens[other.place - 1]?.text) && /^(?:from|از)$/.test(tokens[one.place - 1]?.text);
