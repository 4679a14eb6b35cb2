/*
 * Holds the illnesses of the guide with their germs, treatment and warnings, and finds the dose
 * for a pair of medicine and use. The illnesses carry no dose for a medicine that has a record:
 * doseOf fetches it, so a change in the record reaches the pages by itself. Titles, germ names and
 * uses work as keys between the lists, and wrong ones show up when the guide is built or in its
 * tests.
 */
import { drugsByName, type NumberedDrug } from '../content/medicine/drugs.ts';

/** A medicine with one of its uses: the dose is read from the medicine's own record, never written here. */
export type Choice = readonly [drug: string, use: string];

/**
 * One illness, which becomes one page. The page's table shows unlisted, then first, then others,
 * and a second table takes the limits of the medicines in the last two.
 */
export interface Syndrome {
  /**
   * Also a key: the page's address is made from it, and germs.ts and the quick links repeat it.
   * The word children in it turns the page into one for children, without the advice on weak
   * organs in adults.
   */
  title: string;
  /**
   * Equal text puts illnesses into one folder, and the folders stand in the order in which their
   * groups first appear.
   */
  group: string;
  /**
   * Names exactly as in germs.ts, because each becomes a link to the germ's page.
   */
  germs: readonly string[];
  /** Comes first, but has no page here: it stands with its dose. */
  unlisted?: readonly [medicine: string, dose: string];
  /** Medicines of one line are given together. */
  first: readonly Choice[];
  /**
   * Each line opens with its condition, and the pairs after it are given together. Pneumonia at
   * home has two such lines: doxycycline alone, and amoxicillin-clavulanate together with
   * azithromycin.
   */
  others?: readonly (readonly [when: string, ...together: readonly Choice[]])[];
  /**
   * Steps in the order of printing. The question about penicillin allergy is not written here:
   * printSyndrome puts it in front when a first choice belongs to the penicillins or
   * cephalosporins.
   */
  before: readonly string[];
  /** What makes a doctor act at once, or choose otherwise. */
  mind: string;
}

/**
 * Finds the medicine's record and the dose for one of its uses. Nearly everything printed about
 * treatment passes through here, so a wrong pair stops the building of the guide instead of
 * leaving a row without a dose.
 */
export function doseOf([name, use]: Choice): { drug: NumberedDrug; dose: string } {
  // The name is put in small letters for the lookup. Other places compare it as written, so a pair
  // should still use the spelling of the record.
  const drug = drugsByName.get(name.toLowerCase());
  // The use has to match whole, not by its beginning. Amoxicillin-clavulanate needs the full
  // "Pneumonia with other illness, with a macrolide", and a shortened form would find nothing.
  const found = drug?.uses.find(([known]) => known === use);
  // Covers an unknown medicine and an unknown use alike, and the message names both halves of the
  // pair.
  if (!drug || !found) throw new Error(`${name} has no dose for "${use}"`);
  // A use is kept as its name followed by its dose, so the second item is the text to print.
  return { drug, dose: found[1] };
}

/**
 * The groups are written once and shared by name. A group typed by hand with one letter changed
 * would open a folder of its own.
 */
const chest = 'Chest, ears and throat';
const urine = 'Urine and genitals';
const belly = 'Belly';
const brain = 'Brain and blood';
const skin = 'Skin and mouth';
const long = 'Long infections';

/**
 * The order here is the order of the pages, and it counts: entries numbers by position, so a
 * syndrome put in the middle moves the numbers of the later ones and of the germs. A new illness
 * needs uses that stand in the medicine's record and germs that have an entry in germs.ts. The
 * same use may serve two illnesses: ceftriaxone has one dose for pneumonia and pyelonephritis in
 * hospital, and both pages read it.
 */
