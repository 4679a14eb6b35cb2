/*
 * Shows the open thread as day labels and bubbles, and keeps the view steady while messages, sizes
 * and the drawn range change. Messages pass through the range in `drawn` and `buildChatTimeline`
 * to the template; scrolling near an edge shifts that range, which renders anew. `isNearBottom`
 * decides whether a render or a resize returns the view to the end, so it has to be right before
 * `drawn` is set. Render effects carry out what the conversation asks for, the end or one message,
 * once the DOM is up to date.
 */
import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  ChangeDetectorRef,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  linkedSignal,
  untracked,
  viewChild,
} from '@angular/core';
import { addIcons } from 'ionicons';
import { downloadOutline } from 'ionicons/icons';
import { ImageViewer } from '../../article/figures/image-viewer';
import { photoZoomSteps } from '../../article/figures/zoom-and-pan';
import { SupportIdentity } from '../chat/support-identity';
import { buildChatTimeline, type ChatDay, type ChatTimelineItem } from '../client/chat-timeline';
import { SupportChatService } from '../client/support-chat.service';
import { mediaDownloadName, MessageMenu } from '../menu/message-menu';
import { photoTexts } from '../texts';
import { BubbleComponent } from './bubble.component';
import type { ChatMessage } from './chat-message';
import { Conversation } from './conversation';
import { newestPart, partAround, withEarlier, withLater, type DrawnPart } from './drawn-part';

const scrollStickThresholdPx = 96;
/** More is drawn this far ahead of the reader. */
const nearEdgePx = 2000;
/** No line of a text is as high as a phone's keyboard. */
const keyboardPx = 150;

export const formatChatDayLabel = (item: ChatDay): string =>
  'relativeLabel' in item ? item.relativeLabel : [item.day, item.month, item.year].filter(Boolean).join(' ');

