import type { Location } from '@angular/common';
import { NavigationEnd, NavigationStart, type Router } from '@angular/router';
import { backRuleOf } from './back-rules';
import { passLeftPages } from './browser-back';
import { isAppUrl } from './return-url';
import { goesWithPages } from './ways-of-person';

/**
 * The app's own record of the pages that the user went through. Going back replaces the browser's current
 * entry instead of stepping back in its history, so this stack alone says where back leads.
 */
const maxEntries = 50;

const returnMarkers = new Map<unknown, string>([
  ['calculators', '/calculators'],
  ['home', '/home'],
]);

/** Travels with a back navigation, so that the app root can show it as one. */
export const goingBack = 'back';
/** The same within a page, from a level of its contents to the one above. */
export const goingUp = 'up';

/** Whether the page that opens now was open before: somebody goes back to it, or forward again. */
export function isReturning(router: Router): boolean {
  const navigation = router.currentNavigation();
  return navigation?.trigger === 'popstate' || navigation?.extras.info === goingBack;
}

/** Whether the browser's own button led ahead, when it was pressed last. */
let wentAhead = false;

export const isGoingAhead = (router: Router) => wentAhead && router.currentNavigation()?.trigger === 'popstate';

let backStackEntries: string[] = [];
/** How many the stack let go at its beginning because it had grown too long. */
let forgotten = 0;
/** Whether the navigation in progress takes the place of the newest entry. */
let replaceNext = false;
let backStackInstalled = false;

/** The form in which entries are kept and compared: path and query, without a fragment. */
export function normalizeBackStackUrl(url: string): string {
  const trimmed = url.trim();
  const end = trimmed.indexOf('#');
  return (end > 0 ? trimmed.slice(0, end) : trimmed) || '/';
}

const pathOf = (url: string) => normalizeBackStackUrl(url).split('?')[0] || '/';

const newest = () => backStackEntries[backStackEntries.length - 1];

function push(url: string): void {
  if (newest() === url) return;
  backStackEntries.push(url);
  forgotten += backStackEntries.splice(0, backStackEntries.length - maxEntries).length;
}

/**
 * The number of pages below the one that opens now. With its address it tells one visit from another: whoever went from A
 * to B and on to A and B again comes back to each of them.
 */
export function pagesBelow(router: Router): number {
  const takesPlace = isReturning(router) || !!router.currentNavigation()?.extras.replaceUrl;
  return forgotten + backStackEntries.length - (takesPlace ? 1 : 0);
}

export function installBackStack(router: Router, location: Location): void {
  if (backStackInstalled || typeof window === 'undefined') return;
  backStackInstalled = true;
  resetBackStack(router.url);
  router.events.subscribe((event) => {
    if (event instanceof NavigationStart) replaceNext = !!router.currentNavigation()?.extras.replaceUrl;
    else if (event instanceof NavigationEnd) {
      if (replaceNext) backStackEntries.pop();
      push(normalizeBackStackUrl(event.urlAfterRedirects));
    }
  });
  const stepsAhead = passLeftPages(router, location, () => previousBackStackEntry() ?? '/home');
  location.subscribe(() => followBrowser(router, location, stepsAhead()));
  // Another way begins at the page in sight.
  goesWithPages(() => {
    const left = backStackEntries;
    resetBackStack(router.url);
    return () => {
      backStackEntries = [...left];
      push(normalizeBackStackUrl(router.url));
    };
  });
}

/**
 * The browser's own Back returns to an entry below, or to a page from before the stack began; its Forward to a page
 * that the stack no longer holds.
 */
function followBrowser(router: Router, location: Location, stepsAhead: number): void {
  // The browser writes some characters of an address in another way than the router.
  const shown = normalizeBackStackUrl(router.serializeUrl(router.parseUrl(location.path())));
  wentAhead = stepsAhead > 0;
  const known = wentAhead ? -1 : backStackEntries.lastIndexOf(shown);
  if (known >= 0) backStackEntries.length = known + 1;
  else if (stepsAhead < 0) resetBackStack(shown);
  else push(shown);
}

