/*
 * Supplies the wording of the calculators pages, with small builders that fit a count or a query
 * into a sentence.
 */
import { commonTexts } from '../../core/texts';

/**
 * Only exactly 1 stays singular, so 0 gives "0 calculators". A query is added when there is one:
 * count(2, 'bmi') gives 2 calculators matching "bmi".
 */
const counted = (count: number, noun: string) => `${count} ${noun}${count === 1 ? '' : 's'}`;
const matching = (query: string) => (query ? ` matching "${query}"` : '');

export const calculatorsTexts = {
  retry: commonTexts.retry,
  title: 'Calculators',
  search: 'Search by name or specialty…',
  count: (count: number, query = '') => counted(count, 'calculator') + matching(query),
  bookmarkedCount: (count: number, query: string) => counted(count, 'bookmarked calculator') + matching(query),
  bookmarks: 'Bookmarks',
  bookmark: 'Bookmark',
  removeBookmark: 'Remove bookmark',
  calculator: 'Calculator',
  notLoaded: 'Could not load calculators.',
  noBook: 'Could not load UpToDate book.',
  notOpened: 'Could not open calculator.',
  offline: 'برای جستجوی ماشین‌حساب‌ها به اینترنت نیاز دارید.',
  noMatch: (query: string) => `هیچ ماشین‌حسابی برای «${query}» پیدا نشد.`,
  none: 'هنوز ماشین‌حسابی ثبت نشده است.',
} as const;
