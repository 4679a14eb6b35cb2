import type { MedicalBook } from './medical-book';
import type { OfflineMode } from './reader-navigation';

/** What pages tell `BookService` about the book that they read. */
export interface BookRequestOptions {
  /** The book as the page knows it. */
  book?: MedicalBook | null;
  /** The mode the page reads in; without it the book's own counts. */
  offlineMode?: OfflineMode;
  /** Folder of an older reference edition: such a read always goes to the server. */
  archiveFolderName?: string;
  /** "fa" asks for the Persian table of contents. */
  tocLang?: string;
  /** Where the reader came from, kept in the address to return to after a sign-in. */
  fromToc?: boolean;
  tocPath?: string;
  bookTitle?: string;
}

/** How an article opens; "login" brings the address to open after signing in. */
export type ContentEntryRoute = { type: 'outline' | 'viewer' } | { type: 'login'; returnUrl: string };

export interface TopicUpdateResult {
  success: boolean;
  alreadyLatest?: boolean;
  version?: number;
  message?: string;
  error?: string;
}
