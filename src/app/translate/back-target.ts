import { previousBackStackEntry } from '../core/back/back-stack';
import { uptodateBookId } from '../core/settings/fixed-ids';
import type { ContentTranslateState } from '../content_ai/translate-job/translate-job';
import { isOtherTranslation, resolveTranslateReturnUrl } from '../content_ai/translate-job/return-url';
import { buildBookContentUrl } from '../toolkit/links/reader-routes';
import { translateTexts } from './texts';

/** What the address of the page names. */
export type WantedArticle = Pick<ContentTranslateState, 'bookId' | 'contentId' | 'bookType'>;

/**
 * Where an empty page leads: never to itself, nor to the English topic that it may have taken the place of. After a
 * reload nothing is known before it, but its chapter can still be read in English.
 */
export function pageBeforeTranslation(wanted: WantedArticle | null = null): string {
  const previous = previousBackStackEntry();
  if (previous && !/\/content-(translate|viewer)/.test(previous)) return previous;
  if (!wanted || wanted.bookId === uptodateBookId) return '/reference';
  const { bookId, contentId, bookType } = wanted;
  return buildBookContentUrl(bookId, contentId, translateTexts.content, { bookType });
}

export function resolveTranslateBackTarget(state: ContentTranslateState | null): string {
  if (!state) return pageBeforeTranslation();
  const { bookId, contentId, outlineContentId, outlineTitle, title, returnUrl: requested, fromOutline } = state;
  const before = previousBackStackEntry();
  if (isOtherTranslation(before, contentId)) return before;
  return resolveTranslateReturnUrl(
    { requested, bookId, contentId, outlineContentId, outlineTitle: outlineTitle || title, fromOutline },
    '/home',
  );
}

/** The reader with the English chapter: as it was left, when the translation was opened from it. */
export function englishChapterUrl(state: ContentTranslateState): string {
  const { returnUrl, bookId, contentId, title, bookTitle, bookType } = state;
  const [path, query] = returnUrl.split('?');
  const isItsReader = path === '/book-content' && new URLSearchParams(query).get('contentId') === contentId;
  return isItsReader
    ? returnUrl
    : buildBookContentUrl(bookId, contentId, title || translateTexts.content, { bookTitle, bookType });
}
