import type { Token } from './tokens';
import { wordSet } from './word-set';

/**
 * Words that deny. A "not", a ban or a lack must be heard in the other language, in whatever words. What a "not" turns
 * round ("do not stop") and the softer ones may stand for one: "swallow it whole" is «آن را نجوید».
 */
type Denial = 'not' | 'ban' | 'lack' | 'turn' | 'soft';

const words: Readonly<Record<Denial, string>> = {
  not: 'unable not no never cannot none neither nobody nothing خیر نه هرگز هیچ هیچکدام هیچیک هیچگونه نباید نیست نیستند',
  ban:
    'contraindicat* prohibit* forbid* avoid* refrain* withh* discourag* ' +
    'منع منعی ممنوع* پرهیز* بپرهیز* اجتناب* خودداری* مانع* اشکال* ایراد*',
  lack: 'without asymptomatic painless afebrile lack* absen* devoid بدون فاقد عدم نبود فقدان عاری غایب',
  turn:
    'stop* discontin* withdraw* interrupt* omit* skip* miss* ceas* cessation deny denied defer* exclu* prevent* fail* delay* ' +
    'قطع متوقف توقف ترک حذف رد مشکل* محدودیت* نگرانی مختل فراموش علامتی پیشگیری جلوگیری',
  soft:
    'non insufficien* inability inadequate* abnormal* impair* difficult* hold held loss lose* losing lost spare* کنار ' +
    'unless except* other rather instead مگر جز بجز بجای ' +
    'only few little rare* seldom hardly less free spontaneous* فقط تنها نادر* ندرت بعید خودبخود ' +
    'remain* still keep kept same preserv* stable persist* last* wear* همان یکسان ' +
    'negative* منفی resist* refractory مقاوم* protect* against محافظت دور ' +
    'until before whole open shut fasting maximum ≼ ≽ ناشتا حداکثر',
};

const whole = new Map<string, Denial>();
const beginnings = new Map<string, Denial>();
for (const [denial, list] of Object.entries(words) as [Denial, string][]) {
  for (const word of list.split(' ')) {
    if (word.endsWith('*')) beginnings.set(word.slice(0, -1), denial);
    else whole.set(word, denial);
  }
}
const longestBeginning = Math.max(...[...beginnings.keys()].map(({ length }) => length));

const stems =
  'باش|دار|داشت|ده|داد|شو|شد|کن|کرد|خور|خورد|گیر|گرفت|مان|ماند|یاب|یافت|رو|رفت|گرد|گشت|توان|توانست|ینداز|انداز|گذار|گذاشت|گذر|گذشت|بر|برد|زن|زد|' +
  'خواه|خواست|رس|رسید|نوش|بین|دید|جو|پوش|کش|ریز|ساز|ساخت|یاور|یاورد|یای|یامد|یفت|یفتاد|یفزا|پذیر|چسب|شکن|شکست|شوی|خواب|دان|دانست|سوز|پرداز|بند|شناس|مال|چکان|تراش|پیچ|فشار|بلع|خراش|فرست|چرخ|نشین|ایست|پرس|گوی|گو|گیران|خوران|شکاف|دوز|آمیز|افزای';
/** «نمی‌شود», «نکنید», «نداشت»: verbs with their "not". */
const deniedVerb = new RegExp(
  `^(?:نمی|نمی[آ-ی]{3,}|(?:بر|باز|در)?ن(?:(?:${stems})(?:م|ی|د|یم|ید|ند|ه|ته|ده)|شد|کرد|داد|داشت|بود|گرفت|یافت|رفت|گشت|توانست|رسید|یامد|ماند))$`,
);
/** «می‌شود», «بدهید». */
const affirmedVerb = new RegExp(`^(?:می|باید|است|ب?(?:${stems})(?:د|ید|ند))$`);
/** «نداشتن تب»: the absence of fever. */
const deniedNoun = /^ن(?:بود|داشت|شد|کرد|خورد|داد|گرفت|ماند|یافت|رفت|توانست|رسید|دید)ن$/;
/** These only begin like one. */
const noDenial = wordSet('نمیرند نبرد نروی نرسی نشسته نزده ندهی');
const negatedWord =
  /^(?:i[mnlr][a-z]{4,}[ai]ble|in(?:active|adequate|appropriate|complete|correct|effective|sensitive|suffic).*|un(?!der|d[eu]r|i[^n]|til|it|ct|less)[a-z]{4,}|(?!regard|un)[a-z]{3,}less|غیر.+|نا(?!ش[یم]|حی|ف|خن|قل|چیز|هار|م(?:ه|$|ی|ز)|گه|ی$|رس|زک|ظر|راح)[آ-ی]{2,}|[آ-ی]{2,}ن(?:شده|کرده|یافته))$/;
/** «بی‌اثر», but not «بی‌حسی». */
const noLack = /^(?:حس|هوش|خواب|قرار|اختیار|شتر)/;

