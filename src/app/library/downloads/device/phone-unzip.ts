import type { PluginListenerHandle } from '@capacitor/core';
import { TalvoraBooks } from '../../../core/platform/talvora-books';
import type { DownloadQueueItem } from '../../records/package-records';
import { PackageError } from '../package-error';
import { downloadTexts } from '../texts';
import type { NativeDownloadStatus } from './download-backend';

const limitMs = 3 * 60 * 60 * 1000;
const pollMs = 750;

const pause = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/**
 * Unpacks an archive on a phone. The plug-in only starts the work; its end comes as an event, or is seen in the
 * status when the app slept through the event.
 */
export async function unzipOnPhone(
  { bookId, folderName, folderSize }: DownloadQueueItem,
  statusOf: (bookId: string) => Promise<NativeDownloadStatus | null>,
): Promise<void> {
  if (!folderName.trim()) throw new PackageError('unpacking', 'invalid-payload');
  let succeed = () => {};
  let fail: (error: Error) => void = () => {};
  const told = new Promise<void>((resolve, reject) => ([succeed, fail] = [resolve, reject]));
  const limit = setTimeout(() => fail(new Error(downloadTexts.extractionTimedOut)), limitMs);
  const listeners: PluginListenerHandle[] = [];
  let isOver = false;
  try {
    listeners.push(
      await TalvoraBooks.addListener('downloadProgress', ({ downloadId, phase }) => {
        if (downloadId === bookId && phase === 'extracted') succeed();
      }),
    );
    listeners.push(
      await TalvoraBooks.addListener('downloadError', ({ downloadId, message }) => {
        if (downloadId === bookId) fail(new Error(message || downloadTexts.extractionFailed));
      }),
    );
    const seen = async () => {
      await TalvoraBooks.unzipFile({ downloadId: bookId, folderName, folderBytes: folderSize ?? 0 });
      // A status that cannot be read says nothing about the work.
      while (!isOver && (await statusOf(bookId))?.phase !== 'extracted') await pause(pollMs);
    };
    await Promise.race([told, seen()]);
  } finally {
    isOver = true;
    clearTimeout(limit);
    for (const listener of listeners) void listener.remove();
  }
}
