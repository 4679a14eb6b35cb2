import { inject, Injectable, signal, type OnDestroy } from '@angular/core';
import { Router } from '@angular/router';
import { bookContentFontScaleKey } from '../../core/settings/storage-keys';
import { readFontScale } from '../../toolkit/reading/font-scale';
import type { ContentScroller } from '../../toolkit/reading/content-scroller';
import { ArticleBookmark } from '../../article/article-bookmark';
import { afterPaint } from '../../core/ui/after-paint';
import { loadReadingFonts } from '../../core/ui/load-reading-fonts';
import { paintBeginningFirst } from '../../article/beginning-first';
import { PlaceAcrossLanguages } from '../../article/place-across-languages';
import { PlaceKeeper, type ReadingPlace } from '../../article/reading-place';
import { Visits } from '../../article/visits';
import { ArticleHighlights } from '../../article/selection/article-highlights';
import { ArticleAi } from '../../article/article-ai';
import type { BrandedText } from '../../article/brands/brand-sources';
import { ReaderBook } from '../../article/reader-book';
import { LinkFollower } from '../../article/taps/link-follower';
import { ArticlePdf } from '../../article/pdf/article-pdf';
import { ArticlePictures } from './article-pictures';
import { BookChapters } from '../../article/chapters/book-chapters';
import { completeLayout } from '../../article/chapters/complete-layout';
import { ArticleBrands } from '../../article/brands/article-brands';
import { linksOfChapter } from './chapter-links';
import type { LoadedArticle } from './open-article';
import { keepMeasuresOnLine } from '../../toolkit/doses/keep-on-line';
import { hasAnchor, wantsPlace, type ReaderAnchor, type ReaderQuery } from '../../toolkit/links/reader-routes';
import { ReaderTools } from './reader-tools';

/** When, in milliseconds, what paints over the text or moves it comes to a freshly shown article. */
const comesAfter = { highlights: 100, anchor: 280 };

const pause = (ms: number) => new Promise((done) => setTimeout(done, ms));

interface Shown {
  article: LoadedArticle;
  keeper: PlaceKeeper;
}

/** Brings everything that works on an article to the one that the page shows, and takes it off again. */
@Injectable()
export class ArticleStage implements OnDestroy {
  private readonly ai = inject(ArticleAi);
  private readonly articlePdf = inject(ArticlePdf);
  private readonly book = inject(ReaderBook);
  private readonly bookmarks = inject(ArticleBookmark);
  private readonly brands = inject(ArticleBrands);
  private readonly chapters = inject(BookChapters);
  private readonly highlights = inject(ArticleHighlights);
  private readonly links = inject(LinkFollower);
  private readonly otherLanguage = inject(PlaceAcrossLanguages);
  private readonly pictures = inject(ArticlePictures);
  private readonly router = inject(Router);
  private readonly tools = inject(ReaderTools);
  private readonly visits = new Visits();
  private shown: Shown | null = null;
  /** The article's element once its text stands in it. */
  readonly body = signal<HTMLElement | null>(null);

  ngOnDestroy(): void {
    this.clear();
  }

  /** The page goes to an address, or back to one. Answers with the line at which the reader goes on. */
  begin(visit: string, isReturning: boolean): ReadingPlace | undefined {
    return this.visits.begin(visit, isReturning);
  }

  /** Remembers the line for whoever comes back. */
  leave(): void {
    if (this.shown) this.visits.leave(this.shown.keeper.place);
  }

  returnTo(place: ReadingPlace): void {
    void this.shown?.keeper.returnTo(place);
  }

  /**
   * `reading` holds the article and what stands beside it; it was rendered just now and not painted yet. `known`: the line at
   * which the reader goes on.
   */
  async show(
    article: LoadedArticle,
    reading: HTMLElement,
    scroller: ContentScroller,
    query: ReaderQuery,
    known?: ReadingPlace,
  ): Promise<void> {
    const body = reading.querySelector<HTMLElement>('.book-content-body')!;
    const companion = reading.querySelector<HTMLElement>('.book-content-companion');
    // The tools stand beside the text from its first moment: a tap on them must not be missed.
    this.ai.show({ ...article, edition: this.book.editionNote() });
    this.bookmarks.show(article.isBookmarked);
    this.links.show(linksOfChapter({ article, query, companion, scroller }, this.book, this.articlePdf, this.router));
    completeLayout(body);
    keepMeasuresOnLine(body);
    this.pictures.show(article, body, scroller, query.openFigureId);
    const place = this.otherLanguage.take(article) ?? known;
    if (!place?.line && !wantsPlace(query)) paintBeginningFirst(body, readFontScale(bookContentFontScaleKey));
    this.body.set(body);
    void this.chapters.linkReferences(body, this.links.openBook);
    const scrollElement = await scroller.getScrollElement();
    if (!body.isConnected) return;
    const keeper = new PlaceKeeper(body, scrollElement, scroller);
    this.shown = { article, keeper };
    if (place) void keeper.returnTo(place);
    await afterPaint();
    void loadReadingFonts();
    if (!body.isConnected) return;
    this.pictures.load();
    if (companion) this.pictures.showCompanion(article, companion);
    this.brands.show(this.brandedText(article), body);
    await pause(comesAfter.highlights);
    if (!body.isConnected) return;
    void this.highlights.restore(article, body, query.highlightText, scroller);
    if (hasAnchor(query.anchor) && !place) await this.reveal(query.anchor, comesAfter.anchor - comesAfter.highlights);
  }

  /** The translation of the article is about to open. */
  leaveForTranslation(): void {
    if (this.shown) this.otherLanguage.keep(this.shown.article, this.shown.keeper.place);
  }

  /** The page is in front again, maybe since the reader switched back from the translation. */
  resume(): void {
    const place = this.shown && this.otherLanguage.take(this.shown.article);
    if (place) void this.shown!.keeper.returnTo(place);
  }

  /** Leads to a place in the shown article. */
  async reveal(anchor: ReaderAnchor, delay = comesAfter.anchor): Promise<void> {
    const { shown } = this;
    await pause(delay);
    if (shown === this.shown) await this.links.reveal(anchor);
  }

  private brandedText({ bookId, contentId, bookTitle, title }: LoadedArticle): BrandedText {
    return { bookId, contentId, folderName: this.book.resolveActiveBook().folderName ?? '', titles: `${bookTitle} ${title}` };
  }

  clear(): void {
    this.shown?.keeper.stop();
    this.shown = null;
    this.body.set(null);
    this.highlights.forget();
    this.links.show(null);
    this.pictures.stop();
    this.brands.reset();
    this.tools.pdf.reset();
    this.articlePdf.reset();
    this.ai.show(null);
    this.bookmarks.show(false);
  }
}
