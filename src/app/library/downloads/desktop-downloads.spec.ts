import { TestBed } from '@angular/core/testing';
import { activeDownloadsKey, offlinePackagesKey } from '../../core/settings/storage-keys';
import { PinnedBooksService } from '../pins/pinned-books.service';
import type { DownloadQueueItem } from '../records/package-records';
import { atlas, FakeShell, quietPins, settled } from '../testing/fake-shell';
import { DownloadManagerService } from './download-manager.service';

const pins = quietPins();

/** Opens the app, as again after a restart, and waits until it has looked at the device. */
async function open(): Promise<DownloadManagerService> {
  TestBed.resetTestingModule();
  TestBed.configureTestingModule({ providers: [{ provide: PinnedBooksService, useValue: pins }] });
  const downloads = TestBed.inject(DownloadManagerService);
  await downloads.hydrateBookState({ id: 'nobody' });
  return downloads;
}

async function loading(bytes = 500) {
  const downloads = await open();
  await downloads.startDownload(atlas);
  shell.says('downloading', bytes);
  return downloads;
}

const storeQueue = (...items: Partial<DownloadQueueItem>[]) =>
  localStorage.setItem(activeDownloadsKey, JSON.stringify({ items }));
const storeRecords = (...folders: string[]) =>
  localStorage.setItem(
    offlinePackagesKey,
    JSON.stringify(
      folders.map((folderName) => ({ bookId: folderName.toLowerCase(), folderName, title: folderName, type: 'springer' })),
    ),
  );

let shell: FakeShell;

