/*
 * Leads from a patient with atrial fibrillation to an anticoagulant and its dose, or to the reason
 * for giving none now. Answers are kept under names, and later steps read them as $(name): the
 * first form settles bleeding, pregnancy, liver and other medicines, the score step takes the age,
 * and the kidney step works out clearance and doses from it. Steps without ways are the ends.
 * Doses and checks come from the library's drug pages where these have them, and the reduced doses
 * are written here. Renaming an answer means changing each condition, sum and text that reads it.
 */
import { anticoagulants } from '../medicine/interactions/substances.ts';
import { boxesOf, doseOf, drugNamed, numberOf } from './library-facts.ts';
import type { Option, Pathway } from './pathway.ts';

/**
 * The kidney step puts this text between single quotes in a set expression, so it must contain no
 * straight apostrophe. It is the starting dose, which a later line replaces if the patient needs
 * less. The name that it is stored under must be the drug's name in small letters, because direct
 * builds its label from that: “Apixaban $(apixaban)” shows whatever dose was set last.
 */
const usual = (drug: string) => doseOf(drug, 'Atrial fibrillation');

/** A direct anticoagulant in the dose that the pathway has worked out under its name. */
const direct = (drug: string): Option => ({
  value: drug.toLowerCase(),
  label: `${drug} $(${drug.toLowerCase()})`,
  isMedicine: true,
  plan: `<p>${drugNamed(drug).check}</p>`,
});

/**
 * Looked up once when the module loads, and used by the warfarin step alone. That step lists each
 * use with its dose and repeats the check in its plan, so an edit to the drug page changes this
 * pathway too. The texts go into the HTML as they are. The line added for antiphospholipid
 * syndrome says “as in mitral stenosis”, so one of the uses has to speak of mitral stenosis.
 */
const warfarin = drugNamed('Warfarin');

/** All but the points for sex, which decide nothing here. */
const riskBoxes = boxesOf('CHA2DS2-VASc');
/**
 * Writes a sum for the pathway to work out later and adds nothing itself: the names a and b give
 * “$(a) + $(b)”. Only the inner braces are filled in by the template; the outer $( ) stays as
 * text. The list must not be empty, since the score would then end in a plus sign with nothing
 * after it.
 */
const sumOf = (names: readonly string[]) => names.map((name) => `$(${name})`).join(' + ');
/**
 * Built from the same boxes that the score step shows, so a box cannot be shown without being
 * counted. The sum is used twice. In the score it is added to the age points, which start at 0 and
 * are overwritten in order: at 70 they become 1, at 78 first 1 and then 2. In $(ticked) it is
 * added to the box “None of these”, so the points appear only after something has been ticked. A
 * patient of 50 with none of the risks thus still sees the result, 0 points.
 */
const riskSum = sumOf(riskBoxes.map(([name]) => name));

/**
 * The keys of the notes are what the links in the texts name in tf-resource-id: “clearance” in the
 * kidney step and “bleeding” in the step for one point. A key and its link must change together.
 * The ids of the steps are bound in the same way to the “to” of each way. Ways can overlap, so
 * their order carries meaning: a patient who bleeds and also has antiphospholipid syndrome fits
 * both “bleeds” and “warfarin”, and the bleeding is listed first. The way to “valve” has no
 * condition and therefore stands last.
 */
