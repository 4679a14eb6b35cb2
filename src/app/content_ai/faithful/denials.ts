import { conceptsOf } from './concepts';
import { limitWords } from './signs';
import { soundOf } from './sounds';
import type { Token } from './tokens';
import { isDeniedNoun, isDeniedVerb, isFiniteVerb } from './verbs';
import { wordSet } from './word-set';

/**
 * Words that deny, a row for each kind. What the first four say must be heard in the other language, in whatever
 * words; the others may stand for one of them: "do not crush" is «درسته ببلعید».
 */
const rows = {
  not:
    'not rather no never cannot none neither nobody nothing nowhere unable نیست نیستم نیستی نیستیم نیستید نیستند ' +
    'نباید خیر محال',
  lack: 'without lack* absence absent بدون فاقد فقدان عدم عاری غایب',
  other: 'except* unlike مگر جز بجز برخلاف برعکس استثنا*',
  ban:
    'contraindicat* prohibit* forbid* ban banned avoid* withh* omit* omission skip* refrain* abstain* abstinen* abstention discourag* ' +
    'preclud* prevent* avert* refus* deny denies denied reject* exclud* منع منعی قدغن نهی ممنوع* کنتراا* پرهیز* ' +
    'بپرهیز* دوری اجتناب* خوددار* منتفی معاف* بینیاز امتناع برحذر مانع* جلوگیری* پیشگیر* امان مصون* محروم* ممانعت ' +
    'بازدار* رد انکار منکر',
  instead: 'instead otherwise وگرنه بجای عوض غیراین دیگری',
  only: 'only alone فقط تنها شرط مشروط منوط موکول مخصوص حتما جلوی',
  after: 'پس بعد سپس اول ابتدا درست',
  un: 'unfit deficien* inadequate insufficien* spontaneous* own کمبود نچسب نشکن نسوز بیحس',
  few: 'few little rare* seldom hardly scarcely barely spare* ندرت بعید اندک ناچیز چندان* تدریجی بتدریج',
  stop:
    'stop stopp* stops discontin* withdraw* interrupt* cease* cessation delay* postpon* defer* ignor* neglect* forget* ' +
    'hesitat* فراموش* بندد بندند قطع متوقف توقف ترک حذف انصراف منصرف بس تاخیر تعویق',
  fail: 'fail* difficult* impair* poor* too danger* دشوار* مشکل* سخت* ضعیف* ناتوان* اختلال مختل',
  keep:
    'leave left remain* still keep kept hold held intact stable persist* protect* immobil* confined same open shut ' +
    'whole باز سالم درسته یکسان هنوز ثابت پایدار ماند* بماند* محافظ* بیحرکت* همان معمول عادی منفی',
  fast: 'fasting ناشتا*',
  differ: 'differ* distinct متفاوت* متمایز تفاوت* فرق*',
  away:
    'away off remov* out clear lose losing lost loss فاصله کنار دور جدا خالی خارج بردار* پاک رها آزاد بیرون خلاص قید ' +
    'بگذرید عاجز مستقل مقاوم* رفع منسوخ',
} as const;
type Row = keyof typeof rows;

const whole = new Map<string, Row>();
const beginnings = new Map<string, Row>();
for (const [row, list] of Object.entries(rows) as [Row, string][]) {
  for (const word of list.split(' ')) {
    if (word.endsWith('*')) beginnings.set(word.slice(0, -1), row);
    else whole.set(word, row);
  }
}
const longestBeginning = Math.max(...[...beginnings.keys()].map(({ length }) => length));

/** "Uncomplicated", «غیرفعال», «بی‌علامت», but neither "under" nor «بیمار». */
const negatedWord =
  /^(?:un(?!lock|wrap|pack|fold|screw|plug|der|d[eu]r|i[^nm]|til|it|ct|less|like$)[a-z]{4,}|non[a-z]{4,}|i(?!nevit|nter|njec|nhal|mplant|magin|rrit|nflam)[mnlr][a-z]{3,}[ai]bl[ey]|in(?:active|adequate|appropriate|complete|correct|effective|sensitive|suffic|accura|toleran).*|(?!regard|un)[a-z]{3,}less|(?:asymptom|afebril|painless).*|غیر.+|نا(?!به$|ش[یمت]|حی|ف|خن|قل|چیز|چار|گزیر|هار|م(?:ه|$|ی|ز|ند)|گه|ی|رس|زک|ظر|راح|درست|گوار|لو|لتر|لید|پرو|تال|زو|نوگ|ودان|یلو)[آ-ی]{2,}|بی(?!ن|مار|ست|حس|هوش|خواب|ش|فت|فزا|اور|اب|ای|مزه)[آ-ی]{3,}|[آ-ی]{3,}(?:ناپذیر|ن(?:شده|کرده|یافته)))$/;

