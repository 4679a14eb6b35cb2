/*
 * Shows how one infusion product is prepared and stored, read by the id in the query. Every query
 * stores the id and starts a load, and the button of the error state starts the same load again
 * with the stored id. Three signals steer the template: loading goes first, then a product if
 * there is one, and what remains is the error. A load that has been overtaken by a newer one
 * leaves them alone.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { alertCircleOutline } from 'ionicons/icons';
import { latestRequest } from '../../core/state/latest-request';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { buildMicromedexIvResultsRoute } from '../../library/drug-references/drug-routes';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import type { IvProductInfo } from '../micromedex-records';
import { asReply, MicromedexService } from '../micromedex.service';
import { ModuleBook } from '../module-book';
import { ModuleHeadComponent } from '../module-head.component';
import { frameTexts, infusionTexts, productTexts as texts } from '../texts';
import { readProduct } from './result-documents';

/** How a product is prepared and stored. */
@Component({
  selector: 'app-micromedex-iv-product',
  imports: [ListSkeletonComponent, ModuleHeadComponent, PageStateComponent, SafeHtmlDirective, SharedModule],
  providers: [ModuleBook],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <app-module-head [heading]="texts.title" (left)="onBack()" />
    <ion-content>
      <main class="t-fit" dir="ltr" lang="en">
        @if (loading()) {
          <app-list-skeleton [rows]="4" role="status" />
        } @else if (product(); as found) {
          <h2>{{ found.title }}</h2>
          <dl class="t-panel">
            @for (section of found.sections; track $index) {
              <dt>{{ section.label }}:</dt>
              <dd keepsMeasures [appSafeHtml]="section.html"></dd>
            }
            @if (found.references?.length) {
              <dt>{{ texts.references }}</dt>
              <dd>
                @for (reference of found.references; track $index) {
                  <div [appSafeHtml]="reference.html"></div>
                }
              </dd>
            }
          </dl>
          <p class="by">{{ poweredBy }}</p>
        } @else {
          <app-page-state
            icon="alert-circle-outline"
            tone="bad"
            [text]="error()"
            [action]="productDocId ? frame.tryAgain : ''"
            (act)="loadProduct()"
          />
        }
      </main>
    </ion-content>
  `,
  styleUrl: './facts.css',
  styles: `
    h2 {
      font-size: var(--t-l);
      font-weight: 800;
      line-height: 1.4;
    }
    dt:first-of-type,
    dd:first-of-type {
      border-top: 0;
    }
  `,
})
export class MicromedexIvProductPage {
  private readonly micromedex = inject(MicromedexService);
  private readonly book = inject(ModuleBook);
  private readonly requests = latestRequest();
  /**
   * A plain field and not a signal, so under OnPush its change alone does not redraw the page; the
   * signals that loadProduct sets next do. The template reads it to offer another try just where
   * there is an id to try with.
   */
  protected productDocId = '';

  protected readonly texts = texts;
  protected readonly frame = frameTexts;
  protected readonly poweredBy = infusionTexts.poweredBy;
  /**
   * True from the start, or the template would fall through to the error state with an empty text
   * before the first query arrives.
   */
  protected readonly loading = signal(true);
  protected readonly error = signal('');
  protected readonly product = signal<IvProductInfo | null>(null);

  constructor() {
    addIcons({ alertCircleOutline });
    this.book.query.subscribe((query) => {
      // Has to precede loadProduct, which takes the id from the field. A missing id and one of
      // mere blanks both become empty.
      this.productDocId = query.get('productDocId')?.trim() ?? '';
      void this.loadProduct();
    });
  }

  protected async loadProduct(): Promise<void> {
    const { productDocId } = this;
    // Comes before the return for an empty id, so that a query without one also outdates a request
    // still running, whose product would otherwise appear in place of the noId message.
    const isCurrent = this.requests.begin();
    // The former product goes at once: if the new load fails, the page must not show another
    // product's storage data under this id.
    this.product.set(null);
    this.error.set(productDocId ? '' : texts.noId);
    this.loading.set(!!productDocId);
    if (!productDocId) return;
    const { success, product, error } = await asReply(this.micromedex.getIvProductInfo(productDocId, this.book.context()));
    // From here on no further wait follows, so loading, product and error change in one go and the
    // page is not drawn halfway between them.
    if (!isCurrent()) return;
    this.loading.set(false);
    this.product.set(success ? readProduct(product) : null);
    // Covers both ways to end without a product: a reply that failed, and one that succeeded but
    // from which readProduct made nothing. The second shows the general text unless the reply
    // brings an error of its own.
    if (!this.product()) this.error.set(error || texts.failed);
  }

  protected onBack(): void {
    this.book.back(buildMicromedexIvResultsRoute);
  }
}
