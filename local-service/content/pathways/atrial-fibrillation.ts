import type { Pathway } from './pathway.ts';

export const strokeInAtrialFibrillation: Pathway = {
  contentId: '7001',
  title: 'Atrial fibrillation: preventing stroke',
  fa: 'فیبریلاسیون دهلیزی: پیشگیری از سکته',
  changed: '2026-05-12',
  abbreviations: { INR: 'international normalised ratio', TIA: 'transient ischaemic attack' },
  notes: {
    clearance: {
      title: 'Creatinine clearance',
      text: '<p>By Cockcroft and Gault, with the weight of today. The trials of all direct anticoagulants chose their doses by this formula, not by the eGFR that the laboratory prints.</p>',
    },
    bleeding: {
      title: 'Lowering the risk of bleeding',
      text: '<ul><li>Bring the systolic pressure below 130 mmHg.</li><li>Stop ibuprofen, and aspirin unless a stent is younger than a year.</li><li>Speak about alcohol.</li><li>Explain every anaemia.</li></ul>',
    },
  },
  seeAlso: {
    topics: { '2002': 'Atrial fibrillation: diagnosis and treatment', '9015': 'Apixaban: drug information' },
    leaflets: { '20029': 'Atrial fibrillation: what patients ask' },
    pathways: { '7002': 'High potassium in adults' },
  },
  steps: [
    {
      id: 'start',
      title: 'Atrial fibrillation: preventing stroke',
      text: '<p>For adults whose ECG has shown atrial fibrillation or flutter, with or without symptoms. It does not matter whether the rhythm has come back to normal by itself.</p><p>Not for patients who bleed now: stop the bleeding first.</p>',
      ways: [{ to: 'valve' }],
    },
    {
      id: 'valve',
      title: 'Heart valves',
      ask: 'Is there a mechanical heart valve, or a moderate to severe mitral stenosis?',
      keeps: 'valve',
      ways: [
        { to: 'warfarin', label: 'Yes' },
        { to: 'score', label: 'No, or not known' },
      ],
    },
    {
      id: 'warfarin',
      title: 'Warfarin',
      text: '<p>Give warfarin with an INR of 2 to 3. A mechanical mitral valve needs 2.5 to 3.5. Bridge with heparin until the INR has been in its range for two days.</p><p>Direct anticoagulants lead to more strokes in these patients.</p>',
      plan: '<p>Warfarin by INR, because of the heart valve. No direct anticoagulant.</p>',
    },
    {
      id: 'score',
      title: 'Risk of stroke',
      form: [
        { number: 'age', ask: 'Age in years', from: 18, to: 110 },
        {
          tick: 'What applies to the patient?',
          boxes: [
            ['failure', 'Heart failure, or an ejection fraction of 40% or less'],
            ['pressure', 'Hypertension, also when treated'],
            ['diabetes', 'Diabetes'],
            ['stroke', 'Stroke, TIA or embolism before', 2],
            ['vessels', 'Infarct, narrow leg arteries or aortic plaque'],
            ['none_of_these', 'None of these', 0],
          ],
        },
        { set: '$(years) = $(age)' },
        { set: '$(agePoints) = 0' },
        { set: '$(agePoints) = 1', when: '$(age) >= 65' },
        { set: '$(agePoints) = 2', when: '$(age) >= 75' },
        { set: '$(score) = $(agePoints) + $(failure) + $(pressure) + $(diabetes) + $(stroke) + $(vessels)' },
        {
          info: '<p><b>$(score) points.</b> Without treatment about one patient in 200 has a stroke each year with no point, one in 100 with one, and more than one in 50 from two.</p>',
        },
      ],
      plan: '<p>Risk of stroke: $(score) points at the age of $(years).</p>',
      ways: [
        { to: 'kidney', when: '$(score) >= 2' },
        { to: 'discuss', when: '$(score) == 1' },
        { to: 'watch', when: '$(score) == 0' },
      ],
    },
    {
      id: 'discuss',
      title: 'One point',
      keeps: 'wish',
      text: '<p>Most patients gain a little more than they lose. Decide together, and <a class="tf-info-popup" tf-resource-id="bleeding" href="#">lower the risk of bleeding</a> in any case.</p>',
      ask: 'What do you decide?',
      ways: [
        { to: 'kidney', label: 'Anticoagulate' },
        { to: 'watch', label: 'Wait' },
      ],
    },
    {
      id: 'watch',
      title: 'No anticoagulant',
      text: '<p>Neither an anticoagulant nor aspirin: aspirin bleeds nearly as much and protects far less. Count again in a year and with every new illness.</p>',
      plan: '<p>No anticoagulant now. Count the points again in a year.</p>',
    },
    {
      id: 'kidney',
      title: 'Kidney function',
      text: '<p>The dose follows the <a class="tf-info-popup" tf-resource-id="clearance" href="#">creatinine clearance</a>.</p>',
      form: [
        { number: 'weight', ask: 'Weight in kg', from: 30, to: 250 },
        { number: 'creatinine', ask: 'Creatinine in µmol/L (1 mg/dL is 88)', from: 20, to: 1500 },
        {
          choose: 'factor',
          ask: 'Sex',
          options: [
            { value: '1.23', label: 'Man' },
            { value: '1.04', label: 'Woman' },
          ],
        },
        { set: '$(clearance) = (140 - $(years)) * $(weight) * $(factor) / $(creatinine)' },
        { set: '$(old) = 0' },
        { set: '$(old) = 1', when: '$(years) >= 80' },
        { set: '$(light) = 0' },
        { set: '$(light) = 1', when: '$(weight) <= 60' },
        { set: '$(high) = 0' },
        { set: '$(high) = 1', when: '$(creatinine) >= 133' },
        { set: '$(signs) = $(old) + $(light) + $(high)' },
        { set: "$(apixaban) = '5 mg twice daily'" },
        { set: "$(apixaban) = '2.5 mg twice daily'", when: '$(signs) >= 2 or $(clearance) < 30' },
        { set: "$(rivaroxaban) = '20 mg once daily with food'" },
        { set: "$(rivaroxaban) = '15 mg once daily with food'", when: '$(clearance) < 50' },
        { set: "$(edoxaban) = '60 mg once daily'" },
        { set: "$(edoxaban) = '30 mg once daily'", when: '$(clearance) <= 50 or $(weight) <= 60' },
        { info: '<p>Creatinine clearance: <b>$(clearance) mL/min</b>.</p>' },
      ],
      plan: '<p>Creatinine clearance $(clearance) mL/min.</p>',
      ways: [
        { to: 'specialist', when: '$(clearance) < 15' },
        { to: 'medicine', when: '$(clearance) >= 15' },
      ],
    },
    {
      id: 'specialist',
      title: 'Below 15 mL/min',
      text: '<p>No dose has been proven here. Ask the nephrologist; warfarin is used most.</p>',
      plan: '<p>Anticoagulant to be chosen with the nephrologist.</p>',
    },
    {
      id: 'medicine',
      title: 'The anticoagulant',
      form: [
        {
          choose: 'medicine',
          ask: 'Which one? The doses fit this patient.',
          options: [
            {
              value: 'apixaban',
              label: 'Apixaban $(apixaban)',
              isMedicine: true,
              plan: '<p>Kidney function and haemoglobin every year, more often when the kidneys are weak.</p>',
            },
            {
              value: 'rivaroxaban',
              label: 'Rivaroxaban $(rivaroxaban)',
              isMedicine: true,
              plan: '<p>Always with the largest meal. Kidney function and haemoglobin every year.</p>',
            },
            {
              value: 'edoxaban',
              label: 'Edoxaban $(edoxaban)',
              isMedicine: true,
              plan: '<p>Above a clearance of 95 mL/min choose another one. Kidney function and haemoglobin every year.</p>',
            },
          ],
        },
        {
          info: '<details data-default-collapse="true"><summary>Medication disclaimer</summary><p>Sample content. Check each dose in the product information before you prescribe.</p></details>',
        },
      ],
    },
  ],
};
