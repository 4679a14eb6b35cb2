import { inject, Injectable } from '@angular/core';
import type { EditionNote } from '../article/edition-note';
import { AuthService } from '../core/session/auth.service';
import type { DrugInteraction, DuplicateTherapy } from './interaction-records';
import { KeptForPerson } from '../core/session/kept-for-person';
import type { RegimenDrug } from './regimen.store';

/** What was asked and what came back, as the results page and the report show it. */
export interface InteractionAnalysis {
  /** In the order of the source. */
  interactions: DrugInteraction[];
  /** Empty in the view of a single drug, as is the number of pairs. */
  duplicateTherapies: DuplicateTherapy[];
  checkedPairs: number;
  /** The whole regimen as it was sent, with the entries that were left out. */
  selectedDrugs: RegimenDrug[];
  /** Duplicate therapies were asked for, and the source told of them. */
  includeDuplicateTherapy: boolean;
  bookTitle: string;
  bookId: string;
  folderName: string;
  /** All that is known of one drug, in place of a regimen. */
  singleDrugAnalysis?: boolean;
  /** Of the package that answered. */
  edition?: EditionNote | null;
  /** Stood in the search field and was not picked, so that nobody checked it. */
  notPicked?: string;
  /** The pairs that nobody compared, or the single drug. */
  notCompared?: string[];
  /** What the source itself says of the reach of its answer. */
  notice?: string;
}

/** The last analysis while the app runs. */
@Injectable({ providedIn: 'root' })
export class InteractionAnalysisStore {
  private readonly analysis = new KeptForPerson<InteractionAnalysis | null>(inject(AuthService), () => null);

  set(analysis: InteractionAnalysis): void {
    this.analysis.set(analysis);
  }

  peek(): InteractionAnalysis | null {
    return this.analysis.get();
  }
}
