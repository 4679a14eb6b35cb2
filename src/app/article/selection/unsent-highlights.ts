import { unsentHighlightsPrefix } from '../../core/settings/storage-keys';
import { readJson, removeText, tryWriteText } from '../../core/storage/local-store';
import type { ContentInfo } from '../../library/records/content-records';

interface Unsent {
  id: string;
  madeAt: number;
  record: ContentInfo;
}

/** What the server has not taken by then it never will. */
const longestWaitMs = 7 * 24 * 3_600_000;

/**
 * One person's changed highlights that are on their way to the server. The page shows them as made: when the app ends
 * before the answer, it sends them again.
 */
export class UnsentHighlights {
  private readonly key: string;

  constructor(username: string) {
    this.key = unsentHighlightsPrefix + username;
  }

  read(): Unsent[] {
    const stored = readJson<Unsent[]>(this.key);
    return Array.isArray(stored) ? stored.filter((one) => one?.record && Date.now() - one.madeAt < longestWaitMs) : [];
  }

  /** Answers the id by which it is dropped. */
  add(record: ContentInfo): string {
    const id = String(Math.random());
    this.write([...this.read(), { id, madeAt: Date.now(), record }]);
    return id;
  }

  drop(id: string): void {
    this.write(this.read().filter((one) => one.id !== id));
  }

  private write(unsent: Unsent[]): void {
    if (unsent.length) tryWriteText(this.key, JSON.stringify(unsent));
    else removeText(this.key);
  }
}
