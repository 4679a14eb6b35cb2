import type { Router } from '@angular/router';
import { findRoute, pathSegments } from './back-rules';

/** Whether a text from an address names a page of this app; anything else could lead off it or to an error. */
export function isAppUrl(router: Router, text: unknown): text is string {
  return typeof text === 'string' && /^\/(?![/\\])/.test(text) && !!findRoute(router, text);
}

/** Where to go after signing in: the page that was wanted when it is one of ours, else the home page. */
export function safeReturnUrl(router: Router, text: unknown): string {
  return isAppUrl(router, text) && pathSegments(router, text)[0] !== 'login' ? text : '/home';
}
