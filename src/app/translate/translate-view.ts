import type { ContentTranslateDisplayOptions } from '../content_ai/content-ai-records';
import { isArticle, isRunning, type ArticleIds, type ContentTranslateState } from '../content_ai/translate-job/translate-job';
import { translateTexts as texts } from './texts';

/**
 * Which article the page shows: the one that its address names. While the next one is translated behind its progress
 * sheet, or until its address is there, the one before stays.
 */
export function stateToShow(
  open: ContentTranslateState | null,
  wanted: ArticleIds | null,
  before: ContentTranslateState | null,
  translatesHere = false,
): ContentTranslateState | null {
  if (!open || (!wanted && !before)) return open;
  if (isRunning(open) && !translatesHere && before) return before;
  if (!wanted || isArticle(open, wanted)) return open;
  return before && isArticle(before, wanted) ? before : null;
}

const persianLetter = /[\u0620-\u06d3]/;

/** What the page shows of a translation, as its template binds it. */
export function viewOfTranslation(state: ContentTranslateState) {
  const { bodyShell, status, viewLanguage, statusLabel } = state;
  const isPreparing = status === 'ready';
  const isRunning = isPreparing || status === 'translating';
  const isComplete = status === 'complete';
  const isEnglish = viewLanguage === 'en';
  // Until its first block is translated, an article stands there in English; a copy may be Persian for the most part.
  const showRtlBody = !isEnglish && (state.currentBlock > 0 || isComplete || persianLetter.test(state.contentHtml));
  return {
    bodyShell,
    isViewerShell: bodyShell === 'content-viewer',
    isOutlineShell: bodyShell === 'content-outline',
    isBookShell: bodyShell === 'book-content',
    isPreparing,
    isRunning,
    isComplete,
    isEnglish,
    showRtlBody,
    bodyDirection: showRtlBody ? ('rtl' as const) : ('ltr' as const),
    bodyLanguage: showRtlBody ? 'fa' : 'en',
    showPersianTranslateButton: isComplete && isEnglish && !!state.persianHtml.trim(),
    showEnglishRestoreButton: isComplete && !isEnglish && !!state.englishHtml.trim(),
    showOutlineFab: bodyShell === 'content-viewer' && isComplete && !!(state.outlineContentId || state.contentId).trim(),
    /** In the bar. */
    progress: isRunning ? statusLabel || (isPreparing ? texts.preparing : texts.translating) : '',
    /** In the article, while there is nothing or not all of it. */
    bodyProgress: isRunning ? statusLabel || (isPreparing ? texts.preparingArticle : texts.translatingArticle) : '',
    hasTranslatedText: state.currentBlock > 0,
    error: status === 'error' ? state.errorMessage : '',
  };
}

/** The article in the language on show, as far as there is one. */
export function htmlOnShow({ viewLanguage, englishHtml, persianHtml, contentHtml }: ContentTranslateState): string {
  return (viewLanguage === 'en' ? englishHtml : persianHtml).trim() || contentHtml;
}

/** How the article is shown, for translating it once more. */
export function displayOf(state: ContentTranslateState): ContentTranslateDisplayOptions {
  const { bodyShell, returnUrl, fontScaleStorageKey, fontFamilyId, isSpringerContent, imageIds } = state;
  const { bookTitle, bookType, edition, outlineContentId, outlineTitle, fromOutline } = state;
  return {
    bodyShell,
    returnUrl,
    fontScaleStorageKey,
    fontFamilyId,
    isSpringerContent,
    imageIds,
    bookTitle,
    bookType,
    edition,
    outlineContentId,
    outlineTitle,
    fromOutline,
  };
}
