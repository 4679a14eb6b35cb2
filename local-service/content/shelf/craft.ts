/*
 * Supplies six short chapters on skills that belong to no single field, such as taking a history,
 * prescribing and handing over, as drafts that a book can put among its parts. The texts are kept
 * as plain data, and the mapping at the end gives each an id and a `write` that completes the
 * manuscript. Nothing is laid out here: `printParts` gives a draft its chapter number and calls
 * `write` when the page is wanted.
 */
import type { Manuscript } from '../writing/manuscript.ts';
import type { Draft } from './drafts.ts';

/**
 * The type leaves `title` and `references` out of the body, so a title is written once, in the
 * tuple, and serves both the draft and its manuscript. The order of the tuples sets the ids:
 * 'Listening first' is at place 0 and gets '5001', 'Reading a study' at place 5 gets '5006'. A new
 * chapter belongs at the end if the ids of the others are to stay. Each table row has as many
 * cells as its `head`. In 'Prescribing safely', {table 1} points by number to the one table of
 * that chapter, so check the number when adding another.
 */
const chapters: readonly (readonly [title: string, fa: string, Omit<Manuscript, 'title' | 'references'>])[] = [
  [
    'Listening first',
    'نخست گوش دادن',
    {
      lead: 'Most diagnoses are made before anybody touches the patient. Doctors interrupt after twenty seconds; left alone, most people finish within two minutes.',
      sections: [
        {
          title: 'Begin',
          blocks: [
            'Sit down, look at the patient and not at the screen, and ask one open question: “What brings you here?” Then wait.',
            {
              list: [
                'Since when, and what were you doing then?',
                'What makes it worse, what makes it better?',
                'What else has changed?',
                'What do you think it is?',
                'What are you afraid of?',
              ],
            },
          ],
        },
        {
          title: 'The last question',
          blocks: [
            'Before the end ask: “Is there anything else?” Ask it while there is still time for the answer.',
            { remember: 'The hand on the door handle often brings the true reason of the visit.' },
          ],
        },
      ],
    },
  ],
  [
    'Prescribing safely',
    'نسخه‌نویسی ایمن',
    {
      lead: 'One hospital admission in fifteen is caused by a medicine. Half of them could have been prevented, and a handful of habits prevents most of those.',
      sections: [
        {
          title: 'Before you write',
          blocks: [
            {
              list: [
                'Allergy: to what, and what happened?',
                'Kidneys, liver, pregnancy, age and weight',
                'Everything that is taken already, also herbs and drops',
                'Which medicine can be stopped instead?',
              ],
              inOrder: true,
            },
          ],
        },
        {
          title: 'The prescription',
          blocks: [
            'Write so that a tired colleague cannot misread it. {table 1} shows where it goes wrong.',
            {
              table: 'What is written and what is read',
              head: ['Never', 'Why', 'Write'],
              rows: [
                ['5.0 mg', 'Read as 50 mg', '5 mg'],
                ['.5 mg', 'Read as 5 mg', '0.5 mg'],
                ['µg', 'Read as mg', 'micrograms'],
                ['U or IU', 'Read as 0 or IV', 'units'],
                ['Once daily for methotrexate', 'It has killed', 'Once a week, with the weekday'],
              ],
            },
          ],
        },
        {
          title: 'Afterwards',
          blocks: [
            'Say what the medicine is for, when it should have worked, and what would make you stop it. Write that into the record as well.',
          ],
        },
      ],
    },
  ],
  [
    'Explaining a risk',
    'توضیح دادن خطر',
    {
      lead: '“It halves your risk” is true for a fall from 40 to 20 in a hundred, and for one from 2 to 1 in ten thousand.',
      sections: [
        {
          title: 'Use whole people',
          blocks: [
            'Say: “Of 100 people like you, 8 have a stroke within five years. With this tablet it is 3. So 5 gain, 95 take it for nothing, and 2 of them bleed.”',
            {
              list: [
                'Always the same number of people, 100 or 1000',
                'Always the same time',
                'Gain and harm side by side',
                'Never “rare” or “common” without a number',
              ],
            },
          ],
        },
        {
          title: 'Check',
          blocks: ['Ask: “I have said a great deal. What will you tell your family tonight?” The answer shows what you forgot.'],
        },
      ],
    },
  ],
  [
    'Handing over a patient',
    'تحویل بیمار',
    {
      lead: 'Patients are lost between two good teams. A fixed order takes a minute and leaves nothing out.',
      sections: [
        {
          title: 'Four sentences',
          blocks: [
            {
              table: 'The order',
              head: ['Say', 'For example'],
              rows: [
                ['What is happening', '“Mrs Karimi is short of breath since four o’clock.”'],
                ['What was before', '“Hip operation on Monday, no enoxaparin yesterday.”'],
                ['What I think', '“I am worried about an embolism.”'],
                ['What I need', '“Please see her within ten minutes.”'],
              ],
            },
          ],
        },
        {
          title: 'At the end of a shift',
          blocks: [
            { list: ['Who may get worse tonight, and what to do then', 'Which results are still out', 'Who has been told what'] },
            { remember: 'The one who takes over repeats it. Only then is it handed over.' },
          ],
        },
      ],
    },
  ],
  [
    'Breaking bad news',
    'گفتن خبر بد',
    {
      lead: 'People remember this talk for life: where they sat, who was with them, and whether you stayed.',
      sections: [
        {
          title: 'Six steps',
          blocks: [
            {
              list: [
                'A quiet room, a chair, tissues, no telephone. Whom does the patient want beside them?',
                'What do you know already?',
                'How much would you like to know?',
                '“I am afraid that the news is not good.” Wait. Then say it in one sentence with the word itself.',
                'Be silent, for longer than you can bear. Name what you see: “This is a shock.”',
                'What happens tomorrow, who calls, and whom to call at night.',
              ],
              inOrder: true,
            },
          ],
        },
        {
          title: 'When the family asks you to be silent',
          blocks: [
            'Ask them what they fear. Then ask the patient how much he or she wants to know, and keep to that answer.',
            { remember: 'Nobody hears anything after the word “cancer”. Meet again on the next day.' },
          ],
        },
      ],
    },
  ],
  [
    'Reading a study',
    'خواندن یک مطالعه',
    {
      lead: 'Ten minutes are enough to know whether a study should change what you do tomorrow.',
      sections: [
        {
          title: 'Five questions',
          blocks: [
            {
              list: [
                'Are its patients like mine?',
                'Was chance alone to decide who got what, and did nobody know?',
                'What was measured: lives, or a number in the blood?',
                'How many must be treated for one to gain, and how many for one to be harmed?',
                'Who paid, and were all results shown?',
              ],
              inOrder: true,
            },
          ],
        },
        {
          title: 'Numbers that mislead',
          blocks: [
            {
              table: 'Four tricks',
              head: ['What you read', 'What to ask'],
              rows: [
                ['“30% less”', 'Less than what? One in ten or one in ten thousand?'],
                ['“Significant”', 'Would a patient notice it?'],
                ['Several outcomes added up', 'Which of them changed?'],
                ['A subgroup that gained', 'Was it planned before the study began?'],
              ],
            },
          ],
        },
      ],
    },
  ],
];

/** What every field has in common. */
export const craft: readonly Draft[] = chapters.map(([title, fa, text], place) => ({
  contentId: String(5001 + place),
  title,
  fa,
  // `text` can carry neither of the two omitted keys, so the spread does not overwrite the title.
  // The list of references is empty because these chapters cite nothing. Each call makes a new
  // outer object, but `sections` remains the one held in `chapters`, so whoever receives the
  // manuscript must not change it in place. The title in the manuscript stays plain, even where
  // `titleOf` puts 'Chapter 3. ' before the one in the contents.
  write: () => ({ title, ...text, references: [] }),
}));