beforeEach(() => {
  localStorage.clear();
  pins.pinDownloadedBook.mockClear();
  shell = new FakeShell();
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

describe('a download on the desktop', () => {
  it('ends as an installed package that outlives the app', async () => {
    const downloads = await open();
    const states: string[] = [];
    downloads.watchOfflineState('atlas').subscribe((state) => states.push(state));
    await downloads.startDownload(atlas);
    shell.says('downloading', 1000);
    expect(downloads.getQueueItem('atlas')?.progress).toBe(99);
    shell.says('completed', 1000);
    await settled();
    expect(states).toEqual(['none', 'downloading', 'extracting', 'ready']);
    expect(shell.calls).toEqual(['load atlas/a.zip', 'unzip atlasAtlas']);
    expect(pins.pinDownloadedBook).toHaveBeenCalledTimes(2);
    const reopened = await open();
    expect(reopened.getQueueItem('atlas')).toBeNull();
    expect(reopened.getOfflineFolderName(atlas)).toBe('Atlas');
    expect(reopened.getInstalledPackageVersion('atlas')).toBe(20240601);
  });

  it('is recorded as the edition that came, beside the folder that somebody else keeps on the same disk', async () => {
    shell.folders.add('Atlas');
    shell.infos['Atlas'] = { id: 'their-atlas', version: 202601 };
    const downloads = await open();
    expect(await downloads.hydrateBookState(atlas)).toBe('none');
    await downloads.startDownload(atlas);
    shell.infos['Atlas_20240601'] = { id: 'atlas', version: 20230101 };
    shell.says('completed', 1000);
    await settled();
    expect(shell.calls.at(-1)).toBe('unzip atlasAtlas_20240601');
    const reopened = await open();
    expect([reopened.getOfflineFolderName(atlas), reopened.getInstalledPackageVersion('atlas')]).toEqual([
      'Atlas_20240601',
      20230101,
    ]);
    shell.infos['Atlas_20240601'].version = 20230401;
    await reopened.hydrateBookState(atlas);
    expect(reopened.getInstalledPackageVersion('atlas')).toBe(20230401);
  });

  it('that outlives the session of its person is pinned for nobody else', async () => {
    await loading();
    const somebodyElse = { ...pins, owner: 'omid' };
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({ providers: [{ provide: PinnedBooksService, useValue: somebodyElse }] });
    const downloads = TestBed.inject(DownloadManagerService);
    await downloads.hydrateBookState({ id: 'nobody' });
    pins.pinDownloadedBook.mockClear();
    shell.says('completed', 1000);
    await settled();
    expect([downloads.getOfflineState('atlas'), pins.pinDownloadedBook.mock.calls.length]).toEqual(['ready', 0]);
  });

  it('pauses and resumes as the user says, and the network does not resume what the user paused', async () => {
    const downloads = await loading();
    await downloads.pauseDownload('atlas');
    shell.says('paused');
    shell.network(false);
    shell.network(true);
    await settled();
    expect(downloads.getQueueItem('atlas')).toMatchObject({ status: 'paused', userPaused: true, autoPausedByNetwork: false });
    await downloads.resumeDownload('atlas');
    expect(downloads.getQueueItem('atlas')).toMatchObject({ status: 'downloading', userPaused: false });
    expect(shell.calls.slice(1)).toEqual(['pause atlas', 'resume atlas']);
  });

  it('stays as it is when the device refuses to pause, or finished before it could', async () => {
    const downloads = await loading();
    shell.refusesPause = true;
    await downloads.pauseDownload('atlas');
    expect(downloads.getOfflineState('atlas')).toBe('downloading');
    shell.refusesPause = false;
    const pausing = downloads.pauseDownload('atlas');
    shell.says('completed', 1000);
    await pausing;
    await settled();
    expect(downloads.getOfflineState('atlas')).toBe('ready');
  });

  it('waits for the network after losing it, whatever the device says of the pause, and goes on by itself', async () => {
    const downloads = await loading();
    const alerts: string[] = [];
    downloads.networkAlert$.subscribe((kind) => alerts.push(kind));
    shell.refusesPause = true;
    shell.fails('read ECONNRESET');
    await settled();
    expect(downloads.getQueueItem('atlas')).toMatchObject({ status: 'paused', autoPausedByNetwork: true });
    shell.network(false);
    await downloads.resumeDownload('atlas');
    expect(alerts).toEqual(['disconnect', 'resume-blocked']);
    shell.network(true);
    await settled();
    expect(downloads.getOfflineState('atlas')).toBe('downloading');
    expect(shell.calls.at(-1)).toBe('resume atlas');
  });

  it('keeps trying while only the server is out of reach, without telling again', async () => {
    const downloads = await loading();
    const alerts: string[] = [];
    downloads.networkAlert$.subscribe((kind) => alerts.push(kind));
    vi.useFakeTimers();
    for (let failures = 0; failures < 3; failures++) {
      shell.fails('connect ECONNREFUSED');
      await vi.advanceTimersByTimeAsync(10_000);
    }
    vi.useRealTimers();
    expect(shell.calls.filter((call) => call === 'resume atlas')).toHaveLength(3);
    expect([alerts, downloads.getOfflineState('atlas')]).toEqual([['disconnect'], 'paused']);
    shell.says('downloading', 600);
    expect(downloads.getOfflineState('atlas')).toBe('downloading');
  });

  it('pauses when the network stays away, not when it only blinks', async () => {
    const downloads = await loading();
    shell.refusesPause = true;
    vi.useFakeTimers();
    shell.network(false);
    vi.advanceTimersByTime(2400);
    shell.network(true);
    vi.advanceTimersByTime(5000);
    expect(shell.calls).not.toContain('pause atlas');
    shell.network(false);
    await vi.advanceTimersByTimeAsync(2600);
    vi.useRealTimers();
    expect(downloads.getQueueItem('atlas')).toMatchObject({ status: 'paused', autoPausedByNetwork: true });
  });

  it('says that its disk is missing, whatever the folder is called', async () => {
    const downloads = await loading();
    shell.fails('پوشهٔ ذخیره‌سازی کتاب‌ها در دسترس نیست: \u2066/media/Offline books\u2069');
    expect(downloads.getQueueItem('atlas')).toMatchObject({ status: 'error', autoPausedByNetwork: false });
  });

  it('says why it failed, and asks to clean up what is damaged before it begins anew', async () => {
    const downloads = await loading();
    shell.fails('HTTP 404');
    expect(downloads.getQueueItem('atlas')).toMatchObject({ status: 'error', errorMessage: 'HTTP 404' });
    expect(downloads.getOfflineState('atlas')).toBe('none');
    await downloads.startDownload(atlas);
    shell.fails('invalid block type');
    await expect(downloads.startDownload(atlas)).rejects.toThrow('فایل ناقص روی دستگاه مانده است');
    expect(await downloads.clearIncompleteDownloads()).toEqual({ ok: true, removed: 2 });
    await downloads.startDownload(atlas);
    expect(downloads.getOfflineState('atlas')).toBe('downloading');
  });

  it('begins again when the clean-up of another one took its file', async () => {
    storeQueue(
      { bookId: 'broken', status: 'error', errorMessage: 'x' },
      { bookId: 'mine', url: '/m.zip', status: 'paused', userPaused: true, bytesDownloaded: 70, progress: 7 },
    );
    const downloads = await loading();
    await downloads.clearIncompleteDownloads();
    await settled();
    expect(downloads.getQueueItem('broken')).toBeNull();
    expect(downloads.getQueueItem('mine')).toMatchObject({ status: 'paused', bytesDownloaded: 0, progress: 0 });
    expect(downloads.getQueueItem('atlas')).toMatchObject({ status: 'downloading', bytesDownloaded: 0 });
    expect(shell.calls.slice(-2)).toEqual(['clear', 'load atlas/a.zip']);
  });

  it('is not shown again when unpacking fails because the user stopped it', async () => {
    const downloads = await loading();
    let cancel: (reason: Error) => void = () => {};
    shell.unzip = () => new Promise((_, reject) => (cancel = reject));
    shell.says('completed', 1000);
    await downloads.stopDownload('atlas');
    cancel(new Error('cancelled'));
    await settled(500);
    expect(downloads.getQueueItem('atlas')).toBeNull();
  });
});

describe('unpacking on the desktop', () => {
  it.each(['unexpected end of stream', 'ENOSPC: no space left on device'])(
    'ends in an error that says "%s", also without a network',
    async (reason) => {
      const downloads = await loading();
      shell.unzip = async () => Promise.reject(new Error(reason));
      shell.network(false);
      shell.says('completed', 1000);
      await settled();
      expect(downloads.getQueueItem('atlas')).toMatchObject({ status: 'error', errorMessage: reason, errorKind: 'unpacking' });
    },
  );

  it('is taken up after the app was closed in the middle', async () => {
    storeQueue({ bookId: 'atlas', folderName: 'Atlas', status: 'extracting', progress: 40 });
    const downloads = await open();
    await settled();
    expect([shell.calls, downloads.getOfflineState('atlas')]).toEqual([['unzip atlasAtlas'], 'ready']);
  });

  it('is a book when the device had installed it before both were closed', async () => {
    storeQueue({ bookId: 'atlas', title: 'Atlas', url: '/a.zip', folderName: 'Atlas', status: 'downloading', progress: 47 });
    shell.folders.add('Atlas');
    expect((await open()).getOfflineState('atlas')).toBe('ready');
    expect(shell.calls).toEqual([]);
  });

  it('begins again when the device knows nothing of it', async () => {
    storeQueue({ bookId: 'atlas', title: 'Atlas', url: '/a.zip', folderName: 'Atlas', status: 'downloading', progress: 47 });
    vi.useFakeTimers({ shouldAdvanceTime: true });
    onTestFinished(() => void vi.useRealTimers());
    await open();
    await vi.advanceTimersByTimeAsync(5000);
    expect(shell.calls).toEqual([]);
    await vi.advanceTimersByTimeAsync(6000);
    expect(shell.calls).toEqual(['load atlas/a.zip']);
  });

  it('does not trust a folder that was left half unpacked', async () => {
    storeQueue({ bookId: 'atlas', folderName: 'Atlas', status: 'extracting' });
    shell.unzip = async () => Promise.reject(new Error('zip file not found'));
    const downloads = await open();
    await settled(900);
    expect(downloads.getQueueItem('atlas')).toMatchObject({ status: 'error' });
    shell.folders.add('Atlas');
    expect(await downloads.hydrateBookState(atlas)).toBe('ready');
  });

  it('leaves the old edition readable when an update fails, and takes its place when it succeeds', async () => {
    storeRecords('Atlas');
    shell.folders.add('Atlas');
    const downloads = await open();
    await downloads.startDownload(atlas);
    expect(shell.calls).toEqual([]);
    const unzip = shell.unzip;
    shell.unzip = async () => Promise.reject(new Error('bad'));
    await downloads.startDownload(atlas, { forceUpdate: true });
    expect(downloads.getQueueItem('atlas')).toMatchObject({ status: 'downloading', replacingOfflinePackage: true });
    shell.says('completed', 1000);
    await settled();
    expect([downloads.getOfflineState('atlas'), downloads.getQueueItem('atlas')?.errorMessage]).toEqual(['ready', 'bad']);
    shell.unzip = unzip;
    await downloads.startDownload(atlas, { forceUpdate: true });
    shell.says('completed', 1000);
    await settled();
    expect(downloads.getInstalledPackageVersion('atlas')).toBe(20240601);
  });
});

describe('packages on the desktop', () => {
  it('leave no older edition behind under another name', async () => {
    const old = { bookId: 'atlas', folderName: 'Atlas_20230101', title: 'Atlas', type: 'springer', version: 20230101 };
    localStorage.setItem(offlinePackagesKey, JSON.stringify([old]));
    shell.folders.add('Atlas_20230101');
    const downloads = await open();
    await downloads.startDownload(atlas, { forceUpdate: true });
    shell.says('completed', 1000);
    await settled(20);
    expect([[...shell.folders], downloads.getOfflineState('atlas')]).toEqual([['Atlas'], 'ready']);
  });

  it('never costs another book its folder', async () => {
    storeRecords('Atlas', 'Other');
    shell.folders.add('Atlas').add('Atlas_20240601').add('Other');
    const downloads = await open();
    const dated = { id: 'new', title: 'New atlas', url: '/n.zip', folderName: 'Atlas_20240601' };
    expect(await downloads.hydrateBookState(dated)).toBe('ready');
    expect(downloads.getOfflineFolderName(dated)).toBe('Atlas_20240601');
    await downloads.removeOfflinePackage(dated);
    expect([...shell.folders]).toEqual(['Atlas', 'Other']);
    await downloads.startDownload(dated);
    shell.says('completed', 1000, 'new');
    await settled();
    expect(downloads.getOfflineFolderName(dated)).toBe('Atlas_20240601');
  });

  it.each(['..', '../../home', 'a\\b', ' '])('never leaves the storage folder by a name such as "%s"', async (folderName) => {
    const downloads = await open();
    const book = { ...atlas, folderName };
    await downloads.startDownload(book);
    shell.says('completed', 1000);
    await settled();
    await downloads.removeOfflinePackage(book);
    expect(await downloads.registerLinkedOfflinePackage(book, { trustScannedFolder: true })).toBe(!folderName.trim());
    expect(shell.calls).toEqual(['load atlas/a.zip', 'unzip atlasatlas', 'delete atlasatlas']);
  });

  it('are missed when their folder is gone, and found again when it is back', async () => {
    const downloads = await loading();
    shell.says('completed', 1000);
    await settled();
    shell.folders.clear();
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    expect(await downloads.hydrateBookState(atlas)).toBe('none');
    expect(downloads.getQueueItem('atlas')?.errorMessage).toBe('Offline package is incomplete. Please download again.');
    shell.folders.add('Atlas');
    expect(await downloads.hydrateBookState(atlas)).toBe('ready');
  });

  it('stay in the records when the device could not delete them', async () => {
    storeRecords('Atlas');
    shell.folders.add('Atlas');
    const downloads = await open();
    Object.assign(window, {
      talvoraDownload: { ...(window as any).talvoraDownload, deleteOfflineBook: async () => Promise.reject(new Error('in use')) },
    });
    await expect(downloads.removeOfflinePackage(atlas)).rejects.toThrow('in use');
    expect(downloads.isBookReady('atlas')).toBe(true);
  });

  it('leave a book alone that is just being downloaded', async () => {
    const downloads = await loading();
    expect(await downloads.registerLinkedOfflinePackage(atlas, { trustScannedFolder: true })).toBe(false);
    expect(downloads.getOfflineState('atlas')).toBe('downloading');
  });

  it('of the drug reference: the newest replaces the others', async () => {
    storeRecords('Quenzari_20240101', 'Atlas');
    shell.folders.add('Quenzari_20240101').add('Atlas');
    const downloads = await open();
    const newest = { id: 'q2', title: 'Quenzari', type: 'quenzari', url: '/q.zip', folderName: 'Quenzari_20250101' };
    await downloads.startDownload(newest);
    shell.says('completed', 1000, 'q2');
    await settled(20);
    expect([...shell.folders].sort()).toEqual(['Atlas', 'Quenzari']);
    expect(downloads.findReadyOfflinePackageByType(' Quenzari ')?.bookId).toBe('q2');
    expect(downloads.getOfflinePackageRecords().map(({ bookId }) => bookId)).toEqual(['atlas', 'q2']);
    // An edition that the server merely offers is not what lies in the folder that all editions share.
    expect(await downloads.hydrateBookState({ ...newest, id: 'q3', folderName: 'Quenzari_20260101' })).toBe('none');
    expect(downloads.findReadyOfflinePackageByType('quenzari')?.bookId).toBe('q2');
  });
});

it('refuses at once in a browser, and keeps nothing of it', async () => {
  vi.unstubAllGlobals();
  const downloads = await open();
  await expect(downloads.startDownload(atlas)).rejects.toThrow('only available in the desktop app');
  expect([downloads.getQueueItem('atlas'), pins.pinDownloadedBook.mock.calls.length, localStorage.length]).toEqual([null, 0, 0]);
});
