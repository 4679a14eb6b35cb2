import type { Router } from '@angular/router';
import { openPage } from '../article/ways/open-page';
import type { OfflineMode } from '../library/records/reader-navigation';

/** Says in the page's address how it reads, so that a reload goes on in the same way. The page stays as it is. */
export async function keepModeInAddress(router: Router, mode: OfflineMode): Promise<void> {
  const { extractedUrl } = router.currentNavigation() ?? {};
  const shown = extractedUrl ?? router.parseUrl(router.url);
  const isTold = shown.queryParamMap.has('offline');
  if (mode === 'offline' ? shown.queryParamMap.get('offline') === '1' : !isTold) return;
  const [path] = router.serializeUrl(shown).split('?');
  const query = { ...shown.queryParams, offline: mode === 'offline' };
  await openPage(router, { path, query, state: history.state ?? {}, replaces: true });
}
