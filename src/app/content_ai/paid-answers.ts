import { inject, Injectable } from '@angular/core';
import { AuthService } from '../core/session/auth.service';
import { translatorAnswersDatabase } from '../core/settings/storage-keys';
import { RecentMap } from './recent-map';

interface KeptAnswer {
  answer: string;
  keptAt: number;
}

const store = 'answers';
const byAge = 'keptAt';
/** A quota is renewed within this time, and whoever was refused goes on. */
const keptForMs = 7 * 24 * 3600 * 1000;
const longestWaitMs = 30_000;

/**
 * What the translator, or whoever sums up, answered to one person. Answers cost time and money, so none is asked for twice: not by another
 * window or the next try, whose question may still be on its way, nor after a reload.
 */
@Injectable({ providedIn: 'root' })
export class PaidAnswers {
  private readonly auth = inject(AuthService);
  /** Serves where the device keeps nothing. */
  private readonly recent = new RecentMap<string>(2000);
  private readonly database = openDatabase();

  async find(question: string): Promise<string | undefined> {
    return this.read(this.keyOf(question));
  }

  /** The known answer, or a new one. Whoever asks the same meanwhile waits for it. */
  async findOrAsk(
    question: string,
    isUsable: (answer: string) => boolean,
    ask: () => Promise<string>,
    waitMs = longestWaitMs,
  ): Promise<string> {
    const key = this.keyOf(question);
    return inTurn(key, waitMs, async () => {
      const known = await this.read(key);
      if (known !== undefined && isUsable(known)) return known;
      const answer = await ask();
      this.recent.set(key, answer);
      await this.request('readwrite', (answers) => answers.put({ answer, keptAt: Date.now() } satisfies KeptAnswer, key));
      return answer;
    });
  }

  private keyOf(question: string): string {
    return `${this.auth.username}|${question}`;
  }

  private async read(key: string): Promise<string | undefined> {
    const recent = this.recent.get(key);
    if (recent !== undefined) return recent;
    const kept = (await this.request('readonly', (answers) => answers.get(key))) as KeptAnswer | undefined;
    return kept?.answer;
  }

  /** Ends with nothing where the device keeps nothing. */
  private async request(mode: IDBTransactionMode, ask: (answers: IDBObjectStore) => IDBRequest): Promise<unknown> {
    const database = await this.database;
    return new Promise((resolve) => {
      try {
        const transaction = database!.transaction(store, mode);
        const request = ask(transaction.objectStore(store));
        transaction.oncomplete = () => resolve(request.result);
        transaction.onabort = () => resolve(undefined);
      } catch {
        resolve(undefined);
      }
    });
  }
}

/**
 * One at a time, in all windows; but nobody waits long for a question that may never be answered. Pages without a secure
 * address have no locks, and ask twice at worst.
 */
async function inTurn(name: string, waitMs: number, work: () => Promise<string>): Promise<string> {
  if (!('locks' in navigator)) return work();
  let isTurn = false;
  const begin = () => {
    isTurn = true;
    return work();
  };
  try {
    return await navigator.locks.request(`translator|${name}`, { signal: AbortSignal.timeout(waitMs) }, begin);
  } catch (error) {
    if (isTurn) throw error;
    return work();
  }
}

function openDatabase(): Promise<IDBDatabase | null> {
  return new Promise((resolve) => {
    try {
      const opening = indexedDB.open(translatorAnswersDatabase, 1);
      opening.onupgradeneeded = () => opening.result.createObjectStore(store).createIndex(byAge, byAge);
      opening.onerror = () => resolve(null);
      opening.onsuccess = () => {
        const { result: database } = opening;
        database.onversionchange = () => database.close();
        dropOldAnswers(database);
        resolve(database);
      };
    } catch {
      resolve(null);
    }
  });
}

function dropOldAnswers(database: IDBDatabase): void {
  const tooOld = IDBKeyRange.upperBound(Date.now() - keptForMs);
  const search = database.transaction(store, 'readwrite').objectStore(store).index(byAge).openCursor(tooOld);
  search.onsuccess = () => {
    search.result?.delete();
    search.result?.continue();
  };
}
