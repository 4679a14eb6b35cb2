/*
 * Turns the state of the reference into two short texts, the version label and the reason for a
 * locked search, without keeping anything itself.
 */
import { bookUpdatingMessage } from '../../core/transport/book-updating';
import { noInternetMessage } from '../../core/texts';
import { sameText } from '../../core/text/fold-text';
import type { UpdateCheckResult } from '../../library/clinical-reference/reference-update';
import type { MedicalBook } from '../../library/records/medical-book';
import type { OfflinePackageState } from '../../library/records/package-records';
import type { OfflineMode } from '../../library/records/reader-navigation';
import { lockedPackageText } from '../search/locked-text';

const unknown = '—';

/** The version that is read now, as its digits. */
export function versionLabelOf(mode: OfflineMode, check: UpdateCheckResult | null, book: MedicalBook | null): string {
  // Online, a missing or zero server version falls back to the record's. Offline there is no
  // fallback, as the record does not tell what is installed.
  const version = mode === 'online' ? check?.serverVersion || book?.version : check?.installedVersion;
  return version ? String(version) : unknown;
}

/** Why the reference cannot be searched now. */
export function lockedReferenceText(onlineUnavailable: boolean, loadError: string, state: OfflinePackageState): string {
  // A lost connection outranks a load error, and an update in progress outranks the package state.
  if (onlineUnavailable) return noInternetMessage;
  return sameText(loadError, bookUpdatingMessage) ? bookUpdatingMessage : lockedPackageText(state);
}
