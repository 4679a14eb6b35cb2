import { conceptsOf } from './concepts';
import { deniedWord, meantBy } from './denied-word';
import { hasLostDenial, isNoLonger, plainWord, refuses, type BothDenials, type Denial } from './denials';
import { sayOpposites } from './opposites';
import { countOwnWords, isMissingIn } from './own-words';
import { soundOf } from './sounds';
import type { Token } from './tokens';
import { isAffirmedVerb, isDeniedVerb, isFiniteVerb } from './verbs';
import { wordSet } from './word-set';

const isPersian = (tokens: readonly Token[]) => tokens.some(({ text }) => /[آ-ی]/.test(text));
const has = (tokens: readonly Token[], words: RegExp) => tokens.some(({ text }) => words.test(text));

/** "must": it surely does not, and demands the opposite with «باید». */
type Polarity = 'denied' | 'plain' | 'must' | 'unsure';

const clauseEnds = wordSet(
  '; : . ( ) ؛ but if when while because whereas unless until although ولی اما اگر وقتی زیرا چون مگر که',
);
const joints = /^(?:[^\p{L}\d]|و$|که$|ولی$|اما$|تا$|مگر$|یا$|زیرا$|چون$)/u;

/** Verbs that end a Persian clause, but not "can" and "let", nor those before another verb. */
const endsClause = (text: string, next: string | undefined) =>
  (isFiniteVerb(text) || isDeniedVerb(text) || isAffirmedVerb(text)) &&
  !/^(?:ن?می|ن?باید|نبود|.?توان.*|نگذار.*)$/.test(text) &&
  !/^(?:ن?می|ن?شد.*|ن?شو.*|است|ن?خواه.*|ن?کرد.*|ن?باش.*)$/.test(next ?? '');

/** «رها کنید», but neither «رها می‌کنید» nor «اگر رها کنید». */
const isOrder = (tokens: readonly Token[], start: number, at: number) =>
  /^(?:کنید|دهید|بدهید|بخورید|بگذارید)$/.test(tokens[at].text) &&
  tokens[at - 1]?.text !== 'می' &&
  !/^(?:اگر|وقتی|که|⩽|چون|مگر)$/.test(tokens[start - 1]?.text ?? '') &&
  !has(tokens.slice(start, at), /^(?:⩽|هنگام|هرگاه|زمانی|وقتی|بتوانید|ن?توان.*)$/);

/** Which words a text denies, and which it surely does not, by all that each can mean. */
function polaritiesOf(tokens: readonly Token[], denials: readonly Denial[]): Map<number | string, Polarity> {
  const found = new Map<number | string, Polarity>();
  const put = (at: number, ofClause: Polarity) => {
    const { text } = tokens[at];
    if (/^(?:do|does|did)$/.test(text)) return;
    const plain = plainWord(text);
    const isUndone =
      !!plain ||
      denials.some(({ place, row }) => row === 'un' && place === at + 1 && /^ن(?!ا)/.test(tokens[place].text)) ||
      /^(?:بی|بدون|فاقد|عدم|غیر)$/.test(tokens[at - 1]?.text ?? '');
    // «کودک واکسینه‌شده نباید …».
    const isDone = ofClause === 'unsure' && /^(?:شده|یافته)$/.test(tokens[at + 1]?.text ?? '');
    const polarity = isDone ? 'plain' : !isUndone ? ofClause : ofClause === 'denied' ? 'unsure' : 'denied';
    for (const meaning of [...meantBy(plain ?? text).map(({ id }) => id), soundOf(plain ?? text)])
      if (meaning) found.set(meaning, (found.get(meaning) ?? polarity) === polarity ? polarity : 'unsure');
  };
  const areVerbsLast = isPersian(tokens);
  let start = 0;
  let isCarried = false;
  for (let at = 0; at <= tokens.length; at++) {
    const text = tokens[at]?.text;
    const next = tokens[at + 1]?.text;
    const isVerb = areVerbsLast && !!text && endsClause(text, next);
    if (text && !clauseEnds.has(text) && !isVerb && (areVerbsLast || text !== ',')) continue;
    const stop = isVerb ? at + 1 : at;
    const inside = denials.filter(({ place }) => place >= start && place < stop);
    const nots = inside.filter(
      ({ row, place }) => /^(?:not|lack|ban|other)$/.test(row) || (row === 'un' && !plainWord(tokens[place].text)),
    );
    const [not, ...more] = inside.filter(({ row, isSure }) => row === 'not' && isSure);
    // «منع مصرف ندارد» denies that it is forbidden.
    const refusal = tokens.findIndex((_token, place) => place >= start && place < stop && refuses(tokens, place));
    const target = !not || more.length ? -1 : refusal >= 0 ? refusal : nots.length === 1 ? deniedWord(tokens, not.place) : -1;
    const plain = has(tokens.slice(start, stop), /^باید$/) || (isVerb && isOrder(tokens, start, at)) ? 'must' : 'plain';
    for (let place = start; place < stop; place++)
      put(place, place === target ? 'denied' : inside.length || isCarried ? 'unsure' : plain);
    // "Must not be crushed, split, or chewed"; behind a Persian verb only a joint begins another clause.
    const goesOn = areVerbsLast ? isVerb && !joints.test(next ?? '') : text === ',';
    isCarried = goesOn && (inside.length > 0 || (isCarried && (!areVerbsLast || at === start)));
    start = at + 1;
  }
  return found;
}

