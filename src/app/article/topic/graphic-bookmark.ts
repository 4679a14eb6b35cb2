/*
 * Builds the bookmark record of one graphic from the article it stands in; a title of blanks
 * becomes "Graphic", and the article's title is kept beside it as contentTitle.
 */
import type { GraphicBookmark } from '../../library/books/bookmarks';
import type { ShownArticle } from '../shown-article';

/** The article under which bookmarks of its graphics are kept. */
export type MarkedArticle = ShownArticle;

export function graphicBookmarkOf(
  { bookId, bookTitle, contentId, title: contentTitle }: MarkedArticle,
  graphicId: string,
  title: string,
  graphicKind: 'graphic' | 'figure' | 'video',
): GraphicBookmark {
  return { graphicId, graphicTitle: title.trim() || 'Graphic', graphicKind, bookId, bookTitle, contentId, contentTitle };
}
