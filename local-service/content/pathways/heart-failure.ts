/*
 * Leads from the first questions to a dose of spironolactone or eplerenone, or to a step that ends
 * the pathway without one. Numbers and boxes entered in the second step decide which way is taken,
 * and later steps read the same variables back as $(name). The usual dose and the text on checks
 * come from the drug library, so they change here when they change there. Steps without ways are
 * the ends, and the step 'medicine' is the one end that offers a tablet.
 */
import { doseOf, drugNamed } from './library-facts.ts';
import type { Option, Pathway } from './pathway.ts';

/**
 * Read once, when the module loads. A name that the library does not know throws here, so a
 * renamed drug stops the import instead of leaving a gap in the page. The text stands in the plan
 * of both laboratory options, in front of the place where blood is taken.
 */
const { check } = drugNamed('Spironolactone');
/**
 * The use is matched by the beginning of its name, and the first hit wins: another use that also
 * begins with "Heart failure" and stands earlier in the drug's list would change this dose.
 */
const usual = doseOf('Spironolactone', 'Heart failure');

/**
 * $(dose) is filled from what the step 'medicine' remembers, so its "remember" fields must stay
 * above the question. isMedicine brings the choice into the summary and the disclaimer into the
 * form. Two questions fill 'blocker', and their conditions exclude each other: with
 * strong_inhibitor at 0 both medicines are offered, at 1 only this one.
 */
const spironolactone: Option = { value: '1', label: 'Spironolactone $(dose)', isMedicine: true };
/**
 * Offered only while strong_inhibitor is 0. An unticked box stands for 0, not for nothing, and
 * that lets the comparison hold.
 */
const eplerenone: Option = { value: '2', label: 'Eplerenone $(dose)', isMedicine: true };

/**
 * A test fails when somebody with a potassium above 5, an eGFR below 30, or addison, expecting or
 * savers ticked gets advice that names spironolactone or eplerenone. The plans of the steps that
 * end early must therefore keep to "aldosterone blocker". The keys of the notes are the targets of
 * the tf-resource-id links in the steps; rename both together.
 */
