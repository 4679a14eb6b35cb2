export const bookTocTexts = {
  back: 'Back',
  root: 'Table of contents',
  book: 'Book',
  noBookId: 'Book id is missing.',
  notLoaded: 'Could not load table of contents.',
  empty: 'No entries in this section.',
  retry: 'تلاش دوباره',
} as const;
