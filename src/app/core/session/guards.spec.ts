import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { AuthService } from './auth.service';
import { completeProfilePageGuard, onlyWhen, profileCompletionGuard, signInRequiredGuard } from './guards';
import { backData } from '../back/back-rules';
import { safeReturnUrl } from '../back/return-url';

const guest = { isAuthenticated: false, isProfileComplete: false };
const newcomer = { isAuthenticated: true, isProfileComplete: false };
const member = { isAuthenticated: true, isProfileComplete: true };
const signInPage = backData({ kind: 'sign-in' });

function routerFor(user: typeof guest): Router {
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: user },
      provideRouter([
        { path: 'login', data: signInPage, children: [] },
        { path: 'complete-profile', data: signInPage, canActivate: [completeProfilePageGuard], children: [] },
        { path: 'home', canActivate: [profileCompletionGuard], children: [] },
        {
          path: 'book-content',
          canActivate: [profileCompletionGuard],
          children: [{ path: '', canActivate: [signInRequiredGuard], children: [] }],
        },
        {
          path: 'pharmasuite/quenzari',
          canActivate: [profileCompletionGuard, onlyWhen(() => false, '/home')],
          children: [],
        },
      ]),
    ],
  });
  return TestBed.inject(Router);
}

it.each([
  ['a guest', guest, '/home', '/home'],
  ['a guest', guest, '/book-content?bookId=b1&title=X%20Y', '/login?returnUrl=%2Fbook-content%3FbookId%3Db1%26title%3DX%2520Y'],
  ['a guest', guest, '/complete-profile', '/login?returnUrl=%2Fcomplete-profile'],
  ['a newcomer', newcomer, '/home', '/complete-profile?returnUrl=%2Fhome'],
  ['a newcomer', newcomer, '/complete-profile', '/complete-profile'],
  ['a newcomer', newcomer, '/pharmasuite/quenzari', '/complete-profile?returnUrl=%2Fpharmasuite%2Fquenzari'],
  ['a member', member, '/complete-profile', '/home'],
  ['a member', member, '/book-content?bookId=b1', '/book-content?bookId=b1'],
  ['a member', member, '/pharmasuite/quenzari', '/home'],
])('leads %s (%o) from %s to %s', async (_who, user, url, target) => {
  const router = routerFor(user);
  await router.navigateByUrl(url);
  expect(router.url).toBe(target);
});

it.each([
  ['/book-content?bookId=b1&contentId=c2&title=X', '/book-content?bookId=b1&contentId=c2&title=X'],
  ['/pharmasuite/quenzari/drug/7', '/pharmasuite/quenzari/drug/7'],
  ['/pharmasuite', '/home'],
  ['https://other.example', '/home'],
  ['//other.example', '/home'],
  ['/\\other.example', '/home'],
  ['/nowhere', '/home'],
  ['/login?returnUrl=%2Flogin', '/home'],
  ['/complete-profile', '/home'],
  ['/login?returnUrl=%2Fcomplete-profile%3FreturnUrl%3D%252Fpharmasuite%252Fquenzari', '/pharmasuite/quenzari'],
  ['/login?returnUrl=%2F%2Fother.example', '/home'],
  [null, '/home'],
])('returns after signing in from %s to %s', (asked, target) => {
  expect(safeReturnUrl(routerFor(member), asked)).toBe(target);
});
