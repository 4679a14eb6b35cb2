import { dismissedUpdateVersionKey } from '../../core/settings/storage-keys';
import { readText, tryWriteText } from '../../core/storage/local-store';
import { parseQuenzariFolderVersion } from '../records/book-kinds';
import { toPackageVersion } from './package-version';

/** The version that a package tells of itself in its info file. */
export function readInfoVersion(info: unknown): number | null {
  return info && typeof info === 'object' ? toPackageVersion((info as { version?: unknown }).version) : null;
}

/** The date of an edition as a number. Some records know only its month; the folder may then tell the day. */
export function editionOf({ version, folderName }: { version?: unknown; folderName?: string }): number | null {
  const told = toPackageVersion(version) || null;
  const dated = parseQuenzariFolderVersion(folderName);
  return told === null || String(dated).startsWith(String(told)) ? dated : told;
}

const hasDay = (edition: number) => edition >= 10_000_000;
const monthOf = (edition: number) => (hasDay(edition) ? Math.trunc(edition / 100) : edition);

/** Where one of them knows only its month, months are compared. An unknown edition is neither newer nor older. */
export function isNewerEdition(edition: number | null, than: number | null): boolean {
  if (edition === null || than === null) return false;
  return hasDay(edition) === hasDay(than) ? edition > than : monthOf(edition) > monthOf(than);
}

/** What a package tells of itself holds, but where it knows only its month, others may know the day. */
export function exactEdition(told: number | null | undefined, known: number | undefined): number | undefined {
  if (told === null || told === undefined) return known;
  const isSame = known !== undefined && !isNewerEdition(told, known) && !isNewerEdition(known, told);
  return isSame ? Math.max(told, known) : told;
}

/** The user has seen that this version exists; each reference remembers it under a key of its own. */
export function dismissUpdateAlertVersion(value: unknown, key = dismissedUpdateVersionKey): void {
  const version = toPackageVersion(value);
  if (version !== null) tryWriteText(key, String(version));
}

/** Whether the user has yet to hear of this version. */
export function isUpdateAlertVersionNew(value: unknown, key = dismissedUpdateVersionKey): boolean {
  const version = toPackageVersion(value);
  const dismissed = toPackageVersion(readText(key));
  return version !== null && (dismissed === null || isNewerEdition(version, dismissed));
}
