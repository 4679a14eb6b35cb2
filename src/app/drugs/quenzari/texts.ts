/*
 * Holds the wording of the drug pages in Persian and English, as objects grouped by the part of
 * the screen that uses them. Entries that take a number or a name are functions. Counts in Persian
 * sentences pass through formatToman, imported as persian, while English sentences take their
 * numbers as they are. Because of "as const" the entries are read-only and keep their literal
 * types.
 */
import { formatToman as persian } from '../../core/text/persian-format';

export const searchTexts = {
  back: 'Back',
  title: 'Quenzari',
  // An edition is a date-like number and gets no grouping: 20260601 gives "Version 20260601".
  version: (edition: number) => `Version ${edition}`,
  // Takes the version that stays on the device, not the newer one.
  newerEdition: (kept: number) => `A newer edition can be downloaded. Version ${kept} stays readable until then.`,
  mode: 'Reading mode',
  online: 'Online',
  offline: 'Offline',
  hero: 'نمایش تجمیعی اطلاعات دارو',
  heroBelow: '(Interactive Drug Monograph)',
  search: 'جستجوی دارو',
  hint: 'نام دارو را وارد کنید...',
  clear: 'پاک کردن',
  results: 'نتایج جستجو',
  count: (count: number) => `${persian(count)} مورد`,
  notFound: 'نتیجه‌ای یافت نشد.',
  searchFailed: 'جستجو ناموفق بود',
  locked: 'جستجو در این حالت در دسترس نیست',
  needsWholePackage: 'بستهٔ کامل این مرجع لازم است',
  brand: 'برند',
  generic: 'ژنریک',
  brandOf: 'مرجع برند | معادل ژنریک:',
  genericOf: 'ژنریک |',
  sources: 'منابع یکپارچه Quenzari',
  sourcesBelow: 'دسترسی مستقیم پزشکان و داروسازان',
} as const;

/** Why the search is closed. */
export const gateTexts = {
  checking: 'در حال بررسی نسخه فعال Quenzari روی سرور…',
  notLoaded: 'نسخه فعال Quenzari روی سرور بارگذاری نشده است؛ فعلاً امکان جستجو نیست.',
  arriving: 'Download in progress…',
  downloadFirst: 'Go Online or download this book first.',
  noAddress: 'Download is unavailable — no package URL is configured for this book.',
} as const;

/**
 * The icon names must be registered with addIcons before they can be drawn; the search page does
 * so, with gitCompareOutline for 'git-compare-outline'.
 */
export const features = [
  {
    tag: 'Lexicomp',
    icon: 'git-compare-outline',
    title: 'تداخلات دارویی',
    text: 'نمایش تداخلات مرتبط با ژنریک انتخابی از Lexicomp داخل صفحه دارو.',
  },
  {
    tag: 'UpToDate',
    icon: 'document-text-outline',
    title: 'مونوگراف UpToDate',
    text: 'سکشن‌های بالینی دارو از UpToDate در همان نمای تجمیعی.',
  },
  {
    tag: 'غذا و دارو',
    icon: 'business-outline',
    title: 'برندهای ایرانی و IRC',
    text: 'فهرست برندها، کارخانه و کدهای ثبت از داده‌های NFI.',
  },
  {
    tag: 'Micromedex',
    icon: 'library-outline',
    title: 'مرجع Micromedex',
    text: 'محتوای DrugRef متصل به همان ژنریک انتخاب‌شده.',
  },
] as const;

export const updateTexts = {
  // The part in brackets is left out only when the installed version is null or undefined; a 0
  // would still be shown.
  newer: (server: unknown, installed: unknown) =>
    `نسخه ${server} در دسترس است${installed === null || installed === undefined ? '' : ` (نسخه روی گوشی: ${installed})`}. برای استفاده آفلاین دانلود کنید.`,
  download: 'دانلود',
} as const;

export const drugTexts = {
  back: 'بازگشت',
  title: 'Drug Information System',
  loading: 'در حال بارگذاری',
  badId: 'شناسه دارو نامعتبر است',
  loadFailed: 'بارگذاری ناموفق بود',
  // The two invisible characters isolate the name, so that Latin letters in it do not upset the
  // order of the right-to-left sentence around it.
  notInEdition: (name: string) => `«\u2068${name}\u2069» در این نسخهٔ Quenzari نیست. آن را در جستجو با نام دیگری بیابید.`,
  generic: 'Main Generic Name',
  products: 'محصولات ایران',
  number: persian,
  tabs: 'منابع دارو',
  flag: 'پرچم ایران',
  iran: 'ایران',
} as const;

export const brandListTexts = {
  filter: 'فیلتر برندهای ایرانی',
  companies: (count: number) => `${persian(count)} شرکت`,
  search: 'نام شرکت یا برند را بنویسید...',
  doses: 'انتخاب دوز (همه گزینه‌ها اینجاست)',
  allDoses: 'همه دوزها',
  registered: 'ثبت‌شده در',
  licences: (count: number) => `${persian(count)} پروانه فعال`,
  forms: (count: number) => `${persian(count)} شکل دارویی`,
  available: 'موجود در کشور',
  none: 'برند ایرانی برای این فیلتر یافت نشد.',
} as const;

export const referenceTexts = {
  about: {
    utd: 'مرجع بالینی و مونوگراف دارو',
    lexi: 'تداخلات دارویی و برندها',
    mmx: 'مونوگراف و اطلاعات دارویی',
  },
  missing: (reference: string) => `محتوای ${reference} برای این دارو موجود نیست.`,
  noSections: 'محتوایی موجود نیست.',
  // Only 1 takes the singular: 0 gives "0 sections".
  sections: (count: number) => `${count} ${count === 1 ? 'section' : 'sections'}`,
  failed: 'Failed to load content',
  noContent: 'No content.',
  untitled: 'Untitled',
  brands: (count: number) => `Brand Names (${count})`,
  noBrands: 'No brands listed.',
  interactions: 'Drug Interactions',
  noInteractions: 'No interactions recorded.',
  // The part comes first and the whole second: shown(20, 135) gives "20 of 135 shown".
  shown: (shown: number, count: number) => `${shown} of ${count} shown`,
  countUnknown: 'How many interactions there are is not known here.',
} as const;
