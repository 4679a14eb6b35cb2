/** Formulas of the ward with what their result means. */
export interface Calculator {
  name: string;
  full: string;
  specialty: string;
  formula: string;
  reads: readonly (readonly [result: string, meaning: string])[];
}

export const calculators: readonly Calculator[] = [
  { name: 'CHA2DS2-VASc', full: 'CHA2DS2-VASc score for stroke in atrial fibrillation', specialty: 'Cardiology', formula: 'Heart failure 1, hypertension 1, age 75 or more 2, diabetes 1, stroke 2, vascular disease 1, age 65 to 74 1, female 1.', reads: [['0 in men, 1 in women', 'No anticoagulation'], ['1 in men, 2 in women', 'Consider it'], ['2 or more in men, 3 or more in women', 'Anticoagulate']] },
  { name: 'HAS-BLED', full: 'HAS-BLED score for bleeding under anticoagulation', specialty: 'Cardiology', formula: 'One point each: uncontrolled hypertension, renal disease, liver disease, stroke, bleeding, labile INR, age above 65, drugs, alcohol.', reads: [['0 to 2', 'Usual care'], ['3 or more', 'See the patient often and remove what can be removed']] },
  { name: 'QTc', full: 'Corrected QT interval (Bazett and Fridericia)', specialty: 'Cardiology', formula: 'Bazett: QT divided by the square root of RR in seconds. Fridericia: QT divided by its cube root.', reads: [['Men up to 450 ms, women up to 460 ms', 'Normal'], ['Above 500 ms', 'Danger of torsades de pointes']] },
  { name: 'Creatinine clearance', full: 'Creatinine clearance by Cockcroft and Gault', specialty: 'Nephrology', formula: '(140 − age) × weight in kg ÷ (72 × creatinine in mg/dL); for women × 0.85.', reads: [['Below 30 mL/min', 'Adjust most drugs that leave by the kidney'], ['Below 15 mL/min', 'Ask the nephrologist']] },
  { name: 'Anion gap', full: 'Anion gap with correction for albumin', specialty: 'Nephrology', formula: 'Sodium − chloride − bicarbonate; add 2.5 for each g/dL of albumin below 4.', reads: [['Up to 12 mmol/L', 'Normal'], ['Above 12 mmol/L', 'Lactate, ketones, poisons or kidney failure']] },
  { name: 'Corrected sodium', full: 'Sodium corrected for high glucose', specialty: 'Endocrinology', formula: 'Measured sodium + 1.6 × (glucose in mg/dL − 100) ÷ 100.', reads: [['135 to 145 mmol/L', 'Normal'], ['Above 145 mmol/L', 'More water is missing than it seems']] },
  { name: 'BMI', full: 'Body mass index', specialty: 'Endocrinology', formula: 'Weight in kg divided by the square of the height in metres.', reads: [['18.5 to 24.9', 'Normal'], ['25 to 29.9', 'Overweight'], ['30 or more', 'Obesity']] },
  { name: 'CURB-65', full: 'CURB-65 score for community-acquired pneumonia', specialty: 'Respiratory Medicine', formula: 'One point each: confusion, urea above 7 mmol/L, respiratory rate 30 or more, pressure below 90 systolic or 60 or less diastolic, age 65 or more.', reads: [['0 or 1', 'Usually treated at home'], ['2', 'Short stay or close follow-up'], ['3 to 5', 'Hospital']] },
  { name: 'Wells score', full: 'Wells score for pulmonary embolism', specialty: 'Respiratory Medicine', formula: 'Signs of thrombosis 3, embolism most likely 3, pulse above 100 1.5, surgery or bed rest 1.5, earlier thrombosis 1.5, haemoptysis 1, cancer 1.', reads: [['Up to 4', 'D-dimer'], ['Above 4', 'CT angiography']] },
  { name: 'Glasgow Coma Scale', full: 'Glasgow Coma Scale', specialty: 'Neurology', formula: 'Eyes 1 to 4, words 1 to 5, movement 1 to 6.', reads: [['13 to 15', 'Mild'], ['9 to 12', 'Moderate'], ['3 to 8', 'Severe: protect the airway']] },
  { name: 'Child-Pugh', full: 'Child-Pugh score for cirrhosis', specialty: 'Gastroenterology', formula: 'One to three points each for bilirubin, albumin, INR, ascites and encephalopathy.', reads: [['5 or 6', 'Class A'], ['7 to 9', 'Class B'], ['10 to 15', 'Class C']] },
  { name: 'Maintenance fluid', full: 'Maintenance fluid for children (4-2-1 rule)', specialty: 'Paediatrics', formula: '4 mL/kg/h for the first 10 kg, 2 for the next 10 kg, 1 for each kg above.', reads: [['10 kg', '40 mL/h'], ['20 kg', '60 mL/h'], ['30 kg', '70 mL/h']] },
];
