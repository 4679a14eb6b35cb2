import type { Pathway } from './pathway.ts';

export const pneumoniaAtHomeOrNot: Pathway = {
  contentId: '7003',
  title: 'Community-acquired pneumonia: home or hospital',
  fa: 'پنومونی اکتسابی از جامعه: خانه یا بیمارستان',
  changed: '2026-02-18',
  abbreviations: { 'CURB-65': 'confusion, urea, respiratory rate, blood pressure, age 65' },
  seeAlso: { topics: { '1001': 'Community-acquired pneumonia in adults: treatment', '9001': 'Amoxicillin: drug information' } },
  steps: [
    {
      id: 'start',
      title: 'Community-acquired pneumonia',
      text: '<p>For adults with cough or breathlessness and a new shadow on the chest film. Not for patients with a weak defence, and not within two weeks of a hospital stay.</p>',
      ways: [{ to: 'score' }],
    },
    {
      id: 'score',
      title: 'CURB-65',
      form: [
        {
          tick: 'What applies now?',
          boxes: [
            ['confusion', 'New confusion'],
            ['urea', 'Urea above 7 mmol/L (19 mg/dL of urea nitrogen)'],
            ['rate', '30 or more breaths a minute'],
            ['pressure', 'Systolic pressure below 90 mmHg, or diastolic 60 mmHg or less'],
            ['old', '65 years or more'],
            ['none_of_these', 'None of these', 0],
          ],
        },
        { set: '$(curb) = $(confusion) + $(urea) + $(rate) + $(pressure) + $(old)' },
        { info: '<p><b>$(curb) of 5 points.</b></p>' },
      ],
      plan: '<p>CURB-65: $(curb) points.</p>',
      ways: [
        { to: 'home', when: '$(curb) <= 1' },
        { to: 'ward', when: '$(curb) == 2' },
        { to: 'severe', when: '$(curb) >= 3' },
      ],
    },
    {
      id: 'home',
      title: 'Most patients go home',
      keeps: 'place',
      text: '<p>Keep those who cannot drink, whose saturation is below 92%, or who have nobody to look after them.</p>',
      ask: 'Can the patient go home?',
      ways: [
        { to: 'tablets', label: 'Yes' },
        { to: 'ward', label: 'No' },
      ],
    },
    {
      id: 'tablets',
      title: 'Treatment at home',
      form: [
        {
          choose: 'antibiotic',
          ask: 'Which antibiotic?',
          options: [
            {
              value: 'amoxicillin',
              label: 'Amoxicillin 1 g three times daily for 5 days',
              isMedicine: true,
              plan: '<p>For patients without other illness. See the patient, or call, after two days.</p>',
            },
            {
              value: 'doxycycline',
              label: 'Doxycycline 100 mg twice daily for 5 days',
              isMedicine: true,
              plan: '<p>With an allergy to penicillin. See the patient, or call, after two days.</p>',
            },
            {
              value: 'both',
              label: 'Amoxicillin-clavulanate 875/125 mg twice daily with azithromycin 500 mg once daily',
              isMedicine: true,
              plan: '<p>With disease of heart, lung, liver or kidney, diabetes or alcohol. Look at the QT interval first.</p>',
            },
          ],
        },
      ],
    },
    {
      id: 'ward',
      title: 'On the ward',
      text: '<p>Ceftriaxone 1 to 2 g intravenously once daily with azithromycin 500 mg once daily. Give the first dose before the patient leaves the emergency room.</p>',
      plan: '<p>Ward. Ceftriaxone with azithromycin; tablets as soon as the patient eats and the fever falls.</p>',
    },
    {
      id: 'severe',
      title: 'Severe pneumonia',
      text: '<p>Blood cultures, antibiotic within the hour, and a call to intensive care when the patient needs a vasopressor, a ventilator, or three of: 30 breaths a minute, confusion, low pressure, several lobes, low white cells or platelets, high urea.</p>',
      plan: '<p>Severe pneumonia. Intensive care informed.</p>',
    },
  ],
};
