import type { UnitId } from '../../toolkit/doses/units';
import type { Quantity, Statement } from './quantities';
import type { Token } from './tokens';
import { periods } from './unit-at';
import { wordSet } from './word-set';

/** How often something is done: "twice daily" and "every 12 hours" are one rhythm. */
export interface Rhythm {
  place: number;
  perDay: number;
  quantity?: Quantity;
}

const daysIn: Partial<Record<UnitId, number>> = { hour: 1 / 24, day: 1, week: 7, month: 30, year: 365 };
/** "Twofold", «دو برابر», "three times the upper limit". */
const isFold = (tokens: readonly Token[], place: number) =>
  /^(?:fold|برابر)$/.test(tokens[place + 1]?.text ?? '') || /^(?:the|as|more|that|این)$/.test(tokens[place + 2]?.text ?? '');
const ends = wordSet(', ; . ، ؛ then and سپس و');
/** Words of one rhythm: "three times a week". */
const farthestTogether = 4;

/** The unit of "a week", «هر هفته» or "weekly". */
function periodAt(tokens: readonly Token[], place: number): UnitId | undefined {
  const { text, unit } = tokens[place];
  const period = periods.get(text);
  if (period) return period.isRate ? period.unit : undefined;
  // "Within a week".
  if (tokens[place - 2]?.kind === 'sign') return undefined;
  // «در ساعت ثابت», «در ساعات بیداری»: a time of day.
  if (text === 'ساعات' || (text === 'ساعت' && fixed.has(tokens[place + 1]?.text))) return undefined;
  return perWords.has(tokens[place - 1]?.text) && !text.endsWith('ها') && !text.endsWith('های') ? unit : undefined;
}
const perWords = wordSet('a an per / each every در هر');
const fixed = wordSet('ثابت ثابتی معین معینی مشخص مشخصی خاصی یکسان یکسانی مقرر خواب');

export function rhythmsOf({ tokens, quantities }: Statement): Rhythm[] {
  const found: Rhythm[] = [];
  const isNear = (one: { place: number }, place: number) =>
    Math.abs(one.place - place) <= farthestTogether &&
    !tokens.slice(Math.min(one.place, place), Math.max(one.place, place)).some(({ text }) => ends.has(text));
  for (const { place, value, unit } of quantities) {
    const days = unit && /^(?:every|هر)$/.test(tokens[place - 1]?.text) ? daysIn[unit] : undefined;
    if (days && value * days !== 1) found.push({ place, perDay: 1 / (value * days) });
  }
  for (const quantity of quantities) {
    const { place, value, unit, isOrdinal } = quantity;
    if (unit !== 'time' || value < 1 || isOrdinal || isFold(tokens, place)) continue;
    // «هر دو دوز» are both.
    if (tokens[place].text === 'دو' && tokens[place - 1]?.text === 'هر') continue;
    // Neither "a single dose" nor "the daily dose" counts.
    if (quantity.isLoose && !/^(?:once|one|یک|1)$/.test(tokens[place].text)) continue;
    // "Once every 3 weeks".
    if (value === 1 && found.some((one) => isNear(one, place))) continue;
    const [period] = [1, 2, 3, 4, -1, -2, -3].flatMap((step) => (tokens[place + step] && periodAt(tokens, place + step)) ?? []);
    found.push({ place, perDay: value / ((period && daysIn[period]) || 1), quantity });
  }
  for (const [place, { text, unit }] of tokens.entries()) {
    const period = periods.get(text);
    const each = /^(?:every|each|هر)$/.test(tokens[place - 1]?.text) ? unit : undefined;
    const days = period?.isRate ? daysIn[period.unit] : each && daysIn[each];
    if (days && !found.some((one) => isNear(one, place))) found.push({ place, perDay: 1 / days });
  }
  return found;
}

/** Whether each text has a rhythm that the other one has not, such as once for twice daily. */
export function haveOtherRhythms(one: Statement, other: Statement): boolean {
  const keys = [one, other].map((said) => rhythmsOf(said).map(({ perDay }) => perDay.toPrecision(2)));
  const [here, there] = keys;
  for (const key of here.slice()) {
    if (!there.includes(key)) continue;
    here.splice(here.indexOf(key), 1);
    there.splice(there.indexOf(key), 1);
  }
  return here.length > 0 && there.length > 0;
}
