import type { UnitId } from '../../toolkit/doses/units';
import type { Quantity, Statement } from './quantities';
import { canMeanTheSame } from './signs';
import type { Token } from './tokens';
import { measures } from './unit-at';

/** How often something is done: "twice daily" and "every 12 hours" are one rhythm. */
export interface Rhythm {
  /** Its first and its last word. */
  place: number;
  end: number;
  perDay: number;
  /** What else it may mean: "four a day" are four tablets, or four times. */
  orPerDay?: number;
  /** Said of something else as often, such as «شبانه» and "six hours apart": it agrees with a rhythm, but never contradicts one. */
  isLoose?: boolean;
  quantity?: Quantity;
  /** "Every 8 hours", which "for 8 hours" and "after 8 hours" are not. */
  isInterval?: boolean;
  /** "Several times a day". */
  isMany?: boolean;
  /** The days of the period that it names. */
  period: number;
}

const hour = 1 / 24;
const daysIn: Partial<Record<UnitId, number>> = {
  second: hour / 3600,
  minute: hour / 60,
  hour,
  day: 1,
  week: 7,
  month: 30,
  year: 365,
};

/**
 * What words do in a rhythm, as one letter, and how many days they mean. Other words get theirs below: "n" is a number, "N" one,
 * "h" less than one, "t" times, "m" a measure, "s" a comparison, and "H", "D" and "L" are less than a day, a day, and longer.
 */
const letters: readonly [letter: string, words: string, days?: number][] = [
  ['e', 'every each هر'],
  ['/', '/ per'],
  ['a', 'a an'],
  ['i', 'in در'],
  ['g', 'to or تا الی یا - ⩽'],
  ['b', 'به'],
  ['c', 'and و'],
  [',', ', ; . : | ، ؛ then سپس'],
  // Neither a period nor a count goes on behind these.
  ['k', 'for within after before until than last past following preceding مدت پس بعد قبل پیش گذشته بعدی آینده طی'],
  ['k', 'total تعداد مجموع مجموعا جمعا'],
  ['x', 'ثابت ثابتی معین معینی مشخص مشخصی خاصی یکسان یکسانی مقرر خواب'],
  // No number here.
  ['.', 'either both double dual pair couple triple'],
  ['f', 'apart interval intervals فاصله فواصل'],
  ['v', 'several many multiple repeated repeatedly frequently چند چندین متعدد'],
  ['V', 'بارها مکرر'],
  ['r', 'hourly', hour],
  ['R', 'daily nightly روزانه یومیه هرروزه هرشبه شبی', 1],
  ['r', 'weekly هفتگی', 7],
  ['r', 'monthly ماهانه ماهیانه', 30],
  ['r', 'quarterly', 91],
  ['r', 'yearly annually annual سالانه سالیانه', 365],
  // These may say something else: «روزی» is also "one day".
  ['l', 'ساعتی', hour],
  ['l', 'شبانه روزی', 1],
  ['l', 'فصلی', 91],
  ['M', 'meal food غذا غذایی', 1 / 3],
  ['d', 'morning mornings evening evenings night nights bedtime noon afternoon صبح شب عصر ظهر بامداد', 1],
  ['d', 'weekday weekdays', 1],
  ['p', 'ها های'],
  ['D', 'شبانروز', 1],
  ['L', 'quarter فصل', 91],
  ['L', 'spring summer autumn winter بهار تابستان پاییز زمستان', 365],
];
const words = new Map<string | undefined, [letter: string, days?: number]>(
  letters.flatMap(([letter, list, days]) => list.split(' ').map((word) => [word, [letter, days]] as const)),
);

interface Item {
  letter: string;
  place: number;
  value: number;
  quantity?: Quantity;
}

/** A text as letters that patterns can search. */
function itemsOf({ tokens, quantities }: Statement): Item[] {
  const items: Item[] = [];
  const numbers = new Map(quantities.map((quantity) => [quantity.place, quantity]));
  for (let place = 0; place < tokens.length; place++) {
    const { text, unit } = tokens[place];
    const quantity = numbers.get(place);
    const [letter, value = 0] = (!isShare(tokens, place) && words.get(text)) || [];
    if (letter) items.push({ letter, place, value });
    // It stands before "hour" and "day".
    if (text === 'شبانروز') place += 2;
    if (letter) continue;
    const days = unit && !/(?:ها|های)$/.test(text) ? daysIn[unit] : undefined;
    if (quantity?.isOrdinal) items.push({ letter: 'x', place, value: 0 });
    else if (quantity) {
      const { value, next } = quantity;
      items.push({ letter: value < 1 ? 'h' : /^(?:یک|1)$/.test(text) ? 'N' : 'n', place, value, quantity });
      if (/^(?:once|twice|thrice)$/.test(text)) items.push({ letter: 't', place, value: 0 });
      // "Half an hour".
      place = next - (value < 1 && /^an?$/.test(tokens[next]?.text) ? 0 : 1);
    } else if (days) items.push({ letter: days < 1 ? 'H' : days > 1 ? 'L' : 'D', place, value: days });
    else items.push({ letter: letterOf(tokens, place), place, value: 0 });
  }
  return items;
}

