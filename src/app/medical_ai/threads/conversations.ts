import { computed, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent, Subject } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { medicalAiThreadsPrefix } from '../../core/settings/storage-keys';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { mapWithConcurrency } from '../../content_ai/map-with-concurrency';
import { MedicalAiChatService } from '../medical-ai-chat.service';
import { applyStoredArtifactsToMessages } from '../media/stored-artifacts';
import { completeThread } from './merge-threads';
import { createThread, deriveThreadTitle, sortThreadsByActivity, touchThread } from './thread-order';
import {
  withInlineDataOf,
  withoutInlineData,
  type MedicalAiMessage,
  type MedicalAiThread,
  type MedicalAiThreadStore,
} from './thread-records';
import { mostThreads, ThreadStore } from './thread-store';
import { ThreadSync } from './thread-sync';

/** Listings of files leave the browser connections for questions. */
const listingsAtOnce = 3;
const unsentAfterMs = 12_000;

const keepInlineData = (held: MedicalAiThread | undefined, thread: MedicalAiThread): MedicalAiThread => {
  if (!held || held === thread) return thread;
  const messages = new Map(held.messages.map((message) => [message.id, message]));
  return { ...thread, messages: thread.messages.map((message) => withInlineDataOf(messages.get(message.id), message)) };
};

/**
 * The conversations of whoever uses the app now. Pages, running answers and late files all change them here, one
 * conversation or message at a time by its id: none of them holds a list that could grow old.
 */
