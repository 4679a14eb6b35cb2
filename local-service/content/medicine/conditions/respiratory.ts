/*
 * Four lung illnesses are gathered in one exported constant, and the asthma entry alone takes part
 * of its text from elsewhere. Two shared values are imported at run time and set into template
 * strings while the object is built, once, when the module is first loaded. A change to them at
 * their source therefore reaches the asthma text on the next load, with no edit here. The
 * remaining doses and limits are literals. The conditions also name each other as rivals, by short
 * forms such as COPD or Pneumonia, which do not match the full names and cannot serve as lookup
 * keys.
 */
import type { Field } from '../condition.ts';
import { prednisoloneInAsthma, relieversPerYear } from '../shared-facts.ts';

/**
 * The shared prednisolone text is followed directly by a full stop, so it must bring its own dose
 * wording; relieversPerYear is followed by "canisters a year or more" and must read as a count.
 * The 40 mg in the COPD relapse is a separate literal. Oxygen targets differ too: 93 to 95% in
 * asthma, 88 to 92% in COPD, where too much can stop the breathing. The D-dimer limit above 50
 * years is ten times the age, so 700 µg/L at 70. CURB-65 gives the 68-year-old driver one point
 * for age; confusion would make two, the step to hospital.
 */
export const respiratory: Field = {
  id: 'respiratory',
  name: 'Respiratory Medicine',
  fa: 'ریه',
  conditions: [
    {
      name: 'Asthma',
      fa: 'آسم',
      group: 'Airways',
      what: 'The airways are inflamed and narrow now and then. Between attacks everything may be normal, which is what makes it asthma.',
      who: 'It often begins in childhood and runs in families with eczema and hay fever. Work, pets, aspirin and viral colds bring attacks on.',
      story: 'A 24-year-old teacher coughs at night and wheezes when he runs for the bus. On the day of the visit he is well.',
      signs: [
        'Wheeze, cough and a tight chest that come and go',
        'Worse at night, on exertion and in cold air',
        'In a severe attack: no full sentences, a pulse above 110, then a silent chest',
      ],
      tests: [
        ['Spirometry before and after salbutamol', 'A rise in FEV1 of 12% and 200 mL speaks for asthma'],
        ['Peak flow diary', 'A wide swing between morning and evening supports it'],
        ['Chest radiograph', 'Only when something else is suspected'],
      ],
      others: [
        ['COPD', 'Long smoking, little change from day to day'],
        ['Vocal cord dysfunction', 'Noise on breathing in, felt in the throat'],
        ['Heart failure', 'Worse on lying flat, raised NT-proBNP'],
      ],
      decisive: 'An inhaler that holds a steroid; in an attack salbutamol, oxygen and prednisolone',
      treat: [
        'Give everyone an inhaler that holds a steroid: budesonide-formoterol as needed in mild asthma, daily when symptoms are frequent.',
        'Watch the patient use the inhaler. Most mistakes are made there.',
        `In an attack give salbutamol through a spacer, 4 to 10 puffs, repeated every 20 minutes in the first hour, oxygen to 93 to 95%, and prednisolone ${prednisoloneInAsthma}.`,
        'Step down after three calm months, but never to salbutamol alone.',
      ],
      urgent:
        'An attack that is not much better after an hour, or a saturation below 92%, belongs in hospital. A silent chest, exhaustion, confusion or a normal carbon dioxide in a tired patient means that breathing is about to fail.',
      follow: 'See the patient within a week of an attack, then every three to twelve months.',
      trap: `Salbutamol alone relieves and does not treat: ${relieversPerYear} canisters a year or more mean danger.`,
      plain: [
        'Your airways are sensitive and swell at times.',
        'The inhaler with the steroid prevents attacks, also on good days.',
        'you cannot finish a sentence, or the reliever does not help for four hours. Call the ambulance',
      ],
    },
    {
      name: 'Chronic obstructive pulmonary disease',
      fa: 'بیماری مزمن انسدادی ریه',
      group: 'Airways',
      what: 'Airways and air sacs are damaged for good, mostly by smoke. The obstruction stays when a bronchodilator is given.',
      who: 'Smokers above all, and people who have cooked over open fires for years. A young patient without smoke needs a test for alpha-1 antitrypsin.',
      story:
        'A 66-year-old welder has stopped playing cards because he coughs through every hand. He calls it his smoker’s cough.',
      signs: [
        'Breathlessness that grows over years',
        'Cough with sputum on most days',
        'A long breath out, pursed lips, a barrel chest',
      ],
      tests: [
        ['Spirometry', 'FEV1 below 70% of the forced vital capacity after a bronchodilator'],
        ['Blood eosinophils', 'From 300 per µL a steroid inhaler prevents relapses'],
        ['Oxygen saturation', 'At 92% or less measure blood gases'],
      ],
      others: [
        ['Asthma', 'Young, with attacks and good days'],
        ['Heart failure', 'Crackles, raised NT-proBNP'],
        ['Lung cancer', 'Weight loss, blood in the sputum'],
      ],
      decisive: 'No more smoke, and two long-acting bronchodilators',
      treat: [
        'Help the patient stop smoking: nothing else slows the disease.',
        'Give two long-acting bronchodilators in one inhaler, and vaccinate against influenza and pneumococci.',
        'In a relapse: salbutamol more often, prednisolone 40 mg once daily for 5 days, and an antibiotic such as doxycycline when the sputum turns purulent.',
        'Aim for a saturation of 88 to 92% when you give oxygen.',
      ],
      urgent: 'Drowsiness, or a pH below 7.35 with high carbon dioxide, calls for non-invasive ventilation.',
      follow: 'Once a year: spirometry, inhaler technique, weight and mood.',
      trap: 'Too much oxygen can stop the breathing of a patient who retains carbon dioxide.',
      plain: [
        'Smoke has narrowed your airways for good.',
        'Stopping smoking, walking daily and the inhaler keep you going.',
        'you are breathless and grow sleepy',
      ],
    },
    {
      name: 'Community-acquired pneumonia',
      fa: 'پنومونی اکتسابی از جامعه',
      group: 'Lung tissue',
      what: 'Bacteria or viruses inflame the air sacs of someone who has not been in hospital lately. Pneumococci are the commonest cause, though it is proven in a minority.',
      who: 'Small children and people above 65 years, smokers, and those with heart or lung disease, diabetes or a weak defence.',
      story:
        'A 68-year-old bus driver has shivered since Monday. He coughs rusty sputum, and a stitch keeps him from breathing in.',
      signs: [
        'Fever, cough and breathlessness for some days',
        'Crackles over one part of the lung',
        'In old age often only confusion or a fall',
      ],
      tests: [
        ['Chest radiograph', 'A new shadow; it may lag a day behind the illness'],
        ['Oxygen saturation', 'Below 92% the patient stays'],
        ['Urea, blood count, C-reactive protein', 'Complete the CURB-65 score, and show later whether the treatment works'],
        ['Cultures of blood and sputum', 'Only in severe illness, or where resistance is likely'],
      ],
      others: [
        ['Heart failure', 'Both sides, swollen legs, raised NT-proBNP'],
        ['Pulmonary embolism', 'Sudden, with a clear film'],
        ['Tuberculosis', 'Weeks of cough, weight loss, upper lobes'],
        ['Lung cancer', 'The shadow is still there after eight weeks'],
      ],
      decisive: 'An antibiotic by severity, for 5 days when the fever goes',
      treat: [
        'At home: amoxicillin 1 g three times daily for 5 days, or doxycycline 100 mg twice daily with an allergy to penicillin (not in pregnancy).',
        'With chronic illness: amoxicillin-clavulanate 875/125 mg twice daily together with azithromycin.',
        'On the ward: ceftriaxone 1 to 2 g once daily with azithromycin 500 mg once daily; after anaphylaxis to a beta-lactam a respiratory fluoroquinolone.',
        'Stop after 5 days when the fever has been gone for two days.',
      ],
      urgent:
        'Hospital from 2 points of CURB-65 (with 2 often briefly), with a saturation below 92%, or when tablets do not stay down. From 3 points it is severe; from 4 consider intensive care. Give the first antibiotic within the hour when the patient is in shock or needs more than a little oxygen.',
      follow: 'Call after two days. Repeat the film after six to eight weeks in smokers and everyone above 50 years.',
      trap: 'A patient who is no better after three days has the wrong germ, fluid around the lung, or another illness. Look before you change the antibiotic.',
      plain: [
        'Your lung is infected in one place.',
        'The antibiotic works within two to three days. The tiredness stays for weeks; that is normal.',
        'you become confused, very breathless, or your lips turn blue',
      ],
    },
    {
      name: 'Pulmonary embolism',
      fa: 'آمبولی ریه',
      group: 'Vessels of the lung',
      what: 'A clot, mostly from a vein of the leg, blocks arteries of the lung.',
      who: 'People after surgery or bed rest, with cancer, in pregnancy and after birth, with oestrogen in their pills, and whoever has had a clot before.',
      story:
        'A 44-year-old translator flew home on Sunday. Since this morning she cannot climb the stairs, and one calf is tight.',
      signs: [
        'Sudden breathlessness, a sharp pain on breathing in, or both',
        'A fast pulse with clear lungs',
        'Fainting, when the clot is large',
        'A leg that is swollen on one side',
      ],
      tests: [
        [
          'Wells score with D-dimer',
          'At 4 points or less a normal D-dimer ends the search; above 50 years the limit is ten times the age in µg/L',
        ],
        ['CT angiography', 'At once above 4 points; shows the clot'],
        ['Troponin and echocardiography', 'A strained right ventricle needs watching'],
        ['Leg ultrasound', 'Enough to treat when a scan must wait, as in pregnancy'],
      ],
      others: [
        ['Pneumonia', 'Fever and a shadow'],
        ['Acute coronary syndrome', 'ECG with ST changes, pressure instead of a stitch'],
        ['Pneumothorax', 'Breath sounds are missing on one side'],
      ],
      decisive: 'Anticoagulation as soon as it is likely; thrombolysis in shock',
      treat: [
        'Anticoagulate as soon as it is likely: apixaban 10 mg twice daily for 7 days, then 5 mg twice daily. In pregnancy enoxaparin 1 mg/kg every 12 hours, and none of the direct anticoagulants.',
        'Thrombolysis when the pressure stays below 90 mmHg.',
        'Treat for three months; go on when no cause was found or the cause remains.',
        'Patients with normal pulse, pressure and saturation, without cancer or heart disease, may go home the same day.',
      ],
      urgent: 'Shock: thrombolysis now, on the word of an echocardiogram if the scanner is far.',
      follow:
        'After three months ask about stairs. A few patients keep a high pressure in the arteries of the lung, and it can be treated.',
      trap: 'A normal saturation and a clear film exclude nothing.',
      plain: [
        'A blood clot has travelled into your lung.',
        'The tablet keeps new clots from forming while your body clears the old one. Never run out of it.',
        'you faint, cough blood, or breathing becomes harder again',
      ],
    },
  ],
};
