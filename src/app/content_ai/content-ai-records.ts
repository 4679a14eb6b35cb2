/** What every request to the AI is told about its text. */
export interface ContentAiContext {
  bookId: string;
  contentId: string;
  /** Version of the book's data. */
  bookVersion?: number;
  /** Of a summary. */
  language?: 'fa' | 'en';
  /** Translations are kept by article: that of an older edition would pass for the current one's, and the other way round. */
  isOldEdition?: boolean;
}

export type BodyShell = 'book-content' | 'content-viewer' | 'content-outline';

/** How the translation page shows an article. */
export interface ContentTranslateDisplayOptions {
  bodyShell: BodyShell;
  returnUrl: string;
  fontScaleStorageKey: string;
  /** Of the text where that is not the server's current one; left out where the page that asks does not know. */
  edition?: { text: string; isOlder: boolean } | null;
  /** The reading font of the page that asked. */
  fontFamilyId?: string;
  isSpringerContent?: boolean;
  /** Its pictures in their order: some have no id of their own. */
  imageIds?: readonly string[];
  bookTitle: string;
  bookType: string;
  outlineContentId?: string;
  outlineTitle?: string;
  fromOutline?: boolean;
  pendingSection?: string;
  pendingFragment?: string;
  pendingFocusHighlightText?: string;
}

/** An article to open in Persian. What is left out comes from the article that is open in Persian now. */
export interface TranslatedArticleRequest {
  bookId: string;
  contentId: string;
  title?: string;
  bookTitle?: string;
  bookType?: string;
  bookVersion?: number;
  section?: string;
  fragment?: string;
  returnUrl?: string;
  fontScaleStorageKey?: string;
  outlineContentId?: string;
  outlineTitle?: string;
  fromOutline?: boolean;
  /** Nothing is translated for it. */
  onlyIfKnown?: boolean;
  /** A saved highlight to find and flash. */
  focusHighlightText?: string;
}

export function finiteVersion(version: unknown): number | undefined {
  const number = typeof version === 'string' && version.trim() ? Number(version) : version;
  return typeof number === 'number' && Number.isFinite(number) ? number : undefined;
}
