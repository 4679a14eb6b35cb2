import { toAsciiDigits } from '../../core/text/phone-number';
import { withSigns } from './signs';
import type { UnitId } from '../../toolkit/doses/units';
import { isShortName, unitAt } from './unit-at';

export interface Token {
  kind: 'number' | 'sign' | 'unit' | 'word' | 'mark';
  text: string;
  unit?: UnitId;
  /** Whether it touches what stands before it. */
  isGlued: boolean;
}

const superscripts = '⁰¹²³⁴⁵⁶⁷⁸⁹';
const parts: Readonly<Record<string, string>> = {
  '½': '.5',
  '¼': '.25',
  '¾': '.75',
  '⅓': '.333333',
  '⅔': '.666667',
  '1/2': '0.5',
  '1/4': '0.25',
  '3/4': '0.75',
  '1/3': '0.333333',
  '2/3': '0.666667',
};

type Step = [found: RegExp, written: string | ((...found: string[]) => string)];

const spelling: Step[] = [
  // Marks that are heard or steer the direction, but say nothing about amounts.
  [/[\u064b-\u0655\u0670\u0640\u200d-\u200f\u202a-\u202e\u2066-\u2069\u00ad]/g, ''],
  [/[\s\u200b\u200c]+/g, ' '],
  [/ي/g, 'ی'],
  [/ك/g, 'ک'],
  [/ۀ/g, 'ه'],
  [/μ/g, 'µ'],
  [/٪/g, '%'],
  [/[−–—‐‑]/g, '-'],
  [/-+>|→/g, ' '],
  [/[⁰¹²³⁴⁵⁶⁷⁸⁹]+/g, (power) => `^${[...power].map((digit) => superscripts.indexOf(digit)).join('')}`],
  [/(?<=\d)[,٬،](?=\d{3}(?!\d))/g, ''],
  [/(?<![\d.])(\d{1,3}) (?=000(?!\d))/g, '$1'],
  [/(?<=\d)٫(?=\d)/g, '.'],
  [/(?<![\d.])\.(?=\d)/g, '0.'],
];

const more = '(?:بیشتر|بالاتر|فراتر|تجاوز)';
const less = '(?:کمتر|پایین ?تر)';
const deniedBehind = ' (?:نباشد|نشود|نکند|نرود|نگردد|نیست|نکنید|ندهید)';
const aroundNumber = (comparison: string) =>
  new RegExp(`(?<!\\p{L})از ((?:[^.؛،;]|\\.(?=\\d)){1,40}?) (?<!(?:یا|و|به) )${comparison}(?!\\p{L}| از)`, 'gu');

