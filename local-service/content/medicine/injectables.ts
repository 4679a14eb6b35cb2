/*
 * Joins handwritten advice on injections to the full records of the medicines. Each row names a
 * medicine and gives four texts; when the module loads, the name is looked up in drugsByName and
 * the row becomes an Injectable that carries the record itself. Doses therefore stay in the uses
 * of the medicine and are not copied here, while dilution, speed, conflicts in the line and
 * dangers live only in the rows. A name that is not found stops the loading. The order of the rows
 * is the order of the result.
 */
import { drugsByName, type NumberedDrug } from './drugs.ts';

/** How a medicine gets into a vein, a muscle or the skin of an adult. */
export interface Injectable {
  /**
   * The same object that stands in the list of drugs, not a copy of some fields. Through it a page
   * reaches the uses, of which those marked as injected belong to an injection, and the number by
   * which articles link to the medicine. A dose corrected in the drug files is thus corrected here
   * too.
   */
  drug: NumberedDrug;
  /** Dissolving and diluting. */
  make: string;
  /** How fast. */
  give: string;
  /** What must not run through the same line. */
  apart: string;
  /** What goes wrong. */
  watch: string;
}

/**
 * A row is told apart by position alone. All five places are strings, so the compiler notices a
 * missing text but not two that are swapped. For digoxin "Over 10 to 30 minutes." is the speed and
 * "Calcium." is what to keep apart; exchanged, they would still compile and would appear under the
 * wrong heading.
 */
type Row = readonly [name: string, make: string, give: string, apart: string, watch: string];

/**
 * Several texts state a sum and its result, so change both together. 50 mg in 500 mL is 0.1 mg/mL,
 * which is the 100 micrograms/mL given for glyceryl trinitrate; 4 mg in 250 mL is 16 micrograms/mL
 * for noradrenaline; 1 g of vancomycin at 10 mg a minute takes 100 minutes. Amiodarone, 300 mg in
 * 250 mL, comes to 1.2 mg/mL and stays below the 2 mg/mL from which its row asks for a central
 * vein. No text may be left out: where there is no conflict the row says so in words.
 */
