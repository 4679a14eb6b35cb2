import { isDenied } from './denials';
import { clausesOf, distancesIn, nameInTurn, witnessesOf, type Mark, type Witness } from './marks';
import { countOwnWords } from './own-words';
import type { Statement } from './quantities';
import { areParted, beforeAfter, instead, toFrom, isObjectTurned, noRoles, rolesIn } from './roles';
import type { Token } from './tokens';
import { wordSet } from './word-set';

/**
 * How much each sign speaks for two things having changed places, and for two numbers, weighed by how often right and wrong
 * translations show it. Persian turns clauses round, so that hardly any sign is enough alone; an exchanged dose does more
 * harm than a line that stays English, so that less is enough there.
 */
const weights = {
  always: [-5.4, -3.8],
  /** Only a translation with many words of its own turns clauses round. */
  isFree: [-2, 0],
  /** Two drugs, left and right: one is easily written for the other. */
  isAlike: [2, 0],
  roleTurned: [7.1, 2.6],
  roleKept: [-4.4, -2.6],
  unitsTurned: [0, 4],
  wordTurned: [0.5, 0],
  reversed: [1.3, 2.1],
  /** "First the one, then the other". */
  thenTurned: [0, 2.1],
  headsTurned: [1.7, 2.8],
  leftBoth: [5.2, 2.2],
  leftAlone: [3.2, 3.2],
  stayed: [-1.1, 0],
  verbLeft: [0.5, 0],
  /** "Made in A and stored in B". */
  verbsLeft: [4, 2.5],
  crossed: [3.6, 4.9],
  paired: [-0.7, -1.7],
} as const;
type Sign = keyof typeof weights;
/** A free translation has so many words of its own. */
const ownWordsOfFree = 4;
/** What stands before «را» is less sure. */
const weightOfObject = 0.4;

/** Words that say the same of what follows them. */
const sameWords = [
  ['for', 'برای'],
  ['with', 'با همراه'],
  ['by', 'با توسط'],
  ['if', 'اگر صورت'],
  ['when', 'وقتی هنگام هنگامی اگر'],
  ['during', 'طی هنگام'],
  ['in on at', 'در روی'],
  ['from', 'از'],
  ['to into', 'به'],
  ['until', 'تا'],
  ['between', 'بین'],
  ['without', 'بدون'],
  ['not', 'نه'],
  ['than ≶ ≺ ≻', 'از ≶ ≺ ≻'],
  ['before', 'پیش قبل'],
  ['after', 'پس بعد'],
].map((words) => words.map((some) => wordSet(some)));
const leading = [0, 1].map((language) => new Set(sameWords.flatMap((words) => [...words[language]])));
const ends = wordSet(', ; . : | ( ) ، ؛ and or but while whereas then و یا ولی اما سپس');
/** So many words may stand between such a word and what it says it of. */
const farthestWord = 5;

/** The word that leads to a place: "for" of "for the severe pain"; nothing where a clause begins. */
function leadTo(tokens: readonly Token[], place: number, language: number): string {
  for (let at = place - 1; at >= Math.max(0, place - farthestWord); at--) {
    const { text } = tokens[at];
    if (ends.has(text)) return '';
    // «پیش از», «پس از».
    if (text === 'از' && /^(?:پیش|قبل|پس|بعد)$/.test(tokens[at - 1]?.text)) return tokens[at - 1].text;
    if (leading[language].has(text)) return text;
  }
  return '';
}

const separators = wordSet(', ، and or و یا');
const longestItem = 2;
/** Whether only other items of a list stand between two places. */
function isListed(tokens: readonly Token[], one: number, other: number, language: number): boolean {
  const between = tokens.slice(Math.min(one, other) + 1, Math.max(one, other)).filter(({ text }) => !/^(?:ها|های)$/.test(text));
  let words = longestItem;
  return (
    between.every(({ text }) => {
      words = separators.has(text) ? 0 : words + 1;
      return words <= longestItem && !leading[language].has(text) && (!words || !ends.has(text));
    }) && !words
  );
}

const isNumber = ({ kind, quantity }: Witness) => !!quantity || kind === 'rhythm';
/** "From 90 to 180 ng/L": the unit is that of both. */
const joinsNumbers = wordSet('to and or by - x ×');
const isAct = ({ kind }: Witness) => kind === 'act';
const areOfOneSort = (one: Witness, other: Witness) => one.kind === other.kind && !isAct(one);
const areAlike = (one: Witness, other: Witness) =>
  one.kind === other.kind &&
  !isAct(one) &&
  (!one.isThing || (!!one.isName && !!other.isName) || (!!one.row && one.row === other.row)) &&
  !one.quantity?.sharesUnit &&
  !other.quantity?.sharesUnit;
