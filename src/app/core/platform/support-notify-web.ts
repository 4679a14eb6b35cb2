/*
 * Shows notifications through the browser and turns a click on medical news into
 * `openWhatsNewEvent` on the window. Both kinds go through `show`, which never asks for
 * permission, so `requestNotificationPermission` has to come first. Without permission the calls
 * still resolve, and nobody is told that nothing appeared.
 */
import { WebPlugin } from '@capacitor/core';
import { notificationTexts } from '../texts';
import { openWhatsNewEvent, type SupportNotifyPlugin, type WhatsNewNotification } from './support-notify';

/** The browser's own notifications in place of the phone's. Nothing watches while the page is closed. */
export class SupportNotifyWeb extends WebPlugin implements SupportNotifyPlugin {
  async requestNotificationPermission(): Promise<{ granted: boolean }> {
    if (!('Notification' in window)) return { granted: false };
    // A failed request is swallowed because the next line reads the permission afresh; a question
    // closed without an answer also counts as not granted.
    if (Notification.permission === 'default') await Notification.requestPermission().catch(() => undefined);
    return { granted: Notification.permission === 'granted' };
  }

  async syncCredentials(): Promise<void> {}

  async startBackgroundWatch(): Promise<void> {}

  async stopBackgroundWatch(): Promise<void> {}

  async showMessageNotification({ title, body }: { title?: string; body?: string }): Promise<void> {
    show(title || notificationTexts.supportTitle, body || notificationTexts.supportBody);
  }

  async showWhatsNewNotification({ title, body, link }: Partial<WhatsNewNotification>): Promise<void> {
    const shown = show(title || notificationTexts.newsTitle, body || notificationTexts.newsBody);
    const target = link?.trim();
    // With no link the notification is still shown, but a click on it raises no event.
    if (!shown || !target) return;
    shown.onclick = () => {
      window.focus();
      window.dispatchEvent(new CustomEvent(openWhatsNewEvent, { detail: { link: target } }));
    };
  }
}

/** Some browsers offer notifications and then refuse to make one. */
function show(title: string, body: string): Notification | null {
  if (!('Notification' in window) || Notification.permission !== 'granted') return null;
  try {
    return new Notification(title, { body });
  } catch {
    // The caller then has nothing to attach a click to, and its promise resolves all the same.
    return null;
  }
}
