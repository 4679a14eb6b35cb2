import { conceptsOf } from './concepts';
import { isMissingIn, isWord } from './own-words';
import type { Token } from './tokens';
import { wordSet } from './word-set';

const englishJoints = ', and or ; but except because provided including so';
const joints = wordSet(englishJoints);
const persianJoints = wordSet(`${englishJoints} ، و یا , ؛ / - هم نیز همراه ولی اما زیرا چون مگر پس بنابراین تا که`);

/** What stands between the commas and conjunctions of a text. */
function itemsOf(tokens: readonly Token[], between: ReadonlySet<string | undefined>): Token[][] {
  const items: Token[][] = [[]];
  for (const token of tokens) {
    if (!between.has(token.text)) items.at(-1)!.push(token);
    else if (items.at(-1)!.length) items.push([]);
  }
  return items.filter((item) => item.some(({ kind }) => kind !== 'mark'));
}

const lengthOf = (tokens: readonly Token[]) =>
  tokens.reduce((sum, { kind, text }) => sum + (/^(?:word|unit)$/.test(kind) ? text.length : 0), 0);
/** Shorter texts may be names, of which one language has a short one. */
const fewestInAll = 40;
const fewestInList = 16;
/** Persian is seldom shorter than half of its English. */
const leastShare = 0.5;
/** By how many letters what is missing outweighs what may stand for it; a whole item may do so by less than none. */
const leastOfClause = 12;
const leastOfWords = 8;
const leastOfItem = -4;
const lengthOfPersian = 1.3;

/** Whether a part was left out: the end of a list, a condition, a warning. */
export function hasLostPart(english: readonly Token[], persian: readonly Token[]): boolean {
  const isMissing = isMissingIn(persian);
  const missing = lengthOf(english.filter((token) => isWord(token) && isMissing(token)));
  const added = lengthOf(persian.filter((token) => isWord(token)).filter(isMissingIn(english)));
  const length = lengthOf(english);
  if (length >= fewestInAll && lengthOf(persian) < leastShare * length && missing - added > leastOfClause) return true;
  const items = itemsOf(english, joints);
  if (length < fewestInList || items.length <= itemsOf(persian, persianJoints).length) return false;
  // What has an opposite may be said from its other end: "worse at night and better by day".
  const isOwn = (token: Token) =>
    isWord(token) && !conceptsOf(token.text).some(({ kind }) => kind.sort !== 'thing' && kind.ids.length > 1);
  const isLost = (item: readonly Token[]) => item.some(isOwn) && item.filter(isWord).every(isMissing);
  return missing - lengthOfPersian * added > (items.some(isLost) ? leastOfItem : leastOfWords);
}
