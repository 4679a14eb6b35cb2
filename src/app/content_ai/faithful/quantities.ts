import { numberAt } from './numbers';
import { standingsOf, type Standing } from './order';
import { limitWords, meanings, negation, signsAfter, turnedRound } from './signs';
import { tokensOf, type Token } from './tokens';
import type { UnitId } from '../../toolkit/doses/units';
import { bodyUnits, durations, periods } from './unit-at';
import { wordSet } from './word-set';

export interface Quantity {
  value: number;
  unit?: UnitId;
  /** "5" of "5 to 10 mg": the unit of the next number is its own, too. */
  sharesUnit?: boolean;
  /** One number beside another, as in "120/80". */
  isInPair?: boolean;
  /** The comparisons that it may stand in. A blank: none. */
  signs: string;
  /** Whether the other language may do without it. */
  isLoose: boolean;
  /** Whether digits belong to a name, as in "B12". */
  isCode?: boolean;
  /** For each kilogram or square metre of the patient. */
  isByWeight?: boolean;
  stands: Standing;
}

/** What a text says about amounts. */
export interface Statement {
  quantities: Quantity[];
  /** Units after "per": per kilogram, a day. */
  rates: Set<UnitId>;
  /** All units that are named. */
  units: Set<UnitId>;
  /** Those among them that stand beside no number. */
  bareUnits: Set<UnitId>;
  /** "≤" for a text with a maximum, "≥" for one with a minimum. */
  limits: Set<string>;
  /** All comparisons, wherever they stand. */
  signs: string;
}

const per = wordSet('/ per each every بر هر');
const strokes = wordSet('/ per بر');
const articles = wordSet('a an در');
const repeats = wordSet('once twice times بار مرتبه نوبت دفعه');
/** "Twice a day" counts times, not days. */
const countsTimes = wordSet('once twice thrice');
const betweenNumberAndUnit = wordSet('- عدد');
/** "Half a tablet". */
const betweenPartAndUnit = wordSet('- a an of the از');
const besideNumbers = wordSet('- / , ، × x to or and versus vs over تا یا و الی به روی < > ≤ ≥ ± ≺ ≻ ⋖ ⋗ ⩽ ⩾');
const pairMarks = wordSet('/ ⋗ روی');
const aboutNumbers = wordSet('about approximately of حدود تقریبا از : (');
const negativeWords = wordSet('minus negative منفی منهای');
const beforeBodyUnit = wordSet('/ per a for each every بر در برای به ازای هر');
const pauses = wordSet('. ; ؛ ! ? ؟');
/** Between a limit and its number: "the maximum daily dose for adults is 4 g". */
const farthestLimit = 8;

interface Place {
  from: number;
  to: number;
}

export function statementOf(plain: string): Statement {
  const tokens = tokensOf(plain);
  const said: Statement = {
    quantities: [],
    rates: new Set(),
    units: new Set(),
    bareUnits: new Set(),
    limits: new Set(),
    signs: '',
  };
  const isNegated = tokens.some(({ kind }) => kind === 'sign') && negation.test(plain);
  const places: Place[] = [];
  const standings = standingsOf(tokens);
  for (let place = 0; place < tokens.length; place++) {
    const token = tokens[place];
    if (token.kind === 'sign') takeSign(said, token, isNegated);
    else if (token.kind === 'word') takeWord(said, token);
    else if (token.unit) takeUnit(said, token.unit, isRate(tokens, place));
    const number = numberAt(tokens, place);
    if (!number) continue;
    let next = number.next;
    const between = number.value < 1 ? betweenPartAndUnit : betweenNumberAndUnit;
    while (between.has(tokens[next]?.text) && tokens[next + 1]?.unit) next++;
    const isTimes = countsTimes.has(token.text);
    const unit = isTimes ? 'time' : tokens[next]?.unit;
    const value = isNegative(tokens, place) ? -number.value : number.value;
    const { isLoose, isCode } = number;
    const signs = signsBefore(tokens, place, isNegated);
    const to = unit && !isTimes ? next + 1 : number.next;
    said.quantities.push({ value, unit, isLoose, isCode, signs, isByWeight: isByWeight(tokens, to), stands: standings[place] });
    if (unit) {
      said.units.add(unit);
      if (durations.has(unit) && per.has(tokens[place - 1]?.text)) said.rates.add(unit);
    }
    places.push({ from: place, to });
    place = to - 1;
  }
  shareUnits(said.quantities, places, tokens);
  return said;
}

