import { amountOf } from './amounts';
import { conceptsOf, isKnownWord, type Concept } from './concepts';
import { numberWords } from './number-words';
import type { Quantity, Statement } from './quantities';
import { soundOf } from './sounds';
import type { Token } from './tokens';
import { durations, oftenUnsaid } from './unit-at';
import { wordSet } from './word-set';

/** Something that a text names once: an amount, or a word that the other text can be searched for. */
export interface Mark {
  place: number;
  /** Only things of one kind are taken for one another. */
  kind: string;
  quantity?: Quantity;
  /** Whom or what a sentence speaks of, and not what it says of them. */
  isThing?: boolean;
  /** The first of those that one is taken for another with: left and right, father and mother. */
  row?: number;
  /** Known by its sound only, as drugs are. */
  isName?: boolean;
  /** How often the text names it. */
  times?: number;
}

const keyOfAmount = ({ value, unit, isCode, isOrdinal }: Quantity, hasUnit: boolean) =>
  `${isCode && !isOrdinal ? 'code' : isOrdinal && value === 1 ? 'first' : ''} ${Number(value.toPrecision(5))} ${hasUnit ? (isOrdinal ? 'place' : (unit ?? '')) : ''}`;

/** "One", but neither "a" nor "each". */
const isCounted = ({ isLoose, isCode, isOrdinal, unit, value, isWhole }: Quantity, { text }: Token) =>
  !isLoose || isCode || isOrdinal || isWhole || unit === 'time' || (value > 1 && !!unit) || ones.has(text);
const longSpans = new Set<string | undefined>(['day', 'week', 'month', 'year']);
const ones = wordSet('one یک 1');
/** Of a number without a unit. */
const kindOfBare = 'amount ';
const kindOf = ({ unit, isOrdinal }: Quantity) =>
  isOrdinal ? 'place' : `${kindOfBare}${unit && !oftenUnsaid.has(unit) ? amountOf(1, unit).kind : ''}`;

function marksOf(said: Statement): Map<string, Mark> {
  const { tokens, quantities, rhythms } = said;
  const marks = new Map<string, Mark>();
  const add = (key: string, mark: Mark) => {
    const last = marks.get(key);
    // «وعدهٔ غذا» says "meal" once.
    if (!last) marks.set(key, { ...mark, times: 1 });
    else if (mark.place - last.place > widthOfName) last.times!++;
  };
  for (const { perDay, place } of rhythms) add(`rhythm ${perDay.toPrecision(2)}`, { place, kind: 'rhythm' });
  // "A week" tells something only beside "a month".
  const spans = quantities.filter(({ unit, place }) => longSpans.has(unit) && /^(?:an?|یک)$/.test(tokens[place].text));
  const areSpans = new Set(spans.map(({ unit }) => unit)).size > 1;
  const counted = quantities.filter(
    (quantity) =>
      (isCounted(quantity, tokens[quantity.place]) || (areSpans && spans.includes(quantity))) &&
      !rhythms.some((rhythm) => rhythm.quantity === quantity),
  );
  for (const quantity of counted) {
    const { place, value, unit } = quantity;
    // "Once or twice daily".
    const rhythm = unit === 'time' && rhythms.find((one) => one.period && one.place < place && place < one.end);
    if (rhythm) {
      add(`rhythm ${(value / rhythm.period).toPrecision(2)}`, { place, kind: 'rhythm' });
      continue;
    }
    const before = tokens[tokens[place - 1]?.text === '-' ? place - 2 : place - 1]?.text ?? '';
    if (!unit && labels.has(before)) {
      add(`label ${value}`, { place, ...name });
      continue;
    }
    const mark = /^[ivx]+$/.test(tokens[place].text) ? { place, ...name } : { place, quantity, kind: kindOf(quantity) };
    const keys = new Set([keyOfAmount(quantity, true), keyOfAmount(quantity, false)]);
    for (const key of keys) add(key, mark);
  }
  tokens.forEach(({ kind, text, unit }, place) => {
    if ((kind !== 'word' && kind !== 'unit') || durations.has(unit)) return;
    const add1 = (key: string, mark: Omit<Mark, 'place'>) => add(key, { place, ...mark });
    const sound = soundOf(text);
    // «نوع A», «CSF».
    if (/^[a-z]+$/.test(text)) add1(`=${text}`, name);
    const concepts = conceptsOf(text)
      .filter(({ isSure }) => isSure)
      .sort((one, other) => other.kind.ids.length - one.kind.ids.length || Number(isThing(other)) - Number(isThing(one)));
    for (const {
      id,
      kind: { ids, sort },
    } of concepts)
      add1(`#${id}`, {
        kind: ids.length > 1 && sort !== 'thing' ? `${ids[0]}` : purposes.test(text) ? 'purpose' : sort,
        isThing: sort === 'thing',
        row: ids.length > 1 ? ids[0] : undefined,
      });
    // «فوروسماید» is furosemide, too, whichever spellings are known.
    if (sound && (sound.length >= lengthOfName || !isKnownWord(text))) {
      add1(sound, name);
      // "Endometrial" is «آندومتر».
      if (sound.length >= lengthOfStem) add1(`${sound.slice(0, lengthOfStem)}~`, name);
    }
  });
  return marks;
}