const unitOf = ({ quantity }: Mark) => (quantity && !quantity.sharesUnit ? quantity.unit : undefined);
/** "Guillain-Barré syndrome": one goes with the other in any case. */
const areMates = (one: Witness, other: Witness) =>
  !!one.isThing && Math.abs(one.place - other.place) < 2 && Math.abs(one.there.place - other.there.place) < 3;
const here = ({ place }: Witness) => place;
const there = (witness: Witness) => witness.there.place;

const firstWords = wordSet('first firstly initial initially start starts started begin begins ابتدا آغاز نخست اول اولیه شروع');
const thenWords = wordSet(
  'then thereafter afterwards afterward later subsequently followed next following سپس بعدا بعدها آنگاه بعدی',
);
/** Whether a text says of what stands at two places that one comes first and the other later. */
function saysInTurn(tokens: readonly Token[], one: number, other: number): boolean {
  const [from, to] = [Math.min(one, other), Math.max(one, other)];
  const isThen = ({ text }: Token, at: number) =>
    thenWords.has(text) || (/^(?:پس|بعد)$/.test(text) && (tokens[at + 1]?.text !== 'از' || tokens[at + 2]?.text === 'آن'));
  return tokens.some(
    (token, at) =>
      at !== one &&
      at !== other &&
      ((firstWords.has(token.text) && at >= from - reachOfTurn && at < to) ||
        (isThen(token, at) && at > from && at <= to + reachOfTurn)),
  );
}
const reachOfTurn = 5;

/** What a text says of its marks. */
function readingOf(tokens: readonly Token[], witnesses: readonly Witness[], language: 0 | 1) {
  const placeOf = language ? there : here;
  const clauses = clausesOf(tokens);
  const clauseOf = (one: Witness) => clauses[placeOf(one)];
  const roles = rolesIn(tokens, new Set(witnesses.filter((one) => !isAct(one)).map(placeOf)));
  const heads = new Map<number, number>();
  for (const one of witnesses) heads.set(clauseOf(one), Math.min(placeOf(one), heads.get(clauseOf(one)) ?? Infinity));
  return {
    clauseOf,
    far: distancesIn(tokens),
    isHead: (one: Witness) => heads.get(clauseOf(one)) === placeOf(one),
    rolesOf: (one: Witness) => roles.get(placeOf(one)) ?? noRoles,
    leads: new Map(witnesses.map((one) => [one, leadTo(tokens, placeOf(one), language)])),
  };
}

/** How clearly the first two stand apart from the other two: the gap between them, less the widest within. */
function gapBetween(far: readonly number[], ...[one, two, three, four]: [number, number, number, number]): number {
  const gap = Math.max(
    far[Math.min(three, four)] - far[Math.max(one, two)],
    far[Math.min(one, two)] - far[Math.max(three, four)],
  );
  return gap < 0 ? -Infinity : gap - Math.max(Math.abs(far[one] - far[two]), Math.abs(far[three] - far[four]));
}
const clearGap = 4;

/** The two numbers of "a ratio of 3:1". */
function ratioOf(tokens: readonly Token[]): [number, number] | undefined {
  const ratio = tokens.findIndex(({ text }) => /^(?:ratio|نسبت)$/.test(text));
  const at = tokens.findIndex(
    ({ text, kind }, place) =>
      /^(?::|to|به)$/.test(text) && kind !== 'number' && [-1, 1].every((step) => tokens[place + step]?.kind === 'number'),
  );
  return ratio >= 0 && at > 0 ? [Number(tokens[at - 1].text), Number(tokens[at + 1].text)] : undefined;
}

/** "A male-to-female ratio of 3:1" as «نسبت مرد به زن ۱ به ۳». */
export function haveTurnedRatio(
  { tokens }: Statement,
  { tokens: tokensThere }: Statement,
  witnesses: readonly Witness[],
): boolean {
  const [ratio, ratioThere] = [ratioOf(tokens), ratioOf(tokensThere)];
  if (!ratio || !ratioThere || ratio[0] === ratio[1] || ratio[0] !== ratioThere[1] || ratio[1] !== ratioThere[0]) return false;
  const things = witnesses.filter(({ isThing, place }) => isThing && tokens[place].text !== 'ratio');
  return things.every((one, at) => !at || there(things[at - 1]) < there(one));
}

