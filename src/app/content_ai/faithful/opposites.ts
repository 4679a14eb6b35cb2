import { conceptsOf, kinds, type Concept, type Kind } from './concepts';
import { deniedWord } from './denied-word';
import { countOwnWords, isWord } from './own-words';
import { meanings } from './signs';
import type { Token } from './tokens';
import { isDeniedVerb } from './verbs';

interface Count {
  sure: number;
  all: number;
}
type Counts = ReadonlyMap<number, Count>;

const nothing: Count = { sure: 0, all: 0 };
/** The first row of those that a "not" turns round. */
const moreOrLess = kinds.find(({ sort }) => sort === 'turnable')!;
const [more, less] = moreOrLess.ids;
const lifeOrDeath = conceptsOf('survival').find(({ kind }) => kind.sort === 'turnable')!.kind;
const directions = kinds.find(({ sort }) => sort === 'side')!;

/** How often a text says each side of the rows of opposites, and which rows it touches. */
function countsOf(tokens: readonly Token[], other: readonly Token[], touched: Set<Kind>): Counts {
  const isExplained = explainedBy(tokens, other);
  const counts = new Map<number, Count>();
  const add = (id: number, isSure: boolean) => {
    const { sure, all } = counts.get(id) ?? nothing;
    counts.set(id, { sure: sure + (isSure ? 1 : 0), all: all + 1 });
  };
  const addMore = (isMore: boolean, isSure: boolean) => {
    touched.add(moreOrLess);
    add(isMore ? more : less, isSure);
  };
  const [denied, deniedThere] = [tokens, other].map(deniedIn);
  const kindsThere = new Set([...deniedThere].flatMap(({ text }) => conceptsOf(text).map(({ kind }) => kind)));
  tokens.forEach((token, place) => {
    const { kind, text } = token;
    // A second, and what is "secondary".
    if (kind === 'word' || (kind === 'unit' && text < '\u0600')) {
      for (const concept of conceptsOf(text)) {
        if (concept.kind.ids.length < 2 || isExplained(text, concept)) continue;
        // «از بین رفتن».
        if (text === 'بین' && tokens[place - 1]?.text !== 'از') continue;
        if (text === 'تاخیر' && tokens[place - 1]?.text === 'بدون') continue;
        // «اول … بعد» says "before", too.
        if (/^(?:پس|بعد|پیش|قبل)(?:م|ت|ش|تان|شان)?$|^سپس$/.test(text) && tokens[place + 1]?.text !== 'از') continue;
        touched.add(concept.kind);
        const isDenied = concept.kind.sort === 'turnable' && denied.has(token) && !kindsThere.has(concept.kind);
        add(concept.id, concept.isSure && !isDenied);
        // «سفت نیست» is "soft".
        if (isDenied) for (const id of concept.kind.ids) if (id !== concept.id) add(id, false);
      }
    }
    // "More easily" is «راحت‌تر».
    if (text === 'تر' && !/^(?:کم|پایین|کوچک|کوتاه)$/.test(tokens[place - 1]?.text)) addMore(true, false);
    const side = kind === 'sign' && !meanings[text].isVague && !meanings[text].isLimit ? meanings[text].side : 0;
    // Limits of numbers are compared with their numbers.
    if (side) addMore(side > 0, /^[≺≻]$/.test(text) && isPlainWord(tokens[place + 1]));
  });
  return counts;
}

/** The words that a text denies. */
const deniedIn = (tokens: readonly Token[]) =>
  new Set(
    tokens.flatMap(({ text }, place) =>
      /^(?:not|never|نه|نیست|نیستند|نباید)$/.test(text) || isDeniedVerb(text) ? (tokens[deniedWord(tokens, place)] ?? []) : [],
    ),
  );

/**
 * Tells whether a word stands for one of the other text in another of its meanings: «خارج» for "removed" is not "outside".
 * What that one says in the same row must not be its opposite.
 */