export const syndromes: readonly Syndrome[] = [
  {
    title: 'Pneumonia at home',
    group: chest,
    germs: ['Streptococcus pneumoniae', 'Mycoplasma pneumoniae'],
    first: [['Amoxicillin', 'Community-acquired pneumonia']],
    others: [
      ['When penicillins cannot be used', ['Doxycycline', 'Community-acquired pneumonia']],
      [
        'With other illness of heart, lung, liver or kidney',
        ['Amoxicillin-clavulanate', 'Pneumonia with other illness, with a macrolide'],
        ['Azithromycin', 'Pneumonia, with a beta-lactam'],
      ],
    ],
    before: ['Count the breaths and measure the oxygen', 'Chest film where it can be had'],
    mind: 'Confusion, 30 breaths a minute, low pressure or low oxygen: hospital today.',
  },
  {
    title: 'Pneumonia in hospital',
    group: chest,
    germs: ['Streptococcus pneumoniae', 'Mycoplasma pneumoniae'],
    first: [
      ['Ceftriaxone', 'Pneumonia, pyelonephritis in hospital'],
      ['Azithromycin', 'Pneumonia, with a beta-lactam'],
    ],
    before: ['Blood cultures in severe illness', 'ECG before azithromycin in heart disease'],
    mind: 'Shock or failing breath: intensive care, and the first dose within the hour.',
  },
  {
    title: 'Sinusitis that needs treatment',
    group: chest,
    germs: ['Streptococcus pneumoniae'],
    first: [['Amoxicillin-clavulanate', 'Sinusitis that needs treatment']],
    before: ['Wait for ten days unless fever and pain are severe: most sinusitis is a virus'],
    mind: 'A swollen eye, double vision or a stiff neck: hospital now.',
  },
  {
    title: 'Streptococcal sore throat',
    group: chest,
    germs: ['Streptococcus pyogenes'],
    first: [['Amoxicillin', 'Streptococcal sore throat']],
    before: ['Rapid test or culture: signs alone are wrong in every third patient'],
    mind: 'Drooling, a muffled voice or a mouth that does not open: look for an abscess.',
  },
  {
    title: 'Acute otitis media in children',
    group: chest,
    germs: ['Streptococcus pneumoniae'],
    first: [['Amoxicillin', 'Acute otitis media in children']],
    before: ['Look at the drum: it bulges', 'Above two years, with one ear and little fever, two days of waiting are safe'],
    mind: 'Swelling behind the ear: hospital today.',
  },
  {
    title: 'Cystitis in women',
    group: urine,
    germs: ['Escherichia coli'],
    first: [['Nitrofurantoin', 'Cystitis in women']],
    before: ['Ask for fever and flank pain', 'Pregnancy test, and a culture in pregnancy'],
    mind: 'With fever or flank pain the kidney is involved, and nitrofurantoin does not reach it.',
  },
  {
    title: 'Pyelonephritis',
    group: urine,
    germs: ['Escherichia coli'],
    first: [['Ciprofloxacin', 'Pyelonephritis at home']],
    others: [
      [
        'In hospital, in pregnancy, or where the germs resist ciprofloxacin',
        ['Ceftriaxone', 'Pneumonia, pyelonephritis in hospital'],
      ],
    ],
    before: ['Urine culture before the first dose'],
    mind: 'Fever with a blocked kidney needs a drain within hours.',
  },
  {
    title: 'Prostatitis',
    group: urine,
    germs: ['Escherichia coli'],
    first: [['Ciprofloxacin', 'Prostatitis']],
    before: ['Urine culture', 'Do not massage the prostate'],
    mind: 'A full bladder that does not empty needs a catheter today.',
  },
  {
    title: 'Gonorrhoea',
    group: urine,
    germs: ['Neisseria gonorrhoeae'],
    first: [['Ceftriaxone', 'Gonorrhoea']],
    before: ['Culture or PCR', 'Look for chlamydia, syphilis and HIV too'],
    mind: 'Partners of the last two months are treated as well.',
  },
  {
    title: 'Bacterial vaginosis',
    group: urine,
    germs: ['Anaerobes'],
    first: [['Metronidazole', 'Bacterial vaginosis']],
    before: ['Treat only when it troubles her'],
    mind: 'Pain on moving the cervix, or fever: think of the tubes.',
  },
  {
    title: 'Abdominal infection',
    group: belly,
    germs: ['Escherichia coli', 'Anaerobes', 'Pseudomonas aeruginosa'],
    first: [['Piperacillin-tazobactam', 'Severe abdominal infection']],
    others: [
      [
        'After anaphylaxis from a beta-lactam',
        ['Ciprofloxacin', 'Severe infection in hospital'],
        ['Metronidazole', 'Abdominal infection, with another drug'],
      ],
    ],
    before: ['Blood cultures', 'Call the surgeon: pus has to come out'],
    mind: 'A hard belly or shock: operation and antibiotic within the hour.',
  },
  {
    title: 'Clostridioides difficile',
    group: belly,
    germs: ['Clostridioides difficile'],
    first: [['Vancomycin', 'Clostridioides difficile']],
    before: ['Stop the antibiotic that began it where you can', 'Test only loose stool'],
    mind: 'Vancomycin by vein does not reach the gut. A belly that swells while the diarrhoea stops: surgeon now.',
  },
  {
    title: 'Giardiasis',
    group: belly,
    germs: ['Giardia'],
    first: [['Metronidazole', 'Giardiasis']],
    before: ['Antigen test, or three stool samples'],
    mind: 'Weight loss that goes on afterwards has another cause.',
  },
  {
    title: 'Bacterial meningitis',
    group: brain,
    germs: ['Streptococcus pneumoniae', 'Neisseria meningitidis'],
    first: [['Ceftriaxone', 'Bacterial meningitis']],
    before: [
      'Blood cultures, then the antibiotic at once: the lumbar puncture may follow',
      'Dexamethasone 10 mg with or just before the first dose, then every 6 hours for four days',
    ],
    mind: 'Ceftriaxone does not reach Listeria: above 50 years, in pregnancy and with a weak defence another drug is added. Where pneumococci resist, vancomycin is added too.',
  },
  {
    title: 'Herpes encephalitis',
    group: brain,
    germs: ['Herpes viruses'],
    first: [['Aciclovir', 'Herpes encephalitis']],
    before: ['PCR from the spinal fluid', 'Do not wait for it'],
    mind: 'Fever with confusion, odd behaviour or a first fit: begin now.',
  },
  {
    title: 'Fever and neutropenia',
    group: brain,
    germs: ['Pseudomonas aeruginosa', 'Escherichia coli'],
    first: [['Piperacillin-tazobactam', 'Neutropenic fever']],
    before: ['Two blood cultures, one from the central line'],
    mind: 'The first dose runs within the hour, before any result.',
  },
  {
    title: 'Infection with MRSA',
    group: brain,
    germs: ['Staphylococcus aureus with resistance (MRSA)'],
    first: [['Vancomycin', 'Infection with MRSA']],
    before: ['Blood cultures before, and again after two days', 'Ultrasound of the heart when the blood is infected'],
    mind: 'Remove infected lines; infuse slowly.',
  },
  {
    title: 'Candida in the blood',
    group: brain,
    germs: ['Candida'],
    unlisted: [
      'An echinocandin, such as caspofungin',
      '70 mg intravenously on the first day, then 50 mg once daily; 35 mg once daily with a moderately weak liver',
    ],
    first: [],
    others: [
      [
        'Once the species is known to be sensitive, and the patient is stable',
        ['Fluconazole', 'Candida in the blood, once the species is sensitive and the patient stable'],
      ],
    ],
    before: ['Remove central lines', 'Have the eyes looked at', 'Have the species named and tested'],
    mind: 'Treat for two weeks after the first blood culture without it.',
  },
  {
    title: 'Animal and human bites',
    group: skin,
    germs: ['Pasteurella', 'Anaerobes'],
    first: [['Amoxicillin-clavulanate', 'Animal and human bites']],
    before: ['Wash the wound for minutes', 'Tetanus and rabies: ask and vaccinate'],
    mind: 'A bite over a joint of the hand: surgeon today.',
  },
  {
    title: 'Shingles',
    group: skin,
    germs: ['Herpes viruses'],
    first: [['Aciclovir', 'Shingles, within 72 hours']],
    before: ['Look at the eye and the tip of the nose'],
    mind: 'Blisters there, or in more than one region: eye doctor or hospital today.',
  },
  {
    title: 'Thrush of the mouth',
    group: skin,
    germs: ['Candida'],
    first: [['Fluconazole', 'Thrush of the mouth']],
    before: ['Ask for steroid sprays, dentures and diabetes', 'Offer an HIV test'],
    mind: 'Pain on swallowing: the gullet is involved, and the course is longer.',
  },
  {
    title: 'Brucellosis',
    group: long,
    germs: ['Brucella'],
    first: [
      ['Doxycycline', 'Brucellosis, with a second drug'],
      ['Rifampicin', 'Brucellosis, with doxycycline'],
    ],
    before: ['Wright agglutination', 'Tell the laboratory before it grows the blood cultures'],
    mind: 'Spine, heart or brain, pregnancy, and children below 8 years: ask a specialist.',
  },
  {
    title: 'Tuberculosis',
    group: long,
    germs: ['Mycobacterium tuberculosis'],
    first: [
      ['Rifampicin', 'Tuberculosis, with three other drugs at first'],
      ['Isoniazid', 'Tuberculosis, with other drugs'],
    ],
    before: ['PCR with a test for resistance to rifampicin', 'HIV test and liver values'],
    mind: 'Never one drug, and never these two alone at first: pyrazinamide and ethambutol belong to the first two months.',
  },
];
