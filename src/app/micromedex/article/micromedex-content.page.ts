/*
 * Loads the article that the query names and shows it in a frame, with matching brands over it for
 * one module. A new query sets the article and starts loadContent, which empties the page, waits
 * for the answer and fills the signals that the template reads. Only the newest request may write
 * to them. On a native phone the loaded frame is then handed to the scroller.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, inject, signal, viewChild } from '@angular/core';
import { addIcons } from 'ionicons';
import { alertCircleOutline } from 'ionicons/icons';
import type { ParamMap } from '@angular/router';
import { ArticleWaitingComponent } from '../../article/article-waiting.component';
import { ArticleBrands } from '../../article/brands/article-brands';
import { BrandBannerComponent } from '../../article/brands/brand-banner.component';
import { QuenzariDrugSheetComponent } from '../../article/drug-sheet/drug-sheet.component';
import { ReaderOverlays } from '../../article/reader-overlays';
import { buildApiUrl } from '../../core/platform/api-address';
import { isNativeMobile, isPlainWebBuild } from '../../core/platform/runtime';
import { latestRequest } from '../../core/state/latest-request';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { buildMicromedexBrowseRoute } from '../../library/drug-references/drug-routes';
import type { QuenzariSourceMatch } from '../../library/drug-references/quenzari-records';
import { OutsideFrameDirective, type FrameContent } from '../../toolkit/frames/outside-frame.directive';
import type { MicromedexModuleKey } from '../micromedex-records';
import { asReply, MicromedexService } from '../micromedex.service';
import { ModuleBook, readModule } from '../module-book';
import { ModuleHeadComponent } from '../module-head.component';
import { articleTexts as texts, frameTexts } from '../texts';
import { MicromedexFrameScroller } from './frame-scroller';

/**
 * An articleId of 0 stands for a missing or unreadable number; anchorId is absent where the query
 * has no usable one.
 */
interface ShownArticle {
  module: MicromedexModuleKey;
  articleId: number;
  anchorId?: number;
}

function articleOf(query: ParamMap, before: MicromedexModuleKey): ShownArticle {
  const anchor = query.get('anchorId')?.trim();
  return {
    module: readModule(query, before),
    articleId: Number(query.get('articleId')) || 0,
    ...(anchor && Number.isFinite(Number(anchor)) && { anchorId: Number(anchor) }),
  };
}

/** One article, as a document of its own in a frame. */
@Component({
  selector: 'app-micromedex-content',
  imports: [
    ArticleWaitingComponent,
    BrandBannerComponent,
    OutsideFrameDirective,
    ModuleHeadComponent,
    PageStateComponent,
    QuenzariDrugSheetComponent,
    SharedModule,
  ],
  providers: [ArticleBrands, ModuleBook, ReaderOverlays],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './micromedex-content.page.html',
  styleUrl: '../../article/framed-page.css',
})
export class MicromedexContentPage {
  private readonly micromedex = inject(MicromedexService);
  private readonly requests = latestRequest();
  private readonly overlays = inject(ReaderOverlays);
  private readonly frameScroll = new MicromedexFrameScroller();
  /**
   * Set when loading starts, so the same query coming again asks nothing, even after a failure.
   */
  private loadedArticleKey = '';
  private article: ShownArticle = { module: 'drugref', articleId: 0 };
  protected readonly book = inject(ModuleBook);
  protected readonly brands = inject(ArticleBrands);

  protected readonly texts = texts;
  protected readonly frame = frameTexts;
  protected readonly pageTitle = signal('');
  protected readonly loading = signal(true);
  protected readonly error = signal('');
  protected readonly content = signal<FrameContent | null>(null);

  protected readonly outside = viewChild(OutsideFrameDirective);

