import type { LegacyBookFolder } from '../../core/platform/talvora-books';

/** A place that Android opens to the app without a path. */
export const isDocumentTree = (path: string) => path.startsWith('content://');

/** Systems write one place in several ways; this form is for comparing only. */
export function comparablePath(path: string): string {
  return path.trim().replaceAll('\\', '/').replace(/\/+$/, '').toLowerCase();
}

export const isSamePlace = (one: string, other: string) => comparablePath(one) === comparablePath(other);

/** The folder around a folder, in the letters and slashes of the given path: elsewhere these may matter. */
export function parentPath(path: string): string {
  const whole = path.replace(/[\\/]+$/, '');
  const root = /^(?:[a-z]:)?[\\/]/i.exec(path)?.[0] ?? '';
  const end = Math.max(whole.lastIndexOf('/'), whole.lastIndexOf('\\'));
  return end < root.length ? root || whole : whole.slice(0, end);
}

/** Books lie in a folder "books" of the app's own files, where older versions had no such folder. */
export function parentBooksRoot(path: string): string {
  return path
    .trim()
    .replaceAll('\\', '/')
    .replace(/\/+$/, '')
    .replace(/\/books$/i, '');
}

/** Where most of the books lie; of places with equally many, the first. */
export function findBooksContainer(folders: readonly LegacyBookFolder[]): string {
  const places = new Map<string, { path: string; books: number }>();
  for (const { absolutePath } of folders) {
    const path = parentPath(absolutePath);
    const place = places.get(comparablePath(path)) ?? { path, books: 0 };
    places.set(comparablePath(path), { ...place, books: place.books + 1 });
  }
  return [...places.values()].reduce((most, place) => (place.books > most.books ? place : most), { path: '', books: 0 }).path;
}

/** Whether all books lie directly in the path, so that it can be the app's storage folder as it is. */
export function isBooksRoot(path: string, folders: readonly LegacyBookFolder[]): boolean {
  if (!folders.length) return false;
  if (isDocumentTree(path)) return folders.every(({ absolutePath }) => isDocumentTree(absolutePath));
  return folders.every(({ absolutePath }) => isSamePlace(parentPath(absolutePath), path));
}
