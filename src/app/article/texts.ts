/*
 * Holds the fixed wording of the article screens, grouped into one constant per screen or tool,
 * some in English and some in Persian. Entries that need a value are functions that put it into
 * the sentence. The picture viewer's wording also has a type of its own, so that other pages can
 * supply their variants. Nothing here changes at run time or chooses a language: the caller takes
 * the constant that fits its screen.
 */
import { commonTexts } from '../core/texts';

/** Screen texts of the readers, Persian with proper half-spaces. The article and its tools speak English. */
export const selectionTexts = {
  menu: 'Text selection tools',
  style: 'Highlight style',
  fill: 'Highlight fill',
  underline: 'Highlight underline',
  remove: 'Remove highlight',
  copy: 'Copy',
  listen: 'Listen',
  playing: 'Playing',
  copied: 'Copied to clipboard',
  copyFailed: 'Could not copy',
  speechFailed: 'Could not read the selected text aloud.',
};
/**
 * Without "as const" the entries are plain strings, so another object with different wording fits
 * this type as long as it has all the keys.
 */
export type SelectionTexts = typeof selectionTexts;

/** The viewer speaks the language of the page that opens it. */
export const imageViewerTexts = {
  tools: 'Image controls',
  zoomOut: 'Zoom out',
  reset: 'Reset zoom',
  zoomIn: 'Zoom in',
  picture: 'Enlarged picture',
  missing: 'Could not load picture.',
  bookmark: 'Bookmark figure',
  save: 'Save image',
  saveHint: 'Save',
  saveFailed: 'Download failed.',
  /** It stays under the picture; other pages tell it in a line that goes by itself. */
  failureStays: true,
  close: 'Close',
};
/**
 * These keys may be left out by a page that has no use for them; the other keys stay required.
 */
type NotEverywhere = 'bookmark' | 'saveHint' | 'failureStays';
/**
 * Omit takes the optional keys out, and Partial with Pick puts them back as optional. failureStays
 * is widened to boolean because its source has no "as const"; with it, the false further down
 * would not compile.
 */
export type ImageViewerTexts = Omit<typeof imageViewerTexts, NotEverywhere> &
  Partial<Pick<typeof imageViewerTexts, NotEverywhere>>;

/**
 * The spread has to come first, so that the entries after it win. What is not named again, such as
 * saveHint, keeps the general wording.
 */
export const graphicViewerTexts: ImageViewerTexts = {
  ...imageViewerTexts,
  bookmark: 'Bookmark image',
  saveFailed: 'Could not save image.',
  failureStays: false,
};

/**
 * The message changedElsewhere tells the reader that both texts are in front of them, so it fits
 * only once the two have been joined.
 */
export const notesTexts = {
  loadFailed: 'Could not load notes.',
  saveFailed: 'Could not save notes.',
  notSavedYet: 'These notes are not saved yet.',
  changedElsewhere: 'These notes were changed in another place meanwhile. Both texts are here now: check them, then save.',
} as const;

/**
 * The Persian entry says that the passage is missing from the present text and that its highlight
 * stays in the reader's list, so it must not go with a removal of the highlight.
 */
export const readerTexts = {
  noContent: 'No content available.',
  noIds: 'Content id is missing.',
  loadFailed: 'Could not load content.',
  unreadable: 'The text of this article could not be read.',
  content: 'Content',
  book: 'Book',
  passageGone: 'این بخش در متن کنونی نیست. هایلایت در فهرست شما می‌ماند.',
} as const;

export const videoTexts = {
  notAvailable: 'ویدئو در دسترس نیست.',
  loadFailed: 'بارگذاری ویدئو انجام نشد.',
} as const;

/**
 * The word for an unknown date reads on from the others: given as the edition, it makes "Older
 * edition: of unknown date".
 */
export const editionNoteTexts = {
  older: (edition: string) => `Older edition: ${edition}`,
  offline: (edition: string) => `Offline edition: ${edition}`,
  unknown: 'of unknown date',
} as const;

/**
 * The gallery shows none when it was given no ids, and failed when ids were given but no usable
 * panel came back.
 */
export const galleryTexts = {
  loading: 'در حال بارگذاری…',
  translating: 'در حال ترجمه به فارسی…',
  none: 'No graphics available for this article.',
  failed: 'Could not load graphic.',
} as const;

export const tableTexts = {
  copy: 'Copy table',
  copied: 'Table copied — paste into Word',
  copyFailed: 'Could not copy table.',
  save: 'Save as image',
  saveTable: 'Save table as image',
  saveFailed: 'Could not save table as image.',
} as const;

