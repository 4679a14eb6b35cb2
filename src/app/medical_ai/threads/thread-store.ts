import { Injectable } from '@angular/core';
import {
  medicalAiPendingDeletesKey,
  medicalAiThreadsKey,
  removeLegacyMedicalAiKeys,
} from '../../core/session/medical-ai-storage';
import { parseJson, readJson, readText, tryWriteText } from '../../core/storage/local-store';
import { mergeThread, withServerThreads } from './merge-threads';
import { createId, normalizeThreads, sortThreadsByActivity, threadActivityTime } from './thread-order';
import { withoutInlineData, type MedicalAiThread } from './thread-records';

/** So many stay on the device and go to the server at a time. */
export const mostThreads = 40;
const mostDeletedIds = 200;

/** One person's conversations on this device. */
export interface MedicalAiThreadStore {
  ownerKey: string;
  threads: MedicalAiThread[];
  /** Conversations that changed since the server confirmed them, each with a mark of its newest change. */
  unsynced: Record<string, string>;
  /** Deleted conversations, which other windows and late work must not bring back. */
  deleted: string[];
}

const withoutPreviews = (thread: MedicalAiThread): MedicalAiThread => ({
  ...thread,
  messages: thread.messages.map((message) =>
    message.attachments
      ? { ...message, attachments: message.attachments.map(({ kind, filename }) => ({ kind, filename })) }
      : message,
  ),
});

function readStore(owner: string, text: string | null): MedicalAiThreadStore {
  const stored = parseJson<Partial<MedicalAiThreadStore> | MedicalAiThread[]>(text);
  // Earlier versions stored the bare list.
  if (Array.isArray(stored)) return { ownerKey: owner, threads: normalizeThreads(stored), unsynced: {}, deleted: [] };
  const { threads, unsynced = {}, deleted = [] } = stored?.ownerKey === owner ? stored : {};
  return { ownerKey: owner, threads: normalizeThreads(threads), unsynced, deleted };
}

const written = new WeakMap<MedicalAiThread, string>();

/** Conversations are replaced and never changed, so each is put into writing once: a long one takes its time. */
function inWriting(thread: MedicalAiThread): string {
  const text = written.get(thread) ?? JSON.stringify(thread);
  written.set(thread, text);
  return text;
}

/**
 * Keeps conversations on the device, apart for each owner. Every change goes into what is stored at that moment, for
 * another window may have written since; nobody writes a whole list that was read earlier.
 */
@Injectable({ providedIn: 'root' })
export class ThreadStore {
  /** What a full device would not take. It is lost with the page, but not before. */
  private unwritten: MedicalAiThreadStore | null = null;
  /** What is stored, as this window last read or wrote it. */
  private last: { text: string | null; store: MedicalAiThreadStore } | null = null;

  loadThreads(owner: string): MedicalAiThreadStore {
    removeLegacyMedicalAiKeys();
    if (this.unwritten?.ownerKey === owner) return this.unwritten;
    const text = readText(medicalAiThreadsKey(owner));
    if (this.last?.text !== text || this.last.store.ownerKey !== owner) this.last = { text, store: readStore(owner, text) };
    return this.last.store;
  }

  /** Stores one conversation; one that was deleted meanwhile stays so. */
  putThread(owner: string, thread: MedicalAiThread, { isNews = true } = {}): MedicalAiThreadStore {
    const store = this.loadThreads(owner);
    if (store.deleted.includes(thread.id)) return store;
    const before = store.threads.find(({ id }) => id === thread.id);
    const merged = before ? mergeThread(thread, before) : thread;
    const threads = sortThreadsByActivity([merged, ...store.threads.filter(({ id }) => id !== thread.id)]);
    const unsynced = isNews ? { ...store.unsynced, [thread.id]: createId() } : store.unsynced;
    return this.saveThreads({ ...store, threads, unsynced });
  }

  removeThread(owner: string, threadId: string): MedicalAiThreadStore {
    return this.saveThreads(this.without(this.loadThreads(owner), [threadId]));
  }

