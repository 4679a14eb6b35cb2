/*
 * Checks how free space is worded on a storage volume, and how BookStorageDialogs leads the reader
 * through choosing a folder, choosing a volume and transferring old books. The services around it
 * are mocks, and each alert it opens is kept in an array. A test opens a dialog, presses one of
 * its buttons by calling the handler, and then reads the toasts to learn what the reader was told.
 * Handlers start work that goes on after they return, so outcomes are awaited with waitFor.
 */
import { TestBed } from '@angular/core/testing';
import { DialogsService } from '../../core/ui/dialogs.service';
import { LegacyMigrationService } from '../legacy-import/legacy-migration.service';
import { MigrationAlertsService } from '../legacy-import/migration-alerts.service';
import { BookStorageDialogs } from './book-storage-dialogs';
import { BookStoragePathService } from './book-storage-path.service';
import { locationLabel } from './storage-labels';

const gibibyte = 1024 ** 3;

// A missing or negative size leaves the free space out. Half a mebibyte is shown as 1 MB, and from
// one gibibyte on the unit is GB with one decimal. The escapes around the amount are Unicode
// isolates, which keep number and unit in left-to-right order within Persian text.
it.each([
  [undefined, 'کارت'],
  [-5, 'کارت'],
  [500 * 1024, 'کارت — حدود \u20661 MB\u2069 آزاد'],
  [gibibyte, 'کارت — حدود \u20661.0 GB\u2069 آزاد'],
  [1.5 * gibibyte, 'کارت — حدود \u20661.5 GB\u2069 آزاد'],
])('labels a volume with %s free bytes', (availableBytes, label) => {
  expect(locationLabel({ id: 'sd', label: 'کارت', availableBytes: availableBytes as number, isPrimary: false })).toBe(label);
});

