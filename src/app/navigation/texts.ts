/*
 * Holds the words shown by the pages and panels of this folder, in Persian or English as each
 * place needs. Fixed words are plain strings, and a text that depends on a name or a count is a
 * function that builds the sentence. The groups are constants, so a page can combine several of
 * them, as the journals page does by spreading two and borrowing a single text from a third.
 */
import { commonTexts } from '../core/texts';

/** Screen texts of this folder, Persian with proper half-spaces. One group for each page. */
export const tourTexts = {
  skip: 'رد شدن',
  previous: 'قبلی',
  next: 'بعدی',
  done: 'متوجه شدم',
} as const;

export const homeTexts = {
  title: 'Home',
  footer: 'فوتر',
  support: 'ارتباط با پشتیبانی',
  refer: 'دعوت و کسب درآمد',
  help: 'راهنما',
  // The name of the part is set into a Persian sentence as it is given.
  notInThisVersion: (part: string) => `بخش ${part} در این نسخه فعال نیست.`,
  // Persian keeps the noun in the singular after a number, so this needs no plural form as the
  // English counts do.
  unread: (label: string, count: number) => `${label} — ${count} پیام خوانده‌نشده`,
  tour: {
    reference: 'از اینجا وارد مرجع اصلی UpToDate شوید و مقالات بالینی را جستجو کنید.',
    others: 'بخش‌های دیگر',
    othersContent: 'کتاب‌ها، ماشین‌حساب‌ها، داروها و سایر ابزارها در این قسمت قرار دارند.',
    account: 'حساب کاربری',
    accountContent: 'تغییر تم، ورود و تنظیمات حساب کاربری از این قسمت انجام می‌شود.',
    support: 'پشتیبانی',
    supportContent: 'برای ارتباط با پشتیبانی یا دعوت از دوستان از این دکمه‌ها استفاده کنید.',
  },
} as const;

/**
 * The journals page spreads this group before journalsTexts: a key added to both would show the
 * journals' text there.
 */
export const listTexts = {
  back: 'Back',
  retry: commonTexts.retry,
  toBooks: 'رفتن به کتاب‌ها',
  nothingFound: 'نتیجه‌ای یافت نشد.',
} as const;

/**
 * The journals page takes ready from here, so a change to it shows there as well.
 */
export const booksTexts = {
  title: 'Medical Books',
  search: 'Search books by title or description…',
  pin: 'Pin to top',
  unpin: 'Unpin from top',
  handle: 'جابه‌جایی',
  ready: 'آماده آفلاین',
  reorderHint: 'کتاب‌های ستاره‌دار را با دستگیره جابه‌جا کنید',
  loadingMore: 'Loading more books…',
  loadFailed: 'Could not load books. Try again later.',
  noneDownloaded: 'هیچ کتاب دانلودشده‌ای برای نمایش آفلاین موجود نیست.',
  unpinQuestion: 'برداشتن سنجاق؟',
  // Without a title the sentence speaks of "this book", as empty quotation marks would otherwise
  // stand in it.
  unpinDownloaded: (title: string) =>
    title
      ? `کتاب «${title}» حاوی محتوای دانلودشده است. آیا مایل به unpin شدن هستید؟`
      : 'این کتاب حاوی محتوای دانلودشده است. آیا مایل به unpin شدن هستید؟',
  unpinAction: 'Unpin',
} as const;

/**
 * Two texts tell why the contents are not there yet: opensOnline promises them once the connection
 * is back, opensDownloaded once the book is downloaded.
 */
export const hubTexts = {
  notFound: 'Book not found.',
  loadFailed: 'Could not load book.',
  version: (version: string) => `Version ${version}`,
  viewCover: (title: string) => `View cover: ${title}`,
  cover: (title: string) => `Cover: ${title}`,
  bookCover: 'Book cover',
  closeCover: 'Close cover preview',
  searchThis: 'Search this book',
  mode: 'Reading mode',
  online: 'Online',
  offline: 'Offline',
  contentsLanguage: 'زبان فهرست',
  contentsLanguages: 'زبان فهرست کتاب: فارسی یا EN',
  persianContents: 'فهرست مطالب',
  opensOnline: 'فهرست کتاب پس از برقرار شدن اتصال همین‌جا باز می‌شود.',
  opensDownloaded: 'فهرست کتاب پس از دانلود همین‌جا باز می‌شود.',
  signIn: 'ورود',
} as const;

/**
 * Gives "1 view", but "0 views" and "2 views". It only adds an s at the end, so the noun must be
 * passed in the singular and have a regular plural.
 */
const counted = (count: number, noun: string) => `${count} ${noun}${count === 1 ? '' : 's'}`;

export const panelTexts = {
  titles: { bookmarks: 'Bookmarks', history: 'History', mostViews: 'Most views', highlights: 'Highlights' },
  close: 'Close',
  back: 'Back',
  loadFailed: 'Could not load data. Try again later.',
  noHistory: 'No viewed articles yet.',
  noMostViews: 'No view data yet.',
  noArticleBookmarks: 'No article bookmarks yet.',
  noGraphicBookmarks: 'No graphic bookmarks yet.',
  noHighlights: 'No highlights yet.',
  bookmarkKind: 'Bookmarks',
  graphics: 'Graphics',
  articles: 'Articles',
  views: (count: number) => counted(count, 'view'),
  graphicBookmarks: (count: number) => counted(count, 'graphic bookmark'),
  highlights: (count: number) => counted(count, 'highlight'),
  untitled: 'Untitled',
} as const;

/**
 * Button labels are English, while the question before deleting and the notice of its failure are
 * Persian.
 */
export const highlightTexts = {
  savePdf: 'Save highlights as PDF',
  savePdfHint: 'Save as PDF',
  pdfFailed: 'PDF generation failed.',
  view: 'View',
  viewInText: 'View highlight in text',
  delete: 'Delete highlight',
  deleteHeader: 'حذف هایلایت',
  deleteQuestion: 'این هایلایت از لیست و از متن مقاله حذف شود؟',
  deleteAction: 'حذف',
  deleteFailed: 'حذف هایلایت انجام نشد.',
} as const;

/**
 * Three texts for an empty list differ in cause: none says that no journal has been registered
 * yet, noneDownloaded that there is none to show offline, and nothingFound in listTexts that there
 * was no result.
 */
export const journalsTexts = {
  title: 'Journals',
  search: 'Search journals by title, publisher, or specialty…',
  publisher: 'Publisher',
  specialty: 'Specialty',
  allPublishers: 'All publishers',
  allSpecialties: 'All specialties',
  loadingMore: 'Loading more journals…',
  loadFailed: 'Could not load journals. Try again later.',
  noneDownloaded: 'هیچ ژورنال دانلودشده‌ای برای نمایش آفلاین موجود نیست.',
  none: 'هنوز ژورنالی ثبت نشده است.',
} as const;
