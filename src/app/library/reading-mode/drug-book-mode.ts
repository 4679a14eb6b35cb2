import { isPlainWebBuild } from '../../core/platform/runtime';
import { getBookId, normalizeBookId } from '../records/book-id';
import type { OfflineMode } from '../records/reader-navigation';
import type { OfflineContextService } from './offline-context.service';
import { isOfflineMode, normalizeOfflineMode } from './reference-mode';

/** The mode in which a drug book is asked: a given one wins, then the active book's, then the stored one. */
export function resolveDrugBookMode(
  mode: string | null | undefined,
  bookId: unknown,
  context?: OfflineContextService | null,
): OfflineMode {
  if (isOfflineMode(mode)) return normalizeOfflineMode(mode);
  const id = normalizeBookId(bookId);
  if (!id || !context) return 'online';
  if (getBookId(context.getActiveBook()) === id && context.getActiveMode() === 'offline') return 'offline';
  return context.hasPersistedModeForBook(id) ? context.getModeForBook(id) : 'online';
}

export function shouldUseRemoteApi(mode: unknown): boolean {
  return isPlainWebBuild() || mode !== 'offline';
}

const missingDatabaseTexts = ['native-sqlite-unavailable', 'sqlite native module unavailable', 'native bridge', 'unsupported'];

/** The device has no drug databases at all: the same question may then go to the server. */
export function isNativeDbUnavailableError(error: unknown): boolean {
  const text = String(error ?? '').toLowerCase();
  return missingDatabaseTexts.some((known) => text.includes(known));
}
