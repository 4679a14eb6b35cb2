import type { NumberedCondition } from '../medicine/conditions.ts';
import { inSentence } from './in-sentence.ts';
import type { Manuscript } from './manuscript.ts';

/** A short letter to a journal: one mistake and how to avoid it. */
export const letter = ({ name, trap, follow, others: [[other, clue]] }: NumberedCondition): Manuscript => ({
  title: `One mistake in ${inSentence(name)}`,
  lead: trap,
  sections: [
    {
      title: 'Why it happens',
      blocks: [
        `At the end of a long shift the first name that fits is written down. In ${inSentence(name)} the name that fits as well is ${inSentence(other)}: ${inSentence(clue)}.`,
      ],
    },
    {
      title: 'What we changed',
      blocks: ['The sentence above now stands on the form that everybody fills in on the first day.', follow],
    },
  ],
  references: [],
});
