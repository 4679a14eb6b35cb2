/*
 * Maps the app's addresses to page modules that are imported on demand. Each page entry joins a
 * path, one of the guard lists below and a loader, and the empty address leads to `home`. A path
 * matches by its beginning, so the longer `pharmasuite/…` entries stand before plain
 * `pharmasuite`, which would otherwise be tried first for their addresses.
 */
import type { CanActivateFn, LoadChildren, Route, Routes } from '@angular/router';
import { isQuenzariEnabled } from './library-access/quenzari-flag';
import { onlyWhen, profileCompletionGuard, signInRequiredGuard } from './navigation/guards';
import { isPlainWebBuild } from './platform/runtime';

/**
 * `canActivate` holds back the page, not its code: `PreloadAllModules` still fetches the module,
 * which it would not do for a route with `canLoad`.
 */
const page = (path: string, canActivate: CanActivateFn[], loadChildren: LoadChildren): Route => ({
  path,
  canActivate,
  loadChildren,
});

/**
 * For `login` and `complete-profile`. A guard that sends people to one of these pages would send
 * them round in circles if it also stood on that page.
 */
const open: CanActivateFn[] = [];
/**
 * Leaves out `signInRequiredGuard`, so a page with this list has to cope without a session unless
 * its own module asks for more.
 */
const guestsToo = [profileCompletionGuard];
const signedIn = [signInRequiredGuard];
/**
 * When several guards refuse, the router follows the earliest in the list. Outside plain web
 * builds the redirect to `/home` therefore counts before whatever `signInRequiredGuard` answers.
 */
const zelvane = [onlyWhen(isPlainWebBuild, '/home'), signInRequiredGuard];
/**
 * The fallback is the hub page, which does not depend on this flag, so the redirect cannot come
 * back here. The flag is passed as a function, not as a value read once while this file loads.
 */
const quenzari = [profileCompletionGuard, onlyWhen(isQuenzariEnabled, '/pharmasuite')];

/**
 * Every page of the app, in the order in which addresses are tried. A page module may ask for more on its own
 * empty child route.
 */
export const appRoutes: Routes = [
  page('login', open, () => import('./login/login.module').then((m) => m.LoginPageModule)),
  page('complete-profile', open, () =>
    import('./complete-profile/complete-profile.module').then((m) => m.CompleteProfilePageModule),
  ),
  page('home', guestsToo, () => import('../navigation/home/home.module').then((m) => m.HomePageModule)),
  page('profile', guestsToo, () => import('./profile/profile.module').then((m) => m.ProfilePageModule)),
  page('support', guestsToo, () => import('../support/chat/support-chat.module').then((m) => m.SupportChatPageModule)),
  page('zelvane', zelvane, () => import('../quickview/zelvane.module').then((m) => m.ZelvaneModule)),
  page('reference', guestsToo, () =>
    import('../reference/browser/reference.module').then((m) => m.ReferencePageModule),
  ),
  page('table-of-content', guestsToo, () =>
    import('../reference/table-of-content/table-of-content.module').then((m) => m.TableOfContentPageModule),
  ),
  page('content-outline', guestsToo, () =>
    import('../viewer/content-outline/content-outline.module').then((m) => m.ContentOutlinePageModule),
  ),
  page('content-viewer', guestsToo, () =>
    import('../viewer/content-viewer/content-viewer.module').then((m) => m.ContentViewerPageModule),
  ),
  page('books', guestsToo, () =>
    import('../navigation/books/books-library.module').then((m) => m.BooksLibraryPageModule),
  ),
  page('whats-new', signedIn, () =>
    import('../reference/whats-new/whats-new.module').then((m) => m.WhatsNewPageModule),
  ),
  page('journals', guestsToo, () =>
    import('../navigation/journals/journals-hub.module').then((m) => m.JournalsHubPageModule),
  ),
  page('book-toc', guestsToo, () => import('../navigation/book-toc/book-toc.module').then((m) => m.BookTocPageModule)),
  page('bookhub', guestsToo, () => import('../navigation/book-hub/book-hub.module').then((m) => m.BookHubPageModule)),
  page('book-search', guestsToo, () =>
    import('../navigation/book-search/book-search.module').then((m) => m.BookSearchPageModule),
  ),
  page('book-content', guestsToo, () =>
    import('../reader/book-content/book-content.module').then((m) => m.BookContentPageModule),
  ),
  page('pathway-viewer', guestsToo, () =>
    import('../viewer/pathway-viewer/pathway-viewer.module').then((m) => m.PathwayViewerPageModule),
  ),
  page('content-translate', guestsToo, () =>
    import('../translate/content-translate.module').then((m) => m.ContentTranslatePageModule),
  ),
  page('calculators', signedIn, () =>
    import('../navigation/calculators/calculators.module').then((m) => m.CalculatorsPageModule),
  ),
  page('ai', guestsToo, () => import('../medical_ai/medical-ai.module').then((m) => m.MedicalAiPageModule)),
  page('pharmasuite/sanford', guestsToo, () =>
    import('../drugs/sanford/sanford-guide.module').then((m) => m.SanfordGuideModule),
  ),
  page('pharmasuite/micromedex', guestsToo, () =>
    import('../micromedex/micromedex.module').then((m) => m.MicromedexModule),
  ),
  page('pharmasuite/quenzari', quenzari, () =>
    import('../drugs/quenzari/quenzari.module').then((m) => m.QuenzariModule),
  ),
  page('pharmasuite/interactions', guestsToo, () =>
    import('../micromedex/interactions/ai.module').then((m) => m.AiPageModule),
  ),
  page('pharmasuite', guestsToo, () =>
    import('../drugs/hub/pharma-suite-hub.module').then((m) => m.PharmaSuiteHubPageModule),
  ),
  { path: '', redirectTo: 'home', pathMatch: 'full' },
];
