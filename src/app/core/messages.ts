import { foldText } from './texts';
import type { ServerReply } from './transport/server-reply';

/** Words and values that many pages share, and the tests that recognise them in foreign replies and errors. */

export const localDataReadErrorMessage = 'خطا در خواندن اطلاعات محلی';
export const noInternetMessage = 'اتصال اینترنت برقرار نیست. پس از برقرار شدن اتصال، دوباره تلاش کنید.';
export const bookUpdatingMessage = 'مرجع مورد نظر در حال به‌روزرسانی است';
export const highlightRequiresOnlineMessage = 'برای هایلایت کردن باید به اینترنت وصل باشید.';
export const localBrandsRequireOnlineMessage = 'برندهای ایرانی نیاز به اینترنت دارد';
export const quenzariRequiresOnlineMessage =
  'نمایش برندهای ایرانی و راهنمای Quenzari به نسخهٔ فعال آنلاین Quenzari روی سرور وصل می‌شود. گوشی را به اینترنت متصل کنید و دوباره تلاش کنید.';
export const corruptDownloadMessage =
  'فایل دانلودشده ناقص یا خراب است. دکمه «پاک‌سازی فایل‌های ناقص» را بزنید و دوباره Download کنید.';
export const unfinalizedDownloadMessage =
  'دانلود به پایان رسیده ولی فایل نهایی نشده است. دکمه «پاک‌سازی فایل‌های ناقص» را بزنید و دوباره Download کنید.';

/** `highlightedText` and colour of the record that holds an article's notes among its highlights. */
export const articleNotesMarker = '__article_notes__';
export const articleNotesColour = 'notes';

export interface ReferenceSearchGroup {
  id: string;
  label: string;
  /** The group's code in server and package searches. */
  uptodateGroup: string;
}

/** Search groups of the clinical reference, in the order in which they are shown. */
export const referenceSearchGroups: readonly ReferenceSearchGroup[] = [
  { id: 'all', label: 'All', uptodateGroup: 'X' },
  { id: 'adult', label: 'Adult', uptodateGroup: 'A' },
  { id: 'pediatric', label: 'Pediatric', uptodateGroup: 'P' },
  { id: 'patient', label: 'Patient', uptodateGroup: 'I' },
  { id: 'graphic', label: 'Graphic', uptodateGroup: 'G' },
];

export function uptodateGroupFor(id?: string | null): string {
  return referenceSearchGroups.find((group) => group.id === id)?.uptodateGroup ?? 'X';
}

const updateWord = foldText('به‌روزرسانی');
// The first also covers `bookUpdatingMessage`.
const updatingPhrases = ['در حال به‌روزرسانی', "isn't ready yet", 'isnt ready yet', 'missing database file'].map(foldText);
const damagedPackagePhrases = [
  'dataerror',
  'dataformatexception',
  'invalid code lengths',
  'invalid block type',
  'bad signature',
  'loc header',
  'ناقص یا خراب',
  'incorrect header check',
  'invalid distance',
  'نهایی نشده',
].map(foldText);

const containsAny = (text: unknown, phrases: string[]) =>
  typeof text === 'string' && phrases.some((phrase) => foldText(text).includes(phrase));

const trimmed = (text: unknown) => (typeof text === 'string' ? text.trim() : '');

/** Whether the server refuses because it is rebuilding the book or reference just now. */
export function isBookUpdatingReply(reply: unknown): boolean {
  const { ready, code, persionError, customError, message, error } = (reply ?? {}) as ServerReply;
  if (ready === false || code === 'BOOK_UPDATING') return true;
  return [persionError, customError, message, error].some((text) => containsAny(text, updatingPhrases));
}

/** What to tell the reader about a book that is being rebuilt, or null when the reply is about something else. */
export function bookUpdatingMessageFor(reply: unknown): string | null {
  if (!isBookUpdatingReply(reply)) return null;
  const { persionError, customError, error } = reply as ServerReply;
  const persianError = containsAny(error, [updateWord]) ? trimmed(error) : '';
  return trimmed(persionError) || trimmed(customError) || persianError || bookUpdatingMessage;
}

/** Tells a damaged package from other failures of the unpackers, whose errors come as text only. */
export function isCorruptPackageError(error: unknown): boolean {
  return containsAny(String((error as Error | null)?.message ?? error ?? ''), damagedPackagePhrases);
}
