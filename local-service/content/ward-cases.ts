/** What the long chapter tells about one condition. Ranges are those in which its cases present. */
export interface WardCondition {
  /**
   * Starts with a capital, as a heading would. Nothing checks that names are unique: the
   * conditions stand in an array, so a second entry of the same name would be a second condition
   * and would not replace the first.
   */
  name: string;
  /** Sexes in which it occurs, where it is not both. */
  only?: 'woman' | 'man';
  /**
   * Years, the youngest first. Over the whole list they run from 16 to 90, so the wording of an
   * entry has to suit an adult at either end of its range. Ectopic pregnancy shows how this works
   * with only: women, from 18 to 42.
   */
  ages: [number, number];
  /**
   * A phrase, not a sentence: it begins with a small letter and has no full stop, as in "vomiting,
   * thirst and belly pain for a day", so it can stand inside a longer sentence. A capital or a
   * full stop would break that pattern. Spans of time belong to the phrase and are the same for
   * each case of the condition.
   */
  complaint: string;
  /**
   * Whole sentences with their full stops, unlike the complaint. They say "the patient" and never
   * he or she, so one text fits both sexes. What they say about vital signs has to agree with the
   * ranges below: hyperkalaemia calls the pulse slow, and its range is 38 to 60.
   */
  examination: string;
  /**
   * Beats per minute, lower bound first. This is the one vital sign without a shared default, so
   * an entry that leaves it out does not compile. The list reaches from 38 in hyperkalaemia to 140
   * in anaphylaxis.
   */
  pulse: [number, number];
  /**
   * Upper blood pressure in mmHg, lower bound first; the lower pressure has no field. Read it
   * together with the texts: stroke has 150 to 195, which reaches past the 185 that its trap
   * names, so the warning matters for part of that range. Anaphylaxis, at 70 to 95, stays below
   * 100 throughout.
   */
  systolic: [number, number];
  /**
   * Degrees Celsius with one decimal, where the other ranges hold whole numbers. Code that draws a
   * value from it has to allow for tenths: between 36.4 and 37.2, steps of one whole degree would
   * reach only the lower bound.
   */
  temperature: [number, number];
  /**
   * Oxygen saturation in percent, so no upper bound may pass 100; the highest here is 99. Acute
   * asthma has 90 to 95, which lies on both sides of the 92 percent at which its test asks for a
   * blood gas.
   */
  saturation: [number, number];
  /**
   * Required even where no test should come first. The text then says so, as anaphylaxis does with
   * "None before treatment", and the field is not left empty. Where the order of tests matters, it
   * is told in words, since nothing else in the entry holds it.
   */
  test: string;
  /**
   * The order of the steps is part of the advice, as in saline first, then insulin. Doses by
   * weight stay as a rate, because the interface has no field for weight: 0.1 units/kg per hour
   * would be 7 units per hour at 70 kg. The checks in written.test.ts read two HTML chapters and
   * not these texts, so a changed dose has to be compared by hand.
   */
  treatment: string;
  /**
   * What the other texts could lead a reader to miss, so it may limit them. Meningitis says under
   * examination that the neck is stiff, and here that every third patient lacks this sign. Read
   * both before changing either.
   */
  trap: string;
}

/**
 * Values of a patient whose condition leaves these signs alone. With satisfies, the names and
 * types are checked while all three fields stay known as present; declared as
 * Partial<WardCondition> they would count as optional, and an entry that spreads them would still
 * lack required fields. Pulse is absent on purpose of the type check: each entry has to give its
 * own.
 */
const well = { systolic: [115, 145], temperature: [36.4, 37.2], saturation: [95, 99] } as const satisfies Partial<WardCondition>;

/**
 * Each entry spreads the defaults first, so that its own ranges win. Pulmonary embolism replaces
 * saturation with 86 to 93 and keeps systolic 115 to 145 and temperature 36.4 to 37.2; a spread at
 * the end would put 95 to 99 back. The spread copies references, so entries that keep a default
 * share one array, and changing a bound in place would change it for all of them. To alter one
 * condition, give it a new pair.
 */
