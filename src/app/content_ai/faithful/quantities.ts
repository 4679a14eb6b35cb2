import { amountOf } from './amounts';
import { numberAt } from './numbers';
import { comparingWords, limitWords, meanings, noComparison, signsAfter, type Comparison } from './signs';
import { isDenied } from './denials';
import { tokensOf, type Token } from './tokens';
import { rhythmsOf, type Rhythm } from './rhythms';
import type { UnitId } from '../../toolkit/doses/units';
import { bodyUnits, durations, periods, volumes } from './unit-at';
import { wordSet } from './word-set';

export interface Quantity {
  value: number;
  unit?: UnitId;
  /** "5" of "5 to 10 mg": the unit of the next number is its own, too. */
  sharesUnit?: boolean;
  /** As "5" of "5 to 10 mg" surely does, and "5" of "5 and 10 mg" perhaps. */
  surelyShares?: boolean;
  /** It may have none: «در بزرگسالان ۰٫۵ و در کودکان ۱ میلی‌لیتر», but also «فشار زیر ۹۰، آلتپلاز ۱۰۰ میلی‌گرم». */
  isUnitUnsure?: boolean;
  /** One number beside another, as in "120/80". */
  isInPair?: boolean;
  comparison: Comparison;
  /** Whether the other language may do without it. */
  isLoose: boolean;
  /** Whether it belongs to a name, as in "B12" or "class III". */
  isCode?: boolean;
  isDigits?: boolean;
  isOrdinal?: boolean;
  /** In which volume, as laboratories count: "5.5 mEq/L", or minute, as in "30 mL/min". */
  levelIn?: UnitId;
  /** The volume or time of a concentration or an infusion, also behind "per kg": "2 micrograms/kg/min". */
  flowIn?: UnitId;
  /** For each kilogram or square metre of the patient. */
  isByWeight?: boolean;
  /** A quarter for "one" of "one in four". */
  share?: number;
  /** "Four" of it. */
  isWhole?: boolean;
  /** Where it begins among the tokens, and the place after its last word. */
  place: number;
  next: number;
  /** As one of a rhythm, how many times a day it means. */
  perDay?: number;
}

/** What a text says about amounts. */
export interface Statement {
  /** In plain spelling. */
  plain: string;
  isPersian: boolean;
  quantities: Quantity[];
  tokens: Token[];
  /** Units after "per", and how often: per kilogram, a day. */
  rates: Map<UnitId, number>;
  /** How often things are done. */
  rhythms: Rhythm[];
  /** All units that are named. */
  units: Set<UnitId>;
  /** Those among them that stand beside no number. */
  bareUnits: Set<UnitId>;
  /** -1 for a text with a maximum, 1 for one with a minimum. */
  limits: Set<-1 | 1>;
  /** Whether it compares anything, in whatever words. */
  compares: boolean;
}

const isYear = ({ value, unit }: Pick<Quantity, 'value' | 'unit'>) => !unit && value > 1900 && value < 2100 && value % 1 === 0;

const per = wordSet('/ per each every بر هر');
const strokes = wordSet('/ per بر');
const articles = wordSet('a an در');
const repeats = wordSet('once twice times بار مرتبه نوبت دفعه');
/** "Twice a day" counts times, not days. */
const repeated = wordSet('every each once twice thrice times هر');
const countsTimes = wordSet('once twice thrice');
const betweenNumberAndUnit = wordSet('- عدد');
/** "Half a tablet". */
const betweenPartAndUnit = wordSet('- a an of the از');
const besideNumbers = wordSet('- / , ، × x to or and versus vs over تا یا و الی به روی < > ≤ ≥ ± ≺ ≻ ≼ ≽ ⋖ ⋗ ⩽');
const rangeWords = wordSet('- to or تا الی یا ⩽');
const pairMarks = wordSet('/ ⋗ روی');
const aboutNumbers = wordSet('about approximately of حدود تقریبا از : (');
const negativeWords = wordSet('minus negative منفی منهای');
const beforeBodyUnit = wordSet('/ per a for each every بر در برای به ازای هر');
const joints = wordSet(', ، and و');
const pauses = wordSet('. ; ؛ ! ? ؟');
/** Between a limit and its number: "the maximum daily dose for adults is 4 g". */
const farthestLimit = 8;

/** Between amounts that share the unit of the last one. */
const farthestShared = 7;

interface Place {
  from: number;
  to: number;
}

