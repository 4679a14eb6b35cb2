/*
 * Shows the outline of one article and turns taps in it into pages, graphics or outside links. The
 * query parameters drive it: `followQuery` opens the book, sends a guest to sign in where that is
 * needed, and otherwise has `OpenOutline` load the outline. The signals of `OpenOutline` hold what
 * is shown, while this class keeps the address, the query and a graphic that waits to be opened.
 * The outline is HTML from outside the template, so its links are handled by one listener on the
 * element around it. Entering and leaving the view switch the overlays on and off.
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
  untracked,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router, type ParamMap } from '@angular/router';
import { addIcons } from 'ionicons';
import { alertCircleOutline, arrowBackOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { openExternalUrl } from '../../core/links/open-external-url';
import { AuthService } from '../../core/session/auth.service';
import { commonTexts } from '../../core/texts';
import { isFocusFree } from '../../core/ui/lost-focus';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { ToolButtonComponent } from '../../core/ui/tool-button.component';
import { ContentAiService } from '../../content_ai/content-ai.service';
import { UpToDateFaTranslateButtonComponent } from '../../content_ai/translate-button/fa-translate-button.component';
import { BookService } from '../../library/books/book.service';
import { OpenedBookService } from '../../library/reading-mode/opened-book.service';
import { goBackFromOutline, goBackToBookHub } from '../../toolkit/back/reader-back-navigation';
import { markEnglishIslands } from '../../toolkit/html/english-islands';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { linkAt } from '../../toolkit/links/link-attributes';
import { buildContentOutlineUrl } from '../../toolkit/links/reader-routes';
import { fillSpringerFigureThumbnails } from '../../toolkit/media/springer-thumbnails';
import { ArticleWaitingComponent } from '../../article/article-waiting.component';
import { AskedAgain } from '../../article/asked-again';
import { ArticleWindows } from '../../article/dialogs/article-windows';
import { ImageViewer } from '../../article/figures/image-viewer';
import { ArticlePdf } from '../../article/pdf/article-pdf';
import { ReaderBook } from '../../article/reader-book';
import { ReaderOverlays } from '../../article/reader-overlays';
import { readerTexts } from '../../article/texts';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { readerPathOf } from '../../article/ways/reader-path';
import { EditionNoteComponent } from '../../article/edition-note.component';
import { LoadDiagnostics } from '../load-diagnostics';
import { keepModeInAddress } from '../mode-in-address';
import { addressKey, readTopicQuery } from '../topic-query';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { OpenOutline } from './open-outline';
import { readOutlineTap } from './outline-tap';

/** The sections and graphics of an article, each a way into it. */
@Component({
  selector: 'app-content-outline',
  imports: [
    MixedTextDirective,
    ArticleWaitingComponent,
    EditionNoteComponent,
    PageStateComponent,
    SafeHtmlDirective,
    SharedModule,
    ToolButtonComponent,
    TopNavComponent,
    UpToDateFaTranslateButtonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The styles reach the outline, which no template knows.
  encapsulation: ViewEncapsulation.None,
  providers: [ArticlePdf, ArticleWindows, ImageViewer, LoadDiagnostics, OpenOutline, ReaderBook, ReaderOverlays],
  templateUrl: './content-outline.page.html',
  styleUrl: './content-outline.page.css',
})
export class ContentOutlinePage {
  private readonly auth = inject(AuthService);
  private readonly book = inject(ReaderBook);
  private readonly books = inject(BookService);
  private readonly contentAi = inject(ContentAiService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly location = inject(Location);
  private readonly opened = inject(OpenedBookService);
  private readonly overlays = inject(ReaderOverlays);
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly windows = inject(ArticleWindows);
  private readonly body = viewChild<ElementRef<HTMLElement>>('body');
  /**
   * Key of the address followed last. `followQuery` compares against it to tell a new article from
   * a return to the same one.
   */
  private shownAddress = '';
  /**
   * True between `ionViewDidEnter` and `ionViewWillLeave`. A graphic named in the address opens
   * only while this holds.
   */
  private isEntered = false;
  /**
   * Graphic that the address asks for, held until the view has entered. It is emptied on use, so
   * that a later entry does not open the same graphic again.
   */
  private wantedGraphicId = '';

  protected readonly outline = inject(OpenOutline);
  /**
   * Has to stand below `outline`: field initialisers run from top to bottom, and this one reads
   * that field.
   */
  private readonly again = new AskedAgain(this.outline, () => void this.loadOutline());
  protected readonly isPersian = computed(() => this.outline.language() === 'fa');
  /** An address that names no article will not do so later. */
  protected readonly wayOn = computed(() =>
    this.outline.error() === readerTexts.noIds
      ? { text: commonTexts.back, go: () => this.onBack() }
      : { text: commonTexts.retry, go: () => void this.loadOutline() },
  );
  /**
   * Filled from the snapshot, so that there is a query to read even before `followQuery` has run.
   * Each address that is followed replaces it.
   */
  protected query = readTopicQuery(this.route.snapshot.queryParamMap, this.opened.navigationStates());

  constructor() {
    addIcons({ alertCircleOutline, arrowBackOutline });
    this.windows.loadTopicWindowsAhead();
    // `takeUntilDestroyed` without an argument needs an injection context, so the subscription has
    // to be made here in the constructor and not in a later hook.
    this.route.queryParamMap.pipe(takeUntilDestroyed()).subscribe((params) => this.followQuery(params));
    // Depends on the `body` query, which is empty while the template shows no outline. When the
    // template puts in another body element, that one gets its own listener, marks and thumbnails.
    effect(() => {
      const body = this.body()?.nativeElement;
      if (!body) return;
      // Links inside the inserted HTML have no Angular bindings. Their clicks bubble up to this
      // element, so one listener serves them all.
      body.addEventListener('click', (event) => this.onOutlineClick(event));
      if (body.lang === 'fa') markEnglishIslands(body);
      // `fillThumbnails` reads signals such as `english`. If the effect tracked them, a change
      // would run it again on the same element and add a second click listener, and each tap would
      // then be handled twice.
      untracked(() => this.fillThumbnails(body));
    });
  }

  /**
   * Ionic calls this at each entry, also when it brings back a page it had kept, for which the
   * constructor does not run again. The overlays receive the page's way back here, and `onBack`
   * goes through them.
   */
  ionViewWillEnter(): void {
    this.overlays.enter(() => this.navigateBackFromOutline());
    this.again.enter();
  }

  /**
   * On a first visit the address is usually known before the view has come in, so the graphic it
   * names is opened from here.
   */
  ionViewDidEnter(): void {
    this.isEntered = true;
    this.openWantedGraphic();
  }

  ionViewWillLeave(): void {
    this.isEntered = false;
    this.overlays.leave();
    this.again.leave();
  }

  protected onBack(): void {
    this.overlays.back();
  }

  /**
   * The focus is looked after only when the translation has ended, because the button changes with
   * the language.
   */
  protected async onPersianTranslateClick(): Promise<void> {
    await this.outline.translateOutline();
    this.keepKeyboardAtLanguage();
  }

  protected onEnglishRestoreClick(): void {
    this.outline.restoreEnglishOutline();
    this.keepKeyboardAtLanguage();
  }

  /** The button of the other language takes the place of the one that was pressed. */
  private keepKeyboardAtLanguage(): void {
    const write = () => {
      // Looked at after rendering, not before. If the reader has moved the focus elsewhere in the
      // meantime, it stays there.
      if (!isFocusFree()) return;
      this.element.querySelector<HTMLElement>('.content-outline-language button')?.focus({ preventScroll: true });
    };
    // The callers are event handlers, one of them past an `await`, where no injection context
    // exists. `afterNextRender` would throw there without the injector. Waiting for the render is
    // needed because the other button is not in the page before it.
    afterNextRender({ write }, { injector: this.injector });
  }

  /**
   * The way back depends on the kind of book: one whose articles open at `/book-content` returns
   * to its hub, any other takes the way back meant for outlines. The hub also gets the book's
   * title along with the query.
   */
  private navigateBackFromOutline(): void {
    const { book } = this.book.options();
    if (readerPathOf(book) === '/book-content') {
      goBackToBookHub(this.location, this.router, { ...this.query, bookTitle: book.title });
    } else goBackFromOutline(this.location, this.router, this.query);
  }

  private followQuery(params: ParamMap): void {
    // The same address is loaded again only if the last attempt ended in an error. Otherwise the
    // outline, its language and its place stay untouched.
    const address = addressKey(params);
    // Coming back to the page finds it as it was left; how it reads may have been added to its address.
    if (address === this.shownAddress && !this.outline.error()) return;
    this.shownAddress = address;
    const query = readTopicQuery(params, this.opened.navigationStates());
    this.query = query;
    // Comes before the checks below, since they ask `book` for the active book and its mode.
    this.book.openTopic(query, query.archiveFolderName);
    const { bookId, contentId, title, fromToc, tocPath, archiveFolderName } = query;
    // A guest gets no outline of such a reference. The method ends here, before any loading, and
    // the sign-in page receives the address of this outline with its folder path, book title and
    // edition, so that the reader comes back to the same place.
    if (contentId && !this.auth.isAuthenticated && this.books.isUptodate2Book(bookId, this.book.resolveActiveBook())) {
      const bookTitle = params.get('bookTitle') ?? undefined;
      const returnUrl = buildContentOutlineUrl(bookId, contentId, title, { fromToc, tocPath, bookTitle, archiveFolderName });
      void openPage(this.router, { ...signInFirst(returnUrl), replaces: true });
      return;
    }
    // The reading mode is written to the address for the current edition only. An outline from an
    // archive folder keeps its address as it came.
    if (!query.archiveFolderName) void keepModeInAddress(this.router, this.book.offlineMode());
    this.wantedGraphicId = query.openGraphicId;
    // If the address changes while the view is already in front, `ionViewDidEnter` does not fire
    // again, so the graphic has to be opened here. Before the first entry this is skipped and the
    // hook does it.
    if (this.isEntered) this.openWantedGraphic();
    void this.loadOutline();
  }

  private async loadOutline(): Promise<void> {
    this.again.forget();
    // Null means that there is nowhere to go: the outline is shown, an error is shown, or a later
    // load has taken over. Only a destination leads away from the page.
    const page = await this.outline.loadOutline(this.query);
    if (page) await openPage(this.router, page);
  }

  private openWantedGraphic(): void {
    const { wantedGraphicId, query } = this;
    // Emptied before opening, so that a second call finds nothing, whichever of the two callers
    // comes first.
    this.wantedGraphicId = '';
    if (wantedGraphicId) void this.openGraphics(query.title, [wantedGraphicId]);
  }

  private openGraphics(title: string, ids: string[]): Promise<void> {
    const { bookId, contentId } = this.query;
    const options = this.book.options();
    const { book } = options;
    // The outline's own title is empty until loading has ended. A graphic opened straight from the
    // address may come earlier, and then the title of the query stands in.
    const markedArticle = {
      bookId,
      contentId,
      bookTitle: book.title || 'Medical Library',
      title: this.outline.title() || this.query.title,
    };
    const { bookVersion } = this.book.editionForAi();
    const article = { bookId, contentId, options, bookVersion, markedArticle, edition: this.book.editionNote() };
    return this.windows.openGraphics(title, ids, { ...article, language: this.outline.language() });
  }

  /**
   * A click outside a link is left alone. For a link the browser's own step is stopped first,
   * whatever the tap turns out to be, since following the `href` would bypass the router. A link
   * that `readOutlineTap` answers with null, such as a `javascript:` address, therefore does
   * nothing.
   */
  private onOutlineClick(event: Event): void {
    const anchor = linkAt(event.target as Element);
    if (!anchor) return;
    event.preventDefault();
    event.stopPropagation();
    // The current address goes along because a guest who taps a figure has to return to this
    // outline after signing in.
    const tap = readOutlineTap(anchor, this.outline.shown(this.router.url));
    if (tap?.kind === 'graphics') void this.openGraphics(tap.title, tap.ids);
    else if (tap?.kind === 'outside') void openExternalUrl(tap.url, { navigateCurrentTabFallback: false });
    else if (tap?.kind === 'translation') void this.contentAi.openTranslatedArticle(tap.article);
    else if (tap) void openPage(this.router, tap.page);
  }

  /** Springer's figures stand in the outline with small pictures of them. */
  private fillThumbnails(body: HTMLElement): void {
    const english = this.outline.english();
    // Outlines without such figure links end here, before any picture is requested.
    if (!english || !body.querySelector('.springer-outline__figure-link')) return;
    const { figureImageMap, imageIds: orderedImageIds } = english;
    // Passed on as a function, so that the helper decides which ids to request and when.
    // `firstValueFrom` rejects if the request fails or ends without a value.
    const load = (ids: string[]) => firstValueFrom(this.books.loadBookImages(this.query.bookId, ids, this.book.options()));
    void fillSpringerFigureThumbnails(body, load, { figureImageMap, orderedImageIds });
  }
}
