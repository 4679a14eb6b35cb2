import { NavigationCancel, NavigationEnd, NavigationError, type Event, type Router } from '@angular/router';
import { filter, firstValueFrom } from 'rxjs';
import { blurActiveElement } from '../../core/navigation/back-stack';
import type { ReaderNavigationState } from '../../library/records/reader-navigation';

const isOver = (event: Event) =>
  event instanceof NavigationEnd || event instanceof NavigationCancel || event instanceof NavigationError;

type Query = Record<string, string | undefined | null>;

/** A page with what it is to be told. Query keys without a value are left out. */
export interface PageWay {
  path: string;
  query: Query;
  state?: ReaderNavigationState;
  /** Takes the place of the page that opens it. */
  replaces?: boolean;
}

/** Signing in leads on to where somebody wanted to go. */
export const signInWay = (returnUrl: string): PageWay => ({ path: '/login', query: { returnUrl } });

export async function go(router: Router, { path, query, state, replaces }: PageWay): Promise<boolean> {
  // A page that hands on at once would otherwise replace the one from which it was opened.
  if (replaces && router.currentNavigation()) await firstValueFrom(router.events.pipe(filter(isOver)), { defaultValue: null });
  blurActiveElement();
  const queryParams = Object.fromEntries(Object.entries(query).filter(([, value]) => value));
  return router.navigate([path], { queryParams, state, replaceUrl: replaces });
}
