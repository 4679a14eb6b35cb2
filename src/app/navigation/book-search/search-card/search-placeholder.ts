import { isPackageArriving } from '../../../library/reading-mode/book-locks';
import type { MedicalBook } from '../../../library/records/medical-book';
import type { OfflinePackageState } from '../../../library/records/package-records';
import { searchCardTexts as texts } from '../texts';

/** What stands in an empty field: where it searches, or why it cannot yet. */
export function searchPlaceholder(book: MedicalBook | null, canSearch: boolean, state: OfflinePackageState): string {
  if (!book) return texts.noBook;
  if (canSearch) return texts.inBook(book.title ?? '');
  return isPackageArriving(state) ? texts.downloading : texts.needsPackage;
}
