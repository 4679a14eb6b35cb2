/*
 * Brings English and Persian text to one spelling and cuts it into tokens in which numbers, signs
 * and units are told apart from words. Text goes through plainSpelling first, since tokensOf
 * matches ASCII digits and lower-case names. Short forms and signs are then written out, pieces
 * matched, names of units gathered into one token, and Persian words that were written apart
 * joined last.
 */
import { toAsciiDigits } from '../../core/text/phone-number';
import { isKnownWord } from './concepts';
import { numberWords } from './number-words';
import { apply, inFull, type Step } from './short-forms';
import { withSigns } from './signs';
import type { UnitId } from '../../toolkit/doses/units';
import { wordSet } from './word-set';
import { isShortName, unitAt } from './unit-at';

export interface Token {
  kind: 'number' | 'sign' | 'unit' | 'word' | 'mark';
  text: string;
  /**
   * Set only where kind is "unit"; the text then may hold several pieces.
   */
  unit?: UnitId;
  /** Whether it touches what stands before it. */
  isGlued: boolean;
}

/**
 * The index of a digit is its value, here and in the subscripts, so their order matters.
 */
const superscripts = '⁰¹²³⁴⁵⁶⁷⁸⁹';
const subscripts = '₀₁₂₃₄₅₆₇₈₉';
/**
 * Thousands need exactly three digits after a comma and 000 after a gap: "1,250" becomes 1250 and
 * "12 000" 12000, but "2,5" and "5 500" stay as they are.
 */
const spelling: Step[] = [
  // Marks that are heard or steer the direction, but say nothing about amounts.
  [/[\u064b-\u0655\u0670\u0640\u200d-\u200f\u202a-\u202e\u2066-\u2069\u00ad]/g, ''],
  [/[\s\u200b\u200c]+/g, ' '],
  [/ي/g, 'ی'],
  [/ك/g, 'ک'],
  [/ۀ/g, 'ه'],
  [/[أإ]/g, 'ا'],
  [/ؤ/g, 'و'],
  [/μ/g, 'µ'],
  [/٪/g, '%'],
  [/[−–—‐‑]/g, '-'],
  [/-+>|→/g, ' '],
  [/↑/g, ' increased '],
  [/↓/g, ' decreased '],
  [/[⁰¹²³⁴⁵⁶⁷⁸⁹]+/g, (power) => `^${[...power].map((digit) => superscripts.indexOf(digit)).join('')}`],
  [/[₀₁₂₃₄₅₆₇₈₉]/g, (digit) => `${subscripts.indexOf(digit)}`],
  [/(?<=\d)[,٬،](?=\d{3}(?!\d))/g, ''],
  [/(?<![\d.])(\d{1,3}) (?=000(?!\d))/g, '$1'],
  [/(?<=\d)٫(?=\d)/g, '.'],
  [/(?<![\d.])\.(?=\d)/g, '0.'],
];

/** A text with one way to write each letter, sign and number. */
export const plainSpelling = (text: string) => apply(toAsciiDigits(text).toLowerCase(), spelling);

const pieces = /(\d+(?:\.\d+)?)|([<>≤≥±≺≻≼≽⋖⋗⩽⊣⊢⊰⊱≶])|(\p{L}+)|\S/gu;

/** The pieces of a text in plain spelling. */
export function tokensOf(plain: string): Token[] {
  const found = [...withSigns(inFull(plain)).matchAll(pieces)];
  const textAt = (place: number) => found[place]?.[0] ?? '';
  const tokens: Token[] = [];
  // Where the last token ended in the expanded text; 0 means none yet, so the first is never
  // glued.
  let end = 0;
  for (let place = 0; place < found.length; place++) {
    const { 0: text, 1: number, 2: sign, 3: word, index } = found[place];
    const token: Token = {
      kind: number ? 'number' : sign ? 'sign' : word ? 'word' : 'mark',
      text,
      isGlued: !!end && index === end,
    };
    // The token before is needed here, so units must be settled from left to right.
    const unit = number || sign || isFreeOf(textAt, place) || isWarm(text, tokens.at(-1)) ? null : unitAt(textAt, place);
    if (unit && (!isShortName(text) || unit.length > 1 || mayPrecedeShortName(tokens.at(-1), token))) {
      // Skips the rest of the name: two pieces from place 4 leave it at 5, hence the slice back
      // from there.
      place += unit.length - 1;
      token.kind = 'unit';
      token.unit = unit.unit;
      if (unit.length > 1)
        token.text = found
          .slice(place - unit.length + 1, place + 1)
          .map(([piece]) => piece)
          .join(' ');
    }
    tokens.push(token);
    // Measured from the last piece taken, or whatever follows a longer unit would not count as
    // glued.
    end = found[place].index + found[place][0].length;
  }
  return joinWords(tokens);
}

/** These stay words of their own. */
const single = wordSet('بی هیچ می نمی غیر نا و از در به تا هر این آن با بر که را یا');
/** «آنتی‌بیوتیک» is one word, however it is written. */
function joinWords(tokens: readonly Token[]): Token[] {
  // A joined word can take the next one too, so three pieces may become one; the first token's
  // text is changed in place.
  const joined: Token[] = [];
  for (const token of tokens) {
    const last = joined.at(-1);
    if (
      last &&
      !single.has(last.text) &&
      numberWords.get(last.text)?.isLoose !== false &&
      !/^(?:و|یا|ن?می)$/.test(token.text) &&
      token.text >= 'آ' &&
      last.text >= 'آ' &&
      last.kind === 'word' &&
      token.kind === 'word' &&
      isKnownWord(last.text + token.text, last.text.length + Math.max(2, token.text.length - 1))
    )
      last.text += token.text;
    else joined.push(token);
  }
  return joined;
}

/** "7 pill-free days". */
const isFreeOf = (textAt: (place: number) => string, place: number) => textAt(place + 1) === '-' && textAt(place + 2) === 'free';

/** «گرم» is "warm" where no number stands before it. */
const isWarm = (text: string, before: Token | undefined) =>
  text === 'گرم' &&
  before?.kind === 'word' &&
  !numberWords.has(before.text) &&
  !/^(?:به|چند|هر|بر|حسب|هزار|صد)$/.test(before.text);

function mayPrecedeShortName(before: Token | undefined, token: Token): boolean {
  if (!before) return false;
  // "5 g", "/ g" and "per g" pass, and a hyphen only if the name touches it.
  return before.kind === 'number' || /^(?:\/|per)$/.test(before.text) || (before.text === '-' && token.isGlued);
}
