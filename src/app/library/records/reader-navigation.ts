import type { MedicalBook } from './medical-book';

/** Where the user wants to read a book: from the server, or from its package once that is ready. */
export type OfflineMode = 'online' | 'offline';

/**
 * What library and reader pages hand on with a navigation. It stays with the history entry, so that going back
 * finds it again; a page takes `book` only when its id is the page's.
 */
export interface ReaderNavigationState {
  book?: MedicalBook;
  offlineMode?: OfflineMode;
  focusHighlightText?: string;
  returnTo?: string;
  [extra: string]: unknown;
}