/** The open thread, standing at its newest message until somebody scrolls up. */
@Component({
  selector: 'app-support-messages',
  imports: [BubbleComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { dir: 'ltr' },
  template: `
    <div #content class="messages">
      @for (item of messageTimelineItems(); track trackTimelineItem(item)) {
        @if (item.kind === 'day') {
          <div class="day" aria-hidden="true">
            @if ('relativeLabel' in item) {
              {{ item.relativeLabel }}
            } @else {
              <b>{{ item.day }}</b>
              <span>{{ item.month }}</span>
              @if (item.year) {
                <span>{{ item.year }}</span>
              }
            }
          </div>
        } @else {
          <app-support-bubble
            [message]="item.message"
            [group]="item.group"
            [isOut]="item.message.senderRole === outgoingRole()"
            (menu)="menu.openMessageMenu($event, item.message)"
            (quoted)="conversation.scrollToQuoted($event)"
            (enlarge)="openImagePreview(item.message)"
            (save)="menu.saveMedia(item.message)"
          />
        }
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      flex: 1;
      min-height: 0;
      overflow: hidden auto;
      overscroll-behavior: contain;
      /* what is typed below never lays out the thread again */
      contain: strict;
    }
    .messages {
      display: flex;
      flex-direction: column;
      justify-content: flex-end;
      min-height: 100%;
      padding: 12px max(6px, calc((100% - 812px) / 2)) 8px;
    }
    .day {
      flex: none;
      align-self: center;
      display: grid;
      justify-items: center;
      margin: 8px 0 13px;
      padding: 5px 14px 3px;
      border: 1px solid var(--t-line);
      border-radius: var(--t-round);
      background: var(--t-surface);
      color: var(--t-ink-2);
      font-size: var(--t-xs);
      font-weight: 600;
      line-height: 1.5;
    }
    .day b {
      font-size: var(--t-m);
      font-weight: 800;
      line-height: 1.35;
      color: var(--t-ink);
    }
  `,
})
export class MessagesComponent {
  private readonly injector = inject(Injector);
  private readonly changes = inject(ChangeDetectorRef);
  private readonly chat = inject(SupportChatService);
  private readonly identity = inject(SupportIdentity);
  private readonly viewer = inject(ImageViewer);
  private readonly element: HTMLElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly content = viewChild.required<ElementRef<HTMLElement>>('content');
  /**
   * Whether the view sticks to the newest message. `toEnd` sets it, `goTo` clears it for a message
   * that was not drawn, and scrolling works it out again.
   */
  private isNearBottom = true;
  private lastHeight = 0;
  /**
   * The scroll height at the last resize report. While the real one differs, `onScroll` leaves
   * everything as it is.
   */
  private measuredContent = 0;

  protected readonly conversation = inject(Conversation);
  protected readonly menu = inject(MessageMenu);
  protected readonly outgoingRole = computed(() => (this.identity.isAdmin() ? 'admin' : 'user'));
  /**
   * Starts again at the newest messages when the thread changes. The length is read untracked, or
   * each message that comes in would throw a reader who is far up back to the end.
   */
  private readonly drawn = linkedSignal<unknown, DrawnPart>({
    source: this.conversation.threadId,
    computation: () => newestPart(untracked(this.conversation.messages).length),
  });
  /**
   * `slice` takes Infinity as its end, so a range that reaches the newest message takes in later
   * ones without being set again.
   */
  protected readonly messageTimelineItems = computed(() => {
    const { from, to } = this.drawn();
    return buildChatTimeline(this.conversation.messages().slice(from, to));
  });

  constructor() {
    addIcons({ downloadOutline });
    // Bound here and not in the template: scrolling must not have the page look for changes.
    this.element.addEventListener('scroll', () => this.onScroll(), { passive: true });
    // Watches both the frame and its content: the first changes with the keyboard or the field
    // below, the second with bubbles and pictures.
    const sizes = new ResizeObserver(() => this.onResize());
    sizes.observe(this.element);
    afterNextRender(() => sizes.observe(this.content().nativeElement));
    inject(DestroyRef).onDestroy(() => sizes.disconnect());
    // Runs again when `endWishes` changes and goes to the end even if the reader has scrolled up.
    // `toEnd` reads the range and the messages, so without `untracked` their changes would pull
    // the reader down too.
    afterRenderEffect(() => {
      this.conversation.endWishes();
      untracked(() => this.toEnd());
    });
    // Follows new content only while the view sticks to the end. It is also the second half of
    // `toEnd`: after a new range is set there, this scrolls again with the new bubbles in place.
    afterRenderEffect(() => {
      this.messageTimelineItems();
      if (this.isNearBottom) untracked(() => this.toEnd());
    });
    afterRenderEffect(() => {
      const wanted = this.conversation.wantedMessage();
      if (wanted) untracked(() => this.goTo(wanted.id));
    });
  }

  /**
   * Keys stay the same when the range shifts, so bubbles in both ranges keep their elements.
   * `draw` relies on that when it measures one before and after.
   */
  protected trackTimelineItem(item: ChatTimelineItem): string {
    return item.kind === 'day' ? `day-${item.key}` : `msg-${item.message.id}`;
  }

  protected openImagePreview(message: ChatMessage): void {
    const src = this.chat.resolveMediaUrl(message.imageUrl);
    const fileName = mediaDownloadName(message).replace(/\.[^.]+$/, '');
    if (src) void this.viewer.open({ src, caption: '', fileName }, null, photoZoomSteps, photoTexts);
  }

  private get count(): number {
    return this.conversation.messages().length;
  }

  /**
   * A range that stops short of the end is replaced by the newest messages, with 2000 of them from
   * 1960 on. One that already reaches the end is kept, however much of it is drawn.
   */
  private toEnd(): void {
    this.isNearBottom = true;
    if (this.drawn().to !== Infinity) this.drawn.set(newestPart(this.count));
    this.element.scrollTop = this.element.scrollHeight;
  }

  private onScroll(): void {
    const { scrollHeight, scrollTop, clientHeight } = this.element;
    // A picture has just come in: nobody scrolled away from the end.
    if (scrollHeight !== this.measuredContent) return;
    const below = scrollHeight - scrollTop - clientHeight;
    const { from, to } = this.drawn();
    // The bottom of the drawn part is the end of the thread only when the range is open; otherwise
    // newer messages are still left out below it.
    this.isNearBottom = to === Infinity && below <= scrollStickThresholdPx;
    this.conversation.standsAtEnd(this.isNearBottom);
    // The bubble to hold on to lies at the edge that grows, since the other edge may be cut: the
    // first when going up, the last when going down.
    if (from > 0 && scrollTop < nearEdgePx) this.draw(withEarlier(this.drawn(), this.count), 0);
    else if (to !== Infinity && below < nearEdgePx) this.draw(withLater(this.drawn(), this.count), -1);
  }

  /** Pictures that arrive, a field that grows and a keyboard that opens leave the newest message in view. */
  private onResize(): void {
    // The first report compares with 0, so the difference is negative and does not pass for a
    // keyboard. Later, a fall from 700 to 400 pixels does.
    const height = this.element.clientHeight;
    const isKeyboardOpening = this.lastHeight - height > keyboardPx;
    this.lastHeight = height;
    this.measuredContent = this.element.scrollHeight;
    if (this.isNearBottom || isKeyboardOpening) this.toEnd();
    // Not now: what is drawn while sizes are told would have to wait for its own.
    else requestAnimationFrame(() => this.onScroll());
  }

  /** What comes and goes at the edges leaves the words where they are. */
  private draw(part: DrawnPart, edge: 0 | -1): void {
    // A recording that plays would fall silent with its bubble.
    const isPlaying = [...this.element.querySelectorAll('audio')].some(({ paused }) => !paused);
    const { from, to } = this.drawn();
    const staying = [...this.element.getElementsByTagName('app-support-bubble')].at(edge)!;
    const before = staying.getBoundingClientRect().top;
    // During playback the old and new ranges are joined, which may exceed the usual 160: from
    // 1820–1980, a step up gives 1800–1960 and draws 1800–1980.
    this.drawn.set(isPlaying ? { from: Math.min(from, part.from), to: Math.max(to, part.to) } : part);
    // Renders at once, so that the second measurement sees the new bubbles and the correction
    // comes before the next paint.
    this.changes.detectChanges();
    // If the held bubble slid from 100 to 900 pixels, 800 is added to the scroll position and it
    // stands at 100 again.
    const moved = staying.getBoundingClientRect().top - before;
    if (moved) this.element.scrollTop += moved;
  }

  /**
   * An id that is not among the loaded messages leaves range and position untouched.
   */
  private goTo(id: string): void {
    const place = this.conversation.messages().findIndex((message) => message.id === id);
    if (place < 0) return;
    const { from, to } = this.drawn();
    const isDrawn = place >= from && place < to;
    if (!isDrawn) {
      // Cleared before the range changes: otherwise the effect that follows the timeline would
      // call `toEnd` and replace the range around the wanted message.
      this.isNearBottom = false;
      this.drawn.set(partAround(place, this.count));
    }
    // Through what was not drawn there is no way to be shown.
    const behavior = isDrawn ? 'smooth' : 'instant';
    const show = () => document.getElementById(`support-msg-${id}`)?.scrollIntoView({ behavior, block: 'center' });
    // The bubble may not exist until the new range is rendered. The injector is passed because
    // this runs outside of an injection context.
    afterNextRender(show, { injector: this.injector });
  }
}
