/** A germ, how it looks to the laboratory, and the medicines of the sample that reach it in each illness. */
export interface Germ {
  /**
   * Also a key. Syndromes name their germs by this exact text, and the address of the germ's page
   * is made from it, so a new spelling has to be carried into syndromes.ts, or printGerm throws.
   */
  name: string;
  /**
   * Printed as the lead under the title of the germ's page, so it has to make sense without the
   * table below it.
   */
  is: string;
  /** The dose stands with the illness. */
  treated: readonly (readonly [syndrome: string, drug: string])[];
}

/**
 * Each pair is checked when the guide is built: the illness must exist under this title, must name
 * this germ among its own, and must use this medicine, or printGerm and doseIn throw. The check
 * runs one way, so a syndrome may name a germ that has no row for it here, as Abdominal infection
 * does with Pseudomonas aeruginosa.
 */
export const germs: readonly Germ[] = [
  {
    name: 'Streptococcus pneumoniae',
    is: 'Gram-positive cocci in pairs. Some resist penicillins; ask for the numbers of your town.',
    treated: [
      ['Pneumonia at home', 'Amoxicillin'],
      ['Pneumonia in hospital', 'Ceftriaxone'],
      ['Bacterial meningitis', 'Ceftriaxone'],
      ['Acute otitis media in children', 'Amoxicillin'],
      ['Sinusitis that needs treatment', 'Amoxicillin-clavulanate'],
    ],
  },
  {
    name: 'Streptococcus pyogenes',
    is: 'Gram-positive cocci in chains. No strain resists penicillins.',
    treated: [['Streptococcal sore throat', 'Amoxicillin']],
  },
  {
    name: 'Staphylococcus aureus with resistance (MRSA)',
    is: 'Gram-positive cocci in clusters that no penicillin of this guide reaches.',
    treated: [['Infection with MRSA', 'Vancomycin']],
  },
  {
    name: 'Mycoplasma pneumoniae',
    is: 'It has no cell wall: penicillins and cephalosporins do nothing.',
    treated: [
      ['Pneumonia at home', 'Doxycycline'],
      ['Pneumonia in hospital', 'Azithromycin'],
    ],
  },
  {
    name: 'Neisseria meningitidis',
    is: 'Gram-negative cocci in pairs. Those who live with the patient need protection too.',
    treated: [['Bacterial meningitis', 'Ceftriaxone']],
  },
  {
    name: 'Neisseria gonorrhoeae',
    is: 'Gram-negative cocci in pairs, with resistance to most older drugs.',
    treated: [['Gonorrhoea', 'Ceftriaxone']],
  },
  {
    name: 'Escherichia coli',
    is: 'Gram-negative rods of the gut. Many resist ciprofloxacin.',
    treated: [
      ['Cystitis in women', 'Nitrofurantoin'],
      ['Pyelonephritis', 'Ceftriaxone'],
      ['Prostatitis', 'Ciprofloxacin'],
      ['Abdominal infection', 'Piperacillin-tazobactam'],
    ],
  },
  {
    name: 'Pseudomonas aeruginosa',
    is: 'Gram-negative rods of wet places. Ceftriaxone does not reach them.',
    treated: [['Fever and neutropenia', 'Piperacillin-tazobactam']],
  },
  {
    name: 'Anaerobes',
    is: 'Bacteria that live without air, in the gut, the mouth and the vagina.',
    treated: [
      ['Abdominal infection', 'Piperacillin-tazobactam'],
      ['Bacterial vaginosis', 'Metronidazole'],
      ['Animal and human bites', 'Amoxicillin-clavulanate'],
    ],
  },
  {
    name: 'Clostridioides difficile',
    is: 'Gram-positive rods whose spores survive alcohol: wash your hands with soap.',
    treated: [['Clostridioides difficile', 'Vancomycin']],
  },
  {
    name: 'Pasteurella',
    is: 'Gram-negative rods from the mouths of cats and dogs; the wound is red within a day.',
    treated: [['Animal and human bites', 'Amoxicillin-clavulanate']],
  },
  {
    name: 'Brucella',
    is: 'Small Gram-negative rods that hide in white cells and infect laboratory staff.',
    treated: [
      ['Brucellosis', 'Doxycycline'],
      ['Brucellosis', 'Rifampicin'],
    ],
  },
  {
    name: 'Mycobacterium tuberculosis',
    is: 'Acid-fast rods that grow for weeks. One drug alone breeds resistance.',
    treated: [
      ['Tuberculosis', 'Rifampicin'],
      ['Tuberculosis', 'Isoniazid'],
    ],
  },
  {
    name: 'Candida',
    is: 'A yeast. Some species resist fluconazole: have it named. In the blood an echinocandin comes first.',
    treated: [
      ['Candida in the blood', 'Fluconazole'],
      ['Thrush of the mouth', 'Fluconazole'],
    ],
  },
  {
    name: 'Herpes viruses',
    is: 'Herpes simplex and varicella-zoster sleep in nerves and wake again.',
    treated: [
      ['Herpes encephalitis', 'Aciclovir'],
      ['Shingles', 'Aciclovir'],
    ],
  },
  {
    name: 'Giardia',
    is: 'A parasite from water that was not boiled.',
    treated: [['Giardiasis', 'Metronidazole']],
  },
];
