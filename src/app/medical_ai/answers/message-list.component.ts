import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  linkedSignal,
  signal,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { arrowDownOutline, sparklesOutline } from 'ionicons/icons';
import { chatTexts } from '../texts';
import { Conversations } from '../threads/conversations';
import { AnswerComponent } from './answer.component';
import { Answering } from './answering';
import { exchangesOf } from './exchanges';
import { QuestionComponent } from './question.component';

/** Exchanges that are drawn at a time: as many as a high screen shows, and few enough not to hold up a scroll. */
const drawnAtOnce = 12;
const nearTopPx = 1200;
const farFromEndPx = 120;
/** Pictures and letters settle late. */
const settlingMs = [80, 250];

/** The active conversation, standing at its end. */
@Component({
  selector: 'app-message-list',
  imports: [AnswerComponent, IonIcon, QuestionComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The typography reaches into messages, which no template knows.
  encapsulation: ViewEncapsulation.None,
  templateUrl: './message-list.component.html',
  styleUrls: ['./prose.css', './message-list.component.css'],
})
export class MessageListComponent {
  private readonly injector = inject(Injector);
  private readonly answering = inject(Answering);
  private readonly conversations = inject(Conversations);
  private readonly scroller = viewChild.required<ElementRef<HTMLElement>>('scroller');
  private timers: ReturnType<typeof setTimeout>[] = [];

  protected readonly texts = chatTexts;
  protected readonly isLoading = this.conversations.isLoading;
  private readonly exchanges = computed(() => exchangesOf(this.conversations.activeThread()?.messages ?? []));
  private readonly drawn = linkedSignal({ source: this.conversations.activeThreadId, computation: () => drawnAtOnce });
  protected readonly shown = computed(() => this.exchanges().slice(-this.drawn()));
  protected readonly hasEarlier = computed(() => this.exchanges().length > this.drawn());
  protected readonly showScrollToBottom = signal(false);
  /** Changes with every word and message that comes. */
  private readonly said = computed(() => `${this.exchanges().length} ${this.answering.live()?.text.length}`);

  constructor() {
    addIcons({ arrowDownOutline, sparklesOutline });
    // A keyboard that opens and files that wait below take room, but not the last words.
    const sizes = new ResizeObserver(() => this.showScrollToBottom() || this.scrollToBottom(false));
    afterNextRender(() => {
      this.element.addEventListener('scroll', this.onMessagesScroll, { passive: true });
      sizes.observe(this.element);
    });
    // Every new word and message is followed; another conversation opens at its end.
    afterRenderEffect(() => this.said() && this.scrollToBottom(false));
    afterRenderEffect(() => {
      this.conversations.activeThreadId();
      this.scheduleScrollToEnd();
    });
    inject(DestroyRef).onDestroy(() => {
      this.timers.forEach(clearTimeout);
      sizes.disconnect();
    });
  }

  scheduleScrollToEnd(): void {
    this.timers.forEach(clearTimeout);
    this.scrollToBottom(false);
    this.timers = settlingMs.map((ms) => setTimeout(() => this.scrollToBottom(false), ms));
  }

  protected scrollToBottom(smooth = true): void {
    const { element } = this;
    element.scrollTo({ top: element.scrollHeight, behavior: smooth ? 'smooth' : 'instant' });
  }

  /** What comes in above leaves the words where they were. */
  protected showEarlier(): void {
    const { element } = this;
    const fromEnd = element.scrollHeight - element.scrollTop;
    this.drawn.update((count) => count + drawnAtOnce);
    afterNextRender(() => (element.scrollTop = element.scrollHeight - fromEnd), { injector: this.injector });
  }

  private get element(): HTMLElement {
    return this.scroller().nativeElement;
  }

  private readonly onMessagesScroll = () => {
    const { scrollHeight, scrollTop, clientHeight } = this.element;
    this.showScrollToBottom.set(scrollHeight - scrollTop - clientHeight > farFromEndPx);
    if (scrollTop < nearTopPx && this.hasEarlier()) this.showEarlier();
  };
}
