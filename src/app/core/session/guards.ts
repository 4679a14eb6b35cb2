import { inject } from '@angular/core';
import { Router, type CanActivateFn, type UrlTree } from '@angular/router';
import { AuthService } from './auth.service';

const redirect = (path: string, returnUrl: string): UrlTree =>
  inject(Router).createUrlTree([path], { queryParams: { returnUrl } });

/** Open to guests; whoever signed in completes the profile first. */
export const profileCompletionGuard: CanActivateFn = (_route, state) => {
  const auth = inject(AuthService);
  if (!auth.isAuthenticated || auth.isProfileComplete || state.url.startsWith('/complete-profile')) return true;
  return redirect('/complete-profile', state.url);
};

/** For pages that need a user with a complete profile. */
export const signInRequiredGuard: CanActivateFn = (_route, state) => {
  const auth = inject(AuthService);
  if (!auth.isAuthenticated) return redirect('/login', state.url);
  return auth.isProfileComplete || redirect('/complete-profile', state.url);
};

export const completeProfilePageGuard: CanActivateFn = () => {
  const auth = inject(AuthService);
  if (!auth.isAuthenticated) return redirect('/login', '/complete-profile');
  return auth.isProfileComplete ? inject(Router).createUrlTree(['/home']) : true;
};

/** Lets a page open only where the test holds; elsewhere the given page opens. */
export function onlyWhen(test: () => boolean, otherwise: string): CanActivateFn {
  return () => test() || inject(Router).createUrlTree([otherwise]);
}
