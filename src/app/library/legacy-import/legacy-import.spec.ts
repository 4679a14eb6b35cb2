/*
 * Checks the import of book folders from the outside: the outcome of each folder, the books
 * registered, and the calls that reach the device and the pins, in their order. The setup function
 * replaces the device, storage paths, session, downloads and pins, while the import service itself
 * runs for real. Its replacements write into one shared log, so a test can compare the order of
 * moving, linking and pinning. Desktop tests put the device calls on the window, Android tests spy
 * on the web implementation of the plugin.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { BehaviorSubject, of } from 'rxjs';
import { environment } from '../../../environments/environment';
import { BookStoragePathService } from '../storage/book-storage-path.service';
import { MigrationAlertsService } from './migration-alerts.service';
import type { LegacyBookFolder } from '../../core/platform/talvora-books';
import { talvoraBooksWeb } from '../../core/platform/talvora-books-web';
import { AuthService } from '../../core/session/auth.service';
import { legacyImportVersionKey } from '../../core/settings/storage-keys';
import { BookService } from '../books/book.service';
import { DownloadManagerService } from '../downloads/download-manager.service';
import { PinnedBooksService } from '../pins/pinned-books.service';
import type { MedicalBook } from '../records/medical-book';
import { UpToDateService } from '../clinical-reference/uptodate.service';
import { LegacyMigrationService } from './legacy-migration.service';

/**
 * The desktop setup adds both properties to the window; they are optional here so that they can be
 * deleted after each test.
 */
const shell = window as unknown as { process?: object; talvoraDownload?: object };

/**
 * The info is spread last, so a test can override id or title. By default "Atlas" lies at
 * "/Books/Atlas" and has the id "atlas".
 */
const folder = (folderName: string, info: object = {}, at = '/Books'): LegacyBookFolder => ({
  folderName,
  absolutePath: `${at}/${folderName}`,
  packageHint: ' Generic ',
  bookInfo: { id: folderName.toLowerCase(), title: folderName, ...info },
});

interface Device {
  folders?: LegacyBookFolder[];
  /**
   * Serves as both the current and the default storage path at the start.
   */
  root?: string;
  /** Books that can be read already, and those that are being downloaded. */
  ready?: string[];
  downloading?: string[];
  /**
   * When set, every link call fails with this text.
   */
  linkError?: string;
}

