/*
 * Serves the reading view of a book: a slice of one contents level, an article's outline, or the
 * article itself. Each route settles the session first and then goes through bookOf, which
 * resolves the edition and passes it through readable. articleOf builds on that and refuses when
 * the book lacks the article, so the routes behind it can print without a check. The full article
 * needs a person and not just a guest, because its reply also tells whether that person bookmarked
 * it.
 */
import { readable } from '../content/access.ts';
import type { Book } from '../content/book.ts';
import { Library } from '../content/library.ts';
import { Marks } from '../people/marks.ts';
import type { Area } from '../service.ts';
import { Refusal } from '../transport/refusal.ts';

interface BookRequest {
  bookId?: unknown;
  contentId?: unknown;
  /** Reads an older edition of the book. */
  archiveFolderName?: string;
}

type TocRequest = BookRequest & { parentTocId?: unknown; tocOffset?: unknown; tocLimit?: unknown; tocLang?: string };

/** Contents, outlines and articles. Contents and outlines are open to guests. */
export default ((app, state) => {
  const library = state.shared(Library);
  const marks = state.shared(Marks);

  const bookOf = ({ bookId, archiveFolderName }: BookRequest): Book => readable(library.edition(bookId, archiveFolderName));

  const articleOf = (body: BookRequest) => {
    const book = bookOf(body);
    const article = book.contents.article(String(body.contentId ?? ''));
    if (!article) throw new Refusal({ success: false, error: 'Content not found' });
    return { book, article };
  };

  app.post<{ Body: TocRequest }>('/pwa/book/loadToc', ({ body }) => {
    state.sessions.personOrGuest(body);
    const level = bookOf(body).contents.level(Number(body.parentTocId) || 0, body.tocLang === 'fa');
    if (!level) return { error: 'Table of contents not found' };
    const start = Math.max(0, Number(body.tocOffset) || 0);
    // The limit stays within 1 to 10,000, and a missing, zero or unreadable one becomes 10,000.
    // With tocOffset 20 and tocLimit 10 on a level of 45 entries, start is 20 and end is 30, so
    // hasMore is true and nextOffset is 30.
    const end = start + Math.min(10_000, Math.max(1, Number(body.tocLimit) || 10_000));
    const list = level.list.slice(start, end);
    const hasMore = end < level.list.length;
    return {
      success: true,
      list,
      parentName: level.parentName,
      totalCount: level.list.length,
      hasMore,
      ...(hasMore && { nextOffset: end }),
      truncated: false,
    };
  });

  app.post<{ Body: BookRequest }>('/pwa/book/loadContentOutline/:user', ({ body }) => {
    state.sessions.personOrGuest(body);
    const { outline, images, figureImages = {} } = articleOf(body).article.print();
    return { success: true, outlineHtml: outline, figureImageMap: figureImages, imageIds: images };
  });

  app.post<{ Body: BookRequest }>('/pwa/book/loadContent/:user', ({ body, headers }) => {
    const person = state.sessions.personOf(body);
    const { book, article } = articleOf(body);
    const { html, outline, images } = article.print();
    // Without the length header Number gives NaN, which turns into undefined, and slice then keeps
    // the whole html.
    return {
      success: true,
      contentId: article.contentId,
      title: article.title,
      // Measurements ask for the beginning of the longest chapter.
      contentHtml: html.slice(0, Number(headers['x-talvora-length']) || undefined),
      ...(book.kind !== 'uptodate2' && { outlineHtml: outline }),
      version: article.version ?? book.version,
      isBookmarked: marks.of(person).hasBookmark(book.id, article.contentId),
      imageIds: images,
      ...(article.pdf && { pdfId: article.pdf }),
    };
  });
}) satisfies Area;
