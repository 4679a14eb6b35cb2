/*
 * Holds two constant tables: medicines to which people react together, and what food does to
 * medicines. An allergy class sets its members apart from further medicines that are forbidden and
 * from those that only call for care. The relation can differ by direction: ceftriaxone calls for
 * care under the penicillins, while the penicillins are forbidden under the cephalosporins. Some
 * rows are computed, by rarelyTogether for the classes and by a map for three medicines with the
 * same food, where "as const" keeps each row a tuple. A medicine can have several rows of food, as
 * isoniazid has, so its name is no unique key.
 */
import { arteryOpeners } from '../content/medicine/interactions/substances.ts';

/** Medicines to which people are allergic together. */
interface AllergyClass {
  /** As people call it, for whom knows only the kind. Without it only its members can be picked. */
  name?: string;
  /**
   * A medicine may stand in several classes and in different roles: Co-trimoxazole is a member of
   * two, and Carbamazepine is a member of one, calls for care in another and is forbidden in a
   * third. It can even stand twice in one class. rarelyTogether('Furosemide', 'Thiazides') makes
   * two classes, the first with Furosemide as its member and both names under careful. Whoever
   * reads a class must therefore let membership count before careful.
   */
  members: readonly string[];
  /** Further ones that must not be given either. */
  never?: readonly string[];
  /** They rarely harm the same people. */
  careful?: readonly string[];
}

/**
 * Shared by three classes: these are the members of the first and the forbidden ones of the
 * cephalosporins and the carbapenems, so a name added here reaches all three. The classes of
 * duplicate therapies spell out the same three names in a list of their own, which does not follow
 * a change made here.
 */
const penicillins = ['Amoxicillin', 'Amoxicillin-clavulanate', 'Piperacillin-tazobactam'];

/** Each of them rarely harms those who are allergic to another. */
const rarelyTogether = (...names: string[]): AllergyClass[] => names.map((name) => ({ members: [name], careful: names }));

/** The numbers of named classes follow from their places, so new ones go to the end. */
export const allergyClasses: readonly AllergyClass[] = [
  { name: 'Penicillins', members: penicillins, careful: ['Ceftriaxone', 'Meropenem'] },
  { name: 'Cephalosporins', members: ['Ceftriaxone'], never: penicillins, careful: ['Meropenem'] },
  { name: 'Carbapenems', members: ['Meropenem'], never: penicillins, careful: ['Ceftriaxone'] },
  { name: 'Aspirin & anti-inflammatory drugs (NSAIDs)', members: ['Aspirin', 'Ibuprofen'] },
  { name: 'Macrolides', members: ['Azithromycin', 'Clarithromycin', 'Erythromycin'] },
  { name: 'Fluoroquinolones', members: ['Ciprofloxacin', 'Otic ciprofloxacin'] },
  {
    name: 'Sulfonamide antibiotics (sulfa)',
    members: ['Co-trimoxazole'],
    careful: ['Furosemide', 'Thiazides', 'Glibenclamide', 'Sumatriptan'],
  },
  { members: ['Co-trimoxazole', 'Trimethoprim'] },
  { name: 'Azoles against fungi', members: ['Fluconazole', 'Ketoconazole'] },
  { name: 'Opioids', members: ['Morphine', 'Tramadol'], careful: ['Methadone'] },
  { members: ['Hydrocortisone', 'Topical hydrocortisone'], careful: ['Prednisolone'] },
  { name: 'Heparins', members: ['Heparin', 'Enoxaparin'] },
  { name: 'Thiopurines', members: ['Azathioprine', 'Mercaptopurine'] },
  { name: 'ACE inhibitors (angio-oedema)', members: ['Enalapril'], never: ['Sacubitril-valsartan'], careful: ['Losartan'] },
  { name: 'Sartans (angio-oedema)', members: ['Losartan', 'Sacubitril-valsartan'], never: ['Enalapril'] },
  { name: 'Benzodiazepines', members: ['Diazepam', 'Midazolam'] },
  { name: 'Tetracyclines', members: ['Doxycycline'] },
  { name: 'Dihydropyridines', members: arteryOpeners },
  { members: ['Carbamazepine', 'Phenytoin'], careful: ['Lamotrigine'] },
  { members: ['Lamotrigine'], careful: ['Carbamazepine', 'Phenytoin'] },
  { members: ['Tricyclic antidepressants'], never: ['Carbamazepine'] },
  ...rarelyTogether('Furosemide', 'Thiazides'),
  ...rarelyTogether('Lidocaine', 'Spinal anaesthesia'),
];

/** What food does to medicines. */
export const foods: readonly (readonly [
  drug: string,
  food: string,
  severity: 'Major' | 'Moderate' | 'Minor',
  effect: string,
  action: string,
])[] = [
  ['Ferrous sulfate', 'Tea and milk', 'Moderate', 'They bind the iron.', 'Take the tablet with water, not with tea or milk.'],
  ['Rivaroxaban', 'An empty stomach', 'Major', 'A third of the dose is lost.', 'Take tablets of 15 and 20 mg with food.'],
  ['Metformin', 'An empty stomach', 'Minor', 'More nausea.', 'Take it with food.'],
  [
    'Ciprofloxacin',
    'Milk',
    'Major',
    'Its calcium binds ciprofloxacin in the gut.',
    'Take ciprofloxacin two hours before or six hours after.',
  ],
  ['Doxycycline', 'Milk', 'Moderate', 'Its calcium binds doxycycline in the gut.', 'Take doxycycline two to three hours before.'],
  [
    'Warfarin',
    'Green vegetables',
    'Moderate',
    'Their vitamin K lowers the INR.',
    'Eat about as much of them each week, and measure the INR after any change of diet.',
  ],
  [
    'MAO inhibitors',
    'Old cheese and cured meat',
    'Major',
    'Their tyramine drives the pressure very high.',
    'None of them, also for two weeks after the last dose.',
  ],
  ['Linezolid', 'Old cheese and cured meat', 'Moderate', 'Much tyramine drives the pressure up.', 'Only a little of them.'],
  ['Isoniazid', 'Old cheese and some fish', 'Moderate', 'Flushing, headache and a fast pulse.', 'Avoid what has caused them.'],
  ['Isoniazid', 'Meals', 'Moderate', 'Less isoniazid is taken up.', 'Take it an hour before a meal or two hours after.'],
  ['Rifampicin', 'Meals', 'Moderate', 'Less rifampicin is taken up.', 'Take it an hour before a meal or two hours after.'],
  [
    'Levothyroxine',
    'Breakfast and coffee',
    'Moderate',
    'Less levothyroxine is taken up.',
    'Take it half an hour before, with water.',
  ],
  [
    'Levodopa-carbidopa',
    'Meals rich in protein',
    'Moderate',
    'Less levodopa reaches the brain.',
    'Take it half an hour before meals.',
  ],
  ['Nitrofurantoin', 'An empty stomach', 'Minor', 'Less is taken up, and nausea is likelier.', 'Take it with food.'],
  [
    'Lithium',
    'Less salt than before',
    'Major',
    'The level of lithium rises.',
    'Keep salt and water as they are, and measure the level after any change of diet.',
  ],
  ...['Spironolactone', 'Enalapril', 'Losartan'].map(
    (drug) =>
      [
        drug,
        'Salt substitutes',
        'Major',
        'Their potassium adds up, sometimes fatally.',
        'Use none that hold potassium.',
      ] as const,
  ),
];
