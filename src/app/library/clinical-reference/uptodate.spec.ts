import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { computed } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { buildApiUrl } from '../../core/platform/api-address';
import { AuthService } from '../../core/session/auth.service';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import {
  activeDownloadsKey,
  legacyReferenceModeKey,
  offlinePackagesKey,
  referenceModeKey,
} from '../../core/settings/storage-keys';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { DownloadManagerService } from '../downloads/download-manager.service';
import type { MedicalBook } from '../records/medical-book';
import { UpToDateService } from './uptodate.service';

const shell = window as unknown as { process?: object; talvoraDownload?: object };
const signedInPath = '/cursor/uptodate/load';
const guestPath = '/cursor/uptodate/loadGuest';
const isMetadataCall = ({ url }: { url: string }) => url.includes('/cursor/');
const record = {
  id: uptodateBookId,
  title: 'UpToDate',
  version: 202607,
  folderName: 'UTD_202607',
  url: 'https://x.example/u.zip',
};
const installed = {
  bookId: uptodateBookId,
  folderName: 'UpToDate',
  version: 202601,
  title: 'UpToDate',
  type: 'uptodate2',
  downloadedAt: '',
};

/** On the desktop with an installed package, unless told otherwise. */
function setUp({
  mode = 'online',
  online = true,
  inBrowser = false,
  signedIn = true,
  bridge = {},
  downloading = [] as object[],
} = {}) {
  localStorage.clear();
  localStorage.setItem(legacyReferenceModeKey, mode);
  if (!inBrowser) {
    localStorage.setItem(offlinePackagesKey, JSON.stringify([installed]));
    localStorage.setItem(activeDownloadsKey, JSON.stringify({ items: downloading }));
    Object.assign(shell, { process: { type: 'renderer' }, talvoraDownload: bridge });
  }
  TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
  TestBed.inject(ConnectivityService)['setOnline'](online);
  const user = { id: '1', username: 'sara', token: 'secret', isCompleteInfo: true };
  if (signedIn) TestBed.inject(AuthService).setSession({ user });
  const http = TestBed.inject(HttpTestingController);
  const answer = (path: string, reply: object | number) => {
    const request = http.expectOne(buildApiUrl(path));
    if (typeof reply === 'number') request.flush(null, { status: reply, statusText: '' });
    else request.flush(reply);
    return request.request.body;
  };
  return { uptodate: TestBed.inject(UpToDateService), http, answer };
}

afterEach(() => {
  delete shell.process;
  delete shell.talvoraDownload;
});

describe('the clinical reference online', () => {
  it('can be read and searched once the server has said so', async () => {
    const { uptodate, answer } = setUp();
    const book = firstValueFrom(uptodate.loadUpToDateBook());
    expect(uptodate.canSearch).toBe(false);
    const body = answer(signedInPath, { success: true, book: { ...record, secretField: 1 } });
    expect(Object.keys(body)).toEqual(['token', 'bookId', 'deviceId', 'deviceInfo']);
    expect(await book).toMatchObject({ id: uptodateBookId, type: 'uptodate', version: 202607 });
    expect(await book).not.toHaveProperty('secretField');
    expect(uptodate.canSearch).toBe(true);
    uptodate.setMode('online');
    expect(uptodate.canSearch).toBe(false);
  });

  it.each([
    [{ ready: false, persionError: 'کمی بعد' }, /^کمی بعد$/],
    [{ success: true, book: {} }, /اینترنت/],
    [500, /اینترنت/],
  ])('says why it cannot be read: %j', async (reply, reason) => {
    const { uptodate, answer, http } = setUp();
    const book = firstValueFrom(uptodate.loadUpToDateBook());
    answer(signedInPath, reply);
    await expect(book).rejects.toThrow(reason);
    expect(uptodate.serverPackageReady).toBe(false);
    http.expectNone(isMetadataCall);
  });

  it('is open to guests when the server no longer takes the session, and asks them once', async () => {
    const { uptodate, answer, http } = setUp();
    const book = firstValueFrom(uptodate.loadUpToDateBook());
    answer(signedInPath, { success: false, error: 'Token is not valid' });
    expect(answer(guestPath, { success: false, error: 'login' })).not.toHaveProperty('token');
    await expect(book).rejects.toThrow(/اینترنت/);
    http.expectNone(isMetadataCall);
  });

  it('asks nobody without a server, except in browsers', async () => {
    await expect(firstValueFrom(setUp({ online: false }).uptodate.loadUpToDateBook())).rejects.toThrow(/اینترنت/);
    delete shell.process;
    TestBed.resetTestingModule();
    const { uptodate, answer } = setUp({ online: false, inBrowser: true, mode: 'offline', signedIn: false });
    uptodate.setMode('offline');
    expect([uptodate.mode, localStorage.getItem(referenceModeKey)]).toEqual(['online', 'online']);
    void firstValueFrom(uptodate.loadUpToDateBook());
    answer(guestPath, { success: true, book: record });
  });
});

