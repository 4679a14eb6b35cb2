import type { UnitId } from '../../toolkit/doses/units';
import { isSameAmount } from './other-numbers';
import type { Quantity, Statement } from './quantities';
import type { Token } from './tokens';
import { bodyUnits, durations, measures, periods, portions, volumes } from './unit-at';

/** "Per litre" as «در دسی‌لیتر»; "per kilogram" must not be missing either. */
export function haveOtherRates(one: Statement, other: Statement): boolean {
  const lostIn = (here: Statement, there: Statement) =>
    [...here.rates].filter(([unit, count]) => !durations.has(unit) && count > (there.rates.get(unit) ?? 0)).map(([unit]) => unit);
  const [here, there] = [lostIn(one, other), lostIn(other, one)];
  if (here.some((unit) => bodyUnits.has(unit) && !isSaidOnce(other, one.rates.get(unit)!))) return true;
  const isLostFrom =
    ({ units }: Statement) =>
    (unit: UnitId) =>
      !volumes.has(unit) && !units.has(unit);
  return (
    (here.length > 0 && there.length > 0 && !haveSameLevel(one, other)) ||
    here.some(isLostFrom(other)) ||
    there.some(isLostFrom(one))
  );
}

/** "70 g/L" is «۷ گرم در دسی‌لیتر». */
const haveSameLevel = (one: Statement, other: Statement) =>
  one.quantities.some(
    (level) =>
      level.levelIn &&
      other.quantities.some((found) => found.levelIn && found.levelIn !== level.levelIn && isSameAmount(level, found)),
  );

/** «۲ میلی‌مول سدیم و ۱ میلی‌مول پتاسیم به ازای هر کیلوگرم»: a plain list may say it once, or all that follows «برای هر کیلو». */
function isSaidOnce({ quantities, tokens }: Statement, count: number): boolean {
  const end = tokens.findLastIndex(({ unit }, place) => bodyUnits.has(unit) && /^(?:هر|بر)$/.test(tokens[place - 1]?.text));
  const amounts = quantities.filter(({ unit }) => measures.has(unit) && !bodyUnits.has(unit));
  if (count > 1 && end > 0 && amounts.length >= count && amounts.every(({ place }) => place > end)) return true;
  const listed = quantities.filter(({ unit, place }) => measures.has(unit) && place < end).slice(-count);
  const isPlain = ({ text, unit }: Token) => !durations.has(unit) && !/^(?:بار|یا|سپس|پس|بعد|[؛;])$/.test(text);
  return count > 1 && listed.length === count && tokens.slice(listed[0].place, end).every(isPlain);
}

/** "Dose in mg" as «دوز به گرم», "one week" as «یک روز». */
export function haveOtherMeasures(one: Statement, other: Statement): boolean {
  const measuresOnlyIn = (here: Statement, there: Statement) =>
    [...here.bareUnits, ...here.rates.keys()].some((unit) => measures.has(unit) && !there.units.has(unit));
  if (!haveSameLevel(one, other) && measuresOnlyIn(one, other) && measuresOnlyIn(other, one)) return true;
  if (nameOtherSpans(one, other)) return true;
  return [durations, portions].some((kind) => {
    const onlyIn = ({ quantities }: Statement, { units }: Statement) =>
      quantities.filter(({ unit, perDay }) => unit && !perDay && kind.has(unit) && !units.has(unit));
    const there = onlyIn(other, one);
    return (
      there.length > 0 && onlyIn(one, other).some((amount) => !there.some((amountThere) => isSameAmount(amount, amountThere)))
    );
  });
}

/** Units that are taken for one another. */
const spans: readonly UnitId[] = ['second', 'minute', 'hour', 'day', 'week', 'month', 'year'];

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
    return !ofPair(one).some(isSaidOtherwise);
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
    if (rhythms.some((rhythm) => !rhythm.isLoose && rhythm.place <= place && place <= rhythm.end)) return;
    const span = spans.indexOf(unitOf(token, place)!);
    if (span >= 0) found[span]++;
  });
  return found;
}

/** "At most 4 g" as «۴ گرم». How long something may last is said in too many ways. */
export function hasLostLimit(one: Statement, other: Statement): boolean {
  if (other.compares || other.limits.size) return false;
  return one.quantities.some(
    ({ comparison, isDigits, isLoose, unit }) =>
      !isLoose &&
      (!comparison.isOptional || (!!comparison.isLimit && !comparison.isVague)) &&
      !comparison.mayTurn &&
      !durations.has(unit) &&
      (isDigits || !!unit),
  );
}
