import { amountOf, areSame } from './amounts';
import type { Quantity, Statement } from './quantities';

const areSameAmounts = (one: Quantity, other: Quantity, times = 1) =>
  one.unit && other.unit
    ? areSame(amountOf(one.value, one.unit), amountOf(other.value * times, other.unit))
    : one.unit === other.unit && Math.abs(one.value - other.value * times) < 1e-4 * one.value;

/** "Half", «دو برابر», of what was named before. */
const isRatio = ({ value, unit, next }: Quantity, { tokens }: Statement) =>
  (value < 1 && !unit) || (unit === 'time' && /^(?:fold|برابر)$/.test(tokens[next]?.text));

/** «نصف این مقدار» beside 400 mg is 200 mg; and "half" stands where both amounts are named. */
function isRelated(quantity: Quantity, of: Statement, { quantities, ...rest }: Statement): boolean {
  const ratios = quantities.filter((ratio) => isRatio(ratio, { quantities, ...rest }));
  if (
    ratios.some((ratio) =>
      quantities.some((base) => base !== ratio && !base.isCode && areSameAmounts(quantity, base, ratio.value)),
    )
  )
    return true;
  return (
    isRatio(quantity, of) &&
    quantities.some((part) => part.unit && quantities.some((base) => areSameAmounts(part, base, quantity.value)))
  );
}

/** "The first 7 days" are «هفتهٔ اول». */
const isBare = ({ value, unit }: Quantity, { bareUnits, tokens }: Statement) =>
  !!unit &&
  [...bareUnits].some((bare) => areSame(amountOf(value, unit), amountOf(1, bare))) &&
  tokens.some(
    (token) => token.unit && !/(?:s|ها|های)$/.test(token.text) && areSame(amountOf(value, unit), amountOf(1, token.unit)),
  );

/** "Days 0, 7 and 21" with «سه نوبت» before them. */
const countsList = ({ value, unit, isDigits, perDay, comparison }: Quantity, { isPersian, quantities }: Statement) =>
  !isPersian &&
  !isDigits &&
  !perDay &&
  !comparison.side &&
  unit === 'time' &&
  value > 1 &&
  value <= 6 &&
  quantities.some(
    (first) =>
      (first.unit || first.isDigits) &&
      quantities.filter((one) => one.unit === first.unit && one.isDigits === first.isDigits).length === value,
  );

const beginnings = /(?<!\p{L})(?:شروع|آغاز|ابتدا|بدو|ورود|تولد|نداشت|ندارد|نگرفت|نیاورد|صفر)/u;
const wholes = /(?<!\p{L})(?:خالص|کامل|همه|تمام|کل)(?!\p{L})/u;
const few = /(?<!\p{L})(?:couple|few|several|چند|چندین)(?!\p{L})/u;
/** "Week 0" is «شروع», "100%" «خالص», and "a couple of hours" «دو سه ساعت». */
const isSaidInWords = ({ value, unit, isDigits }: Quantity, { plain }: Statement) =>
  (!isDigits && value <= 4 && few.test(plain)) ||
  (value === 0 && beginnings.test(plain)) ||
  (value === 100 && unit === 'percent' && wholes.test(plain));

/** Whether a text says an amount of the other one without its number. */
export const impliesAmount = (text: Statement, quantity: Quantity, of: Statement) =>
  isBare(quantity, text) || isSaidInWords(quantity, text) || countsList(quantity, text) || isRelated(quantity, of, text);
