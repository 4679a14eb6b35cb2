/*
 * Shows one translated article and keeps it in step with the address, the translation store and
 * the page's place in the history. The address sets which article is wanted; together with the
 * store's open state this gives the state from which view, text and labels are derived. Effects
 * then configure the taps for a new article, complete each new body and scroll it, or lead away
 * from a page with nothing to show. Ionic keeps the page alive behind others, so its enter and
 * leave hooks switch much of this on and off. Every way out passes through leaveTo, which lets
 * only one of them happen.
 */
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  Injector,
  linkedSignal,
  signal,
  untracked,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router, type ParamMap } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  bookmark,
  bookmarkOutline,
  copyOutline,
  createOutline,
  documentOutline,
  downloadOutline,
  ellipsisVerticalOutline,
  gitCompareOutline,
  imagesOutline,
  listOutline,
  moonOutline,
  peopleOutline,
  searchOutline,
  sparklesOutline,
  sunnyOutline,
  textOutline,
} from 'ionicons/icons';
import { dropBackStackTop, isReturning, replaceNavigate } from '../core/back/back-stack';
import { uptodateBookId } from '../core/settings/fixed-ids';
import { contentViewerOutlineFabKey } from '../core/settings/storage-keys';
import { commonTexts } from '../core/texts';
import { topNavTexts } from '../account/texts';
import { ThemeService } from '../core/ui/theme.service';
import { ContentAiService } from '../content_ai/content-ai.service';
import { stripTranslationMarkers } from '../content_ai/markup/english-text';
import { preparedHtml } from '../content_ai/prepared-html';
import { ContentTranslateStore } from '../content_ai/translate-job/content-translate.store';
import type { ArticleIds, ContentTranslateState } from '../content_ai/translate-job/translate-job';
import { ArticlePdf } from '../article/pdf/article-pdf';
import { ArticleBookmark } from '../article/article-bookmark';
import { EditionNoteComponent } from '../article/edition-note.component';
import { ImageViewer } from '../article/figures/image-viewer';
import { NotesOpener } from '../article/notes/open-notes';
import { pressByKeyboard } from '../article/press-by-keyboard';
import { ReaderOverlays } from '../article/reader-overlays';
import { ArticleHighlights } from '../article/selection/article-highlights';
import { SelectionMenuComponent } from '../article/selection/selection-menu.component';
import { canDecreaseFontScale, canIncreaseFontScale, decreaseFontScale, increaseFontScale } from '../toolkit/reading/font-scale';
import { stopSpeaking } from '../toolkit/speech/read-aloud';
import { englishChapterUrl, pageBeforeTranslation, resolveTranslateBackTarget, type WantedArticle } from './back-target';
import { ArticleWindows } from '../article/dialogs/article-windows';
import { ContentTranslateInteractionService } from './content-translate-interaction.service';
import { VersionComparePicker } from '../article/topic/version-compare-picker';
import { keepOutlineLanguage } from '../article/topic/outline-language';
import { placeInBody } from './place-in-body';
import { ShownTranslation } from './shown-translation';
import { pdfTexts, persianSelectionTexts, translateTexts } from './texts';
import { TranslateTools } from './tools/translate-tools';
import { TranslationPdf } from './tools/translation-pdf';
import { ArticleBrands } from '../article/brands/article-brands';
import { LinkFollower } from '../article/taps/link-follower';
import { openPage } from '../article/ways/open-page';
import { TranslatedEdition } from './translated-edition';
import { TranslatedTitle } from './translated-title';
import { displayOf, stateToShow, viewOfTranslation } from './translate-view';
import { SharedModule } from '../core/ui/shared.module';
import { ToolButtonComponent } from '../core/ui/tool-button.component';
import { TopNavComponent } from '../account/top-nav/top-nav.component';
import { UpToDateFaTranslateButtonComponent } from '../content_ai/translate-button/fa-translate-button.component';
import { QuenzariDrugSheetComponent } from '../article/drug-sheet/drug-sheet.component';
import { FindBarComponent } from '../article/find/find-bar.component';
import { FloatingButtonDirective } from '../article/floating-button.directive';
import { SafeHtmlDirective } from '../toolkit/html/safe-html.directive';
import { MixedTextDirective } from '../toolkit/html/mixed-text.directive';

