/** One hit of the drug search. */
export interface InteractionDrug {
  id: number;
  name: string;
  /** "trade" for a trade name; any other value is a generic name. */
  entryType: string;
}

export interface InteractionSearchResult {
  success: boolean;
  error?: string;
  drugs: InteractionDrug[];
}

/** Members of one of the two interacting groups. */
export interface InteractingMemberGroup {
  categoryId: number;
  categoryName: string;
  members: { id: number; name: string }[];
}

/** What two drugs do to each other. The texts of a monograph are HTML. */
export interface DrugInteraction {
  /** Identity of the monograph; several findings may share one. */
  id: number;
  /** Identity of this finding within a result, when the source gives one. */
  resultKey?: string;
  /** "X", "D", "C", "B" or "A". */
  riskRating?: string;
  riskRatingLabel?: string;
  summary: string;
  severity?: string;
  reliability?: string;
  onset?: string;
  dependencies?: string;
  management?: string;
  discussion?: string;
  footnotes?: string;
  /** The drug that is changed, and the one that changes it. */
  objectDrugId?: number;
  precipitantDrugId?: number;
  /** The two drugs, for sources that give no sides. */
  drug1Id?: number;
  drug2Id?: number;
  /** The interacting group on each side. */
  objectId?: number;
  precipitantId?: number;
  objectName?: string;
  precipitantName?: string;
  interactingMemberGroups?: InteractingMemberGroup[];
  [field: string]: unknown;
}

export interface DuplicateTherapy {
  id: number;
  description: string;
  drug1Id: number;
  drug2Id: number;
  categoryName?: string;
  drug1Name?: string;
  drug2Name?: string;
}

export interface InteractionCheckResult {
  success: boolean;
  /** Absent when successful. */
  error?: string;
  interactions: DrugInteraction[];
  duplicateTherapies: DuplicateTherapy[];
  /** How many pairs the source examined; 0 when it does not say. */
  checkedPairs: number;
  /** The source brought no readable list of duplicate therapies: nothing is known of them. */
  duplicatesUnknown?: boolean;
  /** In words, the pairs that nobody compared, or the one drug that was asked for; some sources do not tell. */
  notCompared?: string[];
  /** What the source itself says of the reach of its answer. */
  notice?: string;
}
