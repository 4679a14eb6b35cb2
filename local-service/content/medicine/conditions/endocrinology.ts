/*
 * Describes hormone and metabolic illnesses as one constant record, with two phrases taken from
 * the shared facts and set into template strings when the module loads. Changing a shared phrase
 * changes the text here without an edit to this record, so its wording has to fit the sentence
 * around it. Several conditions depend on each other: dapagliflozin is recommended under type 2
 * diabetes and named as a cause under ketoacidosis, and the rule that hydrocortisone comes before
 * thyroid hormone stands under both hypothyroidism and adrenal insufficiency. Such pairs must be
 * kept in agreement by hand.
 */
import type { Field } from '../condition.ts';
import { dapagliflozinPause, potassiumBeforeInsulin } from '../shared-facts.ts';

/**
 * `dapagliflozinPause` stands between "Pause dapagliflozin" and a full stop, so it must bring no
 * full stop of its own; `potassiumBeforeInsulin` follows "below" and must be an amount with its
 * unit. Potassium goes first because insulin drives it into the cells and a low level can then
 * stop the heart. The monitor rule follows from rate times content: 40 mmol per litre at 250 mL an
 * hour is 10 mmol an hour, at 500 mL it is 20 and needs the ECG. Values given in two units must
 * change together, as 14 mmol/L with 250 mg/dL.
 */
