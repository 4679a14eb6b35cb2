/*
 * Polls for unread support messages and turns a rising count into a beep, a toast and, while the
 * app is shown, a system notification. Sessions from `session$` go through `follow`, which drops
 * the counts of a user who has gone, and then `bootstrap`, which learns the identity, starts the
 * timer, polls once and settles whether the phone has to watch. Each poll stores its result in one
 * of two `UnreadCount`s, whose streams feed the badges. Answers are checked after the waits, so
 * that a late one does not land on a newer request or another user.
 */
import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { filter, firstValueFrom, fromEvent, merge } from 'rxjs';
import { resolveApiBaseUrl } from '../../core/platform/api-address';
import { AppActivityService } from '../../core/platform/app-activity.service';
import { isNativeMobile } from '../../core/platform/runtime';
import { SupportNotify, type SupportNotifyCredentials } from '../../core/platform/support-notify';
import { AuthService, supportBearerToken, type AuthSession } from '../../core/session/auth.service';
import { latestRequest } from '../../core/state/latest-request';
import { notificationTexts } from '../../core/texts';
import { supportTexts } from '../texts';
import { DialogsService } from '../../core/ui/dialogs.service';
import { QuietTimeService } from '../../core/ui/quiet-time.service';
import { playNotificationBeep } from './notification-beep';
import { SupportChatService } from './support-chat.service';
import type { SupportUser } from './support-records';
import { UnreadCount } from './unread-count';

/** Raised on the window by the phone when somebody taps a support notification. */
export const openSupportEvent = 'talvora-open-support';

const alertToastMs = 3500;
/**
 * The query is cut off before the test, so `/support?a=1` counts as the support route just as
 * `/support` does.
 */
const isSupportUrl = (url: string) => url.split('?')[0].startsWith('/support');

/**
 * Keeps the number of unread support messages current for whoever is signed in, and tells of new ones. Starts
 * with the first page that asks for it and lives as long as the app.
 */
@Injectable({ providedIn: 'root' })
export class SupportNotifierService {
  static readonly USER_IDLE_POLL_MS = 45_000;
  static readonly ADMIN_IDLE_POLL_MS = 15_000;

  private readonly chat = inject(SupportChatService);
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly dialogs = inject(DialogsService);
  private readonly activity = inject(AppActivityService);

  private readonly quietTime = inject(QuietTimeService);
  private readonly ownUnread = new UnreadCount();
  private readonly staffUnread = new UnreadCount();
  /**
   * Two guards, because a poll started by `sync` or the timer must not outdate a bootstrap that
   * still waits for its answer, nor the reverse.
   */
  private readonly bootstraps = latestRequest();
  private readonly polls = latestRequest();
  private readonly readers = new Set<() => Promise<void>>();
  private identity: SupportUser | null = null;
  /** The server could not say who the user is: ask again when there is a reason to hope. */
  private isIdentityOpen = false;
  /**
   * Bound to the user of the session seen last. Field initialisers run from top to bottom, so
   * `auth` must stay above this line and `router` above `isOnSupportRoute`.
   */
  private isSameUser = this.auth.whileSameUser();
  private timer?: ReturnType<typeof setInterval>;
  private isOnSupportRoute = isSupportUrl(this.router.url);
  private wasPermissionAsked = false;
  /**
   * Only `followPhone` changes this, so in a browser it stays true and the visibility of the
   * document alone holds back the timer.
   */
  private isAppShown = true;

  readonly userUnreadBadge$ = this.ownUnread.shown.stream;
  readonly adminUnreadBadge$ = this.staffUnread.shown.stream;
  /** The user's count for templates. */
  readonly userUnread = this.ownUnread.shown.signal;

