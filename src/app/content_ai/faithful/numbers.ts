/*
 * Reads numbers out of a row of tokens, whether in digits, English or Persian words or Roman
 * numerals, and says how firmly each one counts. numberAt takes its first token from simpleNumber,
 * tries a fraction, then goes on to the right, multiplying by magnitudes and adding smaller parts
 * until nothing fits. simpleNumber judges one token by its neighbours: isCode finds digits that
 * belong to a name, isLooseWord words that the other language may leave out. No state is kept, so
 * whoever walks through a text has to go on at next, or "four" of "twenty-four" is read again.
 */
import { beforePlaces, fractionWords, isPartOfOtherWord, magnitudes, numberWords, ordinals, romanNumber } from './number-words';
import { limitWords } from './signs';
import type { Token } from './tokens';
import { measures } from './unit-at';
import { wordSet } from './word-set';

interface SimpleNumber {
  value: number;
  /** Whether the other language may do without it. */
  isLoose: boolean;
  /** Whether it belongs to a name, as in "B12" or "class III". */
  isCode?: boolean;
  /** Written in digits. */
  isDigits?: boolean;
  /** A place in a row: "third". */
  isOrdinal?: boolean;
}

export interface FoundNumber extends SimpleNumber {
  /** The place after its last word. */
  next: number;
}

const joints = wordSet('و and -');
const halves = wordSet('half نیم');
const one = wordSet('one یک');
const per = wordSet('/ per each every هر');
/** Loose words that are numbers after others: «بیست و یک». */
const alsoNumbers = wordSet('one first یک یکم دوم دومین شش نه سی');
const afterFraction = wordSet('of as is in to or and but when until with for by then less more از است در یا و کمتر بیشتر');

/** The number that begins at a token, however many words it takes: "twenty-four", «هزار و دویست», "two and a half". */
export function numberAt(tokens: readonly Token[], place: number): FoundNumber | null {
  const simple = simpleNumber(tokens, place);
  if (!simple) return null;
  const first = tokens[place];
  const textAt = (index: number) => tokens[index]?.text ?? '';
  let { value, isLoose } = simple;
  // Only words join what follows: "20 and 4" stays two numbers, while a magnitude after digits, as
  // in "5 million", opens the way for more.
  let isWord = first.kind === 'word';
  let next = place + 1;
  const part = fractionAt(tokens, place);
  if (part) return { ...part, isLoose: false };
  for (;;) {
    const magnitude = magnitudes.get(textAt(next));
    if (magnitude) {
      value *= magnitude;
      isLoose = false;
      isWord = true;
      next++;
      continue;
    }
    const joint = joints.has(textAt(next)) ? 1 : 0;
    const article = joint && textAt(next + 1) === 'a' ? 1 : 0;
    const more = next + joint + article;
    // "Two and a half million": 2 + 0.5, then the next turn multiplies 2.5 by a million. The sum
    // is no longer whole, so no second half is added.
    if (joint && halves.has(textAt(more)) && value % 1 === 0) {
      value += 0.5;
      isLoose = false;
      next = more + 1;
      continue;
    }
    // «چهار و دو دهم».
    const tenths = joint && isWord && value % 1 === 0 ? fractionAt(tokens, more) : null;
    if (tenths) {
      value += tenths.value;
      isLoose = false;
      next = tenths.next;
      continue;
    }
    const isJoined = !!joint || /^[a-z]/.test(textAt(more));
    const added = isWord && value >= 20 && !article && isJoined ? simpleNumber(tokens, more) : null;
    if (!added || (added.isLoose && !alsoNumbers.has(textAt(more)))) break;
    // «یک میلیون و دویست و پنجاه هزار»: the thousands are read ahead as one part, 250,000. Added
    // word by word, 1,000,250 would meet «هزار» and be multiplied as a whole.
    const thousands = value >= 1e6 ? countedAt(tokens, more) : null;
    const sum = thousands?.value ?? added.value;
    // A part has to fit into the zeros at the end: in «صد و بیست و چهار» 20 is below 100 and 4
    // below 10, which makes 124, but «صد و دویست» stays two numbers.
    if (sum < 1 || sum >= lowestPlace(value)) break;
    value += sum;
    isLoose = false;
    next = thousands?.next ?? more + 1;
  }
  // The first word decides isCode, isDigits and isOrdinal for the whole number.
  return { ...simple, value, isLoose, next };
}

/** "Two thirds", «یک‌دهم», "a quarter". */
function fractionAt(tokens: readonly Token[], place: number): { value: number; next: number } | null {
  const { text, kind } = tokens[place];
  const value = kind === 'word' ? (simpleNumber(tokens, place)?.value ?? 0) : 0;
  // From 10 up it is no fraction: "twenty-fifth" is 25, not 20 / 5.
  if (value < 1 || value >= 10) return null;
  const at = tokens[place + 1]?.text === '-' ? place + 2 : place + 1;
  const whole = fractionWords.get((tokens[at]?.text ?? '').replace(/(?<=م)(?:شان|ش|ی)$/, ''));
  // "Two thirds" gives 2 / 3, but "two half" is refused; after "a" the next token must show that a
  // part is meant.
  if (!whole || !((value > 1 && whole > 2) || one.has(text) || (text === 'a' && isPart(tokens[at + 1])))) return null;
  return { value: value / whole, next: at + 1 };
}

