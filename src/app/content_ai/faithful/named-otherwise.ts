import type { UnitId } from '../../toolkit/doses/units';
import type { Statement } from './quantities';
import { measures } from './unit-at';

/** In which something is counted or measured. */
const scales: ReadonlySet<UnitId | undefined> = new Set([...measures, 'unit', 'L', 'lb', 'cm', 'mm']);

/** The units of "measured in milligrams" and «بر حسب میلی‌گرم». */
const scalesOf = ({ tokens }: Statement, before: RegExp) =>
  tokens.flatMap(({ unit, text }, place) => {
    // «با گرم کردن» is by warming.
    if (!before.test(tokens[place - 1]?.text) || /^(?:کرد|شد|نگه)/.test(tokens[place + 1]?.text)) return [];
    return scales.has(unit) ? unit! : text === 'گرم' ? 'g' : [];
  });

/** "Prescribed in units" as «بر حسب میلی‌لیتر». */
function nameOtherScales(english: Statement, persian: Statement): boolean {
  const there = scalesOf(persian, /^(?:به|با|حسب|برحسب)$/);
  return (
    there.some((unit) => !english.units.has(unit)) &&
    scalesOf(english, /^in$/).some((unit) => !persian.units.has(unit) && !there.includes(unit))
  );
}

const word = (words: string) => new RegExp(`(?<!\\p{L})(?:${words})(?!\\p{L})`, 'u');

/** Parts of the day: the words that surely name one, and all that may mean it. */
const partsOfDay = [
  {
    english: word('mornings?'),
    maybe: /morning|breakfast|dawn|sunrise/,
    persian: '(?<!تا (?:خود )?)صبح(?: ?ها)?',
    maybeThere: /صبح|بامداد|سحر|ناشتا|بیدار|فردا|(?:پس|بعد) از خواب/,
  },
  {
    english: word('noon|midday'),
    maybe: /noon|midday|lunch/,
    persian: '(?<!(?:از|تا) )ظهر(?: ?ها)?',
    maybeThere: /ظهر|ناهار|نهار|نیمروز|نیم روز|وسط روز/,
  },
  {
    english: word('evenings?|nights?|nightly|bedtime'),
    maybe: /evening|night|bed|dinner|supper|afternoon|nocturn|dark|sunset/,
    persian: '(?:شب|عصر)(?: ?ها)?(?! و روز)|(?:هنگام|موقع|وقت|پیش از|قبل از) خواب',
    maybeThere: /شب|عصر|خواب|شام|غروب|بستر|تخت/,
  },
].map((part) => ({ ...part, persian: word(part.persian), listed: listed(part.persian) }));

/** «صبح و هنگام خواب». */
function listed(part: string): RegExp {
  const others = '(?:هر |در )?(?:صبح|ظهر|عصر|شب|(?:هنگام|موقع|وقت|پیش از|قبل از) خواب)(?: ?ها)?';
  return word(`(?:${part}) و ${others}|${others} و (?:هر |در )?(?:${part})`);
}

/** With these a text may mean any part of the day: "twice, the last at bedtime", "at meals", "even at night". */
const mayMeanAny = [
  word(
    '[ap]\\.?m|b\\.?i\\.?d|bd|t\\.?i\\.?d|tds|q\\.?i\\.?d|twice|thrice|two|three|four|second|other|both|times|doses|hours?|next|following|' +
      'not|avoid|avoided|around|sickness|tomorrow|yesterday|through|throughout|overnight|until|all|always|never|even|early|late|later|latest|get|gets|getting|rise|rises|rising',
  ),
  /(?<!\p{L})(?:meal|eat|sleep|insomnia|wak|wok|awak|constant|continu)/u,
  /(?<!(?:every|each|per|a) )(?<!\p{L})day(?:s|time)?(?!\p{L})/u,
];

/** "At bedtime only" as «فقط صبح» or «صبح و هنگام خواب». */
function nameOtherPartsOfDay(english: string, persian: string): boolean {
  if (mayMeanAny.some((words) => words.test(english))) return false;
  const named = partsOfDay.filter((part) => part.english.test(english));
  const isLost = named.some(({ maybeThere }) => !maybeThere.test(persian));
  return (
    named.length > 0 &&
    partsOfDay.some((part) => !part.maybe.test(english) && (isLost ? part.persian : part.listed).test(persian))
  );
}

/** Forms of medicines, and what they are measured out with. */
const forms = [
  ['tablet|pill|lozenge|caplet', 'قرص|حب'],
  ['capsule', 'کپسول'],
  ['drops(?! (?:to|below|in|by|from|under|after|when|if|off|out|sharply|further))', 'قطره'],
  ['(?:tea|table)?spoon(?:ful)?', 'قاشق'],
  ['glass(?:es)?|cup|tumbler|beaker', 'لیوان|فنجان|استکان'],
  ['lit(?:re|er)|l', 'لیتر'],
  ['suppositor(?:y|ie)|pessar(?:y|ie)', 'شیاف'],
].map(([english, persian]) => ({
  english: new RegExp(`(?<![a-z])(?:${english})s?(?![a-z])`),
  persian: new RegExp(`(?<!\\p{L})(?:${persian})(?:ی|های?)?(?!\\p{L})`, 'u'),
}));

/** "Two tablets" as «دو قاشق». */
function nameOtherForms(english: string, persian: string): boolean {
  const [here, there] = [forms.filter((form) => form.english.test(english)), forms.filter((form) => form.persian.test(persian))];
  return here.some((form) => !there.includes(form)) && there.some((form) => !here.includes(form));
}

/** Whether a translation names a unit or a part of the day that its source does not, in the place of the one there. */
export const nameOtherwise = (english: Statement, persian: Statement) =>
  nameOtherScales(english, persian) ||
  nameOtherPartsOfDay(english.plain, persian.plain) ||
  nameOtherForms(english.plain, persian.plain);
