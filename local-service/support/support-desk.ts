/*
 * Keeps the support conversations in memory: one map holds threads by thread id, the other holds
 * the bytes of pictures and recordings by media id, and messages carry only that id. New messages
 * enter through `add`, whether posted, brought or sent as a welcome, and later changes are made to
 * the same message object in place. Whatever cannot be done is thrown as a `Refusal`, so callers
 * get a result or an exception.
 */
import { randomUUID } from 'node:crypto';
import type { Person } from '../people/person.ts';
import { Refusal } from '../transport/refusal.ts';

export interface Media {
  kind: 'image' | 'voice';
  type: string;
  bytes: Buffer;
}

export interface DeskMessage {
  id: string;
  /** Null for the service's own words. */
  sender: Person | null;
  isFromStaff: boolean;
  text: string;
  media: { id: string; kind: Media['kind'] } | null;
  /**
   * The quoted message itself, not a copy, so a reply shows its later edits and its deletion.
   */
  replyTo: DeskMessage | null;
  createdAt: Date;
  editedAt: Date | null;
  isRead: boolean;
  isDeleted: boolean;
}

export interface DeskThread {
  id: string;
  owner: Person;
  messages: DeskMessage[];
}

export interface Draft {
  text: string;
  media?: Media;
  replyToId?: string;
}

/** What has happened to a message that was written before the service began. */
export type Past = Partial<Pick<DeskMessage, 'createdAt' | 'editedAt' | 'isRead' | 'isDeleted'>>;

const welcome = 'سلام! به تالورا خوش آمدید. هر پرسشی دربارهٔ کتاب‌ها، داروها یا حساب خود دارید، همین‌جا بنویسید.';
const longestText = 4000;

/**
 * Returns `never`, so it fits as the last operand of `??` or `?:`. TypeScript does not narrow
 * after a bare call of it, which is why `ownMessage` writes `return refuse(...)`.
 */
const refuse = (message: string, status = 400): never => {
  throw new Refusal({ ok: false, message }, status);
};

/**
 * The message added last, which is the newest only while old messages are brought in order of
 * time; undefined for an empty thread.
 */
export const lastOf = ({ messages }: DeskThread): DeskMessage | undefined => messages.at(-1);

/** Messages of the other side that this side has not opened. */
export function unreadFor(thread: DeskThread, isStaff: boolean): DeskMessage[] {
  return thread.messages.filter((message) => message.isFromStaff !== isStaff && !message.isRead && !message.isDeleted);
}

/** One conversation for each user; all of them together are the inbox of the support staff. */
export class SupportDesk {
  private readonly threads = new Map<string, DeskThread>();
  private readonly media = new Map<string, Media>();

  /** The thread of somebody new begins with a welcome; others have one once they write. */
  threadOf(owner: Person): DeskThread | null {
    const known = [...this.threads.values()].find((thread) => thread.owner.id === owner.id);
    if (known) return known;
    if (!owner.isNew) return null;
    const thread = this.open(owner);
    // With a null sender the welcome counts as a staff message, so the new user starts with one
    // unread.
    this.add(thread, null, { text: welcome });
    return thread;
  }

  thread(id: unknown): DeskThread {
    return this.threads.get(String(id ?? '')) ?? refuse('گفتگو پیدا نشد.', 404);
  }

  /** Conversations with at least one message, the newest first. */
  inbox(): DeskThread[] {
    const timeOf = (thread: DeskThread) => lastOf(thread)?.createdAt.getTime() ?? 0;
    // A thread with only the welcome stays out, as its sender is null. Equal times fall back to
    // the id, which keeps the order the same from call to call.
    return [...this.threads.values()]
      .filter(({ messages }) => messages.some(({ sender }) => sender))
      .sort((one, other) => timeOf(other) - timeOf(one) || one.id.localeCompare(other.id));
  }

  /** `threadId` counts for staff only; everyone else writes in their own thread. */
  post(sender: Person, draft: Draft, threadId?: string): DeskThread {
    if (!draft.text && !draft.media) refuse('متن پیام خالی است.');
    const thread = sender.isStaff ? this.thread(threadId) : (this.threadOf(sender) ?? this.open(sender));
    this.add(thread, sender, draft);
    return thread;
  }

  /** Puts an old message into somebody's thread. */
  bring(owner: Person, sender: Person, draft: Draft, past: Past): DeskMessage {
    return Object.assign(this.add(this.threadOf(owner) ?? this.open(owner), sender, draft), past);
  }

  edit(sender: Person, id: string, text: string): DeskMessage {
    const message = this.ownMessage(sender, id);
    if (!text || message.media) refuse('این پیام را نمی‌توان ویرایش کرد.');
    // `checked` throws before `change` runs, so a text that is too long leaves the old one
    // standing.
    return this.change(message, { text: this.checked(text), editedAt: new Date() });
  }

  delete(sender: Person, id: string): DeskMessage {
    const message = this.ownMessage(sender, id);
    // The bytes go first, because the next step clears the media id that finds them. The message
    // itself stays in the thread, so replies to it keep their target.
    if (message.media) this.media.delete(message.media.id);
    return this.change(message, { text: '', media: null, isDeleted: true });
  }

  markRead(thread: DeskThread, isStaff: boolean): void {
    unreadFor(thread, isStaff).forEach((message) => this.change(message, { isRead: true }));
  }

  mediaWith(id: string): Media {
    return this.media.get(id) ?? refuse('فایل پیدا نشد.', 404);
  }

  private open(owner: Person): DeskThread {
    const thread: DeskThread = { id: randomUUID(), owner, messages: [] };
    this.threads.set(thread.id, thread);
    return thread;
  }

  /**
   * `replyToId` is looked up in this thread only; an id from elsewhere, or none, gives a plain
   * message instead of a refusal.
   */
  private add(thread: DeskThread, sender: Person | null, { text, media, replyToId }: Draft): DeskMessage {
    const stored = media ? { id: randomUUID(), kind: media.kind } : null;
    if (stored && media) this.media.set(stored.id, media);
    const message: DeskMessage = {
      id: randomUUID(),
      sender,
      isFromStaff: sender?.isStaff ?? true,
      text: this.checked(text),
      media: stored,
      replyTo: thread.messages.find(({ id }) => id === replyToId) ?? null,
      createdAt: new Date(),
      editedAt: null,
      isRead: false,
      isDeleted: false,
    };
    thread.messages.push(message);
    return message;
  }

  private checked(text: string): string {
    return text.length > longestText ? refuse('پیام بیش از حد بلند است.') : text;
  }

  private ownMessage(sender: Person, id: string): DeskMessage {
    const message = [...this.threads.values()].flatMap(({ messages }) => messages).find((one) => one.id === id);
    // A deleted message counts as missing, so deleting twice gives 404. The welcome has no sender
    // and gives 403.
    if (!message || message.isDeleted) return refuse('پیام پیدا نشد.', 404);
    return message.sender?.id === sender.id ? message : refuse('فقط پیام خودتان را می‌توانید تغییر دهید.', 403);
  }

  private change(message: DeskMessage, fields: Partial<DeskMessage>): DeskMessage {
    return Object.assign(message, fields);
  }
}
