import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { Draft } from './draft';

/** What the user has begun to write, thread by thread, for as long as the chat is open. */
@Injectable()
export class Drafts {
  private readonly kept = new Map<string | null, Draft>();
  readonly current = signal(new Draft(null));

  constructor() {
    inject(DestroyRef).onDestroy(() => this.forget());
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
  forget(): void {
    for (const draft of this.kept.values()) draft.detach();
    this.kept.clear();
    this.current.set(new Draft(null));
  }
}
