import { DestroyRef, inject } from '@angular/core';

/**
 * Guards a page against late answers: only the newest request of its kind may change the page, and none may
 * once its owner is gone.
 *
 *     const isCurrent = this.search.begin();
 *     const reply = await …;
 *     if (!isCurrent()) return;
 */
export class LatestRequest {
  private newest = 0;

  begin(): () => boolean {
    const mine = ++this.newest;
    return () => mine === this.newest;
  }

  /** The owner is gone or the question no longer matters: every running request is now late. */
  cancel(): void {
    this.newest++;
  }
}

/** A guard that ends with the component or service that asks for it (call it where injection works). */
export function latestRequest(): LatestRequest {
  const guard = new LatestRequest();
  inject(DestroyRef).onDestroy(() => guard.cancel());
  return guard;
}