describe('the clinical reference offline', () => {
  it('is known without the server', async () => {
    const { uptodate, http } = setUp({ mode: 'offline', online: false });
    expect(await firstValueFrom(uptodate.loadUpToDateBook())).toMatchObject({ folderName: 'UpToDate', version: 202601 });
    expect([uptodate.mode, uptodate.offlineState, uptodate.canShowContent]).toEqual(['offline', 'ready', true]);
    http.expectNone(isMetadataCall);
  });

  it('is read from its package after a restart in the middle of an update', () => {
    const update = { bookId: uptodateBookId, folderName: 'UpToDate', status: 'paused', replacingOfflinePackage: true };
    const { uptodate } = setUp({ mode: 'offline', online: false, downloading: [update] });
    const isShown = computed(() => uptodate.canShowContent);
    expect([uptodate.offlineState, isShown()]).toEqual(['paused', true]);
    TestBed.inject(DownloadManagerService)['packages'].remove(uptodateBookId);
    expect(isShown()).toBe(false);
  });

  it('learns of newer editions, but keeps its folder', async () => {
    const { uptodate, answer } = setUp({ mode: 'offline' });
    const ask = async (reply: object | number) => {
      const book = firstValueFrom(uptodate.loadUpToDateBook());
      answer(signedInPath, reply);
      return book;
    };
    expect(await ask({ success: true, book: record })).toMatchObject({
      folderName: 'UpToDate',
      version: 202607,
      url: record.url,
    });
    expect(await ask(503)).toMatchObject({ folderName: 'UpToDate', version: 202601 });
  });

  it.each<[string, Partial<MedicalBook>, unknown, boolean]>([
    ['the record of the package is older', { type: 'UpToDate' }, { ok: false }, true],
    ['the package itself is as new', { type: 'UpToDate' }, { ok: true, data: { version: '202607' } }, false],
    ['another book', { id: 'x', type: 'springer' }, { ok: false }, false],
  ])('is compared with the server: %s', async (_name, fields, file, updateAvailable) => {
    const { uptodate } = setUp({ mode: 'offline', bridge: { readLocalBookFile: async () => file } });
    const check = await uptodate.checkForUpdate({ ...record, ...fields } as MedicalBook);
    expect(check.updateAvailable).toBe(updateAvailable);
    if (updateAvailable) expect(await uptodate.checkForUpdate({ id: uptodateBookId })).toEqual(check);
  });
});

it('lists the highlights of a book, also those in the old form', async () => {
  const { uptodate, answer } = setUp();
  const highlights = firstValueFrom(uptodate.loadHighlights('b'));
  answer('/pwa/book/loadHighlightsGroup', {
    contentInfo: [
      { bookId: 'b', contentId: ' 7 ', contentTitle: ' T ', highlights: ' old ', colour: 'yellow' },
      { contentId: 8, highlightedText: 'gone', colour: 'white' },
      { contentId: 9, highlightedText: ' ', colour: 'green' },
    ],
  });
  expect(await highlights).toEqual([
    { bookId: 'b', contentId: '7', contentTitle: 'T', highlightedText: 'old', colour: 'yellow' },
  ]);
  const refused = firstValueFrom(uptodate.loadHighlights('b'));
  answer('/pwa/book/loadHighlightsGroup', { error: 'busy' });
  await expect(refused).rejects.toThrow();
});
