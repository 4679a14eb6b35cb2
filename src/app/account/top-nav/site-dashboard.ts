import { environment, makerDomain } from '../../../environments/environment';
import { openExternalUrl } from '../../core/links/open-external-url';

/** A parameter so that tests can ask for other builds. */
export type SiteBuildSettings = Pick<typeof environment, 'production' | 'talvoraSiteUrl'>;

/** In development the local service answers for the maker's site too. */
function builtInSite(settings: SiteBuildSettings): string {
  const page = typeof window === 'undefined' ? null : window.location;
  const isLocal = !settings.production && !!page && ['localhost', '127.0.0.1'].includes(page.hostname);
  return isLocal ? page.origin : `https://www.${makerDomain}`;
}

/** Base address of the maker's web site, without a trailing slash. */
export function resolveSiteBaseUrl(settings: SiteBuildSettings = environment): string {
  const base = settings.talvoraSiteUrl.trim().replace(/\/+$/, '') || builtInSite(settings);
  return /^https?:\/\//i.test(base) ? base : `http://${base}`;
}

/** Opens the user's panel on the maker's site; without a session token there is none to open. */
export async function openSiteDashboard(token: string | null | undefined): Promise<void> {
  const trimmed = (token ?? '').trim();
  if (trimmed) await openExternalUrl(`${resolveSiteBaseUrl()}/dashboard/token?token=${encodeURIComponent(trimmed)}`);
}
