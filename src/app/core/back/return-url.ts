import type { Router } from '@angular/router';
import { backRuleOf, findRoute } from './back-rules';

/** Whether a text from an address names a page of this app; anything else could lead off it or to an error. */
export function isAppUrl(router: Router, text: unknown): text is string {
  return typeof text === 'string' && /^\/(?![/\\])/.test(text) && !!findRoute(router, text);
}

/**
 * Where to go after signing in: the page that was wanted when it is one of ours, else the home page. The sign-in's own
 * pages are never wanted, but they say where somebody was going.
 */
export function safeReturnUrl(router: Router, text: unknown): string {
  if (!isAppUrl(router, text)) return '/home';
  if (backRuleOf(router, text).kind !== 'sign-in') return text;
  return safeReturnUrl(router, router.parseUrl(text).queryParamMap.get('returnUrl'));
}
