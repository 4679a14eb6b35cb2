import { conceptsOf } from './concepts';
import { isMissingIn, isWord } from './own-words';
import { soundOf } from './sounds';
import type { Token } from './tokens';
import { wordSet } from './word-set';

/** What parts the items and clauses of a sentence. */
const englishJoints = wordSet(', ; : . ( ) | and or nor but except provided unless if');
const persianJoints = wordSet('، ؛ , ; : . ( ) | / و یا هم نیز ولی اما مگر جز اگر');

/** Verbs and the like that go with another word, and that the other language may do without. */
const helpers = wordSet(`
cannot versus respectively others what never always either neither nor turn turns turned lie lies run runs running act acts leave leaves
leaving left carry carries carried bring set sets call calls use uses used using one thing case cases way ways stay
stays hold holds held feel feels look looks appear appears apart away term
شدن شدند شد شدنی کردن کردند کردید باشید باش بود بودن بودند داشت داشتن داشتند ندارد ندارند نداشته نداشت ندارید دارید
دادن دادند دهند بدهد ندهید خودش خودتان آنان آنچه آنجا آنکه هنگامی توان تواند توانید توانند بتوان بتواند نشده نکند
نکرده نیستند گیرند گرفته گرفت بگیرد بگیرید یابند هایی هایش هایتان موارد طوری حالت روی مدت فاصله وقتی زمانی دست کار راه
رود روند رفت رفته رفتن برود دیگر دیگری دیگران بین میان توسط تحت طی ظرف حین دچار مبتلا باز بگذارید گذاشته گذاشتن
نگذارید بیمار کسی کسانی فرد افراد شما همان همین همه رسد برسد رسید رسیده رسیدن آید آمده آمد آمدن بیاید جای بجای جایی
محل قرار انجام همراه بماند ماند مانده ماندن باقی وقت یعنی صورت بصورت کشد بکشد کشید کشیدن زند زند زده زدن بزنید بزند
حتی هنوز پیدا وجود دار دارای دهنده کننده کنندگان گردد برد ببرید بردن آورد آوردن آور سازد سازی گیری گذاری گاه هرگاه
هرچه چنین چنان چیز چیزی سبب لازم کافی همچنین عنوان قابل اید ام ایم تری ترین ترها دستکم نخورد داروی داروهای نوع سمت نظر
سراغ دلیل بنابراین پایان آنکه اینکه بسیار خیلی
`);
const isTold = (token: Token) => isWord(token) && !helpers.has(token.text);

const lengthOf = (tokens: readonly Token[]) =>
  tokens.reduce((sum, { kind, text }) => sum + (kind === 'word' || kind === 'unit' ? text.length : 0), 0);

const wordsOf = (tokens: readonly Token[]) => [...new Map(tokens.filter(isTold).map((token) => [token.text, token])).values()];

/** What stands between the joints of a text. */
function itemsOf(tokens: readonly Token[], joints: ReadonlySet<string | undefined>): Token[][] {
  const items: Token[][] = [[]];
  for (const token of tokens) {
    if (joints.has(token.text)) items.push([]);
    else if (token.kind !== 'mark') items.at(-1)!.push(token);
  }
  return items.filter(({ length }) => length);
}

/**
 * Whether a part was left out: the end of a list, a condition, a warning. Several things speak for it, none of them alone:
 * words without a counterpart, if no others may stand for them; an item that has many of them; fewer items; a short
 * translation. The more of the rest is found again, the surer it is.
 */
export function hasLostPart(english: readonly Token[], persian: readonly Token[]): boolean {
  const isMissing = isMissingIn(persian);
  const words = wordsOf(english);
  const missing = words.filter(isMissing).length;
  const added = wordsOf(persian).filter(isMissingIn(english)).length;
  const items = itemsOf(english, englishJoints);
  const shares = items
    .map((item) => item.filter(isTold))
    .filter(({ length }) => length)
    .map((found) => found.filter(isMissing).length / found.length);
  const length = lengthOf(english);
  return (
    (2.1 * (missing - added)) / Math.sqrt(words.length + 1) +
      4.9 * Math.max(0, ...shares) +
      2.3 * Math.sign(items.length - itemsOf(persian, persianJoints).length) +
      (7.2 * (0.8 * length - lengthOf(persian))) / (length + 10) +
      2 * Math.log(1 + words.length - missing) >
    10.4
  );
}

/** Endings that only names of drugs have. */
const isDrug =
  /^(?!cortisone|monoamine|desferri).*(?:cycline|cillin|m[iy]cin|azole|[st]one|(?<!rter)olone|azine|apine|oxacin|vir|statin|pril|sartan|olol|[zl]am|mab|nib|platin|rubicin|taxel|quine|dipine|formin|gliptin|gliflozin|xaban|parin|caine|profen|fenac|xetine|tyline|triptan|setron|emide|phylline|[bfm]eterol|tropium|sporin|limus|penem|bactam|[dt]idine|trexate|amide|cristine|mustine|barbital|gabalin|zosin|glycoside|[lt]acin|lukast|dronate|rrolate|idol|amine|chicine)s?$/;
const lengthOfName = 4;

/** "Amoxicillin-clavulanate" and "trimethoprim-sulfamethoxazole" have a name of their own. */
const namesOfPairs = new Map([
  ['amoxicillin', /^کو[آا]موکس/],
  ['sulfamethoxazole', /^کوتریموکس/],
]);

/** Whether a drug was left out: «داکسی‌سایکلین» for "doxycycline plus hydroxychloroquine". */
export function hasLostDrug(english: readonly Token[], persian: readonly Token[]): boolean {
  const drugs = english.filter(
    ({ text }) =>
      isDrug.test(text) && !conceptsOf(text).length && !persian.some((other) => namesOfPairs.get(text)?.test(other.text)),
  );
  if (!drugs.length) return false;
  const said = persian.map(({ text }) => soundOf(text)).filter(Boolean);
  const isMissing = isMissingIn(persian);
  return drugs.some((drug) => {
    const sound = soundOf(drug.text);
    return (
      sound.length >= lengthOfName &&
      isMissing(drug) &&
      !said.some(
        (other) =>
          other.startsWith(sound.slice(0, lengthOfName)) ||
          (other.length < lengthOfName ? sound.startsWith(other) : sound.includes(other)),
      )
    );
  });
}
