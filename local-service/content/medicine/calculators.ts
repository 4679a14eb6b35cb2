/*
 * Describes medical calculators as data: what is asked, how the answers become one number and what
 * that number means. formulaOf turns an entry into one JavaScript expression over the input ids,
 * either its own formula or a sum built from the inputs, and whoever evaluates it must supply a
 * number under each id. The readings then give the result its meaning, and the example holds one
 * case with its result. As the expression is text, the compiler does not check the names in it, so
 * an id that is renamed must be renamed in the formula too.
 */
import { careByCurb65 } from './shared-facts.ts';

/** What is asked: a number within a range, one of several answers, or a box whose tick counts points. */
export type Input =
  | { id: string; ask: string; unit: string; from: number; to: number }
  | { id: string; ask: string; answers: readonly (readonly [answer: string, value: number])[] }
  | { id: string; ask: string; points: number };

/**
 * The parts depend on each other. The readings rise from entry to entry, and the last one whose
 * value the result reaches is the one that holds: a QTc of 455 ms reaches 451 but not 461. The
 * Glasgow Coma Scale begins at 3, because its three answers give at least 1 each, and the Wells
 * score for thrombosis at -2, because one of its ticks takes points away. The example follows the
 * order of the inputs, so a new input in the middle needs its answer at the same place.
 */
export interface Calculator {
  name: string;
  /**
   * Also the title of the test for this calculator, so it has to tell apart two scores of the same
   * name, such as those by Wells.
   */
  full: string;
  specialty: string;
  /**
   * Each id becomes a variable in the expression, so it must be a valid JavaScript name, differ
   * from the other ids of the same calculator and not be Math. The same id may mean something else
   * in another calculator: albumin is a measured value in the anion gap, but 1 to 3 points in
   * Child-Pugh. In a sum, the property points tells the kinds apart. A tick enters as stroke * 2,
   * an input with answers by its bare id, since its value already is the points.
   */
  inputs: readonly Input[];
  /** JavaScript on the ids of the inputs; without it the points are added up. */
  formula?: string;
  /**
   * Belongs to the result, and the formula has to arrive at it by itself. For burns, 3 * 70 kg *
   * 20 % gives 4200 mL for the whole 24 hours, so a rate per hour would need another formula and
   * another example.
   */
  unit: string;
  /**
   * Decimals of the result, none when left out. They must be as fine as the steps of the score and
   * the limits of its readings: the Wells score for embolism has ticks of 1.5 points and a limit
   * of 4.5, so it needs one decimal, and FIB-4 with its limit of 2.68 needs two. Without them the
   * 5.5 of the Wells example would be rounded to 6, and its test would fail.
   */
  digits?: number;
  /** Each reading holds from its value on. */
  reads: readonly (readonly [from: number, meaning: string])[];
  /**
   * Does not depend on the result, unlike the readings. It says what the number alone cannot, such
   * as that a stage of the eGFR holds only after three months.
   */
  note?: string;
  /** Its page begins with what computes, as some makers write them. */
  beginsWithScript?: true;
  /** Answers in the order of the inputs with the result that they must give. */
  example: readonly [answers: readonly number[], result: number];
}

/**
 * The points count only in the sum that formulaOf builds; a calculator with its own formula would
 * have to weigh the tick there. The box stands for 1 or 0, so leg * 3 gives 3 or nothing. Points
 * may be fractions or negative. In the embolism example 3 + 1.5 + 1 makes 5.5, above the limit of
 * 4.5. In the thrombosis example other * -2 brings three ticks down to 1, below the limit of 2.
 */
const tick = (id: string, ask: string, points = 1): Input => ({ id, ask, points });
/**
 * Has the same name as the type, which works because TypeScript keeps values and types apart:
 * behind a colon it is still the type. The range is only stored here, and the formulas rely on it
 * without a check of their own. Lower limits above 0 keep divisors such as the heart rate, the
 * height and the platelets from being 0. A QT of 400 ms at a rate of 120 shows the use of such a
 * divisor: 60 / 120 is 0.5, its cube root about 0.794, and the result 504 ms, beyond the limit of
 * 500.
 */
