import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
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

/** Exchanges that come when a conversation is opened or scrolled to its top: as many as a high screen shows. */
const drawnAtATime = 12;
/** So many are drawn with each frame, which nobody has to wait for. */
const drawnAtOnce = 3;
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
  private readonly wanted = linkedSignal({ source: this.conversations.activeThreadId, computation: () => drawnAtATime });
  protected readonly shown = computed(() => this.exchanges().slice(-this.drawn()));
  protected readonly hasEarlier = computed(() => this.exchanges().length > this.wanted());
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
    effect((onCleanup) => {
      // What is asked next finds room, and takes none from the first question.
      if (this.drawn() >= Math.min(this.wanted(), this.exchanges().length)) return this.drawn.set(this.wanted());
      const frame = requestAnimationFrame(() => this.drawEarlier());
      onCleanup(() => cancelAnimationFrame(frame));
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

  protected showEarlier(): void {
    this.wanted.update((count) => count + drawnAtATime);
  }

  /** What comes in above leaves the words where they were. */
  private drawEarlier(): void {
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
    if (scrollTop < nearTopPx && this.drawn() >= this.wanted() && this.hasEarlier()) this.showEarlier();
  };
}
