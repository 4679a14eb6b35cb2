/*
 * Runs the real pin service against a fake HTTP backend and the browser's localStorage, then
 * checks the sorting helper alone. `setUp` fills storage before it creates the service, because
 * the service restores pins and asks the server as soon as it follows the session. Tests then
 * start changes, let queued promises run with `settled`, and answer one request at a time, which
 * shows both what appears at once and what the server's reply alters.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { buildApiUrl } from '../../core/platform/api-address';
import { AuthService } from '../../core/session/auth.service';
import { sessionKey } from '../../core/settings/storage-keys';
import type { MedicalBook } from '../records/medical-book';
import { PinnedBooksService } from './pinned-books.service';
import { sortPinnedFirst } from './pinned-order';

const session = (username: string) => ({ user: { id: username, username, token: 't', isCompleteInfo: true } });
const book = (id: string, title = `Book ${id}`): MedicalBook => ({ id, title });
/**
 * A timer fires after the pending microtasks, so a change queued behind others has sent its
 * request by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

/**
 * Without a user no session is stored, and the snapshot goes under the key that ends in anon.
 */
function setUp({ user = 'sara', stored }: { user?: string | null; stored?: unknown } = {}) {
  localStorage.clear();
  if (user) localStorage.setItem(sessionKey, JSON.stringify(session(user)));
  if (stored) localStorage.setItem(`talvora.pinnedLibrary.v1.${user ?? 'anon'}`, JSON.stringify(stored));
  TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
  const http = TestBed.inject(HttpTestingController);
  const pins = TestBed.inject(PinnedBooksService);
  /** Answers the next call; a number is a failing status. */
  const answer = async (path: string, reply: object | number) => {
    // This throws unless exactly one such request is open, so it also proves that a call was made,
    // and made once.
    const request = http.expectOne(buildApiUrl(`/pwa/library/${path}`));
    if (typeof reply === 'number') request.flush(null, { status: reply, statusText: '' });
    else request.flush(reply);
    await settled();
    return request.request.body as Record<string, unknown>;
  };
  return { http, pins, answer, auth: TestBed.inject(AuthService) };
}

