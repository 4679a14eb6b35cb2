/*
 * Gathers drug warnings from six sources into one list of stored rows. Each source function turns
 * its own tables into rows of the same shape, with the drug as a number in text form and its
 * counterpart as a number, a class or a word. micromedexWarnings joins them, sorts the worst first
 * and only then numbers them and fills the shared fields. The list of allergies builds its ids
 * with the same two helpers as the allergy warnings, and only so does a chosen allergy find its
 * rows.
 */
import { unrated, type StoredWarning } from '../../desktop/packages/micromedex/tables.ts';
import type { MicromedexAllergy } from '../../src/app/micromedex/micromedex-records.ts';
import { drugs } from '../content/medicine/drugs.ts';
import { interactions, pairsIn } from '../content/medicine/interactions.ts';
import { others } from '../content/medicine/interactions/substances.ts';
import { apartPairs, lineOnly } from '../content/medicine/keep-apart.ts';
import { escapeHtml } from '../content/printing/typeset.ts';
import { severityLabel } from '../content/writing/interactions.ts';
import { idOf } from '../interactions/database.ts';
import { therapyClasses } from '../interactions/therapies.ts';
import { allergyClasses, foods } from './allergies.ts';
import { childRisks } from './child-risks.ts';

/** What people eat and drink; nobody picks it as a drug. */
export const notDrugs: Readonly<Record<string, string>> = { Alcohol: 'ETHANOL', Grapefruit: 'FOOD' };

const rating = 'Sample data';
/** What nobody has rated may be anything, so it stands before what hardly matters. */
const worstFirst = ['Contraindicated', 'Major', 'Moderate', unrated, 'Minor'];

/**
 * What a source function has to supply. The omitted fields are filled for all rows at the end,
 * where a missing onset becomes an empty string.
 */
type Warning = Omit<StoredWarning, 'warningId' | 'documentRating' | 'onset' | 'referenceHtml'> & { onset?: string };

/**
 * Escapes its text, so callers pass plain words and never ready HTML.
 */
const paragraph = (text: string) => `<p>${escapeHtml(text)}</p>`;
const monograph = (effect: string, action: string) => `${paragraph(effect)}<h2>What to do</h2>${paragraph(action)}`;
const together = (one: string, other: string, effect: string) =>
  `Concurrent use of ${one.toUpperCase()} and ${other.toUpperCase()} may have this effect: ${effect}`;
/**
 * Text, because the same columns also hold ids such as "class-3" or "Alcohol".
 */
const id = (name: string) => String(idOf(name));

/**
 * Gives one row for each pair that pairsIn finds. Only the first acting and the first affected
 * name of a pair are read.
 */
function fromInteractions(): Warning[] {
  return interactions.flatMap((interaction) =>
    pairsIn(interaction).map(({ acting: [one], affected: [other], severity, effect, action }) => {
      // Undefined when both are drugs; then the type is DRUG and both ids are numbers.
      const meal = [one, other].find((name) => name in notDrugs);
      // A meal goes second, whichever side acts. With Alcohol acting on a drug, the drug becomes
      // drugId1, drugId2 is the word "Alcohol" and the type is ETHANOL.
      const [first, second] = one === meal ? [other, one] : [one, other];
      return {
        type: meal ? notDrugs[meal] : 'DRUG',
        severity: severityLabel(severity),
        onset: interaction.onset,
        drugId1: id(first),
        drugId2: meal ?? id(second),
        hasDetail: true,
        warningText: together(first, second, effect),
        detailHtml: monograph(effect, action),
      };
    }),
  );
}

const inOneLine = 'They must not meet in one line, bag or syringe.';

/**
 * The row has the general advice first, then one paragraph for each drug whose own text names the
 * other.
 */
const fromInjections = (): Warning[] =>
  apartPairs().map(({ names: [one, other], saidBy }) => ({
    type: 'DRUG',
    severity: unrated,
    drugId1: id(one),
    drugId2: id(other),
    hasDetail: true,
    warningText: together(one, other, `${inOneLine} It matters only when both are injected.`),
    detailHtml:
      monograph(inOneLine, 'Use separate lines, or flush the line between the two.') +
      saidBy.map(({ drug, apart }) => paragraph(`${drug.name}, keep apart from: ${apart}`)).join(''),
  }));

/**
 * Pairs each member with those after it, so A, B and C give A-B, A-C and B-C and no pair comes
 * twice. The type hangs on the words "same substance" in the description: rewording that text
 * changes the type.
 */
const fromTherapies = (): Warning[] =>
  therapyClasses.flatMap(({ name, members, description }) =>
    members.flatMap((one, place) =>
      members.slice(place + 1).map((other) => ({
        type: /same substance/.test(description) ? 'INGREDIENT_DUPLICATION' : 'DUPLICATE THERAPY',
        severity: unrated,
        drugId1: id(one),
        drugId2: id(other),
        hasDetail: false,
        warningText: `${name}: ${description}`,
        detailHtml: paragraph(description),
      })),
    ),
  );

const checkedDrugs = [...drugs.map(({ name }) => name), ...others, ...Object.keys(lineOnly)].filter(
  (name) => !(name in notDrugs),
);

/**
 * Counts places in the whole of allergyClasses, from "class-1" on, nameless classes included. Both
 * users must therefore pass the unfiltered index, and a class put in the middle shifts the ids
 * after it.
 */
