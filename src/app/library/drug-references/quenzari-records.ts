import type { RouteForm } from './route-form';

/** The edition of the drug reference that the server has active. */
export interface QuenzariActiveVersion {
  bookId?: string;
  title?: string;
  folderName?: string;
  version?: number | string;
  /** Holds the same two values for servers that leave the outer ones out. */
  active?: { version?: number | string; folderName?: string };
}

export interface QuenzariStatus {
  enabled: boolean;
  dbPath: string;
  dbExists: boolean;
  /** The database carries everything it needs. */
  selfContained: boolean;
  counts: object | null;
}

export interface QuenzariSearchHit {
  drugId: number;
  type: 'brand' | 'generic';
  title: string;
  titleFa?: string;
  subtitle?: string;
}

export interface QuenzariSearchResult {
  query: string;
  results: QuenzariSearchHit[];
  /** The search failed: the missing hits say nothing about the drug. */
  error?: string;
}

/** A drug that belongs to an article of another reference. */
export interface QuenzariSourceMatch {
  drugId: number;
  displayName: string;
  productCount: number;
  /** "part" and "related" are looser ties than any other kind. */
  kind: 'part' | 'related' | (string & {});
  /** Article of the clinical reference. */
  utdId: string;
  variant?: string;
  routeForm?: RouteForm;
}

/** The matches of each article that was asked for; an article without any may be missing. */
export type QuenzariSourceMatches = Record<string, QuenzariSourceMatch[] | undefined>;

export interface QuenzariProduct {
  name: string;
  title_fa: string;
  dosage_form: string;
  route: string;
  ingredients: string;
}

export interface QuenzariManufacturer {
  manufacturer: string;
  licenseCount?: number;
  products: QuenzariProduct[];
}

/** What one reference says of the drug. */
export interface QuenzariOutlineDoc {
  ok: boolean;
  title?: string;
  link?: { external_title?: string };
  error?: string;
  sections?: { title: string; html: string }[];
  brands?: { name: string }[];
  interactionCount?: number;
  interactionSamples?: {
    severity?: string;
    objectName?: string;
    precipitantName?: string;
    html?: string;
    summary?: string;
  }[];
}

export interface QuenzariDrugDetail {
  drug: { displayName: string; pureGeneric: string; atc: string; productCount: number };
  iranBrands: QuenzariManufacturer[];
  /** From the clinical reference, Lexicomp and Micromedex. */
  outlines: { utd?: QuenzariOutlineDoc[]; lexi?: QuenzariOutlineDoc[]; mmx?: QuenzariOutlineDoc[] };
  note?: string;
  /** To be shown first. */
  pinnedManufacturers?: string[];
}

export interface QuenzariBrandClick {
  drugId: number | string;
  drugName?: string;
  /** "ir-badge" for a chip behind a drug's link, "banner-row" for a row of an article's banner. */
  source?: 'ir-badge' | 'banner-row' | (string & {});
  /** Article of the clinical reference that is being read. */
  utdContentId?: string;
  bookId?: string;
}
