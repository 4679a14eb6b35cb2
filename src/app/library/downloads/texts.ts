/*
 * Holds the wording of downloads for the strip, the download panel and the failures that the app
 * itself reports. Some texts are more than display: strip-view searches failure messages for the
 * shortage title and the missing-folder sentence, and several messages quote the label of a
 * button. Rewording one of these means looking at its partners too.
 */
import type { PackageErrorKind } from '../records/package-records';

/**
 * Quotes the clean-up button by its label, so it must stay in step with stripTexts.cleanUp.
 */
export const corruptDownloadMessage =
  'فایل دانلودشده ناقص یا خراب است. دکمه «پاک‌سازی فایل‌های ناقص» را بزنید و دوباره Download کنید.';
/**
 * Differs from the corrupt case in its cause, all bytes loaded but no final file, while the remedy
 * it names is the same.
 */
export const unfinalizedDownloadMessage =
  'دانلود به پایان رسیده ولی فایل نهایی نشده است. دکمه «پاک‌سازی فایل‌های ناقص» را بزنید و دوباره Download کنید.';

/** The disk with the books may be unplugged. The device adds which folder it is and what can be done. */
export const missingFolderMessage = 'پوشهٔ ذخیره‌سازی کتاب‌ها در دسترس نیست';

/** What the app itself has to say of a failed download; other failures come in the words of the device. */
export const packageErrorTexts: Record<PackageErrorKind, string> = {
  noAddress: 'This book does not have a download URL.',
  unsupported: 'Offline downloads are only available in the desktop app.',
  noBridge: 'The desktop download bridge is not available.',
  noSpace: 'فضای ذخیره‌سازی کافی نیست.',
  unsafeFolder: 'نام پوشهٔ این بسته معتبر نیست. دانلود این کتاب ممکن نیست.',
  unpacking: 'استخراج فایل zip انجام نشد. فضای کافی و مسیر ذخیره‌سازی را بررسی کنید و دوباره Download بزنید.',
  leftoverBeforeUpdate: 'برای به‌روزرسانی، اول دکمه «پاک‌سازی فایل‌های ناقص» را بزنید و بعد دوباره Download کنید.',
  leftover: 'فایل ناقص روی دستگاه مانده است. دکمه «پاک‌سازی فایل‌های ناقص» را بزنید و دوباره Download کنید.',
  corrupt: corruptDownloadMessage,
  unfinalized: unfinalizedDownloadMessage,
  vanished: 'Offline package is incomplete. Please download again.',
};

/** Within a Persian line a size would turn round: "MB 300". */
const inOrder = (size: string) => `\u2066${size}\u2069`;

/**
 * Both space messages open with the words of stripTexts.notice.noSpace, which is how noticeTitleOf
 * recognises them as a shortage.
 */
export const downloadTexts = {
  notResumed: 'Could not resume download.',
  extractionFailed: 'Extraction failed',
  extractionTimedOut: 'Extraction timed out.',
  // Takes a size that is already formatted, such as "300 MB", and isolates it from the direction
  // of the Persian sentence.
  spaceNeeded: (required: string) =>
    `فضای ذخیره‌سازی کافی نیست. برای دانلود و استخراج این منبع حداقل ${inOrder(required)} فضای خالی لازم است.`,
  // The fuller form, for when the free space is known too; each size is isolated by itself.
  spaceNeededOf: (required: string, available: string) =>
    `فضای ذخیره‌سازی کافی نیست. برای دانلود و استخراج این منبع حداقل ${inOrder(required)} فضای خالی لازم است (موجود: ${inOrder(available)}).`,
} as const;

/**
 * notice.noSpace serves twice, as the title shown and as a phrase searched for in failures. The
 * entries under failures are worded by the action that went wrong.
 */
export const stripTexts = {
  offline: 'Offline ·',
  download: 'Download',
  downloading: 'Downloading…',
  paused: 'Paused',
  unzipping: 'Unzipping…',
  pause: 'Pause download',
  resume: 'Resume download',
  stop: 'توقف دانلود',
  ready: 'Offline package ready',
  remove: 'حذف بسته آفلاین',
  // Expects the edition in words: 202606 reaches the reader as "June 2026".
  update: (version: string) => `Update is available: ${version}`,
  stuck: 'دانلود به نظر کامل است ولی استخراج شروع نشده. اگر گیر کرده، فایل ناقص را پاک کنید و دوباره Download بزنید.',
  cleanUp: 'پاک‌سازی فایل‌های ناقص',
  failures: {
    noAddress: 'Download URL is not available for this book.',
    download: 'Download failed.',
    pause: 'Could not update download state.',
    stop: 'توقف دانلود انجام نشد.',
    cleanUp: 'پاک‌سازی فایل‌های ناقص انجام نشد.',
    remove: 'Could not remove offline package.',
  },
  stopQuestion: { header: 'دانلود متوقف شود؟', stay: 'ادامه', act: 'توقف' },
  removeQuestion: {
    header: 'بسته آفلاین حذف شود؟',
    message: 'فایل‌های دانلودشده از دستگاه شما حذف می‌شوند. می‌توانید بعداً دوباره دانلود کنید.',
    stay: 'انصراف',
    act: 'حذف',
  },
  notice: {
    noSpace: 'فضای ذخیره‌سازی کافی نیست',
    noFolder: 'محل ذخیره‌سازی در دسترس نیست',
    failed: 'استخراج ناموفق',
    ok: 'باشه',
  },
} as const;

/**
 * The status table is open to any string key, so the compiler does not notice a state that has no
 * entry. A pause by the network has a text of its own beside the plain one.
 */
export const panelTexts = {
  title: 'مدیریت دانلود',
  online: 'آنلاین',
  offline: 'آفلاین',
  empty: 'دانلود فعالی وجود ندارد.',
  howTo: 'برای دانلود آفلاین، در صفحه کتاب حالت Offline را انتخاب کنید.',
  pause: 'توقف موقت',
  resume: 'ادامه دانلود',
  stop: 'توقف دانلود',
  remove: 'حذف بسته آفلاین',
  pausedByNetwork: 'متوقف (قطع اینترنت)',
  status: {
    downloading: 'در حال دانلود',
    paused: 'متوقف',
    extracting: 'در حال استخراج',
    ready: 'آماده آفلاین',
    error: 'خطا',
    queued: 'در صف',
  } as Record<string, string>,
} as const;
