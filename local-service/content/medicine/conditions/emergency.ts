/*
 * Gives the emergency chapter as constant data in which the order of the steps matters more than
 * elsewhere. Treatment strings are listed roughly in the order of action, and for anaphylaxis and
 * organophosphates the first test row says that nothing is to be waited for before treating.
 * `decisive` condenses the treatment into one line, so both have to change together. Doses are
 * plain text with their units and limits inside the sentence; nothing here calculates or checks
 * them, and an edit goes straight to the reader.
 */
import type { Field } from '../condition.ts';

/**
 * 'None before the treatment' is an ordinary first cell of a test row, not an empty list.
 * Adrenaline at 0.01 mg/kg gives 0.2 mg at 20 kg and meets the 0.5 mg limit at 50 kg. The sepsis
 * alarm needs two of three signs: the woman in the story breathes 28 times a minute and is
 * confused, so she qualifies without a pressure reading. The paracetamol line halves from 150 mg/L
 * at four hours to 75 mg/L at eight, so a level means nothing without a known time. Atropine
 * doubles every 5 minutes: 2, 4, then 8 mg, 14 mg in all after three doses.
 */
export const emergency: Field = {
  id: 'emergency',
  name: 'Emergency Medicine',
  fa: 'طب اورژانس',
  conditions: [
    {
      name: 'Anaphylaxis',
      fa: 'آنافیلاکسی',
      group: 'First minutes',
      what: 'A sudden allergy of the whole body. Airway, breathing or circulation fail within minutes.',
      who: 'Anyone. Foods in children, medicines and insect stings in adults. Asthma makes it more dangerous.',
      story:
        'A 16-year-old boy bites into a biscuit and coughs. His lips swell, and he says that something terrible is happening.',
      signs: [
        'Hoarse voice, swollen tongue, wheeze',
        'Low pressure, fainting',
        'Hives and flushing, missing in one of ten',
        'Vomiting and cramps',
      ],
      tests: [
        ['None before the treatment', 'What you see and hear is enough'],
        ['Tryptase after one to two hours, and again after a day', 'Proves it later'],
      ],
      others: [
        ['Fainting', 'Slow pulse, pale and cool, better on lying down'],
        ['Severe asthma', 'No hives, normal pressure'],
        ['Panic', 'Normal saturation and pressure'],
      ],
      decisive: 'Adrenaline into the outer thigh, now',
      treat: [
        'Adrenaline 0.5 mg into the outer thigh, now. Children 0.01 mg/kg, at most 0.5 mg.',
        'Lay the patient flat with raised legs, a pregnant woman on her left side; with a closing airway let the patient sit. Nobody stands up.',
        'Oxygen, and 500 to 1000 mL of fluid in shock; children 10 mL/kg.',
        'Again after 5 minutes. After two injections without success prepare an infusion.',
      ],
      urgent: 'Always.',
      follow:
        'Watch for 6 to 12 hours after a severe one. Nobody leaves without two pens, training with them, and an appointment with the allergist.',
      trap: 'Antihistamines and steroids are no treatment of the airway or the pressure. Those who died got adrenaline late.',
      plain: [
        'You had a dangerous allergy.',
        'Carry two pens at all times. Use one at the first sign, lie down, call the ambulance.',
        'you use the pen, also when it helped',
      ],
    },
    {
      name: 'Sepsis',
      fa: 'سپسیس',
      group: 'First hour',
      what: 'The answer to an infection harms the patient’s own organs.',
      who: 'Small children, people above 65 years, and those with cancer, diabetes, no spleen or a line in a vein.',
      story:
        'An 81-year-old woman in a nursing home has not eaten since yesterday. She breathes 28 times a minute and does not know her daughter.',
      signs: [
        'Fast breathing, confusion, low pressure: two of them are an alarm',
        'Mottled knees, little urine',
        'Fever, or a temperature below 36 °C',
      ],
      tests: [
        ['Lactate', 'Above 2 mmol/L the cells lack blood, above 4 mmol/L the danger is great'],
        ['Two blood cultures', 'Before the antibiotic, when that takes no time'],
        ['Search for the source', 'Chest, urine, belly, skin, lines, spine'],
      ],
      others: [
        ['Bleeding', 'Pale, low haemoglobin later'],
        ['Pulmonary embolism', 'Clear lungs, raised neck veins'],
        ['Adrenal crisis', 'Low sodium, steroids in the story'],
      ],
      decisive: 'An antibiotic in time, fluid in portions, noradrenaline, and the source removed',
      treat: [
        'Antibiotic within the hour; within three hours only when sepsis is merely possible and there is no shock. Ceftriaxone or piperacillin-tazobactam by source.',
        'Adults get Ringer’s solution 30 mL/kg within three hours, children 10 to 20 mL/kg at a time: in portions, with a look at the patient after each.',
        'Noradrenaline through a good vein when the mean pressure stays below 65 mmHg.',
        'Open the abscess, free the ureter, pull the line: within 6 to 12 hours.',
      ],
      urgent: 'Always.',
      follow: 'Lactate again after two hours. Half of the survivors are weak or forgetful for months: tell them.',
      trap: 'A normal pressure with a lactate of 5 mmol/L is shock.',
      plain: [
        'An infection has upset your whole body.',
        'Recovery takes months. Bad dreams and weakness are part of it, and they pass.',
        'you have a fever and become confused, breathe fast or your skin is mottled',
      ],
    },
    {
      name: 'Paracetamol poisoning',
      fa: 'مسمومیت با استامینوفن',
      group: 'Poisons',
      what: 'Too much paracetamol uses up the liver’s shield. The patient feels well for a day, and the liver dies on the third.',
      who: 'People who want to die or to sleep, and people in pain who took three products that all held it.',
      story: 'A 22-year-old woman tells her sister that she swallowed 40 tablets last night. She is embarrassed and hungry.',
      signs: [
        'First day: nothing, or nausea',
        'Second day: pain under the right ribs',
        'Third day: jaundice, confusion, bleeding',
      ],
      tests: [
        ['Paracetamol level at four hours or later', 'On the curve: 150 mg/L at four hours, 75 mg/L at eight'],
        ['ALT, INR, creatinine', 'At the start and before the last bag ends'],
        ['Other poisons', 'ECG, glucose and salicylate in everyone'],
      ],
      others: [
        ['Viral hepatitis', 'Days of illness before'],
        ['Mushrooms', 'Vomiting after a meal from the wood'],
      ],
      decisive: 'Acetylcysteine by the curve; at once when the time is unknown or the result is late',
      treat: [
        'Activated charcoal 50 g within the first hours, when the patient is awake.',
        'Acetylcysteine by vein when the level is above the line, at once with more than 150 mg/kg when the result comes after eight hours, and always when the time is unknown.',
        'Go on while INR or ALT are getting worse.',
      ],
      urgent: 'A pH below 7.3, a rising INR or confusion: call the transplant centre early.',
      follow: 'Talk before the patient leaves. Ask in plain words about the wish to die.',
      trap: 'The curve is of no use for doses taken over more than an hour or for slow-release tablets: give acetylcysteine at once.',
      plain: [
        'Too much of a common painkiller harms the liver, and at first you feel nothing.',
        'The antidote protects nearly everyone who comes within eight hours.',
        'you or a child took too many tablets, also when everybody feels well',
      ],
    },
    {
      name: 'Organophosphate poisoning',
      fa: 'مسمومیت با ارگانوفسفره',
      group: 'Poisons',
      what: 'Insecticides block the enzyme that ends a nerve’s signal. Everything runs, and then the muscles stop.',
      who: 'Farmers who spray in summer, children who find a bottle, and people who want to die.',
      story: 'A 40-year-old farmer is brought from his field. He is wet with sweat and saliva, and his pupils are like pins.',
      signs: [
        'Tears, saliva, urine, diarrhoea, vomiting',
        'Small pupils, slow pulse',
        'Wet lungs: what kills first',
        'Twitching, then weak muscles',
      ],
      tests: [
        ['None before the treatment', 'What you see and hear is enough'],
        ['Cholinesterase', 'Low; shows the course, not the dose'],
        ['ECG', 'A long QT interval is a bad sign'],
      ],
      others: [
        ['Opioids', 'Small pupils, dry skin'],
        ['Heart failure', 'No twitching'],
        ['Gastroenteritis', 'Normal pupils'],
      ],
      decisive: 'Atropine until the lungs are dry, with pralidoxime',
      treat: [
        'Protect yourself: gloves and apron. Undress and wash the patient with soap and water.',
        'Atropine 2 mg by vein (children 0.05 mg/kg), doubled every 5 minutes until the lungs are dry and the pulse is above 80; then an infusion with 10 to 20% of that dose each hour.',
        'Pralidoxime 30 mg/kg over 20 minutes, then 8 mg/kg an hour, early and with atropine.',
        'Diazepam 10 mg for seizures and twitching.',
      ],
      urgent: 'Always. Intubate early; succinylcholine lasts for hours here.',
      follow: 'Watch for four days: neck and breathing muscles may fail on the second or third.',
      trap: 'Neither wide pupils nor a fast pulse is a reason to stop atropine while the lungs are wet.',
      plain: [
        'The spray has disturbed the signals between your nerves and muscles.',
        'Wear gloves and a mask, change your clothes in the field, and never keep the poison in a drinking bottle.',
        'you sweat, vomit or see badly after spraying',
      ],
    },
  ],
};
