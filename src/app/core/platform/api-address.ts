import { environment, makerDomain } from '../../../environments/environment';
import { talvoraRuntime } from './desktop-bridge';
import { isDesktopShell } from './runtime';

const localApiServer = 'http://127.0.0.1:3005';
const localApiPort = '3005';

const withoutSlash = (base: string) => base.replace(/\/$/, '');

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
    const port = url.port === localApiPort && url.hostname.endsWith(makerDomain) ? '' : url.port;
    return `https://${url.hostname}${port ? `:${port}` : ''}`;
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
