/*
 * Sorts adults by potassium and ECG into emergency treatment, treatment today, treatment within
 * days or none, with side exits for a low value and for a changed ECG that potassium does not
 * explain. The two emergency steps share their lists and meet again in the step that takes
 * potassium out of the body. The ways of the first step depend on their order, since later
 * conditions rely on earlier ones having failed. Doses are looked up when the steps are built, not
 * when the module loads.
 */
import { dangerousPotassium } from '../medicine/shared-facts.ts';
import { doseOf } from './library-facts.ts';
import type { Pathway } from './pathway.ts';

/**
 * A function, so that a missing drug or use throws when the steps are built and not on import. It
 * opens the list for a changed ECG and comes back in 'again'. Calcium protects the heart for a
 * short while but does not lower potassium, so it never stands in for the other measures.
 */
const calcium = () =>
  `Calcium gluconate: ${doseOf('Calcium gluconate', 'High potassium')}. Under digoxin run it over 30 minutes.`;
/**
 * Calcium is left out because this list also serves 'shift', where the ECG is still normal. In
 * 'now' these two become items 2 and 3, in 'shift' items 1 and 2. They only move potassium into
 * the cells, which is why both steps must lead on to 'remove', directly or through 'again'.
 */
const shifting = () => [
  '10 units of short-acting insulin with 25 g of glucose intravenously, once.',
  `Salbutamol ${doseOf('Salbutamol', 'High potassium')}; 10 mg in heart disease.`,
];
/**
 * Joined with nothing in between: an array put straight into a template string would bring commas
 * into the list. Items go in as HTML without escaping, so a bare "<" in a dose would be read as
 * markup.
 */
const inOrder = (items: readonly string[]) => `<ol>${items.map((item) => `<li>${item}</li>`).join('')}</ol>`;
/**
 * Belongs in the plan of both steps that give insulin, because blood glucose can fall for hours
 * afterwards although glucose was given with it.
 */
const watchGlucose = 'Glucose every 30 minutes for two hours, then hourly until six hours.';

/**
 * Tests hold the advice to certain words. At 5.5 or below it may not contain insulin, salbutamol,
 * binder or calcium, not even in a sentence that warns of them. With a changed ECG it may not say
 * "no treatment", "within a week" or "within 24 hours". Keep to this when rewording the plans of
 * 'low', 'otherCause' and 'nothing'.
 */
