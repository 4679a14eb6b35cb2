/*
 * Fetches a reference topic, has the server turn its text into an exam, and takes the reader
 * through the questions to a score. New query parameters start loadExam, which clears the old
 * state, loads the topic, shortens its text and asks the exam service; a load that has been
 * overtaken gives up at its next check. Exam, answers, index and phase are signals shared by the
 * methods and the template. Moves after loading go through show, which also resets scroll and
 * focus, while loadExam sets the intro phase directly.
 */
import { Location } from '@angular/common';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { Platform } from '@ionic/angular/platform';
import { addIcons } from 'ionicons';
import { alertCircleOutline, arrowBackOutline, checkmarkCircleOutline, closeCircleOutline, schoolOutline } from 'ionicons/icons';
import { firstValueFrom, type Subscription } from 'rxjs';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { navigateBack } from '../../core/back/back-stack';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { latestRequest } from '../../core/state/latest-request';
import { changingButton } from '../../core/ui/changing-button';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { ToolButtonComponent } from '../../core/ui/tool-button.component';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { htmlToPlainText } from '../../toolkit/html/plain-text';
import { addressOf } from '../../toolkit/links/reader-routes';
import { cutAtWholeLine } from '../extract/whole-lines';
import { ReferenceTopics } from '../reference-topic';
import { examTexts, zelvaneTexts } from '../texts';
import { BuildProgress } from './build-progress';
import {
  countAnswered,
  optionTexts,
  questionTypeLabel,
  scoreExam,
  selectOption,
  type ExamAnswers,
  type ZelvaneExam,
  type ZelvaneExamResult,
} from './exam';
import { ZelvaneExamService } from './zelvane-exam.service';

type ZelvaneExamPhase = 'intro' | 'taking' | 'results' | 'review';

/**
 * Upper limit in characters for the topic text in a request. cutAtWholeLine may return less, since
 * it steps back to a line or sentence end.
 */
const longestText = 18_000;
const backPriority = 10;