/** Whether two things changed the cells of a table, which keep their places in a translation. */
export function haveChangedCells(english: Statement, persian: Statement): boolean {
  const [cells, cellsThere] = [english, persian].map(({ tokens }) => {
    let cell = 0;
    return tokens.map(({ text }) => (text === '|' ? ++cell : cell));
  });
  if (!cells.at(-1) || cells.at(-1) !== cellsThere.at(-1)) return false;
  const moves = witnessesOf(english, persian)
    .filter((mark) => !isAct(mark))
    .map((mark) => [cells[here(mark)], cellsThere[there(mark)]]);
  return moves.some(([from, to]) => from !== to && moves.some((other) => other[0] === to && other[1] === from));
}

/** Whether two things of a text changed places, as in «B موجب X و A موجب Y» for "A causes X, B causes Y". */
export function haveExchanged(english: Statement, persian: Statement): boolean {
  if (nameInTurn(english, persian)) return true;
  const witnesses = witnessesOf(english, persian);
  const source = readingOf(english.tokens, witnesses, 0);
  const answer = readingOf(persian.tokens, witnesses, 1);
  const texts = [source, answer];
  // "An hour before and two hours after surgery".
  const isAround = ['before', 'after'].every((word) => english.tokens.some(({ text }) => text === word));
  // "Never B before A" is «B پس از A».
  const isDeniedOnce = isDenied(english.tokens) !== isDenied(persian.tokens);

  const isFree = countOwnWords(persian.tokens, english.tokens) >= ownWordsOfFree;

  /** How many roles changed over, and how many stayed. */
  const compareRoles = (first: Witness, second: Witness): [turned: number, kept: number] => {
    const object = isObjectTurned(english.tokens, persian.tokens, first, second);
    const sums: [number, number] = [object === true ? weightOfObject : 0, object === false ? weightOfObject : 0];
    const isOneName = source.clauseOf(first) === source.clauseOf(second) && !areParted(english.tokens, here(first), here(second));
    if (first.kind !== second.kind || isAct(first) || isOneName) return sums;
    const [one, other, oneThere, otherThere] = texts.flatMap(({ rolesOf }) => [rolesOf(first), rolesOf(second)]);
    for (const role of noRoles.keys()) {
      const areOpposite = one[role] * other[role] < 0;
      const isUnclear =
        (role === toFrom && !areOpposite && !areAlike(first, second)) ||
        (role === beforeAfter && isAround && !(areOpposite && oneThere[role] * otherThere[role] < 0)) ||
        (role !== instead && isDeniedOnce) ||
        (role > instead && source.clauseOf(first) !== source.clauseOf(second));
      const agreement = (one[role] - other[role]) * (oneThere[role] - otherThere[role]);
      if (agreement && !isUnclear) sums[agreement < 0 ? 0 : 1]++;
    }
    return sums;
  };

  // "A raises it, while B lowers it": what it is goes with either.
  const saysIt =
    english.tokens.some(({ text }) => /^(?:it|its)$/.test(text)) && !english.rhythms.length && !witnesses.some(isNumber);

  const isSaidAlike = (one: Witness, other: Witness) => {
    const [word, wordThere] = [source.leads.get(one)!, answer.leads.get(other)!];
    return Number(word === wordThere || sameWords.some(([some, someThere]) => some.has(word) && someThere.has(wordThere)));
  };

  /** How clearly pairs of marks stand with the other one of the two in Persian, and how clearly with the same one. */
  const comparePairs = (first: Witness, second: Witness, others: readonly Witness[]): [crossed: number, paired: number] => {
    let [crossed, paired] = [0, 0];
    for (const one of others) {
      for (const other of others) {
        if (one === other) continue;
        const gap = gapBetween(source.far, here(first), here(one), here(second), here(other));
        if (gap <= -clearGap) continue;
        const weigh = (gapThere: number) => Math.max(0, Math.min(1, (Math.min(gap, gapThere) + clearGap) / (2 * clearGap)));
        // A dose takes its rhythm along, wherever it goes.
        if (!isNumber(first) || !isNumber(one) || !isNumber(other))
          paired = Math.max(paired, weigh(gapBetween(answer.far, there(first), there(one), there(second), there(other))));
        if (isNumber(one) === isNumber(other))
          crossed = Math.max(crossed, weigh(gapBetween(answer.far, there(first), there(other), there(second), there(one))));
      }
    }
    return [crossed, paired];
  };

  const areExchanged = (first: Witness, second: Witness): boolean => {
    const isAlike = areAlike(first, second);
    const [roleTurned, roleKept] = compareRoles(first, second);
    const [units, unitsThere] = [[first, second].map(unitOf), [first.there, second.there].map(unitOf)];
    const isReversed = there(second) < there(first);
    const areHeads =
      isReversed &&
      texts.every(({ clauseOf, isHead }) => clauseOf(first) !== clauseOf(second) && isHead(first) && isHead(second));

    const others = witnesses.filter((mark) =>
      [first, second].every((one) => here(mark) !== here(one) && there(mark) !== there(one) && !areMates(mark, one)),
    );
    let [leftFirst, leftSecond, stayed, verbsFirst, verbsSecond] = [0, 0, 0, 0, 0];
    for (const mark of others) {
      const [side, sideThere] = texts.map(
        ({ clauseOf }) => Number(clauseOf(mark) === clauseOf(first)) - Number(clauseOf(mark) === clauseOf(second)),
      );
      if (side * sideThere < 0) {
        if (isAct(mark) && side > 0) verbsFirst++;
        else if (isAct(mark)) verbsSecond++;
        else if (side > 0) leftFirst++;
        else leftSecond++;
      } else if (side * sideThere > 0 && !isAct(mark)) stayed++;
    }

    const verbs = verbsFirst + verbsSecond;
    const signs: Partial<Record<Sign, number | boolean>> = {
      always: 1,
      isFree: isFree && !roleTurned,
      isAlike,
      roleTurned,
      roleKept,
      unitsTurned:
        units[0] !== units[1] &&
        ((!!units[0] && !!units[1]) || !joinsNumbers.has(english.tokens[here(second) - 1].text)) &&
        units[0] === unitsThere[1] &&
        units[1] === unitsThere[0],
      wordTurned:
        isSaidAlike(first, second) + isSaidAlike(second, first) - isSaidAlike(first, first) - isSaidAlike(second, second),
      reversed: isReversed && areOfOneSort(first, second),
      thenTurned:
        isReversed &&
        saysInTurn(english.tokens, here(first), here(second)) &&
        saysInTurn(persian.tokens, there(first), there(second)),
      headsTurned: areHeads,
      leftBoth: leftFirst > 0 && leftSecond > 0 && areOfOneSort(first, second),
      leftAlone:
        leftFirst + leftSecond > (saysIt && !verbs ? 1 : 0) &&
        !stayed &&
        ((isAlike && (isReversed || !first.isName)) || areHeads),
      stayed: Math.min(2, stayed),
      verbLeft: verbs > 0,
      verbsLeft:
        isReversed &&
        areOfOneSort(first, second) &&
        ((verbsFirst > 0 && verbsSecond > 0) || (isAlike && verbsFirst + leftFirst > 0 && verbsSecond + leftSecond > 0)),
    };
    const column = isNumber(first) ? 1 : 0;
    const sum = (Object.keys(signs) as Sign[]).reduce((all, sign) => all + weights[sign][column] * Number(signs[sign]), 0);
    if (sum + weights.crossed[column] <= 0) return false;
    const [crossed, paired] = comparePairs(
      first,
      second,
      others.filter((mark) => !isAct(mark)),
    );
    return sum + weights.crossed[column] * crossed + weights.paired[column] * paired > 0;
  };

  /** Items of one plain list may stand in any order. */
  const areListed = (first: Witness, second: Witness) =>
    isListed(english.tokens, here(first), here(second), 0) && isListed(persian.tokens, there(first), there(second), 1);

  /** "Two arteries": what a number counts in both texts. */
  const countedBy = (number: Witness) =>
    number.quantity &&
    witnesses.find((one) => one.isThing && [here, there].every((place) => /^[12]$/.test(`${place(one) - place(number)}`)));
  const keepCounts = (first: Witness, second: Witness) =>
    !!countedBy(first) && !!countedBy(second) && countedBy(first) !== countedBy(second);

  const mayBeExchanged = (first: Witness, second: Witness) =>
    isNumber(first)
      ? first.kind === second.kind && !first.quantity?.isOrdinal && !first.quantity?.isCode && !second.quantity?.isCode
      : !isNumber(second);

  return witnesses.some((first, at) =>
    witnesses
      .slice(at + 1)
      .some(
        (second) =>
          here(second) - here(first) > 1 &&
          there(first) !== there(second) &&
          mayBeExchanged(first, second) &&
          !areListed(first, second) &&
          !keepCounts(first, second) &&
          areExchanged(first, second),
      ),
  );
}