export const highPotassium: Pathway = {
  contentId: '7002',
  title: 'High potassium in adults',
  fa: 'پتاسیم بالا در بزرگسالان',
  changed: '2026-04-03',
  abbreviations: { ECG: 'electrocardiogram' },
  notes: {
    ecg: {
      title: 'What potassium does to the ECG',
      text: '<ol><li>Tall, narrow T waves</li><li>Flat P waves and a long PR interval</li><li>A wide QRS</li><li>A sine wave, then arrest</li></ol><p>The steps may be left out: a normal ECG does not promise time.</p>',
    },
  },
  seeAlso: {
    topics: { '2402': 'Hyperkalaemia: diagnosis and treatment', '9064': 'Calcium gluconate: drug information' },
    leaflets: { '24029': 'Hyperkalaemia: what patients ask' },
  },
  // In 'start' a potassium of 3.2 with a changed ECG goes to 'low', although 'otherCause' would
  // hold too, and 5.2 with a changed ECG goes to 'otherCause' before 'nothing' can take it. Past
  // these three the value is above 5.5, so the ECG alone is enough for 'now': 5.6 goes there when
  // it is changed, and falls through to 'days' when it is normal. parseFloat takes the leading
  // number of the shared text and drops what follows, so that text must begin with its number.
  steps: () => [
    {
      id: 'start',
      title: 'How high, and what does the heart say?',
      text: '<p>For adults with a potassium above 5.5 mmol/L. Record an <a class="tf-info-popup" tf-resource-id="ecg" href="#">ECG</a> before you go on.</p>',
      form: [
        { number: 'potassium', ask: 'Potassium in mmol/L', from: 1.5, to: 12 },
        {
          choose: 'ecg',
          ask: 'ECG',
          options: [
            { value: 'changed', label: 'Tall T waves, wide QRS, lost P waves or a slow pulse' },
            { value: 'normal', label: 'None of this' },
          ],
        },
      ],
      plan: '<p>Potassium $(potassium) mmol/L.</p>',
      ways: [
        { to: 'low', when: '$(potassium) < 3.5' },
        { to: 'otherCause', when: '$(potassium) <= 5.5 and $(ecg) == changed' },
        { to: 'nothing', when: '$(potassium) <= 5.5' },
        { to: 'now', when: '$(ecg) == changed' },
        { to: 'shift', when: `$(potassium) >= ${parseFloat(dangerousPotassium)}` },
        { to: 'today', when: '$(potassium) >= 6' },
        { to: 'days', when: '$(potassium) > 5.5' },
      ],
    },
    {
      id: 'low',
      title: 'This potassium is low',
      text: '<p>Nothing on this way is for this patient: it would lower the potassium further. Repeat the sample, record an ECG, measure magnesium, and treat the low potassium.</p>',
      plan: '<p>Potassium is low, not high. Sample repeated, ECG and magnesium checked.</p>',
    },
    {
      id: 'otherCause',
      title: 'The ECG has another cause',
      text: '<p>This potassium does not explain it. Think of an infarct, of heart block and of medicines, and show the ECG to somebody now. Repeat the sample: it may have been mixed up.</p>',
      plan: '<p>ECG changed without a high potassium: shown to a cardiologist at once, sample repeated.</p>',
    },
    {
      id: 'now',
      title: 'Treat now, under an ECG monitor',
      text: inOrder([calcium(), ...shifting()]),
      plan: `<p>Treated as an emergency: calcium, insulin with glucose, salbutamol. ${watchGlucose}</p>`,
      ask: 'How is the ECG after ten minutes?',
      keeps: 'later',
      ways: [
        { to: 'again', label: 'Still changed' },
        { to: 'remove', label: 'Normal' },
      ],
    },
    {
      id: 'shift',
      title: 'Treat now, under an ECG monitor',
      text: `${inOrder(shifting())}<p>Calcium is for a changed ECG. Have it ready.</p>`,
      plan: `<p>Treated as an emergency: insulin with glucose, salbutamol. ${watchGlucose}</p>`,
      ask: 'How is the ECG now?',
      keeps: 'later',
      ways: [
        { to: 'again', label: 'It has changed' },
        { to: 'remove', label: 'Still normal' },
      ],
    },
    {
      id: 'again',
      title: 'Calcium, and the nephrologist',
      text: `<p>${calcium()}</p><p>Call the nephrologist now: dialysis takes an hour to prepare.</p>`,
      plan: '<p>Calcium for an ECG that stays changed or has become so. Dialysis asked for.</p>',
      ways: [{ to: 'remove' }],
    },
    {
      id: 'remove',
      title: 'Take the potassium out of the body',
      form: [
        {
          tick: 'What will you do?',
          boxes: [
            ['stop', 'Stop ACE inhibitor, spironolactone, trimethoprim, ibuprofen and potassium tablets'],
            ['binder', 'Give a potassium binder'],
            ['fluid', 'Saline in a dry patient, furosemide in a wet one'],
            ['dialysis', 'Dialysis: no urine, or no success'],
          ],
        },
        { when: '$(stop) == 1', info: '<p>Medicines that raise potassium are stopped.</p>' },
        { when: '$(binder) == 1', info: '<p>A potassium binder is given.</p>' },
        { when: '$(fluid) == 1', info: '<p>Saline when dry, furosemide when wet.</p>' },
        { when: '$(dialysis) == 1', info: '<p>Dialysis, with the nephrologist.</p>' },
      ],
      text: '<p>Insulin and salbutamol only hide potassium in the cells for four to six hours.</p>',
      plan: '<p>Potassium again after one, two, four and six hours.</p>',
    },
    {
      id: 'today',
      title: 'Treat today',
      text: '<p>Repeat the sample at once. If it is true, stop the medicines that raise potassium and give a binder. Insulin with glucose is for patients who get worse.</p>',
      plan: '<p>Sample repeated. Medicines that raise potassium stopped. Next value within 24 hours.</p>',
    },
    {
      id: 'days',
      title: 'Treat within days',
      text: '<p>Look through the list of medicines and the diet. Halve the ACE inhibitor rather than stopping it for good: it protects heart and kidney.</p>',
      plan: '<p>Medicines and diet reviewed. Next value within a week.</p>',
    },
    {
      id: 'nothing',
      title: 'No treatment',
      text: '<p>This value needs none. Look for the reason when it keeps rising.</p>',
      plan: '<p>No treatment needed.</p>',
    },
  ],
};
