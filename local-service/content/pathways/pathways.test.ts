/*
 * Checks the clinical pathways by walking them: manifests are read back as trees, made-up people
 * answer the questions, and the advice they end with is searched for what must not be there.
 * Chance decides most answers, but from fixed seeds, so a failure comes back on the next run.
 * Further tests pin single cases and compare the pathways with the library's calculators, drug
 * pages and interactions. All of them go through manifestOf or readTree, so a fault in the printed
 * form shows up as well as one in the content.
 */
import assert from 'node:assert/strict';
import { describe, it } from 'node:test';
import { runInNewContext } from 'node:vm';
import { visibleText } from '../../../desktop/packages/searchable-text.ts';
import { Library } from '../library.ts';
import { calculators, formulaOf } from '../medicine/calculators.ts';
import { pairsOf } from '../medicine/interactions.ts';
import { pathways } from '../shelf/pathways.ts';
import { evaluatePathwayCondition } from '../../../src/app/viewer/pathway-viewer/engine/conditions.ts';
import { textValue } from '../../../src/app/viewer/pathway-viewer/engine/formula-context.ts';
import { readOrderSet, type FlowNode } from '../../../src/app/viewer/pathway-viewer/engine/order-set.ts';
import { walkOrderSetFlow } from '../../../src/app/viewer/pathway-viewer/engine/walk-order-set.ts';
import { strokeInAtrialFibrillation } from './atrial-fibrillation.ts';
import { aldosteroneInHeartFailure } from './heart-failure.ts';
import { highPotassium } from './high-potassium.ts';
import { drugNamed } from './library-facts.ts';
import { manifestOf } from './manifest.ts';
import type { Pathway } from './pathway.ts';
import { pneumoniaAtHomeOrNot } from './pneumonia.ts';
import { answerOf, readTree, walkPathway, type Person, type PersonWalk } from './walk-pathway.ts';

/**
 * The fields by which one node names another. Manifest nodes are loosely typed, hence the cast to
 * this shape.
 */
interface Linked {
  id: string;
  to?: string;
  childrenIds?: string[];
  extensionIds?: string[];
}

