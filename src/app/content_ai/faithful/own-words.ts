import { conceptsOf } from './concepts';
import { numberWords } from './number-words';
import { soundOf } from './sounds';
import type { Token } from './tokens';
import { wordSet } from './word-set';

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

/** Whether a word says something that the other language must say, too. */
export const isWord = ({ kind, text }: Token) =>
  kind === 'word' && text.length >= fewestLetters && !small.has(text) && !numberWords.has(text);

const known = new Map<string, readonly (string | number)[]>();

/** All that a word can stand for; what has an opposite may be said from its other end, as "clear" with «کدر». */
function meaningsOf(word: string): readonly (string | number)[] {
  let found = known.get(word);
  if (found) return found;
  const concepts = [word, word.replace(/^un(?=[a-z]{4})/, '')].flatMap(conceptsOf);
  found = [word, soundOf(word), ...concepts.map(({ id, kind }) => (kind.sort === 'thing' ? id : kind.ids[0]))].filter(Boolean);
  if (known.size > 20_000) known.clear();
  known.set(word, found);
  return found;
}

/** Tells what one text says and the other one, as far as its words are known, does not. */
export function isMissingIn(tokens: readonly Token[]): (token: Token) => boolean {
  const said = new Set(tokens.flatMap(({ text }) => meaningsOf(text)));
  return ({ text }) => !meaningsOf(text).some((meaning) => said.has(meaning));
}

/** How many words a translation has of its own: the more, the freer it is, and the likelier it says a thing in another way. */
export const countOwnWords = (tokens: readonly Token[], source: readonly Token[]) =>
  tokens.filter(isWord).filter(isMissingIn(source)).length;