const number = (id: string, ask: string, unit: string, from: number, to: number): Input => ({ id, ask, unit, from, to });
/**
 * One object for the three calculators that ask for the sex. Its value is used in two ways:
 * CHA2DS2-VASc adds it as a point, while the creatinine clearance and the eGFR test it as a
 * condition, where 0 counts as false. Swapping the two values would therefore turn all three
 * around without any error from the compiler. At 80 years, 60 kg and 1 mg/dL the clearance is 50
 * for a man and 50 * 0.85 = 42.5 for a woman.
 */
const sex: Input = {
  id: 'woman',
  ask: 'Sex',
  answers: [
    ['Man', 0],
    ['Woman', 1],
  ],
};
/**
 * Shared by the creatinine clearance, the eGFR and MELD-Na, so another unit or range here reaches
 * all three. The clearance divides by it, and 0 would give infinity. The eGFR first divides it by
 * 0.7 or 0.9 and then lets only one of two powers work: for a man with 1 mg/dL the ratio is 1.11,
 * so the factor with Math.min is 1 and the one with Math.max lowers the result. MELD-Na holds the
 * value between 1 and 4, so its logarithm is never negative, and takes 4 for dialysis whatever was
 * measured.
 */
const creatinine = number('creatinine', 'Creatinine', 'mg/dL', 0.2, 20);

/**
 * A formula must be a single expression, because its value is the result; MELD-Na therefore wraps
 * its steps in a function that is called on the spot. There a score of 20 with a sodium of 130 is
 * 7 short and becomes 20 + 9.24 - 4.62 = 24.62, while a score up to 11 ignores the sodium and 40
 * is the ceiling. Maintenance fluid for 25 kg is 40 + 20 + 5 = 65, and Math.max with 0 keeps the
 * later parts from going negative below 10 or 20 kg. In CURB-65 each limit must equal the key that
 * it takes from careByCurb65.
 */
