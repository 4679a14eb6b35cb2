/*
 * Turns desk threads and messages into the records that the app reads: single messages for one
 * reader, inbox rows for the staff, and search hits, which are inbox rows with match details
 * added. Nothing here changes a thread. Role, picture and preview come from small helpers, so a
 * quoted message and a full one show them alike.
 */
import { foldText } from '../../src/app/core/text/fold-text.ts';
import type { SupportInboxThread, SupportMessage } from '../../src/app/support/client/support-records.ts';
import type { Person } from '../people/person.ts';
import { lastOf, unreadFor, type DeskMessage, type DeskThread } from './support-desk.ts';

const mediaPath = ({ media }: DeskMessage) => (media ? `/files/support/${media.id}` : null);
const roleOf = ({ isFromStaff }: DeskMessage) => (isFromStaff ? 'admin' : 'user');

/** The markers are read by the app, which shows its own words for them. */
function previewOf({ text, media }: DeskMessage): string {
  if (text) return text;
  // Deletion clears both text and media, so a deleted message previews as nothing.
  if (!media) return '';
  return media.kind === 'image' ? '[تصویر]' : '[ویس]';
}

const imageOf = (message: DeskMessage) => (message.media?.kind === 'image' ? mediaPath(message) : null);
const voiceOf = (message: DeskMessage) => (message.media?.kind === 'voice' ? mediaPath(message) : null);

/** A message as this reader sees it. */
export function messageFor(reader: Person, message: DeskMessage): SupportMessage {
  const { id, sender, text, replyTo, createdAt, editedAt, isRead, isDeleted } = message;
  return {
    id,
    senderRole: roleOf(message),
    senderUserId: sender?.id ?? '',
    text,
    imageUrl: imageOf(message),
    voiceUrl: voiceOf(message),
    createdAt: createdAt.toISOString(),
    replyTo: replyTo && {
      id: replyTo.id,
      senderRole: roleOf(replyTo),
      preview: previewOf(replyTo),
      imageUrl: imageOf(replyTo),
    },
    ...(sender?.id === reader.id && { status: isRead ? 'read' : 'sent' }),
    isDeleted,
    ...(editedAt && { editedAt: editedAt.toISOString() }),
  };
}

const nameOf = ({ firstName, lastName, username }: Person) => `${firstName} ${lastName}`.trim() || username;

export function inboxRow(thread: DeskThread): SupportInboxThread {
  const { owner, id } = thread;
  // An empty thread has no last message: the time then falls back to when the owner joined, the
  // preview to nothing.
  const last = lastOf(thread);
  return {
    threadId: id,
    userId: owner.id,
    userName: nameOf(owner),
    username: owner.username,
    phone: owner.phone,
    countryCode: owner.countryCode,
    lastMessageAt: (last?.createdAt ?? owner.joinedAt).toISOString(),
    lastPreview: last ? previewOf(last) : '',
    adminUnreadCount: unreadFor(thread, true).length,
  };
}

/** Threads whose owner or messages hold the words. */
export function searchThreads(threads: DeskThread[], query: string): SupportInboxThread[] {
  const wanted = foldText(query);
  // Every string includes the empty one, so a query that folds to nothing would otherwise return
  // all threads.
  if (!wanted) return [];
  const holds = (text: string) => foldText(text).includes(wanted);
  return threads.flatMap((thread) => {
    const { owner, messages } = thread;
    const nameMatch = [nameOf(owner), owner.username, owner.phone].some(holds);
    const matches = messages.filter(({ text }) => holds(text));
    if (!nameMatch && !matches.length) return [];
    // The snippet comes from the match added last; with a name match alone it is empty and the
    // count is 0.
    return [{ ...inboxRow(thread), nameMatch, matchCount: matches.length, messageSnippet: matches.at(-1)?.text ?? '' }];
  });
}