function takeSign(said: Statement, { text }: Token, isNegated: boolean): void {
  said.signs += (isNegated && turnedRound[text]) || meanings[text];
  if (!signsAfter.has(text)) return;
  // Not the "a" of "3 tablets a day or more".
  const last = said.quantities.findLast(({ isLoose, unit, value }) => value !== 1 || (!isLoose && unit !== 'time'));
  if (last?.signs === ' ') last.signs = meanings[text];
}

function takeWord(said: Statement, { text }: Token): void {
  const limit = limitWords.get(text);
  if (limit) said.limits.add(limit);
  const period = periods.get(text);
  if (period) takeUnit(said, period.unit, period.isRate);
}

function takeUnit(said: Statement, unit: UnitId, isRate: boolean): void {
  said.units.add(unit);
  said.bareUnits.add(unit);
  if (isRate) said.rates.add(unit);
}

/** "5 mg a day", "/kg", «در روز» after an amount. */
function isRate(tokens: readonly Token[], place: number): boolean {
  const before = tokens[place - 1]?.text;
  // "Every time" is no amount, and «در برابر» is "against".
  if (tokens[place].unit === 'time') return strokes.has(before);
  if (per.has(before)) return true;
  const amount = tokens[place - 2];
  return articles.has(before) && !!amount && (amount.kind === 'number' || !!amount.unit || repeats.has(amount.text));
}

/** "/kg", "per m²", «به ازای هر کیلوگرم» after an amount. */
function isByWeight(tokens: readonly Token[], after: number): boolean {
  let at = after;
  while (beforeBodyUnit.has(tokens[at]?.text)) at++;
  return at > after && bodyUnits.has(tokens[at]?.unit);
}

function signsBefore(tokens: readonly Token[], place: number, isNegated: boolean): string {
  let at = place - 1;
  while (at >= 0 && aboutNumbers.has(tokens[at].text)) at--;
  const sign = tokens[at];
  if (sign?.kind === 'sign' && !signsAfter.has(sign.text)) {
    return (isNegated && turnedRound[sign.text]) || meanings[sign.text];
  }
  for (let steps = 0; at >= 0 && steps < farthestLimit; at--, steps++) {
    const { kind, text } = tokens[at];
    if (kind === 'number' || pauses.has(text)) break;
    if (limitWords.has(text)) return `${limitWords.get(text)} `;
  }
  return ' ';
}

function isNegative(tokens: readonly Token[], place: number): boolean {
  const [before, sign] = [tokens[place - 2], tokens[place - 1]];
  if (!sign) return false;
  if (negativeWords.has(sign.text)) return true;
  const isDash = sign.text === '-' && tokens[place].isGlued && !sign.isGlued;
  return isDash && before?.kind !== 'number' && !before?.unit;
}

function shareUnits(quantities: readonly Quantity[], places: readonly Place[], tokens: readonly Token[]): void {
  for (let index = quantities.length - 2; index >= 0; index--) {
    const [one, next] = [quantities[index], quantities[index + 1]];
    const { to } = places[index];
    const { from } = places[index + 1];
    if (from === to || from - to > 3) continue;
    const between = tokens.slice(to, from);
    if (!between.every(({ text }) => besideNumbers.has(text))) continue;
    if (pairMarks.has(between[0].text)) one.isInPair = next.isInPair = true;
    if (one.unit || !next.unit) continue;
    one.unit = next.unit;
    one.isByWeight = next.isByWeight;
    one.sharesUnit = true;
  }
}
