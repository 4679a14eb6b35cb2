/*
 * Shows one page or tool of the guide, either as a frame or as an article within the page. A query
 * sets what is asked for, and loadContent turns that into a ShownContent or an error text, from
 * which the article and frame signals are derived. Online, the frame points at a server address;
 * otherwise the fetched result is prepared for offline use first. Title, brands and content change
 * while loading, so replies that have been overtaken must stop before they touch them.
 */
import { Capacitor } from '@capacitor/core';
import { ChangeDetectionStrategy, Component, computed, inject, signal, viewChild } from '@angular/core';
import type { ParamMap } from '@angular/router';
import { addIcons } from 'ionicons';
import { alertCircleOutline } from 'ionicons/icons';
import { ArticleWaitingComponent } from '../../../article/article-waiting.component';
import { ArticleBrands } from '../../../article/brands/article-brands';
import { BrandBannerComponent } from '../../../article/brands/brand-banner.component';
import { QuenzariDrugSheetComponent } from '../../../article/drug-sheet/drug-sheet.component';
import { EditionNoteComponent } from '../../../article/edition-note.component';
import { ReaderOverlays } from '../../../article/reader-overlays';
import { buildApiUrl } from '../../../core/platform/api-address';
import { isNativeMobile, isPlainWebBuild, lowerUserAgent } from '../../../core/platform/runtime';
import { latestRequest } from '../../../core/state/latest-request';
import { PageStateComponent } from '../../../core/ui/page-state.component';
import { SharedModule } from '../../../core/ui/shared.module';
import { sanfordFolderKey } from '../../../library/drug-references/drug-books';
import type { QuenzariSourceMatch } from '../../../library/drug-references/quenzari-records';
import { OutsideFrameDirective } from '../../../toolkit/frames/outside-frame.directive';
import { filledQuery } from '../../../toolkit/links/reader-routes';
import { sanfordContentPath } from '../guide-address';
import { GuideVisit, trimmedField } from '../guide-visit';
import { SanfordOfflineContent } from '../offline-content.service';
import { PageHeadComponent } from '../../../account/top-nav/page-head.component';
import type { SanfordRenderedContent } from '../sanford-records';
import { SanfordService } from '../sanford.service';
import { recordSanfordSection } from '../section-stack';
import { contentTexts as texts, frameTexts } from '../texts';
import { SanfordCanvasComponent } from './offline-canvas.component';
import { offlineContentOf, type ShownContent } from './shown-content';

/**
 * A phone's user agent alone does not count in a plain web build, where it would just mean a
 * mobile browser.
 */
const isNativeShell = () =>
  Capacitor.isNativePlatform() || isNativeMobile() || (!isPlainWebBuild() && /android|iphone|ipad|ipod/.test(lowerUserAgent()));

/** One page or tool of the guide. */
@Component({
  selector: 'app-sanford-content',
  imports: [
    EditionNoteComponent,
    ArticleWaitingComponent,
    BrandBannerComponent,
    OutsideFrameDirective,
    PageStateComponent,
    QuenzariDrugSheetComponent,
    SanfordCanvasComponent,
    PageHeadComponent,
    SharedModule,
  ],
  providers: [ArticleBrands, GuideVisit, ReaderOverlays],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './sanford-content.page.html',
  styleUrl: '../../../article/framed-page.css',
})
export class SanfordContentPage {
  private readonly sanford = inject(SanfordService);
  private readonly offlineContent = inject(SanfordOfflineContent);
  private readonly overlays = inject(ReaderOverlays);
  private readonly requests = latestRequest();
  protected readonly visit = inject(GuideVisit);
  protected readonly brands = inject(ArticleBrands);
  /**
   * What the latest query asked for, with empty strings for missing fields; loadContent reads it,
   * so it can run again without a query.
   */
  private asked = { uuid: '', contentId: '', toolKey: '', urlPath: '' };

  protected readonly texts = { ...frameTexts, ...texts };
  protected readonly pageTitle = signal('');
  protected readonly loading = signal(true);
  protected readonly error = signal('');
  private readonly shown = signal<ShownContent | null>(null);
  protected readonly headerTitle = computed(() => this.pageTitle() || this.visit.book().bookTitle);
  /**
   * At most one of article and frame is filled: this is empty for the other kinds, and frame is
   * null for an article.
   */
  protected readonly article = computed(() => {
    const shown = this.shown();
    return shown?.kind === 'article' ? shown.html : '';
  });
  protected readonly frame = computed(() => {
    const shown = this.shown();
    return shown && shown.kind !== 'article' ? { ...shown, title: shown.kind === 'tool' ? texts.tool : texts.frame } : null;
  });

  protected readonly outside = viewChild(OutsideFrameDirective);

