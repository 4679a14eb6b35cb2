import { conceptsOf } from './concepts';
import { isDenied } from './denials';
import type { Witness } from './marks';
import { numberWords } from './number-words';
import type { Token } from './tokens';
import { isFiniteVerb } from './verbs';
import { wordSet } from './word-set';

/** How many words after its role word something may stand, and what gives the role or its opposite. */
type Role = readonly [reach: number, words: string, opposite?: string];

/**
 * What stands before a word and gives it its role: later or earlier, refused or chosen, effect or cause. "A before B" is «B
 * بعد از A», so that the opposites count the other way. "^" stands for the beginning of a clause, "," for one behind another.
 */
const roles: readonly Role[] = [
  [
    3,
    'before|then|precedes|precede|followed by|پیش|قبل|سپس|بعدا|,بعد',
    'after|^first|first on|first in|first to|follows|پس از|بعد از|ابتدا|در آغاز|^اول|^نخست',
  ],
  [
    3,
    'instead of|rather than|preferred to|preferred ⋗|priority ⋗|preferable to|,not|,never|بجای|,نه|,هرگز|جایگزین',
    'replaced by|replaced with',
  ],
  [
    3,
    'causes|cause|causing|cause of|produces|induces|leads to|lead to|results in|باعث|موجب|سبب|منجر به|علت|عامل',
    'due to|because of|caused by|results from|complication of|consequence of|result of|symptom of|sign of|ناشی از|به علت|به دلیل|در اثر|بر اثر|حاصل|عوارض|عارضه|پیامد|نشانه',
  ],
  [2, 'without|بدون|فاقد'],
  [1, 'to|into|به|وارد', 'from'],
];
/** These follow what they say it of: "weekly at first". */
const following: ReadonlyMap<string | undefined, readonly [role: number, side: number]> = new Map([
  ['later', [0, 1]],
  ['thereafter', [0, 1]],
  ['first', [0, -1]],
  ['initially', [0, -1]],
  ['نه', [1, 1]],
]);

const byWords = new Map<string, readonly [role: number, side: number]>();
roles.forEach(([, words, opposite], role) => {
  for (const word of words.split('|')) byWords.set(word, [role, 1]);
  for (const word of opposite?.split('|') ?? []) byWords.set(word, [role, -1]);
});

/** «مبتلا به», «نسبت به»: to these it belongs. */
const beforeObject = wordSet('مبتلا ابتلا نسبت مربوط توجه حساس حساسیت وابسته نیاز پاسخ بسته شبیه منجر away');
const passed = wordSet('the a an his her your their its any of از at in for toward side ها های ی سمت سوی طرف درون داخل');
/** Events that have no object behind them. */
const ownEvents = wordSet('ورود مراجعه تولد زایمان بستری ترخیص جراحی عمل غذا صبحانه خواب بیداری');
const pauses = wordSet(', ; : . ( ) ، ؛ and or but و یا ولی اما');
const clauseEnds = wordSet(', ; : . ، ؛ and but while whereas و ولی اما');
const prepositions = wordSet(
  'of in on at to for with by from before after during if when without از در به با برای پیش پس قبل بعد هنگام اگر بر بدون',
);

/** What begins a clause that Persian often puts first: "unlikely when it is low". */
const subordinating = wordSet('if when until unless because without');

const noRoles: readonly number[] = roles.map(() => 0);

/** The roles of each place that a role word governs. */
function rolesIn(tokens: readonly Token[], places: ReadonlySet<number>): Map<number, number[]> {
  const found = new Map<number, number[]>();
  const give = (from: number, step: 1 | -1, [role, side]: readonly [number, number], reach: number) => {
    let steps = 0;
    for (let place = from + step; tokens[place] && steps < reach && !pauses.has(tokens[place].text); place += step) {
      // «پس از شروع آن از کاندوم»: what it belongs to was named before.
      if (tokens[place].text === 'آن' && place > from + 1) return;
      if (passed.has(tokens[place].text)) continue;
      if (!places.has(place)) {
        // «پس از ورود نوار قلب گرفته شود»: after the arrival.
        if (step > 0 && ownEvents.has(tokens[place].text)) return;
        steps++;
        continue;
      }
      // "Adrenal failure" stands the other way round in Persian.
      for (let next = place; places.has(next) && Math.abs(next - place) < reach; next += step) {
        const own = found.get(next) ?? [...noRoles];
        own[role] = side;
        found.set(next, own);
      }
      return;
    }
  };
  tokens.forEach(({ text }, at) => {
    const before = tokens[at - 1]?.text;
    const after = tokens[at + 1]?.text;
    // «در صفرا ترشح می‌شود نه در ادرار».
    // «علت ویروسی دارد».
    if (text === 'علت' && tokens.slice(at + 1, at + 4).some((token) => /^دار(?:د|ند)$/.test(token.text))) return;
    const isPaused = pauses.has(before) || (text === 'نه' && isFiniteVerb(before ?? ''));
    const said =
      byWords.get(`${before} ${text}`) ??
      byWords.get(text) ??
      ((isPaused || !before) && byWords.get(`^${text}`)) ??
      (isPaused && byWords.get(`,${text}`));
    // «پس از آن» is "then".
    if (said && !beforeObject.has(before))
      give(at, 1, /^(?:آن|which)$/.test(after ?? '') ? [said[0], 1] : said, roles[said[0]][0]);
    const saidBefore = (after === undefined || pauses.has(after)) && following.get(text);
    if (saidBefore) give(at, -1, saidBefore, 2);
  });
  return found;
}