export const strokeInAtrialFibrillation: Pathway = {
  contentId: '7001',
  title: 'Atrial fibrillation: preventing stroke',
  fa: 'فیبریلاسیون دهلیزی: پیشگیری از سکته',
  changed: '2026-05-12',
  abbreviations: { INR: 'international normalised ratio', TIA: 'transient ischaemic attack' },
  notes: {
    clearance: {
      title: 'Creatinine clearance',
      text: '<p>By Cockcroft and Gault, with the weight of today. The trials of all direct anticoagulants chose their doses by this formula, not by the eGFR that the laboratory prints.</p>',
    },
    bleeding: {
      title: 'Lowering the risk of bleeding',
      text: '<ul><li>Bring the systolic pressure below 130 mmHg.</li><li>Stop ibuprofen.</li><li>With an anticoagulant ask the cardiologist whether aspirin can stop. Without one, aspirin for an infarct, a stent or narrow arteries continues.</li><li>Speak about alcohol.</li><li>Explain every anaemia.</li></ul>',
    },
  },
  seeAlso: {
    topics: { '2002': 'Atrial fibrillation: diagnosis and treatment', '9015': 'Apixaban: drug information' },
    leaflets: { '20029': 'Atrial fibrillation: what patients ask' },
    pathways: { '7002': 'High potassium in adults' },
  },
  // A function, so the doses are looked up when the steps are asked for. In the kidney step each
  // flag is set to 0 before its condition, because “doubt” can lead back there with corrected
  // numbers. The constants 72 and 1.5 need creatinine in mg/dL. A woman of 80 with 60 kg and 1.2
  // mg/dL gets 60 * 60 * 0.85 / 86.4, about 35.42, cut to 35.4. Age and weight make two signs, so
  // apixaban falls to 2.5 mg, rivaroxaban to 15 mg and edoxaban to 30 mg. Cutting never rounds up:
  // 49.96 becomes 49.9 and stays below 50.
  steps: () => [
    {
      id: 'start',
      title: 'Atrial fibrillation: preventing stroke',
      text: '<p>For adults whose ECG has shown atrial fibrillation or flutter, with or without symptoms. It does not matter whether the rhythm has come back to normal by itself.</p>',
      ways: [{ to: 'before' }],
    },
    {
      id: 'before',
      title: 'Before any anticoagulant',
      form: [
        {
          tick: 'What applies to the patient?',
          boxes: [
            ['bleeding', 'Bleeds now, or has had a major bleed in the last weeks'],
            ['pregnant', 'Pregnant, trying for a child, or breastfeeding'],
            ['liver', 'Cirrhosis, or a liver disease with jaundice or a raised INR'],
            ['antibodies', 'Antiphospholipid syndrome'],
            ['none_of_these', 'None of these'],
          ],
        },
        {
          tick: 'Which of these does the patient take?',
          boxes: [
            ['inducer', 'Rifampicin, carbamazepine, phenytoin, phenobarbital or St John’s wort'],
            [
              'inhibitor',
              'Ketoconazole, itraconazole, voriconazole, posaconazole, ritonavir, ciclosporin, dronedarone, clarithromycin or erythromycin',
            ],
            ['painkiller', 'Aspirin, clopidogrel, ibuprofen or another medicine of their kind'],
            ['anticoagulant', `${anticoagulants.join(', ')} or another of their kind`],
            ['none_of_the_drugs', 'None of these'],
          ],
        },
      ],
      ways: [
        { to: 'bleeds', when: '$(bleeding) == 1' },
        { to: 'pregnancy', when: '$(pregnant) == 1' },
        { to: 'weakLiver', when: '$(liver) == 1' },
        { to: 'warfarin', when: '$(antibodies) == 1' },
        { to: 'valve' },
      ],
    },
    {
      id: 'bleeds',
      title: 'Stop the bleeding first',
      text: '<p>No anticoagulant now. Find the source, treat it, and decide with those who treated it when to begin.</p>',
      plan: '<p>No anticoagulant while the bleeding is not explained and treated. Decide again afterwards.</p>',
    },
    {
      id: 'pregnancy',
      title: 'Pregnancy and breastfeeding',
      text: '<p>Tablets against clots can harm the child. Speak with the obstetrician and the cardiologist today, before anything is begun or stopped.</p>',
      plan: '<p>Anticoagulant to be chosen with obstetrician and cardiologist today.</p>',
    },
    {
      id: 'weakLiver',
      title: 'A weak liver',
      text: '<p>The liver makes the clotting factors and breaks down the medicines against them. No dose here is made for that.</p>',
      plan: '<p>Anticoagulant to be chosen with the hepatologist.</p>',
    },
    {
      id: 'valve',
      title: 'Heart valves',
      ask: 'Is there a mechanical heart valve, or a moderate to severe mitral stenosis?',
      keeps: 'valve',
      ways: [
        { to: 'warfarin', label: 'Yes' },
        { to: 'score', label: 'No' },
        { to: 'echo', label: 'Not known' },
      ],
    },
    {
      id: 'echo',
      title: 'Listen, and look at the valves',
      text: '<p>An operation scar, a click or a murmur needs an echocardiogram before the anticoagulant is chosen. Without any of them go on, and have the echocardiogram done within weeks.</p>',
      ask: 'Is there a scar, a click or a murmur?',
      ways: [
        { to: 'waitForEcho', label: 'Yes' },
        { to: 'score', label: 'No' },
      ],
    },
    {
      id: 'waitForEcho',
      title: 'Echocardiogram first',
      text: '<p>Ask for it today, and for a cardiologist’s advice on what to give until then.</p>',
      plan: '<p>Echocardiogram today; the anticoagulant is chosen by its result.</p>',
    },
    {
      id: 'warfarin',
      title: 'Warfarin',
      text: `<ul>${warfarin.uses.map(([use, dose]) => `<li>${use}: ${dose}</li>`).join('')}<li>Antiphospholipid syndrome: as in mitral stenosis</li></ul><p>With a mechanical valve bridge with heparin until the INR has been in its range for two days. Direct anticoagulants protect less in these patients.</p><p>Many medicines change the INR. Measure it within days whenever one is begun or stopped.</p>`,
      plan: `<p>Warfarin, because of the heart valve or the antiphospholipid syndrome. ${warfarin.check} No direct anticoagulant.</p>`,
    },
    {
      id: 'score',
      title: 'Risk of stroke',
      form: [
        { number: 'age', ask: 'Age in years', from: 18, to: 110 },
        { tick: 'What applies to the patient?', boxes: [...riskBoxes, ['none_of_the_risks', 'None of these']] },
        { set: '$(agePoints) = 0' },
        { set: '$(agePoints) = 1', when: '$(age) >= 65' },
        { set: '$(agePoints) = 2', when: '$(age) >= 75' },
        { set: `$(score) = $(agePoints) + ${riskSum}` },
        { set: `$(ticked) = ${riskSum} + $(none_of_the_risks)` },
        {
          info: '<p><b>Points: $(score).</b> Without treatment about one patient in 200 has a stroke each year with no point, one in 100 with one, and more than one in 50 from two.</p>',
          when: '$(ticked) > 0',
        },
      ],
      plan: '<p>Risk of stroke at the age of $(age), points: $(score).</p>',
      ways: [
        { to: 'kidney', when: '$(score) >= 2' },
        { to: 'discuss', when: '$(score) == 1' },
        { to: 'watch', when: '$(score) == 0' },
      ],
    },
    {
      id: 'discuss',
      title: 'One point',
      keeps: 'wish',
      text: '<p>Most patients gain a little more than they lose. Decide together, and <a class="tf-info-popup" tf-resource-id="bleeding" href="#">lower the risk of bleeding</a> in any case.</p>',
      ask: 'What do you decide?',
      ways: [
        { to: 'kidney', label: 'Anticoagulate' },
        { to: 'watch', label: 'Wait' },
      ],
    },
    {
      id: 'watch',
      title: 'No anticoagulant',
      text: '<p>Neither an anticoagulant nor aspirin against this risk: aspirin bleeds nearly as much and protects far less. Aspirin that is taken for an infarct, a stent or narrow arteries goes on. Count again in a year and with every new illness.</p>',
      plan: '<p>No anticoagulant now. Count the points again in a year.</p>',
    },
    {
      id: 'kidney',
      title: 'Kidney function',
      text: '<p>The dose follows the <a class="tf-info-popup" tf-resource-id="clearance" href="#">creatinine clearance</a>.</p>',
      form: [
        numberOf('Creatinine clearance', 'weight'),
        numberOf('Creatinine clearance', 'creatinine'),
        {
          choose: 'factor',
          ask: 'Sex',
          options: [
            { value: '1', label: 'Man' },
            { value: '0.85', label: 'Woman' },
          ],
        },
        { set: '$(clearance) = (140 - $(age)) * $(weight) * $(factor) / (72 * $(creatinine))' },
        // One decimal, so that the number that is shown is the one that decides.
        { set: '$(clearance) = $(clearance) - $(clearance) % 0.1' },
        { set: '$(old) = 0' },
        { set: '$(old) = 1', when: '$(age) >= 80' },
        { set: '$(light) = 0' },
        { set: '$(light) = 1', when: '$(weight) <= 60' },
        { set: '$(high) = 0' },
        { set: '$(high) = 1', when: '$(creatinine) >= 1.5' },
        { set: '$(signs) = $(old) + $(light) + $(high)' },
        { set: `$(apixaban) = '${usual('Apixaban')}'` },
        { set: "$(apixaban) = '2.5 mg by mouth twice daily'", when: '$(signs) >= 2 or $(clearance) < 30' },
        { set: `$(rivaroxaban) = '${usual('Rivaroxaban')}'` },
        { set: "$(rivaroxaban) = '15 mg by mouth once daily with the largest meal'", when: '$(clearance) < 50' },
        { set: `$(edoxaban) = '${usual('Edoxaban')}'` },
        { set: "$(edoxaban) = '30 mg by mouth once daily'", when: '$(clearance) <= 50 or $(weight) <= 60' },
        { info: '<p>Creatinine clearance: <b>$(clearance) mL/min</b>.</p>' },
      ],
      plan: '<p>Creatinine clearance $(clearance) mL/min.</p>',
      ways: [
        { to: 'specialist', when: '$(clearance) < 15' },
        { to: 'pharmacist', when: '$(inducer) == 1 or $(inhibitor) == 1' },
        { to: 'doubt', when: '$(clearance) > 150' },
        { to: 'medicine', when: '$(clearance) >= 15' },
      ],
    },
    {
      id: 'specialist',
      title: 'Below 15 mL/min',
      text: '<p>No dose has been proven here. Ask the nephrologist; warfarin is used most.</p>',
      plan: '<p>Anticoagulant to be chosen with the nephrologist.</p>',
    },
    {
      id: 'pharmacist',
      title: 'The other medicines come first',
      text: '<p>One of them makes direct anticoagulants fail, or raises their level until the patient bleeds. Can it be replaced? If not, choose the anticoagulant with a pharmacist. They change the INR under warfarin as well.</p>',
      plan: '<p>Anticoagulant to be chosen with the pharmacist, because of the other medicines.</p>',
    },
    {
      id: 'doubt',
      title: 'An unusual clearance',
      text: '<p>$(clearance) mL/min is rare. A slipped decimal point looks like this, and so does an old patient with little muscle.</p>',
      ask: 'Are weight and creatinine right?',
      ways: [
        { to: 'kidney', label: 'No, enter them again' },
        { to: 'medicine', label: 'Yes, I have checked both' },
      ],
    },
    {
      id: 'medicine',
      title: 'The anticoagulant',
      form: [
        {
          info: '<p><b>Bleeding:</b> stop ibuprofen and its kind. Ask the cardiologist whether aspirin or clopidogrel can stop.</p>',
          when: '$(painkiller) == 1',
        },
        {
          info: '<p><b>Never two anticoagulants at once:</b> after warfarin begin when the INR is below 2, after a heparin infusion by a written plan, after any other when its next dose would be due.</p>',
          when: '$(anticoagulant) == 1',
        },
        {
          choose: 'medicine',
          ask: 'Which one? The doses fit this patient.',
          options: ['Apixaban', 'Rivaroxaban', 'Edoxaban'].map(direct),
          when: '$(clearance) <= 95',
        },
        {
          // Edoxaban leaves too fast through such kidneys.
          choose: 'medicine_for_fast_kidneys',
          ask: 'Which one? The doses fit this patient.',
          options: ['Apixaban', 'Rivaroxaban'].map(direct),
          when: '$(clearance) > 95',
        },
      ],
    },
  ],
};
