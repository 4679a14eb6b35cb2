/*
 * Keeps three fields of medicine as plain data, for the gut and liver, for children and for the
 * mind. Each is one object, built once when the module loads; no function runs here, and the three
 * share no state. Every condition follows the same path: what it is and who gets it, a short case,
 * signs, tests, look-alikes, treatment, the urgent turn, follow-up, the usual mistake, and words
 * for the patient. The import brings in a type only, so it is gone at run time, while the compiler
 * still checks each entry against it.
 */
import type { Field } from '../condition.ts';

/**
 * In tests and others each pair puts the name first and what it tells second; only the position
 * marks the halves, so keep that order. The third string of plain is a clause in small letters
 * without a full stop, naming when help is needed, unlike the two full sentences before it.
 * Omeprazole spoiling the Helicobacter test is told in both tests and trap, so change them
 * together. "From 250 neutrophils" includes the limit: 240 is below it, 250 already counts as
 * infected. Lactulose has no amount, because the two to three soft stools a day set the dose.
 */
export const gastroenterology: Field = {
  id: 'gastroenterology', name: 'Gastroenterology', fa: 'گوارش و کبد',
  conditions: [
    {
      name: 'Peptic ulcer', fa: 'زخم گوارشی', group: 'Stomach',
      what: 'A wound in the stomach or duodenum, made by Helicobacter pylori or by painkillers.',
      who: 'People with the bacterium, and users of aspirin or ibuprofen, above all those over 65.',
      story: 'A 48-year-old mason wakes at two with a gnawing pain. Milk helps for an hour.',
      signs: ['Pain in the upper belly, better or worse after meals', 'Black stools', 'Tiredness from slow bleeding'],
      tests: [['Endoscopy', 'Shows it and stops bleeding'], ['Test for Helicobacter', 'In breath, stool or biopsy; omeprazole makes it falsely negative'], ['Haemoglobin', 'Normal in the first hours of a bleed']],
      others: [['Gallstones', 'Colic after fat'], ['Stomach cancer', 'Weight loss'], ['Heart attack', 'ECG in everyone above 40']],
      treat: ['Omeprazole 20 mg once daily for 4 to 8 weeks.', 'Against Helicobacter: four drugs for 14 days, by local resistance; test again after four weeks.', 'Stop ibuprofen. If aspirin is needed for the heart, go on with omeprazole beside it.'],
      urgent: 'Vomiting blood or black stools with a fast pulse: fluid, blood, endoscopy within 24 hours.',
      follow: 'A stomach ulcer is looked at again after eight weeks, since it may be cancer.',
      trap: 'Omeprazole hides an infection from the test: stop it two weeks before.',
      plain: ['You have a small wound in your stomach.', 'Tablets heal it, and antibiotics keep it from coming back.', 'your stool is black as tar or you vomit blood'],
    },
    {
      name: 'Cirrhosis', fa: 'سیروز کبد', group: 'Liver',
      what: 'Scars have taken the place of liver cells. Blood finds other ways, and those ways bleed.',
      who: 'Alcohol, hepatitis B and C, and a fatty liver.',
      story: 'A 57-year-old farmer’s trousers no longer close, though his arms are thin.',
      signs: ['Spider naevi, red palms', 'A belly full of fluid', 'Confusion, and hands that flap'],
      tests: [['Platelets, albumin, INR', 'Tell how much liver is left'], ['Ultrasound', 'Fluid, and every six months for cancer'], ['Ascites cell count', 'From 250 neutrophils per µL it is infected']],
      others: [['Heart failure', 'Raised neck veins'], ['Cancer of the belly', 'Cells in the fluid']],
      treat: ['Treat the cause, and no alcohol at all.', 'Spironolactone 100 mg once daily with furosemide 40 mg for ascites, and less salt.', 'A beta-blocker against bleeding from varices.', 'Lactulose until there are two to three soft stools a day, against confusion.'],
      urgent: 'Vomiting blood: antibiotic, vasoconstrictor and endoscopy within 12 hours.',
      follow: 'Ultrasound every six months; speak early about transplantation.',
      trap: 'Ibuprofen can take the last bit of kidney function.',
      plain: ['Your liver is scarred.', 'Without alcohol it can recover a little.', 'you vomit blood or become confused'],
    },
  ],
};

/**
 * Doses here go by weight. For a child of 12 kg the oral solution comes to 600 to 1200 mL over
 * four hours, the saline to 120 to 240 mL, and rectal diazepam to 6 mg. The diazepam limit takes
 * over above 20 kg: 25 kg would give 12.5 mg, so 10 mg is given. Never quote the dose per kilogram
 * without its limit. Five minutes is the moment to act and stands in treat, urgent and plain,
 * which must agree; the 15 minutes in signs is another limit, which helps to define a simple
 * seizure.
 */
