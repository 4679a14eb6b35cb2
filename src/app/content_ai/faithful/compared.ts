import type { Witness } from './marks';
import type { Statement } from './quantities';
import type { Token } from './tokens';
import { wordSet } from './word-set';

/** "Than the right one", «از برونش چپ پهن‌تر»: how far apart the words of a comparison stand. */
const farthestCompared = 4;
const farthestComparative = 8;
const lessWords = wordSet(
  'less fewer lower shorter smaller half کمتر کمتری کم ≺ پایینتر پایینتری پایین کوتاهتر کوتاه کوچکتر کوچک نصف نیمی',
);
const moreWords = wordSet('more greater higher بیشتر بیشتری بالاتر ≻');
/** «بلندتر», «بلند تر». */
const isComparative = ({ text, kind }: Token) => kind === 'word' && /^(?:|[آ-ی]{3,})تر(?:ی|ین)?$/.test(text);

/** The word behind which stands what something is compared with. */
function isComparing(tokens: readonly Token[], place: number): boolean {
  const { text } = tokens[place];
  const isNear = (word: string, from: number, to: number) =>
    tokens.slice(Math.max(0, from), to).some((token) => token.text === word);
  if (text === 'as') return isNear('as', place - farthestComparative, place);
  if (text === 'to') return isNear('from', place - farthestComparative, place);
  if (text === 'به') return /^(?:نسبت|را)$/.test(tokens[place - 1]?.text) || isNear('از', place - farthestCompared, place);
  if (text === 'با') return tokens[place - 1]?.text === 'مقایسه';
  if (text === '⋗')
    return tokens.slice(Math.max(0, place - farthestCompared), place).some((token) => token.text.startsWith('prefer'));
  if (text === 'بر') return tokens.slice(place, place + farthestComparative).some((token) => /^(?:ترجیح|ارجح)/.test(token.text));
  if (text === 'از')
    return [tokens[place - 1], ...tokens.slice(place + 2, place + farthestComparative)].some(
      (token) => token && isComparative(token),
    );
  if (text === 'half') return /^(?:the|that)$/.test(tokens[place + 1]?.text);
  return /^(?:[≺≻≶]|than|unlike|برخلاف|نصف)$/.test(text) || (text === 'برابر' && tokens[place - 1]?.text !== 'در');
}

/** Which of two things is more than the other, as a text says it: 1 for the first, -1 for the second, 0 for neither. */
function greaterOf(tokens: readonly Token[], one: number, other: number): -1 | 0 | 1 {
  for (const [place, { text }] of tokens.entries()) {
    // "Above 55" compares with the number.
    if (tokens[place + 1]?.kind === 'number' || !isComparing(tokens, place)) continue;
    const [next] = [one, other]
      .filter((at) => at > place && at <= place + farthestCompared)
      .sort((first, second) => first - second);
    if (!next) continue;
    const around = tokens.slice(Math.max(0, place - farthestComparative), place + farthestComparative);
    const saysLess = around.some((token) => lessWords.has(token.text));
    // "Less albumin and more water than adults".
    if (saysLess && around.some((token) => moreWords.has(token.text))) return 0;
    const isLess = text === '≺' || (!/^[≻≶]$/.test(text) && saysLess);
    return (next === other) === isLess ? -1 : 1;
  }
  return 0;
}

/**
 * How a translation compares what its source does: -1 where "the left is higher than the right" became «راست بالاتر از چپ»,
 * 1 where it says the same in whatever words, 0 where nothing is compared.
 */
export function comparesAlike(english: Statement, persian: Statement, witnesses: readonly Witness[]): number {
  for (const [place, one] of witnesses.entries()) {
    for (const other of witnesses.slice(place + 1)) {
      if (other.kind !== one.kind) continue;
      const said = greaterOf(english.tokens, one.place, other.place);
      const found = said * greaterOf(persian.tokens, one.there.place, other.there.place);
      if (found) return found;
    }
  }
  return 0;
}
