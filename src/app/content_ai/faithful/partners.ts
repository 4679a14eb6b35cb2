import { distancesIn, leadOf, witnessesOf, type Mark, type Witness } from './marks';
import type { Statement } from './quantities';
import type { Token } from './tokens';
import { durations } from './unit-at';
import { wordSet } from './word-set';

/** Between them nobody takes one number for another: "5 to 10". */
const widthOfRange = 3;

/**
 * Whether two things changed their partners: "aspirin before surgery, clopidogrel after it" with clopidogrel before it. A
 * translator may turn the parts of a sentence round, but each keeps what stands beside it.
 */
export function haveChangedPartners(
  english: Statement,
  persian: Statement,
  witnesses: readonly Witness[] = witnessesOf(english, persian),
): boolean {
  const far = distancesIn(english.tokens);
  return witnesses.some((first, place) =>
    witnesses.slice(place + 1).some((second) => {
      if (second.kind !== first.kind || first.isThing || first.kind === 'act' || first.quantity?.isOrdinal) return false;
      if (first.quantity && second.place - first.place <= widthOfRange) return false;
      // "The left upper quadrant".
      if (!first.quantity && areTogether(first, second) && areTogether(first.there, second.there)) return false;
      return hasExchange(first, second, witnesses, (one) => leadOf(far, one.place, first.place, second.place));
    }),
  );
}

const areTogether = (one: Mark, other: Mark) => Math.abs(one.place - other.place) < 2;

/** Whether more pairs of some kind changed over than stayed with two things. */
function hasExchange(first: Witness, second: Witness, witnesses: readonly Witness[], lead: (one: Witness) => number): boolean {
  const others = witnesses.filter(({ kind }) => kind !== first.kind && kind !== 'act');
  const besideFirst = others.filter((one) => one.place < second.place && lead(one) > 0);
  const besideSecond = others.filter((one) => one.place > first.place && lead(one) < 0);
  const sums = new Map<string, number>();
  for (const one of besideFirst) {
    for (const other of besideSecond) {
      if (other.kind !== one.kind || other.place < one.place) continue;
      const said =
        areApart(one, first, other, second) || isAround(one, first, other, second)
          ? -1
          : areApart(one, second, other, first)
            ? 1
            : 0;
      sums.set(one.kind, (sums.get(one.kind) ?? 0) + said);
    }
  }
  return [...sums.values()].some((sum) => sum > 0);
}

/** Whether the first two stand apart from the other two in Persian. */
const areApart = (...[one, two, three, four]: [Witness, Witness, Witness, Witness]) =>
  isBefore(one, two, three, four) || isBefore(three, four, one, two);
const isBefore = (one: Witness, two: Witness, three: Witness, four: Witness) =>
  Math.max(one.there.place, two.there.place) < Math.min(three.there.place, four.there.place);

/** «بثورات پس از فروکش تب ظاهر می‌شوند»: one clause stands within the other. */
const isAround = (...[one, two, three, four]: [Witness, Witness, Witness, Witness]) =>
  one.there.place < Math.min(three.there.place, four.there.place) &&
  two.there.place > Math.max(three.there.place, four.there.place);

const farthestTime = 3;
const smallBeforeSpan = wordSet(
  'the a an first age of about around week weeks month months day days year years گذشت گذشتن سن حدود هفته ماه روز سال تقریبا ساعت',
);
const from = /^(?:after|beyond|past|≻|پس|بعد)$/;
const until = /^(?:before|until|by|⩽|پیش|قبل)$/;
/** -1 for "30 minutes before", 1 for "30 minutes after". */
function timeAt(tokens: readonly Token[], place: number): number {
  const words = tokens.slice(place + 1, place + 1 + farthestTime).map(({ text }) => text);
  const at = words.findIndex((text) => /^(?:before|after|later|پیش|قبل|پس|بعد|[,،؛]|and|و)$/.test(text));
  // «تا دو ساعت پیش و پس از آن».
  if (at < 0 || /^(?:and|or|و|یا)$/.test(tokens[place + at + 2]?.text)) return 0;
  return /^(?:before|پیش|قبل)$/.test(words[at]) ? -1 : /^(?:after|later|پس|بعد)$/.test(words[at]) ? 1 : 0;
}

/** -1 for "within 24 hours" and "before 15 weeks", 1 for "after 15 weeks". */
function limitAt(tokens: readonly Token[], place: number): number {
  let at = place - 1;
  while (
    smallBeforeSpan.has(tokens[at]?.text) ||
    (tokens[at]?.text === 'از' && /^(?:پس|بعد|پیش|قبل)$/.test(tokens[at - 1]?.text))
  )
    at--;
  const { text } = tokens[at] ?? { text: '' };
  return from.test(text) ? 1 : until.test(text) ? -1 : 0;
}

/** Whether a span stands before what it stood after. */
export const haveTurnedTimes = (english: Statement, persian: Statement, witnesses: readonly Witness[]) =>
  witnesses.some(
    ({ quantity, place, there }) =>
      durations.has(quantity?.unit) && timeAt(english.tokens, place) * timeAt(persian.tokens, there.place) < 0,
  );

/** Whether something happens after a time and not within it. */
export const haveTurnedLimits = (english: Statement, persian: Statement, witnesses: readonly Witness[]) =>
  witnesses.some(
    ({ quantity, place, there }) =>
      (durations.has(quantity?.unit) || durations.has(there.quantity?.unit)) &&
      limitAt(english.tokens, place) * limitAt(persian.tokens, there.place) < 0,
  );
