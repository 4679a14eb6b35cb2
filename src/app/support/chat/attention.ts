import { inject, Injectable, signal } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { DOCUMENT } from '@angular/common';
import { filter, fromEvent, merge, skip, type Observable } from 'rxjs';

/** Whether somebody may be looking at the chat: nothing is asked of the server for a page that nobody sees. */
@Injectable()
export class Attention {
  private readonly document = inject(DOCUMENT);
  /** The screen kit keeps a page alive behind the next one. */
  readonly isPageInFront = signal(true);

  get isHere(): boolean {
    return this.isPageInFront() && this.document.visibilityState !== 'hidden';
  }

  /** Somebody looks again. */
  readonly returned$: Observable<unknown> = merge(
    toObservable(this.isPageInFront).pipe(skip(1)),
    fromEvent(this.document, 'visibilitychange'),
  ).pipe(filter(() => this.isHere));
}
