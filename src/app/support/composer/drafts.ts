import { inject, Injectable, signal } from '@angular/core';
import { AuthService } from '../../core/session/auth.service';
import { supportDraftPrefix } from '../../core/settings/storage-keys';
import { Draft } from './draft';

/** What the user has begun to write or could not send, thread by thread: files while the app is open, words until they go. */
@Injectable({ providedIn: 'root' })
export class Drafts {
  private readonly auth = inject(AuthService);
  private readonly kept = new Map<string | null, Draft>();
  readonly current = signal(new Draft(null));

  constructor() {
    let isSameUser = this.auth.whileSameUser();
    this.auth.session$.subscribe(() => {
      if (!isSameUser()) this.forget();
      isSameUser = this.auth.whileSameUser();
    });
    window.addEventListener('storage', ({ key }) => {
      // What another window has sent off must not wait here to be sent again.
      for (const draft of this.kept.values()) if (draft.key === key) draft.readAgain();
    });
    window.addEventListener('beforeunload', (event) => {
      // A recording or a picture cannot be written again as words can: the browser asks first.
      if ([...this.kept.values()].some((draft) => draft.holdsFile)) event.preventDefault();
    });
  }

  open(threadId: string | null): void {
    const draft = this.kept.get(threadId) ?? new Draft(threadId, `${supportDraftPrefix}${this.auth.username}:${threadId ?? ''}`);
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
