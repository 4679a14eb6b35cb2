/*
 * Loads the studies behind one infusion result and keeps track of which one is unfolded, at most
 * one at a time. Each query from the module book yields a list of ids and starts a load; the load
 * resets the signals, asks the service and writes its answer back unless a newer load has begun.
 * It ends either with documents, the first of them open, or with an error text.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  checkmarkCircle,
  chevronDownOutline,
  chevronUpOutline,
  closeCircle,
  helpCircle,
  removeOutline,
} from 'ionicons/icons';
import { latestRequest } from '../../core/state/latest-request';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { buildMicromedexIvResultsRoute } from '../../library/drug-references/drug-routes';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import type { IvResultDocument } from '../micromedex-records';
import { asReply, MicromedexService } from '../micromedex.service';
import { ModuleBook } from '../module-book';
import { ModuleHeadComponent } from '../module-head.component';
import { documentTexts as texts, frameTexts, infusionTexts } from '../texts';
import { iconOfClass } from './outcome-icons';
import { informationSections, readDocumentIds, readDocuments, referenceText, testParameterSections } from './result-documents';

/** The studies behind one result. */
@Component({
  selector: 'app-micromedex-iv-detail',
  imports: [ListSkeletonComponent, ModuleHeadComponent, PageStateComponent, SafeHtmlDirective, SharedModule],
  providers: [ModuleBook],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './micromedex-iv-detail.page.html',
  styleUrls: ['./facts.css', './micromedex-iv-detail.page.css'],
})
export class MicromedexIvDetailPage {
  private readonly micromedex = inject(MicromedexService);
  private readonly book = inject(ModuleBook);
  private readonly requests = latestRequest();

  protected readonly texts = texts;
  protected readonly frame = frameTexts;
  protected readonly poweredBy = infusionTexts.poweredBy;
  /**
   * A template reaches just the members of its class, hence these imported functions are held as
   * fields.
   */
  protected readonly iconName = iconOfClass;
  protected readonly informationSections = informationSections;
  protected readonly testParameterSections = testParameterSections;
  protected readonly referenceText = referenceText;

  protected readonly loading = signal(true);
  protected readonly error = signal('');
  protected readonly documents = signal<readonly IvResultDocument[]>([]);
  /** All documents of the result. */
  protected readonly asked = signal<readonly string[]>([]);
  /**
   * Empty while none is open. Since it holds a single id, opening one document closes the other.
   */
  private readonly expandedDocumentId = signal('');

  constructor() {
    addIcons({
      alertCircleOutline,
      checkmarkCircle,
      chevronDownOutline,
      chevronUpOutline,
      closeCircle,
      helpCircle,
      removeOutline,
    });
    // Not awaited: a further query may arrive while a load is still running, which is why
    // loadDetails checks whether it is current.
    this.book.query.subscribe((query) => void this.loadDetails(readDocumentIds(query.get('documentIds'))));
  }

  protected async loadDetails(ids: readonly string[]): Promise<void> {
    // Begun before the check for ids, so that a query without any also outdates a load still under
    // way. Otherwise its late answer would replace the noIds message.
    const isCurrent = this.requests.begin();
    this.asked.set(ids);
    this.documents.set([]);
    this.error.set(ids.length ? '' : texts.noIds);
    this.loading.set(ids.length > 0);
    if (!ids.length) return;
    const { success, details, error } = await asReply(this.micromedex.getIvResultDetails(ids, this.book.context()));
    // Stands before the first write after the wait. An outdated load must not even end the loading
    // state, which by now belongs to its successor.
    if (!isCurrent()) return;
    this.loading.set(false);
    // A failed reply and one without a readable document end alike, in an error. The reply's own
    // text goes before the general one.
    const documents = success ? readDocuments(details?.documents) : [];
    if (!documents.length) return this.error.set(error || texts.failed);
    this.documents.set(documents);
    // The list has at least one entry here, as an empty one has returned above.
    this.expandedDocumentId.set(documents[0].documentId);
  }

  /**
   * With a open, b closes a and opens b; a second call with b leaves none open.
   */
  protected toggleDocument(id: string): void {
    this.expandedDocumentId.update((open) => (open === id ? '' : id));
  }

  protected isExpanded(id: string): boolean {
    return this.expandedDocumentId() === id;
  }

  protected onBack(): void {
    this.book.back(buildMicromedexIvResultsRoute);
  }
}
