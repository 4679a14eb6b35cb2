import type { Token } from './tokens';
import { isAffirmedVerb, isDeniedNoun, isDeniedVerb } from './verbs';

/**
 * Words that deny, a row for each kind. What the first three say must be heard in the other language, in whatever words.
 * The others may stand for one of them: "swallow it whole" is «آن را نجوید».
 */
const rows = {
  not: 'not no never cannot none neither nobody nothing unable unlikely unnecessary unsafe ineffective insufficient خیر نه هرگز هیچ هیچکدام هیچیک هیچگونه نباید نیست نیستند',
  ban: 'contraindicat* prohibit* forbid* avoid* refrain* withh* omit* skip* منع منعی ممنوع* کنترا* پرهیز* بپرهیز* اجتناب* خودداری*',
  lack: 'without lack* absen* asymptomatic painless بدون فاقد فقدان عدم نبود غایب',
  un: 'abnormal* insufficien* indefinit* independent* free spare* chance مستقل',
  stop: 'stop* discontin* withdraw* interrupt* cessation hold قطع متوقف ترک حذف',
  refuse: 'deny exclu* rule ruled رد',
  prevent: 'prevent* protect* مانع* اشکال* پیشگیری جلوگیری محافظت',
  trouble: 'problem* مشکل* محدودیت* نگرانی مختل',
  delay: 'delay* defer* postpon* تاخیر تعویق',
  ignore: 'ignor* نادیده',
  only: 'only spontaneous* فقط تنها خودبخود',
  unless: 'unless except* مگر جز بجز بجای',
  few: 'rare* seldom نادر* ندرت بعید کم',
  keep: 'remain* persist* last* wear* same open shut whole fasting immobil* یکسان ناشتا*',
  resist: 'resist* refractory مقاوم*',
  limit: 'maximum ≼ ≽ حداکثر',
} as const;
type Row = keyof typeof rows;

const isSureRow = (row: Row) => row === 'not' || row === 'ban' || row === 'lack';
/** These a "not" turns round: "not uncommon", «قطع نکنید». */
const turnable = new Set<Row>(['ban', 'lack', 'un', 'stop', 'refuse', 'prevent', 'trouble', 'delay', 'ignore']);

const whole = new Map<string, Row>();
const beginnings = new Map<string, Row>();
for (const [row, list] of Object.entries(rows) as [Row, string][]) {
  for (const word of list.split(' ')) {
    if (word.endsWith('*')) beginnings.set(word.slice(0, -1), row);
    else whole.set(word, row);
  }
}
const longestBeginning = Math.max(...[...beginnings.keys()].map(({ length }) => length));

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
  // «از جفت رد می‌شود»: it passes.
  if (text === 'رد' && tokens.slice(Math.max(0, place - 4), place).some((token) => token.text === 'از')) return undefined;
  // «مصرف‌نشده».
  if (/^ن(?:شده|کرده|یافته)$/.test(text)) return 'un';
  const known = whole.get(text);
  if (known) return known;
  if (isDeniedVerb(text)) return 'not';
  if (isDeniedNoun(text)) return 'lack';
  for (let length = Math.min(text.length, longestBeginning); length > 2; length--) {
    const row = beginnings.get(text.slice(0, length));
    if (row) return row;
  }
  return negatedWord.test(text) ? 'un' : undefined;
}

/** «تا تب قطع نشده», «تا زمانی که قطع نشود»: until it has stopped. */
function isUntil(tokens: readonly Token[], place: number): boolean {
  if (!/^ن(?!داشته)[آ-ی]+[هد]$/.test(tokens[place].text)) return false;
  for (let at = place - 1; at >= 0 && !/^[،؛.]$/.test(tokens[at].text); at--) {
    if (tokens[at].text === '⩽') return tokens[place].text.endsWith('ه') || /^(?:زمانی|وقتی|هنگامی)$/.test(tokens[at + 1].text);
  }
  return false;
}

interface Found {
  row: Row;
  place: number;
  isVerb: boolean;
  /** «منع مصرف ندارد», "not uncommon": two that allow. */
  isUndone?: boolean;
}

export interface Denials {
  found: readonly Found[];
  /** Words that join what one "not" denies. */
  joints: number;
  /** Whether it also says something without a "not". */
  affirms: boolean;
  /** «تا کشت گرفته نشده، شروع نشود»: it begins after the culture. */
  hasUntil: boolean;
  /** «با», «دارد»: the opposite of a lack. */
  has: boolean;
  /** The cell of a table. */
  isCell: boolean;
}

const isDenyingVerb = (text: string) => /^(?:نباید|نیست)/.test(text) || isDeniedVerb(text);

