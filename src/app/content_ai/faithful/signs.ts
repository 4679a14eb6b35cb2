import { wordSet } from './word-set';

/** How a number is compared: "below 5", "at least 3". */
export interface Comparison {
  /** -1: less than or at most; 1: more than or at least; 0: "±", or no comparison. */
  side: -1 | 0 | 1;
  /** Written as a sign: "≥" is not ">", while words seldom tell the two apart. */
  sign?: string;
  /** The other language may leave it out. */
  isOptional?: boolean;
  /** "Over 30 minutes" is no limit, and «تا» often none. */
  isVague?: boolean;
  /** "At most", "up to": what "not more than" says, too. */
  isLimit?: boolean;
  /** Beside a "not" that may turn it round: «بیش از ۴ گرم ندهید» for "at most 4 g". */
  mayTurn?: boolean;
}

export const noComparison: Comparison = { side: 0, isOptional: true };

/** Comparisons as both languages write them: each phrase becomes one sign. */
export const meanings: Readonly<Record<string, Comparison>> = {
  '<': { side: -1, sign: '<', mayTurn: true },
  '>': { side: 1, sign: '>', mayTurn: true },
  '≤': { side: -1, sign: '≤', isLimit: true, mayTurn: true },
  '≥': { side: 1, sign: '≥', isLimit: true, mayTurn: true },
  '±': { side: 0, sign: '±' },
  '≺': { side: -1, mayTurn: true },
  '≻': { side: 1, mayTurn: true },
  '≼': { side: -1, isLimit: true },
  '≽': { side: 1, isLimit: true },
  // "Over 30 minutes", «تا ۴۰».
  '⋖': { side: -1, isOptional: true, mayTurn: true },
  '⋗': { side: 1, isOptional: true, isVague: true, mayTurn: true },
  '⩽': { side: -1, isOptional: true, isVague: true, isLimit: true, mayTurn: true },
  // These follow their number: "65 or older".
  '⊣': { side: -1 },
  '⊢': { side: 1 },
  '⊰': { side: -1, isOptional: true },
  '⊱': { side: 1, isOptional: true },
  // "Thicker than", «ضخیم‌تر از».
  '≶': noComparison,
};
export const signsAfter = wordSet('⊣ ⊢ ⊰ ⊱');

/** Whether two comparisons of one number, in English and in Persian, can mean the same. That one is missing says nothing here. */
export function canMeanTheSame(one: Comparison, other: Comparison): boolean {
  if (one.sign === '±' || other.sign === '±') return one.sign === other.sign;
  if (!one.side || !other.side || (one.isVague && other.isVague)) return true;
  if (one.side !== other.side) return !one.mayTurn !== !other.mayTurn && (!!one.isLimit || !!other.isLimit);
  // «کمتر از ۴ عدد نخورید» for "at most 4".
  if (one.isLimit && !one.mayTurn && other.mayTurn && !other.isVague && !other.isLimit) return false;
  // "Not delayed beyond 24 hours" is not «نباید کمتر از ۲۴ ساعت».
  if (other.isLimit && !other.mayTurn && !other.isOptional && one.mayTurn && one.isVague && !one.isLimit) return false;
  return !one.sign || !other.sign || one.sign === other.sign;
}

const more = 'more|greater|higher|longer|larger|older|heavier|later|faster|thicker|wider|deeper|taller|stronger';
const less = 'less|fewer|lower|shorter|smaller|younger|lighter|earlier|sooner|slower|thinner|narrower|weaker';
export const persianMore =
  '(?:بیشتر|بیش|(?:بالا|بزرگ|مسن|طولانی|فرا|دیر|دور|سریع|تند|پهن|عریض|وسیع|ضخیم|کلفت|عمیق|گود|بلند|سنگین|قوی|گرم|داغ) ?تر)';
export const persianLess = '(?:(?:کم|پایین|کوچک|کوتاه|جوان|زود|نزدیک|آهسته|کند|باریک|نازک|سبک|ضعیف|سرد|خنک) ?تر)';

/** «از گردن به پایین» and «رو به پایین» are places. */
const notFromPlace = '(?<!از [آ-ی]+ |رو |سمت |طرف )';

/** "Or above 5" compares with what follows. */
const noNumber = '(?! (?:about )?(?:\\d|a |an |the |his |her |their |one|two|three|four|five|six|ten))';

/** Neither "less albumin and more water" nor «و بیشتر بیماران» compares a number. */
const behindNumber = '(?<=\\d(?: ?[\\p{L}%/°]+){0,5} )';

/** No number follows. */
const end = ' ?(?:[.,;:|)]|$)';

