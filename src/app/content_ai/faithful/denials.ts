import type { Token } from './tokens';
import { wordSet } from './word-set';

/**
 * Words that deny, a row for each kind. What the first three say must be heard in the other language, in whatever words.
 * The others may stand for one of them: "swallow it whole" is «آن را نجوید».
 */
const rows = {
  not: 'unable unnecessary unsafe unsuitable ineffective inappropriate asymptomatic painless afebrile absent not no never cannot none neither nobody nothing خیر نه هرگز هیچ هیچکدام هیچیک هیچگونه نباید نیست نیستند',
  ban: 'contraindicat* prohibit* forbid* avoid* refrain* withh* discourag* منع منعی ممنوع* کنترا* پرهیز* بپرهیز* اجتناب* خودداری*',
  lack: 'without lack* absen* devoid بدون فاقد عدم نبود فقدان عاری غایب',
  un: 'chance incidental* non indefinit* insufficien* inability inadequate* abnormal* impair* difficult*',
  stop: 'stop* discontin* withdraw* interrupt* omit* skip* miss* ceas* cessation hold held قطع متوقف توقف ترک حذف کنار',
  refuse: 'deny denied exclu* rule ruled رد منتفی',
  prevent: 'prevent* preclu* protect* against مانع* اشکال* ایراد* پیشگیری جلوگیری محافظت دور',
  trouble: 'problem* restrict* concern* limit* fail* مشکل* محدودیت* نگرانی مختل فراموش',
  delay: 'delay* defer* postpon* wait* تاخیر منتظر صبر',
  lose: 'loss lose* losing lost spare* free دست',
  unless: 'unless except* other rather instead مگر جز بجز بجای',
  only: 'only whole alone spontaneous* فقط تنها خودبخود',
  few: 'few little rare* seldom hardly less نادر* ندرت بعید کمتر',
  keep: 'remain* still keep kept same preserv* stable persist* last* wear* همان یکسان',
  negative: 'negative* منفی',
  resist: 'resist* refractory مقاوم*',
  until: 'until before پیش قبل',
  shut: 'open shut fasting immobil* ناشتا',
  limit: 'maximum ≼ ≽ حداکثر',
} as const;
type Row = keyof typeof rows;

const isSureRow = (row: Row) => row === 'not' || row === 'ban' || row === 'lack';
/** These a "not" turns round: "not uncommon", «قطع نکنید». */
const turnable = new Set<Row>(['ban', 'lack', 'un', 'stop', 'refuse', 'prevent', 'trouble', 'delay']);

