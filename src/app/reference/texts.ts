/*
 * Keeps the fixed wording of the reference pages in constant objects, some entries English and
 * some Persian. Most entries are plain strings; a few are functions that put a version or a count
 * into a sentence. The retry label starts in commonTexts, goes into referenceTexts and from there
 * into the table of contents and archive groups, so one change reaches them all. Because these
 * objects are built from top to bottom when the module loads, a group must stand below the one it
 * borrows from.
 */
import { commonTexts } from '../core/texts';

/** Screen texts of this folder, Persian with proper half-spaces. One group for each page. */
export const referenceSearchTexts = {
  title: 'Search UpToDate',
  placeholder: 'Type a condition, drug, or symptom…',
  unlocksLater: 'Search unlocks after download completes…',
  needsPackage: 'To search offline, please download the reference first',
  clear: 'Clear',
  suggestions: 'Search suggestions',
  results: 'Search results',
  category: 'Search category',
  opensAs: 'Open topics as',
  topicViews: [
    { value: 'full', label: 'Full topic' },
    { value: 'quick', label: 'Quick view' },
  ],
  loadingSuggestions: 'Loading suggestions…',
  searching: 'Searching…',
  noSuggestions: 'No suggestions found.',
  noResults: 'No results found.',
  failed: commonTexts.somethingFailed,
  retry: commonTexts.retry,
} as const;

/**
 * Must stay above tableOfContentTexts and archiveTexts, which read its retry label while loading.
 * Its title is more than a heading: the update pages send it along as the book title of a topic
 * and use it as the name of a link without words.
 */
export const referenceTexts = {
  back: 'Back',
  retry: commonTexts.retry,
  title: 'UpToDate',
  version: 'Version',
  mode: 'Reading mode',
  online: 'Online',
  offline: 'Offline',
  content: 'Content',
  notOffline: 'Offline table of contents is unavailable for this book.',
  routeFailed: 'خطا در مسیریابی TOC',
  opensOnline: 'فهرست مطالب پس از برقرار شدن اتصال همین‌جا باز می‌شود.',
  opensDownloaded: 'فهرست مطالب پس از دانلود همین‌جا باز می‌شود.',
  bookNotLoaded: 'Could not load book data.',
  backToHighlights: 'Back to highlights',
  backToGraphics: 'Back to graphic contents',
} as const;

export const updateAlertTexts = {
  // The version goes in as given, so digits and any prefix are up to the caller.
  message: (version: string) => `نسخه ${version} در دسترس می‌باشد`,
  close: 'بستن',
  download: 'دانلود',
} as const;

/** Why the reference cannot be searched. */
export const lockedTexts = {
  downloading: 'Download in progress…',
  goOnlineOrDownload: 'Go Online or download the package.',
} as const;

export const tableOfContentTexts = {
  back: 'Back',
  retry: referenceTexts.retry,
  filter: 'Filter entries...',
  // The truncated flag is passed in and not worked out from the two numbers: shown(200, 1500,
  // true) gives "200 of 1500 entries (list truncated)", and with false the bracket is left off.
  shown: (visible: number, total: number, truncated: boolean) =>
    `${visible} of ${total} entries${truncated ? ' (list truncated)' : ''}`,
  noMatch: 'No entries match your filter.',
  empty: 'No entries in this section.',
} as const;

/**
 * Has two back labels, one for each language, so a change to one does not reach the other.
 */
export const archiveTexts = {
  back: 'بازگشت',
  backEnglish: 'Back',
  retry: referenceTexts.retry,
  title: 'آرشیو نسخه‌های UpToDate',
  hint: 'فقط آنلاین — برای مطالعه/امتحان. درمان و نسخهٔ فعلی از صفحهٔ Reference استفاده شود.',
  loading: 'در حال بارگذاری نسخه‌ها…',
  // edition('2019') gives "UpToDate · 2019".
  edition: (version: string) => `UpToDate · ${version}`,
  offline: 'آرشیو نسخه‌های قدیمی فقط آنلاین در دسترس است. اینترنت را روشن کنید.',
  none: 'نسخهٔ قدیمی UpToDate در کتاب‌ها یافت نشد.',
  failed: 'بارگذاری فهرست نسخه‌های قدیمی ناموفق بود.',
  archive: 'Archive',
  onlineOnly: 'Online only · no download',
  placeholder: 'Search this UpToDate archive…',
  needsConnection: 'Online connection required',
  noFolder: 'پوشهٔ نسخهٔ آرشیو مشخص نیست.',
  contentsFailed: 'بارگذاری فهرست مطالب ناموفق بود.',
  nothingFound: 'نتیجه‌ای در این نسخه یافت نشد.',
  searchFailed: 'جستجو در آرشیو ناموفق بود.',
  openFailed: 'باز کردن مطلب آرشیو ناموفق بود.',
} as const;
