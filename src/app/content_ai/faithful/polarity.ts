import { conceptsOf } from './concepts';
import { deniedWord, meantBy } from './denied-word';
import type { Denials } from './denials';
import { soundOf } from './sounds';
import type { Token } from './tokens';
import { isAffirmedVerb, isDeniedVerb, isFiniteVerb } from './verbs';
import { wordSet } from './word-set';

const isPersian = (tokens: readonly Token[]) => tokens.some(({ text }) => /[آ-ی]/.test(text));
const has = (tokens: readonly Token[], words: RegExp) => tokens.some(({ text }) => words.test(text));

/** "Not until it has healed" is «پس از بهبود», "never without" «فقط همراه». */
const sayUntil = (english: readonly Token[], persian: readonly Token[]) => {
  const not = english.findIndex(({ text }) => /^(?:not|never|no|cannot)$/.test(text));
  const ofNot = english.slice(Math.max(0, not));
  const end = ofNot.findIndex(({ text }) => /^(?:[;.]|but)$/.test(text));
  const clause = ofNot.slice(0, end < 0 ? undefined : end);
  return (
    (has(clause, /^(?:until|before|without)$/) ||
      english.some(({ text }, at) => text === 'if' && english[at + 1]?.text === 'not')) &&
    (has(persian, /^(?:پس|بعد|سپس|فقط|تنها|منوط|مشروط)$/) ||
      ((has(clause, /^without$/) || (has(clause, /^until$/) && has(clause, /^before$/))) && has(persian, /^(?:پیش|قبل)$/)))
  );
};

/** "Only when needed" is «اگر لازم نیست ندهید». */
export function denyTwice(english: Denials, persian: Denials): boolean {
  const [nots, notsThere] = [english, persian].map(({ found }) => found.filter(({ row }) => row === 'not').length);
  return notsThere === nots + 2 && english.found.some(({ row }) => row === 'only');
}

/** "Consent is required" is «بدون رضایت نمی‌توان». */
export function demandsAlike(
  [english, persian]: readonly [readonly Token[], readonly Token[]],
  [here, there]: readonly [Denials, Denials],
) {
  const [one, other, ...more] = there.found;
  if (here.found.length || !other || more.length || !has(english, /^(?:must|always|required|requires|necessary|essential)$/))
    return false;
  const lack = [one, other].find(({ row }) => row === 'lack');
  const between = persian.slice(one.place, other.place);
  if (!lack || !(one.isVerb || other.isVerb) || between.some(({ text }) => joints.test(text))) return false;
  const wanted = persian[lack.place + 1]?.text ?? '';
  const said = new Set<number | string>(english.flatMap(({ text }) => [...conceptsOf(text).map(({ id }) => id), soundOf(text)]));
  const sound = soundOf(wanted);
  return (!!sound && said.has(sound)) || conceptsOf(wanted).some(({ id }) => said.has(id));
}

/** «هیچ راهی ساده‌تر از …», «هیچ علتی به اندازهٔ …», «هیچ‌کدام به پای …» for "the simplest", "the most". */
function isSuperlative(persian: readonly Token[], english: readonly Token[]): boolean {
  const none = persian.findIndex(({ text }) => text === 'هیچ');
  return (
    none >= 0 &&
    persian.some(
      ({ text }, at) => at > none && (text === '≶' || (text === 'به' && /^(?:اندازه|پای)$/.test(persian[at + 1]?.text))),
    ) &&
    english.some(({ text }, at) => /^(?:most|[a-z]{3,}est)$/.test(text) && has(english.slice(Math.max(0, at - 2), at), /^the$/))
  );
}

const fewestWords = 4;

const hasOpposite = (word: string, tokens: readonly Token[]) =>
  conceptsOf(word).some(({ id, kind }) =>
    tokens.some(({ text }) => conceptsOf(text).some((one) => one.kind === kind && one.id !== id)),
  );