/** "Lower it by a quarter", but not "once a quarter". */
const isShare = (tokens: readonly Token[], place: number) =>
  tokens[place].text === 'quarter' &&
  !/^(?:(?:\S+ )?(?:each|every|per|\/)|(?:once|twice|times?) a)$/.test(`${tokens[place - 2]?.text} ${tokens[place - 1]?.text}`);

function letterOf(tokens: readonly Token[], place: number): string {
  const { text, unit, kind } = tokens[place];
  if (kind === 'sign') return 's';
  if (/^(?:sessions?|applications?|occasions?|جلسه)$/.test(text)) return 't';
  if (unit !== 'time') return measures.has(unit) || unit === 'unit' ? 'm' : '.';
  // "Twofold", «دو برابر», "three times the upper limit".
  return /^(?:fold|برابر)$/.test(text) || /^(?:the|as|more|that|این)$/.test(tokens[place + 1]?.text) ? '.' : 't';
}

/** "4", "4 to 6", «سه چهار». */
const n = '(?:[nN]g[nN]|nn|[nN])';
const u = '[HDLd]';
const patterns = {
  // "Every 4 to 6 hours", "every 12" after it, «۳ روز یک بار», "3-monthly".
  interval: `e(?:h|${n})${u}|e${n}(?=[,cx]|$)|(?<!k[.]?)${n}${u}(?=[nN]t(?![rR]|[eai/]${u}))|(?<![HDL])[nNh]g?r`,
  // «چهار ساعت به چهار ساعت», but not "from 11 months to 19 months".
  again: `[nNh]${u}b[nNh]${u}`,
  // "6 months apart", «به فاصلهٔ ۶ ساعت».
  spacing: `${n}${u}f|f[.bp]{0,3}${n}${u}`,
  // "Every morning and evening", «صبح، ظهر و شب».
  parts: '(?:(?:eD|R|e),?)?d(?:,d)*c[e.]?[.]?d',
  // "With each meal".
  meals: 'et?M',
  // "Per dose", «در هر نوبت».
  dose: '/t|et',
  loose: 'l',
  // "In 24 hours".
  whole: '[i/]nH',
  // "Each week", "weekly", "per week".
  period: `e${u}|[rR]|dp|/${u}`,
  // "2 tablets a week", «۲ قرص در هفته», «در هفته ۲ قرص», but neither «در هفتهٔ ۲» nor «در ساعت ثابت».
  article: `(?<=[nNtmH][^,ckgs]{0,5})a[HDL]|(?<=[nNtm][^,ckgs]{0,5})i[HDL](?![nN](?![tmHDL]))(?![xk])|(?<=t)i[HDL](?!x)|i[HDL](?=n[tm])`,
};
const anyPeriod = new RegExp(
  Object.entries(patterns)
    .map(([name, pattern]) => `(?<${name}>${pattern})`)
    .join('|'),
  'g',
);
/** What is counted beside a period: "P", or "W" for one of more than a day. */
const countPatterns = {
  // "Three times a week", «هفته‌ای سه نوبت».
  times: `${n}[.]?t[^,ckxPW]{0,4}[PW](?!_*${n}[.]?t)|[PW]_*[^,ckxPWnN]{0,4}${n}[.]?t`,
  // "Several times a day".
  many: `(?:vt|V)[^,ckxPW]{0,4}[PW]|[PW]_*(?:vt|V)`,
  // "Three days a week".
  days: `${n}[Dd][i.]?W|W_*${n}[Dd]`,
  // "Four a day".
  things: `${n}[.s]{0,2}i?[PW](?!_*${n}[.]?t)|[PW]_*${n}[.]`,
};
const anyCount = new RegExp(
  Object.entries(countPatterns)
    .map(([name, pattern]) => `(?<${name}>${pattern})`)
    .join('|'),
  'g',
);

/** Each dose, whenever that is. */
const eachDose = 1e6;

