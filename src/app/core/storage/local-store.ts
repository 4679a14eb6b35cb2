import {
  cachePrefix,
  isClearedOn,
  isPersonalReply,
  offlinePackagesKey,
  pinnedLibraryPrefix,
  type Clearing,
} from '../settings/storage-keys';
import { withoutSpareCopies } from './spare-copies';

/**
 * The key-value store on the device. Copies of books and cached replies can be fetched again, what people wrote cannot:
 * when the store is full, `writeText` drops those and tries again before it fails. A person's own lists, which they need
 * offline, go last, and never for a reply that everybody gets.
 */
export function readText(key: string): string | null {
  try {
    return localStorage.getItem(key);
  } catch {
    return null;
  }
}

const isSharedReply = (key: string) => key.startsWith(cachePrefix) && !isPersonalReply(key);

/** Writes what nothing else has to give way to. */
export function writeIfRoom(key: string, value: string): boolean {
  try {
    localStorage.setItem(key, value);
    return true;
  } catch {
    return false;
  }
}

/** Everybody who signed in here has left some. Answers whether there were any. */
function dropSpareCopies(except: string): boolean {
  const downloadedIds = downloadedBookIds();
  const shortened = storedKeys((key) => key.startsWith(pinnedLibraryPrefix) && key !== except).filter((key) => {
    const text = readText(key) ?? '';
    const rest = withoutSpareCopies(text, downloadedIds);
    return rest.length < text.length && writeIfRoom(key, rest);
  });
  return !!shortened.length;
}

export function downloadedBookIds(): unknown[] {
  const records = readJson<({ bookId?: unknown } | null)[]>(offlinePackagesKey);
  return Array.isArray(records) ? records.map((record) => record?.bookId) : [];
}

export function writeText(key: string, value: string): void {
  try {
    localStorage.setItem(key, value);
  } catch (error) {
    if (dropSpareCopies(key) && writeIfRoom(key, value)) return;
    if (removeKeys((stored) => isSharedReply(stored) && stored !== key) && writeIfRoom(key, value)) return;
    if (isSharedReply(key) || !removeKeys((stored) => isPersonalReply(stored) && stored !== key)) throw error;
    localStorage.setItem(key, value);
  }
}

/** Writes what the app can live without; answers whether it was stored. */
export function tryWriteText(key: string, value: string): boolean {
  try {
    writeText(key, value);
    return true;
  } catch {
    return false;
  }
}

export function removeText(key: string): void {
  try {
    localStorage.removeItem(key);
  } catch {
    // An unreachable store holds nothing to remove.
  }
}

/** All keys of the store that pass the test; collected first, since removing shifts the store's indexes. */
export function storedKeys(test: (key: string) => boolean): string[] {
  try {
    return Object.keys(localStorage).filter(test);
  } catch {
    return [];
  }
}

/** Removes every key that passes the test and answers how many there were. */
export function removeKeys(test: (key: string) => boolean): number {
  const keys = storedKeys(test);
  keys.forEach(removeText);
  return keys.length;
}

/** Drops what a person must not leave behind; the shared catalogue stays. */
export function clearPersonalEntries(occasion: Clearing): void {
  removeKeys((key) => isClearedOn(occasion, key));
}

/** The stored JSON value, or null when it is missing or unreadable. */
export const readJson = <T>(key: string): T | null => parseJson(readText(key));

export function parseJson<T>(text: string | null): T | null {
  if (!text) return null;
  try {
    return JSON.parse(text) as T;
  } catch {
    return null;
  }
}