const countOf = (denials: readonly Denial[]) =>
  denials.filter(({ row, isUndone }) => !isUndone && /^(?:not|ban|lack|un)$/.test(row)).length;

/** Whether one text denies a word that the other one surely does not: "unvaccinated" as «واکسینه‌شده». */
function haveTurnedWord(
  [english, persian]: readonly [readonly Token[], readonly Token[]],
  [denials, denialsThere]: BothDenials,
): boolean {
  const [here, there] = [polaritiesOf(english, denials), polaritiesOf(persian, denialsThere)];
  const hasTurned = (from: Polarity, to: Polarity) =>
    [...here].some(([meaning, polarity]) => polarity === from && there.get(meaning) === to);
  if (hasTurned('denied', 'must')) return true;
  const [isLost, isAdded] = [hasTurned('denied', 'plain'), hasTurned('plain', 'denied')];
  // A common verb may stand in another clause, too: a "not" that is there for it says that none was lost.
  const more = countOf(denials) - countOf(denialsThere);
  return (isLost && (more > 0 || isAdded)) || (isAdded && more < 0);
}

/** "Should not be withheld" as «خودداری شود». */
const allowForbidden = (here: readonly Denial[], there: readonly Denial[]) =>
  here.some(({ isUndone }) => isUndone) &&
  there.some(({ row }) => row === 'ban') &&
  !there.some(({ row, isUndone }) => isUndone || row === 'not');

/** An instruction or a warning. */
const demands = (english: readonly Token[]) =>
  english.some(
    ({ text }, at) =>
      /^(?:must|should|never|avoid|contraindicat)/.test(text) || (text === 'do' && english[at + 1]?.text === 'not'),
  );

/**
 * A free translation says in other words what its source denies. With fewer words of its own than these, an error is
 * likelier. What a patient must not do has to stand out.
 */
const ownWordsOfLost = 6;
const ownWordsOfLostDemand = 8;
const ownWordsOfTurned = 5;
const ownWordsOfAdded = 1;

const isImpossible = /(?:^| )(?:(?:ممکن|مجاز|جایز) نیست|نمی توان)/;
const isNeedless = /(?:^| )(?:(?:لازم|ضروری|الزامی) نیست|نیازی? (?:[آ-ی]+ ){0,3}(?:نیست|ندار))/;
const says = ({ row }: Denial) => /^(?:not|ban|other|only|few|un|stop|fail)$/.test(row);

/** Whether a translation says that one cannot what one may, or need not what one should. */
function takesBack(english: readonly Token[], persian: readonly Token[], [here, there]: BothDenials): boolean {
  if (here.some(says) || !there.some((one) => one.row === 'not' && !one.isLimit && !one.isUntil && !one.isUndone)) return false;
  if (has(english, /^(?:enough|suffic.*)$/)) return false;
  const text = textOf(persian);
  return (has(english, /^(?:may|can|could|might)$/) ? isImpossible : isNeedless).test(text);
}

/** Whether a translation forbids it to those who do not have what its source speaks of: «کسانی که رحم ندارند نباید …». */
function forbidsToOthers(persian: readonly Token[], [here, there]: BothDenials): boolean {
  const others = there.filter(
    ({ place, row, isSure, isUndone, isUntil }) =>
      /^(?:not|lack)$/.test(row) && isSure && !isUndone && !isUntil && !/^ن(?:باید|.*ید)$/.test(persian[place].text),
  );
  return has(persian, /^نباید$/) && here.some(({ row }) => row === 'not') && others.length >= here.length;
}