export function rhythmsOf(said: Statement): Rhythm[] {
  const items = itemsOf(said);
  const found: Rhythm[] = [];
  /** By where they begin. */
  const plainPeriods = new Map<number, Rhythm>();
  let last = 0;
  const text = items
    .map(({ letter }) => letter)
    .join('')
    .replace(anyPeriod, (all: string, ...rest: unknown[]) => {
      const { interval, again, spacing, parts, loose, whole, meals, dose } = rest.at(-1) as Partial<
        Record<keyof typeof patterns, string>
      >;
      const from = rest.at(-3) as number;
      const inside = items.slice(from, from + all.length);
      if (again && inside[0].value !== inside[3].value) return all;
      if (whole && Math.round(inside[1].value * inside[2].value * 24) !== 24) return all;
      const period = whole ? 1 : (inside.findLast(({ value, quantity }) => value && !quantity)?.value ?? last);
      const rhythm: Rhythm = { place: inside[0].place, end: inside.at(-1)!.place, perDay: 1 / period, period };
      if (dose) found.push({ ...rhythm, perDay: eachDose, period: 0, isLoose: dose === 'et' });
      else if (loose || meals) found.push({ ...rhythm, isLoose: true });
      else if (parts) found.push({ ...rhythm, perDay: parts.replace(/[^d]/g, '').length });
      else if (interval || again || spacing) {
        last = period;
        // «هر دو هفته سه بار».
        const [count, times] = items.slice(from + all.length);
        const often = said.isPersian && count?.letter === 'n' && times?.letter === 't' && interval ? count.value : 1;
        for (const { quantity } of period ? inside : [])
          if (quantity)
            found.push({
              ...rhythm,
              quantity,
              perDay: often / (quantity.value * period),
              isLoose: !!spacing,
              isInterval: !spacing,
            });
      } else {
        plainPeriods.set(from, { ...rhythm, isLoose: !!whole });
        return (period > 1 ? 'W' : 'P').padEnd(all.length, '_');
      }
      return 'I'.padEnd(all.length, '_');
    });
  for (const { 0: all, index, groups } of text.matchAll(anyCount)) {
    const at = index + all.search(/[PW]/);
    const rhythm = plainPeriods.get(at)!;
    // "60 times a minute" is a rate.
    if (rhythm.period < hour) continue;
    // «به مدت ۳۰ روز ماهانه».
    if (
      groups!['days'] &&
      items.slice(index, index + all.length).some(({ quantity }) => quantity && quantity.value >= rhythm.period)
    )
      continue;
    plainPeriods.delete(at);
    if (groups!['many']) found.push({ ...rhythm, isMany: true });
    const inside = items.slice(index, index + all.length);
    const { place } = inside[0];
    const end = Math.max(rhythm.end, inside.at(-1)!.place);
    // «دو نوبت ۵۰ میلی‌گرمی در روز».
    for (const { quantity } of groups!['times'] ? inside.slice(0, all.indexOf('t')) : inside) {
      if (!quantity) continue;
      const perDay = quantity.value / rhythm.period;
      found.push({ ...rhythm, place, end, ...(groups!['things'] ? { orPerDay: perDay } : { quantity, perDay }) });
    }
  }
  found.push(...plainPeriods.values());
  for (const { quantity, perDay } of found) if (quantity) quantity.perDay ??= perDay;
  return found;
}

/** "Every 12 weeks" is «هر سه ماه». */
const areSame = (one: number, other: number) => Math.abs(one - other) <= (one < 0.04 ? 0.09 : 0.01) * one;
/** "Every 12 weeks" may be «هر سه ماه», but not «هر ۱۳ هفته». */
const mayBeSame = (one: Quantity | undefined, other: Quantity | undefined) =>
  !one ||
  !other ||
  (canMeanTheSame(one.comparison, other.comparison) &&
    (one.unit !== other.unit || one.unit === 'time' || one.value === other.value));
const areSameRhythm = (one: Rhythm, other: Rhythm) => {
  // "Several times a day".
  if (one.isMany && other.isMany) return one.period === other.period;
  if (one.isMany) return other.perDay * one.period > 1.1;
  if (other.isMany) return one.perDay * other.period > 1.1;
  if (!mayBeSame(one.quantity, other.quantity)) return false;
  if (one.orPerDay && other.orPerDay) return areSame(one.orPerDay, other.orPerDay);
  return [one.perDay, one.orPerDay].some((here) =>
    [other.perDay, other.orPerDay].some((there) => !!here && !!there && areSame(here, there)),
  );
};

