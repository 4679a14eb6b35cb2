/*
 * Runs the cache service and the store below it against the real `localStorage`, with the clock
 * faked so that age can be set to the millisecond. The first tests cover how long entries live;
 * the later ones make the store full, by a mocked `setItem` or by really filling it, and check in
 * which order `writeText` gives things up: spare book copies, then shared replies, then a person's
 * own lists.
 */
import { environment } from '../../../environments/environment';
import { cacheNames, offlinePackagesKey, pinnedLibraryPrefix } from '../settings/storage-keys';
import { CacheService } from './cache.service';
import { readText, writeIfRoom, writeText } from './local-store';

describe('the store on the device', () => {
  const day = environment.cacheTtlMs;

  beforeEach(() => {
    localStorage.clear();
    vi.useFakeTimers();
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  // An entry lives through its limit and dies one millisecond later, since `isExpired` compares
  // with `>`. Reading an expired or unparsable entry also removes it, hence the empty store each
  // time.
  it('keeps a reply for a day', () => {
    const cache = new CacheService();
    cache.set('library:books:', { list: [1] });
    vi.advanceTimersByTime(day);
    expect(cache.get('library:books:')).toEqual({ list: [1] });
    vi.advanceTimersByTime(1);
    expect(cache.get('library:books:')).toBeNull();
    expect(localStorage.length).toBe(0);
    localStorage.setItem(`${cache.prefix}x`, 'no json');
    expect([cache.get('x'), localStorage.length]).toEqual([null, 0]);
  });

  it("keeps a person's own lists for as long as they are offline", () => {
    new CacheService().set(cacheNames.bookmarks, { b: [1] });
    // Personal replies skip the age test, both in `get` and in the sweep that the second
    // constructor runs.
    vi.advanceTimersByTime(30 * day);
    expect(new CacheService().get(cacheNames.bookmarks)).toEqual({ b: [1] });
  });

  it('drops at start what has expired, and nothing else', () => {
    const cache = new CacheService();
    cache.set('old', 1);
    vi.advanceTimersByTime(day + 1);
    cache.set('new', 2);
    // Its text looks like a long expired entry, but the sweep looks only at keys with the cache
    // prefix.
    writeText('talvora:session', '{"savedAt":1}');
    new CacheService();
    expect(Object.keys(localStorage).sort()).toEqual([`${cache.prefix}new`, 'talvora:session']);
  });

  it('gives up cached replies, and only those, for what must be kept', () => {
    const cache = new CacheService();
    cache.set('library:books:', 'x');
    writeText('pins', '[1]');
    const setItem = Storage.prototype.setItem;
    // The store stays "full" until the cached reply is gone, so the first write fails and the
    // retry after the removal reaches the real `setItem`.
    vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, value) {
      if (readText(`${cache.prefix}library:books:`)) throw new DOMException('', 'QuotaExceededError');
      setItem.call(this, key, value);
    });
    writeText('talvora:session', '{}');
    expect(Object.keys(localStorage).sort()).toEqual(['pins', 'talvora:session']);
  });

  it('that the books of all who signed in have filled lets the next one sign in, and keeps what is anybody’s own', () => {
    const library = (books: number, own: object) => {
      const seen = Array.from({ length: books }, (_, id) => ({ id: `${id}`, title: 'Seen', descriptions: 'long '.repeat(200) }));
      return JSON.stringify({ ...own, books: [{ id: 'pin', title: 'Pinned' }, { id: 'got', title: 'Downloaded' }, ...seen] });
    };
    const own = { ids: ['pin'], unsent: ['pin'] };
    const cache = new CacheService();
    cache.set(cacheNames.bookmarks, { b: [1] });
    // The downloaded book is not among the pinned ids, so this record alone keeps its copy; the
    // null must be tolerated.
    writeText(offlinePackagesKey, '[null,{"bookId":"got"}]');
    for (const person of ['anon', 'sara', 'omid']) writeText(pinnedLibraryPrefix + person, library(1000, own));
    // Halving the size from 4,194,304 characters down to 1 leaves no room even for the smallest
    // entry. Each success raises `length`, which gives the next filler a new key.
    for (let size = 2 ** 22; size >= 1; size /= 2) while (writeIfRoom(`fill:${localStorage.length}`, 'x'.repeat(size)));

    expect(cache.trySet('library:books:', 'page '.repeat(1000))).toBe(true);
    writeText('talvora:session', 'token '.repeat(1000));
    expect(cache.get(cacheNames.bookmarks)).toEqual({ b: [1] });
    for (const person of ['anon', 'sara', 'omid']) {
      expect(JSON.parse(readText(pinnedLibraryPrefix + person)!)).toMatchObject({
        ...own,
        books: [{ id: 'pin' }, { id: 'got' }],
      });
    }
  });

  it("gives up a person's own lists last, and never for a reply that everybody gets", () => {
    const cache = new CacheService();
    cache.set(cacheNames.bookmarks, { b: [1] });
    const setItem = Storage.prototype.setItem;
    vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, value) {
      if (localStorage.length) throw new DOMException('', 'QuotaExceededError');
      setItem.call(this, key, value);
    });
    // A shared reply may not push out personal lists, so the write fails; the session below may,
    // and does.
    expect(cache.trySet('library:books:', 'x')).toBe(false);
    expect(cache.get(cacheNames.bookmarks)).toEqual({ b: [1] });
    writeText('talvora:session', '{}');
    expect(Object.keys(localStorage)).toEqual(['talvora:session']);
  });
});
