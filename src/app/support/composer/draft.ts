import { computed, signal } from '@angular/core';
import type { ChatMessage } from '../thread/chat-message';
import type { AttachmentKind } from './upload-file';

export interface Attachment {
  kind: AttachmentKind;
  file: File;
  previewUrl: string;
}

/** What goes out with one tap on "send". */
export interface Outgoing {
  text: string;
  attachment: Attachment | null;
  replyTo: ChatMessage | null;
  /** What the thread held before: the same words further up are not this message. */
  known: readonly ChatMessage[];
}

/**
 * What is being written in one thread. Each thread has its own, and whatever was begun with it ends with it, so nothing
 * meant for one person can reach another.
 */
export class Draft {
  readonly text = signal('');
  readonly attachment = signal<Attachment | null>(null);
  readonly replyTarget = signal<ChatMessage | null>(null);
  /** An own message that is written anew; the draft waits behind it. */
  readonly edit = signal<{ message: ChatMessage; text: string } | null>(null);
  readonly sending = signal(false);
  /** A recording was stopped and is being put together. */
  isVoiceComing = false;
  /** Went out, and no answer came: the server may have it. */
  unanswered: Outgoing | null = null;

  /** What the field shows. */
  readonly shownText = computed(() => this.edit()?.text ?? this.text());
  readonly canSend = computed(() => !!this.shownText().trim() || (!this.edit() && !!this.attachment()));

  /** `threadId` is null for the user's own thread. */
  constructor(readonly threadId: string | null) {}

  write(text: string): void {
    const edit = this.edit();
    if (edit) this.edit.set({ ...edit, text });
    else this.text.set(text);
  }

  attach(kind: AttachmentKind, file: File): void {
    this.detach();
    this.attachment.set({ kind, file, previewUrl: URL.createObjectURL(file) });
  }

  detach(): void {
    const attachment = this.attachment();
    if (attachment) URL.revokeObjectURL(attachment.previewUrl);
    this.attachment.set(null);
  }

  get holdsFile(): boolean {
    return this.isVoiceComing || !!this.attachment();
  }

  outgoing(known: readonly ChatMessage[]): Outgoing {
    return { text: this.text().trim(), attachment: this.attachment(), replyTo: this.replyTarget(), known };
  }

  /** Takes away what went out, and nothing that was added since. */
  clearSent({ text, attachment, replyTo }: Outgoing): void {
    const written = this.text().trimStart();
    if (text && written.startsWith(text)) this.text.set(written.slice(text.length).trimStart());
    if (this.attachment() === attachment) this.detach();
    if (this.replyTarget() === replyTo) this.replyTarget.set(null);
    this.unanswered = null;
  }
}

/** Whether a thread holds a message that went out without an answer. */
export function hasArrived(sent: Outgoing, ownId: string, messages: readonly ChatMessage[]): boolean {
  const known = new Set(sent.known.map(({ id }) => id));
  const { text, attachment, replyTo } = sent;
  return messages.some(
    (message) =>
      !known.has(message.id) &&
      message.senderUserId === ownId &&
      message.text.trim() === text &&
      !!message.imageUrl === (attachment?.kind === 'image') &&
      !!message.voiceUrl === (attachment?.kind === 'voice') &&
      (message.replyTo?.id ?? '') === (replyTo?.id ?? ''),
  );
}
