import type { Pathway } from './pathway.ts';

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
  steps: [
    {
      id: 'start',
      title: 'How high, and what does the heart say?',
      text: '<p>For adults with a potassium above 5.5 mmol/L. Record an <a class="tf-info-popup" tf-resource-id="ecg" href="#">ECG</a> before you go on.</p>',
      form: [
        { number: 'potassium', ask: 'Potassium in mmol/L', from: 2, to: 12 },
        {
          choose: 'ecg',
          ask: 'ECG',
          options: [
            { value: 'changed', label: 'Tall T waves, wide QRS, lost P waves or a slow pulse' },
            { value: 'normal', label: 'None of this' },
          ],
        },
        { set: '$(level) = $(potassium)' },
      ],
      plan: '<p>Potassium $(level) mmol/L.</p>',
      ways: [
        { to: 'now', when: '$(ecg) == changed or $(potassium) >= 6.5' },
        { to: 'today', when: '$(potassium) >= 6' },
        { to: 'days', when: '$(potassium) > 5.5' },
        { to: 'nothing', when: '$(potassium) <= 5.5' },
      ],
    },
    {
      id: 'now',
      title: 'Treat now, under an ECG monitor',
      text: '<ol><li>Calcium gluconate 10%, 30 mL intravenously over 10 minutes, when the ECG has changed.</li><li>10 units of short-acting insulin with 25 g of glucose intravenously.</li><li>Salbutamol 10 to 20 mg by nebuliser.</li></ol>',
      plan: '<p>Treated as an emergency: calcium, insulin with glucose, salbutamol. Glucose every 30 minutes for two hours, then hourly until six hours.</p>',
      ask: 'How is the ECG after ten minutes?',
      keeps: 'later',
      ways: [
        { to: 'again', label: 'Still changed' },
        { to: 'remove', label: 'Normal' },
      ],
    },
    {
      id: 'again',
      title: 'Once more',
      text: '<p>Repeat the calcium. Call the nephrologist now: dialysis takes an hour to prepare.</p>',
      plan: '<p>Calcium repeated, dialysis asked for.</p>',
      ways: [{ to: 'remove' }],
    },
    {
      id: 'remove',
      title: 'Take the potassium out of the body',
      form: [
        {
          tick: 'What will you do?',
          boxes: [
            ['stop', 'Stop ACE inhibitor, spironolactone, trimethoprim and potassium tablets'],
            ['binder', 'Give a potassium binder'],
            ['fluid', 'Saline in a dry patient, furosemide in a wet one'],
            ['dialysis', 'Dialysis: no urine, or no success'],
          ],
        },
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
