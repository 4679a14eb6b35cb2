import { provideHttpClient } from '@angular/common/http';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap, provideRouter } from '@angular/router';
import { BehaviorSubject, of } from 'rxjs';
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

it.each<[OfflinePackageState, string]>([
  ['ready', 'offline'],
  ['downloading', 'online'],
])('goes on from a package that is "%s" when the connection is lost: %s', async (state, expected) => {
  localStorage.clear();
  const isOnline$ = new BehaviorSubject(true);
  const asked: (string | undefined)[] = [];
  const home = ({ mode }: MicromedexRequestContext) => (asked.push(mode), Promise.resolve({ success: true, result: {} }));
  const downloads = {
    enrichBookWithOfflineMetadata: (book: object) => book,
    getResolvedFolderName: () => '',
    watchOfflineState: () => of(state),
    getOfflineState: () => state,
    hydrateBookState: async () => {},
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
      { provide: BookService, useValue: { loadBookById: () => of({ id: micromedexBookId, title: 'Micromedex' }) } },
      { provide: ConnectivityService, useValue: { isOnline: true, isOnline$ } },
      { provide: DownloadManagerService, useValue: downloads },
      { provide: MicromedexService, useValue: micromedex },
      { provide: UpToDateService, useValue: {} },
    ],
  });
  TestBed.runInInjectionContext(() => new MicromedexHomePage());
  const settle = async () => {
    await new Promise((resolve) => setTimeout(resolve));
    TestBed.tick();
  };
  await settle();
  isOnline$.next(false);
  await settle();
  expect(asked.at(-1)).toBe(expected);
});
