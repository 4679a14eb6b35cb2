import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ContentTranslateStore } from '../content_ai/translate-job/content-translate.store';
import type { ContentTranslateState } from '../content_ai/translate-job/translate-job';
import { inPieces } from '../core/ui/in-pieces';
import { BookService } from '../library/books/book.service';
import { holdBackTheRest } from '../article/beginning-first';
import { ArticleBrands } from '../article/brands/article-brands';
import { BookChapters } from '../article/chapters/book-chapters';
import { completeLayout } from '../article/chapters/complete-layout';
import { ArticleImages } from '../article/figures/article-images';
import { PlaceAcrossLanguages } from '../article/place-across-languages';
import { PlaceKeeper } from '../article/reading-place';
import { ArticleHighlights } from '../article/selection/article-highlights';
import { markArticleParts } from '../toolkit/chapter-layout/article-parts';
import { wrapContentTables } from '../toolkit/chapter-layout/wrap-tables';
import { keepMeasuresOnLine } from '../toolkit/doses/keep-on-line';
import { markEnglishIslands, markIslandsInPieces } from '../toolkit/html/english-islands';
import type { ContentScroller } from '../toolkit/reading/content-scroller';
import { revealContentTarget } from '../toolkit/reveal/reveal';
import { ContentTranslateInteractionService, translatedBody } from './content-translate-interaction.service';
import { shells } from './shells';
import { translateTexts } from './texts';

/** While blocks arrive, each brings a new body: what takes requests waits until it stands. */
const settleMs = 120;
const scrollAfterMs = { complete: 280, error: 280, translating: 480 };

/** Adds to the article's text what belongs to it: tables that scroll, pictures, the reader's highlights. */
@Injectable()
export class ShownTranslation {
  private readonly books = inject(BookService);
  private readonly brands = inject(ArticleBrands);
  private readonly chapters = inject(BookChapters);
  private readonly highlights = inject(ArticleHighlights);
  private readonly interaction = inject(ContentTranslateInteractionService);
  private readonly otherLanguage = inject(PlaceAcrossLanguages);
  private readonly store = inject(ContentTranslateStore);
  private images: ArticleImages | null = null;
  /** Ends when all of the text stands in the page. */
  private standing = Promise.resolve();

  constructor() {
    this.highlights.notSavedText = translateTexts.highlightNotSaved;
    this.brands.noticeButton = translateTexts.fine;
  }

  /** For a body that was just rendered. Call the answer before another takes its place. */
  complete(body: HTMLElement, state: ContentTranslateState, scroller: ContentScroller): () => void {
    const { isChapter, isArticle } = shells[state.bodyShell];
    if (isChapter) {
      completeLayout(body);
      void this.chapters.linkReferences(body, this.interaction.openBook);
    } else {
      wrapContentTables(body);
      markArticleParts(body);
    }
    keepMeasuresOnLine(body, () => this.standing);
    const isPersian = body.dir === 'rtl';
    if (isPersian && !isChapter) markEnglishIslands(body);
    this.standing = isPersian && isChapter ? this.markChapter(body, state) : Promise.resolve();
    if (!isArticle) return () => {};
    const images = new ArticleImages(body, {
      orderedIds: state.imageIds ?? [],
      load: (ids) => firstValueFrom(this.books.loadBookImages(state.bookId, ids)),
      scrollElement: () => scroller.getScrollElement(),
    });
    this.images = images;
    const giveUp = this.onceItStands(settleMs, async () => {
      void images.start();
      this.showBrands(body, state);
      await this.restoreHighlights(body, state, scroller);
    });
    return () => {
      giveUp();
      images.stop();
      this.highlights.forget();
    };
  }

  /** Puts the pictures on show into a copy of the article, and those to which nobody has scrolled yet. */
  async fillCopy(copy: ParentNode): Promise<void> {
    await this.images?.fillCopy(copy);
  }

  /** No line is seen before its doses stand in their order: the rest of a long chapter comes after its first screen. */
  private async markChapter(body: HTMLElement, { fontScale }: ContentTranslateState): Promise<void> {
    const bring = holdBackTheRest(body, fontScale);
    try {
      await inPieces(markIslandsInPieces(body, bring), () => body.isConnected);
    } finally {
      bring();
    }
  }

  /** Leads to the line that was read in English, which is known once that page is left. Call the answer to give it up. */
  scrollToKeptPlace(body: HTMLElement, state: ContentTranslateState, scroller: ContentScroller): () => void {
    if (!shells[state.bodyShell].isChapter) return () => {};
    return this.onceItStands(settleMs, () => this.goToKeptPlace(body, state, scroller));
  }

  /** After a while, when all of the text is there. Call the answer to give it up. */
  private onceItStands(ms: number, act: () => Promise<void>): () => void {
    let isWanted = true;
    const timer = setTimeout(async () => {
      await this.standing;
      if (isWanted) await act();
    }, ms);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }

  /** The chapter is about to open in English. */
  async keepPlace(body: HTMLElement | undefined, state: ContentTranslateState, scroller: ContentScroller): Promise<void> {
    if (!body) return;
    const keeper = new PlaceKeeper(body, await scroller.getScrollElement(), scroller);
    this.otherLanguage.keep(state, keeper.place);
    keeper.stop();
  }

  private async goToKeptPlace(body: HTMLElement, state: ContentTranslateState, scroller: ContentScroller): Promise<void> {
    const place = this.otherLanguage.take(state);
    if (!place) return;
    const keeper = new PlaceKeeper(body, await scroller.getScrollElement(), scroller);
    keeper.stop();
    await keeper.returnTo(place);
  }

  /** Leads to the place that the article was opened for, as soon as it is there. Call the answer to give it up. */
  scrollToPending(state: ContentTranslateState, scroller: ContentScroller): () => void {
    const { status, bodyShell, pendingSection, pendingFragment } = state;
    const target = pendingSection || pendingFragment;
    if (!target || !shells[bodyShell].isArticle || status === 'ready') return () => {};
    return this.onceItStands(scrollAfterMs[status], async () => {
      const isFound = await revealContentTarget(target, scroller, translatedBody);
      if (isFound || status !== 'translating') this.store.clearPendingScrollTarget();
    });
  }

  private showBrands(body: HTMLElement, { bookId, contentId, bookTitle, title }: ContentTranslateState): void {
    this.brands.show({ bookId, contentId, folderName: '', titles: `${bookTitle} ${title}` }, body);
  }

  private async restoreHighlights(body: HTMLElement, state: ContentTranslateState, scroller: ContentScroller): Promise<void> {
    const focusText = state.pendingFocusHighlightText ?? '';
    await this.highlights.restore(state, body, focusText, scroller);
    if (focusText && body.isConnected) this.store.clearPendingFocusHighlight();
  }
}