const endings = /(?:ناپذیر|ن(?:شده|کرده|یافته))$/;
const prefixes = new RegExp(`^(?:un|non|i[mnlr]|a(?=symptom|febrile)|غیر|نا|بی)|less$|${endings.source}`);
/** The word that another one denies: "vaccinated" of "unvaccinated", but nothing of "unconscious", which is a word of its own. */
export function plainWord(word: string): string | undefined {
  if (!negatedWord.test(word)) return undefined;
  const plain = word.replace(prefixes, '');
  const meanings = conceptsOf(plain).map(({ id }) => id);
  const isOwn = conceptsOf(word).some(
    ({ id, isSure, kind }) =>
      isSure && ((word > 'z' && !endings.test(word)) || (kind.sort === 'thing' && !meanings.includes(id))),
  );
  return plain !== word && meanings.length && !isOwn ? plain : undefined;
}

export interface Denial {
  place: number;
  row: Row;
  /** «بیش از ۴ گرم ندهید» sets a limit, «تا … نشده» says until when. */
  isLimit?: boolean;
  isUntil?: boolean;
  /** Where another one stands that undoes it: "should not be stopped", «مانعی ندارد». */
  undoneBy?: number;
  isUndone?: boolean;
  /** Whether it needs a "not" in the other language, too, and not only may stand for one. */
  isSure?: boolean;
}

const isDenyingVerb = (text: string) => /^(?:نباید|نیست(?:م|ی|یم|ید|ند)?)$/.test(text) || isDeniedVerb(text);
const isVerb = ({ text }: Token) => isFiniteVerb(text) || isDenyingVerb(text);
const ends = /^(?:[;:.؛|])$/;
/** With these a Persian verb has its own "not", too. */
const doubling = wordSet('هرگز هیچ هیچگاه');

function denialAt(tokens: readonly Token[], place: number): Row | undefined {
  const { text, kind } = tokens[place];
  if (kind !== 'word') return undefined;
  const [before, next] = [tokens[place - 1]?.text ?? '', tokens[place + 1]?.text ?? ''];
  if (text === 'no' && (/^\d/.test(next) || next === '.')) return undefined;
  if (text === 'not' && /^(?:only|just|until|even)$/.test(next)) return undefined;
  if (text === 'not' && (next === 'as' || before === 'or')) return 'few';
  if (text === 'not' && before === 'if') return 'other';
  // "Household refuse".
  if (text === 'refuse' && !/^[a-z]/.test(next)) return undefined;
  if (`${text} ${next}` === 'no matter' || /^skip lesion/.test(`${text} ${next}`)) return undefined;
  if (text === 'نه' && /^(?:فقط|تنها)$/.test(next)) return undefined;
  if (text === 'yet') return next === 'to' ? 'not' : undefined;
  if (text === 'نه') return before === 'اگر' ? 'other' : 'not';
  if (text === 'free') return /^(?:of|from)$/.test(next) || before === '-' ? 'lack' : undefined;
  if (/^ruled?$/.test(text)) return next === 'out' ? 'ban' : undefined;
  // "Immediately".
  if (/^(?:بدون تاخیر|بدون معطلی|بدون درنگ)$/.test(`${text} ${next}`) || `${before} ${text}` === 'بدون تاخیر') return undefined;
  if (text === 'absence' && /^(?:seizure|epilep|status|attack|and)/.test(next)) return undefined;
  if (text === 'without' && next === 'fail') return undefined;
  if (/^(?:صرف نظر (?!از)|اجتناب ناپذیر|ثابت شده)/.test(`${text} ${next} ${tokens[place + 2]?.text}`))
    return text === 'صرف' ? 'ban' : undefined;
  if (text === 'ناپذیر' && before === 'اجتناب') return undefined;
  // «گچ را باز کنید».
  if (text === 'باز' && /^(?:کن|کرد)/.test(next)) return undefined;
  // «به حال خود بگذارید».
  if (text === 'حال') return next === 'خود' ? 'away' : undefined;
  // «چشم بپوشید», and no eye.
  if (text === 'چشم') return /^ب?پوش/.test(next) ? 'away' : undefined;
  // «در فاصلهٔ انتظار».
  if (text === 'فاصله' && before === 'در') return undefined;
  // «دیابت بی‌مزه».
  if (text === 'بی') return next === 'مزه' ? undefined : /^(?:آن|این)/.test(next) ? 'lack' : 'un';
  // «بر … برتری دارد».
  if (text === 'بجای' && tokens.slice(place, place + 8).some((one) => /^(?:برتر|ترجیح|ارجح|مقدم|اولویت|تقدم)/.test(one.text)))
    return undefined;
  if (doubling.has(text)) {
    const end = tokens.findIndex(
      (token, at) => at > place && (ends.test(token.text) || token.text === 'نه' || isDenyingVerb(token.text)),
    );
    // «هیچ‌کدام، پس …», «هرگز در کنار آن، …».
    const comma = tokens.findIndex((token, at) => at > place && token.text === '،');
    if (comma > 0 && (comma - place < 3 || before === '،') && !tokens.slice(place, comma).some(isVerb)) return 'not';
    // «هرگز مخلوط کنید» lost its "not".
    const hasVerb = tokens.slice(place, end < 0 ? undefined : end).some((token) => isFiniteVerb(token.text));
    return (end >= 0 && !ends.test(tokens[end].text)) || hasVerb || /^(?:بدون|بی)$/.test(before) ? undefined : 'not';
  }
  // «مصرف‌نشده».
  if (/^ن(?:شده|کرده|یافته|خورده|پخته)$/.test(text) && !/^(?:است|اند|اید|بود|باش.*)$/.test(next)) return 'un';
  // «چیزی به نوبت بعد نمانده»: it is almost time.
  if (text === 'نمانده' && tokens.slice(Math.max(0, place - 6), place).some((one) => one.text === 'چیزی')) return undefined;
  // «چیزی از آن کم ندارد»: it is as good.
  if (before === 'کم' && /^ندا(?:ر|شت)/.test(text)) return undefined;
  if (isDeniedVerb(text)) return 'not';
  if (isDeniedNoun(text)) return 'lack';
  const known = whole.get(text);
  if (known) return known;
  for (let length = Math.min(text.length, longestBeginning); length > 2; length--) {
    const row = beginnings.get(text.slice(0, length));
    if (row) return row;
  }
  return negatedWord.test(text) ? 'un' : undefined;
}

