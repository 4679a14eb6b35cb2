import { inject, Injectable } from '@angular/core';
import { Subject } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { nextTask } from '../../core/ui/in-pieces';
import { MedicalAiChatService } from '../medical-ai-chat.service';
import { threadActivityTime } from './thread-order';
import type { MedicalAiThreadStore } from './thread-records';
import { mostThreads, ThreadStore } from './thread-store';

/** What goes out in one round: what the server has not heard of, then the most recent of the others. */
function newsFirst({ threads, unsynced }: MedicalAiThreadStore) {
  const news = threads.filter(({ id }) => id in unsynced);
  const sent = [...news, ...threads.filter(({ id }) => !(id in unsynced))].slice(0, mostThreads);
  const waiting = new Set(news.slice(mostThreads).map(({ id }) => id));
  const marks = Object.fromEntries(Object.entries(unsynced).filter(([id]) => !waiting.has(id)));
  return { sent, marks, isAll: !waiting.size };
}

/**
 * Keeps the conversations of this device and those of the server in step. Each round reads before it writes, since
 * another device may have gone on with the same conversation.
 */
@Injectable({ providedIn: 'root' })
export class ThreadSync {
  private readonly auth = inject(AuthService);
  private readonly chat = inject(MedicalAiChatService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly store = inject(ThreadStore);
  private readonly taken = new Subject<{ store: MedicalAiThreadStore; isWhole: boolean }>();
  private running: Promise<void> | null = null;
  private hasNews = false;
  private isOpening = false;

  /** What there is after the server was heard; "whole" when its list has taken the place of the one here. */
  readonly taken$ = this.taken.asObservable();

  /** One round at a time: a change that comes meanwhile begins the next. Never fails; what did not get through is kept. */
  synchronise({ isOpening = false } = {}): Promise<void> {
    this.hasNews = true;
    this.isOpening ||= isOpening;
    this.running ??= this.runRounds().finally(() => (this.running = null));
    return this.running;
  }

  /** For what must not wait until the page is opened again. */
  async sendUnsent(): Promise<void> {
    const owner = this.chat.getOwnerKey();
    const { unsynced } = this.store.loadThreads(owner);
    if (Object.keys(unsynced).length || this.store.loadPendingDeletes(owner).length) await this.synchronise();
  }

  private async runRounds(): Promise<void> {
    while (this.hasNews) {
      const replaces = this.isOpening;
      this.hasNews = this.isOpening = false;
      await this.runRound(replaces).catch(() => {});
    }
  }

  private async runRound(replaces: boolean): Promise<void> {
    if (!this.auth.isAuthenticated || !this.connectivity.isOnline) return;
    const owner = this.chat.getOwnerKey();
    const isMine = this.auth.whileSameUser();
    const replaced = replaces ? this.store.loadThreads(owner) : null;
    await this.flushPendingDeletes(owner, isMine).catch(() => {});
    if (!isMine()) return;
    const reply = await this.chat.loadThreadsFromServer();
    if (!isMine()) return;
    const store = this.store.takeServerThreads(owner, reply, replaced);
    this.taken.next({ store, isWhole: replaces });
    const { sent, marks, isAll } = newsFirst(store);
    // Long conversations take their time to read and to write: whoever types does not wait for both.
    await nextTask();
    if (!isMine()) return;
    await this.chat.syncThreadsToServer(sent);
    if (!isMine()) return;
    this.store.markSynced(owner, marks);
    // What another window sent meanwhile may have been overtaken by these older words.
    const now = new Map(this.store.loadThreads(owner).threads.map((thread) => [thread.id, threadActivityTime(thread)]));
    const isOld = sent.some((thread) => (now.get(thread.id) ?? 0) > threadActivityTime(thread));
    this.hasNews ||= !isAll || isOld;
  }

  /** In the order in which they were queued; the first that fails keeps itself and the rest. */
  private async flushPendingDeletes(owner: string, isMine: () => boolean): Promise<void> {
    for (const id of this.store.loadPendingDeletes(owner)) {
      await this.chat.deleteThreadOnServer(id);
      if (!isMine()) return;
      this.store.unqueueThreadDelete(owner, id);
    }
  }
}
