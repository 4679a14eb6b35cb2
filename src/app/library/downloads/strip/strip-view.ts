/*
 * Turns a queue item and the strip's state into what is shown: numbers first, then labels, the
 * hint of a stuck download and the title of a failure notice. The functions are pure, and the
 * progress computed by the first feeds the size label and the stuck check.
 */
import { foldText } from '../../../core/text/fold-text';
import type { DownloadQueueItem, OfflinePackageState } from '../../records/package-records';
import { formatBytesWithMbDetail } from '../byte-text';
import { missingFolderMessage, stripTexts as texts } from '../texts';

export interface StripProgress {
  percent: number;
  received: number;
  total: number;
}

/** `listed` is the archive's size as far as it is known without the item. */
export function progressOf(item: DownloadQueueItem | null, state: OfflinePackageState, listed: number): StripProgress {
  const percent = item?.progress ?? (state === 'ready' ? 100 : 0);
  // A zero counts as unknown here and gives way to the next source.
  const total = item?.totalBytes || item?.fileSize || listed;
  // Stands in when the item has no byte count: 46 percent of 1000 gives 460. A count of 0 is kept
  // as it is.
  const estimated = Math.round((percent / 100) * total);
  return { percent, total, received: item?.status === 'extracting' ? total : (item?.bytesDownloaded ?? estimated) };
}

export function progressLabelOf(state: OfflinePackageState): string {
  if (state === 'extracting') return texts.unzipping;
  return state === 'paused' ? texts.paused : texts.downloading;
}

export function sizeLabelOf({ received, total }: StripProgress, state: OfflinePackageState): string {
  if (state === 'extracting') return total > 0 ? formatBytesWithMbDetail(total) : '';
  if (!total) return formatBytesWithMbDetail(received);
  // Catalogues often list archives too small.
  return `${formatBytesWithMbDetail(received)} / ${formatBytesWithMbDetail(Math.max(received, total))}`;
}

/** All is there and unpacking has not begun: the user may clean up, should it stay so. */
export function looksStuck(item: DownloadQueueItem | null, { percent, received, total }: StripProgress): boolean {
  if (item?.status !== 'downloading' && item?.status !== 'paused') return false;
  // With an unknown total only the percentage can tell, else 0 of 0 would look complete.
  return percent >= 99 || (total > 0 && received >= total);
}

/**
 * Folded once, in the same way as the failures they are searched in.
 */
const shortages = [texts.notice.noSpace, 'no space left', 'not enough space', 'enospc'].map(foldText);

export const tellsOfMissingFolder = (failure: string) => foldText(failure).includes(foldText(missingFolderMessage));

/**
 * A missing folder is looked for first, so it wins over a shortage named in the same message.
 */
export function noticeTitleOf(failure: string): string {
  const text = foldText(failure);
  if (tellsOfMissingFolder(failure)) return texts.notice.noFolder;
  return shortages.some((shortage) => text.includes(shortage)) ? texts.notice.noSpace : texts.notice.failed;
}
