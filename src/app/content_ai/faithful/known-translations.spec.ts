import known from './known-translations.json';
import { isFaithful } from './stand-in';

/** What the check cannot know: that a nerve has two branches, or which days are without a pill. */
const overlooked = [
  'قرص‌های ضدبارداری ترکیبی ۷ روز مصرف می‌شوند و پس از آن ۲۱ روز بدون قرص است.',
  'عصب تیبیال به سه شاخهٔ پلانتار داخلی و خارجی تقسیم می‌شود.',
];

const spellings: readonly [name: string, spell: (persian: string) => string][] = [
  ['with half-spaces', (persian) => persian],
  ['with blanks in their place', (persian) => persian.replaceAll('\u200c', ' ')],
  ['with Arabic letters', (persian) => persian.replaceAll('ی', 'ي').replaceAll('ک', 'ك')],
];

describe.each(spellings)('translations %s', (_name, spell) => {
  it('are shown where they are right', () => {
    const refused = known.filter(({ english, faithful }) => !isFaithful(english, spell(faithful)));
    expect(refused.map(({ faithful }) => faithful)).toEqual([]);
  });

  it('are refused where they say something else', () => {
    const shown = known.flatMap(({ english, wrong }) => (wrong && isFaithful(english, spell(wrong)) ? [wrong] : []));
    expect(shown).toEqual(overlooked);
  });
});
