import { inject, Injectable, signal } from '@angular/core';
import { AuthService } from '../../core/session/auth.service';
import { Draft } from './draft';

/** What the user has begun to write or could not send, thread by thread, for as long as the app is open. */
@Injectable({ providedIn: 'root' })
export class Drafts {
  private readonly kept = new Map<string | null, Draft>();
  readonly current = signal(new Draft(null));

  constructor() {
    const auth = inject(AuthService);
    let isSameUser = auth.whileSameUser();
    auth.session$.subscribe(() => {
      if (!isSameUser()) this.forget();
      isSameUser = auth.whileSameUser();
    });
    window.addEventListener('beforeunload', (event) => {
      // A recording or a picture cannot be written again as words can: the browser asks first.
      if ([...this.kept.values()].some((draft) => draft.holdsFile)) event.preventDefault();
    });
  }

  open(threadId: string | null): void {
    const draft = this.kept.get(threadId) ?? new Draft(threadId);
    this.kept.set(threadId, draft);
    this.current.set(draft);
  }

  /** The thread was left: its words wait, an answer and a correction that were begun do not. */
  leave(): void {
    this.current().edit.set(null);
    this.current().replyTarget.set(null);
  }

  /** For another person. */
  private forget(): void {
    for (const draft of this.kept.values()) draft.detach();
    this.kept.clear();
    this.current.set(new Draft(null));
  }
}
