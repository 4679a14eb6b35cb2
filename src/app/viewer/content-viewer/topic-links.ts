/*
 * Supplies what following a link in a topic needs: how a tap is read, what each kind of target
 * does, and the article's data for the windows over it. Links to articles and topics both end in
 * openTopic, which navigates to the viewer page, while a video opens in a window. No state is kept
 * between calls; the book and mode come from ReaderBook each time.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { ArticleWindows, type OpeningArticle } from '../../article/dialogs/article-windows';
import { ReaderBook } from '../../article/reader-book';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import type { FollowedText } from '../../article/taps/link-follower';
import { readEnglishTopicTap } from '../../article/taps/topic-taps';
import { openPage } from '../../article/ways/open-page';
import type { ContentScroller } from '../../toolkit/reading/content-scroller';
import type { ShownArticle } from '../../article/shown-article';
import type { TopicQuery } from '../topic-query';

/** Where the links of a topic lead. */
@Injectable()
export class TopicLinks {
  private readonly book = inject(ReaderBook);
  private readonly router = inject(Router);
  private readonly windows = inject(ArticleWindows);

  of(topic: ShownArticle, query: TopicQuery, scroller: ContentScroller, beforeMove: () => void): FollowedText {
    const { contentId, title: topicTitle } = topic;
    const article = this.openingArticle(topic);
    // The query of the topic being read is bound here. It supplies the edition and the way the
    // reader came, while the link supplies only the place to go.
    const open = (place: { contentId: string; title: string; section?: string }) => this.openTopic(place, query);
    return {
      ...article,
      isOxford: false,
      bodySelector: '.content-viewer-body',
      scroller,
      beforeMove,
      readTap: (tapped) => readEnglishTopicTap(tapped, { contentId, topicTitle }),
      actions: { article: open, topic: open, video: ({ video }) => this.windows.openReferenceVideo(video, article) },
    };
  }

  /** The topic as the windows over it need it. */
  openingArticle({ bookId, bookTitle, contentId, title }: ShownArticle): OpeningArticle {
    const options = this.book.options();
    // Copied field by field, so the html and flags of a loaded topic passed in here do not travel
    // along.
    const markedArticle = { bookId, bookTitle, contentId, title };
    const { bookVersion } = this.book.editionForAi();
    return { bookId, contentId, options, bookVersion, markedArticle, edition: this.book.editionNote() };
  }

  /** Links in an older edition, which is a book of its own, lead to the current one. */
  private openTopic(
    { contentId, title, section }: { contentId: string; title: string; section?: string },
    { bookId, fromToc, tocPath, returnTo, archiveFolderName }: TopicQuery,
  ): Promise<boolean> {
    // From an older edition the query takes uptodateBookId, and the state leaves out the book and
    // mode held here, which belong to that edition. archiveFolderName is not passed on either, or
    // the link would stay in the archive.
    const { book, offlineMode } = this.book.options();
    // The outline fields name the topic being opened, not the one being left, so its outline goes
    // with it.
    const outline = { outlineContentId: contentId, outlineTitle: title };
    const from = { fromToc, tocPath, offline: offlineMode === 'offline', returnTo };
    return openPage(this.router, {
      path: '/content-viewer',
      query: { bookId: archiveFolderName ? uptodateBookId : bookId, contentId, title, section, ...outline, ...from },
      state: { ...(!archiveFolderName && { book, offlineMode }), ...(returnTo && { returnTo }) },
    });
  }
}
