/*
 * Multiplies a few series by the list of medical fields to make many shelf books. One group of
 * series is told in a voice and becomes field books; the other brings its own parts and becomes
 * books with categories. Both are filled in with the name and id of a field, joined in one list,
 * sorted by the id made from the title, and only then given their covers.
 */
import type { BookKind } from '../book.ts';
import type { PatternName } from '../covers/patterns.ts';
import { fields } from '../medicine/conditions.ts';
import type { Voice } from '../writing/condition-chapters.ts';
import { bookIdOf } from './bind-book.ts';
import { craft } from './craft.ts';
import { leaflets, medicinesFor } from './drafts.ts';
import { looks } from './looks.ts';
import type { FieldBook, OwnBook, ShelfBook } from './shelf-book.ts';

/**
 * The functions receive the name of the field, while only holds field ids. Titles have to differ
 * between series, even those of one kind, because the id used for sorting is made from the title
 * alone.
 */
interface Series {
  kind: BookKind;
  title: (field: string) => string;
  about: (field: string) => string;
  /** Drawn on every cover of the series; without one it is the field's own drawing. */
  pattern?: PatternName;
  /** Books on only some fields. */
  only?: readonly string[];
}

/** One book of each series on every field. */
const told: readonly (Series & { voice: Voice } & Pick<FieldBook, 'also' | 'opens'>)[] = [
  {
    kind: 'clinicalkey',
    // For a field named Cardiology this gives Principles of Cardiology.
    title: (field) => `Principles of ${field}`,
    about: (field) => `The large textbook of ${field}, with medicines and pages for patients.`,
    voice: 'textbook',
    opens: craft,
    also: ['medicines', 'leaflets'],
  },
  {
    kind: 'oxford',
    title: (field) => `Pocket ${field}`,
    pattern: 'half',
    about: () => 'What to do first stands first.',
    voice: 'bedside',
    also: ['medicines'],
  },
  {
    kind: 'springer',
    title: (field) => `${field}: Questions and Answers`,
    pattern: 'dots',
    about: () => 'For the evenings before an examination.',
    voice: 'questions',
    opens: [craft[5]],
  },
  {
    kind: 'ovid',
    title: (field) => `Cases in ${field}`,
    pattern: 'bars',
    about: () => 'Each chapter begins with a patient and ends with a lesson.',
    voice: 'caseStory',
  },
  {
    kind: 'lww',
    title: (field) => `${field} for Nurses`,
    pattern: 'waves',
    about: () => 'For those who stay when the round has gone.',
    voice: 'nursing',
    opens: [craft[3]],
    also: ['leaflets'],
  },
  {
    kind: 'access-medicine',
    title: (field) => `${field} in Practice, 2nd Edition`,
    about: () => 'From the first symptom to the follow-up.',
    voice: 'textbook',
    opens: craft.slice(0, 3),
    also: ['medicines'],
  },
  {
    kind: 'access-surgery',
    title: (field) => `Before and After the Operation: ${field}`,
    pattern: 'slant',
    about: () => 'Whom to operate on, when, and what to do until then.',
    voice: 'bedside',
    opens: craft.slice(3, 5),
    also: ['leaflets'],
    only: ['surgery', 'orthopaedics', 'urology', 'ear-nose-throat', 'ophthalmology', 'obstetrics', 'gastroenterology'],
  },
];

const collected: readonly (Series & { parts: (fieldId: string) => ReturnType<OwnBook['parts']> })[] = [
  {
    kind: 'access-pharmacy',
    title: (field) => `Medicines in ${field}`,
    about: () => 'Doses, harms and what not to combine.',
    // Chapters of craft are picked by position, here and in the series above, so a change of order
    // there changes what these books contain. The chapter on prescribing comes before the parts
    // for the field's medicines.
    parts: (fieldId) => [{ title: 'Before you prescribe', fa: 'پیش از نسخه', entries: [craft[1]] }, ...medicinesFor([fieldId])],
  },
  {
    kind: 'clinicalkey',
    title: (field) => `${field} in Plain Words`,
    pattern: 'disc',
    about: () => 'Pages to print and hand to patients.',
    parts: (fieldId) => [
      { title: 'For the patient', fa: 'برای بیمار', entries: leaflets([fieldId]) },
      { title: 'For the one who explains', fa: 'برای توضیح‌دهنده', entries: [craft[0], craft[2], craft[4]] },
    ],
  },
];

/**
 * A field that no only list names yields eight books, six told and two collected; orthopaedics
 * yields nine, since the surgical series admits it. Covers depend on the place after sorting, so a
 * new title can change the looks of the books behind it.
 */
export const series: readonly ShelfBook[] = fields
  .flatMap(({ id, name }) => {
    // A series without only is for every field; an empty list would admit none.
    const onField = ({ only }: Series) => !only || only.includes(id);
    return [
      ...told
        .filter(onField)
        .map((one) => ({ ...one, fieldId: id, title: one.title(name), about: one.about(name), fields: [id] })),
      ...collected.filter(onField).map((one) => ({
        ...one,
        fieldId: id,
        title: one.title(name),
        about: one.about(name),
        categories: [name],
        // Binds the field id, so that the book's parts can be called without an argument, as
        // OwnBook demands. The parts are still built only on that call.
        parts: () => one.parts(id),
      })),
    ];
  })
  // Mixed, so that a page of the list shows many fields and many kinds.
  .sort((one, other) => bookIdOf(one.title).localeCompare(bookIdOf(other.title)))
  .map(({ fieldId, pattern, ...book }, place) => ({ ...book, ...looks(place, fieldId, pattern) }));
