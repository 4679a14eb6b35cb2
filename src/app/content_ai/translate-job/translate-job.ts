import type { BodyShell, ContentAiContext, ContentTranslateDisplayOptions } from '../content-ai-records';
import type { TranslationPlan } from '../markup/translation-plan';

export interface ContentTranslateJob extends ContentTranslateDisplayOptions {
  /** Of a finished translation its English, or the translation itself when there is none. */
  sourceHtml: string;
  englishHtml: string;
  /** Without blocks when nothing is left to translate. */
  plan: TranslationPlan;
  /** It began with a copy that somebody else made: only what that left in English is translated. */
  isFromCopy?: boolean;
  title: string;
  /** Where the title came with the translation, the one before it. */
  englishTitle?: string;
  context: ContentAiContext;
  bookId: string;
  contentId: string;
  isSpringerContent: boolean;
  fromOutline: boolean;
}

/** "ready": prepared, not yet running. "error": stopped or not whole; the text as far as it got is there. */
export type ContentTranslateStatus = 'ready' | 'translating' | 'complete' | 'error';

export const isRunning = ({ status }: { status: ContentTranslateStatus }) => status === 'ready' || status === 'translating';

/** What the translation page shows. */
export interface ContentTranslateState {
  title: string;
  englishTitle?: string;
  bookId: string;
  contentId: string;
  bookTitle: string;
  bookType: string;
  bookVersion?: number;
  isOldEdition?: boolean;
  edition?: ContentTranslateDisplayOptions['edition'];
  bodyShell: BodyShell;
  fontScale: number;
  fontFamilyId: string;
  fontFamilyCss: string;
  fontScaleStorageKey: string;
  isSpringerContent: boolean;
  imageIds?: readonly string[];
  returnUrl: string;
  /** The HTML that is shown now. */
  contentHtml: string;
  /** Empty until the translation is complete. */
  persianHtml: string;
  englishHtml: string;
  viewLanguage: 'fa' | 'en';
  outlineContentId?: string;
  outlineTitle?: string;
  fromOutline: boolean;
  totalBlocks: number;
  currentBlock: number;
  status: ContentTranslateStatus;
  statusLabel: string;
  errorMessage: string;
  pendingSection?: string;
  pendingFragment?: string;
  pendingFocusHighlightText?: string;
}

export type ArticleIds = Pick<ContentTranslateState, 'bookId' | 'contentId'>;

export const isArticle = (one: ArticleIds, other: ArticleIds) => one.bookId === other.bookId && one.contentId === other.contentId;

export type FirstJobState = Pick<ContentTranslateState, 'contentHtml' | 'status'> &
  Partial<Pick<ContentTranslateState, 'statusLabel' | 'currentBlock'>>;
