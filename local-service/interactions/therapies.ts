/*
 * Sets out three constant tables of medicines: named groups, classes in which two members are one
 * too many, and pairs that are known to be harmless. Much of the membership comes from shared
 * lists of substances, so a change to one of those reaches the groups and the classes that use it
 * at once; the rest is written out here. Medicines are plain strings, so the compiler does not
 * notice a misspelt name.
 */
import {
  angiotensinBlockers,
  anticoagulants,
  arteryOpeners,
  betaBlockers,
  directAnticoagulants,
  inducers,
  plateletBlockers,
  pulseSlowers,
  qtLengtheners,
  steroids,
} from '../content/medicine/interactions/substances.ts';

/** Groups of medicines by the names under which the checker lists their members. */
export const knownGroups: readonly (readonly [name: string, members: readonly string[]])[] = [
  ['Anticoagulants', anticoagulants],
  ['Direct oral anticoagulants', directAnticoagulants],
  ['Platelet blockers', plateletBlockers],
  ['Blood thinners & ibuprofen', [...anticoagulants, ...plateletBlockers, 'Ibuprofen']],
  ['Beta-blockers', betaBlockers],
  ['Dihydropyridines', arteryOpeners],
  ['Calcium channel blockers that slow the pulse', pulseSlowers],
  ['ACE inhibitors & sartans', angiotensinBlockers],
  ['Steroids', steroids],
  ['Liver enzyme inducers', inducers],
  ['Medicines that lengthen the QT interval', qtLengtheners],
  ['Opioids', ['Morphine', 'Methadone', 'Tramadol']],
  ['Statins', ['Atorvastatin', 'Simvastatin']],
  ['Medicines that bind others in the gut', ['Antacids', 'Calcium tablets', 'Ferrous sulfate']],
];

/**
 * Two medicines from one class make a duplicate: Atorvastatin with Simvastatin falls under
 * Statins, while Enalapril beside them adds nothing. Classes and groups are drawn up separately.
 * The calcium channel blockers form one class but two groups, and the benzodiazepines have a class
 * but no group.
 */
export interface TherapyClass {
  /**
   * A name that also occurs among the groups does not tie the two lists together. The statins and
   * the opioids are written out in both, so a new one has to be added twice.
   */
  name: string;
  /**
   * At least two are needed for a pair, so a list of one would never have an effect.
   */
  members: readonly string[];
  /**
   * Gives the reason why both are too much. It has a text of its own where the shared ones do not
   * fit, as for the insulins, which are often wanted together.
   */
  description: string;
}

/**
 * Worded for pairs with and without a contraindication, since one class can hold both sorts. A
 * change here shows in each class that uses it.
 */
const sameKind =
  'Both do the same work and harm in the same way. Never give both when the pair is contraindicated, else only where a specialist wants it.';
/**
 * For one substance in two forms or products, such as ciprofloxacin as such and for the ear, or
 * trimethoprim alone and within co-trimoxazole.
 */
const sameSubstance = 'Both hold the same substance.';

/** Of these one is enough, or more than one is a mistake. */
export const therapyClasses: readonly TherapyClass[] = [
  { name: 'Anticoagulants', members: anticoagulants, description: sameKind },
  { name: 'Beta-blockers', members: betaBlockers, description: sameKind },
  { name: 'Calcium channel blockers', members: [...arteryOpeners, ...pulseSlowers], description: sameKind },
  { name: 'ACE inhibitors & sartans', members: angiotensinBlockers, description: sameKind },
  { name: 'Statins', members: ['Atorvastatin', 'Simvastatin'], description: sameKind },
  { name: 'Opioids', members: ['Morphine', 'Methadone', 'Tramadol'], description: sameKind },
  { name: 'Benzodiazepines', members: ['Diazepam', 'Midazolam'], description: sameKind },
  { name: 'Gabapentinoids', members: ['Gabapentin', 'Pregabalin'], description: sameKind },
  {
    name: 'Antidepressants',
    members: ['Sertraline', 'Fluoxetine', 'Paroxetine', 'Tricyclic antidepressants', 'MAO inhibitors'],
    description: sameKind,
  },
  { name: 'Steroids by mouth or vein', members: steroids, description: sameKind },
  {
    name: 'Penicillins',
    members: ['Amoxicillin', 'Amoxicillin-clavulanate', 'Piperacillin-tazobactam'],
    description: sameKind,
  },
  { name: 'Macrolides', members: ['Azithromycin', 'Clarithromycin', 'Erythromycin'], description: sameKind },
  { name: 'Azoles against fungi', members: ['Fluconazole', 'Ketoconazole'], description: sameKind },
  { name: 'Medicines with trimethoprim', members: ['Co-trimoxazole', 'Trimethoprim'], description: sameSubstance },
  { name: 'Ciprofloxacin', members: ['Ciprofloxacin', 'Otic ciprofloxacin'], description: sameSubstance },
  { name: 'Hydrocortisone', members: ['Hydrocortisone', 'Topical hydrocortisone'], description: sameSubstance },
  {
    name: 'Azathioprine and mercaptopurine',
    members: ['Azathioprine', 'Mercaptopurine'],
    description: 'The body turns azathioprine into mercaptopurine: both are the same substance.',
  },
  { name: 'Medicines for erection', members: ['Sildenafil', 'Tadalafil'], description: sameKind },
  {
    name: 'Insulins',
    members: ['Insulin glargine', 'Rapid-acting insulin'],
    description: 'A long and a rapid one are often wanted together.',
  },
];

/** Pairs about which people ask and where nothing is known to happen. */
export const knownHarmless: readonly (readonly [one: string, other: string, why: string])[] = [
  ['Levetiracetam', 'Warfarin', 'Levetiracetam leaves the INR as it is.'],
  ['Levetiracetam', 'Contraceptive pills', 'Levetiracetam leaves contraceptive pills working.'],
  ['Bisoprolol', 'Atorvastatin', 'Neither changes the level of the other.'],
  ['Paracetamol', 'Enalapril', 'Paracetamol in usual doses leaves the pressure and the kidney alone.'],
  ['Cetirizine', 'Salbutamol', 'Neither changes the effect of the other.'],
];
