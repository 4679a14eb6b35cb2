/*
 * Turns one condition's record into five manuscripts that arrange the same fields in different
 * ways. Small helpers build the pieces that several of them share: the two tables, the figure and
 * the references. The exported map at the end hands out the five builders by name. Marks such as
 * {table 1} count on the order of the blocks, so moving a table can make a sentence point at the
 * wrong one.
 */
import { conditionNamed, type NumberedCondition } from '../medicine/conditions.ts';
import { abbreviationsIn } from './abbreviations.ts';
import { inSentence } from './in-sentence.ts';
import type { Manuscript, Section, Table } from './manuscript.ts';

const testsTable = ({ tests }: NumberedCondition, table = 'What the tests say'): Table => ({
  table,
  head: ['Test', 'What it says'],
  rows: tests,
});
/** The name of another illness, as a link where the book has a chapter on it. */
const withLink = (name: string) => {
  // A name without a chapter stays plain text, so any look-alike can be listed.
  const other = conditionNamed(name);
  return other ? `{chapter ${other.number}|${name}}` : name;
};
const othersTable = ({ others }: NumberedCondition): Table => ({
  table: 'What else it may be',
  head: ['Instead', 'How to tell'],
  rows: others.map(([other, clue]) => [withLink(other), clue]),
});
/**
 * The id follows the condition's number: 2102 gives course-2102, so a new number asks for another
 * drawing.
 */
const courseFigure = ({ number, name }: NumberedCondition) => ({
  figure: `course-${number}`,
  caption: `${name}: from the first suspicion to the follow-up`,
});

/** Every chapter names its sources; these stand for the kind of work that a reader would look up. */
export const referencesOf = ({ name, field }: Pick<NumberedCondition, 'name' | 'field'>) => [
  `Guideline group. ${name}: diagnosis and treatment. Sample Journal of ${field.name} 2024; 31:12–40.`,
  `Systematic review of treatment in ${inSentence(name)}. Sample Reviews 2023; 9:201–219.`,
];

/** A chapter to study from: the illness from its cause to the follow-up. */
function textbook(condition: NumberedCondition): Manuscript {
  // Kept in a constant because abbreviationsIn reads the sections before the manuscript is put
  // together. The tests must stay the first table and the look-alikes the second, as the texts
  // number them. With an empty story, trim removes the space that would stand before “Look for:”.
  const sections: Section[] = [
    { title: 'Who gets it', blocks: [condition.who] },
    {
      title: 'Recognition',
      blocks: [`${condition.story} Look for:`.trim(), { list: condition.signs }],
    },
    {
      title: 'Investigations',
      blocks: [
        'Each test answers a question; {table 1} tells which. {figure 1} shows where they stand on the way.',
        testsTable(condition),
        courseFigure(condition),
      ],
    },
    {
      title: 'Differential diagnosis',
      blocks: ['Before the name is written down, go through {table 2}.', othersTable(condition)],
    },
    {
      title: 'Treatment',
      blocks: ['In this order {note 1}:', { list: condition.treat, inOrder: true }, { remember: condition.trap }],
    },
    { title: 'When it cannot wait', blocks: [condition.urgent] },
    { title: 'Follow-up', blocks: [`${condition.follow} {note 2}`] },
  ];
  // The abbreviations go last and so leave the numbers of the tables before them alone. Both
  // references stay, since the text has {note 1} and {note 2}; the other builders write no notes
  // and keep the first reference only.
  return {
    title: condition.name,
    lead: condition.what,
    sections: [...sections, ...abbreviationsIn(sections)],
    references: referencesOf(condition),
    films: condition.film && [condition.film],
  };
}

