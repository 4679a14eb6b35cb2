/*
 * Holds the skin chapter of a medical reference as one constant record, with no functions and no
 * state that changes. Each condition runs from a simple explanation and a patient story through
 * signs, tests and look-alikes to treatment, warning signs, follow-up and a common mistake, and
 * ends with words for the patient. The type import is erased at compile time and serves to check
 * the shape, while the import from the shared facts is a real value that must be loaded first.
 * That value is put into the psoriasis treatment text once, when the module loads, so readers of
 * the record see a finished string.
 */
import type { Field } from '../condition.ts';
import { noMethotrexateIn } from '../shared-facts.ts';

/**
 * Position carries meaning: `tests` pairs a test with its finding or occasion, `others` a
 * look-alike with what tells it apart, and the third string of `plain` is a lower-case clause
 * without a full stop, to be completed by surrounding words. `noMethotrexateIn` follows "never in"
 * inside brackets, so it must read as a noun phrase. Keep ONCE A WEEK in both `decisive` and
 * `treat`, because daily methotrexate can kill. The antimony dose counts antimony, not salt: 60 kg
 * gives 60 × 20 = 1200 mg, capped at 850 mg, or about 3.2 g of salt; the cap starts to bind at
 * 42.5 kg.
 */
export const dermatology: Field = {
  id: 'dermatology',
  name: 'Dermatology',
  fa: 'پوست',
  conditions: [
    {
      name: 'Atopic eczema',
      fa: 'اگزمای آتوپیک',
      group: 'Itching skin',
      what: 'The skin lets water out and irritants in. It itches, is scratched, and itches more.',
      who: 'One child in five; most grow out of it. Hay fever and asthma run in the same families.',
      story:
        'A three-year-old girl scratches until her sheets show it. Her elbows and knees are red, and nobody in the family sleeps.',
      signs: [
        'Itching, always',
        'Cheeks in babies, elbows and knees in children, hands and eyelids in adults',
        'Dry skin everywhere',
      ],
      tests: [
        ['None', 'The picture is enough'],
        ['Swab', 'With weeping, crusted skin'],
        ['Food tests', 'Only when a food brings a rash within two hours'],
      ],
      others: [
        ['Scabies', 'The whole family itches, tracks between the fingers'],
        ['Psoriasis', 'Sharp edges, silver scales, little itching'],
        ['Contact eczema', 'Where the ring or the glove was'],
      ],
      decisive: 'Ointment every day, and a steroid cream until the skin is smooth',
      treat: [
        'An ointment without scent all over, twice a day and after each bath: 250 g a week for a child.',
        'Topical hydrocortisone 1% on the face, a stronger steroid on the body, once daily until the skin is smooth.',
        'Then twice a week on the old places, or tacrolimus ointment.',
        'Dupilumab or light when all of this is not enough.',
      ],
      urgent: 'Painful, punched-out blisters with fever: herpes on eczema. Aciclovir today.',
      follow: 'After two weeks. Ask how much of each tube is left.',
      trap: 'Fear of steroids ruins more skin than steroids do.',
      plain: [
        'Your skin is dry and easily annoyed. It is not catching.',
        'Grease it twice every day, also when it looks well. Use the steroid early and long enough.',
        'painful blisters spread quickly and you have a fever',
      ],
    },
    {
      name: 'Urticaria',
      fa: 'کهیر',
      group: 'Itching skin',
      what: 'Mast cells release histamine, and wheals come and go within a day.',
      who: 'One person in five once in life. An infection, a painkiller or a food sets it off; when it lasts for more than six weeks, mostly nothing from outside.',
      story: 'A 27-year-old dancer wakes with red islands on her belly. At noon they have moved to her legs.',
      signs: [
        'Raised, itching wheals, none for longer than 24 hours in one place',
        'Swollen lips or eyelids',
        'No scales, no bruises',
      ],
      tests: [
        ['Draw around a wheal', 'And look again tomorrow'],
        ['None other', 'In the first six weeks'],
        ['Blood count, C-reactive protein, TSH', 'When it stays longer'],
      ],
      others: [
        ['Anaphylaxis', 'Breath, pressure or gut are affected as well'],
        ['Vasculitis', 'Wheals that stay, burn and leave a bruise'],
        ['ACE inhibitor', 'Swelling without wheals or itching'],
      ],
      decisive: 'Cetirizine every day; adrenaline when breath or pressure is affected',
      treat: [
        'Cetirizine 10 mg once daily; with healthy kidneys a specialist may go up to four times the dose after two weeks.',
        'Prednisolone for three to five days only when the face is swollen.',
        'Omalizumab when antihistamines fail.',
        'Leave out ibuprofen, alcohol, and aspirin as a painkiller. Aspirin that protects the heart goes on, unless it is the cause and the cardiologist has a substitute.',
      ],
      urgent: 'A hoarse voice, noisy breathing, fainting or vomiting: adrenaline into the thigh.',
      follow: 'Half of the long forms end within a year.',
      trap: 'Adrenaline and antihistamines do not help when an ACE inhibitor is the cause.',
      plain: [
        'Your skin reacts as to nettles, mostly without an allergy.',
        'Take the tablet every day, not only when it itches.',
        'your tongue swells, your voice changes or you feel faint',
      ],
    },
    {
      name: 'Psoriasis',
      fa: 'پسوریازیس',
      group: 'Scaling skin',
      what: 'Skin renews itself in days instead of weeks, and the immune system keeps it going.',
      who: 'One person in fifty. Sore throats, stress, lithium, beta-blockers and alcohol bring flares.',
      story: 'A 37-year-old lifeguard swims in a shirt. His elbows and scalp are covered with silver scales.',
      signs: [
        'Red, sharp-edged patches with silver scales: elbows, knees, scalp, navel',
        'Pits or oil spots in the nails',
        'Stiff, swollen joints in one of four',
      ],
      tests: [
        ['None', 'A biopsy only in doubt'],
        ['Questions about joints', 'At every visit: damage begins silently'],
        ['Pressure, lipids, glucose', 'The heart is at risk as well'],
      ],
      others: [
        ['Eczema', 'Blurred edges, itching'],
        ['Fungus', 'One patch, active at its rim'],
        ['Syphilis', 'Palms and soles'],
      ],
      decisive: 'Calcipotriol with a steroid; light, methotrexate ONCE A WEEK or an antibody for more',
      treat: [
        'A cream of calcipotriol and a steroid once daily for four weeks, then at weekends.',
        'Light treatment for large areas.',
        `Methotrexate ONCE A WEEK (never in ${noMethotrexateIn}) or an antibody, with more than a tenth of the skin, or with joints.`,
      ],
      urgent: 'The whole skin red, or covered with small pustules, and fever: hospital today.',
      follow: 'After four weeks, later twice a year. Ask about mood.',
      trap: 'Steroid tablets clear the skin, and on stopping them everything returns worse.',
      plain: [
        'Your skin grows too fast. It is not catching.',
        'Treat it every day for four weeks, then less often. Losing weight and stopping alcohol work like a medicine.',
        'your whole skin turns red or you see pus and have a fever',
      ],
    },
    {
      name: 'Cutaneous leishmaniasis',
      fa: 'سالک',
      group: 'Infected skin',
      what: 'A parasite, brought by a sandfly, lives in the skin and makes a sore that heals slowly and leaves a scar.',
      who: 'People who sleep near deserts, ruins and rodents: in Iran around Isfahan, Kerman, Mashhad, Bam and Shiraz.',
      story:
        'Four months after a night in the desert a 33-year-old guide has a sore on his wrist. It does not hurt and does not heal.',
      signs: ['A lump that opens after weeks, with a raised rim like a crater', 'No pain', 'Small lumps along the lymph vessels'],
      tests: [
        ['Smear from the rim', 'Parasites inside white cells'],
        ['PCR', 'More sensitive, and names the species'],
      ],
      others: [
        ['Infected bite', 'Painful, gone within two weeks'],
        ['Skin cancer', 'Above 50 years, pearly rim'],
        ['Anthrax', 'Black scab, much swelling'],
      ],
      decisive: 'Cold and antimony into the rim, or antimony by muscle when there are many sores',
      treat: [
        'Few small sores away from face and joints may be left alone, covered: they heal within a year.',
        'Cold with liquid nitrogen and meglumine antimoniate into the rim, once a week until healed.',
        'When there are many, or on face and joints: meglumine antimoniate by muscle for 20 days. The dose counts the antimony: 20 mg of antimony/kg a day (about 75 mg/kg of the salt), at most 850 mg of antimony. Not in pregnancy or with a long QT interval.',
      ],
      urgent: 'Sores of nose or mouth after a journey to South America.',
      follow:
        'Six weeks after the end, and after six months. ECG, creatinine, lipase and liver values each week during injections into the muscle.',
      trap: 'A sore that does not hurt and does not heal is treated with antibiotics for weeks. Take a smear instead.',
      plain: [
        'The bite of a tiny fly has brought a parasite into your skin.',
        'It heals, and leaves a scar that treatment makes smaller. Sleep under a fine net. You cannot give it to others by touch.',
        'the sore becomes hot and painful, or your heart stumbles during the treatment',
      ],
    },
  ],
};
