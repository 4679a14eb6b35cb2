import { Injectable } from '@angular/core';
import {
  medicalAiPendingDeletesKey,
  medicalAiThreadsKey,
  removeLegacyMedicalAiKeys,
} from '../../core/session/medical-ai-storage';
import { parseJson, readJson, readText, removeKeys, removeText, storedKeys, tryWriteText } from '../../core/storage/local-store';
import { mergeStores, mergeThread, withServerThreads } from './merge-threads';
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
const settledAfterMs = 60_000;
/** A page that still lives has looked after its changes long before. */
const abandonedAfterMs = 300_000;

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
 * changes under a key that nobody else writes, until they have long been in the store, and reading puts all together.
 */
@Injectable({ providedIn: 'root' })
export class ThreadStore {
  private readonly pageId = createId();
  /** What this page changed and may not be in the store for good. */
  private own: PageChanges | null = null;
  private settling?: ReturnType<typeof setTimeout>;
  /** What is stored, as this window last read or wrote it. */
  private last: { text: string | null; store: MedicalAiThreadStore } | null = null;

  loadThreads(owner: string): MedicalAiThreadStore {
    removeLegacyMedicalAiKeys();
    const text = readText(medicalAiThreadsKey(owner));
    if (this.last?.text !== text || this.last.store.ownerKey !== owner) this.last = { text, store: readStore(owner, text) };
    const others = this.keysOfOthers(owner).map((key) => readStore(owner, readText(key)));
    const own = this.own?.ownerKey === owner ? [this.own] : [];
    return [...others, ...own].reduce(mergeStores, this.last.store);
  }

  /** Whether a key of the device's store holds conversations of this person. */
  holdsThreads(owner: string, key: string | null): boolean {
    return key === medicalAiThreadsKey(owner) || !!key?.startsWith(keyOfPage(owner));
  }

  /** Stores one conversation, of which `said` is new; one that was deleted meanwhile stays so. */
  putThread(owner: string, thread: MedicalAiThread, { isNews = true, said = thread.messages } = {}): MedicalAiThreadStore {
    const store = this.loadThreads(owner);
    if (store.deleted.includes(thread.id)) return store;
    const before = store.threads.find(({ id }) => id === thread.id);
    const merged = before ? mergeThread(thread, before) : thread;
    const threads = sortThreadsByActivity([merged, ...store.threads.filter(({ id }) => id !== thread.id)]);
    if (!isNews) return this.saveThreads({ ...store, threads });
    const mark = { [thread.id]: createId() };
    this.keepOwn({ ...emptyStore(owner), threads: [withoutInlineData({ ...thread, messages: said })], unsynced: mark });
    return this.saveThreads({ ...store, threads, unsynced: { ...store.unsynced, ...mark } });
  }

  removeThread(owner: string, threadId: string): MedicalAiThreadStore {
    this.keepOwn({ ...emptyStore(owner), deleted: [threadId] });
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
    const withoutSent = (unsynced: Record<string, string>) =>
      Object.fromEntries(Object.entries(unsynced).filter(([id, mark]) => sent[id] !== mark));
    if (this.own?.ownerKey === owner) this.own = { ...this.own, unsynced: withoutSent(this.own.unsynced) };
    const store = this.loadThreads(owner);
    this.saveThreads({ ...store, unsynced: withoutSent(store.unsynced) });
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
    clearTimeout(this.settling);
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

  private keysOfOthers(owner: string): string[] {
    const ownKey = keyOfPage(owner, this.pageId);
    return storedKeys((key) => key.startsWith(keyOfPage(owner)) && key !== ownKey);
  }

  private keepOwn(changes: MedicalAiThreadStore): void {
    const { ownerKey } = changes;
    const all = this.own?.ownerKey === ownerKey ? mergeStores(changes, this.own) : changes;
    this.own = { ...all, changedAt: Date.now() };
    tryWriteText(
      keyOfPage(ownerKey, this.pageId),
      JSON.stringify({ ...this.own, threads: this.own.threads.map(withoutPreviews) }),
    );
    this.settleLater(ownerKey);
  }

  private settleLater(owner: string): void {
    clearTimeout(this.settling);
    this.settling = setTimeout(() => this.settle(owner), settledAfterMs);
  }

  /** Lets go of changes that the store still holds after all this time; else another window's older view took their place. */
  private settle(owner: string): void {
    const before = readText(medicalAiThreadsKey(owner));
    const { isStored } = this.write(this.loadThreads(owner));
    // A full device is tried again with the next change.
    if (!isStored) return;
    if (readText(medicalAiThreadsKey(owner)) !== before) return this.settleLater(owner);
    this.own = null;
    removeText(keyOfPage(owner, this.pageId));
    const isAbandoned = (key: string) => Math.abs(Date.now() - (readJson<PageChanges>(key)?.changedAt ?? 0)) > abandonedAfterMs;
    this.keysOfOthers(owner).filter(isAbandoned).forEach(removeText);
  }

  private saveThreads(store: MedicalAiThreadStore): MedicalAiThreadStore {
    return this.write(store).all;
  }

  /**
   * Keeps the newest conversations, and every one that the server has not heard of; answers with all of them. Previews of
   * photos fill a store; the words are worth more.
   */
  private write(store: MedicalAiThreadStore): { all: MedicalAiThreadStore; isStored: boolean } {
    const all = { ...store, threads: store.threads.map(withoutInlineData) };
    const threads = all.threads.filter(({ id }, place) => place < mostThreads || id in store.unsynced);
    const isStored = this.isWritten({ ...store, threads }) || this.isWritten({ ...store, threads: threads.map(withoutPreviews) });
    return { all, isStored };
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
