import { isCutShort } from './cut-short';
import { denialsOf, denies, haveAddedDenial, haveLostDenial } from './denials';
import { sayOpposites } from './opposites';
import { haveChangedPlaces } from './order';
import { haveOtherCodes, haveOtherNumbers, keyOf } from './other-numbers';
import { haveOtherMeasures, haveOtherRates, hasLostLimit } from './other-units';
import { statementOf, type Statement } from './quantities';
import { sentencePairs } from './sentences';
import { plainSpelling } from './tokens';

/**
 * Whether a Persian text may stand for an English one: all numbers and units are there, in whichever digits and words,
 * and nothing contradicts the rest, such as a lost "not", "before" for "after", or doses that changed places.
 */
export function isFaithful(english: string, persian: string): boolean {
  const source = plainSpelling(english);
  const answer = withPointsOf(source, plainSpelling(persian));
  if (source === answer) return true;
  const pairs = sentencePairs(source, answer);
  let haveNumbers = true;
  for (const [sentence, sentenceThere] of pairs) {
    const [one, other] = [statementOf(sentence), statementOf(sentenceThere)];
    if (haveOtherNumbers(one, other) || haveOtherCodes(sentence, sentenceThere)) haveNumbers = false;
    else if (contradict(one, other) || isCutShort(sentence, sentenceThere)) return false;
  }
  if (haveNumbers || pairs.length < 2) return haveNumbers;
  // A translator may have moved a number to the next sentence, but not out of the text.
  const [one, other] = [statementOf(source), statementOf(answer)];
  return (
    !haveOtherNumbers(one, other) &&
    !haveOtherCodes(source, answer) &&
    !haveOtherUnits(one, other) &&
    !haveChangedPlaces(one, other)
  );
}

const haveOtherUnits = (one: Statement, other: Statement) => haveOtherRates(one, other) || haveOtherMeasures(one, other);

function contradict(one: Statement, other: Statement): boolean {
  if (haveOtherUnits(one, other) || hasLostLimit(one, other) || hasLostLimit(other, one)) return true;
  const [denials, denialsThere] = [denialsOf(one.tokens), denialsOf(other.tokens)];
  if (haveLostDenial(denials, denialsThere) || haveAddedDenial(denials, denialsThere)) return true;
  // "Should not be stopped" is «ادامه یابد», and "shut" «باز نمی‌شود».
  if (!denies(denials) && !denies(denialsThere) && sayOpposites(one.tokens, other.tokens)) return true;
  return haveChangedPlaces(one, other);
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
