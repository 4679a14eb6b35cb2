import type { KnownBookType } from '../../src/app/library/records/medical-book.ts';
import type { Contents } from './contents.ts';
import type { Cover } from './covers/cover.ts';

export type BookKind = Exclude<KnownBookType, 'uptodate' | 'unknown'> | 'pharmasuite';

export interface Book {
  id: string;
  title: string;
  kind: BookKind;
  folderName: string;
  /** Year and month of the edition, as in 202606. */
  version: number;
  about: string;
  categories: readonly string[];
  cover: Cover;
  /** The catalogue names no icon for it. */
  hasNoIcon?: boolean;
  publisher?: string;
  specialty?: string;
  /** Its table of contents can be read in Persian. */
  hasPersianContents?: boolean;
  /** "updating": nobody can read it now. "closed": none of the accounts here has bought it. */
  state?: 'updating' | 'closed';
  contents: Contents;
}