export const calculators: readonly Calculator[] = [
  {
    name: 'CHA2DS2-VASc',
    full: 'CHA2DS2-VASc score for stroke in atrial fibrillation',
    specialty: 'Cardiology',
    unit: 'points',
    inputs: [
      {
        id: 'age',
        ask: 'Age',
        answers: [
          ['Below 65 years', 0],
          ['65 to 74 years', 1],
          ['75 years or more', 2],
        ],
      },
      sex,
      tick('failure', 'Heart failure, or an ejection fraction of 40% or less'),
      tick('pressure', 'Hypertension'),
      tick('diabetes', 'Diabetes'),
      tick('stroke', 'Stroke, TIA or embolism before', 2),
      tick('vessels', 'Infarct, narrow leg arteries or aortic plaque'),
    ],
    reads: [
      [0, 'No anticoagulation'],
      [1, 'Men: consider it. Women: no anticoagulation'],
      [2, 'Men: anticoagulate. Women: consider it'],
      [3, 'Anticoagulate'],
    ],
    example: [[2, 1, 0, 1, 0, 0, 0], 4],
  },
  {
    name: 'HAS-BLED',
    full: 'HAS-BLED score for bleeding under anticoagulation',
    specialty: 'Cardiology',
    unit: 'points',
    inputs: [
      tick('pressure', 'Systolic pressure above 160 mmHg'),
      tick('kidney', 'Dialysis, transplant or creatinine above 2.26 mg/dL (200 µmol/L)'),
      tick('liver', 'Cirrhosis, or bilirubin and enzymes far above normal'),
      tick('stroke', 'Stroke before'),
      tick('bleeding', 'Major bleeding before, or anaemia'),
      tick('inr', 'INR in range for less than 60% of the time'),
      tick('old', 'Above 65 years'),
      tick('drugs', 'Antiplatelet drug or NSAID'),
      tick('alcohol', 'Eight or more drinks a week'),
    ],
    reads: [
      [0, 'Usual care'],
      [3, 'Remove what can be removed, and see the patient often. It is no reason to withhold treatment'],
    ],
    example: [[1, 0, 0, 0, 0, 0, 1, 1, 0], 3],
  },
  {
    name: 'QTc',
    full: 'Corrected QT interval by Fridericia',
    specialty: 'Cardiology',
    unit: 'ms',
    inputs: [number('qt', 'QT interval', 'ms', 200, 800), number('rate', 'Heart rate', 'per minute', 30, 220)],
    formula: 'qt / Math.cbrt(60 / rate)',
    reads: [
      [0, 'Normal'],
      [451, 'Long in men, normal in women up to 460 ms'],
      [461, 'Long'],
      [500, 'Danger of torsades de pointes: stop what lengthens it, correct potassium and magnesium'],
    ],
    example: [[400, 60], 400],
  },
  {
    name: 'Creatinine clearance',
    full: 'Creatinine clearance by Cockcroft and Gault',
    specialty: 'Nephrology',
    unit: 'mL/min',
    inputs: [number('age', 'Age', 'years', 18, 110), number('weight', 'Weight', 'kg', 30, 250), creatinine, sex],
    formula: '(140 - age) * weight * (woman ? 0.85 : 1) / (72 * creatinine)',
    reads: [
      [0, 'Ask the nephrologist before most drugs'],
      [15, 'Adjust most drugs that leave by the kidney'],
      [30, 'Adjust some drugs'],
      [60, 'Usual doses'],
    ],
    beginsWithScript: true,
    note: 'Most drug labels give their doses by this clearance. Metformin and dapagliflozin go by the eGFR.',
    example: [[80, 60, 1, 1], 43],
  },
  {
    name: 'Anion gap',
    full: 'Anion gap with correction for albumin',
    specialty: 'Nephrology',
    unit: 'mmol/L',
    inputs: [
      number('sodium', 'Sodium', 'mmol/L', 90, 200),
      number('chloride', 'Chloride', 'mmol/L', 50, 150),
      number('bicarbonate', 'Bicarbonate', 'mmol/L', 1, 60),
      number('albumin', 'Albumin', 'g/dL', 0.5, 6),
    ],
    formula: 'sodium - chloride - bicarbonate + 2.5 * (4 - albumin)',
    reads: [
      [-99, 'Normal'],
      [13, 'Raised: lactate, ketones, kidney failure or a poison'],
    ],
    example: [[140, 100, 20, 2], 25],
  },
  {
    name: 'Corrected sodium',
    full: 'Sodium corrected for high glucose',
    specialty: 'Endocrinology',
    unit: 'mmol/L',
    inputs: [number('sodium', 'Sodium', 'mmol/L', 90, 200), number('glucose', 'Glucose', 'mg/dL', 100, 2000)],
    formula: 'sodium + 1.6 * (glucose - 100) / 100',
    reads: [
      [0, 'Too much water for the salt, also without the glucose'],
      [135, 'Normal'],
      [146, 'More water is missing than the first value shows'],
    ],
    example: [[130, 600], 138],
  },
  {
    name: 'BMI',
    full: 'Body mass index',
    specialty: 'Endocrinology',
    unit: 'kg/m²',
    digits: 1,
    inputs: [number('weight', 'Weight', 'kg', 20, 350), number('height', 'Height', 'cm', 100, 230)],
    formula: 'weight / (height / 100) ** 2',
    reads: [
      [0, 'Underweight'],
      [18.5, 'Normal'],
      [25, 'Overweight'],
      [30, 'Obesity'],
      [40, 'Severe obesity'],
    ],
    example: [[80, 200], 20],
  },
  {
    name: 'CURB-65',
    full: 'CURB-65 score for community-acquired pneumonia',
    specialty: 'Respiratory Medicine',
    unit: 'points',
    inputs: [
      tick('confusion', 'New confusion'),
      tick('urea', 'Urea above 7 mmol/L (urea nitrogen above 19 mg/dL)'),
      tick('rate', '30 or more breaths a minute'),
      tick('pressure', 'Systolic below 90 mmHg, or diastolic 60 mmHg or less'),
      tick('old', '65 years or more'),
    ],
    reads: [
      [0, careByCurb65[0]],
      [2, careByCurb65[2]],
      [3, careByCurb65[3]],
      [4, careByCurb65[4]],
    ],
    example: [[1, 0, 1, 0, 1], 3],
  },
  {
    name: 'Wells score (embolism)',
    full: 'Wells score for pulmonary embolism',
    specialty: 'Respiratory Medicine',
    unit: 'points',
    digits: 1,
    inputs: [
      tick('leg', 'Signs of a thrombosis in the leg', 3),
      tick('likely', 'Nothing else is more likely', 3),
      tick('pulse', 'Pulse above 100', 1.5),
      tick('rest', 'Surgery within four weeks, or three days in bed', 1.5),
      tick('before', 'Thrombosis or embolism before', 1.5),
      tick('blood', 'Blood in the sputum'),
      tick('cancer', 'Cancer, treated within six months'),
    ],
    reads: [
      [0, 'Unlikely: a normal D-dimer ends the search'],
      [4.5, 'Likely: CT angiography, and treat until it is done'],
    ],
    example: [[0, 1, 1, 0, 0, 1, 0], 5.5],
  },
  {
    name: 'Glasgow Coma Scale',
    full: 'Glasgow Coma Scale',
    specialty: 'Neurology',
    unit: 'points',
    inputs: [
      {
        id: 'eyes',
        ask: 'Eyes open',
        answers: [
          ['By themselves', 4],
          ['To speech', 3],
          ['To pressure', 2],
          ['Not at all', 1],
        ],
      },
      {
        id: 'words',
        ask: 'Speech',
        answers: [
          ['Oriented', 5],
          ['Confused', 4],
          ['Single words', 3],
          ['Sounds', 2],
          ['None', 1],
        ],
      },
      {
        id: 'movement',
        ask: 'Movement',
        answers: [
          ['Obeys', 6],
          ['Reaches for the pressure', 5],
          ['Bends normally', 4],
          ['Bends abnormally', 3],
          ['Stretches', 2],
          ['None', 1],
        ],
      },
    ],
    reads: [
      [3, 'Severe: protect the airway'],
      [9, 'Moderate'],
      [13, 'Mild'],
    ],
    example: [[3, 4, 6], 13],
  },
  {
    name: 'Child-Pugh',
    full: 'Child-Pugh score for cirrhosis',
    specialty: 'Gastroenterology',
    unit: 'points',
    inputs: [
      {
        id: 'bilirubin',
        ask: 'Bilirubin',
        answers: [
          ['Below 2 mg/dL', 1],
          ['2 to 3 mg/dL', 2],
          ['Above 3 mg/dL', 3],
        ],
      },
      {
        id: 'albumin',
        ask: 'Albumin',
        answers: [
          ['Above 3.5 g/dL', 1],
          ['2.8 to 3.5 g/dL', 2],
          ['Below 2.8 g/dL', 3],
        ],
      },
      {
        id: 'inr',
        ask: 'INR',
        answers: [
          ['Below 1.7', 1],
          ['1.7 to 2.3', 2],
          ['Above 2.3', 3],
        ],
      },
      {
        id: 'ascites',
        ask: 'Ascites',
        answers: [
          ['None', 1],
          ['Little, or controlled by drugs', 2],
          ['Much', 3],
        ],
      },
      {
        id: 'mind',
        ask: 'Encephalopathy',
        answers: [
          ['None', 1],
          ['Grade 1 or 2', 2],
          ['Grade 3 or 4', 3],
        ],
      },
    ],
    reads: [
      [5, 'Class A'],
      [7, 'Class B'],
      [10, 'Class C: speak about transplantation'],
    ],
    example: [[2, 2, 1, 2, 1], 8],
  },
  {
    name: 'Maintenance fluid',
    full: 'Maintenance fluid for children (4-2-1 rule)',
    specialty: 'Paediatrics',
    unit: 'mL/h',
    inputs: [number('weight', 'Weight', 'kg', 3, 70)],
    formula: '4 * Math.min(weight, 10) + 2 * Math.min(Math.max(weight - 10, 0), 10) + Math.max(weight - 20, 0)',
    reads: [[0, 'An isotonic solution with glucose. Give two thirds in meningitis and in lung disease']],
    example: [[25], 65],
  },
  {
    name: 'eGFR',
    full: 'Estimated filtration rate (CKD-EPI 2021)',
    specialty: 'Nephrology',
    unit: 'mL/min/1.73 m²',
    inputs: [number('age', 'Age', 'years', 18, 110), creatinine, sex],
    formula:
      '142 * Math.min(creatinine / (woman ? 0.7 : 0.9), 1) ** (woman ? -0.241 : -0.302) * Math.max(creatinine / (woman ? 0.7 : 0.9), 1) ** -1.2 * 0.9938 ** age * (woman ? 1.012 : 1)',
    reads: [
      [0, 'Stage 5'],
      [15, 'Stage 4'],
      [30, 'Stage 3b'],
      [45, 'Stage 3a'],
      [60, 'Stage 2, when albumin or another sign is there'],
      [90, 'Stage 1, when albumin or another sign is there'],
    ],
    note: 'The stage holds after three months, together with the albumin in the urine. Most drugs are dosed by the creatinine clearance instead.',
    example: [[50, 1, 0], 92],
  },
  {
    name: 'Corrected calcium',
    full: 'Calcium corrected for albumin',
    specialty: 'Endocrinology',
    unit: 'mg/dL',
    digits: 1,
    inputs: [number('calcium', 'Calcium', 'mg/dL', 3, 20), number('albumin', 'Albumin', 'g/dL', 0.5, 6)],
    formula: 'calcium + 0.8 * (4 - albumin)',
    reads: [
      [0, 'Low'],
      [8.5, 'Normal'],
      [10.6, 'High'],
      [14, 'Very high: treat today'],
    ],
    note: 'In intensive care measure the ionised calcium instead.',
    example: [[8, 2], 9.6],
  },
  {
    name: 'FIB-4',
    full: 'FIB-4 index for liver fibrosis',
    specialty: 'Gastroenterology',
    unit: '',
    digits: 2,
    inputs: [
      number('age', 'Age', 'years', 35, 110),
      number('ast', 'AST', 'U/L', 5, 5000),
      number('alt', 'ALT', 'U/L', 5, 5000),
      number('platelets', 'Platelets', '× 10⁹/L', 5, 1500),
    ],
    formula: 'age * ast / (platelets * Math.sqrt(alt))',
    reads: [
      [0, 'Advanced fibrosis is unlikely (above 65 years up to 2.0)'],
      [1.3, 'Measure the stiffness of the liver'],
      [2.68, 'Advanced fibrosis is likely: refer'],
    ],
    example: [[50, 40, 64, 250], 1],
  },
  {
    name: 'MELD-Na',
    full: 'MELD score with sodium',
    specialty: 'Gastroenterology',
    unit: 'points',
    inputs: [
      number('bilirubin', 'Bilirubin', 'mg/dL', 0.1, 60),
      number('inr', 'INR', '', 0.8, 15),
      creatinine,
      number('sodium', 'Sodium', 'mmol/L', 100, 170),
      {
        id: 'dialysis',
        ask: 'Dialysis twice within a week',
        answers: [
          ['No', 0],
          ['Yes', 1],
        ],
      },
    ],
    formula: `(() => {
      const kidney = dialysis ? 4 : Math.min(4, Math.max(1, creatinine));
      const meld = Math.round(10 * (0.957 * Math.log(kidney) + 0.378 * Math.log(Math.max(1, bilirubin)) + 1.12 * Math.log(Math.max(1, inr)) + 0.643));
      const missing = 137 - Math.min(137, Math.max(125, sodium));
      return Math.min(40, meld > 11 ? meld + 1.32 * missing - 0.033 * meld * missing : meld);
    })()`,
    reads: [
      [0, 'Low risk in the next three months'],
      [15, 'List for a transplant'],
      [30, 'Half or more die within three months without a transplant'],
    ],
    example: [[1, 1, 1, 140, 0], 6],
  },
  {
    name: 'Wells score (thrombosis)',
    full: 'Wells score for deep vein thrombosis',
    specialty: 'Haematology and Oncology',
    unit: 'points',
    inputs: [
      tick('cancer', 'Cancer, treated within six months'),
      tick('plaster', 'Paralysis, or a leg in plaster'),
      tick('rest', 'Three days in bed, or surgery within twelve weeks'),
      tick('tender', 'Tender along the deep veins'),
      tick('leg', 'The whole leg is swollen'),
      tick('calf', 'Calf more than 3 cm thicker than the other'),
      tick('pitting', 'Pitting oedema on that side only'),
      tick('veins', 'Wide surface veins that are not varicose'),
      tick('before', 'Thrombosis before'),
      tick('other', 'Something else is at least as likely', -2),
    ],
    reads: [
      [-2, 'Unlikely: a normal D-dimer ends the search'],
      [2, 'Likely: ultrasound today'],
    ],
    example: [[0, 0, 1, 1, 0, 1, 0, 0, 0, 1], 1],
  },
  {
    name: 'Burns: fluid',
    full: 'Fluid in the first 24 hours after a burn',
    specialty: 'Emergency Medicine',
    unit: 'mL',
    inputs: [number('weight', 'Weight', 'kg', 3, 250), number('area', 'Burnt area without mere redness', '%', 10, 100)],
    formula: '3 * weight * area',
    reads: [
      [
        0,
        'Half of it in the first eight hours after the accident, not after arrival. Then follow the urine: 0.5 mL/kg an hour, in children 1 mL/kg',
      ],
    ],
    note: 'Children up to 30 kg need their maintenance fluid, with glucose, on top of this: 4 mL/kg an hour for the first 10 kg, 2 mL/kg for the next 10 kg, 1 mL/kg for each further one. Measure their glucose.',
    example: [[70, 20], 4200],
  },
  {
    name: 'Apgar score',
    full: 'Apgar score of the newborn',
    specialty: 'Paediatrics',
    unit: 'points',
    inputs: [
      {
        id: 'colour',
        ask: 'Colour',
        answers: [
          ['Blue or pale', 0],
          ['Pink body, blue hands and feet', 1],
          ['Pink', 2],
        ],
      },
      {
        id: 'pulse',
        ask: 'Pulse',
        answers: [
          ['None', 0],
          ['Below 100', 1],
          ['100 or more', 2],
        ],
      },
      {
        id: 'reflex',
        ask: 'When touched',
        answers: [
          ['Nothing', 0],
          ['Grimaces', 1],
          ['Cries or pulls away', 2],
        ],
      },
      {
        id: 'tone',
        ask: 'Muscles',
        answers: [
          ['Limp', 0],
          ['Some bending', 1],
          ['Moves', 2],
        ],
      },
      {
        id: 'breath',
        ask: 'Breathing',
        answers: [
          ['None', 0],
          ['Weak or irregular', 1],
          ['Cries', 2],
        ],
      },
    ],
    reads: [
      [0, 'Very low'],
      [4, 'Low'],
      [7, 'Normal'],
    ],
    note: 'Taken after one, five and ten minutes. Resuscitation does not wait for it.',
    example: [[1, 2, 2, 2, 2], 9],
  },
  {
    name: 'Oxygen gradient',
    full: 'Alveolar to arterial oxygen gradient',
    specialty: 'Respiratory Medicine',
    unit: 'mmHg',
    inputs: [
      number('fraction', 'Oxygen breathed in', '%', 21, 100),
      number('carbon', 'Carbon dioxide in the artery', 'mmHg', 10, 150),
      number('oxygen', 'Oxygen in the artery', 'mmHg', 20, 600),
    ],
    formula: 'fraction / 100 * 713 - carbon / 0.8 - oxygen',
    reads: [
      [
        -99,
        'On room air: normal up to a quarter of the age plus 4. Low oxygen with a normal gradient means too little breathing',
      ],
      [25, 'On room air: raised at nearly every age: the lung itself, or an embolism'],
    ],
    note: 'For air at sea level.',
    example: [[21, 40, 90], 10],
  },
];

/** What the result is computed with: the ids of the inputs, or the sum of their points. */
export const formulaOf = ({ formula, inputs }: Calculator) =>
  formula ?? inputs.map((input) => ('points' in input ? `${input.id} * ${input.points}` : input.id)).join(' + ');
