import { readdirSync, readFileSync } from 'node:fs';
import type { OwnBook } from './shelf-book.ts';

const folder = new URL('../chapters/hard-markup/', import.meta.url);

/**
 * A chapter with what publishers' markup does to words and doses, one file for each habit. "data-reads" says what the eye
 * has to find there, whatever the screen.
 */
const chapter = () =>
  readdirSync(folder)
    .sort()
    .map((file) => readFileSync(new URL(file, folder), 'utf8'))
    .join('\n');

export const hardMarkup: OwnBook = {
  kind: 'access-medicine',
  title: 'Hard Markup',
  by: 'Novak',
  look: ['coal', 'slant'],
  about: 'Doses in boxes, tables and lists as publishers really write them: what the author wrote is what the eye reads.',
  categories: [],
  parts: () => [
    {
      title: 'As it came from the publishers',
      fa: 'همان‌گونه که از ناشران رسید',
      entries: [
        {
          contentId: '3009',
          title: 'Doses in Hard Markup',
          fa: 'دوزها در نشانه‌گذاری دشوار',
          page: () => ({
            html: `<h1>Doses in hard markup</h1>\n${chapter()}`,
            outline: '',
            images: ['at-most', 'black-on-nothing', 'red-cells'],
          }),
        },
      ],
    },
  ],
};
