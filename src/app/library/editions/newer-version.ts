import { dismissedUpdateVersionKey } from '../../core/settings/storage-keys';
import { readText, tryWriteText } from '../../core/storage/local-store';
import { toPackageVersion } from './package-version';

/** The version that a package tells of itself in its info file. */
export function readInfoVersion(info: unknown): number | null {
  return info && typeof info === 'object' ? toPackageVersion((info as { version?: unknown }).version) : null;
}

/** An unknown version is neither newer nor outdated. */
export function isNewerVersion(version: number | null, than: number | null): boolean {
  return version !== null && than !== null && version > than;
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
  return version !== null && (dismissed === null || version > dismissed);
}
