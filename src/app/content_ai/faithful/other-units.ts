import type { UnitId } from '../../toolkit/doses/units';
import { amountOf, areSame } from './amounts';
import { isSameAmount } from './other-numbers';
import type { Quantity, Statement } from './quantities';
import type { Token } from './tokens';
import { wordSet } from './word-set';
import { bodyUnits, durations, forms, measures, periods, portions, volumes } from './unit-at';

/** "Per litre" as «در دسی‌لیتر»; "per kilogram" must not be missing either. */
export function haveOtherRates(one: Statement, other: Statement): boolean {
  const lostIn = (here: Statement, there: Statement) =>
    [...here.rates]
      .filter(([unit, count]) => (bodyUnits.has(unit) || volumes.has(unit)) && count > (there.rates.get(unit) ?? 0))
      .map(([unit]) => unit);
  const [here, there] = [lostIn(one, other), lostIn(other, one)];
  if (here.some((unit) => bodyUnits.has(unit) && !isSaidOnce(other, unit))) return true;
  if (there.some((unit) => bodyUnits.has(unit) && !one.units.has(unit))) return true;
  // «بر گرم» for one of two "per kilogram".
  if (here.length && [...other.rates.keys()].some((unit) => measures.has(unit) && !volumes.has(unit) && !one.rates.has(unit)))
    return true;
  // "75 mmol of sodium per litre", and no litre there.
  const named = [...other.units].filter((unit) => measures.has(unit));
  if (here.some((unit) => volumes.has(unit)) && named.length && !named.some((unit) => volumes.has(unit))) return true;
  if (here.length > 0 && there.length > 0 && !haveSameLevel(one, other)) return true;
  return hasLostFlow(one, other) || hasLostFlow(other, one) || areOthersByWeight(one, other);
}

/** "10 mg/mL" as «۱۰ میلی‌گرم», "1 g per hour" as «۱ گرم». One "per litre" may stand for several amounts. */
function hasLostFlow(one: Statement, other: Statement): boolean {
  const count = ({ tokens }: Statement, wanted: UnitId) =>
    tokens.filter(({ unit, text }) => (unit ?? periods.get(text)?.unit) === wanted).length;
  const isSaid = (flow: UnitId) =>
    volumes.has(flow)
      ? [...other.rates.keys()].some((unit) => volumes.has(unit))
      : // «در ساعت خواب».
        one.isPersian || other.rates.has(flow) || count(other, flow) >= count(one, flow);
  return (
    !other.quantities.some(({ flowIn }) => flowIn) &&
    one.quantities.some(
      ({ flowIn, value, unit }) =>
        flowIn &&
        (measures.has(unit) || unit === 'unit') &&
        !isSaid(flowIn) &&
        other.quantities.some((found) => found.value === value && found.unit === unit),
    )
  );
}

/** "70 g/L" is «۷ گرم در دسی‌لیتر». */
const haveSameLevel = (one: Statement, other: Statement) =>
  one.quantities.some(
    (level) =>
      level.levelIn &&
      other.quantities.some((found) => found.levelIn && found.levelIn !== level.levelIn && isSameAmount(level, found)),
  );

/**
 * «برای هر کیلوگرم» may stand once for all amounts: «۲ میلی‌مول سدیم و ۱ میلی‌مول پتاسیم به ازای هر کیلوگرم». It does not where
 * another one has its own unit behind it, or is parted from it.
 */
function isSaidOnce({ quantities, rates, tokens }: Statement, unit: UnitId): boolean {
  const byWeight = quantities.find(({ isByWeight }) => isByWeight);
  const isApart = ({ unit: measure, isByWeight, sharesUnit, place }: Quantity) =>
    (measures.has(measure) || measure === 'unit') &&
    !isByWeight &&
    !sharesUnit &&
    (place > byWeight!.place ||
      tokens.slice(place, byWeight!.place).some((token) => durations.has(token.unit) || parting.has(token.text)));
  return rates.has(unit) && !(byWeight && quantities.some(isApart));
}
const parting = wordSet('بار یا سپس پس بعد ؛ ;');

/** "500 mg, children 15 mg/kg" as «۵۰۰ میلی‌گرم بر کیلوگرم، کودکان ۱۵ میلی‌گرم». */
function areOthersByWeight(one: Statement, other: Statement): boolean {
  const isTurned = (here: Quantity) => {
    const there = other.quantities.filter(({ value, unit, isLoose }) => !isLoose && value === here.value && unit === here.unit);
    return there.length > 0 && there.every(({ isByWeight }) => !isByWeight === !!here.isByWeight);
  };
  const turned = one.quantities.filter((here) => measures.has(here.unit) && isTurned(here));
  return turned.some(({ isByWeight }) => isByWeight) && turned.some(({ isByWeight }) => !isByWeight);
}

/** "Dose in mg" as «دوز به گرم», "one week" as «یک روز». */
export function haveOtherMeasures(one: Statement, other: Statement): boolean {
  const measuresOnlyIn = (here: Statement, there: Statement) =>
    [...here.bareUnits, ...here.rates.keys()].some((unit) => measures.has(unit) && !there.units.has(unit));
  if (!haveSameLevel(one, other) && measuresOnlyIn(one, other) && measuresOnlyIn(other, one)) return true;
  const hasPortionOnlyIn = (here: Statement, there: Statement) =>
    [...here.units].some((unit) => portions.has(unit) && !there.units.has(unit));
  const hasFormOnlyIn = (here: Statement, there: Statement) =>
    forms.some(
      (form) =>
        here.quantities.some(({ unit }) => form.has(unit)) &&
        ![...there.units].some((unit) => form.has(unit)) &&
        !(form.has('ampoule') && /inject|تزریق/.test(there.plain)),
    );
  return (
    (hasPortionOnlyIn(one, other) && hasPortionOnlyIn(other, one)) ||
    (hasFormOnlyIn(one, other) && hasFormOnlyIn(other, one)) ||
    nameOtherSpans(one, other) ||
    nameOtherOne(one, other) ||
    nameOtherPlace(one, other)
  );
}

