import { isPlainWebBuild } from '../../core/platform/runtime';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { normalizeBookId } from '../records/book-id';
import type { OfflineMode, ReaderNavigationState } from '../records/reader-navigation';
import { isOfflineMode, readStoredReferenceMode } from './reference-mode';

/** What a page gathers before it decides in which mode it opens. */
export interface PageOfflineModeInputs {
  storedMode?: OfflineMode | null;
  hasPersistedMode: boolean;
  /** Mode of the navigation in progress, else of the history entry. */
  navigationMode?: OfflineMode | null;
  /** The address says `offline=1`. */
  queryOfflineFlag: boolean;
  activeBookId?: string | null;
  activeMode?: OfflineMode | null;
}

export type HistoryOfflineModeInputs = Omit<PageOfflineModeInputs, 'storedMode' | 'navigationMode'> & {
  storedBookMode?: OfflineMode | null;
};

type Candidate = OfflineMode | null | undefined | false;

const firstMode = (...candidates: Candidate[]): OfflineMode => candidates.find(isOfflineMode) ?? 'online';

/** What both ways ask first: the reference's own mode, the user's choice for the book, then how it was opened. */
function chosenMode(bookId: unknown, stored: Candidate, opened: Candidate, inputs: HistoryOfflineModeInputs): Candidate {
  return [
    normalizeBookId(bookId) === uptodateBookId && readStoredReferenceMode(),
    inputs.hasPersistedMode && stored,
    opened === 'online' && 'online',
    (inputs.queryOfflineFlag || opened === 'offline') && 'offline',
  ].find(isOfflineMode);
}

export function resolvePageOfflineMode(bookId: unknown, inputs: PageOfflineModeInputs): OfflineMode {
  if (isPlainWebBuild()) return 'online';
  const id = normalizeBookId(bookId);
  const isActive = !!id && id === normalizeBookId(inputs.activeBookId);
  return firstMode(
    chosenMode(bookId, inputs.storedMode, inputs.navigationMode, inputs),
    isActive && inputs.activeMode,
    inputs.storedMode,
  );
}

/** For pages that know only their history entry: there the active mode counts last, whichever book is active. */
export function resolvePageOfflineModeFromHistory(bookId: unknown, inputs: HistoryOfflineModeInputs): OfflineMode {
  if (isPlainWebBuild()) return 'online';
  return firstMode(
    chosenMode(bookId, inputs.storedBookMode, readHistoryOfflineMode(), inputs),
    inputs.storedBookMode,
    inputs.activeMode,
  );
}

export function readHistoryOfflineMode(): OfflineMode | null {
  if (isPlainWebBuild()) return 'online';
  const mode: unknown = globalThis.history?.state?.offlineMode;
  return isOfflineMode(mode) ? mode : null;
}

/** Keeps the mode with the history entry, so that going back and forth finds it again. */
export function writeHistoryOfflineMode(mode: OfflineMode): void {
  keepWithHistoryEntry({ offlineMode: mode });
}

export function keepWithHistoryEntry(fields: ReaderNavigationState): void {
  try {
    history.replaceState({ ...history.state, ...fields }, '');
  } catch {
    // They then hold for this visit only.
  }
}
