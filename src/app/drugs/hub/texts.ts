/**
 * Fixed wording for the hub of drug tools, in English and Persian: headings, the search hint,
 * loading, failure and the different reasons for an empty list.
 */
export const hubTexts = {
  title: 'Clinical Tools',
  search: 'Search Pharma Suite by title or description…',
  quenzari: 'Quenzari',
  quenzariAbout: 'Iran drug information with UpToDate, Lexicomp, and Micromedex',
  loadingMore: 'Loading more…',
  loadFailed: 'Could not load Pharma Suite books. Try again later.',
  noneDownloaded: 'هیچ منبع Pharma Suite دانلودشده‌ای برای نمایش آفلاین موجود نیست.',
  none: 'هنوز کتابی با نوع Pharma Suite ثبت نشده است.',
  notFound: 'نتیجه‌ای یافت نشد.',
} as const;
