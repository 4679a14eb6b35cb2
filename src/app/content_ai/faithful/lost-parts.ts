import { conceptsOf } from './concepts';
import { numberWords } from './number-words';
import { soundOf } from './sounds';
import type { Token } from './tokens';
import { wordSet } from './word-set';

const englishJoints = ', and or ; but except because provided including so';
const joints = wordSet(englishJoints);
const persianJoints = wordSet(`${englishJoints} ، و یا , ؛ / - هم نیز همراه ولی اما زیرا چون مگر پس بنابراین تا که`);

/** These say little that the other language must say, too. */
const small = wordSet(
  'the that this these those which whom whose when while than then not may can could should must will would has have had been being ' +
    'does did there their they them she her your you our any some each every such also only even both after before during into ' +
    'until unless because since about over under between within without more most less least very too other another same own are was were its for with and but from ' +
    'him his herself himself itself themselves yourself ourselves who whoever whatever whether where why how upon onto through throughout ' +
    'across against along among around beneath beside besides beyond despite down off out near toward towards via within whereas though ' +
    'although however therefore thus hence otherwise instead rather already again once yet still just quite much many few several ones per ' +
    'beforehand afterwards thereafter here there higher lower greater might shall having doing done make makes made making take takes taken ' +
    'taking took give gives given giving get gets getting got put puts keep keeps kept let lets come comes came goes going gone become ' +
    'becomes became occur occurs occurred happen happens perform performed provide provides ' +
    'برای این آن است اند شود شوند شده کند کنند کنید کرده کرد باید باشد باشند بوده دارد دارند داشته داد داده دهد دهید بدهید خود آنها پیش قبل بعد هنگام بدون چون زیرا ' +
    'مگر ولی اما نباید نشود نمی نکنید نیست ممکن گیرد یابد یافته های اگر نیز یک درباره مورد طور حال حالی',
);
const fewestLetters = 3;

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
const meaningsOf = ({ kind, text }: Token) =>
  [
    kind === 'word' && text,
    soundOf(text),
    ...conceptsOf(text.replace(/^un(?=[a-z]{4})/, '')).map(({ id }) => id),
    ...conceptsOf(text).map(({ id }) => id),
  ].filter((meaning) => meaning);

/** Tells what one text says and the other one, as far as its words are known, does not. */
function isMissingIn(tokens: readonly Token[]): (token: Token) => boolean {
  const said = new Set(tokens.flatMap(meaningsOf));
  return (token) => !meaningsOf(token).some((meaning) => said.has(meaning));
}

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
  const isWord = ({ kind, text }: Token) =>
    kind === 'word' && text.length >= fewestLetters && !small.has(text) && !numberWords.has(text);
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
