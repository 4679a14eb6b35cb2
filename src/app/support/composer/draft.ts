import { computed, signal } from '@angular/core';
import { Subject } from 'rxjs';
import { readJson, removeText, tryWriteText } from '../../core/storage/local-store';
import type { ChatMessage } from '../thread/chat-message';
import type { AttachmentKind } from './upload-file';
import { withoutSent } from './without-sent';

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
  /** Time of the newest message that stood there before. */
  since: string;
  /** Until some time after this moment the server may still be at work on it; 0 where it cannot be. */
  sentAt: number;
}

/** What goes out with one tap on "send". */
export interface Outgoing extends SentMark {
  attachment: Attachment | null;
  replyTo: ChatMessage | null;
}

type Content = Pick<Outgoing, 'text' | 'attachment' | 'replyTo'>;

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
  /** The thread is asked whether an earlier message arrived. */
  readonly isLookingUp = signal(false);
  /** A recording was stopped and is being put together. */
  isVoiceComing = false;
  private sentOff: Outgoing | null = null;
  private isSentHere = false;
  private readonly arrivals = new Subject<Outgoing>();
  /** What went out and is known to have arrived. */
  readonly arrived$ = this.arrivals.asObservable();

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
    this.isSentHere = !!sent;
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
    const isKnown = kept?.sent?.sentAt === (this.sentOff?.sentAt ?? null);
    // Only this window knows the picture and the answer that belong to what it sent.
    if (!this.isSentHere && !isKnown) this.sentOff = kept?.sent ? { ...kept.sent, attachment: null, replyTo: null } : null;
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
    return outgoingOf({ text: this.text().trim(), attachment: this.attachment(), replyTo: this.replyTarget() }, known);
  }

  /** Takes away what went out, and nothing that was added since. */
  clearSent(sent: Outgoing): void {
    this.text.update((written) => withoutSent(written, sent.text));
    if (this.attachment() === sent.attachment) this.detach();
    if (this.replyTarget() === sent.replyTo) this.replyTarget.set(null);
    this.unanswered = null;
    this.arrivals.next(sent);
  }

  /** A correction was saved. What was typed meanwhile is the next one. */
  endEdit(id: string, saved: string): void {
    const edit = this.edit();
    if (edit?.message.id !== id) return;
    const isSaved = edit.text.trim() === saved;
    this.edit.set(isSaved ? null : { message: { ...edit.message, text: saved }, text: edit.text });
  }

  private keep(): void {
    if (!this.key) return;
    const sent = this.sentOff && { ...this.sentOff, attachment: undefined, replyTo: undefined };
    if (this.text().trim() || sent) tryWriteText(this.key, JSON.stringify({ text: this.text(), sent }));
    else removeText(this.key);
  }
}

const looksLike = ({ text, kind, replyToId }: Pick<SentMark, 'text' | 'kind' | 'replyToId'>, message: ChatMessage): boolean =>
  message.text.trim() === text &&
  !!message.imageUrl === (kind === 'image') &&
  !!message.voiceUrl === (kind === 'voice') &&
  (message.replyTo?.id ?? '') === replyToId;

function outgoingOf(content: Content, known: readonly ChatMessage[]): Outgoing {
  const mark = { text: content.text, kind: content.attachment?.kind ?? null, replyToId: content.replyTo?.id ?? '' };
  const alike = known.filter((message) => looksLike(mark, message)).map(({ id }) => id);
  return { ...content, ...mark, alike, since: known.at(-1)?.createdAt ?? '', sentAt: 0 };
}

/** What is still to be sent of a message whose beginning has arrived already. */
export function restOf({ text, attachment, replyTo }: Outgoing, sent: Outgoing, known: readonly ChatMessage[]): Outgoing | null {
  const rest: Content = {
    text: withoutSent(text, sent.text),
    attachment: attachment === sent.attachment ? null : attachment,
    replyTo: replyTo === sent.replyTo ? null : replyTo,
  };
  return rest.text || rest.attachment ? outgoingOf(rest, known) : null;
}

/** Whether a thread holds a message that went out without an answer. */
export const hasArrived = (sent: SentMark, ownId: string, messages: readonly ChatMessage[]): boolean =>
  messages.some((message) => !sent.alike.includes(message.id) && message.senderUserId === ownId && looksLike(sent, message));