/** How far behind its "not" a word stands that is turned round, and how far before it in Persian. */
const farthestBehind = 5;
const farthestUn = 2;
const farthestBefore: Partial<Record<Row, number>> = { ban: 5, prevent: 5, un: 1 };
const ends = /^[,;:.،؛]$|^(?:and|or|but|و|یا)$/;

export function denialsOf(tokens: readonly Token[]): Denials {
  const found: Found[] = [];
  for (const place of tokens.keys()) {
    const row = denialAt(tokens, place);
    if (row) found.push({ row, place, isVerb: row === 'not' && isDenyingVerb(tokens[place].text) });
  }
  found.forEach((one, index) => {
    const next = found[index + 1];
    if (!next || tokens.slice(one.place, next.place).some(({ text }) => ends.test(text))) return;
    const distance = next.place - one.place;
    const isPersian = tokens[next.place].text >= '\u0600';
    const isTurned =
      (one.row === 'not' && turnable.has(next.row) && distance <= (next.row === 'un' ? farthestUn : farthestBehind)) ||
      (next.row === 'not' && turnable.has(one.row) && isPersian && distance <= (farthestBefore[one.row] ?? 2));
    if (isTurned) one.isUndone = next.isUndone = true;
  });
  return {
    found,
    hasUntil: tokens.some((_token, place) => isUntil(tokens, place)),
    joints: tokens.filter(({ text }) => /^(?:,|and|or|nor)$/.test(text)).length,
    affirms: tokens.some(({ text }) => isAffirmedVerb(text)),
    has: tokens.some(({ text }) => /^(?:با|همراه|دار(?:د|ند|ای)?|داشت.*|.+ناک)$/.test(text)),
    isCell: tokens.length === 1,
  };
}

export const isSure = ({ row }: Found) => isSureRow(row);
const count = ({ found }: Denials, isWanted: (one: Found) => boolean) => found.filter(isWanted).length;

const isPlain = ({ isUndone }: Found) => !isUndone;
const countRow = (denials: Denials, row: Row) => count(denials, (one) => one.row === row && isPlain(one));
const allRows = Object.keys(rows) as Row[];

/** What the other text has no word of the same row for: it may stand for a "not". */
const surplus = (here: Denials, there: Denials) =>
  allRows.reduce((sum, row) => sum + Math.max(0, countRow(here, row) - countRow(there, row)), 0);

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

const sureRows: readonly Row[] = ['not', 'ban', 'lack'];
/** Which sure rows only one of two texts has. */
const missingRows = (here: Denials, there: Denials) => sureRows.filter((row) => countRow(here, row) && !countRow(there, row));

/** Whether nothing stands for a "not" of an English text. */
function hasLost(english: Denials, persian: Denials): boolean {
  // "Without delay" is «بی‌درنگ» or «فوری».
  const lost = missingRows(english, persian).filter((row) => row !== 'lack' || persian.has);
  const isAllowed = persian.found.some(({ row, isUndone }) => isUndone && (row === 'ban' || row === 'prevent'));
  const undone = isAllowed ? 0 : count(persian, ({ row, isUndone }) => !!isUndone && row === 'not');
  const answers = surplus(persian, english) + undone;
  if (lost.length > answers) return true;
  // "Do not split the tablets, and do not open the capsules": each has its own, unless one verb serves both.
  const nots = count(english, (one) => isSure(one) && isPlain(one));
  return nots > 1 && nots > count(persian, (one) => isSure(one) && isPlain(one)) + answers && persian.affirms;
}

/** Whether a Persian text denies what its English one, in whatever words, does not. */
function hasAdded(english: Denials, persian: Denials): boolean {
  const excuses = (persian.hasUntil ? 1 : 0) + surplus(english, persian) + count(english, (one) => !!one.isUndone);
  if (missingRows(persian, english).length && !excuses) return true;
  // "Do not crush or chew" is «خرد نکنید و نجوید», and «هیچ … نیست» says it twice.
  const verbs = count(persian, (one) => one.isVerb && isPlain(one));
  return verbs > count(english, isSure) + excuses + english.joints;
}

/** Whether a "not" of one text is missing in the other. */
export function denyOther(english: Denials, persian: Denials): boolean {
  // "Incompatible" as «سازگار».
  const isClear = (one: Found) => isSure(one) || one.row === 'un';
  if (english.isCell && !count(english, isClear) !== !count(persian, isClear)) return true;
  return haveTurned(english, persian) || hasLost(english, persian) || hasAdded(english, persian);
}

export const countDenials = (denials: Denials) => count(denials, isSure);

export const isDenied = (tokens: readonly Token[]) =>
  tokens.some((_token, place) => /^(?:not|ban)$/.test(denialAt(tokens, place) ?? ''));
