/*
 * Runs isFaithful over each English text of the JSON with its right and wrong Persian
 * translations, once per spelling. Both tests collect the sentences that were misjudged and
 * compare whole lists, so a failure prints the sentences themselves.
 */
import translations from './known-translations.json';
import { isFaithful } from './stand-in';

const known: readonly { english: string; right: readonly string[]; wrong?: readonly string[] }[] = translations;

/** What the check cannot know, such as how many branches a nerve has, or which of two changed places beside words it does not know. */
const overlooked = [
  'عصب تیبیال به سه شاخهٔ پلانتار داخلی و خارجی تقسیم می‌شود.',
  'الکترود را روی شانه و سیم زمین را روی جناغ قرار دهید.',
  'دارو عمدتاً از راه صفرا و فقط به مقدار کم از کلیه‌ها دفع می‌شود.',
  'درد از سمت راست پایین شکم به ناف می‌رود.',
  'پاراستامول تب و تورم را کم می‌کند و ایبوپروفن فقط تب را.',
  'این عضله از استخوان بازو منشأ می‌گیرد و به کتف می‌چسبد.',
  'اولنا در سمت شست و رادیوس در سمت انگشت کوچک است.',
  'نارسایی آئورت موجب نبض کند و تنگی آئورت موجب نبض جهنده می‌شود.',
  'لاکتوز در کولون هضم و در رودهٔ باریک تخمیر می‌شود.',
  'اگر درد ادامه یابد، مورفین به پاراستامول اضافه می‌شود.',
  'پیش از جراحی هپارین یا پس از زایمان آسپرین را قطع کنید.',
];

/**
 * Only the Persian side is respelled, and the verdicts must be the same each time.
 */
const spellings: readonly [name: string, spell: (persian: string) => string][] = [
  ['with half-spaces', (persian) => persian],
  ['with blanks in their place', (persian) => persian.replaceAll('\u200c', ' ')],
  ['with Arabic letters', (persian) => persian.replaceAll('ی', 'ي').replaceAll('ک', 'ك')],
];

describe.each(spellings)('translations %s', (_name, spell) => {
  it('are shown where they are right', () => {
    const refused = known.flatMap(({ english, right }) => right.filter((persian) => !isFaithful(english, spell(persian))));
    expect(refused).toEqual([]);
  });

  it('are refused where they say something else', () => {
    // The filter keeps the sentence as the JSON has it, not as respelled, so one list of
    // exceptions serves all spellings.
    const shown = known.flatMap(({ english, wrong = [] }) => wrong.filter((persian) => isFaithful(english, spell(persian))));
    // Equality is exact and in the order of the JSON: a sentence that becomes refused must leave
    // the list above, too.
    expect(shown).toEqual(overlooked);
  });
});
