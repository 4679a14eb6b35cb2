import { isInteractionsBook, isMicromedexBook } from '../../library/drug-references/drug-books';
import { interactionsRoutePath, micromedexRoutePath, sanfordRoutePath } from '../../library/drug-references/drug-routes';
import { isSanfordBook } from '../../library/records/book-kinds';
import type { MedicalBook } from '../../library/records/medical-book';

/** The book of the page with what the server has just told of it; what the reply lacks stays. */
export function withServerRecord(book: MedicalBook, reply: MedicalBook): MedicalBook {
  return {
    ...book,
    fileSize: reply.fileSize ?? book.fileSize,
    folderSize: reply.folderSize ?? book.folderSize,
    version: reply.version ?? book.version,
    url: reply.url || book.url,
    folderName: reply.folderName || book.folderName,
    title: reply.title || book.title,
    hasTranslatedToc: !!reply.hasTranslatedToc,
  };
}

const drugPages: [isOne: (book: MedicalBook) => boolean, path: string][] = [
  [isSanfordBook, sanfordRoutePath],
  [isMicromedexBook, micromedexRoutePath],
  [isInteractionsBook, interactionsRoutePath],
];

/** Drug books have pages of their own in place of a hub. */
export function drugPageOf(book: MedicalBook): string | null {
  return drugPages.find(([isOne]) => isOne(book))?.[1] ?? null;
}
