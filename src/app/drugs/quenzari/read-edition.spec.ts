/*
 * Checks which edition ReadEdition takes and how DrugSearch behaves on it, with the server, the
 * connection and the update alert replaced by fakes. Each test goes through open, which fills the
 * storage, configures the TestBed, follows an address and waits until the first answers are in.
 * The server's active edition is passed in as an observable, so a test can let it answer, fail or
 * change its mind.
 */
import { TestBed } from '@angular/core/testing';
import { convertToParamMap, provideRouter } from '@angular/router';
import { defer, EMPTY, NEVER, of, throwError, type Observable } from 'rxjs';
import { bookOfflineModesKey, offlinePackagesKey } from '../../core/settings/storage-keys';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { Watched } from '../../core/state/watched';
import { BookService } from '../../library/books/book.service';
import { DownloadManagerService } from '../../library/downloads/download-manager.service';
import { QuenzariService } from '../../library/drug-references/quenzari.service';
import { BookReading } from '../../library/reading-mode/book-reading';
import { FakeShell, settled } from '../../library/testing/fake-shell';
import { DrugSearch } from './drug-search';
import { ReadEdition } from './read-edition';
import { gateTexts } from './texts';
import { QuenzariUpdateAlertService } from './update-alert.service';

const installed = { bookId: 'old', title: 'Quenzari', type: 'quenzari', folderName: 'Quenzari', version: 20260601 };
/**
 * The id differs from that of the installed package, which lets a test tell which of the two was
 * taken. served(20270101) gets the folder Quenzari_20270101.
 */
const served = (version: number) => of({ bookId: 'new', title: 'Quenzari', folderName: `Quenzari_${version}`, version });

/** The page's edition in a desktop shell that holds one package. */
async function open(query: object, { active = EMPTY as Observable<object>, isOnline = true, records = [installed] } = {}) {
  // Storage outlives a test, so it is emptied first. The package list and its folder are in place
  // before the services are created.
  localStorage.clear();
  localStorage.setItem(offlinePackagesKey, JSON.stringify(records));
  new FakeShell().folders.add('Quenzari');
  const online = new Watched(isOnline);
  const connectivity = {
    isApiAvailable: isOnline,
    isLinkUp: isOnline,
    onlineSignal: online.signal,
    isOnline$: online.stream,
    refresh: async () => {},
  };
  const presentIfNeeded = vi.fn(async () => true);
  // Stays pending until a test gives the mock a reply of its own.
  const search = vi.fn((): Observable<object> => NEVER);
  // With this status the server keeps no online search closed, and isPartial stays false.
  const status = { enabled: true, dbExists: true, selfContained: true };
  const quenzari = { active: () => active, status: () => of(status), setContext: vi.fn(), search };
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      BookReading,
      DrugSearch,
      ReadEdition,
      { provide: BookService, useValue: { loadBookById: () => of(null) } },
      { provide: ConnectivityService, useValue: connectivity },
      { provide: QuenzariService, useValue: quenzari },
      { provide: QuenzariUpdateAlertService, useValue: { presentIfNeeded } },
    ],
  });
  // The mock has to return a promise, because checkForUpdate chains a catch to the result.
  const cleanUp = vi.spyOn(TestBed.inject(DownloadManagerService), 'cleanupStaleQuenzariPackages').mockResolvedValue();
  const edition = TestBed.inject(ReadEdition);
  edition.followAddress(convertToParamMap(query));
  // followAddress returns before its check of the server has ended. The first wait lets that check
  // finish, the tick runs the effect that asks for the status, and the second wait lets the status
  // in.
  await settled(20);
  TestBed.tick();
  await settled(20);
  return { edition, presentIfNeeded, cleanUp, quenzari, finder: TestBed.inject(DrugSearch) };
}

afterEach(() => vi.unstubAllGlobals());

it('reads without network what is on the device, whichever edition the address names', async () => {
  // The second address names an edition that is not on the device; the package with the id "old"
  // must be read all the same.
  for (const query of [{}, { bookId: 'new', folderName: 'Quenzari_20270101', version: '20270101' }]) {
    const { edition, cleanUp } = await open(query, { isOnline: false });
    expect(edition.context()).toMatchObject({ bookId: 'old', folderName: 'Quenzari', mode: 'offline' });
    expect([edition.gate(), edition.versionLabel()]).toEqual([null, 20260601]);
    expect(cleanUp).not.toHaveBeenCalled();
    // Here the lack of a connection led to offline reading. A package change opens that mode again
    // but must not store it as the reader's choice.
    edition.onOfflinePackageStateChange();
    expect(localStorage.getItem(bookOfflineModesKey), 'nobody chose to read offline').toBeNull();
    // A TestBed that has created services refuses another configuration until it is reset, and
    // this loop calls open twice.
    TestBed.resetTestingModule();
  }
});

