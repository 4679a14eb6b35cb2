/**
 * Loads what is opened later once the first page stands. Without a connection it could no longer be loaded, and
 * that is when a notice or a menu is needed most.
 */
export function loadAhead(...parts: (() => Promise<unknown>)[]): void {
  setTimeout(() => parts.forEach((load) => load().catch(() => {})), 3000);
}