/**
 * Both sources of the state in one value, so that a change of either works it out anew.
 */
interface Shown {
  open: ContentTranslateState | null;
  wanted: ArticleIds | null;
}

/** Reads the article that its address names, which the translator works on or has finished, in Persian or English. */
@Component({
  selector: 'app-content-translate',
  imports: [
    EditionNoteComponent,
    FindBarComponent,
    FloatingButtonDirective,
    MixedTextDirective,
    QuenzariDrugSheetComponent,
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
    ArticleBookmark,
    ArticleHighlights,
    ArticlePdf,
    ArticleBrands,
    ArticleWindows,
    ContentTranslateInteractionService,
    ImageViewer,
    LinkFollower,
    NotesOpener,
    ReaderOverlays,
    ShownTranslation,
    TranslatedTitle,
    TranslateTools,
    TranslationPdf,
    VersionComparePicker,
  ],
  templateUrl: './content-translate.page.html',
  styleUrl: './content-translate.page.css',
})
export class ContentTranslatePage {
  private readonly router = inject(Router);
  private readonly route = inject(ActivatedRoute);
  private readonly injector = inject(Injector);
  private readonly theme = inject(ThemeService);
  private readonly contentAi = inject(ContentAiService);
  private readonly editions = inject(TranslatedEdition);
  private readonly translateStore = inject(ContentTranslateStore);
  private readonly interactionService = inject(ContentTranslateInteractionService);
  private readonly overlays = inject(ReaderOverlays);
  private readonly shown = inject(ShownTranslation);
  private readonly menu = viewChild(SelectionMenuComponent);
  /**
   * False while the page waits behind another one. Scrolling, text selection and leaving an empty
   * page all depend on it, so a hidden page does not act.
   */
  private readonly isEntered = signal(false);
  /** What the address names; without it, the page shows whatever is open. */
  private readonly wanted = signal<WantedArticle | null>(null);
  /** On its way out: nothing may lead it away a second time. */
  private dismissing = false;
  /**
   * Whether the present address was reached by going back. Only then does an empty page try to
   * fetch its topic again before it leaves.
   */
  private isReturnedTo = false;
  /** This page shows the progress itself. */
  private translatesHere = false;

  protected readonly bookmarks = inject(ArticleBookmark);
  protected readonly brands = inject(ArticleBrands);
  protected readonly pdf = inject(TranslationPdf);
  protected readonly title = inject(TranslatedTitle);
  protected readonly tools = inject(TranslateTools);
  protected readonly texts = translateTexts;
  protected readonly pdfTexts = pdfTexts;
  protected readonly retryText = commonTexts.retry;
  protected readonly cancelText = commonTexts.cancel;
  protected readonly selectionTexts = persianSelectionTexts;
  protected readonly outlineFabKey = contentViewerOutlineFabKey;
  /** Made anew for each text, so that nothing of the text before it stays behind. */
  protected readonly body = viewChild<ElementRef<HTMLElement>>('body');
  protected readonly heading = viewChild<ElementRef<HTMLElement>>('heading');
  /**
   * Undefined until the view is there, so the effects check it and run again once it has come.
   */
  protected readonly scroller = viewChild(IonContent);
  protected readonly isDark = this.theme.isDark;
  protected readonly themeLabel = computed(() => (this.isDark() ? topNavTexts.day : topNavTexts.night));
  protected readonly pdfLabel = computed(() => (this.pdf.pdfGenerating() ? pdfTexts.making : pdfTexts.save));
  protected readonly searchOpen = signal(false);
  protected readonly searchQuery = signal('');
  protected readonly isAskingAgain = signal(false);

