/*
 * Lays out a decision tree for adults with pneumonia, from the questions before the antibiotic to
 * treatment at home, on the ward, in severe illness or in pregnancy, or to a call to a specialist.
 * The choices are not made in TypeScript: answers become $(...) variables, `set` formulas combine
 * them, and the `when` conditions of questions and ways read the results. Doses are looked up with
 * doseOf while the steps are built and go into labels and formulas as plain text. A variable must
 * be filled before anything reads it, so the order of steps and of form entries matters.
 */
import { boxesOf, doseOf } from './library-facts.ts';
import type { Option, Pathway } from './pathway.ts';

/**
 * Pairs of a variable name and a label. The score step shows them as boxes and also joins their
 * names into the sum $(curb), so one ticked box is one point and a changed list needs no second
 * edit there. The wording "$(curb) of 5 points" still counts on five entries.
 */
const criteria = boxesOf('CURB-65');

/**
 * A function and not a constant, so that the dose is looked up when the steps are built and not
 * when the module loads. The result ends up between single quotes in `set` formulas, so a dose
 * text with an apostrophe would end the literal early.
 */
const ceftriaxone = () => `Ceftriaxone ${doseOf('Ceftriaxone', 'Pneumonia')}`;
const azithromycin = () => `azithromycin ${doseOf('Azithromycin', 'Pneumonia')}`;
/**
 * In lower case because it follows "with" in a sentence. Where the name opens a label, tablets()
 * writes it out again with a capital.
 */
const doxycycline = () => `doxycycline ${doseOf('Doxycycline', 'Community-acquired pneumonia')}`;
const moxifloxacin = 'Moxifloxacin 400 mg once daily';
/**
 * Has no full stop, because the formulas go on with ", because of the allergy" or " with
 * aztreonam", and the steps that show $(onWard) and $(whenSevere) add the punctuation.
 */
const byVein = `${moxifloxacin} intravenously (levofloxacin when the liver fails)`;

/**
 * Makes one option of a tablet question. `plan` has to be a complete sentence, since another
 * follows it in the same paragraph: "At least 5 days." becomes "At least 5 days. See the patient,
 * or call, after two days."
 */
const tablet = (value: string, label: string, plan: string): Option => ({
  value,
  label,
  isMedicine: true,
  plan: `<p>${plan} See the patient, or call, after two days.</p>`,
});
/**
 * The keys matter outside this function: steps() takes four of them by name and offers whatever
 * remains to patients with both another illness and an allergy. A tablet added here lands in that
 * question too, unless steps() also names it.
 */
const tablets = () => {
  const amoxicillin = `Amoxicillin ${doseOf('Amoxicillin', 'Community-acquired pneumonia')}`;
  // Shared by the two combinations below, so that both show the same dose of it.
  const shielded = `Amoxicillin-clavulanate ${doseOf('Amoxicillin-clavulanate', 'Pneumonia')}`;
  return {
    amoxicillin: tablet('amoxicillin', amoxicillin, 'At least 5 days.'),
    doxycycline: tablet(
      'doxycycline',
      `Doxycycline ${doseOf('Doxycycline', 'Community-acquired pneumonia')}`,
      'At least 5 days.',
    ),
    withMacrolide: tablet('with_macrolide', `${shielded} with ${azithromycin()}`, 'At least 5 days of amoxicillin-clavulanate.'),
    withDoxycycline: tablet('with_doxycycline', `${shielded} with ${doxycycline()}`, 'At least 5 days.'),
    moxifloxacin: tablet(
      'moxifloxacin',
      `${moxifloxacin}, not with a failing liver`,
      'At least 5 days. Look for tuberculosis: it may hide behind this medicine.',
    ),
    levofloxacin: tablet(
      'levofloxacin',
      'Levofloxacin 750 mg once daily, only from a creatinine clearance of 50 mL/min',
      'At least 5 days. Look for tuberculosis: it may hide behind this medicine.',
    ),
  };
};

/**
 * The `to` of a way has to be the `id` of one of the steps. A step without ways, such as 'ward' or
 * 'tablets', is where a path ends.
 */
