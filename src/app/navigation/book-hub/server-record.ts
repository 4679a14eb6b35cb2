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
