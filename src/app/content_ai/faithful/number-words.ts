import { wordSet } from './word-set';

/** A word that says a number. */
export interface NumberWord {
  value: number;
  /** The other language may do without it: "a tablet" is «یک قرص», "both" is «هر دو». */
  isLoose: boolean;
}

const certain = `
0 zero صفر|2 two twice twofold دو|3 three thrice third threefold سه سوم سومین|4 four fourth fourfold چهار چهارم چهارمین|5 five fifth پنج پنجم پنجمین
6 six sixth ششم ششمین|7 seven seventh هفت هفتم هفتمین|8 eight eighth هشت هشتم هشتمین|9 nine ninth نهم نهمین|10 ten tenth tenfold ده دهم دهمین
11 eleven یازده|12 twelve twelfth dozen دوازده|13 thirteen سیزده|14 fourteen چهارده|15 fifteen پانزده|16 sixteen شانزده|17 seventeen هفده
18 eighteen هجده|19 nineteen نوزده|20 twenty بیست|30 thirty|40 forty چهل|50 fifty پنجاه|60 sixty شصت|70 seventy هفتاد
80 eighty هشتاد|90 ninety نود|100 hundred صد یکصد|200 دویست|300 سیصد|400 چهارصد|500 پانصد|600 ششصد|700 هفتصد|800 هشتصد
900 نهصد|0.5 half نیم نصف نصفه|0.25 ربع`;

/** Among them words that can mean something else: «شش» is also the lung, «نه» "no", «سی» the letter C. */
const loose = `
1 one once a an per each every single first any daily hourly weekly monthly yearly annually یک یکی تک یکم اول اولین نخست نخستین
24 شبانروز
2 secondly both either double doubled doubles doubling dual pair couple other secondary bilateral bipolar biphasic biventricular bivalent دوم دومین مضاعف
3 triple|4 quadruple|6 شش|9 نه|30 سی|0.5 halve halved نیمه نیمی|0.25 quarter quadrant quadrants`;

function wordsOf(table: string, isLoose: boolean): [string, NumberWord][] {
  return table
    .trim()
    .split(/[|\n]/)
    .flatMap((row) => {
      const [value, ...words] = row.split(' ');
      return words.map((word): [string, NumberWord] => [word, { value: Number(value), isLoose }]);
    });
}

export const numberWords: ReadonlyMap<string, NumberWord> = new Map([...wordsOf(certain, false), ...wordsOf(loose, true)]);

export const magnitudes: ReadonlyMap<string, number> = new Map([
  ['hundred', 100],
  ['thousand', 1e3],
  ['هزار', 1e3],
  ['million', 1e6],
  ['میلیون', 1e6],
  ['billion', 1e9],
  ['میلیارد', 1e9],
]);

/** With these a number word makes another word: «دو سوکور», «سه گانه», "half-life". */
const otherWord =
  /^(?:سو|سوکور|سویه|طرفه|قطبی|جانبه|گانه|شنبه|ظرفیتی|بعدی|ماهه|لتی|لختی|حلقه|قلو[آ-ی]*|رخ|پز|خیز|کره|تنه|فوقانی|تحتانی|بالایی|پایینی|life|lives)$/;
export const isPartOfOtherWord = (next: string | undefined) => !!next && otherWord.test(next);

/** Places in a row, which the other language may leave out. */
export const ordinals = wordSet(
  'first secondly third fourth fifth sixth seventh eighth ninth tenth twelfth secondary primary ' +
    'اول اولین نخست نخستین یکم دوم دومین سوم سومین چهارم چهارمین پنجم پنجمین ششم ششمین هفتم هفتمین هشتم هشتمین نهم نهمین دهم دهمین',
);

const romans = 'i ii iii iv v vi vii viii ix x xi xii'.split(' ');
/** Before these numbers, "grade two" is the second one. */
const ranks = 'type grade stage class phase factor group level degree category نوع تیپ درجه گرید مرحله استیج کلاس رده فاز فاکتور';
export const beforePlaces = wordSet(`${ranks} day week month`);
const beforeRomans = wordSet(
  `${ranks} types grades stages classes phases factors angiotensin groups part levels mobitz nerve nerves انواع گروه عصب اعصاب`,
);
const besideRomans = wordSet(', ، and or to و یا تا -');

/** "Type II", "nerves III, IV, and VI": only beside such a word, for "IV" is also a vein. */
export function romanNumber(tokens: readonly { text: string }[], place: number): number {
  // "Stage IIIB".
  const value = romans.indexOf(tokens[place].text.replace(/(?<=[ivx])[a-d]$/, '')) + 1;
  if (!value) return 0;
  let before = place - 1;
  while (besideRomans.has(tokens[before]?.text) || romans.includes(tokens[before]?.text)) before--;
  return beforeRomans.has(tokens[before]?.text) ? value : 0;
}

const placeWords = [...ordinals].flatMap((word): [string, number][] => {
  const value = numberWords.get(word!)?.value ?? 0;
  return value > 2 ? [[word!, value], ...(/[a-z]$/.test(word!) ? [[`${word}s`, value] as [string, number]] : [])] : [];
});
const regularPlaces = [...numberWords, ...[...magnitudes].map(([word, value]) => [word, { value }] as const)]
  .filter(([word, { value }]) => value > 10 && !ordinals.has(word))
  .flatMap(([word, { value }]) =>
    (/[a-z]/.test(word) ? [`${word.replace(/y$/, 'ie')}th`, `${word.replace(/y$/, 'ie')}ths`] : [`${word}م`]).map(
      (place): [string, number] => [place, value],
    ),
  );

/** Of how many parts "thirds", "tenth", «ششم» and «هزارم» are one, after a number: not the place in a row. */
export const fractionWords: ReadonlyMap<string, number> = new Map([
  ['half', 2],
  ['quarter', 4],
  ['quarters', 4],
  ['ربع', 4],
  ...placeWords,
  ...regularPlaces,
]);
