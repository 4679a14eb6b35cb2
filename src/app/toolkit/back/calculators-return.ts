import type { NavigationExtras, Router } from '@angular/router';
import { blurActiveElement, resetBackStack } from '../../core/back/back-stack';

/** Carried by readers that were opened from the calculators page, however many of them follow each other. */
export const calculatorsReturnMarker = 'calculators';

type PageState = { returnTo?: unknown } | null | undefined;

export function isCalculatorsReturn(value: unknown): value is typeof calculatorsReturnMarker {
  return value === calculatorsReturnMarker;
}

export function resolveReturnMarker(
  queryValue: unknown,
  navigationState?: PageState,
  historyState?: PageState,
): typeof calculatorsReturnMarker | null {
  return [queryValue, navigationState?.returnTo, historyState?.returnTo].find(isCalculatorsReturn) ?? null;
}

/** What one reader passes on when it opens another. */
export function buildReturnMarkerExtras(value: unknown): Required<Pick<NavigationExtras, 'queryParams' | 'state'>> {
  const marker = isCalculatorsReturn(value) ? { returnTo: value } : {};
  return { queryParams: marker, state: { ...marker } };
}

export function resetToCalculators(router: Router): void {
  blurActiveElement();
  resetBackStack('/calculators');
  void router.navigateByUrl('/calculators');
}