export const aldosteroneInHeartFailure: Pathway = {
  contentId: '7004',
  title: 'Heart failure: blocking aldosterone',
  fa: 'نارسایی قلب: مهار آلدوسترون',
  changed: '2026-06-02',
  abbreviations: { eGFR: 'estimated glomerular filtration rate', ECG: 'electrocardiogram' },
  notes: {
    disclaimer: { title: 'Disclaimer', text: '$(g_disclaimer)' },
    salt: {
      title: 'Potassium that nobody thinks of',
      text: '<ul><li>Salt substitutes are mostly potassium chloride.</li><li>Trimethoprim works like a potassium-sparing diuretic.</li><li>Ibuprofen and its kind raise potassium through the kidneys.</li></ul>',
    },
  },
  seeAlso: {
    topics: { '2001': 'Heart failure: diagnosis and treatment' },
    pathways: { '7002': 'High potassium in adults' },
  },
  // In 'before' the order of ways is a ranking: a pregnant patient with a potassium of 5.8 ends at
  // 'never', not at 'high'. Exactly 5 and an eGFR of exactly 30 still pass. With 4.8, 42, a weak
  // ejection fraction and no risk ticked, the walk goes through 'breasts' to 'medicine'. There the
  // second "remember" overwrites the usual dose, so the labels say every second day. Both answers
  // in 'breasts' lead to the same step; the question is asked for the fork, whose reasons cover
  // everybody: below 50, or from 50 on with Yes or No.
  steps: () => [
    {
      id: 'start',
      title: 'Is this patient one for an aldosterone blocker?',
      text: '<p>For adults with heart failure who are breathless or tired on exertion, beside an ACE inhibitor, a beta-blocker and dapagliflozin. <a class="tf-info-popup" tf-resource-id="disclaimer" href="#">Disclaimer</a></p>',
      ways: [{ to: 'before' }],
    },
    {
      id: 'before',
      title: 'Before the first tablet',
      form: [
        {
          choose: 'ejection',
          ask: 'Ejection fraction',
          asList: true,
          options: [
            { value: 'weak', label: '40% or less' },
            { value: 'between', label: '41 to 49%' },
            { value: 'strong', label: '50% or more' },
          ],
        },
        { number: 'potassium', ask: 'Potassium in mmol/L', from: 1.5, to: 12 },
        { number: 'filtration', ask: 'eGFR in mL/min', from: 3, to: 150 },
        {
          tick: 'What applies to the patient?',
          boxes: [
            ['addison', 'Addison disease'],
            ['expecting', 'Pregnant, trying for a child, or breastfeeding'],
            [
              'savers',
              'Takes amiloride, triamterene, potassium tablets or a <a class="tf-content-reference" tf-resource-id="salt" href="#">salt substitute</a>',
            ],
            ['strong_inhibitor', 'Takes ketoconazole, itraconazole, clarithromycin or ritonavir'],
            ['none_of_these', 'None of these'],
          ],
        },
      ],
      plan: '<p>Potassium $(potassium) mmol/L, eGFR $(filtration) mL/min.</p>',
      ways: [
        { to: 'never', when: '$(addison) == 1 or $(expecting) == 1' },
        { to: 'high', when: '$(potassium) > 5' },
        { to: 'kidneys', when: '$(filtration) < 30' },
        { to: 'savers', when: '$(savers) == 1' },
        { to: 'strong', when: '$(ejection) == strong' },
        { to: 'breasts' },
      ],
    },
    {
      id: 'never',
      title: 'No aldosterone blocker',
      text: '<p>In Addison disease it can kill; in pregnancy it can harm the child. Speak with the cardiologist about the other medicines, too: ACE inhibitors are not for pregnancy either.</p>',
      plan: '<p>No aldosterone blocker. The other heart medicines reviewed with the cardiologist.</p>',
    },
    {
      id: 'high',
      title: 'Potassium is too high to begin',
      text: '<p>Above 5.0 mmol/L no aldosterone blocker is begun. Find the reason, and measure again.</p>',
      plan: '<p>No aldosterone blocker while potassium is above 5.0 mmol/L.</p>',
    },
    {
      id: 'kidneys',
      title: 'The kidneys are too weak',
      text: '<p>Below 30 mL/min potassium rises fast. Decide with the cardiologist and the nephrologist.</p>',
      plan: '<p>No aldosterone blocker below an eGFR of 30 mL/min, unless cardiologist and nephrologist advise it.</p>',
    },
    {
      id: 'savers',
      title: 'Stop the other potassium first',
      text: '<p>Two medicines that keep potassium in are one too many. Stop the other one, and measure potassium after a week before you begin.</p>',
      plan: '<p>Other sources of potassium stopped. Potassium again after a week, then decide.</p>',
    },
    {
      id: 'strong',
      title: 'The ejection fraction is normal',
      text: '<p>The gain is smaller here, and differs from medicine to medicine. Let the cardiologist decide.</p>',
      plan: '<p>Aldosterone blocker with a normal ejection fraction: to be decided by the cardiologist.</p>',
    },
    {
      id: 'breasts',
      title: 'Earlier treatment',
      ask: 'Has spironolactone ever made the breasts grow or hurt?',
      keeps: 'breasts',
      ways: [
        { to: 'medicine', label: 'Yes' },
        { to: 'medicine', label: 'No' },
      ],
    },
    {
      id: 'medicine',
      title: 'The aldosterone blocker',
      form: [
        { remember: 'dose', as: `<p><b>${usual}</b></p>` },
        { remember: 'dose', as: '<p><b>25 mg by mouth every second day</b></p>', when: '$(filtration) < 50' },
        {
          fork: [
            { when: '$(filtration) < 50', info: '<p>With these kidneys begin with <b>every second day</b>.</p>' },
            { when: '$(breasts) == Yes', info: '<p>Eplerenone spares the breasts.</p>' },
            {
              when: '$(filtration) >= 50 and $(breasts) == No',
              info: '<p>Both protect the heart; spironolactone costs less.</p>',
            },
          ],
        },
        { choose: 'blocker', ask: 'Which one?', options: [spironolactone, eplerenone], when: '$(strong_inhibitor) == 0' },
        {
          info: '<p>No eplerenone: the other medicine raises its level many times.</p>',
          when: '$(strong_inhibitor) == 1',
        },
        { choose: 'blocker', ask: 'Which one?', options: [spironolactone], when: '$(strong_inhibitor) == 1' },
        {
          choose: 'laboratory',
          ask: 'Where will the blood be taken?',
          options: [
            { value: '1', label: 'Here', plan: `<p>${check} Blood is taken here.</p>` },
            { value: '2', label: 'Near the patient’s home', plan: `<p>${check} Blood is taken near the patient’s home.</p>` },
          ],
        },
        { write: 'called', ask: 'Who is called when potassium is too high?' },
      ],
      closing: '<p>Above 5.5 mmol/L halve the dose, above 6.0 mmol/L stop it. To be called: $(called).</p>',
      plan: '<p>Potassium above 5.5 mmol/L: halve the dose; above 6.0 mmol/L: stop it, and call $(called).</p>',
    },
  ],
};