function denialAt(tokens: readonly Token[], place: number): Denial | undefined {
  const { text, kind } = tokens[place];
  if (kind !== 'word' && kind !== 'sign') return undefined;
  const next = tokens[place + 1]?.text ?? '';
  if (text === 'no' && (/^\d/.test(next) || next === '.')) return undefined;
  // «قانون نُه‌ها».
  if (text === 'نه' && next === 'ها') return undefined;
  if (text === 'بی') return noLack.test(next) ? undefined : 'turn';
  if (text === 'not' && /^(?:only|until|just)$/.test(next)) return 'soft';
  if (/^(?:rather than|instead of)$/.test(`${text} ${next}`)) return 'not';
  if (isUntil(tokens, place)) return undefined;
  // «مصرف‌نشده».
  if (/^ن(?:شده|کرده|یافته)$/.test(text)) return 'soft';
  const known = whole.get(text);
  if (known) return known;
  if (deniedVerb.test(text) && !noDenial.has(text)) return 'not';
  if (deniedNoun.test(text)) return 'lack';
  for (let length = Math.min(text.length, longestBeginning); length > 2; length--) {
    const denial = beginnings.get(text.slice(0, length));
    if (denial) return denial;
  }
  return negatedWord.test(text) ? 'turn' : undefined;
}

/** «تا تب قطع نشده»: until it has stopped. */
function isUntil(tokens: readonly Token[], place: number): boolean {
  if (!/^ن[آ-ی]+ه$/.test(tokens[place].text)) return false;
  for (let at = place - 1; at >= 0 && !/^[،؛.]$/.test(tokens[at].text); at--) if (tokens[at].text === '⩽') return true;
  return false;
}

interface Found {
  denial: Denial;
  text: string;
  place: number;
  /** «منع مصرف ندارد», "not uncommon": two that allow. */
  isUndone?: boolean;
}

export interface Denials {
  found: readonly Found[];
  /** Whether it also says something without a "not". */
  affirms: boolean;
  /** «با», «دارد»: the opposite of a lack. */
  has: boolean;
  /** The cell of a table. */
  isCell: boolean;
}

/** How far behind its "not" a word stands that is turned round, and how far before it in Persian. */
const reaches: Partial<Record<Denial, readonly [behind: number, before: number]>> = { ban: [5, 5], lack: [5, 2], turn: [3, 2] };
const ends = /^[,;:.،؛]$|^(?:and|or|but|و|یا)$/;

export function denialsOf(tokens: readonly Token[]): Denials {
  const found: Found[] = [];
  tokens.forEach(({ text }, place) => {
    const denial = denialAt(tokens, place);
    if (denial) found.push({ denial, text, place });
  });
  found.forEach((one, index) => {
    const next = found[index + 1];
    if (!next || tokens.slice(one.place, next.place).some(({ text }) => ends.test(text))) return;
    const distance = next.place - one.place;
    const isTurned =
      (one.denial === 'not' && distance <= (reaches[next.denial]?.[0] ?? 0)) ||
      (next.denial === 'not' && isPersian(next.text) && distance <= (reaches[one.denial]?.[1] ?? 0));
    if (isTurned) one.isUndone = next.isUndone = true;
  });
  const says = (words: RegExp) => tokens.some(({ text }) => words.test(text));
  return {
    found,
    affirms: says(affirmedVerb),
    has: says(/^(?:با|همراه|دار(?:د|ند|ای)|داشت.*)$/),
    isCell: tokens.length <= mostOfCell,
  };
}
const mostOfCell = 2;
const isPersian = (text: string) => text >= '\u0600';

const isSure = ({ denial }: Found) => denial === 'not' || denial === 'ban' || denial === 'lack';
const isSoft = (one: Found) => !isSure(one);

/** Softer words that the other text has none for: they may stand for a "not". */
const surplus = (here: Denials, there: Denials) =>
  Math.max(0, here.found.filter(isSoft).length - there.found.filter(isSoft).length);

/** Whether nothing stands for a "not" of an English text. */
export function haveLostDenial(english: Denials, persian: Denials): boolean {
  const isFirm = ({ denial }: Found) => denial !== 'soft';
  const count = (found: readonly Found[]) => found.filter(isFirm).length;
  // "Incompatible" as «سازگار».
  if (english.isCell && count(english.found) === english.found.length && count(persian.found) === persian.found.length) {
    if (!english.found.length !== !persian.found.length) return true;
  }
  const isAllowed = persian.found.some(({ denial, isUndone }) => denial === 'ban' && isUndone);
  const answers = persian.found.filter((one) => isSure(one) && !(isAllowed && one.isUndone)).length + surplus(persian, english);
  // "Without delay" is «بی‌درنگ» or «فوری».
  const isLost = (one: Found) => isSure(one) && !one.isUndone && (one.denial !== 'lack' || persian.has);
  const kinds = new Set(english.found.filter(isLost).map(({ denial }) => denial));
  if (kinds.size > answers) return true;
  // "Do not split the tablets, and do not open the capsules": each has its own, unless one verb serves both.
  const verbs = english.found.filter(({ text, isUndone }) => !isUndone && /^(?:not|never|cannot)$/.test(text)).length;
  if (verbs > 1 && verbs > answers && persian.affirms) return true;
  // "Not uncommon" as «ناشایع».
  const isUndone = (one: Found) => !!one.isUndone;
  if (!english.found.some(isUndone) || persian.found.some(isUndone)) return false;
  return count(persian.found) - count(english.found.filter((one) => !isUndone(one))) === 1;
}

/** Whether a Persian text denies what its English one, in whatever words, does not. */
export const haveAddedDenial = (english: Denials, persian: Denials) =>
  persian.found.some((one) => isSure(one) && !one.isUndone) && !english.found.some(isSure) && !surplus(english, persian);

export const denies = ({ found }: Denials) => found.some(isSure);

export const isDenied = (tokens: readonly Token[]) =>
  tokens.some((_token, place) => /^(?:not|ban)$/.test(denialAt(tokens, place) ?? ''));
