/*
 * Tables of cases for what the translation page shows and where it goes back to. The first part
 * feeds changed copies of one finished article to `viewOfTranslation` and `stateToShow`; the
 * second gives return addresses to the functions of `back-target`. The last tests also set the
 * back stack, which is shared module state, so those that depend on it reset it before they ask.
 */
import type { ContentTranslateState } from '../content_ai/translate-job/translate-job';
import { rebuildBackStackForHub, resetBackStack } from '../core/back/back-stack';
import { englishChapterUrl, pageBeforeTranslation, resolveTranslateBackTarget } from './back-target';
import { stateToShow, viewOfTranslation } from './translate-view';

/**
 * A complete Persian article with both languages and no return address. Each case changes only the
 * fields it is about, so the rest of the outcome comes from here.
 */
const article = {
  bookId: 'b',
  contentId: '12',
  title: 'Sepsis',
  bookTitle: 'Ward',
  bookType: 'oxford',
  bodyShell: 'content-viewer',
  returnUrl: '',
  contentHtml: 'x',
  persianHtml: 'فا',
  englishHtml: 'en',
  viewLanguage: 'fa',
  status: 'complete',
  statusLabel: '',
  errorMessage: '',
  currentBlock: 0,
  totalBlocks: 0,
  fromOutline: false,
} as ContentTranslateState;
const view = (changes: Partial<ContentTranslateState>) => viewOfTranslation({ ...article, ...changes });

// Each row has a name, the changed fields and the part of the view it cares about. The direction
// depends on more than the language: 'ready' has no translated block and `contentHtml` is 'x', so
// it stays 'ltr', while the partly English copy also has block 0 but contains Persian letters and
// becomes 'rtl'.
it.each<[string, Partial<ContentTranslateState>, Partial<ReturnType<typeof view>>]>([
  [
    'Persian',
    {},
    { bodyDirection: 'rtl', showEnglishRestoreButton: true, showPersianTranslateButton: false, showOutlineFab: true },
  ],
  [
    'English',
    { viewLanguage: 'en' },
    { bodyDirection: 'ltr', showEnglishRestoreButton: false, showPersianTranslateButton: true },
  ],
  ['Persian that has no English', { englishHtml: ' ' }, { showEnglishRestoreButton: false }],
  [
    'a translation that has not begun',
    { status: 'ready' },
    { bodyDirection: 'ltr', progress: 'آماده‌سازی…', showOutlineFab: false },
  ],
  [
    'the first blocks',
    { status: 'translating', currentBlock: 1, statusLabel: '۱' },
    { bodyDirection: 'rtl', progress: '۱', bodyProgress: '۱' },
  ],
  [
    'a copy that is partly English',
    { status: 'error', errorMessage: 'نیمه', contentHtml: '<p>صبح 5 mg</p><p>Not in pregnancy</p>' },
    { bodyDirection: 'rtl', error: 'نیمه' },
  ],
  // A language switch would offer what is not whole as if it were.
  [
    'a stopped translation',
    { status: 'error', errorMessage: 'نیمه', currentBlock: 1 },
    { error: 'نیمه', progress: '', showEnglishRestoreButton: false, isComplete: false },
  ],
])('shows %s', (_, changes, expected) => {
  // `toMatchObject` compares only the fields a row lists, so a new field in the view breaks no
  // row.
  expect(view(changes)).toMatchObject(expected);
});

/**
 * Differs from `article` in `contentId` alone, which is enough to make it another article.
 */
const next = { ...article, contentId: '13' };
// After the name come the open state, the article the address names, the state shown before,
// whether the page shows the progress itself, and the expected result. With 13 translating and 12
// before it, the result is 12 when the fourth value is false and 13 when it is true.
it.each<[string, ...Parameters<typeof stateToShow>, ContentTranslateState | null]>([
  ['what is open, without an address', next, null, article, false, next],
  ['its own article while another is open', next, article, article, false, article],
  ['nothing of another article', next, article, null, false, null],
  ['the next article once its address is there', next, next, article, false, next],
  ['the one before while the next is translated', { ...next, status: 'translating' }, next, article, false, article],
  [
    'the progress of its own translation',
    { ...next, status: 'translating' },
    next,
    article,
    true,
    { ...next, status: 'translating' },
  ],
  ['nothing after it was closed', null, article, article, false, null],
])('shows %s', (_, open, wanted, before, translatesHere, expected) => {
  expect(stateToShow(open, wanted, before, translatesHere)).toEqual(expected);
});

