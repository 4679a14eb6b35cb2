import type { UnitId } from '../../toolkit/doses/units';
import { haveSameRhythm, isSameAmount } from './other-numbers';
import type { Statement } from './quantities';
import { durations, measures, portions } from './unit-at';

/** "A week" as «در روز»; "per kilogram" must not be missing either. */
export function haveOtherRates(one: Statement, other: Statement): boolean {
  const lostIn = (here: Statement, there: Statement) =>
    [...here.rates].filter(([unit, count]) => count > (there.rates.get(unit) ?? 0)).map(([unit]) => unit);
  const [here, there] = [lostIn(one, other), lostIn(other, one)];
  if (here.length && there.length) return !isWithinDay([...here, ...there]) || !shareRhythm(one, other);
  return here.some((unit) => !other.units.has(unit)) || there.some((unit) => !one.units.has(unit));
}

const isWithinDay = (units: readonly UnitId[]) => units.every((unit) => unit === 'day' || unit === 'hour');

const shareRhythm = (one: Statement, other: Statement) =>
  one.quantities.some((first) => other.quantities.some((second) => haveSameRhythm(first, second)));

/** "Dose in mg" as «دوز به گرم», "one week" as «یک روز». */
export function haveOtherMeasures(one: Statement, other: Statement): boolean {
  const measuresOnlyIn = (here: Statement, there: Statement) =>
    [...here.bareUnits].some((unit) => measures.has(unit) && !there.units.has(unit));
  if (measuresOnlyIn(one, other) && measuresOnlyIn(other, one)) return true;
  return (shareRhythm(one, other) ? [portions] : [durations, portions]).some((kind) => {
    const onlyIn = ({ quantities }: Statement, { units }: Statement) =>
      quantities.filter(({ unit }) => unit && kind.has(unit) && !units.has(unit));
    const there = onlyIn(other, one);
    return (
      there.length > 0 && onlyIn(one, other).some((amount) => !there.some((amountThere) => isSameAmount(amount, amountThere)))
    );
  });
}

/** "At most 4 g" as «۴ گرم». */
export function hasLostLimit(one: Statement, other: Statement): boolean {
  if (other.compares || other.limits.size) return false;
  return (
    (one.limits.size > 0 && one.quantities.length > 0) ||
    one.quantities.some(({ comparison, isDigits, unit }) => !comparison.isOptional && (isDigits || unit))
  );
}
