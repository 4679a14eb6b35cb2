import { pendingHistoryPrefix } from '../../core/settings/storage-keys';
import { readJson, removeText, tryWriteText } from '../../core/storage/local-store';
import type { HistoryEntry } from './history-entry';

const mostPending = 500;

/** One person's visits that the server does not know yet, oldest first. When it is full, new ones are dropped. */
export class PendingVisits {
  private readonly key: string;

  constructor(username: string) {
    const person = username.trim().toLowerCase();
    this.key = person && `${pendingHistoryPrefix}:${person}`;
  }

  read(): HistoryEntry[] {
    const stored = this.key ? readJson<HistoryEntry[]>(this.key) : null;
    return Array.isArray(stored) ? stored : [];
  }

  add(entry: HistoryEntry): void {
    this.write([...this.read(), entry]);
  }

  /** Takes away what was sent; visits added meanwhile stay, also when another window sent the same ones. */
  remove(sent: readonly HistoryEntry[]): void {
    const gone = new Set(sent.map((entry) => JSON.stringify(entry)));
    this.write(this.read().filter((entry) => !gone.has(JSON.stringify(entry))));
  }

  private write(entries: HistoryEntry[]): void {
    if (!this.key) return;
    if (entries.length) tryWriteText(this.key, JSON.stringify(entries.slice(0, mostPending)));
    else removeText(this.key);
  }
}
