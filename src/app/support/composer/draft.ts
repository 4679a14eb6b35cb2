import { computed, signal } from '@angular/core';
import { readJson, removeText, tryWriteText } from '../../core/storage/local-store';
import type { ChatMessage } from '../thread/chat-message';
import type { AttachmentKind } from './upload-file';

export interface Attachment {
  kind: AttachmentKind;
  file: File;
  previewUrl: string;
}

/** By what a message that went out is known again in its thread. */
interface SentMark {
  text: string;
  kind: AttachmentKind | null;
  replyToId: string;
  /** Ids of messages that were the same and stood there before. */
  alike: readonly string[];
}

/** What goes out with one tap on "send". */
export interface Outgoing extends SentMark {
  attachment: Attachment | null;
  replyTo: ChatMessage | null;
}

/** What waits on the device while the app is closed. */
interface KeptWords {
  text: string;
  sent: SentMark | null;
}

/**
 * What is being written in one thread. Each thread has its own, and whatever was begun with it ends with it, so nothing
 * meant for one person can reach another. Its words wait on the device under `key`; without one they go with the page.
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
  private sentOff: Outgoing | null = null;

  /** What the field shows. */
  readonly shownText = computed(() => this.edit()?.text ?? this.text());
  readonly canSend = computed(() => !!this.shownText().trim() || (!this.edit() && !!this.attachment()));

  /** `threadId` is null for the user's own thread. */
  constructor(
    readonly threadId: string | null,
    readonly key = '',
  ) {
    this.readAgain();
  }

  /** Went out, and no answer came: the server may have it. */
  get unanswered(): Outgoing | null {
    return this.sentOff;
  }

  set unanswered(sent: Outgoing | null) {
    this.sentOff = sent;
    this.keep();
  }

  write(text: string): void {
    const edit = this.edit();
    if (edit) return this.edit.set({ ...edit, text });
    this.text.set(text);
    this.keep();
  }

  /** The app was closed meanwhile, or the words were changed in another window. */
  readAgain(): void {
    const kept = this.key ? readJson<KeptWords>(this.key) : null;
    this.text.set(kept?.text ?? '');
    this.sentOff ??= kept?.sent ? { ...kept.sent, attachment: null, replyTo: null } : null;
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
    const [text, attachment, replyTo] = [this.text().trim(), this.attachment(), this.replyTarget()];
    const mark = { text, kind: attachment?.kind ?? null, replyToId: replyTo?.id ?? '' };
    return { ...mark, alike: known.filter((message) => looksLike(mark, message)).map(({ id }) => id), attachment, replyTo };
  }

  /** Takes away what went out, and nothing that was added since. */
  clearSent({ text, attachment, replyTo }: Outgoing): void {
    const written = this.text().trimStart();
    if (text && written.startsWith(text)) this.text.set(written.slice(text.length).trimStart());
    if (this.attachment() === attachment) this.detach();
    if (this.replyTarget() === replyTo) this.replyTarget.set(null);
    this.unanswered = null;
  }

  private keep(): void {
    if (!this.key) return;
    const { text, kind, replyToId, alike } = this.sentOff ?? {};
    const sent = this.sentOff && { text, kind, replyToId, alike };
    if (this.text().trim() || sent) tryWriteText(this.key, JSON.stringify({ text: this.text(), sent }));
    else removeText(this.key);
  }
}

const looksLike = ({ text, kind, replyToId }: Omit<SentMark, 'alike'>, message: ChatMessage): boolean =>
  message.text.trim() === text &&
  !!message.imageUrl === (kind === 'image') &&
  !!message.voiceUrl === (kind === 'voice') &&
  (message.replyTo?.id ?? '') === replyToId;

/** Whether a thread holds a message that went out without an answer. */
export const hasArrived = (sent: SentMark, ownId: string, messages: readonly ChatMessage[]): boolean =>
  messages.some((message) => !sent.alike.includes(message.id) && message.senderUserId === ownId && looksLike(sent, message));
