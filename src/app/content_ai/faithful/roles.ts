import { conceptsOf } from './concepts';
import type { Witness } from './marks';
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
    'before|then|precedes|precede|preceding|followed by|prior to|ahead of|subsequently|پیش از|قبل از|سپس|بعدا|آنگاه|,بعد',
    'after|^first|first on|first in|first to|follows|follow|preceded by|پس از|بعد از|ابتدا|در آغاز|^اول|^نخست',
  ],
  [
    3,
    'instead of|rather than|in place of|replaces|replace|replacing|substituted for|substitute for|preferred to|chosen ⋗|precedence ⋗|preferred ⋗|priority ⋗|preferable to|,not|,never|بجای|,نه|,هرگز|جایگزین',
    'replaced by|replaced with',
  ],
  [
    3,
    'causes|cause|causing|cause of|provokes|triggers|precipitates|responsible for|produces|induces|leads to|lead to|results in|باعث|موجب|سبب|منجر به|علت|عامل',
    'due to|because of|owing to|secondary to|triggered by|caused by|results from|complication of|consequence of|result of|symptom of|sign of|ناشی از|به علت|به دلیل|در اثر|بر اثر|حاصل|عوارض|عارضه|پیامد|نشانه',
  ],
  [2, 'without|بدون|فاقد'],
  [2, 'to|into|toward|towards|به|وارد', 'from'],
];
export const [beforeAfter, instead, toFrom] = [0, 1, 4];
/** These follow what they say it of: "weekly at first". */
const following: ReadonlyMap<string | undefined, readonly [role: number, side: number]> = new Map([
  ['later', [0, 1]],
  ['thereafter', [0, 1]],
  ['afterwards', [0, 1]],
  ['afterward', [0, 1]],
  ['secondly', [0, 1]],
  ['second', [0, 1]],
  ['next', [0, 1]],
  ['last', [0, 1]],
  ['beforehand', [0, -1]],
  ['first', [0, -1]],
  ['initially', [0, -1]],
  ['once', [0, -1]],
  ['immediately', [0, -1]],
  ['نه', [1, 1]],
]);

const byWords = new Map<string, readonly [role: number, side: number]>();
roles.forEach(([, words, opposite], role) => {
  for (const word of words.split('|')) byWords.set(word, [role, 1]);
  for (const word of opposite?.split('|') ?? []) byWords.set(word, [role, -1]);
});

const thenRole = [beforeAfter, 1] as const;
const isRoleWord = ({ text }: Token, at: number, tokens: readonly Token[]) =>
  byWords.has(text) || byWords.has(`${tokens[at - 1]?.text} ${text}`) || byWords.has(`,${text}`);
/** Whether a role word stands between two places: what stands behind both of them may belong to either. */
export const areParted = (tokens: readonly Token[], one: number, other: number) =>
  tokens.slice(one + 1, other).some((token, at, between) => isRoleWord(token, at, between));

/** «مبتلا به», «نسبت به»: to these it belongs. */
const beforeObject = wordSet('مبتلا ابتلا نسبت مربوط توجه حساس حساسیت وابسته نیاز پاسخ بسته شبیه منجر away withheld');
const passed = wordSet('the a an his her your their its any of از at in for toward side ها های ی سمت سوی طرف درون داخل');
/** Events that have no object behind them. */
const ownEvents = wordSet('ورود مراجعه تولد زایمان بستری ترخیص جراحی عمل غذا صبحانه خواب بیداری');
const pauses = wordSet(', ; : . ( ) ، ؛ and or but و یا ولی اما');
const prepositions = wordSet(
  'of in on at to for with by from before after during if when because while that which who until than ≶ ≺ ≻ without از در به با برای پیش پس قبل بعد هنگام اگر بر بدون',
);

export const noRoles: readonly number[] = roles.map(() => 0);

/** The roles of each place that a role word governs. */
export function rolesIn(tokens: readonly Token[], places: ReadonlySet<number>): Map<number, number[]> {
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
    // «علت ویروسی دارد».
    if (text === 'علت' && tokens.slice(at + 1, at + 4).some((token) => /^دار(?:د|ند)$/.test(token.text))) return;
    // «ابتدا از کودک و بعد از والدین».
    const isThen =
      text === 'بعد' && before === 'و' && tokens.slice(0, at).some((token) => /^(?:ابتدا|اول|نخست)$/.test(token.text));
    // «در صفرا ترشح می‌شود نه در ادرار».
    const isPaused = pauses.has(before) || (text === 'نه' && isFiniteVerb(before ?? ''));
    const said =
      (isThen ? thenRole : undefined) ??
      byWords.get(`${before} ${text}`) ??
      byWords.get(text) ??
      ((isPaused || !before) && byWords.get(`^${text}`)) ??
      (isPaused && byWords.get(`,${text}`));
    // «پس از آن» is "then", «پیش از آن» "first".
    if (said && !beforeObject.has(before))
      give(at, 1, /^(?:آن|which|it|them)$/.test(after ?? '') ? [said[0], -said[1]] : said, roles[said[0]][0]);
    const saidBefore = (after === undefined || pauses.has(after)) && following.get(text);
    if (saidBefore) give(at, -1, saidBefore, 2);
  });
  return found;
}

const noVerbs = /^(?:plus|before|after|about|around|least|most|more|less)$/;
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
  const verb = between.findIndex((text, at) => isVerb(text) && !beforeNoVerb.has(between[at - 1]));
  // "The liver lies in the right upper quadrant".
  return verb >= 0 && !between.some((text) => text !== 'of' && prepositions.has(text)) ? second : undefined;
}

/** What stands before «را». */
function isObject(tokens: readonly Token[], place: number): boolean {
  let next = place + 1;
  while (/^(?:ها|های|ی)$/.test(tokens[next]?.text)) next++;
  return tokens[next]?.text === 'را';
}

/** Whether the subject became the object: «B، A را کم می‌کند» for "A lowers B"; undefined where nothing tells. */
export function isObjectTurned(
  english: readonly Token[],
  persian: readonly Token[],
  first: Witness,
  second: Witness,
): boolean | undefined {
  const [isFirst, isSecond] = [first, second].map(({ there }) => isObject(persian, there.place));
  const object = isFirst === isSecond ? undefined : objectOf(english, first.place, second.place);
  return object === undefined ? undefined : isFirst !== (object === first.place);
}

/**
 * Whether a translation says the same from its other end, as «B بعد از A» for "A before B": its opposites may count the
 * other way.
 */
export function isFromOtherEnd(english: readonly Token[], persian: readonly Token[], witnesses: readonly Witness[]): boolean {
  const movable = witnesses.filter(({ kind, quantity }) => kind !== 'act' && !quantity);
  const here = rolesIn(english, new Set(movable.map(({ place }) => place)));
  const there = rolesIn(persian, new Set(movable.map((one) => one.there.place)));
  const found = movable.map((one) => ({
    kind: one.kind,
    own: here.get(one.place) ?? noRoles,
    ownThere: there.get(one.there.place) ?? noRoles,
  }));
  return found.some((one, at) =>
    found
      .slice(at + 1)
      .some(
        (other) =>
          other.kind === one.kind &&
          noRoles.some(
            (_, role) =>
              (one.own[role] - other.own[role]) * (one.ownThere[role] - other.ownThere[role]) > 0 &&
              (one.own[role] !== one.ownThere[role] || other.own[role] !== other.ownThere[role]),
          ),
      ),
  );
}
