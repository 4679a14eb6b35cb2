/*
 * Polls the unread count of the signed-in user and shows a notification when it rises. Session
 * changes reach follow(), which restarts the timer and asks at once; the timer, sync() and a
 * return to the foreground all go through tick(). Navigation into the news leads to markAllRead().
 * Both requests update unreadCount and lastUnreadPoll, and both drop an answer if the user has
 * changed since it was asked for.
 */
import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { isAppUrl } from '../../core/back/return-url';
import { AppActivityService } from '../../core/platform/app-activity.service';
import { openWhatsNewEvent, SupportNotify } from '../../core/platform/support-notify';
import { AuthService, supportBearerToken, type AuthSession } from '../../core/session/auth.service';
import { notificationTexts } from '../../core/texts';
import { ApiClient } from '../../core/transport/api-client';
import { isRefusal } from '../../core/transport/server-reply';

interface WhatsNewLatestItem {
  title?: string;
  body?: string;
  link?: string;
}

interface UnreadReply {
  ok?: boolean;
  count?: unknown;
  latest?: WhatsNewLatestItem | null;
}

const pollMs = 60_000;
/**
 * Turns whatever was sent into a number of at least 0: '4' gives 4, while a missing count, a text
 * that is no number and -2 all give 0.
 */
const countOf = (reply: { count?: unknown }) => Math.max(0, Number(reply.count) || 0);
/**
 * The query is cut off first, so '/whats-new/7?from=x' is judged by '/whats-new/7' and counts.
 */
const isWhatsNewUrl = (url: string) => url.split('?')[0].startsWith('/whats-new');

/** Announces new medical news to whoever is signed in, and counts them as read once the news are opened. */
@Injectable({ providedIn: 'root' })
export class WhatsNewNotifierService {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly activity = inject(AppActivityService);

  private unreadCount = 0;
  /** What the last answer said; null until there is one for this user. */
  private lastUnreadPoll: number | null = null;
  /**
   * Read from the router at creation, because the events subscribed to below tell only of
   * navigations that end later.
   */
  private whatsNewRouteActive = isWhatsNewUrl(this.router.url);
  private appInForeground = true;
  private timer?: ReturnType<typeof setInterval>;
  private isSameUser = this.auth.whileSameUser();

  constructor() {
    this.router.events.subscribe((event) => {
      if (!(event instanceof NavigationEnd)) return;
      this.whatsNewRouteActive = isWhatsNewUrl(event.urlAfterRedirects);
      if (this.whatsNewRouteActive) void this.markAllRead();
    });
    this.auth.session$.subscribe((session) => this.follow(session));
    this.bindNativeLifecycle();
  }

  /** Asks the server now. */
  sync(): Promise<void> {
    return this.tick();
  }

  private follow(session: AuthSession | null): void {
    const isSignedIn = !!session?.user.username && !!supportBearerToken(session);
    // A new session of the same user keeps the last count, so a count of 3 is not announced twice.
    // Signing out or changing users forgets it.
    if (!isSignedIn || !this.isSameUser()) {
      this.unreadCount = 0;
      this.lastUnreadPoll = null;
    }
    // Renewed only after the check above, which still needs the one taken for the previous
    // session.
    this.isSameUser = this.auth.whileSameUser();
    // The old timer has to go before a new one starts, or each session change would add another
    // poll.
    this.stopPolling();
    if (!isSignedIn) return;
    this.startPolling();
    void this.sync();
  }

  private startPolling(): void {
    this.timer = setInterval(() => void this.tick(), pollMs);
  }

  private stopPolling(): void {
    clearInterval(this.timer);
  }

  private async tick(): Promise<void> {
    if (!this.auth.isAuthenticated) return;
    // Taken before the request, so that an answer meant for the previous user can be recognised
    // after the await.
    const isCurrent = this.auth.whileSameUser();
    try {
      const reply = await firstValueFrom(this.api.get<UnreadReply>('/api/whatsNew/notifications/unread-count'));
      if (reply?.ok !== true || !isCurrent()) return;
      // Kept before the next line overwrites it. The new count is stored even if nothing gets
      // shown, so news that arrive while the feed is open are not announced later.
      const previous = this.lastUnreadPoll;
      this.unreadCount = this.lastUnreadPoll = countOf(reply);
      // The first answer announces any count above 0; after that only a rise does. From null to 3
      // and from 3 to 4 announce, from 3 to 3 and from 4 to 2 do not.
      const hasNews = this.unreadCount > 0 && (previous === null || previous < this.unreadCount);
      if (hasNews && !this.whatsNewRouteActive) await this.notify(reply.latest ?? {});
    } catch {
      // The next poll asks again.
    }
  }

  /** While the app is in the background, the phone itself brings the news. */
  private async notify(latest: WhatsNewLatestItem): Promise<void> {
    if (!this.appInForeground) return;
    await SupportNotify.showWhatsNewNotification({
      title: latest.title?.trim() || notificationTexts.newsTitle,
      body: latest.body?.trim() || notificationTexts.newsInFeed,
      link: latest.link?.trim() || '/whats-new',
    });
  }

  private async markAllRead(): Promise<void> {
    // With nothing known to be unread there is no request.
    if (!this.auth.isAuthenticated || !this.unreadCount) return;
    const isCurrent = this.auth.whileSameUser();
    try {
      const reply = await firstValueFrom(this.api.postPlain<UnreadReply>('/api/whatsNew/notifications/read', {}));
      // The count in the reply becomes the new base: after a 0, a poll that finds 1 is a rise
      // again.
      if (!isRefusal(reply) && isCurrent()) this.unreadCount = this.lastUnreadPoll = countOf(reply);
    } catch {
      // They stay unread until the news are opened again.
    }
  }

  private bindNativeLifecycle(): void {
    window.addEventListener(openWhatsNewEvent, (event) => {
      const link = (event as CustomEvent<{ link?: unknown } | null>).detail?.link;
      // Only a link that isAppUrl accepts is followed; anything else, or none, opens the list.
      void this.router.navigateByUrl(isAppUrl(this.router, link) ? link : '/whats-new');
    });
    this.activity.isActive$.subscribe((isActive) => {
      // Worked out before appInForeground changes. That field must then be set before tick(),
      // since notify() stays silent while it is false.
      const hasReturned = isActive && !this.appInForeground;
      this.appInForeground = isActive;
      if (hasReturned) void this.tick();
    });
  }
}
