import type { BookKind } from '../book.ts';
import type { PaletteName } from '../covers/palettes.ts';
import type { PatternName } from '../covers/patterns.ts';
import type { Voice } from '../writing/condition-chapters.ts';
import type { Draft, Part } from './drafts.ts';

interface TitlePage {
  /** Where it is not made from the title. */
  id?: string;
  kind: BookKind;
  title: string;
  by: string;
  /** Colours and drawing of the cover. */
  look: readonly [PaletteName, PatternName];
  about: string;
  /** English, where nothing stands here. */
  language?: 'fa';
  version?: number;
  /** Where it is not made from the title. */
  folderName?: string;
  hasNoIcon?: boolean;
  state?: 'updating' | 'closed';
  /** Of a journal. */
  publisher?: string;
  specialty?: string;
}

/** A book on one or more fields, told in one voice. */
export interface FieldBook extends TitlePage {
  voice: Voice;
  fields: readonly string[];
  /** Further parts behind the illnesses. */
  also?: readonly ('medicines' | 'leaflets')[];
  /** Chapters that the book opens with. */
  opens?: readonly Draft[];
}

/** A book of its own make. */
export interface OwnBook extends TitlePage {
  categories: readonly string[];
  parts: () => readonly Part[];
}

export type ShelfBook = FieldBook | OwnBook;
