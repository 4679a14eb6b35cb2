/*
 * Opens a sheet that shows the progress of one summary or translation and gives the code doing the
 * work a handle on it. ProgressSheets loads the component, waits until its view has registered
 * itself, and wraps modal and view in a ProgressSheet. The worker passes the sheet's signal to its
 * requests, reports progress, and ends with complete, fail or close. These endings wait for the
 * same promise, which settles when the sheet is gone and the hold on the back action is released.
 */
import { inject, Injectable } from '@angular/core';
import { DialogsService } from '../../core/ui/dialogs.service';
import { failureMessage } from '../ai-errors';
import type { ContentAiProgressSummarizeModalComponent } from './progress-summarize.modal';

export interface ProgressSheetOptions {
  title: string;
  language?: 'fa' | 'en';
  mode: 'summarize' | 'translate';
}

/** The sheet of one piece of work. */
export class ProgressSheet {
  private readonly cancelled = new AbortController();
  /** Ends when the reader cancels. */
  readonly signal = this.cancelled.signal;
  private readonly closed: Promise<void>;

  constructor(
    private readonly modal: HTMLIonModalElement,
    private readonly view: ContentAiProgressSummarizeModalComponent,
    release: Promise<() => Promise<void>>,
  ) {
    // The signal is aborted when closing begins, not after the animation, so the work stops early.
    // The hold is released only once the sheet has gone. Closing from code with the role 'cancel'
    // aborts the signal just as the reader's cancel does.
    this.closed = modal.onWillDismiss().then(({ role }) => {
      if (role === 'cancel') this.cancelled.abort();
      return modal.onDidDismiss().then(async () => (await release)());
    });
  }

  setProgress(fraction: number, status = ''): void {
    this.view.setProgress(fraction, status);
  }

  /** Shows for a moment that it is done, then closes. */
  async complete(status: string, momentMs = 280): Promise<void> {
    this.view.markComplete(status);
    // Leaves the finished state visible, 280 ms unless told otherwise, before the sheet is
    // dismissed.
    await new Promise((resolve) => setTimeout(resolve, momentMs));
    await this.close('complete');
  }

  /** Shows what went wrong until the reader closes the sheet. */
  async fail(error: unknown, fallback?: string): Promise<void> {
    this.view.markFailed(failureMessage(error, fallback));
    // The sheet is not dismissed from here; the caller waits as long as the reader leaves it open.
    await this.closed;
  }

  async close(role: 'complete' | 'cancel'): Promise<void> {
    // A dismissal that fails counts as false, and the wait below ends at once if the sheet had
    // already closed.
    await this.modal.dismiss(undefined, role).catch(() => false);
    await this.closed;
  }
}

@Injectable({ providedIn: 'root' })
export class ProgressSheets {
  private readonly dialogs = inject(DialogsService);

  async open(options: ProgressSheetOptions): Promise<ProgressSheet> {
    const { ContentAiProgressSummarizeModalComponent } = await import('./progress-summarize.modal');
    // The `!` holds because the promise on the next line runs its executor immediately, so the
    // function is set before it goes into the modal's properties.
    let registerController!: (view: ContentAiProgressSummarizeModalComponent) => void;
    const started = new Promise<ContentAiProgressSummarizeModalComponent>((resolve) => (registerController = resolve));
    const modal = await this.dialogs.modal({
      component: ContentAiProgressSummarizeModalComponent,
      componentProps: { ...options, registerController },
      cssClass: 'content-ai-progress-summarize-modal',
      backdropDismiss: false,
    });
    // The view arrives through registerController; without that call, open would never finish.
    const view = await started;
    return new ProgressSheet(
      modal,
      view,
      this.dialogs.holdBack(() => view.cancel()),
    );
  }
}
