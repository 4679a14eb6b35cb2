/*
 * Shows one article at a time and decides, when the query parameters change, whether to load, to
 * scroll or to leave things alone. followQuery makes that choice; loadContent has OpenArticle
 * fetch and prepare the article, waits for the template to draw it, then hands the element to the
 * stage. The steps after a wait check that their article is still the open one, because a new
 * address can start another load meanwhile. Ionic's enter and leave hooks start and stop what
 * works on its own, and taps in the article arrive through one click listener.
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
import { alertCircleOutline, ellipsisVerticalOutline, listOutline, mapOutline } from 'ionicons/icons';
import { commonTexts } from '../../core/texts';
import { isReturning, pagesBelow } from '../../core/back/back-stack';
import { bookContentFontScaleKey, bookContentOutlineFabKey } from '../../core/settings/storage-keys';
import { afterPaint } from '../../core/ui/after-paint';
import { inPieces } from '../../core/ui/in-pieces';
import { BookService } from '../../library/books/book.service';
import { goBackFromBookContent } from '../../toolkit/back/reader-back-navigation';
import { stopSpeaking } from '../../toolkit/speech/read-aloud';
import { readerTexts } from '../../article/texts';
import { ArticleBookmark } from '../../article/article-bookmark';
import { ArticleWaitingComponent } from '../../article/article-waiting.component';
import { AskedAgain } from '../../article/asked-again';
import { pressByKeyboard } from '../../article/press-by-keyboard';
import { ReaderBarComponent } from '../../article/reader-bar.component';
import { ImageViewer } from '../../article/figures/image-viewer';
import { NotesOpener } from '../../article/notes/open-notes';
import { ReaderOverlays } from '../../article/reader-overlays';
import { ReadingLook } from '../../article/reading-look';
import type { ReadingPlace } from '../../article/reading-place';
import { ArticleHighlights } from '../../article/selection/article-highlights';
import { SelectionMenuComponent } from '../../article/selection/selection-menu.component';
import { ArticleAi } from '../../article/article-ai';
import { LinkFollower } from '../../article/taps/link-follower';
import { openPage } from '../../article/ways/open-page';
import { ArticlePdf } from '../../article/pdf/article-pdf';
import { ArticlePictures } from './article-pictures';
import { ArticleStage } from './article-stage';
import { ArticleBrands } from '../../article/brands/article-brands';
import { ArticleWindows } from '../../article/dialogs/article-windows';
import { OpenArticle } from './open-article';
import { EditionNoteComponent } from '../../article/edition-note.component';
import { ReaderBook } from '../../article/reader-book';
import { hasAnchor, readReaderQuery, withNothingWanted } from '../../toolkit/links/reader-routes';
import { ReaderTools } from './reader-tools';
import { SharedModule } from '../../core/ui/shared.module';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { ToolButtonComponent } from '../../core/ui/tool-button.component';
import { UpToDateFaTranslateButtonComponent } from '../../content_ai/translate-button/fa-translate-button.component';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { resolveTextDirection } from '../../toolkit/search/text-direction';
import { isMostlyEnglishProse } from '../../content_ai/markup/english-text';
import { QuenzariDrugSheetComponent } from '../../article/drug-sheet/drug-sheet.component';
import { FindBarComponent } from '../../article/find/find-bar.component';
import { FloatingButtonDirective } from '../../article/floating-button.directive';
import { BrandBannerComponent } from '../../article/brands/brand-banner.component';

/** Reads a chapter of a publisher's book, or a journal article. */
@Component({
  selector: 'app-book-content',
  imports: [
    ArticleWaitingComponent,
    EditionNoteComponent,
    BrandBannerComponent,
    FindBarComponent,
    FloatingButtonDirective,
    PageStateComponent,
    QuenzariDrugSheetComponent,
    ReaderBarComponent,
    SafeHtmlDirective,
    SelectionMenuComponent,
    SharedModule,
    ToolButtonComponent,
    TopNavComponent,
    UpToDateFaTranslateButtonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The styles reach the article, which no template knows.
  encapsulation: ViewEncapsulation.None,
  providers: [
    ArticleAi,
    ArticleBookmark,
    ArticleBrands,
    ArticleHighlights,
    ArticlePdf,
    ArticlePictures,
    ArticleStage,
    ArticleWindows,
    ImageViewer,
    LinkFollower,
    NotesOpener,
    OpenArticle,
    ReaderBook,
    ReaderOverlays,
    ReaderTools,
  ],
  templateUrl: './book-content.page.html',
  styleUrl: './book-content.page.css',
})
export class BookContentPage {
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly injector = inject(Injector);
  private readonly books = inject(BookService);
  private readonly book = inject(ReaderBook);
  private readonly links = inject(LinkFollower);
  private readonly overlays = inject(ReaderOverlays);
  private readonly stage = inject(ArticleStage);
  private readonly pictures = inject(ArticlePictures);
  private readonly reading = viewChild<ElementRef<HTMLElement>>('reading');
  private readonly menu = viewChild.required(SelectionMenuComponent);
  /**
   * False while the page is left, so readableBody is null then and followQuery does not take leave
   * of the stage a second time.
   */
  private readonly isEntered = signal(false);
  private shownAddress = '';
  /** At which line the reader goes on once the article is here. */
  private place?: ReadingPlace;

  protected readonly open = inject(OpenArticle);
  private readonly again = new AskedAgain(this.open, () => void this.loadContent());
  protected readonly ai = inject(ArticleAi);
  protected readonly brands = inject(ArticleBrands);
  protected readonly tools = inject(ReaderTools);
  protected readonly articlePdf = inject(ArticlePdf);
  protected readonly look = new ReadingLook(bookContentFontScaleKey);
  protected readonly scroller = viewChild.required(IonContent);
  protected readonly outlineFabKey = bookContentOutlineFabKey;
  /** An address that names no article will not do so later. */
  protected readonly wayOn = computed(() =>
    this.open.error() === readerTexts.noIds
      ? { text: commonTexts.back, go: () => this.onBack() }
      : { text: commonTexts.retry, go: () => void this.loadContent() },
  );
  protected readonly edition = computed(() => this.open.article() && this.book.editionNote());
  protected readonly isMakingPdf = computed(() => this.tools.pdf.pdfGenerating() || this.articlePdf.articlePdfOpening());
  protected readonly searchOpen = signal(false);
  protected readonly searchQuery = signal('');
  /**
   * Starts from the snapshot. followQuery replaces it with each new address, and loadContent may
   * fill in the outline's title.
   */
  private query = readReaderQuery(this.route.snapshot.queryParamMap);

  /** The article's element while it can be read. */
  protected readonly readableBody = computed(() => (this.isEntered() ? this.stage.body() : null));

  constructor() {
    addIcons({
      alertCircleOutline,
      ellipsisVerticalOutline,
      listOutline,
      mapOutline,
    });
    // The router keeps this page when only the query changes, so a snapshot would miss the next
    // chapter. The first value comes during construction, before there is a view: loadContent must
    // not touch the required view children until something was rendered.
    this.route.queryParamMap.pipe(takeUntilDestroyed()).subscribe((query) => this.followQuery(query));
    // The article's element can come and go with the template, so the listeners follow it. One
    // abort signal removes both before the effect runs again or the page is destroyed; otherwise a
    // tap could be handled twice.
    effect((cleanUp) => {
      const reading = this.reading()?.nativeElement;
      if (!reading) return;
      const listeners = new AbortController();
      const { signal } = listeners;
      reading.addEventListener('click', (event) => this.onContentClick(event), { signal });
      reading.addEventListener('keydown', pressByKeyboard, { signal });
      cleanUp(() => listeners.abort());
    });
  }

  /**
   * Ionic calls this also when the reader returns to a kept page, where the constructor does not
   * run again.
   */
  ionViewWillEnter(): void {
    this.isEntered.set(true);
    this.look.read();
    this.overlays.enter(() => this.navigateBack());
    this.stage.resume();
    this.again.enter();
  }

  /** The screen kit keeps the page behind the next one: what works on its own ends here. */
  ionViewWillLeave(): void {
    this.isEntered.set(false);
    if (this.router.url.startsWith('/content-translate')) this.stage.leaveForTranslation();
    stopSpeaking();
    this.tools.pdf.reset();
    this.stage.leave();
    this.overlays.leave();
    this.again.leave();
  }

  /**
   * Does not leave the page itself: the overlays were handed navigateBack on entering and are
   * asked first.
   */
  protected onBack(): void {
    this.overlays.back();
  }

  protected openSearch(isOpen: boolean): void {
    this.searchOpen.set(isOpen);
    this.searchQuery.set('');
  }

  protected openToolsMenu(): void {
    void this.tools.openToolsMenu(this.look);
  }

  /**
   * Without a section there is nothing to scroll to; with one, the way is the same as for a link
   * that names a section and no fragment.
   */
  protected async openStudyPack(): Promise<void> {
    const section = await this.ai.openStudyPack();
    if (section) await this.links.reveal({ section, fragment: '', outlineLabel: '' });
  }

  /**
   * The outline belongs to outlineContentId, which can differ from the shown article after a link
   * was followed, so its own id and title are sent.
   */
  protected async onArticleOutlineClick(): Promise<void> {
    const { bookId, bookTitle, fromToc, tocPath, outlineContentId, outlineTitle } = this.query;
    const { book, offlineMode } = this.book.options();
    const article = { bookId, contentId: outlineContentId, title: outlineTitle, bookTitle, bookType: this.book.bookType() };
    const query = { ...article, fromToc, tocPath, offline: offlineMode === 'offline' };
    await openPage(this.router, { path: '/content-outline', query, state: { book, offlineMode } });
  }

  /**
   * The outline's id and title go along only when the reader came from the outline. The query may
   * hold them in other cases too, and then they are left out.
   */
  private navigateBack(): void {
    const { bookId, bookTitle, fromToc, tocPath, fromOutline, outlineContentId, outlineTitle } = this.query;
    goBackFromBookContent(this.location, this.router, {
      bookId,
      bookTitle,
      bookType: this.book.bookType(),
      fromToc,
      tocPath,
      fromOutline,
      outlineContentId: fromOutline ? outlineContentId : undefined,
      outlineTitle: fromOutline ? outlineTitle : undefined,
      offline: this.book.offlineMode() === 'offline',
    });
  }

  /** Links between chapters and new places in the shown one reach the same page. */
  private followQuery(params: ParamMap): void {
    // Null while an article is loading or after it failed, so the same address is then followed
    // again instead of being taken for shown.
    const shown = this.open.article();
    // Keys and values in their order: ?bookId=a&contentId=7 becomes
    // [["bookId","a"],["contentId","7"]]. The same parameters in another order count as a new
    // address, and of a repeated key only the first value is compared.
    const address = JSON.stringify(params.keys.map((key) => [key, params.get(key)]));
    // Coming back to the page finds it as it was left.
    if (shown && address === this.shownAddress) return;
    this.shownAddress = address;
    const query = readReaderQuery(params);
    // Behind another page no line is in sight; the last one was remembered when that came.
    if (this.isEntered()) this.stage.leave();
    // The number of pages below is part of the name under which a place is kept: with two below it
    // begins with "2 [[". The same chapter opened at another depth thus has a place of its own.
    // The old address is left before this begins the new one.
    const place = (this.place = this.stage.begin(`${pagesBelow(this.router)} ${address}`, isReturning(this.router)));
    const isShown = shown?.contentId === query.contentId && shown.bookId === query.bookId;
    // A remembered place wins over what the address wants, or the page would jump to the old
    // highlight on return. Without a place, the highlight in the address comes before the one kept
    // by the book.
    this.query = place
      ? withNothingWanted(query)
      : { ...query, highlightText: query.highlightText || this.book.readFocusHighlightText() };
    this.book.open(query);
    // An article already here is only scrolled, to the remembered place first and else to the
    // anchor. A changed address with neither loads again, even for the same article, because its
    // search or highlight may differ.
    if (isShown && place) this.stage.returnTo(place);
    else if (isShown && hasAnchor(query.anchor)) void this.stage.reveal(query.anchor);
    else void this.loadContent();
  }

  private async loadContent(): Promise<void> {
    // Taken once at the start: followQuery may replace both fields during the waits below, and
    // this load must go on with its own.
    const { query, place } = this;
    this.again.forget();
    this.stage.clear();
    this.searchQuery.set(query.searchText);
    this.searchOpen.set(!!query.searchText);
    const article = await this.open.loadContent(query);
    // Null stands for a failure, for a way to sign-in, or for a load overtaken by a newer one. In
    // none of these may the steps below run.
    if (!article) return;
    // When the outline is that of this very article, its title is now known from the article.
    // Outline "7" with article "7" titled "Kidneys" goes back to the outline as "Kidneys".
    if (query.outlineContentId === article.contentId) this.query = { ...query, outlineTitle: article.title };
    const { bookId, bookTitle, contentId, title } = article;
    const visit = { bookId, bookName: bookTitle, clickedTitle: title, clickedItemId: contentId };
    void afterPaint().then(() => this.books.logUserActivity(visit));
    // The article's signal is set, but its element exists only after the next render. The injector
    // is passed because, after an await, there is no injection context that afterNextRender could
    // use.
    await new Promise<void>((rendered) => afterNextRender({ read: () => rendered() }, { injector: this.injector }));
    const reading = this.reading()?.nativeElement;
    // Compared as objects, not by id: the same chapter loaded once more is a new object, and the
    // older load must not show it a second time.
    if (reading && this.open.article() === article) await this.stage.show(article, reading, this.scroller(), query, place);
    const { highlightText } = query;
    // A right-to-left highlight cannot be found in English prose, so it must come from the
    // translation. A Persian phrase wanted in an English chapter opens the translation; in a
    // Persian chapter it does not. The costlier look at the article's text is taken only after the
    // highlight has passed.
    const isOfTranslation = resolveTextDirection(highlightText) === 'rtl' && (await inPieces(isMostlyEnglishProse(article.html)));
    if (isOfTranslation && this.open.article() === article) await this.tools.translateContent(article, this.look, highlightText);
  }

  private onContentClick(event: Event): void {
    const tapped = event.target as Element;
    // A figure comes before the selection menu and before links, so a picture inside a link opens
    // the viewer and the link is not followed.
    const figure = tapped.closest<HTMLImageElement>('img[data-book-figure]');
    if (!figure && this.menu().claimsTap(event)) return;
    const tap = figure ? null : this.links.readTap(tapped);
    if (!figure && !tap) return;
    // Reached only when a figure or a link will answer the tap. Taps on plain text return earlier
    // and keep what the browser does with them.
    event.preventDefault();
    event.stopPropagation();
    if (figure) void this.pictures.openImageViewer(figure);
    else if (tap) void this.links.follow(tap, tapped);
  }
}
