/*
 * Checks the prose about illnesses against the data on medicines, by searching it with regular
 * expressions. The tests on treatment ask whether the medicines named are known, whether their
 * doses lie within those on the page of the medicine, and whether the decisive step appears in the
 * drawing and among the steps of treatment. The last test reads the leaflets for patients. Each
 * test collects what offends together with the illness and compares it with an empty list, so a
 * failure shows all finds at once.
 */
import assert from 'node:assert/strict';
import { describe, it } from 'node:test';
import { drawCourse } from '../drawings/course.ts';
import { wardConditions } from '../ward-cases.ts';
import { conditions, type NumberedCondition } from './conditions.ts';
import { drugs, drugsByName } from './drugs.ts';

const adviceOf = ({ decisive, treat, urgent, follow, trap, plain }: NumberedCondition) =>
  [decisive, ...treat, urgent, follow, trap, ...plain].join(' ');

/** Named in conditions without a page of their own: whole groups, and what the ward’s formulary does not hold. */
const outsideTheFormulary = new Set(
  `acetazolamide ampicillin calcipotriol carboprost carvedilol cefotaxime chloramphenicol clarithromycin clindamycin co-trimoxazole
  dexamethasone dupilumab flucloxacillin fludrocortisone gentamicin mesalazine methylprednisolone omalizumab penicillin propranolol
  sacubitril-valsartan semaglutide statin timolol tocilizumab trimethoprim triptan`.split(/\s+/),
);
const endings =
  'cillin|mycin|micin|cycline|floxacin|oxacin|azole|prazole|pril|sartan|olol|dilol|dipine|statin|xaban|gliflozin|glutide|mab|triptan|setron|solone|sone|methasone|vir|zepam|formin|prim|phenicol|zolamide|salazine|triol|prost|taxime|triaxone|sulfate';
/**
 * Needs text in lower case. The hyphen counts as part of the word, so sacubitril-valsartan is
 * found as one name.
 */
const medicineWord = new RegExp(`\\b[a-z-]*(?:${endings})\\b`, 'g');

/** Doses in milligrams, those by weight apart from the others. */
const amount = '(\\d[\\d.,]*)(?: to (\\d[\\d.,]*))? (mg|g|micrograms|units)(/kg|/m²)?';
/**
 * The lead is the source of a pattern that must stand directly before the dose. "5 to 10 mg" gives
 * the amounts 5 and 10, "1 g" gives 1000 twice, and "2 mg/kg" is filed under mg/kg, since it
 * cannot be compared with a plain dose.
 */
function dosesIn(text: string, lead = '') {
  const inMilligrams = { mg: 1, g: 1000, micrograms: 0.001, units: 1 } as const;
  return Array.from(text.matchAll(new RegExp(lead + amount, 'gi')), ([shown, from, to, unit, by = '']) => ({
    shown,
    by: (unit === 'units' ? 'units' : 'mg') + by,
    amounts: [from, to ?? from].map(
      (number) => Number(number.replace(',', '')) * inMilligrams[unit as keyof typeof inMilligrams],
    ),
  }));
}

describe('the treatment of illnesses', () => {
  it('names only medicines that the library describes or leaves out on purpose', () => {
    const unknown = conditions.flatMap((condition) =>
      (adviceOf(condition).toLowerCase().match(medicineWord) ?? [])
        .filter(
          (word) => !outsideTheFormulary.has(word) && !drugs.some(({ name }) => name.toLowerCase().split(/[ -]/).includes(word)),
        )
        .filter((word) => !drugsByName.has(word))
        .map((word) => `${condition.name}: ${word}`),
    );
    assert.deepEqual(unknown, []);
  });

  it('gives no dose outside those on the page of the medicine', () => {
    let compared = 0;
    const advice = [
      ...conditions.map((condition) => [condition.name, adviceOf(condition)]),
      ...wardConditions.map(({ name, treatment }) => [`${name} on the ward`, treatment]),
    ];
    const outside = advice.flatMap(([illness, text]) =>
      drugs.flatMap(({ name, uses, kidney }) => {
        // The separator keeps a number at the end of one text from joining a unit at the start of
        // the next.
        const known = dosesIn([...uses.flat(), kidney].join(' | '));
        // Only a dose right behind the name counts. The look-behind passes over the second half of
        // a hyphenated pair, whose dose is that of the pair.
        return dosesIn(text, `(?<!-)\\b${name} (?:by mouth |about )?`).flatMap(({ shown, by, amounts }) => {
          const limits = known.filter((one) => one.by === by).flatMap((one) => one.amounts);
          compared++;
          // With 5 mg and 20 mg on the page, 10 mg passes and 40 mg is reported. A dose by weight
          // is reported too when the page has none by weight.
          return limits.length && amounts.every((one) => one >= Math.min(...limits) && one <= Math.max(...limits))
            ? []
            : [`${illness}: ${shown}`];
        });
      }),
    );
    // If the pattern stopped matching, no dose would lie outside and the next check would pass
    // without having compared anything.
    assert.ok(compared > 50, `only ${compared} doses were found`);
    assert.deepEqual(outside, []);
  });

  it('draws what decides, not only the first step', () => {
    const drawn = (name: string) => drawCourse(conditions.find((condition) => condition.name === name)!);
    assert.match(drawn('Paracetamol poisoning'), /Acetylcysteine/);
    assert.match(drawn('Diabetic ketoacidosis'), /insulin/);
    // A medicine that decides must also occur in the steps of treatment, or the drawing would name
    // something that the text never takes up.
    const unexplained = conditions.flatMap(({ name, decisive, treat }) =>
      (decisive.toLowerCase().match(medicineWord) ?? [])
        .filter((word) => !treat.join(' ').toLowerCase().includes(word))
        .map((word) => `${name}: ${word}`),
    );
    assert.deepEqual(unexplained, []);
  });
});

describe('leaflets', () => {
  /** Stopping these at once can kill, so a patient never reads it as advice; nor a name that covers them. */
  const neverStopped =
    /pressure tablets|heart tablets|all (?:your )?(?:tablets|medicines)|beta-blocker|bisoprolol|metoprolol|steroid|prednisolone|hydrocortisone|insulin|levetiracetam|lamotrigine|levodopa|against clots|apixaban|warfarin|allopurinol/i;

  it('never tell to stop what must not be stopped', () => {
    // Judges each sentence alone, so a "not" in one does not excuse the next: "Never stop insulin"
    // passes, "Stop the heart tablets" is reported.
    const dangerous = conditions.flatMap(({ name, plain }) =>
      plain
        .join('. ')
        .split(/[.;:] /)
        .filter((sentence) => /\b(stop|pause|leave out)\b/i.test(sentence) && !/\b(never|not)\b/i.test(sentence))
        .filter((sentence) => neverStopped.test(sentence))
        .map((sentence) => `${name}: ${sentence}`),
    );
    assert.deepEqual(dangerous, []);
  });
});
