/*
 * Keeps which message has its menu open and where, and carries out copying, saving and deleting.
 * Opening reckons a place within the window, stores it with the message and registers with the
 * overlays; closing undoes both and returns the focus. The deeds report through notices, except
 * deleting, which asks first and then hands the message to the outbox.
 */
import { inject, Injectable, signal } from '@angular/core';
import { ReaderOverlays } from '../../article/reader-overlays';
import { copyText } from '../../core/ui/copy-text';
import { DialogsService } from '../../core/ui/dialogs.service';
import { saveMediaFile } from '../../toolkit/media/save-media';
import { Notices } from '../chat/notices';
import { SupportChatService } from '../client/support-chat.service';
import { Outbox } from '../composer/outbox';
import { menuTexts } from '../texts';
import type { ChatMessage } from '../thread/chat-message';

export interface MessageMenuState {
  /** Pixels from the window's left and top edges. */
  x: number;
  y: number;
  message: ChatMessage;
}

/**
 * Assumed sizes in pixels: the place is reckoned before the menu is drawn, so nothing can be
 * measured yet.
 */
const width = 200;
const height = 220;
const margin = 8;

/**
 * The near edge wins where there is too little room: 200 pixels would give 200 - 200 - 8 = -8, and
 * the result is 8.
 */
const inside = (place: number, size: number, room: number) =>
  Math.max(margin, place + size > room - margin ? room - size - margin : place);

/** Where a menu opens that was asked for at a point: whole within the window. */
export const menuPlace = (x: number, y: number, windowWidth: number, windowHeight: number) => ({
  x: inside(x, width, windowWidth),
  y: inside(y, height, windowHeight),
});

/** Under the button that was pressed, or where the pointer asked for it. */
function askedAt(event: Event): [x: number, y: number] {
  if (event.type === 'contextmenu') return [(event as MouseEvent).clientX, (event as MouseEvent).clientY];
  const { left, bottom } = (event.currentTarget as Element).getBoundingClientRect();
  return [left, bottom + 4];
}

/** A name for a saved file: the last part of its path, else one made of the message's id. */
export function mediaDownloadName({ id, imageUrl, voiceUrl }: ChatMessage): string {
  // "/files/clip.ogg" gives "clip.ogg"; "/files/" gives an empty string, which the next line
  // replaces.
  const name = (imageUrl ?? voiceUrl ?? '').split('/').pop();
  return name || (imageUrl ? `support-image-${id}.webp` : `support-voice-${id}.webm`);
}

/** The menu of one message, and what its entries do. */
@Injectable()
export class MessageMenu {
  private readonly chat = inject(SupportChatService);
  private readonly dialogs = inject(DialogsService);
  private readonly notices = inject(Notices);
  private readonly outbox = inject(Outbox);
  private readonly overlays = inject(ReaderOverlays);
  private readonly state = signal<MessageMenuState | null>(null);
  private opener: HTMLElement | null = null;
  /**
   * What opened() handed back for the menu now shown; does nothing until a menu has been opened.
   */
  private closed = () => {};

  readonly messageMenu = this.state.asReadonly();

  openMessageMenu(event: Event, message: ChatMessage): void {
    event.preventDefault();
    event.stopPropagation();
    // Ends an earlier menu while opener and closed still belong to it; later, its focus and
    // overlay would be mixed up with the new one's.
    this.close();
    this.opener = event.currentTarget as HTMLElement;
    this.state.set({ ...menuPlace(...askedAt(event), window.innerWidth, window.innerHeight), message });
    // This callback only empties the state. A close() after it returns at once, so closed is not
    // called a second time.
    this.closed = this.overlays.opened(() => this.state.set(null));
  }

  close(): void {
    if (!this.state()) return;
    // Emptied before closed() runs, so a call coming back into close() finds nothing to do.
    this.state.set(null);
    this.closed();
    this.opener?.focus({ preventScroll: true });
  }

  async copyMessageText({ text }: ChatMessage): Promise<void> {
    const isCopied = await copyText(text).then(
      () => true,
      () => false,
    );
    if (isCopied) this.notices.done(menuTexts.copied);
    else this.notices.failed(menuTexts.notCopied);
    // Closes after success and failure alike, but not before the copying has been tried.
    this.close();
  }

  async saveMedia(message: ChatMessage): Promise<void> {
    const isImage = !!message.imageUrl;
    const url = this.chat.resolveMediaUrl(message.imageUrl ?? message.voiceUrl);
    if (!url) return;
    const filename = mediaDownloadName(message);
    // Drops the last ending only: "clip.ogg" becomes "clip".
    const title = filename.replace(/\.[^.]+$/, '');
    // A thrown error counts as false and is reported, while null stays apart and brings no notice.
    const isSaved = await saveMediaFile(url, { kind: isImage ? 'image' : 'audio', title, filename }).catch(() => false);
    if (isSaved) this.notices.done(isImage ? menuTexts.imageSaved : menuTexts.voiceSaved);
    // Null: the user closed the phone's own sheet.
    else if (isSaved === false) this.notices.failed(menuTexts.notSaved);
  }

  async deleteMessage(message: ChatMessage): Promise<void> {
    const question = { header: menuTexts.deleteHeader, message: menuTexts.deleteQuestion, action: menuTexts.delete };
    // Nothing reaches the outbox unless the question is answered with yes.
    if (await this.dialogs.ask({ ...question, danger: true })) await this.outbox.submitMessageDelete(message);
  }
}
