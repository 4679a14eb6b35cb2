import { Capacitor } from '@capacitor/core';
import { talvoraDownload } from '../platform/desktop-bridge';
import { isDesktopShell } from '../platform/runtime';

export interface ExternalOpenResult {
  ok: boolean;
  method:
    | 'none'
    | 'location.href'
    | 'desktop-bridge'
    | 'app-launcher'
    | 'in-app-browser'
    | 'window_open'
    | 'anchor_blank'
    | 'location_href_fallback'
    | 'blocked';
  error?: 'empty_url' | 'refused_url' | 'popup_blocked';
}

export interface ExternalOpenOptions {
  /** Keeps "http://" as it is and lets the app stores' own schemes pass. */
  preserveScheme?: boolean;
  /** Whether the page itself may make way when no window opens; true unless said otherwise. */
  navigateCurrentTabFallback?: boolean;
}

const webSchemes: readonly string[] = ['http:', 'https:', 'mailto:', 'tel:'];

/** Addresses by which an update names the store, or the system's own installer, that holds it. */
export const storeSchemes: readonly string[] = [
  ...webSchemes,
  'market:',
  'itms-apps:',
  'itms-appss:',
  'itms-services:',
  'bazaar:',
  'myket:',
  'ms-windows-store:',
  'macappstore:',
  'macappstores:',
];

/**
 * The trimmed address when its scheme may leave the app, else the empty text. Articles, server replies and
 * notifications bring addresses from outside, and "javascript:" among them would run as our own code.
 */
export function openableUrl(address: string | null | undefined, schemes = webSchemes): string {
  const trimmed = (address ?? '').trim();
  const complete = trimmed.startsWith('//') ? `https:${trimmed}` : trimmed;
  try {
    return schemes.includes(new URL(complete).protocol) ? complete : '';
  } catch {
    return '';
  }
}

const localHost = /^(localhost|\d{1,3}(\.\d{1,3}){3})$/;

function upgradeToHttps(address: string): string {
  if (!address.startsWith('http://') || localHost.test(new URL(address).hostname)) return address;
  return address.replace('http://', 'https://');
}

function refused(address: string | null | undefined): ExternalOpenResult {
  return { ok: false, method: 'none', error: (address ?? '').trim() ? 'refused_url' : 'empty_url' };
}

/** The failing way may quote the address, which can carry the session token. */
function logFailure(way: string, error: unknown): void {
  const message = error instanceof Error ? error.message : String(error);
  console.error(`[openExternalUrl] ${way} failed`, message.replace(/\S*(:\/\/|token=)\S*/g, '…'));
}

/**
 * Leads out of the app by the way that works here. It never throws, and hands an address to one way only.
 * In browsers it reaches the window at once, while the tap that asked for it still counts.
 */
export async function openExternalUrl(
  address: string | null | undefined,
  options: ExternalOpenOptions = {},
): Promise<ExternalOpenResult> {
  const url = options.preserveScheme ? openableUrl(address, storeSchemes) : upgradeToHttps(openableUrl(address));
  if (!url) return refused(address);
  if (/^(mailto|tel):/i.test(url)) {
    window.location.href = url;
    return { ok: true, method: 'location.href' };
  }
  return (
    (isDesktopShell() && (await openByShell(url))) ||
    (Capacitor.isNativePlatform() && (await openByPhone(url))) ||
    openInBrowserWindow(url, options.navigateCurrentTabFallback !== false)
  );
}

/** Opens a new window and never gives up the page that shows now. */
export function openUrlInNewWindow(address: string | null | undefined): ExternalOpenResult {
  const url = upgradeToHttps(openableUrl(address));
  return url ? openInBrowserWindow(url, false) : refused(address);
}

async function openByShell(url: string): Promise<ExternalOpenResult | null> {
  const open = talvoraDownload()?.['openExternalUrl'];
  if (!open) return null;
  try {
    const reply = await open(url);
    if (reply?.error || reply?.ok === false) throw new Error(reply.error);
    return { ok: true, method: 'desktop-bridge' };
  } catch (error) {
    logFailure('desktop bridge', error);
    return null;
  }
}

async function openByPhone(url: string): Promise<ExternalOpenResult | null> {
  try {
    const { AppLauncher } = await import('@capacitor/app-launcher');
    if ((await AppLauncher.openUrl({ url })).completed) return { ok: true, method: 'app-launcher' };
  } catch (error) {
    logFailure('app launcher', error);
  }
  try {
    const { Browser } = await import('@capacitor/browser');
    await Browser.open({ url });
    return { ok: true, method: 'in-app-browser' };
  } catch (error) {
    logFailure('in-app browser', error);
    return null;
  }
}

function openInBrowserWindow(url: string, mayReplacePage: boolean): ExternalOpenResult {
  if (openWindow(url)) return { ok: true, method: 'window_open' };
  try {
    clickHiddenLink(url);
    return { ok: true, method: 'anchor_blank' };
  } catch {
    if (!mayReplacePage) return { ok: false, method: 'blocked', error: 'popup_blocked' };
    window.location.href = url;
    return { ok: true, method: 'location_href_fallback' };
  }
}

/** Asked for a window without an opener, browsers open one and answer none; so its opener is cleared here. */
function openWindow(url: string): boolean {
  let opened: Window | null = null;
  try {
    opened = window.open(url, '_blank');
    if (opened) opened.opener = null;
    opened?.focus();
  } catch {
    // What matters is whether a window came up, not whether it took the focus.
  }
  return !!opened;
}

function clickHiddenLink(url: string): void {
  const link = document.createElement('a');
  link.href = url;
  link.target = '_blank';
  link.rel = 'noopener noreferrer';
  link.hidden = true;
  document.body.append(link);
  try {
    link.click();
  } finally {
    link.remove();
  }
}
