import translations from './known-translations.json';
import { isFaithful } from './stand-in';

const known: readonly { english: string; right: readonly string[]; wrong?: readonly string[] }[] = translations;

/** What the check cannot know: how many branches a nerve has. */
const overlooked = ['عصب تیبیال به سه شاخهٔ پلانتار داخلی و خارجی تقسیم می‌شود.'];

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
    const shown = known.flatMap(({ english, wrong = [] }) => wrong.filter((persian) => isFaithful(english, spell(persian))));
    expect(shown).toEqual(overlooked);
  });
});
