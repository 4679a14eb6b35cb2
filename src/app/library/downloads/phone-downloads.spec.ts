/*
 * Runs the real download service against a pretend phone, made of spies on the web version of the
 * plugin while Capacitor reports Android. The phone's state lies in status, isUnpacked and
 * listeners: beforeEach resets them, the tests change them, and the spies read them at each call.
 * A test fills the queue through open, then sends events with says or changes what the phone
 * answers, and reads the outcome from the queue.
 */
import { Capacitor } from '@capacitor/core';
import { TestBed } from '@angular/core/testing';
import { EMPTY } from 'rxjs';
import type { DownloadErrorEvent, DownloadProgressEvent } from '../../core/platform/talvora-books';
import { talvoraBooksWeb as phone } from '../../core/platform/talvora-books-web';
import { activeDownloadsKey } from '../../core/settings/storage-keys';
import { PinnedBooksService } from '../pins/pinned-books.service';
import type { DownloadQueueItem } from '../records/package-records';
import type { NativeDownloadStatus } from './device/download-backend';
import { DownloadManagerService } from './download-manager.service';

const atlas = { id: 'atlas', title: 'Atlas', url: '/a.zip', folderName: 'Atlas', fileSize: 1000 };
/**
 * No book is remembered here, so one recovered from an event has nothing but its id for a title.
 */
const pins = { isPinned: () => true, pinDownloadedBook: () => {}, unpin: () => EMPTY, getRememberedBook: () => undefined };
const settled = (ms = 5) => new Promise((resolve) => setTimeout(resolve, ms));

/**
 * Set to an Error, it makes the question for the download status fail.
 */
let status: NativeDownloadStatus | Error;
let isUnpacked: boolean;
let listeners: { event: string; hear: (event: any) => void }[];

/**
 * Events concern atlas unless they bring a downloadId of their own, which the spread puts last.
 */
const says = (event: Partial<DownloadProgressEvent>) => tell('downloadProgress', { downloadId: 'atlas', ...event });
const tell = (name: string, event: Partial<DownloadProgressEvent & DownloadErrorEvent>) =>
  listeners.filter(({ event: heard }) => heard === name).forEach(({ hear }) => hear(event));

async function open(...items: Partial<DownloadQueueItem>[]): Promise<DownloadManagerService> {
  // The queue has to be stored before the service is created, or it would start without these
  // items.
  localStorage.setItem(activeDownloadsKey, JSON.stringify({ items }));
  TestBed.configureTestingModule({ providers: [{ provide: PinnedBooksService, useValue: pins }] });
  const downloads = TestBed.inject(DownloadManagerService);
  // Waits until the stored queue has been checked against the phone, so that tests see the state
  // after that check.
  await downloads.hydrateBookState({ id: 'nobody' });
  return downloads;
}

beforeEach(() => {
  localStorage.clear();
  status = { active: false };
  isUnpacked = false;
  listeners = [];
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
  vi.spyOn(phone, 'addListener').mockImplementation(async (event: string, hear: any) => {
    const listener = { event, hear };
    listeners.push(listener);
    // Removing takes out this very entry, so the length of the list shows whether listeners are
    // left behind.
    return { remove: async () => void listeners.splice(listeners.indexOf(listener), 1) };
  });
  vi.spyOn(phone, 'getDownloadStatus').mockImplementation(async () => {
    if (status instanceof Error) throw status;
    return status as { active: boolean };
  });
  vi.spyOn(phone, 'isBookOffline').mockImplementation(async () => ({ ready: isUnpacked }));
  vi.spyOn(phone, 'downloadChunk').mockResolvedValue(undefined as never);
  vi.spyOn(phone, 'unzipFile').mockResolvedValue(undefined as never);
});
afterEach(() => vi.restoreAllMocks());

