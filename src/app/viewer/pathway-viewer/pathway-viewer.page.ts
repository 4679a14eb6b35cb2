/*
 * Shows a pathway at the step its walk has reached. The query of the address drives loading:
 * `followQuery` sets the book and titles, `loadPathway` fetches, and `begin` starts the walk. From
 * then on the template's events go through `act`, which hands the current walk to an engine
 * function and stores the walk it returns; `view` is derived from that. The popups read the same
 * pathway and walk, so what they show or copy depends on these two signals.
 */
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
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
import { alertCircleOutline, arrowBackOutline, listOutline, refreshOutline, timeOutline } from 'ionicons/icons';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { AskedAgain } from '../../article/asked-again';
import { ReaderBook } from '../../article/reader-book';
import { ReaderOverlays } from '../../article/reader-overlays';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { navigateBack } from '../../core/back/back-stack';
import { commonTexts } from '../../core/texts';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { ToolButtonComponent } from '../../core/ui/tool-button.component';
import { openBookHub } from '../../toolkit/back/reader-back-navigation';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { addressOf, readReaderQuery } from '../../toolkit/links/reader-routes';
import { questionKindOf } from './engine/order-set';
import { assessmentPlanText, buildAssessmentPlanHtml } from './engine/plan';
import { buildRelatedContentHtml, resourceBehind, type PathwayPopup, type RelatedPathway } from './engine/related';
import { viewStep, type OrderSetBlock } from './engine/view';
import {
  answerQuestion,
  beginWalk,
  canGoBackStep,
  choose,
  finishAnswer,
  goBackStep,
  orderSetNext,
  orderSetReset,
  tapBox,
  typeAnswer,
  type Walk,
} from './engine/walk';
import { OpenPathway } from './open-pathway';
import { OrderSetComponent, type ChosenOption } from './order-set.component';
import { PathwayLinksDirective } from './pathway-links.directive';
import { PathwayPopups } from './pathway-popups';
import { pathwayTexts, planTexts, relatedTexts } from './texts';

/**
 * Used when the address names no book type.
 */
const pathwaysBookType = 'uptodate-pathways';