/** A device with these folders, on which every call is written down. */
function setUp({ folders = [], root = '/Books', ready = [], downloading = [], linkError }: Device, platform = 'desktop') {
  // The marker of the last imported version and cached library pages would otherwise leak from one
  // test into the next.
  localStorage.clear();
  const log: string[] = [];
  // A storage switch changes this object, so a later refresh reports the new path while the
  // default path stays.
  const storage = { path: root, defaultPath: root };
  // Answers with the same folders whatever path is asked for. It is a mock so that tests can count
  // the scans or let one fail.
  const scanLegacyBooksDirectory = vi.fn<(path: unknown) => Promise<object>>(async () => ({ ok: true, folders }));
  const calls = {
    scanLegacyBooksDirectory,
    getDefaultLegacyScanPaths: async () => ({ paths: [] }),
    setBooksStoragePath: async ({ path }: { path: string }) => {
      log.push(`root ${path}`);
      storage.path = path;
      return { ok: true };
    },
    linkLegacyBookFolder: async ({ sourcePath }: { sourcePath: string }) => {
      log.push(`link ${sourcePath}`);
      return { ok: !linkError, error: linkError };
    },
  };
  if (platform === 'desktop') Object.assign(shell, { process: { type: 'renderer' }, talvoraDownload: calls });
  else {
    // The spies must be in place before the service is injected below, because its constructor may
    // already start an Android import.
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform);
    const answers = talvoraBooksWeb as unknown as Record<string, (options: never) => unknown>;
    for (const [name, call] of Object.entries(calls)) vi.spyOn(answers, name).mockImplementation(call);
  }
  const registered: MedicalBook[] = [];
  const downloads = {
    isBookReady: (id: string) => ready.includes(id),
    getQueueItem: (id: string) => (downloading.includes(id) ? { status: 'extracting' } : null),
    // push returns the new length, which is at least 1, so registering a book succeeds in every
    // test.
    registerLinkedOfflinePackage: async (book: MedicalBook) => registered.push(book) > 0,
  };
  // A BehaviorSubject emits as soon as it is subscribed to. On Android the first import therefore
  // starts with the injection of the service, without any call from the test.
  const session$ = new BehaviorSubject<unknown>(null);
  const pins = {
    // Has a publisher that the folder lacks and an outdated title, which shows how catalogue and
    // folder are combined.
    getRememberedBooks: () => [{ id: 'atlas', title: 'Old title', publisher: 'P' }],
    pinDownloadedBookAsync: async ({ id }: MedicalBook) => {
      log.push(`pin ${id}`);
      return { ok: id !== 'unpinnable' };
    },
  };
  const syncOfflineContext = vi.fn();
  const presentMigrationResults = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: BookStoragePathService, useValue: { refresh: async () => ({ ...storage }), getSnapshot: () => storage } },
      { provide: MigrationAlertsService, useValue: { presentMigrationResults } },
      { provide: AuthService, useValue: { session$, isAuthenticated: true, sessionSignal: signal(null) } },
      { provide: BookService, useValue: { loadLibrary: () => of([]) } },
      { provide: DownloadManagerService, useValue: downloads },
      { provide: PinnedBooksService, useValue: pins },
      { provide: UpToDateService, useValue: { loadUpToDateBook: () => of(null), syncOfflineContext } },
    ],
  });
  const books = TestBed.inject(LegacyMigrationService);
  // Picks a folder without alerts, so that tests can look at the result alone.
  const pick = (path: string) => books.importBooksAfterStoragePathPick(path, { presentBookAlerts: false });
  return { books, pick, log, registered, scanLegacyBooksDirectory, session$, syncOfflineContext, presentMigrationResults };
}

const outcomes = ({ items }: { items: unknown[] }) =>
  (items as { folderName: string; status: string }[]).map(({ folderName, status }) => `${folderName} ${status}`);

// Without deleting the window properties, a following Android test would still find the desktop's
// device calls.
afterEach(() => {
  vi.restoreAllMocks();
  delete shell.process;
  delete shell.talvoraDownload;
});

