import type { UnitId } from '../../toolkit/doses/units';
import { amountOf, areSame } from './amounts';
import { denialsOfBoth, denyUnevenly } from './denials';
import { impliesAmount } from './implied';
import { countingWords, type Quantity, type Statement } from './quantities';
import { isSaidAsOften, saysAsOften } from './rhythms';
import { canMeanTheSame } from './signs';
import { durations, forms, measures, oftenUnsaid, portions } from './unit-at';

export const keyOf = (value: number) => Number(value.toPrecision(5));

/**
 * Whether two texts have the same numbers; "lost" where one has no partner, as when it stands in the next sentence, and
 * "changed" where another number took its place.
 */
export function compareNumbers(one: Statement, other: Statement): 'same' | 'lost' | 'changed' {
  const [here, there] = withoutRepeats(unpaired(one, other), one, other);
  const [isLost, isAdded] = [here.some(isStrict), there.some(isStrict)];
  if ((isLost && isAdded) || haveMovedUnits(one, other)) return 'changed';
  const named = [...here, ...namesOnlyIn(one, other)];
  const namedThere = [...there, ...namesOnlyIn(other, one)];
  // "The fourth vertebra" may be T4, but not T8.
  const areOther = (first: Quantity, second: Quantity) =>
    (!first.isOrdinal === !second.isOrdinal || (!!first.isOrdinal && !!second.isCode)) && !isSameShare(first, second);
  const isUntold =
    here.some((quantity) => !mayBeUnsaid(quantity, other)) ||
    there.some((quantity) => (!quantity.isOrdinal && quantity.value > mostCounted) || countsDoses(quantity, one, other)) ||
    (there.some(isPart) && one.quantities.some(isPart)) ||
    (there.length > 0 && saysOne(one) && !other.quantities.some(({ value }) => value === 1));
  const isOther = isLost || isAdded || isUntold || named.some((first) => namedThere.some((second) => areOther(first, second)));
  return isOther || haveOtherCodes(one.plain, other.plain) ? 'lost' : 'same';
}

/** With these a text says once what the other one repeats. */
const each = /(?<!\p{L})(?:هر ?(?:کدام|یک|بار|نوبت|وعده|دفعه|دو|روز|شب|قرص)|یکی دیگر|همین|همان|each|every|both|same)(?!\p{L})/u;

/** "10 mg on waking, 5 mg at noon and 5 mg at night" is «صبح ۱۰، ظهر و شب هر بار ۵ میلی‌گرم»: one text may say again what stands in both. */
function withoutRepeats([here, there]: [Quantity[], Quantity[]], one: Statement, other: Statement): [Quantity[], Quantity[]] {
  // "One hour before or two hours after": twice two hours is something else.
  if ((here.length && there.length) || hasLostOne(one, other)) return [here, there];
  const isNewIn = (text: Statement) => (quantity: Quantity) =>
    !quantity.unit ||
    (!durations.has(quantity.unit) && !each.test(text.plain)) ||
    !text.quantities.some((found) => found.unit && isSameAmount(quantity, found));
  return [here.filter(isNewIn(other)), there.filter(isNewIn(one))];
}

/** "Halve the dose" as «دوز را یک‌سوم کنید». */
const isPart = ({ value, unit }: Quantity) => (!unit || unit === 'time') && value > 0 && value < 1;

const hasLostOne = ({ tokens, quantities }: Statement, other: Statement) =>
  quantities.some(({ place }) => /^(?:one|1)$/.test(tokens[place].text)) && !other.quantities.some(({ value }) => value === 1);

/** "One point" may be «یک امتیاز» or «امتیاز اول», but not «دو امتیاز». */
const saysOne = ({ tokens, quantities }: Statement) =>
  quantities.some(({ place, unit }) => !durations.has(unit) && tokens[place].text === 'one');