const besideObject = /^(?:the|a|an|level|levels|effect|effects|of)$/;
const noVerbs = /^(?:before|after|about|around|least|most|more|less)$/;
const beforeNoVerb = wordSet('to of in by with for from as the a an is are be than');

const isVerb = (text: string) =>
  /^[a-z]{3,}$/.test(text) &&
  !/(?:ed|ing)$/.test(text) &&
  !noVerbs.test(text) &&
  conceptsOf(text).some(({ kind }) => kind.sort !== 'thing' && kind.sort !== 'side');

/** Which of two is the object of a verb: B of "A lowers B", A of "A is lowered by B". */
function objectOf(tokens: readonly Token[], first: number, second: number): number | undefined {
  let start = first - 1;
  while (/^(?:the|a|an)$/.test(tokens[start]?.text)) start--;
  if (tokens[start] && !pauses.has(tokens[start].text)) return undefined;
  const between = tokens.slice(first + 1, second).map(({ text }) => text);
  if (between.some((text) => pauses.has(text))) return undefined;
  const by = between.indexOf('by');
  if (by >= 0) return between.slice(by + 1).every((text) => /^(?:the|a|an)$/.test(text)) ? first : undefined;
  if (between.some((text) => /^(?:be|is|are|was|were)$/.test(text))) return undefined;
  const verb = between.findLastIndex((text, at) => isVerb(text) && !beforeNoVerb.has(between[at - 1]));
  // "The liver lies in the right upper quadrant".
  if (between.slice(0, verb + 1).some((text) => prepositions.has(text))) return undefined;
  return verb >= 0 && between.slice(verb + 1).every((text) => besideObject.test(text)) ? second : undefined;
}

/** What stands before «را». */
function isObject(tokens: readonly Token[], place: number): boolean {
  let next = place + 1;
  while (/^(?:ها|های|ی)$/.test(tokens[next]?.text)) next++;
  return tokens[next]?.text === 'را';
}

const times = wordSet('before after during when if پیش قبل پس بعد هنگام اگر');
/** "Aspirin for men or heparin for women", "24 hours of one or 48 hours of the other", but not "elderly or frail patients". */
function partsAlike(tokens: readonly Token[], at: number): boolean {
  if (!/^(?:or|یا)$/.test(tokens[at].text)) return false;
  if (tokens[at + 1]?.kind === 'number' || numberWords.get(tokens[at + 1]?.text ?? '')?.isLoose === false) return true;
  const before = tokens.slice(tokens.findLastIndex(({ text }, place) => place < at && pauses.has(text)) + 1, at);
  const end = tokens.findIndex(({ text }, place) => place > at && pauses.has(text));
  return tokens
    .slice(at + 1, end < 0 ? undefined : end)
    .some(
      ({ text }) => prepositions.has(text) && before.some((one) => one.text === text || (times.has(text) && times.has(one.text))),
    );
}

/** The number of the clause in which each token stands. */
function clausesOf(tokens: readonly Token[]): number[] {
  let clause = 0;
  return tokens.map(({ text }, at) => (clauseEnds.has(text) || partsAlike(tokens, at) ? ++clause : clause));
}

/** Whether a clause begins with it. */
function isHead(tokens: readonly Token[], clauses: readonly number[], place: number): boolean {
  let start = place;
  while (start > 0 && clauses[start - 1] === clauses[place] && !clauseEnds.has(tokens[start - 1].text)) start--;
  return place - start < 2 && !tokens.slice(start, place).some(({ text }) => prepositions.has(text));
}

/** Those that a translator may take for one another. */
const isMovable = ({ isThing, kind, quantity }: Witness) => kind === 'rhythm' || (!quantity && (!!isThing || kind !== 'act'));

/** "Guillain-Barré syndrome": one goes with the other in any case. */
const areMates = (one: Witness, other: Witness) =>
  !!one.isThing && Math.abs(one.place - other.place) < 2 && Math.abs(one.there.place - other.there.place) < 3;

/** Fewer words between two things, and they may be one: "soap and water". */
const leastApart = 3;

/**
 * Whether two things of a sentence changed places, as in «B موجب X و A موجب Y» for "A causes X, B causes Y": 'changed' where
 * each took the role or the company of the other, 'turned' where the translation only says it from the other end.
 */