/** «تا خوب نشده، نبوسید» and "until there is no more pain", but not «تا ۲۴ ساعت نبوسید». */
function isUntil(before: readonly Token[], verb: string): boolean {
  // Only the first verb says until when.
  const last = before.findLastIndex(({ text }) => joints.test(text) || isFiniteVerb(text) || isDenyingVerb(text));
  const clause = before.slice(last + 1);
  const until = clause.findIndex(({ text }) => text === 'until' || text === '⩽');
  const next = clause[until + 1]?.text ?? '';
  return (
    until >= 0 &&
    (verb < 'آ' || /^(?:زمانی|وقتی|هنگامی|که)$/.test(next) || (/(?:ه|[^ی]د)$/.test(verb) && !/^(?:پیش|قبل|\d.*)$/.test(next)))
  );
}

/** A "not" near these makes none. */
const turnable: ReadonlySet<Row> = new Set(['ban', 'stop']);
const joints = /^(?:[,;:.،؛]|and|or|but|و|یا)$/;
const farthestTurned = 3;
const farthestBefore = 2;

function denialsOf(tokens: readonly Token[]): Denial[] {
  const found = denialsAlone(tokens);
  found.forEach((one, index) => {
    const next = found[index + 1];
    if (!next || one.undoneBy !== undefined) return;
    // «نگذارید … ندیده باشد».
    if (
      /^(?:نگذار|نگذرد|نمی گذ)/.test(`${tokens[one.place].text} ${tokens[one.place + 1].text}`) &&
      next.row === 'not' &&
      /^ن.*[ده]$/.test(tokens[next.place].text) &&
      !tokens[next.place].text.endsWith('ید')
    ) {
      [one.undoneBy, next.undoneBy] = [next.place, one.place];
      return;
    }
    if (tokens.slice(one.place, next.place).some(({ text }) => joints.test(text))) return;
    const distance = next.place - one.place;
    const isPersian = tokens[next.place].text > 'آ';
    const isTurned = isPersian
      ? next.row === 'not' && tokens[next.place].text !== 'نباید' && turnable.has(one.row) && distance <= farthestBefore
      : one.row === 'not' && turnable.has(next.row) && distance <= farthestTurned;
    if (isTurned) [one.undoneBy, next.undoneBy] = [next.place, one.place];
  });
  return found;
}

