import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { firstValueFrom, Subject } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { AnswersInOrder } from '../../core/state/answers-in-order';
import { latestRequest } from '../../core/state/latest-request';
import { Attention } from '../chat/attention';
import { Notices } from '../chat/notices';
import { playNotificationBeep } from '../client/notification-beep';
import { SupportChatService } from '../client/support-chat.service';
import { SupportNotifierService } from '../client/support-notifier.service';
import type { SupportMessage } from '../client/support-records';
import { supportTexts } from '../texts';
import { keepUnchanged, mapMessages, mergeMessages, momentOf, sortMessages, withChange, type ChatMessage } from './chat-message';

const pollMs = 4000;
/** Edits, deletions and read marks of older messages come with the full load of every eighth tick. */
const fullMessageSyncEvery = 8;
/** A tick waits for the load before it, but not for one that got stuck. */
const stuckAfterMs = 20_000;

interface LoadWishes {
  /** Tells the server that the messages have been seen. */
  markRead?: boolean;
  toEnd?: boolean;
  isFull?: boolean;
}

/** The thread on the screen: its messages, kept current while somebody looks. */
@Injectable()
export class Conversation {
  private readonly chat = inject(SupportChatService);
  private readonly notifier = inject(SupportNotifierService);
  private readonly auth = inject(AuthService);
  private readonly attention = inject(Attention);
  private readonly notices = inject(Notices);
  private readonly visits = latestRequest();
  private loads = new AnswersInOrder();
  /** Whether the thread, and the user, for whom something was begun are still the ones on the screen. */
  private isStillOpen = () => false;
  private isAdmin = false;
  private timer?: ReturnType<typeof setInterval>;
  private pollCount = 0;
  private isFullDue = false;
  private loadingSince = 0;
  /** Time of the newest message that the user was told of; null until the thread was loaded. */
  private newestMoment: number | null = null;
  /** Messages of the other side came that the server does not know to be seen. */
  private hasUnread = false;
  /** Told by the list: whoever reads further up has not seen what comes in below. */
  private isAtEnd = true;

  readonly threadId = signal<string | null>(null);
  /** "failed": nothing could be loaded yet. */
  readonly state = signal<'closed' | 'loading' | 'failed' | 'ready'>('closed');
  readonly messages = signal<readonly ChatMessage[]>([]);
  /** Grows with every wish to stand at the newest message. */
  readonly endWishes = signal(0);
  /** The message to which the list is asked to go. */
  readonly wantedMessage = signal<{ id: string } | null>(null);
  private readonly seen = new Subject<string>();
  /** Ids of threads whose messages the server now counts as read. */
  readonly seen$ = this.seen.asObservable();

  constructor() {
    this.attention.returned$.pipe(takeUntilDestroyed()).subscribe(() => void this.load({ markRead: this.isSeenNow }));
    const forgotten = this.notifier.tellFirst(() => this.readNow());
    inject(DestroyRef).onDestroy(() => {
      forgotten();
      this.close();
    });
  }

  /** Staff name the thread that they open; everyone else has one, or will have one with the first message. */
  async open(threadId: string | null, isAdmin: boolean): Promise<void> {
    this.close();
    const isNewest = this.visits.begin();
    const isSameUser = this.auth.whileSameUser();
    this.isStillOpen = () => isNewest() && isSameUser();
    this.isAdmin = isAdmin;
    this.threadId.set(threadId);
    this.state.set('loading');
    this.startMessagePolling();
    await this.load({ markRead: true, toEnd: true, isFull: true });
  }

  close(): void {
    clearInterval(this.timer);
    this.visits.cancel();
    this.isStillOpen = () => false;
    this.loads = new AnswersInOrder();
    this.newestMoment = null;
    this.isFullDue = this.hasUnread = false;
    this.isAtEnd = true;
    this.loadingSince = 0;
    this.threadId.set(null);
    this.messages.set([]);
    this.wantedMessage.set(null);
    this.state.set('closed');
  }

  retry(): void {
    this.state.set('loading');
    void this.load({ markRead: true, toEnd: true, isFull: true });
  }

  /** After a message went out: shows it, whatever else goes wrong. */
  async showSent(threadId?: string): Promise<void> {
    if (!this.isStillOpen()) return;
    if (!this.isAdmin && threadId) this.threadId.set(threadId);
    this.startMessagePolling();
    await this.load({ markRead: true, toEnd: true, isFull: true });
  }

  /** Answers whether the server told. Never fails: what did not come now comes with the next tick. */
  async load(wishes: LoadWishes = {}): Promise<boolean> {
    const isOpen = this.isStillOpen;
    if (!isOpen()) return false;
    const since = Date.now();
    this.loadingSince = since;
    const isLoaded = await this.loadMessages(wishes, isOpen).catch(() => false);
    if (this.loadingSince === since) this.loadingSince = 0;
    if (isOpen()) this.state.update((state) => (isLoaded || state === 'ready' ? 'ready' : 'failed'));
    return isLoaded;
  }

