import type { DownloadErrorEvent, DownloadProgressEvent } from '../../src/app/core/platform/talvora-books.ts';

/** What travels between the window and the shell. */
export type Call = { call: number; name: string; values: unknown[] };
export type Answer = { call: number; value?: unknown; error?: string };
export type ShellEvent = { progress: DownloadProgressEvent } | { error: DownloadErrorEvent };

/** In bytes. */
export const largestCall = 256 * 1024 ** 2;
