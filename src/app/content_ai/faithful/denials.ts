import type { Token } from './tokens';
import { wordSet } from './word-set';

/**
 * Ways to say "not", in English and Persian. A translator may put one for another, but not for none: "should not be
 * used" is «نباید مصرف شود» or «منع مصرف دارد».
 */
const ways = [
  ['verb', 'not no never cannot none neither nobody nothing نباید نیست نیستند نیستیم نباشد نباشند هرگز'],
  [
    'un',
    'unnecessary ineffective unsafe unsuitable inappropriate unknown unlikely untreated painless asymptomatic inadequate* insufficient ' +
      'unstable unable uncontrolled unresponsive unrelated unexplained unsuccessful',
  ],
  ['ban', 'contraindicat* prohibit* forbid* avoid* refrain* abstain* discourag* منع ممنوع* پرهیز* بپرهیز* اجتناب* خودداری*'],
  ['lack', 'without lack* absen* devoid nil بدون فاقد عدم نبود فقدان عاری'],
  [
    'part',
    'non* insufficiency inactiv* incomplet* incapab* inabilit* insensitiv* insignifican* inoperab* intoleran* indetermina* ' +
      'inevitab* independen* impossib* immobil* immatur* irregular* irreversib* atypical* afebril* asept* disappear* disproport* ' +
      'decompensat* difficult* impair* poor* hidden silent abnormal* غیر* نبوده نشده نیافته نکرده',
  ],
  [
    'stop',
    'stop* lift lifted discontin* withdraw* interrupt* omit* skip* miss missed misses ceas* cessation hold held loss losses lose loses losing lost quit* ' +
      'قطع متوقف توقف ترک حذف کنار',
  ],
  ['withhold', 'withh* defer deferred postpon* spare spared spares deny denied denies denying'],
  ['instead', 'بجای'],
  ['nor', 'نه هیچ هیچکدام هیچیک هیچگونه'],
  ['safe', 'safe safely harmless'],
  ['with', 'با همراه دارای دارد دارند داشت داشتند داشته'],
  ['than', '⩽ ترجیح* عوض'],
  ['unless', 'unless except excepting مگر جز بجز استثنا* مستثن*'],
  ['except', 'exclu* other rather instead rule ruled رد منتفی سوا'],
  [
    'few',
    'only less away free few fewer little rare rarely seldom hardly barely scarcely infrequent* minority too obviat* optional outpatient* فقط تنها نادر* ندرت بعید',
  ],
  [
    'same',
    'controvers* uncertain* differ* change* unchanged same constant* stable preserv* intact remain* still keep همان یکسان مشابه',
  ],
  ['on', 'continu* ادامه'],
  ['resist', 'resist* persist* refractory fail* refus* مقاوم* مقاومت شکست انکار منکر'],
  ['minus', 'negative* minus منفی'],
  ['limit', '≼ ≽ max maximum overlook* حداکثر سقف محدود* تاخیر تعویق موکول صبر'],
  ['until', 'until till'],
  ['fasting', 'fasting ناشتا'],
  ['guard', 'prevent* protect* prophyla* against جلوگیری پیشگیر* پروفیلاکسی محافظت حفاظت مصون دور علیه ضرر'],
] as const;
type Denial = (typeof ways)[number][0];

