import { Watched } from '../../core/state/watched';
import { activeDownloadsKey } from '../../core/settings/storage-keys';
import { readJson, tryWriteText } from '../../core/storage/local-store';
import { normalizeBookId } from '../records/book-id';
import type { DownloadQueueItem } from '../records/package-records';

export type QueueItems = ReadonlyMap<string, DownloadQueueItem>;

/** Every download that is not ready yet, as it was when the app last ran. */
function readStoredItems(): DownloadQueueItem[] {
  const items = readJson<{ items?: unknown }>(activeDownloadsKey)?.items;
  if (!Array.isArray(items)) return [];
  return (items as (DownloadQueueItem | null)[]).filter(
    (item): item is DownloadQueueItem => !!normalizeBookId(item?.bookId) && item?.status !== 'ready',
  );
}

/**
 * The downloads of this run, one for each book. Each change replaces the whole map, so whoever watches sees a
 * complete queue. Ready ones are not stored: the records of installed packages tell of them.
 */
export class DownloadQueue {
  private readonly items: Watched<QueueItems>;

  constructor(private readonly changed: (before?: DownloadQueueItem, after?: DownloadQueueItem) => void) {
    this.items = new Watched<QueueItems>(new Map(readStoredItems().map((item) => [normalizeBookId(item.bookId), item])));
  }

  get stream() {
    return this.items.stream;
  }

  all(): DownloadQueueItem[] {
    return [...this.items.value.values()];
  }

  get(bookId: unknown): DownloadQueueItem | null {
    return this.items.value.get(normalizeBookId(bookId)) ?? null;
  }

  set(item: DownloadQueueItem): void {
    const items = new Map(this.items.value);
    const before = items.get(item.bookId);
    this.publish(items.set(item.bookId, item));
    this.changed(before, item);
  }

  remove(bookId: unknown): void {
    const items = new Map(this.items.value);
    const before = this.get(bookId) ?? undefined;
    items.delete(normalizeBookId(bookId));
    this.publish(items);
    this.changed(before);
  }

  private publish(items: QueueItems): void {
    const unfinished = [...items.values()].filter((item) => item.status !== 'ready');
    tryWriteText(activeDownloadsKey, JSON.stringify({ items: unfinished }));
    this.items.set(items);
  }
}
