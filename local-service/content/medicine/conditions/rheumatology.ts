/*
 * Supplies the rheumatology chapter as one constant, a Field holding four conditions, each in a
 * group of its own from crystals to fevers. Nothing here calculates: the only value that is not
 * written out is the list of those who must not have methotrexate, which comes from
 * shared-facts.ts and is set into the treatment text while the module loads. Each condition runs
 * from what it is and whom it strikes, through signs, tests and look-alikes, to treatment and
 * follow-up, and ends with words for the patient. The dose test in drugs.test.ts searches the
 * texts of the conditions by medicine name, so the wording of a dose matters as well as its
 * number.
 */
import type { Field } from '../condition.ts';
import { noMethotrexateIn } from '../shared-facts.ts';

/**
 * Tests and others hold pairs, the name first and the remark second. Plain holds three texts in a
 * fixed order: what is wrong, what to do, and a warning that starts in lower case without a full
 * stop, because it is a clause and not a sentence. The methotrexate list follows "Not in" and
 * stands before a semicolon, so it must read on from there. A dose is compared with the medicine's
 * own page only when it directly follows the name: "colchicine 1 mg, then 0.5 mg" yields 1 mg
 * alone, and the colon in "allopurinol: 100 mg" keeps that dose out of the comparison.
 */
