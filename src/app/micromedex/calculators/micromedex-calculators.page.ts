/*
 * Lists clinical calculators as panels with title, category, description and formula text; nothing
 * here computes a result. Each emission of the book's query starts a load, and so does the retry
 * button. The load asks the service with the book's present context and passes the outcome to the
 * template through the signals for loading, failure and entries. Loads may overlap, so each takes
 * a check from the shared request guard and drops its reply once a later load has begun.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { latestRequest } from '../../core/state/latest-request';
import { readEntries } from '../../core/transport/replies';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { SharedModule } from '../../core/ui/shared.module';
import { buildMicromedexRoute } from '../../library/drug-references/drug-routes';
import type { MicromedexCalculator } from '../micromedex-records';
import { asReply, MicromedexService } from '../micromedex.service';
import { ModuleBook } from '../module-book';
import { ModuleHeadComponent } from '../module-head.component';
import { calculatorTexts as texts, frameTexts } from '../texts';

/** The formulas of the clinical calculators, to read. */
@Component({
  selector: 'app-micromedex-calculators',
  imports: [ListSkeletonComponent, ModuleHeadComponent, SharedModule],
  providers: [ModuleBook],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <app-module-head [heading]="texts.title" (left)="onBack()" />
    <ion-content>
      <main class="t-fit" dir="ltr" lang="en">
        @if (loading()) {
          <app-list-skeleton role="status" />
        } @else if (loadError()) {
          <p [appFailure]="loadError()">
            <button type="button" class="t-button t-line" (click)="load()">{{ frame.tryAgain }}</button>
          </p>
        }
        @for (calculator of calculators(); track calculator.title + $index) {
          <article class="t-panel">
            <h2>{{ calculator.title }}</h2>
            <p class="group">{{ calculator.category }}</p>
            <p>{{ calculator.description }}</p>
            <pre><code>{{ calculator.formula }}</code></pre>
          </article>
        }
      </main>
    </ion-content>
  `,
  styles: `
    main {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(min(100%, 420px), 1fr));
      gap: var(--t-3);
      padding-block: var(--t-4) var(--t-7);
    }
    app-list-skeleton,
    .t-notice {
      grid-column: 1 / -1;
      margin: 0;
    }
    article {
      display: grid;
      align-content: start;
      gap: var(--t-1);
      padding: var(--t-4);
      user-select: text;
    }
    h2,
    p,
    pre {
      margin: 0;
    }
    h2 {
      font-size: var(--t-m);
      font-weight: 800;
    }
    .group {
      color: var(--t-brand-ink);
      font-size: var(--t-s);
      font-weight: 600;
    }
    pre {
      margin-top: var(--t-2);
      padding: var(--t-3);
      border-radius: var(--t-round);
      background: var(--t-page);
      font-size: var(--t-s);
      line-height: 1.6;
      text-align: left;
      /* Half a formula is a wrong one. */
      white-space: pre-wrap;
      overflow-wrap: anywhere;
    }
  `,
})
export class MicromedexCalculatorsPage {
  private readonly micromedex = inject(MicromedexService);
  private readonly requests = latestRequest();
  private readonly book = inject(ModuleBook);
  protected readonly texts = texts;
  protected readonly frame = frameTexts;
  /**
   * Starts true, so the skeleton stands there from the first paint and not an empty page, until
   * the first reply is in.
   */
  protected readonly loading = signal(true);
  protected readonly loadError = signal('');
  protected readonly calculators = signal<readonly MicromedexCalculator[]>([]);

  constructor() {
    // The constructor makes no other call to load(), so the first list also hangs on an emission
    // of this query.
    this.book.query.subscribe(() => void this.load());
  }

  protected async load(): Promise<void> {
    // Has to come before the await: beginning a new load is what makes the check of an earlier one
    // turn false.
    const isCurrent = this.requests.begin();
    this.loading.set(true);
    this.loadError.set('');
    // The context is read at the moment of asking, so a retry goes out with the book as it is now.
    const reply = await asReply(this.micromedex.getCalculators(this.book.context()));
    // An outdated load leaves without touching loading, because the newer one is still running and
    // will switch it off itself.
    if (!isCurrent()) return;
    this.loading.set(false);
    // What was there before stays under the reason.
    const calculators = reply.success && readEntries(reply.calculators, (calculator) => calculator);
    // An array is truthy even when empty, so an empty list replaces the old one without an error.
    // A failed reply gives false here and leaves the signal alone. The entries pass through
    // unchanged, so the cast checks none of their fields.
    if (calculators) this.calculators.set(calculators as unknown as MicromedexCalculator[]);
    else this.loadError.set(reply.error || texts.failed);
  }

  protected onBack(): void {
    this.book.back(buildMicromedexRoute);
  }
}