describe('BookStorageDialogs', () => {
  const nothing = { linked: 0, alreadyReady: 0, failed: 0 };
  // By default the device offers no choice of volumes, so the settings open the folder dialog.
  // Tests about volumes override that for a single call.
  const paths = {
    supportsAppStorageLocations: vi.fn(() => false),
    refresh: vi.fn(async () => ({ path: '/old' })),
    getSnapshot: vi.fn(() => ({ activeLocationId: '' })),
    usesSafTreeUri: vi.fn(() => false),
    listStorageLocations: vi.fn(),
    setStorageLocation: vi.fn(),
    pickStoragePath: vi.fn(),
    resetToDefault: vi.fn(),
  };
  const migration = {
    isSupported: vi.fn(() => true),
    ensureStorageBooksIndexed: vi.fn(async () => {}),
    importBooksAfterStoragePathPick: vi.fn(),
    migrateAndroidLegacyBooksManually: vi.fn(),
    formatResultMessage: vi.fn(() => 'SUMMARY'),
  };
  const results = { presentMigrationResults: vi.fn(async () => {}), presentAndroidLegacyTransferSummary: vi.fn() };
  const alerts: any[] = [];
  const dialogs = {
    toast: vi.fn<DialogsService['toast']>(async () => {}),
    alert: vi.fn(async (options: object) => {
      // onDidDismiss returns a promise that never settles, so nothing that waits for the reader to
      // close an alert goes on by itself.
      const alert = { ...options, dismiss: vi.fn(async () => true), onDidDismiss: () => new Promise(() => {}) };
      alerts.push(alert);
      return alert;
    }),
  };
  const said = () => dialogs.toast.mock.calls.map(([message]) => message);
  // Looks only in the first alert opened and passes on what the reader would have entered,
  // undefined when a test gives no value.
  const press = (button: string, value?: unknown) =>
    alerts[0].buttons.find(({ text }: { text: string }) => text === button).handler(value);
  let storage: BookStorageDialogs;

  beforeEach(() => {
    // Clears recorded calls but keeps the implementations, so the default answers above still hold
    // in the next test.
    vi.clearAllMocks();
    // Emptied in place, because the alert mock pushes into this same array.
    alerts.length = 0;
    TestBed.configureTestingModule({
      providers: [
        { provide: BookStoragePathService, useValue: paths },
        { provide: LegacyMigrationService, useValue: migration },
        { provide: MigrationAlertsService, useValue: results },
        { provide: DialogsService, useValue: dialogs },
      ],
    });
    storage = TestBed.inject(BookStorageDialogs);
  });

  // After the name, each row gives the result of the picker, the import counts, whether the path
  // is a document tree, whether the list of results opens, and the toast. Linked books open the
  // results and need no summary in the toast, a failed book brings both, and an import that found
  // nothing has the summary alone. A document tree adds a note about downloads.
  it.each([
    ['a cancelled choice', { isCustom: false }, nothing, false, false, 'انتخاب پوشه لغو شد.'],
    ['a folder with books', { isCustom: true }, { ...nothing, linked: 2 }, false, true, 'مسیر ذخیره‌سازی تنظیم شد.'],
    ['an empty folder', { isCustom: true }, nothing, false, false, 'مسیر ذخیره‌سازی تنظیم شد.\nSUMMARY'],
    ['a damaged book', { isCustom: true }, { ...nothing, failed: 1 }, false, true, 'مسیر ذخیره‌سازی تنظیم شد.\nSUMMARY'],
    [
      'an empty document tree',
      { isCustom: true },
      nothing,
      true,
      false,
      'مسیر تنظیم شد.\nSUMMARY\n\nتوجه: برای دانلود کتاب جدید، مسیر فایل سیستم (نه SAF) انتخاب کنید.',
    ],
  ])('tells what came of picking %s', async (_name, picked, result, isTree, showsBooks, message) => {
    paths.pickStoragePath.mockResolvedValue({ path: '/new', ...picked });
    paths.usesSafTreeUri.mockReturnValue(isTree);
    migration.importBooksAfterStoragePathPick.mockResolvedValue(result);
    await storage.openStoragePathSettings();
    // Ionic keeps an alert open when its button handler returns false, so the folder dialog stays
    // while the picker runs.
    expect(press('انتخاب پوشه')).toBe(false);
    await vi.waitFor(() => expect(said()).toEqual([message]));
    // The field of the dialog that is still open takes over the path that the picker returned.
    expect(alerts[0].inputs[0].value).toBe('/new');
    expect(results.presentMigrationResults).toHaveBeenCalledTimes(showsBooks ? 1 : 0);
    // Not every row opens a second alert, but one that was opened must have been dismissed by the
    // end.
    if (alerts[1]) expect(alerts[1].dismiss).toHaveBeenCalled();
  });

  it('opens one folder picker at a time and can pick again after a failure', async () => {
    let fail!: (error: Error) => void;
    // A promise runs its executor at once, so fail is already set when the test needs it, and the
    // picker stays open until then.
    paths.pickStoragePath.mockReturnValueOnce(new Promise((_, reject) => (fail = reject)));
    await storage.openStoragePathSettings();
    press('انتخاب پوشه');
    // The first pick is still pending, so this press must not open another picker.
    press('انتخاب پوشه');
    expect(paths.pickStoragePath).toHaveBeenCalledTimes(1);
    fail(new Error('disk is gone'));
    await vi.waitFor(() => expect(said()).toEqual(['disk is gone']));
    // The failure has to release the block on further picks; otherwise the button would do nothing
    // from here on.
    press('انتخاب پوشه');
    expect(paths.pickStoragePath).toHaveBeenCalledTimes(2);
  });

  it('applies the volume in force when the reader changes nothing', async () => {
    paths.supportsAppStorageLocations.mockReturnValueOnce(true);
    const locations = [{ id: 'sd', label: 'کارت حافظه' }];
    paths.listStorageLocations.mockResolvedValue({ locations, activeLocationId: 'sd' });
    paths.setStorageLocation.mockResolvedValue({ locations, activeLocationId: 'sd' });
    await storage.openStoragePathSettings();
    // No value is passed, so the volume that the service reports as active, sd, is the one
    // applied.
    press('تأیید');
    await vi.waitFor(() => expect(said()).toEqual(['محل ذخیره‌سازی روی «کارت حافظه» تنظیم شد.']));
    expect(paths.setStorageLocation).toHaveBeenCalledWith('sd');
    expect(migration.ensureStorageBooksIndexed).toHaveBeenCalled();
  });

  it('says so when there is no volume to choose', async () => {
    paths.supportsAppStorageLocations.mockReturnValueOnce(true);
    // An answer without locations leads to a toast, and no dialog with an empty choice is opened.
    paths.listStorageLocations.mockResolvedValue({});
    await storage.openStoragePathSettings();
    expect(said()).toEqual(['محل ذخیره‌سازی در دسترس نیست.']);
    expect(alerts).toEqual([]);
  });

  it('runs one transfer of old books until its summary is closed', async () => {
    let close!: () => void;
    migration.migrateAndroidLegacyBooksManually.mockResolvedValue(nothing);
    // The summary stays open until the test calls close, which keeps the first transfer
    // unfinished.
    results.presentAndroidLegacyTransferSummary.mockReturnValue(new Promise<void>((resolve) => (close = resolve)));
    const first = storage.transferAndroidLegacyBooks();
    await vi.waitFor(() => expect(results.presentAndroidLegacyTransferSummary).toHaveBeenCalled());
    // The alert shown during the transfer is gone while the summary is still open.
    expect(alerts[0].dismiss).toHaveBeenCalled();
    // Returns without waiting for the first transfer and without starting a second one.
    await storage.transferAndroidLegacyBooks();
    expect(migration.migrateAndroidLegacyBooksManually).toHaveBeenCalledTimes(1);
    close();
    await first;
    // The rejection carries no message, so the general sentence is shown. That this call gets as
    // far as failing also proves that closing the summary allowed a new transfer.
    migration.migrateAndroidLegacyBooksManually.mockRejectedValue({});
    await storage.transferAndroidLegacyBooks();
    expect(said()).toEqual(['انتقال کتاب‌های قدیمی ناموفق بود.']);
  });
});
