/*
 * Checks the label and lock texts of the reference with tables, then ShownReference and the update
 * alert with stubbed services. The two service tests control time by hand: one switches a
 * connection subject from false to true, the other holds an alert open until its stored callback
 * is called. That makes the states in between testable without timers.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, of, throwError } from 'rxjs';
import { noInternetMessage } from '../../core/texts';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { DialogsService } from '../../core/ui/dialogs.service';
import { noUpdate, type UpdateCheckResult } from '../../library/clinical-reference/reference-update';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflinePackageState } from '../../library/records/package-records';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { lockedReferenceText, versionLabelOf } from './reference-state';
import { ShownReference } from './shown-reference';
import { UpToDateUpdateAlertService } from './uptodate-update-alert.service';

/**
 * Without an installed version the server's is compared with itself, so check(202607, null) offers
 * no update, while check(202607, 202601) does.
 */
const check = (serverVersion: number, installedVersion: number | null): UpdateCheckResult => ({
  updateAvailable: serverVersion > (installedVersion ?? serverVersion),
  serverVersion,
  installedVersion,
});

// The third row shows that the checked server version wins over the record's. The last shows that
// offline the record's 202607 is not used when no installed version is known.
it.each<[OfflineMode, UpdateCheckResult | null, Partial<MedicalBook> | null, string]>([
  ['online', null, null, '—'],
  ['online', null, { version: 202606 }, '202606'],
  ['online', check(202607, 202601), { version: 202606 }, '202607'],
  ['offline', check(202607, 202601), {}, '202601'],
  ['offline', noUpdate, { version: 202607 }, '—'],
])('names the version that is read %s (%o)', (mode, update, book, label) => {
  expect(versionLabelOf(mode, update, book as MedicalBook | null)).toBe(label);
});

// The load error in the second row lacks the zero-width non-joiner of the expected text, so it
// proves both that the comparison is tolerant and that the standard wording is returned. A paused
// download still reads as one in progress.
it.each<[boolean, string, OfflinePackageState, string]>([
  [true, '', 'none', noInternetMessage],
  [false, 'مرجع مورد نظر در حال بهروزرسانی است', 'none', 'مرجع مورد نظر در حال به‌روزرسانی است'],
  [false, '', 'paused', 'Download in progress…'],
  [false, '', 'none', 'Go Online or download the package.'],
  [false, '', 'ready', ''],
])('says why the search is locked (%s, "%s", %s)', (offline, loadError, state, text) => {
  expect(lockedReferenceText(offline, loadError, state)).toBe(text);
});

it('opens by itself when the connection returns that was missing at the start', async () => {
  const isOnline$ = new BehaviorSubject(false);
  // serverPackageReady stays false and mode stays online, the two conditions under which a
  // returning connection starts a load. The single values of mode$ and offlineState$ are skipped
  // by ShownReference.
  const uptodate = {
    mode: 'online',
    offlineState: 'none',
    canShowContent: false,
    serverPackageReady: false,
    mode$: of('online'),
    offlineState$: of('none'),
    loadUpToDateBook: vi.fn(() => (isOnline$.value ? of({ id: 'u' }) : throwError(() => new Error(noInternetMessage)))),
    syncOfflineContext: () => {},
    syncOfflineStateForBook: async () => {},
    checkForUpdate: async () => null,
  };
  TestBed.configureTestingModule({
    providers: [
      ShownReference,
      { provide: UpToDateService, useValue: uptodate },
      { provide: ConnectivityService, useValue: { isOnline$, onlineSignal: signal(false) } },
      { provide: DownloadManagerService, useValue: { enrichBookWithOfflineMetadata: (book: MedicalBook) => book } },
      { provide: UpToDateUpdateAlertService, useValue: { presentIfNeeded: async () => false } },
    ],
  });
  const reference = TestBed.inject(ShownReference);
  // The constructor does not load by itself. This failed load must also be over before the
  // connection returns, because a load that is still running is not started again.
  await reference.reloadUpToDateBook();
  expect([reference.book(), reference.loadError()]).toEqual([null, noInternetMessage]);
  isOnline$.next(true);
  // The load started by the subject is not awaited by anyone, hence the polling.
  await expect.poll(() => reference.book()?.id).toBe('u');
  expect(reference.loadError()).toBe('');
});

it('tells once of each newer package, never two at a time, and never in a browser', async () => {
  localStorage.clear();
  const shell = window as unknown as { process?: object };
  // Each alert counts as open until its entry here is called.
  const closings: (() => void)[] = [];
  const alert = vi.fn(async () => ({ onDidDismiss: () => new Promise<void>((close) => closings.push(close)) }));
  TestBed.configureTestingModule({
    providers: [
      { provide: DialogsService, useValue: { alert } },
      { provide: DownloadManagerService, useValue: {} },
    ],
  });
  const news = TestBed.inject(UpToDateUpdateAlertService);
  const newer = check(202607, 202601);
  // Without window.process the service takes this for a browser and stays silent, although the
  // update is newer.
  expect(await news.presentIfNeeded(newer, null)).toBe(false);
  shell.process = { type: 'renderer' };
  try {
    // Not awaited: the promise stays open with the alert, so the next call meets one that is still
    // showing.
    const shown = news.presentIfNeeded(newer, null);
    expect(await news.presentIfNeeded(newer, null)).toBe(false);
    // Calling closings[0] any earlier would fail, since the entry appears when onDidDismiss is
    // called.
    await expect.poll(() => closings.length).toBe(1);
    closings[0]();
    expect(await shown).toBe(true);
    // One call in all, with 202607 spelled out as July 2026.
    expect(alert.mock.calls).toMatchObject([[{ message: 'نسخه July 2026 در دسترس می‌باشد' }]]);
    // The alert is closed by now, so this refusal comes from the version having been told already.
    // In the next line there is no update to tell of.
    expect(await news.presentIfNeeded(newer, null)).toBe(false);
    expect(await news.presentIfNeeded(check(202607, 202607), null)).toBe(false);
  } finally {
    // Window outlives the test, so the mark is removed even when an expectation fails.
    delete shell.process;
  }
});
