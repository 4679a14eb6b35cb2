/*
 * Takes what a tap in the article means and carries it out: scrolling within the text, going to
 * another article, or opening a dialog, a PDF, a video or an outside address. `follow` is the way
 * in for taps; it hands the work to `lead` and afterwards offers a way back. `reveal` brings the
 * reader to an anchor without such an offer. All of it works on the place last given to `show`,
 * and whatever has to wait checks afterwards whether that place or request still counts.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { openExternalUrl } from '../../core/links/open-external-url';
import { latestRequest } from '../../core/state/latest-request';
import { loadAhead } from '../../core/ui/load-ahead';
import { applyChapterView } from '../../toolkit/chapter-layout/chapter-views';
import type { ContentScroller } from '../../toolkit/reading/content-scroller';
import { revealAbstractReference, revealContentSection, revealContentTarget } from '../../toolkit/reveal/reveal';
import { ReaderOverlays } from '../tools/reader-overlays';
import { WayBack } from '../tools/way-back';
import { ArticlePdf } from './article-pdf';
import { readArticleTap, type ArticleJump, type ArticleTap, type TappedArticle } from './article-tap';
import { BookChapters, fragmentOfRelatedObject, type OpenBook } from './book-chapters';
import { DrugBrands } from './drug-brands';
import type { LoadedArticle } from './open-article';
import { ReaderBook } from './reader-book';
import type { ReaderAnchor, ReaderQuery } from './reader-query';

const articleBody = '.book-content-body';
/**
 * Imported on demand, which keeps the dialogs out of this file's own bundle. The constructor hands
 * the same functions to `loadAhead`.
 */
const tableDialog = () => import('./table-dialog.component').then((m) => m.TableDialogComponent);
const videoDialog = () => import('./video-dialog.component').then((m) => m.VideoDialogComponent);

/** The elements of the page in which links find their targets. */
export interface ArticlePlace {
  article: LoadedArticle;
  query: ReaderQuery;
  body: HTMLElement;
  companion: HTMLElement | null;
  scroller: ContentScroller;
}

/** Follows what was tapped in the shown article. */
@Injectable()
export class ArticleLinks {
  private readonly router = inject(Router);
  private readonly overlays = inject(ReaderOverlays);
  private readonly book = inject(ReaderBook);
  private readonly chapters = inject(BookChapters);
  private readonly brands = inject(DrugBrands);
  private readonly pdf = inject(ArticlePdf);
  /**
   * Two separate counts: `jumps` for lookups of a target in other chapters, `ways` for offers of a
   * way back. A new tap outdates the offer of the one before, but it leaves a running lookup alone
   * unless it starts one itself.
   */
  private readonly jumps = latestRequest();
  private readonly ways = latestRequest();
  private place: ArticlePlace | null = null;

  constructor() {
    loadAhead(tableDialog, videoDialog);
  }

  show(place: ArticlePlace | null): void {
    // A lookup begun in the former article must not navigate away from the new one when it ends.
    this.jumps.cancel();
    this.overlays.restart();
    this.place = place;
  }

  /** What decides where a link of the shown article leads. */
  get tapped(): TappedArticle {
    // Without a place the ids are empty strings and `isOxford` is false, so callers need no check
    // for null.
    const { contentId = '', pdfId = '', bookType = '' } = this.place?.article ?? {};
    return { contentId, pdfId, isOxford: bookType === 'oxford' };
  }

  get openBook(): OpenBook {
    return { ...this.book.options(), bookId: this.place?.query.bookId ?? '', isOxford: this.tapped.isOxford };
  }

  async follow(tap: ArticleTap, link: Element): Promise<void> {
    const isNewest = this.ways.begin();
    // Kept from before the wait, to be compared with the place that is shown when the lead has
    // ended.
    const { place } = this;
    // Created before `lead` runs, while the page still stands where the link was tapped.
    const wayBack = new WayBack(link, this.overlays);
    await this.lead(tap, link);
    // No offer if another article came up meanwhile or a later tap has begun. With taps A and B in
    // quick succession, A may finish last, yet just B can offer its way back.
    if (place && this.place === place && isNewest()) await wayBack.offer(place.scroller);
  }

