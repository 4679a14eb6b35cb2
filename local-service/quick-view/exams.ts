/*
 * Holds the short exams of six topics and hands them out by content id. The questions are written
 * as plain option lists in which a star marks a right answer; `ask` turns the list into lettered
 * options and a list of right letters once, when the module loads. `examOf` then only looks up the
 * finished questions and wraps them with title, count and pass mark. `brokenQuestions` stays
 * outside that lookup: it has one question without options and one with no right answer.
 */
import type { ZelvaneExamQuestion } from '../../src/app/quickview/exam/exam.ts';
import { potassiumBeforeInsulin } from '../content/medicine/shared-facts.ts';

/**
 * Only the id is sure to be there. The rest is optional so that incomplete questions can be
 * written too, such as the first of `brokenQuestions`, which has no options.
 */
type SentQuestion = Partial<ZelvaneExamQuestion> & { id: string };

/**
 * An option gets the letter at its place, so a question can have six options at most; a seventh
 * would get no id.
 */
const letters = 'ABCDEF';

/** Options in order; those with a star are right. */
function ask(
  id: string,
  stem: string,
  options: readonly string[],
  explanation: string,
  more: Partial<ZelvaneExamQuestion> = {},
): SentQuestion {
  // The star is read from the text as written and cut off for display. In 'admit' the first and
  // third options carry one, so A and C are right and neither text shows a star.
  const marked = options.map((text, place) => ({
    id: letters[place],
    text: text.replace(/^\*/, ''),
    isRight: text.startsWith('*'),
  }));
  // Letters follow the order of the options, so moving an option moves its letter here as well;
  // nothing else has to be changed by hand.
  const right = marked.filter(({ isRight }) => isRight).map((option) => option.id);
  // The type follows from the number of right letters: ['A', 'C'] gives 'multi', ['B'] gives
  // 'single', and so does an empty list. `more` is spread last so that its fields win over these.
  // `isRight` is left out of the options, which carry only letter and text.
  return {
    ...{ id, stem, explanation, correctOptionIds: right, type: right.length > 1 ? 'multi' : 'single' },
    options: marked.map(({ id: letter, text }) => ({ id: letter, text })),
    ...more,
  };
}

/**
 * True is A and False is B, whatever the answer: 'long' has the answer false and gets ['B']. The
 * type must be passed in `more`, because one right option would otherwise make it 'single'.
 */
const isTrue = (id: string, stem: string, answer: boolean, explanation: string) =>
  ask(id, stem, answer ? ['*True', 'False'] : ['True', '*False'], explanation, { type: 'true_false' });

