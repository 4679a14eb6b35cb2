import type { Router } from '@angular/router';
import type { ReaderOverlays } from '../reader-overlays';
import { openPage, signInFirst } from './open-page';

/** The answer of a window in which a guest asked for what only signed-in people may do. */
export const wantsToSignIn = 'sign in';

/** Leads to the sign-in and back to the page under the window, if that was its answer. */
export async function signInFromWindow(answer: unknown, overlays: ReaderOverlays, router: Router): Promise<void> {
  if (answer !== wantsToSignIn) return;
  await overlays.settled();
  await openPage(router, signInFirst(router.url));
}