/** A page for the pocket: what to do first stands first. */
function bedside(condition: NumberedCondition): Manuscript {
  // Look-alikes become lines of a list here, not a table, and inSentence lowers each clue because
  // it follows a colon.
  return {
    title: condition.name,
    lead: condition.urgent,
    sections: [
      { title: 'Look for', blocks: [{ list: condition.signs }] },
      { title: 'Do', blocks: [{ list: condition.treat, inOrder: true }] },
      { title: 'Ask the laboratory', blocks: [testsTable(condition, 'First tests')] },
      {
        title: 'Do not mistake it for',
        blocks: [{ list: condition.others.map(([other, clue]) => `${withLink(other)}: ${inSentence(clue)}`) }],
      },
      { title: 'Before you leave the bed', blocks: [condition.follow, { remember: condition.trap }] },
    ],
    references: referencesOf(condition).slice(0, 1),
  };
}

/** A patient first, the name of the illness later. */
function caseStory(condition: NumberedCondition): Manuscript {
  // Needs at least one test: with an empty list firstTest is undefined, and reading from it below
  // throws. The tests table stays ahead of the look-alikes because the text calls it {table 1}.
  const [firstTest] = condition.tests;
  return {
    title: `A patient with ${inSentence(condition.name)}`,
    lead: condition.story,
    sections: [
      {
        title: 'What do you look for?',
        blocks: ['Stop here and name three things before you read on. Ours are:', { list: condition.signs }],
      },
      {
        title: 'Which test comes first?',
        blocks: [`${firstTest[0]}. ${firstTest[1]}. {table 1} has the others.`, testsTable(condition)],
      },
      { title: 'What else could it be?', blocks: [othersTable(condition)] },
      { title: 'What is it?', blocks: [`${condition.name}. ${condition.what}`, condition.who] },
      { title: 'What do you do?', blocks: [{ list: condition.treat, inOrder: true }, courseFigure(condition)] },
      { title: 'What would have changed the plan?', blocks: [condition.urgent] },
      { title: 'The lesson', blocks: [{ remember: condition.trap }, condition.follow] },
    ],
    references: referencesOf(condition).slice(0, 1),
  };
}

/** Questions to test oneself with; each answer follows its question. */
function questions(condition: NumberedCondition): Manuscript {
  // Needs at least one look-alike, or this line throws.
  const [other, clue] = condition.others[0];
  const ask = (title: string, ...blocks: Section['blocks'][number][]): Section => ({ title, blocks });
  // With four steps in treat, question 4 shows the first as a paragraph and the other three as an
  // ordered list.
  return {
    title: `${condition.name}: questions and answers`,
    lead: `${condition.story} Cover the answers with your hand.`,
    sections: [
      ask('1. Which findings would you expect?', { list: condition.signs }),
      ask('2. Which test do you ask for, and what do you expect of it?', testsTable(condition)),
      ask(`3. What speaks for ${inSentence(other)} instead?`, `${clue}.`),
      ask('4. What is the first step of treatment?', condition.treat[0], 'The next steps:', {
        list: condition.treat.slice(1),
        inOrder: true,
      }),
      ask('5. When would you act within the hour?', condition.urgent),
      ask('6. Which mistake is made most often?', { remember: condition.trap }),
    ],
    references: referencesOf(condition).slice(0, 1),
  };
}

/** For those who stay with the patient when the round has gone. */
function nursing(condition: NumberedCondition): Manuscript {
  // The third text completes a sentence after “when” and gets its full stop there, so it must not
  // bring its own.
  const [is, helps, come] = condition.plain;
  return {
    title: `Caring for a patient with ${inSentence(condition.name)}`,
    lead: condition.what,
    sections: [
      { title: 'Observe', blocks: [{ list: condition.signs }, { remember: condition.urgent }] },
      { title: 'What is being done, and why', blocks: [{ list: condition.treat, inOrder: true }, condition.trap] },
      { title: 'Which results to expect', blocks: [testsTable(condition)] },
      { title: 'What to tell the patient', blocks: [is, helps, `“Call us at once when ${come}.”`] },
      { title: 'Handover', blocks: [condition.follow] },
    ],
    references: referencesOf(condition).slice(0, 1),
  };
}

/**
 * The builders are not exported themselves; a function added here also becomes a valid Voice.
 */
export const voices = { textbook, bedside, caseStory, questions, nursing } as const;
export type Voice = keyof typeof voices;
