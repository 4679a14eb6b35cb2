import { Capacitor } from '@capacitor/core';

export const browserIsOnline = () => typeof navigator === 'undefined' || navigator.onLine !== false;

/** Whether the device has a network link, whatever lies behind it. Phones know better than their web view. */
export async function readLinkState(): Promise<boolean> {
  if (!Capacitor.isNativePlatform()) return browserIsOnline();
  try {
    const { Network } = await import('@capacitor/network');
    return (await Network.getStatus()).connected;
  } catch {
    return browserIsOnline();
  }
}

export interface LinkListener {
  /** The link came or went. */
  changed(connected: boolean): void;
  /** The user came back to the app: anything may have happened meanwhile. */
  returned(): void;
}

/** Listens where it can and answers with a function that ends it. */
export function watchLink({ changed, returned }: LinkListener): () => void {
  const ended = new AbortController();
  const { signal } = ended;
  window.addEventListener('online', () => changed(true), { signal });
  window.addEventListener('offline', () => changed(false), { signal });
  document.addEventListener('visibilitychange', () => document.visibilityState === 'visible' && returned(), { signal });
  if (Capacitor.isNativePlatform()) watchPhone({ changed, returned }, signal);
  return () => ended.abort();
}

function watchPhone({ changed, returned }: LinkListener, ended: AbortSignal): void {
  const listeners = [
    import('@capacitor/network').then(({ Network }) =>
      Network.addListener('networkStatusChange', ({ connected }) => changed(connected)),
    ),
    import('@capacitor/app').then(({ App }) => App.addListener('appStateChange', ({ isActive }) => isActive && returned())),
  ];
  for (const listener of listeners) {
    const remove = () => void listener.then((installed) => installed.remove()).catch(() => undefined);
    ended.addEventListener('abort', remove);
    listener.catch(() => ended.removeEventListener('abort', remove));
  }
}