function denialsAlone(tokens: readonly Token[]): Denial[] {
  return tokens.flatMap((_token, place): Denial[] => {
    const row = denialAt(tokens, place);
    if (!row) return [];
    const isVerb = row === 'not' || (row === 'un' && isDeniedVerb(tokens[place].text));
    const until = isVerb && isUntil(tokens.slice(0, place), tokens[place].text);
    if (row !== 'not' && !until) return [{ place, row }];
    let [from, to] = [place, place];
    while (from > 0 && !ends.test(tokens[from - 1].text)) from--;
    while (to < tokens.length && !ends.test(tokens[to].text)) to++;
    return [
      {
        place,
        row: 'not',
        isLimit: tokens.slice(from, to).some(({ text }) => /^[≺≻≼≽⋖⋗≶]$/.test(text)),
        isUntil: until,
      },
    ];
  });
}

/** What the words of a text can mean, and how they sound. */
const meaningsOf = (text: string) => [...conceptsOf(text).flatMap(({ id, isSure }) => (isSure ? [id] : [])), soundOf(text)];

/** «هیچ راهی بهتر از آن نیست», «به پای آن نمی‌رسد» say of something that it is the best. */
const isBeyondAll = /(?:^| )(?:هیچ .*(?:[≶≻≺]|اندازه|سرعت|بهتر|بدتر) .*|به پای .* نمی رس.*)$/;

function saysBeyondAll(tokens: readonly Token[], place: number): boolean {
  const start = tokens.slice(0, place).findLastIndex(({ text }) => isDenyingVerb(text)) + 1;
  const clause = tokens.slice(start, place + 2).map(({ text }) => text);
  return isBeyondAll.test(clause.join(' '));
}

/** «حتی ۳۰ درصد هم …», «هنوز دوماهه نشده». */
function saysNotEven(tokens: readonly Token[], place: number): boolean {
  const before = tokens.slice(Math.max(0, place - 8), place);
  const even = before.findIndex(({ text }) => /^(?:حتی|هنوز)$/.test(text));
  // «۳۰ متر هم نمی‌رود».
  if (before.some(({ text }, at) => text === 'هم' && before[at - 1]?.unit)) return true;
  return even >= 0 && before.slice(even).some(({ unit }) => unit) && !before.some(({ text }) => text === 'هیچ');
}

/** «صبحانه نخورده», «یک سال نگذشته», and «نباید به بعد از آن بیفتد». */
const saysBefore = (tokens: readonly Token[], place: number) =>
  tokens[place].text === 'نباید'
    ? tokens.slice(place, place + 6).some(({ text }) => text === '⊱')
    : /^ن[آ-ی]+[تد]ه$/.test(tokens[place].text) && !/^(?:است|اند|اید|ام|بود|باش.*|و)$/.test(tokens[place + 1]?.text);

const sureRows: ReadonlySet<Row> = new Set(['not', 'lack', 'other', 'ban']);

