import { comparesAlike } from './compared';
import { isCutShort } from './cut-short';
import { countDenials, denialsOf, denyOther } from './denials';
import { witnessesOf } from './marks';
import { sayOpposites } from './opposites';
import { haveChangedPlaces } from './order';
import { haveChangedPartners } from './partners';
import { haveChangedNumbers, haveOtherCodes, haveOtherNumbers, keyOf } from './other-numbers';
import { haveOtherMeasures, haveOtherRates, hasLostLimit } from './other-units';
import { statementOf, type Statement } from './quantities';
import { haveOtherRhythms } from './rhythms';
import { partPairs, sentencePairs } from './sentences';
import { plainSpelling } from './tokens';

/**
 * Whether a Persian text may stand for an English one: all numbers and units are there, in whichever digits and words,
 * and nothing contradicts the rest, such as a lost "not", "before" for "after", or doses that changed places.
 */
export function isFaithful(english: string, persian: string): boolean {
  const source = plainSpelling(english);
  const answer = withPointsOf(source, plainSpelling(persian));
  if (source === answer) return true;
  const sentences = sentencePairs(source, answer);
  let haveNumbers = true;
  for (const [sentence, sentenceThere] of sentences) {
    const parts = partPairs(sentence, sentenceThere).map(([part, partThere]) => ({
      part,
      partThere,
      one: statementOf(part),
      other: statementOf(partThere),
    }));
    if (parts.length === 2 && areTurnedRound(parts))
      [parts[0], parts[1]] = [
        { ...parts[0], partThere: parts[1].partThere, other: parts[1].other },
        { ...parts[1], partThere: parts[0].partThere, other: parts[0].other },
      ];
    for (const { part, partThere, one, other } of parts) {
      if (haveChangedNumbers(one, other)) return false;
      if (haveOtherNumbers(one, other) || haveOtherCodes(part, partThere)) haveNumbers = false;
      else if (contradict(one, other) || isCutShort(part, partThere)) return false;
    }
    if (parts.length > 1 && haveNumbers && haveChangedPartners(statementOf(sentence), statementOf(sentenceThere))) return false;
  }
  if (haveNumbers) return true;
  // A translator may have moved a number to the next sentence, but not out of the text.
  const [one, other] = [statementOf(source), statementOf(answer)];
  return (
    !haveOtherNumbers(one, other) &&
    !haveOtherCodes(source, answer) &&
    !haveOtherUnits(one, other) &&
    !haveChangedPlaces(one, other)
  );
}

/** Whether a translation begins with the second part. */
function areTurnedRound([first, second]: readonly { one: Statement; other: Statement }[]): boolean {
  const shared = (one: Statement, other: Statement) => witnessesOf(one, other).length;
  return (
    shared(first.one, second.other) + shared(second.one, first.other) >
    shared(first.one, first.other) + shared(second.one, second.other)
  );
}

const haveOtherUnits = (one: Statement, other: Statement) =>
  haveOtherRates(one, other) || haveOtherMeasures(one, other) || haveOtherRhythms(one, other);

function contradict(one: Statement, other: Statement): boolean {
  if (haveOtherUnits(one, other) || hasLostLimit(one, other) || hasLostLimit(other, one)) return true;
  const [denials, denialsThere] = [denialsOf(one.tokens), denialsOf(other.tokens)];
  if (denyOther(denials, denialsThere)) return true;
  const witnesses = witnessesOf(one, other);
  const comparison = comparesAlike(one, other, witnesses);
  // "Should not be stopped" is «ادامه یابد», and what is higher than the right one «راست پایین‌تر است».
  const mayTurn = countDenials(denials) !== countDenials(denialsThere) || comparison > 0;
  return (
    comparison < 0 ||
    sayOpposites(one.tokens, other.tokens, mayTurn) ||
    haveChangedPlaces(one, other, witnesses) ||
    haveChangedPartners(one, other, witnesses)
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
  return withPoints(answer, (number) => source.split(/[^\d./]+/).includes(number));
}

/** Many write «۲/۵» or «۲،۵» for 2.5: so it is where the text that it stands for writes that number. */
export function withPoints(answer: string, isWritten: (number: string) => boolean): string {
  return answer.replace(/(?<![\d./])(\d+)[/,،](\d+)(?![\d./])/g, (written, whole, part) =>
    isWritten(`${whole}.${part}`) && !isWritten(`${whole}/${part}`) ? `${whole}.${part}` : written,
  );
}