const whole = new Map<string, Row>();
const beginnings = new Map<string, Row>();
for (const [row, list] of Object.entries(rows) as [Row, string][]) {
  for (const word of list.split(' ')) {
    if (word.endsWith('*')) beginnings.set(word.slice(0, -1), row);
    else whole.set(word, row);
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
  /^(?:i[mnlr][a-z]{4,}[ai]bl[ey]|non[a-z]{4,}|in(?:active|adequate|appropriate|complete|correct|effective|sensitive|suffic).*|un(?!der|d[eu]r|i[^n]|til|it|ct|less)[a-z]{4,}|(?!regard|un)[a-z]{3,}less|غیر.+|نا(?!ش[یم]|حی|ف|خن|قل|چیز|هار|م(?:ه|$|ی|ز)|گه|ی$|رس|زک|ظر|راح)[آ-ی]{2,}|[آ-ی]{2,}ن(?:شده|کرده|یافته))$/;
/** «بی‌اثر», but not «بی‌حسی». */
const noLack = /^(?:حس|هوش|خواب|قرار|اختیار|شتر)/;

function denialAt(tokens: readonly Token[], place: number): Row | undefined {
  const { text, kind } = tokens[place];
  if (kind !== 'word' && kind !== 'sign') return undefined;
  const next = tokens[place + 1]?.text ?? '';
  if (text === 'no' && (/^\d/.test(next) || next === '.')) return undefined;
  // «قانون نُه‌ها».
  if (text === 'نه' && next === 'ها') return undefined;
  if (text === 'بی') return noLack.test(next) ? undefined : 'un';
  if (text === 'not' && /^(?:only|until|just)$/.test(next)) return 'only';
  if (/^(?:rather than|instead of)$/.test(`${text} ${next}`)) return 'not';
  if (isUntil(tokens, place)) return undefined;
  // «مصرف‌نشده».
  if (/^ن(?:شده|کرده|یافته)$/.test(text)) return 'un';
  const known = whole.get(text);
  if (known) return known;
  if (deniedVerb.test(text) && !noDenial.has(text)) return 'not';
  if (deniedNoun.test(text)) return 'lack';
  for (let length = Math.min(text.length, longestBeginning); length > 2; length--) {
    const row = beginnings.get(text.slice(0, length));
    if (row) return row;
  }
  return negatedWord.test(text) ? 'un' : undefined;
}

/** «تا تب قطع نشده»: until it has stopped. */
function isUntil(tokens: readonly Token[], place: number): boolean {
  if (!/^ن(?!داشته)[آ-ی]+ه$/.test(tokens[place].text)) return false;
  for (let at = place - 1; at >= 0 && !/^[،؛.]$/.test(tokens[at].text); at--) if (tokens[at].text === '⩽') return true;
  return false;
}

interface Found {
  row: Row;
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
const farthestBehind = 5;
const farthestBefore: Partial<Record<Row, number>> = { ban: 5, prevent: 5, un: 1 };
const ends = /^[,;:.،؛]$|^(?:and|or|but|و|یا)$/;

export function denialsOf(tokens: readonly Token[]): Denials {
  const found: Found[] = [];
  for (const place of tokens.keys()) {
    const row = denialAt(tokens, place);
    if (row) found.push({ row, place });
  }
  found.forEach((one, index) => {
    const next = found[index + 1];
    if (!next || tokens.slice(one.place, next.place).some(({ text }) => ends.test(text))) return;
    const distance = next.place - one.place;
    const isPersian = tokens[next.place].text >= '\u0600';
    const isTurned =
      (one.row === 'not' && turnable.has(next.row) && distance <= farthestBehind) ||
      (next.row === 'not' && turnable.has(one.row) && isPersian && distance <= (farthestBefore[one.row] ?? 2));
    if (isTurned) one.isUndone = next.isUndone = true;
  });
  const says = (words: RegExp) => tokens.some(({ text }) => words.test(text));
  return {
    found,
    affirms: says(affirmedVerb),
    has: says(/^(?:با|همراه|دار(?:د|ند|ای)|داشت.*)$/),
    isCell: tokens.length === 1,
  };
}

const isSure = ({ row }: Found) => isSureRow(row);
const count = ({ found }: Denials, isWanted: (one: Found) => boolean) => found.filter(isWanted).length;
const softRows = (Object.keys(rows) as Row[]).filter((row) => !isSureRow(row));

/** Softer words that the other text has none for: they may stand for a "not". */
const surplus = (here: Denials, there: Denials) =>
  softRows.reduce((sum, row) => {
    const ofRow = (one: Found) => one.row === row && !one.isUndone;
    return sum + Math.max(0, count(here, ofRow) - count(there, ofRow));
  }, 0);

/** "Not uncommon" as «ناشایع», "excludes it" as «رد نمی‌کند»: only one of them turns a word round that both have. */
function haveTurned(english: Denials, persian: Denials): boolean {
  const more = count(english, isSure) - count(persian, isSure);
  if (more % 2 === 0) return false;
  const [turned, plain] = more > 0 ? [english, persian] : [persian, english];
  return turned.found.some(
    ({ row, isUndone }) =>
      isUndone &&
      row !== 'not' &&
      count(plain, (one) => one.row === row && !one.isUndone) > count(turned, (one) => one.row === row && !one.isUndone),
  );
}

/** Whether nothing stands for a "not" of an English text. */
function hasLost(english: Denials, persian: Denials): boolean {
  const isAllowed = persian.found.some(({ row, isUndone }) => isUndone && (row === 'ban' || row === 'prevent'));
  const answers = count(persian, (one) => isSure(one) && !(one.isUndone && isAllowed)) + surplus(persian, english);
  // "Without delay" is «بی‌درنگ» or «فوری».
  const isLost = (one: Found) => isSure(one) && !one.isUndone && (one.row !== 'lack' || persian.has);
  const lost = english.found.filter(isLost);
  if (new Set(lost.map(({ row }) => row)).size > answers) return true;
  // "Do not split the tablets, and do not open the capsules": each has its own, unless one verb serves both.
  return lost.length > 1 && lost.length > answers && persian.affirms;
}

/** Whether a Persian text denies what its English one, in whatever words, does not. */
const hasAdded = (english: Denials, persian: Denials) =>
  persian.found.some((one) => isSure(one) && !one.isUndone) && !english.found.some(isSure) && !surplus(english, persian);

/** Whether a "not" of one text is missing in the other. */
export function denyOther(english: Denials, persian: Denials): boolean {
  // "Incompatible" as «سازگار».
  if (english.isCell && !english.found.length !== !persian.found.length) return true;
  return haveTurned(english, persian) || hasLost(english, persian) || hasAdded(english, persian);
}

export const countDenials = (denials: Denials) => count(denials, isSure);

export const isDenied = (tokens: readonly Token[]) =>
  tokens.some((_token, place) => /^(?:not|ban)$/.test(denialAt(tokens, place) ?? ''));
