import type { UnitId } from '../../toolkit/doses/units';
import type { Witness } from './marks';
import { numberWords } from './number-words';
import type { Statement } from './quantities';
import type { Token } from './tokens';

/** How many words may stand between a number and what it counts. */
const farthestCounted = 3;
/** These only may count. */
const isVague = (text: string) => /^(?:a|an|per|each|every|any|single|first|daily|other|secondly|اول|دوم)$/.test(text);

/** The number word before a thing: 2 of "two registered nurses" and "both arms". */
function countBefore(tokens: readonly Token[], place: number): number {
  for (let at = place - 1; at >= Math.max(0, place - farthestCounted); at--) {
    const { text, kind, unit } = tokens[at];
    if (kind !== 'word' || unit) return 0;
    const value = numberWords.get(text)?.value;
    if (value) return isVague(text) ? 0 : value;
  }
  return 0;
}

const has = (tokens: readonly Token[], words: RegExp) => tokens.some(({ text }) => words.test(text));
const holds = (tokens: readonly Token[], value: number) =>
  tokens.some(({ text }) => (numberWords.get(text.replace(/(?<=[آ-ی])ی$/, ''))?.value ?? Number(text)) === value);

/** "One drop" as «دو قطره», "one day of the week" as «دو روز هفته». */
function haveOtherPortions(english: Statement, persian: Statement): boolean {
  const isOne = ({ value, place }: { value: number; place: number }) =>
    value === 1 && /^(?:one|1|an?)$/.test(english.tokens[place].text);
  const isSaid = (wanted: number, ofUnit: UnitId | undefined) =>
    english.quantities.some(
      ({ value, unit, place }) =>
        value === wanted && (unit === ofUnit || !unit) && !/^(?:other|secondly)$/.test(english.tokens[place].text),
    );
  return english.quantities.some(
    (one) =>
      !!one.unit &&
      isOne(one) &&
      !persian.quantities.some(({ value, unit }) => value === 1 && unit === one.unit) &&
      persian.quantities.some(({ value, unit }) => unit === one.unit && value > 1 && !isSaid(value, one.unit)),
  );
}

/** Whether more or fewer are meant: "two nurses" as «یک پرستار», "only one" as «هر دو», "each" as «فقط اول». */
export function haveOtherCounts(one: Statement, other: Statement, witnesses: readonly Witness[]): boolean {
  if (haveOtherPortions(one, other)) return true;
  const [english, persian] = [one.tokens, other.tokens];
  const isCountedOtherwise = ({ isThing, quantity, place, there }: Witness) => {
    if (!isThing || quantity) return false;
    const count = countBefore(english, place);
    if (count > 1) return count % 1 === 0 && persian[there.place - 1]?.text === 'یک' && !holds(persian, count);
    const countThere = numberWords.get(persian[there.place - 1]?.text)?.value ?? 0;
    return count === 1 && countThere > 1 && countThere < 10 && !holds(english, countThere) && !holds(persian, 1);
  };
  if (witnesses.some(isCountedOtherwise)) return true;
  const saysOnlyOne = english.some(({ text }, at) => text === 'only' && english[at + 1]?.text === 'one');
  const saysBoth = persian.some(({ text }, at) => text === 'هر' && /^دو(?:ی)?$/.test(persian[at + 1]?.text));
  if (saysOnlyOne && saysBoth && !has(english, /^(?:both|two|either|neither)$/)) return true;
  return (
    has(english, /^(?:each|every|always)$/) &&
    !has(english, /^(?:only|just|merely|alone|first|solely)$/) &&
    !has(persian, /^(?:هر|همه|همیشه|همواره|تمام|تک|روزانه)$/) &&
    has(persian, /^فقط$/)
  );
}
