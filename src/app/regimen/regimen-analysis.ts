/*
 * Sends the regimen or one drug to the interactions service and, if the answer is still wanted,
 * stores it and opens the results page. Both public checks take a snapshot of what is asked, start
 * the request, raise their loading signal and hand over to `finish`. There the answer has to pass
 * three gates: it belongs to the latest request, the same user is still there, and it succeeded.
 * The two kinds of check share one request counter, so a newer one outdates the older.
 */
import { inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { openPage } from '../article/ways/open-page';
import { AuthService } from '../core/session/auth.service';
import { latestRequest } from '../core/state/latest-request';
import { interactionsResultsRoutePath } from '../library/drug-references/drug-routes';
import { getBookId } from '../library/records/book-id';
import { CheckerBook } from './checker-book';
import { checkedIds } from './checked-drugs';
import { DrugInteractionsService } from './drug-interactions.service';
import { InteractionAnalysisStore, type InteractionAnalysis } from './interaction-analysis';
import type { InteractionCheckResult } from './interaction-records';
import { Regimen } from './regimen';
import type { RegimenDrug } from './regimen.store';
import { builderTexts as texts, serviceTexts } from './texts';

/**
 * What is known before the answer. The omitted fields are filled in from the result in `finish`.
 */
type Asked = Omit<InteractionAnalysis, 'interactions' | 'duplicateTherapies' | 'checkedPairs' | 'notCompared' | 'notice'>;

/** Has a regimen or a single drug checked and opens the results. */
@Injectable()
export class RegimenAnalysis {
  private readonly service = inject(DrugInteractionsService);
  private readonly analysisStore = inject(InteractionAnalysisStore);
  private readonly auth = inject(AuthService);
  private readonly book = inject(CheckerBook);
  private readonly regimen = inject(Regimen);
  private readonly router = inject(Router);
  private readonly requests = latestRequest();

  readonly analyzing = signal(false);
  /**
   * The id of the drug whose list is loading, or null when none is.
   */
  readonly singleDrugLoadingId = signal<number | null>(null);
  readonly analyzeError = signal('');

  /** Results that come after this open nothing. */
  stop(): void {
    this.requests.cancel();
    this.analyzing.set(false);
    this.singleDrugLoadingId.set(null);
  }

  /** `notPicked` was typed beside the regimen. */
  async analyzeRegimen(notPicked = ''): Promise<void> {
    // A running lookup of one drug does not block this; it is overtaken. A second analysis is
    // refused while the first one runs.
    if (this.analyzing() || this.book.sendToSignIn()) return;
    // What is changed from here on was not checked, so the results name what was sent.
    const selectedDrugs = this.regimen.selectedDrugs();
    const includeDuplicateTherapy = this.regimen.includeDuplicateTherapy();
    const context = this.book.interactionContext();
    const asked = {
      ...this.asked(context.folderName),
      selectedDrugs: [...selectedDrugs],
      includeDuplicateTherapy,
      ...(notPicked && { notPicked }),
    };
    const answer = this.service.checkInteractions(checkedIds(selectedDrugs), includeDuplicateTherapy, context);
    // An overtaken lookup returns from `finish` without touching the signals, so its loading mark
    // has to be removed here.
    this.singleDrugLoadingId.set(null);
    this.analyzing.set(true);
    await this.finish(answer, asked, { failed: serviceTexts.checkFailed, threw: texts.analysisThrew[context.mode] });
  }

  /** All interactions of one drug, whether it is included or not. */
  async viewDrugInteractions(drug: RegimenDrug): Promise<void> {
    const id = Number(drug.id);
    // Written as `!(id > 0)` so that NaN is refused as well as 0 and the negative ids of drugs
    // carried over from another book.
    if (!(id > 0) || this.analyzing() || this.singleDrugLoadingId() || this.book.sendToSignIn()) return;
    const context = this.book.interactionContext();
    // A drug switched off in the regimen is marked as included here, or the results would treat
    // the one drug asked about as left out.
    const selectedDrugs = [{ ...drug, included: true }];
    const asked = {
      ...this.asked(context.folderName),
      selectedDrugs,
      includeDuplicateTherapy: false,
      singleDrugAnalysis: true,
    };
    const answer = this.service.getInteractionsForDrug(id, context);
    this.singleDrugLoadingId.set(id);
    await this.finish(answer, asked, { failed: texts.lookupFailed, threw: texts.lookupThrew[context.mode] });
  }

  private asked(folderName: string) {
    const { bookTitle } = this.book.address();
    // Guests may see what the usual database says; a book that was named may want them to sign in.
    const bookId = getBookId(this.book.book());
    return { bookId, bookTitle, folderName, edition: this.book.edition() };
  }

  private async finish(
    answer: Promise<InteractionCheckResult>,
    asked: Asked,
    told: { failed: string; threw: string },
  ): Promise<void> {
    // This runs before the first await, so the request counts as the latest as soon as the public
    // method has called `finish`.
    const isCurrent = this.requests.begin();
    const isSameUser = this.auth.whileSameUser();
    this.analyzeError.set('');
    // A rejection becomes null, which keeps it apart from an answer with `success: false`. Null
    // shows the `threw` text; a failed answer shows its own error, or `failed` if it has none.
    const result = await answer.catch(() => null);
    // This has to come before `stop()`, which would otherwise cancel the newer request and clear
    // its loading signal.
    if (!isCurrent()) return;
    // Done before the user is compared, so the loading signals go down even when the answer is
    // dropped for another person.
    this.stop();
    if (!isSameUser()) return;
    if (!result?.success) return this.analyzeError.set(result ? result.error || told.failed : told.threw);
    const { interactions, duplicateTherapies, checkedPairs, duplicatesUnknown, notCompared, notice } = result;
    const isSingle = !!asked.singleDrugAnalysis;
    // A single lookup compares no pairs within the regimen, so it reports 0 pairs and no
    // duplicates. If the source could not tell about duplicates, the flag turns false although
    // screening was asked for, and the results do not claim it was done.
    await this.openAnalysisResults({
      ...asked,
      interactions,
      duplicateTherapies: isSingle ? [] : duplicateTherapies,
      checkedPairs: isSingle ? 0 : checkedPairs,
      includeDuplicateTherapy: asked.includeDuplicateTherapy && !duplicatesUnknown,
      ...(notCompared && { notCompared }),
      ...(notice && { notice }),
    });
  }

  private async openAnalysisResults(analysis: InteractionAnalysis): Promise<void> {
    this.analysisStore.set(analysis);
    const book = this.book.book();
    // The name keeps the next person on this device from finding it in the browser's history.
    const person = this.auth.username;
    const state = { analysis, person, offlineMode: this.book.mode(), ...(book && { book }) };
    await openPage(this.router, { path: interactionsResultsRoutePath, query: this.book.address(), state });
  }
}
