import { inject, Injectable, signal } from '@angular/core';
import { type ContentAiContext, type ContentTranslateDisplayOptions } from '../content_ai/content-ai-records';
import { ContentAiService } from '../content_ai/content-ai.service';
import { rememberPrepared } from '../content_ai/prepared-html';
import { latestRequest } from '../core/state/latest-request';
import { whenIdle } from '../core/ui/when-idle';
import { titleOutside, type EditionNote } from './edition-note';
import { ReaderBook } from './reader-book';
import type { ShownArticle } from './shown-article';

/** An article as the AI gets it. */
export interface ArticleForAi extends ShownArticle {
  html: string;
  edition: EditionNote | null;
  /** It lies in a package: the server is not asked whether somebody translated it. */
  isFromPackage?: boolean;
}

/** What the AI does for the shown article. It tells the reader itself what went wrong. */
@Injectable()
export class ArticleAi {
  private readonly contentAi = inject(ContentAiService);
  private readonly book = inject(ReaderBook);
  private readonly cacheChecks = latestRequest();
  private article: ArticleForAi | null = null;
  /** The article or a passage of it is being translated; one at a time. */
  readonly contentTranslating = signal(false);
  readonly persianTranslationCached = signal(false);
  private isSummarizing = false;

  show(article: ArticleForAi | null): void {
    this.article = article;
    this.persianTranslationCached.set(false);
    const isCurrent = this.cacheChecks.begin();
    if (!article) return;
    rememberPrepared(article.html);
    // The look-up colours a dot only, and sends the whole article for it: the text stands first.
    void whenIdle().then(async () => {
      if (isCurrent()) await this.refreshPersianTranslationCacheFlag();
    });
  }

  /** Opens the article in Persian. */
  async translateContent(display: ContentTranslateDisplayOptions): Promise<void> {
    await this.translate(async ({ html, title, edition }, context) => {
      await this.contentAi.translateHtmlAndShow(html, title, context, { ...display, edition });
    });
    // It sends the whole article, for a dot at the button.
    void this.refreshPersianTranslationCacheFlag();
  }

  async translateSelectedText(text: string): Promise<void> {
    await this.translate((article, context) =>
      this.contentAi.translateTextAndShow(text, titleOutside(article), context, { selection: true }),
    );
  }

  async summarizeContent(language: 'fa' | 'en'): Promise<void> {
    if (!this.article || this.isSummarizing) return;
    this.isSummarizing = true;
    const { html } = this.article;
    try {
      await this.contentAi.summarizeHtmlAndShow(html, titleOutside(this.article), { ...this.contextOf(this.article), language });
    } finally {
      this.isSummarizing = false;
    }
  }

  /** Ends with the heading of the article to go to, if the reader chose one. */
  async openStudyPack(): Promise<string | undefined> {
    const { article } = this;
    if (!article) return undefined;
    const jump = await this.contentAi.showStudyPack(this.contextOf(article), {
      title: titleOutside(article),
      html: article.html,
    });
    return article === this.article ? jump?.headingId : undefined;
  }

  private async translate(work: (article: ArticleForAi, context: ContentAiContext) => Promise<void>): Promise<void> {
    if (!this.article || this.contentTranslating()) return;
    this.contentTranslating.set(true);
    try {
      await work(this.article, this.contextOf(this.article));
    } finally {
      this.contentTranslating.set(false);
    }
  }

  private async refreshPersianTranslationCacheFlag(): Promise<void> {
    const isCurrent = this.cacheChecks.begin();
    this.persianTranslationCached.set(false);
    if (!this.article || this.article.isFromPackage) return;
    const known = await this.contentAi
      .peekCachedHtmlTranslation(this.article.html, this.contextOf(this.article))
      .catch(() => null);
    if (isCurrent()) this.persianTranslationCached.set(!!known);
  }

  private contextOf({ bookId, contentId }: ArticleForAi): ContentAiContext {
    return { bookId, contentId, ...this.book.editionForAi() };
  }
}
