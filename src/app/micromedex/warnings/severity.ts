import { textOf } from '../../core/transport/replies';

/** The four words that have a colour. Any other stands without: a mild one would understate it. */
const tones = ['contraindicated', 'major', 'moderate', 'minor'];

export const severityClass = (severity: unknown): string => {
  const word = textOf(severity).toLowerCase();
  return tones.includes(word) ? word : '';
};

const unrated = /^(?:not rated|unrated|unknown)?$/i;
const kindOf = (word: string) => severityClass(word) || (unrated.test(word) ? 'unrated' : 'new');

/** A word that is new here may tell of any danger. What nobody has rated may do so too, but a known danger says more. */
const worstFirst = ['contraindicated', 'new', 'major', 'moderate', 'unrated', 'minor'];

/** The worst of some warnings in a word; none where nobody has rated it. */
export function worstSeverity(severities: readonly unknown[]): string {
  const words = severities.map(textOf);
  const worst = worstFirst.flatMap((kind) => words.find((word) => kindOf(word) === kind) ?? [])[0] ?? '';
  return severityClass(worst) || (unrated.test(worst) ? '' : worst);
}
