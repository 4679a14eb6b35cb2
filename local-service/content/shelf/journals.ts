/*
 * Creates a journal for every pair of field and publisher, each with a June and a December issue
 * drawn from the conditions of its field. The place of the publisher in its list decides the kind,
 * even for journals and odd for abstracts, and together with the place of the field it gives a
 * running number for `looks`. The author that `looks` returns is then replaced by the publisher.
 * Chapters come from `chapterOn` and `letterOn`, and `inIssue` stamps them with kind and year.
 */
import type { PatternName } from '../covers/patterns.ts';
import { conditions, fields, type NumberedCondition } from '../medicine/conditions.ts';
import { letter } from '../writing/letter.ts';
import { chapterOn, type Draft } from './drafts.ts';
import { looks } from './looks.ts';
import type { ShelfBook } from './shelf-book.ts';

/** Each publisher's journals look alike, whatever their field. */
const publishers: readonly { publisher: string; title: (field: string) => string; pattern?: PatternName }[] = [
  { publisher: 'Alder & Finch', title: (field) => `Annals of ${field}` },
  { publisher: 'Meridian Press', title: (field) => `${field} Today`, pattern: 'bars' },
  { publisher: 'Northlight', title: (field) => `The Northlight Journal of ${field}`, pattern: 'rings' },
  { publisher: 'Orchid Medical', title: (field) => `Clinical ${field} Letters`, pattern: 'leaf' },
  { publisher: 'Saba Academic', title: (field) => `Persian Review of ${field}` },
];

/**
 * A draft that has `page` and no `write` gets the name of a PDF but no issue, since spreading
 * `false` adds nothing.
 */
const inIssue = (kind: string, year: number, draft: Draft): Draft => ({
  ...draft,
  pdf: `article-${draft.contentId}`,
  ...('write' in draft && { write: () => ({ ...draft.write(), issue: { kind, year } }) }),
});

/** Letters are announced with a PDF that was never delivered. */
const letterOn = (condition: NumberedCondition): Draft => ({
  contentId: `${condition.number}6`,
  title: letter(condition).title,
  fa: `یک خطا در ${condition.fa}`,
  pdfIsMissing: true,
  write: () => letter(condition),
});

/** Each publisher has a journal on each field, with two issues. */
export const journals: readonly ShelfBook[] = fields.flatMap((field, fieldPlace) =>
  publishers.map(({ publisher, title, pattern }, place) => ({
    kind: place % 2 ? ('abstract' as const) : ('journal' as const),
    title: title(field.name),
    about: `Articles on ${field.name.toLowerCase()}, two issues a year.`,
    categories: [field.name],
    publisher,
    specialty: field.name,
    ...looks(fieldPlace * publishers.length + place, field.id, pattern),
    by: publisher,
    // Called when the contents are first read, so a long row of journals costs little at the
    // start.
    parts: () => {
      // Compares the objects themselves. A copied field would match no condition and leave the
      // issues empty.
      const ofField = conditions.filter((condition) => condition.field === field);
      // One illness stands here three times under different ids: condition 42 is '422' as a case,
      // '426' as a letter and '42' as a review.
      return [
        {
          title: '2026, June',
          fa: 'ژوئن ۲۰۲۶',
          entries: [
            {
              title: 'Case reports',
              fa: 'گزارش بیمار',
              entries: ofField.map((condition) => inIssue('Case report', 2026, chapterOn('caseStory', condition))),
            },
            {
              title: 'Letters',
              fa: 'نامه‌ها',
              entries: ofField.map((condition) => inIssue('Letter', 2026, letterOn(condition))),
            },
          ],
        },
        {
          title: '2025, December',
          fa: 'دسامبر ۲۰۲۵',
          entries: ofField.map((condition) => inIssue('Review', 2025, chapterOn('textbook', condition))),
        },
      ];
    },
  })),
);
