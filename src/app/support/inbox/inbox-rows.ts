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

export const inboxTelHref = ({ phone, countryCode }: SupportInboxThread): string | undefined =>
  phone ? phoneToTelUri(phone, countryCode) : undefined;

export function toDisplayInboxRow(thread: SupportInboxThread, preview = thread.lastPreview): SupportInboxRow {
  const names = [thread.username, thread.phone].map((name) => (name ?? '').trim());
  return {
    ...thread,
    initials: avatarInitials(thread.userName),
    avatarColor: avatarColor(thread.userId || thread.userName),
    metaLine: names.filter(Boolean).join(' · '),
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
