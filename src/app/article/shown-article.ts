/** The article that a reading page shows: what highlights, notes and bookmarks are saved under. */
export interface ShownArticle {
  bookId: string;
  bookTitle: string;
  contentId: string;
  title: string;
}

export function isSameArticle(
  one: Pick<ShownArticle, 'bookId' | 'contentId'>,
  other: Pick<ShownArticle, 'bookId' | 'contentId'>,
): boolean {
  return String(one.bookId) === String(other.bookId) && String(one.contentId) === String(other.contentId);
}
