import { NavigationStart, type Router } from '@angular/router';
import { normalizeBackStackUrl } from '../../core/back/back-stack';

/**
 * What is done for the page that is open now. It ends with null as soon as the reader goes on to another, or cancels:
 * nothing may open then.
 */
export async function whileReaderStays<Result>(
  router: Router,
  work: (signal: AbortSignal) => Promise<Result>,
  cancelled?: AbortSignal,
): Promise<Result | null> {
  const page = normalizeBackStackUrl(router.url);
  if (cancelled?.aborted) return null;
  const left = new AbortController();
  cancelled?.addEventListener('abort', () => left.abort(), { signal: left.signal });
  const steps = router.events.subscribe((event) => {
    if (event instanceof NavigationStart && normalizeBackStackUrl(event.url) !== page) left.abort();
  });
  const leaving = new Promise<null>((resolve) => left.signal.addEventListener('abort', () => resolve(null)));
  try {
    return await Promise.race([work(left.signal), leaving]);
  } finally {
    steps.unsubscribe();
  }
}