/** «دو شرط دارد»: a translation may count what the English text lists. */
const mostCounted = 4;
/** «هفته‌ای دو تزریق» for "weekly", but not «سالی دو تزریق» for "every 6 months" or «میان دو تزریق». */
const countsDoses = ({ value, unit, place, next }: Quantity, one: Statement, { tokens, rhythms }: Statement) =>
  value > 1 &&
  (forms.some((form) => form.has(unit)) || /^(?:تزریق|عدد|بسته|لیوان)$/.test(tokens[next]?.text)) &&
  !/^(?:از|میان|بین|هر)$/.test(tokens[place - 1]?.text) &&
  !rhythms.some((rhythm) => rhythm.place <= place && place <= rhythm.end && isSaidAsOften(one, rhythm));

/** "The two groups" are «گروه‌ها», and "more than half" «بیشتر». */
const mayBeUnsaid = ({ value, isOrdinal, isDigits, comparison }: Quantity, { tokens }: Statement) =>
  !!isOrdinal ||
  (value === 2 && !isDigits && !tokens.some(({ text }) => text === 'یک')) ||
  (value === 0.5 && comparison.side > 0);

/** "Two drops" may be said where drops were meant anyway. */
const isStrict = ({ isDigits, isOrdinal, unit }: Quantity) =>
  !isOrdinal &&
  (!!isDigits || unit === 'time' || unit === 'unit' || [measures, durations, portions].some((units) => units.has(unit)));

/** "B12" beside "B6", "first" beside "third". */
function namesOnlyIn({ quantities }: Statement, other: Statement): Quantity[] {
  const there = new Set(other.quantities.map(({ value }) => value));
  const isNamed = ({ isCode, isOrdinal, isDigits, unit }: Quantity) => isCode || isOrdinal || (isDigits && !unit);
  const namedThere = new Set(other.quantities.filter(isNamed).map(({ value }) => value));
  return quantities.filter(({ value, isCode, isOrdinal, isLoose }) =>
    isOrdinal ? isLoose && !namedThere.has(value) : isCode && !there.has(value),
  );
}

const codesIn = (plain: string) => new Set(plain.match(/(?<![a-z\d])[a-z]+-?\d[a-z\d]*/g)?.map((code) => code.replace('-', '')));
const lettersOf = (code: string) => code.replace(/\d/g, '');

/** "S4" for "S3", "T1N2M0" for "T2N1M0": a code of the same letters that the English text does not know. */
function haveOtherCodes(english: string, persian: string): boolean {
  const codes = codesIn(english);
  const letters = new Set([...codes].map(lettersOf));
  return [...codesIn(persian)].some((code) => !codes.has(code) && letters.has(lettersOf(code)));
}

/** More numbers than these without a partner, and it is another text. */
const mostOtherForms = 20;

/** The firm numbers of both texts that have no partner in the other one. "A" and "each" may be partners of several. */
function unpaired(one: Statement, other: Statement): [Quantity[], Quantity[]] {
  const left = byValue(other.quantities.filter(({ isLoose }) => !isLoose));
  let here = one.quantities.filter(({ isLoose }) => !isLoose);
  const pairUp = (isMatch: (wanted: Quantity, found: Quantity) => boolean) => {
    here = here.filter((quantity) => {
      const candidates = left.get(keyOf(quantity.value)) ?? [];
      const place = candidates.findIndex((candidate) => isMatch(quantity, candidate));
      if (place >= 0) candidates.splice(place, 1);
      return place < 0;
    });
  };
  // Whatever has its exact match takes it first.
  pairUp(
    (wanted, found) =>
      wanted.unit === found.unit &&
      wanted.share === found.share &&
      wanted.comparison.side === found.comparison.side &&
      canMeanTheSame(wanted.comparison, found.comparison),
  );
  pairUp((wanted, found) => fits(wanted, found, one, other));
  const there = [...left.values()].flat();
  const isDeniedOnce = () => denyUnevenly(denialsOfBoth(one.tokens, other.tokens));
  if (here.length <= mostOtherForms) {
    here = here.filter((quantity) => {
      const place = there.findIndex(
        (found) =>
          isSameAmount(quantity, found) ||
          isSameShare(quantity, found) ||
          isNextWhole(quantity, found) ||
          isNextWhole(found, quantity) ||
          (isRest(quantity, found) && isDeniedOnce()),
      );
      if (place >= 0) there.splice(place, 1);
      return place < 0;
    });
  }
  return [here.filter(isNotLooseIn(other, one)), there.filter(isNotLooseIn(one, other))];
}