/** Walks a clinical pathway step by step, up to its assessment and plan. */
@Component({
  selector: 'app-pathway-viewer',
  imports: [
    OrderSetComponent,
    PageStateComponent,
    PathwayLinksDirective,
    SafeHtmlDirective,
    SharedModule,
    ToolButtonComponent,
    TopNavComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The styles reach the authors' texts, here and in the popup.
  encapsulation: ViewEncapsulation.None,
  providers: [OpenPathway, PathwayPopups, ReaderBook, ReaderOverlays],
  templateUrl: './pathway-viewer.page.html',
  styleUrl: './pathway-viewer.page.css',
})
export class PathwayViewerPage {
  private readonly router = inject(Router);
  private readonly injector = inject(Injector);
  private readonly book = inject(ReaderBook);
  private readonly overlays = inject(ReaderOverlays);
  private readonly popups = inject(PathwayPopups);
  private readonly scroller = viewChild.required(IonContent);
  private readonly step = viewChild<ElementRef<HTMLElement>>('step');
  private readonly review = viewChild<ElementRef<HTMLElement>>('review');
  /**
   * Null while a pathway loads and when no walk could begin; `view` is then null too, and `act`
   * does nothing.
   */
  private readonly walk = signal<Walk | null>(null);
  private query = readReaderQuery(inject(ActivatedRoute).snapshot.queryParamMap);
  private shownAddress = '';

  protected readonly open = inject(OpenPathway);
  /**
   * Must stay below `open`: class fields are initialised in order, and this one is given the value
   * of that one.
   */
  private readonly again = new AskedAgain(this.open, () => void this.loadPathway());
  protected readonly bookId = signal('');
  protected readonly bookTitle = signal('');
  protected readonly title = computed(() => this.open.title() || this.bookTitle() || pathwayTexts.pathway);
  protected readonly view = computed(() => {
    const [pathway, walk] = [this.open.pathway(), this.walk()];
    return pathway && walk ? viewStep(pathway, walk) : null;
  });
  /**
   * The error text doubles as the case: `open.error` must hold exactly the constants from
   * `pathwayTexts` to get their own button. Any other text, such as the one for an unknown node,
   * offers a retry.
   */
  protected readonly wayOn = computed(() => {
    switch (this.open.error()) {
      case pathwayTexts.signedOut:
        return { text: 'Sign in', go: () => void openPage(this.router, signInFirst(this.router.url)) };
      case pathwayTexts.noIds:
        return { text: commonTexts.back, go: () => this.leavePage() };
      default:
        return { text: commonTexts.retry, go: () => void this.loadPathway() };
    }
  });

  constructor() {
    addIcons({ alertCircleOutline, arrowBackOutline, listOutline, refreshOutline, timeOutline });
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe((query) => this.followQuery(query));
  }

  /**
   * Tied to entering and leaving rather than to destruction, because Ionic keeps a page alive
   * beneath the one opened over it. `onBack` goes through the overlays, which were given `goBack`
   * here.
   */
  ionViewWillEnter(): void {
    this.overlays.enter(() => this.goBack());
    this.again.enter();
  }

  ionViewWillLeave(): void {
    this.overlays.leave();
    this.again.leave();
  }

  protected onBack(): void {
    this.overlays.back();
  }

  /**
   * The popup is closed before the navigation starts. The book's title comes first here, unlike in
   * the page's heading, since this names the book and not the pathway.
   */
  protected async goToToc(): Promise<void> {
    await this.popups.closePopup();
    const { book, offlineMode } = this.book.options();
    const title = this.bookTitle() || this.open.title() || pathwayTexts.book;
    openBookHub(this.router, this.bookId(), { book: { ...book, title }, offlineMode, replaceUrl: true });
  }

  /**
   * Begins anew on the pathway already loaded. `begin` sets the walk without `act`, so scrolling
   * to the top has to be asked for here.
   */
  protected restart(): void {
    this.popups.clinicianNotes.set('');
    this.begin();
    this.showTop();
  }

  protected choose(linkId: string): void {
    this.act((pathway, walk) => choose(pathway, walk, linkId));
  }

  /**
   * On the right stand the imported engine functions, not these fields of the same names, which
   * are reached only through `this`.
   */
  protected readonly goBackStep = () => this.act(goBackStep);
  protected readonly orderSetNext = () => this.act(orderSetNext);
  protected readonly orderSetReset = () => this.act(orderSetReset);
  protected readonly finishAnswer = () => this.act(finishAnswer);

  /**
   * A question of kind "many" passes the tapped place itself, say 2; the other kinds pass it as a
   * list of one, [2].
   */
  protected answer({ block: { key, node }, place }: ChosenOption): void {
    this.act((pathway, walk) =>
      questionKindOf(node) === 'many' ? tapBox(pathway, walk, key, place) : answerQuestion(pathway, walk, key, [place]),
    );
  }

  protected type({ block, text }: { block: OrderSetBlock; text: string }): void {
    this.act((pathway, walk) => typeAnswer(pathway, walk, block.key, text));
  }

  /**
   * The HTML is built once, from the walk as it is at opening. The clinician's notes are no part
   * of it; `planText` adds them when the plan is copied.
   */
  protected openAssessmentPlan(): void {
    const [pathway, walk] = [this.open.pathway(), this.walk()];
    if (pathway && walk) {
      this.openPopup({ title: planTexts.title, html: buildAssessmentPlanHtml(pathway, walk), kind: 'assessment' });
    }
  }

  protected openRelatedContent(): void {
    const pathway = this.open.pathway();
    if (pathway) this.openPopup({ title: relatedTexts.title, html: buildRelatedContentHtml(pathway), kind: 'related' });
  }

  /**
   * Called for links in the page and in the popup alike. A `contentId` marks another pathway,
   * which is navigated to; other targets are popup content, and replace what an open popup shows.
   */
  protected followLink(link: Element): void {
    const pathway = this.open.pathway();
    const target = pathway && resourceBehind(pathway, link);
    if (!target) return;
    if ('contentId' in target) void this.openRelatedPathway(target);
    else this.openPopup(target);
  }

  /**
   * An open popup keeps the actions it was first given, and those of later calls are dropped. That
   * works because these functions read the signals when called instead of holding a pathway or
   * walk from the time of opening.
   */
  private openPopup(popup: PathwayPopup): void {
    void this.popups.openPopup(popup, {
      followLink: (link) => this.followLink(link),
      planText: () => {
        const [pathway, walk] = [this.open.pathway(), this.walk()];
        return pathway && walk ? assessmentPlanText(pathway, walk, this.popups.clinicianNotes()) : '';
      },
    });
  }

  /**
   * Without a title the content id stands in for it, so the address always carries something to
   * show while the pathway loads.
   */
  private async openRelatedPathway({ contentId, title }: RelatedPathway): Promise<void> {
    await this.popups.closePopup();
    const { book, offlineMode } = this.book.options();
    const { id: bookId, title: bookTitle, type: bookType } = book;
    const article = { bookId, contentId, title: title || contentId, bookTitle, bookType };
    const query = { ...article, offline: offlineMode === 'offline' };
    await openPage(this.router, { path: '/pathway-viewer', query, state: { book, offlineMode } });
  }

  /** Changes the walk; a step that was reached is shown from its top. */
  private act(change: (pathway: NonNullable<ReturnType<typeof this.open.pathway>>, walk: Walk) => Walk): void {
    const [pathway, before] = [this.open.pathway(), this.walk()];
    if (!pathway || !before) return;
    const walk = change(pathway, before);
    this.walk.set(walk);
    // The length of the history is compared as well, so that a step counts as reached even if the
    // walk comes to the same node again. Within a step, focus moves to the review only when the
    // order set turns complete, not at later changes.
    if (walk.nodeId !== before.nodeId || walk.history.length !== before.history.length) this.showTop();
    else if (walk.orderSetCompleted && !before.orderSetCompleted) this.afterRender(() => this.review()?.nativeElement.focus());
  }

  /**
   * Waits for rendering, as the new step is not in the document yet. Focusing must not scroll, or
   * it could undo the jump to the top.
   */
  private showTop(): void {
    this.afterRender(() => {
      void this.scroller().scrollToTop(0);
      this.step()?.nativeElement.focus({ preventScroll: true });
    });
  }

  /** The pressed button goes with its step: the keyboard goes on from what took its place. */
  private afterRender(write: () => void): void {
    // The injector is passed because this runs from event handlers, outside an injection context,
    // where `afterNextRender` would otherwise throw.
    afterNextRender({ write }, { injector: this.injector });
  }

  /**
   * Goes back within the walk as long as that is possible, and only then leaves the page.
   */
  private goBack(): void {
    const walk = this.walk();
    if (walk && canGoBackStep(walk)) this.goBackStep();
    else this.leavePage();
  }

  /**
   * The hub's address gets a query if there is a book id or the reader is offline; with neither it
   * is plain `/bookhub`.
   */
  private leavePage(): void {
    const offline = this.book.offlineMode() === 'offline';
    const hub = this.bookId() || offline ? addressOf('/bookhub', { bookId: this.bookId(), offline }) : '/bookhub';
    navigateBack(null, this.router, hub);
  }

  /** A link to another pathway reaches the same page. */
  private followQuery(params: ParamMap): void {
    // Holds each key with its first value, such as [["bookId","a"],["contentId","b"]]. A change in
    // any parameter therefore loads again, but the same address is skipped only once its pathway
    // is there, so a failed one can be retried.
    const address = JSON.stringify(params.keys.map((key) => [key, params.get(key)]));
    if (this.open.pathway() && address === this.shownAddress) return;
    this.shownAddress = address;
    const trimmed = (name: string) => params.get(name)?.trim() ?? '';
    const [bookId, contentId, title, bookTitle] = ['bookId', 'contentId', 'title', 'bookTitle'].map(trimmed);
    // The trimmed values come last and replace those of `readReaderQuery`.
    this.query = { ...readReaderQuery(params), bookId, contentId, title, bookTitle };
    this.bookId.set(bookId);
    this.book.open({ ...this.query, bookType: this.query.bookType || pathwaysBookType });
    this.bookTitle.set(bookTitle || this.book.resolveActiveBook().title || '');
    void this.popups.closePopup();
    void this.loadPathway();
  }

  /**
   * Clears the old walk and notes before waiting, so that nothing of the previous pathway stays
   * beside the new one.
   */
  private async loadPathway(): Promise<void> {
    this.again.forget();
    this.walk.set(null);
    this.popups.clinicianNotes.set('');
    if (await this.open.loadPathway(this.query, this.query.title)) this.begin();
  }

  /**
   * `beginWalk` gives a walk, the id of a node that it could not find, or nothing when there is no
   * root. An id "n7" ends in the error "Unknown pathway node: n7". Success empties the error,
   * which also clears that of an earlier try.
   */
  private begin(): void {
    const pathway = this.open.pathway();
    const walk = pathway && beginWalk(pathway);
    const isWalk = typeof walk === 'object' && walk !== null;
    this.walk.set(isWalk ? walk : null);
    this.open.error.set(isWalk ? '' : walk ? pathwayTexts.unknownNode(walk) : pathwayTexts.noRoot);
  }
}
