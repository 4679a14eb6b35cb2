import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { AnswersInOrder } from '../../core/state/answers-in-order';
import { latestRequest } from '../../core/state/latest-request';
import { Attention } from '../chat/attention';
import { SupportChatService } from '../client/support-chat.service';
import type { SupportInboxThread } from '../client/support-records';
import { readMoment } from '../../core/text/persian-time';
import { hasMoreThreads, inboxPageSize, mergeInboxHead, searchRows, threadsOf, toDisplayInboxRow } from './inbox-rows';

const inboxPollIntervalMs = 12_000;
const searchDelayMs = 320;
const shortestQuery = 2;

/** Everybody who wrote to support, the newest first, and the search among them. */
@Injectable()
export class Inbox {
  private readonly chat = inject(SupportChatService);
  private readonly auth = inject(AuthService);
  private readonly attention = inject(Attention);
  private readonly visits = latestRequest();
  private readonly searches = latestRequest();
  private loads = new AnswersInOrder();
  private isStillOpen = () => false;
  private poll?: ReturnType<typeof setInterval>;
  private searchTimer?: ReturnType<typeof setTimeout>;
  private readonly results = signal<readonly SupportInboxThread[] | null>(null);
  /** What the newest search found. */
  readonly found = this.results.asReadonly();

  readonly threads = signal<readonly SupportInboxThread[]>([]);
  /** "failed": nobody is shown because nothing could be loaded yet. */
  readonly state = signal<'loading' | 'failed' | 'ready'>('loading');
  readonly isLoadingMore = signal(false);
  readonly hasMore = signal(false);

  readonly query = signal('');
  readonly searchState = signal<'idle' | 'searching' | 'failed'>('idle');
  readonly isSearching = computed(() => this.query().trim().length >= shortestQuery);
  /** The rows are answers to a search; until the first answer the inbox stays. */
  readonly showsResults = computed(() => this.isSearching() && !!this.results());
  readonly rows = computed(() => {
    const found = this.isSearching() && this.results();
    return found ? searchRows(found, this.threads()) : this.threads().map((thread) => toDisplayInboxRow(thread));
  });

  constructor() {
    this.attention.returned$.pipe(takeUntilDestroyed()).subscribe(() => this.poll && void this.load());
    inject(DestroyRef).onDestroy(() => this.forget());
  }

  /** For staff who have just been recognised. */
  async open(): Promise<void> {
    this.forget();
    const isNewest = this.visits.begin();
    const isSameUser = this.auth.whileSameUser();
    this.isStillOpen = () => isNewest() && isSameUser();
    this.show();
  }

  /** The list is on the screen (again): it is loaded now and then every few seconds. */
  show(): void {
    this.hide();
    this.poll = setInterval(() => this.attention.isHere && void this.load(), inboxPollIntervalMs);
    void this.load();
  }

  hide(): void {
    clearInterval(this.poll);
    this.poll = undefined;
  }

  forget(): void {
    this.hide();
    this.visits.cancel();
    this.isStillOpen = () => false;
    this.loads = new AnswersInOrder();
    this.threads.set([]);
    this.state.set('loading');
    this.hasMore.set(false);
    this.isLoadingMore.set(false);
    this.search('');
  }

  /** The newest page. A failure changes nothing that is shown. */
  async load(): Promise<void> {
    const isOpen = this.isStillOpen;
    if (!isOpen()) return;
    const take = this.loads.ask();
    const reply = await firstValueFrom(this.chat.getAdminInbox({ limit: inboxPageSize })).catch(() => null);
    if (!isOpen()) return;
    if (!reply?.ok) return this.state.update((state) => (state === 'ready' ? state : 'failed'));
    if (!take()) return;
    this.state.set('ready');
    const shown = this.threads();
    const threads = threadsOf(reply);
    if (!shown.length) this.hasMore.set(hasMoreThreads(reply));
    // An unchanged page draws nothing anew.
    if (JSON.stringify(threads) !== JSON.stringify(shown.slice(0, threads.length)))
      this.threads.set(mergeInboxHead(shown, threads));
  }

  async loadMoreInbox(): Promise<void> {
    const isOpen = this.isStillOpen;
    const last = this.threads().at(-1);
    if (!last || this.isLoadingMore() || !this.hasMore() || this.isSearching()) return;
    // The server finds the place by its own text, where it gave one.
    const before = typeof last.lastMessageAt === 'string' ? last.lastMessageAt : readMoment(last.lastMessageAt)?.toISOString();
    if (!before) return this.hasMore.set(false);
    this.isLoadingMore.set(true);
    const page = { limit: inboxPageSize, before, beforeId: last.threadId };
    const reply = await firstValueFrom(this.chat.getAdminInbox(page)).catch(() => null);
    if (!isOpen()) return;
    this.isLoadingMore.set(false);
    if (!reply?.ok) return;
    this.hasMore.set(hasMoreThreads(reply));
    // Who wrote meanwhile has moved to the top and is there already.
    this.threads.update((shown) => mergeInboxHead(threadsOf(reply), shown));
  }

  /** The messages of a thread have been seen; answers under way do not know it yet. */
  markRead(threadId: string): void {
    this.loads.overtake();
    const read = (thread: SupportInboxThread) => (thread.threadId === threadId ? { ...thread, adminUnreadCount: 0 } : thread);
    this.threads.update((threads) => threads.map(read));
    this.results.update((results) => results && results.map(read));
  }

  find(threadId: string | null): SupportInboxThread | null {
    const isIt = (thread: SupportInboxThread) => thread.threadId === threadId;
    return this.threads().find(isIt) ?? this.results()?.find(isIt) ?? null;
  }

  /** Every change of the search field. */
  search(query: string): void {
    clearTimeout(this.searchTimer);
    this.searches.cancel();
    this.query.set(query);
    if (!this.isSearching()) {
      this.results.set(null);
      this.searchState.set('idle');
      return;
    }
    this.searchState.set('searching');
    this.searchTimer = setTimeout(() => void this.runAdminSearch(query.trim()), searchDelayMs);
  }

  private async runAdminSearch(query: string): Promise<void> {
    const isCurrent = this.searches.begin();
    const isOpen = this.isStillOpen;
    const reply = await firstValueFrom(this.chat.adminSearch(query)).catch(() => null);
    if (!isCurrent() || !isOpen()) return;
    this.results.set(reply?.ok ? threadsOf(reply) : []);
    this.searchState.set(reply?.ok ? 'idle' : 'failed');
  }
}