/** The denials of a text without those of words that the other one does not have: "well" is «شکایتی ندارد». */
export function withoutParaphrases(denials: Denials, tokens: readonly Token[], other: readonly Token[]): Denials {
  if (Math.min(tokens.length, other.length) < fewestWords) return denials;
  // «نباید بیش از ۲۴ ساعت» is "within 24 hours".
  const isLimit = has(other, /^[⩽≼≽]$/) && has(tokens, /^[≺≻]$/);
  const isAny = isLimit || sayUntil(tokens, other);
  const there = new Set<number | string>(other.flatMap(({ text }) => [...conceptsOf(text).map(({ id }) => id), soundOf(text)]));
  // A lost "not", and whatever is allowed or asked for, need the opposite of what is denied: "must go on" as «نباید قطع شود».
  const needsOpposite =
    !isPersian(tokens) || has(other, /^(?:must|should)$/) || (has(other, /^(?:can|may|able)$/) && has(tokens, /^ن?توان/));
  const isParaphrase = ({ place }: { place: number }) => {
    if (isAny) return true;
    const denied = deniedWord(tokens, place);
    // "Do not let it get wet" is «خشک نگه دارید».
    if (
      !isPersian(tokens) &&
      has(tokens.slice(place + 1, place + 3), /^(?:let|allowed)$/) &&
      tokens.slice(place).some(({ text }) => hasOpposite(text, other))
    )
      return true;
    // "Do not forget to" is «حتماً».
    if (/^(?:forget|hesitate|fail)$/.test(tokens[place + 1]?.text) && !has(other, /^(?:فراموش|تردید|درنگ|کوتاهی|غفلت)/))
      return true;
    // "The simplest way" is «هیچ راهی ساده‌تر نیست».
    if ((tokens[place].text === 'نیست' || isDeniedVerb(tokens[place].text)) && isSuperlative(tokens, other)) return true;
    if (denied < 0) return false;
    const { text } = tokens[denied];
    if (hasOpposite(text, other)) return true;
    const sound = soundOf(text);
    return !needsOpposite && !(sound && there.has(sound)) && !meantBy(text).some(({ id }) => there.has(id));
  };
  return {
    ...denials,
    found: denials.found.filter((one) => !(one.row === 'not' || (isAny && one.row === 'lack')) || !isParaphrase(one)),
  };
}

/** "must": it surely does not, and demands the opposite with «باید». */
type Polarity = 'denied' | 'plain' | 'must' | 'unsure';

const unWords =
  /^(?:(?:un(?!der|i[^nm]|til|it)|non)(?=[a-z]{4})|i(?=[mnlr][a-z]{4,}[ai]bl[ey]$)[mnlr]|in(?=active|adequate|appropriate|complet|correct|effective|sensitive|suffic|accura)|غیر|نا(?=[آ-ی]{3}))/;
/** The word that another one denies: "vaccinated" of "unvaccinated". */
function plainWord(word: string): string | undefined {
  const plain = word.replace(unWords, '').replace(/(?<=[a-z]{4})less$|(?<=[آ-ی]{3})ناپذیر$/, '');
  return plain !== word && !conceptsOf(word).length && conceptsOf(plain).length ? plain : undefined;
}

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
function polaritiesOf(tokens: readonly Token[], denials: Denials): Map<number | string, Polarity> {
  const found = new Map<number | string, Polarity>();
  const put = (at: number, ofClause: Polarity) => {
    const { text } = tokens[at];
    const plain = plainWord(text);
    const isUndone =
      !!plain ||
      /^(?:نشده|نکرده|نیافته|ناپذیر.*)$/.test(tokens[at + 1]?.text ?? '') ||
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
    const inside = denials.found.filter(({ place }) => place >= start && place < stop);
    const nots = inside.filter(({ row, place }) => row !== 'only' && (row !== 'un' || !plainWord(tokens[place].text)));
    const target = nots.length === 1 && nots[0].row === 'not' ? deniedWord(tokens, nots[0].place) : -1;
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

/** "A, not B": a translation may put the verb with either. */
const isContrast = (tokens: readonly Token[]) =>
  tokens.some(({ text }, at) => text === 'not' && /^(?:,|but)$/.test(tokens[at - 1]?.text));

const countOf = ({ found }: Denials) => found.filter(({ row }) => /^(?:not|ban|lack|un)$/.test(row)).length;

/** Whether one text denies a word that the other one surely does not: "unvaccinated" as «واکسینه‌شده». */
export function haveTurnedWord(
  [english, persian]: readonly [readonly Token[], readonly Token[]],
  [denials, denialsThere]: readonly [Denials, Denials],
): boolean {
  if (denials.found.length + denialsThere.found.length === 0) return false;
  // "May be absent" as «ممکن نیست وجود نداشته باشد».
  if (
    has(english, /^(?:may|might)$/) &&
    !has(english, /possib/) &&
    !denials.found.some(({ row }) => row === 'not') &&
    persian.some(({ text }, at) => text === 'ممکن' && persian[at + 1]?.text === 'نیست')
  )
    return true;
  if (denialsThere.hasUntil || sayUntil(english, persian)) return false;
  const isNot = ({ row, place }: { row: string; place: number }) => row === 'not' && persian[place]?.text !== 'هیچ';
  if (
    !denials.found.some(({ row }) => row === 'not') &&
    denialsThere.found.filter(isNot).length < 2 &&
    isSuperlative(persian, english)
  )
    return false;
  const [here, there] = [polaritiesOf(english, denials), polaritiesOf(persian, denialsThere)];
  const hasTurned = (from: Polarity, to: Polarity) =>
    [...here].some(([meaning, polarity]) => polarity === from && there.get(meaning) === to);
  if (hasTurned('denied', 'must')) return true;
  const [isLost, isAdded] = [hasTurned('denied', 'plain'), hasTurned('plain', 'denied')];
  // A common verb may stand in another clause, too: a "not" that is there for it says that none was lost.
  const more = countOf(denials) - countOf(denialsThere);
  if (isContrast(english)) return isAdded && (isLost || more < 0);
  return (isLost && (more > 0 || isAdded)) || (isAdded && more < 0);
}
