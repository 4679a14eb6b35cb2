import type { Location } from '@angular/common';
import { NavigationEnd, NavigationSkipped, type Router } from '@angular/router';

interface BrowserEntry {
  index: number;
  url: string | null;
}

/** What is needed here of the browser's record of the pages; older browsers have none. */
interface BrowserHistory {
  currentEntry: BrowserEntry | null;
  entries(): BrowserEntry[];
}

type StepListener = (event: PopStateEvent) => void;

let passBy: StepListener | undefined;
/** Of what covers the page, the newest last. */
const covers: StepListener[] = [];
// Here and not where the app begins: listeners are called in the order in which they came, and the router's must be later.
if (typeof window !== 'undefined') window.addEventListener('popstate', (event) => (covers.at(-1) ?? passBy)?.(event));

/** Hears of the browser's steps before everybody else, until the answer is called. */
export function takeSteps(listener: StepListener): () => void {
  covers.push(listener);
  return () => {
    const place = covers.indexOf(listener);
    if (place >= 0) covers.splice(place, 1);
  };
}

/** The address of an entry as the router writes it, without a fragment. */
function addressOf({ url }: BrowserEntry, router: Router, location: Location): string {
  const { pathname, search, hash } = new URL(url ?? '', document.baseURI);
  const path = hash.startsWith('#/') ? hash.slice(1) : location.normalize(pathname) + search;
  return router.serializeUrl(router.parseUrl(path));
}

/**
 * The app's own way back replaces the browser's newest entry, so that pages which were left long ago stay below it.
 * The browser's Back passes over them, to the page to which the app would go back as well. Answers with what tells, while
 * the browser changes its entry, how many it steps ahead: less than 0 going back, 0 where nobody knows.
 */
export function passLeftPages(router: Router, location: Location, backTarget: () => string): () => number {
  const browser = (window as { navigation?: BrowserHistory }).navigation;
  if (!browser) return () => 0;
  const place = () => browser.currentEntry?.index ?? 0;
  const begin = place();
  let shown = begin;
  router.events.subscribe((event) => {
    if (!(event instanceof NavigationEnd || event instanceof NavigationSkipped)) return;
    // Overlays have entries too, which are no pages.
    if (history.state?.navigationId) shown = place();
  });
  passBy = (event) => {
    const reached = place();
    if (reached >= shown) return;
    const target = backTarget();
    const known = browser.entries().slice(begin, reached + 1);
    const wanted = known.findLast((entry) => addressOf(entry, router, location) === target);
    if (!wanted || wanted.index === reached) return;
    // Nobody else hears of the step that only passes by.
    event.stopImmediatePropagation();
    history.go(wanted.index - reached);
  };
  return () => place() - shown;
}
