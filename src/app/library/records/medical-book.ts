import type { PublisherType } from '../../core/records/publishers';

export type KnownBookType =
  PublisherType | 'uptodate2' | 'uptodate' | 'uptodate-pathways' | 'abstract' | 'journal' | 'lexicomp' | 'quenzari' | 'unknown';

/**
 * What kind of book it is and which reader opens it. Servers write it in any letter case, so tests go through
 * `book-kinds.ts`.
 */
export type BookType = KnownBookType | (string & {});

/** One book of the catalogue, also as remembered on the device or made from an installed package. */
export interface MedicalBook {
  id: string;
  title?: string;
  type?: BookType;
  /** Name of the book's package folder; of an older reference edition, its folder on the server. */
  folderName?: string;
  /** YYYYMM or YYYYMMDD. */
  version?: number;
  iconFile?: string;
  iconUrl?: string;
  coverUrl?: string;
  descriptions?: string;
  categories?: string[];
  /** Address of the package archive. */
  url?: string;
  /** Bytes of the archive. */
  fileSize?: number;
  /** Bytes of the unpacked package. */
  folderSize?: number;
  publisher?: string;
  specialty?: string;
  /** The server holds a Persian table of contents. */
  hasTranslatedToc?: boolean;
}
