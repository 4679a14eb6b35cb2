import type { SelectionTexts } from '../reader/texts';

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
} as const;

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
  highlightFailed: 'هایلایت ذخیره نشد.',
};
