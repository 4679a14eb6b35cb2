/*
 * Draws the menu of one message and handles its keys. The place input brings the point and the
 * message; entries are worked out from that message and from who is signed in. Reply and edit go
 * out as outputs, while copying, saving and deleting are left to MessageMenu, which also owns
 * whether the menu is open. Focus enters at the first entry and goes back to the opener through
 * MessageMenu.close().
 */
import { afterNextRender, ChangeDetectionStrategy, Component, computed, ElementRef, inject, input, output } from '@angular/core';
import { SupportIdentity } from '../chat/support-identity';
import { menuTexts } from '../texts';
import { canDeleteMessage, canEditMessage, type ChatMessage } from '../thread/chat-message';
import { MessageMenu, type MessageMenuState } from './message-menu';

interface Entry {
  /**
   * Also the key by which the template tracks entries, so two shown entries must not share a
   * label.
   */
  label: string;
  isShown: boolean;
  isDanger?: boolean;
  act(): void;
}

/** What can be done with a message, beside the place where it was asked for. */
@Component({
  selector: 'app-support-message-menu',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '(keydown)': 'onKey($event)' },
  template: `
    <button type="button" class="outside" tabindex="-1" aria-hidden="true" (click)="menu.close()"></button>
    <div class="entries" role="menu" dir="rtl" [style.left.px]="place().x" [style.top.px]="place().y">
      @for (entry of entries(); track entry.label) {
        <button type="button" role="menuitem" [class.is-danger]="entry.isDanger" (click)="entry.act()">{{ entry.label }}</button>
      }
    </div>
  `,
  styles: `
    .outside {
      position: fixed;
      inset: 0;
      z-index: 219;
      border: 0;
      background: none;
    }
    .entries {
      position: fixed;
      z-index: 220;
      min-width: 11.5rem;
      padding: 6px;
      border: 1px solid var(--t-line);
      border-radius: var(--t-round-big);
      background: var(--t-surface);
      box-shadow: var(--t-shadow-up);
    }
    .entries button {
      display: block;
      width: 100%;
      min-height: 44px;
      padding: 4px 14px;
      border: 0;
      border-radius: var(--t-round);
      background: none;
      color: var(--t-ink);
      font: 400 var(--t-m) / 1.6 var(--t-ui);
      text-align: start;
      cursor: pointer;
    }
    .entries button:hover,
    .entries button:focus-visible {
      background: var(--t-brand-soft);
      outline: none;
    }
    .entries .is-danger {
      color: var(--t-danger);
    }
  `,
})
export class MessageMenuComponent {
  private readonly element: HTMLElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly identity = inject(SupportIdentity);
  protected readonly menu = inject(MessageMenu);

  readonly place = input.required<MessageMenuState>();
  readonly startReply = output<ChatMessage>();
  readonly startEdit = output<ChatMessage>();

  protected readonly entries = computed((): Entry[] => {
    const { message } = this.place();
    const me = this.identity.me();
    // Closing comes first because it gives focus back to the opener; done after the deed, it could
    // take focus from whatever the deed opened.
    const closeAnd = (deed: () => unknown) => () => {
      this.menu.close();
      deed();
    };
    const save = closeAnd(() => this.menu.saveMedia(message));
    // Text of nothing but spaces offers no copying.
    const hasText = !message.isDeleted && !!message.text.trim();
    // saveMedia prefers the image, so a message with both has to lose its imageUrl for the voice
    // to be saved.
    const saveVoice = closeAnd(() => this.menu.saveMedia({ ...message, imageUrl: null }));
    // Copying is not wrapped in closeAnd: copyMessageText closes the menu itself once the attempt
    // is over.
    return [
      { label: menuTexts.reply, isShown: true, act: closeAnd(() => this.startReply.emit(message)) },
      { label: menuTexts.copy, isShown: hasText, act: () => void this.menu.copyMessageText(message) },
      { label: menuTexts.saveImage, isShown: !message.isDeleted && !!message.imageUrl, act: save },
      { label: menuTexts.saveVoice, isShown: !message.isDeleted && !!message.voiceUrl, act: saveVoice },
      { label: menuTexts.edit, isShown: canEditMessage(me, message), act: closeAnd(() => this.startEdit.emit(message)) },
      {
        label: menuTexts.delete,
        isShown: canDeleteMessage(me, message),
        isDanger: true,
        act: closeAnd(() => this.menu.deleteMessage(message)),
      },
    ].filter(({ isShown }) => isShown);
  });

  constructor() {
    // The buttons exist only after the first render. There is a first one in any case, since reply
    // is shown for every message.
    afterNextRender(() => this.buttons[0].focus({ preventScroll: true }));
  }

  protected onKey(event: KeyboardEvent): void {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    // Tab closes as Escape does; with its default prevented below, focus stays on the opener
    // instead of moving on.
    if (event.key === 'Escape' || event.key === 'Tab') this.menu.close();
    else if (!step) return;
    // Reached only for keys the menu uses, so other keys keep what the browser does with them.
    event.preventDefault();
    const { buttons } = this;
    const place = buttons.indexOf(document.activeElement as HTMLButtonElement);
    // Wraps at both ends: of three buttons, up from 0 gives (0 - 1 + 3) % 3 = 2 and down from 2
    // gives 0. After closing there is no step, and nothing here may take the focus.
    if (step) buttons[(place + step + buttons.length) % buttons.length].focus();
  }

  /**
   * Read anew at each use, as the entries can change with the message; document order is the order
   * of the arrows.
   */
  private get buttons(): HTMLButtonElement[] {
    return [...this.element.querySelectorAll<HTMLButtonElement>('[role=menuitem]')];
  }
}
