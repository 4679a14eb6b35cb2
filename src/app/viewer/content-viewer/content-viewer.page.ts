/*
 * Shows one topic at a time, as text or as a calculator, and keeps a single page in step with an
 * address that can change under it. Query parameters reach followQuery, which chooses between a
 * lone graphic, a move within the shown topic and a load. OpenTopic fetches the topic, and
 * TopicStage takes over once its element is rendered. The fields query, place, shownAddress and
 * wantedGraphicId carry the request across these asynchronous steps. The enter and leave hooks
 * switch on and off what may work only in sight, and a step back goes through the overlays.
 */
import { Location } from '@angular/common';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router, type ParamMap } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import { alertCircleOutline, cloudDownloadOutline, ellipsisVerticalOutline, listOutline } from 'ionicons/icons';
import { isReturning, pagesBelow, previousBackStackEntry, stepBack } from '../../core/back/back-stack';
import { contentViewerFontScaleKey, contentViewerOutlineFabKey } from '../../core/settings/storage-keys';
import { commonTexts } from '../../core/texts';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { ToolButtonComponent } from '../../core/ui/tool-button.component';
import { UpToDateFaTranslateButtonComponent } from '../../content_ai/translate-button/fa-translate-button.component';
import type { QuenzariSourceMatch } from '../../library/drug-references/quenzari-records';
import { OpenedBookService } from '../../library/reading-mode/opened-book.service';
import { goBackFromTopicViewer } from '../../toolkit/back/reader-back-navigation';
import { withNothingWanted } from '../../toolkit/links/reader-routes';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { stopSpeaking } from '../../toolkit/speech/read-aloud';
import { ArticleAi } from '../../article/article-ai';
import { ArticleBookmark } from '../../article/article-bookmark';
import { ArticleWaitingComponent } from '../../article/article-waiting.component';
import { AskedAgain } from '../../article/asked-again';
import { ArticleBrands } from '../../article/brands/article-brands';
import { BrandBannerComponent } from '../../article/brands/brand-banner.component';
import { ArticleWindows } from '../../article/dialogs/article-windows';
import { QuenzariDrugSheetComponent } from '../../article/drug-sheet/drug-sheet.component';
import { ImageViewer } from '../../article/figures/image-viewer';
import { FindBarComponent } from '../../article/find/find-bar.component';
import { FloatingButtonDirective } from '../../article/floating-button.directive';
import { NotesOpener } from '../../article/notes/open-notes';
import { ArticlePdf } from '../../article/pdf/article-pdf';
import { pressByKeyboard } from '../../article/press-by-keyboard';
import { ReaderBarComponent } from '../../article/reader-bar.component';
import { ReaderBook } from '../../article/reader-book';
import { ReaderOverlays } from '../../article/reader-overlays';
import { ReadingLook } from '../../article/reading-look';
import type { ReadingPlace } from '../../article/reading-place';
import { ArticleHighlights } from '../../article/selection/article-highlights';
import { SelectionMenuComponent } from '../../article/selection/selection-menu.component';
import { isSameArticle } from '../../article/shown-article';
import { LinkFollower } from '../../article/taps/link-follower';
import { readerTexts } from '../../article/texts';
import { VersionComparePicker } from '../../article/topic/version-compare-picker';
import { openPage } from '../../article/ways/open-page';
import type { CalculatorAlert } from '../calculator/calculator-alert';
import { CalculatorAlertComponent } from '../calculator/calculator-alert.component';
import { CalculatorFrameComponent } from '../calculator/calculator-frame.component';
import { EditionNoteComponent } from '../../article/edition-note.component';
import { LoadDiagnostics } from '../load-diagnostics';
import { keepModeInAddress } from '../mode-in-address';
import { viewerTexts } from '../texts';
import { addressKey, readTopicQuery } from '../topic-query';
import { OpenTopic } from './open-topic';
import { TopicLinks } from './topic-links';
import { TopicStage } from './topic-stage';
import { TopicTools } from './topic-tools';

