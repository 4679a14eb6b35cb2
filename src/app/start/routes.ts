import { inject } from '@angular/core';
import { Router, type CanActivateFn, type LoadChildren, type Route, type Routes } from '@angular/router';
import { isQuenzariEnabled } from '../core/settings/quenzari-flag';
import { backData, type BackRule } from '../core/back/back-rules';
import { onlyWhen, profileCompletionGuard, signInRequiredGuard } from '../core/session/guards';
import { isPlainWebBuild } from '../core/platform/runtime';

/** A page needs no more than its row here: who may open it, its module, and how Back treats it. */
const page = (path: string, canActivate: CanActivateFn[], loadChildren: LoadChildren, back?: BackRule): Route => ({
  path,
  canActivate,
  loadChildren,
  data: backData(back),
});

/** The page itself empties, or leads on, when its person changes. Every other page then opens anew. */
const followingSession = (route: Route): Route => ({ ...route, data: { ...route.data, followsSession: true } });

const open: CanActivateFn[] = [];
const guestsToo = [profileCompletionGuard];
const signedIn = [signInRequiredGuard];
const zelvane = [onlyWhen(isPlainWebBuild, '/home'), signInRequiredGuard];
const quenzari = [profileCompletionGuard, onlyWhen(isQuenzariEnabled, '/pharmasuite')];

const drugPage: BackRule = { fallback: '/pharmasuite' };

/** Shows nothing: from here the app opens the page in sight anew. No address leads to it. */
export const noPage = 'no-page';

/**
 * Every page of the app, in the order in which addresses are tried. A page module may ask for more on its own
 * empty child route.
 */
export const appRoutes: Routes = [
  followingSession(
    page('login', open, () => import('../account/login/login.module').then((m) => m.LoginPageModule), {
      kind: 'sign-in',
      fallback: '/login',
    }),
  ),
  page(
    'complete-profile',
    open,
    () => import('../account/complete-profile/complete-profile.module').then((m) => m.CompleteProfilePageModule),
    { kind: 'sign-in', fallback: '/login' },
  ),
  page('home', guestsToo, () => import('../navigation/home/home.module').then((m) => m.HomePageModule)),
  page('profile', guestsToo, () => import('../account/profile/profile.module').then((m) => m.ProfilePageModule)),
  followingSession(
    page('support', guestsToo, () => import('../support/chat/support-chat.module').then((m) => m.SupportChatPageModule)),
  ),
  page('zelvane', zelvane, () => import('../quickview/zelvane.module').then((m) => m.ZelvaneModule), {
    kind: 'list',
    below: { topic: { kind: 'reader' }, exam: { kind: 'reader' } },
  }),
  page('reference', guestsToo, () => import('../reference/browser/reference.module').then((m) => m.ReferencePageModule), {
    kind: 'list',
  }),
  page(
    'table-of-content',
    guestsToo,
    () => import('../reference/table-of-content/table-of-content.module').then((m) => m.TableOfContentPageModule),
    { kind: 'list' },
  ),
  page(
    'content-outline',
    guestsToo,
    () => import('../viewer/content-outline/content-outline.module').then((m) => m.ContentOutlinePageModule),
    { kind: 'reader' },
  ),
  page(
    'content-viewer',
    guestsToo,
    () => import('../viewer/content-viewer/content-viewer.module').then((m) => m.ContentViewerPageModule),
    { kind: 'reader' },
  ),
  page('books', guestsToo, () => import('../navigation/books/books-library.module').then((m) => m.BooksLibraryPageModule), {
    fallback: '/books',
  }),
  page('whats-new', signedIn, () => import('../reference/whats-new/whats-new.module').then((m) => m.WhatsNewPageModule), {
    below: { '*': { fallback: '/whats-new' } },
  }),
  page('journals', guestsToo, () => import('../navigation/journals/journals-hub.module').then((m) => m.JournalsHubPageModule)),
  page('book-toc', guestsToo, () => import('../navigation/book-toc/book-toc.module').then((m) => m.BookTocPageModule), {
    kind: 'list',
    fallback: '/books',
  }),
  page('bookhub', guestsToo, () => import('../navigation/book-hub/book-hub.module').then((m) => m.BookHubPageModule), {
    kind: 'list',
    fallback: '/books',
  }),
  page(
    'book-search',
    guestsToo,
    () => import('../navigation/book-search/book-search.module').then((m) => m.BookSearchPageModule),
    { fallback: '/books' },
  ),
  page(
    'book-content',
    guestsToo,
    () => import('../reader/book-content/book-content.module').then((m) => m.BookContentPageModule),
    { kind: 'reader', fallback: '/books' },
  ),
  page(
    'pathway-viewer',
    guestsToo,
    () => import('../viewer/pathway-viewer/pathway-viewer.module').then((m) => m.PathwayViewerPageModule),
    { kind: 'reader' },
  ),
  page(
    'content-translate',
    guestsToo,
    () => import('../translate/content-translate.module').then((m) => m.ContentTranslatePageModule),
    { kind: 'reader' },
  ),
  page('calculators', signedIn, () =>
    import('../navigation/calculators/calculators.module').then((m) => m.CalculatorsPageModule),
  ),
  followingSession(page('ai', guestsToo, () => import('../medical_ai/medical-ai.module').then((m) => m.MedicalAiPageModule))),
  page(
    'pharmasuite/sanford',
    guestsToo,
    () => import('../drugs/sanford/sanford-guide.module').then((m) => m.SanfordGuideModule),
    drugPage,
  ),
  page(
    'pharmasuite/micromedex',
    guestsToo,
    () => import('../micromedex/micromedex.module').then((m) => m.MicromedexModule),
    drugPage,
  ),
  page(
    'pharmasuite/quenzari',
    quenzari,
    () => import('../drugs/quenzari/quenzari.module').then((m) => m.QuenzariModule),
    drugPage,
  ),
  page(
    'pharmasuite/interactions',
    guestsToo,
    () => import('../regimen/interaction-checker.module').then((m) => m.AiPageModule),
    drugPage,
  ),
  page(
    'pharmasuite',
    guestsToo,
    () => import('../drugs/hub/pharma-suite-hub.module').then((m) => m.PharmaSuiteHubPageModule),
    drugPage,
  ),
  { path: noPage, canMatch: [() => !!inject(Router).currentNavigation()?.extras.skipLocationChange], children: [] },
  { path: '', redirectTo: 'home', pathMatch: 'full' },
];
