import { comparesAlike, compareOtherwise, denyLimit, isDatedFromEnd, losesEquality } from './compared';
import { haveOtherCounts } from './counts';
import { denialsOfBoth, denyUnevenly } from './denials';
import { hasLostItem } from './lists';
import { hasLostDrug, hasLostPart } from './lost-parts';
import { witnessesOf, type Witness } from './marks';
import { sayOpposites } from './opposites';
import { haveChangedCells, haveExchanged, haveTurnedRatio } from './exchanges';
import { nameOtherwise } from './named-otherwise';
import { compareNumbers, keyOf } from './other-numbers';
import { haveOtherMeasures, haveOtherRates, hasLostLimit } from './other-units';
import { statementOf, type Statement } from './quantities';
import { haveOtherRhythms } from './rhythms';
import { denyOther } from './polarity';
import { isFromOtherEnd } from './roles';
import { partPairs, sentencePairs, stretchesOf } from './sentences';
import { withWholeNames } from './sounds';
import { haveTurnedLimits, haveTurnedTimes } from './times';
import { plainSpelling } from './tokens';

/**
 * Whether a Persian text may stand for an English one: all numbers and units are there, in whichever digits and words,
 * and nothing contradicts the rest, such as a lost "not", "before" for "after", or doses that changed places.
 */
export function isFaithful(english: string, persian: string): boolean {
  const source = plainSpelling(english);
  const answer = withWholeNames(source, withPointsOf(source, plainSpelling(persian)));
  if (source === answer) return true;
  let haveNumbers = true;
  const pairs = sentencePairs(source, answer);
  const sentences = pairs.map(statementsOf);
  const [words, wordsThere] = [0, 1].map((side) => sentences.flatMap((pair) => pair[side].tokens));
  if (hasLostDrug(words, wordsThere)) return false;
  // Cells of a table keep their places.
  for (const whole of source.includes(' | ') ? sentences : inSameOrder(sentences, 1)) {
    const witnesses = witnessesOf(...whole);
    const [here, there] = whole.map(({ tokens }) => tokens);
    if (hasLostPart(here, there) || hasLostItem(here, there) || nameOtherwise(...whole)) return false;
    const isTurned = isFromOtherEnd(whole[0].tokens, whole[1].tokens, witnesses);
    const found = partPairs(whole[0].plain, whole[1].plain);
    // "Swollen but not warm" may have become "warm but not swollen".
    if (found.length > 1 && haveOtherDenials(...whole)) return false;
    const parts = found.length < 2 ? [whole] : found.map(statementsOf);
    for (const [one, other] of inSameOrder(parts)) {
      const numbers = compareNumbers(one, other);
      if (numbers === 'changed') return false;
      if (numbers === 'lost') {
        if (haveOtherRhythms(one, other)) return false;
        haveNumbers = false;
      } else if (contradict(one, other, found.length < 2 ? witnesses : witnessesOf(one, other), isTurned)) return false;
    }
  }
  const stretches = pairs.length > 1 ? stretchesOf(pairs).map(statementsOf) : sentences;
  if (stretches.some((stretch) => haveExchanged(...stretch))) return false;
  if (source.includes(' | ') && haveChangedCells(statementOf(source), statementOf(answer))) return false;
  if (haveNumbers) return true;
  // A translator may have moved a number to the next sentence, but not out of the text.
  const [one, other] = [statementOf(source), statementOf(answer)];
  return compareNumbers(one, other) === 'same' && !contradict(one, other, witnessesOf(one, other), false);
}

type Pair = [english: Statement, persian: Statement];

const statementsOf = ([english, persian]: readonly [string, string]): Pair => [statementOf(english), statementOf(persian)];

const weightOfName = 5;

/** A translation may begin with the second of two parts: what they speak of tells. */
function inSameOrder(parts: Pair[], lead = 0): Pair[] {
  if (parts.length !== 2) return parts;
  const [[first, firstThere], [second, secondThere]] = parts;
  const turned: Pair[] = [
    [first, secondThere],
    [second, firstThere],
  ];
  const [found, foundTurned] = [parts, turned].map((pairs) => pairs.map((pair) => witnessesOf(...pair)));
  const hasName = (witnesses: readonly Witness[]) => witnesses.some(({ isName }) => isName);
  // A name that only the first parts have may be what both are about: then it stands there in either order.
  const isTopic = ![found[1], ...foundTurned].some(hasName);
  const weigh = (witnesses: readonly Witness[][]) =>
    witnesses.flat().reduce((sum, { isName, isThing }) => sum + (isName ? (isTopic ? 0 : weightOfName) : isThing ? 1 : 0), 0);
  return weigh(foundTurned) > weigh(found) + lead ? turned : parts;
}

const haveOtherUnits = (one: Statement, other: Statement) =>
  haveOtherRates(one, other) || haveOtherMeasures(one, other) || haveOtherRhythms(one, other);

const haveOtherDenials = ({ tokens }: Statement, { tokens: there }: Statement) =>
  denyOther(tokens, there, denialsOfBoth(tokens, there));

function contradict(one: Statement, other: Statement, witnesses: readonly Witness[], isTurned: boolean): boolean {
  if (haveOtherUnits(one, other) || hasLostLimit(one, other) || hasLostLimit(other, one)) return true;
  const denials = denialsOfBoth(one.tokens, other.tokens);
  if (denyOther(one.tokens, other.tokens, denials)) return true;
  if (haveOtherCounts(one, other, witnesses)) return true;
  if (losesEquality(one.tokens, other.tokens)) return true;
  const comparison = comparesAlike(one.tokens, other.tokens, witnesses);
  // "Should not be stopped" is «ادامه یابد», and what is higher than the right one «راست پایین‌تر است».
  const mayTurn = denyUnevenly(denials);
  const isCompared = comparison < 0 && !mayTurn;
  const isSaidFromEnd = !isCompared && (isTurned || isDatedFromEnd(one.tokens, other.tokens, witnesses));
  const areOpposite =
    sayOpposites(one.tokens, other.tokens, { not: mayTurn, isSaidFromEnd, mayRephrase: !isCompared }) ||
    (comparison !== 0 && !mayTurn && !isSaidFromEnd && compareOtherwise(one.tokens, other.tokens));
  return (
    areOpposite !== isCompared ||
    haveTurnedRatio(one, other, witnesses) ||
    (!isTurned && haveTurnedTimes(one, other, witnesses)) ||
    (mayTurn ? denyLimit(witnesses) : haveTurnedLimits(one, other, witnesses))
  );
}

/** Whether the numbers of a text that has nothing else stand in another one. */
export function holdsNumbers(numbers: string, text: string): boolean {
  const source = plainSpelling(numbers);
  const found = statementOf(withPointsOf(source, plainSpelling(text))).quantities.map(({ value }) => keyOf(value));
  return statementOf(source).quantities.every(({ value }) => found.includes(keyOf(value)));
}

function withPointsOf(source: string, answer: string): string {
  if (!/\d\.\d/.test(source)) return answer;
  const numbers = new Set(source.match(/\d+(?:[./]\d+)*/g));
  return withPoints(answer, (number) => numbers.has(number));
}

/** Many write «۲/۵» or «۲،۵» for 2.5: so it is where the text that it stands for writes that number. */
export function withPoints(answer: string, isWritten: (number: string) => boolean): string {
  return answer.replace(/(?<![\d./])(\d+)[/,،](\d+)(?![\d./])/g, (written, whole, part) =>
    isWritten(`${whole}.${part}`) && !isWritten(`${whole}/${part}`) ? `${whole}.${part}` : written,
  );
}
