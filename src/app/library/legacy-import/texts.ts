/*
 * Holds the Persian wording for imports and transfers, grouped by the place that shows it. Fixed
 * sentences are plain strings; those with a count or name are small functions, and two larger
 * functions choose a sentence from a book type or an error. The callers decide which parts appear
 * and join them, so most entries carry no line breaks or separators.
 */
import { bookTypeOf } from '../records/book-kinds';

export const importTexts = {
  olderReference: 'نسخه قدیمی‌تر UpToDate — فقط جدیدترین نسخه وارد می‌شود.',
  duplicate: 'این کتاب قبلاً از پوشه دیگری شناسایی شده است.',
  folderFailed: 'خطا در پردازش پوشه کتاب — رد شد و ادامه یافت.',
  noInfo: 'فایل info.json یا فیلدهای id/title در آن یافت نشد.',
  notRegisteredAgain: 'کتاب از قبل آماده بود اما ثبت مجدد ناموفق بود.',
  notRegistered: 'فایل‌ها پیدا شد اما ثبت وضعیت آفلاین ناموفق بود.',
  notPinned: 'سنجاق (Pin) کتاب ناموفق بود.',
} as const;

/**
 * Named in the message only; nothing is checked against these lists here.
 */
const databaseFiles = {
  reference: 'content.db, toc.db, search.db, abstracts.db, fts.db, images.db, thumbs.db',
  other: 'content.db, toc.db, fts.db, images.db, thumbs.db',
};

/**
 * Accepts whatever the book's info holds: null and undefined become '', which the message shows as
 * '?'. Such a book gets the list for other types.
 */
export function describeMissingDbFiles(infoType: unknown): string {
  const type = bookTypeOf({ type: String(infoType ?? '') });
  const files = type === 'uptodate2' || type === 'uptodate' ? databaseFiles.reference : databaseFiles.other;
  return `فایل‌های پایگاه داده ناقص است. برای type=${type || '?'} انتظار می‌رود: ${files}`;
}

/**
 * Looks for known codes anywhere in the lowercased error, so 'Error: INVALID-SOURCE' is recognised
 * as well. An unknown error is appended in its own spelling, and a blank or absent one gets the
 * general sentence. The order matters if a text holds both codes: the first match wins.
 */
export function describeLinkFailure(error: string | null | undefined): string {
  const text = (error ?? '').trim().toLowerCase();
  if (!text) return 'اتصال فایل‌های کتاب به مسیر ذخیره‌سازی ناموفق بود.';
  if (text.includes('invalid-source')) return 'پوشه کتاب معتبر نیست (content.db و toc.db لازم است).';
  if (text.includes('missing-params')) return 'مسیر ذخیره‌سازی یا پوشه کتاب کامل نیست.';
  return `اتصال فایل‌ها ناموفق بود: ${error}`;
}

export const summaryTexts = {
  emptyStorage: 'کتاب دانلودشده‌ای در این پوشه پیدا نشد. دانلودهای جدید در همین مسیر ذخیره می‌شوند.',
  nothingScanned: 'هیچ کتاب معتبری در مسیر انتخاب‌شده پیدا نشد.',
  nothingToAdd: 'کتابی برای اضافه‌کردن پیدا نشد.',
  linked: (count: number) => `${count} کتاب اضافه شد`,
  alreadyReady: (count: number) => `${count} کتاب از قبل آماده بود`,
  unmatched: (count: number) => `${count} پوشه بدون تطابق`,
  failed: (count: number) => `${count} مورد ناموفق`,
  pathSet: 'مسیر ذخیره‌سازی تنظیم شد',
  newDownloadsHere: 'دانلودهای جدید در همین مسیر ذخیره می‌شوند',
} as const;

export const alertTexts = {
  next: 'بعدی',
  done: 'باشه',
  proceed: 'ادامه',
  gotIt: 'متوجه شدم',
  introHeader: 'وارد کردن کتاب‌های ذخیره‌شده',
  scanned: (folders: number) => `${folders} پوشه بررسی شد.`,
  // With 0 failures the second clause is left out, so 2 books and no failure read as one plain
  // sentence.
  toAdd: (books: number, failures: number) => `${books} کتاب اضافه می‌شود${failures ? ` و ${failures} مورد خطا دارد` : ''}.`,
  added: 'کتاب اضافه شد',
  recognised: 'کتاب شناسایی شد',
  book: 'کتاب',
  quoted: (title: string) => `«${title}»`,
  folder: (name: string) => `پوشه: ${name}`,
  type: (type: string) => `نوع: ${type}`,
  // Takes any value, as versions may be numbers or texts; the caller leaves out null and
  // undefined.
  version: (version: unknown) => `نسخه: ${version}`,
  addedAndPinned: 'به کتابخانه اضافه و سنجاق (Pin) شد.',
  knownAndPinned: 'از قبل آماده بود و سنجاق (Pin) شد.',
  place: (number: number, all: number) => `${number} از ${all}`,
  notImported: 'این کتاب وارد کتابخانه نشد.',
  failureHeaders: {
    'pin-failed': 'سنجاق ناموفق',
    'link-failed': 'خواندن ناموفق',
    'register-failed': 'ثبت ناموفق',
    unmatched: 'شناسایی ناموفق',
  },
  summaryHeader: 'پایان واردسازی',
  imported: (books: number) => `${books} کتاب با موفقیت وارد و سنجاق شد.`,
  // Shared by the alert summary and the transfer text.
  olderSkipped: (editions: number) => `${editions} نسخه قدیمی UpToDate نادیده گرفته شد.`,
  // Ends without a full stop because the callers differ: the alert summary adds '.', the transfer
  // text adds ':' and a list.
  withErrors: (failures: number) => `${failures} مورد با خطا مواجه شد`,
} as const;

export const transferTexts = {
  header: 'انتقال کتاب‌های قدیمی',
  // The id is passed in, so the path shown follows the app id of the caller.
  noFolder: (appId: string) => `کتاب دانلودشده‌ای در مسیر ذخیره‌سازی نسخه قبلی (Android/data/${appId}/files) یافت نشد.`,
  noBooks: 'کتاب معتبری برای انتقال پیدا نشد.',
  added: 'کتاب‌های زیر به برنامه اضافه و سنجاق (Pin) شدند:',
  known: 'کتاب‌های زیر از قبل آماده بودند و سنجاق (Pin) شدند:',
  error: 'خطا',
} as const;