export function statementOf(plain: string): Statement {
  const tokens = tokensOf(plain);
  const said: Statement = {
    plain,
    isPersian: /[آ-ی]/.test(plain),
    tokens,
    quantities: [],
    rates: new Map(),
    rhythms: [],
    units: new Set(),
    bareUnits: new Set(),
    limits: new Set(),
    compares: false,
  };
  const isNegated = tokens.some(({ kind }) => kind === 'sign') && isDenied(tokens);
  const places: Place[] = [];
  for (let place = 0; place < tokens.length; place++) {
    const token = tokens[place];
    if (token.kind === 'sign') takeSign(said, token, isNegated);
    else if (token.kind === 'word') takeWord(said, token);
    else if (token.unit) takeUnit(said, token.unit, isRate(tokens, place));
    if (token.kind === 'sign' || comparingWords.has(token.text)) said.compares = true;
    const number = numberAt(tokens, place);
    if (!number) continue;
    let next = number.next;
    const between = number.value < 1 ? betweenPartAndUnit : betweenNumberAndUnit;
    while (between.has(tokens[next]?.text) && tokens[next + 1]?.unit) next++;
    const isTimes = countsTimes.has(token.text);
    const unit = isTimes ? 'time' : tokens[next]?.unit;
    const value = isNegative(tokens, place) ? -number.value : number.value;
    const to = unit && !isTimes ? next + 1 : number.next;
    said.quantities.push({
      ...number,
      // "× 1 dose" is «تک‌دوز».
      isLoose: number.isLoose || (value === 1 && unit === 'time'),
      value,
      unit,
      // «بیشتر از ۲۰۱۰» compares what was then.
      comparison: isYear({ value, unit }) && value % 100 ? noComparison : comparisonBefore(tokens, place, isNegated),
      isByWeight: isByWeight(tokens, to),
      levelIn: levelIn(tokens, to),
      flowIn: flowIn(tokens, to),
      place,
    });
    if (unit) {
      said.units.add(unit);
      const isEach = number.isLoose && !isTimes && isRate(tokens, next);
      if (isEach || (durations.has(unit) && per.has(tokens[place - 1]?.text))) addRate(said, unit);
    }
    places.push({ from: place, to });
    place = to - 1;
  }
  shareUnits(said, places);
  takeShares(said);
  giveLeftOutUnits(said);
  addParts(said);
  said.rhythms = rhythmsOf(said);
  return said;
}

function takeSign(said: Statement, { text }: Token, isNegated: boolean): void {
  if (!signsAfter.has(text)) return;
  // Not the "a" of "3 tablets a day or more".
  const last = said.quantities.findLast(({ isLoose, unit, value }) => value !== 1 || (!isLoose && unit !== 'time'));
  if (last && !last.comparison.side) last.comparison = comparisonOf(text, isNegated);
}

function comparisonOf(sign: string, isNegated: boolean): Comparison {
  const meaning = meanings[sign];
  return meaning.mayTurn && !isNegated ? { ...meaning, mayTurn: false } : meaning;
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
  if (isRate) addRate(said, unit);
}

function addRate({ rates }: Statement, unit: UnitId): void {
  rates.set(unit, (rates.get(unit) ?? 0) + 1);
}

/** "5 mg a day", "/kg", «در روز» after an amount. */
function isRate(tokens: readonly Token[], place: number): boolean {
  const before = tokens[place - 1]?.text;
  // «در سال ۱۹۹۸», «در ساعت ۸ صبح».
  if (before === 'در' && tokens[place + 1]?.kind === 'number' && !repeats.has(tokens[place + 2]?.text)) return false;
  // "Every time" is no amount, and «در برابر» is "against".
  if (tokens[place].unit === 'time') return strokes.has(before);
  const amount = tokens[place - 2];
  // «بر ضربان قلب».
  if (before === 'بر' && !amount?.unit) return false;
  if (per.has(before)) return !isSaidAgain(tokens, place);
  if (!articles.has(before) || !amount) return false;
  return amount.kind === 'number' || repeats.has(amount.text) || (!!amount.unit && !durations.has(amount.unit));
}

/** "20 mL/kg for each kilogram above that": once by weight. */
function isSaidAgain(tokens: readonly Token[], place: number): boolean {
  const { unit } = tokens[place];
  if (!bodyUnits.has(unit)) return false;
  const before = tokens.slice(Math.max(0, place - 3), place);
  return before.some((token) => token.unit === unit) && !before.some(({ text }) => joints.has(text));
}

/** "/kg", "per m²", «به ازای هر کیلوگرم» after an amount. */
function isByWeight(tokens: readonly Token[], after: number): boolean {
  let at = after;
  while (beforeBodyUnit.has(tokens[at]?.text)) at++;
  return at > after && bodyUnits.has(tokens[at]?.unit);
}

