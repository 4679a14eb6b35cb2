import { readMoment } from '../../core/text/persian-time';
import { plainPreview } from '../client/chat-text';
import type { QuotedMessage, SupportMessage, SupportUser } from '../client/support-records';
import { supportTexts } from '../texts';

type Role = 'admin' | 'user';

export interface SupportReplyRef extends QuotedMessage {
  id: string;
  senderRole: Role;
  preview: string;
  imageUrl: string | null;
}

/** A message as the chat keeps it: every id a text, nothing undecided. */
export interface ChatMessage extends SupportMessage {
  id: string;
  senderRole: Role;
  senderUserId: string;
  imageUrl: string | null;
  voiceUrl: string | null;
  replyTo: SupportReplyRef | null;
  isDeleted: boolean;
}

const roleOf = (role: unknown): Role => (role === 'admin' ? 'admin' : 'user');
const textOf = (value: unknown) => String(value ?? '');

function replyRef(quoted: QuotedMessage | null | undefined): SupportReplyRef | null {
  if (!quoted?.id) return null;
  const { id, senderRole, preview, imageUrl } = quoted;
  return { id: textOf(id), senderRole: roleOf(senderRole), preview: textOf(preview), imageUrl: imageUrl?.trim() || null };
}

const mapMessage = (record: SupportMessage): ChatMessage => ({
  id: textOf(record.id),
  senderRole: roleOf(record.senderRole),
  senderUserId: textOf(record.senderUserId),
  // Forms carry line breaks of their own.
  text: textOf(record.text).replace(/\r\n?/g, '\n'),
  imageUrl: record.imageUrl || null,
  voiceUrl: record.voiceUrl || null,
  createdAt: textOf(record.createdAt),
  replyTo: replyRef(record.replyTo),
  status: record.status === 'read' || record.status === 'sent' ? record.status : undefined,
  isDeleted: !!record.isDeleted,
  editedAt: record.editedAt || undefined,
});

export const mapMessages = (records: readonly SupportMessage[] | null | undefined): ChatMessage[] =>
  (records ?? []).map(mapMessage);

/** Epoch milliseconds, or NaN for what is no time. */
export const momentOf = ({ createdAt }: Pick<SupportMessage, 'createdAt'>): number => readMoment(createdAt)?.getTime() ?? NaN;

/** Oldest first. A message without a readable time stays behind the one before it. */
export function sortMessages(messages: readonly ChatMessage[]): ChatMessage[] {
  let at = -Infinity;
  const timed = messages.map((message) => ({ message, at: (at = momentOf(message) || at) }));
  return timed.sort((one, other) => one.at - other.at || 0).map(({ message }) => message);
}

/** A fresh message takes the place of the one with its id; the others follow, all by time. */
export const mergeMessages = (shown: readonly ChatMessage[], fresh: readonly ChatMessage[]): ChatMessage[] =>
  sortMessages([...new Map([...shown, ...fresh].map((message) => [message.id, message])).values()]);

/** What a reader sees of a message that can change. */
const visible = ['status', 'createdAt', 'text', 'isDeleted', 'editedAt'] as const;
const looksSame = (one: ChatMessage, other: ChatMessage) => visible.every((field) => one[field] === other[field]);

/**
 * The fresh list with every unchanged message as it was, so that only changed ones are drawn anew. Where a reader would
 * see no difference at all, it is the very list that is shown.
 */
export function keepUnchanged(shown: readonly ChatMessage[], fresh: readonly ChatMessage[]): readonly ChatMessage[] {
  const known = new Map(shown.map((message) => [message.id, message]));
  const list = fresh.map((message) => {
    const before = known.get(message.id);
    return before && looksSame(before, message) ? before : message;
  });
  return list.length === shown.length && list.every((message, place) => message === shown[place]) ? shown : list;
}

/** What the server says of a changed message; the read mark is not part of such a reply. */
export function withChange(shown: ChatMessage, record: SupportMessage): ChatMessage {
  const present = Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined));
  return { ...mapMessage({ ...shown, ...present }), status: shown.status };
}

export const isOwnMessage = (me: SupportUser | null | undefined, { senderUserId }: ChatMessage): boolean =>
  !!me && me.id === senderUserId;

export const canDeleteMessage = (me: SupportUser | null | undefined, message: ChatMessage): boolean =>
  isOwnMessage(me, message) && !message.isDeleted;

/** Only words can be written anew. */
export const canEditMessage = (me: SupportUser | null | undefined, message: ChatMessage): boolean =>
  canDeleteMessage(me, message) && !message.imageUrl && !message.voiceUrl && !!message.text.trim();

/** One line for a quoted message. */
export function replyPreviewText({ preview, imageUrl }: SupportReplyRef): string {
  return plainPreview(preview) || (imageUrl ? supportTexts.image : supportTexts.message);
}