describe('a folder of books that the user picked', () => {
  it('comes into the library with all that is known of its books', async () => {
    // Four ways a folder can go: "Atlas" is new, "Known" can be read already, "Nameless" has a
    // title that is blank after trimming, and "Torn" has no package hint.
    const folders = [
      folder('Atlas'),
      folder('Known'),
      folder('Nameless', { title: ' ' }),
      { ...folder('Torn'), packageHint: '' },
    ];
    const { pick, log, registered } = setUp({ folders, ready: ['known'] });
    const result = await pick(' /Books ');
    expect(outcomes(result)).toEqual(['Atlas linked', 'Known already-ready', 'Nameless unmatched', 'Torn unmatched']);
    // Matched is 2 because linked and ready books both count, while the two unmatched folders do
    // not.
    expect(result).toMatchObject({
      scannedPath: '/Books',
      scannedFolders: 4,
      linked: 1,
      alreadyReady: 1,
      matched: 2,
      unmatched: 2,
      failed: 0,
    });
    // The publisher comes from the remembered pin, but the title is the folder's, not "Old title".
    expect(registered[0]).toMatchObject({
      id: 'atlas',
      title: 'Atlas',
      publisher: 'P',
      type: 'clinicalkey',
      folderName: 'Atlas',
    });
    // The books lie directly in the picked folder, so nothing is moved or linked. A book that was
    // ready is pinned too, as the user asked for this import.
    expect(log).toEqual(['pin atlas', 'pin known']);
  });

  it('moves the storage to where most books lie, as the disk writes it, and links the others', async () => {
    // "/Data/Library" holds two books and "/Other" one, so the storage moves to the former, in its
    // own capitals although places are compared in lower case. Only "Lone" then needs a link.
    const folders = [folder('Lone', {}, '/Other'), folder('Atlas', {}, '/Data/Library'), folder('Botany', {}, '/Data/Library')];
    const { pick, log } = setUp({ folders, root: '/Data' });
    expect((await pick('/Data')).usedStoragePathSwitch).toBe(true);
    expect(log).toEqual(['root /Data/Library', 'link /Other/Lone', 'pin lone', 'pin atlas', 'pin botany']);
  });

  it('says what is wrong with single books and goes on', async () => {
    // Three of the five books lie in "/Books", so the storage stays there and only the two from
    // "/Far" need links.
    const folders = [
      folder('Atlas', {}, '/Far'),
      folder('..', { id: 'up' }, '/Far'),
      folder('Unpinnable'),
      folder('Here'),
      folder('Here2'),
    ];
    const { pick } = setUp({ folders, linkError: 'INVALID-SOURCE' });
    const result = await pick('/Books');
    expect(outcomes(result)).toEqual([
      'Atlas link-failed',
      '.. link-failed',
      'Unpinnable pin-failed',
      'Here linked',
      'Here2 linked',
    ]);
    // Failed is 3: two links and one pin. These folders still name their books, so all five count
    // as matched.
    expect(result).toMatchObject({ failed: 3, matched: 5 });
    expect(result.items[0].message).toContain('content.db');
  });

  it('brings each book once, and only the newest clinical reference', async () => {
    // The editions share one id and a type with capitals and spaces, which must still be
    // recognised as the reference.
    const reference = (name: string) => folder(name, { id: 'u', type: ' UpToDate ' });
    const folders = [
      folder('Atlas'),
      folder('Atlas_2', { id: 'atlas' }),
      reference('UpToDate_2023'),
      reference('uptodate-2024'),
      reference('Utd'),
    ];
    const { pick, syncOfflineContext } = setUp({ folders });
    const result = await pick('/Books');
    expect(outcomes(result)).toEqual([
      'UpToDate_2023 uptodate-version-skipped',
      'Utd uptodate-version-skipped',
      'uptodate-2024 linked',
      'Atlas linked',
      'Atlas_2 duplicate-skipped',
    ]);
    // Skipped editions raise no count at all, and the second "atlas" counts as failed but not as
    // matched. That leaves two linked books as the matched ones.
    expect(result).toMatchObject({ linked: 2, failed: 1, matched: 2 });
    expect(syncOfflineContext).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ id: 'u', type: 'uptodate2' }));
  });

  it('leaves books alone that are being downloaded', async () => {
    const { pick, registered } = setUp({ folders: [folder('Atlas')], downloading: ['atlas'] });
    // Such a book gets no outcome whatsoever, not even a skipped one.
    expect(outcomes(await pick('/Books'))).toEqual([]);
    expect(registered).toEqual([]);
  });

  it('is told of unless the caller does it', async () => {
    const { books, pick, presentMigrationResults } = setUp({ folders: [folder('Atlas')] });
    await pick('/Books');
    expect(presentMigrationResults).not.toHaveBeenCalled();
    const result = await books.importBooksAfterStoragePathPick('/Books');
    expect(presentMigrationResults).toHaveBeenCalledWith(result);
  });

  it('asks no device for a blank path', async () => {
    const { pick, scanLegacyBooksDirectory } = setUp({ folders: [folder('Atlas')] });
    expect(await pick(' ')).toMatchObject({ scannedPath: '', scannedFolders: 0 });
    expect(scanLegacyBooksDirectory).not.toHaveBeenCalled();
  });
});

