import assert from 'node:assert/strict';
import { describe, it } from 'node:test';
import { runInNewContext } from 'node:vm';
import { visibleText } from '../../../desktop/packages/searchable-text.ts';
import { Library } from '../library.ts';
import { calculators, formulaOf } from '../medicine/calculators.ts';
import { pairsOf } from '../medicine/interactions.ts';
import { pathways } from '../shelf/pathways.ts';
import { strokeInAtrialFibrillation } from './atrial-fibrillation.ts';
import { highPotassium } from './high-potassium.ts';
import { drugNamed } from './library-facts.ts';
import { manifestOf } from './manifest.ts';
import type { Pathway } from './pathway.ts';
import { pneumoniaAtHomeOrNot } from './pneumonia.ts';
import { holds, walkOrderSet, walkPathway, type Person, type Tree, type Walk } from './walk-pathway.ts';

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
    const named = (Object.values(nodes) as Linked[]).flatMap(({ to, childrenIds = [], extensionIds = [] }) => [
      to,
      ...childrenIds,
      ...extensionIds,
    ]);
    assert.deepEqual(
      named.filter((id) => id && !(id in nodes)),
      [],
      pathway.title,
    );
    const notes = new Set(resources.map(({ id }) => id));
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

const treeOf = (pathway: Pathway) => manifestOf(pathway) as unknown as Tree;

/** The same row of people each time. */
function repeatableChoice(seed: number) {
  let state = seed;
  return <T>(items: readonly T[]): T => {
    state = (state * 48271) % 2147483647;
    return items[state % items.length];
  };
}

/** Numbers at and beside every limit, in the wrong unit, swapped, impossible, and words. */
const numbers: Readonly<Record<string, readonly string[]>> = {
  age: ['17', '18', '50', '64', '65', '74', '75', '79', '80', '85', '110', '111', '-5', 'old'],
  weight: ['5', '30', '55', '60', '61', '80', '250', '1700'],
  creatinine: ['0.1', '0.2', '0.3', '0.8', '1', '1.4', '1.5', '3.0', '6', '20', '88', '265'],
  potassium: ['0.3', '1.5', '2.9', '3.0', '3.5', '5.5', '5.6', '5.9', '6', '6.4', '6.5', '9', '12', '21', '65'],
};

