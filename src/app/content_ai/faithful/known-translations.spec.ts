import translations from './known-translations.json';
import { isFaithful } from './stand-in';

const known: readonly { english: string; right: readonly string[]; wrong?: readonly string[] }[] = translations;

/** What the check cannot know, such as how many branches a nerve has. */
const overlooked = [
  'عصب تیبیال به سه شاخهٔ پلانتار داخلی و خارجی تقسیم می‌شود.',
  'داروی ژنریک به خوبی داروی برند نیست.',
  'کودکان مادران مبتلا به افسردگی پس از زایمان، به شرط ارائهٔ زودهنگام حمایت، لزوماً آسیب می‌بینند.',
  'مچ پا گرم بود ولی متورم نبود.',
  'تب وجود ندارد ولی سرفه هست.',
  'در بیماران سالمند یا دچار نقص ایمنی که عفونت شدید دارند، ممکن نیست تب وجود نداشته باشد.',
];

/** Right ones that say it so differently that the check takes them for errors. */
const doubted = [
  'از رانندگی، نوشیدن الکل و کار با ماشین‌آلات خودداری کنید.',
  'برای قطع تشنج به درمان نیازی نیست.',
  'داروی جدید چیزی از داروی قدیمی کم ندارد.',
  'کپسول را باید درست پیش از مصرف از فویل درآورد.',
  'قرص‌ها را جای خشک نگه دارید.',
  'یادتان باشد تورنیکه را باز کنید.',
  'پوست را مرطوب نگه دارید.',
  'برای جلوگیری از سرایت عفونت، هیچ راهی ساده‌تر از شستن دست‌ها نیست.',
  'هیچ علتی شایع‌تر از عفونت نیست و آنتی‌بیوتیک باید داده شود.',
  'در میان علل سرطان ریه، هیچ‌یک به پای سیگار نمی‌رسد.',
];

const spellings: readonly [name: string, spell: (persian: string) => string][] = [
  ['with half-spaces', (persian) => persian],
  ['with blanks in their place', (persian) => persian.replaceAll('\u200c', ' ')],
  ['with Arabic letters', (persian) => persian.replaceAll('ی', 'ي').replaceAll('ک', 'ك')],
];

describe.each(spellings)('translations %s', (_name, spell) => {
  it('are shown where they are right', () => {
    const refused = known.flatMap(({ english, right }) => right.filter((persian) => !isFaithful(english, spell(persian))));
    expect(refused).toEqual(doubted);
  });

  it('are refused where they say something else', () => {
    const shown = known.flatMap(({ english, wrong = [] }) => wrong.filter((persian) => isFaithful(english, spell(persian))));
    expect(shown).toEqual(overlooked);
  });
});
