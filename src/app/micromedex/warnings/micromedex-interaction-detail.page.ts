/*
 * Shows one interaction warning, named by the number in the page's address. Each delivery of the
 * address sets the label, the kind and the number, then starts a load; the retry button starts the
 * same load again. The reply fills a signal from which the rows of facts and the two HTML blocks
 * are derived. Loading, detail and error together choose which of the three views the template
 * shows.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { alertCircleOutline } from 'ionicons/icons';
import { latestRequest } from '../../core/state/latest-request';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { buildMicromedexInteractionsRoute } from '../../library/drug-references/drug-routes';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import type { MicromedexInteractionDetail } from '../micromedex-records';
import { asReply, MicromedexService } from '../micromedex.service';
import { ModuleBook } from '../module-book';
import { ModuleHeadComponent } from '../module-head.component';
import { checkerTexts, detailTexts as texts, frameTexts } from '../texts';
import { detailBlocks, extractTitleFromWarning, typeLabel } from './interaction-detail';
import { severityClass } from './severity';

/** All that is known of one warning. */
@Component({
  selector: 'app-micromedex-interaction-detail',
  imports: [ModuleHeadComponent, PageStateComponent, SafeHtmlDirective, SharedModule],
  providers: [ModuleBook],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <app-module-head [heading]="texts.title" (left)="onBack()" />
    <ion-content>
      <main class="t-fit" dir="ltr" lang="en">
        @if (loading()) {
          <div class="t-panel waits" role="status" [attr.aria-label]="frame.loading">
            @for (width of [40, 70, 55, 90, 80]; track $index) {
              <i class="t-skeleton" [style.width.%]="width"></i>
            }
          </div>
        } @else if (detail(); as found) {
          <dl class="t-panel">
            @for (row of facts(); track row.name) {
              <dt>{{ row.name }}</dt>
              <dd>{{ row.value }}</dd>
            }
            @if (found.severity) {
              <dt>{{ checker.severity }}</dt>
              <dd>
                <span class="severity" [attr.data-severity]="severityClass(found.severity)">{{ found.severity }}</span>
              </dd>
            }
          </dl>
          <article [appSafeHtml]="blocks().body"></article>
          @if (blocks().references) {
            <footer [appSafeHtml]="blocks().references"></footer>
          }
        } @else {
          <app-page-state
            icon="alert-circle-outline"
            tone="bad"
            [text]="error()"
            [action]="warningId ? frame.tryAgain : ''"
            (act)="loadDetail()"
          />
        }
      </main>
    </ion-content>
  `,
  styleUrls: ['./severity.css', './micromedex-interaction-detail.page.css'],
})
export class MicromedexInteractionDetailPage {
  private readonly micromedex = inject(MicromedexService);
  private readonly book = inject(ModuleBook);
  /**
   * Numbers the loads in effect, so that an answer which a later load has overtaken can be
   * dropped.
   */
  private readonly requests = latestRequest();
  private readonly label = signal('');
  private readonly interactionType = signal('');
  /**
   * A plain field, not a signal. The template still shows the right value because loadDetail sets
   * signals right after it changes.
   */
  protected warningId = 0;

  protected readonly texts = texts;
  protected readonly frame = frameTexts;
  protected readonly checker = checkerTexts;
  protected readonly severityClass = severityClass;
  /**
   * Starts as true, so the placeholder stands there until the address has been read and no empty
   * error flashes up.
   */
  protected readonly loading = signal(true);
  protected readonly error = signal('');
  protected readonly detail = signal<Partial<MicromedexInteractionDetail> | null>(null);
  protected readonly blocks = computed(() => detailBlocks(this.detail()?.detailHtml, this.detail()?.referenceHtml));
  /**
   * The reply's own kind goes before the one from the address, while for the drugs the label from
   * the address goes before the text of the warning. Severity is not among the rows because the
   * template gives it a coloured mark.
   */
  protected readonly facts = computed(() => {
    const { type, warningText, documentRating, onset } = this.detail() ?? {};
    const rows = [
      { name: texts.interactions, value: typeLabel(type, this.interactionType()) },
      { name: texts.drugs, value: this.label() || extractTitleFromWarning(warningText) },
      { name: checkerTexts.documentation, value: documentRating },
      { name: texts.onset, value: onset },
    ];
    // Rows without a value vanish with their names. The first row stays in any case, since
    // typeLabel falls back on a general word.
    return rows.filter(({ value }) => value);
  });

  constructor() {
    addIcons({ alertCircleOutline });
    // ModuleBook has read the book from the address before this runs, so loadDetail asks about the
    // right one. The subscription ends with the page.
    this.book.query.subscribe((query) => {
      this.label.set(query.get('label')?.trim() ?? '');
      this.interactionType.set(query.get('interactionType')?.trim() ?? '');
      // A missing number and a word such as "abc" both become 0, which stands for no warning.
      this.warningId = Number(query.get('warningId')) || 0;
      void this.loadDetail();
    });
  }

  protected async loadDetail(): Promise<void> {
    const { warningId } = this;
    // Begun before the number is checked, so that an address without one also overtakes a load
    // still under way.
    const isCurrent = this.requests.begin();
    this.loading.set(!!warningId);
    this.detail.set(null);
    this.error.set(warningId ? '' : texts.missingId);
    if (!warningId) return;
    // Goes through asReply, so even a rejected call comes back as a reply and cannot leave the
    // page loading.
    const reply = await asReply(this.micromedex.getInteractionDetail(warningId, this.book.context()));
    // The newer load has already set loading, detail and error; an old answer must not touch them.
    if (!isCurrent()) return;
    this.loading.set(false);
    // A success without a detail counts as not found.
    if (reply.success && reply.detail) this.detail.set(reply.detail);
    else this.error.set(reply.error || texts.notFound);
  }

  protected onBack(): void {
    this.book.back(buildMicromedexInteractionsRoute);
  }
}