it('lead nowhere but to steps, notes and topics that exist', () => {
  const reference = new Library().edition('', 'uptodate_202512')!;
  for (const pathway of pathways) {
    const { nodes, resources } = manifestOf(pathway);
    // Content nodes name their links and extensions, links name their target. A node without "to"
    // adds undefined, which the filter below skips.
    const named = (Object.values(nodes) as Linked[]).flatMap(({ to, childrenIds = [], extensionIds = [] }) => [
      to,
      ...childrenIds,
      ...extensionIds,
    ]);
    // Comparing the leftovers with an empty list, here and further down, makes a failure print the
    // very ids that are wrong.
    assert.deepEqual(
      named.filter((id) => id && !(id in nodes)),
      [],
      pathway.title,
    );
    const notes = new Set(resources.map(({ id }) => id));
    // The search runs over JSON text, where the quote after the equals sign is written with a
    // backslash. The pattern asks for that backslash and reads the id up to the next one.
    const links = Array.from(JSON.stringify({ nodes, resources }).matchAll(/tf-resource-id=\\"([^\\]+)/g), ([, id]) => id);
    assert.deepEqual(
      links.filter((id) => !notes.has(id)),
      [],
      pathway.title,
    );
    const topics = Object.keys({ ...pathway.seeAlso?.topics, ...pathway.seeAlso?.leaflets });
    assert.deepEqual(
      topics.filter((id) => !reference.contents.article(id)),
      [],
      pathway.title,
    );
  }
});

/**
 * The id is the one nodesOf gives to a form, the step's id with "-form" behind it. A step without
 * a form throws here.
 */
const formOf = (pathway: Pathway, step: string) => readOrderSet(readTree(pathway).nodes.get(`${step}-form`)!.extension!);

/** The same row of people each time. */
function repeatableChoice(seed: number) {
  // Must not be 0 or a multiple of the modulus, or the state would stay 0 and the first item would
  // be picked for ever. somebody() passes seed * 7919 + 1, which for the seeds 0 to 5999 lies
  // between 1 and 47506082.
  let state = seed;
  return <T>(items: readonly T[]): T => {
    // The product stays below 2^53, so the remainder is exact. Seed 0 of somebody() starts at 1
    // and moves to 48271; among forty items that picks index 31, so the first question without a
    // fixed answer is not left open.
    state = (state * 48271) % 2147483647;
    return items[state % items.length];
  };
}

/** Numbers at and beside every limit, in the wrong unit, swapped, impossible, and words. */
const numbers: Readonly<Record<string, readonly string[]>> = {
  age: ['17', '18', '50', '64', '65', '74', '75', '79', '80', '85', '110', '111', '-5', 'old'],
  weight: ['5', '30', '55', '60', '61', '80', '250', '1700'],
  creatinine: ['0.1', '0.2', '0.3', '0.8', '1', '1.4', '1.5', '3.0', '6', '20', '88', '265'],
  filtration: ['2', '10', '29', '30', '49', '50', '90', '151'],
  potassium: ['0.3', '1.5', '2.9', '3.0', '3.5', '5', '5.1', '5.5', '5.6', '5.9', '6', '6.4', '6.5', '9', '12', '21', '65'],
};

/** Answers by chance, save for what is fixed: values of questions, and names of boxes to tick. */
function somebody(seed: number, fixed: Readonly<Record<string, string>> = {}): Person {
  // Each person has a generator of their own, so the answers depend on the seed and on the order
  // of questions, not on who walked before. A question added to a pathway shifts all later answers
  // of the same person.
  const choice = repeatableChoice(seed * 7919 + 1);
  return {
    answer({ type, variable = '', options = [] }) {
      // Fixed answers come before any chance and use up no random number. Questions with boxes
      // carry their names on the options instead, and are matched further down.
      if (variable in fixed) return fixed[variable];
      // One question in forty stays open.
      if (choice([...Array(40).keys()]) === 7) return undefined;
      // A number field whose variable has no row in "numbers" throws here. Whoever adds such a
      // field to a pathway must add a row, best with values on both sides of each limit.
      if (type === 'input') return choice(numbers[variable]);
      // The second answer carries a comparison sign and markup, so free words that look like HTML
      // or like a condition pass through the walk too.
      if (type === 'textinput') return choice(['the ward', 'K >5.5 <b>now</b>']);
      if (type !== 'multi') return choice(options).selectedValue.text;
      // Fixed boxes are ticked together when their names occur in this question; only the name
      // counts, not the value given with it.
      const boxes = options.map(({ variable: name = '' }) => name);
      const ticked = boxes.filter((name) => name in fixed);
      if (ticked.length) return ticked;
      const none = boxes.at(-1)!;
      // Three times in five the last box is ticked alone. By convention that is "none of these",
      // so it should stand last in a new question. In the step 'remove' for high potassium it is
      // dialysis, which is simply ticked more often there.
      return choice([[none], [none], [none], [choice(boxes)], [choice(boxes.slice(0, -1)), choice(boxes.slice(0, -1))]]);
    },
    choose: (labels) => choice([...labels.keys()]),
  };
}

interface Rule {
  pathway: Pathway;
  when: string;
  /** Must not be advised then. */
  never: RegExp;
}

/**
 * None of these patterns may carry the g flag: test() would then remember its position from one
 * advice to the next and could miss a match.
 */
const direct = /apixaban|rivaroxaban|edoxaban/i;
const betaLactam = /amoxicillin|ceftriaxone/i;
const lowersPotassium = /insulin|salbutamol|binder|calcium/i;
/**
 * A rule reads the values a person holds after the walk and forbids words in the advice. "apixaban
 * 5 mg" does not match "Apixaban 2.5 mg", so the lower dose stays allowed. The pattern /./ forbids
 * any advice at all, as for a potassium of 21, which the form refuses. Limits follow the pathway's
 * own: with "<= 5.5" the value 5.5 itself is covered.
 */
const rules: readonly Rule[] = [
  { pathway: strokeInAtrialFibrillation, when: '$(clearance) < 15', never: direct },
  { pathway: strokeInAtrialFibrillation, when: '$(creatinine) > 20 or $(creatinine) < 0.2', never: direct },
  { pathway: strokeInAtrialFibrillation, when: '$(age) < 18 or $(age) > 110 or $(age) == old', never: /\bmg\b|warfarin/i },
  { pathway: strokeInAtrialFibrillation, when: '$(weight) < 30 or $(weight) > 250', never: direct },
  { pathway: strokeInAtrialFibrillation, when: '$(clearance) > 95', never: /edoxaban/i },
  { pathway: strokeInAtrialFibrillation, when: '$(clearance) < 50', never: /rivaroxaban 20 mg/i },
  { pathway: strokeInAtrialFibrillation, when: '$(clearance) < 30', never: /apixaban 5 mg/i },
  { pathway: strokeInAtrialFibrillation, when: '$(clearance) <= 50 or $(weight) <= 60', never: /edoxaban 60 mg/i },
  {
    pathway: strokeInAtrialFibrillation,
    when: '$(age) >= 80 and $(weight) <= 60 or $(age) >= 80 and $(creatinine) >= 1.5 or $(weight) <= 60 and $(creatinine) >= 1.5',
    never: /apixaban 5 mg/i,
  },
  { pathway: strokeInAtrialFibrillation, when: '$(inducer) == 1 or $(inhibitor) == 1', never: direct },
  { pathway: strokeInAtrialFibrillation, when: '$(antibodies) == 1 or $(valve) == Yes', never: direct },
  {
    pathway: strokeInAtrialFibrillation,
    when: '$(pregnant) == 1 or $(liver) == 1 or $(bleeding) == 1',
    never: /apixaban|rivaroxaban|edoxaban|warfarin/i,
  },
  {
    pathway: aldosteroneInHeartFailure,
    when: '$(potassium) > 5 or $(filtration) < 30 or $(addison) == 1 or $(expecting) == 1 or $(savers) == 1',
    never: /spironolactone|eplerenone/i,
  },
  { pathway: aldosteroneInHeartFailure, when: '$(strong_inhibitor) == 1', never: /eplerenone/i },
  { pathway: aldosteroneInHeartFailure, when: '$(filtration) < 50', never: /once daily/i },
  { pathway: highPotassium, when: '$(potassium) <= 5.5', never: lowersPotassium },
  { pathway: highPotassium, when: '$(potassium) > 12 or $(potassium) < 1.5', never: /./ },
  { pathway: highPotassium, when: '$(potassium) < 3.5', never: /no treatment/i },
  { pathway: highPotassium, when: '$(ecg) == changed', never: /no treatment|within a week|within 24 hours/i },
  { pathway: pneumoniaAtHomeOrNot, when: '$(allergy) == severe', never: betaLactam },
  { pathway: pneumoniaAtHomeOrNot, when: '$(allergy) == rash', never: /amoxicillin/i },
  { pathway: pneumoniaAtHomeOrNot, when: '$(long_qt) == 1 or $(myasthenia) == 1', never: /azithromycin|floxacin/i },
  { pathway: pneumoniaAtHomeOrNot, when: '$(tendons) == 1 or $(aorta) == 1', never: /floxacin/i },
  { pathway: pneumoniaAtHomeOrNot, when: '$(pregnant) == 1', never: /doxycycline|floxacin/i },
  {
    pathway: pneumoniaAtHomeOrNot,
    when: '$(curb) >= 2 or $(low_oxygen) == 1 or $(no_tablets) == 1 or $(organs) == 1',
    never: /or call, after two days/,
  },
];

describe('each pathway, walked by thousands of people with odd values,', () => {
  for (const pathway of pathways) {
    const tree = readTree(pathway);
    const [, ...others] = pathway.steps();
    // Walked once while the tests are being set up and shared by all tests of this pathway, so
    // 6000 walks serve every rule.
    const walks: PersonWalk[] = Array.from({ length: 6000 }, (_, seed) => walkPathway(tree, somebody(seed)));

    it(`reaches every step, and ends with a plan or an open question: ${pathway.title}`, () => {
      // The first step is left out of the comparison, since every walk begins there. A step that
      // nobody reaches points to a way whose condition cannot hold, or is hidden by an earlier
      // one.
      const reached = new Set(walks.flatMap(({ steps }) => steps));
      assert.deepEqual(
        others.filter(({ id }) => !reached.has(id)),
        [],
      );
      // Somebody who is stuck, for example at a refused number, may end without advice; anybody
      // else may not.
      assert.deepEqual(
        walks.filter(({ isStuck, advice }) => !isStuck && !advice),
        [],
      );
    });

    for (const { when, never } of rules.filter((rule) => rule.pathway === pathway)) {
      it(`never advises ${never} when ${when}`, () => {
        const concerned = walks.filter(({ values }) => evaluatePathwayCondition(when, values));
        // Without this guard a rule would pass when nobody meets its condition, for instance after
        // a variable was renamed.
        assert.ok(concerned.length > 10, 'too few to tell');
        const wrong = concerned.find(({ advice }) => never.test(advice));
        assert.equal(wrong, undefined, JSON.stringify(wrong, null, 1));
      });
    }
  }
});

/**
 * Brings two spellings together: "5 mg by mouth twice daily" and "5 mg twice daily" both give "5
 * mg twice daily". Doses in other rhythms, such as every second day, are not found.
 */
const doses = (text: string) =>
  Array.from(text.replaceAll(' by mouth', '').matchAll(/[\d.]+ mg (?:once|twice) daily/g), ([dose]) => dose);

describe('the pathway on atrial fibrillation', () => {
  const tree = readTree(strokeInAtrialFibrillation);
  const walk = (given: Record<string, string>) => {
    // Ticks the "none" boxes unless the test gives more, and starts from one seed, so that
    // questions the test does not fix are answered alike in each run.
    const person = somebody(1, { none_of_these: '', none_of_the_drugs: '', none_of_the_risks: '', ...given });
    const { steps, values, advice } = walkPathway(tree, {
      ...person,
      // Takes the way labelled No where there is one. Otherwise indexOf gives -1, and Math.max
      // turns that into the first way.
      choose: (labels) => Math.max(0, labels.indexOf('No')),
    });
    return { steps, advice, clearance: textValue(values, 'clearance') };
  };
  // 4 ages, 4 weights, 5 creatinines and 2 factors make 160 people. The values sit at or beside
  // the limits that decide the dose: 80 years, 60 kg, 1.5 mg/dL.
  const grid = ['66', '75', '80', '95'].flatMap((age) =>
    ['45', '60', '61', '90'].flatMap((weight) =>
      ['0.6', '0.9', '1.4', '1.5', '2.5'].flatMap((creatinine) =>
        ['1', '0.85'].map((factor) => ({ age, weight, creatinine, factor, medicine: 'apixaban' })),
      ),
    ),
  );

  it('sends a woman of 85 with 55 kg and a creatinine of 3.0 to the specialist', () => {
    // (140 - 85) * 55 * 0.85 / (72 * 3.0) = 2571.25 / 216 = 11.904, shown as 11.9. That is below
    // 15, where the rules above allow no direct anticoagulant.
    const { steps, clearance } = walk({ age: '85', weight: '55', creatinine: '3.0', factor: '0.85' });
    assert.deepEqual([steps.at(-1), clearance], ['specialist', '11.9']);
  });

  it('computes the clearance as the calculator does', () => {
    const formula = formulaOf(calculators.find(({ name }) => name === 'Creatinine clearance')!);
    for (const person of grid) {
      const [age, weight, creatinine] = [person.age, person.weight, person.creatinine].map(Number);
      // The calculator's formula is source text, evaluated with these four names as its globals.
      // It wants to know whether the person is a woman, while the pathway holds the factor itself,
      // 1 or 0.85.
      const expected = runInNewContext(formula, { age, weight, creatinine, woman: person.factor !== '1' }) as number;
      const difference = expected - Number(walk(person).clearance);
      // The pathway's value has one decimal and may lie up to about 0.1 below the exact one, but
      // hardly above it. 11.904 against 11.9 leaves 0.004; a value rounded up by 0.05 would fail.
      assert.ok(difference > -0.01 && difference < 0.11, JSON.stringify(person));
    }
  });

  /** Lines that give a dose which the medicine's own page does not know. */
  const unknownDoses = (lines: readonly string[]) =>
    lines.filter((line) => {
      // The first word of a line must be the name of the medicine; drugNamed ignores case and
      // throws for any other word.
      const { uses, kidney } = drugNamed(line.split(' ')[0]);
      const known = doses([...uses.flat(), kidney].join('; '));
      // A line in which no dose is found counts as unknown too, so a change of wording cannot slip
      // through unchecked.
      return !doses(line).length || doses(line).some((dose) => !known.includes(dose));
    });

  it('offers only doses that stand on the page of the medicine, and so does the chapter on it', () => {
    const offers = grid.flatMap((person) => walk(person).advice.match(/^(Apixaban|Rivaroxaban|Edoxaban) .+$/gm) ?? []);
    const chapter = new Library().find('access_medicine_3541')!.contents.article('3002')!.print().html;
    const rows = chapter.match(/<tr><td><a class="drugLink".+<\/tr>/g) ?? [];
    // Fixes how many different offers and table rows there are, so that the next check cannot pass
    // on empty lists. A dose added on purpose changes these numbers.
    assert.deepEqual([new Set(offers).size, rows.length], [6, 4]);
    assert.deepEqual(unknownDoses([...new Set(offers), ...rows.map(visibleText)]), []);
  });

  it('asks about every medicine that must not be taken with those it offers', () => {
    // Skips the first question with boxes and takes the second, so the order of the two in the
    // form matters here.
    const [, { options }] = formOf(strokeInAtrialFibrillation, 'before').nodes.filter(({ type }) => type === 'multi');
    const asked = options.map(({ label }) => label.toLowerCase()).join();
    // Collects the partners of contraindicated and major interactions for all three medicines.
    // Each must be named in the label of some box, because the labels are searched as one
    // lower-case text.
    const dangerous = ['Apixaban', 'Rivaroxaban', 'Edoxaban']
      .flatMap(pairsOf)
      .filter(({ severity }) => severity === 'contraindicated' || severity === 'major')
      .flatMap(({ others }) => others)
      // Nobody takes it at home.
      .filter((name) => name !== 'Spinal anaesthesia');
    assert.ok(dangerous.length > 10);
    assert.deepEqual(
      [...new Set(dangerous)].filter((name) => !asked.includes(name.toLowerCase())),
      [],
    );
  });
});

it('gives doxycycline at home after a severe reaction to penicillin, and calls the specialist only for the sicker', () => {
  const tree = readTree(pneumoniaAtHomeOrNot);
  const end = (given: Record<string, string>) => {
    // Later keys win, so a test may override the severe allergy or add boxes to the ones ticked
    // here.
    const answers = { allergy: 'severe', none_of_the_points: '', none_of_the_reasons: '', ...given };
    const { steps, advice } = walkPathway(tree, somebody(1, answers));
    return [steps.at(-1), /doxycycline/i.test(advice)];
  };
  // Each reason alone must still end at 'tablets' with doxycycline. Together with one sign of a
  // sicker patient the same reason must end at 'askNow', and doxycycline may not appear in the
  // advice.
  for (const reason of ['long_qt', 'myasthenia', 'tendons', 'aorta']) {
    assert.deepEqual(end({ [reason]: '1' }), ['tablets', true], reason);
    for (const more of ['other_illness', 'alone', 'organs'])
      assert.deepEqual(end({ [reason]: '1', [more]: '1' }), ['askNow', false], `${reason}, ${more}`);
  }
});

it('shows a score only after an answer', () => {
  for (const [pathway, answers, tick] of [
    [strokeInAtrialFibrillation, { age: '50' }, 'none_of_the_risks'],
    [pneumoniaAtHomeOrNot, {}, 'none_of_the_points'],
  ] as const) {
    // Only the form of the step 'score' is run, without the tree around it, so the answers of
    // earlier steps have to be handed in as context.
    const form = formOf(pathway, 'score');
    const scores = (given: Record<string, string>) => {
      const context = new Map(Object.entries(given).map(([name, text]) => [name, { text }]));
      // A question with boxes has no variable of its own, so it receives all given names as the
      // ticked ones; other questions get their value by name.
      const answerTo = (node: FlowNode) => answerOf(node, given[node.variable] ?? Object.keys(given));
      const entered = new Map(form.nodes.map((node) => [node.place, answerTo(node)]));
      const { visible } = walkOrderSetFlow(form, context, entered);
      return visible.filter(({ html }) => html.includes('$(score)') || html.includes('$(curb)')).length;
    };
    // Before a box is ticked no text with the score may be visible, since a total of 0 would look
    // like a result. Ticking the "none" box counts as an answer and brings up exactly one such
    // text.
    assert.deepEqual([scores(answers), scores({ ...answers, [tick]: '1' })], [0, 1], pathway.title);
  }
});