  constructor() {
    addIcons({ alertCircleOutline });
    // The scroller also listens to the window and holds timers, which would outlive the page.
    inject(DestroyRef).onDestroy(() => this.frameScroll.detach());
    this.book.query.subscribe((query) => {
      const article = articleOf(query, this.article.module);
      // Folder 'db', module 'drugref' and article 42 give 'db:drugref:42'. Title and anchor are
      // not in it, so a query that differs only in those changes nothing here.
      const key = [this.book.fields().folderName, article.module, article.articleId].join(':');
      if (key === this.loadedArticleKey) return;
      this.loadedArticleKey = key;
      // Must be set before loadContent, which reads the article from this field.
      this.article = article;
      this.pageTitle.set(query.get('pageTitle')?.trim() || texts.usualTitle);
      void this.loadContent();
    });
  }

  ionViewWillEnter(): void {
    // The module is read when the way back is taken, not on entering, so an article changed
    // meanwhile counts.
    this.overlays.enter(() => this.book.back((book) => buildMicromedexBrowseRoute({ ...book, module: this.article.module })));
  }

  ionViewWillLeave(): void {
    this.overlays.leave();
  }

  protected async loadContent(): Promise<void> {
    const { article } = this;
    // From here on, answers to earlier requests are no longer current.
    const isCurrent = this.requests.begin();
    // Lets go of the old frame before the content is emptied, since listeners and timers belong to
    // its document.
    this.frameScroll.detach();
    this.brands.reset();
    this.loading.set(true);
    this.error.set('');
    this.content.set(null);
    const reply = await asReply(this.micromedex.getRenderedContent(article, this.book.context()));
    // An answer that was overtaken must not end the waiting, which now belongs to the newer
    // request.
    if (!isCurrent()) return;
    this.loading.set(false);
    const { result } = reply;
    // Where the server prints the page itself, the answer need not bring it.
    if (!reply.success || !result || !(isPlainWebBuild() || result.html)) return this.error.set(reply.error || texts.failed);
    // The title from the server goes before the one in the query; an empty one leaves that in
    // place.
    if (result.title) this.pageTitle.set(result.title);
    const place = String(article.anchorId ?? '');
    // In the plain web build the address carries the anchor itself; elsewhere it goes along as
    // place, '' where there is none.
    this.content.set(isPlainWebBuild() ? { address: this.buildWebPageUrl(article) } : { article: result.html ?? '', place });
    this.showBrands(article);
  }

  /** The frame carries no session: its address says everything. */
  private buildWebPageUrl({ module, articleId, anchorId }: ShownArticle): string {
    const { bookId, folderName } = this.book.fields();
    // The book goes by its bookId, or by folderName where it has none, but not by both. Article 42
    // of book 'b1' in 'drugref' gives module=drugref&articleId=42&bookId=b1.
    const query = new URLSearchParams({ module, articleId: String(articleId), ...(bookId ? { bookId } : { folderName }) });
    // Compared with undefined, since 0 is an anchor too and would be lost in a plain truth test.
    if (anchorId !== undefined) query.set('anchorId', String(anchorId));
    return buildApiUrl(`/pwa/micromedex/page?${query}`);
  }

  private showBrands({ module, articleId }: ShownArticle): void {
    // For other modules, or without a number, the brands stay as loadContent reset them.
    if (module !== 'drugref' || !articleId) return;
    const { bookId, bookTitle, folderName } = this.book.fields();
    // Where the book has no bookId, 'micromedex' takes its place here, unlike in the address
    // above, which falls back on the folder.
    const text = { bookId: bookId || 'micromedex', contentId: String(articleId), folderName, titles: bookTitle };
    this.brands.showOver(text, (quenzari, ids) => quenzari.byMmx(ids));
  }

  protected openQuenzariDrug({ drugId, displayName: drugName }: QuenzariSourceMatch): void {
    // A drugId that is not a number is passed on as 0.
    this.brands.tryOpenQuenzariDrug(Number(drugId) || 0, { source: 'banner-row', drugName });
  }

  protected onArticleFrameLoad(frame: HTMLIFrameElement): void {
    // Runs at each load of the frame; attach drops the document before, so a repeated load does
    // not double the listeners.
    if (isNativeMobile()) this.frameScroll.attach(frame);
  }

  protected onBack(): void {
    this.overlays.back();
  }
}
