/** Full rows whether the screen shows one, two or three books beside each other. */
const booksOnShelf = 30;

/** Cuts a long list into parts that the browser can pass over while they are out of sight. */
export function inShelves<Item>(items: readonly Item[]): Item[][] {
  const count = Math.ceil(items.length / booksOnShelf);
  return Array.from({ length: count }, (_, shelf) => items.slice(shelf * booksOnShelf, (shelf + 1) * booksOnShelf));
}
