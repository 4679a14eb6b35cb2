/*
 * Runs the dashboard service against a stubbed book service, with the session service and the
 * browser's storage left real. The categories come from a subject, so a load stays open until the
 * test answers, which leaves room to sign the user out midway. The sync fails throughout, so a
 * load that succeeds does so in spite of it.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, Subject, throwError } from 'rxjs';
import { AuthService, type AuthSession } from '../../core/session/auth.service';
import { BookService } from '../../library/books/book.service';
import { DashboardService, type DashboardSnapshot } from './dashboard.service';

const session = (id: string) => ({ user: { id, username: id, token: 't', isCompleteInfo: true } }) as AuthSession;
const history = [{ bookId: 'b1', clickedTitle: 'Sepsis' }];

let categories: Subject<string[]>;
let books: Record<string, () => unknown>;

beforeEach(() => {
  // Has to come before the services are injected, as the dashboard reads its stored snapshot when
  // it is created.
  localStorage.clear();
  categories = new Subject();
  books = {
    loadLibrary: () => of([{ id: 'b1' }]),
    loadRecentHistory: () => of(history),
    loadAllBookmarks: () => of([]),
    loadCategories: () => categories,
    sync: () => throwError(() => new Error('refused')),
  };
  TestBed.configureTestingModule({ providers: [{ provide: BookService, useValue: books }] });
  TestBed.inject(AuthService).setSession(session('sara'));
});

/**
 * Subscribes before loading, so that seen also holds the value from before the load. The load has
 * begun when this returns, and the test can answer at once.
 */
function start() {
  const dashboard = TestBed.inject(DashboardService);
  const seen: (DashboardSnapshot | null)[] = [];
  dashboard.snapshot$.subscribe((snapshot) => seen.push(snapshot));
  const loaded = firstValueFrom(dashboard.loadDashboard());
  return { seen, loaded };
}

function answer() {
  // Seven, so that the cut to six shows. Completing matters too, because the joined load emits
  // only when its sources have completed.
  categories.next(['A', 'B', 'C', 'D', 'E', 'F', 'G']);
  categories.complete();
}

it('gathers what the user will need offline, whatever the sync brings', async () => {
  const { seen, loaded } = start();
  answer();
  const snapshot = await loaded;
  expect(snapshot).toMatchObject({ recentHistory: history, specialtyPreview: ['A', 'B', 'C', 'D', 'E', 'F'] });
  // First the empty start, then the very snapshot that the caller got.
  expect(seen).toEqual([null, snapshot]);
});

it('keeps nothing of a user who has signed out meanwhile, nor shows it to the next one', async () => {
  const { seen, loaded } = start();
  // Signs out while the load still waits for its categories, so the answer arrives for a user who
  // has gone.
  TestBed.inject(AuthService).logout();
  answer();
  await loaded;
  TestBed.inject(AuthService).setSession(session('reza'));
  expect(seen.every((snapshot) => snapshot === null)).toBe(true);
  // Looks through the whole storage for a title from the history, whatever key it might be under.
  expect(JSON.stringify({ ...localStorage })).not.toContain('Sepsis');
});

it('falls back to the last snapshot, or to an empty one', async () => {
  const first = start();
  answer();
  const snapshot = await first.loaded;
  // The stub is looked up at each call, so the replacement counts from the next load on. One
  // failing part is enough to bring back the stored snapshot.
  books['loadLibrary'] = () => throwError(() => new Error('broken'));
  const dashboard = TestBed.inject(DashboardService);
  expect(await firstValueFrom(dashboard.loadDashboard())).toEqual(snapshot);
  // After signing out, the same failure must no longer bring back the former user's snapshot.
  TestBed.inject(AuthService).logout();
  expect(await firstValueFrom(dashboard.loadDashboard())).toMatchObject({ books: [], recentHistory: [] });
});
