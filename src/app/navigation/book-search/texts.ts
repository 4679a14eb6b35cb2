/*
 * Holds the words of the search page and of the search card, as functions where a number, a title
 * or a query goes in.
 */
import { listTexts } from '../texts';

/**
 * The search page recognises a missing sign-in by comparing its error with signIn, so that text
 * must differ from the other errors.
 */
export const bookSearchTexts = {
  back: 'Back',
  title: 'نتایج جستجو',
  inBook: 'جستجو در کتاب',
  field: 'Search in book',
  placeholder: 'Search in this book…',
  results: 'نتایج جستجو در کتاب',
  one: '۱ نتیجه یافت شد',
  // Called for two or more hits; the page handles none and one itself.
  many: (count: number) => `${count} نتیجه یافت شد`,
  sorted: 'مرتب‌شده بر اساس مرتبط‌ترین',
  searching: 'در حال جستجو در کتاب…',
  wait: 'چند لحظه صبر کنید',
  open: (title: string) => `باز کردن: ${title}`,
  none: 'نتیجه‌ای پیدا نشد',
  noneFor: (query: string) => `عبارت «${query}» در این کتاب یافت نشد. عبارت دیگری در باکس بالا امتحان کنید.`,
  noBook: 'Book not found.',
  toBooks: listTexts.toBooks,
  retry: listTexts.retry,
  empty: 'عبارت جستجو را وارد کنید.',
  signIn: 'برای جستجو در کتاب ابتدا وارد شوید.',
  goToSignIn: 'ورود به حساب',
  rowTooBig: 'حجم یکی از صفحات کتاب برای جستجو زیاد است. لطفاً APK جدید را نصب کنید یا عبارت دقیق‌تری وارد کنید.',
  failed: 'خطا در جستجو. دوباره تلاش کنید.',
  offlineFailed: 'خطا در جستجوی آفلاین',
} as const;

export const searchCardTexts = {
  noBook: 'Search…',
  inBook: (title: string) => `Search in ${title}…`,
  downloading: 'Search unlocks after download completes…',
  needsPackage: 'To search offline, please download the reference first',
} as const;
