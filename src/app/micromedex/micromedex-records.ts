/** What the Micromedex databases answer with, whether the server or the device reads them. */

export type MicromedexModuleKey = 'drugref' | 'ped' | 'neofax';

/** One way on from the home page. */
export interface MicromedexTile {
  /** For a tile that opens a list of articles: their module. */
  key: string;
  /** Page below the home page. */
  route: string;
  title: string;
  subtitle: string;
  bgColor?: string;
  textColor?: string;
}

export interface MicromedexHit {
  articleId: number;
  title: string;
  displayTitle?: string;
  subtitle?: string;
  /** Without it the module that was asked. */
  module?: string;
}

export interface MicromedexHitSection {
  /** "closest" holds what is only like the query. */
  key: string;
  title: string;
  hits: MicromedexHit[];
}

export interface MicromedexCalculator {
  title: string;
  category: string;
  description: string;
  formula: string;
}

export interface MicromedexInteractionDrug {
  /** Digits. */
  moblId: string;
  title: string;
}

export interface MicromedexAllergy {
  allergyId: string;
  displayName: string;
}

export interface MicromedexInteractionWarning {
  warningId: number;
  /** As of its category. */
  type: string;
  /** "Contraindicated", "Major", "Moderate", "Minor" or another word. */
  severity: string;
  drugId1: string;
  /** A drug, an allergy, or in words what the first drug meets. */
  drugId2: string;
}

export interface MicromedexInteractionCategory {
  type: string;
  label: string;
  count: number;
  items: MicromedexInteractionWarning[];
  /** Drugs, or pairs of them, that nobody has looked at in this regard, in words; some sources do not tell. */
  notCompared?: string[];
}

export interface MicromedexWarningMonograph {
  /** There is more to read than this. */
  hasDetail: boolean;
  documentRating: string;
  warningText: string;
}

export interface MicromedexInteractionCheck {
  categories?: MicromedexInteractionCategory[];
  /** By warning. */
  monographs?: Record<string, MicromedexWarningMonograph>;
  allergyNames?: Record<string, string>;
  drugNames?: Record<string, string>;
  /** What the source itself says of the reach of its answer. */
  notice?: string;
}

export interface MicromedexInteractionDetail {
  type: string;
  warningText: string;
  detailHtml: string;
  referenceHtml: string;
  documentRating: string;
  onset: string;
  severity: string;
}

/** What runs into a vein, or is picked to. */
export interface IvSelectedAgent {
  agent: string;
  displayTitle: string;
}

/** Compatible; incompatible in two ways; uncertain; variable. Empty where nothing is known. */
export type IvCode = 'C' | 'I' | 'N' | 'U' | 'V' | '';
export type IvOutcome = 'compatible' | 'incompatible' | 'uncertain' | 'nodata';

export interface IvResultCell {
  code: IvCode;
  label: string;
  icon: IvOutcome;
  className: string;
  resultCount: number;
  displayText: string;
  documentIds: string[];
  /** The documents by their own codes. */
  resultsDetails?: Partial<Record<Exclude<IvCode, ''>, string[]>>;
  /** The source says something, but in no words that the app knows. Never sent. */
  isUnclear?: boolean;
}

export interface IvReportDrug extends IvSelectedAgent {
  productDocId?: string;
}

/** Stands for both orders of its two drugs. */
export interface IvDrugPair {
  rowAgent: string;
  colAgent: string;
  ysite: IvResultCell;
}

export interface IvSolutionRow {
  label: string;
  subtitle?: string;
  solutionCell: IvResultCell;
  ysiteCell: IvResultCell;
}

/** A drug in nutrition by vein. */
export interface IvTpnRow {
  drugTitle: string;
  notesHtml: string;
  /** How the two meet, as in "Y-Site". */
  resultType: string;
  cell: IvResultCell;
}

export interface IvCompatibilityReport {
  drugs: IvReportDrug[];
  drugDrug: { pairs: IvDrugPair[] };
  drugSolution: { common: { rows: IvSolutionRow[] }; other: { rows: IvSolutionRow[] } };
  tpn: { twoInOne: { rows: IvTpnRow[] }; threeInOne: { rows: IvTpnRow[] } };
  /** What the source itself says of the reach of its answer. */
  notice?: string;
}

export interface IvSection {
  label: string;
  html: string;
}

/** One study behind a result. */
export interface IvResultDocument {
  documentId: string;
  title: string;
  compatibilityLabel: string;
  compatibilityClassName: string;
  primaryAgent?: { name: string; concentration?: string; tradeName?: string; manufacturer?: string };
  primaryAgentLine?: string;
  solution?: { name: string; manufacturer?: string };
  solutionLine?: string;
  information?: IvSection[];
  testParameters?: IvSection[];
  sections?: IvSection[];
  reference?: { code?: string; text?: string };
}

export interface IvProductInfo {
  title: string;
  sections: IvSection[];
  references?: { html: string }[];
}
