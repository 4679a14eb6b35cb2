/*
 * Builds the patients' page from the three plain texts of a condition; the advice for the next
 * visit is the same for all conditions.
 */
import type { NumberedCondition } from '../medicine/conditions.ts';
import type { Manuscript } from './manuscript.ts';

/** Plain words for patients. */
export function leaflet({ name, plain: [is, helps, come] }: NumberedCondition): Manuscript {
  // The third text continues “Get help at once when” and gets its full stop here, so it must fit
  // into that sentence.
  return {
    title: `${name}: what patients ask`,
    lead: is,
    sections: [
      { title: 'What helps?', blocks: [helps] },
      {
        title: 'When do I need help at once?',
        blocks: [{ remember: `Get help at once when ${come}.` }, 'In Iran the ambulance comes when you call {phone 115}.'],
      },
      {
        title: 'What should I bring to my next visit?',
        blocks: [
          {
            list: [
              'All medicines that you take, also those bought without a prescription',
              'Your notes and measurements',
              'The question that matters most to you',
            ],
          },
        ],
      },
    ],
    references: [],
  };
}
