import { PRIMARY_OUTLET, type Router } from '@angular/router';

function pathSegments(router: Router, url: string): string[] {
  return router.parseUrl(url).root.children[PRIMARY_OUTLET]?.segments.map((segment) => segment.path) ?? [];
}

/** Whether a text from an address names a page of this app; anything else could lead off it or to an error. */
export function isAppUrl(router: Router, text: unknown): text is string {
  if (typeof text !== 'string' || !/^\/(?![/\\])/.test(text)) return false;
  const segments = pathSegments(router, text);
  return router.config.some((route) => {
    const path = route.path ? route.path.split('/') : [];
    return path.length ? path.every((part, place) => part === segments[place]) : !segments.length;
  });
}

/** Where to go after signing in: the page that was wanted when it is one of ours, else the home page. */
export function safeReturnUrl(router: Router, text: unknown): string {
  return isAppUrl(router, text) && pathSegments(router, text)[0] !== 'login' ? text : '/home';
}
