const countLetters = (text: string) => text.match(/\p{L}/gu)?.length ?? 0;

const fewestLetters = 30;
/** Persian is seldom shorter than half of its English. */
const leastShare = 0.35;

/** Whether so much less is said that a part must be missing: the warning, or what to do otherwise. */
export function isCutShort(english: string, persian: string): boolean {
  const letters = countLetters(english);
  return letters >= fewestLetters && countLetters(persian) < leastShare * letters;
}
