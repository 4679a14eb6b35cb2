import { isPlainWebBuild } from '../../core/platform/runtime';
import { legacyReferenceModeKey, referenceModeKey } from '../../core/settings/storage-keys';
import { readText } from '../../core/storage/local-store';
import type { OfflineMode } from '../records/reader-navigation';

export function isOfflineMode(value: unknown): value is OfflineMode {
  return value === 'online' || value === 'offline';
}

/** Browsers have no packages, so everything there is read online. */
export function normalizeOfflineMode(value: unknown): OfflineMode {
  return value === 'offline' && !isPlainWebBuild() ? 'offline' : 'online';
}

/** The clinical reference's own mode, or null when none was ever chosen. */
export function readStoredReferenceMode(): OfflineMode | null {
  if (isPlainWebBuild()) return 'online';
  const stored = readText(referenceModeKey) || readText(legacyReferenceModeKey);
  return isOfflineMode(stored) ? stored : null;
}
