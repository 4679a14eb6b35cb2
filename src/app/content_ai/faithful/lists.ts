import { isMissingIn, isWord } from './own-words';
import type { Token } from './tokens';
import { isFiniteVerb } from './verbs';
import { wordSet } from './word-set';

type Words = readonly Token[];

const stretchEnds = wordSet('; : . | ؛');
const articles = wordSet('the a an your his her its their');
const shortLeading = wordSet('in on at by as if to so it is he we no do up of eg ie be');
const fronting = wordSet(
  'if when whenever after before in on during for with to once as because until unless while by at from although since given ' +
    'following among without under over of despite between within through',
);
/** "After using the toilet, before eating, and after …". */
const moments = wordSet('before after at on in during');
const otherLeading =
  /^(?!family|elderly).+ly$|^(?:yet|like|except|including|given|day|who|one|each|all|both|either|neither|never)$/;
/** An item of the middle has hardly more words. */
const longestItem = 5;
/** So many words of an item are surely its own: the first may have a verb before it, the last one behind it. */
const wordsOfName = 2;

/** "However", "which", "usually", "leading to" begin a clause and no item. */
function isClause(item: Words): boolean {
  const [first, next] = item.filter(({ text }) => !articles.has(text));
  if (!first || (first.kind !== 'word' && first.text !== 'day')) return false;
  return (
    (first.text.length < 3 ? shortLeading.has(first.text) : !isWord(first)) ||
    otherLeading.test(first.text) ||
    (/(?:ing|ed)$/.test(first.text) && /^(?:by|in|to|from|with|between|on|at|into)$/.test(next?.text))
  );
}

/** "If febrile, rest and drink", "initially, …". */
const isFronted = ([{ text }, next]: Words) => fronting.has(text) || (!next && /ly$|^(?:however|then|thus|also)$/.test(text));

/** "A red, painful eye" is one thing. */
const isAdjectiveOf = (item: Words, next: Words) =>
  // "Weigh the infant, check …".
  !articles.has(item.at(-2)?.text ?? '') &&
  !moments.has(next[0].text) &&
  /(?:ous|ful|less|ic|al|ive|ish|ant|ent|ed|ing|ar|id|(?<!og|aph|om|op|ath|ps|ls|er|ap|or|nc|it|et|rg|ac)y)$/.test(
    item.at(-1)!.text,
  ) &&
  next.length > 1 &&
  !articles.has(next[0].text);

function split(tokens: Words, isJoint: (token: Token, place: number) => boolean): Token[][] {
  const parts: Token[][] = [[]];
  tokens.forEach((token, place) => {
    if (isJoint(token, place)) parts.push([]);
    else parts.at(-1)!.push(token);
  });
  return parts.filter((part) => part.some(({ kind }) => kind !== 'mark'));
}

/** The items of each "a, b and c". */
function listsOf(english: Words): Words[][] {
  return split(english, ({ text }) => stretchEnds.has(text)).flatMap((stretch, at) => {
    const lists: Words[][] = [];
    let items: Words[] = [];
    const parts = split(stretch, ({ text }) => /^(?:,|and|or|nor)$/.test(text));
    parts.forEach((part, place) => {
      items.push(part);
      const joint = stretch[stretch.indexOf(part[0]) - 1]?.text;
      // "Signs: pain, pallor, paralysis" needs no "and".
      const isLast = joint !== ',' || (at > 0 && place === parts.length - 1 && items.length === parts.length);
      if (!isLast || !place) return;
      lists.push(items);
      items = [part];
    });
    return lists
      .map((list) => (isFronted(list[0]) ? list.slice(1) : list))
      .filter(
        (list) =>
          list.length > 2 &&
          (!list.slice(1).some(isClause) || list.slice(1).every(([{ text }]) => moments.has(text))) &&
          !list.slice(1).some((item, before) => isAdjectiveOf(list[before], item)) &&
          !list.slice(1, -1).some(({ length }) => length > longestItem),
      );
  });
}

const persianJoints = wordSet('، , و یا نیز ولی اما نه and or nor');
const isPersianJoint = (text: string, next: string | undefined, before: string | undefined) =>
  persianJoints.has(text) || (text === 'هم' && before !== 'با') || (text === 'همراه' && (next === 'با' || before === 'به'));
const frontingThere = wordSet('در هنگام پس پیش قبل بعد ⩽');
const conjunctions = wordSet('اگر وقتی هنگامی هرگاه چنانچه زمانی');

/** Whether an item of "a, b and c" was left out: whatever the words, as many must stand between the joints. */
export function hasLostItem(english: Words, persian: Words): boolean {
  const lists = listsOf(english);
  if (!lists.length) return false;
  const isUnknown = isMissingIn(english);
  const stretches = split(persian, ({ text }) => stretchEnds.has(text));
  return lists.some((items) => {
    const names = items.flatMap((item, at) => {
      const words = item.filter(({ text, kind }) => kind !== 'mark' && !articles.has(text));
      return at ? words.slice(0, at < items.length - 1 ? undefined : wordsOfName) : words.slice(-wordsOfName);
    });
    const isNamedIn = (words: Words) => !names.every(isMissingIn(words));
    const countIn = (words: Words) =>
      split(words, ({ text }, at) => isPersianJoint(text, words[at + 1]?.text, words[at - 1]?.text)).length;
    const counts = stretches.map((stretch) => {
      const front = stretch.slice(0, stretch.findIndex(({ text }) => /^[،,]$/.test(text)) + 1);
      // «در بیماران باردار، …» is no item.
      const isOther =
        front.length > 1 &&
        (conjunctions.has(front[0].text) || (frontingThere.has(front[0].text) && !isFiniteVerb(front.at(-2)!.text))) &&
        front.some((word) => isWord(word) && !isUnknown(word)) &&
        !isNamedIn(front);
      return countIn(stretch.slice(isOther ? front.length : 0));
    });
    const sum = counts.reduce((all, count, at) => all + (isNamedIn(stretches[at]) ? count : 0), 0);
    return sum > 0 && Math.max(sum, ...counts) < items.length;
  });
}