const rows: readonly Row[] = [
  [
    'Aciclovir',
    'Dissolve 250 mg in 10 mL of water or saline, then dilute to at most 5 mg/mL.',
    'Over one hour.',
    'Everything else: the solution is strongly alkaline.',
    'It crystallises in dry kidneys, so give fluid first. Beside the vein it burns the skin.',
  ],
  [
    'Acetylcysteine',
    'Glucose 5%: the first dose in 200 mL, the second in 500 mL, the third in 1 litre.',
    'Over 1, 4 and 16 hours.',
    'Other medicines.',
    'Write the three rates down before the first bag hangs. Most errors are made at the change of bags.',
  ],
  [
    'Adrenaline',
    'Into the muscle as it is, 1 mg/mL. For a vein in an arrest use 0.1 mg/mL.',
    'At once.',
    'Bicarbonate.',
    'Outside an arrest a dose of 0.5 mg into a vein can cause an infarct.',
  ],
  [
    'Amiodarone',
    'Glucose 5% only: 300 mg in 250 mL.',
    'Over 20 to 120 minutes; in a cardiac arrest as a push.',
    'Saline, heparin, bicarbonate.',
    'Above 2 mg/mL it needs a central vein. The pressure falls when it runs fast.',
  ],
  [
    'Amoxicillin-clavulanate',
    'Dissolve 1.2 g in 20 mL of water; for an infusion add 100 mL of saline.',
    'As an injection over 3 to 4 minutes, as an infusion over 30 to 40 minutes.',
    'Glucose, bicarbonate, blood products, aminoglycosides.',
    'Use it within 20 minutes of dissolving.',
  ],
  [
    'Atropine',
    'As it is.',
    'As a quick push: given slowly, a small dose may slow the pulse.',
    'Nothing of note.',
    'The pupils become wide and stay so for hours.',
  ],
  [
    'Calcium gluconate',
    'As it is, or in 50 to 100 mL of glucose 5%.',
    'Over 10 minutes under ECG control.',
    'Ceftriaxone, bicarbonate, phosphate, magnesium sulfate.',
    'Test the vein with saline first. Dead skin has followed a single ampoule.',
  ],
  [
    'Ceftriaxone',
    'Vein: 1 g in 10 mL of water. Muscle: 1 g in 3.5 mL of lidocaine 1%.',
    'Over 5 minutes; 2 g as an infusion over 30 minutes.',
    'Everything with calcium, also Ringer’s solution.',
    'Never inject the solution with lidocaine into a vein.',
  ],
  [
    'Ciprofloxacin',
    'Ready to use.',
    '200 mg over 30 minutes, 400 mg over 60 minutes.',
    'Heparin, penicillins, furosemide.',
    'A small vein becomes red and sore.',
  ],
  [
    'Diazepam',
    'As it is; it falls out when diluted.',
    'At most 5 mg a minute, into a large vein.',
    'Everything else.',
    'Have a bag and mask beside you.',
  ],
  [
    'Digoxin',
    'Dilute it at least fourfold with saline or glucose 5%.',
    'Over 10 to 30 minutes.',
    'Calcium.',
    'Read the dose twice: 0.25 mg is 250 micrograms.',
  ],
  [
    'Enoxaparin',
    'The syringe is ready. Leave the air bubble in when you give it all.',
    'Into a lifted fold of the belly, and do not rub.',
    'Nothing: it is given by itself.',
    'Never into a muscle.',
  ],
  [
    'Fluconazole',
    'Ready to use.',
    'At most 200 mg an hour.',
    'Other medicines.',
    'The tablet works as well in whoever can swallow.',
  ],
  [
    'Furosemide',
    'As it is, or in saline.',
    '20 to 40 mg over 2 minutes; larger doses at 4 mg a minute.',
    'Glucose and all acid solutions: it falls out.',
    'Ears ring and may stay deaf when it is pushed.',
  ],
  [
    'Glyceryl trinitrate',
    '50 mg in 500 mL of saline or glucose 5% gives 100 micrograms/mL.',
    'Through a pump, in steps every 5 minutes.',
    'Other medicines.',
    'Soft PVC tubing drinks up to half of it. Use polyethylene.',
  ],
  [
    'Haloperidol',
    'As it is.',
    'Into a large muscle.',
    'Other medicines in the same syringe.',
    'Stiffness and restlessness may come within hours. Count the breaths when a sedative was given too.',
  ],
  [
    'Hydrocortisone',
    'Dissolve 100 mg in 2 mL of water.',
    'Over 1 to 3 minutes.',
    'Other medicines in the same syringe.',
    'In an adrenal crisis the muscle will do when no vein is found.',
  ],
  [
    'Insulin glargine',
    'The pen is ready. Hold it upright and expel 2 units first.',
    'Under the skin, at the same hour each day.',
    'All other insulins.',
    'Never into a vein, and never drawn out of a pen with a syringe.',
  ],
  [
    'Labetalol',
    'As it is; for an infusion 200 mg in 200 mL of glucose 5%.',
    'Each dose over 2 minutes; as an infusion 1 to 2 mg a minute.',
    'Bicarbonate, furosemide.',
    'The patient lies flat for three hours.',
  ],
  [
    'Levetiracetam',
    'In 100 mL of saline or glucose 5%.',
    'Over 15 minutes; in status epilepticus over 10 minutes.',
    'Nothing of note.',
    'The dose by vein equals the dose by mouth.',
  ],
  [
    'Magnesium sulfate',
    '4 g in 100 mL of saline.',
    'Over 15 to 20 minutes; in a torsades over 2 to 10 minutes.',
    'Calcium, bicarbonate, phosphate.',
    'Test the knee reflex every hour. When it is gone, stop.',
  ],
  [
    'Methotrexate',
    'The syringe is ready. What comes out of a vial is drawn up by the pharmacy.',
    'For joints and skin under the skin of belly or thigh, ONCE A WEEK on the same weekday.',
    'Nothing: it is given by itself.',
    'Whoever is pregnant does not touch it. Syringes go into the waste for cell poisons.',
  ],
  [
    'Metoprolol',
    'As it is.',
    'Over 5 minutes, with 5 minutes between the doses.',
    'Nothing of note.',
    'ECG and pressure between the doses.',
  ],
  [
    'Metronidazole',
    'Ready to use.',
    '500 mg over 20 to 60 minutes.',
    'Other medicines.',
    'The tablet works as well in whoever can swallow.',
  ],
  [
    'Morphine',
    '10 mg with saline up to 10 mL gives 1 mg/mL.',
    'Slowly, over 4 to 5 minutes.',
    'Aciclovir, phenytoin.',
    'Count the breaths, not only the pain.',
  ],
  [
    'Naloxone',
    '0.4 mg with saline up to 4 mL gives 0.1 mg/mL.',
    'As a push, in small steps.',
    'Bicarbonate.',
    'It wears off first. Give two thirds of the dose that worked as an infusion each hour.',
  ],
  [
    'Noradrenaline',
    '4 mg in 250 mL of glucose 5% gives 16 micrograms/mL for the first hours through a good vein.',
    'Through a pump, by the pressure.',
    'Bicarbonate and everything that is given as a push.',
    'Look at the arm every hour. Pale skin means that it runs beside the vein.',
  ],
  [
    'Omeprazole',
    'Dissolve 40 mg in the solvent of the pack, or in 100 mL of saline.',
    'As an injection over 5 minutes, as an infusion over 20 to 30 minutes.',
    'Midazolam, vancomycin.',
    'A solution that turns brown is thrown away.',
  ],
  [
    'Ondansetron',
    'As it is, or in 50 to 100 mL of saline; from 65 years always in 50 to 100 mL.',
    'Over 2 to 5 minutes; from 65 years over 15 minutes.',
    'Furosemide, bicarbonate.',
    'The QT interval grows with the speed.',
  ],
  [
    'Oxytocin',
    '40 units in 500 mL of saline.',
    '125 mL an hour; 5 units slowly by vein before.',
    'Blood products.',
    'Pushed fast, it drops the pressure of a woman who is already bleeding.',
  ],
  [
    'Paracetamol',
    'Bottles of 10 mg/mL are ready to use. Ampoules of 150 mg/mL are not: dilute 1 g in 100 mL of saline.',
    'Over 15 minutes.',
    'Other medicines.',
    'Write the dose in milligrams and millilitres. Children have been given the tenfold dose.',
  ],
  [
    'Piperacillin-tazobactam',
    'Dissolve 4.5 g in 20 mL of water, then add 100 mL of saline.',
    'Over 30 minutes, or over 4 hours in severe infection.',
    'Aminoglycosides, bicarbonate, blood products.',
    'Each gram brings salt: a day’s treatment holds as much as a salty meal.',
  ],
  [
    'Potassium chloride',
    '20 mmol in 500 mL. Turn the bag ten times, or the first drops hold most of it.',
    'At most 10 mmol an hour; under an ECG monitor and through a large vein 20 mmol an hour.',
    'Nothing is added to the bag afterwards.',
    'The ampoule looks like water for injection. Keep it locked away.',
  ],
  [
    'Sumatriptan',
    'The syringe is ready.',
    'Under the skin of thigh or upper arm.',
    'Nothing: it is given by itself.',
    'Never into a vein: the vessels of the heart may close.',
  ],
  [
    'Tranexamic acid',
    'As it is, or in 100 mL of saline.',
    'The first gram over 10 minutes; after an injury the second one over 8 hours.',
    'Blood products, penicillins.',
    'Check the ampoule twice when spinal anaesthetics stand beside it.',
  ],
  [
    'Valproate',
    'Dissolve 400 mg in 4 mL of water; dilute with saline.',
    'Over 3 to 5 minutes; in status epilepticus over 10 minutes.',
    'Other medicines.',
    'With drowsiness measure ammonia, not only the level.',
  ],
  [
    'Vancomycin',
    'Dissolve 1 g in 20 mL of water, then add 250 mL of saline.',
    'At most 10 mg a minute: 1 g takes 100 minutes.',
    'Piperacillin-tazobactam, ceftriaxone, heparin.',
    'A red, itching neck is not an allergy. Stop, wait, and go on at half the speed.',
  ],
];

/**
 * Runs once, on loading, and gives exactly one entry for each row. A name that stood twice would
 * give two entries, so keep one row for each medicine. The rows must also match the drug files:
 * drugs.test.ts fails when a medicine has a page here without an injected use, or an injected use
 * without a page. A new row therefore goes in together with the marked dose and the product sold
 * for injection.
 */
export const injectables: readonly Injectable[] = rows.map(([name, make, give, apart, watch]) => {
  // The map is keyed by names in lower case, so the name is lowered before the search. Only
  // capitals are forgiven: "Piperacillin-tazobactam" is found as "piperacillin-tazobactam", but
  // with a space in place of the hyphen it would not be.
  const drug = drugsByName.get(name.toLowerCase());
  // A misspelt or renamed medicine fails at once, and with it whatever imports this module,
  // instead of leaving a page without a medicine. The message repeats the name as the row spells
  // it. After this line the compiler also knows that the record exists, which the type of the
  // field demands.
  if (!drug) throw new Error(`No such drug: ${name}`);
  // The name in the row has done its work and is dropped. From here on the name comes from the
  // record, so its spelling and capitals are those of the drug list.
  return { drug, make, give, apart, watch };
});