  /** The server's record of a message that was edited or deleted: newer than any load under way. */
  applyMessageUpdate(record: SupportMessage): void {
    const id = String(record.id);
    if (!this.messages().some((message) => message.id === id)) return;
    this.loads.overtake();
    this.messages.update((shown) => shown.map((message) => (message.id === id ? withChange(message, record) : message)));
  }

  scrollBottom(): void {
    this.endWishes.update((count) => count + 1);
  }

  scrollToQuoted(id: string): void {
    this.wantedMessage.set({ id });
  }

  standsAtEnd(isAtEnd: boolean): void {
    this.isAtEnd = isAtEnd;
    void this.markSeen();
  }

  /** Staff are told of new messages everywhere, but not of those that they see come in. */
  private async readNow(): Promise<void> {
    if (this.isAdmin && this.attention.isHere) await this.load({ markRead: this.isAtEnd });
  }

  private startMessagePolling(): void {
    clearInterval(this.timer);
    this.pollCount = 0;
    this.timer = setInterval(() => this.poll(), pollMs);
  }

  private poll(): void {
    if (!this.attention.isHere || Date.now() - this.loadingSince < stuckAfterMs) return;
    this.pollCount++;
    this.isFullDue ||= this.pollCount % fullMessageSyncEvery === 0;
    void this.load({ isFull: this.isFullDue, markRead: this.isSeenNow });
  }

  /** A thread of one's own begins with the first message, from either side. */
  private async findThread(isOpen: () => boolean): Promise<'found' | 'none' | 'unknown'> {
    if (this.threadId()) return 'found';
    const reply = await firstValueFrom(this.chat.getThread());
    if (!isOpen() || !reply?.ok) return 'unknown';
    if (!reply.threadId) return 'none';
    this.threadId.set(reply.threadId);
    return 'found';
  }

  /** Answers whether the server told what is in the thread. */
  private async loadMessages({ markRead: isOpening, toEnd, isFull }: LoadWishes, isOpen: () => boolean): Promise<boolean> {
    const thread = await this.findThread(isOpen);
    if (thread === 'none') this.newestMoment ??= 0;
    if (thread !== 'found' || !isOpen()) return thread === 'none';

    // A window that nobody looks at has shown nothing.
    const markRead = isOpening && this.attention.isHere;
    const last = this.messages().at(-1);
    const since = isFull ? undefined : last?.createdAt;
    const take = this.loads.ask();
    const reply = await firstValueFrom(this.chat.getMessages(this.threadId(), markRead, this.isAdmin, since));
    if (!isOpen() || !reply?.ok) return false;

    const fresh = mapMessages(reply.messages);
    const shown = this.messages();
    const list = keepUnchanged(shown, since ? mergeMessages(shown, fresh) : sortMessages(fresh));
    const isNew = list !== shown;
    // An answer from before the newest change would take that back.
    if (isNew && !take()) return true;
    if (!since) this.isFullDue = false;
    const hasNews = isNew && this.hasNews(fresh);
    if (isNew) this.tellOfAnswers(fresh);
    this.newestMoment ??= 0;
    this.messages.set(list);
    if (toEnd) this.scrollBottom();
    if (markRead) this.countAsRead(isNew);
    else if (hasNews) {
      this.hasUnread = true;
      void this.markSeen();
    }
    return true;
  }

  private hasNews(list: readonly ChatMessage[]): boolean {
    const known = new Set(this.messages().map(({ id }) => id));
    const ownRole = this.isAdmin ? 'admin' : 'user';
    return list.some(({ id, senderRole }) => senderRole !== ownRole && !known.has(id));
  }

  /** One sound and one line for whatever support wrote since the last load. */
  private tellOfAnswers(list: readonly ChatMessage[]): void {
    if (this.isAdmin) return;
    const known = this.newestMoment;
    const isAnswer = (message: ChatMessage) => message.senderRole === 'admin' && momentOf(message) > (known ?? Infinity);
    if (this.attention.isHere && list.some(isAnswer)) {
      playNotificationBeep();
      this.notices.done(supportTexts.alerts.answer.toast);
    }
    this.newestMoment = list.reduce((newest, message) => Math.max(newest, momentOf(message) || 0), known ?? 0);
  }

  /** Unread messages are in view. */
  private get isSeenNow(): boolean {
    return this.hasUnread && this.isAtEnd && this.attention.isHere;
  }

  private async markSeen(): Promise<void> {
    if (!this.isSeenNow) return;
    this.hasUnread = false;
    const isOpen = this.isStillOpen;
    if (!(await this.load({ markRead: true })) && isOpen()) this.hasUnread = true;
  }

  private countAsRead(isNew: boolean): void {
    this.hasUnread = false;
    this.seen.next(this.threadId() ?? '');
    if (this.isAdmin) return;
    this.notifier.setUserUnread(0);
    if (isNew) void this.notifier.sync();
  }
}
