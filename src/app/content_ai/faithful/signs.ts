import { wordSet } from './word-set';

/**
 * Comparisons as both languages write them. Each phrase becomes one sign, and each sign stands for the comparisons that
 * it can mean; a blank among them says that the other language may leave it out.
 */
export const meanings: Readonly<Record<string, string>> = {
  '<': '<',
  '>': '>',
  '≤': '≤',
  '≥': '≥',
  '±': '±',
  // In words, which "not" turns round.
  '≺': '<',
  '≻': '>',
  // "Over 30 minutes", «تا ۴۰».
  '⋖': '< ',
  '⋗': '> ',
  '⩽': '≤< ',
  '⩾': '≥ ',
  // These follow their number: "65 or older".
  '⊣': '≤',
  '⊢': '≥',
  '⊰': '≤ ',
  '⊱': '≥ ',
};
export const signsAfter = wordSet('⊣ ⊢ ⊰ ⊱');

/** What "not more than" means beside ">". */
export const turnedRound: Readonly<Record<string, string>> = { '≺': '<≥', '≻': '>≤' };

export const negation =
  /(?<!\p{L})(?:not?|never|avoid|cannot|without|don't|نه|نباید|نشود|نکند|نکنید|ندهید|نباشد|نرود|نیست|نکرد|نگذرد|هرگز|بدون|پرهیز|ممنوع)(?!\p{L})/u;

const more = 'more|greater|higher|longer|larger|older|heavier';
const less = 'less|fewer|lower|shorter|smaller|younger|lighter';
const persianMore = '(?:بیشتر|بیش|بالاتر|بزرگ ?تر|مسن ?تر|طولانی ?تر|فراتر)';
const persianLess = '(?:کمتر|کم ?تر|پایین ?تر|کوچک ?تر|کوتاه ?تر|جوان ?تر)';

/** "Or above 5" compares with what follows. */
const noNumber = '(?! (?:about )?(?:\\d|a |an |the |his |her |their |one|two|three|four|five|six|ten))';

const phrases: readonly [phrase: string, sign: string][] = [
  ['<=|=<|⩽|≦', '≤'],
  ['>=|=>|⩾|≧', '≥'],
  ['\\+/-|\\+-', '±'],
  [
    `(?:${less}) than or equal to|no(?:t)? (?:${more}) than|(?:do |does |should |must |may )?(?:not |never )(?:to )?exceed(?:ing)?|at most|up to`,
    '≤',
  ],
  [`(?:${more}) than or equal to|no(?:t)? (?:${less}) than|at least`, '≥'],
  [`(?:${less}) than|below`, '≺'],
  [`(?:${more}) than|above|exceed(?:s|ing)?`, '≻'],
  ['under', '⋖'],
  ['over', '⋗'],
  ['within', '⩽'],
  [`or (?:${more}|(?:above|over)${noNumber})(?! than)`, '⊢'],
  [`or (?:${less}|(?:below|under)${noNumber})(?! than)`, '⊣'],
  [`and (?:${more}|(?:above|over|up)${noNumber})(?! than)|or later`, '⊱'],
  [`and (?:${less}|(?:below|under)${noNumber})(?! than)|or earlier`, '⊰'],
  [`${persianLess} (?:یا|و) (?:مساوی|برابر)(?: با)?(?: از)?|(?:مساوی|برابر) یا ${persianLess} از|نه ${persianMore} از`, '≤'],
  [`${persianMore} (?:یا|و) (?:مساوی|برابر)(?: با)?(?: از)?|(?:مساوی|برابر) یا ${persianMore} از|نه ${persianLess} از`, '≥'],
  [`${persianLess} از|زیر`, '≺'],
  [`${persianMore} از|بالای`, '≻'],
  ['ظرف|تا', '⩽'],
  ['no later than', '≤'],
  [`یا ${persianMore}(?! از)|به بالا`, '⊢'],
  [`یا ${persianLess}(?! از)|به پایین`, '⊣'],
  [`و ${persianMore}(?! از)`, '⊱'],
  [`و ${persianLess}(?! از)`, '⊰'],
];
const anyPhrase = new RegExp(`(?<!\\p{L})(?:${phrases.map(([phrase]) => `(${phrase})`).join('|')})(?!\\p{L})`, 'gu');

/** A text with signs in the place of the words that compare. */
export function withSigns(text: string): string {
  return text.replace(anyPhrase, (_all, ...found: (string | undefined)[]) => ` ${phrases[found.findIndex((one) => one)][1]} `);
}

/** Limits may stand some words away from their number: "the maximum daily dose is 4 g". */
export const limitWords: ReadonlyMap<string, '≤' | '≥'> = new Map([
  ...'max maximum maximal maximally حداکثر بیشینه ماکزیمم سقف'.split(' ').map((word) => [word, '≤'] as const),
  ...'minimum minimal حداقل کمینه لااقل دستکم'.split(' ').map((word) => [word, '≥'] as const),
]);