const whole = new Map<string, Denial>();
const beginnings = new Map<string, Denial>();
for (const [way, words] of ways) {
  for (const word of words.split(' ')) {
    if (word.endsWith('*')) beginnings.set(word.slice(0, -1), way);
    else whole.set(word, way);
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
/** «نداشتن تب»: the absence of fever. */
const deniedNoun = /^ن(?:بود|داشت|شد|کرد|خورد|داد|گرفت|ماند|یافت|رفت|توانست|رسید|دید)ن$/;
/** These only begin like one. */
const noDenial = wordSet('نمیرند نبرد نروی نرسی نشسته نزده ندهی');
const negatedWord =
  /^(?:i[mnlr][a-z]{4,}[ai]ble|un(?!der|d[eu]r|i[^n]|til|it|ct|less)[a-z]{4,}|(?!regard|un)[a-z]{3,}less|نا(?!ش[یم]|حی|ف|خن|قل|چیز|هار|م(?:ه|$|ی|ز)|گه|ی$|رس|زک|ظر|راح)[آ-ی]{2,})$/;
/** «بی‌اثر», but not «بی‌حسی». */
const noLack = /^(?:حس|هوش|خواب|قرار|اختیار|شتر)/;

function wayOf(tokens: readonly Token[], place: number): Denial | undefined {
  const { text, kind } = tokens[place];
  if (kind !== 'word' && kind !== 'sign') return undefined;
  const next = tokens[place + 1]?.text ?? '';
  if (text === 'no' && (/^\d/.test(next) || next === '.')) return undefined;
  if (text === 'بی') return noLack.test(next) ? undefined : 'part';
  // "In all but two".
  if (text === 'but') return tokens[place - 1]?.text === 'all' ? 'unless' : undefined;
  // "Seizure-free", "free of pain".
  if (text === 'free' && (tokens[place - 1]?.text === '-' || /^(?:of|from)$/.test(next))) return 'lack';
  // "Not only", "not until".
  if (text === 'not' && /^(?:only|until|just|un[a-z]{4,}|in(?:frequent|significant))$/.test(next)) return 'few';
  if (text === 'not' && /^(?:all|every|necessarily)$/.test(next)) return 'un';
  if (/^fail/.test(text) && next === 'to') return 'un';
  // «ثابت می‌ماند», but not «ثابت شده است».
  if (text === 'ثابت') return /^(?:شد|کرد|می$|ن)/.test(next) ? undefined : 'same';
  if (/^(?:rather than|instead of)$/.test(`${text} ${next}`)) return 'instead';
  const known = whole.get(text);
  if (known) return known;
  if (deniedVerb.test(text) && !noDenial.has(text)) return 'verb';
  if (deniedNoun.test(text)) return 'lack';
  // «مهارنشده».
  if (/[آ-ی]{2}ن(?:شده|کرده|یافته)$/.test(text)) return 'part';
  for (let length = Math.min(text.length, longestBeginning); length > 2; length--) {
    const way = beginnings.get(text.slice(0, length));
    if (way) return way;
  }
  if (/^un(?!der|expect|affect|involv|restrict)[a-z]{4,}ed$/.test(text)) return 'un';
  return negatedWord.test(text) ? 'part' : undefined;
}

/** «تا تب قطع نشده»: until it has stopped. */
function isUntil(tokens: readonly Token[], place: number): boolean {
  if (!/ن[آ-ی]+ه$/.test(tokens[place].text)) return false;
  for (let at = place - 1; at >= 0 && at > place - farthestUntil; at--) {
    if (/^[،؛.]$/.test(tokens[at].text)) return false;
    if (tokens[at].text === '⩽')
      return /^(?:زمانی|وقتی|هنگامی)$/.test(tokens[at + 1].text) || (tokens[at - 1]?.kind ?? 'mark') === 'mark';
  }
  return false;
}
const farthestUntil = 12;

/** «منع مصرف ندارد», «مانعی ندارد»: two that allow. */
const undoable = /^(?:منع|ممنوع|مانع|اشکال|ایراد)/;
const farthestUndone = 3;
/** "Do not need to avoid", "never without". */
const undoneByNot = new Set<Denial>(['ban', 'lack', 'stop', 'withhold', 'except']);
const farthestDoubled = 5;

/** «نیاز به تخلیه ندارد», «توصیه نمی‌شود»: what is said to be needed or not. */
const asked =
  /^(?:need(?:s|ed)?|requir.*|recommend.*|advis.*|indicat.*|necessary|نیازی?|لازم|لزومی|ضرورتی?|ضروری|اندیکاسیون|توصیه)$/;
const farthestAsked = 4;

export interface Denials {
  ways: ReadonlySet<Denial>;
  /** "Never without", "do not stop": one "not" for two is the opposite. */
  isDoubled: boolean;
  asks: boolean;
  /** «نیاز ندارد». */
  deniesNeed: boolean;
}

export function denialsOf(tokens: readonly Token[]): Denials {
  const found = new Set<Denial>();
  let [isDoubled, deniesNeed] = [false, false];
  let [lastNot, lastUndoable] = [-Infinity, -Infinity];
  tokens.forEach(({ text }, place) => {
    const way = wayOf(tokens, place);
    if (undoable.test(text)) lastUndoable = place;
    if (!way) return;
    if (isPersian(text) && isUntil(tokens, place)) return;
    if (isPersian(text) && way === 'verb' && place - lastUndoable <= farthestUndone) {
      found.delete('ban');
      lastUndoable = -Infinity;
      return;
    }
    if (way === 'verb') lastNot = place;
    else if (undoneByNot.has(way) && !isPersian(text) && place - lastNot <= farthestDoubled) isDoubled = true;
    deniesNeed ||=
      way === 'verb' && tokens.slice(Math.max(0, place - farthestAsked), place).some((token) => asked.test(token.text));
    found.add(way);
  });
  return { ways: found, isDoubled, asks: tokens.some(({ text }) => asked.test(text)), deniesNeed };
}

const isPersian = (text: string) => text >= '\u0600';

/** What the other language may put for a "not" of each kind; the other kinds it may also leave out. */
const substitutes = new Map(
  Object.entries({
    verb: 'fasting un ban lack part stop unless except instead few same on resist minus limit until guard nor withhold',
    un: 'verb ban lack part stop unless except few same on resist minus limit until nor withhold',
    ban: 'verb un lack stop unless except limit until guard withhold',
    withhold: 'verb un ban lack part stop unless except few same resist minus limit until guard nor',
    lack: 'verb un ban part stop unless except same on resist minus limit until nor withhold',
    unless: 'verb ban lack part except few limit until guard withhold',
    instead: 'verb ban lack unless except than nor withhold',
  }).map(([way, others]) => [way as Denial, others.split(' ') as Denial[]]),
);

/** Whether nothing stands for a "not" of an English text. */
export function haveLostDenial(english: Denials, persian: Denials): boolean {
  if (english.isDoubled && !(['verb', 'same', 'on', 'nor'] as const).some((way) => persian.ways.has(way))) return true;
  // "Without delay" is «بی‌درنگ», and only «با» its opposite.
  const isSure = (way: Denial) => way !== 'lack' || persian.ways.has('with');
  return [...substitutes.keys()].some((way) => isSure(way) && isMissing(way, english.ways, persian.ways));
}

/**
 * Whether what an English text needs or recommends is not needed in Persian. Any other «نه» may be faithful: "swallow it
 * whole" is «آن را نجوید».
 */
export const haveAddedDenial = (english: Denials, persian: Denials) =>
  english.asks && persian.deniesNeed && isMissing('verb', persian.ways, english.ways);

function isMissing(way: Denial, here: ReadonlySet<Denial>, there: ReadonlySet<Denial>): boolean {
  if (!here.has(way) || there.has(way)) return false;
  // «بدون علامت» for "asymptomatic" leaves none for another "not".
  const rest = new Set(here);
  rest.delete(way);
  const isTaken = (other: Denial) =>
    rest.has(other) ||
    (other === 'on' && !here.has('stop') && !here.has('withhold')) ||
    ((other === 'lack' || other === 'part') && (rest.has('part') || rest.has('un') || rest.has('safe')));
  return !substitutes.get(way)!.some((other) => there.has(other) && (other === 'verb' || other === 'same' || !isTaken(other)));
}

/** Whether a text denies anything. */
export const denies = ({ ways }: Denials) => ways.has('nor') || [...substitutes.keys()].some((way) => ways.has(way));

export const isDenied = (tokens: readonly Token[]) =>
  tokens.some((_token, place) => {
    const way = wayOf(tokens, place);
    return way === 'verb' || way === 'ban';
  });
