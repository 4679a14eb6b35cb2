import type { Witness } from './marks';
import { numberWords } from './number-words';
import type { Token } from './tokens';

/** How far apart the words of a comparison stand. */
const farthestCompared = 5;
const farthestComparative = 8;
/** «بلندتر», «بلند تر». */
const isComparative = ({ text, kind }: Token) => kind === 'word' && /^(?:|[آ-ی]{3,})تر(?:ی|ین)?$/.test(text);

/** The word behind which stands what something is compared with, or placed by: "than the right one", "behind the lung". */
function isComparing(tokens: readonly Token[], place: number): boolean {
  const { text } = tokens[place];
  const before = tokens[place - 1]?.text;
  const isNear = (word: string, from: number, to: number) =>
    tokens.slice(Math.max(0, from), to).some((token) => token.text === word);
  switch (text) {
    case 'as':
      return isNear('as', place - farthestComparative, place);
    case 'to':
      return /^(?:lateral|medial|anterior|posterior|superior|inferior|proximal|distal)$/.test(before);
    case 'of':
      return before === 'front';
    case 'به':
      return before === 'نسبت';
    case 'با':
      return before === 'مقایسه';
    case 'خارج':
    case 'داخل':
      return before === 'در';
    case 'خارجی':
    case 'داخلی':
      return before === 'سمت';
    case 'از':
      if (/^(?:پس|بعد|پیش|قبل)$/.test(before)) return false;
      return [tokens[place - 1], ...tokens.slice(place + 2, place + farthestComparative)].some(
        (token) => token && isComparative(token),
      );
    case 'half':
      return place > 0 && /^(?:the|that)$/.test(tokens[place + 1]?.text);
    case 'برابر':
      return before !== 'در';
    default:
      return /^(?:[≺≻≶]|than|unlike|behind|برخلاف|نصف|جلوی|پشت)$/.test(text);
  }
}

const isNumber = (token: Token | undefined) =>
  !!token && ((token.kind === 'number' && !/^(?:19|20)\d\d$/.test(token.text)) || numberWords.get(token.text)?.isLoose === false);

/** Which of two things the other one is compared with: 1 for the first, -1 for the second, 0 for neither. */
function standardOf(tokens: readonly Token[], one: number, other: number): -1 | 0 | 1 {
  for (const place of tokens.keys()) {
    // "Above 55" compares with the number.
    if (isNumber(tokens[place + 1]) || !isComparing(tokens, place)) continue;
    const [next] = [one, other]
      .filter((at) => at > place && at <= place + farthestCompared)
      .sort((first, second) => first - second);
    if (next) return next === one ? 1 : -1;
  }
  return 0;
}

/**
 * How a translation compares what its source does: -1 where "the left is higher than the right" became «راست … از چپ», 1
 * where it still is «چپ … از راست», 0 where nothing is compared. Whether it says "higher" or "lower" is another question.
 */
export function comparesAlike(english: readonly Token[], persian: readonly Token[], witnesses: readonly Witness[]): number {
  for (const [place, one] of witnesses.entries()) {
    for (const other of witnesses.slice(place + 1)) {
      if (other.kind !== one.kind) continue;
      const found = standardOf(english, one.place, other.place) * standardOf(persian, one.there.place, other.there.place);
      if (found) return found;
    }
  }
  return 0;
}

/** Whether what is "as safe as" something became safer or less safe. */
export function losesEquality(english: readonly Token[], persian: readonly Token[]): boolean {
  const textAt = (place: number) => english[place]?.text ?? '';
  const areEqual = english.some(
    ({ text }, place) =>
      text === 'as' &&
      textAt(place + 2) === 'as' &&
      !/^(?:soon|long|far|much|many)$/.test(textAt(place + 1)) &&
      !/^(?:not|never|twice|half|times|fold|least)$/.test(textAt(place - 1)),
  );
  const isCompared = ({ text }: Token, place: number, { [place + 1]: next }: readonly Token[]) =>
    /^[≺≻]$/.test(text) && next?.kind === 'word';
  return areEqual && !english.some(isCompared) && persian.some(isCompared);
}
