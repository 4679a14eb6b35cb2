import { textOf } from '../replies';

/** The four words that have a colour. Any other stands without: a mild one would understate it. */
const tones = ['contraindicated', 'major', 'moderate', 'minor'];

export const severityClass = (severity: unknown): string => {
  const word = textOf(severity).toLowerCase();
  return tones.includes(word) ? word : '';
};

/** The worst of some warnings. What nobody has rated may be anything, but a known danger says more. */
export function worstSeverityClass(severities: readonly unknown[]): string {
  const found = severities.map(severityClass);
  return tones.find((tone) => found.includes(tone) && (tone !== 'minor' || !found.includes(''))) ?? '';
}
