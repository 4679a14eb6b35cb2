import type { DownloadPhase } from '../../core/platform/talvora-books';
import type { DownloadItemStatus, DownloadQueueItem } from '../records/package-records';
import type { NativeDownloadStatus } from './device/download-backend';
import { withoutError } from './queue-items';

const gibibyte = 1024 ** 3;
const nearlyAll = 16 * 1024 ** 2;

const count = (value?: number) => Math.max(0, value ?? 0);

export interface Progress {
  /** Percent shown so far. */
  stored?: number;
  /** Percent as the device counts it. */
  native?: number;
  bytes?: number;
  total?: number;
  phase?: DownloadPhase;
}

/** The percent to show. While bytes are still to come it never says 100, whatever the device claims. */
export function coalesceProgressPercent({ stored = 0, native = 0, bytes = 0, total = 0, phase }: Progress): number {
  if (phase === 'completed' || phase === 'extracted') return 100;
  const isLoading = phase === 'downloading' || phase === 'paused';
  const highest = isLoading ? 99 : 100;
  const claimsAll = native >= 100 || (total > 0 && stored >= 100);
  if (total > 0) {
    if (isLoading && bytes >= total) return 99;
    const byBytes = Math.min(99, Math.floor((100 * bytes) / total));
    if (claimsAll && byBytes < 99 && phase !== 'extracting') return byBytes;
    return Math.max(Math.min(stored, highest), byBytes, Math.min(native, highest));
  }
  if (claimsAll && phase !== 'extracting') {
    if (stored > 0 && stored < 100) return Math.min(stored, 99);
    return isLoading ? 1 : 0;
  }
  return Math.max(stored, Math.min(native, highest));
}

/** The archive's size: the device's word, else what is known, but never less than what has arrived. */
export function resolveProgressTotalBytes(eventTotal: number | undefined, item: DownloadQueueItem, bytes: number): number {
  if (eventTotal && eventTotal > 0) return eventTotal;
  const known = item.totalBytes && item.totalBytes > 0 ? item.totalBytes : (item.fileSize ?? 0);
  return known > 0 ? Math.max(known, bytes) : 0;
}

export function isNearCompleteDownload(bytes?: number, total?: number, percent?: number): boolean {
  const [received, all] = [count(bytes), count(total)];
  if (count(percent) >= 99 || (all > 0 && received >= all)) return true;
  return all >= gibibyte && received > 0 && received + nearlyAll >= all;
}

/** Some devices name what has arrived as the total while they still load. */
const isTrustedTotal = ({ bytesDownloaded, totalBytes, percent, phase }: NativeDownloadStatus) =>
  phase === 'completed' || !totalBytes || totalBytes !== bytesDownloaded || (percent ?? 100) < 100;

function mergedStatus(item: DownloadQueueItem, phase?: DownloadPhase): DownloadItemStatus {
  if (item.status === 'extracting') return 'extracting';
  if (phase === 'paused') return 'paused';
  if (phase === 'extracting') return 'extracting';
  return item.status === 'paused' ? 'paused' : 'downloading';
}

/** The item brought up to what the device knows of its download. */
export function applyNativeProgress(item: DownloadQueueItem, native: NativeDownloadStatus): DownloadQueueItem {
  const bytes = Math.max(count(item.bytesDownloaded), count(native.bytesDownloaded));
  const known = item.totalBytes ?? item.fileSize;
  const total = isTrustedTotal(native) ? (native.totalBytes ?? known) : known;
  return {
    ...withoutError(item),
    bytesDownloaded: bytes,
    totalBytes: total,
    progress: coalesceProgressPercent({
      stored: item.progress,
      native: native.percent,
      bytes,
      total,
      phase: native.phase,
    }),
    status: mergedStatus(item, native.phase),
  };
}
