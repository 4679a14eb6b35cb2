const countLetters = (text: string) => text.match(/\p{L}/gu)?.length ?? 0;
const countParts = (text: string, ends: RegExp) => text.split(ends).filter((part) => countLetters(part) > 2).length;

/** "Before breakfast and before your evening meal": a part that is joined, and can be lost. */
const joints = /(?<!\p{L})(?:and|or|but|if|unless|provided|including|when|while|until)(?!\p{L})/gu;
const persianJoints =
  /(?<!\p{L})(?:و|یا|اما|ولی|اگر|مگر|هرچند|وقتی|زمانی|هنگام|صورت|هم|نیز|شامل|شرط|زیرا|چون|که|با|همراه|تا|تحت|سپس|بعد|نه|حتی)(?!\p{L})/gu;
const countOf = (words: RegExp, text: string) => text.match(words)?.length ?? 0;

const fewestLetters = 30;
/** Persian is seldom shorter than half of its English. */
const leastShare = 0.35;
const leastShareOfFewerParts = 0.8;
const leastShareOfFewerJoints = 0.6;
/** «و» may join what were two parts. */
const leastShareOfJoinedParts = 0.55;

/** Whether so much less is said that a part must be missing: the warning, or what to do otherwise. */
export function isCutShort(english: string, persian: string): boolean {
  const letters = countLetters(english);
  if (letters < fewestLetters) return false;
  const share = countLetters(persian) / letters;
  if (share >= leastShareOfFewerParts) return false;
  if (share < leastShare) return true;
  if (share < leastShareOfFewerJoints && countOf(joints, english) > countOf(persianJoints, persian)) return true;
  const hasFewerParts = countParts(persian, /[;؛،,]|[.!?؟] /) < countParts(english, /;|[.!?] /);
  return hasFewerParts && (share < leastShareOfJoinedParts || !persian.includes(' و '));
}
