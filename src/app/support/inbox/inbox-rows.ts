import { recordsIn, textOf } from '../../core/transport/replies';
import { phoneToTelUri } from '../../core/text/phone-number';
import { formatConversationTime, readMoment } from '../../core/text/persian-time';
import { plainPreview } from '../client/chat-text';
import { avatarColor, avatarInitials } from '../client/inbox-row';
import type { SupportInboxReply, SupportInboxThread } from '../client/support-records';

export const inboxPageSize = 50;

/** A person in the inbox as the list shows them. */
export interface SupportInboxRow extends SupportInboxThread {
  initials: string;
  avatarColor: string;
  metaLine: string;
  preview: string;
  formattedTime: string;
  telHref?: string;
}

const texts = [
  'threadId',
  'userId',
  'userName',
  'username',
  'phone',
  'countryCode',
  'lastPreview',
  'messageSnippet',
] as const satisfies readonly (keyof SupportInboxThread)[];
const counts = ['adminUnreadCount', 'matchCount'] as const satisfies readonly (keyof SupportInboxThread)[];

/** The threads of a reply: ids, names and phones may come as numbers. */
export const threadsOf = ({ threads }: SupportInboxReply): SupportInboxThread[] =>
  recordsIn(threads).map((thread) => ({
    ...(thread as unknown as SupportInboxThread),
    ...Object.fromEntries(texts.map((name) => [name, textOf(thread[name])])),
    ...Object.fromEntries(counts.map((name) => [name, Math.max(0, Number(thread[name]) || 0)])),
  }));

export const inboxTelHref = ({ phone, countryCode }: SupportInboxThread): string | undefined =>
  phone ? phoneToTelUri(phone, countryCode || undefined) : undefined;

export function toDisplayInboxRow(thread: SupportInboxThread, preview = thread.lastPreview): SupportInboxRow {
  return {
    ...thread,
    initials: avatarInitials(thread.userName),
    avatarColor: avatarColor(thread.userId || thread.userName),
    metaLine: [thread.username, thread.phone].filter(Boolean).join(' · '),
    preview: plainPreview(preview) || '—',
    formattedTime: formatConversationTime(thread.lastMessageAt),
    telHref: inboxTelHref(thread),
  };
}

/** The newest page in front of what was paged in below it. */
export function mergeInboxHead(shown: readonly SupportInboxThread[], fresh: readonly SupportInboxThread[]): SupportInboxThread[] {
  const ids = new Set(fresh.map(({ threadId }) => threadId));
  return [...fresh, ...shown.filter(({ threadId }) => !ids.has(threadId))];
}

/** Older servers do not say whether there is more: a full page promises it. */
export const hasMoreThreads = ({ hasMore, threads }: SupportInboxReply): boolean =>
  !!threads?.length && (hasMore ?? threads.length >= inboxPageSize);

const timeOf = ({ lastMessageAt }: SupportInboxThread) => readMoment(lastMessageAt)?.getTime() ?? 0;
const matchesOf = ({ nameMatch, matchCount }: SupportInboxThread) => (nameMatch ? 0 : (matchCount ?? 0));

/** People whose name was found first, then who wrote the words most often, then the newest. */
export function searchRows(found: readonly SupportInboxThread[], inbox: readonly SupportInboxThread[]): SupportInboxRow[] {
  const previews = new Map(inbox.map(({ threadId, lastPreview }) => [threadId, lastPreview]));
  return [...found]
    .sort(
      (one, other) =>
        Number(!!other.nameMatch) - Number(!!one.nameMatch) || matchesOf(other) - matchesOf(one) || timeOf(other) - timeOf(one),
    )
    .map((thread) => toDisplayInboxRow(thread, thread.messageSnippet || previews.get(thread.threadId) || thread.lastPreview));
}
