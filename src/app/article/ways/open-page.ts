import { NavigationCancel, NavigationEnd, NavigationError, type Event, type Router } from '@angular/router';
import { filter, firstValueFrom } from 'rxjs';
import { blurActiveElement } from '../../core/back/back-stack';
import type { ReaderNavigationState } from '../../library/records/reader-navigation';
import { filledQuery, type QueryFields } from '../../toolkit/links/reader-routes';

const isOver = (event: Event) =>
  event instanceof NavigationEnd || event instanceof NavigationCancel || event instanceof NavigationError;

/** A page to open, with what it is to be told. */
export interface Destination {
  path: string;
  query: QueryFields;
  state?: ReaderNavigationState;
  /** Takes the place of the page that opens it. */
  replaces?: boolean;
}

/** Signing in leads on to where somebody wanted to go. */
export const signInFirst = (returnUrl: string): Destination => ({ path: '/login', query: { returnUrl } });

export async function openPage(router: Router, { path, query, state, replaces }: Destination): Promise<boolean> {
  // A page that hands on at once would otherwise replace the one from which it was opened.
  if (replaces && router.currentNavigation()) await firstValueFrom(router.events.pipe(filter(isOver)), { defaultValue: null });
  blurActiveElement();
  return router.navigate([path], { queryParams: filledQuery(query), state, replaceUrl: replaces });
}
