/**
 * Full rows whether the screen shows one, two or three books beside each other, and few enough that a shelf which comes
 * into sight is drawn within one frame on a slow phone.
 */
export const booksOnShelf = 6;

/** Cuts a long list into parts that the browser can pass over while they are out of sight. */
export function inShelves<Item>(items: readonly Item[]): Item[][] {
  const count = Math.ceil(items.length / booksOnShelf);
  return Array.from({ length: count }, (_, shelf) => items.slice(shelf * booksOnShelf, (shelf + 1) * booksOnShelf));
}