/** An exam about one topic: built by the server, taken and scored here, every answer explained. */
@Component({
  selector: 'app-zelvane-exam',
  imports: [MixedTextDirective, PageStateComponent, SharedModule, ToolButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './zelvane-exam.page.html',
  styleUrls: ['../bar.css', './zelvane-exam.page.css'],
})
export class ZelvaneExamPage {
  private readonly examService = inject(ZelvaneExamService);
  private readonly injector = inject(Injector);
  private readonly location = inject(Location);
  private readonly platform = inject(Platform);
  private readonly router = inject(Router);
  private readonly topics = inject(ReferenceTopics);
  private readonly loads = latestRequest();
  private readonly scroller = viewChild.required(IonContent);
  private readonly part = viewChild.required<ElementRef<HTMLElement>>('part');
  private backButton?: Subscription;
  /**
   * Taken from the address and trimmed; empty means that no topic was named, which loadExam
   * reports as an error and onBack answers with the general page.
   */
  private contentId = '';

  protected readonly texts = { ...zelvaneTexts, ...examTexts };
  protected readonly typeLabel = questionTypeLabel;
  protected readonly optionTexts = optionTexts;
  protected readonly progress = new BuildProgress();
  protected readonly title = signal('');
  protected readonly loading = signal(true);
  protected readonly errorMessage = signal('');
  protected readonly exam = signal<ZelvaneExam | null>(null);
  protected readonly cached = signal(false);
  protected readonly phase = signal<ZelvaneExamPhase>('intro');
  protected readonly currentIndex = signal(0);
  protected readonly answers = signal<ExamAnswers>([]);
  protected readonly result = signal<ZelvaneExamResult | null>(null);
  /**
   * Null while no exam is loaded, and also when the index has no question, as with an empty list.
   */
  protected readonly currentQuestion = computed(() => this.exam()?.questions[this.currentIndex()] ?? null);
  protected readonly questionCount = computed(() => this.exam()?.questions.length ?? 0);
  protected readonly answeredCount = computed(() => {
    const exam = this.exam();
    return exam ? countAnswered(exam, this.answers()) : 0;
  });
  /** "Submit" takes the place of "Next". */
  private readonly nextButton = changingButton(this.currentIndex);
  /**
   * The count must not be zero: without an exam both numbers are 0 and would match, which would
   * make an absent exam look finished.
   */
  protected readonly allAnswered = computed(() => !!this.questionCount() && this.answeredCount() === this.questionCount());

  constructor() {
    addIcons({ alertCircleOutline, arrowBackOutline, checkmarkCircleOutline, closeCircleOutline, schoolOutline });
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe((query) => {
        // The id and the title are set before loadExam runs, because it reads both. The
        // subscription goes on, so other query parameters on the same page load another exam.
        this.contentId = query.get('contentId')?.trim() ?? '';
        this.title.set(query.get('title')?.trim() || zelvaneTexts.untitled);
        void this.loadExam();
      });
    // Progress is stopped with the page, so that it does not go on for a page that is gone.
    inject(DestroyRef).onDestroy(() => this.progress.stop());
  }

  /**
   * Ionic can keep a page alive after it is left, so the back button is held between entering and
   * leaving rather than for the life of the component.
   */
  ionViewWillEnter(): void {
    this.backButton = this.platform.backButton.subscribeWithPriority(backPriority, () => this.onBack());
  }

  ionViewWillLeave(): void {
    this.backButton?.unsubscribe();
  }

  /**
   * Goes back to the topic that the exam is about, or to the general page when the address named
   * no topic.
   */
  protected onBack(): void {
    const { contentId } = this;
    const topic = addressOf('/zelvane/topic', { contentId, title: this.title() || zelvaneTexts.untitled });
    navigateBack(this.location, this.router, contentId ? topic : '/zelvane');
  }

  protected async loadExam(): Promise<void> {
    const { contentId } = this;
    // Taken before the check for a missing id, so that even a load that ends there outdates the
    // one before it. It is asked again after each await, as the parameters may have changed
    // meanwhile.
    const isCurrent = this.loads.begin();
    this.loading.set(true);
    this.errorMessage.set('');
    this.exam.set(null);
    this.clearAnswers();
    this.phase.set('intro');
    this.progress.reset();
    if (!contentId) return this.failLoad(zelvaneTexts.missingId);
    // The callback runs once the reference book is found, before the topic itself arrives. It
    // checks isCurrent too, or an old load would move the progress of a newer one.
    const topic = await this.topics.load(contentId, () => isCurrent() && this.progress.reach(18, 'Connecting to UpToDate book…'));
    if (!isCurrent()) return;
    if ('failure' in topic) {
      // A null failure means that signing in is needed, so that page is opened with the present
      // address. The error text is set as well, for a reader who comes back without having signed
      // in.
      if (topic.failure === null) void openPage(this.router, signInFirst(this.router.url));
      return this.failLoad(topic.failure ?? zelvaneTexts.topicFailed);
    }
    if (topic.title) this.title.set(topic.title);
    // The HTML becomes plain text first, so the limit counts readable characters and not tags. A
    // topic without text ends here and no request is sent.
    const text = cutAtWholeLine(htmlToPlainText(topic.html), longestText);
    if (!text) return this.failLoad(examTexts.noText);
    this.progress.reach(34, 'Analyzing article content…');
    this.progress.beginAiProgress();
    const { bookVersion } = topic;
    const request = { text, title: this.title(), bookId: uptodateBookId, contentId, bookVersion };
    // The service turns its failures into null, so one check below covers them and no try block is
    // needed here.
    const answer = await firstValueFrom(this.examService.generate(request));
    if (!isCurrent()) return;
    if (!answer) return this.failLoad(examTexts.failed);
    this.exam.set(answer.exam);
    this.cached.set(answer.cached);
    // Loading ends in the callback and not here, so progress decides when the exam replaces the
    // loading state. Whether the answer was cached is passed along.
    this.progress.end(answer.cached, () => this.loading.set(false));
  }

  protected startExam(): void {
    this.currentIndex.set(0);
    this.result.set(null);
    this.show('taking');
  }

  /**
   * The non-null assertion relies on options being offered only while an exam is loaded. The
   * update works from the latest answers and stores what selectOption returns.
   */
  protected choose(optionId: string): void {
    this.nextButton.goOn();
    this.answers.update((answers) => selectOption(this.exam()!, answers, this.currentIndex(), optionId));
  }

  /**
   * A question not yet answered has no entry in the list, which counts as not selected.
   */
  protected isOptionSelected(optionId: string): boolean {
    return !!this.answers()[this.currentIndex()]?.includes(optionId);
  }

  protected move(step: 1 | -1): void {
    if (!this.nextButton.isMeant('move')) return;
    // Keeps the index within the questions: with 10 of them, a step of 1 from index 9 gives min(9,
    // 10) = 9, and a step of -1 from 0 gives max(0, -1) = 0.
    this.currentIndex.update((place) => Math.max(0, Math.min(this.questionCount() - 1, place + step)));
    this.show('taking');
  }

  protected submitExam(): void {
    const exam = this.exam();
    // The button in this place changes between moving on and submitting, so isMeant is asked
    // whether this press was meant for submitting. An incomplete exam is not scored.
    if (!exam || !this.allAnswered() || !this.nextButton.isMeant('submit')) return;
    this.result.set(scoreExam(exam, this.answers()));
    this.show('results');
  }

  /** The same questions from the beginning. */
  protected retakeExam(): void {
    this.clearAnswers();
    this.show('intro');
  }

  /** Each part and question is read from its top, and the keyboard goes on there: the pressed button may be gone. */
  protected show(phase: ZelvaneExamPhase): void {
    this.phase.set(phase);
    // Scrolling comes first and focus follows with preventScroll, so that focusing does not shift
    // the page away from its top.
    const write = () => {
      void this.scroller().scrollToTop(0);
      this.part().nativeElement.focus({ preventScroll: true });
    };
    // Waits for the render that follows the phase change, since the new part is not in the page
    // before that. The injector is passed because this runs outside an injection context.
    afterNextRender({ write }, { injector: this.injector });
  }

  private clearAnswers(): void {
    this.answers.set([]);
    this.result.set(null);
    this.currentIndex.set(0);
  }

  private failLoad(text: string): void {
    // Progress stops before the error appears, so that it does not run on behind the message.
    this.progress.stop();
    this.loading.set(false);
    this.errorMessage.set(text);
  }
}