export const endocrinology: Field = {
  id: 'endocrinology',
  name: 'Endocrinology',
  fa: 'غدد و متابولیسم',
  conditions: [
    {
      name: 'Type 2 diabetes',
      fa: 'دیابت نوع ۲',
      group: 'Diabetes',
      what: 'The body answers insulin poorly and makes too little of it. The sugar harms eyes, kidneys and nerves; the vessels suffer most.',
      who: 'People with overweight, little movement or a parent with diabetes, and women after gestational diabetes.',
      story: 'A 52-year-old shopkeeper comes for a new pair of glasses. His sugar is 214 mg/dL before lunch.',
      signs: ['Often none', 'Thirst, much urine, tiredness', 'Infections that heal slowly'],
      tests: [
        ['HbA1c', 'From 6.5% it is diabetes; confirm on a second day'],
        ['Albumin in the urine', 'The first sign of a harmed kidney'],
        ['Eyes and feet', 'At the diagnosis, then every year'],
      ],
      others: [
        ['Type 1 diabetes', 'Thin, quick, ketones'],
        ['Steroids', 'High sugar in the afternoon'],
        ['Pancreatic disease', 'Weight loss and fatty stools'],
      ],
      decisive: 'Metformin, a drug that protects heart and kidneys, atorvastatin and a good pressure',
      treat: [
        'Metformin 500 mg once daily with food, raised each week up to 1 g twice daily; at most 1 g with an eGFR of 30 to 44, none below 30.',
        'With heart failure or kidney disease add dapagliflozin 10 mg once daily, whatever the HbA1c.',
        'Treat the pressure, and give atorvastatin: they save more lives than the sugar does.',
        'When tablets are not enough, or with diseased vessels or much overweight, add a GLP-1 drug such as semaglutide before insulin.',
        'Insulin glargine, 10 units once daily, when that is not enough; at once with weight loss, ketones or an HbA1c above 10%.',
      ],
      urgent:
        'Vomiting, deep breathing or drowsiness with high sugar: think of ketoacidosis, also with normal sugar under dapagliflozin.',
      follow:
        'HbA1c every three months until it is steady, then twice a year. Women who plan a pregnancy come before it: dapagliflozin, GLP-1 drugs, atorvastatin and ACE inhibitors are stopped.',
      trap: `Pause dapagliflozin ${dapagliflozinPause}.`,
      plain: [
        'Your body handles sugar poorly.',
        'Weight, walking and tablets protect your eyes, heart and kidneys.',
        'you vomit, are very thirsty or breathe deeply, also with a normal sugar',
      ],
    },
    {
      name: 'Hypothyroidism',
      fa: 'کم‌کاری تیروئید',
      group: 'Thyroid',
      what: 'The thyroid makes too little hormone, and everything slows down.',
      who: 'Women above all, by an immune reaction; others after radioiodine, surgery, amiodarone or lithium.',
      story: 'A 45-year-old librarian is cold in July and has gained 6 kg. Her voice has become deeper.',
      signs: ['Tiredness, cold, constipation', 'Dry skin and a slow pulse', 'Heavy periods, low mood'],
      tests: [
        ['TSH', 'High with a low free T4 proves it'],
        ['Thyroid antibodies', 'Tell the cause and change nothing in the treatment'],
        ['Cholesterol', 'Often high until the hormone is back'],
      ],
      others: [
        ['Depression', 'Normal TSH'],
        ['Anaemia', 'Blood count'],
        ['Pituitary disease', 'Low T4 with a TSH that is not high'],
      ],
      decisive: 'Levothyroxine by TSH',
      treat: [
        'Levothyroxine 1.6 micrograms/kg once daily on an empty stomach; 25 to 50 micrograms at first above 60 years or with heart disease.',
        'Change the dose every six weeks by the TSH.',
        'In pregnancy raise the dose by 25 to 30% as soon as the test is positive.',
      ],
      urgent: 'Cold, confused and slow: myxoedema needs hydrocortisone first, then hormone, in intensive care.',
      follow: 'TSH after six weeks, then once a year.',
      trap: 'Iron and calcium bind the tablet: leave four hours between them. Omeprazole weakens it at any distance; measure the TSH again.',
      plain: [
        'Your thyroid works too slowly.',
        'One small tablet a day, an hour before breakfast, replaces what is missing.',
        'your heart races or your chest hurts',
      ],
    },
    {
      name: 'Overactive thyroid',
      fa: 'پرکاری تیروئید',
      group: 'Thyroid',
      what: 'Too much thyroid hormone drives heart, bowels and mind. Antibodies cause it in most younger patients, which is called Graves disease; nodules do in older ones.',
      who: 'Women five times as often as men. Smoking, the months after a birth, iodine and amiodarone bring it on.',
      story: 'A 33-year-old pastry cook has lost 6 kg while eating for two. Her hands shake too much to write on cakes.',
      signs: [
        'Weight loss with a good appetite, heat, loose stools',
        'Tremor and a fast pulse, also asleep',
        'Staring or bulging eyes point to Graves disease',
        'Above 60 years often only atrial fibrillation',
      ],
      tests: [
        ['TSH', 'Below 0.1 mU/L, with a high free T4 or T3'],
        ['Antibodies against the TSH receptor', 'Prove Graves disease'],
        ['Scan', 'When the antibodies are missing: one hot node, several, or an empty gland'],
        ['Pregnancy test', 'Before tablets or radioiodine'],
      ],
      others: [
        ['Thyroiditis', 'Painful gland or a recent birth; empty on the scan, passes by itself'],
        ['Panic', 'Cold hands, normal TSH'],
        ['Too much levothyroxine', 'Look into the bag of medicines'],
      ],
      decisive: 'Methimazole, with a beta-blocker at first; then radioiodine or surgery for some',
      treat: [
        'Methimazole 10 to 30 mg once daily, lower when the free T4 is normal, for 12 to 18 months. In the first trimester of pregnancy propylthiouracil instead.',
        'A beta-blocker such as metoprolol until the hormone has fallen; not with asthma.',
        'Radioiodine or surgery for nodules, for relapses, and for those who prefer it. No radioiodine in pregnancy, while breastfeeding or with active eye disease.',
      ],
      urgent:
        'Fever, confusion and a racing heart are a thyroid storm: intensive care, beta-blocker, antithyroid drug, then iodine, and hydrocortisone.',
      follow: 'Free T4 every four to six weeks at first. Half of the patients relapse after the tablets.',
      trap: 'Fever or a sore throat under methimazole is a loss of white cells until the count is back: no further tablet before it.',
      plain: [
        'Your thyroid works too fast and drives your whole body.',
        'The tablets need three to six weeks. Stop smoking: it harms your eyes in this illness.',
        'you have a fever or a sore throat while you take the tablets',
      ],
    },
    {
      name: 'Diabetic ketoacidosis',
      fa: 'کتواسیدوز دیابتی',
      group: 'Diabetes',
      what: 'Without insulin the body burns fat, and the blood turns acid. Water, potassium and time run out.',
      who: 'People with type 1 diabetes, in one of four at the first diagnosis. Infection and missed insulin start it; so does dapagliflozin, with nearly normal sugar.',
      story:
        'A 19-year-old conscript has been thirsty for two weeks. Since yesterday he vomits, and he breathes as if he had run.',
      signs: [
        'Thirst, much urine, weight loss',
        'Vomiting and belly pain',
        'Deep, fast breathing with a smell of acetone',
        'Drowsiness',
      ],
      tests: [
        ['Ketones in the blood', '3 mmol/L or more'],
        ['Venous blood gas', 'pH below 7.3, or bicarbonate below 18 mmol/L'],
        ['Potassium', 'Often normal at first, and far too low in the body'],
        ['Search for the cause', 'Chest, urine, ECG'],
      ],
      others: [
        ['Hyperosmolar state', 'Older, sugar above 33 mmol/L (600 mg/dL), little acid'],
        ['Alcoholic ketoacidosis', 'Vomiting after drinking, low or normal sugar'],
        ['Acute abdomen', 'Pain that stays when the acid has gone'],
      ],
      decisive: 'Saline, potassium and insulin, until the acid has gone',
      treat: [
        'Saline 1 litre in the first hour, then 250 to 500 mL an hour by need. Children follow a protocol of their own: fast fluid can swell the brain.',
        `Potassium before insulin when it is below ${potassiumBeforeInsulin}; then 20 to 40 mmol in each litre while it stays below 5 mmol/L and urine flows, under an ECG monitor above 10 mmol an hour.`,
        'Insulin 0.1 units/kg an hour by vein. Add glucose when the sugar falls below 14 mmol/L (250 mg/dL), and go on with insulin.',
        'Give insulin glargine early. End the infusion only when the acid has gone, the patient eats, and insulin was injected under the skin one to two hours before.',
      ],
      urgent: 'Always. Drowsy, pregnant or young patients and those with a pH below 7.0 go to intensive care.',
      follow: 'Ask what went wrong with the insulin, without blame. Nobody leaves without a plan for days of illness.',
      trap: 'A normal sugar is no reason to stop insulin while the blood is still acid. Treat the ketones, not the sugar.',
      plain: [
        'Your body had too little insulin and became acid.',
        'Never stop the long-acting insulin, also when you cannot eat.',
        'you vomit and your sugar or your ketones are high',
      ],
    },
    {
      name: 'Adrenal insufficiency',
      fa: 'نارسایی آدرنال',
      group: 'Adrenal glands',
      what: 'The body cannot make the hormone that it needs to stand stress. The cause lies in the adrenal glands, in the pituitary, or in steroid tablets that were stopped.',
      who: 'Anyone after months of prednisolone. Rarely people with antibodies against the glands, which is Addison disease, or with tuberculosis.',
      story:
        'A 41-year-old nurse is tired to the bone and craves salt. Her colleagues ask where she was on holiday: she was not.',
      signs: [
        'Tiredness, weight loss, nausea',
        'Dizziness on standing',
        'Brown gums and skin folds, when the glands themselves are ill',
        'Low sodium, high potassium',
      ],
      tests: [
        ['Cortisol at eight in the morning', 'Below 100 nmol/L (3.6 µg/dL) proves it, above 400 nmol/L (15 µg/dL) excludes it'],
        ['Stimulation test', 'Decides between the two'],
        ['ACTH', 'High when the glands are at fault, low or normal when the pituitary is'],
      ],
      others: [
        ['Depression', 'No weight loss with salt hunger'],
        ['Anorexia', 'Cortisol is high'],
        ['Chronic kidney disease', 'High creatinine explains the potassium'],
      ],
      decisive: 'Hydrocortisone for life, and more of it in illness',
      treat: [
        'Hydrocortisone 15 to 25 mg a day in two or three parts, most of it on waking.',
        'Fludrocortisone 0.05 to 0.2 mg once daily, when the glands themselves are ill.',
        'Double or triple the dose with fever; inject 100 mg when it cannot be kept down, and before operations.',
      ],
      urgent:
        'Vomiting, low pressure or confusion: hydrocortisone 100 mg intravenously or into the muscle, and a litre of saline, before any result.',
      follow: 'Once a year: pressure lying and standing, sodium, potassium, and the date on the emergency syringe.',
      trap: 'Levothyroxine given first can set off a crisis.',
      plain: [
        'Your body no longer makes enough of its stress hormone.',
        'Take the tablets every day and more when you are ill. Carry your card and the syringe.',
        'you vomit your tablets, or feel faint',
      ],
    },
  ],
};