/** Answers by chance, save for what is fixed: values of questions, and names of boxes to tick. */
function somebody(seed: number, fixed: Readonly<Record<string, string>> = {}): Person {
  const choice = repeatableChoice(seed * 7919 + 1);
  return {
    answer({ type, variable = '', options = [] }) {
      if (variable in fixed) return fixed[variable];
      // One question in forty stays open.
      if (choice([...Array(40).keys()]) === 7) return undefined;
      if (type === 'input') return choice(numbers[variable]);
      if (type === 'radio') return choice(options).selectedValue;
      const boxes = options.map(({ variable: name = '' }) => name);
      const ticked = boxes.filter((name) => name in fixed);
      if (ticked.length) return ticked;
      const none = boxes.at(-1)!;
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

const direct = /apixaban|rivaroxaban|edoxaban/i;
const betaLactam = /amoxicillin|ceftriaxone/i;
const lowersPotassium = /insulin|salbutamol|binder|calcium/i;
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
  { pathway: highPotassium, when: '$(potassium) <= 5.5', never: lowersPotassium },
  { pathway: highPotassium, when: '$(potassium) > 12 or $(potassium) < 1.5', never: /./ },
  { pathway: highPotassium, when: '$(potassium) < 3.5', never: /no treatment/i },
  { pathway: highPotassium, when: '$(ecg) == changed', never: /no treatment|within a week|within 24 hours/i },
  { pathway: pneumoniaAtHomeOrNot, when: '$(allergy) == severe', never: betaLactam },
  { pathway: pneumoniaAtHomeOrNot, when: '$(allergy) == rash', never: /amoxicillin/i },
  { pathway: pneumoniaAtHomeOrNot, when: '$(long_qt) == 1', never: /azithromycin|floxacin/i },
  { pathway: pneumoniaAtHomeOrNot, when: '$(pregnant) == 1', never: /doxycycline|floxacin/i },
  {
    pathway: pneumoniaAtHomeOrNot,
    when: '$(curb) >= 2 or $(low_oxygen) == 1 or $(no_tablets) == 1 or $(organs) == 1',
    never: /or call, after two days/,
  },
];

describe('each pathway, walked by thousands of people with odd values,', () => {
  for (const pathway of pathways) {
    const tree = treeOf(pathway);
    const [{ id: first }, ...others] = pathway.steps();
    const walks: Walk[] = Array.from({ length: 6000 }, (_, seed) => walkPathway(tree, first, somebody(seed)));

    it(`reaches every step, and ends with a plan or an open question: ${pathway.title}`, () => {
      const reached = new Set(walks.flatMap(({ steps }) => steps));
      assert.deepEqual(
        others.filter(({ id }) => !reached.has(id)),
        [],
      );
      assert.deepEqual(
        walks.filter(({ isStuck, advice }) => !isStuck && !advice),
        [],
      );
    });

    for (const { when, never } of rules.filter((rule) => rule.pathway === pathway)) {
      it(`never advises ${never} when ${when}`, () => {
        const concerned = walks.filter(({ values }) => holds(when, values));
        assert.ok(concerned.length > 10, 'too few to tell');
        const wrong = concerned.find(({ advice }) => never.test(advice));
        assert.equal(wrong, undefined, JSON.stringify(wrong, null, 1));
      });
    }
  }
});

const doses = (text: string) =>
  Array.from(text.replaceAll(' by mouth', '').matchAll(/[\d.]+ mg (?:once|twice) daily/g), ([dose]) => dose);

describe('the pathway on atrial fibrillation', () => {
  const walk = (given: Record<string, string>) => {
    const person = somebody(1, { none_of_these: '', none_of_the_drugs: '', none_of_the_risks: '', ...given });
    return walkPathway(treeOf(strokeInAtrialFibrillation), 'start', {
      ...person,
      choose: (labels) => Math.max(0, labels.indexOf('No')),
    });
  };
  const grid = ['66', '75', '80', '95'].flatMap((age) =>
    ['45', '60', '61', '90'].flatMap((weight) =>
      ['0.6', '0.9', '1.4', '1.5', '2.5'].flatMap((creatinine) =>
        ['1', '0.85'].map((factor) => ({ age, weight, creatinine, factor, medicine: 'apixaban' })),
      ),
    ),
  );

  it('sends a woman of 85 with 55 kg and a creatinine of 3.0 to the specialist', () => {
    const { steps, values } = walk({ age: '85', weight: '55', creatinine: '3.0', factor: '0.85' });
    assert.deepEqual([steps.at(-1), values.clearance], ['specialist', '11.9']);
  });

  it('computes the clearance as the calculator does', () => {
    const formula = formulaOf(calculators.find(({ name }) => name === 'Creatinine clearance')!);
    for (const person of grid) {
      const [age, weight, creatinine] = [person.age, person.weight, person.creatinine].map(Number);
      const expected = runInNewContext(formula, { age, weight, creatinine, woman: person.factor !== '1' }) as number;
      const difference = expected - Number(walk(person).values.clearance);
      assert.ok(difference > -0.01 && difference < 0.11, JSON.stringify(person));
    }
  });

  /** Lines that give a dose which the medicine's own page does not know. */
  const unknownDoses = (lines: readonly string[]) =>
    lines.filter((line) => {
      const { uses, kidney } = drugNamed(line.split(' ')[0]);
      const known = doses([...uses.flat(), kidney].join('; '));
      return !doses(line).length || doses(line).some((dose) => !known.includes(dose));
    });

  it('offers only doses that stand on the page of the medicine, and so does the chapter on it', () => {
    const offers = grid.flatMap((person) => walk(person).advice.match(/^(Apixaban|Rivaroxaban|Edoxaban) .+$/gm) ?? []);
    const chapter = new Library().find('access_medicine_3541')!.contents.article('3002')!.print().html;
    const rows = chapter.match(/<tr><td><a class="drugLink".+<\/tr>/g) ?? [];
    assert.deepEqual([new Set(offers).size, rows.length], [6, 4]);
    assert.deepEqual(unknownDoses([...new Set(offers), ...rows.map(visibleText)]), []);
  });

  it('asks about every medicine that must not be taken with those it offers', () => {
    const { options = [] } = treeOf(strokeInAtrialFibrillation).nodes['before-form'].extension!.nodes!.filter(
      ({ type }) => type === 'multi',
    )[1];
    const asked = options.map(({ title }) => title.toLowerCase()).join();
    const dangerous = ['Apixaban', 'Rivaroxaban', 'Edoxaban']
      .flatMap(pairsOf)
      .filter(({ severity }) => severity === 'contraindicated' || severity === 'major')
      .flatMap(({ others }) => others);
    assert.ok(dangerous.length > 10);
    assert.deepEqual(
      [...new Set(dangerous)].filter((name) => !asked.includes(name.toLowerCase())),
      [],
    );
  });
});

it('shows a score only after an answer', () => {
  for (const [pathway, answers, tick] of [
    [strokeInAtrialFibrillation, { age: '50' }, 'none_of_the_risks'],
    [pneumoniaAtHomeOrNot, {}, 'none_of_the_points'],
  ] as const) {
    const form = treeOf(pathway).nodes['score-form'].extension!;
    const scores = (given: Record<string, string>) =>
      walkOrderSet(form, given).shown.filter(({ text = '' }) => text.includes('$(score)') || text.includes('$(curb)')).length;
    assert.deepEqual([scores(answers), scores({ ...answers, [tick]: '1' })], [0, 1], pathway.title);
  }
});
