/*
 * Holds the wording of the quick view, grouped by where it is shown, with two functions for
 * sentences that depend on counts or measures. `as const` gives each text its literal type, so
 * code that starts from one and may overwrite it has to declare a plain string, as `loadBook`
 * does.
 */
import { commonTexts } from '../core/texts';

/** The quick view speaks English, as its topics do. */
export const zelvaneTexts = {
  name: 'Zelvane',
  untitled: 'UpToDate topic',
  back: 'Back',
  home: 'Home',
  contents: 'Table of contents',
  retry: commonTexts.retryEnglish,
  missingId: 'Missing topic id.',
  topicFailed: 'Could not load this UpToDate topic.',
  bookFailed: 'Could not load UpToDate.',
} as const;

/**
 * Gives 0 for a count of 0, which the caller filters out as falsy. One gives "1 table", two give
 * "2 tables".
 */
const counted = (count: number, what: string) => count && `${count} ${what}${count === 1 ? '' : 's'}`;

export const topicTexts = {
  loading: 'Loading topic from UpToDate…',
  extracting: 'Building clinical cards from this topic…',
  noExtract: 'Clinical cards unavailable — showing UpToDate section text from this topic.',
  noHeadings: 'This topic has no recognizable UpToDate headings. Open the original article.',
  noBullets: 'No short bullets in this section. Open Full or the original article.',
  // With 2, 1 and true it reads "Not shown here: 2 more warnings and 1 table. More doses and
  // warnings may stand in the full section." With nothing left out and no doses it is empty.
  leftOut: (warnings: number, tables: number, mayHoldDoses: boolean) => {
    const more = [counted(warnings, 'more warning'), counted(tables, 'table')].filter(Boolean).join(' and ');
    const doses = mayHoldDoses ? 'More doses and warnings may stand in the full section.' : '';
    // The trim takes off the space left behind when `doses` is empty.
    return more ? `Not shown here: ${more}. ${doses}`.trim() : doses;
  },
  unknownMeasures: (measures: readonly string[]) =>
    `Not found in this topic: ${measures.join(', ')}. Go by the topic itself, not by these cards.`,
  openFull: 'Open Full',
  wholeTopic: 'From the whole topic',
} as const;

export const graphicTexts = {
  table: 'Table',
  loading: 'Loading…',
  failed: 'Could not load table.',
} as const;

export const searchTexts = {
  signIn: 'Sign in to search UpToDate.',
  noTopics: 'No topics found.',
  failed: 'Could not search UpToDate. Check the connection and try again.',
  contentsFailed: 'Could not load table of contents.',
  emptyLevel: 'No entries in this section.',
} as const;

export const examTexts = {
  noText: 'This topic has no readable text for an exam.',
  failed: 'Could not build a comprehensive exam for this topic.',
} as const;
