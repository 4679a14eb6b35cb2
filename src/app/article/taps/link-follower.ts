import { inject, Injectable } from '@angular/core';
import { openExternalUrl } from '../../core/links/open-external-url';
import { latestRequest } from '../../core/state/latest-request';
import { applyChapterView } from '../../toolkit/chapter-layout/chapter-views';
import type { ReaderAnchor } from '../../toolkit/links/reader-routes';
import type { ContentScroller } from '../../toolkit/reading/content-scroller';
import {
  revealAbstractReference,
  revealContentSection,
  revealContentTarget,
  revealLexiReferences,
} from '../../toolkit/reveal/reveal';
import { ArticleBrands } from '../brands/article-brands';
import { BookChapters, fragmentOfRelatedObject, type OpenBook } from '../chapters/book-chapters';
import { ArticleWindows, type OpeningArticle } from '../dialogs/article-windows';
import { ReaderOverlays } from '../reader-overlays';
import { WayBack } from '../way-back';
import type { ArticleJump, ArticleTap, TapOf } from './tap';

/** What happens on a tap of each kind. `link` is what was tapped in the article. */
export type TapActions = { [Kind in ArticleTap['kind']]: (tap: TapOf<Kind>, link: Element) => unknown };

/** The text whose links are followed. What sets a chapter, a topic and an outline apart stands here. */
export interface FollowedText extends OpeningArticle {
  isOxford: boolean;
  /** The element that holds the text; readers that stay alive behind the page have bodies of the same names. */
  bodySelector: string;
  /** An outline beside the text. */
  companion?: HTMLElement | null;
  scroller: ContentScroller | null;
  /** By the rules of this kind of text; null for plain words. */
  readTap(tapped: Element): ArticleTap | null;
  /** What this kind does in its own way. */
  actions: Pick<TapActions, 'article'> & Partial<TapActions>;
  /** Marks the place before a link leads to another one in the text; without it, Back returns to the link while it is out of sight. */
  beforeMove?(): void;
}

/** Follows what was tapped in the text that the page shows. */
@Injectable()
export class LinkFollower {
  private readonly brands = inject(ArticleBrands);
  private readonly chapters = inject(BookChapters);
  private readonly overlays = inject(ReaderOverlays);
  private readonly windows = inject(ArticleWindows);
  private readonly jumps = latestRequest();
  private readonly ways = latestRequest();
  private text: FollowedText | null = null;

  /** What every kind of text does, unless it says otherwise. */
  private readonly actions: Omit<TapActions, 'article' | 'topic' | 'translation'> = {
    brands: (drug) => this.brands.tryOpenQuenzariDrug(drug.drugId, { ...drug, source: 'ir-badge' }),
    view: ({ view }) => applyChapterView(document.querySelector<HTMLElement>(this.shown.bodySelector)!, view),
    video: ({ video }) => this.windows.openVideo(video, this.shown),
    table: ({ table }, link) => this.openTable(table, link),
    pdf: ({ pdfId }) => this.windows.openArticlePdf(this.shown.bookId, pdfId),
    graphics: ({ title, ids }) => this.windows.openGraphics(title, ids, this.shown),
    contributors: () => this.openContributors(),
    authors: () => this.scrollToAuthors(),
    'chapter reference': ({ anchor }) => this.jumpTo(this.chapters.findReferencedChapter(anchor, this.openBook)),
    'related object': ({ anchor }) =>
      this.jumpTo(this.chapters.findRelatedObject(anchor, this.openBook), fragmentOfRelatedObject(anchor)),
    outside: ({ url }) => openExternalUrl(url, { navigateCurrentTabFallback: false }),
    place: ({ id }) => this.scrollToTarget(id),
    section: ({ name }) => this.scrollToSection(name),
    citation: ({ number }) => revealAbstractReference(number, this.shown.scroller, this.shown.bodySelector),
    abstract: ({ number, citation }) => this.windows.openAbstract(number, citation, this.shown),
    notes: ({ ids }) => revealLexiReferences(ids, this.shown.scroller, this.shown.bodySelector),
    top: () => this.shown.scroller?.scrollToPoint(0, 0, 350),
    nothing: () => undefined,
  };

  /** The page shows another text, or none: what the one before asked for must not open over it. */
  show(text: FollowedText | null): void {
    this.forget();
    this.text = text;
  }

  /** The page is left. */
  forget(): void {
    this.jumps.cancel();
    this.ways.cancel();
  }

  readTap(tapped: Element): ArticleTap | null {
    return this.text?.readTap(tapped) ?? null;
  }

  get openBook(): OpenBook {
    const { bookId, isOxford, options } = this.shown;
    return { ...options, bookId, isOxford };
  }

  async follow(tap: ArticleTap, link: Element): Promise<void> {
    const { text } = this;
    if (!text) return;
    const isNewest = this.ways.begin();
    const wayBack = text.beforeMove ? null : new WayBack(link, this.overlays);
    await this.act(tap, link);
    if (text.scroller && this.text === text && isNewest()) await wayBack?.offer(text.scroller);
  }

  async reveal({ section, fragment, outlineLabel }: ReaderAnchor): Promise<void> {
    if (section) await this.scrollToSection(section, outlineLabel);
    else if (fragment) await this.scrollToTarget(fragment, outlineLabel);
    else if (outlineLabel) await this.scrollToTarget(outlineLabel, outlineLabel);
  }

  openContributors(): Promise<void> {
    return this.windows.openContributors(this.shown, () => this.scrollToAuthors());
  }

  private get shown(): FollowedText {
    return this.text!;
  }

  private async act(tap: ArticleTap, link: Element): Promise<void> {
    const { actions, beforeMove } = this.shown;
    if (movesInText.has(tap.kind)) beforeMove?.();
    const action = { ...this.actions, ...actions }[tap.kind] as TapActions['nothing'] | undefined;
    await action?.(tap as TapOf<'nothing'>, link);
  }

  private async scrollToTarget(id: string, label?: string): Promise<boolean> {
    if (!this.text) return false;
    const { scroller, companion, bodySelector } = this.text;
    return revealContentTarget(id, scroller, bodySelector, 'content-target-highlight', companion, label || undefined);
  }

  private scrollToAuthors(): Promise<boolean> {
    return this.scrollToTarget('topicContributors');
  }

  private async scrollToSection(name: string, label?: string): Promise<void> {
    if (!this.text) return;
    const { scroller, companion, bodySelector } = this.text;
    await revealContentSection(name, scroller, bodySelector, companion, label || undefined);
  }

  /** `here`: where in the shown text the link leads when no other article holds its target. */
  private async jumpTo(finding: Promise<ArticleJump | null>, here?: string): Promise<void> {
    const { text } = this;
    const isCurrent = this.jumps.begin();
    const jump = await finding;
    if (!isCurrent() || !text) return;
    if (jump && jump.contentId !== text.contentId) await text.actions.article(jump, document.body);
    else if (here) await this.scrollToTarget(here);
  }

  private async openTable(table: TapOf<'table'>['table'], trigger: Element): Promise<void> {
    const link = await this.windows.openTable(table, this.shown.language);
    const tap = link && this.readTap(link);
    if (tap) await this.act(tap, trigger);
  }
}

/** Kinds that lead to another place of the same text. */
const movesInText = new Set<ArticleTap['kind']>(['notes', 'section', 'citation', 'place', 'top']);
