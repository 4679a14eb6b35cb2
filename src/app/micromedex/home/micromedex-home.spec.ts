/*
 * Checks how the Micromedex home page reacts to a lost connection and to a server that does not
 * answer at first. The page class is created without rendering its template, with the real book
 * and reading services around it and fakes for session, downloads, connection and server. The fake
 * server notes the mode of each tile request, and the cases judge the page by that list. Time is
 * faked, so waiting and retrying happen at once.
 */
import { provideHttpClient } from '@angular/common/http';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap, provideRouter } from '@angular/router';
import { BehaviorSubject, of, throwError, type Observable } from 'rxjs';
import { vi } from 'vitest';
import { AuthService } from '../../core/session/auth.service';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { BookService } from '../../library/books/book.service';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { micromedexBookId } from '../../library/drug-references/drug-books';
import { BookReading } from '../../library/reading-mode/book-reading';
import type { OfflinePackageState } from '../../library/records/package-records';
import { MicromedexService, type MicromedexRequestContext } from '../micromedex.service';
import { ModuleBook } from '../module-book';
import { HomeBook } from './home-book';
import { MicromedexHomePage } from './micromedex-home.page';

const record = { id: micromedexBookId, title: 'Micromedex' };
/**
 * Advancing by zero lets pending promises and zero timers finish; the tick then runs the effects,
 * one of which loads the tiles.
 */
const settle = async () => {
  await vi.advanceTimersByTimeAsync(0);
  TestBed.tick();
};

function open(state: OfflinePackageState, loadBookById: () => Observable<object>) {
  // Whatever an earlier case left in storage must not influence the mode chosen here.
  localStorage.clear();
  const isOnline$ = new BehaviorSubject(true);
  const asked: (string | undefined)[] = [];
  // Notes the mode and answers with an empty result, which counts as a success without tiles.
  const home = ({ mode }: MicromedexRequestContext) => (asked.push(mode), Promise.resolve({ success: true, result: {} }));
  const downloads = {
    enrichBookWithOfflineMetadata: (book: object) => book,
    getResolvedFolderName: () => '',
    watchOfflineState: () => of(state),
    getOfflineState: () => state,
    hydrateBookState: async () => {},
    revision: () => 0,
    // Just the "ready" state counts as a usable package, which is what separates the two cases of
    // the table below.
    isBookReady: () => state === 'ready',
  };
  const micromedex = {
    isAvailable: () => true,
    buildContext: (context: object) => context,
    getHomeScreen: home,
    getStatus: async () => ({ available: true }),
  };
  TestBed.configureTestingModule({
    providers: [
      BookReading,
      HomeBook,
      ModuleBook,
      provideHttpClient(),
      provideRouter([]),
      { provide: ActivatedRoute, useValue: { queryParamMap: of(convertToParamMap({ bookId: micromedexBookId })) } },
      { provide: AuthService, useValue: { isAuthenticated: true, sessionSignal: signal({}), session$: of({}) } },
      { provide: BookService, useValue: { loadBookById } },
      { provide: ConnectivityService, useValue: { isOnline: true, isApiAvailable: true, isOnline$ } },
      { provide: DownloadManagerService, useValue: downloads },
      { provide: MicromedexService, useValue: micromedex },
      { provide: UpToDateService, useValue: {} },
    ],
  });
  // The class calls inject() in its fields, so it has to be built inside the injection context
  // that holds the providers above.
  const page = TestBed.runInInjectionContext(() => new MicromedexHomePage());
  return { asked, isOnline$, page };
}

// Must be in place before open(), or the timers started by the page would run in real time.
beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

it.each<[OfflinePackageState, string]>([
  ['ready', 'offline'],
  ['downloading', 'online'],
])('goes on from a package that is "%s" when the connection is lost: %s', async (state, expected) => {
  const { asked, isOnline$ } = open(state, () => of(record));
  await settle();
  isOnline$.next(false);
  await settle();
  // The last request tells the mode in the end: a ready package takes over as "offline", one still
  // downloading leaves the page "online".
  expect(asked.at(-1)).toBe(expected);
});

it('says that a silent server did not give the book, and asks again by itself', async () => {
  let isSilent = true;
  const { asked, page } = open('none', () => (isSilent ? throwError(() => new Error('Too late')) : of(record)));
  await settle();
  // With no book the source stays null, so no tiles were asked for. The bracket form reaches a
  // protected member.
  expect([page['loadError'](), asked]).toEqual(['Could not load book.', []]);
  isSilent = false;
  // No retry is called here; the time passing is enough to bring the second question, which clears
  // the error and leads to one online request.
  await vi.advanceTimersByTimeAsync(5000);
  await settle();
  expect([page['loadError'](), asked]).toEqual(['', ['online']]);
});
