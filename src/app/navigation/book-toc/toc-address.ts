import { joinTocPath } from '../../core/records/toc';
import type { OfflineMode } from '../../library/records/reader-navigation';

export interface TocPlace {
  bookId: string;
  bookTitle: string;
  bookType: string;
  /** Ids from the root, 0, to the level shown. */
  stack: number[];
  offlineMode: OfflineMode;
}

/** The query of a level; null takes a key away from an address that had it. */
export function tocQuery({ bookId, bookTitle, bookType, stack, offlineMode }: TocPlace): Record<string, string | null> {
  return {
    bookId,
    bookTitle: bookTitle || null,
    bookType: bookType || null,
    tocPath: joinTocPath(stack) ?? null,
    offline: offlineMode === 'offline' ? '1' : null,
  };
}

/** Whether an address shows this level of this book, whatever else it says. */
export function isTocLevel(address: string | null, page: string, bookId: string, stack: number[]): boolean {
  const [path, query] = (address ?? '').split('?');
  const params = new URLSearchParams(query);
  return path === page && params.get('bookId') === bookId && (params.get('tocPath') ?? '') === (joinTocPath(stack) ?? '');
}