  /**
   * `takeUntilDestroyed()` without an argument works only in an injection context. That is why the
   * subscriptions are made here, and why `followPhone` has to be called from here.
   */
  constructor() {
    this.router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      if (event instanceof NavigationEnd) this.isOnSupportRoute = isSupportUrl(event.urlAfterRedirects);
    });
    const shownAgain = fromEvent(document, 'visibilitychange').pipe(filter(() => document.visibilityState === 'visible'));
    // A page that is shown again polls at once. Coming back online only repeats a bootstrap that
    // had failed; otherwise the timer is soon enough.
    merge(shownAgain, fromEvent(window, 'online'))
      .pipe(takeUntilDestroyed())
      .subscribe(({ type }) => this.wakeUp(type !== 'online'));
    if (isNativeMobile()) this.followPhone();
    this.auth.session$.pipe(takeUntilDestroyed()).subscribe((session) => void this.follow(session));
    inject(DestroyRef).onDestroy(() => {
      this.stopPolling();
      void this.stopBackgroundWatch();
    });
  }

  get userUnreadBadge(): number {
    return this.ownUnread.shown.value;
  }

  formatBadge(count: number): string {
    // 0 gives no text, 99 gives "99" and 100 gives "99+".
    if (count <= 0) return '';
    return count > 99 ? '99+' : String(count);
  }

  /** Whether the user lets system notifications be shown. What a phone does not tell counts as no. */
  async requestNotifyPermission(): Promise<boolean> {
    if (isNativeMobile()) {
      const answer = await SupportNotify.requestNotificationPermission().catch(() => undefined);
      return answer?.granted === true;
    }
    if (!('Notification' in window)) return false;
    // Once the user has decided, the browser does not ask again, so the stored decision is the
    // answer. Only "default" leads to a prompt.
    if (Notification.permission !== 'default') return Notification.permission === 'granted';
    return (await Notification.requestPermission()) === 'granted';
  }

  /** Asks the server now. */
  sync(): Promise<void> {
    return this.tick();
  }

  /** What the chat knows of the user's thread; the next poll alerts only above it. */
  setUserUnread(count: number): void {
    // A poll under way may have counted messages that the chat has just shown. If it answered 2
    // after the chat had set 0, it would restore the badge and alert for nothing.
    this.polls.cancel();
    this.ownUnread.take(count);
  }

  /** `read` looks at what the user sees anyway before staff are alerted to it. Call the answer when it is over. */
  tellFirst(read: () => Promise<void>): () => void {
    this.readers.add(read);
    return () => this.readers.delete(read);
  }

  private async follow(session: AuthSession | null): Promise<void> {
    const isSignedIn = !!session?.user.username && !!supportBearerToken(session);
    // Asked before the check is renewed below; afterwards it would compare the new user with
    // themselves. A new session of the same user keeps the counts and only bootstraps again.
    if (!isSignedIn || !this.isSameUser()) this.forgetUser();
    this.isSameUser = this.auth.whileSameUser();
    if (isSignedIn) return this.bootstrap();
    // Without this, a bootstrap still waiting for the server could start polling again after the
    // sign-out.
    this.bootstraps.cancel();
    void this.stopBackgroundWatch();
    await SupportNotify.syncCredentials({ apiBaseUrl: '', bearerToken: '' }).catch(() => undefined);
  }

  private forgetUser(): void {
    this.stopPolling();
    this.identity = null;
    this.isIdentityOpen = false;
    this.ownUnread.forget();
    this.staffUnread.forget();
  }

  private async bootstrap(): Promise<void> {
    const isCurrent = this.bootstraps.begin();
    const { user, failed } = await firstValueFrom(this.chat.fetchMe());
    if (!isCurrent()) return;
    // Set before `credentials()` and `handOver()` run, as both read it. No user and no `failed` is
    // a final answer; with `failed`, `wakeUp` tries again.
    this.identity = user;
    this.isIdentityOpen = !!failed;
    if (!user) {
      this.stopPolling();
      return this.stopBackgroundWatch();
    }
    if (isNativeMobile()) await SupportNotify.syncCredentials(this.credentials()).catch(() => undefined);
    if (!isCurrent()) return;
    this.startPolling(user);
    await this.tick();
    if (!isCurrent()) return;
    if (!this.wasPermissionAsked) {
      // Set before the question and never reset, so it is asked once in the life of the service,
      // also when users change. It is not awaited: an open prompt would hold up `handOver`.
      this.wasPermissionAsked = true;
      this.requestNotifyPermission().catch(() => undefined);
    }
    await this.handOver();
  }

  private startPolling({ isAdmin }: SupportUser): void {
    this.stopPolling();
    const period = isAdmin ? SupportNotifierService.ADMIN_IDLE_POLL_MS : SupportNotifierService.USER_IDLE_POLL_MS;
    // Route and visibility are read at each turn, so a navigation needs no new timer. Staff are
    // polled on the support route too.
    this.timer = setInterval(() => {
      // The open chat asks by itself, but only for the user's own thread.
      const isChatAsking = !isAdmin && this.isOnSupportRoute;
      if (this.isAppShown && document.visibilityState !== 'hidden' && !isChatAsking) void this.tick();
    }, period);
  }

  private stopPolling(): void {
    clearInterval(this.timer);
  }

  private wakeUp(isPollDue: boolean): void {
    if (this.isIdentityOpen) void this.bootstrap();
    else if (isPollDue) void this.tick();
  }

  private async tick(): Promise<void> {
    const { identity } = this;
    if (!identity) return;
    const isNewest = this.polls.begin();
    const isSameUser = this.auth.whileSameUser();
    // Fails when a newer poll has begun, when `setUserUnread` has cancelled, or when the user has
    // changed since this poll started.
    const isCurrent = () => isNewest() && isSameUser();
    try {
      await (identity.isAdmin ? this.pollStaffUnread(isCurrent) : this.pollOwnUnread(isCurrent));
    } catch {
      // The next poll asks again.
    }
  }

  private async pollOwnUnread(isCurrent: () => boolean): Promise<void> {
    const reply = await firstValueFrom(this.chat.getThread());
    if (!reply?.ok || !isCurrent()) return;
    // From 2 to 3 alerts, from 3 to 3 does not. A first poll is measured against 0, so messages
    // that waited before the start are told as well.
    const { hasRisen } = this.ownUnread.take(reply.userUnreadCount);
    if (!hasRisen) return;
    // A new check instead of `isCurrent`: a later poll during the quiet time would outdate this
    // one, yet find the count no higher, and the alert would be lost. The route is read after the
    // wait, as the user may have opened the chat.
    const isSameUser = this.auth.whileSameUser();
    await this.quietTime.ended();
    if (isSameUser() && !this.isOnSupportRoute) await this.alert(reply.welcomeSent ? 'welcome' : 'answer');
  }

  private async pollStaffUnread(isCurrent: () => boolean): Promise<void> {
    const count = () => firstValueFrom(this.chat.getAdminUnreadCount());
    let reply = await count();
    // The readers run only when an alert is in sight, and the count is then asked anew. With 1
    // shown and 2 reported, a reading that brings the server back to 1 leaves nothing to alert.
    if (reply?.ok && Number(reply.count) > this.staffUnread.shown.value && this.readers.size) {
      await Promise.all([...this.readers].map((read) => read()));
      reply = await count();
    }
    if (!reply?.ok || !isCurrent()) return;
    const { isFirst, hasRisen } = this.staffUnread.take(reply.count);
    // Unlike a user, staff hear nothing of what was already waiting at the first poll.
    if (hasRisen && !isFirst) await this.alert('question');
  }

  private async alert(kind: keyof typeof supportTexts.alerts): Promise<void> {
    const { body, toast } = supportTexts.alerts[kind];
    playNotificationBeep();
    await this.dialogs.toast(toast, { duration: alertToastMs, position: 'top' });
    if (this.isAppShown) await SupportNotify.showMessageNotification({ title: notificationTexts.supportTitle, body });
  }

  private followPhone(): void {
    fromEvent(window, openSupportEvent)
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.router.navigateByUrl('/support'));
    this.activity.isActive$.pipe(takeUntilDestroyed()).subscribe((isActive) => {
      // Compared before the field is overwritten. As it starts out true, a first "active" is no
      // return and causes no extra poll; `handOver` needs the new value.
      const hasReturned = isActive && !this.isAppShown;
      this.isAppShown = isActive;
      void this.handOver();
      if (hasReturned) this.wakeUp(true);
    });
  }

  private credentials(): SupportNotifyCredentials {
    return {
      apiBaseUrl: resolveApiBaseUrl(),
      bearerToken: supportBearerToken(this.auth.session) ?? '',
      isAdmin: !!this.identity?.isAdmin,
    };
  }

  /** While a phone does not show the app, the phone itself watches for messages. */
  private async handOver(): Promise<void> {
    if (!this.identity || !isNativeMobile()) return;
    const credentials = this.credentials();
    if (this.isAppShown || !credentials.bearerToken) return this.stopBackgroundWatch();
    await SupportNotify.startBackgroundWatch(credentials).catch(() => undefined);
  }

  private async stopBackgroundWatch(): Promise<void> {
    if (isNativeMobile()) await SupportNotify.stopBackgroundWatch().catch(() => undefined);
  }
}
