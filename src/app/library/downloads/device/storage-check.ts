import { isNativeMobile } from '../../../core/platform/runtime';
import { TalvoraBooks } from '../../../core/platform/talvora-books';
import { formatBytes } from '../byte-text';
import { PackageError } from '../package-error';
import { downloadTexts } from '../texts';

export interface StorageCheckRequest {
  /** Bytes of the archive. */
  zipBytes?: number;
  /** Bytes of the unpacked package. */
  folderBytes?: number;
  phase: 'download' | 'extract';
}

const mebibyte = 1024 ** 2;
const sizeUnknown = 256 * mebibyte;
const headroom = 32 * mebibyte;
/** Listed unpacked sizes above this many times the archive are mistakes. */
const largestPlausibleRatio = 3;
const usualRatio = 2;

/** The archive stays until its package is unpacked, so a download needs room for both. */
export function computeRequiredStorageBytes({ zipBytes, folderBytes, phase }: StorageCheckRequest): number {
  const zip = Math.max(0, zipBytes ?? 0);
  const listed = Math.max(0, folderBytes ?? 0);
  const folder = zip && listed > largestPlausibleRatio * zip ? 0 : listed;
  const unpacked = folder || usualRatio * zip || sizeUnknown;
  return (phase === 'download' ? zip || sizeUnknown : 0) + unpacked + headroom;
}

/** Fails with the text to show when a phone has no room for the package. Other devices say so when it happens. */
export async function ensureStorageForOfflinePackage(request: StorageCheckRequest): Promise<void> {
  if (!isNativeMobile()) return;
  const requiredBytes = computeRequiredStorageBytes(request);
  const { zipBytes = 0, folderBytes = 0, phase } = request;
  const { ok, message, availableBytes } = await TalvoraBooks.checkStorageForOfflinePackage({
    zipBytes,
    folderBytes,
    phase,
    requiredBytes,
  });
  if (ok === true) return;
  const required = formatBytes(requiredBytes);
  const isKnown = typeof availableBytes === 'number' && availableBytes >= 0;
  const text = isKnown ? downloadTexts.spaceNeededOf(required, formatBytes(availableBytes)) : downloadTexts.spaceNeeded(required);
  throw new PackageError('noSpace', message?.trim() || text);
}