/** «۲۰۰ هزار», «دویست و پنجاه هزار» behind a million. */
function countedAt(tokens: readonly Token[], place: number): { value: number; next: number } | null {
  let value = 0;
  for (let at = place; ; at += 2) {
    const part = simpleNumber(tokens, at);
    // Null sends numberAt back to the single word: «دویست» with no «هزار» behind a million adds
    // just 200.
    if (!part || part.value >= 1000) return null;
    value += part.value;
    const magnitude = magnitudes.get(tokens[at + 1]?.text ?? '');
    if (magnitude) return { value: value * magnitude, next: at + 2 };
    if (!joints.has(tokens[at + 1]?.text)) return null;
  }
}

/** "A third of them", not "a third dose". */
const isPart = (after: Token | undefined) =>
  !after || (after.kind === 'mark' && after.text !== '-') || afterFraction.has(after.text);

/** 100 of 1200, 10 of 250. */
function lowestPlace(value: number): number {
  let place = 1;
  // Zero would divide evenly for ever; numberAt asks only from 20 up.
  while (value % (place * 10) === 0) place *= 10;
  return place;
}

function simpleNumber(tokens: readonly Token[], place: number): SimpleNumber | null {
  const token = tokens[place];
  if (token?.kind === 'number') {
    const value = Number(token.text);
    if (isCode(tokens, place)) return { value, isLoose: true, isCode: true, isDigits: true };
    return { value, isLoose: value === 1 && per.has(tokens[place - 1]?.text), isDigits: true };
  }
  if (token?.kind !== 'word') return null;
  if (token.text === 'هر' && tokens[place + 1]?.unit) return { value: 1, isLoose: true };
  const magnitude = magnitudes.get(token.text);
  if (magnitude) return { value: magnitude, isLoose: false };
  const word = numberWords.get(token.text);
  if (word) {
    const isLoose = isLooseWord(
      token.text,
      word.isLoose,
      tokens[place - 1],
      tokens[tokens[place + 1]?.text === '-' ? place + 2 : place + 1],
    );
    const isCounting = !word.isLoose || alsoNumbers.has(token.text);
    return { value: word.value, isLoose, isOrdinal: ordinals.has(token.text) || (isCounting && isPlace(tokens, place)) };
  }
  // "Fortieth" becomes "forty", «بیستم» becomes «بیست». Smaller places have their own entries in
  // the table, so only values above 10 are taken from a bare stem.
  const ordinal = numberWords.get(token.text.replace(/(?:ieth|th|م|مین)$/, (ending) => (ending === 'ieth' ? 'y' : '')));
  if (ordinal && ordinal.value > 10) return { value: ordinal.value, isLoose: false, isOrdinal: true };
  const roman = romanNumber(tokens, place);
  return roman ? { value: roman, isLoose: true, isCode: true, isOrdinal: true } : null;
}

/** "Day one", «درجهٔ دو», but not «۳۷ درجه دو ساعت». */
const isPlace = (tokens: readonly Token[], place: number) =>
  beforePlaces.has(tokens[place - 1]?.text) && tokens[place - 2]?.kind !== 'number' && !tokens[place + 1]?.unit;

function isLooseWord(word: string, isLoose: boolean, before: Token | undefined, after: Token | undefined): boolean {
  if (isPartOfOtherWord(after?.text)) return true;
  if (one.has(word) && before && (/^[≺≻≼≽<>≤≥]$/.test(before.text) || limitWords.has(before.text))) return false;
  const unit = after?.unit;
  // «شش سال» counts, while «شش» alone is also a lung.
  if (word === 'شش') return !unit && (after?.kind !== 'word' || afterLung.has(after.text));
  // Surely thirty before a unit or a word of four letters or more, as in «سی بیمار»; in «ویتامین
  // سی» it is a letter.
  if (word === 'سی') return !unit && (after?.kind !== 'word' || after.text.length < 4 || beforeLetter.has(before?.text));
  if (one.has(word)) return after?.text !== 'بار' && !measures.has(unit);
  // "300 mg once, then" says how often, while "once daily" and "at once" can do without the one.
  if (word === 'once') return before?.text === 'at' || (!!after && after.kind !== 'mark');
  return isLoose || (word === 'دو' && before?.text === 'هر' && !unit);
}

const afterLung = wordSet('ها های هایش هایی راست چپ و را است به از در با که یا سالم');
const beforeLetter = wordSet('هپاتیت ویتامین پروتئین سیستاتین گروه نوع تی پی');

/** "B12", "CURB-65", "5-fluorouracil", "in their 40s". */
function isCode(tokens: readonly Token[], place: number): boolean {
  const [letters, dash] = [tokens[place - 2], tokens[place - 1]];
  const [after, name] = [tokens[place + 1], tokens[place + 2]];
  if (after?.isGlued && after.text === 's') return true;
  // Six letters at least, so that "5-day" keeps its number.
  if (after?.isGlued && after.text === '-' && name?.isGlued && name.kind === 'word' && /^[a-z]{6,}$/.test(name.text)) return true;
  if (!dash || !tokens[place].isGlued) return false;
  // Digits after "x" stay an amount.
  const isLatin = (token: Token | undefined) => token?.kind === 'word' && /^[a-z]+$/.test(token.text) && token.text !== 'x';
  return isLatin(dash) || (dash.text === '-' && dash.isGlued && isLatin(letters));
}
