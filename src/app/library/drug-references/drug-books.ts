import { getDownloadServer } from '../../core/platform/download-server';
import { getBookId } from '../records/book-id';
import { isPharmaSuiteBook, sanfordPackageFolderName } from '../records/book-kinds';
import type { MedicalBook } from '../records/medical-book';

export const micromedexFolderName = 'Micromedex_202606';
export const micromedexBookId = '6a412f42989f2f403a579c97';

/** What the interaction checker asks when nobody names a book. */
export const defaultInteractionsBook = {
  bookId: '59ccd153b61f5e4f086d5396',
  folderName: 'Lexicomp_Drug_Interactions_202606',
  title: 'Lexicomp Drug Interactions',
} as const;

export const sanfordTitle = 'Antimicrobial Therapy';

/** By this name the server and the device know the antimicrobial guide, whatever its package folder is called. */
export const sanfordFolderKey = 'sanford';
export const resolveSanfordFolderKey: (folderName?: unknown) => string = () => sanfordFolderKey;

type Book = MedicalBook | null | undefined;

const folded = (text: unknown) =>
  String(text ?? '')
    .trim()
    .toLowerCase();

export function isMicromedexBook(book: Book): boolean {
  if (!book) return false;
  if (/^micromedex(_\d{6})?$/.test(folded(book.folderName)) || getBookId(book) === micromedexBookId) return true;
  return isPharmaSuiteBook(book) && /^micromedex( |$)/.test(folded(book.title));
}

/** Of the drug suite, all that is neither Micromedex nor the antimicrobial guide. */
export function isInteractionsBook(book: Book): boolean {
  if (!isPharmaSuiteBook(book) || isMicromedexBook(book)) return false;
  return !/^sanford_guide_antimicrobial(_202606)?$/.test(folded(book?.folderName));
}

export function resolveMicromedexBookId(book: Book): string {
  return getBookId(book) || (isMicromedexBook(book) ? micromedexBookId : '');
}

export function resolveInteractionsBookContext(book: { bookId?: string; folderName?: string }) {
  return {
    bookId: book.bookId?.trim() || defaultInteractionsBook.bookId,
    folderName: book.folderName?.trim() || defaultInteractionsBook.folderName,
  };
}

/** The guide with the folder and archive of its one package. Older catalogue records name an archive that is gone. */
export function applySanfordPackageDefaults(book: MedicalBook): MedicalBook {
  const own = (book.url ?? '').trim();
  const folder = encodeURIComponent(sanfordPackageFolderName);
  const url = own && !/antimicrobial_202606/i.test(own) ? own : `${getDownloadServer()}/books/sanford/${folder}/${folder}.zip`;
  return { ...book, folderName: sanfordPackageFolderName, url };
}