it('unpacks what the phone has loaded while the app was closed, and hears of its end though events are lost', async () => {
  // The queue still says 30 percent while the phone is done, so opening alone must lead to
  // unpacking.
  status = { active: false, phase: 'completed', bytesDownloaded: 1000, totalBytes: 1000 };
  const downloads = await open({ bookId: 'atlas', folderName: 'Atlas', url: '/a.zip', status: 'downloading', progress: 30 });
  expect(downloads.getOfflineState('atlas')).toBe('extracting');
  // One failed question must not end the wait. No event is sent in this test, so the end can be
  // learnt only by asking the phone again.
  status = new Error('busy');
  await settled(800);
  expect(downloads.getOfflineState('atlas')).toBe('extracting');
  isUnpacked = true;
  status = { active: false, phase: 'extracted' };
  await settled(800);
  expect(downloads.getOfflineState('atlas')).toBe('ready');
  // A listener added for the unpacking and not removed would raise this number.
  expect(listeners).toHaveLength(2);
});

it('starts again what the phone has dropped, but not what the user paused', async () => {
  const stopped = { folderName: 'x', url: '/x.zip', progress: 30, bytesDownloaded: 300 };
  // The phone reports neither activity nor a phase for either book; what differs is who stopped
  // them. The exact list of calls below proves that only atlas was begun again.
  const downloads = await open(
    { ...stopped, bookId: 'atlas', status: 'downloading' },
    { ...stopped, bookId: 'mine', status: 'paused', userPaused: true },
  );
  expect(vi.mocked(phone.downloadChunk).mock.calls).toEqual([[expect.objectContaining({ downloadId: 'atlas', url: '/x.zip' })]]);
  expect(downloads.getQueueItem('mine')).toMatchObject({ status: 'paused', progress: 30 });
});

it('refuses an update over the files of an earlier download', async () => {
  const downloads = await open();
  // Bytes without activity stand for the remains of an earlier download. The refusal must reach
  // both the caller and the queue.
  status = { active: false, bytesDownloaded: 20 };
  await expect(downloads.startDownload(atlas, { forceUpdate: true })).rejects.toThrow('برای به‌روزرسانی، اول');
  expect(downloads.getQueueItem('atlas')?.status).toBe('error');
});

it('says how much room is missing, and does not begin', async () => {
  vi.spyOn(phone, 'checkStorageForOfflinePackage').mockResolvedValue({ ok: false, availableBytes: 0 } as never);
  const downloads = await open();
  await expect(downloads.startDownload(atlas)).rejects.toThrow(
    'حداقل \u206632.0 MB\u2069 فضای خالی لازم است (موجود: \u2066—\u2069).',
  );
  expect(downloads.getQueueItem('atlas')).toMatchObject({ status: 'error', errorKind: 'noSpace' });
  expect(phone.downloadChunk).not.toHaveBeenCalled();
});

it('gives up a whole download that the phone neither completes nor works on, after 45 seconds without a byte', async () => {
  const downloads = await open();
  await downloads.startDownload(atlas);
  // Only the performance clock is faked, since the stall is measured with it; settled needs the
  // real setTimeout.
  vi.useFakeTimers({ toFake: ['performance'] });
  const sayAll = async (after: number) => {
    vi.advanceTimersByTime(after);
    says({ phase: 'downloading', bytesDownloaded: 1000, totalBytes: 1000, percent: 100 });
    await settled();
    return downloads.getQueueItem('atlas')?.status;
  };
  // The count begins at 0. At 44,000 ms it is below the limit of 45,000, at 47,000 above it. The
  // last step must also exceed the 2500 ms between two probes, or the phone would not be asked
  // again.
  expect([await sayAll(0), await sayAll(44_000), await sayAll(3000)]).toEqual(['downloading', 'downloading', 'error']);
  vi.useRealTimers();
  expect(downloads.getQueueItem('atlas')?.errorMessage).toContain('نهایی نشده');
});

it('shows a download that the queue has lost, and none for other news of an unknown book', async () => {
  const downloads = await open();
  // An extracted phase brings no lost item back, so x stays unknown, while y is shown with its id
  // as title.
  says({ phase: 'extracted', downloadId: 'x' });
  says({ phase: 'downloading', downloadId: 'y', percent: 5 });
  await settled();
  expect([downloads.getQueueItem('x'), downloads.getQueueItem('y')?.title]).toEqual([null, 'y']);
});