/** What a dose is for, and when it is due. */
const purposes = /^(?:prevent|prophyla|treat|therap|maint|noon|midday|afternoon)/;
/** "Type 2", «بتا-۱»: a number that only names. */
const labels = wordSet('type types beta alpha نوع بتا آلفا');
const isThing = ({ kind }: Concept) => kind.sort === 'thing';
const widthOfName = 2;
/** So many sounds are seldom alike by chance. */
const lengthOfName = 5;
const name = { kind: 'thing', isName: true, isThing: true };

/** In so many sounds an adjective is like its noun. */
const lengthOfStem = 4;

/** A mark that both texts have. */
export interface Witness extends Mark {
  there: Mark;
}

const marksOnce = new WeakMap<Statement, Map<string, Mark>>();
function allMarksOf(said: Statement): Map<string, Mark> {
  const marks = marksOnce.get(said) ?? marksOf(said);
  marksOnce.set(said, marks);
  return marks;
}

/** Whether a text names one thing as often as the other one names another: "A doubles B, so halve B" as «B … A … A». */
export function nameInTurn(english: Statement, persian: Statement): boolean {
  const [here, there] = [english, persian].map(allMarksOf);
  const both = [...here].flatMap(([key, mark]) => {
    const other = there.get(key);
    return other && mark.isName ? [[mark.times, other.times]] : [];
  });
  return both.some(([times, there]) => times !== there && both.some((other) => times === other[1] && there === other[0]));
}

/** What both texts name once, in the order of the English one. */
export function witnessesOf(english: Statement, persian: Statement): Witness[] {
  const [here, there] = [english, persian].map(allMarksOf);
  const found = new Map<number, Witness>();
  for (const [key, mark] of here) {
    const other = there.get(key);
    // Some have two names: numbers one without their unit, words one as they are written.
    if (!other || mark.times! > 1 || other.times! > 1 || found.has(mark.place)) continue;
    // "Seven pill-free days" are seven days.
    found.set(mark.place, { ...mark, kind: mark.kind === kindOfBare ? other.kind : mark.kind, there: other });
  }
  return [...found.values()].sort((one, other) => one.place - other.place);
}

const clauseEnds = wordSet(', ; : . | ( ) ، ؛ and but while whereas then و ولی اما سپس');
const strongEnds = wordSet('; : . | ؛ but while whereas ولی اما حالی');
const weakEnds = wordSet(', ، plus and or if when then و یا اگر وقتی سپس');

/** The number of the clause in which each token stands. */
export function clausesOf(tokens: readonly Token[]): number[] {
  let clause = 0;
  const isNumber = (token: Token | undefined) => token?.kind === 'number' || numberWords.has(token?.text ?? '');
  // "The second and third trimesters", «چهل و دو».
  const isList = (at: number) => /^(?:and|و)$/.test(tokens[at].text) && isNumber(tokens[at - 1]) && isNumber(tokens[at + 1]);
  // «روزی دو بار و هر بار یک قرص».
  const isEach = (at: number) => tokens[at].text === 'و' && tokens[at + 1]?.text === 'هر' && tokens[at + 2]?.unit === 'time';
  return tokens.map(({ text }, at) => (clauseEnds.has(text) && !isList(at) && !isEach(at) ? ++clause : clause));
}

/** How far along each token stands: what a comma parts is farther away. */
export function distancesIn(tokens: readonly Token[]): number[] {
  let distance = 0;
  return tokens.map(({ text }) => (distance += strongEnds.has(text) ? 8 : weakEnds.has(text) ? 4 : text === '/' ? 0 : 1));
}
