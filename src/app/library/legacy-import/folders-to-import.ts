/*
 * Sorts the found folders before an import so that at most one edition of the clinical reference
 * goes on. Reference folders are compared by version, the newest is put in front of the other
 * books, and each older one becomes a finished outcome with its message. Without a reference
 * folder the list passes through as a copy in its old order.
 */
import type { LegacyBookFolder } from '../../core/platform/talvora-books';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { bookFromInfoJson, infoOf, isReferenceFolder, type LegacyMigrationItem } from './import-records';
import { importTexts } from './texts';

/** The version in the info file, else the date in the folder's name. */
function versionOf(folder: LegacyBookFolder): number {
  const named = /uptodate[_-]?(\d{4,8})/i.exec(folder.folderName)?.[1];
  return Number(infoOf(folder).version ?? named) || 0;
}

/** Of the clinical reference only the newest edition comes in, and it comes first. */
export function partitionFolders(folders: readonly LegacyBookFolder[]): {
  toImport: LegacyBookFolder[];
  skipped: LegacyMigrationItem[];
} {
  const editions = folders.filter(isReferenceFolder);
  if (!editions.length) return { toImport: [...folders], skipped: [] };
  // A folder without a version counts as 0, and the strict comparison keeps the first of equals:
  // of "UpToDate_2023", "uptodate-2024" and "Utd" the second wins.
  const newest = editions.reduce((best, folder) => (versionOf(folder) > versionOf(best) ? folder : best));
  const older = editions.filter((folder) => folder !== newest);
  return {
    toImport: [newest, ...folders.filter((folder) => !editions.includes(folder))],
    skipped: older.map((folder) => {
      const { id, title } = bookFromInfoJson(folder) ?? { id: uptodateBookId, title: 'UpToDate' };
      const { folderName } = folder;
      return {
        folderName,
        bookId: id,
        bookTitle: title,
        status: 'uptodate-version-skipped',
        message: importTexts.olderReference,
      };
    }),
  };
}
