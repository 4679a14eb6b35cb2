import type { UnitId } from '../../toolkit/doses/units';
import { haveChangedPlaces } from './order';
import { statementOf, type Quantity, type Statement } from './quantities';
import { plainSpelling } from './tokens';
import { measures, oftenUnsaid } from './unit-at';

/**
 * Whether a Persian text says the same about amounts as the English one that it stands for: no number, unit, sign,
 * limit or frequency changed, dropped, added or moved, in whichever digits and words.
 */
export function isFaithful(english: string, persian: string): boolean {
  const source = plainSpelling(english);
  const answer = withPointsOf(source, plainSpelling(persian));
  if (source === answer) return true;
  const [one, other] = [statementOf(source), statementOf(answer)];
  for (const quantity of other.quantities) if (quantity.isCode) quantity.isLoose = false;
  return standsIn(one, other) && standsIn(other, one) && !haveOtherMeasures(one, other) && !haveChangedPlaces(one, other);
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

const keyOf = (value: number) => Number(value.toPrecision(5));

/** Whether all that one text says firmly stands in the other. */
function standsIn(one: Statement, other: Statement): boolean {
  for (const unit of one.rates) if (!other.units.has(unit)) return false;
  if (one.quantities.length) {
    for (const limit of one.limits) if (!hasLimit(other, limit)) return false;
  }
  const left = new Map<number, Quantity[]>();
  for (const quantity of other.quantities) {
    const key = keyOf(quantity.value);
    const same = left.get(key);
    if (same) same.push(quantity);
    else left.set(key, [quantity]);
  }
  // Whatever has its exact match takes it first.
  const firm = one.quantities.filter(({ isLoose }) => !isLoose);
  const rest = firm.filter((quantity) => !take(quantity, left, isSame));
  return rest.every((quantity) => take(quantity, left, (wanted, found) => fits(wanted, found, one, other)));
}

function hasLimit({ limits, signs }: Statement, limit: string): boolean {
  return limits.has(limit) || (limit === '≤' ? /[≤<]/ : /[≥>]/).test(signs);
}

function take(
  quantity: Quantity,
  left: Map<number, Quantity[]>,
  isMatch: (wanted: Quantity, found: Quantity) => boolean,
): boolean {
  const candidates = left.get(keyOf(quantity.value)) ?? [];
  const place = candidates.findIndex((candidate) => isMatch(quantity, candidate));
  if (place < 0) return false;
  // One "every" may be said twice: «هر ۸ ساعت یک بار».
  if (!(candidates[place].isLoose && quantity.value === 1)) candidates.splice(place, 1);
  return true;
}

const isSame = (one: Quantity, other: Quantity) =>
  !other.isLoose && one.unit === other.unit && one.signs === other.signs && !one.sharesUnit === !other.sharesUnit;

function fits(one: Quantity, other: Quantity, ofOne: Statement, ofOther: Statement): boolean {
  if (![...one.signs].some((sign) => other.signs.includes(sign))) return false;
  if (one.unit === other.unit) return true;
  if (one.unit && other.unit) return false;
  const [said, unsaid] = one.unit ? [one, ofOther] : [other, ofOne];
  const unit = said.unit!;
  return !!said.sharesUnit || oftenUnsaid.has(unit) || unsaid.bareUnits.has(unit) || (unit === 'mmHg' && !!said.isInPair);
}

/** "Dose in mg" as «دوز به گرم». */
function haveOtherMeasures(one: Statement, other: Statement): boolean {
  const isMissingIn =
    ({ units }: Statement) =>
    (unit: UnitId) =>
      measures.has(unit) && !units.has(unit);
  return [...one.units].some(isMissingIn(other)) && [...other.units].some(isMissingIn(one));
}