export function compareRoles(
  english: readonly Token[],
  persian: readonly Token[],
  witnesses: readonly Witness[],
): 'changed' | 'turned' | 'same' {
  const movable = witnesses.filter(isMovable);
  if (movable.length < 2) return 'same';
  const here = rolesIn(english, new Set(movable.map(({ place }) => place)));
  const there = rolesIn(persian, new Set(movable.map((one) => one.there.place)));
  const [clauses, clausesThere] = [clausesOf(english), clausesOf(persian)];
  const kinds = new Map<string, number>();
  for (const { kind } of witnesses) kinds.set(kind, (kinds.get(kind) ?? 0) + 1);
  // A verb may stand in either clause, unless there is another one that it was chosen from.
  const isFirm = (one: Witness) =>
    one.isThing || one.kind === 'rhythm' || !!one.quantity || (one.kind !== 'act' && kinds.get(one.kind)! > 1);
  const isAround = ['before', 'after'].every((word) => english.some(({ text }) => text === word));
  let isTurned = false;
  // "It survives alcohol" is «الکل آن را از بین نمی‌برد».
  const isDeniedOnce = isDenied(english) !== isDenied(persian);

  const haveChangedRoles = (first: Witness, second: Witness) => {
    if (english.slice(first.place, second.place).some(({ text }) => text === ';')) return false;
    const [one, other] = [first, second].map(({ place }) => here.get(place) ?? noRoles);
    const [oneThere, otherThere] = [first, second].map((witness) => there.get(witness.there.place) ?? noRoles);
    // "An hour before and two hours after surgery" says it of one thing, "after eating and before sleeping" of two.
    const areOpposite = one[0] * other[0] < 0 && oneThere[0] * otherThere[0] < 0;
    // "Injected into the muscle" is «در عضله».
    const isInside = [first, second].some((one) => persian[one.there.place - 1]?.text === 'در');
    // "Into the common iliac arteries": Persian turns the words of one name round.
    const isOneName =
      second.place - first.place === 2 &&
      !prepositions.has(english[first.place + 1].text) &&
      !pauses.has(english[first.place + 1].text);
    const isUnclear = (role: number) =>
      role
        ? (role === 4 && (isInside || isDeniedOnce || isOneName)) || (role > 1 && clauses[first.place] !== clauses[second.place])
        : isAround && !areOpposite;
    const alike = noRoles.map((_, role) =>
      isUnclear(role) ? 0 : Math.sign(one[role] - other[role]) * Math.sign(oneThere[role] - otherThere[role]),
    );
    isTurned ||= alike.some((sum, role) => sum > 0 && (one[role] !== oneThere[role] || other[role] !== otherThere[role]));
    if (alike.includes(1)) return false;
    if (alike.includes(-1)) return true;
    const [isFirst, isSecond] = [first, second].map((witness) => isObject(persian, witness.there.place));
    const object = isFirst === isSecond ? undefined : objectOf(english, first.place, second.place);
    return object !== undefined && !isDeniedOnce && isFirst !== (object === first.place);
  };

  /** «در حالی که», «اما»: otherwise "while" says when, and Persian may begin with it. */
  const isContrasted = persian.some(({ text }) => /^(?:حالی|حالیکه|ولی|اما|لیکن)$/.test(text));

  /** Whether what stood in the clause of one now stands in that of the other. */
  const haveChangedCompany = (first: Witness, second: Witness) => {
    const isIn = (ofText: readonly number[], place: number, clause: number) => (ofText[place] === ofText[clause] ? 1 : 0);
    let [fromFirst, fromSecond, verbs] = [0, 0, 0];
    for (const other of witnesses) {
      if (other === first || other === second || areMates(other, first) || areMates(other, second)) continue;
      const side = isIn(clauses, other.place, first.place) - isIn(clauses, other.place, second.place);
      const sideThere =
        isIn(clausesThere, other.there.place, first.there.place) - isIn(clausesThere, other.there.place, second.there.place);
      const hasChanged = side * sideThere < 0;
      if (!isFirm(other)) verbs += hasChanged ? 1 : 0;
      else if (side * sideThere > 0) return false;
      else if (hasChanged && side > 0) fromFirst++;
      else if (hasChanged) fromSecond++;
    }
    if (fromFirst && fromSecond) return true;
    if (fromFirst + fromSecond > 0 && first.kind !== 'thing') return true;
    if (second.there.place > first.there.place) return false;
    const areHeads = () =>
      clauses[first.place] !== clauses[second.place] &&
      clausesThere[first.there.place] !== clausesThere[second.there.place] &&
      [first, second].every((one) => isHead(english, clauses, one.place) && isHead(persian, clausesThere, one.there.place));
    if (fromFirst + fromSecond + verbs === 0 && !areHeads()) return false;
    const between = english.slice(first.place, second.place);
    const time = isContrasted ? -1 : between.findIndex(({ text }) => text === 'while');
    return (
      !between.some(({ text }) => subordinating.has(text)) &&
      (time < 0 || between.slice(time + 1).some(({ text }) => clauseEnds.has(text)))
    );
  };

  for (const [place, first] of movable.entries()) {
    for (const second of movable.slice(place + 1)) {
      const distance = second.place - first.place;
      if (second.kind !== first.kind || distance < 2) continue;
      if (haveChangedRoles(first, second) || (distance >= leastApart && haveChangedCompany(first, second))) return 'changed';
    }
  }
  return isTurned ? 'turned' : 'same';
}
