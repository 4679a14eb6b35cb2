import { environment, makerDomain } from '../../../environments/environment';
import { talvoraRuntime } from './desktop-bridge';
import { isDesktopShell } from './runtime';

const localApiServer = 'http://127.0.0.1:3005';
const localApiPort = '3005';

const withoutSlash = (base: string) => base.replace(/\/$/, '');

/** Whether the host is the maker's domain or stands below it. */
export const isOurHost = (host: string) => host === makerDomain || host.endsWith(`.${makerDomain}`);

/** The two build settings that decide the address; a parameter so that tests can ask for other builds. */
export type ApiBuildSettings = Pick<typeof environment, 'production' | 'apiBaseUrl'>;

/**
 * A page loaded over https may not call plain http addresses. Our own hosts serve https on the
 * default port, so their development port goes too.
 */
export function upgradeToHttps(base: string, pageProtocol = globalThis.window?.location.protocol): string {
  if (!base || pageProtocol !== 'https:' || !base.startsWith('http://')) return base;
  try {
    const url = new URL(base);
    if (url.port === localApiPort && isOurHost(url.hostname)) url.port = '';
    url.protocol = 'https:';
    return url.origin;
  } catch {
    return base.replace(/^http:\/\//i, 'https://');
  }
}

/** The API server's base without a trailing slash; empty for calls to the page's own origin. */
export function resolveApiBaseUrl(settings: ApiBuildSettings = environment): string {
  if (typeof window !== 'undefined' && !settings.production) return '';
  const built = upgradeToHttps(settings.apiBaseUrl.trim());
  if (built) return withoutSlash(built);
  const fromShell = upgradeToHttps(withoutSlash((talvoraRuntime()?.apiBaseUrl ?? '').trim()));
  if (fromShell) return withoutSlash(fromShell);
  return isDesktopShell() ? localApiServer : '';
}

export function buildApiUrl(path: string): string {
  return resolveApiBaseUrl() + (path.startsWith('/') ? path : `/${path}`);
}

/** The address as a request from this page would take it, or null when it is none. */
export function resolveAddress(url: string, base = window.location.href): URL | null {
  try {
    return new URL(url, base);
  } catch {
    return null;
  }
}

/** Whether a request leads to the API server itself, the only place that may see a session's token. */
export function leadsToApiServer(url: string): boolean {
  return resolveAddress(url)?.origin === resolveAddress(resolveApiBaseUrl())?.origin;
}
