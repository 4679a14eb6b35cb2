import { conceptsOf } from './concepts';
import { numberWords } from './number-words';
import type { Token } from './tokens';
import { durations } from './unit-at';
import { isAffirmedVerb, isDeniedNoun, isDeniedVerb } from './verbs';

/**
 * Words that deny, a row for each kind. What the first three say must be heard in the other language, in whatever words.
 * The others may stand for one of them: "swallow it whole" is «آن را نجوید».
 */
const rows = {
  not: 'not no nor never cannot none neither nobody nothing unable unlikely unnecessary ineffective insufficient خیر نه هرگز هیچ نباید نیست نیستند محال',
  ban: 'contraindicat* prohibit* forbid* avoid* withh* omit* skip* منع منعی ممنوع* کنترا* پرهیز* بپرهیز* دوری اجتناب* خودداری*',
  lack: 'without lack* absen* asymptomatic afebrile painless بدون فاقد فقدان عدم غایب',
  un: 'too دور abnormal* fail* difficult* impair* inabilit* insufficien* inadequate* indefinit* poor* free spare* chance incidental* مستقل خلاف',
  stop: 'stop* discontin* withdraw* interrupt* cease* cessation hold held miss* قطع متوقف ترک حذف رفع منسوخ',
  refuse: 'refus* deny denies denied reject* exclu* rule ruled رد',
  prevent: 'prevent* protect* مانع* اشکال* پیشگیری جلوگیری محافظت امان محروم*',
  trouble: 'danger* harmful hazard* unsafe problem* مشکل* محدودیت* نگرانی مختل',
  delay: 'delay* postpon* defer* تاخیر تعویق معطل',
  ignore: 'ignor* overlook* neglect* نادیده',
  lose: 'lose* losing lost loss forget* forgot*',
  only: 'only alone spontaneous* فقط خودبخود',
  unless: 'unless except* مگر جز بجز بجای',
  few: 'few little rare* seldom hardly scarcely barely ندرت بعید کم',
  keep: 'leave remain* still keep kept preserv* intact stable persist* surviv* last* wear* same open shut whole fasting immobil* یکسان ناشتا* سالم',
  resist: 'resist* refractory مقاوم*',
  limit: '≼ ≽ حداکثر confined',
} as const;
type Row = keyof typeof rows;

const isSureRow = (row: Row) => row === 'not' || row === 'ban' || row === 'lack';
/** These a "not" turns round: "not uncommon", «قطع نکنید». */
const turnable = new Set<Row>(['ban', 'lack', 'un', 'stop', 'prevent', 'trouble', 'delay', 'ignore']);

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
  /^(?:i(?!nevit|nter|njec|nhal|mplant|magin|rrit|nflam)[mnlr][a-z]{3,}[ai]bl[ey]|non[a-z]{4,}|in(?:active|adequate|appropriate|complete|correct|effective|sensitive|suffic).*|un(?!der|d[eu]r|i[^nm]|til|it|ct|less)[a-z]{4,}|(?!regard|un)[a-z]{3,}less|غیر.+|نا(?!ش[یم]|حی|ف|خن|قل|چیز|هار|م(?:ه|$|ی|ز)|گه|ی$|رس$|زک|ظر|راح)[آ-ی]{2,}|[آ-ی]{3,}ناپذیر|[آ-ی]{2,}ن(?:شده|کرده|یافته))$/;
/** «بی‌اثر», but not «بی‌حسی». */
const noLack = /^(?:حس|هوش|خواب|قرار|اختیار|شتر)/;

/** With these a Persian verb has its own "not", too. */
const doubling = /^(?:هرگز|هیچ|هیچگاه)$/;