  /**
   * A linked signal because the computation needs the value shown before, which a plain computed
   * cannot see. translatesHere is an ordinary field: changing it alone does not work the state out
   * again.
   */
  protected readonly state = linkedSignal<Shown, ContentTranslateState | null>({
    source: () => ({ open: this.translateStore.stateSignal(), wanted: this.wanted() }),
    computation: ({ open, wanted }, before) => stateToShow(open, wanted, before?.value ?? null, this.translatesHere),
  }).asReadonly();
  protected readonly view = computed(() => {
    const state = this.state();
    return state && viewOfTranslation(state);
  });
  /**
   * A step of its own for the sake of equality: strings compare by value, so a state that differs
   * only in its font scale does not have the whole article stripped and prepared again.
   */
  private readonly sourceHtml = computed(() => this.state()?.contentHtml ?? '');
  private readonly contentHtml = computed(() => preparedHtml(stripTranslationMarkers(this.sourceHtml())));
  /** One for each article, also where two have the same words: what belongs to one must not stay at the other. */
  protected readonly text = computed(() => ({ article: this.articleKey(), html: this.contentHtml() }));
  /**
   * Without a state the scale counts as 1, here and in the two methods that change it.
   */
  protected readonly canDecreaseFont = computed(() => canDecreaseFontScale(this.state()?.fontScale ?? 1));
  protected readonly canIncreaseFont = computed(() => canIncreaseFontScale(this.state()?.fontScale ?? 1));

  /** The article's element while text in it can be selected. */
  protected readonly readableBody = computed(() => {
    // Turns the element into null as soon as the page is left, and also while the view is only an
    // outline or still being prepared.
    const view = this.view();
    const canSelect = this.isEntered() && view && !view.isOutlineShell && !view.isPreparing;
    return canSelect ? (this.body()?.nativeElement ?? null) : null;
  });
  /**
   * A string, so that states of the same article compare as equal and whatever depends on the key
   * stays quiet while paragraphs come in. JSON keeps the parts apart: 1 with 23 and 12 with 3 give
   * different keys. The shell belongs to it, so the same article in another shell counts as new.
   */
  private readonly articleKey = computed(() => {
    const state = this.state();
    return state && JSON.stringify([state.bookId, state.contentId, state.bodyShell]);
  });
  /** Looked up once for each article, and not with each paragraph that comes. */
  protected readonly edition = computed(() => (this.articleKey() ? untracked(() => this.editions.of(this.state()!)) : null));

  constructor() {
    addIcons({
      alertCircleOutline,
      arrowBackOutline,
      bookmark,
      bookmarkOutline,
      copyOutline,
      createOutline,
      documentOutline,
      downloadOutline,
      ellipsisVerticalOutline,
      gitCompareOutline,
      imagesOutline,
      listOutline,
      moonOutline,
      peopleOutline,
      searchOutline,
      sparklesOutline,
      sunnyOutline,
      textOutline,
    });
    // The route gives its present address at once, so wanted is set before the effects first run.
    // Later addresses may reach this same page without it being built again.
    this.route.queryParamMap.pipe(takeUntilDestroyed()).subscribe((query) => this.followAddress(query));
    // Runs once for each article, when the scroller exists. What showArticle reads is untracked;
    // otherwise each new paragraph would clear the search and scroll back to the top.
    effect(() => {
      if (this.articleKey() && this.scroller()) untracked(() => this.showArticle());
    });
    effect((cleanUp) => {
      const body = this.body()?.nativeElement;
      const scroller = this.scroller();
      // Untracked on purpose: a new text comes with a new body element, which starts this effect
      // by itself. If the state were tracked, a change of font size would add the click listener
      // to the same element a second time.
      const state = untracked(this.state);
      if (!body || !scroller || !state) return;
      body.addEventListener('click', (event) => this.onContentClick(event));
      body.addEventListener('keydown', pressByKeyboard);
      // What complete returns runs before the next body is handled and when the page is destroyed.
      cleanUp(untracked(() => this.shown.complete(body, state, scroller)));
    });
    effect((cleanUp) => {
      const body = this.body()?.nativeElement;
      const scroller = this.scroller();
      // Also untracked, so that only entering the page or a new body brings back the kept place,
      // and not each change of the state while somebody reads.
      const state = untracked(this.state);
      if (this.isEntered() && body && scroller && state) cleanUp(this.shown.scrollToKeptPlace(body, state, scroller));
    });
    // Unlike the effect before it, this one follows the state, so it tries again whenever the
    // state changes. The clean-up of one try runs before the next.
    effect((cleanUp) => {
      const state = this.state();
      const scroller = this.scroller();
      if (this.isEntered() && this.body() && state && scroller) cleanUp(this.shown.scrollToPending(state, scroller));
    });
    // Waits for the page to be entered, since one behind another must not navigate.
    effect(() => {
      if (!this.state() && this.isEntered()) untracked(() => this.leaveEmptyPage());
    });
  }