const shortForms: Step[] = [
  [/(\d*) ?([½¼¾⅓⅔])/g, (_all, whole, part) => ` ${whole || 0}${parts[part]} `],
  [/(?<![\d./])[123]\/[234](?![\d./])/g, (part) => parts[part] ?? part],
  // "The 1990s" are the nineties.
  [/\b(?:19|20)(\d0)'?s\b/g, '$1'],
  [/(دهه (?:ی )?)(?:19|20)(?=\d0)/g, '$1'],
  [/\bq\.? ?(\d+(?: ?- ?\d+)?) ?h(?:ours?|rs?)?\b/g, 'every $1 hours'],
  [/\bq\.?d\b/g, 'daily'],
  [/\bq\.?o\.?d\b/g, 'every 2 days'],
  [/\bb\.?i\.?d\b|\bbd\b/g, 'twice daily'],
  [/\bt\.?i\.?d\b|\btds\b/g, 'three times daily'],
  [/\bq\.?i\.?d\b|\bqds\b/g, 'four times daily'],
  [/([a-z]{3,5}|\d)-?fold\b/g, '$1 fold'],
  [/\b(?:every (?:other|second)|alternate) (day|week|month)s?\b/g, 'every 2 $1s'],
  [/\balternate (?=روز|هفته|ماه)/g, 'every 2 '],
  [/\b1st\b/g, 'first'],
  [/\b2nd\b/g, 'second'],
  [/\b3rd\b/g, 'third'],
  // No unit of time.
  [/(?<!\d|\d |\/|\bper |\beach |\bevery |\bone )\bsecond(?= [a-z]|-)/g, 'secondly'],
  [/(?<!\p{L})غیر (?!از)(?=\p{L})/gu, 'غیر'],
  [/\b(?:weight loss|loss of weight|(?:lose|loses|losing|lost) weight)\b/g, 'weight reduction'],
  [/\bfortnightly\b/g, 'every 2 weeks'],
  [/\bfortnight\b/g, '2 weeks'],
  [/(?<!\p{L})(?:یک )?(روز|هفته|ماه) در میان/gu, 'هر 2 $1'],
  // As machines write it.
  [/(?<!\p{L})هر (?:دیگر (روز|هفته|ماه)|(روز|هفته|ماه) دیگر)/gu, 'هر 2 $1$2'],
  // «روزی دو بار», «هفته‌ای یک قرص».
  [/(?<!\p{L})(?:(روز|ماه|سال|ساعت)ی|(هفته) ?ای) (?=\d|بار|نیم|نصف|یک|دو|سه|چهار|پنج|شش)/gu, 'هر $1$2 '],
  // «دوساله».
  [
    /(?<!\p{L})(یک|دو|سه|چهار|پنج|شش|هفت|هشت|نه|ده)(?=(?:ساله?|ماهه?|روزه?|هفته|ساعته?|دقیقه|برابر|بار|نوبت|دوز)(?!\p{L}))/gu,
    '$1 ',
  ],
  [/(?<!\p{L})برون ده/gu, 'برونده'],
  [/(?<!\p{L})به جای/gu, 'بجای'],
  [/(?<!\p{L})زیاد (?=(?:ن?می )?(?:کن|کرد|شو|شد))/gu, 'افزایش '],
  [/(?<!\p{L})کم (?=(?:ن?می )?(?:کن|کرد|شو|شد))/gu, 'کاهش '],
  [/\b(?:doubles|doubled|doubling|double(?= (?:the|this|that|your|his|her|their|its)\b))\b/g, '2 fold'],
  [/\b(?:triples|tripled|tripling|triple(?= (?:the|this|that|your|his|her|their|its)\b))\b/g, '3 fold'],
  [/(?<!\p{L})مضاعف(?!\p{L})/gu, '2 برابر'],
  [/n['’]t\b/g, ' not'],
  [/دست کم/g, 'دستکم'],
  // «از ۴ گرم بیشتر»: the comparison around its number.
  [aroundNumber(`${more}${deniedBehind}`), '≼ $1 '],
  [aroundNumber(`${less}${deniedBehind}`), '≽ $1 '],
  [new RegExp(`(?<!\\p{L})نباید ([^.؛،;]{0,60}?)${aroundNumber(more).source}`, 'gu'), '$1 ≼ $2 '],
  [new RegExp(`(?<!\\p{L})نباید ([^.؛،;]{0,60}?)${aroundNumber(less).source}`, 'gu'), '$1 ≽ $2 '],
  [aroundNumber(more), '≻ $1 '],
  [aroundNumber(less), '≺ $1 '],
  [/شبانه روز(?:ی)?/g, 'شبانروز ساعت روز'],
];

const apply = (text: string, steps: Step[]) =>
  steps.reduce((changed, [found, written]) => changed.replace(found, written as string), text);

/** A text with one way to write each letter, sign and number. */
export const plainSpelling = (text: string) => apply(toAsciiDigits(text).toLowerCase(), spelling);

const pieces = /(\d+(?:\.\d+)?)|([<>≤≥±≺≻≼≽⋖⋗⩽⊣⊢⊰⊱≶])|(\p{L}+)|\S/gu;

/** The pieces of a text in plain spelling. */
export function tokensOf(plain: string): Token[] {
  const found = [...withSigns(apply(plain, shortForms)).matchAll(pieces)];
  const textAt = (place: number) => found[place]?.[0] ?? '';
  const tokens: Token[] = [];
  let end = 0;
  for (let place = 0; place < found.length; place++) {
    const { 0: text, 1: number, 2: sign, 3: word, index } = found[place];
    const token: Token = {
      kind: number ? 'number' : sign ? 'sign' : word ? 'word' : 'mark',
      text,
      isGlued: !!end && index === end,
    };
    const unit = number || sign || isFreeOf(textAt, place) ? null : unitAt(textAt, place);
    if (unit && (!isShortName(text) || unit.length > 1 || mayPrecedeShortName(tokens.at(-1), token))) {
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
    end = found[place].index + found[place][0].length;
  }
  return tokens;
}

/** "7 pill-free days". */
const isFreeOf = (textAt: (place: number) => string, place: number) => textAt(place + 1) === '-' && textAt(place + 2) === 'free';

function mayPrecedeShortName(before: Token | undefined, token: Token): boolean {
  if (!before) return false;
  return before.kind === 'number' || /^(?:\/|per)$/.test(before.text) || (before.text === '-' && token.isGlued);
}
