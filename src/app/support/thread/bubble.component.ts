import { ChangeDetectionStrategy, Component, computed, inject, input, output, ViewEncapsulation } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { formatPersianTime } from '../../core/text/persian-time';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import type { MessageGroup } from '../client/chat-timeline';
import { SupportChatService } from '../client/support-chat.service';
import { threadTexts } from '../texts';
import { replyPreviewText, type ChatMessage } from './chat-message';
import { directionOfLastLine } from './last-line';
import { LinkifiedTextComponent } from './linkified-text.component';

/** One message: menu button at the outer edge, its body, and a save button at the inner side. */
@Component({
  selector: 'app-support-bubble',
  imports: [IonIcon, LinkifiedTextComponent, MixedTextDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  // The text's own component has no styles: links and line breaks are styled from here.
  encapsulation: ViewEncapsulation.None,
  host: {
    role: 'article',
    '[id]': "'support-msg-' + message().id",
    '[class.is-out]': 'isOut()',
    '[class.is-near]': "group() === 'first' || group() === 'middle'",
    '[class.is-next]': "group() === 'middle' || group() === 'last'",
    '(contextmenu)': 'menu.emit($event)',
  },
  templateUrl: './bubble.component.html',
  styleUrl: './bubble.component.css',
})
export class BubbleComponent {
  protected readonly mediaUrl = inject(SupportChatService).resolveMediaUrl;

  readonly message = input.required<ChatMessage>();
  readonly group = input.required<MessageGroup>();
  /** Written on the side of whoever looks. */
  readonly isOut = input(false);
  readonly menu = output<Event>();
  readonly quoted = output<string>();
  readonly enlarge = output();
  readonly save = output();

  protected readonly texts = threadTexts;
  protected readonly replyPreviewText = replyPreviewText;
  protected readonly time = computed(() => formatPersianTime(this.message().createdAt));
  protected readonly hasMedia = computed(() => {
    const { isDeleted, imageUrl, voiceUrl } = this.message();
    return !isDeleted && !!(imageUrl || voiceUrl);
  });
  /** The time lies over the corner of a picture or player without words. */
  protected readonly isMediaAlone = computed(() => this.hasMedia() && !this.message().text);
  protected readonly direction = computed(() =>
    this.message().isDeleted || this.isMediaAlone() ? 'rtl' : directionOfLastLine(this.message().text),
  );
}