/** Reads a topic of the clinical reference, or computes with one of its calculators. */
@Component({
  selector: 'app-content-viewer',
  imports: [
    ArticleWaitingComponent,
    BrandBannerComponent,
    CalculatorAlertComponent,
    CalculatorFrameComponent,
    EditionNoteComponent,
    FindBarComponent,
    FloatingButtonDirective,
    PageStateComponent,
    QuenzariDrugSheetComponent,
    ReaderBarComponent,
    SafeHtmlDirective,
    SelectionMenuComponent,
    SharedModule,
    ToolButtonComponent,
    UpToDateFaTranslateButtonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The styles reach the topic, which no template knows.
  encapsulation: ViewEncapsulation.None,
  providers: [
    ArticleAi,
    ArticleBookmark,
    ArticleBrands,
    ArticleHighlights,
    ArticlePdf,
    ArticleWindows,
    ImageViewer,
    LinkFollower,
    LoadDiagnostics,
    NotesOpener,
    OpenTopic,
    ReaderBook,
    ReaderOverlays,
    TopicLinks,
    TopicStage,
    TopicTools,
    VersionComparePicker,
  ],
  templateUrl: './content-viewer.page.html',
  styleUrl: './content-viewer.page.css',
})
export class ContentViewerPage {
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly injector = inject(Injector);
  private readonly book = inject(ReaderBook);
  private readonly bookmarks = inject(ArticleBookmark);
  private readonly links = inject(LinkFollower);
  private readonly opened = inject(OpenedBookService);
  private readonly overlays = inject(ReaderOverlays);
  private readonly stage = inject(TopicStage);
  private readonly topicLinks = inject(TopicLinks);
  private readonly windows = inject(ArticleWindows);
  private readonly body = viewChild<ElementRef<HTMLElement>>('body');
  private readonly menu = viewChild.required(SelectionMenuComponent);
  /**
   * True from ionViewWillEnter to ionViewWillLeave. It gates readableBody and decides whether a
   * wanted graphic opens at once or has to wait.
   */
  private readonly isEntered = signal(false);
  /**
   * Key of the address followed last, by which followQuery tells a return from a new request;
   * empty until the first parameters arrive.
   */
  private shownAddress = '';
  /**
   * A graphic still to be opened. It is emptied as soon as openWantedGraphic takes it, so it opens
   * once.
   */
  private wantedGraphicId = '';
  /** At which line the reader goes on once the topic is here. */
  private place?: ReadingPlace;

  protected readonly texts = viewerTexts;
  protected readonly open = inject(OpenTopic);
  /**
   * Has to stand below open: field initialisers run in order, and this one hands this.open over.
   */
  private readonly again = new AskedAgain(this.open, () => void this.loadContent());
  protected readonly ai = inject(ArticleAi);
  protected readonly brands = inject(ArticleBrands);
  protected readonly tools = inject(TopicTools);
  protected readonly look = new ReadingLook(contentViewerFontScaleKey);
  protected readonly scroller = viewChild.required(IonContent);
  protected readonly heading = viewChild<ElementRef<HTMLElement>>('heading');
  protected readonly outlineFabKey = contentViewerOutlineFabKey;
  /**
   * Cleared on leaving and before each load, so that the alert of one calculator does not stand
   * over the next topic.
   */
  protected readonly calculatorAlert = signal<CalculatorAlert | null>(null);
  protected readonly searchOpen = signal(false);
  protected readonly searchQuery = signal('');
  protected readonly isReference = computed(() => !!this.book.bookType() && this.tools.isReference());
  /** An address that names no topic will not do so later. */
  protected readonly wayOn = computed(() =>
    this.open.error() === readerTexts.noIds
      ? { text: commonTexts.back, go: () => this.onBack() }
      : { text: commonTexts.retry, go: () => void this.loadContent() },
  );
  /**
   * Read from the snapshot so that followQuery finds an earlier query to compare with on its very
   * first run. After that the field is replaced as a whole and not changed in place.
   */
  protected query = readTopicQuery(this.route.snapshot.queryParamMap, this.opened.navigationStates());

  /** The topic's element while it can be read. */
  protected readonly readableBody = computed(() => (this.isEntered() ? this.stage.body() : null));

  constructor() {
    addIcons({
      alertCircleOutline,
      cloudDownloadOutline,
      ellipsisVerticalOutline,
      listOutline,
    });
    // The route replays its current parameters on subscribing, so followQuery runs within this
    // constructor, before the view exists and before the page is entered. Whatever it starts must
    // not count on the body yet.
    this.route.queryParamMap.pipe(takeUntilDestroyed()).subscribe((params) => this.followQuery(params));
    // Runs again when the view query yields another element, which needs listeners of its own; the
    // old ones belong to the element that went.
    effect(() => {
      const body = this.body()?.nativeElement;
      body?.addEventListener('click', (event) => this.onContentClick(event));
      body?.addEventListener('keydown', pressByKeyboard);
    });
  }

  ionViewWillEnter(): void {
    // Entered anew on each return to the kept page, so what ionViewWillLeave switched off is
    // switched on again here and not in the constructor.
    this.isEntered.set(true);
    this.look.read();
    this.overlays.enter(() => this.navigateBackFromViewer());
    this.again.enter();
  }

  ionViewDidEnter(): void {
    // A graphic asked for before the page was in sight waits until the transition is over. On a
    // page already entered, showGraphicOnly opens it itself.
    void this.openWantedGraphic();
  }

  /** The screen kit keeps the page behind the next one: what works on its own ends here. */
  ionViewWillLeave(): void {
    this.isEntered.set(false);
    stopSpeaking();
    this.tools.pdf.reset();
    this.stage.leave();
    this.overlays.leave();
    this.calculatorAlert.set(null);
    this.again.leave();
  }

  protected onBack(): void {
    // Leads to the overlays and not straight to navigateBackFromViewer, which they were given as
    // the way back on entering.
    this.overlays.back();
  }

  protected openSearch(isOpen: boolean): void {
    this.searchOpen.set(isOpen);
    // Emptied on opening as well as on closing, so the bar starts without the words of an earlier
    // search.
    this.searchQuery.set('');
  }

  protected openQuenzariDrug({ drugId, displayName: drugName, utdId, routeForm }: QuenzariSourceMatch): void {
    // A drugId of '412' becomes 412, while an empty or unreadable one becomes 0; the name, utdId
    // and routeForm go along in either case.
    this.brands.tryOpenQuenzariDrug(Number(drugId) || 0, { source: 'banner-row', drugName, utdId, routeForm });
  }

  protected async updateThisTopic(): Promise<void> {
    // Without an update, the shown topic and the remembered place stay as they are.
    if (!(await this.tools.updateThisTopic())) return;
    // Its lines may be others now.
    this.place = undefined;
    await this.loadContent();
  }

  protected async onArticleOutlineClick(): Promise<void> {
    const { bookId, contentId, title, fromToc, tocPath, returnTo, archiveFolderName } = this.query;
    // The book and mode travel in the router's state. returnTo goes into both the query and the
    // state, but is left out of the state when empty.
    const { book, offlineMode } = this.book.options();
    const from = { fromToc, tocPath, offline: offlineMode === 'offline', returnTo, archiveFolderName };
    await openPage(this.router, {
      path: '/content-outline',
      query: { bookId, contentId, title, ...from },
      state: { book, offlineMode, ...(returnTo && { returnTo }) },
    });
  }

  /** First through the steps within the topic, then through the topics, then out of the page. */
  private navigateBackFromViewer(): void {
    if (this.stage.stepBack()) return;
    // Who came from the calculators goes back to them once the topics before this one are through.
    if (this.query.returnTo && previousBackStackEntry()?.startsWith('/content-viewer')) stepBack(this.router);
    else goBackFromTopicViewer(this.location, this.router, this.query);
  }

  /** Links between topics and new places in the shown one reach the same page. */
  private followQuery(params: ParamMap): void {
    const address = addressKey(params);
    const shown = this.open.topic();
    const isBack = isReturning(this.router);
    // Coming back to the page finds it as it was left; how it reads may have been added to its address.
    const staysAsItIs = isBack || !!this.router.currentNavigation()?.extras.replaceUrl;
    // All three conditions have to hold. A topic that failed is tried again even on the way back,
    // and an ordinary link to the same address goes on below, so tapping it still has an effect.
    if (address === this.shownAddress && staysAsItIs && !this.open.error()) return;
    this.shownAddress = address;
    // Behind another page no line is in sight; the last one was remembered when that came.
    if (this.isEntered()) this.stage.leave();
    // The key joins the depth in the back stack to the address, so the same topic opened at two
    // depths counts as two visits. If begin yields a place, the one-time wishes of the address are
    // dropped and that place goes before its section.
    const place = (this.place = this.stage.begin(`${pagesBelow(this.router)} ${address}`, isBack));
    // Kept before the field is replaced, because the edition shown so far is known only from the
    // old query. Matching ids in another edition still mean another text.
    const before = this.query;
    const query = readTopicQuery(params, this.opened.navigationStates());
    // What the address asks for once was shown before.
    this.query = place
      ? { ...query, ...withNothingWanted(query) }
      : { ...query, highlightText: query.highlightText || this.book.readFocusHighlightText() };
    const isSameEdition = before.archiveFolderName === query.archiveFolderName;
    // Has to come before any load below: OpenTopic takes its options from this same ReaderBook and
    // would otherwise ask for the previous edition.
    this.book.openTopic(query, query.archiveFolderName);
    if (!query.archiveFolderName) void keepModeInAddress(this.router, this.book.offlineMode());
    const { section } = this.query.anchor;
    // The first way that fits is taken. Staying in the shown topic needs the same article and
    // edition, a place or section to go to, and no text to highlight. A link to section 'H5' of
    // the shown topic just reveals it, while the same link with a highlightText loads the topic
    // again.
    if (query.openGraphicId) this.showGraphicOnly(query.openGraphicId);
    else if (shown && isSameArticle(shown, query) && isSameEdition && (place || section) && !this.query.highlightText) {
      if (place) this.stage.returnTo(place);
      else void this.links.reveal({ section, fragment: '', outlineLabel: '' });
    } else void this.loadContent();
  }

  private async loadContent(): Promise<void> {
    // Both are taken before the first await, because followQuery may replace the fields while the
    // answer is on its way, and a topic must be shown with the wishes it was asked for with.
    const { query, place } = this;
    this.again.forget();
    this.calculatorAlert.set(null);
    // The stage lets go of the old element first: open.loadContent drops the old topic at once,
    // even before its request is sent.
    this.stage.clear();
    this.openSearch(false);
    const topic = await this.open.loadContent(query);
    // Null stands for a failure and also for a load that was overtaken. findBookmark tells them
    // apart, as withoutText is null while the newer topic is loading or shown.
    if (!topic) return this.findBookmark();
    // From here on the loaded title replaces the one in the address, so the outline opened from
    // this page gets it too.
    this.query = { ...query, title: topic.title, outlineTitle: topic.title };
    this.bookmarks.show(topic.isBookmarked);
    // A calculator has no readable text, so there is no body to prepare and no place to go back
    // to.
    if (topic.isCalculator) return;
    // The topic signal is set, but its element appears only with the next render. After an await
    // there is no injection context, so the injector is handed over.
    await new Promise<void>((rendered) => afterNextRender({ read: () => rendered() }, { injector: this.injector }));
    const body = this.body()?.nativeElement;
    // Compared by identity, so a newer load is noticed even when it brought the same topic again.
    if (body && this.open.topic() === topic) await this.stage.show(topic, body, this.scroller(), query, place);
  }

  /** The topic that was asked for may be another one by now. */
  private findBookmark(): void {
    // Null while a topic is loading, when its text is shown, or when the address had no content
    // id; nothing is looked up then.
    const topic = this.open.withoutText();
    if (topic) void this.bookmarks.load(topic);
  }

  /** The page was opened for one graphic: nothing is read under it. */
  private showGraphicOnly(graphicId: string): void {
    this.stage.clear();
    // Without this, a load still on its way could put its text under the graphic. showNone keeps
    // the ids that were asked for, so the bookmark can still be found.
    this.open.cancel();
    this.open.showNone(this.query);
    this.findBookmark();
    this.wantedGraphicId = graphicId;
    if (this.isEntered()) void this.openWantedGraphic();
  }

  private async openWantedGraphic(): Promise<void> {
    // Taken and emptied before the first await, so a second call in the meantime finds nothing to
    // open.
    const { wantedGraphicId, query } = this;
    this.wantedGraphicId = '';
    if (!wantedGraphicId) return;
    await this.windows.openGraphics(query.title, [wantedGraphicId], this.topicLinks.openingArticle(query));
    // The query is compared by identity afterwards: followQuery puts a new object there for each
    // address it goes on with, so even a link to the same ids counts as another topic.
    await this.overlays.settled();
    // Whoever closes it is done here, unless another page or topic was opened from it.
    if (this.query === query && this.router.url.startsWith('/content-viewer')) this.navigateBackFromViewer();
  }

  private onContentClick(event: Event): void {
    const tapped = event.target as Element;
    // A tap on such a badge goes straight to the links. Any other tap is offered to the selection
    // menu first, and one that it claims follows no link.
    const isBadge = !!tapped.closest('.quenzari-ir');
    if (!isBadge && this.menu().claimsTap(event)) return;
    const tap = this.links.readTap(tapped);
    // Only a tap that was understood is stopped; any other keeps what the browser does with it.
    if (!tap) return;
    event.preventDefault();
    event.stopPropagation();
    void this.links.follow(tap, tapped);
  }
}
