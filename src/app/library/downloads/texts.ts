import { corruptDownloadMessage, unfinalizedDownloadMessage } from '../../core/messages';
import type { PackageErrorKind } from '../records/package-records';

/** What the app itself has to say of a failed download; other failures come in the words of the device. */
export const packageErrorTexts: Record<PackageErrorKind, string> = {
  noAddress: 'This book does not have a download URL.',
  unsupported: 'Offline downloads are only available in the desktop app.',
  noBridge: 'The desktop download bridge is not available.',
  noSpace: 'فضای ذخیره‌سازی کافی نیست.',
  unsafeFolder: 'نام پوشهٔ این بسته معتبر نیست. دانلود این کتاب ممکن نیست.',
  unpacking: 'استخراج فایل zip انجام نشد. فضای کافی و مسیر ذخیره‌سازی را بررسی کنید و دوباره Download بزنید.',
  leftoverBeforeUpdate:
    'برای به‌روزرسانی، اول دکمه «پاک‌سازی فایل‌های ناقص» را بزنید و بعد دوباره Download کنید.',
  leftover: 'فایل ناقص روی دستگاه مانده است. دکمه «پاک‌سازی فایل‌های ناقص» را بزنید و دوباره Download کنید.',
  corrupt: corruptDownloadMessage,
  unfinalized: unfinalizedDownloadMessage,
  vanished: 'Offline package is incomplete. Please download again.',
};

export const downloadTexts = {
  notResumed: 'Could not resume download.',
  extractionFailed: 'Extraction failed',
  extractionTimedOut: 'Extraction timed out.',
  spaceNeeded: (required: string) =>
    `فضای ذخیره‌سازی کافی نیست. برای دانلود و استخراج این منبع حداقل ${required} فضای خالی لازم است.`,
  spaceNeededOf: (required: string, available: string) =>
    `فضای ذخیره‌سازی کافی نیست. برای دانلود و استخراج این منبع حداقل ${required} فضای خالی لازم است (موجود: ${available}).`,
} as const;
