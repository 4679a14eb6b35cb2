import { isUnfinishedAnswer } from '../stream/progress-texts';
import { sortThreadsByActivity, threadActivityTime } from './thread-order';
import type { MedicalAiMessage, MedicalAiThread } from './thread-records';

/** A finished answer never gives way to one that was still being written; otherwise the later change counts. */
function newerMessage(mine: MedicalAiMessage, other: MedicalAiMessage): MedicalAiMessage {
  const isMineOpen = isUnfinishedAnswer(mine);
  if (isMineOpen !== isUnfinishedAnswer(other)) return isMineOpen ? other : mine;
  return (other.changedAt ?? 0) > (mine.changedAt ?? 0) ? other : mine;
}

/** Some of a message never reaches the server, so its copies lack that. */
function withLocalPartsOf(local: MedicalAiMessage | undefined, copy: MedicalAiMessage): MedicalAiMessage {
  const message = local?.isReport && local.content === copy.content ? { ...copy, isReport: true } : copy;
  if (!local?.attachments?.some(({ previewUrl }) => previewUrl) || !message.attachments) return message;
  const attachments = message.attachments.map((file, place) => {
    const before = local.attachments?.[place];
    return before?.previewUrl && before.filename === file.filename ? { ...file, previewUrl: before.previewUrl } : file;
  });
  return { ...message, attachments };
}

const byId = <One extends { id: string }>(list: readonly One[]) => new Map(list.map((one) => [one.id, one]));

/** When each message was said. A slow clock may have dated it before the one that it follows. */
function timesOf(messages: readonly MedicalAiMessage[]): [id: string, time: number][] {
  let last = 0;
  return messages.map(({ id, createdAt }) => [id, (last = Math.max(last, Number(createdAt) || 0))]);
}

/** Two copies of one conversation that went on apart: every message of both once, in the order of their making. */
export function mergeThread(mine: MedicalAiThread, other: MedicalAiThread): MedicalAiThread {
  const others = byId(other.messages);
  const known = new Set(mine.messages.map(({ id }) => id));
  const kept = mine.messages.map((message) => {
    const copy = others.get(message.id);
    return copy ? withLocalPartsOf(message, newerMessage(message, copy)) : message;
  });
  const added = other.messages.filter(({ id }) => !known.has(id));
  const newer = threadActivityTime(other) > threadActivityTime(mine) ? other : mine;
  if (!added.length) return { ...newer, messages: kept };
  const times = new Map([...timesOf(other.messages), ...timesOf(kept)]);
  return { ...newer, messages: [...kept, ...added].sort((one, two) => times.get(one.id)! - times.get(two.id)!) };
}

export interface LocalThreads {
  threads: readonly MedicalAiThread[];
  /** Changed since the server last confirmed them. */
  isUnsynced(id: string): boolean;
  /** Deleted here, whether the server knows it or not. */
  isDeleted(id: string): boolean;
}

/** The server's conversations take the place of those on the device, except for what it has not heard of yet. */
export function withServerThreads(local: LocalThreads, server: readonly MedicalAiThread[]): MedicalAiThread[] {
  const mine = byId(local.threads);
  const theirs = byId(server);
  const taken = server
    .filter(({ id, isDeleted }) => !isDeleted && !local.isDeleted(id))
    .map((thread) => {
      const own = mine.get(thread.id);
      if (!own) return thread;
      if (local.isUnsynced(thread.id)) return mergeThread(own, thread);
      const before = byId(own.messages);
      return { ...thread, messages: thread.messages.map((message) => withLocalPartsOf(before.get(message.id), message)) };
    });
  const unheardOf = local.threads.filter(({ id }) => local.isUnsynced(id) && !theirs.has(id) && !local.isDeleted(id));
  return sortThreadsByActivity([...taken, ...unheardOf]);
}