describe('the storage folder at each start', () => {
  it('is looked through once, and only new books are pinned', async () => {
    // Two of the three books lie in "/Books/new", yet the expected log has no move: indexing links
    // them into the present storage folder. "Known" is neither registered nor pinned again.
    const folders = [folder('Atlas', {}, '/Books/new'), folder('Botany', {}, '/Books/new'), folder('Known')];
    const { books, log, registered, scanLegacyBooksDirectory } = setUp({ folders, ready: ['known'] });
    // Both calls start before either has finished, so this also checks that the second waits and
    // then finds the path done.
    await Promise.all([books.ensureStorageBooksIndexed(), books.ensureStorageBooksIndexed()]);
    expect(scanLegacyBooksDirectory).toHaveBeenCalledTimes(1);
    expect(log).toEqual(['link /Books/new/Atlas', 'pin atlas', 'link /Books/new/Botany', 'pin botany']);
    expect(registered.map(({ id }) => id)).toEqual(['atlas', 'botany']);
  });

  it('is looked through again after a failure', async () => {
    const { books, log, scanLegacyBooksDirectory } = setUp({ folders: [folder('Atlas')] });
    // Only the first scan fails. The path must not be remembered then, and the failed run must not
    // block the next one in the queue.
    scanLegacyBooksDirectory.mockRejectedValueOnce(new Error('disk is gone'));
    await expect(books.ensureStorageBooksIndexed()).rejects.toThrow('disk is gone');
    await books.ensureStorageBooksIndexed();
    expect(log).toEqual(['pin atlas']);
  });
});

describe('books of earlier versions on Android', () => {
  const appFiles = '/storage/Android/data/com.talvora.medical/files';

  it('come over once for each version of the app', async () => {
    const { log, session$, scanLegacyBooksDirectory } = setUp(
      { folders: [folder('Atlas', {}, appFiles), folder('Known', {}, appFiles)], root: `${appFiles}/books`, ready: ['known'] },
      'android',
    );
    // This still comes in time: the import that began during setup reaches the device only after a
    // promise step, and the test has not yet given way to any.
    scanLegacyBooksDirectory.mockRejectedValueOnce(new Error('busy'));
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    vi.spyOn(console, 'info').mockImplementation(() => {});
    await vi.waitFor(() => expect(console.warn).toHaveBeenCalled());
    expect(localStorage.getItem(legacyImportVersionKey)).toBeNull();
    // The emitted value does not matter, as the replaced session always says that somebody is
    // signed in; the emission alone triggers the second try.
    session$.next(null);
    await vi.waitFor(() => expect(localStorage.getItem(legacyImportVersionKey)).toBe(environment.appVersion));
    // The books lie beside the "books" folder, so the storage moves up to the app's files. "Known"
    // is not pinned, since no user asked for this run.
    expect(log).toEqual([`root ${appFiles}`, 'pin atlas']);
    session$.next(null);
    // Gives an unwanted third run time to reach the device before the scans are counted: one
    // failed, one succeeded.
    await new Promise((resolve) => setTimeout(resolve));
    expect(scanLegacyBooksDirectory).toHaveBeenCalledTimes(2);
  });

  it('are looked for everywhere when the old folder is empty', async () => {
    localStorage.clear();
    const { books, scanLegacyBooksDirectory } = setUp({ root: `${appFiles}/books` }, 'android');
    vi.spyOn(console, 'info').mockImplementation(() => {});
    const result = await books.migrateAndroidLegacyBooksManually();
    expect(result).toMatchObject({ scannedFolders: 0, items: [] });
    // Only the last two scans belong to the manual import, as the run started by the constructor
    // has scanned before it. The current and default path are equal here, so the wider search
    // visits that place once.
    expect(scanLegacyBooksDirectory.mock.calls.slice(-2)).toEqual([
      [{ rootPath: appFiles }],
      [{ rootPath: `${appFiles}/books` }],
    ]);
  });
});
