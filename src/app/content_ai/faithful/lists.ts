import { conceptsOf } from './concepts';
import { soundOf } from './sounds';
import type { Token } from './tokens';
import { wordSet } from './word-set';

const lastJoints = wordSet('and or');
const joints = wordSet('and or ; including');
const persianJoints = wordSet('، و یا , ؛ / - هم نیز همراه');
const longestItem = 4;

/** The longest list of a text, such as "fever, cough, and rash". */
function listIn(tokens: readonly Token[]): Token[][] {
  let longest: Token[][] = [];
  let items: Token[][] = [[]];
  tokens.forEach((token, place) => {
    if (token.text !== ',') {
      items.at(-1)!.push(token);
      return;
    }
    if (items.length > 1 && items.at(-1)!.length > longestItem) items = [items.at(-1)!];
    items.push([]);
    if (lastJoints.has(tokens[place + 1]?.text) && items.length > longest.length) longest = [...items];
  });
  return longest;
}

const countOf = (tokens: readonly Token[], words: ReadonlySet<string | undefined>) =>
  tokens.filter(({ text }) => words.has(text)).length;

/** Whether something that was joined to the rest is missing: "fever, cough, and rash" as «تب و سرفه». */
export function hasLostItem(english: readonly Token[], persian: readonly Token[]): boolean {
  const meaningsOf = ({ text }: Token) => [...conceptsOf(text).map(({ id }) => id), ...(soundOf(text) ? [soundOf(text)] : [])];
  const isThing = ({ text }: Token) => conceptsOf(text).some(({ kind }) => kind.sort === 'thing');
  const said = new Set<number | string>(persian.flatMap(meaningsOf));
  const isMissing = (token: Token) => !meaningsOf(token).some((meaning) => said.has(meaning));
  const joined = countOf(persian, persianJoints);
  const items = listIn(english);
  if (joined < items.length - 1 && items.some((item) => item.length > 0 && item.every(isMissing))) return true;
  if (joined >= countOf(english, joints)) return false;
  const here = new Set<number | string>(english.flatMap(meaningsOf));
  const isAdded = (token: Token) => !meaningsOf(token).some((meaning) => here.has(meaning));
  return (
    english.filter((token) => isThing(token) && isMissing(token)).length >
    persian.filter((token) => isThing(token) && isAdded(token)).length
  );
}