/** The back action of a page. The location is not needed; the pages have it at hand for their other ways back. */
export function navigateBack(_location: Location | null, router: Router, fallback = '/home'): void {
  navigateBackWithFallback(router, fallback);
}

/** The same for the hardware back button. */
export function navigateBackWithFallback(router: Router, fallback: string): void {
  blurActiveElement();
  const returnTarget = resolveReturnTarget(router);
  const target = returnTarget ?? takeBackTarget(router);
  if (returnTarget || !target) backStackEntries = [normalizeBackStackUrl(returnTarget ?? fallback)];
  replaceWith(router, target ?? fallback, goingBack);
}

/** Where the current address itself says that back leads. */
function resolveReturnTarget(router: Router): string | null {
  const query = router.parseUrl(router.url).queryParamMap;
  const state = window.history.state as { returnTo?: unknown } | null;
  const marked = returnMarkers.get(query.get('returnTo')) ?? returnMarkers.get(state?.returnTo);
  if (marked) return marked;
  const returnUrl = query.get('returnUrl');
  return backRuleOf(router, router.url).kind !== 'sign-in' && isAppUrl(router, returnUrl) ? returnUrl : null;
}

/** Removes what back leaves behind and answers the entry it leads to, if there is one. */
function takeBackTarget(router: Router): string | null {
  const current = normalizeBackStackUrl(router.url);
  const isListPage = backRuleOf(router, current).kind === 'list';
  while (backStackEntries.length > 1) {
    backStackEntries.pop();
    const target = newest();
    if (!isListPage || (target !== current && backRuleOf(router, target).kind !== 'reader')) return target;
  }
  return null;
}

function replaceWith(router: Router, url: string, info?: typeof goingBack): void {
  void router.navigateByUrl(url, { replaceUrl: true, info });
}

export function resetBackStack(url: string): void {
  backStackEntries = [normalizeBackStackUrl(url)];
}

/** Puts a product page that a hub opened right above the page from which the user came to the hub. */
export function rebuildBackStackForHub(url: string, hubPrefix: string, fallback = '/pharmasuite'): void {
  const hub = hubPrefix.replace(/\/$/, '') || '/';
  const isOutside = (entry: string) => pathOf(entry) !== hub && !pathOf(entry).startsWith(`${hub}/`);
  const below = backStackEntries.findLast(isOutside) ?? normalizeBackStackUrl(fallback);
  backStackEntries = [below];
  push(normalizeBackStackUrl(url));
}

/** Opens a page with only the root below it. */
export function resetBackStackAndNavigate(router: Router, url: string, root = '/pharmasuite'): void {
  blurActiveElement();
  resetBackStack(root);
  void router.navigateByUrl(normalizeBackStackUrl(url));
}

export function replaceNavigate(router: Router, url: string): void {
  blurActiveElement();
  replaceWith(router, normalizeBackStackUrl(url));
}

/** The entry below the newest one. */
export function previousBackStackEntry(): string | null {
  return backStackEntries[backStackEntries.length - 2] ?? null;
}

/** One page down, also where the address of this one says that Back leads elsewhere. */
export function stepBack(router: Router): void {
  const below = previousBackStackEntry();
  if (!below) return;
  blurActiveElement();
  backStackEntries.pop();
  replaceWith(router, below, goingBack);
}

export function dropBackStackTop(): void {
  if (backStackEntries.length > 1) backStackEntries.pop();
  replaceNext = false;
}

/**
 * What's New begins a stack of its own, so that back from it leaves it. The page before stays in the browser's
 * history: in its place, the browser's Back would lead out of the app.
 */
export function openWhatsNew(router: Router): void {
  blurActiveElement();
  // Begun by the page that opens, which is the sign-in for whoever has to sign in first.
  backStackEntries = [];
  void router.navigateByUrl('/whats-new');
}

export function resetBackStackToWhatsNew(): void {
  resetBackStack('/whats-new');
}

/** Takes the keyboard focus off the page before it is left or covered. */
export function blurActiveElement(): void {
  const active = typeof document === 'undefined' ? null : document.activeElement;
  if (active instanceof HTMLElement && active !== document.body && active !== document.documentElement) active.blur();
}
