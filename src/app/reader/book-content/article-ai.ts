/*
 * Runs translation, summary and study pack for whichever article `show` was last given, and does
 * nothing while that is null. Each action passes the article's html or title to the AI service
 * together with a context of book, content and book version. Translations share one busy signal
 * and summaries have a separate flag, so one of each can run side by side. A further signal tells
 * whether a Persian translation is already cached; it is checked again with every shown article
 * and after each full translation that succeeds.
 */
import { inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { latestRequest } from '../../core/state/latest-request';
import { bookContentFontScaleKey } from '../../core/settings/storage-keys';
import { finiteVersion, type ContentAiContext } from '../../content_ai/content-ai-records';
import { ContentAiService } from '../../content_ai/content-ai.service';
import type { LoadedArticle } from './open-article';
import { ReaderBook } from '../../article/reader-book';

/** What the AI does for the shown article. It tells the reader itself what went wrong. */
@Injectable()
export class ArticleAi {
  private readonly contentAi = inject(ContentAiService);
  private readonly router = inject(Router);
  private readonly book = inject(ReaderBook);
  /**
   * Numbers the cache checks, so that a slow answer about an earlier article cannot set the flag
   * of the present one.
   */
  private readonly cacheChecks = latestRequest();
  private article: LoadedArticle | null = null;
  /** The article or a passage of it is being translated; one at a time. */
  readonly contentTranslating = signal(false);
  readonly persianTranslationCached = signal(false);
  private isSummarizing = false;

  show(article: LoadedArticle | null): void {
    this.article = article;
    void this.refreshPersianTranslationCacheFlag();
  }

  /** Opens the article in Persian. */
  async translateContent(fontFamilyId: string): Promise<void> {
    // The work stays within `translate` until the cache check is through, so `contentTranslating`
    // remains true until then. If the translation throws, the check is skipped and the error
    // reaches the caller.
    await this.translate(async ({ html, title, bookTitle, bookType }, context) => {
      await this.contentAi.translateHtmlAndShow(html, title, context, {
        bodyShell: 'book-content',
        returnUrl: this.router.url,
        fontScaleStorageKey: bookContentFontScaleKey,
        fontFamilyId,
        isSpringerContent: bookType === 'springer',
        bookTitle,
        bookType,
      });
      await this.refreshPersianTranslationCacheFlag();
    });
  }

  async translateSelectedText(text: string): Promise<void> {
    await this.translate(({ title }, context) => this.contentAi.translateTextAndShow(text, title, context, { selection: true }));
  }

  async summarizeContent(language: 'fa' | 'en'): Promise<void> {
    // A second call during a running summary is dropped, not queued.
    if (!this.article || this.isSummarizing) return;
    this.isSummarizing = true;
    const { html, title } = this.article;
    try {
      await this.contentAi.summarizeHtmlAndShow(html, title, { ...this.contextOf(this.article), language });
    } finally {
      this.isSummarizing = false;
    }
  }

  /** Ends with the heading of the article to go to, if the reader chose one. */
  async openStudyPack(): Promise<string | undefined> {
    const { article } = this;
    if (!article) return undefined;
    const jump = await this.contentAi.showStudyPack(this.contextOf(article), { title: article.title });
    // The reader may have moved on while the study pack was open. A heading chosen there belongs
    // to the article it was opened for, so it is dropped once another one is shown.
    return article === this.article ? jump?.headingId : undefined;
  }

  private async translate(work: (article: LoadedArticle, context: ContentAiContext) => Promise<void>): Promise<void> {
    if (!this.article || this.contentTranslating()) return;
    this.contentTranslating.set(true);
    try {
      await work(this.article, this.contextOf(this.article));
    } finally {
      this.contentTranslating.set(false);
    }
  }

  private async refreshPersianTranslationCacheFlag(): Promise<void> {
    // Begun before the check for null, so that `show(null)` also outdates a check that is still
    // running.
    const isCurrent = this.cacheChecks.begin();
    // Cleared at once, since the old answer must not stand beside a new article during the wait.
    this.persianTranslationCached.set(false);
    if (!this.article) return;
    // A failed look into the cache counts as not cached.
    const known = await this.contentAi
      .peekCachedHtmlTranslation(this.article.html, this.contextOf(this.article))
      .catch(() => null);
    if (isCurrent()) this.persianTranslationCached.set(!!known);
  }

  private contextOf({ bookId, contentId }: LoadedArticle): ContentAiContext {
    return { bookId, contentId, bookVersion: finiteVersion(this.book.resolveActiveBook().version) };
  }
}