  /**
   * Also runs when the reader comes back to a page that was kept alive, so it undoes what leaving
   * has set.
   */
  ionViewWillEnter(): void {
    this.dismissing = false;
    this.isEntered.set(true);
    // The target is worked out when back is pressed and not now, because the state may be another
    // one by then.
    this.overlays.enter(() => this.leaveTo(resolveTranslateBackTarget(this.state())));
    // The store decides whether there is a job to start. The answer is kept because the choice of
    // the state to show depends on it too.
    this.translatesHere = this.translateStore.tryStartJob();
    if (this.translatesHere) void this.contentAi.runContentTranslateJob();
  }

  /** Left forward, the article waits here for the way back; left by back, it goes. */
  ionViewWillLeave(): void {
    // Closing the article below can leave the page without a state. If it still counted as
    // entered, the effect for empty pages would lead away a second time.
    this.isEntered.set(false);
    stopSpeaking();
    this.overlays.leave();
    this.interactionService.forget();
    this.pdf.reset();
    // Only leaveTo sets this, so it tells a page on its way out from one that is merely covered by
    // the next.
    if (this.dismissing) this.closeArticle();
    else this.translateStore.markCancelled();
    this.dismissing = false;
  }

  protected onBack(): void {
    this.overlays.back();
  }

  protected toggleTheme(): void {
    this.theme.toggle();
  }

  protected toggleBookmark(): void {
    const state = this.state();
    // Both ids are needed to name the article. Further down an empty title gives way to the
    // content id, so the bookmark is not left without a name.
    if (!state?.bookId || !state.contentId) return;
    const { bookTitle, title, contentId } = state;
    void this.bookmarks.toggleBookmark({ ...state, bookTitle: bookTitle || 'UpToDate', title: title || contentId });
  }

  protected onPersianTranslateClick(): void {
    this.switchLanguage('fa');
  }

  protected onEnglishRestoreClick(): void {
    const state = this.state();
    // The English of a chapter is a page of its own, the reader. Other articles change their
    // language in place.
    if (state?.bodyShell === 'book-content' && state.bookId && state.contentId) void this.openEnglishChapter(state);
    else void this.switchLanguage('en');
  }

  private async openEnglishChapter(state: ContentTranslateState): Promise<void> {
    // The place has to be kept while the translated body is still on show, so leaving waits for
    // it.
    await this.shown.keepPlace(this.body()?.nativeElement, state, this.scroller()!);
    this.leaveTo(englishChapterUrl(state));
  }

  /** For what did not get whole. Blocks that were answered are not asked for again. */
  protected async translateAgain(): Promise<void> {
    const state = this.state();
    // A second tap while the first request runs is ignored, so the same text is not sent twice.
    if (!state || this.isAskingAgain()) return;
    this.isAskingAgain.set(true);
    const { bookId, contentId, bookVersion, isOldEdition, englishHtml, englishTitle, title } = state;
    const context = { bookId, contentId, bookVersion, isOldEdition };
    try {
      await this.contentAi.translateHtmlAndShow(englishHtml, englishTitle || title, context, displayOf(state));
    } finally {
      // Runs after a failure too; otherwise one failed request would block all later ones.
      this.isAskingAgain.set(false);
    }
  }

  protected decreaseFontSize(): void {
    this.translateStore.setFontScale(decreaseFontScale(this.state()?.fontScale ?? 1));
  }

  protected increaseFontSize(): void {
    this.translateStore.setFontScale(increaseFontScale(this.state()?.fontScale ?? 1));
  }

  protected toggleSearch(): void {
    this.searchOpen.update((isOpen) => !isOpen);
    // Cleared on opening and on closing, so marks of an old search do not return with the bar.
    this.searchQuery.set('');
  }

  protected onTranslateSelection(text: string): void {
    const state = this.state();
    if (!state) return;
    const { title, bookId, contentId, bookVersion } = state;
    void this.contentAi.translateTextAndShow(
      text,
      title,
      { bookId, contentId, bookVersion, language: 'fa' },
      { selection: true },
    );
  }