const phrases: readonly [phrase: string, sign: string][] = [
  ['<=|=<|⩽|≦', '≤'],
  ['>=|=>|⩾|≧', '≥'],
  ['\\+/-|\\+-', '±'],
  // "No later than 20 minutes before" is at least that long before.
  ['no(?:t)? later than(?= [a-z\\d.]+ [a-z]+ (?:before|prior))', '≽'],
  [
    `(?:${less}) than or equal to|no(?:t)? (?:${more}) than|(?:do |does |should |must |may )?(?:not |never )(?:to )?(?:be )?exceed(?:ing|ed)?|not (?:[a-z]+ ){0,2}above|not (?:fall |drop |go |be |rise |increase )?over|at most(?!${end})|up to|(?:limited|restricted) to(?= (?:\\d|one|two|three|four|five|six|ten))`,
    '≼',
  ],
  [`(?:${more}) than or equal to|no(?:t)? (?:${less}) than|at least(?!${end})|not before|not (?:[a-z]+ ){0,2}below`, '≽'],
  [`(?:${less}|less [a-z]+) than|below`, '≺'],
  [`(?:${more}|more [a-z]+) than|above|exceed(?:s|ing|ed)?`, '≻'],
  ['under', '⋖'],
  ['over|beyond', '⋗'],
  ['within', '⩽'],
  // "3 days at most".
  [`at least(?=${end})`, '⊢'],
  [`at most(?=${end})`, '⊣'],
  [`or (?:${more}|(?:above|over)${noNumber})(?! than)`, '⊢'],
  [`or (?:${less}|(?:below|under)${noNumber})(?! than| if)`, '⊣'],
  [`and ${behindNumber}(?:${more}|(?:above|over|up(?! to))${noNumber})(?! than)|به بعد`, '⊱'],
  [`and ${behindNumber}(?:${less}|(?:below|under)${noNumber})(?! than)`, '⊰'],
  ['(?<!(?:in|on|at|of|to|for|with|the|a|by) )(?:(?!rather|other)[a-z]{3,}er|worse) than|or (?:better|worse)', '≶'],
  [
    `${persianLess} (?:یا|و) (?:مساوی|برابر)(?: با)?(?: از)?|(?:مساوی|برابر) یا ${persianLess} از|نه (?:${persianMore} از|بالای)`,
    '≼',
  ],
  [
    `${persianMore} (?:یا|و) (?:مساوی|برابر)(?: با)?(?: از)?|(?:مساوی|برابر) یا ${persianMore} از|نه (?:${persianLess} از|زیر)`,
    '≽',
  ],
  [`${persianLess} از|زیر`, '≺'],
  [`${persianMore} از|بالای`, '≻'],
  ['ظرف|تا', '⩽'],
  [`یا ${persianMore}(?! از)|${notFromPlace}به بالا|یا (?:پس|بعد) از آن`, '⊢'],
  [`یا ${persianLess}(?! از)|${notFromPlace}به پایین(?= ?(?:[^\\p{L} ]|$|و |یا |در |را |از |است))`, '⊣'],
  [`(?<!آن )به بعد|و ${behindNumber}${persianMore}(?! از)`, '⊱'],
  [`و ${behindNumber}${persianLess}(?! از)`, '⊰'],
  ['تر از|(?:یا|و) (?:بهتر|بدتر)', '≶'],
];
const anyPhrase = new RegExp(`(?<!\\p{L})(?:${phrases.map(([phrase]) => `(${phrase})`).join('|')})(?!\\p{L})`, 'gu');

/** A text with signs in the place of the words that compare. */
export function withSigns(text: string): string {
  return text.replace(anyPhrase, (all, ...found: (string | undefined)[]) => {
    const sign = phrases[found.findIndex((one) => one)][1];
    // "Cheaper than" also says cheaper.
    return sign === '≶' && all.endsWith(' than') ? ` ${all.slice(0, -5)} ≶ ` : ` ${sign} `;
  });
}

/** Limits may stand some words away from their number: "the maximum daily dose is 4 g". */
export const limitWords: ReadonlyMap<string, -1 | 1> = new Map([
  ...'limited restricted capped max maximum maximize maximized maximal maximally حداکثر بیشینه ماکزیمم سقف'
    .split(' ')
    .map((word) => [word, -1] as const),
  ...'minimum minimal minimize minimized minimizes کمترین حداقل کمینه لااقل دستکم'.split(' ').map((word) => [word, 1] as const),
]);

/** With one of these a text compares, in whatever words. */
export const comparingWords = wordSet(
  'more less most least until since onward onwards by before beyond reach reaches reached limit limits limited threshold range ranges between least past total capped + ' +
    'بیشتر بیشترین بیش کمتر بالا بالاتر بالاترین پایین پایینتر فراتر تجاوز مرز آستانه بین محدود پیش قبل برسد رسید رسد رسند ممکن گاه حتی بگذرد بگذرند گذرد حد مجموع',
);