export const wardConditions: readonly WardCondition[] = [
  {
    ...well, name: 'Pulmonary embolism', ages: [35, 80], pulse: [100, 125], saturation: [86, 93],
    complaint: 'sudden breathlessness and a sharp pain on breathing in, two days after a long journey',
    examination: 'The chest is clear. One calf is warmer than the other.',
    test: 'With a high clinical probability, CT angiography comes first and a D-dimer is a waste of time.',
    treatment: 'Start anticoagulation before the scan when it cannot be done within the hour; thrombolysis is for shock.',
    trap: 'A clear chest film in a breathless patient is a reason to look further, not to relax.',
  },
  {
    ...well, name: 'Ectopic pregnancy', only: 'woman', ages: [18, 42], pulse: [95, 130], systolic: [85, 120],
    complaint: 'pain low on the right side, a little bleeding, and a period that is two weeks late',
    examination: 'The abdomen is tender on one side. The patient would rather not sit up.',
    test: 'A pregnancy test in every woman of that age with abdominal pain, then ultrasound.',
    treatment: 'Two large cannulas, blood for cross-matching, and the gynaecologist now. An unstable patient goes to theatre, not to the scanner.',
    trap: 'Pain at the tip of the shoulder is blood under the diaphragm.',
  },
  {
    ...well, name: 'Diabetic ketoacidosis', ages: [16, 55], pulse: [105, 130], systolic: [95, 120],
    complaint: 'vomiting, thirst and belly pain for a day',
    examination: 'Breathing is deep and fast, and the breath smells of fruit.',
    test: 'Glucose, ketones, a venous gas and potassium, all within ten minutes.',
    treatment: 'Saline first, then insulin 0.1 units/kg per hour. Potassium below 3.3 mmol/L is corrected before any insulin.',
    trap: 'The glucose may be nearly normal in patients who take an SGLT2 inhibitor.',
  },
  {
    ...well, name: 'Acute coronary syndrome', ages: [45, 85], pulse: [60, 105], systolic: [100, 165],
    complaint: 'a weight on the chest since breakfast, with sweating',
    examination: 'Nothing else is found. That is usual.',
    test: 'An ECG within ten minutes, and again when the pain changes; troponin at once and after one to three hours.',
    treatment: 'Aspirin 300 mg to chew. ST elevation means the catheter laboratory without waiting for troponin.',
    trap: 'In old people and in diabetes the complaint may be breathlessness or confusion, and no pain at all.',
  },
  {
    ...well, name: 'Bacterial meningitis', ages: [18, 70], pulse: [100, 125], temperature: [38.6, 40.1],
    complaint: 'the worst headache ever, fever, and light that hurts',
    examination: 'The neck is stiff. The skin is searched for spots that do not fade under glass.',
    test: 'Blood cultures, then lumbar puncture; a CT first only with focal signs, fits, a failing immune system or a drowsy patient.',
    treatment: 'Ceftriaxone 2 g and dexamethasone 10 mg at once, before the scan and before the needle when either is delayed.',
    trap: 'A stiff neck is missing in every third patient.',
  },
  {
    ...well, name: 'Upper gastrointestinal bleeding', ages: [40, 85], pulse: [100, 130], systolic: [85, 115],
    complaint: 'black, sticky stools since yesterday and a faint this morning',
    examination: 'The patient is pale. The rectal examination confirms the story.',
    test: 'Blood count, urea, clotting and a cross-match. The first haemoglobin may still be normal.',
    treatment: 'Transfuse below 70 g/L, or below 80 g/L with heart disease. Endoscopy within 24 hours.',
    trap: 'With cirrhosis, an antibiotic and terlipressin are given before endoscopy, not after it.',
  },
  {
    ...well, name: 'Acute asthma', ages: [16, 60], pulse: [110, 130], saturation: [90, 95],
    complaint: 'wheezing that the blue inhaler no longer stops',
    examination: 'The patient speaks in words, not in sentences.',
    test: 'Peak flow, and a blood gas below 92 percent. A normal carbon dioxide is an alarm: the patient is tiring.',
    treatment: 'Salbutamol with ipratropium, prednisolone 40 to 50 mg within the hour, oxygen, and magnesium 2 g over 20 minutes when that is not enough.',
    trap: 'A silent chest is not a better chest.',
  },
  {
    ...well, name: 'Acute pancreatitis', ages: [30, 75], pulse: [95, 120], temperature: [37.2, 38.4],
    complaint: 'pain in the upper belly that bores into the back, and vomiting',
    examination: 'The patient sits bent forward. The upper abdomen is tender but soft.',
    test: 'Lipase at three times the upper limit is enough; CT on the first day adds nothing.',
    treatment: 'Balanced crystalloid in moderate amounts, pain relief with an opioid, and food as soon as it is wanted.',
    trap: 'Antibiotics do not prevent infected necrosis.',
  },
  {
    ...well, name: 'Cauda equina syndrome', ages: [28, 65], pulse: [70, 95],
    complaint: 'back pain with both legs tingling, and no urge to pass urine since last night',
    examination: 'Sensation is dull where one sits on a saddle. The bladder scan shows 700 mL.',
    test: 'MRI today, at whatever hour.',
    treatment: 'The spinal surgeon is called before the scan, so that the theatre is ready after it.',
    trap: 'Waiting for incontinence means waiting until it stays.',
  },
  {
    ...well, name: 'Ischaemic stroke', ages: [50, 90], pulse: [65, 100], systolic: [150, 195],
    complaint: 'a hanging face and an arm that fell from the table, seen by the family at lunch',
    examination: 'Speech is slurred. The time when the patient was last well is written on the first line.',
    test: 'Glucose, then CT with angiography.',
    treatment: 'Thrombolysis within 4.5 hours, thrombectomy for a large vessel up to 24 hours in chosen patients.',
    trap: 'Do not lower the pressure before thrombolysis is decided, unless it is above 185/110 mmHg.',
  },
  {
    ...well, name: 'Anaphylaxis', ages: [16, 70], pulse: [115, 140], systolic: [70, 95], saturation: [88, 95],
    complaint: 'itching, a tight throat and dizziness, ten minutes after the first tablet of an antibiotic',
    examination: 'There are wheals on the trunk, and a wheeze.',
    test: 'None before treatment. Tryptase within two hours helps the allergist later.',
    treatment: 'Adrenaline 0.5 mg into the outer thigh, again after five minutes when needed. Legs up, fluid, oxygen.',
    trap: 'Antihistamines and steroids are no treatment for the airway.',
  },
  {
    ...well, name: 'Urinary sepsis above a stone', ages: [30, 80], pulse: [105, 130], systolic: [85, 110], temperature: [38.5, 40.2],
    complaint: 'shivering and pain in the flank that comes in waves',
    examination: 'The flank is tender. The patient looks grey.',
    test: 'Urine and blood cultures, creatinine, and a CT without contrast the same hour.',
    treatment: 'An antibiotic within the hour, and a drain above the stone the same night. The stone itself can wait.',
    trap: 'Behind a complete obstruction the urine in the bladder may be clean.',
  },
  {
    ...well, name: 'Opioid poisoning', ages: [18, 85], pulse: [50, 75], saturation: [78, 90],
    complaint: 'sleepiness that the family cannot interrupt',
    examination: 'Pupils are small. The patient breathes six times a minute.',
    test: 'Watch the breathing rate, look for patches on the skin, and ask about kidney function.',
    treatment: 'Bag and mask first, then naloxone in steps of 100 to 200 micrograms, until the patient breathes, not until the patient is awake.',
    trap: 'Naloxone wears off before most opioids do.',
  },
  {
    ...well, name: 'Adrenal crisis', ages: [20, 75], pulse: [100, 125], systolic: [75, 95],
    complaint: 'weakness and vomiting since a stomach infection, in someone who has taken prednisolone for years',
    examination: 'Pressure falls further on sitting up.',
    test: 'Sodium, potassium, glucose and a cortisol sample, without waiting for any of them.',
    treatment: 'Hydrocortisone 100 mg intravenously, then 200 mg over 24 hours, with saline and glucose.',
    trap: 'The steroid card in the wallet is worth looking for.',
  },
  {
    ...well, name: 'Hyperkalaemia', ages: [55, 88], pulse: [38, 60],
    complaint: 'weak legs, a week after starting spironolactone beside an ACE inhibitor',
    examination: 'The pulse is slow. Reflexes are dull.',
    test: 'An ECG before the laboratory calls: tall T waves, then a wide complex.',
    treatment: 'Calcium gluconate 10%, 30 mL over ten minutes, then 10 units of insulin with 25 g of glucose, and salbutamol by nebuliser.',
    trap: 'Glucose falls up to six hours later.',
  },
  {
    ...well, name: 'Giant cell arteritis', ages: [60, 88], pulse: [70, 95], temperature: [36.8, 37.9],
    complaint: 'a new headache, a jaw that tires while chewing, and a shadow over one eye this morning',
    examination: 'The temple hurts under the comb.',
    test: 'C-reactive protein today, ultrasound or biopsy within two weeks.',
    treatment: 'Steroids now: methylprednisolone intravenously when sight is at risk, prednisolone 40 to 60 mg otherwise.',
    trap: 'Sight that is lost does not come back, and the other eye follows within days.',
  },
  {
    ...well, name: 'Alcohol withdrawal', ages: [30, 65], pulse: [105, 130], systolic: [145, 180], temperature: [37.1, 38.2],
    complaint: 'shaking and sweating on the second day after an operation',
    examination: 'The patient picks at the sheets and sees insects on them.',
    test: 'Glucose, magnesium and potassium; look for an infection as well.',
    treatment: 'A benzodiazepine by symptoms, and thiamine intravenously before any glucose.',
    trap: 'Confusion with unsteady gait is Wernicke disease until thiamine has been given for days.',
  },
  {
    ...well, name: 'Pneumothorax', ages: [18, 40], pulse: [85, 115], saturation: [91, 96],
    complaint: 'a sudden stab in the chest while reaching for a shelf',
    examination: 'Breath sounds are fainter on one side.',
    test: 'An upright chest film. In shock there is no time for one.',
    treatment: 'Well patients with little breathlessness can be watched at home; others need a needle or a drain.',
    trap: 'No flying until the lung has been seen to be up.',
  },
  {
    ...well, name: 'Hypercalcaemia of cancer', ages: [45, 80], pulse: [80, 105],
    complaint: 'thirst, constipation and muddled thinking for a week',
    examination: 'The tongue is dry. The spine hurts at one point.',
    test: 'Calcium corrected for albumin, parathyroid hormone, creatinine.',
    treatment: 'Saline for a day, then zoledronic acid 4 mg once the kidneys are filled.',
    trap: 'Furosemide is for overload only; it dries out those who need water.',
  },
  {
    ...well, name: 'Acute limb ischaemia', ages: [55, 88], pulse: [75, 130],
    complaint: 'a leg that turned cold, white and painful within an hour',
    examination: 'No pulse below the groin. The toes move, but feel little.',
    test: 'Ask the vascular surgeon, not the scanner, whether there is time for imaging.',
    treatment: 'Heparin 80 units/kg at once, pain relief, and blood flow restored within six hours.',
    trap: 'An irregular pulse tells where the clot came from.',
  },
];
