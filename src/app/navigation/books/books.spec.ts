import type { DownloadQueueItem } from '../../library/records/package-records';
import { hasDownloadedOfflineContent } from './downloaded-content';
import { movePinned } from './move-pinned';

it.each([
  [0, 2, 'bca'],
  [2, 0, 'cab'],
  [1, 1, undefined],
  [0, 3, undefined],
  [-1, 0, undefined],
  [NaN, 0, undefined],
  [undefined, 0, undefined],
])('moves a pinned book from %s to %s', (from, to, expected) => {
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
  const packages = {
    isBookReady: () => false,
    getOfflineState: () => 'none' as const,
    getQueueItem: () => null as DownloadQueueItem | null,
    ...(known as object),
  };
  expect(hasDownloadedOfflineContent({ id: 'b1' }, packages)).toBe(expected);
});
