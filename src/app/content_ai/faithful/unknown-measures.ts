import type { Pieces } from '../../core/ui/in-pieces';
import type { UnitId } from '../../toolkit/doses/units';
import { amountOf, areSame, type Amount } from './amounts';
import { statementOf, type Quantity, type Statement } from './quantities';
import { withPoints } from './stand-in';
import { plainSpelling } from './tokens';
import { bodyUnits, oftenUnsaid } from './unit-at';

const hour = 3600;

interface KnownAmount extends Amount {
  isByWeight: boolean;
  /** Something in its line is. */
  isNearWeight: boolean;
}

/** "Per kilogram", wherever it stands in a line. */
const isByWeightIn = ({ rates }: Statement) => [...bodyUnits].some((unit) => rates.has(unit!));

/** What an article says about amounts, anywhere in it. */
class KnownMeasures {
  private readonly amounts = new Map<string, KnownAmount>();
  private readonly bareNumbers = new Set<number>();
  private readonly allNumbers = new Set<number>();
  /** The heads of tables name the units of the numbers below them. */
  private readonly headUnits = new Set<UnitId>();
  private readonly numbersBelowHeads = new Set<number>();
  private readonly written = new Set<string>();

  readonly isWritten = (number: string) => this.written.has(number);

  add(line: string): void {
    const plain = plainSpelling(line);
    for (const number of plain.match(/\d[\d./]*/g) ?? []) this.written.add(number);
    const said = statementOf(plain);
    const heads = [...said.bareUnits].filter((unit) => !said.rates.has(unit));
    for (const unit of heads) this.headUnits.add(unit);
    const isNearWeight = isByWeightIn(said);
    for (const { value, unit, isByWeight = false } of said.quantities) {
      this.allNumbers.add(value);
      if (unit) {
        const key = [value, unit, isByWeight, isNearWeight].join();
        if (!this.amounts.has(key)) this.amounts.set(key, { ...amountOf(value, unit), isByWeight, isNearWeight });
      } else {
        this.bareNumbers.add(value);
        if (heads.length || line.includes(' | ')) this.numbersBelowHeads.add(value);
      }
    }
  }

  holds({ value, unit, isByWeight, isUnitUnsure }: Quantity, line: Statement): boolean {
    if (!unit || isUnitUnsure) return this.allNumbers.has(value);
    const amount = amountOf(value, unit);
    const isSame = (known: KnownAmount) =>
      areSame(amount, known) && (isByWeight ? known.isNearWeight : !known.isByWeight || isByWeightIn(line));
    return (
      [...this.amounts.values()].some(isSame) ||
      (oftenUnsaid.has(unit) && this.bareNumbers.has(value)) ||
      this.isBelowHead(amount) ||
      this.isSaidOtherwise(value, unit)
    );
  }

  private isBelowHead(amount: Amount): boolean {
    const heads = [...this.headUnits].filter((unit) => amountOf(1, unit).kind === amount.kind);
    return heads.some((unit) => [...this.numbersBelowHeads].some((number) => areSame(amount, amountOf(number, unit))));
  }

  /** "Three times a day" is every 8 hours, and half of them are 50%. */
  private isSaidOtherwise(value: number, unit: UnitId): boolean {
    const known = (amount: Amount) => [...this.amounts.values()].some((one) => areSame(amount, one));
    if (unit === 'time') return known({ unit: 'hour', kind: amountOf(1, 'hour').kind, size: (24 / value) * hour });
    if (unit === 'hour') return known(amountOf(24 / value, 'time'));
    return unit === 'percent' && [...this.bareNumbers].some((part) => Math.abs(100 * part - value) < 1);
  }
}

/** "Below 30" and "over 45", but neither "up to 45" nor «۲۰ تا ۴۵». */
const isLimit = ({ comparison: { side, isOptional, isVague, isLimit: isMost } }: Quantity) =>
  !isOptional || (!!side && !isMost && (side > 0 || !isVague));

/** What may be wrong about an amount: not the number of a list's entries, nor digits that belong to a name. */
function isMeasure(quantity: Quantity): boolean {
  const { value, unit, isLoose, isCode } = quantity;
  if (isLoose || isCode) return false;
  return unit ? unit !== 'time' || value !== 1 : isLimit(quantity);
}

/**
 * The doses, limits and other measures of a text about an article that the article nowhere holds, as the text writes
 * them. Whoever wrote it may have left amounts out, put them in other words or other units, but never made them up.
 */
export function* unknownMeasures(text: string, article: string): Pieces<string[]> {
  const known = new KnownMeasures();
  for (const line of article.split('\n')) {
    known.add(line);
    yield;
  }
  const read = (words: string) => statementOf(withPoints(plainSpelling(words), known.isWritten));
  const unknown = new Set<string>();
  for (const line of text.split('\n')) {
    const said = read(line);
    for (const quantity of said.quantities) {
      if (!isMeasure(quantity) || known.holds(quantity, said)) continue;
      const words = wordsOf(quantity, line, read);
      // "More than two drugs" is no limit.
      if (quantity.unit || /\p{Nd}/u.test(words)) unknown.add(words);
    }
    yield;
  }
  return [...unknown];
}

/** The fewest words of a line that say an amount. */
function wordsOf({ value, unit }: Quantity, line: string, read: (words: string) => Statement): string {
  const words = line.trim().split(/\s+/);
  const isIt = (one: Quantity) => one.value === value && one.unit === unit && (!!unit || isLimit(one));
  for (let length = 1; length < words.length; length++) {
    for (let start = 0; start + length <= words.length; start++) {
      const some = words.slice(start, start + length).join(' ');
      if (read(some).quantities.some(isIt)) return some.replace(/^[^\p{L}\p{N}<>≤≥±-]+|[^\p{L}\p{N}%°]+$/gu, '');
    }
  }
  return line.trim();
}
