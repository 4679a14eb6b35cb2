import type { SanfordAnnouncement, SanfordTile } from '../../../src/app/drugs/sanford/sanford-records.ts';
import { UnreadablePackage, withDatabase } from '../package-folder.ts';
import { unpackText } from '../read-package.ts';
import { sanfordFile } from '../schema.ts';

/** What a search can be narrowed to. */
export type GuideShelf = 'syndromes' | 'pathogens' | 'antiinfectives' | 'other';

/** A section, a page or a tool. */
export interface GuideEntry {
  uuid: string;
  contentId: number;
  /** Empty for the top level. */
  parent: string;
  title: string;
  shelf: GuideShelf;
  label: string;
  documentType: 'folder' | 'document' | 'tool';
  /** By which links inside the guide may name it. */
  path: string;
  /** A whole document; empty for sections. */
  html: string;
}

/** Everything that the guide answers from. The service and the desktop shell use the same tables and functions. */
export interface SanfordTables {
  primary: readonly SanfordTile[];
  secondary: readonly SanfordTile[];
  announcements: readonly SanfordAnnouncement[];
  entries: readonly GuideEntry[];
}

export function readSanfordTables(folder: string): SanfordTables {
  const row = withDatabase(folder, sanfordFile, (database) => database.prepare('SELECT tables FROM sanford').get());
  if (!row) throw new UnreadablePackage('missing-guide', 'The guide has no tables');
  return JSON.parse(unpackText((row as { tables: Uint8Array }).tables));
}
