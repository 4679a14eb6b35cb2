import { Injectable } from '@angular/core';
import { environment } from '../../../environments/environment';
import { cachePrefix, isPersonalReply } from '../settings/storage-keys';
import { readText, removeText, storedKeys, tryWriteText, writeText } from './local-store';

interface CacheEntry {
  savedAt: number;
  payload: unknown;
}

const entryText = (payload: unknown) => JSON.stringify({ savedAt: Date.now(), payload } satisfies CacheEntry);
const isExpired = (key: string, savedAt: number) => !isPersonalReply(key) && Date.now() - savedAt > environment.cacheTtlMs;

function readEntry(key: string, text: string): CacheEntry | null {
  try {
    const entry = JSON.parse(text) as CacheEntry | null;
    return entry && !isExpired(key, entry.savedAt) ? entry : null;
  } catch {
    return null;
  }
}

/** Server replies kept for the time when the server cannot be reached: a person's own lists, and for a day all others. */
@Injectable({ providedIn: 'root' })
export class CacheService {
  readonly prefix = cachePrefix;

  /** Entries that nobody reads again would stay for ever. Their age stands first, so none needs parsing here. */
  constructor() {
    for (const key of storedKeys((stored) => stored.startsWith(this.prefix))) {
      const savedAt = /^\{"savedAt":(\d+)/.exec(readText(key) ?? '')?.[1];
      if (savedAt && isExpired(key, Number(savedAt))) removeText(key);
    }
  }

  /** Throws when the store is full even after older entries were dropped. */
  set(key: string, payload: unknown): void {
    writeText(this.prefix + key, entryText(payload));
  }

  /** Keeps a copy of something that is elsewhere too; a full store is no reason to fail. */
  trySet(key: string, payload: unknown): boolean {
    return tryWriteText(this.prefix + key, entryText(payload));
  }

  get<T = unknown>(key: string): T | null {
    const text = readText(this.prefix + key);
    if (!text) return null;
    const entry = readEntry(this.prefix + key, text);
    if (!entry) {
      this.remove(key);
      return null;
    }
    return (entry.payload ?? null) as T | null;
  }

  remove(key: string): void {
    removeText(this.prefix + key);
  }
}
