import { normalizeBookId } from '../records/book-id';

/** Book ids as they are compared, without blanks and repeats; anything but a list has none. */
export function uniqueBookIds(ids: unknown): string[] {
  return Array.isArray(ids) ? [...new Set(ids.map(normalizeBookId).filter(Boolean))] : [];
}

export interface PinnedOrderOptions<Book> {
  /** Also shows pinned books that the list lacks. */
  includePinnedNotInList?: boolean;
  /** Where those come from. */
  fallbackById?: ReadonlyMap<string, Book>;
}

/** Pinned books first, as the user ordered them, then the others as they stand in the list. */
export function sortPinnedFirst<Book extends { id?: unknown }>(
  books: readonly Book[],
  pinnedIds: readonly string[],
  { includePinnedNotInList = false, fallbackById }: PinnedOrderOptions<Book> = {},
): Book[] {
  const ids = uniqueBookIds(pinnedIds);
  if (!ids.length) return [...books];
  const inList = new Map(books.map((book) => [normalizeBookId(book.id), book]));
  const missing = includePinnedNotInList ? fallbackById : undefined;
  const pinned = ids.flatMap((id) => inList.get(id) ?? missing?.get(id) ?? []);
  const isPinned = new Set(ids);
  return [...pinned, ...books.filter((book) => !isPinned.has(normalizeBookId(book.id)))];
}
