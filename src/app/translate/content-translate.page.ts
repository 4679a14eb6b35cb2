import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  signal,
  untracked,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import { alertCircleOutline, arrowBackOutline, copyOutline } from 'ionicons/icons';
import { dropBackStackTop, replaceNavigate } from '../core/navigation/back-stack';
import { ContentAiService } from '../content_ai/content-ai.service';
import { stripTranslationMarkers, stripTranslationMarkersToText } from '../content_ai/markup/english-text';
import { ContentTranslateStore } from '../content_ai/translate-job/content-translate.store';
import { ReaderOverlays } from '../reader/tools/reader-overlays';
import { ArticleHighlights } from '../reader/tools/selection/article-highlights';
import { SelectionMenuComponent } from '../reader/tools/selection/selection-menu.component';
import { prepareContentHtml } from '../toolkit/html/prepare';
import {
  canDecreaseFontScale,
  canIncreaseFontScale,
  decreaseFontScale,
  increaseFontScale,
} from '../toolkit/reading/font-scale';
import { stopSpeaking } from '../toolkit/speech/read-aloud';
import { englishChapterUrl, pageBeforeTranslation, resolveTranslateBackTarget } from './back-target';
import { ContentTranslateInteractionService } from './interaction/content-translate-interaction.service';
import { ShownTranslation } from './shown-translation';
import { persianSelectionTexts, translateTexts } from './texts';
import { htmlOnShow, viewOfTranslation } from './translate-view';

/** Reads the one article that the translator works on or has finished, in Persian or English. */
@Component({
  selector: 'app-content-translate',
  standalone: false,
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The styles reach the article, which no template knows.
  encapsulation: ViewEncapsulation.None,
  providers: [ArticleHighlights, ContentTranslateInteractionService, ReaderOverlays, ShownTranslation],
  templateUrl: './content-translate.page.html',
  styleUrl: './content-translate.page.css',
})
export class ContentTranslatePage {
  private readonly router = inject(Router);
  private readonly contentAi = inject(ContentAiService);
  private readonly translateStore = inject(ContentTranslateStore);
  private readonly interactionService = inject(ContentTranslateInteractionService);
  private readonly overlays = inject(ReaderOverlays);
  private readonly shown = inject(ShownTranslation);
  private readonly body = viewChild<ElementRef<HTMLElement>>('body');
  private readonly menu = viewChild(SelectionMenuComponent);
  private readonly scroller = viewChild(IonContent);
  private readonly isEntered = signal(false);
  /** On its way out: nothing may lead it away a second time. */
  private dismissing = false;

  protected readonly texts = translateTexts;
  protected readonly selectionTexts = persianSelectionTexts;
  protected readonly state = this.translateStore.stateSignal;
  protected readonly view = computed(() => {
    const state = this.state();
    return state && viewOfTranslation(state);
  });
  private readonly sourceHtml = computed(() => this.state()?.contentHtml ?? '');
  protected readonly contentHtml = computed(() => prepareContentHtml(stripTranslationMarkers(this.sourceHtml())));
  protected readonly canDecreaseFont = computed(() => canDecreaseFontScale(this.state()?.fontScale ?? 1));
  protected readonly canIncreaseFont = computed(() => canIncreaseFontScale(this.state()?.fontScale ?? 1));

  /** The article's element while text in it can be selected. */
  protected readonly readableBody = computed(() => {
    const view = this.view();
    const canSelect = this.isEntered() && view && !view.isOutlineShell && !view.isPreparing;
    return canSelect ? (this.body()?.nativeElement ?? null) : null;
  });
  private readonly articleKey = computed(() => {
    const state = this.state();
    return state && [state.bookId, state.contentId, state.bodyShell].join('|');
  });

  constructor() {
    addIcons({ alertCircleOutline, arrowBackOutline, copyOutline });
    effect(() => {
      if (this.articleKey()) untracked(() => this.showArticle());
    });
    effect((cleanUp) => {
      const body = this.body()?.nativeElement;
      const scroller = this.scroller();
      const state = untracked(this.state);
      if (!body || !scroller || !state) return;
      body.addEventListener('click', (event) => this.onContentClick(event));
      cleanUp(untracked(() => this.shown.complete(body, state, scroller)));
    });
    effect((cleanUp) => {
      const state = this.state();
      const scroller = this.scroller();
      if (this.body() && state && scroller) cleanUp(this.shown.scrollToPending(state, scroller));
    });
    effect(() => {
      if (!this.state() && this.isEntered()) untracked(() => this.redirectAwayFromEmptyTranslate());
    });
  }

  ionViewWillEnter(): void {
    this.dismissing = false;
    this.isEntered.set(true);
    this.overlays.enter(() => this.leave());
    if (this.translateStore.tryStartJob()) void this.contentAi.runContentTranslateJob();
  }

  /** Left forward, the article waits here for the way back; left by back, it goes. */
  ionViewWillLeave(): void {
    this.isEntered.set(false);
    stopSpeaking();
    this.overlays.leave();
    if (this.dismissing) this.translateStore.clear();
    else this.translateStore.markCancelled();
  }

  protected onBack(): void {
    this.overlays.back();
  }

  protected onPersianTranslateClick(): void {
    this.translateStore.setViewLanguage('fa');
  }

  protected onEnglishRestoreClick(): void {
    const state = this.state();
    if (state?.bodyShell === 'book-content') this.leaveTo(englishChapterUrl(state));
    else this.translateStore.setViewLanguage('en');
  }

  protected decreaseFontSize(): void {
    this.translateStore.setFontScale(decreaseFontScale(this.state()?.fontScale ?? 1));
  }

  protected increaseFontSize(): void {
    this.translateStore.setFontScale(increaseFontScale(this.state()?.fontScale ?? 1));
  }

  protected copyTranslation(): void {
    const state = this.state();
    if (state) void this.contentAi.copyTranslationText(stripTranslationMarkersToText(htmlOnShow(state)));
  }

  protected onTranslateSelection(text: string): void {
    const state = this.state();
    if (!state) return;
    const { title, bookId, contentId, bookVersion } = state;
    void this.contentAi.translateTextAndShow(text, title, { bookId, contentId, bookVersion, language: 'fa' }, { selection: true });
  }

  private onContentClick(event: Event): void {
    if (!this.menu()?.claimsTap(event)) this.interactionService.onContentClick(event, this.scroller()!);
  }

  private showArticle(): void {
    const state = this.state()!;
    const { title: topicTitle, outlineContentId, outlineTitle } = state;
    this.interactionService.configure({
      ...state,
      topicTitle,
      outlineContentId: outlineContentId || state.contentId,
      outlineTitle: outlineTitle || topicTitle,
    });
    void this.scroller()?.scrollToTop();
  }

  private leave(): void {
    this.leaveTo(resolveTranslateBackTarget(this.state()));
  }

  private redirectAwayFromEmptyTranslate(): void {
    this.leaveTo(pageBeforeTranslation());
  }

  private leaveTo(url: string): void {
    if (this.dismissing) return;
    this.dismissing = true;
    dropBackStackTop();
    replaceNavigate(this.router, url);
  }
}
