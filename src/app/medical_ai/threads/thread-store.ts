import { Injectable } from '@angular/core';
import {
  medicalAiPendingDeletesKey,
  medicalAiThreadsKey,
  removeLegacyMedicalAiKeys,
} from '../../core/session/medical-ai-storage';
import {
  parseJson,
  readJson,
  readText,
  removeKeys,
  removeText,
  storedKeys,
  tryWriteText,
  writeIfRoom,
} from '../../core/storage/local-store';
import { mergeThread, withChanges, withServerThreads } from './merge-threads';
import { createId, normalizeThreads, sortThreadsByActivity, threadActivityTime } from './thread-order';
import { withoutInlineData, type MedicalAiThread, type MedicalAiThreadStore } from './thread-records';

/** So many stay on the device and go to the server at a time. */
export const mostThreads = 40;
const mostDeletedIds = 200;

const withoutPreviews = (thread: MedicalAiThread): MedicalAiThread => ({
  ...thread,
  messages: thread.messages.map((message) =>
    message.attachments
      ? { ...message, attachments: message.attachments.map(({ kind, filename }) => ({ kind, filename })) }
      : message,
  ),
});

const emptyStore = (ownerKey: string): MedicalAiThreadStore => ({ ownerKey, threads: [], unsynced: {}, deleted: [] });

function readStore(owner: string, text: string | null): MedicalAiThreadStore {
  const stored = parseJson<Partial<MedicalAiThreadStore> | MedicalAiThread[]>(text);
  // Earlier versions stored the bare list.
  if (Array.isArray(stored)) return { ...emptyStore(owner), threads: normalizeThreads(stored) };
  const { threads, unsynced = {}, deleted = [] } = stored?.ownerKey === owner ? stored : {};
  return { ownerKey: owner, threads: normalizeThreads(threads), unsynced, deleted };
}

/** What one page changed, and when it last did. */
interface PageChanges extends MedicalAiThreadStore {
  changedAt: number;
}

const keyOfPage = (owner: string, pageId = '') => `${medicalAiThreadsKey(owner)}:page:${pageId}`;

/** Windows see what others write some moments late, on a busy machine even seconds. */
const seenAfterMs = 60_000;

const written = new WeakMap<MedicalAiThread, string>();

/** Conversations are replaced and never changed, so each is put into writing once: a long one takes its time. */
function inWriting(thread: MedicalAiThread): string {
  const text = written.get(thread) ?? JSON.stringify(thread);
  written.set(thread, text);
  return text;
}

/**
 * Keeps conversations on the device, apart for each owner. All windows write into one store, and none can know what
 * another has just written there: the browser tells them late, whatever they lock. So each page also keeps its own
 * changes under a key that nobody else writes, until the server has them, and reading puts all together.
 */
@Injectable({ providedIn: 'root' })
export class ThreadStore {
  private readonly pageId = createId();
  /** What this page changed. A full device may not take it. */
  private own: PageChanges | null = null;
  /** What is stored, as this window last read or wrote it. */
  private last: { text: string | null; store: MedicalAiThreadStore } | null = null;

  loadThreads(owner: string): MedicalAiThreadStore {
    removeLegacyMedicalAiKeys();
    const text = readText(medicalAiThreadsKey(owner));
    if (this.last?.text !== text || this.last.store.ownerKey !== owner) this.last = { text, store: readStore(owner, text) };
    const own = this.own?.ownerKey === owner ? [this.own] : [];
    return [...this.changesOfOthers(owner).values(), ...own].reduce(withChanges, this.last.store);
  }

  /** Whether a key of the device's store holds conversations of this person. */
  holdsThreads(owner: string, key: string | null): boolean {
    return key === medicalAiThreadsKey(owner) || !!key?.startsWith(keyOfPage(owner));
  }