/** Whether a text says as often as a number of the other one does, in whatever words. */
export const saysAsOften = ({ rhythms, tokens }: Statement, said: Quantity) => {
  const { perDay } = said;
  return (
    !!perDay &&
    (rhythms.some(
      ({ perDay: found, orPerDay = found, quantity }) =>
        (areSame(perDay, found) || areSame(perDay, orPerDay)) && mayBeSame(said, quantity),
    ) ||
      // «یک قرص صبح و یک قرص شب».
      (perDay > 1 && new Set(tokens.flatMap(({ text }) => (words.get(text)?.[0] === 'd' ? text : []))).size === perDay))
  );
};

/** Whether a text says as often as something is counted in the other one: "every 6 hours" for «روزی چهار تزریق». */
export const isSaidAsOften = ({ rhythms }: Statement, { perDay, orPerDay = perDay }: Rhythm) =>
  rhythms.some((rhythm) => areSame(orPerDay, rhythm.perDay));

/** "For 12 hours", "12 weeks after", «پس از ۱۲ هفته», but not «۸ تا ۱۲ هفته». */
function isSpan({ tokens, quantities }: Statement, { place, next, perDay }: Quantity): boolean {
  const at = tokens[place - 1]?.text === 'از' ? place - 2 : place - 1;
  const isRange = () => quantities.some((first) => first.next === at);
  return (
    /^(?:for|after|before|in|at|پس|بعد|پیش|قبل|مدت|طی)$/.test(tokens[at]?.text) ||
    (tokens[at]?.text === '⩽' && !isRange()) ||
    // But "every 6 months after the first dose".
    (!perDay && /^(?:after|later)$/.test(tokens[next + 1]?.text))
  );
}

/** "Every 12 hours" as «به مدت ۱۲ ساعت». */
const becomesSpan = (one: Statement, other: Statement) =>
  !other.tokens.some(({ text }) => words.get(text)?.[0] === 'f') &&
  one.rhythms.some(
    (rhythm) =>
      rhythm.isInterval &&
      !isSpan(one, rhythm.quantity!) &&
      // «در هر ده دقیقه سه بار».
      one.tokens[rhythm.place - 1]?.text !== 'در' &&
      !other.rhythms.some((found) => areSameRhythm(rhythm, found)) &&
      other.quantities.some(
        (span) =>
          (span.unit
            ? areSame(rhythm.perDay, 1 / (span.value * (daysIn[span.unit] ?? 0)))
            : span.value === rhythm.quantity!.value) && isSpan(other, span),
      ),
  );

const night = /(?<!fort)night|evening|bed|sleep|nocte|dinner|supper|\bp\.? ?m\b|شب(?!ان)|شبانه(?! ?روز)|خواب|عصر|غروب|شام/;
/** "Daily" as «هر شب», "nightly" as «هر روز». */
const saysNightOnly = ({ tokens, plain }: Statement, other: Statement) =>
  !night.test(other.plain) &&
  !/morning|صبح/.test(plain) &&
  tokens.some(
    ({ text }, at) =>
      /^(?:nightly|شبی)$/.test(text) ||
      (/^(?:nights?|evenings?|شب)$/.test(text) &&
        (/^(?:at|every|each|هر)$/.test(tokens[at - 1]?.text) || tokens[at + 1]?.text === 'ها')),
  );

/** Whether each text has a rhythm that the other one has not, such as once for twice daily, or one has "weekly" for no week there. */
export function haveOtherRhythms(one: Statement, other: Statement): boolean {
  const there = other.rhythms.filter(({ isLoose }) => !isLoose);
  const here = one.rhythms.filter((rhythm) => {
    const same = there.findIndex((found) => areSameRhythm(rhythm, found));
    if (same >= 0) there.splice(same, 1);
    return same < 0 && !rhythm.isLoose;
  });
  const isMissing = (left: readonly Rhythm[], { units, rhythms, quantities }: Statement) =>
    left.some(
      (rhythm) =>
        rhythm.period >= hour &&
        ![...units].some((unit) => daysIn[unit] === rhythm.period) &&
        // «هر چسب سه روز می‌ماند» for "every 72 hours".
        !quantities.some(({ value, unit, isLoose }) => !isLoose && areSame(rhythm.perDay, 1 / (value * (daysIn[unit!] ?? 0)))) &&
        !rhythms.some((found) => found.period === rhythm.period || areSameRhythm(found, rhythm)),
    );
  return (
    (here.length > 0 && there.length > 0) ||
    isMissing(here, other) ||
    isMissing(there, one) ||
    becomesSpan(one, other) ||
    becomesSpan(other, one) ||
    // "Every weekday" is not «هر روز».
    (/weekday/.test(one.plain) && !/کاری|تعطیل|هفته|شنبه/.test(other.plain)) ||
    saysNightOnly(one, other) ||
    saysNightOnly(other, one)
  );
}