function levelIn(tokens: readonly Token[], after: number): UnitId | undefined {
  const unit = tokens[after + 1]?.unit;
  if (!strokes.has(tokens[after]?.text) && tokens[after]?.text !== 'در') return undefined;
  return volumes.has(unit) || (unit === 'minute' && tokens[after - 1]?.unit === 'mL') ? unit : undefined;
}

function flowIn(tokens: readonly Token[], after: number): UnitId | undefined {
  let at = after;
  while (beforeBodyUnit.has(tokens[at]?.text)) at++;
  const unit = tokens[at]?.unit;
  if (at === after) return undefined;
  if (bodyUnits.has(unit)) return flowIn(tokens, at + 1);
  return volumes.has(unit) || unit === 'minute' || unit === 'hour' ? unit : undefined;
}

function comparisonBefore(tokens: readonly Token[], place: number, isNegated: boolean): Comparison {
  let at = place - 1;
  // «بیش از روزی ۴ گرم».
  if (tokens[at - 1]?.text === 'هر' && durations.has(tokens[at].unit)) at -= 2;
  while (at >= 0 && aboutNumbers.has(tokens[at].text)) at--;
  const sign = tokens[at];
  const found = sign?.kind === 'sign' && !signsAfter.has(sign.text) ? comparisonOf(sign.text, isNegated) : noComparison;
  // «حداقل تا ۷ روز», but not "the maximum dose over 60 years".
  if (found.side && (!found.isVague || found.side > 0)) return found;
  if (found !== noComparison) at--;
  let signed = true;
  for (let steps = 0; at >= 0 && steps < farthestLimit; at--, steps++) {
    const { kind, text } = tokens[at];
    if (kind === 'number' || pauses.has(text)) break;
    // But "at least every 4 hours" is «حداکثر هر ۴ ساعت».
    if (repeated.has(text)) signed = false;
    // "Not exceed a daily intake of 4 g".
    if (signed && /^[≼≽]$/.test(text)) return { ...meanings[text], isOptional: true };
    const side = limitWords.get(text);
    if (side) return { side, isOptional: true, isLimit: true };
  }
  return found;
}

function isNegative(tokens: readonly Token[], place: number): boolean {
  const [before, sign] = [tokens[place - 2], tokens[place - 1]];
  if (!sign) return false;
  if (negativeWords.has(sign.text)) return true;
  const after = tokens[place + 1];
  // «۲٫۵−»: written from right to left.
  const behind = tokens[place + 2];
  if (
    tokens[place].kind === 'number' &&
    after?.text === '-' &&
    after.isGlued &&
    !behind?.isGlued &&
    !/^[a-z\d⩽]/.test(behind?.text ?? '')
  )
    return true;
  const isDash = sign.text === '-' && tokens[place].isGlued && !sign.isGlued;
  return isDash && before?.kind !== 'number' && (!before?.unit || before.text === 'برابر');
}

function shareUnits(said: Statement, places: readonly Place[]): void {
  const { quantities, tokens } = said;
  for (let index = quantities.length - 2; index >= 0; index--) {
    const [one, next] = [quantities[index], quantities[index + 1]];
    const { to } = places[index];
    const { from } = places[index + 1];
    if (from === to || from - to > farthestShared) continue;
    const between = tokens.slice(to, from);
    if (!between.every(({ text }) => besideNumbers.has(text))) {
      if (!isListed(one, next, between)) continue;
      one.isUnitUnsure = true;
      if (next.isByWeight) for (const unit of said.rates.keys()) if (bodyUnits.has(unit)) addRate(said, unit);
    }
    // «در هفتهٔ ۲۸ و ظرف ۷۲ ساعت».
    if (durations.has(tokens[places[index].from - 1]?.unit)) continue;
    // "The second one over 8 hours", "a quarter below 50 mL/min".
    if (/[≺≻≼≽⋖]/.test(between[0].text) || (one.isLoose && between[0].text === '⋗')) continue;
    // "Over" is a stroke only in blood pressures.
    if (between[0].text === '⋗' && next.unit && next.unit !== 'mmHg') continue;
    if (pairMarks.has(between[0].text)) {
      one.isInPair = next.isInPair = true;
      // "≥140/90" is «۱۴۰/۹۰ یا بیشتر».
      if (!one.comparison.side) one.comparison = next.comparison;
      else if (!next.comparison.side) next.comparison = one.comparison;
    }
    // "Daily, no more than 1 g".
    if (one.unit || !next.unit || periods.has(tokens[one.place].text)) continue;
    one.unit = next.unit;
    one.isByWeight = next.isByWeight;
    one.levelIn = next.levelIn;
    one.flowIn = next.flowIn;
    one.sharesUnit = true;
    one.surelyShares = between.length === 1 && rangeWords.has(between[0].text);
  }
}

