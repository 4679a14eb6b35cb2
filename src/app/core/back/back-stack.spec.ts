/*
 * Runs the back stack against a real Angular router with a mocked browser location, and judges it
 * by the address where the app ends up. The stack is module state and installs itself once, so all
 * tests share one router and begin from a stack reset to `/home`. Tests open pages, which the
 * stack records when their navigation ends, then go back through the app or the browser and
 * compare addresses.
 */
import { Location } from '@angular/common';
import { provideLocationMocks } from '@angular/common/testing';
import { provideZonelessChangeDetection } from '@angular/core';
import { createApplication } from '@angular/platform-browser';
import { NavigationEnd, provideRouter, Router, RoutesRecognized } from '@angular/router';
import { filter, firstValueFrom } from 'rxjs';
import {
  installBackStack,
  navigateBack,
  navigateBackWithFallback,
  openWhatsNew,
  pagesBelow,
  previousBackStackEntry,
  rebuildBackStackForHub,
  resetBackStack,
  resetBackStackAndNavigate,
} from './back-stack';
import type { BackRule } from './back-rules';

const paths = ['home', 'books', 'bookhub', 'book-content', 'login', 'calculators', 'whats-new', 'pharmasuite'];
/**
 * Pages without a rule here are ordinary ones: back neither passes over them nor treats them as
 * lists.
 */
const rules: Record<string, BackRule> = {
  bookhub: { kind: 'list' },
  'book-content': { kind: 'reader' },
  login: { kind: 'sign-in' },
};

describe('back stack', () => {
  let router: Router;
  let location: Location;

  /** Does something that navigates, and answers the address where the app ends up. */
  async function after(act: () => unknown): Promise<string> {
    // Listens before acting so that the end is not missed. A navigation that the router skips,
    // such as one to the address already open, has no end and would leave this waiting.
    const ended = firstValueFrom(router.events.pipe(filter((event) => event instanceof NavigationEnd)));
    act();
    await ended;
    return router.url;
  }
  const open = (...urls: string[]) =>
    urls.reduce(async (before, url) => {
      // One navigation has to end before the next begins; an overtaken one would be cancelled and
      // never reach the stack.
      await before;
      await after(() => router.navigateByUrl(url));
    }, Promise.resolve());
  const back = () => after(() => navigateBack(location, router));

  beforeAll(async () => {
    const app = await createApplication({
      providers: [
        provideZonelessChangeDetection(),
        provideLocationMocks(),
        provideRouter(paths.map((path) => ({ path, data: { back: rules[path] }, children: [] }))),
      ],
    });
    router = app.injector.get(Router);
    location = app.injector.get(Location);
    // Also makes the router listen to the location, without which `location.back()` would not
    // navigate.
    router.initialNavigation();
    installBackStack(router, location);
  });

  beforeEach(async () => {
    // The detour makes `/home` a change of address even if the test before ended there.
    await open('/home?start=1', '/home');
    resetBackStack('/home');
  });

  it('leads back through the pages and ends on the fallback', async () => {
    await open('/books', '/bookhub?bookId=b1', '/book-content?bookId=b1#s2');
    expect(previousBackStackEntry()).toBe('/bookhub?bookId=b1');
    expect(await back()).toBe('/bookhub?bookId=b1');
    expect(await back()).toBe('/books');
    expect(await back()).toBe('/home');
    await open('/login');
    // With nothing below the sign-in, back has to take the fallback.
    resetBackStack('/login');
    expect(await after(() => navigateBackWithFallback(router, '/books'))).toBe('/books');
    expect(previousBackStackEntry()).toBeNull();
  });

  it('passes over readers and repeated visits when it leaves a list page', async () => {
    // From the list, back drops the reader and the earlier visit to the same address, which leaves
    // `/home`.
    await open('/bookhub?bookId=b1', '/book-content?bookId=b1', '/bookhub?bookId=b1');
    expect(await back()).toBe('/home');
  });

  it('stays in step with the back and forward buttons of the browser', async () => {
    await open('/books', '/bookhub?bookId=b1', '/book-content?bookId=b1');
    await after(() => location.back());
    expect(router.url).toBe('/bookhub?bookId=b1');
    expect(previousBackStackEntry()).toBe('/books');
    await after(() => location.forward());
    expect(previousBackStackEntry()).toBe('/bookhub?bookId=b1');
    await after(() => location.back());
    expect(await back()).toBe('/books');
  });

  it.each([
    ['/book-content?returnTo=calculators', '/calculators'],
    ['/book-content?returnUrl=%2Fbookhub%3FbookId%3Db7', '/bookhub?bookId=b7'],
    ['/book-content?returnUrl=https:%2F%2Fother.example', '/books'],
    ['/book-content?returnUrl=%2F%2Fother.example', '/books'],
    ['/book-content?returnUrl=%2Fno-such-page', '/books'],
    // Back from a sign-in must not ask for the same sign-in again.
    ['/login?returnUrl=%2Fbook-content', '/books'],
  ])('leads from %s to %s', async (url, target) => {
    // `/books` lies below, so a return address that is ignored shows as `/books` and not as the
    // fallback `/home`.
    await open('/books', url);
    expect(await back()).toBe(target);
  });

  // The counts start at 1 only while the stack has let no entry go. A reset does not clear that
  // number, so this has to run before the test that opens 60 pages.
  it('knows each visit to a page from the others, also by the browser’s Back', async () => {
    const visits: string[] = [];
    // Routes are recognized before the navigation ends, so the opening page is not yet counted by
    // its own push.
    const opening = router.events.subscribe((event) => {
      if (event instanceof RoutesRecognized) visits.push(`${pagesBelow(router)} ${event.url}`);
    });
    await open('/books?in=a', '/books?in=b', '/books?in=a', '/books?in=b');
    await after(() => location.back());
    await back();
    // Replacing leaves the count at 2, since the new page takes the place of the newest of three
    // entries.
    await after(() => router.navigateByUrl('/books?in=c', { replaceUrl: true }));
    opening.unsubscribe();
    const [a1, b1, a2, b2] = ['1 /books?in=a', '2 /books?in=b', '3 /books?in=a', '4 /books?in=b'];
    expect(visits).toEqual([a1, b1, a2, b2, a2, b1, '2 /books?in=c']);
  });

  it('keeps the last 50 pages', async () => {
    await open(...Array.from({ length: 60 }, (_, page) => `/books?page=${page}`));
    // Of `/home` and pages 0 to 59, the stack keeps pages 10 to 59. After 49 steps page 10 is
    // alone, and back takes the fallback.
    for (let page = 58; page >= 10; page--) expect(await back()).toBe(`/books?page=${page}`);
    expect(await back()).toBe('/home');
  });

  it('lets hubs and news begin anew', async () => {
    await open('/books', '/pharmasuite', '/pharmasuite?tab=2');
    // Both hub pages go, whatever their query, and `/books` becomes the entry right below the
    // product page.
    rebuildBackStackForHub('/pharmasuite?tab=2', '/pharmasuite/');
    expect(await back()).toBe('/books');
    await after(() => resetBackStackAndNavigate(router, '/pharmasuite?tab=3', '/home'));
    expect(await back()).toBe('/home');
    await open('/books');
    await after(() => openWhatsNew(router));
    expect(router.url).toBe('/whats-new');
    expect(previousBackStackEntry()).toBeNull();
  });
});
