/*
 * Describes five illnesses of the brain and nerves as one constant, with a line called decisive in
 * each that sums up the treatment told at length in treat. Unlike the type import, the second
 * import brings real values, so that module has to run first. The stroke entry puts them into its
 * sentences through template strings, filled once at load; a later change to a shared value would
 * not reach text already built. The clopidogrel course and the pressure limits therefore are
 * changed at their source, not in the sentences here.
 */
import type { Field } from '../condition.ts';
import { clopidogrelAfterMinorStroke, strokePressure } from '../shared-facts.ts';

/**
 * The shared stroke values land inside sentences, so each must read well there: the clopidogrel
 * text is followed by a semicolon, and the pressure limits get no unit from the sentence. Keep the
 * two limits apart, since the second holds only before thrombolysis. Times count from different
 * points: last well at 9:00 leaves until 13:30 for thrombolysis, and if that is given at 11:00,
 * aspirin waits until 11:00 the next day. In epilepsy levetiracetam at 60 mg/kg gives 3.6 g for 60
 * kg and meets its limit of 4.5 g at 75 kg. When treat changes, check decisive too.
 */
export const neurology: Field = {
  id: 'neurology',
  name: 'Neurology',
  fa: 'مغز و اعصاب',
  conditions: [
    {
      name: 'Ischaemic stroke',
      fa: 'سکتهٔ مغزی ایسکمیک',
      group: 'Vessels of the brain',
      what: 'A vessel of the brain is blocked. Each minute costs nerve cells.',
      who: 'Hypertension, atrial fibrillation, diabetes and smoking prepare it.',
      story: 'A 69-year-old woman drops her cup. Her mouth hangs to the left, and her words do not come.',
      signs: [
        'Sudden weakness of face, arm or leg on one side',
        'Sudden loss of speech or sight',
        'The exact time when the patient was last well',
      ],
      tests: [
        ['Glucose', 'Low sugar looks the same'],
        ['CT of the head', 'Excludes bleeding, and is normal early on'],
        ['CT angiography', 'Shows who needs a thrombectomy'],
      ],
      others: [
        ['Migraine aura', 'Spreads over minutes, headache follows'],
        ['Seizure', 'Jerking first, then weakness'],
        ['Low sugar', 'Gone after glucose'],
      ],
      decisive: 'Thrombolysis and thrombectomy in time, then aspirin',
      treat: [
        'Thrombolysis within 4.5 hours when nothing speaks against it.',
        'Thrombectomy for a blocked large vessel, in chosen patients up to 24 hours.',
        'Let nobody eat, drink or take tablets before swallowing has been tested.',
        'Aspirin 300 mg once the scan shows no bleeding; after thrombolysis only 24 hours later.',
        `After a minor stroke or a TIA without atrial fibrillation add clopidogrel within a day: ${clopidogrelAfterMinorStroke}; then one of the two alone.`,
      ],
      urgent: 'Every stroke. Call the team before the scan.',
      follow: 'Look for atrial fibrillation, and treat pressure and cholesterol for life.',
      trap: `Do not lower the pressure in the first day unless it is above ${strokePressure.untreated}, or above ${strokePressure.beforeThrombolysis} before thrombolysis.`,
      plain: [
        'A clot has blocked a vessel in your brain.',
        'The sooner it is opened, the more comes back.',
        'a face droops, an arm is weak or speech fails, even for a moment. Call the ambulance',
      ],
    },
    {
      name: 'Migraine',
      fa: 'میگرن',
      group: 'Headache',
      what: 'Attacks of headache with sickness and dislike of light and noise, for hours to three days.',
      who: 'One in seven people, women three times as often.',
      story: 'A 31-year-old programmer draws the curtains twice a month. Before it starts she sees a zigzag line.',
      signs: [
        'Throbbing pain, often on one side, worse on the stairs',
        'Nausea',
        'Aura: zigzag lines or tingling that spreads over minutes',
      ],
      tests: [
        ['None', 'The story makes the diagnosis'],
        ['Imaging', 'When the headache is sudden, new above 50, or comes with fever or weakness'],
      ],
      others: [
        ['Tension headache', 'Pressure on both sides, no sickness'],
        ['Subarachnoid haemorrhage', 'Worst pain within a minute'],
        ['Medication-overuse headache', 'Painkillers on ten or more days a month'],
      ],
      decisive: 'Ibuprofen early, a triptan when that is not enough',
      treat: [
        'Ibuprofen 400 to 600 mg early in the attack, with an antiemetic.',
        'Sumatriptan 50 to 100 mg when that is not enough; not with coronary disease, a stroke before or a pressure out of control.',
        'From four attacks a month try metoprolol 50 to 100 mg twice daily to prevent them; not with asthma.',
        'In pregnancy paracetamol comes first.',
      ],
      urgent: 'A thunderclap headache, fever with a stiff neck, or new weakness.',
      follow: 'A diary, read after two months.',
      trap: 'No combined contraceptive for women with aura: the risk of stroke rises.',
      plain: [
        'Your brain is sensitive to change.',
        'Regular sleep and meals help; take the tablet early.',
        'you have the worst headache of your life, or one with fever or a weak arm',
      ],
    },
    {
      name: 'Epilepsy',
      fa: 'صرع',
      group: 'Seizures',
      what: 'The brain tends to have seizures without a cause of the moment: two of them more than a day apart, or one with a high risk of another.',
      who: 'One person in a hundred. It begins mostly in childhood and after 60 years.',
      story:
        'A 23-year-old waiter fell without a warning. His colleagues saw him stiffen and shake for a minute; his tongue is bitten at the side.',
      signs: [
        'Stiffness, then jerking, blue lips, confusion for minutes afterwards',
        'Staring, chewing or fumbling without an answer',
        'A rising feeling in the stomach or a smell before it',
      ],
      tests: [
        ['A film on somebody’s telephone', 'Is worth more than most tests'],
        ['ECG', 'Fainting from the heart looks the same'],
        ['EEG', 'Supports the diagnosis; a normal one excludes nothing'],
        ['MRI', 'For everyone except some children with typical forms'],
      ],
      others: [
        ['Fainting', 'Pale, sweating, a few jerks, clear at once'],
        ['Dissociative seizures', 'Closed eyes, side to side, long'],
        ['Low glucose', 'Measure it during every seizure'],
      ],
      decisive: 'One medicine in a full dose, such as levetiracetam or lamotrigine',
      treat: [
        'Levetiracetam 500 mg twice daily, or lamotrigine raised slowly. No valproate for women who may become pregnant; men who take it use contraception.',
        'One medicine at a time, in a full dose, before it is called a failure.',
        'After two failures ask for surgery: it cures half of the chosen patients.',
      ],
      urgent:
        'After five minutes give a benzodiazepine in a full dose: diazepam 10 mg by vein. Again after five minutes, then levetiracetam 60 mg/kg, at most 4.5 g.',
      follow:
        'Ask about mood, sleep and missed tablets. Speak about driving, baths and swimming on the first day. Women who plan a pregnancy come before it, and never stop the tablets for it by themselves.',
      trap: 'Half a dose of a benzodiazepine stops the breathing as often as a full one, and the seizure less often.',
      plain: [
        'Now and then the cells of your brain fire all at once.',
        'Sleep enough and never stop the tablets by yourself. Others should turn you on your side and look at the clock.',
        'a seizure lasts five minutes, or a second one follows before you are awake',
      ],
    },
    {
      name: 'Parkinson disease',
      fa: 'بیماری پارکینسون',
      group: 'Movement',
      what: 'Cells that make dopamine die, and movement becomes small and slow.',
      who: 'One in a hundred above 60 years. Loss of smell, constipation and loud dreams may come ten years before.',
      story:
        'A 67-year-old tailor’s stitches have become tiny. His left arm no longer swings, and his wife says that he looks angry.',
      signs: [
        'Slow movements that grow smaller',
        'Stiffness, or a tremor at rest on one side',
        'Small handwriting, a soft voice, a face that shows little',
      ],
      tests: [
        ['None', 'The examination makes the diagnosis, and relief by levodopa confirms it'],
        ['List of medicines', 'Haloperidol and metoclopramide do the same'],
        ['MRI', 'When both sides begin together, or falls come early'],
      ],
      others: [
        ['Essential tremor', 'Both hands, in action, better with a drink'],
        ['Small strokes', 'Only the legs are slow'],
        ['Dementia with Lewy bodies', 'Visions and changing attention from the start'],
      ],
      decisive: 'Movement from the first day, levodopa-carbidopa when daily life suffers',
      treat: [
        'Levodopa-carbidopa 100/25 mg three times daily, raised slowly, when daily life suffers.',
        'Movement and physiotherapy from the first day: they do what no tablet does.',
        'When the effect wears off early, give smaller doses more often, and ask the specialist about further drugs and stimulation.',
      ],
      urgent: 'Fever and stiffness after the tablets were missed is an emergency. Give levodopa, through a tube if it must be.',
      follow: 'Twice a year: falls, swallowing, sleep, mood, pressure on standing, and urges to gamble or buy.',
      trap: 'In hospital the doses come late, and metoclopramide is given for nausea. An hour matters here, and metoclopramide makes the patient rigid.',
      plain: [
        'Your brain makes too little of the substance that makes movement easy.',
        'Take the tablets on the minute, half an hour before meals. Walk, dance, sing: it works.',
        'you cannot swallow your tablets or have become rigid with fever',
      ],
    },
    {
      name: 'Bell palsy',
      fa: 'فلج بل',
      group: 'Nerves',
      what: 'One facial nerve swells in its narrow canal, and half of the face stops moving.',
      who: 'Anyone, three times as often in pregnancy, and more often with diabetes.',
      story:
        'A 35-year-old news reader woke up with tea running out of the corner of her mouth. She thinks that she has had a stroke.',
      signs: [
        'Half of the face weak within three days, the forehead too',
        'An eye that does not close',
        'Loud sounds hurt, food tastes of little',
      ],
      tests: [
        ['Wrinkle the forehead', 'When it still moves, the cause lies in the brain: treat it as a stroke'],
        ['Look into the ear', 'Blisters mean shingles'],
        ['Borrelia test', 'Where there are ticks, and in children'],
      ],
      others: [
        ['Stroke', 'Forehead spared, arm or speech affected'],
        ['Ramsay Hunt syndrome', 'Blisters in the ear, great pain: add aciclovir'],
        ['Tumour of the parotid', 'Slow, over weeks'],
      ],
      decisive: 'Prednisolone within 72 hours, and a protected eye',
      treat: [
        'Prednisolone 50 to 60 mg once daily for 5 days, then down within 5 more, begun within 72 hours.',
        'Drops by day, ointment and tape by night: the eye is in danger, not the face.',
      ],
      urgent: 'A painful red eye that does not close needs an ophthalmologist today.',
      follow: 'Nine of ten recover. Without any movement after three months look for another cause.',
      trap: 'The tape must keep the lid down, not press on the eye.',
      plain: [
        'A nerve of your face is swollen. It is not a stroke.',
        'The tablets help when you start now. Protect your eye day and night.',
        'an arm becomes weak, your speech slurs, or your eye hurts',
      ],
    },
  ],
};
