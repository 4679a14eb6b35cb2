/*
 * Holds the state of one running job as signals and renders it; the job itself runs elsewhere. On
 * init the component hands itself to the registerController callback, whose owner then reports
 * through setProgress and ends with markComplete or markFailed. Those two set the flags from which
 * isRunning is derived, and isRunning decides the button's label and the role of the dismissal. No
 * method here resets the flags, so one instance serves one run.
 */
import { ChangeDetectionStrategy, Component, computed, input, signal, ViewEncapsulation, type OnInit } from '@angular/core';
import { progressTexts as texts } from '../texts';
import { tidyServiceMessage } from '../tidy-service-message';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';

/** Shows how far a translation or a summary is; whoever does the work drives it. */
@Component({
  selector: 'app-content-ai-progress-summarize-modal',
  imports: [MixedTextDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The modal around this component is drawn here too, so that no page loads these styles before.
  encapsulation: ViewEncapsulation.None,
  template: `
    <h2 [appMixedText]="headerLabel()"></h2>
    <p class="status" [class.failed]="isFailed()" role="status" dir="auto">{{ statusMessage() }}</p>
    <div
      class="track"
      role="progressbar"
      aria-valuemin="0"
      aria-valuemax="100"
      [attr.aria-label]="headerLabel()"
      [attr.aria-valuenow]="percent()"
    >
      <i [style.inline-size.%]="progress() * 100"></i>
    </div>
    <b class="percent" [style.visibility]="isFailed() ? 'hidden' : null">{{ percentLabel() }}</b>
    <button type="button" class="t-button" [class.t-line]="isRunning()" (click)="cancel()">
      {{ isRunning() ? texts.cancel : texts.close }}
    </button>
  `,
  styleUrl: './progress-summarize.modal.css',
})
export class ContentAiProgressSummarizeModalComponent implements OnInit {
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;

  readonly title = input('');
  readonly language = input<'fa' | 'en'>('fa');
  readonly mode = input<'summarize' | 'translate'>('summarize');
  readonly registerController = input<(sheet: ContentAiProgressSummarizeModalComponent) => void>();

  protected readonly texts = texts;
  readonly progress = signal(0);
  readonly statusMessage = signal<string>(texts.preparing);
  readonly isComplete = signal(false);
  readonly isFailed = signal(false);
  protected readonly isRunning = computed(() => !this.isComplete() && !this.isFailed());
  readonly headerLabel = computed(() => {
    // Translating has one header whatever the language; only a summary's header depends on it.
    const label = texts.headers[this.mode() === 'translate' ? 'translate' : this.language() === 'en' ? 'en' : 'fa'];
    return this.title() ? `${label} — ${this.title()}` : label;
  });
  /**
   * Rounded, so 0.456 shows as 46, and 0.996 already shows as 100 while the job still runs.
   */
  protected readonly percent = computed(() => Math.round(this.progress() * 100));
  readonly percentLabel = computed(() => `${this.percent()}%`);

  ngOnInit(): void {
    // Inputs are not yet bound in the constructor, so the callback can be read here at the
    // earliest.
    this.registerController()?.(this);
  }

  setProgress(fraction: number, status = ''): void {
    // Clamped to 0–1, as the bar's width and aria-valuenow derive from it: 1.2 becomes 1.
    this.progress.set(Math.min(1, Math.max(0, fraction)));
    // An empty status keeps the message already shown.
    if (status) this.statusMessage.set(status);
  }

  markComplete(status: string = texts.ready): void {
    this.isComplete.set(true);
    this.setProgress(1, status);
  }

  markFailed(message: string): void {
    // Progress stays where it stopped; the template hides the percentage instead.
    this.isFailed.set(true);
    this.statusMessage.set(tidyServiceMessage(message));
  }

  cancel(): void {
    // The role tells the opener whether a running job was cancelled or a finished one merely
    // closed. Cancelling sets neither flag, so stopping the work is up to whoever reads that role.
    const isOver = !this.isRunning();
    if (!isOver) this.statusMessage.set(texts.cancelling);
    void this.modal?.dismiss(undefined, isOver ? 'close' : 'cancel');
  }
}