export const rheumatology: Field = {
  id: 'rheumatology',
  name: 'Rheumatology',
  fa: 'روماتولوژی',
  conditions: [
    {
      name: 'Gout',
      fa: 'نقرس',
      group: 'Crystals',
      what: 'Uric acid forms crystals in a joint, and white cells attack them.',
      who: 'Men above 40 years and women after the menopause; with diuretics, weak kidneys, beer and sweet drinks.',
      story: 'A 55-year-old butcher woke at three. Even the sheet on his big toe is too heavy.',
      signs: [
        'The worst pain within a day, in one joint: big toe, ankle or knee',
        'Red, shiny skin',
        'White lumps on ears and elbows, after years',
      ],
      tests: [
        ['Fluid from the joint', 'Needles in polarised light; always when infection is possible'],
        ['Uric acid', 'May be normal during an attack; repeat it after two weeks'],
        ['Creatinine', 'Decides which medicines are safe'],
      ],
      others: [
        ['Infected joint', 'Fever, a patient who looks ill: a needle today'],
        ['Pseudogout', 'Above 70 years, knee or wrist, calcium on the film'],
        ['Fracture', 'After a step into the void'],
      ],
      decisive: 'Colchicine, ibuprofen or prednisolone at once; allopurinol against new attacks',
      treat: [
        'One of three, at once: colchicine 1 mg, then 0.5 mg an hour later, never with clarithromycin; or ibuprofen 600 mg three times daily, not with weak kidneys, heart failure or an ulcer; or prednisolone 30 to 35 mg once daily for 5 days.',
        'From two attacks a year, with lumps or stones, allopurinol: 100 mg once daily, 50 mg with weak kidneys, raised each month until uric acid is below 360 µmol/L (6 mg/dL).',
        'Colchicine 0.5 mg once daily for the first three to six months beside it.',
      ],
      urgent: 'A hot joint with fever is infected until the fluid says otherwise.',
      follow: 'Uric acid each month, then twice a year, for life.',
      film: { film: 'knee-examination.mp4', title: 'Is there fluid in the knee?', poster: 'knee-poster' },
      trap: 'Allopurinol that is already taken goes on during an attack.',
      plain: [
        'Crystals in your joint cause the pain.',
        'Take the tablet at the first sign. The daily tablet dissolves the crystals over months, also when you feel nothing.',
        'the joint is hot and you have a fever, or you get a rash from the daily tablet',
      ],
    },
    {
      name: 'Rheumatoid arthritis',
      fa: 'آرتریت روماتوئید',
      group: 'Inflamed joints',
      what: 'The immune system inflames the lining of small joints on both sides and, untreated, destroys them within two years.',
      who: 'One person in a hundred, women three times as often. Smoking doubles the risk.',
      story: 'A 42-year-old hairdresser cannot close her hand around the scissors before ten in the morning.',
      signs: [
        'Swollen knuckles and wrists on both sides',
        'Stiffness for more than an hour in the morning',
        'Tiredness, dry eyes, lumps at the elbow',
      ],
      tests: [
        ['Antibodies against CCP, and rheumatoid factor', 'Positive in seven of ten; the first hardly ever without the illness'],
        ['C-reactive protein', 'Normal in some'],
        ['Ultrasound or film of hands and feet', 'Shows damage, and is the measure for later'],
      ],
      others: [
        ['Osteoarthritis', 'Last finger joints, stiffness for minutes'],
        ['Viral arthritis', 'Gone within six weeks'],
        ['Psoriatic arthritis', 'Sausage fingers, nails with pits'],
      ],
      decisive: 'Methotrexate ONCE A WEEK, within three months',
      treat: [
        'Refer within weeks. Whoever is treated within three months keeps more function.',
        `Methotrexate 7.5 to 15 mg ONCE A WEEK, up to 25 mg a week, with folic acid on another day. Not in ${noMethotrexateIn}; not below 30 mL/min.`,
        'Prednisolone 10 to 15 mg daily as a bridge, for three months at most.',
        'An antibody or a JAK inhibitor when the joints are still swollen after three to six months.',
      ],
      urgent:
        'One joint that is hotter than the others: infection. Fever and cough under methotrexate: stop it and look at the lungs.',
      follow: 'Every one to three months until the joints stay calm. Watch pressure, lipids and bones.',
      trap: 'Methotrexate taken every day has killed, and so has co-trimoxazole beside it. Write the weekday on the box.',
      plain: [
        'Your defence attacks your own joints.',
        'The treatment stops the damage when it begins early. The main tablet is taken once a week: choose your day.',
        'one joint becomes hot and very painful, or you have fever and cough',
      ],
    },
    {
      name: 'Giant cell arteritis',
      fa: 'آرتریت سلول ژانت',
      group: 'Vessels',
      what: 'Large arteries of head and chest are inflamed. The artery of the eye may close within a day.',
      who: 'Only people above 50 years, mostly above 70, and half of them with stiff shoulders and hips.',
      story:
        'A 74-year-old woman has a new headache and stops chewing after three bites. This morning a curtain fell over one eye for ten minutes.',
      signs: [
        'A new headache, a sore scalp',
        'A jaw that tires on chewing: the most telling sign',
        'Double or lost sight, even for minutes',
        'Weight loss and fever',
      ],
      tests: [
        ['C-reactive protein', 'Nearly always high'],
        ['Ultrasound of the temple and armpit arteries', 'A dark ring; within days of the first steroid'],
        ['Biopsy', 'Still positive after two weeks of treatment'],
      ],
      others: [
        ['Migraine', 'Began before 50 years'],
        ['Shingles', 'Blisters follow'],
        ['Acute glaucoma', 'Red eye, hard as a marble'],
      ],
      decisive: 'Prednisolone today, before any test',
      treat: [
        'Prednisolone 40 to 60 mg once daily today, before any test; methylprednisolone by vein when sight is affected.',
        'Down to 15 to 20 mg within three months, to 5 mg within a year.',
        'Tocilizumab for relapses and for those whom steroids harm.',
        'Protect bones and stomach from the first day.',
      ],
      urgent: 'Any change of sight.',
      follow: 'C-reactive protein and questions each month. One in two relapses.',
      trap: 'Sight that is lost does not return, and the second eye follows within days.',
      plain: [
        'Arteries of your head are inflamed, and your sight is in danger.',
        'Take the tablets every day, and never stop them by yourself.',
        'your sight changes, even for a minute',
      ],
    },
    {
      name: 'Familial Mediterranean fever',
      fa: 'تب مدیترانه‌ای فامیلی',
      group: 'Fevers',
      what: 'An inherited fault lets inflammation start by itself, for one to three days each time.',
      who: 'Families from around the Mediterranean, from the Caucasus and from the north-west of Iran. It begins before the age of 20.',
      story:
        'A 17-year-old boy has been operated on for appendicitis, and the appendix was normal. It is his ninth attack, and his uncle had them too.',
      signs: [
        'Fever with pain in belly, chest or one joint, over within three days',
        'A red patch on the shin or ankle',
        'Well between the attacks',
      ],
      tests: [
        ['C-reactive protein in an attack', 'High, and normal two weeks later'],
        ['MEFV gene', 'Supports the diagnosis; a quarter of patients show one fault or none'],
        ['Protein in the urine', 'The first sign of amyloid'],
      ],
      others: [
        ['Appendicitis', 'The first attack looks the same: let a surgeon see it'],
        ['Porphyria', 'No fever, dark urine'],
        ['Relapsing infection', 'Longer attacks'],
      ],
      decisive: 'Colchicine every day, for life',
      treat: [
        'Colchicine 1 to 1.5 mg a day for life, less below 10 years, also without attacks and in pregnancy: it prevents amyloid.',
        'Ibuprofen or paracetamol during an attack.',
        'Antibodies against interleukin-1 when colchicine in full dose is not enough.',
      ],
      urgent: 'An attack that is different from all others.',
      follow: 'C-reactive protein, urine and liver values twice a year.',
      trap: 'Clarithromycin together with colchicine can kill.',
      plain: [
        'You were born with a defence that starts without a reason.',
        'The small tablet every day protects your kidneys, also in years without pain.',
        'an attack lasts longer than four days or feels different',
      ],
    },
  ],
};