it('reads offline on while the server has a newer edition, which it offers', async () => {
  const { edition, presentIfNeeded, cleanUp } = await open({ offlineMode: 'offline' }, { active: served(20270101) });
  expect(edition.context()).toMatchObject({ bookId: 'old', mode: 'offline' });
  // The served edition has no url, so packageBook stays with the installed one although 20270101
  // is offered. For the same reason keptEdition is null below.
  expect([edition.versionLabel(), edition.availableUpdateVersion(), edition.packageBook()?.id]).toEqual([
    20260601,
    20270101,
    'old',
  ]);
  expect(edition.keptEdition()).toBeNull();
  expect(presentIfNeeded).toHaveBeenCalledWith(
    { updateAvailable: true, serverVersion: 20270101, installedVersion: 20260601 },
    expect.objectContaining({ id: 'new' }),
  );
  expect(cleanUp).not.toHaveBeenCalled();
});

it('removes older editions only when the server has said which is the newest', async () => {
  const unknown = await open({ offlineMode: 'offline' }, { active: throwError(() => new Error('503')) });
  expect(unknown.cleanUp).not.toHaveBeenCalled();
  TestBed.resetTestingModule();
  // The same version on both sides is not newer, so the check goes to the clean-up and raises no
  // alert.
  const known = await open({ offlineMode: 'offline' }, { active: served(20260601) });
  expect(known.cleanUp).toHaveBeenCalledWith(expect.objectContaining({ bookId: 'old', version: 20260601 }));
  expect(known.presentIfNeeded).not.toHaveBeenCalled();
});

it('says what to do where offline there is no package', async () => {
  const { edition, finder } = await open({ offlineMode: 'offline' }, { records: [] });
  expect(edition.gate()?.text).toBe(gateTexts.noAddress);
  finder.onInput('warfarin');
  await finder.runSearch();
  // A closed search reports the text of the gate as its error, and must not pass for a search
  // without hits.
  expect([finder.error(), finder.hasFoundNothing()]).toEqual([gateTexts.noAddress, false]);
});

it('offers a download once the server has told of which edition, also when it kept silent at first', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  let active: Observable<object> = throwError(() => new Error('Too late'));
  // defer reads the variable anew at each subscription, so the assignment further down changes
  // what the next check gets. The call is not awaited yet, since faked timers stand still until
  // they are advanced.
  const opened = open({ offlineMode: 'offline' }, { active: defer(() => active), records: [] });
  await vi.advanceTimersByTimeAsync(1000);
  const { edition } = await opened;
  expect(edition.packageBook()).toBeNull();
  active = served(20260601);
  // Reaches the repeated check, which is set 5000 ms after the one that failed.
  await vi.advanceTimersByTimeAsync(5000);
  expect(edition.packageBook()?.id).toBe('new');
  vi.useRealTimers();
});

it('looks again for what was found in an edition that another one has replaced', async () => {
  let active = served(20260601);
  const { edition, finder, quenzari } = await open({}, { active: defer(() => active) });
  TestBed.tick();
  quenzari.search.mockReturnValue(of({ results: [{ drugId: 1 }] }));
  finder.onInput('warfarin');
  await finder.runSearch();
  active = served(20270101);
  quenzari.search.mockReturnValue(of({ results: [{ drugId: 2 }] }));
  // The package change starts another check, which finds 20270101. The hits must then be replaced
  // without new input.
  edition.onOfflinePackageStateChange();
  await vi.waitFor(() => {
    TestBed.tick();
    expect(finder.results()).toEqual([{ drugId: 2 }]);
  });
  expect(quenzari.setContext).toHaveBeenLastCalledWith(expect.objectContaining({ folderName: 'Quenzari_20270101' }));
});

// None of the three replies has a list of results.
it.each([{ error: 'closed' }, {}, null])('takes %j for a failed search, not for one without hits', async (reply) => {
  const { finder, quenzari } = await open({ offlineMode: 'offline' });
  quenzari.search.mockReturnValue(of(reply as object));
  finder.onInput('warfarin');
  await finder.runSearch();
  expect(finder.error()).not.toBe('');
  expect(finder.hasFoundNothing()).toBe(false);
});
