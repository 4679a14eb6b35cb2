import type { Witness } from './marks';
import { numberWords } from './number-words';
import type { Token } from './tokens';
import { wordSet } from './word-set';

const farthestComparative = 8;
/** «بلندتر», «بلند تر». */
const isComparative = ({ text, kind }: Token) => kind === 'word' && /^(?:|کم|به|بد|[آ-ی]{3,})تر(?:ی|ین)?$/.test(text);

/** The word behind which stands what something is compared with, or placed by: "than the right one", "behind the lung". */
function isComparing(tokens: readonly Token[], place: number): boolean {
  const { text } = tokens[place];
  const before = tokens[place - 1]?.text;
  const isNear = (word: string, from: number, to: number) =>
    tokens.slice(Math.max(0, from), to).some((token) => token.text === word);
  switch (text) {
    case 'as':
      return isNear('as', place - farthestComparative, place);
    case 'with':
      return /^(?:compared|comparison)$/.test(before);
    case 'to':
      return /^(?:compared|relative|lateral|medial|anterior|posterior|superior|inferior|proximal|distal)$/.test(before);
    case 'of':
      return before === 'front';
    case 'به':
      return before === 'نسبت';
    case 'با':
      return /^(?:مقایسه|قیاس)$/.test(before);
    // «کمتر … تا مردان».
    case '⩽':
      return tokens.slice(Math.max(0, place - farthestComparative), place).some(isComparative);
    case 'خارج':
    case 'داخل':
      return before === 'در';
    case 'خارجی':
    case 'داخلی':
      return before === 'سمت';
    case 'از':
      if (/^(?:پس|بعد|پیش|قبل)$/.test(before) || tokens[place + 1]?.text === 'آنجا') return false;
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

/** "An hour". */
const isOneUnit = (tokens: readonly Token[], place: number) =>
  /^an?$/.test(tokens[place]?.text) && tokens[place + 1]?.kind === 'unit';

/** Whether something stands in a part of a text with which the rest is compared. */
function comparedIn(tokens: readonly Token[]): ((at: number) => boolean) | undefined {
  const parts = [...tokens.keys()].flatMap((place): [number, number][] => {
    // "Above 55" compares with the number.
    if (
      (tokens[place + 1]?.text === 'it' && tokens[place + 2]?.kind !== 'word') ||
      isNumber(tokens[place + 1]) ||
      isOneUnit(tokens, place + 1) ||
      !isComparing(tokens, place)
    )
      return [];
    const end = tokens.findIndex(
      (token, at) =>
        at > place && (clauseEnds.has(token.text) || (at > place + 1 && tokens[place].text === 'از' && isComparative(token))),
    );
    return [[place, end < 0 ? tokens.length : end]];
  });
  return parts.length ? (at) => parts.some(([from, to]) => at > from && at < to) : undefined;
}

/**
 * How a translation compares what its source does: -1 where "the left is higher than the right" became «راست … از چپ», 1
 * where it still is «چپ … از راست» or nothing tells, 0 where nothing is compared. Whether it says "higher" or "lower" is another question.
 */
export function comparesAlike(english: readonly Token[], persian: readonly Token[], witnesses: readonly Witness[]): number {
  const [isNamed, isNamedThere] = [comparedIn(english), comparedIn(persian)];
  if (!isNamed || !isNamedThere || areEqual(english)) return 0;
  // «بیش از گلیکلازید» for "gliclazide": what is compared became what another thing is compared with.
  const isNext = (at: number) => isNamedThere(at) && !isNamedThere(at - farthestNamed);
  const isTurned = () => witnesses.some(({ place, there, isThing }) => isThing && !isNamed(place) && isNext(there.place));
  return alike(isNamed, isNamedThere, witnesses) || (isTurned() ? -1 : 1);
}
const farthestNamed = 3;

type Part = (at: number) => boolean;
function alike(isNamed: Part, isNamedThere: Part, witnesses: readonly Witness[]): number {
  const has = (isHere: boolean, isThere: boolean) =>
    witnesses.some(({ place, there }) => isNamed(place) === isHere && isNamedThere(there.place) === isThere);
  return has(true, true) ? 1 : has(true, false) && has(false, true) ? -1 : 0;
}

const degrees = [
  '≻ more higher greater longer larger later slower stronger better wider thicker بیش بالا بلند دراز بزرگ طولانی دیر کند آهسته قوی به راحت آسان',
  '≺ less fewer rarely lower shorter smaller earlier sooner faster weaker worse narrower thinner کم پایین کوتاه کوچک زود سریع تند ضعیف بد باریک نازک سخت',
].map(wordSet);

/** Whether one text compares only with words like "more", and the other one only with words like "less": "longer", «زودتر». */
export function compareOtherwise(english: readonly Token[], persian: readonly Token[]): boolean {
  const [[more, less], [moreThere, lessThere]] = [english, persian].map((tokens) =>
    degrees.map((degree) =>
      tokens.some(
        ({ text }, at) =>
          degree.has(text.replace(/تری?$/, '')) &&
          (!/[آ-ی]$/.test(text) || /تری?$/.test(text) || /^(?:تری?|≶)$/.test(tokens[at + 1]?.text)),
      ),
    ),
  );
  return more !== less && moreThere !== lessThere && more !== moreThere;
}

/** Whether a "not" denies the limit that it should set: «کمتر از دو فنجان ننوشید» for "no more than two cups". */
export const denyLimit = (witnesses: readonly Witness[]) =>
  witnesses.some(({ quantity, there }) => {
    const [limit, comparison] = [quantity?.comparison, there.quantity?.comparison];
    return !!limit?.isLimit && !limit.mayTurn && !!comparison?.mayTurn && !comparison.isLimit && limit.side === comparison.side;
  });

interface Relation {
  place: number;
  /** -1: before what it names, 1: after it. */
  side: -1 | 1;
  /** "A, then B" names A before it. */
  isBehind?: boolean;
}

const timesBefore = wordSet('before preceding precedes preceded precede prior پیش قبل');
const timesAfter = wordSet('after following follows once پس بعد');
const thens = wordSet('then thereafter afterwards afterward سپس آنگاه بعد بعدا');

/** The word that says which of two things comes first, where there is one. */
function timeOf(tokens: readonly Token[]): Relation | undefined {
  const found = tokens.flatMap(({ text }, place): Relation[] => {
    const next = tokens[place + 1]?.text;
    const isBefore = timesBefore.has(text);
    const isAfter = timesAfter.has(text);
    const isPersian = text >= 'آ';
    const named = isPersian ? tokens[place + 2]?.text : next;
    // "Followed by", «پس از آن».
    if ((isBefore || isAfter) && /^(?:that|it|this|by|آن|این)$/.test(named ?? ''))
      return [{ place, side: isBefore ? -1 : 1, isBehind: true }];
    if (text === 'followed') return [{ place, side: 1, isBehind: true }];
    // «دیرتر از», "earlier than".
    if (next === '≶' && /^(?:earlier|sooner|later|زودتر|دیرتر)$/.test(text))
      return [{ place: place + 1, side: /^(?:later|دیرتر)$/.test(text) ? 1 : -1 }];
    if ((isBefore || isAfter) && (!isPersian || next === 'از')) return [{ place, side: isBefore ? -1 : 1 }];
    return thens.has(text) ? [{ place, side: 1, isBehind: true }] : [];
  });
  return found.every(({ side }) => side === found[0].side) ? found[0] : undefined;
}

const clauseEnds = wordSet(', ; . : ( ، ؛ if when اگر وقتی');

/** Whether something stands in the part of a text that a relation names. */
function namedBy(tokens: readonly Token[], { place, isBehind }: Relation): (at: number) => boolean {
  if (isBehind) return (at) => at < place;
  const end = tokens.findIndex(({ text }, at) => at > place && clauseEnds.has(text));
  return (at) => at > place && (end < 0 || at < end);
}

/** Whether a translation tells the same order of time from its other end: «B پس از A» for "A before B". */
export function isDatedFromEnd(english: readonly Token[], persian: readonly Token[], witnesses: readonly Witness[]): boolean {
  const [here, there] = [timeOf(english), timeOf(persian)];
  if (!here || !there || here.side === there.side) return false;
  const isNamed = namedBy(english, here);
  const isNamedThere = namedBy(persian, there);
  const others = witnesses.filter((one) => one.place !== here.place && one.there.place !== there.place);
  if (alike(isNamed, isNamedThere, others) < 0) return true;
  // What is named next to "before" in one text must not be named behind «پس از» in the other one.
  const isNext = ({ place: from, isBehind }: Relation, at: number) => !isBehind && at > from && at < from + farthestEvent;
  const event = others.find(({ place }) => isNext(here, place));
  const [eventThere] = others
    .filter((one) => isNext(there, one.there.place))
    .sort((one, other) => one.there.place - other.there.place);
  return (!!event || !!eventThere) && !(event && isNamedThere(event.there.place)) && !(eventThere && isNamed(eventThere.place));
}
const farthestEvent = 4;

/** "As safe as", but not "twice as high as". */
const areEqual = (english: readonly Token[]) =>
  english.some(
    ({ text }, place) =>
      text === 'as' &&
      english[place + 2]?.text === 'as' &&
      !/^(?:soon|long|far|much|many)$/.test(english[place + 1].text) &&
      !/^(?:not|never|twice|half|times|fold|least)$/.test(english[place - 1]?.text ?? ''),
  );

/** Whether what is "as safe as" something became safer or less safe. */
export function losesEquality(english: readonly Token[], persian: readonly Token[]): boolean {
  const isCompared = ({ text }: Token, place: number, { [place + 1]: next }: readonly Token[]) =>
    /^[≺≻]$/.test(text) && next?.kind === 'word';
  return areEqual(english) && !english.some(isCompared) && persian.some(isCompared);
}
