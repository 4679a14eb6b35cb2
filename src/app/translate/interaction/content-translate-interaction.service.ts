import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { openExternalUrl } from '../../core/links/open-external-url';
import { latestRequest } from '../../core/state/latest-request';
import type { BodyShell } from '../../content_ai/content-ai-records';
import { readArticleTap, readLink, type ArticleJump, type ArticleTap, type TappedArticle } from '../../reader/book-content/article-tap';
import { BookChapters, fragmentOfRelatedObject, type OpenBook } from '../../reader/book-content/book-chapters';
import { ReaderOverlays } from '../../reader/tools/reader-overlays';
import { applyChapterView } from '../../toolkit/chapter-layout/chapter-views';
import type { ContentScroller } from '../../toolkit/reading/content-scroller';
import { revealAbstractReference, revealContentSection, revealContentTarget } from '../../toolkit/reveal/reveal';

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

/** Follows what was tapped in the translated article. */
@Injectable()
export class ContentTranslateInteractionService {
  private readonly router = inject(Router);
  private readonly chapters = inject(BookChapters);
  private readonly overlays = inject(ReaderOverlays);
  private readonly jumps = latestRequest();
  private article: ContentTranslateInteractionConfig | null = null;

  configure(article: ContentTranslateInteractionConfig): void {
    this.jumps.cancel();
    this.article = article;
  }

  get openBook(): OpenBook {
    return { bookId: this.article?.bookId ?? '', isOxford: this.tapped.isOxford };
  }

  onContentClick(event: Event, scroller: ContentScroller): void {
    const tap = this.article && readArticleTap(event.target as Element, this.tapped);
    if (!tap) return;
    event.preventDefault();
    event.stopPropagation();
    void this.follow(tap, scroller);
  }

  private get tapped(): TappedArticle {
    const { contentId = '', bookType = '' } = this.article ?? {};
    return { contentId, pdfId: '', isOxford: bookType.trim().toLowerCase() === 'oxford' };
  }

  private async follow(tap: ArticleTap, scroller: ContentScroller): Promise<void> {
    switch (tap.kind) {
      case 'view':
        applyChapterView(document.querySelector<HTMLElement>(translatedBody)!, tap.view);
        return;
      case 'video':
        return this.openVideo(tap.video);
      case 'table':
        return this.openTable(tap.table, scroller);
      case 'chapter reference':
        return this.jumpTo(this.chapters.findReferencedChapter(tap.anchor, this.openBook), scroller);
      case 'related object': {
        const here = fragmentOfRelatedObject(tap.anchor);
        return this.jumpTo(this.chapters.findRelatedObject(tap.anchor, this.openBook), scroller, here);
      }
      case 'outside':
        await openExternalUrl(tap.url, { navigateCurrentTabFallback: false });
        return;
      case 'place':
        await revealContentTarget(tap.id, scroller, translatedBody);
        return;
      case 'section':
        return revealContentSection(tap.name, scroller, translatedBody);
      case 'citation':
        return revealAbstractReference(tap.number, scroller, translatedBody);
      case 'article':
        return this.navigateToBookContent(tap);
    }
  }

  /** `here`: where in the shown article the link leads when no other article holds its target. */
  private async jumpTo(finding: Promise<ArticleJump | null>, scroller: ContentScroller, here?: string): Promise<void> {
    const isCurrent = this.jumps.begin();
    const jump = await finding;
    if (!isCurrent()) return;
    if (jump && jump.contentId !== this.tapped.contentId) await this.navigateToBookContent(jump);
    else if (here) await revealContentTarget(here, scroller, translatedBody);
  }

  private async navigateToBookContent({ contentId, title, section, fragment }: ArticleJump): Promise<void> {
    if (!this.article) return;
    const { bookId, bookTitle, bookType } = this.article;
    const queryParams = { bookId, contentId, title, bookTitle: bookTitle || undefined, bookType: bookType || undefined, section, fragment };
    await this.router.navigate(['/book-content'], { queryParams });
  }

  private async openVideo(video: Extract<ArticleTap, { kind: 'video' }>['video']): Promise<void> {
    const { VideoDialogComponent } = await import('../../reader/book-content/video-dialog.component');
    const componentProps = { video, bookId: this.openBook.bookId };
    await this.overlays.present({ component: VideoDialogComponent, componentProps, cssClass: 't-sheet reader-video' });
  }

  private async openTable(table: Extract<ArticleTap, { kind: 'table' }>['table'], scroller: ContentScroller): Promise<void> {
    const { TableDialogComponent } = await import('../../reader/book-content/table-dialog.component');
    const link = await this.overlays.present<HTMLElement>({
      component: TableDialogComponent,
      componentProps: { table },
      cssClass: 't-sheet reader-table',
    });
    if (!link) return;
    await this.overlays.settled();
    await this.follow(readLink(link, this.tapped), scroller);
  }
}
