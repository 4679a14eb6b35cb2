import type { DownloadManagerService } from '../library/downloads/download-manager.service';
import { isNewerEdition } from '../library/editions/newer-version';
import type { OfflineMode } from '../library/records/reader-navigation';
import { editionMonth, formatVersionLabel } from '../toolkit/editions/version-label';
import { editionNoteTexts as texts } from './texts';

/** Which edition is read, where the server has, or may have, a newer one. */
export interface EditionNote {
  text: string;
  /** A newer one is known. */
  isOlder: boolean;
}

/** For documents and summaries, which say nothing else of the edition. */
export const titleOutside = ({ title, edition }: { title: string; edition: EditionNote | null }): string =>
  edition ? `${title} (${edition.text})` : title;

type Version = number | null | undefined;

/** Of what is read from a package; `newest` is what the server was last known to have. */
export function noteOfPackage(version: Version, newest?: Version): EditionNote {
  const read = editionMonth(version);
  const isOlder = isNewerEdition(editionMonth(newest), read);
  return { text: (isOlder ? texts.older : texts.offline)(read ? formatVersionLabel(read) : texts.unknown), isOlder };
}

/** Of what a drug reference answers; null where the server does. */
export function noteOfAnswers(
  downloads: DownloadManagerService,
  { bookId, mode }: { bookId: string; mode: OfflineMode },
): EditionNote | null {
  if (mode === 'online' || !downloads.isBookReady(bookId)) return null;
  return noteOfPackage(downloads.getInstalledPackageVersion(bookId));
}