/** What a text denies, as far as the other one does not say the same with another word than a "not". */
function denialsBeside(tokens: readonly Token[], other: readonly Token[]): Denial[] {
  const alone = denialsOf(tokens);
  if (!alone.length) return [];
  const has = (words: RegExp) => other.some(({ text }) => words.test(text));
  const said = new Set(
    other
      .flatMap(({ text }, at) => (isDenyingVerb(text) || other[at - 1]?.text === 'بدون' ? [] : meaningsOf(text)))
      .filter((meaning) => meaning),
  );
  const isSaid = (text: string) => meaningsOf(text).some((meaning) => said.has(meaning));
  const hasLimit = other.some(({ text }) => /^(?:[≼≽⩽≤≥]|only|بالاترین|بیشترین)$/.test(text) || limitWords.has(text));
  const hasUnless = other.some(({ text }, place) => text === 'if' && other[place + 1]?.text === 'not');
  // "Not before" is «تا … نشده، ندهید», and "before" alone may be.
  const hasUntil = tokens.some(({ text }) => /^[آ-ی]/.test(text))
    ? hasUnless || has(/^(?:until|till|throughout)$/) || (has(/^(?:before|without)$/) && has(/^(?:not|no|never|cannot)$/))
    : has(/^⩽$/);
  const hasSuperlative = has(/^(?:most|least|best|worst|than|[a-z]{3,}est|≻|≺)$/) && !has(/^(?:not?|never|cannot|none|nothing)$/);
  const hasLess = has(/^[≺<⩽]$/);
  const hasEnd =
    alone.filter(({ row }) => sureRows.has(row) || row === 'un').length === 1 &&
    has(/^(?:before|within|by|⩽|≼|⋖)$/) &&
    !has(/^(?:[≽≥]|wait)$/) &&
    !other.some((_token, at) => denialAt(other, at));
  const hasIf = has(/^(?:if|provided)$/) && !hasUnless;
  const hasWait = has(/^wait$/) && !has(/^(?:not?|never|without)$/);
  const hasStop = has(/^(?:subsid|resol|disappear|ceas|stop|reliev|abat|settl|vanish|now$)/);
  const hasNine = has(/^(?:nine|ninth|ix|\d*9)$/);
  const found = alone.flatMap((denial): Denial[] => {
    const { place, row, isLimit, isUntil } = denial;
    const { text } = tokens[place];
    // «تا نیم ساعت مسواک نزنید» is "wait half an hour".
    if (row === 'not' && hasWait && tokens.slice(0, place).some((one) => one.text === '⩽')) return [];
    // «نُه از ده».
    if (text === 'نه' && row === 'not' && hasNine) return [];
    if (row === 'not' && hasSuperlative && saysBeyondAll(tokens, place)) return [];
    // «حتی ۳۰ درصد هم پایین نیامده» is "by less than 30%".
    if (row === 'not' && hasLess && saysNotEven(tokens, place)) return [];
    if (isUntil && hasUntil) return hasUnless ? [{ ...denial, row: 'other' }] : [];
    if (hasEnd && saysBefore(tokens, place)) return [];
    // "Not until" is «پس از».
    if (row === 'after' && !hasUntil) return [];
    // "Provided that" is "if", and "on its own" «خودبه‌خود».
    if ((text === 'شرط' && hasIf) || (/^(?:own|spontan)/.test(text) && has(/^خود/))) return [];
    if (row === 'only' && hasUntil) return [denial, denial];
    // "Stop" is «قطع کنید», but "unnecessary" no «ضروری».
    if (
      !/^(?:not|lack|other)$/.test(row) &&
      isSaid(text) &&
      !(row === 'un' && (plainWord(text) || (text < 'آ' && negatedWord.test(text))))
    )
      return [];
    // «دیگر تب ندارد» is "fever subsides".
    if (row === 'not' && hasStop && isNoLonger(tokens, place)) return [denial];
    return [{ ...denial, isSure: sureRows.has(row) && !(isLimit && hasLimit) && !(isUntil && has(/^before$/)) }];
  });
  // What both texts say undoes nothing.
  return found.map((one) => ({ ...one, isUndone: found.some(({ place }) => place === one.undoneBy) }));
}

export type BothDenials = readonly [english: readonly Denial[], persian: readonly Denial[]];

/** What two texts deny. */
export const denialsOfBoth = (english: readonly Token[], persian: readonly Token[]): BothDenials => [
  denialsBeside(english, persian),
  denialsBeside(persian, english),
];

/** "Asymptomatic" is «بدون علامت». */
const groupOf = ({ row }: Denial): Row => (row === 'un' ? 'lack' : row);

/** Whether a "not" of the first text is missing in the other one: nothing there can stand for it. */
export function hasLostDenial(here: readonly Denial[], there: readonly Denial[]): boolean {
  const groups = new Set([...here, ...there].map(groupOf));
  let [lost, added] = [0, 0];
  for (const group of groups) {
    const [ofGroup, ofGroupThere] = [here, there].map((denials) =>
      denials.filter((one) => groupOf(one) === group && !one.isUndone),
    );
    const more = ofGroup.length - ofGroupThere.length;
    if (more > 0) lost += Math.min(more, ofGroup.filter(({ isSure }) => isSure).length);
    else added -= more;
  }
  return lost > added;
}

const countNots = (denials: readonly Denial[]) => denials.filter(({ row }) => row === 'not').length;

/** Whether one text has a "not" more: it may turn the opposite of what the other one says. */
export const denyUnevenly = ([here, there]: BothDenials) => countNots(here) !== countNots(there);

/** Whether a word itself says no: "avoid", «منع». */
export const refuses = (tokens: readonly Token[], place: number) => /^(?:ban|stop)$/.test(denialAt(tokens, place) ?? '');

/** «دیگر مصرف نمی‌کند». */
export const isNoLonger = (tokens: readonly Token[], place: number) =>
  tokens.slice(Math.max(0, place - 6), place).some(({ text }) => text === 'دیگر');

export const isDenied = (tokens: readonly Token[]) =>
  tokens.some((_token, place) => /^(?:not|ban)$/.test(denialAt(tokens, place) ?? ''));
