/*
 * Texts for a table of contents: its own entries, spread over those shared by lists.
 */
import { listTexts } from '../texts';

export const bookTocTexts = {
  ...listTexts,
  root: 'Table of contents',
  book: 'Book',
  noBookId: 'Book id is missing.',
  notLoaded: 'Could not load table of contents.',
  empty: 'No entries in this section.',
} as const;