  /** Stores one conversation; one that was deleted meanwhile stays so. */
  putThread(owner: string, thread: MedicalAiThread, { isNews = true } = {}): MedicalAiThreadStore {
    const store = this.loadThreads(owner);
    if (store.deleted.includes(thread.id)) return store;
    const before = store.threads.find(({ id }) => id === thread.id);
    const merged = before ? mergeThread(thread, before) : thread;
    const threads = sortThreadsByActivity([merged, ...store.threads.filter(({ id }) => id !== thread.id)]);
    if (!isNews) return this.saveThreads({ ...store, threads });
    const unsynced = { [thread.id]: createId() };
    // An empty conversation is no loss.
    if (merged.messages.length) this.keepOwn(owner, { threads: [withoutPreviews(withoutInlineData(merged))], unsynced });
    return this.saveThreads({ ...store, threads, unsynced: { ...store.unsynced, ...unsynced } });
  }

  removeThread(owner: string, threadId: string): MedicalAiThreadStore {
    const store = this.loadThreads(owner);
    if (store.threads.find(({ id }) => id === threadId)?.messages.length) this.keepOwn(owner, { deleted: [threadId] });
    return this.saveThreads(this.without(store, [threadId]));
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
    const synced = this.saveThreads({ ...store, unsynced });
    const isDone = (changes: MedicalAiThreadStore) =>
      withChanges(synced, changes) === synced && !changes.threads.some(({ id }) => id in unsynced);
    if (this.own?.ownerKey === owner && isDone(this.own)) {
      this.own = null;
      removeText(keyOfPage(owner, this.pageId));
    }
    // Pages that are gone left theirs; one that lives may just have written more than is seen here.
    const isLeft = (key: string) => Math.abs(Date.now() - (readJson<PageChanges>(key)?.changedAt ?? 0)) > seenAfterMs;
    for (const [key, changes] of this.changesOfOthers(owner)) if (isLeft(key) && isDone(changes)) removeText(key);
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

  /** Another window cleared these conversations as their person signed out: what this one wrote after that goes, too. */
  clearLateWords(clearedKey: string): void {
    removeKeys((key) => key === clearedKey || key.startsWith(`${clearedKey}:page:`));
  }

  /** Another person uses the app now. */
  forget(): void {
    this.own = this.last = null;
  }

  private savePendingDeletes(owner: string, ids: string[]): void {
    tryWriteText(medicalAiPendingDeletesKey(owner), JSON.stringify(ids));
  }

  private without(store: MedicalAiThreadStore, ids: readonly string[]): MedicalAiThreadStore {
    const unsynced = Object.fromEntries(Object.entries(store.unsynced).filter(([id]) => !ids.includes(id)));
    const deleted = [...new Set([...store.deleted, ...ids])].slice(-mostDeletedIds);
    return { ...store, threads: store.threads.filter(({ id }) => !ids.includes(id)), unsynced, deleted };
  }

  private changesOfOthers(owner: string): Map<string, MedicalAiThreadStore> {
    const ownKey = keyOfPage(owner, this.pageId);
    const keys = storedKeys((key) => key.startsWith(keyOfPage(owner)) && key !== ownKey);
    return new Map(keys.map((key) => [key, readStore(owner, readText(key))]));
  }

  private keepOwn(owner: string, { threads = [], unsynced = {}, deleted = [] }: Partial<MedicalAiThreadStore>): void {
    const own = this.own?.ownerKey === owner ? this.own : emptyStore(owner);
    this.own = {
      ownerKey: owner,
      threads: [...threads, ...own.threads.filter(({ id }) => !(id in unsynced) && !deleted.includes(id))],
      unsynced: { ...own.unsynced, ...unsynced },
      deleted: [...own.deleted, ...deleted],
      changedAt: Date.now(),
    };
    writeIfRoom(keyOfPage(owner, this.pageId), JSON.stringify(this.own));
  }

  /**
   * Keeps the newest conversations, and every one that the server has not heard of; answers with all of them. Previews of
   * photos fill a store; the words are worth more.
   */
  private saveThreads(store: MedicalAiThreadStore): MedicalAiThreadStore {
    const all = { ...store, threads: store.threads.map(withoutInlineData) };
    const threads = all.threads.filter(({ id }, place) => place < mostThreads || id in store.unsynced);
    if (!this.isWritten({ ...store, threads })) this.isWritten({ ...store, threads: threads.map(withoutPreviews) });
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
