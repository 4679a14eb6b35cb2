/*
 * Checks three helpers of the library list: the order after a drag, whether part of a package is
 * on the device, and the fetching of pinned books known only by id. The first two are plain
 * functions run over tables of cases; the third is a service built by TestBed with fake
 * neighbours.
 */
import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { BookService } from '../../library/books/book.service';
import { PinnedBooksService } from '../../library/pins/pinned-books.service';
import type { DownloadQueueItem } from '../../library/records/package-records';
import { hasDownloadedOfflineContent } from './downloaded-content';
import { movePinned } from './move-pinned';
import { PinsFromElsewhere } from './pins-from-elsewhere';

// From 0 to 2, taking out a leaves bc, and putting it in at place 2 gives bca. Place 3 is refused
// because the places of three items end at 2.
it.each([
  [0, 2, 'bca'],
  [2, 0, 'cab'],
  [1, 1, undefined],
  [0, 3, undefined],
  [-1, 0, undefined],
  [NaN, 0, undefined],
  [undefined, 0, undefined],
])('moves a pinned book from %s to %s', (from, to, expected) => {
  // movePinned answers null for a refused move, which the optional call turns into undefined.
  expect(movePinned([...'abc'], from, to)?.join('')).toBe(expected);
});

it.each([
  ['nothing', {}, false],
  ['a ready package', { isBookReady: () => true }, true],
  ['a package under another folder', { getOfflineState: () => 'ready' }, true],
  ['a running download', { getQueueItem: () => ({ status: 'downloading' }) }, true],
  ['a failed download that left bytes', { getQueueItem: () => ({ status: 'error', bytesDownloaded: 12 }) }, true],
  ['a download that waits', { getQueueItem: () => ({ status: 'queued', bytesDownloaded: 0 }) }, false],
])('asks before unpinning a book with %s on the device', (_, known, expected) => {
  // Knows of nothing by default; each case replaces only the methods it names.
  const packages = {
    isBookReady: () => false,
    getOfflineState: () => 'none' as const,
    getQueueItem: () => null as DownloadQueueItem | null,
    ...(known as object),
  };
  expect(hasDownloadedOfflineContent({ id: 'b1' }, packages)).toBe(expected);
});

it('asks again for a pinned book that the server could not tell of, and not for one that is unknown there', async () => {
  const loadBookById = vi
    .fn()
    .mockReturnValueOnce(throwError(() => new Error('busy')))
    .mockReturnValue(of(null));
  // Without a remembered record fetch has a reason to ask for the id.
  const pins = { getRememberedBook: () => undefined, isPinned: () => true, rememberBook: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: BookService, useValue: { loadBookById } },
      { provide: PinnedBooksService, useValue: pins },
      { provide: ConnectivityService, useValue: { isApiAvailable: true } },
    ],
  });
  const elsewhere = TestBed.inject(PinsFromElsewhere);
  // The first call fails and frees the id, the second gets null and keeps it marked, the third
  // passes over it: two requests in three rounds.
  for (let occasion = 0; occasion < 3; occasion++) await elsewhere.fetch(['x']);
  expect(loadBookById).toHaveBeenCalledTimes(2);
});
