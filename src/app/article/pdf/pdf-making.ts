import { DestroyRef, inject, signal } from '@angular/core';
import { failureText } from '../../core/transport/failure-text';

/** The PDF that a page makes of what it shows, one at a time. Make it where injection works. */
export class PdfMaking {
  private run = new AbortController();
  readonly pdfGenerating = signal(false);
  readonly pdfError = signal('');

  constructor() {
    inject(DestroyRef).onDestroy(() => this.run.abort());
  }

  /** Another article is shown, the page is left, or the reader waits no longer: nothing opens over what comes next. */
  reset(): void {
    this.run.abort();
    this.pdfGenerating.set(false);
    this.pdfError.set('');
  }

  /** `failed` is said where the failure has no words of its own. */
  async make(deliver: (signal: AbortSignal) => Promise<unknown>, failed: string): Promise<void> {
    if (this.pdfGenerating()) return;
    const { signal } = (this.run = new AbortController());
    this.pdfGenerating.set(true);
    this.pdfError.set('');
    const error = await deliver(signal).then(
      () => '',
      (failure: unknown) => failureText(failure, failed),
    );
    if (signal.aborted) return;
    this.pdfGenerating.set(false);
    this.pdfError.set(error);
  }
}