  private async lead(tap: ArticleTap, link: Element): Promise<void> {
    switch (tap.kind) {
      case 'brands':
        this.brands.tryOpenQuenzariDrug(tap.drugId, tap.drugName, 'ir-badge');
        return;
      case 'view':
        if (this.place) applyChapterView(this.place.body, tap.view);
        return;
      case 'video':
        return this.openVideo(tap.video);
      case 'table':
        return this.openTable(tap.table, link);
      case 'pdf':
        return this.pdf.openArticlePdf(this.openBook.bookId, tap.pdfId);
      case 'chapter reference':
        // No fallback is given here: if no other article is found, nothing moves.
        return this.jumpTo(this.chapters.findReferencedChapter(tap.anchor, this.openBook));
      case 'related object':
        // The object may stand in the shown article itself, so its fragment goes along as the
        // place to scroll to.
        return this.jumpTo(this.chapters.findRelatedObject(tap.anchor, this.openBook), fragmentOfRelatedObject(tap.anchor));
      case 'outside':
        await openExternalUrl(tap.url, { navigateCurrentTabFallback: false });
        return;
      case 'place':
        return this.scrollToTarget(tap.id);
      case 'section':
        return this.scrollToSection(tap.name);
      case 'citation':
        return revealAbstractReference(tap.number, this.place?.scroller, articleBody);
      case 'article':
        return this.navigateToBookContent(tap);
    }
  }

  /**
   * The first one given wins: section, then fragment, then label. A label by itself serves as the
   * id to look for too.
   */
  async reveal({ section, fragment, outlineLabel }: ReaderAnchor): Promise<void> {
    if (section) await this.scrollToSection(section, outlineLabel);
    else if (fragment) await this.scrollToTarget(fragment, outlineLabel);
    else if (outlineLabel) await this.scrollToTarget(outlineLabel, outlineLabel);
  }

  private async scrollToTarget(id: string, label?: string): Promise<void> {
    if (!this.place) return;
    const { scroller, companion } = this.place;
    await revealContentTarget(id, scroller, articleBody, 'content-target-highlight', companion, label || undefined);
  }

  private async scrollToSection(name: string, label?: string): Promise<void> {
    if (!this.place) return;
    const { scroller, companion } = this.place;
    await revealContentSection(name, scroller, articleBody, companion, label || undefined);
  }

  /** `here`: where in the shown article the link leads when no other article holds its target. */
  private async jumpTo(finding: Promise<ArticleJump | null>, here?: string): Promise<void> {
    // Starting a lookup outdates the one before it, so of two quick taps on references the later
    // decides where the reader goes.
    const isCurrent = this.jumps.begin();
    const jump = await finding;
    if (!isCurrent()) return;
    // A jump to the article already shown is no navigation. It is treated like a lookup that found
    // nothing, and `here`, if given, is scrolled to.
    if (jump && jump.contentId !== this.tapped.contentId) await this.navigateToBookContent(jump);
    else if (here) await this.scrollToTarget(here);
  }

  private async navigateToBookContent({ contentId, title, section, fragment }: ArticleJump): Promise<void> {
    if (!this.place) return;
    const { bookId, bookTitle, fromToc, tocPath } = this.place.query;
    const bookType = this.book.bookType();
    // The router leaves parameters that are undefined out of the address, so `fromToc` appears as
    // 1 or not at all. The book type comes from the reader's book, the other book details from the
    // present query.
    await this.router.navigate(['/book-content'], {
      queryParams: { bookId, contentId, title, bookTitle, bookType, fromToc: fromToc ? '1' : undefined, tocPath, section, fragment },
    });
  }

  private async openVideo(video: Extract<ArticleTap, { kind: 'video' }>['video']): Promise<void> {
    const componentProps = { video, bookId: this.openBook.bookId, options: this.book.options() };
    await this.overlays.present({ component: await videoDialog(), componentProps, cssClass: 't-sheet reader-video' });
  }

  private async openTable(table: Extract<ArticleTap, { kind: 'table' }>['table'], trigger: Element): Promise<void> {
    // The dialog ends with the link that was tapped in the table, or with nothing when it was just
    // closed.
    const link = await this.overlays.present<HTMLElement>({
      component: await tableDialog(),
      componentProps: { table },
      cssClass: 't-sheet reader-table',
    });
    if (!link) return;
    // The link is followed after the overlays have settled, because it may scroll the page or open
    // the next dialog.
    await this.overlays.settled();
    const tap = readArticleTap(link, this.tapped);
    // Goes through `lead` and not `follow`: the outer `follow` is still waiting and makes the one
    // offer of a way back, from the link in the article. A table that links to another table comes
    // through here again.
    if (tap) await this.lead(tap, trigger);
  }
}
