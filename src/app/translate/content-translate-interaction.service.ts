/*
 * Decides where a tap in the translated article leads: to the reader, the topic viewer, another
 * translation, or a window over the page. The page calls configure for each article, which hands
 * LinkFollower the article's identity and the ways to open things. Taps are then read and followed
 * through LinkFollower, while figures go to the windows directly. The configured article is shared
 * by taps and tools, so configure has to come before them. When the page is left, forget cancels
 * what is still under way.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { latestRequest } from '../core/state/latest-request';
import { uptodateBookId } from '../core/settings/fixed-ids';
import { BookService } from '../library/books/book.service';
import { ContentAiService } from '../content_ai/content-ai.service';
import type { BodyShell } from '../content_ai/content-ai-records';
import { ContentTranslateStore } from '../content_ai/translate-job/content-translate.store';
import { isOxfordBook } from '../library/records/book-kinds';
import type { OpenBook } from '../article/chapters/book-chapters';
import { ArticleWindows } from '../article/dialogs/article-windows';
import { LinkFollower } from '../article/taps/link-follower';
import type { ArticleTap, TapOf } from '../article/taps/tap';
import { openPage } from '../article/ways/open-page';
import { collectGraphicIds } from '../toolkit/media/article-graphics';
import type { ContentScroller } from '../toolkit/reading/content-scroller';
import { shells } from './shells';
import { interactionTexts as texts } from './texts';

/**
 * The outline fields name the article whose outline is kept. They differ from contentId once the
 * reader has followed a link from one translation to another.
 */
export interface ContentTranslateInteractionConfig {
  bookId: string;
  contentId: string;
  bookTitle: string;
  bookType: string;
  bookVersion?: number;
  topicTitle: string;
  outlineContentId: string;
  outlineTitle: string;
  bodyShell: BodyShell;
}

/** The article of the translation page; readers that stay alive behind it have bodies of the same names. */
export const translatedBody = '.content-translate-body';

/** Follows what was tapped in the translated article, and shows what stands behind it: figures, films, its authors. */
@Injectable()
export class ContentTranslateInteractionService {
  private readonly router = inject(Router);
  private readonly books = inject(BookService);
  private readonly contentAi = inject(ContentAiService);
  private readonly links = inject(LinkFollower);
  private readonly store = inject(ContentTranslateStore);
  private readonly windows = inject(ArticleWindows);
  /**
   * Guards the lookup of figures, the one step here that waits before it opens a window.
   */
  private readonly requests = latestRequest();
  private article: ContentTranslateInteractionConfig | null = null;

  constructor() {
    this.windows.loadTopicWindowsAhead();
  }

  configure(article: ContentTranslateInteractionConfig, scroller: ContentScroller | null): void {
    // A list of figures still loading belongs to the article before; without this its window could
    // open over the new one.
    this.requests.cancel();
    this.article = article;
    const { bookId, contentId, bookVersion, topicTitle, bodyShell } = article;
    // The shell knows how links are written in this kind of body. It also tells whether the body
    // is a chapter, for which no video action is offered.
    const shell = shells[bodyShell];
    const isOxford = isOxfordBook({ type: article.bookType });
    this.links.show({
      bookId,
      contentId,
      bookVersion,
      isOxford,
      bodySelector: translatedBody,
      scroller,
      language: 'fa',
      readTap: (tapped) => shell.readTap(tapped, { contentId, topicTitle, isOxford }),
      actions: {
        // The contentId here is the one tapped and hides the article's own; the book stays the
        // same.
        article: ({ contentId, title, section, fragment }) => {
          const { bookTitle, bookType } = article;
          const query = { bookId, contentId, title, bookTitle, bookType, section, fragment };
          return openPage(this.router, { path: '/book-content', query });
        },
        topic: ({ contentId, title, section }) => {
          // An older edition is a book of its own, and its links lead to the current one.
          const current = this.store.getSnapshot()?.isOldEdition ? uptodateBookId : bookId;
          // The topic opened becomes its own outline: both ids, and both titles, are the same.
          const query = { bookId: current, contentId, title, section, outlineContentId: contentId, outlineTitle: title };
          return openPage(this.router, { path: '/content-viewer', query });
        },
        translation: (tap) => this.openTranslatedArticle(tap, article),
        ...(!shell.isChapter && { video: ({ video }) => this.windows.openReferenceVideo(video, article) }),
      },
    });
  }

  /** The page is left: what was asked for must not open over the next one. */
  forget(): void {
    this.requests.cancel();
    this.links.forget();
  }

  get openBook(): OpenBook {
    return this.links.openBook;
  }

  /**
   * A tap on plain text passes untouched. For a link or a figure the browser's own action is
   * stopped, since an anchor would otherwise navigate by itself.
   */
  onContentClick(event: Event): void {
    const tapped = event.target as Element;
    const tap = this.links.readTap(tapped);
    const figure = tapped.closest<HTMLImageElement>('img[data-book-figure]');
    if (!tap && !figure) return;
    event.preventDefault();
    event.stopPropagation();
    // For a figure inside a link, the link wins if it leads somewhere: around a link to another
    // article, that article opens. A link of kind place or nothing gives way to the figure.
    if (tap && !(figure && staysAtFigure(tap))) void this.links.follow(tap, tapped);
    else void this.windows.openFigure(figure!, this.article!.contentId);
  }

  /** All figures of the article: those that its text names and those that the library knows. */
  async openGraphicsFromTools(html: string): Promise<void> {
    const { article } = this;
    if (!article) return;
    const isCurrent = this.requests.begin();
    // A failed lookup counts as an empty list, so the figures named in the text are still shown.
    // If the text names A and B and the library B and C, the window gets A, B and C.
    const known = await firstValueFrom(this.books.loadContentGraphics(article.bookId, article.contentId)).catch(() => []);
    if (isCurrent())
      await this.windows.openGraphics(texts.graphics, [...new Set([...collectGraphicIds(html), ...known])], {
        ...article,
        language: 'fa',
      });
  }

  openContributorsFromTools(): Promise<void> {
    return this.links.openContributors();
  }

  /** Another article keeps the outline and the way back of the first one. */
  private async openTranslatedArticle(
    { contentId, title, section, fragment }: TapOf<'translation'>,
    { bookId, bookTitle, bookType, bookVersion, topicTitle, ...article }: ContentTranslateInteractionConfig,
  ): Promise<void> {
    // The store's outline comes first, then the configured one, then the article itself. Going
    // from A to B and on to C therefore keeps the outline of A. Without a snapshot the fields are
    // undefined and the fallbacks apply.
    const { outlineContentId, outlineTitle, returnUrl } = this.store.getSnapshot() ?? {};
    if (!bookId || !contentId) return;
    await this.contentAi.openTranslatedArticle({
      bookId,
      contentId,
      title,
      bookTitle,
      bookType: bookType || 'uptodate2',
      bookVersion,
      section,
      fragment,
      outlineContentId: outlineContentId || article.outlineContentId || article.contentId,
      outlineTitle: outlineTitle || article.outlineTitle || topicTitle || title,
      returnUrl,
    });
  }
}

/** Publishers put figures into links that lead to nothing but them. */
const staysAtFigure = ({ kind }: ArticleTap) => kind === 'place' || kind === 'nothing';