  protected async onArticleOutlineClick(): Promise<void> {
    const state = this.state();
    if (!state?.contentId.trim()) return;
    const { bookId, contentId, title, viewLanguage } = state;
    // Noted before the outline opens, so that it can start in the language being read.
    if (viewLanguage === 'fa') keepOutlineLanguage(contentId, 'fa');
    await openPage(this.router, {
      path: '/content-outline',
      query: { bookId, contentId, title: title || translateTexts.content },
    });
  }

  /** Each entry of the history has its own article, and all of them this page. */
  private followAddress(query: ParamMap): void {
    const [bookId, contentId] = [query.get('bookId'), query.get('contentId')];
    // Has to be read before dismissing is reset below. Being on the way out counts as going back,
    // even if the router does not say so.
    this.isReturnedTo = this.dismissing || isReturning(this.router);
    // Back may lead to another translation that this same page shows. The old article is closed
    // before wanted changes, because closeArticle takes the state that is on show at that moment.
    if (this.dismissing) this.closeArticle();
    this.dismissing = false;
    // Both ids or nothing: an address with only one of them counts as naming no article.
    const wanted = bookId && contentId ? { bookId, contentId, bookType: query.get('bookType') ?? '' } : null;
    if (wanted) this.translateStore.reopen(wanted);
    this.wanted.set(wanted);
  }

  private closeArticle(): void {
    const state = this.state();
    if (state) this.translateStore.close(state);
  }

  private onContentClick(event: Event): void {
    const isBadge = !!(event.target as Element).closest('.quenzari-ir');
    // The selection menu may claim a tap first, and only what it leaves is followed as a link or
    // figure. Badges skip that question, and without a menu every tap goes on.
    if (isBadge || !this.menu()?.claimsTap(event)) this.interactionService.onContentClick(event);
  }

  /** A new article takes the place of the one before it. */
  private showArticle(): void {
    const state = this.state()!;
    // These defaults replace undefined only. An empty outline id passes through, and is replaced
    // by the content id when another translation is opened.
    const { title: topicTitle, contentId, outlineContentId = contentId, outlineTitle = topicTitle } = state;
    this.interactionService.configure({ ...state, topicTitle, outlineContentId, outlineTitle }, this.scroller()!);
    this.pdf.reset();
    this.searchOpen.set(false);
    this.searchQuery.set('');
    void this.bookmarks.load(state);
    void this.title.show(state);
    // All articles share one scroller; without this, a new one would open at the height where the
    // last one was left.
    void this.scroller()!.scrollToTop();
  }

  /** The reader goes on where they were: both languages have the same paragraphs. */
  private async switchLanguage(language: 'fa' | 'en'): Promise<void> {
    const area = await this.scroller()!.getScrollElement();
    // Measured before the language changes, since the old body is replaced with its text.
    const returnTo = placeInBody(this.body()!.nativeElement, area);
    this.translateStore.setViewLanguage(language);
    // The new body exists only after the next render. The injector is passed because the wait
    // above has left the injection context.
    afterNextRender({ read: () => returnTo(this.body()!.nativeElement) }, { injector: this.injector });
  }

  /** A reload forgets the topics before the one on show: whoever goes back to one has it from where it was shared. */
  private async leaveEmptyPage(): Promise<void> {
    const wanted = this.wanted();
    if (this.isReturnedTo && wanted?.bookId === uptodateBookId) {
      await this.contentAi.openTranslatedArticle({ ...wanted, onlyIfKnown: true });
    }
    // Asked again after the wait: the article may have come, the reader may have left, or the
    // address may have changed. Each address that names an article makes a new object, so
    // comparing references is enough.
    if (!this.state() && this.isEntered() && wanted === this.wanted()) this.leaveTo(pageBeforeTranslation(wanted));
  }

  /**
   * The address must be worked out before the call, because the back stack that some targets are
   * read from is shortened here. A second call does nothing until the page is entered, left or
   * given a new address.
   */
  private leaveTo(url: string): void {
    if (this.dismissing) return;
    this.dismissing = true;
    dropBackStackTop();
    replaceNavigate(this.router, url);
  }
}
