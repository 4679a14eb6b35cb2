import type { Router } from '@angular/router';
import { blurActiveElement } from '../../core/navigation/back-stack';
import type { ReaderNavigationState } from '../../library/records/reader-navigation';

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

export function go(router: Router, { path, query, state, replaces }: PageWay): Promise<boolean> {
  blurActiveElement();
  const queryParams = Object.fromEntries(Object.entries(query).filter(([, value]) => value));
  return router.navigate([path], { queryParams, state, replaceUrl: replaces });
}
