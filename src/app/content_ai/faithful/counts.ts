import type { Witness } from './marks';
import { numberWords } from './number-words';
import type { Token } from './tokens';

/** How many words may stand between a number and what it counts. */
const farthestCounted = 3;

/** The number word before a thing: 2 of "two registered nurses" and "both arms". */
function countBefore(tokens: readonly Token[], place: number): number {
  for (let at = place - 1; at >= Math.max(0, place - farthestCounted); at--) {
    const { text, kind, unit } = tokens[at];
    if (kind !== 'word' || unit) return 0;
    const value = numberWords.get(text)?.value;
    if (value) return /^(?:a|an|per|each|every|any|single|first|daily|other|secondly|اول|دوم)$/.test(text) ? 0 : value;
  }
  return 0;
}

const has = (tokens: readonly Token[], words: RegExp) => tokens.some(({ text }) => words.test(text));

/** Whether fewer or more are meant: "two nurses" as «یک پرستار», "only one" as «هر دو», "each" as «فقط اول». */
export function haveOtherCounts(english: readonly Token[], persian: readonly Token[], witnesses: readonly Witness[]): boolean {
  const holds = (value: number) => persian.some(({ text }) => numberWords.get(text.replace(/ی$/, ''))?.value === value);
  const isOne = ({ isThing, quantity, place, there }: Witness) => {
    if (!isThing || quantity) return false;
    const count = countBefore(english, place);
    return count > 1 && count % 1 === 0 && /^یک$/.test(persian[there.place - 1]?.text) && !holds(count);
  };
  if (witnesses.some(isOne)) return true;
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
