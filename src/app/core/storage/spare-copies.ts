interface RememberedLibrary {
  ids?: unknown;
  books?: unknown;
}

const idOf = (value: unknown) => String(value ?? '').trim();

/**
 * A person's library as it is stored, without the copies of books that were only looked at: the server tells of those
 * again. Pins stay, and what is needed to show them and the downloaded books without a connection.
 */
export function withoutSpareCopies(text: string, downloadedIds: readonly unknown[]): string {
  try {
    const library = JSON.parse(text) as RememberedLibrary | null;
    if (!library || !Array.isArray(library.books)) return text;
    const needed = new Set([...(Array.isArray(library.ids) ? library.ids : []), ...downloadedIds].map(idOf));
    const books = (library.books as { id?: unknown }[]).filter((book) => needed.has(idOf(book?.id)));
    return JSON.stringify({ ...library, books });
  } catch {
    return text;
  }
}
