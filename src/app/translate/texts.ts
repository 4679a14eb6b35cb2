/*
 * Wording of the translation page and its PDF, font and selection tools, kept as plain constants
 * that other code imports; nothing here runs.
 */
import type { SelectionTexts } from '../article/texts';

export const translateTexts = {
  persianTranslation: 'ترجمه فارسی',
  content: 'Content',
  back: 'بازگشت',
  smaller: 'کاهش اندازه فونت',
  larger: 'افزایش اندازه فونت',
  copy: 'کپی ترجمه',
  preparing: 'آماده‌سازی…',
  translating: 'ترجمه…',
  preparingArticle: 'در حال آماده‌سازی…',
  translatingArticle: 'در حال ترجمه…',
  fine: 'باشه',
  highlightNotSaved: 'هایلایت ذخیره نشد.',
} as const;

export const pdfTexts = {
  failed: 'ساخت PDF با خطا مواجه شد.',
  save: 'ذخیره PDF ترجمه',
  making: 'در حال آماده‌سازی PDF…',
  progress: 'آماده‌سازی PDF…',
} as const;

/**
 * Keyed by the view language, so the font picker can index it with `viewLanguage` and get header
 * and close button in one language.
 */
export const fontTexts = {
  fa: { header: 'فونت فارسی', close: 'بستن' },
  en: { header: 'Font', close: 'Cancel' },
} as const;

export const interactionTexts = {
  graphics: 'گرافیک‌ها',
} as const;

/**
 * Annotated rather than `as const`, so a text that `SelectionTexts` requires and that is missing
 * here stops the build.
 */
export const persianSelectionTexts: SelectionTexts = {
  menu: 'ابزار انتخاب متن',
  style: 'سبک هایلایت',
  fill: 'رنگ متن',
  underline: 'خط زیر متن',
  remove: 'حذف هایلایت',
  copy: 'کپی',
  listen: 'خواندن',
  playing: 'در حال پخش',
  copied: 'کپی شد',
  copyFailed: 'کپی انجام نشد.',
  speechFailed: 'نتوانست متن انتخاب‌شده را بخواند.',
};
