/** Texts of translations, summaries and study packs. */
export const contentAiTexts = {
  translateAction: 'ترجمه به فارسی',
  offlineHeader: 'اینترنت در دسترس نیست',
  // The action lands in the middle of a Persian sentence, so it has to be a noun phrase like
  // translateAction above or the action in summaryTexts.
  offline: (action: string) => `برای ${action} به اتصال اینترنت نیاز دارید. پس از برقرار شدن اتصال، دوباره تلاش کنید.`,
  gotIt: 'متوجه شدم',
  close: 'بستن',
  accessHeader: 'دسترسی ترجمه',
  accessDenied: 'دسترسی ترجمه مجاز نیست.',
  serviceFailed: 'خطا در ارتباط با سرویس ترجمه.',
  notTranslated: 'ترجمه انجام نشد.',
  nothingTranslated: 'ترجمه انجام نشد. لطفاً دوباره تلاش کنید.',
  partlyTranslated: 'بخشی از متن ترجمه نشد و به انگلیسی مانده است. می‌توانید بعداً دوباره ترجمه کنید.',
  interrupted: 'ترجمه ناتمام ماند. برای ادامه، مقاله را دوباره ترجمه کنید.',
  tooSlow: 'پاسخ سرور بیش از اندازه طول کشید. دوباره تلاش کنید.',
  signInToTranslate: 'برای ترجمه باید وارد حساب کاربری شوید.',
  signInToRead: 'برای مشاهده محتوا باید وارد حساب کاربری شوید.',
  nothingToTranslate: 'متنی برای ترجمه یافت نشد.',
  badContentId: 'شناسه محتوا نامعتبر است.',
  noContent: 'محتوایی برای ترجمه یافت نشد.',
  loadingContent: 'در حال بارگذاری محتوا…',
  contentNotLoaded: 'بارگذاری محتوا انجام نشد.',
  preparing: 'در حال آماده‌سازی…',
  translating: 'در حال ترجمه…',
  // Both numbers go in as they are, with Latin digits: 3 and 12 give "پاراگراف 3 از 12".
  paragraph: (done: number, all: number) => `پاراگراف ${done} از ${all}`,
  noHeadings: 'عنوانی برای ترجمه در Outline پیدا نشد.',
  outlineFailed: 'ترجمه Outline انجام نشد. لطفاً دوباره تلاش کنید.',
  translationHeader: 'ترجمه فارسی',
  translationCancelled: 'Translation cancelled.',
} as const;

/**
 * The keys under headers are one for translation and one for each summary language, fa and en.
 */
export const progressTexts = {
  preparing: 'Preparing…',
  ready: 'Ready',
  cancelling: 'Cancelling…',
  toPersian: 'Translating to Persian…',
  // The English twin of paragraph in contentAiTexts, with the same order of arguments: done first,
  // then the total.
  paragraph: (done: number, all: number) => `Paragraph ${done} of ${all}`,
  translationReady: 'Translation ready',
  cancel: 'لغو',
  close: 'بستن',
  headers: { translate: 'Persian Translation', fa: 'Persian Summary', en: 'English Summary' },
} as const;

export const resultTexts = {
  copyTranslation: 'کپی ترجمه',
  otherNumbers: 'عددها یا واحدهای این ترجمه با متن انگلیسی یکی نیست؛ متن انگلیسی را ملاک بگیرید.',
  // Expects at least one measure, else the sentence ends at its colon; Summaries calls it only for
  // a list that is not empty. Two measures, "5 mg" and "10 mg", are joined by a Persian comma.
  unknownMeasures: (measures: readonly string[]) =>
    `این عددها در متن مقاله پیدا نشد؛ متن مقاله را ملاک بگیرید: ${measures.join('، ')}`,
  translationCopied: 'ترجمه در کلیپ‌بورد کپی شد.',
  copyToClipboard: 'کپی به کلیپ‌بورد',
  copied: 'متن در کلیپ‌بورد کپی شد.',
  notCopied: 'کپی انجام نشد.',
  nothingToCopy: 'متنی برای کپی وجود ندارد.',
  translatingSelection: 'Translating…',
  translatingText: 'در حال ترجمه...',
} as const;

/**
 * Summaries picks fa or en by language and reads the same keys from either, so a key added to one
 * belongs in the other as well. The texts outside the two blocks serve both languages. The
 * direction is handed to the result dialog together with the header.
 */
export const summaryTexts = {
  action: 'خلاصه‌سازی',
  nothingToSummarise: 'متنی برای خلاصه‌سازی یافت نشد.',
  signIn: 'برای خلاصه‌سازی باید وارد حساب کاربری شوید.',
  failed: 'خلاصه‌سازی انجام نشد.',
  serviceFailed: 'خطا در ارتباط با سرویس خلاصه‌سازی.',
  fa: {
    working: 'Generating Persian summary…',
    ready: 'Persian summary ready',
    header: 'خلاصه فارسی',
    direction: 'rtl',
    cancelled: 'خلاصه‌سازی لغو شد.',
  },
  en: {
    working: 'Generating English summary…',
    ready: 'English summary ready',
    header: 'English Summary',
    direction: 'ltr',
    cancelled: 'Summarization cancelled.',
  },
} as const;

/**
 * The button shows idle or busy as its label, while cached and busyLabel go into its title and
 * aria-label. The short form and the mark are hidden from screen readers.
 */
export const translateButtonTexts = {
  idle: 'ترجمه فارسی',
  short: 'ترجمه',
  cached: 'ترجمه فارسی (آماده)',
  busy: 'ترجمه…',
  busyLabel: 'در حال ترجمه به فارسی',
  mark: 'فا',
} as const;
