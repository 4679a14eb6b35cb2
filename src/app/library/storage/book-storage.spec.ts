/*
 * Checks the storage path service against faked devices: a desktop bridge placed on the window, or
 * a mocked Capacitor platform with spied plugin calls. Each helper sets up the device and returns
 * a fresh service, and the tests then compare what a call resolves with and what the snapshot
 * keeps. The globals and spies outlive a test unless they are removed, which the hook after each
 * test does.
 */
import { Capacitor } from '@capacitor/core';
import { talvoraBooksWeb } from '../../core/platform/talvora-books-web';
import { BookStoragePathService } from './book-storage-path.service';

const shell = window as unknown as { process?: object; talvoraDownload?: object };
const sdCard = { id: 'sd', label: 'SD', availableBytes: 1, isPrimary: false };

/**
 * Each entry becomes an async call that resolves with the given value. A name left out is missing
 * from the bridge, which is how a shell without storage calls is imitated.
 */
function onDesktop(calls: Record<string, unknown>) {
  shell.process = { type: 'renderer' };
  shell.talvoraDownload = Object.fromEntries(Object.entries(calls).map(([name, answer]) => [name, async () => answer]));
  return new BookStoragePathService();
}

function onPhone(platform: 'android' | 'ios', calls: object) {
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform);
  const answers = talvoraBooksWeb as unknown as Record<string, () => unknown>;
  for (const [name, answer] of Object.entries(calls)) vi.spyOn(answers, name).mockImplementation(async () => answer);
  return new BookStoragePathService();
}

afterEach(() => {
  vi.restoreAllMocks();
  delete shell.process;
  delete shell.talvoraDownload;
});

describe('the storage folder on the desktop', () => {
  it('is the one that the reader picked, and stays when the picker is closed', async () => {
    const calls = { getBooksStoragePath: { path: '/old', isCustom: true, defaultPath: '/default' } };
    const storage = onDesktop({ ...calls, pickBooksStoragePath: { path: '/New', isCustom: true, cancelled: false } });
    // The picker's reply has no defaultPath and the service knows none yet, so '/default' comes
    // from an extra read of getBooksStoragePath.
    expect(await storage.pickStoragePath()).toMatchObject({ path: '/New', isCustom: true, defaultPath: '/default' });
    expect(storage.getSnapshot().path).toBe('/New');
    // The bridge is swapped under the same service, whose next call looks it up again; the new
    // service returned here is not needed. After the cancelled pick the answer says isCustom
    // false, while the snapshot still holds '/New' with isCustom true.
    onDesktop({ ...calls, pickBooksStoragePath: { path: '', isCustom: false, cancelled: true } });
    expect((await storage.pickStoragePath()).isCustom).toBe(false);
    expect(storage.getSnapshot()).toMatchObject({ path: '/New', isCustom: true });
  });

  it('can go back to the default, which any volume stands for here', async () => {
    const storage = onDesktop({ getBooksStoragePath: {}, resetBooksStoragePath: { path: '/default', defaultPath: '/default' } });
    // Choosing 'sd' on a folder device resets it, so both ways must give the same state, with
    // 'primary' as the active location.
    for (const back of [() => storage.resetToDefault(), () => storage.setStorageLocation('sd')]) {
      expect(await back()).toMatchObject({ path: '/default', isCustom: false, activeLocationId: 'primary' });
    }
  });

  it('is no question in browsers and in shells that keep no books', async () => {
    for (const storage of [new BookStoragePathService(), onDesktop({})]) {
      expect([storage.isSupported(), (await storage.refresh()).path, (await storage.pickStoragePath()).isCustom]).toEqual([
        false,
        '',
        false,
      ]);
    }
  });
});

describe('the storage volume on Android', () => {
  const list = {
    path: '/internal',
    isCustom: false,
    defaultPath: '/internal',
    activeLocationId: '',
    usesSafTree: false,
    locations: [sdCard],
  };

  it('is chosen from a list', async () => {
    const storage = onPhone('android', {
      listBooksStorageLocations: list,
      setBooksStorageLocation: { ok: true, path: '/sd', isCustom: true },
    });
    expect(storage.supportsAppStorageLocations()).toBe(true);
    // The listed activeLocationId is empty, and the state replaces that with 'primary'.
    expect(await storage.listStorageLocations()).toMatchObject({ activeLocationId: 'primary', locations: [sdCard] });
    // Neither the reply nor the list names an active location here, so the requested 'sd' is used,
    // and defaultPath is filled in from the list.
    expect(await storage.setStorageLocation('sd')).toMatchObject({
      path: '/sd',
      defaultPath: '/internal',
      activeLocationId: 'sd',
    });
  });

  it('stays when the device refuses another one', async () => {
    const storage = onPhone('android', {
      listBooksStorageLocations: { ...list, path: 'content://tree' },
      setBooksStorageLocation: { ok: false },
    });
    await storage.refresh();
    await expect(storage.setStorageLocation('sd')).rejects.toThrow(/محل ذخیره/);
    expect([storage.getSnapshot().path, storage.usesSafTreeUri()]).toEqual(['content://tree', true]);
  });
});
