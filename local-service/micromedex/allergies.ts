/** Medicines to which people are allergic together. */
interface AllergyClass {
  name: string;
  members: readonly string[];
  /** Further ones that must not be given either. */
  never?: readonly string[];
  /** They rarely harm the same people. */
  careful?: readonly string[];
}

const penicillins = ['Amoxicillin', 'Amoxicillin-clavulanate', 'Piperacillin-tazobactam'];

export const allergyClasses: readonly AllergyClass[] = [
  { name: 'Penicillins', members: penicillins, careful: ['Ceftriaxone', 'Meropenem'] },
  { name: 'Cephalosporins', members: ['Ceftriaxone'], never: penicillins, careful: ['Meropenem'] },
  { name: 'Carbapenems', members: ['Meropenem'], never: penicillins, careful: ['Ceftriaxone'] },
  { name: 'Aspirin & anti-inflammatory drugs', members: ['Aspirin', 'Ibuprofen'] },
  { name: 'Macrolides', members: ['Azithromycin', 'Clarithromycin', 'Erythromycin'] },
  { name: 'Fluoroquinolones', members: ['Ciprofloxacin', 'Otic ciprofloxacin'] },
  { name: 'Sulfonamides', members: ['Co-trimoxazole'] },
  { name: 'Trimethoprim', members: ['Co-trimoxazole', 'Trimethoprim'] },
  { name: 'Azoles against fungi', members: ['Fluconazole', 'Ketoconazole'] },
  { name: 'Opioids', members: ['Morphine', 'Tramadol'], careful: ['Methadone'] },
  { name: 'Hydrocortisone', members: ['Hydrocortisone', 'Topical hydrocortisone'], careful: ['Prednisolone'] },
];

/** What food does to medicines, as their pages tell it. */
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
];
