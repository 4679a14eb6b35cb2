import { units, type UnitId } from '../../toolkit/doses/units';
import { wordSet } from './word-set';

interface UnitName {
  pieces: string[];
  unit: UnitId;
}

/** Units by the first piece of their name, the longer names first. */
const byFirstPiece = new Map<string | undefined, UnitName[]>();

function addName(name: string, unit: UnitId): void {
  const pieces = name.toLowerCase().match(/\p{L}+|\d+|\S/gu) ?? [];
  byFirstPiece.set(pieces[0], [...(byFirstPiece.get(pieces[0]) ?? []), { pieces, unit }]);
}

for (const [id, { latin, persian }] of Object.entries(units) as [UnitId, (typeof units)[UnitId]][]) {
  for (const name of latin) {
    // "Beats per minute" are beats, and a rate; "daily" says how often.
    if (/minute|min$|[^a-z]?ly$/.test(name) && name !== 'minute' && name !== 'min') continue;
    addName(name, id);
    if (/[a-z]{2}$/.test(name)) addName(`${name}s`, id);
    // "Micromol".
    if (name.endsWith('omole') || name.endsWith('imole')) addName(name.slice(0, -1), id);
    if (/[a-z][23]$/.test(name)) addName(name.replace(/(?=\d)/, '^'), id);
  }
  for (const name of persian) {
    if (name.endsWith(' در دقیقه')) continue;
    addName(name.replace(/\u200c/g, ' '), id);
    if (/[\u200c ]/.test(name)) addName(name.replace(/[\u200c ]/g, ''), id);
    if (name.includes('\u200c') && name.includes(' ')) addName(name.replace(/\u200c/g, ''), id);
  }
}
addName('V', 'volt');
for (const names of byFirstPiece.values()) names.sort((one, other) => other.pieces.length - one.pieces.length);

const endings = wordSet('های ها ای ی ه');
/** «ساعته», «میلی‌گرمی», «درصدشان», «کیلوست». */
const withoutEnding = (word: string) => word.replace(/(?<=[آ-ی]{2})(?:های|ها|ای|گی|ی|ه|شان|ش|(?<=و)ست)$/, '');

/** The unit whose name begins at a place in the pieces of a text, and how many pieces it takes. */
export function unitAt(textAt: (place: number) => string, place: number): { unit: UnitId; length: number } | null {
  const first = textAt(place);
  for (const { pieces, unit } of [...(byFirstPiece.get(first) ?? []), ...(byFirstPiece.get(withoutEnding(first)) ?? [])]) {
    const isHere = pieces.every((piece, index) => {
      const text = textAt(place + index);
      return text === piece || (index === pieces.length - 1 && withoutEnding(text) === piece);
    });
    if (isHere) return { unit, length: pieces.length + (endings.has(textAt(place + pieces.length)) ? 1 : 0) };
  }
  return null;
}

const unitSet = (...ids: UnitId[]): ReadonlySet<UnitId | undefined> => new Set(ids);

export const volumes = unitSet('L', 'dL', 'mL', 'mcL', 'mm3');
/** By which doses are measured out. */
export const bodyUnits = unitSet('kg', 'lb', 'm2');
export const durations = unitSet('millisecond', 'second', 'minute', 'hour', 'day', 'week', 'month', 'year', 'decade');
/** Of which nobody takes one for another. */
export const portions = unitSet('tablet', 'capsule', 'teaspoon', 'tablespoon');
/** In what a dose is given: one name in a row may stand for the other. */
export const forms = [
  unitSet('tablet'),
  unitSet('capsule'),
  unitSet('drop'),
  unitSet('puff', 'spray'),
  unitSet('ampoule', 'vial'),
  unitSet('sachet'),
  unitSet('suppository'),
];
/** «بیماران بالای ۶۵ سال» for "patients over 65": units that one language says and the other leaves out. */
export const oftenUnsaid = unitSet(
  'year',
  'mmHg',
  'cmH2O',
  'mm',
  'celsius',
  'time',
  'beat',
  'tablet',
  'capsule',
  'puff',
  'drop',
  'spray',
  'ampoule',
  'vial',
  'sachet',
  'suppository',
  'patch',
  'teaspoon',
  'tablespoon',
);
const isOther = new Set<string | undefined>([...durations, ...portions, ...oftenUnsaid, 'unit', 'percent', 'lb']);
/** By which amounts are measured, and which nobody leaves out. */
export const measures: ReadonlySet<UnitId | undefined> = new Set(
  (Object.keys(units) as UnitId[]).filter((id) => !isOther.has(id)),
);
/** Letters that are units only after a number or a stroke. */
export const isShortName = (name: string) => /^(?:[a-z]|min|sec|mo|tab|cap|amp|ms|ma|mu|gm|fl)$/.test(name);

const rateWords: Partial<Readonly<Record<UnitId, string>>> = {
  day: 'daily روزانه یومیه روزی',
  week: 'weekly هفتگی',
  month: 'monthly ماهانه ماهیانه',
  year: 'yearly annually annual سالانه سالیانه',
  hour: 'hourly ساعتی',
};
/** Of these a day is part: "every morning" is «هر روز صبح». */
const partsOfDay =
  'morning mornings evening evenings night nights nightly bedtime noon overnight everyday صبح شب شبها عصر ظهر روزمره';

const periodsOf = (words: string, unit: UnitId, isRate: boolean) =>
  words.split(' ').map((word) => [word, { unit, isRate }] as const);

/** Words that say how often. */
export const periods = new Map([
  ...(Object.keys(rateWords) as UnitId[]).flatMap((unit) => periodsOf(rateWords[unit]!, unit, true)),
  ...periodsOf(partsOfDay, 'day', false),
]);
