import { amountOf } from './amounts';
import { conceptsOf } from './concepts';
import type { Quantity, Statement } from './quantities';
import { soundOf } from './sounds';
import type { Token } from './tokens';
import { oftenUnsaid } from './unit-at';
import { wordSet } from './word-set';

/** Something that a text names once: an amount, or a word that the other text can be searched for. */
interface Mark {
  place: number;
  quantity?: Quantity;
}

const keyOfAmount = ({ value, unit, isCode, isOrdinal }: Quantity) =>
  `${isCode ? 'code' : isOrdinal && value === 1 ? 'first' : ''} ${Number(value.toPrecision(5))} ${unit && !oftenUnsaid.has(unit) ? unit : ''}`;

/** "One", but neither "a" nor "each". */
const isCounted = ({ isLoose, isCode, isOrdinal, unit, value }: Quantity, { text }: Token) =>
  !isLoose || isCode || isOrdinal || (value > 1 && !!unit) || ones.has(text);
const ones = wordSet('one یک 1');
const isYear = ({ value, unit }: Quantity) => !unit && value > 1900 && value < 2100 && value % 1 === 0;

function marksOf({ tokens, quantities }: Statement): Map<string, Mark> {
  const marks = new Map<string, Mark>();
  const often = new Set<string>();
  const add = (key: string, mark: Mark) => {
    if (marks.has(key)) often.add(key);
    marks.set(key, mark);
  };
  for (const quantity of quantities) {
    const { place } = quantity;
    if (isCounted(quantity, tokens[place])) add(keyOfAmount(quantity), { place, quantity });
  }
  tokens.forEach(({ kind, text }, place) => {
    if (kind !== 'word' && kind !== 'unit') return;
    const concept = conceptsOf(text).find(({ isSure }) => isSure);
    const key = concept ? `#${concept.id}` : soundOf(text);
    if (key) add(key, { place });
  });
  for (const key of often) marks.delete(key);
  return marks;
}

/** A mark that both texts have. */
interface Witness extends Mark {
  there: Mark;
}

const separators = wordSet(', ; . : ، ؛ and or then but while whereas compared versus و یا سپس اما ولی حالی');
const widthOfSeparator = 5;

/** How far along each token stands: what a comma parts is farther away. */
function distancesIn(tokens: readonly Token[]): number[] {
  let distance = 0;
  return tokens.map(
    ({ text }, place) =>
      (distance += separators.has(text) ? widthOfSeparator : text === '/' || tokens[place - 1]?.text === '/' ? 0 : 1),
  );
}

/** How many marks behind one may have changed places with it, and how many tokens around them tell. */
const farthestMark = 6;
const farthestWitness = 16;
const mostWeight = 6;
/** Less than this says nothing: Persian turns the words of a clause round. */
const leastEvidence = 8;
/** A name tells amounts apart only if it stands this much nearer to one of them. */
const leastLead = 3;
const leastOfEachName = 12;

/**
 * Whether two amounts have changed places: "5 mg in the morning and 10 mg at night" with 10 mg in the
 * morning. What stands beside them in both texts tells whether a whole clause moved, as it may, or only they did.
 */
export function haveChangedPlaces(english: Statement, persian: Statement): boolean {
  const there = marksOf(persian);
  const witnesses: Witness[] = [...marksOf(english)]
    .filter(([key]) => there.has(key))
    .map(([key, mark]) => ({ ...mark, there: there.get(key)! }))
    .sort((one, other) => one.place - other.place);
  const movable = witnesses.flatMap(({ quantity }, place) => (quantity ? [place] : []));
  if (movable.length < 2) return false;
  const [far, farThere] = [distancesIn(english.tokens), distancesIn(persian.tokens)];

  /** What speaks for an exchange, less what speaks against it. */
  const evidence = (firstPlace: number, secondPlace: number) => {
    const [first, second] = [witnesses[firstPlace], witnesses[secondPlace]];
    let sum = 0;
    /** What a name beside the first, and one beside the second, say at most. */
    const names = [0, 0];
    const hear = (witness: Witness) => {
      const lead = leadOf(far, witness.place, first.place, second.place);
      const said = -lead * leadOf(farThere, witness.there.place, first.there.place, second.there.place);
      sum += said;
      const side = lead > 0 ? 0 : 1;
      const isClear = Math.abs(lead) >= leastLead && english.tokens[witness.place].kind === 'word';
      if (!witness.quantity && isClear) names[side] = Math.max(names[side], said);
    };
    for (let at = firstPlace - 1; witnesses[at]?.place >= first.place - farthestWitness; at--) hear(witnesses[at]);
    for (let at = firstPlace + 1; witnesses[at]?.place <= second.place + farthestWitness; at++) {
      if (at !== secondPlace) hear(witnesses[at]);
    }
    return { sum, names };
  };

  const areExchanged = (firstPlace: number, secondPlace: number) => {
    const [first, second] = [witnesses[firstPlace], witnesses[secondPlace]];
    const isReversed = second.there.place < first.there.place;
    /** "Red cells 120 days, platelets 10 days" with platelets first: only the names changed places. */
    const haveCrossed = () => evidence(firstPlace, secondPlace).names.every((said) => said >= leastOfEachName);
    if (!first.quantity || !second.quantity) return false;
    // "150/95 on two readings": nobody takes one for the other.
    if (!first.quantity.isOrdinal !== !second.quantity.isOrdinal || !first.quantity.isDigits !== !second.quantity.isDigits)
      return false;
    if (isYear(first.quantity) !== isYear(second.quantity)) return false;
    if (
      !isReversed &&
      areAlike(first.quantity, second.quantity) &&
      areApart(first, second) &&
      areApart(first.there, second.there) &&
      haveCrossed()
    )
      return true;
    const units = [first.quantity.unit, second.quantity.unit];
    const unitsThere = [first.there.quantity!.unit, second.there.quantity!.unit];
    if (units[0] !== units[1] && (unitsThere[0] !== unitsThere[1] || (units[0] && units[1]))) {
      return units[0] === unitsThere[1] && units[1] === unitsThere[0];
    }
    if (!isReversed) return false;
    if (keepsItsWord(english.tokens, persian.tokens, first, second)) return false;
    if (isFromTo(english.tokens, first, second) && isFromTo(persian.tokens, second.there, first.there)) return true;
    return evidence(firstPlace, secondPlace).sum >= leastEvidence;
  };

  return movable.some((first, place) =>
    movable.slice(place + 1, place + 1 + farthestMark).some((second) => areExchanged(first, second)),
  );
}

const areAlike = (one: Quantity, other: Quantity) =>
  !one.unit || !other.unit || amountOf(1, one.unit).kind === amountOf(1, other.unit).kind;
/** Not "5 to 10". */
const areApart = (one: Mark, other: Mark) => other.place - one.place > 3;

/** How much nearer a place is to one of two others. */
function leadOf(distances: readonly number[], place: number, one: number, other: number): number {
  const lead = Math.abs(distances[place] - distances[other]) - Math.abs(distances[place] - distances[one]);
  return Math.max(-mostWeight, Math.min(mostWeight, lead));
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
