/*
 * Supplies the chapter on ear, nose and throat as a single typed constant, evaluated once on
 * loading and needing no value from another module. A reader goes from the picture of an illness
 * to its tests, its look-alikes and its treatment, then to advice that can be said to the patient.
 * The texts of one condition lean on each other: a test may count what the signs list, and the
 * trap may repeat a treatment from its wrong side. A change to a number or a sign therefore has to
 * be followed through the whole condition.
 */
import type { Field } from '../condition.ts';

/**
 * No condition here sets `decisive`, so `Field` has to keep that property optional for this to
 * compile. `group` returns to 'Nose' in the last entry after 'Throat' and 'Ear', so equal groups
 * need not be neighbours, and the spelling must match exactly. In sore throat, "the four signs"
 * are those in the first `signs` string: the boy in the story has fever, white spots and no cough,
 * which makes three, so he gets the rapid test. Amoxicillin at 50 mg/kg gives 800 mg at 16 kg and
 * reaches its 1 g limit at 20 kg.
 */
export const earNoseThroat: Field = {
  id: 'ear-nose-throat',
  name: 'Ear, Nose and Throat',
  fa: 'گوش و حلق و بینی',
  conditions: [
    {
      name: 'Allergic rhinitis',
      fa: 'رینیت آلرژیک',
      group: 'Nose',
      what: 'The nose answers pollen, mites or fur as if they were worms.',
      who: 'One adult in five. Asthma and eczema run with it.',
      story: 'A 25-year-old postman sneezes from March to June. In the rain he is well.',
      signs: [
        'Sneezing in series, a running and a blocked nose',
        'Itching eyes and palate',
        'Dark rings below the eyes in children',
      ],
      tests: [
        ['The calendar', 'Names the pollen'],
        ['Skin test or IgE', 'Before the plan depends on it'],
        ['Questions about asthma', 'Four of ten have it as well'],
      ],
      others: [
        ['Cold', 'Over within ten days, sore throat'],
        ['Overused decongestant drops', 'Blocked all day, every day'],
        ['Polyps', 'No smell, no itching'],
      ],
      treat: [
        'Nasal mometasone, two sprays into each nostril once daily, from two weeks before the season.',
        'Cetirizine 10 mg on bad days. For itching eyes ophthalmic olopatadine, one drop twice daily.',
        'Rinse with salt water.',
        'Three years of immunotherapy change the illness itself.',
      ],
      urgent: 'Nothing here is urgent but asthma.',
      follow: 'Watch the patient spray: away from the septum, head bent forward.',
      trap: 'Decongestant drops for more than a week block the nose by themselves.',
      plain: [
        'Your nose is allergic to something in the air.',
        'Use the spray every day of the season, not only when you sneeze. Shower in the evening and keep the window shut at noon.',
        'you wheeze or your chest is tight',
      ],
    },
    {
      name: 'Sore throat',
      fa: 'گلودرد',
      group: 'Throat',
      what: 'Viruses cause most of them. In one child of four and one adult of ten it is streptococci.',
      who: 'Children from 5 to 15 years above all.',
      story: 'An eight-year-old boy cannot swallow his breakfast. He has a fever, no cough, and white spots on his tonsils.',
      signs: [
        'For streptococci: fever, white spots, tender nodes in front, no cough',
        'For a virus: cough, running nose, hoarseness',
        'A rash like sandpaper: scarlet fever',
      ],
      tests: [
        ['Count the four signs', 'With none or one no test is needed'],
        ['Rapid test', 'With two or more'],
        ['Test for glandular fever', 'At 15 to 25 years with nodes everywhere and great tiredness'],
      ],
      others: [
        ['Abscess beside the tonsil', 'One side, cannot open the mouth, a voice like a hot potato'],
        ['Epiglottitis', 'Drooling, a whistle; do not look'],
        ['Glandular fever', 'Large spleen; amoxicillin brings a rash'],
      ],
      treat: [
        'Paracetamol or ibuprofen, cold drinks.',
        'With a positive test: penicillin V, or amoxicillin 50 mg/kg once daily (at most 1 g) for 10 days.',
        'With an allergy azithromycin.',
      ],
      urgent: 'Drooling, a whistle on breathing in, or a mouth that does not open.',
      follow: 'Back to school after one day of antibiotic.',
      trap: 'Dark urine two weeks later is the kidney.',
      plain: [
        'Your throat is inflamed, mostly by a virus.',
        'It gets better within a week. Antibiotics help only against one kind.',
        'you cannot swallow your saliva or open your mouth',
      ],
    },
    {
      name: 'Positional vertigo',
      fa: 'سرگیجهٔ وضعیتی',
      group: 'Ear',
      what: 'Tiny stones have come loose in the inner ear. When they roll, the room turns.',
      who: 'Mostly people above 50 years, women twice as often, and after a blow to the head.',
      story: 'A 59-year-old librarian turns over in bed, and the wardrobe flies past. Half a minute later all is still.',
      signs: [
        'Turning for less than a minute, after lying down, turning over or looking up',
        'Nausea',
        'Normal hearing, normal walk in between',
      ],
      tests: [
        [
          'Lay the patient back quickly with the head turned 45 degrees',
          'After some seconds the eyes beat up and towards the lower ear, for less than a minute',
        ],
        ['None other', 'No scan with a typical test'],
      ],
      others: [
        ['Inflamed balance nerve', 'Days of constant turning'],
        ['Stroke of the cerebellum', 'Cannot stand, double vision, a new headache'],
        ['Low pressure', 'Black before the eyes on standing up'],
      ],
      treat: [
        'Turn the head and body in four steps of half a minute each, towards the healthy side (Epley). It works at once in four of five.',
        'Tablets against vertigo do not help.',
      ],
      urgent: 'A patient who cannot stand without help has a stroke until proven otherwise.',
      follow: 'Repeat after a week if needed. One in three has it again within a year: teach the manoeuvre.',
      trap: 'Weeks of betahistine for something that two minutes cure.',
      plain: [
        'Small crystals have moved in your ear. It is harmless.',
        'The turning manoeuvre puts them back. You may do it yourself at home.',
        'you see double, your speech is slurred or you cannot stand',
      ],
    },
    {
      name: 'Nosebleed',
      fa: 'خون‌دماغ',
      group: 'Nose',
      what: 'A small vessel at the front of the septum bleeds in nine of ten; in the tenth a larger one at the back.',
      who: 'Children who pick their noses, and people above 60 years, often with anticoagulants.',
      story: 'A 71-year-old man on apixaban has used up two towels. He holds his head back and swallows.',
      signs: [
        'Blood from one side at the front',
        'Blood down the throat from both sides: it comes from the back',
        'A fast pulse, when much was swallowed',
      ],
      tests: [
        ['Look, after suction and a decongestant', 'With a lamp and a speculum'],
        ['Haemoglobin, and INR with warfarin', 'After half an hour of bleeding'],
      ],
      others: [
        ['Blood from stomach or lung', 'Dark with food, or bright with foam'],
        ['Tumour', 'Always the same side, blocked'],
      ],
      treat: [
        'Sit up, bend forward, press the soft part for 15 minutes without looking.',
        'Tranexamic acid on cotton wool, or a decongestant.',
        'Silver nitrate on the point that bleeds, on one side only.',
        'A balloon or tampon for one to two days when it goes on.',
      ],
      urgent: 'Bleeding from the back with shock: balloon, blood, and the specialist tonight.',
      follow: 'An ointment for two weeks. Look into the nose when it comes back on one side.',
      trap: 'The anticoagulant goes on after a small bleed. A stroke is worse.',
      plain: [
        'A small vessel in your nose has opened.',
        'Sit, bend forward and press firmly for 15 minutes by the clock. Do not lean back.',
        'it still bleeds after half an hour or you feel faint',
      ],
    },
  ],
};