  /**
   * Takes over what the server has. Its list replaces the one that was here when it was asked, but for what it has not
   * heard of; while the conversations are in use it only adds, since a server may be slow to tell what it was just told.
   */
  takeServerThreads(
    owner: string,
    reply: readonly MedicalAiThread[],
    replaced: MedicalAiThreadStore | null,
  ): MedicalAiThreadStore {
    const deletedThere = reply.filter((thread) => thread?.isDeleted).map(({ id }) => id);
    const store = this.without(this.loadThreads(owner), deletedThere);
    const deleted = new Set([...store.deleted, ...this.loadPendingDeletes(owner)]);
    const timeIn = (list: readonly MedicalAiThread[] = []) => new Map(list.map((one) => [one.id, threadActivityTime(one)]));
    const [before, now] = [timeIn(replaced?.threads), timeIn(store.threads)];
    const local = {
      threads: store.threads,
      isUnsynced: (id: string) => id in store.unsynced || before.get(id) !== now.get(id),
      isDeleted: (id: string) => deleted.has(id),
    };
    return this.saveThreads({ ...store, threads: withServerThreads(local, normalizeThreads(reply)) });
  }

  /** The server has these now, unless they changed again on the way. */
  markSynced(owner: string, sent: Record<string, string>): void {
    const store = this.loadThreads(owner);
    const unsynced = Object.fromEntries(Object.entries(store.unsynced).filter(([id, mark]) => sent[id] !== mark));
    this.saveThreads({ ...store, unsynced });
  }

  loadPendingDeletes(owner: string): string[] {
    const stored = readJson<unknown>(medicalAiPendingDeletesKey(owner));
    return Array.isArray(stored) ? stored.filter((id) => typeof id === 'string' && id.trim()) : [];
  }

  queueThreadDelete(owner: string, threadId: string): void {
    const queue = this.loadPendingDeletes(owner);
    if (!queue.includes(threadId)) this.savePendingDeletes(owner, [...queue, threadId]);
  }

  unqueueThreadDelete(owner: string, threadId: string): void {
    this.savePendingDeletes(
      owner,
      this.loadPendingDeletes(owner).filter((id) => id !== threadId),
    );
  }

  /** Another person uses the app now. */
  forget(): void {
    this.unwritten = this.last = null;
  }

  private savePendingDeletes(owner: string, ids: string[]): void {
    tryWriteText(medicalAiPendingDeletesKey(owner), JSON.stringify(ids));
  }

  private without(store: MedicalAiThreadStore, ids: readonly string[]): MedicalAiThreadStore {
    const unsynced = Object.fromEntries(Object.entries(store.unsynced).filter(([id]) => !ids.includes(id)));
    const deleted = [...new Set([...store.deleted, ...ids])].slice(-mostDeletedIds);
    return { ...store, threads: store.threads.filter(({ id }) => !ids.includes(id)), unsynced, deleted };
  }

  /**
   * Keeps the newest conversations, and every one that the server has not heard of; answers with all of them. Previews of
   * photos fill a store; the words are worth more.
   */
  private saveThreads(store: MedicalAiThreadStore): MedicalAiThreadStore {
    const all = { ...store, threads: store.threads.map(withoutInlineData) };
    const threads = all.threads.filter(({ id }, place) => place < mostThreads || id in store.unsynced);
    const isStored = this.isWritten({ ...store, threads }) || this.isWritten({ ...store, threads: threads.map(withoutPreviews) });
    this.unwritten = isStored ? null : { ...store, threads };
    return all;
  }

  private isWritten(store: MedicalAiThreadStore): boolean {
    const { threads, ...others } = store;
    const text = `${JSON.stringify(others).slice(0, -1)},"threads":[${threads.map(inWriting).join()}]}`;
    if (text === this.last?.text) return true;
    const isStored = tryWriteText(medicalAiThreadsKey(store.ownerKey), text);
    if (isStored) this.last = { text, store };
    return isStored;
  }
}
