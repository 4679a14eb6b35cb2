import { isDesktopShell, isNativeMobile } from './runtime';

const startupTimeoutMs = 2500;

/** Time limit of catalogue and reference-book requests. */
export const libraryRequestTimeoutMs = 8000;

/**
 * Phones and the desktop shell must come up without a server, so start-up work there gets 2.5 s and then
 * goes on with the fallback. A browser page waits: without its server it has nothing to show.
 */
export function raceStartupTimeout<T>(work: Promise<T>, fallback: () => T): Promise<T> {
  return isDesktopShell() || isNativeMobile() ? raceStart(work, fallback) : work;
}

/** The same for what a browser page need not wait for either. */
export function raceStart<T>(work: Promise<T>, fallback: () => T): Promise<T> {
  return new Promise<T>((resolve, reject) => {
    const timer = setTimeout(() => resolve(fallback()), startupTimeoutMs);
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}