  constructor() {
    addIcons({ alertCircleOutline });
    this.visit.query.subscribe((query) => this.show(query));
  }

  ionViewWillEnter(): void {
    // Going back runs through the overlays, which get the way out of the page here; onBack
    // therefore never calls the visit itself.
    this.overlays.enter(() => this.visit.back());
  }

  ionViewWillLeave(): void {
    this.overlays.leave();
  }

  protected onBack(): void {
    this.overlays.back();
  }

  private show(query: ParamMap): void {
    const [uuid, contentId, toolKey, urlPath] = ['uuid', 'contentId', 'toolKey', 'urlPath'].map((name) =>
      trimmedField(query, name),
    );
    this.asked = { uuid, contentId, toolKey, urlPath };
    this.pageTitle.set(trimmedField(query, 'pageTitle') || texts.usualTitle);
    const own = { ...this.asked, pageTitle: this.pageTitle(), trail: query.get('trail') };
    // Recorded before loading, so the kept address has the title from the query or the usual one,
    // not the one the reply may bring.
    recordSanfordSection(this.visit.addressOf(sanfordContentPath, own));
    void this.loadContent();
  }

  protected async loadContent(): Promise<void> {
    const isCurrent = this.requests.begin();
    this.loading.set(true);
    this.error.set('');
    this.shown.set(null);
    // The brands belong to the former page and would otherwise stay over the new one until its
    // reply.
    this.brands.reset();
    // Failures become text here, so below a string means an error and anything else is content.
    const shown = await this.findContent(isCurrent).catch(() => texts.failed);
    // The later call has already set its own loading state and must not be disturbed.
    if (!isCurrent()) return;
    this.loading.set(false);
    if (typeof shown === 'string') this.error.set(shown);
    else this.shown.set(shown);
  }

  /** What to show, or why it cannot be. */
  private async findContent(isCurrent: () => boolean): Promise<ShownContent | string | null> {
    const { uuid, contentId, toolKey, urlPath } = this.asked;
    // The id comes as text and goes out as a number: '12' becomes 12, while '' and 'abc' add no
    // field at all.
    const page = { ...filledQuery({ uuid, toolKey, urlPath }), ...(Number(contentId) && { contentId: Number(contentId) }) };
    const source = this.visit.source();
    const { success, result, error } = await this.sanford.getRenderedContent(page, source);
    // Must stand before the title and the brands are set, as both would land on the page that was
    // opened since.
    if (!isCurrent()) return null;
    if (!success || !result) return error || texts.failed;
    // A title from the server replaces the one the link brought.
    if (result.title) this.pageTitle.set(result.title);
    const shownUuid = result.uuid || uuid;
    // Done before the offline preparation, so the brands need not wait for it.
    this.showBrands(result);
    // Here the reply serves for the title, the uuid and the brands; the text itself is loaded by
    // the frame.
    if (isPlainWebBuild() || source.mode === 'online') return { kind: 'page', address: this.buildWebPageUrl(shownUuid) };
    // The first name that is filled identifies the document: uuid, then path, then id. Pages with
    // none of them share the key 'doc'.
    const cacheKey = shownUuid || urlPath || contentId || 'doc';
    const prepared = await this.offlineContent.prepareOfflineRenderedContent({ ...result, cacheKey });
    return offlineContentOf(isNativeShell(), result, prepared);
  }

  /** The frame carries no session: its address says everything. */
  private buildWebPageUrl(uuid: string): string {
    const { contentId, urlPath } = this.asked;
    // Empty fields are left out: with just a uuid 'bb' and book 'g' the query is folderName, uuid
    // and bookId.
    const query = filledQuery({ folderName: sanfordFolderKey, uuid, bookId: this.visit.book().bookId, contentId, urlPath });
    return buildApiUrl(`/pwa/sanford-guide/page?${new URLSearchParams(query)}`);
  }

  private showBrands(result: SanfordRenderedContent): void {
    // Brings the id to plain digits, or to '' when it is missing, zero or no number: '007' gives
    // '7'. The asked id steps in when the reply has none, but not when the reply says 0.
    const contentId = String(Number(result.contentId ?? this.asked.contentId) || '');
    const { bookId, bookTitle, folderName } = this.visit.book();
    const text = { bookId: bookId || sanfordFolderKey, contentId, folderName, titles: bookTitle };
    // Without an id there is nothing to look up brands by, and the banner stays as reset left it.
    if (contentId) this.brands.showOver(text, (quenzari, ids) => quenzari.bySanford(ids));
  }

  protected openQuenzariDrug({ drugId, displayName: drugName }: QuenzariSourceMatch): void {
    // An id that is not a number is passed on as 0.
    this.brands.tryOpenQuenzariDrug(Number(drugId) || 0, { source: 'banner-row', drugName });
  }
}
