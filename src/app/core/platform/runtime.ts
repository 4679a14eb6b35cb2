import { Capacitor } from '@capacitor/core';
import { environment } from '../../../environments/environment';
import { shellProcessType, talvoraRuntime } from './desktop-bridge';

const hasWindow = () => typeof window !== 'undefined';

/** The browser's user agent in lower case, empty where there is none. */
export function lowerUserAgent(): string {
  return typeof navigator === 'undefined' ? '' : (navigator.userAgent ?? '').toLowerCase();
}

export function isDesktopShell(): boolean {
  if (!hasWindow()) return false;
  return shellProcessType() === 'renderer' || lowerUserAgent().includes('electron') || window.location.protocol === 'file:';
}

/** The desktop system as the version check names it; every system but macOS gets the Windows build. */
export function desktopOsName(): 'mac' | 'windows' {
  const named = talvoraRuntime()?.platform;
  if (named === 'darwin' || named === 'win32' || named === 'linux') return named === 'darwin' ? 'mac' : 'windows';
  return lowerUserAgent().includes('mac') ? 'mac' : 'windows';
}

export function isNativeMobile(): boolean {
  const platform = Capacitor.getPlatform();
  return platform === 'android' || platform === 'ios';
}

export function isPlainWebBuild(): boolean {
  return hasWindow() && !isDesktopShell() && Capacitor.getPlatform() === 'web';
}

export function isNativeOrDesktopBuild(): boolean {
  return !isPlainWebBuild();
}

/** "7.1.238" reads as 7.1: the form in which the sign-in calls name the version. */
export function appVersionNumber(version: string = environment.appVersion): number {
  const number = parseFloat(version);
  return Number.isFinite(number) ? number : 0;
}
