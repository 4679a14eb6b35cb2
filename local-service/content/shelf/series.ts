import type { BookKind } from '../book.ts';
import { conditions, fields, type NumberedCondition } from '../medicine/conditions.ts';
import type { Voice } from '../writing/condition-chapters.ts';
import { chapterOn, illnesses, leaflets, medicinesFor } from './drafts.ts';
import { looks } from './looks.ts';
import type { ShelfBook } from './shelf-book.ts';

/** One book of each series on every field. */
const fieldSeries: { kind: BookKind; title: (field: string) => string; about: (field: string) => string; voice: Voice; also?: ('medicines' | 'leaflets')[] }[] = [
  { kind: 'clinicalkey', title: (field) => `Principles of ${field}`, about: (field) => `The large textbook of ${field.toLowerCase()}, with medicines and pages for patients.`, voice: 'textbook', also: ['medicines', 'leaflets'] },
  { kind: 'oxford', title: (field) => `Pocket ${field}`, about: () => 'What to do first stands first.', voice: 'bedside' },
  { kind: 'springer', title: (field) => `${field}: 100 Questions`, about: () => 'For the evenings before an examination.', voice: 'questions' },
  { kind: 'ovid', title: (field) => `Cases in ${field}`, about: () => 'Each chapter begins with a patient and ends with a lesson.', voice: 'caseStory' },
  { kind: 'lww', title: (field) => `${field} for Nurses`, about: () => 'For those who stay when the round has gone.', voice: 'nursing', also: ['leaflets'] },
  { kind: 'access-medicine', title: (field) => `${field} in Practice, 2nd Edition`, about: () => 'From the first symptom to the follow-up.', voice: 'textbook', also: ['medicines'] },
];

/** Small books on one illness. */
const illnessSeries: { kind: BookKind; title: (name: string) => string; about: (condition: NumberedCondition) => string }[] = [
  { kind: 'springer', title: (name) => `${name} from A to Z`, about: ({ what }) => what },
  { kind: 'clinicalkey', title: (name) => `An Evening with ${name}`, about: ({ trap }) => trap },
  { kind: 'oxford', title: (name) => `${name}: The Facts`, about: ({ who }) => who },
];

export const series: readonly ShelfBook[] = [
  ...fields.flatMap((field) => fieldSeries.map((one) => ({ ...one, title: one.title(field.name), about: one.about(field.name), fields: [field.id] }))),
  ...conditions.flatMap((condition) =>
    illnessSeries.map(({ kind, title, about }) => ({
      kind,
      title: title(condition.name),
      about: about(condition),
      categories: [condition.field.name],
      parts: () => [
        { title: 'The illness', fa: 'بیماری', entries: [chapterOn('bedside', condition), chapterOn('nursing', condition)] },
        { title: 'Learning it', fa: 'یادگیری', entries: [chapterOn('caseStory', condition), chapterOn('questions', condition)] },
        { title: 'The whole field', fa: 'همهٔ این رشته', entries: illnesses('textbook', [condition.field.id]) },
        { title: 'Medicines', fa: 'داروها', entries: medicinesFor([condition.field.id]) },
        { title: 'For the patient', fa: 'برای بیمار', entries: leaflets([condition.field.id]) },
      ],
    })),
  ),
].map((book, place) => ({ ...book, ...looks(place) }));
