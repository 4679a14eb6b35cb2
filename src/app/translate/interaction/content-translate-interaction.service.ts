/*
 * Turns a click in the translated text into one action: revealing a place in the same body,
 * opening a window over it, or navigating to another page. The body shell of the configured
 * article decides how the tapped element is read, and the resulting kind then selects the action.
 * `configure` has to run before clicks mean anything, because the article and scroller set there
 * are used by nearly all that follows. Slow lookups share one request guard, so a newer lookup,
 * another article or leaving the page makes their late answers harmless.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { openExternalUrl } from '../../core/links/open-external-url';
import { latestRequest } from '../../core/state/latest-request';
import type { BodyShell } from '../../content_ai/content-ai-records';
import { ContentAiService } from '../../content_ai/content-ai.service';
import { ContentTranslateStore } from '../../content_ai/translate-job/content-translate.store';
import { BookService } from '../../library/books/book.service';
import { readArticleTap, readLink, type ArticleJump, type TappedArticle } from '../../reader/book-content/article-tap';
import { BookChapters, fragmentOfRelatedObject, type OpenBook } from '../../reader/book-content/book-chapters';
import { applyChapterView } from '../../toolkit/chapter-layout/chapter-views';
import { collectGraphicIds } from '../../toolkit/media/article-graphics';
import type { ContentScroller } from '../../toolkit/reading/content-scroller';
import {
  revealAbstractReference,
  revealContentSection,
  revealContentTarget,
  revealLexiReferences,
} from '../../toolkit/reveal/reveal';
import { interactionTexts as texts } from '../texts';
import { ArticleWindows } from './article-windows';
import { contributorsPlace, readTopicTap, type TopicTap } from './topic-tap';

/**
 * `bodyShell` chooses the reader of taps and the way films open. The outline fields are fallbacks,
 * used when the store's snapshot has no outline of its own.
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

/**
 * Picks the members of the union with this kind, so a handler can take their fields without
 * checking the kind again.
 */
type Tap<Kind extends TopicTap['kind']> = Extract<TopicTap, { kind: Kind }>;

/**
 * Stands in until the first `configure`, so the getters can read fields without a null check.
 */
const noArticle: ContentTranslateInteractionConfig = {
  bookId: '', contentId: '', bookTitle: '', bookType: '', topicTitle: '', outlineContentId: '', outlineTitle: '', bodyShell: 'content-viewer',
};

/** Follows what was tapped in the translated article, and shows what stands behind it: figures, films, its authors. */
@Injectable()
export class ContentTranslateInteractionService {
  private readonly router = inject(Router);
  private readonly books = inject(BookService);
  private readonly chapters = inject(BookChapters);
  private readonly contentAi = inject(ContentAiService);
  private readonly store = inject(ContentTranslateStore);
  private readonly windows = inject(ArticleWindows);
  /**
   * One guard for both the graphics and the chapter lookups: starting either outdates the other,
   * and only the latest may act.
   */
  private readonly requests = latestRequest();
  private article = noArticle;
  private scroller: ContentScroller | null = null;

  configure(article: ContentTranslateInteractionConfig, scroller: ContentScroller | null): void {
    // Comes before the exchange: a pending jump reads `article` again after its wait, and would
    // otherwise mix the old link with the new article's book.
    this.requests.cancel();
    this.article = article;
    this.scroller = scroller;
  }

  /** The page is left: what was asked for must not open over the next one. */
  forget(): void {
    this.requests.cancel();
  }

  get openBook(): OpenBook {
    return { bookId: this.article.bookId, isOxford: this.tapped.isOxford };
  }

  /**
   * A click that hits neither a link known to the reader nor a book figure keeps its normal
   * behaviour. When both are hit, the link wins unless its kind is place or nothing: a figure
   * inside a link to another article navigates, while one inside a link to a place opens enlarged.
   */
  onContentClick(event: Event): void {
    const tapped = event.target as Element;
    const tap = this.readTap(tapped);
    const figure = tapped.closest<HTMLImageElement>('img[data-book-figure]');
    if (!tap && !figure) return;
    // Has to happen before any waiting, because the browser's default action can't be stopped once
    // the handlers have returned.
    event.preventDefault();
    event.stopPropagation();
    // The else branch is reached only with a figure: either there is no tap, and the check above
    // guarantees one, or the tap gave way to it.
    if (tap && !(figure && staysAtFigure(tap))) void this.follow(tap);
    else void this.windows.openFigure(figure!, this.article.contentId);
  }

  /** All figures of the article: those that its text names and those that the library knows. */
  async openGraphicsFromTools(html: string): Promise<void> {
    const isCurrent = this.requests.begin();
    const { bookId, contentId } = this.article;
    // A failed request counts as an empty list, so the figures named in the text can still be
    // shown.
    const known = await firstValueFrom(this.books.loadContentGraphics(bookId, contentId)).catch(() => []);
    // The set drops repeats and keeps the first position: a, b from the text and b, c from the
    // library give a, b, c.
    if (isCurrent()) await this.windows.openGraphics(texts.graphics, [...new Set([...collectGraphicIds(html), ...known])], this.article);
  }

  openContributorsFromTools(): Promise<void> {
    return this.windows.openContributors(this.article, () => this.scrollToTarget(contributorsPlace));
  }

