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
  untracked,
  viewChild,
} from '@angular/core';
import { addIcons } from 'ionicons';
import { downloadOutline } from 'ionicons/icons';
import { ImageViewer } from '../../article/figures/image-viewer';
import { photoZoomSteps } from '../../article/figures/zoom-and-pan';
import { SupportIdentity } from '../chat/support-identity';
import type { ChatDay, ChatTimelineItem } from '../client/chat-timeline';
import { SupportChatService } from '../client/support-chat.service';
import { mediaDownloadName, MessageMenu } from '../menu/message-menu';
import { photoTexts } from '../texts';
import { BubbleComponent } from './bubble.component';
import type { ChatMessage } from './chat-message';
import { Conversation } from './conversation';

const scrollStickThresholdPx = 96;
/** Days and messages that are drawn at first: nobody reads two thousand at once. */
const drawnAtOnce = 60;
/** Few enough for one frame, and early enough to be there when the reader arrives. */
const drawnEarlier = 16;
const nearTopPx = 2000;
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
      @for (item of shown(); track trackTimelineItem(item)) {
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
  private readonly chat = inject(SupportChatService);
  private readonly identity = inject(SupportIdentity);
  private readonly viewer = inject(ImageViewer);
  private readonly element: HTMLElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly content = viewChild.required<ElementRef<HTMLElement>>('content');
  private isNearBottom = true;
  private lastHeight = 0;
  private measuredContent = 0;

  protected readonly conversation = inject(Conversation);
  protected readonly menu = inject(MessageMenu);
  protected readonly outgoingRole = computed(() => (this.identity.isAdmin() ? 'admin' : 'user'));
  private readonly drawn = linkedSignal({ source: this.conversation.threadId, computation: () => drawnAtOnce });
  protected readonly shown = computed(() => this.conversation.messageTimelineItems().slice(-this.drawn()));

  constructor() {
    addIcons({ downloadOutline });
    // Bound here and not in the template: scrolling must not have the page look for changes.
    this.element.addEventListener('scroll', () => this.onScroll(), { passive: true });
    const sizes = new ResizeObserver(() => this.onResize());
    sizes.observe(this.element);
    afterNextRender(() => sizes.observe(this.content().nativeElement));
    inject(DestroyRef).onDestroy(() => sizes.disconnect());
    afterRenderEffect(() => {
      this.conversation.endWishes();
      this.toEnd();
    });
    afterRenderEffect(() => {
      this.shown();
      if (this.isNearBottom) this.toEnd();
    });
    afterRenderEffect(() => {
      const wanted = this.conversation.wantedMessage();
      if (wanted) untracked(() => this.goTo(wanted.id));
    });
  }

  protected trackTimelineItem(item: ChatTimelineItem): string {
    return item.kind === 'day' ? `day-${item.key}` : `msg-${item.message.id}`;
  }

  protected openImagePreview(message: ChatMessage): void {
    const src = this.chat.resolveMediaUrl(message.imageUrl);
    const fileName = mediaDownloadName(message).replace(/\.[^.]+$/, '');
    if (src) void this.viewer.open({ src, caption: '', fileName }, null, photoZoomSteps, photoTexts);
  }

  private toEnd(): void {
    this.isNearBottom = true;
    this.element.scrollTop = this.element.scrollHeight;
  }

  private onScroll(): void {
    const { scrollHeight, scrollTop, clientHeight } = this.element;
    // A picture has just come in: nobody scrolled away from the end.
    if (scrollHeight !== this.measuredContent) return;
    this.isNearBottom = scrollHeight - scrollTop - clientHeight <= scrollStickThresholdPx;
    this.conversation.standsAtEnd(this.isNearBottom);
    if (scrollTop < nearTopPx && this.drawn() < this.conversation.messageTimelineItems().length) this.showEarlier();
  }

  /** Pictures that arrive, a field that grows and a keyboard that opens leave the newest message in view. */
  private onResize(): void {
    const height = this.element.clientHeight;
    const isKeyboardOpening = this.lastHeight - height > keyboardPx;
    this.lastHeight = height;
    this.measuredContent = this.element.scrollHeight;
    if (this.isNearBottom || isKeyboardOpening) this.toEnd();
    else this.onScroll();
  }

  /** What comes in above leaves the words where they were. */
  private showEarlier(): void {
    const { element } = this;
    const fromEnd = element.scrollHeight - element.scrollTop;
    this.drawn.update((count) => count + drawnEarlier);
    afterNextRender(() => (element.scrollTop = element.scrollHeight - fromEnd), { injector: this.injector });
  }

  /** Draws everything down from the message first, where it stands further up than what is drawn. */
  private goTo(id: string): void {
    const items = this.conversation.messageTimelineItems();
    const place = items.findIndex((item) => item.kind === 'message' && item.message.id === id);
    if (place < 0) return;
    const needed = items.length - place + 10;
    if (needed > this.drawn()) {
      this.isNearBottom = false;
      this.drawn.set(needed);
    }
    const show = () => document.getElementById(`support-msg-${id}`)?.scrollIntoView({ behavior: 'smooth', block: 'center' });
    afterNextRender(show, { injector: this.injector });
  }
}