const textOf = (tokens: readonly Token[]) => ` ${tokens.map(({ text }) => text).join(' ')} `;

/** Whether "still" became «دیگر … نمی», "no longer" «هنوز», or "not all" «هیچ». */
function changesTime(english: readonly Token[], persian: readonly Token[], [here, there]: BothDenials): boolean {
  const text = textOf(english);
  const nots = there.filter(({ row }) => row === 'not');
  if (text.includes(' no longer ')) return !nots.length && has(persian, /^هنوز$/);
  if (/ not (?:all|every) /.test(text)) return has(persian, /^هیچ$/) && !has(persian, /^(?:همه|هر)/);
  if (text.includes(' if not ') && !has(english, /^even$/) && !there.some(({ row }) => /^(?:not|other|lack)$/.test(row)))
    return has(persian, /^حتی$/);
  return (
    text.includes(' still ') && !here.some(({ row }) => row !== 'keep') && nots.some(({ place }) => isNoLonger(persian, place))
  );
}

/** Whether a translation says that one can what one cannot, or must what one need not. */
function permitsDenied(english: readonly Token[], persian: readonly Token[], [, there]: BothDenials): boolean {
  if (there.some(({ row }) => /^(?:not|ban|lack|other|only|stop|fail)$/.test(row))) return false;
  const [text, textThere] = [textOf(english), textOf(persian)];
  return (
    (text.includes(' cannot ') && textThere.includes(' می توان')) ||
    (text.includes(' need not ') && / (?:لازم|باید) /.test(textThere)) ||
    // «بیشتر از آن مصرف کنید» for "do not exceed".
    (/^[^≻≽]* ≼ [^≻≽\d]*$/.test(text) && / (?:≻|بیشتر|بالاتر) .*(?:کنید|بخورید|دهید|شود) /.test(textThere))
  );
}

const ends = /^[;:.|؛]$/;

type Meaning = number | string;

/** What a text says beside its "not", and what behind it: "with food, not with tea". */
function contrastOf(tokens: readonly Token[], not: RegExp): { said: Meaning[]; denied: Meaning[] } | undefined {
  const places = tokens.flatMap(({ text }, at) => (not.test(text) ? [at] : []));
  const [place] = places;
  if (places.length !== 1 || (tokens[place].text < 'آ' && !/^(?:,|and|but)$/.test(tokens[place - 1]?.text))) return undefined;
  const start = tokens.slice(0, place).findLastIndex(({ text }) => ends.test(text)) + 1;
  const end = tokens.findIndex(({ text }, at) => at > place && /^(?:[;:.|؛،,]|بلکه)$/.test(text));
  const meaningsOf = (words: readonly Token[]) =>
    words.flatMap(({ text }) => [...meantBy(text).map(({ id }) => id), soundOf(text)]).filter(Boolean);
  const denied = meaningsOf(tokens.slice(place + 1, end < 0 ? undefined : end));
  const said = meaningsOf(tokens.slice(start, place));
  return { said: said.filter((one) => !denied.includes(one)), denied: denied.filter((one) => !said.includes(one)) };
}

/** Whether what is so and what is not changed places. */
function haveTurnedContrast(english: readonly Token[], persian: readonly Token[]): boolean {
  const there = contrastOf(persian, /^نه$/);
  const here = there && contrastOf(english, /^(?:not|never)$/);
  const share = (one: readonly Meaning[], other: readonly Meaning[]) => one.some((meaning) => other.includes(meaning));
  return !!here && !share(here.denied, there.denied) && share(here.denied, there.said) && share(here.said, there.denied);
}

/** Whether a translation says one half of what "neither … nor" denies. */
const splitsNeither = (english: readonly Token[], persian: readonly Token[]) =>
  has(english, /^(?:neither|nor)$/) &&
  !has(persian, /^(?:نه|هیچ)$/) &&
  has(persian, /^(?:ولی|اما|دارد|دارند|داشت|داشتند|هست)$/) &&
  !has(english, /^(?:but|although|though|while|whereas|however)$/);

/** Whether "even if" became "unless". */
const exceptsEven = (english: readonly Token[], [here, there]: BothDenials) =>
  has(english, /^even$/) &&
  !has(english, /^though$/) &&
  there.some(({ row }) => row === 'other') &&
  !here.some(({ row }) => row === 'other');