  private get tapped(): TappedArticle {
    const { contentId, bookType } = this.article;
    // Case and outer spaces don't matter: " Oxford " counts as Oxford, while "Oxford Handbook"
    // does not.
    return { contentId, pdfId: '', isOxford: bookType.trim().toLowerCase() === 'oxford' };
  }

  private readTap(tapped: Element): TopicTap | null {
    const { bodyShell } = this.article;
    return bodyShell === 'book-content' ? readArticleTap(tapped, this.tapped) : readTopicTap(tapped, bodyShell, this.article);
  }

  /**
   * Also receives links tapped inside the table window, not just clicks in the body. The result is
   * of no use to the callers here; returning it lets them wait for the end.
   */
  private async follow(tap: TopicTap): Promise<unknown> {
    const { scroller } = this;
    switch (tap.kind) {
      case 'view':
        return applyChapterView(document.querySelector<HTMLElement>(translatedBody)!, tap.view);
      case 'video':
        // Films of a book chapter open directly; those of the other shells first pass the check
        // for an address.
        return this.article.bodyShell === 'book-content'
          ? this.windows.openVideo(tap.video, this.article.bookId)
          : this.windows.openReferenceVideo(tap.video, this.article.bookId);
      case 'table':
        return this.openTable(tap);
      case 'pdf':
        return this.windows.openArticlePdf(this.article.bookId, tap.pdfId);
      case 'graphics':
        return this.windows.openGraphics(tap.title, tap.ids, this.article);
      case 'contributors':
        return this.openContributorsFromTools();
      case 'chapter reference':
        return this.jumpTo(this.chapters.findReferencedChapter(tap.anchor, this.openBook));
      case 'related object':
        // The fragment is the second choice, used when the lookup finds no other article.
        return this.jumpTo(this.chapters.findRelatedObject(tap.anchor, this.openBook), fragmentOfRelatedObject(tap.anchor));
      case 'outside':
        return openExternalUrl(tap.url, { navigateCurrentTabFallback: false });
      case 'place':
        return this.scrollToTarget(tap.id);
      case 'section':
        return revealContentSection(tap.name, scroller, translatedBody);
      case 'citation':
        return revealAbstractReference(tap.number, scroller, translatedBody);
      case 'notes':
        return revealLexiReferences(tap.ids, scroller, translatedBody);
      case 'top':
        return scroller?.scrollToPoint(0, 0, 350);
      case 'article':
        return this.navigateToBookContent(tap);
      case 'topic':
        return this.navigateToContent(tap);
      case 'translation':
        return this.openTranslatedArticle(tap);
    }
    // Kinds without a case, such as nothing, end here without effect, although their click was
    // already stopped.
    return undefined;
  }

  private async openTable({ table }: Tap<'table'>): Promise<void> {
    const link = await this.windows.openTable(table);
    // The link from the table goes through the same switch, so it may scroll the article, navigate
    // or open a further window.
    if (link) await this.follow(readLink(link, this.tapped));
  }

  private scrollToTarget(id: string): Promise<boolean> {
    return revealContentTarget(id, this.scroller, translatedBody);
  }

  /** `here`: where in the shown article the link leads when no other article holds its target. */
  private async jumpTo(finding: Promise<ArticleJump | null>, here?: string): Promise<void> {
    // Taken before the wait, so that a later lookup, `configure` or `forget` can outdate this one.
    const isCurrent = this.requests.begin();
    const jump = await finding;
    if (!isCurrent()) return;
    // Navigates only when the target is another article. If the lookup returns null or the article
    // already shown, the page scrolls to `here`, and without `here` nothing happens.
    if (jump && jump.contentId !== this.article.contentId) await this.navigateToBookContent(jump);
    else if (here) await this.scrollToTarget(here);
  }

  private async navigateToBookContent({ contentId, title, section, fragment }: ArticleJump): Promise<void> {
    const { bookId, bookTitle, bookType } = this.article;
    // The router leaves undefined parameters out of the address, whereas an empty string would
    // stay in it as a bare name.
    const queryParams = { bookId, contentId, title, bookTitle: bookTitle || undefined, bookType: bookType || undefined, section, fragment };
    await this.router.navigate(['/book-content'], { queryParams });
  }

  private async navigateToContent({ contentId, title, section }: Tap<'topic'>): Promise<void> {
    const { bookId } = this.article;
    // The target becomes its own outline, unlike a translated article, which carries the present
    // outline along.
    const queryParams = { bookId, contentId, title, section, outlineContentId: contentId, outlineTitle: title };
    await this.router.navigate(['/content-viewer'], { queryParams });
  }

  /** Another article keeps the outline and the way back of the first one. */
  private async openTranslatedArticle({ contentId, title, section, fragment }: Tap<'translation'>): Promise<void> {
    // The target's id is `contentId`; the id of the article being left stays reachable as
    // `article.contentId`.
    const { bookId, bookTitle, bookType, bookVersion, topicTitle, ...article } = this.article;
    // Without a snapshot all three are undefined: the outline falls back to the configuration,
    // while `returnUrl` stays undefined.
    const { outlineContentId, outlineTitle, returnUrl } = this.store.getSnapshot() ?? {};
    if (!bookId || !contentId) return;
    // The outline falls through empty values in order: going from article A to B with no outline
    // in the snapshot or the configuration makes A the outline. Its title ends, if need be, with
    // the target's own.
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
const staysAtFigure = ({ kind }: TopicTap) => kind === 'place' || kind === 'nothing';