export const paediatrics: Field = {
  id: 'paediatrics', name: 'Paediatrics', fa: 'اطفال',
  conditions: [
    {
      name: 'Gastroenteritis in children', fa: 'گاستروآنتریت در کودکان', group: 'Common illnesses',
      what: 'A virus empties the gut for some days. Not the germ but the lost water is dangerous.',
      who: 'Children under five, in winter mostly by rotavirus and norovirus.',
      story: 'An 18-month-old boy has had eight watery stools since yesterday. He cries with tears.',
      signs: ['Loose stools, vomiting, little fever', 'Loss of weight is the best measure of dryness', 'Slow capillary refill, deep breathing and sleepiness mean severe dryness'],
      tests: [['None', 'In most children'], ['Sodium and glucose', 'In severe dryness'], ['Stool culture', 'With blood in the stool']],
      others: [['Urinary infection', 'Fever without many stools'], ['Intussusception', 'Cries in waves, red jelly'], ['Appendicitis', 'Pain before vomiting']],
      treat: ['Oral rehydration solution: 50 to 100 mL/kg over four hours, in small sips.', 'Go on with breast milk and with normal food.', 'Ondansetron once, when vomiting stands in the way.', 'Zinc for 10 to 14 days where it is scarce.'],
      urgent: 'A sleepy child with cold hands needs 10 to 20 mL/kg of saline into a vein or bone now.',
      follow: 'Tell the parents what dryness looks like, and when to come back.',
      trap: 'Juice and cola hold too much sugar and make it worse.',
      plain: ['A virus makes your child lose water.', 'Give the solution by the spoon, every few minutes.', 'your child is sleepy or has had no wet nappy for eight hours'],
    },
    {
      name: 'Febrile seizure', fa: 'تشنج ناشی از تب', group: 'Common illnesses',
      what: 'A seizure with fever in a healthy child between six months and five years.',
      who: 'One child in thirty, often like a parent before.',
      story: 'A two-year-old girl stiffens and shakes for two minutes. When the ambulance comes she asks for her bear.',
      signs: ['Whole body, less than 15 minutes, once in a day', 'Awake and normal within the hour', 'An infection that explains the fever'],
      tests: [['Glucose', 'While it lasts'], ['Lumbar puncture', 'With signs of meningitis'], ['EEG and scans', 'Not after a simple seizure']],
      others: [['Meningitis', 'Stiff neck, rash, no recovery'], ['Epilepsy', 'Seizures without fever'], ['Shivering', 'The child answers']],
      treat: ['Turn the child on the side and look at the clock.', 'After five minutes give a benzodiazepine: diazepam 0.5 mg/kg rectally, at most 10 mg.', 'Paracetamol is for comfort; it does not prevent the next seizure.'],
      urgent: 'Longer than five minutes, or a child who does not wake up.',
      follow: 'Explain: it looks terrible and harms nothing. One in three will have another.',
      trap: 'A first seizure in a child under one year that looks ill is meningitis until excluded.',
      plain: ['Fever has excited your child’s brain for a moment.', 'Turn the child on the side, put nothing into the mouth.', 'a seizure lasts longer than five minutes. Call the ambulance'],
    },
  ],
};

/**
 * One condition still sits in a list, as in the other fields. Its parts lean on each other: the
 * question about weeks with too much energy, under others, has to come before sertraline, because
 * trap warns of mania when an antidepressant is given alone. The times count from different
 * points. Two weeks of low mood make the diagnosis, the tablet needs two to four weeks to work,
 * and the first visit comes after one to two, so no effect by then does not yet mean failure. Six
 * months run from recovery: well in month three means tablets until month nine.
 */
export const psychiatry: Field = {
  id: 'psychiatry', name: 'Psychiatry', fa: 'روان‌پزشکی',
  conditions: [
    {
      name: 'Depression', fa: 'افسردگی', group: 'Mood',
      what: 'Low mood or loss of joy on most days for two weeks or longer, with changes of sleep, appetite, energy and thought.',
      who: 'One in six people once in life; losses, pain and some illnesses bring it on.',
      story: 'A 38-year-old nurse has stopped singing in the car. She wakes at four and counts her mistakes.',
      signs: ['No joy, no drive', 'Early waking, weight loss, slowness', 'Thoughts of death: ask for them in plain words'],
      tests: [['PHQ-9', 'Measures how severe it is, and whether it gets better'], ['TSH and blood count', 'Exclude what looks alike'], ['Medicines', 'Look for steroids and interferon']],
      others: [['Bipolar disorder', 'Ask for weeks with too much energy'], ['Grief', 'Comes in waves'], ['Hypothyroidism', 'High TSH']],
      treat: ['Talking therapy or movement in mild illness.', 'Sertraline 50 mg once daily in moderate and severe illness; tell that it takes two to four weeks.', 'Go on for six months after recovery, and stop slowly.'],
      urgent: 'A plan to die, or voices: do not leave the patient alone.',
      follow: 'After one to two weeks, sooner in those under 25.',
      trap: 'An antidepressant alone can turn a bipolar depression into mania.',
      plain: ['Depression is an illness, not a weakness.', 'Therapy and tablets help most people.', 'you think of ending your life'],
    },
  ],
};