function byValue(quantities: readonly Quantity[]): Map<number, Quantity[]> {
  const found = new Map<number, Quantity[]>();
  for (const quantity of quantities) {
    const same = found.get(keyOf(quantity.value));
    if (same) same.push(quantity);
    else found.set(keyOf(quantity.value), [quantity]);
  }
  return found;
}

/** Tells the firm numbers of one text that no loose one of the other can stand for. */
function isNotLooseIn(text: Statement, ofOther: Statement): (quantity: Quantity) => boolean {
  const loose = new Map(
    text.quantities.filter(({ isLoose }) => isLoose).map((quantity) => [`${keyOf(quantity.value)} ${quantity.unit}`, quantity]),
  );
  const kinds = [...loose.values()];
  const haveShares = [text, ofOther].every(({ quantities }) => quantities.some(({ share }) => share));
  return (quantity) =>
    !impliesAmount(text, quantity, ofOther) &&
    // «چهار بار در روز، هر ۶ ساعت» says "every 6 hours" twice.
    !saysAsOften(text, quantity) &&
    !kinds.some(
      (found) =>
        isSameShare(quantity, found) ||
        isSameAmount(quantity, found) ||
        (keyOf(found.value) === keyOf(quantity.value) &&
          // "One in three" says nothing of three drugs.
          !(haveShares && (quantity.share || found.isWhole)) &&
          // Nor does "first" say "1 g".
          (!!found.unit ||
            countingWords.has(text.tokens[found.place].text) ||
            !(measures.has(quantity.unit) || quantity.unit === 'percent')) &&
          (found.isCode || fits(quantity, found, ofOther, text))),
    );
}

/** Whether a unit left one number for another: "50 mg for a rate of 30" as «۳۰ میلی‌گرم برای ۵۰». */
function haveMovedUnits(one: Statement, other: Statement): boolean {
  const pairs = one.quantities.flatMap((here) => {
    const same = other.quantities.filter(({ value, isLoose }) => value === here.value && !isLoose);
    return same.length === 1 && !here.isLoose ? [[here, same[0]]] : [];
  });
  const lostIn = (there: number) =>
    pairs.flatMap((pair) => {
      const { unit, sharesUnit } = pair[1 - there];
      return unit && measures.has(unit) && !sharesUnit && !pair[there].unit ? [unit] : [];
    });
  const lost = lostIn(1);
  return lost.length > 0 && lostIn(0).some((unit) => lost.includes(unit));
}

/** "60 minutes" is «یک ساعت». */
export function isSameAmount(one: Quantity, other: Quantity): boolean {
  if (!one.unit || !other.unit) return false;
  if (!canMeanTheSame(one.comparison, other.comparison)) return false;
  const [amount, amountThere] = [amountOf(one.value, one.unit), amountOf(other.value, other.unit)];
  // "70 g/L" is «۷ گرم در دسی‌لیتر».
  if (one.levelIn && other.levelIn) {
    amount.size /= amountOf(1, one.levelIn).size;
    amountThere.size /= amountOf(1, other.levelIn).size;
  }
  return areSame(amount, amountThere);
}

