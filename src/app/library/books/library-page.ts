import type { ServerReply } from '../../core/transport/server-reply';
import type { MedicalBook } from '../records/medical-book';

/** Books on one page of a library list. */
export const libraryPageSize = 20;

/** Pages of the books library are kept under keys that begin so. */
export const libraryPagesPrefix = 'library:books:';

export interface LibraryResultPage {
  books: MedicalBook[];
  /** From 0. */
  page: number;
  pageSize: number;
  /** Books in the whole list. */
  total: number;
  hasMore: boolean;
  /** The server was asked and gave no answer: these are only the books that the device knows. */
  isUnanswered?: boolean;
  /** What the question failed with. */
  failure?: unknown;
}

export interface LibraryReply extends ServerReply {
  result: MedicalBook[];
  page?: number;
  pageSize?: number;
  total?: number;
  hasMore?: boolean;
}

/** The page that a reply brings; servers may leave out how it stands among the others. */
export function pageFromReply(reply: LibraryReply, asked: number, books: MedicalBook[]): LibraryResultPage {
  const pageSize = reply.pageSize ?? libraryPageSize;
  const total = reply.total ?? books.length;
  return { books, page: reply.page ?? asked, pageSize, total, hasMore: reply.hasMore ?? (asked + 1) * pageSize < total };
}

/** Cuts a page out of a list that is whole on the device. */
export function cutPage(all: MedicalBook[], page: number): LibraryResultPage {
  const start = page * libraryPageSize;
  const books = all.slice(start, start + libraryPageSize);
  return { books, page, pageSize: libraryPageSize, total: all.length, hasMore: start + books.length < all.length };
}
