/**
 * A chapter before any publisher has printed it. Texts are plain; in braces stand the links that each house
 * marks up in its own way: `{figure 1}`, `{table 2}`, `{note 1}`, `{chapter 2102|Atrial fibrillation}`, `{web who.int|WHO}`,
 * `{mail books@talvora.example}`, `{phone 115}`.
 */
export interface Manuscript {
  title: string;
  /** Opens the chapter; a journal prints it as the abstract. */
  lead: string;
  sections: readonly Section[];
  references: readonly string[];
  /** Only the clinical reference shows them. */
  films?: readonly Film[];
  /** Of an article in a journal. */
  issue?: { kind: string; year: number };
}

export interface Section {
  title: string;
  /** Number of the drug that it is about. */
  drug?: number;
  blocks: readonly Block[];
}

export type Block = string | List | Table | Figure | Reminder;

export interface List {
  list: readonly string[];
  inOrder?: boolean;
}

export interface Table {
  table: string;
  head: readonly string[];
  rows: readonly (readonly string[])[];
}

export interface Figure {
  /** Id of the drawing. */
  figure: string;
  caption: string;
}

export interface Film {
  film: string;
  title: string;
  /** Drawing that stands there until it plays. */
  poster: string;
}

/** A sentence that stands out. */
export interface Reminder {
  remember: string;
}

export const tablesOf = ({ sections }: Manuscript) =>
  sections.flatMap(({ blocks }) => blocks.filter((block): block is Table => typeof block === 'object' && 'table' in block));

export const figuresOf = ({ sections }: Manuscript) =>
  sections.flatMap(({ blocks }) => blocks.filter((block): block is Figure => typeof block === 'object' && 'figure' in block));
