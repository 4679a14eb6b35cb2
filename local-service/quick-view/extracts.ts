/*
 * Gives the key points of six topics as structured data, keyed by content id: quick cards,
 * treatment steps, drugs, decision rows and exam notes. The small builders `card`, `step` and
 * `drug` fill what an entry does not mention with an empty string or false, while whole sections a
 * topic has nothing for are left out. Potassium limits and the care by CURB-65 come from the
 * shared facts, so they change in one place. Other doses are typed here and again in the texts of
 * the ward topics, so a changed dose must be changed in both.
 */
import type { ZelvaneExtract } from '../../src/app/quickview/extract/extract.ts';
import { careByCurb65, dangerousPotassium, potassiumBeforeInsulin } from '../content/medicine/shared-facts.ts';

/**
 * One section of an extract with each of its own fields optional. It goes one level deep only: a
 * treatment may come without `whenToAdmit` or `medications`, as in 1003, and an exam without
 * `flashcards`, as in 1004, but a card or a step inside such a section must still be complete.
 * That is why the builders below fill in every field instead of leaving some out.
 */
type Part<Field extends keyof ZelvaneExtract> = Partial<ZelvaneExtract[Field]>;

/** Left out is what a topic does not tell. */
export type SentExtract = {
  /**
   * Two cases. A section that is a list, such as `algorithm`, `drugs` or `tags`, keeps its type,
   * so it is either left out or given with complete entries. A section that is an object, such as
   * `treatment` or `exam`, may be given in part. Without the first case `Partial` would be applied
   * to the lists too, and would allow undefined among their entries. The question mark makes each
   * section optional as well: 1004 has no `treatment` at all, while its `min3` is present and
   * empty.
   */
  [Field in keyof ZelvaneExtract]?: ZelvaneExtract[Field] extends unknown[] ? ZelvaneExtract[Field] : Part<Field>;
};

/**
 * `flag` marks the points that must not be missed. It is false unless given, so that each card has
 * all three fields. In the extracts below flagged cards stand only in `sec30`, and the first card
 * there is flagged in each topic: 1001 opens with the low saturation, flagged, and follows with
 * the place of care, which is not. Keep that order when adding cards, since it is the order in
 * which they are sent.
 */
const card = (key: string, value: string, flag = false) => ({ key, value, flag });
/**
 * The arguments go by position and four of them are plain strings, so the compiler does not notice
 * when two are swapped. To reach a later one, the earlier ones are given as empty strings: step(1,
 * 'Decide where to treat', '', '', '', 'CURB-65 together with judgement') has a detail but no
 * dose, route or duration, and step(3, 'Stop when the patient is stable', '', '', 'at least five
 * days in all') has only a duration. `place` becomes the field `step`; it is written by hand, from
 * 1, so a step put in between means renumbering those after it.
 */
const step = (place: number, title: string, dose = '', route = '', duration = '', detail = '') => ({
  ...{ step: place, title, detail, dose, route, duration },
});
/**
 * Fields go by name here, because most drugs fill only some of them. The empty strings come first
 * and the given fields are laid over them: azithromycin in 1001 names no route and gets '', and
 * potassium in 1006 gets an empty dose. Leave a field out rather than pass undefined, which the
 * spread would write over the empty string. The same shape serves `medications` inside a
 * treatment, as in 1001, and the list `drugs` of an extract, as in 1006 and 9030.
 */
const drug = (name: string, fields: Partial<Record<'dose' | 'route' | 'indication' | 'caution' | 'monitor', string>>) => ({
  ...{ name, dose: '', route: '', indication: '', caution: '', monitor: '' },
  ...fields,
});