const beforeSpans = wordSet('for after by within than');

/** "For six weeks, in severe cases for twelve". */
function giveLeftOutUnits({ quantities, tokens }: Statement): void {
  for (const [index, quantity] of quantities.entries()) {
    const after = tokens[quantity.next];
    const isLast = !after || after.kind === 'mark' || after.text === 'and';
    if (quantity.unit || quantity.isOrdinal || quantity.isCode || !isLast || !beforeSpans.has(tokens[quantity.place - 1]?.text))
      continue;
    const span = quantities.slice(0, index).findLast(({ unit, isLoose }) => durations.has(unit) && !isLoose);
    quantity.unit = span?.unit;
    quantity.sharesUnit = quantity.surelyShares = !!span;
  }
}

/** «سه کیلو و دویست گرم», "3 years and 4 months". */
function addParts(said: Statement): void {
  const { quantities, tokens } = said;
  for (let index = quantities.length - 1; index > 0; index--) {
    const [one, part] = [quantities[index - 1], quantities[index]];
    if (
      !one.unit ||
      !part.unit ||
      part.isLoose ||
      !/^(?:and|و)$/.test(tokens[part.place - 1].text) ||
      part.place - one.next !== 2
    )
      continue;
    const [amount, more] = [amountOf(one.value, one.unit), amountOf(part.value, part.unit)];
    const whole = amountOf(1, one.unit).size;
    if (amount.kind !== more.kind || more.size >= whole || amountOf(1, part.unit).size >= whole) continue;
    one.value += more.size / whole;
    one.next = part.next;
    quantities.splice(index, 1);
  }
}

const beforeWhole = wordSet('in out of per every each the about roughly از در هر حدود');
/** Loose words that count all the same in a share. */
export const countingWords = wordSet('one 1 یک یکی شش نه سی');
/** Between both numbers of «یک نفر از هر ده نفر». */
const farthestPart = 2;

/** "One in ten", "six of the nine", «از هر صد نفر ... ده نفر»: the second number, or the first, says of how many. */
function takeShares({ quantities, tokens }: Statement): void {
  for (const [index, whole] of quantities.entries()) {
    if ((whole.unit && !whole.isUnitUnsure) || whole.value < 2 || whole.value % 1 || whole.isOrdinal || whole.isCode) continue;
    let start = whole.place;
    while (beforeWhole.has(tokens[start - 1]?.text)) start--;
    const words = tokens.slice(start, whole.place).map(({ text }) => text);
    if (!words.some((text) => /^(?:in|of|per|از|در)$/.test(text)) || (whole.value === 2 && words.includes('در'))) continue;
    const isPart = (one: Quantity | undefined): one is Quantity =>
      !!one &&
      (!one.unit || one.unit === 'time') &&
      !one.isOrdinal &&
      !one.isCode &&
      !one.share &&
      one.value < whole.value &&
      (!one.isLoose || countingWords.has(tokens[one.place].text));
    const before = quantities.findLast(({ place }) => place < start);
    const isBefore = isPart(before) && start - before.place - 1 <= farthestPart;
    const rest = quantities.slice(index + 1);
    const nextWhole = rest.findIndex(({ place }) => tokens[place - 1]?.text === 'هر');
    // «سه تا پنج نفر از هر ده نفر».
    const low = quantities.find(({ next }) => next + 1 === before?.place && rangeWords.has(tokens[next].text));
    const parts = isBefore
      ? [low, before].filter(isPart)
      : words.includes('هر')
        ? rest.slice(0, nextWhole < 0 ? undefined : nextWhole).filter(isPart)
        : [];
    for (const part of parts) {
      part.share = part.value / whole.value;
      part.isLoose = false;
      whole.isLoose = whole.isWhole = true;
      whole.unit = undefined;
    }
  }
}

/** «در بزرگسالان ۰٫۵ و در کودکان ۱ میلی‌لیتر»: a list may say its unit at its end. */
const isListed = (one: Quantity, next: Quantity, between: readonly Token[]) =>
  !!one.isDigits &&
  !one.isCode &&
  !one.unit &&
  !!next.isDigits &&
  !!next.unit &&
  next.unit !== 'time' &&
  /^[و،]$/.test(between[0].text) &&
  between.every(({ kind, text }) => kind === 'word' || text === '،');
