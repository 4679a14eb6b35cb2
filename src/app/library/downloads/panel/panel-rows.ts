/*
 * Turns queue items into what the panel shows: their order, a status text and a line of sizes.
 */
import type { DownloadQueueItem } from '../../records/package-records';
import { formatBytesWithMbDetail } from '../byte-text';
import type { QueueItems } from '../download-queue';
import { panelTexts } from '../texts';

/**
 * Plain comparison by character code would put پ after ث; the Persian collator puts it before.
 */
const byPersianTitle = new Intl.Collator('fa');

export function sortedByTitle(queue: QueueItems): DownloadQueueItem[] {
  return [...queue.values()].sort((one, other) => byPersianTitle.compare(one.title ?? '', other.title ?? ''));
}

export function statusLabel({ status, autoPausedByNetwork }: DownloadQueueItem): string {
  if (status === 'paused' && autoPausedByNetwork) return panelTexts.pausedByNetwork;
  return panelTexts.status[status] ?? status;
}

/** Received and whole size; empty when neither says anything. */
export function bytesLine({ status, bytesDownloaded, totalBytes }: DownloadQueueItem): string {
  // A ready item shows no sizes, even when they are known. 1024 bytes without a total give just
  // 1.0 KB.
  if (status === 'ready' || (!bytesDownloaded && !totalBytes)) return '';
  const received = formatBytesWithMbDetail(bytesDownloaded);
  return totalBytes ? `${received} / ${formatBytesWithMbDetail(totalBytes)}` : received;
}