function denialAt(tokens: readonly Token[], place: number): Row | undefined {
  const { text, kind } = tokens[place];
  if (kind !== 'word' && kind !== 'sign') return undefined;
  const next = tokens[place + 1]?.text ?? '';
  if (text === 'no' && (/^\d/.test(next) || next === '.')) return undefined;
  // «هرگز بیش از ۸ قرص»: the limit has the "not".
  const behind = tokens.slice(place);
  if (
    doubling.test(text) &&
    behind.some((token) => /^[≼≽]$/.test(token.text)) &&
    !behind.some((token) => isDenyingVerb(token.text))
  )
    return undefined;
  // «از آفتاب دوری کنید», «برای دوری از عصب», but not «دوری از مرکز».
  if (text === 'دوری' && tokens[place - 1]?.text !== 'برای' && !/^ن?(?:کن|کرد|شود|گزین)/.test(next)) return undefined;
  // «از خیر آن بگذرید».
  if (text === 'خیر' && tokens[place - 1]?.text === 'از') return 'ban';
  // «نُه از ده», «نُه ماه», «فاکتور نُه».
  if (
    text === 'نه' &&
    ((durations.has(tokens[place + 1]?.unit) && tokens[place - 1]?.kind !== 'mark') ||
      next === 'ها' ||
      /^(?:فاکتور|عصب|شماره|کلاس|گروه|نوع|مرحله|درجه)$/.test(tokens[place - 1]?.text) ||
      /^از (?:\d|ده|هر)/.test(`${next} ${tokens[place + 2]?.text}`))
  )
    return undefined;
  // "Insufficient sleep" is «خواب ناکافی», "is insufficient" «کافی نیست».
  if (text === 'insufficient' && !/^(?:is|are|was|were|be|been)$/.test(tokens[place - 1]?.text)) return 'un';
  // "Keep to the same product" asks for something, "it keeps its shape" does not.
  if (text === 'keep' && next === 'to') return undefined;
  // "Free of pain" and "pain-free", but not "free T4".
  if (text === 'free' && !/^(?:of|from)$/.test(next) && tokens[place - 1]?.text !== '-') return undefined;
  if (text === 'بی') return noLack.test(next) ? undefined : 'un';
  if (text === 'not' && /^(?:only|until|just)$/.test(next)) return 'only';
  if (text === 'only' && /^(?:rarely|seldom|occasionally)$/.test(next)) return undefined;
  // "Until there is no longer any pain" is «تا رفع درد».
  if (text === 'no' && next === 'longer' && tokens.slice(0, place).some((token) => token.text === 'until')) return 'lose';
  if (/^(?:rather than|instead of)$/.test(`${text} ${next}`)) return 'not';
  if (isUntil(tokens, place) || isSoon(tokens, place - 1)) return undefined;
  // «مصرف‌نشده».
  if (/^ن(?:شده|کرده|یافته)$/.test(text)) return /^(?:است|اند|باشد|باشند)$/.test(next) ? 'not' : 'un';
  if (/[آ-ی]ن(?:شده|کرده|یافته)$/.test(text)) return 'un';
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

/** «بدون تاخیر» is "immediately". */
const isSoon = (tokens: readonly Token[], place: number) => tokens[place]?.text === 'بدون' && tokens[place + 1]?.text === 'تاخیر';

/** «تا تب قطع نشده», «تا زمانی که قطع نشود»: until it has stopped. */
function isUntil(tokens: readonly Token[], place: number): boolean {
  const { text } = tokens[place];
  if (text === 'نباید' || text === 'نداشته' || !/(?:[هد]|^نمی)$/.test(text) || !isDeniedVerb(text)) return false;
  // «تا ندانید …، رانندگی نکنید»: of two, the first says until when.
  const isFirst = tokens.slice(place + 1).some((token) => /^(?:نباید|نمی)$/.test(token.text) || isDeniedVerb(token.text));
  for (let at = place - 1; at >= 0 && !/^[،؛.]$/.test(tokens[at].text); at--) {
    // «تا زمانی که دیگر بهبودی حاصل نشود» is "until there is no further".
    if (tokens[at].text === 'دیگر') return false;
    // «تا پیش از پیشرفته شدن علامتی ندارد».
    if (tokens[at].text === '⩽' && /^(?:پیش|قبل)$/.test(tokens[at + 1].text)) return false;
    if (tokens[at].text === '⩽' && tokens[at + 1].kind !== 'number' && !numberWords.has(tokens[at + 1].text))
      return isFirst || text.endsWith('ه') || /^(?:زمانی|وقتی|هنگامی)$/.test(tokens[at + 1].text);
  }
  return false;
}

interface Found {
  row: Row;
  place: number;
  isVerb: boolean;
  /** «نیست», «ندارد». */
  isState: boolean;
  /** «منع مصرف ندارد», "not uncommon": two that allow. */
  isUndone?: boolean;
  isSoon: boolean;
  meanings: readonly number[];
}

export interface Denials {
  found: readonly Found[];
  /** What all its words can mean. */
  meanings: readonly number[];
  /** Words that join what one "not" denies. */
  joints: number;
  /** Whether it also says something without a "not". */
  affirms: boolean;
  /** «تا کشت گرفته نشده، شروع نشود»: it begins after the culture. */
  hasUntil: boolean;
  /** "Unless", which is «تا … نشده». */
  hasUnless: boolean;
  /** «بیش از». */
  compares: boolean;
  /** «با», «دارد»: the opposite of a lack. */
  has: boolean;
}

const sureMeanings = (text: string) => conceptsOf(text).flatMap(({ id, isSure }) => (isSure ? [id] : []));
const isDenyingVerb = (text: string) => /^(?:نباید|نیست)/.test(text) || isDeniedVerb(text);

/** How far behind its "not" a word stands that is turned round, and how far before it in Persian. */
const farthestBehind = 5;
const farthestUn = 2;
const farthestBefore: Partial<Record<Row, number>> = { ban: 5, prevent: 5, un: 1 };
const ends = /^[,;:.،؛]$|^(?:and|or|but|و|یا)$/;

export function denialsOf(tokens: readonly Token[]): Denials {
  let found: Found[] = [];
  for (const [place, { text }] of tokens.entries()) {
    const row = denialAt(tokens, place);
    if (row)
      found.push({
        row,
        place,
        meanings: sureMeanings(isSoon(tokens, place) ? 'فوری' : text),
        isSoon: isSoon(tokens, place),
        isVerb: row === 'not' && isDenyingVerb(text),
        isState: /^(?:نیست|نیستند|نباشد|نباشند|ندارد|ندارند)$/.test(text),
      });
  }
  // «هرگز … ندهید» says it twice.
  found = found.filter(
    (one, index) =>
      !doubling.test(tokens[one.place].text) ||
      !found
        .slice(index + 1)
        .some(({ place, isVerb }) => isVerb && !tokens.slice(one.place, place).some(({ text }) => ends.test(text))),
  );
  found.forEach((one, index) => {
    const next = found[index + 1];
    if (!next || one.isSoon || next.isSoon || tokens.slice(one.place, next.place).some(({ text }) => ends.test(text))) return;
    const distance = next.place - one.place;
    const isPersian = tokens[next.place].text >= '\u0600';
    const isTurned =
      (one.row === 'not' && turnable.has(next.row) && distance <= (next.row === 'un' ? farthestUn : farthestBehind)) ||
      (next.row === 'not' && turnable.has(one.row) && isPersian && distance <= (farthestBefore[one.row] ?? 2));
    if (isTurned) one.isUndone = next.isUndone = true;
  });
  return {
    found,
    meanings: tokens.flatMap(({ text }) => sureMeanings(text)),
    hasUnless: tokens.some(({ text }, place) => text === 'if' && tokens[place + 1]?.text === 'not'),
    hasUntil: tokens.some((_token, place) => isUntil(tokens, place)),
    compares: tokens.some(({ text }) => /^[≺≻]$/.test(text)),
    joints: tokens.filter(({ text }) => /^(?:,|and|or|nor)$/.test(text)).length,
    affirms: tokens.some(
      ({ text }, place) =>
        isAffirmedVerb(text) &&
        tokens[place - 1]?.text !== 'نمی' &&
        !found.some((one) => one.row === 'ban' && one.place === place - 1),
    ),
    has: tokens.some(({ text }) => /^(?:with|ha(?:s|ve|d)|با|همراه|دار(?:د|ند|ای)?|داشت.*|.+ناک|.+دار)$/.test(text)),
  };
}

export const isSure = ({ row, isSoon }: Found) => isSureRow(row) && !isSoon;
const count = ({ found }: Denials, isWanted: (one: Found) => boolean) => found.filter(isWanted).length;

const isPlain = ({ isUndone }: Found) => !isUndone;
const countRow = (denials: Denials, row: Row) => count(denials, (one) => one.row === row && isPlain(one));
const allRows = Object.keys(rows) as Row[];

/** What the other text has no word for: it may stand for a "not". */
const surplus = (here: Denials, there: Denials) => {
  const timesIn = ({ meanings }: Denials, meaning: number) => meanings.filter((one) => one === meaning).length;
  const isUnsaid = (one: Found) =>
    isPlain(one) &&
    !(one.isSoon && !countRow(there, 'delay')) &&
    (isSure(one) ||
      /^un/.test(one.row) ||
      one.meanings.every(
        (meaning) => !timesIn(there, meaning) || (one.row === 'refuse' && timesIn(there, meaning) < timesIn(here, meaning)),
      ));
  return allRows.reduce(
    (sum, row) =>
      sum +
      Math.max(
        0,
        Math.min(
          countRow(here, row) - countRow(there, row),
          count(here, (one) => one.row === row && isUnsaid(one)),
        ),
      ),
    0,
  );
};

/** "Not uncommon" as «ناشایع», "contraindicated" as «منع ندارد»: only one of them turns a word round that both have. */
function haveTurned(english: Denials, persian: Denials): boolean {
  // "Never without food" as «هرگز با غذا».
  const isNeverWithout = english.found.some(({ row, isUndone }) => row === 'lack' && isUndone);
  if (
    isNeverWithout &&
    persian.has &&
    !countRow(persian, 'lack') &&
    !persian.hasUntil &&
    persian.found.length === 1 &&
    persian.found[0].row === 'not'
  )
    return true;
  // "Withheld" as «نباید قطع شود», "not withheld" as «قطع شود».
  const sameOf = (one: Found) => persian.found.filter(({ meanings }) => meanings.some((id) => one.meanings.includes(id)));
  const isTurnedRound = (one: Found) =>
    one.row === 'ban' && sameOf(one).length === 1 && sameOf(one)[0].row === 'stop' && !sameOf(one)[0].isUndone !== !one.isUndone;
  if (english.found.some(isTurnedRound)) return true;
  const more = count(english, isSure) - count(persian, isSure);
  if (more % 2 === 0) return false;
  const [turned, plain] = more > 0 ? [english, persian] : [persian, english];
  return turned.found.some(({ row, isUndone }) => isUndone && row !== 'not' && countRow(plain, row) > countRow(turned, row));
}

const sureRows: readonly Row[] = ['not', 'ban', 'lack'];
/** Which sure rows only one of two texts has. "Without delay" is «فوری», and only «با تاخیر» its opposite. */
const missingRows = (here: Denials, there: Denials) =>
  sureRows.filter(
    (row) =>
      countRow(here, row) &&
      !countRow(there, row) &&
      (row !== 'lack' || there.has) &&
      here.found.some((one) => one.row === row && !isSaid(one, there)),
  );
/** "Withheld" is «قطع شود»: no other "not" need stand for it. */
const isSaid = (one: Found, there: Denials) =>
  one.isSoon
    ? one.meanings.some((id) => there.meanings.includes(id))
    : one.row === 'ban' && there.found.some((other) => isPlain(other) && one.meanings.some((id) => other.meanings.includes(id)));

/** Whether nothing stands for a "not" of an English text. */
function hasLost(english: Denials, persian: Denials): boolean {
  const lost = missingRows(english, persian);
  const isAllowed = persian.found.some(({ row, isUndone }) => isUndone && (row === 'ban' || row === 'prevent'));
  const undone = isAllowed ? 0 : count(persian, ({ row, isUndone }) => !!isUndone && row === 'not');
  const answers = surplus(persian, english) + undone;
  if (lost.length > answers) return true;
  // "Do not split the tablets, and do not open the capsules": each has its own, unless one verb serves both.
  const nots = count(english, (one) => isSure(one) && isPlain(one) && !isSaid(one, persian));
  return (
    nots > 1 &&
    nots > count(persian, isSure) + surplus(persian, english) + (english.hasUnless && persian.hasUntil ? 1 : 0) &&
    persian.affirms
  );
}

/** How far behind another denied verb one stands that goes on with it. */
const widthOfListed = 3;

/** Whether a Persian text denies what its English one, in whatever words, does not. */
function hasAdded(english: Denials, persian: Denials): boolean {
  const spare = (row: Row) => Math.max(0, countRow(english, row) - countRow(persian, row));
  // "It persists" is «برطرف نمی‌شود», but no «نیست», and "at most 4 g" «بیش از ۴ گرم ندهید».
  const nots = persian.found.filter(({ row }) => row === 'not');
  const isState = nots.length > 0 && nots.every((one) => one.isState);
  const unfit = (isState ? spare('keep') : 0) + (persian.compares ? 0 : spare('limit'));
  const excuses = (persian.hasUntil ? 1 : 0) + surplus(english, persian) - unfit + count(english, (one) => !!one.isUndone);
  if (missingRows(persian, english).length && !excuses) return true;
  // "Do not crush or chew" is «خرد نکنید و نجوید», and «هیچ … نیست» says it twice.
  const verbs = persian.found.filter((one) => one.isVerb && isPlain(one));
  // "Swallow it whole" is «نجوید و خرد نکنید».
  const listed = excuses ? verbs.filter(({ place }, at) => at > 0 && place - verbs[at - 1].place <= widthOfListed).length : 0;
  return verbs.length - listed > count(english, isSure) + excuses + english.joints;
}

/** Whether a "not" of one text is missing in the other. */
export function denyOther(english: Denials, persian: Denials): boolean {
  return haveTurned(english, persian) || hasLost(english, persian) || hasAdded(english, persian);
}

/** Whether one text has a "not" more, however a lack is counted: "avoid" is «ندیدن», but "disuse" no "not". */
export const mayTurnOpposites = (one: Denials, other: Denials) =>
  [isSure, (found: Found) => isSure(found) && found.row !== 'lack'].every(
    (isCounted) => count(one, isCounted) !== count(other, isCounted),
  );

export const isDenied = (tokens: readonly Token[]) =>
  tokens.some((_token, place) => /^(?:not|ban)$/.test(denialAt(tokens, place) ?? ''));