/** «از رانندگی و الکل بپرهیزید»: one verb forbids all for which English repeats its "do not". */
function withoutRepeated(persian: readonly Token[], [here, there]: BothDenials): readonly Denial[] {
  const verbs = persian.filter(({ text }, at) => endsClause(text, persian[at + 1]?.text));
  if (verbs.length > 1 || !there.some(({ row }) => row === 'ban')) return here;
  const first = here.find(({ row }) => row === 'not');
  return here.filter((one) => one.row !== 'not' || one === first);
}

/** "Never undiluted" is «همیشه رقیق», "not unless" «به شرطی». */
function isTwiceDenied(english: readonly Token[], persian: readonly Token[], [here, there]: BothDenials): boolean {
  const nots = here.filter(({ row }) => /^(?:not|other)$/.test(row));
  if (nots.length === 2 && nots.some(({ row }) => row === 'not') && there.length && there.every(({ row }) => row === 'only'))
    return true;
  if (here.length !== 2 || there.length) return false;
  const [first, second] = here;
  const isMissing = isMissingIn(persian);
  return [here, [second, first]].some(([not, { place }]) => {
    const { text } = english[place];
    const plain = plainWord(text);
    return (
      not.row === 'not' &&
      (plain
        ? !meantBy(text).length && !isMissing({ kind: 'word', text: plain, isGlued: false })
        : text.startsWith('spare') ||
          (text === 'alone' && !has(persian, /^(?:تنها|صرفا$|فقط$)/)) ||
          (text === 'fasting' && place > not.place))
    );
  });
}

/** Whether a text says with an opposite what the other one denies: "not malignant" as «خوش‌خیم». */
function saysWithOpposite(tokens: readonly Token[], denials: readonly Denial[], other: readonly Token[]): boolean {
  const said = new Set(other.flatMap(({ text }) => conceptsOf(text).map(({ id }) => id)));
  return denials.some(
    ({ row, place }) =>
      row === 'not' &&
      conceptsOf(tokens[deniedWord(tokens, place)]?.text ?? '').some(
        ({ id, kind: { ids, sort } }) => sort !== 'thing' && !said.has(id) && ids.some((one) => one !== id && said.has(one)),
      ),
  );
}

/** Whether a "not" was lost or added, or denies another word. */
export function denyOther(english: readonly Token[], persian: readonly Token[], denials: BothDenials): boolean {
  if (exceptsEven(english, denials) || haveTurnedContrast(english, persian)) return true;
  const there = denials[1];
  const here = withoutRepeated(persian, denials);
  const isContrary = changesTime(english, persian, denials) || permitsDenied(english, persian, denials);
  if (!here.length && !there.length && !isContrary) return false;
  const [sure, sureThere] = denials.map((found) => found.filter(({ isSure, isUntil }) => isSure || isUntil));
  // «بدون مشورت قطع نکنید», «تا مشورت نکرده‌اید، قطع نکنید» ask for it.
  if (!sure.length && sureThere.length > 1 && sureThere.some(({ row, isUntil }) => /^(?:lack|other)$/.test(row) || isUntil))
    return false;
  if (isTwiceDenied(english, persian, denials)) return false;
  const isTurned =
    haveTurnedWord([english, persian], denials) ||
    allowForbidden(here, there) ||
    allowForbidden(there, here) ||
    takesBack(english, persian, denials) ||
    splitsNeither(english, persian) ||
    forbidsToOthers(persian, denials);
  const isLost = hasLostDenial(here, there);
  const isAdded =
    here.every(({ row }) => row !== 'not' && there.some((one) => one.row === row)) &&
    there.every(({ row }) => row === 'not' || here.some((one) => one.row === row)) &&
    hasLostDenial(there, here);
  // "Do not let it get wet" is «خشک نگه دارید».
  const isOpposite =
    (isLost || isAdded) &&
    (sayOpposites(english, persian, { not: false, isSaidFromEnd: false }) ||
      (isLost ? saysWithOpposite(english, here, persian) : saysWithOpposite(persian, there, english)));
  const ownWords =
    (isContrary ? ownWordsOfLostDemand : 0) +
    (isTurned ? ownWordsOfTurned : 0) +
    (isOpposite
      ? 0
      : isLost
        ? demands(english)
          ? ownWordsOfLostDemand
          : ownWordsOfLost
        : isAdded
          ? ownWordsOfAdded + (here.some(({ isSure }) => isSure) ? 1 : 0)
          : 0);
  return ownWords > 0 && countOwnWords(persian, english) < ownWords;
}
