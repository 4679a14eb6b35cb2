import type { KnownBookType, MedicalBook } from './medical-book';

type Kinded = Pick<MedicalBook, 'type'> | null | undefined;

/** The book's type as it is compared. */
export function bookTypeOf(book: Kinded): string {
  return String(book?.type ?? '')
    .trim()
    .toLowerCase();
}

const hasType =
  (...types: KnownBookType[]) =>
  (book: Kinded): boolean =>
    types.some((type) => type === bookTypeOf(book));

/** The clinical reference and its older editions. */
export const isReferenceBook = hasType('uptodate2', 'uptodate');
export const isPathwaysBook = hasType('uptodate-pathways');
export const isSpringerBook = hasType('springer');
export const isClinicalKeyBook = hasType('clinicalkey');
export const isOvidBook = hasType('ovid');
export const isLwwBook = hasType('lww');
export const isOxfordBook = hasType('oxford');
export const isAccessBook = hasType('access-medicine', 'access-surgery', 'access-pharmacy');
export const isJournal = hasType('abstract', 'journal');
export const isQuenzariBook = hasType('quenzari');

export function isPharmaSuiteType(type: unknown): boolean {
  return /^pharma[\s_-]*suite$/i.test(String(type ?? '').trim());
}

export function isPharmaSuiteBook(book: Kinded): boolean {
  return isPharmaSuiteType(book?.type);
}

export function isDrugSuiteBook(book: Kinded): boolean {
  return isPharmaSuiteBook(book) || isQuenzariBook(book);
}

export const sanfordPackageFolderName = 'Sanford_Guide_Antimicrobial';

/** Older packages of the antimicrobial guide carried their date in the folder's name. */
export const sanfordFolderNames = [
  sanfordPackageFolderName,
  'Sanford_Guide_Antimicrobial_202606',
  'sanford_guide_antimicrobial_202606',
];

export function isSanfordFolderName(folder: unknown): boolean {
  const name = String(folder ?? '')
    .trim()
    .toLowerCase();
  return sanfordFolderNames.some((known) => known.toLowerCase() === name);
}

export function isSanfordBook(book: MedicalBook | null | undefined): boolean {
  if (!book || !isPharmaSuiteBook(book)) return false;
  return (
    isSanfordFolderName(book.folderName) ||
    (book.categories ?? []).some((category) => String(category).trim().toLowerCase() === 'antimicrobial_guide')
  );
}

/** Every edition of the guide is unpacked into the one folder. */
export const resolveSanfordPackageFolder: (book?: MedicalBook | null) => string = () => sanfordPackageFolderName;

/** The date in a Quenzari folder's name as the number YYYYMMDD. */
export function parseQuenzariFolderVersion(folder: unknown): number | null {
  const date = /_(\d{8})(?=_|$)/.exec(String(folder ?? ''))?.[1];
  return date ? Number(date) : null;
}

/** A category as readers see it: the server gives some by a code ("drug_reference"). */
export function categoryName(category: string): string {
  const words = String(category).replaceAll('_', ' ').trim();
  return words.charAt(0).toUpperCase() + words.slice(1);
}
