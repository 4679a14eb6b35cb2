import { isSanfordFolderName } from '../records/book-kinds';

const datedName = /^(.*\S)_\d{5,8}$/;

/** "Atlas_20240601" and "Atlas" are editions of one package. */
export function withoutDateSuffix(folder: string): string {
  return datedName.exec(folder)?.[1] ?? folder;
}

/** Whether two names stand for the folder of one book; a missing name agrees with any. */
export function areFolderNamesCompatible(one?: string | null, other?: string | null): boolean {
  const [first, second] = [trimmedName(one), trimmedName(other)];
  if (!first || !second) return true;
  if (withoutDateSuffix(first) === withoutDateSuffix(second)) return true;
  return isSanfordFolderName(first) && isSanfordFolderName(second);
}

export function trimmedName(folder: unknown): string {
  return String(folder ?? '').trim();
}

/** One segment of a path and nothing else: a name from outside must never lead out of the storage folder. */
export function isSafeFolderName(folder: string): boolean {
  return !!folder.trim() && !/^\.{1,2}$/.test(folder.trim()) && !/[/\\:\u0000-\u001f]/.test(folder);
}

export function isQuenzariFolder(folder: unknown): boolean {
  return /^quenzari(_.+)?$/i.test(trimmedName(folder));
}