/**
 * The outline address that the fixture leads to, made of its book, its id and its title.
 */
const outline = '/content-outline?bookId=b&contentId=12&title=Sepsis';

// The rows show an order of preference: coming from the outline beats any return address, and a
// return address counts only if it is one of the app's and not the same article in the English
// viewer. What remains falls to the outline, or to home without a `contentId`.
it.each<[string, Partial<ContentTranslateState>, string]>([
  ['the outline it came from, whatever else is asked', { fromOutline: true, returnUrl: '/home' }, outline],
  [
    'an outline page as it was',
    { returnUrl: '/content-outline?contentId=9&tocPath=1' },
    '/content-outline?contentId=9&tocPath=1',
  ],
  ['the outline instead of the same article in English', { returnUrl: '/content-viewer?contentId=12' }, outline],
  ['another article', { returnUrl: '/content-viewer?contentId=13' }, '/content-viewer?contentId=13'],
  ['the chapter in its reader', { returnUrl: '/book-content?contentId=12' }, '/book-content?contentId=12'],
  ['the outline when the address is none of the app’s', { returnUrl: 'https://example.org' }, outline],
  ['home when nothing is known', { contentId: '' }, '/home'],
])('goes back to %s', (_, changes, target) => {
  expect(resolveTranslateBackTarget({ ...article, ...changes })).toBe(target);
});

it('goes back to the Persian topic whose link led here, also from its own outline and after a reload', () => {
  const before = '/content-translate?bookId=b&contentId=7';
  const outline = '/content-outline?contentId=12';
  // The stack holds only the article itself here, so the target has to come from `returnUrl`.
  resetBackStack('/content-translate?bookId=b&contentId=12');
  expect(resolveTranslateBackTarget({ ...article, returnUrl: before })).toBe(before);
  resetBackStack(before);
  // Now the earlier topic was on the stack before it was rebuilt for this article. Although the
  // state asks for the outline, the topic is still expected as the target.
  rebuildBackStackForHub('/content-translate?bookId=b&contentId=12', '/hub');
  expect(resolveTranslateBackTarget({ ...article, fromOutline: true, returnUrl: outline })).toBe(before);
});

it('leaves an empty page for the reference when only itself was before', () => {
  // With just the translation page on the stack and no state, there is neither an earlier page nor
  // an article to build an address from.
  resetBackStack('/content-translate');
  expect(resolveTranslateBackTarget(null)).toBe('/reference');
});

it('returns to the reader as it was left, or opens the chapter anew', () => {
  // The extra `fromToc=1` shows that a reader address is returned untouched; a newly built one
  // wouldn't have it.
  const left = '/book-content?contentId=12&fromToc=1';
  expect(englishChapterUrl({ ...article, returnUrl: left })).toBe(left);
  expect(englishChapterUrl({ ...article, returnUrl: '/home' })).toBe(
    '/book-content?bookId=b&contentId=12&title=Sepsis&bookTitle=Ward&bookType=oxford',
  );
});

it('leads from a chapter that is no longer known to its English, with nothing before it', () => {
  resetBackStack('/content-translate?bookId=b&contentId=12');
  // The pattern leaves the parameters between `contentId` and `bookType` open, so only those it
  // names are fixed.
  expect(pageBeforeTranslation(article)).toMatch(/^\/book-content\?bookId=b&contentId=12&.*bookType=oxford/);
  // Without an article no chapter address can be built, which leaves the reference.
  expect(pageBeforeTranslation()).toBe('/reference');
});
