/*
 * Turns raw full-text hits of one book into the library's search results and leaves their final
 * order to `rerankSearchResults`.
 */
import { titleOfHtml } from '../../toolkit/html/element-text';
import { htmlToPlainText } from '../../toolkit/html/plain-text';
import { onOneLine } from '../../toolkit/html/plain-text-writer';
import type { MedicalBook } from '../records/medical-book';
import { rerankSearchResults, type SearchResult } from '../records/search-results';

export interface FullTextHit {
  contentId: unknown;
  title?: string;
  /** HTML of the place that was found. */
  content?: string;
  ftsRank?: number;
}

export const offlineSearchTexts = {
  wrongMode: 'جستجوی آفلاین فعال نشد (نوع کتاب یا حالت نامعتبر).',
  // An empty folder name shows as a question mark.
  notReady: (folder: string) => `فایل آفلاین کتاب هنوز آماده نیست.\nپوشه: ${folder || '?'}`,
  noBridge: 'جستجوی آفلاین روی این دستگاه در دسترس نیست.',
  failed: 'جستجوی آفلاین ناموفق بود.',
} as const;

/** The hits of a search in one book, wherever it ran, the best titles first. */
export function fullTextResults(
  hits: readonly FullTextHit[],
  { id, title }: Pick<MedicalBook, 'id' | 'title'>,
  query: string,
): SearchResult[] {
  const results = hits.map((hit): SearchResult => {
    // The found place is HTML and may span lines, while a subtitle is one line of plain text. When
    // nothing remains, the result gets no subtitle key at all.
    const subtitle = onOneLine(htmlToPlainText(hit.content ?? ''));
    // Ids become strings whatever type the hit has, and a rank that is missing or not a finite
    // number is left out rather than passed on.
    return {
      id: String(hit.contentId),
      title: titleOfHtml(hit.title) || 'Untitled',
      source: 'books',
      bookId: id,
      bookTitle: title || 'Book',
      ...(subtitle && { subtitle }),
      resultKind: 'article',
      ...(Number.isFinite(hit.ftsRank) && { ftsRank: hit.ftsRank }),
    };
  });
  return rerankSearchResults(results, query);
}
