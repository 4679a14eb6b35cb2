/** Rises when older shells could not read what is new. */
export const packageFormat = 1;

export const infoFile = 'info.json';
export const contentsFile = 'toc.db';
export const articlesFile = 'content.db';
/** In packages of the drug reference only. */
export const drugsFile = 'drugs.db';
/** In packages of the interaction checker only. */
export const interactionsFile = 'interactions.db';
/** In packages of Micromedex only. */
export const micromedexFile = 'micromedex.db';
/** In packages of the antimicrobial guide only. */
export const sanfordFile = 'sanford.db';

export interface PackageInfo {
  format: number;
  id: string;
  title: string;
  type: string;
  version: number;
  iconFile: string;
  descriptions: string;
  folderSize: number;
}

export const contentsSchema = `
  CREATE TABLE node (
    id INTEGER PRIMARY KEY,
    parent_id INTEGER NOT NULL,
    title TEXT NOT NULL,
    has_child INTEGER NOT NULL,
    content_id TEXT NOT NULL
  );
  CREATE INDEX node_by_parent ON node (parent_id, id);
`;

/**
 * The words of an article stand under its row number; the index keeps no text of its own. Articles without a place in
 * the table of contents open by links only: in the clinical reference they are its figures and tables.
 */
export const articlesSchema = `
  CREATE TABLE article (
    number INTEGER PRIMARY KEY,
    content_id TEXT NOT NULL UNIQUE,
    title TEXT NOT NULL,
    version INTEGER NOT NULL,
    is_listed INTEGER NOT NULL,
    readers TEXT,
    html BLOB NOT NULL,
    outline BLOB NOT NULL,
    images TEXT NOT NULL,
    figure_images TEXT NOT NULL,
    pdf_id TEXT,
    abstracts BLOB
  );
  CREATE TABLE picture (
    id TEXT PRIMARY KEY,
    type TEXT NOT NULL,
    text TEXT NOT NULL,
    bytes BLOB NOT NULL
  );
  CREATE VIRTUAL TABLE words USING fts5 (
    title, body, content = '', contentless_delete = 1, tokenize = 'unicode61 remove_diacritics 2', prefix = '2 3'
  );
`;

/** `sheet` is the whole page of a drug as JSON; `name` holds what it and its brands are found by, in order. */
export const drugsSchema = `
  CREATE TABLE drug (id INTEGER PRIMARY KEY, sheet TEXT NOT NULL);
  CREATE TABLE name (
    drug_id INTEGER NOT NULL,
    type TEXT NOT NULL,
    title TEXT NOT NULL,
    title_fa TEXT NOT NULL,
    subtitle TEXT NOT NULL
  );
`;

/** One row with all tables of the checker, packed: a damaged one cannot be opened, where lost rows would read as "no interaction". */
export const interactionsSchema = 'CREATE TABLE interactions (tables BLOB NOT NULL)';
/** The same for Micromedex. */
export const micromedexSchema = 'CREATE TABLE micromedex (tables BLOB NOT NULL)';
/** And for the antimicrobial guide. */
export const sanfordSchema = 'CREATE TABLE sanford (tables BLOB NOT NULL)';