/** "Overnight" as «یک هفته», "within one minute" as «ظرف یک ساعت»: one of a unit for another one. */
const nameOtherOne = (english: Statement, persian: Statement) =>
  persian.quantities.some(
    (quantity) =>
      ones.has(persian.tokens[quantity.place].text) &&
      quantity.value === 1 &&
      !persian.rhythms.some(({ place, end }) => place <= quantity.place && quantity.place <= end) &&
      [durations, measures].some((kind) => kind.has(quantity.unit) && [...english.units].some((unit) => kind.has(unit))) &&
      !english.units.has(quantity.unit!) &&
      !english.quantities.some((found) => isSameAmount(quantity, found)),
  );
const ones = wordSet('1 یک');

/** "Day 7" and "the first week" as «هفتهٔ هفتم» and «روز اول». */
function nameOtherPlace(english: Statement, persian: Statement): boolean {
  const same = (there: Quantity) => english.quantities.filter(({ value }) => value === there.value);
  return persian.quantities.some((there) => {
    const span = there.unit ? undefined : spanOf(persian, there);
    const spans = same(there).map((here) => spanOf(english, here));
    return !!span && spans.length > 0 && spans.every((here) => here && here !== span);
  });
}

/** "Week" of "6 weeks" and of "weeks 0, 2 and 6". */
function spanOf({ tokens, quantities }: Statement, { place, next, unit }: Quantity): UnitId | undefined {
  if (unit) return durations.has(unit) ? unit : undefined;
  let at = place - 1;
  while (tokens[at]?.kind === 'number' || /^[,،و]$|^and$/.test(tokens[at]?.text)) at--;
  const before = tokens[at]?.unit;
  // Neither «شصت دقیقهٔ نخست» nor «در شبانه‌روز ۱۰ تا ۱۲ ساعت».
  const isOther = quantities.some(
    (one) => !!one.unit && (one.next === at || (one.place === next + 1 && /^(?:to|تا|⩽|-)$/.test(tokens[next].text))),
  );
  return !isOther && durations.has(before) ? before : undefined;
}

/** Units that are taken for one another. */
const spans: readonly UnitId[] = ['millisecond', 'second', 'minute', 'hour', 'day', 'week', 'month', 'year', 'decade'];

/** "A few days" as «چند هفته»: as many more weeks are named here as days there. */
function nameOtherSpans(one: Statement, other: Statement): boolean {
  const [here, there] = [countSpans(one), countSpans(other)];
  const surplus = spans.map((_, place) => here[place] - there[place]);
  return surplus.some((more, place) => {
    const placeThere = surplus.findIndex((less) => !!less && less === -more);
    if (placeThere < 0 || placeThere > place) return false;
    const pair = [spans[placeThere], spans[place]];
    const ofPair = ({ quantities }: Statement) => quantities.filter(({ unit }) => !!unit && pair.includes(unit));
    const isSaidOtherwise = (span: Quantity) =>
      ofPair(other).some((spanThere) => span.unit !== spanThere.unit && isSameAmount(span, spanThere));
    // "The first 7 days" are «هفتهٔ نخست».
    const isWhole = ({ value, unit }: Quantity) =>
      pair.some((whole) => whole !== unit && areSame(amountOf(value, unit!), amountOf(1, whole)));
    return !ofPair(one).some(isSaidOtherwise) && ![...ofPair(one), ...ofPair(other)].some(isWhole);
  });
}

function countSpans({ tokens, rhythms }: Statement): number[] {
  const unitOf = ({ unit, text }: Token, place: number) => {
    // «ساعت ۸» is a time of day.
    if (text === 'ساعت' && tokens[place + 1]?.kind === 'number') return undefined;
    return unit ?? (periods.get(text)?.isRate ? periods.get(text)!.unit : undefined);
  };
  const found = spans.map(() => 0);
  tokens.forEach((token, place) => {
    // Flows, such as "per minute", are no rhythms.
    if (
      rhythms.some(
        (rhythm) => !rhythm.isLoose && (rhythm.quantity || rhythm.period >= 1) && rhythm.place <= place && place <= rhythm.end,
      )
    )
      return;
    const span = spans.indexOf(unitOf(token, place)!);
    if (span >= 0) found[span]++;
  });
  return found;
}

/** "At most 4 g" as «۴ گرم». How long something may last is said in too many ways. */
export function hasLostLimit(one: Statement, other: Statement): boolean {
  // «از ۱۱۰ کمتر و از ۱۶۰ بیشتر نیست» for "110 to 160".
  if (other.compares || other.limits.size || other.quantities.some(({ surelyShares }) => surelyShares)) return false;
  return one.quantities.some(
    ({ comparison, isDigits, isLoose, unit }) =>
      !isLoose &&
      (!comparison.isOptional || (!!comparison.isLimit && !comparison.isVague)) &&
      !comparison.mayTurn &&
      !durations.has(unit) &&
      (isDigits || !!unit),
  );
}
