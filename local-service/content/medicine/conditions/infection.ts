/*
 * Describes six infections, from everyday ones of the bladder and skin to slow ones that need
 * months of drugs and one that kills within hours or days. It is a single constant without
 * functions, built when the module loads. Each entry reads as a chain: signs raise the suspicion,
 * tests and look-alikes settle it, treat gives the drugs, and urgent names what cannot wait for
 * the usual order. The patient's words in plain repeat facts from the medical parts, so a changed
 * duration or warning often has to be changed in both places.
 */
import type { Field } from '../condition.ts';

/**
 * A group need not stand together: shingles comes last, after the emergencies, yet belongs to
 * "Common infections" like the first two, so the label must match letter for letter. The order of
 * the keys is not the order of care: in meningitis tests precede treat, but the antibiotic must
 * not wait for the scan. Tuberculosis takes two months of four drugs plus four months of two,
 * which makes the six months in plain. In brucellosis "from 1:160" includes higher titres such as
 * 1:320, while 1:80 is lower; gentamicin replaces rifampicin there, not doxycycline.
 */
export const infection: Field = {
  id: 'infection',
  name: 'Infectious Diseases',
  fa: 'عفونی و گرمسیری',
  conditions: [
    {
      name: 'Urinary tract infection in women',
      fa: 'عفونت ادراری در زنان',
      group: 'Common infections',
      what: 'Bacteria from the gut reach the bladder. It is simple when the woman is well, not pregnant and has no fever.',
      who: 'Half of all women have it once. Sex, the menopause and incomplete emptying of the bladder make it come back.',
      story: 'A 29-year-old student has had to run to the toilet since last night. It burns, and she has no fever.',
      signs: [
        'Burning and frequent, urgent passing of urine',
        'No vaginal discharge: with both signs, nine of ten have an infection',
        'Fever, shivering or flank pain mean that the kidney is involved',
      ],
      tests: [
        ['Dipstick', 'Nitrite confirms; a negative test does not exclude'],
        ['Urine culture', 'In pregnancy, in fever, in men and in relapses'],
        ['Pregnancy test', 'Before the drug is chosen'],
      ],
      others: [
        ['Vaginitis', 'Discharge and itching'],
        ['Chlamydia', 'New partner, white cells without bacteria'],
        ['Kidney stone', 'Colic and blood'],
      ],
      treat: [
        'Nitrofurantoin 100 mg twice daily for 5 days, unless the kidneys are weak.',
        'With fever or flank pain: ciprofloxacin 500 mg twice daily for 7 days where resistance is low, or ceftriaxone 1 g once daily until the culture is back.',
        'In pregnancy treat also bacteria without symptoms.',
      ],
      urgent: 'Fever with a blocked kidney needs a drain within hours, not another antibiotic.',
      follow: 'No control is needed when she is well. In pregnancy repeat the culture.',
      trap: 'Nitrofurantoin does not reach the kidney: it fails in pyelonephritis.',
      plain: [
        'Bacteria have irritated your bladder.',
        'The antibiotic helps within two days; drink when you are thirsty.',
        'you have a fever, shiver or feel pain in your side',
      ],
    },
    {
      name: 'Cellulitis',
      fa: 'سلولیت',
      group: 'Common infections',
      what: 'Streptococci, less often staphylococci, spread in the skin and the fat below it.',
      who: 'Swollen legs, athlete’s foot, wounds and diabetes open the door.',
      story: 'A 58-year-old baker has a hot, red shin with a clear border. Between his toes the skin is cracked.',
      signs: [
        'One leg red, warm, tender and swollen',
        'Fever, sometimes before the redness',
        'Both legs red at once is nearly never cellulitis',
      ],
      tests: [
        ['A pen', 'Mark the border and look again tomorrow'],
        ['Blood culture', 'Only in severe illness'],
        ['Ultrasound', 'When an abscess or a thrombosis is possible'],
      ],
      others: [
        ['Deep vein thrombosis', 'Swollen calf, little redness'],
        ['Stasis eczema', 'Both legs, itching, no fever'],
        ['Necrotising fasciitis', 'Pain far greater than what can be seen'],
      ],
      treat: [
        'Flucloxacillin or another drug against streptococci by mouth for 5 to 7 days; with penicillin allergy doxycycline 100 mg twice daily.',
        'Raise the leg and treat the cracks between the toes.',
        'With high fever or vomiting give the antibiotic intravenously.',
      ],
      urgent: 'Severe pain, blisters, grey skin or shock: call the surgeon now.',
      follow: 'The redness may grow for a day after the start. Look again after 48 hours.',
      trap: 'Many patients treated for cellulitis of both legs have eczema and lose only time.',
      plain: [
        'Bacteria have entered your skin through a small crack.',
        'Take the antibiotic to the end and rest with the leg up.',
        'the pain becomes unbearable or the skin turns dark',
      ],
    },
    {
      name: 'Pulmonary tuberculosis',
      fa: 'سل ریوی',
      group: 'Long infections',
      what: 'A slow infection of the lung that spreads through the air and is cured by four drugs taken together for months.',
      who: 'People who have lived with a patient, in crowded places, or with a weak defence: HIV, diabetes, dialysis, TNF blockers.',
      story: 'A 34-year-old driver has coughed for two months. He has lost 7 kg and changes his shirt at night.',
      signs: ['Cough for more than two weeks', 'Fever, night sweats and weight loss', 'Blood in the sputum'],
      tests: [
        ['Sputum PCR', 'Finds the bacteria and resistance to rifampicin within two hours'],
        ['Culture', 'Slower, and still needed'],
        ['HIV test', 'For every patient'],
      ],
      others: [
        ['Lung cancer', 'Older smokers, no fever'],
        ['Bacterial pneumonia', 'Days, not weeks'],
        ['Sarcoidosis', 'Well patient, lymph nodes on both sides'],
      ],
      treat: [
        'Isolate, tell the health authority, and examine those who live with the patient.',
        'Give isoniazid, rifampicin, pyrazinamide and ethambutol for two months, then isoniazid and rifampicin for four, by weight.',
        'Add pyridoxine for those at risk of neuropathy, and watch the liver.',
      ],
      urgent: 'Coughing up more than a cup of blood needs an airway first and everything else afterwards.',
      follow: 'Sputum after two months; liver values when the patient feels sick or turns yellow.',
      trap: 'Rifampicin makes warfarin, contraceptives and many other drugs weaker within days.',
      plain: [
        'A curable infection of your lungs that others can catch.',
        'You are cured only when you take all tablets for six months.',
        'you cough blood or your eyes turn yellow',
      ],
    },
    {
      name: 'Brucellosis',
      fa: 'تب مالت',
      group: 'Long infections',
      what: 'A bacterium of goats, sheep and cows that hides inside white cells. It comes with fresh cheese and raw milk, or through the hands of those who work with animals.',
      who: 'Shepherds, butchers, vets and laboratory staff, and families who make their own cheese.',
      story:
        'A 36-year-old man from a village has had fever each evening for three weeks. His back hurts so much that he no longer lifts his son.',
      signs: [
        'Fever that comes and goes, with drenching sweats',
        'Pain in the back, hips or one large joint',
        'Tiredness, low mood, loss of appetite',
        'A swollen testicle in one man of ten',
      ],
      tests: [
        [
          'Wright agglutination',
          'From 1:160 with the right story it is likely; where many people have met the germ, a titre that rises counts more',
        ],
        ['2-ME test', 'From 1:80 it speaks for an active infection, and shows a relapse later'],
        ['Blood cultures', 'Tell the laboratory: the germ grows slowly and infects its staff'],
        ['MRI of the spine', 'With back pain that wakes the patient'],
      ],
      others: [
        ['Tuberculosis of the spine', 'Slower, with destroyed discs and abscesses'],
        ['Typhoid', 'Continuous fever, slow pulse'],
        ['Lymphoma', 'Nodes that grow, no animals in the story'],
      ],
      treat: [
        'Doxycycline 100 mg twice daily for 6 weeks, with rifampicin 600 to 900 mg once daily for the same time.',
        'Gentamicin for the first 7 to 10 days in place of rifampicin leads to fewer relapses.',
        'Spine, heart or brain: three drugs for three months or longer, with a specialist.',
        'In pregnancy rifampicin, and no doxycycline.',
      ],
      urgent: 'A new heart murmur, a stiff neck or weak legs need hospital care today.',
      follow: 'One in ten relapses, mostly within six months. See the patient after 3, 6 and 12 months.',
      trap: 'One drug alone makes the fever go and the illness return.',
      plain: [
        'You have caught an infection from animals or from raw milk.',
        'You are cured only when you take both medicines for six weeks. Boil milk, and leave fresh cheese for two months before you eat it.',
        'your legs become weak, your neck is stiff or your chest hurts',
      ],
    },
    {
      name: 'Bacterial meningitis',
      fa: 'مننژیت باکتریایی',
      group: 'Emergencies',
      what: 'Bacteria inflame the lining of the brain. Without treatment nearly everyone dies, with it one in seven.',
      who: 'Babies, students who live together, people without a spleen, those above 60 years, and whoever has had a head injury or an infected ear.',
      story:
        'A 20-year-old student went to bed with a headache. Her room-mate cannot wake her properly, and there are dark spots on her legs.',
      signs: [
        'Two of four in nearly everyone: headache, fever, stiff neck, changed mind',
        'Spots that do not fade under a glass',
        'In babies only poor feeding, a high cry or a full fontanelle',
      ],
      tests: [
        ['Blood cultures', 'Before the antibiotic, without losing time for them'],
        ['Lumbar puncture', 'Cloudy fluid, many neutrophils, low glucose, high protein'],
        ['CT first', 'Only with weakness on one side, a new seizure, deep drowsiness, swollen discs or a weak defence'],
      ],
      others: [
        ['Viral meningitis', 'Clear mind, lymphocytes, normal glucose'],
        ['Subarachnoid haemorrhage', 'Headache within a minute, no fever at first'],
        ['Herpes encephalitis', 'Odd behaviour, seizures; add aciclovir until it is excluded'],
      ],
      treat: [
        'Ceftriaxone 2 g intravenously every 12 hours, at once. Add vancomycin where pneumococci resist.',
        'Dexamethasone 10 mg every 6 hours for four days, with or just before the first dose.',
        'Above 50 years, in pregnancy and with a weak defence add ampicillin 2 g every 4 hours against listeria.',
        'Isolate for 24 hours, and give household contacts of meningococci ciprofloxacin 500 mg once.',
      ],
      urgent: 'Always. The antibiotic is given within the hour, before the scan.',
      follow: 'Test hearing before the patient goes home: one in ten has lost some of it.',
      trap: 'A lumbar puncture that has to wait for a scan is no reason for the antibiotic to wait.',
      plain: [
        'The lining of your brain is infected.',
        'The antibiotic runs into a vein for one to two weeks. People close to you may need a tablet.',
        'someone in your home has fever with a stiff neck or dark spots',
      ],
    },
    {
      name: 'Shingles',
      fa: 'زونا',
      group: 'Common infections',
      what: 'The chickenpox virus has slept in a nerve for decades. It wakes and burns a stripe of skin.',
      who: 'One person in three, mostly above 50 years or under great strain, and anyone with a weak defence.',
      story:
        'A 62-year-old gardener has had a burning flank since Friday. Today there are blisters from his spine to his navel, on one side only.',
      signs: [
        'Pain or tingling days before anything can be seen',
        'Groups of blisters in one stripe that stops at the midline',
        'New ones for up to a week, crusts after two to three',
      ],
      tests: [
        ['None', 'The picture is enough'],
        ['PCR from a blister', 'When the place or the patient is unusual'],
        ['HIV test', 'In young people, or with more than one stripe'],
      ],
      others: [
        ['Herpes simplex', 'Comes back in the same place'],
        ['Contact eczema', 'Itches and respects no nerve'],
        ['Heart attack or gallstones', 'Before the blisters come'],
      ],
      treat: [
        'Aciclovir 800 mg five times daily for 7 days, begun within 72 hours; later when new blisters still appear, or at the eye.',
        'Paracetamol, and early a medicine for nerve pain such as gabapentin when sleep is lost.',
        'Cover the blisters. Whoever has not had chickenpox can catch it from them.',
      ],
      urgent:
        'Blisters on the tip of the nose or a red eye: an ophthalmologist today. A weak defence with blisters everywhere: aciclovir by vein.',
      follow:
        'Pain after three months is a nerve pain and gets its own treatment. Offer the vaccine from 50 years, a year after the attack.',
      trap: 'Pain on one side before the blisters has led to operations.',
      plain: [
        'The virus of your childhood chickenpox has woken up in one nerve.',
        'The tablets work best when you start today. You cannot give shingles to others, but chickenpox to those who never had it.',
        'the blisters come near your eye or your sight changes',
      ],
    },
  ],
};
