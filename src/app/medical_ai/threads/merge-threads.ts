import { isUnfinishedAnswer } from '../stream/progress-texts';
import { sortThreadsByActivity, threadActivityTime } from './thread-order';
import type { MedicalAiMessage, MedicalAiThread, MedicalAiThreadStore } from './thread-records';

/** A finished answer never gives way to one that was still being written; otherwise the later change counts. */
function newerMessage(mine: MedicalAiMessage, other: MedicalAiMessage): MedicalAiMessage {
  const isMineOpen = isUnfinishedAnswer(mine);
  if (isMineOpen !== isUnfinishedAnswer(other)) return isMineOpen ? other : mine;
  return (other.changedAt ?? 0) > (mine.changedAt ?? 0) ? other : mine;
}

/** Some of a message never reaches the server, so its copies lack that. */
function withLocalPartsOf(local: MedicalAiMessage | undefined, copy: MedicalAiMessage): MedicalAiMessage {
  if (!local || local === copy) return copy;
  const isSameText = local.content === copy.content;
  const marks = (['isReport', 'isStopped', 'changedAt'] as const).filter((mark) => isSameText && local[mark] && !copy[mark]);
  const message = marks.length ? { ...copy, ...Object.fromEntries(marks.map((mark) => [mark, local[mark]])) } : copy;
  const previewOf = (place: number) => {
    const [before, file] = [local.attachments?.[place], message.attachments?.[place]];
    return before?.filename === file?.filename && !file?.previewUrl ? before?.previewUrl : undefined;
  };
  if (!message.attachments?.some((_, place) => previewOf(place))) return message;
  const attachments = message.attachments.map((file, place) => {
    const previewUrl = previewOf(place);
    return previewUrl ? { ...file, previewUrl } : file;
  });
  return { ...message, attachments };
}

const byId = <One extends { id: string }>(list: readonly One[]) => new Map(list.map((one) => [one.id, one]));

/** When each message was said. A slow clock may have dated it before the one that it follows. */
function timesOf(messages: readonly MedicalAiMessage[]): [id: string, time: number][] {
  let last = 0;
  return messages.map(({ id, createdAt }) => [id, (last = Math.max(last, Number(createdAt) || 0))]);
}

/**
 * Two copies of one conversation that went on apart: every message of both once, in the order of their making. It is
 * `mine` itself when the other copy brings nothing.
 */
export function mergeThread(mine: MedicalAiThread, other: MedicalAiThread): MedicalAiThread {
  const others = byId(other.messages);
  const known = new Set(mine.messages.map(({ id }) => id));
  const kept = mine.messages.map((message) => {
    const copy = others.get(message.id);
    if (!copy) return message;
    const newer = newerMessage(message, copy);
    return withLocalPartsOf(newer === message ? copy : message, newer);
  });
  const added = other.messages.filter(({ id }) => !known.has(id));
  const isOtherNewer = threadActivityTime(other) > threadActivityTime(mine);
  if (!isOtherNewer && !added.length && kept.every((message, place) => message === mine.messages[place])) return mine;
  const newer = isOtherNewer ? other : mine;
  if (!added.length) return { ...newer, messages: kept };
  const times = new Map([...timesOf(other.messages), ...timesOf(kept)]);
  return { ...newer, messages: [...kept, ...added].sort((one, two) => times.get(one.id)! - times.get(two.id)!) };
}

/** A copy that counts, with what it lacks: messages that it has not heard of, and answers that it knows only as begun. */
export function completeThread(copy: MedicalAiThread, own: MedicalAiThread | undefined): MedicalAiThread {
  if (!own || own === copy) return copy;
  const before = byId(own.messages);
  const messages = copy.messages.map((message) => withLocalPartsOf(before.get(message.id), message));
  const known = byId(messages);
  const isLacking = (message: MedicalAiMessage) => {
    const there = known.get(message.id);
    return !there || (isUnfinishedAnswer(there) && !isUnfinishedAnswer(message));
  };
  const lacking = own.messages.filter(isLacking);
  const isSame = !lacking.length && messages.every((message, place) => message === copy.messages[place]);
  return isSame ? copy : mergeThread({ ...copy, messages }, { ...own, messages: lacking });
}

/** A store with what a page changed and it may lack; `store` itself when it lacks nothing. */
export function withChanges(store: MedicalAiThreadStore, changes: MedicalAiThreadStore): MedicalAiThreadStore {
  const deleted = [...new Set([...store.deleted, ...changes.deleted])];
  const threads = byId(store.threads);
  const unsynced = { ...store.unsynced };
  let isWhole = deleted.length === store.deleted.length;
  for (const thread of changes.threads) {
    const stored = threads.get(thread.id);
    const merged = stored ? mergeThread(stored, thread) : thread;
    if (merged === stored || deleted.includes(thread.id)) continue;
    threads.set(thread.id, merged);
    unsynced[thread.id] = changes.unsynced[thread.id];
    isWhole = false;
  }
  if (isWhole) return store;
  for (const id of deleted) {
    threads.delete(id);
    delete unsynced[id];
  }
  return { ...store, threads: sortThreadsByActivity([...threads.values()]), unsynced, deleted };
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
      return own && local.isUnsynced(thread.id) ? mergeThread(own, thread) : completeThread(thread, own);
    });
  const unheardOf = local.threads.filter(({ id }) => local.isUnsynced(id) && !theirs.has(id) && !local.isDeleted(id));
  return sortThreadsByActivity([...taken, ...unheardOf]);
}