const classId = (place: number) => `class-${place + 1}`;
const drugAllergy = (name: string) => `drug-${idOf(name)}`;

const byName = (one: MicromedexAllergy, other: MicromedexAllergy) => one.displayName.localeCompare(other.displayName, 'en');

/** Kinds first: who types "sulfa" hardly means ferrous sulfate. */
export const allergies = (): MicromedexAllergy[] => [
  ...allergyClasses.flatMap(({ name }, place) => (name ? [{ allergyId: classId(place), displayName: name }] : [])).sort(byName),
  ...checkedDrugs.map((name) => ({ allergyId: drugAllergy(name), displayName: name })).sort(byName),
];

/**
 * Makes one row per drug for one allergy. A name in both lists gets only the Contraindicated row,
 * and repeats within a list are dropped.
 */
function allergyWarnings(allergyId: string, allergy: string, never: readonly string[], careful: readonly string[]): Warning[] {
  const warn = (name: string, severity: string, effect: string, action: string): Warning => ({
    type: 'ALLERGY',
    severity,
    drugId1: id(name),
    drugId2: allergyId,
    hasDetail: true,
    warningText: `${effect} ${action}`,
    detailHtml: monograph(effect, action),
  });
  const shared = `Whoever is allergic to ${allergy} may be allergic to`;
  // The names are equal only when the allergy is to this very drug; a relative gets the more
  // cautious sentence.
  const effectOf = (name: string) => (name === allergy ? `The patient is allergic to ${name}.` : `${shared} ${name} as well.`);
  // Repeats do come in: a drug that belongs to a class is passed once by itself and again among
  // the members of that class.
  return [...new Set(never)]
    .map((name) => warn(name, 'Contraindicated', effectOf(name), 'Choose a medicine of another kind.'))
    .concat(
      [...new Set(careful)]
        .filter((name) => !never.includes(name))
        .map((name) =>
          warn(
            name,
            'Moderate',
            `${shared} ${name}, which is rare.`,
            'Ask how bad the reaction was. After an anaphylaxis ask a specialist first.',
          ),
        ),
    );
}

function fromAllergies(): Warning[] {
  // Skips nameless classes, as the list of allergies does, since nobody can choose them.
  const ofClasses = allergyClasses.flatMap(({ name, members, never = [], careful = [] }, place) =>
    name ? allergyWarnings(classId(place), name, [...members, ...never], careful) : [],
  );
  const ofDrugs = checkedDrugs.flatMap((name) => {
    // Nameless classes count here, so their members still warn of each other although the class
    // itself is not offered.
    const classes = allergyClasses.filter(({ members }) => members.includes(name));
    const never = classes.flatMap(({ members, never = [] }) => [...members, ...never]);
    return allergyWarnings(
      drugAllergy(name),
      name,
      [name, ...never],
      classes.flatMap(({ careful = [] }) => careful),
    );
  });
  return [...ofClasses, ...ofDrugs];
}

const fromFoods = (): Warning[] =>
  foods.map(([drug, food, severity, effect, action]) => ({
    type: 'FOOD',
    severity,
    drugId1: id(drug),
    drugId2: food,
    hasDetail: true,
    warningText: `${effect} ${action}`,
    detailHtml: monograph(effect, action),
  }));

/** Sentences that the monograph of a medicine has for it alone. */
function fromMonographs(): Warning[] {
  // Up to three rows for each drug: checks, pregnancy and breastfeeding. In place of a second drug
  // they carry a fixed heading.
  return drugs.flatMap(({ name, check, pregnancy, breastfeeding }) => {
    // A severity of "none" gives no row at all, while a missing one falls back to unrated and is
    // still shown.
    const tell = (type: string, drugId2: string, text: string, severity = unrated): Warning[] =>
      severity === 'none'
        ? []
        : [
            {
              type,
              severity,
              drugId1: id(name),
              drugId2,
              hasDetail: false,
              warningText: text,
              detailHtml: paragraph(text),
            },
          ];
    // A drug without an entry leaves both undefined, which brings in the default severity of tell.
    const [beforeBirth, throughMilk] = childRisks[name] ?? [];
    return [
      ...(/^Nothing/.test(check) ? [] : tell('LAB', 'Laboratory and checks', check)),
      ...tell('PREGNANCY', 'Pregnancy', pregnancy, beforeBirth),
      ...tell('LACTATION', 'Breastfeeding', breastfeeding, throughMilk),
    ];
  });
}

const referenceHtml =
  '<html><body><cite>Sample content to try the library with. Do not treat patients by it.</cite></body></html>';

/**
 * Sorting must come before numbering, so that warningId 1 is among the worst. Rows of equal
 * severity keep the order of their sources. A severity that worstFirst lacks would get -1 and
 * stand before Contraindicated, so the words in all sources must match that list exactly.
 */
export const micromedexWarnings = (): StoredWarning[] =>
  [...fromInteractions(), ...fromInjections(), ...fromTherapies(), ...fromAllergies(), ...fromFoods(), ...fromMonographs()]
    .sort((one, other) => worstFirst.indexOf(one.severity) - worstFirst.indexOf(other.severity))
    .map((warning, place) => ({
      ...warning,
      warningId: place + 1,
      documentRating: rating,
      onset: warning.onset ?? '',
      referenceHtml,
    }));