export const abstractTexts = {
  // The number is text and goes in unchanged, so "12" gives "Abstract 12". The entry notAvailable
  // is for an abstract that did not load, noText for one that came without sections.
  title: (number: string) => `Abstract ${number}`,
  notAvailable: 'Abstract is not available for this reference.',
  noText: 'No abstract text is available for this reference.',
} as const;

export const contributorsTexts = {
  title: 'Contributors',
  notAvailable: 'Contributor information is not available.',
} as const;

/**
 * Three failures are kept apart here: none when no earlier version was found, listFailed when the
 * list did not load, failed when the comparison itself broke down.
 */
export const versionCompareTexts = {
  choose: 'انتخاب نسخه UpToDate',
  compared: (version: string) => `مقایسه — نسخه ${version}`,
  needsInternet: 'برای مقایسه نسخه‌ها به اتصال اینترنت نیاز دارید.',
  loading: 'در حال بارگذاری نسخه‌ها...',
  comparing: 'در حال مقایسه محتوا...',
  none: 'نسخه قبلی UpToDate (uptodate2) روی سرور یافت نشد.',
  listFailed: 'بارگذاری لیست نسخه‌ها با خطا مواجه شد.',
  failed: 'مقایسه محتوا با خطا مواجه شد.',
  hint: 'نسخه‌ای را انتخاب کنید تا تفاوت آن با مقاله فعلی نمایش داده شود.',
  version: 'نسخه',
  removed: 'حذف‌شده',
  added: 'افزوده‌شده',
  unchanged: 'بدون تغییر',
  noDifference: 'تفاوتی بین این دو نسخه یافت نشد.',
} as const;

export const pdfTexts = {
  signInFirst: 'برای ذخیره PDF ابتدا وارد شوید.',
  exportFailed: 'PDF generation failed.',
  notAvailable: 'PDF not available for this article.',
  loadFailed: 'Could not load PDF.',
  openFailed: 'Could not open PDF.',
  windowBlocked: 'Popup blocked. Allow popups to open the PDF.',
} as const;

/** The drug reference leaves out counts that it does not know. */
const persian = (value?: number | null) => Number(value ?? 0).toLocaleString('fa-IR');

/**
 * Counts go through the Persian formatter, which changes digits and groups thousands: 12 becomes
 * ۱۲, and a missing value becomes ۰.
 */
export const drugSheetTexts = {
  title: 'برندهای ایرانی',
  close: 'بستن',
  search: 'جستجوی شرکت یا برند...',
  chooseDose: 'انتخاب دوز',
  allDoses: 'همه',
  featured: 'برندهای ویژه',
  sponsored: 'نمایش ویژه اسپانسر',
  noBrands: 'برند ایرانی برای این فیلتر یافت نشد.',
  loadFailed: 'بارگذاری ناموفق بود',
  number: persian,
  // One form serves for 1 and for 20, because a Persian noun stays singular after a number.
  products: (count: number) => `${persian(count)} محصول`,
  forms: (count: number) => `${persian(count)} شکل دارویی`,
} as const;

/** Their counts stand as the drug reference sends them. */
export const brandTexts = {
  title: 'برندهای ایرانی',
  // Unlike the counts of the drug sheet, this one keeps its Latin digits: 3 stays 3. The wording
  // says "tap to view", whereas the two after it say "tap to choose".
  onlyMatch: (count: number) => `${count} محصول · لمس برای مشاهده`,
  allProducts: (count: number) => `${count} محصول · لمس برای انتخاب`,
  manyMatches: (count: number) => `${count} مورد · لمس برای انتخاب`,
  show: (count: number) => `مشاهده ${count} محصول`,
  kinds: { part: 'جزء ترکیب', related: 'مرتبط' } as Record<string, string>,
} as const;

/**
 * The retry label is taken from the common texts, so a change there reaches this screen too. An
 * empty section has one message for each language.
 */
export const contentsTexts = {
  root: 'Table of contents',
  notLoaded: 'Could not load table of contents.',
  empty: 'No entries in this section.',
  emptyPersian: 'موردی در این بخش نیست.',
  retry: commonTexts.retry,
  signIn: 'ورود',
} as const;

export const highlightRequiresOnlineMessage = 'برای هایلایت کردن باید به اینترنت وصل باشید.';
export const localBrandsRequireOnlineMessage = 'برندهای ایرانی نیاز به اینترنت دارد';
/**
 * Longer than the two above because it also says where the brands come from, and asks the reader
 * to connect and try again.
 */
export const quenzariRequiresOnlineMessage =
  'نمایش برندهای ایرانی و راهنمای Quenzari به نسخهٔ فعال آنلاین Quenzari روی سرور وصل می‌شود. گوشی را به اینترنت متصل کنید و دوباره تلاش کنید.';