function explainedBy(tokens: readonly Token[], other: readonly Token[]): (text: string, concept: Concept) => boolean {
  const [here, there] = [tokens, other].map((words) => words.map(({ text }) => conceptsOf(text)));
  const saying = (words: typeof here, id: number) => words.filter((said) => said.some((one) => one.id === id && one.isSure));
  return (text, { id, kind, isSure }) =>
    (!isSure || !there.some((said) => said.some((one) => one.id === id))) &&
    conceptsOf(text).some((meaning) => {
      if (!meaning.isSure || meaning.kind === kind) return false;
      const found = saying(there, meaning.id);
      // "Harmful" and "injured" need more than one «آسیب».
      return found.length >= saying(here, meaning.id).length && found.some((said) => !said.some((one) => one.kind === kind));
    });
}

const isPlainWord = (token: Token | undefined) => token?.kind === 'word' && !/^(?:one|یک)$/.test(token.text);

/** With fewer words of its own a translation keeps close to its source: each word has its counterpart. */
const ownWordsOfClose = 3;
/** With more, a translation says things in so different a way that a single opposite proves nothing. */
const shareOfFree = 0.5;

/**
 * Whether one text says the opposite of the other: "rises" and «کاهش می‌یابد», "before" and «پس از», "left" and «راست». Some
 * opposites say the same where a "not" turns them, others where the sentence begins at its other end.
 */
export function sayOpposites(
  english: readonly Token[],
  persian: readonly Token[],
  turnedBy: { not: boolean; isSaidFromEnd: boolean; mayRephrase?: boolean },
): boolean {
  const touched = new Set<Kind>();
  const [one, other] = [countsOf(english, persian, touched), countsOf(persian, english, touched)];
  const countOf = (counts: Counts, id: number) => counts.get(id) ?? nothing;
  // What may mean it in one text can stand for what surely does in the other.
  const isOnlyIn = (id: number, here: Counts, there: Counts) => {
    const [said, found] = [countOf(here, id), countOf(there, id)];
    const maybe = found.all - found.sure - (said.all - said.sure);
    return said.sure > found.sure + Math.max(0, maybe);
  };
  const ownWords = countOwnWords(persian, english);
  const isClose = ownWords < ownWordsOfClose;
  // Two directions that stand together exclude each other; a free translation may say "distal" as «پایین‌تر».
  const mayReplace = (ids: readonly number[], at: number, atOther: number) =>
    isClose || ids !== directions.ids || atOther === (at ^ 1);
  // Where nothing else can stand for it, even a word that only may say its opposite does.
  const isReplaced = ({ ids, sort }: Kind, here: Counts, there: Counts) =>
    ids.some(
      (id, at) =>
        countOf(here, id)[isClose && ids !== moreOrLess.ids ? 'all' : 'sure'] > 0 &&
        !countOf(there, id).all &&
        ids.some(
          (other, atOther) =>
            mayReplace(ids, at, atOther) &&
            countOf(there, other)[sort === 'side' && !isClose ? 'sure' : 'all'] > countOf(here, other).all,
        ),
    );
  const isTurned = (kind: Kind) => {
    const { ids, sort } = kind;
    if (sort === 'turnable' && turnedBy.not) return false;
    if (sort === 'time' && turnedBy.isSaidFromEnd) return false;
    if (
      ids.some(
        (id, at) =>
          isOnlyIn(id, one, other) && ids.some((there, atThere) => mayReplace(ids, at, atThere) && isOnlyIn(there, other, one)),
      )
    )
      return true;
    return sort !== 'thing' && sort !== 'time' && (isReplaced(kind, one, other) || isReplaced(kind, other, one));
  };
  const turned = [...touched].filter(isTurned);
  // Such as «پیش از آنکه سه روز بگذرد» for "within 72 hours"; but a dose is not to be raised where it should be reduced.
  const isFree = !isClose && ownWords > shareOfFree * persian.filter(isWord).length;
  if (turnedBy.mayRephrase && isFree && turned.length === 1 && !/^(?:side|turnable)$/.test(turned[0].sort)) return false;
  // "Lower mortality" is longer survival.
  return turned.some((kind) => kind !== moreOrLess && kind !== lifeOrDeath) || turned.length === 1;
}