/** What matters in six topics, by content id. Every dose stands in its topic. */
export const extracts: Readonly<Record<string, SentExtract>> = {
  1001: {
    quick: {
      sec30: [
        card('Low saturation', 'Admit with a saturation below 92 percent on room air, whatever the score.', true),
        card('Place of care', 'Decide first where to treat, with CURB-65 and with judgement.'),
      ],
      min3: [
        card('No better', 'No improvement after 72 hours: ask whether it is pneumonia at all.'),
        card('Duration', 'Treat for at least five days, and until the patient is clinically stable.'),
      ],
    },
    treatment: {
      firstLine: 'Amoxicillin 1 g by mouth three times daily for previously well adults at home.',
      whenToAdmit:
        'A CURB-65 of 2 or more; and, whatever the score, a saturation below 92 percent on room air, vomiting, an empyema, or nobody at home who would notice a change.',
      monitoring: 'Look again after 72 hours when the patient has not improved.',
      steps: [
        step(1, 'Decide where to treat', '', '', '', 'CURB-65 together with judgement'),
        step(2, 'Give the first dose as soon as the diagnosis is likely'),
        step(3, 'Stop when the patient is stable', '', '', 'at least five days in all'),
      ],
      medications: [
        drug('Amoxicillin', {
          dose: '1 g three times daily',
          route: 'By mouth',
          indication: 'At home, previously well',
          caution: 'Not with an immediate allergy to penicillin.',
        }),
        drug('Doxycycline', { dose: '100 mg twice daily', route: 'By mouth', indication: 'Immediate allergy to penicillin' }),
        drug('Ceftriaxone', { dose: '1 to 2 g once daily', route: 'By vein', indication: 'On the ward, with azithromycin' }),
        drug('Azithromycin', {
          dose: '500 mg once daily',
          indication: 'On the ward, with ceftriaxone',
          caution: 'Look at the QT interval and the other drugs first.',
        }),
      ],
    },
    algorithm: [
      { condition: 'CURB-65 of 0 or 1', action: careByCurb65[0] },
      { condition: 'CURB-65 of 2', action: careByCurb65[2] },
      { condition: 'CURB-65 of 3', action: careByCurb65[3] },
      { condition: 'CURB-65 of 4 or 5', action: careByCurb65[4] },
    ],
    exam: {
      highYield: ['CURB-65 gives one point for each of five findings.', 'Five days are enough when the patient is stable.'],
      traps: ['Sending everyone with a low score home: a saturation below 92 percent means admission.'],
      flashcards: [
        { q: 'What are the five findings of CURB-65?', a: 'Confusion, urea, respiratory rate, blood pressure, age.' },
        {
          q: 'When does a cough after pneumonia need a second antibiotic?',
          a: 'Not by itself: it often outlasts the infection by weeks.',
        },
      ],
    },
    tags: ['Adult', 'Infection'],
    roleHints: { Student: 'Learn the five findings of CURB-65 and what follows from their sum.' },
  },
  1003: {
    quick: {
      sec30: [
        card(
          'Cannot wait',
          `A changed ECG, or potassium from ${dangerousPotassium}: treat now, under a monitor. A wide QRS means minutes.`,
          true,
        ),
        card('First', 'Calcium gluconate 10%, 30 mL over 10 minutes, when the ECG has changed.'),
      ],
      min3: [card('Afterwards', 'Measure after one, two and four hours.')],
    },
    treatment: {
      firstLine: 'Calcium gluconate 10%, 30 mL over 10 minutes, when the ECG has changed.',
      monitoring: 'Watch the sugar for six hours after insulin; measure potassium after one, two and four hours.',
      steps: [
        step(1, 'Protect the heart', 'Calcium gluconate 10%, 30 mL', 'By vein', '10 minutes', 'When the ECG has changed'),
        step(2, 'Move potassium into the cells', '10 units of short-acting insulin with 25 g of glucose', 'By vein'),
        step(3, 'Add salbutamol', '10 to 20 mg', 'By nebuliser'),
        step(4, 'Take the potassium out of the body', '', '', '', 'Stop the drugs, give a binder, or dialyse'),
      ],
    },
    algorithm: [
      { condition: 'Changed ECG', action: 'Calcium gluconate first, then insulin with glucose, and salbutamol' },
      {
        condition: `${dangerousPotassium} or more, normal ECG`,
        action: 'Insulin with glucose, and salbutamol, under a monitor',
      },
      { condition: 'Below that, normal ECG, and the blood was hard to draw', action: 'Repeat the sample' },
    ],
    exam: {
      highYield: ['Insulin and salbutamol only move potassium for a while.'],
      traps: ['Taking calcium for a treatment of the potassium: it protects the heart and lowers nothing.'],
    },
    tags: ['Emergency'],
  },
  1004: {
    quick: {
      sec30: [
        card(
          'Exhausted child',
          'Quiet, pale, exhausted: call the anaesthetist, give adrenaline, and do not look into the throat.',
          true,
        ),
        card('Every child', 'Dexamethasone 0.15 to 0.6 mg/kg by mouth once, at most 10 mg.'),
        card(
          'Whistling at rest',
          'Adrenaline 0.5 mL/kg of 1 mg/mL by nebuliser, at most 5 mL, then watch for two to three hours.',
        ),
      ],
      min3: [],
    },
    exam: {
      highYield: ['Every child with croup gets dexamethasone.'],
      traps: ['Looking into the throat of an exhausted child.'],
    },
    tags: ['Pediatric'],
  },
  1005: {
    quick: {
      sec30: [
        card('Adults', 'Adrenaline 0.5 mg into the outer thigh, now.', true),
        card('Children', 'Adrenaline 0.01 mg/kg into the outer thigh, at most 0.5 mg.', true),
      ],
      min3: [card('No better', 'Adrenaline again after 5 minutes.')],
    },
    treatment: {
      firstLine: 'Adrenaline into the outer thigh: adults 0.5 mg, children 0.01 mg/kg, at most 0.5 mg.',
      monitoring: 'Watch for 6 to 12 hours after a severe one.',
      steps: [
        step(1, 'Adrenaline', 'Adults 0.5 mg; children 0.01 mg/kg, at most 0.5 mg', 'Outer thigh', 'again after 5 minutes'),
        step(2, 'Fluid in shock', 'Adults 500 to 1000 mL; children 10 mL/kg', 'By vein'),
      ],
    },
    exam: {
      highYield: ['Those who died got adrenaline late.'],
      traps: ['Giving antihistamines or steroids first: they treat neither the airway nor the pressure.'],
    },
    tags: ['Emergency', 'Adult', 'Pediatric'],
  },
  1006: {
    quick: {
      sec30: [
        card('Potassium', `Do not start insulin while potassium is below ${potassiumBeforeInsulin}: replace it first.`, true),
        card('Falling sugar', 'Below 14 mmol/L (250 mg/dL) add glucose, and go on with insulin.', true),
        card('Saline', '1 litre in the first hour, then 250 to 500 mL an hour by need.'),
      ],
      min3: [
        card(
          'End of the infusion',
          'Only when the acid has gone, the patient eats, and insulin was injected one to two hours before.',
        ),
      ],
    },
    diagnosis: {
      criteria: ['Ketones in the blood of 3 mmol/L or more', 'pH below 7.3, or bicarbonate below 18 mmol/L'],
      bestInitialTest: 'Ketones in the blood, venous blood gas and potassium.',
    },
    treatment: {
      firstLine: 'Saline, then insulin as soon as potassium allows it.',
      monitoring: 'ECG monitor when more than 10 mmol of potassium run in an hour.',
      steps: [
        step(1, 'Restore volume with saline', '1 litre in the first hour, then 250 to 500 mL an hour', 'By vein'),
        step(
          2,
          'Replace potassium',
          '20 to 40 mmol in each litre',
          'By vein',
          '',
          'While it stays below 5 mmol/L and urine flows',
        ),
        step(3, 'Insulin', '0.1 units/kg an hour', 'By vein', '', `Not while potassium is below ${potassiumBeforeInsulin}`),
      ],
    },
    drugs: [
      drug('Insulin', {
        route: 'By vein',
        indication: 'Ketoacidosis, until the acid has gone',
        caution: `Not while potassium is below ${potassiumBeforeInsulin}.`,
      }),
      drug('Potassium', {
        route: 'By vein',
        caution: 'Only while it stays below 5 mmol/L and urine flows.',
        monitor: 'ECG monitor above 10 mmol an hour.',
      }),
    ],
    exam: {
      highYield: ['Treat the ketones, not the sugar.'],
      traps: ['Stopping insulin because the sugar is normal while the blood is still acid.'],
      flashcards: [
        { q: 'Which value do you need before insulin?', a: `Potassium: from ${potassiumBeforeInsulin} on insulin may start.` },
      ],
      differentials: {
        labels: ['Ketoacidosis', 'Hyperosmolar state'],
        rows: [{ feature: 'Acid', a: 'Much', b: 'Little' }],
      },
    },
    tags: ['Adult', 'Emergency'],
  },
  9030: {
    quick: {
      sec30: [
        card('Kidney', 'Stop metformin with an eGFR below 30.', true),
        card('Dose', 'Usual doses stand in table 1 of the topic.'),
      ],
      min3: [card('Check', 'eGFR once a year, vitamin B12 with anaemia or neuropathy.')],
    },
    drugs: [
      drug('Metformin', {
        route: 'By mouth',
        indication: 'Type 2 diabetes',
        caution: 'eGFR 30 to 44: at most 1 g a day; stop below 30. Not in shock, severe infection or alcohol excess.',
      }),
    ],
    exam: {
      highYield: ['Metformin keeps the liver from releasing glucose.'],
      traps: ['Going on with metformin in shock or severe infection.'],
    },
    tags: ['Drug'],
  },
};
