import { builtInDownloadServer } from '../../../environments/environment';
import { uptodateBookId } from '../settings/fixed-ids';

let downloadServer = builtInDownloadServer;

/** Blank or missing restores the built-in server. */
export function setDownloadServer(base?: string | null): void {
  downloadServer = (base ?? '').trim().replace(/\/+$/, '') || builtInDownloadServer;
}

export function getDownloadServer(): string {
  return downloadServer;
}

/** The trimmed name of an mp4 file, or the empty text for anything that could lead out of the video folder. */
export function sanitizeVideoFileName(name: unknown): string {
  const trimmed = typeof name === 'string' ? name.trim() : '';
  return /^[a-z0-9._-]+\.mp4$/i.test(trimmed) ? trimmed : '';
}

const videoFolder = (bookId?: string | null) => `${downloadServer}/videos/${(bookId ?? '').trim() || uptodateBookId}/`;

export function buildVideoUrl(bookId: string | null | undefined, file: unknown): string | null {
  const name = sanitizeVideoFileName(file);
  return name ? videoFolder(bookId) + name : null;
}

/** Diagnostic lines for a video that does not play. */
export function describeVideoUrl(bookId: string | null | undefined, file: unknown, extra?: string): string {
  const lines = [
    `CDN base: ${videoFolder(bookId)}`,
    `Video URL: ${buildVideoUrl(bookId, file) ?? `(invalid file name: ${file})`}`,
    `downloadServer: ${downloadServer}`,
    `bookId: ${(bookId ?? '').trim() || uptodateBookId}`,
    `videoFile: ${file}`,
  ];
  if (extra?.trim()) lines.push(extra.trim());
  return lines.join('\n');
}