/** Which part of a whole an amount names. */
const shareOf = ({ value, unit, share, isOrdinal }: Quantity) =>
  share ?? (unit === 'percent' ? value / 100 : unit || value <= 0 ? NaN : value < 1 ? value : isOrdinal ? 1 / value : NaN);

const isExact = (share: number) => Math.abs(share * 1000 - Math.round(share * 1000)) < 1e-6;
/** "One in six" is "17%", but "85%" is not «۸۶ نفر از هر صد نفر». */
const areSameShare = (one: number, other: number) =>
  Math.abs(one - other) <= (isExact(one) && isExact(other) ? 1e-6 : 0.03 * one);

/** "One in four" and "25%" are «یک‌چهارم». */
function isSameShare(one: Quantity, other: Quantity): boolean {
  if (!one.share && !other.share && one.unit === other.unit && one.isOrdinal === other.isOrdinal) return false;
  if (one.share && other.share && keyOf(one.share) !== keyOf(other.share)) return false;
  return canMeanTheSame(one.comparison, other.comparison) && areSameShare(shareOf(one), shareOf(other));
}

/** "More than three organs" are «چهار عضو یا بیشتر». */
const isNextWhole = (beyond: Quantity, from: Quantity) =>
  [beyond, from].every(({ unit, isDigits, value }) => !unit && !isDigits && value % 1 === 0) &&
  beyond.comparison.mayTurn === false &&
  !beyond.comparison.isLimit &&
  from.comparison.mayTurn === undefined &&
  beyond.comparison.side !== 0 &&
  beyond.comparison.side === from.comparison.side &&
  beyond.value + beyond.comparison.side === from.value;

/** "Fewer than one in ten have a cause" is «بیش از نود درصد علتی ندارند». */
const isRest = (one: Quantity, other: Quantity) =>
  one.comparison.side * other.comparison.side < 0 && Math.abs(shareOf(one) + shareOf(other) - 1) < 1e-6;

/** "60 beats per minute" is «۶۰ بار در دقیقه». */
const alike: readonly ReadonlySet<UnitId>[] = [
  new Set(['beat', 'time']),
  new Set(['puff', 'spray']),
  new Set(['ampoule', 'vial']),
];

const single: ReadonlySet<UnitId> = new Set(['ampoule', 'tablet', 'capsule', 'puff']);

function fits(one: Quantity, other: Quantity, ofOne: Statement, ofOther: Statement): boolean {
  if (!canMeanTheSame(one.comparison, other.comparison)) return false;
  if (one.share && other.share && keyOf(one.share) !== keyOf(other.share)) return false;
  // «۵ در هزار» is not 5%.
  if (!one.share !== !other.share && (one.unit === 'percent' || other.unit === 'percent')) return isSameShare(one, other);
  // "20 g/dL" is not «۲۰ گرم در لیتر».
  if (one.levelIn && other.levelIn && one.levelIn !== other.levelIn && one.unit === other.unit) return isSameAmount(one, other);
  // Whose unit stands at the next number may have none: "under 60 and 25%".
  if (one.unit === other.unit) return true;
  const isSure = !!one.unit && !!other.unit && (!!one.surelyShares || !!other.surelyShares);
  if ((one.sharesUnit || other.sharesUnit) && !isSure) return !measures.has(one.unit) || !measures.has(other.unit);
  // "Twice daily" is «روزی دو قرص» where one is taken at a time, but not the other way round.
  const takenAtOnce = ofOne.isPersian ? one.unit : other.unit;
  if (takenAtOnce && single.has(takenAtOnce) && (ofOne.isPersian ? other : one).unit === 'time') return true;
  if (one.unit && other.unit) return alike.some((units) => units.has(one.unit!) && units.has(other.unit!));
  const [said, unsaid] = one.unit ? [one, ofOther] : [other, ofOne];
  const unit = said.unit!;
  return !!said.levelIn || oftenUnsaid.has(unit) || unsaid.units.has(unit) || (unit === 'mmHg' && !!said.isInPair);
}
