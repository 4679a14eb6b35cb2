/*
 * Describes a shown chapter to the link follower: where its text lies, how a tap in it is read,
 * and what a link to a PDF or an article does. The book's options are read once, when the
 * description is made, while the book type for a new address is read at the tap.
 */
import type { ReaderBook } from '../../article/reader-book';
import type { ArticlePdf } from '../../article/pdf/article-pdf';
import { readChapterTap } from '../../article/taps/chapter-taps';
import type { FollowedText } from '../../article/taps/link-follower';
import { openPage } from '../../article/ways/open-page';
import type { ReaderQuery } from '../../toolkit/links/reader-routes';
import type { ContentScroller } from '../../toolkit/reading/content-scroller';
import type { Router } from '@angular/router';
import type { LoadedArticle } from './open-article';

export interface ShownChapter {
  article: LoadedArticle;
  query: ReaderQuery;
  companion: HTMLElement | null;
  scroller: ContentScroller;
}

/** A chapter as its links see it: they lead to other chapters of the same book. */
export function linksOfChapter(
  { article, query, companion, scroller }: ShownChapter,
  book: ReaderBook,
  pdf: ArticlePdf,
  router: Router,
): FollowedText {
  const { bookId, bookTitle, fromToc, tocPath } = query;
  const { contentId, pdfId } = article;
  const isOxford = article.bookType === 'oxford';
  return {
    bookId,
    contentId,
    isOxford,
    options: book.options(),
    bodySelector: '.book-content-body',
    companion,
    scroller,
    readTap: (tapped) => readChapterTap(tapped, { contentId, pdfId, isOxford }),
    actions: {
      // Its failure shows on the page.
      pdf: (tap) => pdf.openArticlePdf(bookId, tap.pdfId),
      // The names in the braces are those of the tapped link and hide the shown chapter's
      // contentId. Book, title and way through the contents come from the shown query, so going
      // back from the next chapter still finds them.
      article: ({ contentId, title, section, fragment }) => {
        const place = { fromToc, tocPath, section, fragment };
        return openPage(router, {
          path: '/book-content',
          query: { bookId, contentId, title, bookTitle, bookType: book.bookType(), ...place },
        });
      },
    },
  };
}
