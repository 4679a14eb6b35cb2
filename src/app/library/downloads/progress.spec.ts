/*
 * Checks the download helpers that work out percentages, sizes, storage needs and damaged
 * packages, mostly as tables of input and expected result. Sizes are built from the two binary
 * constants, and queue items from one small factory. The archive size test depends on the order of
 * its calls, because remembered sizes change what later calls return.
 */
import type { DownloadQueueItem } from '../records/package-records';
import { displayZipBytes, rememberKnownZipBytes } from './archive-sizes';
import { formatBytes, formatBytesWithMbDetail } from './byte-text';
import { computeRequiredStorageBytes } from './device/storage-check';
import { applyNativeProgress, coalesceProgressPercent, isNearCompleteDownload, type Progress } from './progress';
import { isCorruptPackageError } from './package-error';

const mib = 1024 ** 2;
const gib = 1024 ** 3;
/**
 * The cast lets a test name just the fields it needs; the others are undefined at run time,
 * whatever the type says.
 */
const item = (more: Partial<DownloadQueueItem>) =>
  ({ bookId: 'a', status: 'downloading', progress: 0, ...more }) as DownloadQueueItem;

// In the first row the device claims 100, but 500 of 1000 bytes gives floor(50), and that wins. In
// the third, the stored 40 beats 10 by bytes and 12 by device, so the bar does not fall back.
it.each<[Progress, number]>([
  [{ phase: 'downloading', bytes: 500, total: 1000, native: 100 }, 50],
  [{ phase: 'downloading', bytes: 1000, total: 1000 }, 99],
  [{ phase: 'downloading', bytes: 100, total: 1000, stored: 40, native: 12 }, 40],
  [{ phase: 'paused', bytes: 300, total: 1000, stored: 100 }, 30],
  [{ phase: 'completed', bytes: 1000, total: 1000 }, 100],
  [{ phase: 'downloading', native: 100 }, 1],
  [{ phase: 'downloading', native: 100, stored: 60 }, 60],
  [{ phase: 'downloading', native: 42 }, 42],
  [{ phase: 'extracting', native: 100 }, 100],
])('%j shows %i percent', (progress, percent) => {
  expect(coalesceProgressPercent(progress)).toBe(percent);
});

it('takes a download for nearly complete by percent, or by bytes when it is large', () => {
  // The columns are bytes, total, percent and the answer. Both large rows lack about 10 MiB,
  // within the 16 MiB margin, but a total of one byte under 1 GiB gets no margin.
  const cases: [number, number, number, boolean][] = [
    [0, 0, 99, true],
    [1000, 1000, 0, true],
    [2 * gib - 10 * mib, 2 * gib, 98, true],
    [gib - 10 * mib, gib - 1, 98, false],
    [0, 0, 0, false],
  ];
  for (const [bytes, total, percent, near] of cases) expect(isNearCompleteDownload(bytes, total, percent)).toBe(near);
});

it('does not believe a device that names what has arrived as the total', () => {
  // Total equals bytes at 100 percent while still loading, so the item's own 1000 stays and 400 of
  // 1000 makes 40.
  const native = { active: true, phase: 'downloading', bytesDownloaded: 400, totalBytes: 400, percent: 100 } as const;
  expect(applyNativeProgress(item({ totalBytes: 1000 }), native)).toMatchObject({ totalBytes: 1000, progress: 40 });
});

it('writes sizes as people read them', () => {
  // One byte under 1 GiB still reads as 1024.0 MB, and terabytes are the largest unit here, hence
  // 2048.0 TB.
  const sizes = [undefined, 0, -5, 512, 1023, 1024, 1536, 100 * mib, gib - 1, gib, 1.5 * gib, 2 * 1024 ** 5];
  expect(sizes.map(formatBytes)).toEqual([
    '—',
    '—',
    '—',
    '512 B',
    '1023 B',
    '1.0 KB',
    '1.5 KB',
    '100.0 MB',
    '1024.0 MB',
    '1.0 GB',
    '1.5 GB',
    '2048.0 TB',
  ]);
  expect([gib - 1, gib, 1.5 * gib].map(formatBytesWithMbDetail)).toEqual(['1024.0 MB', '1.0 GB (1024 MB)', '1.5 GB (1536 MB)']);
});

it('asks for room for the archive and what comes out of it', () => {
  // Takes and returns MiB. Unknown sizes, given as 0, still ask for room.
  const needs = (zip: number, folder: number, phase: 'download' | 'extract') =>
    computeRequiredStorageBytes({ zipBytes: zip * mib, folderBytes: folder * mib, phase }) / mib;
  expect([needs(100, 250, 'download'), needs(100, 400, 'download'), needs(0, 0, 'download'), needs(0, 0, 'extract')]).toEqual([
    382, 332, 544, 288,
  ]);
});

it('shows the archive size that a download has seen before the one that the catalogue lists', () => {
  localStorage.clear();
  const book = { id: 'a', version: 202401, fileSize: 90 * mib };
  const shown = (totalBytes: number) => displayZipBytes(book, item({ fileSize: 100 * mib, totalBytes: totalBytes * mib })) / mib;
  // A seen total of 110 is shown, while 120 gives way to the book's 90, not to the item's 100.
  expect([shown(110), shown(120)]).toEqual([110, 90]);
  rememberKnownZipBytes('a', 70 * mib, 202401);
  rememberKnownZipBytes('a', 80 * mib, 202402);
  // The size remembered for the book's own version now beats the seen 110; without a version or an
  // item, the 80 remembered last is shown.
  expect(shown(110)).toBe(70);
  expect(displayZipBytes({ id: 'a' }, null) / mib).toBe(80);
});

it.each([
  [new Error('Incorrect header check'), true],
  ['java.util.zip.DataFormatException: invalid distance too far back', true],
  ['فایل دانلودشده ناقص یا خراب است', true],
  [new Error(''), false],
  [undefined, false],
  ['No space left on device', false],
])('tells a damaged package from other failures: %s', (error, damaged) => {
  expect(isCorruptPackageError(error)).toBe(damaged);
});
