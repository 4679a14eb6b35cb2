import { PRIMARY_OUTLET, type Route, type Router } from '@angular/router';

/** How Back treats a page. It stands in the page's row of the route table. */
export interface BackRule {
  /**
   * "reader": back from a list passes over it. "list": readers are opened from it. "sign-in": its `returnUrl` says where
   * the sign-in leads; going back there would only ask for the sign-in again.
   */
  kind?: 'reader' | 'list' | 'sign-in';
  /** Where the hardware back button leads when nothing lies before the page; the home page without one. */
  fallback?: string;
  /** Pages below this one, by the first part of their rest address; "*" stands for all others. */
  below?: Readonly<Record<string, BackRule>>;
}

export const backData = (back?: BackRule): Route['data'] => back && { back };

export function pathSegments(router: Router, url: string): string[] {
  return router.parseUrl(url).root.children[PRIMARY_OUTLET]?.segments.map((segment) => segment.path) ?? [];
}

/** The route that an address begins with, and what follows. */
export function findRoute(router: Router, url: string): { route: Route; rest: string[] } | null {
  const segments = pathSegments(router, url);
  for (const route of router.config) {
    const path = route.path ? route.path.split('/') : [];
    const isMatch = path.length ? path.every((part, place) => part === segments[place]) : !segments.length;
    if (isMatch) return { route, rest: segments.slice(path.length) };
  }
  return null;
}

export function backRuleOf(router: Router, url: string): BackRule {
  const found = findRoute(router, url);
  const rule = found?.route.data?.['back'] as BackRule | undefined;
  if (!rule || !found?.rest.length) return rule ?? {};
  // A page below keeps only the way out, unless it has a rule of its own.
  return rule.below?.[found.rest[0]] ?? rule.below?.['*'] ?? { fallback: rule.fallback };
}

/** Where the hardware back button leads from a page that has nothing before it. */
export function globalBackFallback(router: Router, url: string): string {
  return backRuleOf(router, url).fallback ?? '/home';
}
