/*
 * Turns a shelf record into the book that a reader opens. The kind and language of the record
 * choose the printer, and its parts come either from the record itself or from the medical fields
 * it names. Covers, categories and ids are worked out at once, but the parts go through
 * `printParts` when `contents` is first read, and the result is kept in the closure of that one
 * book.
 */
import { createHash } from 'node:crypto';
import type { PublisherType } from '../../../src/app/core/records/publishers.ts';
import type { Book, BookKind } from '../book.ts';
import { Contents } from '../contents.ts';
import { fields } from '../medicine/conditions.ts';
import { printClinicalKey } from '../printing/clinicalkey.ts';
import { journalPrint } from '../printing/journal.ts';
import { printLww } from '../printing/lww.ts';
import { printMcGrawHill } from '../printing/mcgraw-hill.ts';
import { printOvid } from '../printing/ovid.ts';
import { printOxford } from '../printing/oxford.ts';
import type { Print } from '../printing/page.ts';
import { printPersian } from '../printing/persian.ts';
import { printSpringer } from '../printing/springer.ts';
import { imprint, persianImprint } from '../writing/imprint.ts';
import { illnesses, leaflets, medicinesFor, printParts, type Part } from './drafts.ts';
import type { FieldBook, ShelfBook } from './shelf-book.ts';

/**
 * A kind without an entry here, such as 'quenzari', is printed by `printClinicalKey` through the
 * fallback in `bindBook`.
 */
const houses: Record<PublisherType, Print> & Partial<Record<BookKind, Print>> = {
  clinicalkey: printClinicalKey,
  springer: printSpringer,
  oxford: printOxford,
  ovid: printOvid,
  lww: printLww,
  'access-medicine': printMcGrawHill,
  'access-surgery': printMcGrawHill,
  'access-pharmacy': printMcGrawHill,
};

/** Links between chapters of these publishers find their way by the number in the title. */
const countsChapters = (kind: BookKind) => kind === 'oxford' || kind.startsWith('access-');

/**
 * Editions are compared with `<` in `clinicalReference`, so every version has to keep this layout
 * of digits.
 */
export const latestEdition = 202606;

/**
 * The id hangs on the exact title: a renamed book gets a new one unless its record carries an
 * `id`.
 */
export const bookIdOf = (title: string) => createHash('sha1').update(`book/${title}`).digest('hex').slice(0, 24);

/**
 * 'Bedside Cardiology: From Symptom to Decision' in 202606 becomes 'Bedside_Cardiology_202606':
 * what follows the colon is dropped, and runs of other characters shrink to one underscore.
 */
export const folderNameOf = (title: string, version: number) =>
  `${title
    .split(':')[0]
    .normalize('NFD')
    .replace(/[^A-Za-z0-9]+/g, '_')
    .replace(/^_|_$/g, '')}_${version}`;

export function bindBook(book: ShelfBook): Book {
  const {
    kind,
    title,
    by,
    look: [palette, pattern],
    about,
    version = latestEdition,
    state,
    publisher,
    specialty,
    hasNoIcon,
  } = book;
  // 'Essentials of Internal Medicine, 4th Edition' gives the subtitle '4th Edition'. The lookahead
  // leaves the digit in place, and a comma before a word, as in 'Procedures, One at a Time', does
  // not split.
  const [titleOnCover, subtitle] = title.split(/: |, (?=\d)/);
  const isJournal = kind === 'journal' || kind === 'abstract';
  const isPersian = book.language === 'fa';
  const aboutThisBook = {
    title: isPersian ? 'دربارهٔ این کتاب' : 'About this book',
    fa: 'دربارهٔ این کتاب',
    entries: [isPersian ? persianImprint(title, by) : imprint(title, by, version)],
  };
  // The imprint goes last, so it shifts the number of no other chapter.
  const allParts = () => {
    const parts = 'parts' in book ? book.parts() : partsOf(book);
    // Everything in a book of pathways opens as a pathway.
    return kind === 'uptodate-pathways' ? parts : [...parts, aboutThisBook];
  };
  let contents: Contents | undefined;
  const titleOf = (chapterTitle: string, chapter: number) =>
    countsChapters(kind) ? `Chapter ${chapter}. ${chapterTitle}` : chapterTitle;
  // The order decides: a journal in Persian is still printed as a journal.
  const print = isJournal ? journalPrint(title) : isPersian ? printPersian : (houses[kind] ?? printClinicalKey);
  // Categories of a field book follow the order of `fields`, not of the record, and stop at three.
  return {
    id: book.id ?? bookIdOf(title),
    title,
    kind,
    folderName: book.folderName ?? folderNameOf(title, version),
    version,
    about,
    categories:
      'parts' in book
        ? book.categories
        : fields
            .filter(({ id }) => book.fields.includes(id))
            .map(({ name }) => name)
            .slice(0, 3),
    cover: { title: titleOnCover, subtitle, foot: by, palette, pattern, isJournal },
    hasNoIcon,
    publisher,
    specialty,
    // Nobody has translated the contents of one publisher's books.
    hasPersianContents: !isPersian && kind !== 'ovid',
    state,
    // Set up when somebody opens the book: the shelf is long.
    get contents() {
      // Later readings get the same `Contents`, so the parts are gathered and numbered once.
      return (contents ??= new Contents(printParts(allParts(), print, titleOf)));
    },
  };
}

/**
 * `opens` stands first and takes the lowest chapter numbers. Without `also` the illnesses need no
 * folder around them and stand directly in the book.
 */
function partsOf({ voice, fields: fieldIds, also = [], opens = [] }: FieldBook): readonly Part[] {
  const chapters = illnesses(voice, fieldIds);
  return [
    ...(opens.length ? [{ title: 'To begin with', fa: 'برای شروع', entries: opens }] : []),
    ...(also.length ? [{ title: 'Illnesses', fa: 'بیماری‌ها', entries: chapters }] : chapters),
    ...(also.includes('medicines') ? [{ title: 'Medicines', fa: 'داروها', entries: medicinesFor(fieldIds) }] : []),
    ...(also.includes('leaflets') ? [{ title: 'For the patient', fa: 'برای بیمار', entries: leaflets(fieldIds) }] : []),
  ];
}