@Injectable({ providedIn: 'root' })
export class Conversations {
  private readonly auth = inject(AuthService);
  private readonly chat = inject(MedicalAiChatService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly store = inject(ThreadStore);
  private readonly sync = inject(ThreadSync);
  private ownerKey = '';
  /** The user has begun to work in the active conversation, so it stays whatever the server brings. */
  private isInUse = false;
  /** Conversations whose files were asked for. */
  private hydrated = new Set<string>();
  /** Where it went on with a conversation that was deleted on another device. */
  private readonly successors = new Map<string, string>();
  /** Deleted on this page: nothing of them is to stay. */
  private readonly removed = new Set<string>();
  /** Messages that were written on this page. */
  private readonly said = new Set<string>();
  private sending?: ReturnType<typeof setTimeout>;
  private readonly activeGone = new Subject<'deleted' | 'taken'>();

  private readonly list = signal<readonly MedicalAiThread[]>([]);
  /** The most recent first. */
  readonly threads = this.list.asReadonly();
  readonly activeThreadId = signal('');
  readonly activeThread = computed(() => this.list().find(({ id }) => id === this.activeThreadId()));
  readonly isLoading = signal(false);
  /**
   * The conversation in front was deleted in another window or on another device: unless a listener begins a new one, the
   * most recent takes its place. Or it was empty, and another window has begun it, maybe about another patient.
   */
  readonly activeGone$ = this.activeGone.asObservable();

  constructor() {
    this.sync.taken$.subscribe(({ store, isWhole }) => {
      this.adopt(store, isWhole, (gone) => store.deleted.includes(gone.id) && this.goOnElsewhere(gone));
    });
    this.auth.session$.subscribe(() => {
      if (!this.isOwnerGone()) return;
      this.forget();
      this.store.forget();
    });
    const changes = fromEvent<StorageEvent>(window, 'storage').pipe(takeUntilDestroyed());
    changes.subscribe(({ key, newValue }) => {
      const isOthers = key?.startsWith(medicalAiThreadsPrefix) && !this.store.holdsThreads(this.chat.getOwnerKey(), key);
      if (isOthers && newValue === null) this.store.clearLateWords(key!);
      if (this.ownerKey && this.store.holdsThreads(this.ownerKey, key)) this.followOtherWindows();
    });
  }

  /** Shows what is on the device at once, then what the server has. */
  async open(): Promise<void> {
    this.forget();
    this.ownerKey = this.chat.getOwnerKey();
    this.adopt(this.store.loadThreads(this.ownerKey));
    const isMine = this.auth.whileSameUser();
    if (this.auth.isAuthenticated && this.connectivity.isOnline) {
      this.isLoading.set(true);
      await this.sync.synchronise({ isOpening: true });
      if (!isMine()) return;
      this.isLoading.set(false);
      if (!this.isInUse) this.activeThreadId.set(this.list()[0]?.id ?? '');
    }
    if (!this.list().length) this.put(createThread());
    this.activateFirst();
    const newest = this.list().slice(0, mostThreads);
    const hydrate = async (thread: MedicalAiThread) => void (isMine() && (await this.hydrateThreadArtifacts(thread)));
    await mapWithConcurrency(newest, hydrate, listingsAtOnce);
  }

  select(threadId: string): void {
    this.isInUse = true;
    this.activeThreadId.set(threadId);
    const thread = this.activeThread();
    if (thread) void this.hydrateThreadArtifacts(thread);
  }

  keepActive(): void {
    this.isInUse = true;
  }

  /** Goes on where a question was being written; a new conversation takes it when that one is not here. */
  resume(threadId: string): void {
    if (this.list().some(({ id }) => id === threadId)) this.select(threadId);
    else this.startNew();
  }

  startNew(): void {
    const thread = createThread();
    this.put(thread);
    this.select(thread.id);
  }

  /** The active conversation, or a new one when there is none yet. */
  ensureActiveThread(): MedicalAiThread {
    if (!this.activeThread()) this.startNew();
    this.isInUse = true;
    return this.activeThread()!;
  }

  /**
   * Changes one conversation and stores it. Nothing happens when it was deleted, or when somebody else uses the app
   * by now. What only repeats the server's own records is no news for it.
   */
  update(threadId: string, change: (thread: MedicalAiThread) => MedicalAiThread, { isNews = true } = {}): MedicalAiThread | null {
    const thread = this.isOwnerGone() ? undefined : this.find(threadId);
    if (!thread) return null;
    const changed = change(thread);
    if (changed === thread) return thread;
    changed.messages.slice(thread.messages.length).forEach(({ id }) => this.said.add(id));
    return this.put(changed, isNews);
  }

  /** Changes one message, and what `alongside` changes of its conversation. */
  updateMessage(
    threadId: string,
    messageId: string,
    change: (message: MedicalAiMessage) => MedicalAiMessage,
    alongside = (thread: MedicalAiThread) => thread,
  ): void {
    this.update(threadId, (thread) => {
      const message = thread.messages.find(({ id }) => id === messageId);
      const changed = message && change(message);
      if (!changed || changed === message) return thread;
      const written = { ...changed, changedAt: Math.max(Date.now(), (message.changedAt ?? 0) + 1) };
      const messages = thread.messages.map((one) => (one === message ? written : one));
      return touchThread(alongside({ ...thread, messages }));
    });
  }

  /** Deletes it here and on the server, where it waits for a connection if need be; fails when the server refuses. */
  async remove(threadId: string): Promise<void> {
    const isMine = this.auth.whileSameUser();
    const owner = this.ownerKey;
    this.removed.add(threadId);
    if (this.auth.isAuthenticated) {
      const refused = (error: unknown) => {
        this.removed.delete(threadId);
        throw error;
      };
      if (this.connectivity.isOnline) await this.chat.deleteThreadOnServer(threadId).catch(refused);
      else this.store.queueThreadDelete(owner, threadId);
      if (!isMine()) return;
    }
    this.adopt(this.store.removeThread(owner, threadId));
    if (!this.list().length) this.put(createThread());
    this.activateFirst();
  }

  /** The connection is back. */
  catchUp(): void {
    void this.sync.sendUnsent();
  }

  /** The page is gone, and with it the bytes of generated files. */
  release(): void {
    this.list.update((threads) => threads.map(withoutInlineData));
  }

  private forget(): void {
    clearTimeout(this.sending);
    this.ownerKey = '';
    this.isInUse = false;
    this.hydrated = new Set();
    this.isLoading.set(false);
    this.list.set([]);
    this.activeThreadId.set('');
  }

  private find(threadId: string): MedicalAiThread | undefined {
    const successor = this.successors.get(threadId);
    return successor ? this.find(successor) : this.list().find(({ id }) => id === threadId);
  }

  /** What was just asked in a conversation that another device had deleted is not lost: it begins a new one. */
  private goOnElsewhere({ id, messages }: MedicalAiThread): void {
    const asked = messages.findLastIndex(({ role }) => role === 'user');
    if (!this.said.has(messages[asked]?.id)) return;
    const kept = messages.slice(asked);
    const thread = touchThread({ ...createThread(), messages: kept, title: deriveThreadTitle(kept) });
    this.successors.set(id, thread.id);
    this.put(thread);
    this.activeThreadId.set(thread.id);
  }

  private isOwnerGone(): boolean {
    return this.ownerKey !== this.chat.getOwnerKey();
  }

  private activateFirst(): void {
    if (!this.activeThread()) this.activeThreadId.set(this.list()[0]?.id ?? '');
  }

  private put(thread: MedicalAiThread, isNews = true): MedicalAiThread | null {
    const { threads } = this.store.putThread(this.ownerKey, thread, { isNews });
    const stored = threads.find(({ id }) => id === thread.id);
    const others = this.list().filter(({ id }) => id !== thread.id);
    const kept = stored && keepInlineData(thread, stored);
    this.show(sortThreadsByActivity(kept ? [kept, ...others] : others));
    if (isNews) void this.sync.synchronise();
    return kept ?? null;
  }

  private followOtherWindows(): void {
    const store = this.store.loadThreads(this.ownerKey);
    this.adopt(store);
    clearTimeout(this.sending);
    // Each window sends its own words, unless it is closed before that.
    if (Object.keys(store.unsynced).length) this.sending = setTimeout(() => void this.sync.sendUnsent(), unsentAfterMs);
  }

  /** Takes over what is stored. That may be the newest only: unless it is the server's list, the page keeps the others it has. */
  private adopt(store: MedicalAiThreadStore, isWhole = false, goOn?: (gone: MedicalAiThread) => void): void {
    if (store.ownerKey !== this.ownerKey) return;
    const held = new Map(this.list().map((thread) => [thread.id, thread]));
    const threads = store.threads.map((thread) => {
      const own = held.get(thread.id);
      return keepInlineData(own, completeThread(thread, own));
    });
    threads.forEach(({ id }) => held.delete(id));
    const beyond = isWhole ? [] : [...held.values()].filter(({ id }) => !store.deleted.includes(id));
    this.show([...threads, ...beyond], goOn);
  }

  /** Whoever writes in a conversation that is gone must not find themselves in another patient's. */
  private show(threads: readonly MedicalAiThread[], goOn?: (gone: MedicalAiThread) => void): void {
    const active = this.activeThread();
    this.list.set(threads);
    if (active && !this.activeThread() && !this.removed.has(active.id)) {
      goOn?.(active);
      if (!this.activeThread() && (this.isInUse || !this.isLoading())) this.activeGone.next('deleted');
    }
    this.activateFirst();
    const first = this.activeThread()?.messages[0];
    const isTaken = active?.id === this.activeThreadId() && !active.messages.length && !!first && !this.said.has(first.id);
    if (isTaken) this.activeGone.next('taken');
  }

  /** Brings the files that the server keeps for a conversation, once in each visit. */
  private async hydrateThreadArtifacts({ id, messages }: MedicalAiThread): Promise<void> {
    if (!messages.length || this.hydrated.has(id) || !this.auth.isAuthenticated || !this.connectivity.isOnline) return;
    const { hydrated } = this;
    const isMine = this.auth.whileSameUser();
    hydrated.add(id);
    // Without its listing a conversation shows what is known of its files.
    const records = await this.chat.listThreadArtifactsFromServer(id).catch(() => void hydrated.delete(id));
    if (!isMine() || !records?.length) return;
    const change = (thread: MedicalAiThread) => {
      const messages = applyStoredArtifactsToMessages(thread.messages, records);
      return JSON.stringify(messages) === JSON.stringify(thread.messages) ? thread : { ...thread, messages };
    };
    this.update(id, change, { isNews: false });
  }
}
