/*
 * Joins the counts of an import result into one line, with a fixed sentence when no folder was
 * scanned or no part is left.
 */
import type { LegacyMigrationResult } from './import-records';
import { summaryTexts as texts } from './texts';

/** The result of an import in one line. */
export function formatResultMessage(result: LegacyMigrationResult, context: 'migration' | 'storage-pick' = 'migration'): string {
  const isStoragePick = context === 'storage-pick';
  if (!result.scannedFolders) return isStoragePick ? texts.emptyStorage : texts.nothingScanned;
  const { linked, alreadyReady, unmatched, failed, usedStoragePathSwitch } = result;
  // Counts of 0 fall out: 2 linked and 1 failed give two parts. The hint about new downloads needs
  // a picked storage and at least one usable book.
  const parts = [
    linked && texts.linked(linked),
    alreadyReady && texts.alreadyReady(alreadyReady),
    unmatched && texts.unmatched(unmatched),
    failed && texts.failed(failed),
    usedStoragePathSwitch && texts.pathSet,
    isStoragePick && linked + alreadyReady > 0 && texts.newDownloadsHere,
  ].filter(Boolean);
  return parts.join(' · ') || texts.nothingToAdd;
}
