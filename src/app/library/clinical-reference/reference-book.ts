import { uptodateBookId } from '../../core/settings/fixed-ids';
import { getBookId } from '../records/book-id';
import { isReferenceBook } from '../records/book-kinds';
import type { MedicalBook } from '../records/medical-book';

/** The clinical reference as the app knows it without asking anybody. */
export function buildGuestUpToDateBook(): MedicalBook {
  return { id: uptodateBookId, title: 'UpToDate', type: 'uptodate2', folderName: 'UpToDate' };
}

export function isUpToDateBook(book: MedicalBook | null | undefined): boolean {
  return getBookId(book) === uptodateBookId || isReferenceBook(book);
}