describe('pinned books', () => {
  it('show as the device knows them until the server answers', async () => {
    // The blank before a, the repeated b and the null vanish from the ids, and the copy without a
    // title is dropped.
    const stored = { ids: ['b', ' a', 'b', null], books: [book('a'), { id: 'c' }] };
    const { pins, answer } = setUp({ stored });
    expect(pins.pinnedIds).toEqual(['b', 'a']);
    expect(pins.getRememberedBooks().map(({ id }) => id)).toEqual(['a']);
    await answer('pinned', { pinnedBookIds: [3, 'a'] });
    expect(pins.pinnedIds).toEqual(['3', 'a']);
    // The list has arrived, so this answers from memory; another request would leave the promise
    // waiting.
    expect(await firstValueFrom(pins.ensureLoaded())).toEqual(['3', 'a']);
  });

  // A refusal may be an error text, a false success, a reply without the list or a failing status;
  // all must count as failures and not as an empty list.
  it.each([{ error: 'Token user mismatch' }, { success: false, pinnedBookIds: [] }, {}, 503])(
    'survive a refusal: %j',
    async (refusal) => {
      const { pins, answer } = setUp({ stored: { ids: ['a', 'b'], books: [] } });
      await answer('pinned', refusal);
      expect(pins.pinnedIds).toEqual(['a', 'b']);

      pins.pin('c').subscribe();
      await settled();
      await answer('pin', refusal);
      // A refused pin stays in front, because the id is kept as unsent.
      expect(pins.pinnedIds).toEqual(['c', 'a', 'b']);

      const failed = vi.fn();
      pins.unpin('a').subscribe({ error: failed });
      await settled();
      expect(pins.pinnedIds).toEqual(['c', 'b']);
      await answer('unpin', refusal);
      // Unlike a pin, a refused unpin is undone, and a returns to its old place between c and b.
      expect(pins.pinnedIds).toEqual(['c', 'a', 'b']);
      expect(failed).toHaveBeenCalled();

      // Every earlier answer was a refusal, so the list still counts as not loaded and is asked
      // for again.
      pins.ensureLoaded().subscribe();
      await answer('pinned', { pinnedBookIds: ['a'] });
      // The server hears of what was pinned without it.
      expect(pins.pinnedIds).toEqual(['c', 'a']);
      // The successful refresh sends the pin for c once more; its confirmation removes c from the
      // unsent ones.
      expect(await answer('pin', { pinnedBookIds: ['c', 'a'] })).toMatchObject({ bookId: 'c' });
      pins.refresh().subscribe();
      await answer('pinned', { pinnedBookIds: [] });
      // With nothing unsent left, an empty list from a refresh is taken as it is.
      expect(pins.pinnedIds).toEqual([]);
    },
  );

  it('reach the server one after another, each with the list that the one before left', async () => {
    const { http, pins, answer } = setUp();
    await answer('pinned', { pinnedBookIds: ['a', 'b', 'c'] });
    pins.reorderPinned(['c', 'x', 'a']).subscribe();
    pins.pin('a').subscribe();
    pins.unpin('b').subscribe();
    pins.pinDownloadedBook(book('a'));
    await settled();
    // The unknown x is ignored and b, which was not named, follows the moved ones: c, a, b. The
    // 503 does not undo that order, and the next change builds on it.
    expect(await answer('pinned/reorder', 503)).toMatchObject({ pinnedBookIds: ['c', 'a', 'b'] });
    expect(pins.pinnedIds).toEqual(['c', 'a']);
    await answer('unpin', { pinnedBookIds: ['c', 'a'] });
    expect(await answer('pin', { pinnedBookIds: ['a', 'c'] })).toMatchObject({ bookId: 'a', username: 'sara' });
    expect(pins.pinnedIds).toEqual(['a', 'c']);
    // Pinning a made no request, since it was pinned already when its turn came; only the
    // downloaded book sent one.
    http.verify();
  });

  it('are not put back by a list that was read before a change', async () => {
    const { http, pins, answer } = setUp();
    // The first read is held open while a pin is made and confirmed, so its empty list arrives out
    // of date and must be ignored.
    const read = http.expectOne(buildApiUrl('/pwa/library/pinned'));
    pins.pin('a').subscribe();
    await settled();
    await answer('pin', { pinnedBookIds: ['a'] });
    read.flush({ pinnedBookIds: [] });
    expect(pins.pinnedIds).toEqual(['a']);
  });

  it('belong to their user', async () => {
    const { http, pins, answer, auth } = setUp();
    await answer('pinned', { pinnedBookIds: ['a'] });
    pins.rememberBook(book('a'));
    pins.pin('late').subscribe();
    await settled();
    auth.logout();
    // The answer to the pin comes after the logout and must not put that user's books into the
    // guest's list.
    http.expectOne(buildApiUrl('/pwa/library/pin')).flush({ pinnedBookIds: ['late', 'a'] });
    await settled();
    expect([pins.pinnedIds, pins.getRememberedBooks()]).toEqual([[], []]);

    // Signed out, the pin ends without a request and is stored for the guest.
    expect(await pins.pinDownloadedBookAsync(book('device'))).toEqual({ ok: true });
    auth.setSession(session('omid') as Parameters<AuthService['setSession']>[0]);
    expect(pins.pinnedIds).toEqual([]);
    await answer('pinned', { pinnedBookIds: ['o'] });
    auth.logout();
    // The guest's pin comes back from storage, untouched by the user who was signed in between.
    expect(pins.pinnedIds).toEqual(['device']);
    http.verify();
  });

  it('made in another window are not undone by what this one stores next', async () => {
    const { pins, answer } = setUp();
    await answer('pinned', { pinnedBookIds: ['a'] });
    const key = 'talvora.pinnedLibrary.v1.sara';
    localStorage.setItem(key, JSON.stringify({ ids: ['new', 'a'], unsent: ['new'], books: [book('new')] }));
    // Browsers send storage events only to other windows, so the test dispatches them itself. The
    // first names another user's key and must change nothing.
    window.dispatchEvent(new StorageEvent('storage', { key: 'talvora.pinnedLibrary.v1.omid' }));
    expect(pins.pinnedIds).toEqual(['a']);
    window.dispatchEvent(new StorageEvent('storage', { key }));
    expect(pins.pinnedIds).toEqual(['new', 'a']);
    // Remembering a book writes the whole snapshot, so stale ids or unsent pins in memory would
    // overwrite those of the other window.
    pins.rememberBook(book('opened'));
    expect(JSON.parse(localStorage.getItem(key)!)).toMatchObject({
      ids: ['new', 'a'],
      unsent: ['new'],
      books: [{ id: 'new' }, { id: 'opened' }],
    });
  });

  it('are kept without the copies of other books when the device is full', async () => {
    const { pins } = setUp({ user: null });
    await firstValueFrom(pins.pin('a'));
    const setItem = Storage.prototype.setItem;
    // A plain function keeps the storage object as `this`, which the real method needs.
    vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, value) {
      if (value.length > 200) throw new DOMException('', 'QuotaExceededError');
      setItem.call(this, key, value);
    });
    // The title of x alone has 250 characters, so the full snapshot exceeds the limit of 200. What
    // is stored in the end has only the pinned a and its copy.
    pins.rememberBooks([book('a'), book('x', 'long '.repeat(50))]);
    vi.restoreAllMocks();
    const { ids, books } = JSON.parse(localStorage.getItem('talvora.pinnedLibrary.v1.anon')!);
    expect([ids, books]).toMatchObject([['a'], [{ id: 'a' }]]);
    expect(books).toHaveLength(1);
  });
});

describe('the order of the library', () => {
  // Only z can be filled in from remembered copies, so the pinned y, found neither there nor in
  // the list, is skipped.
  const known = new Map([['z', book('z')]]);
  it.each<[string, MedicalBook[], string[], boolean, string[]]>([
    ['without pins', [book('b'), book('a')], [' '], true, ['b', 'a']],
    ['pins in their order', [book('a'), book('b'), book('c')], ['c', 'a', 'c'], false, ['c', 'a', 'b']],
    ['pins that the list lacks', [book('a')], ['z', 'a', 'y'], true, ['z', 'a']],
    ['the same left out', [book('a')], ['z', 'a'], false, ['a']],
    [
      'the later of two with one pinned id',
      [book('a', 'old'), book('a', 'new'), book('b'), book('b')],
      ['a'],
      false,
      ['a', 'b', 'b'],
    ],
  ])('%s', (_name, books, pinned, includePinnedNotInList, order) => {
    const sorted = sortPinnedFirst(books, pinned, { includePinnedNotInList, fallbackById: known });
    expect(sorted.map(({ id }) => id)).toEqual(order);
    // Ids cannot tell the two copies of a apart; the title shows that the later one was kept. The
    // unpinned b stays twice.
    if (_name.includes('later')) expect(sorted[0].title).toBe('new');
  });
});
