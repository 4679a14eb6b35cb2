import type { BodyShell } from '../content_ai/content-ai-records';
import { readChapterTap } from '../article/taps/chapter-taps';
import type { ArticleTap } from '../article/taps/tap';
import { readTopicTap, readTranslatedOutlineTap } from '../article/taps/topic-taps';

export interface TranslatedText {
  contentId: string;
  topicTitle: string;
  isOxford: boolean;
}

/** What sets the kinds of translated text apart. */
interface Shell {
  /** By the rules of this kind; null for plain words. */
  readTap(tapped: Element, text: TranslatedText): ArticleTap | null;
  /** A publisher's chapter, whose films come with the book; all others are of the clinical reference. */
  isChapter: boolean;
  /** Something to read, with pictures, highlights and places to lead to; an outline has none of them. */
  isArticle: boolean;
  /** In a PDF of a text whose book does not say. */
  usualBookType: string;
}

const isTopicShell = { isChapter: false, usualBookType: 'uptodate2' };

export const shells: Record<BodyShell, Shell> = {
  'book-content': {
    readTap: (tapped, text) => readChapterTap(tapped, { ...text, pdfId: '' }),
    isChapter: true,
    isArticle: true,
    usualBookType: 'clinicalkey',
  },
  'content-viewer': { ...isTopicShell, readTap: readTopicTap, isArticle: true },
  'content-outline': { ...isTopicShell, readTap: readTranslatedOutlineTap, isArticle: false },
};
