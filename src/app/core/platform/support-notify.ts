import { registerPlugin } from '@capacitor/core';

/** With these the phone itself asks for support messages in the background. Two empty texts end that. */
export interface SupportNotifyCredentials {
  apiBaseUrl: string;
  bearerToken: string;
  isAdmin?: boolean;
}

export interface WhatsNewNotification {
  title: string;
  body: string;
  /** Where a tap on it leads. */
  link: string;
}

/** Raised on the window, with a `link` in its detail, when somebody taps a What's New notification. */
export const openWhatsNewEvent = 'talvora-open-whats-new';

/** Notifications of support messages and medical news: the phone's own, or the browser's. */
export interface SupportNotifyPlugin {
  /** Phones of earlier versions keep the user's answer to themselves. */
  requestNotificationPermission(): Promise<{ granted: boolean } | void>;
  syncCredentials(credentials: SupportNotifyCredentials): Promise<void>;
  startBackgroundWatch(credentials: SupportNotifyCredentials): Promise<void>;
  stopBackgroundWatch(): Promise<void>;
  showMessageNotification(notification: { title: string; body: string }): Promise<void>;
  showWhatsNewNotification(notification: WhatsNewNotification): Promise<void>;
}

export const SupportNotify = registerPlugin<SupportNotifyPlugin>('SupportNotify', {
  web: () => import('./support-notify-web').then((m) => new m.SupportNotifyWeb()),
});
