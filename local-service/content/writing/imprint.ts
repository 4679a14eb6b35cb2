/*
 * Makes the page that tells readers what kind of book they hold, once in English and once in
 * Persian. Each function returns a draft whose write builds the manuscript only when it is called.
 */
import type { Draft } from '../shelf/drafts.ts';

/**
 * Must stay in calendar order: for 202606 the remainder 6 picks index 5, June, and the division
 * leaves 2026.
 */
const months = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
];

/** "June 2026" for 202606. */
export const monthOf = (version: number) => `${months[(version % 100) - 1]} ${Math.floor(version / 100)}`;

/** Where a reader learns what these texts are. */
export const imprint = (title: string, by: string, version: number): Draft => ({
  contentId: '1',
  title: 'Imprint',
  fa: 'شناسنامه',
  // The title in the lead is the book's, handed in from outside; the page's own title is fixed.
  write: () => ({
    title: 'Imprint',
    lead: `${title}. By ${by}. Edition of ${monthOf(version)}.`,
    sections: [
      {
        title: 'Sample content',
        blocks: [
          'This book was written to try Talvora Medical Library with. Its authors, its publisher and the works that it cites do not exist.',
          'You have found a mistake? Write to {mail books@talvora.example}.',
          {
            remember:
              'Treat patients by the guidelines and product information of your country, and by those of the {web www.who.int/publications|World Health Organization}.',
          },
        ],
      },
    ],
    references: [],
  }),
});

/**
 * Takes no version, as its lead names no edition.
 */
export const persianImprint = (title: string, by: string): Draft => ({
  contentId: '1',
  title: 'شناسنامه',
  write: () => ({
    title: 'شناسنامه',
    lead: `${title}. نوشتهٔ ${by}.`,
    sections: [
      {
        title: 'محتوای نمونه',
        blocks: [
          'این کتاب برای آزمودن کتابخانهٔ پزشکی تالورا نوشته شده است. نویسندگان و ناشر آن وجود ندارند.',
          { remember: 'برای درمان، راهنماهای کشور و بروشور دارو را بخوانید.' },
        ],
      },
    ],
    references: [],
  }),
});