export const pneumoniaAtHomeOrNot: Pathway = {
  contentId: '7003',
  title: 'Community-acquired pneumonia: home or hospital',
  fa: 'پنومونی اکتسابی از جامعه: خانه یا بیمارستان',
  changed: '2026-02-18',
  abbreviations: { 'CURB-65': 'confusion, urea, respiratory rate, blood pressure, age 65' },
  seeAlso: { topics: { '1001': 'Community-acquired pneumonia in adults: treatment', '9001': 'Amoxicillin: drug information' } },
  // In 'before', the order of the `set` entries carries the choice: the usual text comes first,
  // and a later entry replaces it when its condition holds. With a severe allergy alone, $(onWard)
  // is first ceftriaxone with azithromycin, then moxifloxacin; with the allergy entry moved to the
  // top, the unconditional one would put ceftriaxone back. The moxifloxacin texts do not look at
  // $(no_quinolone). They rely on the first way of 'score', which sends those patients to 'askNow'
  // before 'ward' or 'severe'.
  steps: () => {
    // The five questions of the step 'tablets' share out these options, and their conditions
    // exclude one another, so exactly one is asked. The one with the fluoroquinolones does not
    // test $(no_quinolone) itself: the two ways to 'askNow' have already taken out patients with
    // an allergy and another illness for whom that is above 0.
    const { amoxicillin, doxycycline: doxycyclineAlone, withMacrolide, withDoxycycline, ...fluoroquinolones } = tablets();
    // The ways of 'score' overlap, so their order is part of the rule. Take a severe allergy,
    // tendon damage, pus and 1 point: $(no_quinolone) and $(beyond_doxycycline) are both 1, so
    // 'askNow' comes before 'ward', which would fit too. Without the pus or another illness,
    // $(beyond_doxycycline) is 0 and the patient reaches 'tablets', where doxycycline is left. The
    // second way to 'askNow' stands after 'ward' because a patient with only a rash can still have
    // ceftriaxone there.
    return [
      {
        id: 'start',
        title: 'Community-acquired pneumonia',
        text: '<p>For adults with cough or breathlessness and a new shadow on the chest film. Not for patients with a weak defence, and not within two weeks of a hospital stay.</p>',
        ways: [{ to: 'before' }],
      },
      {
        id: 'before',
        title: 'Before the antibiotic',
        form: [
          {
            choose: 'allergy',
            ask: 'What has penicillin, or an antibiotic of its kind, done to the patient?',
            options: [
              { value: 'none', label: 'Nothing, or only an upset stomach' },
              { value: 'rash', label: 'A rash without blisters, and nothing else' },
              { value: 'severe', label: 'Anaphylaxis, swelling, wheeze or blisters; or nobody knows what it was' },
            ],
          },
          {
            tick: 'What else applies?',
            boxes: [
              ['pregnant', 'Pregnant'],
              ['long_qt', 'A long QT interval, or medicines that lengthen it, such as amiodarone, haloperidol or ondansetron'],
              ['myasthenia', 'Myasthenia gravis'],
              ['tendons', 'Tendon damage after an earlier quinolone, such as ciprofloxacin'],
              ['aorta', 'An aortic aneurysm, or an earlier dissection'],
              [
                'other_illness',
                'Disease of heart, lung, liver or kidney, diabetes, alcohol, cancer, no spleen, or an antibiotic in the last three months',
              ],
              ['none_of_these', 'None of these'],
            ],
          },
          { set: '$(no_macrolide) = $(long_qt) + $(myasthenia)' },
          { set: '$(no_quinolone) = $(no_macrolide) + $(tendons) + $(aorta)' },
          { set: `$(onWard) = '${ceftriaxone()} with ${azithromycin()}'` },
          { set: `$(onWard) = '${ceftriaxone()} with ${doxycycline()}'`, when: '$(no_macrolide) > 0' },
          { set: `$(onWard) = '${byVein}, because of the allergy'`, when: '$(allergy) == severe' },
          { set: `$(whenSevere) = '${ceftriaxone()} with ${azithromycin()}'` },
          {
            set: `$(whenSevere) = '${ceftriaxone()}, and a second antibiotic that the specialist for infections chooses, since no macrolide fits'`,
            when: '$(no_macrolide) > 0',
          },
          {
            set: `$(whenSevere) = '${byVein} with aztreonam, because of the allergy'`,
            when: '$(allergy) == severe',
          },
        ],
        ways: [{ to: 'pregnancy', when: '$(pregnant) == 1' }, { to: 'score' }],
      },
      {
        id: 'pregnancy',
        title: 'Pneumonia in pregnancy',
        text: '<p>Send her to hospital now: mother and child need more oxygen than the score asks for. Obstetrician and physician choose the antibiotic together, and the first dose does not wait for the ward.</p>',
        plan: '<p>Hospital now. Antibiotic to be chosen with the obstetrician.</p>',
      },
      {
        id: 'score',
        title: 'CURB-65',
        form: [
          { tick: 'What applies now?', boxes: [...criteria, ['none_of_the_points', 'None of these']] },
          { set: `$(curb) = ${criteria.map(([name]) => `$(${name})`).join(' + ')}` },
          { set: '$(ticked) = $(curb) + $(none_of_the_points)' },
          { info: '<p><b>$(curb) of 5 points.</b></p>', when: '$(ticked) > 0' },
          {
            tick: 'What else speaks against treatment at home?',
            boxes: [
              ['organs', 'Needs a vasopressor or a ventilator'],
              ['low_oxygen', 'Saturation below 92% on room air'],
              ['no_tablets', 'Vomits, or cannot swallow'],
              ['pus', 'An abscess, or fluid around the lung'],
              ['alone', 'Nobody at home who would notice a turn for the worse'],
              ['none_of_the_reasons', 'None of these'],
            ],
          },
          { set: '$(reasons) = $(low_oxygen) + $(no_tablets) + $(pus) + $(alone)' },
          { set: '$(beyond_doxycycline) = $(other_illness) + $(organs) + $(reasons)' },
          { set: '$(beyond_doxycycline) = 1', when: '$(curb) >= 2' },
        ],
        plan: '<p>CURB-65: $(curb) of 5 points.</p>',
        ways: [
          { to: 'askNow', when: '$(allergy) == severe and $(no_quinolone) > 0 and $(beyond_doxycycline) > 0' },
          { to: 'severe', when: '$(curb) >= 3 or $(organs) == 1' },
          { to: 'ward', when: '$(curb) == 2 or $(reasons) > 0' },
          { to: 'askNow', when: '$(allergy) != none and $(no_quinolone) > 0 and $(other_illness) == 1' },
          { to: 'tablets', when: '$(curb) <= 1' },
        ],
      },
      {
        id: 'askNow',
        title: 'None of the usual antibiotics fits',
        text: '<p>The allergy and what else applies leave no standard choice. Call the specialist for infections now, and say how ill the patient is. With two points or more, or low oxygen, the patient goes to hospital meanwhile.</p>',
        plan: '<p>Antibiotic to be chosen with the specialist for infections, within the hour.</p>',
      },
      {
        id: 'tablets',
        title: 'Treatment at home',
        text: '<p>Tell the patient what would be a reason to come back: more breathlessness, confusion, or fever after three days.</p>',
        form: [
          {
            choose: 'tablet',
            ask: 'Which antibiotic?',
            options: [amoxicillin, doxycyclineAlone],
            when: '$(other_illness) == 0 and $(allergy) == none',
          },
          {
            choose: 'tablet_with_allergy',
            ask: 'With the allergy:',
            options: [doxycyclineAlone],
            when: '$(other_illness) == 0 and $(allergy) != none',
          },
          {
            choose: 'tablets_with_illness',
            ask: 'With the other illness:',
            options: [withMacrolide, withDoxycycline],
            when: '$(other_illness) == 1 and $(allergy) == none and $(no_macrolide) == 0',
          },
          {
            choose: 'tablets_without_macrolide',
            ask: 'With the other illness, and since no macrolide fits:',
            options: [withDoxycycline],
            when: '$(other_illness) == 1 and $(allergy) == none and $(no_macrolide) > 0',
          },
          {
            choose: 'tablet_with_illness_and_allergy',
            ask: 'With the other illness and the allergy:',
            options: Object.values(fluoroquinolones),
            when: '$(other_illness) == 1 and $(allergy) != none',
          },
        ],
      },
      {
        id: 'ward',
        title: 'On the ward',
        text: '<p>$(onWard).</p><p>With 2 points a short stay is often enough. Give the first dose before the patient leaves the emergency room. Fluid around the lung is sampled the same day; pus needs a drain.</p>',
        plan: '<p>Ward. $(onWard); tablets as soon as the patient eats and the fever falls.</p>',
      },
      {
        id: 'severe',
        title: 'Severe pneumonia',
        text: '<p>$(whenSevere). The first dose within the hour, after blood cultures.</p><p>With 4 or 5 points consider intensive care. Call it when the patient needs a vasopressor or a ventilator, or has three of: 30 breaths a minute, PaO₂/FiO₂ of 250 or less, several lobes, confusion, high urea, low white cells, low platelets, a temperature below 36°C, a pressure that needs much fluid.</p>',
        plan: '<p>Severe pneumonia. $(whenSevere), first dose within the hour. Intensive care informed.</p>',
      },
    ];
  },
};