/** Questions about six topics, by content id. */
const questions: Readonly<Record<string, readonly SentQuestion[]>> = {
  1001: [
    ask(
      'home',
      'A well 40-year-old without allergies has pneumonia and a CURB-65 of 0. What do you give at home?',
      ['Azithromycin alone', '*Amoxicillin 1 g three times daily', 'Ceftriaxone 1 g once daily', 'A fluoroquinolone'],
      'One oral antibiotic is enough for previously well adults, and amoxicillin is the first choice.',
      { sourceHint: 'Treatment at home', teachingPoint: 'A macrolide alone fails where pneumococci resist it.' },
    ),
    ask(
      'admit',
      'Which of these mean admission, whatever the score?',
      ['*Saturation of 90 percent on room air', 'Cough for two weeks', '*Vomiting of every tablet', 'Age of 50 years'],
      'Low oxygen and tablets that are not absorbed outweigh a low CURB-65.',
    ),
    isTrue(
      'long',
      'A cough that lasts two weeks after five days of treatment needs a second antibiotic.',
      false,
      'Cough and tiredness often outlast the infection by weeks.',
    ),
  ],
  1003: [
    ask(
      'first',
      'Potassium is 7.1 mmol/L and the QRS is wide. What comes first?',
      ['Salbutamol', 'Another sample', '*Calcium gluconate', 'A binder'],
      'Calcium protects the heart within minutes.',
      { teachingPoint: 'Calcium lowers no potassium: go on with insulin and glucose.' },
    ),
    ask(
      'move',
      'Which of these move potassium into the cells?',
      ['Calcium', '*Insulin with glucose', '*Salbutamol', 'Dialysis'],
      'Both act for some hours only.',
    ),
    isTrue(
      'sugar',
      'After insulin with glucose the sugar is watched for six hours.',
      true,
      'Insulin outlasts the glucose that was given with it.',
    ),
  ],
  1004: [
    ask(
      'every',
      'What does every child with croup get?',
      ['An antibiotic', '*Dexamethasone once', 'Adrenaline by nebuliser', 'A look into the throat'],
      'One dose by mouth shortens the illness, also when it is mild.',
    ),
    ask(
      'rest',
      'A child whistles at rest. What do you add?',
      ['*Adrenaline by nebuliser', 'Salbutamol', 'Nothing'],
      'It shrinks the swelling, but not for long: watch the child for two to three hours.',
    ),
    isTrue(
      'soft',
      'A whistle that grows softer always means that the child is better.',
      false,
      'It may mean that too little air moves.',
    ),
  ],
  1005: [
    ask(
      'dose',
      'Which dose of adrenaline does an adult with anaphylaxis get into the thigh?',
      ['0.05 mg', '*0.5 mg', '5 mg'],
      '0.5 mg into the muscle of the outer thigh, again after 5 minutes when it has not helped.',
    ),
    ask(
      'child',
      'A child weighs 20 kg. How much adrenaline?',
      ['0.02 mg', '*0.2 mg', '0.5 mg', '2 mg'],
      '0.01 mg/kg, at most 0.5 mg.',
    ),
    isTrue(
      'stand',
      'After the first injection the patient may walk to the ambulance.',
      false,
      'Standing up can empty the heart.',
    ),
  ],
  1006: [
    ask(
      'potassium',
      `A patient with ketoacidosis has a potassium below ${potassiumBeforeInsulin}. What comes before insulin?`,
      ['Bicarbonate', '*Potassium', 'Glucose', 'Nothing'],
      'Insulin lowers potassium further, and the heart may stop.',
    ),
    ask(
      'glucose',
      'The sugar has fallen below 14 mmol/L (250 mg/dL), the blood is still acid. What do you do?',
      ['Stop insulin', '*Add glucose and go on with insulin', 'Stop the saline'],
      'Insulin ends the ketones, not only the sugar.',
    ),
    isTrue(
      'urine',
      'Once insulin runs, every litre carries potassium, whether urine flows or not.',
      false,
      'It is added only while potassium stays below 5 mmol/L and urine flows: without urine it piles up.',
    ),
  ],
  9030: [
    ask(
      'stop',
      'At which eGFR is metformin stopped?',
      ['Below 60', 'Below 45', '*Below 30'],
      'From 30 to 44 at most 1 g a day, none below 30.',
    ),
    ask(
      'vitamin',
      'Which vitamin may be missing after years of metformin?',
      ['*B12', 'C', 'K'],
      'Measure it with anaemia or neuropathy.',
    ),
    isTrue(
      'ill',
      'Metformin is continued in severe infection.',
      false,
      'Failing kidneys and low pressure lead to lactic acidosis.',
    ),
  ],
};

export function examOf(contentId: string, title: string) {
  // Undefined for a topic without questions, and the `&&` below passes that on, so callers must
  // expect no exam. The numeric keys of the table are strings at run time, so '1001' finds 1001.
  const asked = questions[contentId];
  // The count is taken from the list, but the intro says "Three questions" as fixed text. It fits
  // because each topic above has three; a topic with another number needs another intro.
  return (
    asked && {
      title,
      intro: 'Three questions about what decides at the bedside.',
      questionCount: asked.length,
      passingScorePercent: 67,
      questions: asked,
    }
  );
}

/** Nobody can get these right. */
export const brokenQuestions: readonly SentQuestion[] = [
  { id: 'no options', stem: 'Which?', correctOptionIds: ['A'] },
  ask('no right one', 'Which?', ['This', 'That'], ''),
];
